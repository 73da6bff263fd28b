/*
 * Drives a contest between a society and the player as a small state machine. A generator builds
 * the states and their transitions around the society's behaviour; Initialize then enters the
 * first state, and each UpdateState either changes the state or updates the current one. The
 * states talk through the fields of SocietyBehavior, such as the cell and army for defence, which
 * their actions write and the transitions read. Complete ends the contest and calls OnCompleted.
 */
#include "societies/attacks/challenge.h"

#include "core/base/log.h"
#include "societies/society_controller.h"
#include "world/cell_context.h"
#include "world/task_names.h"

namespace {

// Calling an empty std::function throws, so this check is what allows states and transitions to
// leave actions out.
void Run(const std::function<void()>& action)
{
    if (action)
        action();
}

/// The action with a line in the log before it.
std::function<void()> Logged(const char* line, std::function<void()> action = {})
{
    // Copies the action but only the pointer to the line, so the text has to live as long as the
    // action, as a literal does.
    return [=] {
        LogMessage(line);
        Run(action);
    };
}

/// Follows the best decisions, each once.
void RunDecisions(const Behavior& behavior)
{
    // Executing a decision changes what the others are worth, so the best is chosen anew after
    // each step: find a cell, prepare the army, declare the attack. The loop ends when a decision
    // comes up again, for instance when the search found no cell and remains the best.
    std::vector<std::shared_ptr<Decision>> executed;
    for (auto best = behavior.SelectDecision(); best; best = behavior.SelectDecision()) {
        if (std::ranges::find(executed, best) != executed.end())
            return;
        best->Execute();
        executed.push_back(best);
    }
}

// The behaviour is captured by reference and has to outlive the state; the challenge ensures this
// by sharing ownership of its opponent. The goal and the flag are shared with the transitions.
ChallengeState DeclareAttackers(Behavior& behavior, std::shared_ptr<Goal> goal, std::shared_ptr<bool> isUpdated)
{
    return {.OnEnter = Logged("Goal added", [=, &behavior] { behavior.AddGoal(goal); }),
            .OnUpdate =
                [=, &behavior] {
                    RunDecisions(behavior);
                    *isUpdated = true;
                },
            .OnExit = Logged("Goal removed", [=, &behavior] { behavior.RemoveGoal(*goal); })};
}

// Null both for a society without a behaviour and for one whose behaviour is of another type.
std::unique_ptr<Challenge> ChallengeAgainst(const SocietyContext& society)
{
    if (auto behavior = std::dynamic_pointer_cast<SocietyBehavior>(society.Behavior))
        return std::make_unique<Challenge>(std::move(behavior));
    LogError("Society has no valid behavior. " + society.SocietyId());
    return nullptr;
}

}

// Needs at least one state, and has to come before the first UpdateState, which uses the current
// state without a check.
void Challenge::Initialize()
{
    _currentState = &_states.front();
    Run(_currentState->OnEnter);
}

// A call that changes the state does not update it as well. If several transitions are triggered,
// the first in the list wins.
void Challenge::UpdateState()
{
    ChallengeState& state = *_currentState;
    const auto next = std::ranges::find_if(
        state.Transitions, [](const ChallengeTransition& transition) { return transition.IsTriggered(); });
    if (next == state.Transitions.end())
        return Run(state.OnUpdate);
    // The new state is already current while the old one's exit, the transition's own action and
    // the new one's entry run, in this order.
    _currentState = next->TargetState;
    Run(state.OnExit);
    Run(next->OnTrigger);
    Run(_currentState->OnEnter);
}

// An unknown name gives a default Json instead of an error.
Json Challenge::GetProprty(const std::string& id) const
{
    const auto known = _properties.find(id);
    return known == _properties.end() ? Json() : known->second;
}

// OnCompleted runs before the flag is set, so Completed() is still false inside the callback.
void Challenge::Complete()
{
    Run(OnCompleted);
    _completed = true;
    LogMessage("Completed with progress: " + std::to_string(Progress));
}

// The challenge is captured by reference and has to outlive the state. Each count is compared with
// the one before, not with the first: 100, then 130, then 120 makes the attackers give up,
// although 120 is more than they began with.
ChallengeState EvaluateBlockers(Challenge& challenge)
{
    const auto count = [&challenge] {
        SocietyBehavior& attackers = *challenge.Opponent;
        const int before = attackers.ArmyForAttack;
        attackers.PrepareArmyForAttack();
        if (attackers.ArmyForAttack >= before)
            return;
        attackers.CancelAttack();
        challenge.Complete();
    };
    return {.OnEnter = Logged("Evaluate blockers enter", count), .OnUpdate = Logged("Evaluate blockers update", count)};
}

std::unique_ptr<Challenge> ChallengeGenerator::ComputerAttacksPlayer(const SocietyContext& attacker)
{
    auto made = ChallengeAgainst(attacker);
    if (!made)
        return nullptr;
    // A plain pointer is enough, because the challenge owns the states whose actions use it.
    Challenge* self = made.get();
    const auto goal = std::make_shared<Goal>(
        Goal{.Name = std::string(Goal::FIND_CELL_FOR_ATTACK),
             .Importance = 100,
             .RelatedDecisions = {Decision::CreateDecision(Decision::FIND_CELL_FOR_ATTACK_PLAYER),
                                  Decision::CreateDecision(Decision::PREPARE_ARMY_FOR_ATTACK),
                                  Decision::CreateDecision(Decision::DECLARE_ATTACK_ON_CELL)}});
    // Transitions are tested before the update, so without this flag the first state could be left
    // before any decision was executed.
    const auto isUpdated = std::make_shared<bool>(false);

    const auto complete = [=] { self->Complete(); };
    // References to earlier states stay valid as more are added, because the states are kept in a
    // deque; a vector could move them.
    ChallengeState& declare = made->AddState(DeclareAttackers(*made->Opponent, goal, isUpdated));
    ChallengeState& dialogue = made->AddState(
        {.OnEnter = Logged("Prepare combat dialogue"), .OnUpdate = Logged("Show combat dialogue", complete)});
    ChallengeState& finish = made->AddState({.OnEnter = Logged("Enter complete state", complete)});
    // Set only now, since the transitions need the addresses of states that are added later.
    declare.Transitions = {
        {.TargetState = &finish, .IsTriggered = [=] { return *isUpdated && !goal->Fulfilled; }},
        {.TargetState = &dialogue, .IsTriggered = [=] { return goal->Fulfilled && self->Opponent->CellForAttack; }}};
    return made;
}

// The society first decides whether to defend the cell, then weighs the armies, and the last state
// settles the result. The target is kept as a plain pointer and has to outlive the challenge.
std::unique_ptr<Challenge> ChallengeGenerator::PlayerAttacksComputer(CellContext& target, std::string attackReason)
{
    const SocietyContext* defender = target.SocietyContext();
    auto made = defender ? ChallengeAgainst(*defender) : nullptr;
    if (!made)
        return nullptr;
    Challenge* self = made.get();
    SocietyBehavior* society = made->Opponent.get();
    CellContext* cell = &target;

    ChallengeState& evaluate = made->AddState();
    ChallengeState& combat = made->AddState();
    ChallengeState& resolve = made->AddState();
    // Triggered when the society defends another cell or has given up; its action clears the
    // cell's figures before the resolve state is entered.
    const ChallengeTransition isUndefended{.TargetState = &resolve,
                                           .IsTriggered = [=] { return society->CellForDefend != cell; },
                                           .OnTrigger = [=] { cell->SetNpcAmount(0); }};
    const ChallengeTransition hasArmy{.TargetState = &resolve,
                                      .IsTriggered = [=] { return society->MyArmyForDefend > 0; }};
    // Leads to the combat state, where EvaluateEnemyArmy either sets an army, which triggers
    // hasArmy, or drops the cell, which triggers isUndefended.
    const ChallengeTransition lacksArmy{.TargetState = &combat, .IsTriggered = [=] {
                                            return society->CellForDefend == cell && society->MyArmyForDefend == 0;
                                        }};
    evaluate.OnEnter = [=] { society->EvaluateCell(*cell); };
    evaluate.Transitions = {isUndefended, lacksArmy};
    const auto weigh = [=] { society->EvaluateEnemyArmy(); };
    combat.OnEnter = Logged("Enter combat state", weigh);
    combat.OnUpdate = Logged("Update combat state", weigh);
    combat.Transitions = {isUndefended, hasArmy};
    resolve.Transitions = {lacksArmy};
    resolve.OnEnter = Logged("Prepare combat dialogue");
    // The properties are added before Complete, so that OnCompleted can read them. An undefended
    // cell costs the society its place there.
    resolve.OnUpdate = Logged("Show combat dialogue", [=] {
        const bool isDefended = society->CellForDefend == cell;
        LogMessage((isDefended ? "Computer win cell: " : "Computer loses cell: ") + cell->ID());
        cell->CancelTask(cell->FindTask(TaskNames::UnderAttack), isDefended, true);
        if (isDefended)
            self->AddProperty("AttackReasonType", Json(attackReason));
        else
            SocietyController::Instance().RemoveSociety(*cell);
        self->AddProperty("ShowDialogue", isDefended);
        self->Complete();
    });
    return made;
}
