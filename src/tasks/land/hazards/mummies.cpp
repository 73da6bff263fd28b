/*
 * Handles mummies that occupy a cell, the army's attack on them and the reward for being rid of
 * them. PutOn fixes the reward when the mummies are placed, and their task stops all work on the
 * cell until it is removed. The attack is a separate task that each turn either kills some of them
 * or retreats for lack of army. Both tasks watch the cell's mummy count and remove themselves once
 * it falls below one.
 */
#include "tasks/land/hazards/mummies.h"

#include "core/base/random.h"
#include "events/engine/globals.h"
#include "tasks/land/hazards/hazard.h"

template const ClassInfo& ClassOf<MummyTaskTemplate>();
template const ClassInfo& ClassOf<MummyAttackTaskTemplate>();

namespace {

int ArmyLosses(const CellContext& cell)
{
    return MummyTaskTemplate::GetArmyLostsPerTurn(cell.MummiesCount());
}

bool ArmySuffices(const CellContext& cell)
{
    return GameContext::Current().ResourcesContext.CanPay("army", ArmyLosses(cell));
}

bool AreMummiesGone(const CellContext& cell)
{
    return cell.MummiesCount() < 1;
}

// The turn and the cell are recorded only by the strike that brings the count below one. The
// attack task isn't removed here, since its own ability does that.
void StrikeMummies(CellContext& cell)
{
    cell.KillMummies(MummyTaskTemplate::GetMummyKillPerTurn());
    if (!AreMummiesGone(cell))
        return;
    Global::GlobalsEvent().LastMummyKilledTurn = GameContext::Current().Turn();
    Global::GlobalsEvent().LastMummyKilledCell = cell.ID();
}

// Removes only the attack, so the mummies stay and the player can order another one later. The
// icon is chosen from the number still there.
void Retreat(CellContext& cell)
{
    const CellNotification notice{LM("task_mummy_not_enough_army_notification"),
                                  Global::GetMummyIcon(cell.MummiesCount()), "menu_red"};
    Events::CellSource::Resolve(cell, RemoveTaskEffect(MummyAttackTaskTemplate::TaskName, notice, true));
}

}

void MummyTaskTemplate::PutOn(CellContext& cell, const TaskTemplate::Initializer& initialize)
{
    static constexpr const char* ResourceTypes[] = {"production", "authority", "luxury"};
    const auto kind = std::make_shared<MummyTaskTemplate>();
    kind->_killBonusRes = RandomElement(ResourceTypes);
    // Luxury is drawn from a lower range than the other two. Outside the city the amount is
    // doubled, so a draw of 4 pays 4 in the city and 8 elsewhere.
    const int amount = kind->_killBonusRes == "luxury" ? Global::Random(2, 5) : Global::Random(4, 9);
    kind->_killBonusValue = cell.CityCell() ? amount : 2 * amount;
    // The kind must be filled in before this call, because the task is made from it and the reward
    // is read from it on removal.
    TaskTemplate::CreateTaskFrom(kind, cell, initialize);
}

// The added 1 means that an attack kills something even without a bonus: a bonus of 2 makes 3 a
// turn.
int MummyTaskTemplate::GetMummyKillPerTurn()
{
    return Global::GetMummyKillBonus() + 1;
}

int MummyTaskTemplate::GetArmyLostsPerTurn(int mummyCount)
{
    // A tenth of the mummies, but at least 1: 27 give 2.7 and so 3, while 3 give 0.3, which rounds
    // to 0 and is raised to 1.
    return std::max(MathUtility::RoundHalfToEven(0.1f * mummyCount), 1);
}

TaskTemplate MummyTaskTemplate::CreateTemplate()
{
    // The lambda holds the kind so that the resource and amount drawn in PutOn are still there
    // when the task ends.
    const ActionOnResolveEffect reward([kind = Shared(this)](CellContext& cell) { kind->PayGraveGoods(cell); });
    // A blessing may hide the last of them, who would be back with its end.
    const auto forgetHidden = [](CellContext& cell, CellTaskContext&) { cell.SetMummiesCount(0); };
    const auto attackText = [](const IEffectSource& ability) {
        return LM("task_mummy_ability_attack", GetMummyKillPerTurn(), ArmyLosses(*ability.Cell()))
               + LM("task_mummy_bonus");
    };
    // The reward sits in the removal rule beside ResumeWork and has no condition, so it is paid
    // whenever this task is removed, not only after an attack. The attack ability is open only
    // while the army can cover one turn's losses.
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([](auto&, CellContext& cell) { return LM("task_mummy_description", cell.MummiesCount()); })
        .WithParameters({.Endless = true, .TaskIconId = "icon_epidemic", .TaskBackgroundId = "work_red"})
        .AssignRule({.WorkerRequired = false})
        .RemovedRule({.Effect = CompoundEffect({Hazards::ResumeWork(), reward})})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(), .Effect = Hazards::StopWork()})
        .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(),
                           .Condition = AreMummiesGone,
                           .Effect = RemoveTaskEffect(TaskName).Then(forgetHidden)})
        .ActivatedAbility({.Name = "ability_attack_mummy_name",
                           .DynamicText = attackText,
                           .Condition = ArmySuffices,
                           .Effect = Hazards::Start<MummyAttackTaskTemplate>()});
}

void MummyTaskTemplate::PayGraveGoods(const CellContext& cell) const
{
    GameContext::Current().ResourcesContext[_killBonusRes].Add(_killBonusValue);
    UserInterfaceProvider::AddNotification(
        cell, "icon_mummy_1", "menu_green",
        LM("task_mummy_killed_notification", _killBonusValue, Consts::Resource::ResourceToIcon(_killBonusRes)));
}

TaskTemplate MummyAttackTaskTemplate::CreateTemplate()
{
    // Raises the figure count to at least 1 and leaves a higher one alone. The removal rule sets
    // it back to 0, except on cells with a society, whose count is not touched.
    const auto showMummy = [](CellContext& cell) { cell.SetNpcAmount(std::max(cell.NpcAmount(), 1)); };
    // The army is tested anew each turn, because it may shrink after the attack was ordered. The
    // two conditions on the mummy count exclude each other, so each check leads either to a strike
    // or retreat, or to the end of the attack.
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([](auto&, CellContext& cell) {
            return LM("task_mummy_ability_attack_active", MummyTaskTemplate::GetMummyKillPerTurn(), ArmyLosses(cell))
                   + LM("task_mummy_bonus");
        })
        .WithParameters({.Endless = true,
                         .CancelableWhenEmpty = true,
                         .TaskEffect = true,
                         .TaskIconId = "icon_bow",
                         .TaskBackgroundId = "work_red",
                         .WorkerAnimationId = "work_man_hunting"})
        .AssignRule()
        .RemovedRule({.Condition = [](CellContext& cell) { return !cell.HasSociety(); },
                      .Effect = ActionOnResolveEffect([](CellContext& cell) { cell.SetNpcAmount(0); })})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(), .Effect = ActionOnResolveEffect(showMummy)})
        .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(),
                           .Condition = [](CellContext& cell) { return !AreMummiesGone(cell); },
                           .Effect = ActionOnResolveEffect(
                               [](CellContext& cell) { ArmySuffices(cell) ? StrikeMummies(cell) : Retreat(cell); })})
        .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(),
                           .Condition = AreMummiesGone,
                           .Effect = RemoveTaskEffect(TaskName)});
}
