#include "societies/attacks/challenge.h"

#include "world/cell_context.h"
#include "world/task_names.h"

namespace {

void Run(const std::function<void()>& action)
{
    if (action)
        action();
}

}

void Challenge::Initialize()
{
    _currentState = &_states.front();
    Run(_currentState->OnEnter);
}

void Challenge::UpdateState()
{
    ChallengeState& state = *_currentState;
    const auto next = std::ranges::find_if(
        state.Transitions, [](const ChallengeTransition& transition) { return transition.IsTriggered(); });
    if (next == state.Transitions.end())
        return Run(state.OnUpdate);
    _currentState = next->TargetState;
    Run(state.OnExit);
    Run(next->OnTrigger);
    Run(_currentState->OnEnter);
}

Json Challenge::GetProprty(const std::string& id) const
{
    const auto known = _properties.find(id);
    return known == _properties.end() ? Json() : known->second;
}

void Challenge::Complete()
{
    Run(OnCompleted);
    _completed = true;
}

void Challenge::RunDecisions()
{
    std::vector<std::shared_ptr<Decision>> executed;
    for (auto best = Opponent->SelectDecision(); best; best = Opponent->SelectDecision()) {
        if (std::ranges::find(executed, best) != executed.end())
            return;
        best->Execute();
        executed.push_back(best);
    }
}

std::unique_ptr<Challenge> Challenge::ComputerAttacksPlayer(std::shared_ptr<SocietyBehavior> attacker)
{
    auto made = std::make_unique<Challenge>(std::move(attacker));
    Challenge* self = made.get();
    const auto goal = std::make_shared<Goal>(
        Goal{.Name = std::string(Goal::FIND_CELL_FOR_ATTACK),
             .Importance = 100,
             .RelatedDecisions = {Decision::CreateDecision(Decision::FIND_CELL_FOR_ATTACK_PLAYER),
                                  Decision::CreateDecision(Decision::PREPARE_ARMY_FOR_ATTACK),
                                  Decision::CreateDecision(Decision::DECLARE_ATTACK_ON_CELL)}});
    const auto isUpdated = std::make_shared<bool>(false);

    ChallengeState& declare = made->_states.emplace_back();
    ChallengeState& dialogue = made->_states.emplace_back();
    ChallengeState& finish = made->_states.emplace_back();
    declare.OnEnter = [=] { self->Opponent->AddGoal(goal); };
    declare.OnUpdate = [=] {
        self->RunDecisions();
        *isUpdated = true;
    };
    declare.OnExit = [=] { self->Opponent->RemoveGoal(*goal); };
    declare.Transitions = {
        {.TargetState = &finish, .IsTriggered = [=] { return *isUpdated && !goal->Fulfilled; }},
        {.TargetState = &dialogue, .IsTriggered = [=] { return goal->Fulfilled && self->Opponent->CellForAttack; }}};
    dialogue.OnUpdate = [=] { self->Complete(); };
    finish.OnEnter = [=] { self->Complete(); };
    return made;
}

std::unique_ptr<Challenge> Challenge::PlayerAttacksComputer(std::shared_ptr<SocietyBehavior> defender,
                                                            CellContext& target, std::string attackReason)
{
    auto made = std::make_unique<Challenge>(std::move(defender));
    Challenge* self = made.get();
    SocietyBehavior* society = made->Opponent.get();
    CellContext* cell = &target;

    ChallengeState& evaluate = made->_states.emplace_back();
    ChallengeState& combat = made->_states.emplace_back();
    ChallengeState& resolve = made->_states.emplace_back();
    const ChallengeTransition isUndefended{.TargetState = &resolve,
                                           .IsTriggered = [=] { return society->CellForDefend != cell; },
                                           .OnTrigger = [=] { cell->SetNpcAmount(0); }};
    const ChallengeTransition hasArmy{.TargetState = &resolve,
                                      .IsTriggered = [=] { return society->MyArmyForDefend > 0; }};
    const ChallengeTransition lacksArmy{.TargetState = &combat, .IsTriggered = [=] {
                                            return society->CellForDefend == cell && society->MyArmyForDefend == 0;
                                        }};
    evaluate.OnEnter = [=] { society->EvaluateCell(*cell); };
    evaluate.Transitions = {isUndefended, lacksArmy};
    combat.OnEnter = combat.OnUpdate = [=] { society->EvaluateEnemyArmy(); };
    combat.Transitions = {isUndefended, hasArmy};
    resolve.Transitions = {lacksArmy};
    resolve.OnUpdate = [=] {
        const bool isDefended = society->CellForDefend == cell;
        cell->CancelTask(cell->FindTask(TaskNames::UnderAttack), isDefended, true);
        if (isDefended)
            self->AddProperty("AttackReasonType", Json(attackReason));
        else
            cell->SetSocietyId("");
        self->AddProperty("ShowDialogue", isDefended);
        self->Complete();
    };
    return made;
}
