/*
 * Takes buildings off a cell. The button starts a demolition task, which keeps the cell's
 * resources locked while it lasts; at its end RemoveImprovementEffect cancels the building's task,
 * takes back upkeep and housing, and shows the building below or the bare land. DemolishEffect
 * takes another way and has the fire event make ruins of its target cell.
 */
#include "tasks/improvements/buildings/demolition.h"

#include "core/base/log.h"
#include "events/random/disasters/fires.h"
#include "tasks/improvements/buildings/improvement_costs.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<DemolishImprovementTaskTemplate>();

using namespace Improvements;

ActivatedAbilityParameters DemolishImprovementEffect::Button(const Improvement& improvement)
{
    // The level is captured so that the button works only while its building is the highest: with
    // buildings of levels 1 and 2 on the cell, the one of level 1 has to wait.
    return {
        .Name = "ability_demolish_" + improvement.Id + "_name",
        .DynamicText =
            [](const IEffectSource&) {
                return LM("task_improvement_demolish_2",
                          LM("improvement_demolish_text", DemolishImprovementTaskTemplate::Duration),
                          LM("tooltip_stop_production_text"));
            },
        .Condition = [level = improvement.Level](CellContext& cell) { return level == cell.GetMaxImprovementLevel(); },
        .Effect = DemolishImprovementEffect(improvement)};
}

void DemolishImprovementEffect::ResolveEffect()
{
    TaskTemplate::CreateTaskFrom(std::make_shared<DemolishImprovementTaskTemplate>(Definition()), Cell());
}

TaskTemplate DemolishImprovementTaskTemplate::CreateTemplate()
{
    using Builds = Consts::Builds;
    // Fields are cleared rather than pulled down, so they get another animation and background.
    const bool isField = IsOneOf(_improvement, {Builds::FieldGrain, Builds::FieldFlax, Builds::VegetableGarden});
    // The ruin has taken the room for people already, and the removal takes it once more.
    const auto makeUpForRuin = [id = _improvement](CellContext& cell, CellTaskContext&) {
        AddHousing(GetImprovement(id), cell);
    };

    // The unlocking sits in the removed rule, not in the final effect, so the resources are also
    // freed when the work is cancelled. The housing correction is chained to the removal of the
    // ruin.
    return TaskTemplate()
        .Name(TaskName)
        .Complexity(Duration)
        .DynamicText([id = _improvement](CellTaskContext&, CellContext&) {
            return LM("improvement_demolish_description", NameText(id), Duration);
        })
        .AssignRule()
        .WithParameters({.CancelableWhenEmpty = true,
                         .TaskIconId = "icon_axe",
                         .TaskBackgroundId = "work_gold",
                         .WorkerAnimationId = isField ? "work_man_clearance" : "work_man_demolisher",
                         .WorkerBackgroundId = isField ? "district_grassland" : "district_pasture"})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(), .Effect = LockCellResourcesEffect()})
        .RemovedRule({.Effect = UnlockCellResourcesEffect()})
        .TriggeredAbility({.Effect = CompoundEffect({RemoveImprovementEffect(Definition(), true),
                                                     RemoveTaskEffect(RuinName(_improvement)).Then(makeUpForRuin)})});
}

void RemoveImprovementEffect::ResolveEffect()
{
    const Improvement& improvement = Definition();
    CellContext& cell = Cell();
    const auto task = cell.FindTask(improvement.Id);
    // Leaving here keeps upkeep and housing from being taken for a building that is not on the
    // cell.
    if (!task)
        return;
    // The task has to go first, because ShowWhatRemains takes the cell's last improvement for the
    // one beneath.
    cell.CancelTask(task, false, true);
    // Undoes the rent and the housing that came with the finished building; both must match what
    // construction added.
    RemoveUpkeep(cell, improvement.Id, improvement.Rent);
    RemoveHousing(improvement, Cell());

    MapDragController::Instance().LookToAsync(cell);
    if (!improvement.MapObjectId.empty())
        MapViewController::Instance().SoundToPlay = "building_destroyed";
    cell.HideMapObject(improvement.MapObjectId, "_obj_");
    ShowWhatRemains();
    if (_showNotification)
        UserInterfaceProvider::AddNotification(cell, "icon_hammer", "menu_gray",
                                               LM("imrpovement_demolished_notification", NameText(improvement.Id)));
}

void RemoveImprovementEffect::ShowWhatRemains()
{
    const CellContext& cell = Cell();
    const auto lower = cell.GetLastImprovement();
    if (!lower)
        SoundController::PlayImmediately("task_negative_1");
    if (cell.GetWonderTask())
        return; // the place stays as the wonder wants it
    // The change of terrain is queued with a copy of the cell's id, so it does not depend on this
    // effect still being there when it runs.
    if (!lower)
        return EffectQueue::Instance().Add([id = cell.ID()] { return ChangeTerrain(id); });
    lower->UpdateMapState();
    const MapContext& map = *GameContext::Current().GetMapForCell(cell.ID());
    // The building below may have no object on the map, in which case there is nothing to show.
    if (MapObjectContext* object = map.FindMapObject(cell.MapObjectKey(lower->Task().MapObjectId)))
        object->ShowImmediately();
}

// Both strings are taken by value, because the coroutine goes on after its wait, when a caller's
// string could be gone. The cell is looked up only then.
Routine RemoveImprovementEffect::ChangeTerrain(std::string cellId, std::string terrainId)
{
    co_await Seconds{0.01};
    MapViewController::Instance().ActivateTerrain(GameContext::Current().GetCell(cellId), terrainId);
}

void DemolishEffect::ResolveEffect()
{
    // Without a target the effect changes nothing and leaves a warning in the log.
    const CellContext* cell = Target();
    if (!cell)
        return LogWarning("Demolish effect: has no target.");
    Events::RandomFireRuinsCreated::RunFor(*cell, _notification, _iconId, _iconBackground);
}
