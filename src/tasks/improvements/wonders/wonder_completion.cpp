/*
 * Turns a built wonder into a standing one, and can take it away again. CompleteWonderEffect first
 * hides what the wonder covers, then adds the tasks that carry its yield and upkeep, and at last
 * shows it on the city map and the land map. The level it was built to scales both the yield and
 * the number of steps seen. The wonder object is shared, so its progress and recorded look outlive
 * the effect.
 */
#include "tasks/improvements/wonders/wonder_completion.h"

#include "core/base/log.h"
#include "core/map_view.h"
#include "events/engine/globals.h"
#include "tasks/improvements/buildings/demolition.h"
#include "tasks/improvements/buildings/improvement_costs.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<WonderCompletedTaskTemplate>();
template const ClassInfo& ClassOf<WonderGroupTaskTemplate>();

namespace {

/// Later kings have built over the tombs of earlier ones.
constexpr struct {
    // A WonderId may have more than one row: completing joser hides both Tomb_Raneb and
    // Tomb_Senedj.
    std::string_view WonderId, CoveredId;
} Intersected[] = {
    {"joser", "Tomb_Raneb"},
    {"joser", "Tomb_Senedj"},
    {"Tomb_Unas", "Tomb_Hotepsekhemwy"},
    {"Tomb_Unas", "Tomb_Nynetjer"},
};

/// As the ledger has it: a god may have lowered it, and the land may have changed hands.
std::string UpkeepText(const Wonder& wonder, const CellContext& cell)
{
    // Only unlocked lines of the ledger count. If none is found, RentText gives the wonder's own
    // rent instead. The factor of -1 turns a consumption of 2 into "-2".
    std::vector<ResourceAmount> paid;
    for (const ResourceAmount& rent : wonder.GetRent())
        if (const SourceContext* line = Improvements::UpkeepLine(cell, wonder.Id, rent.ResourceId);
            line && !line->Locked())
            paid.push_back({rent.ResourceId, line->Consumption()});
    return paid.empty() ? Wonders::RentText(wonder, cell) : LM("wonder_rent_text", Wonders::ListText(paid, -1));
}

MapObjectContext* FindObject(const CellContext& cell, std::string_view mapObjectId)
{
    return GameContext::Current().GetMapForCell(cell.ID())->FindMapObject(mapObjectId);
}

void HideCoveredTomb(std::string_view wonderId)
{
    const GameContext& game = GameContext::Current();
    Wonder* tomb = FindIn(game.DefaultWonders, wonderId);
    MapObjectContext* object = tomb ? game.City->FindMapObject(tomb->MapObjectId) : nullptr;
    if (!object)
        return;
    object->HideImmediately();
    // The look is dropped from the default wonder and from each user wonder with the same id.
    tomb->BuildedWonder = nullptr;
    for (const auto& own : game.UserWonders())
        if (own->Id == wonderId)
            own->BuildedWonder = nullptr;
}

}

TaskTemplate WonderCompletedTaskTemplate::CreateTemplate()
{
    const std::shared_ptr<Wonder> wonder = GetWonder();
    const AbilityAssets& assets = GetIn(GameContext::Current().AbilityAssets, wonder->AbilityId);
    const auto describe = [wonder](const IEffectSource& ability) {
        return LM("created_wonder_tooltip", Wonders::Title(wonder->Id), LM(wonder->AbilityId + "_completed"), "",
                  UpkeepText(*wonder, *ability.Cell()),
                  Wonders::BonusText(*wonder, ability.Task()->BonusModifier, *ability.Cell()), "", "");
    };

    return TaskTemplate()
        .Name(wonder->Id)
        .IsWonder()
        .AssignRule({.WorkerRequired = false})
        .WithParameters({.Endless = true,
                         .TaskIconId = assets.IconId,
                         .TaskBackgroundId = assets.BackgroundId,
                         .WorkerAnimationId = "work_man_worshiping",
                         .WorkerBackgroundId = "district_temple"})
        .TriggeredAbility(
            {.TimingRule = DefaultExpiredOnAssign(), .Effect = AddSourceToResourceEffect(wonder->GetRent())})
        .ActivatedAbility({.Name = wonder->AbilityId, .DynamicText = describe, .BeginsWork = false});
}

TaskTemplate WonderGroupTaskTemplate::CreateTemplate()
{
    return TaskTemplate()
        .Name(TaskName)
        .Text(LM("task_wonder_group_text"))
        .AssignRule({.WorkerRequired = false})
        .WithParameters(
            {.Endless = true, .PassiveEffect = true, .TaskIconId = "icon_pyramids", .TaskBackgroundId = "work_green"});
}

void CompleteWonderEffect::ResolveInQueue(const EffectQueue::Locker& locker)
{
    _wonder->Progress = _completeLevel;
    HideWhatItCovers(locker);
    if (_wonder->SizeId == "colossal")
        Global::GlobalsEvent().HasColossalPyramid = true;
    AddTasks();
    Global::AddOsirisPowerBonus(_wonder->GetOsirisBonus());
    // The closure holds the cell's id and a copy of the terrain, so it does not depend on this
    // effect when its turn in the queue comes.
    if (Cell().CityCell())
        EffectQueue::Instance().Add([cellId = Cell().ID(), ground = _wonder->TerrainId] {
            return RemoveImprovementEffect::ChangeTerrain(cellId, ground.empty() ? "Base" : ground);
        });
    // Without a map object everything below is skipped, the final event included; tasks and
    // bonuses are already in place by now.
    if (_wonder->MapObjectId.empty())
        return LogWarning("MapObject not defined for " + _wonder->Id);

    // The city map goes first, because the land map plays the effect only if the city has not. It
    // is an error only when neither map has the object.
    const bool isInCity = ShowOnCityMap(locker);
    if (!ShowOnLandMap(locker, isInCity) && !isInCity)
        LogError("MapObject not found: " + _wonder->MapObjectId + " for wonder " + _wonder->Id);
    // The final events of all others are run by their quests.
    if (IsOneOf(_wonder->Id, {"white_wall", "main_temple"}) && !Global::GameParamSelected("company_sandbox"))
        GameContext::Current().RunEvent(_wonder->FinalEventId);
}

void CompleteWonderEffect::HideWhatItCovers(const EffectQueue::Locker& locker)
{
    // The picture of the cell's last building makes room first, then the older tombs. A missing
    // picture is logged, and the wonder is completed all the same.
    if (const auto building = Cell().GetLastImprovement(); building && !building->Task().MapObjectId.empty()) {
        const std::string key = Cell().MapObjectKey(building->Task().MapObjectId);
        if (MapObjectContext* object = FindObject(Cell(), key))
            object->HideImmediately(locker);
        else
            LogError("Map object not found: " + key + " for " + building->Name());
    }
    for (const auto& [wonderId, coveredId] : Intersected)
        if (wonderId == _wonder->Id)
            HideCoveredTomb(coveredId);
}

void CompleteWonderEffect::AddTasks()
{
    const auto giveYields = [this](CellTask& task) {
        if (Wonders::IsSneferuHouse(*_wonder)) // it raises what its region yields
            return;
        const float factor = GameContext::Current().WonderBonus();
        task.SourceTypeId = "builds";
        // Half built, with a wonder bonus of 1.2, gives 0.5 * 1.2 = 0.6, so a yield of 10 is
        // entered as 6. Yields are positive prices, where the building site enters its costs as
        // negative ones. BonusText is given the same 0.6 to describe them.
        task.BonusModifier = _completeLevel * factor;
        for (const auto& [resourceId, amount] : _wonder->GetBonus())
            task.Prices[resourceId] = _completeLevel * amount * factor;
    };
    TaskTemplate::CreateTaskFrom(std::make_shared<WonderCompletedTaskTemplate>(*_wonder), Cell(), giveYields);
    if (!Cell().HasTask(WonderGroupTaskTemplate::TaskName))
        TaskTemplate::CreateTaskFrom<WonderGroupTaskTemplate>(Cell());
}

bool CompleteWonderEffect::ShowOnCityMap(const EffectQueue::Locker& locker)
{
    MapObjectContext* object = GameContext::Current().City->FindMapObject(_wonder->MapObjectId);
    if (!object)
        return false;
    // An unveiled wonder gets its recorded look and the effect; any other gets a sound, unless the
    // object has played its own, and the view moves to it.
    const bool isUnveiled = _wonder->CanCustomize || _wonder->Id == "Tomb_Ibi";
    if (!isUnveiled && !object->SoundPlayed)
        MapViewController::Instance().SoundToPlay = "order_upgrade_click";
    object->ShowImmediately("", isUnveiled);
    if (isUnveiled)
        object->OnWonderApplied(RecordLook(),
                                {.WithEffect = true, .CityMap = Cell().CityCell(), .Source = locker, .Cell = &Cell()});
    else
        MapDragController::Instance().LookTo(locker, Cell());
    return true;
}

bool CompleteWonderEffect::ShowOnLandMap(const EffectQueue::Locker& locker, bool isInCity)
{
    // Objects of the land map carry the capital's name in front, except the Sneferu houses, which
    // go by their bare MapObjectId.
    const std::string place = Wonders::IsSneferuHouse(*_wonder) ? "" : std::string(Consts::Cells::Capital) + "_";
    MapObjectContext* object = GameContext::Current().Varnu->FindMapObject(place + _wonder->MapObjectId);
    if (!object)
        return false;
    object->ShowImmediately("", !isInCity && _wonder->CanCustomize);
    if (_wonder->CanCustomize)
        object->OnWonderApplied(RecordLook(),
                                {.WithEffect = !isInCity, .CityMap = isInCity, .Source = locker, .Cell = &Cell()});
    return true;
}

const WonderSettings& CompleteWonderEffect::RecordLook()
{
    // Each call puts a new record in place of the old one, so the returned reference is good only
    // while BuildedWonder still holds it.
    WonderSettings& look = *(_wonder->BuildedWonder = std::make_shared<WonderSettings>());
    look.SizeId = _wonder->SizeId;
    look.FormId = _wonder->FormId;
    look.MaterialId = _wonder->FinishId;
    const WonderSize* size = FindIn(GameContext::Current().WonderSizes, look.SizeId);
    if (size && IsOneOf(look.FormId, {"step_pyramid", "mastaba"})) {
        // Rounded down but at least 1: 6 steps at level 0.5 make 3, 5 make 2, and 4 at level 0.2
        // would make 0 and become 1.
        const int steps = look.FormId == "mastaba" ? size->MastabaSteps : size->StepCount;
        look.StepsCount = std::max(MathUtility::Floor(static_cast<float>(steps) * _completeLevel), 1);
    }
    return look;
}

void ShowMapObjectEffect::ResolveEffect()
{
    if (MapObjectContext* object = FindObject(Cell(), _mapObjectId))
        object->ShowImmediately();
}

void RemoveWonderEffect::ResolveEffect()
{
    // The task is the proof that the wonder stands. Without it nothing is undone, so upkeep that
    // was never added here is not removed.
    const auto task = Cell().FindTask(_wonder->Id);
    if (!task)
        return;
    Cell().CancelTask(task, false, true);
    Improvements::RemoveUpkeep(Cell(), _wonder->Id, _wonder->GetRent());
    if (MapObjectContext* object = FindObject(Cell(), _wonder->MapObjectId))
        object->HideImmediately();
    MapViewController::Instance().ActivateTerrain(Cell(), "Base");
}
