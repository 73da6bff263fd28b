/*
 * Sets up a burning cell and the fight against it as two tasks that can lie on the cell together.
 * Assigning the fire starts an event run for that cell, and the player's ability adds the fight.
 * The fight rolls each turn and on success removes the fire and then itself. It also removes
 * itself if the fire goes out by other means.
 */
#include "tasks/land/hazards/fire.h"

#include "events/engine/game_event_controller.h"
#include "tasks/land/hazards/hazard.h"

template const ClassInfo& ClassOf<FireTaskTemplate>();
template const ClassInfo& ClassOf<ExtinguishFireTaskTemplate>();

namespace {

void Kindle(const CellContext& cell)
{
    GameContext& game = GameContext::Current();
    // A fire that went out here this very turn may not have noticed yet.
    if (const auto former = game.GetContextFor("RandomFireExecute", cell.ID()))
        GameEventController::Instance().EndEvent(*former->Event());
    // Started only after the former run for this cell has been ended, so two runs don't burn on
    // one cell.
    game.RunEvent("RandomFireExecute", &cell);
}

}

// A draw equal to the chance succeeds, so 25 wins on 25 and loses on 26, and even a chance of 0
// wins on a draw of 0.
bool FireTaskTemplate::Roll(int chance)
{
    return Global::Random(0, 101) <= chance;
}

TaskTemplate FireTaskTemplate::CreateTemplate()
{
    // The ability is closed while a fight is already on the cell, so a second one can't be
    // stacked.
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([](auto&, auto&) {
            return LM("task_fire_text", ChancePropagation, ChanceDamage, ChanceKillWorker, ChanceDamping);
        })
        .WithParameters({.Endless = true, .TaskIconId = "icon_fire", .TaskBackgroundId = "work_red"})
        .AssignRule({.WorkerRequired = false})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(), .Effect = ActionOnResolveEffect(Kindle)})
        .ActivatedAbility({.Name = "ability_fire_fight_name",
                           .Text = LM("task_fire_fight_text", ChanceFightFire),
                           .Condition = TargetSelector::NoTask(ExtinguishFireTaskTemplate::TaskName),
                           .Effect = Hazards::Start<ExtinguishFireTaskTemplate>()});
}

TaskTemplate ExtinguishFireTaskTemplate::CreateTemplate()
{
    const SendNotificationEffect tell(LM("task_fire_fight_success_text"), "icon_ouring", "menu_green");
    // The chance is copied into the condition and is the same one the text shows. Locking the
    // resources and changing the improvement cost on assignment are undone by the removal rule,
    // which covers success, cancelling and a fire that died by itself alike. Anything added to one
    // side needs its counterpart on the other.
    return TaskTemplate()
        .Name(TaskName)
        .Text(LM("task_fire_fight_progress_text", _chanceToFightFire))
        .AssignRule()
        .WithParameters({.Endless = true,
                         .CancelableWhenEmpty = true,
                         .TaskIconId = "icon_ouring",
                         .TaskBackgroundId = "work_gold",
                         .WorkerAnimationId = "work_man_fireman"})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnSourceChanged(),
                           .Condition = TargetSelector::NoTask(FireTaskTemplate::TaskName),
                           .Effect = RemoveTaskEffect(TaskName)})
        .TriggeredAbility(
            {.TimingRule = DefaultExpiredEveryTurn(),
             .Condition = [chance = _chanceToFightFire](CellContext&) { return FireTaskTemplate::Roll(chance); },
             .Effect =
                 CompoundEffect({tell, RemoveTaskEffect(FireTaskTemplate::TaskName), RemoveTaskEffect(TaskName)})})
        .RemovedRule(
            {.Effect = CompoundEffect({UnlockCellResourcesEffect(), ChangeImprovementCostEffect(true, false)})})
        .TriggeredAbility(
            {.TimingRule = DefaultExpiredOnAssign(),
             .Effect = CompoundEffect({LockCellResourcesEffect(), ChangeImprovementCostEffect(false, false)})});
}
