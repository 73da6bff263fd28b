/*
 * Picks a society's next step in an attack by scoring decisions against goals, and picks the cells
 * to attack and to defend. AddGoal brings in a goal with its decisions, SelectDecision takes the
 * one that leaves the least discontent, and its Execute writes the outcome into SocietyBehavior.
 * The decisions read those same fields in Evaluate, so finding a cell makes preparing the army the
 * best choice, and a prepared army makes declaring the attack the best. EndAttack clears the
 * fields again. Defence is separate: EvaluateCell chooses a cell and EvaluateEnemyArmy then holds
 * it or gives it up.
 */
#include "societies/attacks/behavior.h"

#include "core/base/consts.h"
#include "core/base/log.h"
#include "core/game_context.h"
#include "societies/society_controller.h"
#include "world/task_names.h"

#include <array>

namespace {

/// Base of the decisions of a society.
class SocietyDecision : public Decision {
protected:
    // Null until AddGoal has set Behavior, and also when the decision serves a behaviour of
    // another kind, so callers have to check it.
    SocietyBehavior* Society() const { return dynamic_cast<SocietyBehavior*>(Behavior); }
};

// The low value of 20 makes this the first step only: it wins while no cell is chosen, because the
// other two decisions then give 0.
class FindCellForAttack : public SocietyDecision {
public:
    int Evaluate(const Goal& goal) const override { return goal.Name == Goal::FIND_CELL_FOR_ATTACK ? 20 : 0; }
    void Execute() override
    {
        SocietyBehavior* society = Society();
        if (!society)
            return;
        // When the search finds nothing, an earlier target stays as it is.
        if (CellContext* cell = society->FindCellForAttack(true)) {
            LogMessage("Attack on " + cell->ID());
            society->CellForAttack = cell;
            society->DefendersBeforeAttack = GameContext::Current().Army();
        }
        LogMessage("Decision executed: FindCellForAttack");
    }
};

// Worth 50 as soon as there is a target, which beats the 20 of searching again, and less than a
// declaration once the army is counted.
class PrepareArmyForAttack : public SocietyDecision {
public:
    int Evaluate(const Goal& goal) const override
    {
        return goal.Name == Goal::FIND_CELL_FOR_ATTACK && Society() && Society()->CellForAttack ? 50 : 0;
    }
    void Execute() override
    {
        if (!Society())
            return;
        Society()->PrepareArmyForAttack();
        LogMessage("Decision executed: PrepareArmyForAttack");
    }
};

// With a target and an army above 0 it serves the goal's full importance, so that goal adds no
// discontent and no other decision can do better on it.
class DeclareAttackOnCell : public SocietyDecision {
public:
    int Evaluate(const Goal& goal) const override
    {
        const SocietyBehavior* society = Society();
        const bool isReady = society && society->CellForAttack && society->ArmyForAttack > 0;
        return goal.Name == Goal::FIND_CELL_FOR_ATTACK && isReady ? goal.Importance : 0;
    }
    void Execute() override
    {
        if (Society()) // the attack itself is a task of the cell
            LogMessage("Decision executed: DeclareAttackOnCell");
    }
};

// Adds up the productivity of the listed resources with equal weight; callers scale the whole sum
// when a group should count for less.
float YieldOf(const CellContext& cell, std::initializer_list<std::string_view> resources)
{
    float sum = 0;
    for (const std::string_view id : resources)
        sum += cell.Resource(id).Productivity();
    return sum;
}

}

std::shared_ptr<Decision> Decision::CreateDecision(std::string_view name)
{
    if (name == FIND_CELL_FOR_ATTACK_PLAYER || name == FIND_CELL_FOR_ATTACK_SOCIETY)
        return std::make_shared<FindCellForAttack>();
    if (name == PREPARE_ARMY_FOR_ATTACK)
        return std::make_shared<::PrepareArmyForAttack>();
    if (name == DECLARE_ATTACK_ON_CELL)
        return std::make_shared<DeclareAttackOnCell>();
    throw std::invalid_argument("no decision is named " + std::string(name));
}

// A goal whose name is taken is dropped together with its decisions, so the two lists stay in
// step.
void Behavior::AddGoal(std::shared_ptr<Goal> goal)
{
    if (std::ranges::find(_goals, goal->Name, &Goal::Name) != _goals.end())
        return;
    for (const auto& decision : goal->RelatedDecisions) {
        // Society() casts this pointer, so without it the decisions would evaluate to 0 or do
        // nothing. It is a plain pointer, so the behaviour has to outlive any use of its
        // decisions.
        decision->Behavior = this;
        _decisions.push_back(decision);
    }
    _goals.push_back(std::move(goal));
}

// Matches by name, so the argument may be another object than the stored goal; the decisions that
// go are those of the stored one.
void Behavior::RemoveGoal(const Goal& goal)
{
    const auto found = std::ranges::find(_goals, goal.Name, &Goal::Name);
    if (found == _goals.end())
        return;
    // The decisions go first, because they are reached through the goal that is erased below.
    for (const auto& decision : (*found)->RelatedDecisions)
        std::erase(_decisions, decision);
    _goals.erase(found);
}

// Squares what each goal still lacks, so one large gap weighs more than several small ones. For a
// single goal of importance 100, a decision worth 20 leaves 80 * 80 = 6400, one worth 50 leaves
// 2500 and one worth 100 leaves 0.
int Behavior::CalculateDiscontent(const Decision& decision) const
{
    int sum = 0;
    for (const auto& goal : _goals) {
        const int open = goal->Importance - decision.Evaluate(*goal);
        sum += open * open;
    }
    return sum;
}

// On a tie the decision that was added first wins.
std::shared_ptr<Decision> Behavior::SelectDecision() const
{
    const auto best =
        std::ranges::min_element(_decisions, {}, [&](const auto& decision) { return CalculateDiscontent(*decision); });
    return best == _decisions.end() ? nullptr : *best;
}

std::string SocietyBehavior::OriginCellId() const
{
    for (const CellContext* cell : GameContext::Current().FindCellsWithSociety(SocietyId()))
        if (cell->IsSocietyOrigin())
            return cell->ID();
    return {};
}

// Searches outwards in five rings and keeps the cell with the highest score. Cells that do not
// qualify are not scored but still belong to their ring, so the search passes through them.
CellContext* SocietyBehavior::FindCellForAttack(bool attackPlayer) const
{
    // What lies nearer is worth more; the rings around the society's cells, from its neighbours on.
    constexpr std::array distanceWeights{1.0f, 0.8f, 0.6f, 0.4f, 0.2f};
    const GameContext& game = GameContext::Current();
    std::vector<CellContext*> own = game.FindCellsWithSociety(SocietyId());
    // A society with cells in the city searches from those alone.
    if (std::ranges::any_of(own, &CellContext::CityCell))
        std::erase_if(own, [](const CellContext* cell) { return !cell->CityCell(); });

    // Holds the starting cells and those of all rings so far, so a cell is scored once, at its
    // shortest distance.
    std::vector<CellContext*> known = own, ring = own;
    CellContext* best = nullptr;
    float bestScore = 0;
    for (const float weight : distanceWeights) {
        std::vector<CellContext*> next;
        for (const CellContext* cell : ring)
            for (CellContext* neighbour : game.GetNeighbours(*cell))
                if (std::ranges::find(known, neighbour) == known.end()) {
                    known.push_back(neighbour);
                    next.push_back(neighbour);
                }
        for (CellContext* cell : next) {
            const bool isPlayers = !cell->HasSociety() && cell->IsExplored() && cell->WorkersCount() > 0;
            if (attackPlayer ? !isPlayers : !cell->HasSociety())
                continue;
            // The distance weight is added, not multiplied, so a rich cell far away can win: food
            // 3 in the fifth ring gives 0.2 + 3 = 3.2, against 1.0 + 2 = 3.0 for a neighbour with
            // food 2.
            const float score = weight + YieldOf(*cell, {"food", "production"})
                                + 0.8f * YieldOf(*cell, {"culture", "luxury", "authority"});
            // The first candidate is taken whatever its score; after that an equal score keeps the
            // earlier cell, which is never the farther one.
            if (!best || score > bestScore) {
                best = cell;
                bestScore = score;
            }
        }
        ring = std::move(next);
    }
    return best;
}

// Starts from 2 when the land suits one of the society's activities, otherwise from 1. Here
// production is the part that counts at 0.8: suitable land with food 2, production 1 and culture 1
// weighs 2 + 2 + 0.8 + 1 = 5.8.
float SocietyBehavior::GetCellWeight(const CellContext& cell) const
{
    const bool suits = IsOneOf(cell.CellLandType().Activity, _society.Activities());
    return (suits ? 2 : 1) + YieldOf(cell, {"food"}) + 0.8f * YieldOf(cell, {"production"})
           + YieldOf(cell, {"luxury", "culture", "authority"});
}

// Takes both armies as they are now, so calling it again refreshes the numbers. The society's army
// is counted even without a target.
void SocietyBehavior::PrepareArmyForAttack()
{
    DefendersBeforeAttack = CellForAttack ? GameContext::Current().Army() : 0;
    ArmyForAttack = _society.Army();
    LogMessage("Prepared army: " + std::to_string(ArmyForAttack));
}

// The cell is cleared and its task cancelled before a won cell is handed to the society, and the
// target is forgotten last because each of these steps needs it. Without a target only the numbers
// are reset.
void SocietyBehavior::EndAttack(bool isWon)
{
    if (CellForAttack) {
        CellForAttack->SetNpcAmount(0);
        CellForAttack->CancelTask(CellForAttack->FindTask(TaskNames::UnderAttack), isWon, true);
        if (isWon)
            SocietyController::Instance().AddCellToSociety(*CellForAttack, _society);
    }
    CellForAttack = nullptr;
    ArmyForAttack = DefendersBeforeAttack = 0;
}

// Ignores cells of others, and once the origin cell is being defended no other cell takes its
// place.
void SocietyBehavior::EvaluateCell(CellContext& cell)
{
    const bool defendsOrigin = CellForDefend && CellForDefend->ID() == OriginCellId();
    if (cell.SocietyId() == SocietyId() && !defendsOrigin)
        CellForDefend = &cell;
}

// Defends the origin with the full army and other cells with half of it, plus 100 in both cases.
// With an army of 200 the resistance is 300 or 200; as the player's army counts half, the society
// gives up only above 600 or 400.
void SocietyBehavior::EvaluateEnemyArmy()
{
    if (!CellForDefend)
        return;
    const auto army = static_cast<float>(_society.Army());
    const float resistance = (CellForDefend->ID() == OriginCellId() ? army : 0.5f * army) + 100;
    if (0.5f * GameContext::Current().Army() > resistance) {
        CellForDefend = nullptr;
        MyArmyForDefend = 0;
        return;
    }
    MyArmyForDefend = _society.Army();
    // Skipped when one defender stands there already, so repeated calls do not place it again.
    if (CellForDefend->NpcAmount() != 1)
        SocietyController::Instance().PlaceWorkersToDefendCell(*CellForDefend, 1);
}
