/*
 * Turns wild land into open land, from the button on the marking task to the new yields. WildLand
 * gives that task a button whose ClearLandEffect starts a ClearLandTaskTemplate task; this locks
 * the yields of the cell and ends in ChangeLandEffect. That effect looks the land up in
 * LandChanges, replaces it, pays the timber and removes the marking task. Techs, land types and
 * ability assets come from the current GameContext.
 */
#include "tasks/land/nature/land_change.h"

#include "core/map_view.h"
#include "events/engine/interface/user_interface_provider.h"
#include "tasks/land/nature/vegetation.h"
#include "tasks/land/places/swamps.h"
#include "tasks/task_kind.h"
#include "world/task_names.h"

template const ClassInfo& ClassOf<ClearLandTaskTemplate>();

namespace {

using Land = Consts::LandType;

/// What covers wild land.
struct Cover {
    const char *TaskName, *NotificationKey;
    float Timber;
};
constexpr Cover Trees{WildgroveTaskTemplate::TaskName, "improvement_thicket_clear_notification",
                      WildgroveTaskTemplate::ProductionAmount};
constexpr Cover Water{SwampTaskTemplate::TaskName, "improvement_swamp_clear_notification", 0};

struct LandChange {
    std::string_view From, To;
    const Cover& Removed;
};
// Searched by From. No To is also a From, so land that has been opened finds no entry and is not
// changed again.
constexpr LandChange LandChanges[] = {{Land::Wildgrove, Land::Grassland, Trees},
                                      {Land::Thicket, Land::Savanna, Trees},
                                      {Land::SwampGathering, Land::Savanna, Water},
                                      {Land::SwampHunting, Land::Savanna, Water}};

float BonusOf(const CellLandType& land, std::string_view resourceId)
{
    // A land without a bonus for the resource counts as 0, so the caller can subtract and add
    // without checks.
    const auto bonus = std::ranges::find(land.Bonus, resourceId, &ResourceAmount::ResourceId);
    return bonus == land.Bonus.end() ? 0 : bonus->Amount;
}

TechContext& TechOf(std::string_view id)
{
    // The result is dereferenced unchecked: the id must be among the techs of the game.
    return *FindIn(GameContext::Current().Techs, id);
}

}

void ReplaceLand(CellContext& cell, std::string_view landTypeId)
{
    const CellLandType& land = *FindIn(GameContext::Current().CellLandTypes, landTypeId);
    // Taken before SetCellLandType, which has to stay after the loop, because the loop needs the
    // bonuses of the old land.
    const CellLandType& former = cell.CellLandType();
    cell.CellResources().ForEach([&](CellResourceContext& yield) {
        const std::string& id = yield.ResourceId();
        // Swaps the share of the land and keeps the rest: a base of 3 with a former bonus of 1 and
        // a new one of 2 becomes 3 - 1 + 2 = 4.
        yield.SetProductivity(yield.BaseProductivity() - BonusOf(former, id) + BonusOf(land, id));
    });
    cell.SetCellLandType(land);
}

TaskTemplate WildLand(const WildLandParameters& land)
{
    const auto isThatLand = [ids = land.LandTypeIds](CellTask&, CellContext& cell) {
        return IsOneOf(cell.LandTypeId(), ids);
    };
    // Dereferences the task it finds by name, so it must come after CreateTaskEffect in the
    // CompoundEffect below.
    const auto followTech = [name = land.TaskName, tech = land.TechId](CellContext& cell) {
        if (!TechOf(tech).Explored())
            TechOf(tech).AddDependecy(*cell.FindTask(name));
    };
    // The warnings handed to AbilityText begin with the stop of production; the line about the
    // tech is added only until it is explored.
    const auto text = [text = land.AbilityText, tech = land.TechId](auto&) {
        const std::string missing = "\n" + LM("ui_tech_requirements", LM(TechOf(tech).Name()));
        return text(LM("tooltip_stop_production_text") + (TechOf(tech).Explored() ? "" : missing));
    };

    return TaskTemplate()
        .Name(land.TaskName)
        .AssignRule({.WorkerRequired = false,
                     .Condition = isThatLand,
                     .Effect = CompoundEffect({CreateTaskEffect(), ActionOnResolveEffect(followTech)})})
        .ActivatedAbility({.Name = land.AbilityId,
                           .DynamicText = text,
                           .Condition = [tech = land.TechId](CellContext&) { return TechOf(tech).Explored(); },
                           .Effect = ClearLandEffect(land.AbilityId, land.Duration)});
}

void ClearLandEffect::ResolveEffect()
{
    // The template sets no Complexity, so the duration has to be given to the task here.
    TaskTemplate::CreateTaskFrom(std::make_shared<ClearLandTaskTemplate>(_abilityId), Cell(),
                                 [this](CellTask& task) { task.Complexity = _duration; });
}

// The text is chosen by _dataId, not by the parameter, which has been moved from by then. This
// relies on _dataId being declared first. An id other than Thicket gets the swamp text.
ClearLandTaskTemplate::ClearLandTaskTemplate(std::string abilityId)
    : _dataId(std::move(abilityId)),
      tooltipText(_dataId == ClearLandEffect::Thicket ? "improvement_thicket_clear_progress"
                                                      : "improvement_swamp_clear_progress")
{
}

bool ClearLandTaskTemplate::CanRestore() const
{
    // False for an id without an asset, which CreateTemplate would otherwise dereference as null.
    return FindIn(GameContext::Current().AbilityAssets, _dataId);
}

TaskTemplate ClearLandTaskTemplate::CreateTemplate()
{
    const std::string& iconId = FindIn(GameContext::Current().AbilityAssets, _dataId)->IconId;

    // The lock on assignment needs the unlock on removal, or the cell would go on yielding
    // nothing. ChangeLandEffect gets no text here, so it uses that of the removed cover.
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([key = tooltipText](CellTaskContext& task, auto&) {
            return LM(key, task.TurnsLeft(), WildgroveTaskTemplate::ProductionAmount);
        })
        .WithParameters({.CancelableWhenEmpty = true,
                         .TaskIconId = iconId,
                         .TaskBackgroundId = "work_gold",
                         .WorkerAnimationId = "work_man_clearance"})
        .AssignRule({.WorkerRequired = true})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(), .Effect = LockCellResourcesEffect()})
        .RemovedRule({.Effect = UnlockCellResourcesEffect()})
        .TriggeredAbility({.Effect = ChangeLandEffect(iconId, "menu_gray")});
}

void ChangeLandEffect::ResolveEffect()
{
    CellContext& cell = Cell();
    // Comes first, since the productivity and the icon below must be those of the new land. The
    // steps below run even if the land had no entry in the table.
    OpenLand();
    cell.UpdateProductivity();
    // An empty icon leaves the build menu as it is.
    const std::string& landIcon = cell.CellLandType().IconId;
    if (const auto menu = cell.FindTask(TaskNames::BuildMenu); menu && !landIcon.empty())
        menu->SetIfChanged(&CellTask::TaskIconId, landIcon);
    MapViewController::Instance().ActivateTerrain(cell, "Base");
}

void ChangeLandEffect::OpenLand()
{
    CellContext& cell = Cell();
    const auto change = std::ranges::find(LandChanges, cell.LandTypeId(), &LandChange::From);
    if (change == std::end(LandChanges))
        return;
    GameContext& game = GameContext::Current();
    // Points into the constant table, so it stays valid when ReplaceLand changes the cell.
    const Cover& cover = change->Removed;

    ReplaceLand(cell, change->To);
    if (!_iconId.empty()) {
        const std::string text =
            _notificationText.empty() ? LM(cover.NotificationKey, cover.Timber) : _notificationText;
        UserInterfaceProvider::AddNotification(cell, _iconId, _backgroundId, text);
    }
    // A thicket gives 5 production and a swamp 0. An effect made by the default constructor skips
    // this, yet still changes the land.
    if (_addBonus)
        game.ResourcesContext["production"].Add(cover.Timber);
    Events::CellSource::Resolve(cell, RemoveTaskEffect(cover.TaskName));
}
