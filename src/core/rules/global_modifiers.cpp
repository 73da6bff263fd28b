/*
 * Changes the numbers that apply to the whole game: factors that multiply, chances, and the lines
 * that events put on a resource. A Modifier ties a variable of Globals to the direction of its
 * percentage and, where needed, to a function that brings existing cells and tasks into line.
 * AddModifier and RemoveModifier turn the percentage into a factor, and SetModifier writes it
 * first and calls that function second. The methods for event lines end in OnResourceChanged,
 * which lets the events that depend on authority or food look again.
 */
#include "core/rules/global.h"

#include "core/base/log.h"
#include "core/base/math_utility.h"
#include "events/engine/game_event_controller.h"
#include "events/engine/globals.h"
#include "societies/society_context.h"
#include "tasks/improvements/wonders/wonder_project.h"
#include "world/task_names.h"

namespace {

using Events::Globals;

void UpdateProductivityWhere(auto condition)
{
    for (CellContext* cell : GameContext::Current().AllCells())
        if (condition(*cell))
            cell->UpdateProductivity();
}

// The factor has no name because it is not needed: the parameter only fits the signature of
// AfterWrite, and the sites are told to update themselves.
void UpdateWonderSites(float)
{
    UpdateProductivityWhere([](const CellContext& cell) { return cell.HasTask(TaskNames::WonderProgress); });
}

void UpdateBuildingSites(float)
{
    UpdateProductivityWhere([](const CellContext& cell) { return cell.HasTask(TaskNames::ImprovementProgress); });
}

void UpdateSocietyCells(float)
{
    UpdateProductivityWhere([](const CellContext& cell) { return cell.HasSociety(); });
}

void UpdateTaxpayers(float)
{
    // Independent societies are left out; the others have their tasks notified of the new rate.
    for (const auto& society : GameContext::Current().Societies().Values())
        if (society->ControlType() != SocietyControlType::Independent)
            society->NotifySocietyTasks();
}

void UpdateExplorations(float factor)
{
    // Running explorations are scaled by the step and rounded down: 8 at a discount of 20 percent
    // becomes 6. A complexity of 1 is left alone, since a factor below 1 would bring it to 0.
    for (const CellContext* cell : GameContext::Current().AllCells())
        if (const auto task = cell->FindTask("task_explore"); task && task->Task().Complexity >= 2)
            task->SetComplexity(MathUtility::Floor(static_cast<float>(task->Task().Complexity) * factor));
}

std::vector<std::shared_ptr<CellTaskContext>> AllTasksWith(bool CellTask::*mark)
{
    // Collected before anything is changed, so callers walk a list of their own, and the shared
    // pointers keep its tasks alive meanwhile.
    std::vector<std::shared_ptr<CellTaskContext>> tasks;
    for (const CellContext* cell : GameContext::Current().AllCells())
        for (const auto& task : cell->AssignedTasks())
            if (task->Task().*mark)
                tasks.push_back(task);
    return tasks;
}

float FactorOf(const Global::Modifier& modifier, float percent)
{
    // 25 percent gives 1.25, or 0.75 for a discount.
    return percent * (modifier.Discount ? -0.01f : 0.01f) + 1;
}

}

// The second value marks a discount and the third is the function to run after a write; without
// it, only the variable changes. Since constinit sets them up before any dynamic initialization,
// other static objects can use them.
constinit const Global::Modifier Global::WonderDurationModifier{&Globals::WonderDurationModifier};
constinit const Global::Modifier Global::PalaceGalleryBonusDebuff{&Globals::PalaceGalleryBonusDebuff, true};
constinit const Global::Modifier Global::ColossalSizeBonusDebuff{&Globals::ColossalSizeBonusDebuff, true};
constinit const Global::Modifier Global::SmallSizeBonusBuff{&Globals::SmallSizeBonusBuff};
constinit const Global::Modifier Global::WorkersDiscountModifier{&Globals::workersdDiscountMod, true};
constinit const Global::Modifier Global::WorkersFoodDiscountModifier{&Globals::WorkersFoodDiscountMod, true};
constinit const Global::Modifier Global::ImprovementCostDiscountModifier{&Globals::ImprovementCostDiscount, true,
                                                                         UpdateBuildingSites};
constinit const Global::Modifier Global::BarracksDiscountModifier{&Globals::BarracksDiscount, true};
constinit const Global::Modifier Global::TempleBonusModifier{&Globals::TempleBonusModifier};
constinit const Global::Modifier Global::WonderDiscountModifier{&Globals::WonderDiscount, true, UpdateWonderSites};
constinit const Global::Modifier Global::WonderBonusModifier{&Globals::WonderBonus};
constinit const Global::Modifier Global::TempleCostDiscount{&Globals::TempleCostDiscount, true, UpdateBuildingSites};
constinit const Global::Modifier Global::TradeModifier{&Globals::TradeModifier, false, UpdateSocietyCells};
constinit const Global::Modifier Global::TaxesModifier{&Globals::TaxesModifier, false, UpdateTaxpayers};
constinit const Global::Modifier Global::TributeModifier{&Globals::TributeModifier};
constinit const Global::Modifier Global::PopulationIncrementModifier{&Globals::PopulationIncrementModifier};
constinit const Global::Modifier Global::ExploreDurationMod{&Globals::explorationComplexityMod, true,
                                                            UpdateExplorations};
// What stands already changes by the same step, so that old and new tombs cost alike.
constinit const Global::Modifier Global::WonderRentDiscount{&Globals::WonderRentDiscount, true, ModifyWonderRent};
constinit const Global::Modifier Global::WonderRentIncrease{&Globals::WonderRentIncrease, false, ModifyWonderRent};

void Global::AddModifier(const Modifier& modifier, float percent)
{
    SetModifier(modifier, FactorOf(modifier, percent));
}

void Global::RemoveModifier(const Modifier& modifier, float percent)
{
    SetModifier(modifier, 1 / FactorOf(modifier, percent));
}

void Global::SetModifier(const Modifier& modifier, float factor)
{
    // Written as a negation so that NaN is turned away too. A factor of 0 would wipe out the
    // variable for good, because no later multiplication could bring it back.
    if (!(factor > 0) || !std::isfinite(factor))
        return LogError("a modifier cannot change by the factor " + std::to_string(factor));
    // Must come before AfterWrite, so that whatever is updated there meets the new value.
    GlobalsEvent().*modifier.Variable *= factor;
    if (modifier.AfterWrite)
        modifier.AfterWrite(factor);
}

void Global::AddWonderBonusModifier(float percent, bool recalc)
{
    const float factor = FactorOf(WonderBonusModifier, percent);
    // The test of the factor matches the one in SetModifier: a factor of 0 or less that is refused
    // there must not have altered the tasks here.
    if (recalc && factor > 0)
        for (const auto& task : AllTasksWith(&CellTask::IsWonder)) {
            for (auto& [resource, price] : task->Record()->Prices)
                price *= factor;
            task->Set(&CellTask::BonusModifier, task->Task().BonusModifier * factor);
            // Comes once both the prices and the bonus modifier of the task are scaled.
            task->Cell().UpdateProductivity();
        }
    // Done with or without recalc, which only decides whether existing wonder tasks are raised as
    // well.
    SetModifier(WonderBonusModifier, factor);
}

void Global::ModifyWonderRent(float factor)
{
    // The factor is the latest step and not the total, because the lines already carry the earlier
    // ones: 10 falls to 8 at a discount of 20 percent, and a later increase of 10 percent makes it
    // 8.8.
    for (const auto& task : AllTasksWith(&CellTask::UpkeepForWonder))
        for (const auto& resource : GameContext::Current().ResourcesContext.Resources()) // it has a line in one of them
            if (SourceContext* line = resource->GetSourceById(task->ModelID()))
                line->SetConsumption(line->Consumption() * factor);
}

void Global::AddSpeedUpWonder(Text wonderId)
{
    // The same wonder may be entered more than once, and each entry brings its own share of the
    // chance.
    GlobalsEvent().SpeedUpWonders.emplace_back(wonderId);
    AddExtraChanceToRunEvilEvents(CreateWonderTaskTemplate::EvilEventChances * 0.01f);
}

void Global::RemoveSpeedUpWonder(Text wonderId)
{
    auto& wonders = GlobalsEvent().SpeedUpWonders;
    const auto wonder = std::ranges::find(wonders, wonderId);
    // An unknown wonder must leave the chance alone, since no share was added for it. Otherwise
    // one entry goes, together with one share.
    if (wonder == wonders.end())
        return;
    wonders.erase(wonder);
    AddExtraChanceToRunEvilEvents(-CreateWonderTaskTemplate::EvilEventChances * 0.01f);
}

void Global::AddExtraChanceToRunEvilEvents(float value)
{
    GlobalsEvent().ExtraChanceToRunEvilEvents += value;
}

void Global::AddExtraChanceToRunEvilEventsFromBastet(float value)
{
    GlobalsEvent().ExtraChanceToRunEvilEventsFromBastet += value;
}

void Global::SetExtraChanceToRunFire(float value)
{
    // Replaces the earlier chance instead of adding to it, and keeps it from 0 to 1: a value of
    // 1.5 is stored as 1.
    GlobalsEvent().ExtraChanceToRunFire = std::clamp(value, 0.0f, 1.0f);
}

void Global::SetExtraChanceToRunCorruption(float value)
{
    GlobalsEvent().ExtraChanceToRunCorruption = std::clamp(value, 0.0f, 1.0f);
}

void Global::AbsolutBonusSet(const GameEvent& event, Text resourceId, float bonus, Text sourceType)
{
    // Creates a new line at each call, unlike AddAbsoluteResourceConsumption, which goes on with
    // the line the event already has.
    const auto line = SourceContext::Create(event, sourceType);
    // A loss is no yield: what raises the yields must not raise it.
    bonus < 0 ? line->SetConsumption(-bonus) : line->SetProduction(bonus);
    GameContext::Current().ResourcesContext[resourceId].AddSource(line);
    line->NotifySubscribers();
    OnResourceChanged(resourceId);
}

void Global::AddAbsoluteResourceConsumption(const GameEvent& event, Text resourceId, float bonus, Text sourceType)
{
    ResourceContext& resource = GameContext::Current().ResourcesContext[resourceId];
    // Adds a line only if the event has none on this resource, so the lookup below has one to
    // find. Calls with 2 and then 3 raise the consumption of a single line by 5.
    if (!resource.GetSourceById(event.ModelID()))
        resource.AddSource(SourceContext::Create(event, sourceType));
    SourceContext& line = *resource.GetSourceById(event.ModelID());
    line.SetConsumption(line.Consumption() + bonus);
    line.NotifySubscribers();
    OnResourceChanged(resourceId);
}

void Global::EventModBonusSet(const GameEvent& event, Text resourceId, float factor, Text sourceType)
{
    ResourceContext& resource = GameContext::Current().ResourcesContext[resourceId];
    const auto line = SourceContext::Create(event, sourceType);
    line->SetGlobalProdBuff(factor);
    resource.AddSource(line);
    GameContext::Current().NotifySubscribers();
    // Drops what the resource has cached before the watching events are updated, so that they do
    // not judge by figures from before the new factor.
    resource.ClearCache();
    OnResourceChanged(resourceId);
}

void Global::EventModifierBonusRemove(const GameEvent& event, Text resourceId)
{
    // Finds the line by the event that brought it, so the caller needs neither the factor nor the
    // source type again.
    GameContext::Current().ResourcesContext[resourceId].RemoveSource(event);
    OnResourceChanged(resourceId);
}

void Global::OnResourceChanged(Text resourceId)
{
    // Only these two resources have an event that watches them; an empty name ends the call for
    // the others.
    const Text watcher = resourceId == "authority" ? "LackOfMaat" : resourceId == "food" ? "GeneralStarving" : "";
    if (watcher.empty())
        return;
    // Nothing happens if the controller returns no such event.
    if (const auto event = GameEventController::Instance().GetEvent(watcher))
        event->Update();
}
