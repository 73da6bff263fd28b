/*
 * Puts the yields and upkeep of buildings on their cell and changes them when a building is
 * stopped, freed or upgraded. Yields sit in the Prices of the building's own task; the upkeep of
 * each resource has a separate task, whose model id leads to a source in the ledger. SetPrices and
 * SetUpkeep start from Price and Upkeep, not from the present figures, so a factor of 0 can be
 * followed by 1 without loss. ImprovementPricesBlocked is the shared state: on a building it
 * blocks that one, on another task it holds down the whole cell.
 */
#include "tasks/improvements/buildings/improvement_costs.h"

#include "core/base/log.h"
#include "events/engine/game_event_controller.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<UltimateOrderTaskTemplate>();

using namespace Improvements;

namespace {

using Factors = ChangeAllImprovementsCostEffect::Factors;

/// When Sokar's blessing ends it raises the upkeep of all wonders, also of those finished while it lasted.
float WonderUpkeepFactor()
{
    // The factor is 1 unless the event is active, so the event is asked for RentFactor only while
    // it runs.
    const GameEventController& events = GameEventController::Instance();
    return events.IsEventActive("SekerCult") ? FromJson<float>(events.GetEvent("SekerCult")->SafeCall("RentFactor"))
                                             : 1;
}

Factors ForAllResources(float factor)
{
    Factors factors;
    // Only the ids are taken from AllResources; its modifiers are dropped.
    for (const auto& [id, modifiers] : ChangeModifierModifiersEffect::AllResources(factor))
        factors[id] = factor;
    return factors;
}

/// On a task that is no building itself, the mark says that it holds the buildings of its cell down.
bool AreBuildingsStopped(const CellContext& cell)
{
    // A blocked building carries the same mark, so without the test of IsImprovement one ruin
    // would count as a stop for the other buildings of its cell.
    return std::ranges::any_of(cell.AssignedTasks(), [](const auto& task) {
        return task->Task().ImprovementPricesBlocked && !task->Task().IsImprovement;
    });
}

void SetPrices(const Improvement& improvement, CellTaskContext& building, const Factors& factors)
{
    // A resource without a factor keeps its present price. Where Price gives 5, a factor of 0.5
    // sets 2.5 and a later factor of 1 sets 5 again.
    for (auto& [resourceId, price] : building.Record()->Prices)
        if (const auto factor = factors.find(resourceId); factor != factors.end())
            price = Price(improvement, building.Task(), resourceId) * factor->second;
    // Comes after the prices, from which the productivity follows, and before the subscribers are
    // told.
    building.UpdateProductivity(building.Cell().GetWorkerCountForSociety());
    building.NotifySubscribers();
}

void SetUpkeep(const Improvement& improvement, const CellContext& cell, float factor)
{
    // At factor 0 the line stays in the ledger with no consumption, so a restart needs no new
    // source.
    for (const ResourceAmount& rent : improvement.Rent)
        if (SourceContext* line = UpkeepLine(cell, improvement.Id, rent.ResourceId))
            line->SetConsumption(factor * Upkeep(improvement, rent));
}

}

float Improvements::Price(const Improvement& improvement, const CellTask& building, std::string_view resourceId)
{
    // What the realm has learnt counts only where the kind itself yields the resource. With a
    // bonus of 3, 1 learnt and an upgrade of 2 the result is 6; without the bonus entry it is 2.
    const auto own = std::ranges::find(improvement.Bonus, resourceId, &ResourceAmount::ResourceId);
    const auto upgrades = building.PriceModifiers.find(resourceId);
    return (own == improvement.Bonus.end() ? 0 : own->Amount + Global::GetAbsoluteBonusToImprovement(improvement.Id))
           + (upgrades == building.PriceModifiers.end() ? 0 : upgrades->second.AddModifier);
}

float Improvements::Upkeep(const Improvement& improvement, const ResourceAmount& rent)
{
    return ImprovementModifiers::Of(improvement.Id)
        .GetResourceModifierFor(rent.ResourceId, ImprovementModifiersType::Rent)
        .Apply(rent.Amount);
}

std::string Improvements::UpkeepName(std::string_view ownerName, std::string_view resourceId)
{
    // Creation, look-up and removal all rely on this form: "mill" and "gold" give
    // "mill_upkeep_gold".
    return std::string(ownerName).append("_upkeep_").append(resourceId);
}

SourceContext* Improvements::UpkeepLine(const CellContext& cell, std::string_view ownerName,
                                        std::string_view resourceId)
{
    const auto task = cell.FindTask(UpkeepName(ownerName, resourceId));
    return task ? GameContext::Current().ResourcesContext[resourceId].GetSourceById(task->ModelID()) : nullptr;
}

void Improvements::GiveYields(const Improvement& improvement, CellTask& building)
{
    if (improvement.Id == Consts::Builds::Palace) // its bonus is a percent for the whole realm
        return;
    // Price is used rather than the bare bonus, so that a new building starts with what the realm
    // has learnt.
    building.SourceTypeId = "builds";
    for (const ResourceAmount& bonus : improvement.Bonus)
        building.Prices[bonus.ResourceId] = Price(improvement, building, bonus.ResourceId);
}

void Improvements::SetUpkeepPayer(const CellContext& cell, const Improvement& improvement, const std::string& societyId)
{
    for (const ResourceAmount& rent : improvement.Rent)
        if (const auto task = cell.GetTask(UpkeepName(improvement.Id, rent.ResourceId))) {
            // Payer and lock change together, to match what AddSourceToResourceEffect sets up on a
            // neighbour's cell.
            task->SocietyId = societyId;
            if (SourceContext* line = UpkeepLine(cell, improvement.Id, rent.ResourceId))
                line->SetLocked(!societyId.empty());
        }
}

void Improvements::RemoveUpkeep(CellContext& cell, std::string_view ownerName, const std::vector<ResourceAmount>& rents)
{
    for (const ResourceAmount& rent : rents)
        if (const auto task = cell.FindTask(UpkeepName(ownerName, rent.ResourceId))) {
            // The source is found by the model id of the task, so it goes while the task is still
            // at hand.
            GameContext::Current().ResourcesContext[rent.ResourceId].RemoveSource(task->ModelID());
            cell.RemoveTask(*task);
        }
}

void AddSourceToResourceEffect::ResolveEffect()
{
    GameContext& game = GameContext::Current();
    CellContext& cell = Cell();
    const std::string ownerName = Source()->Task()->Name;
    // Null for an owner that is not among the improvements; its rent is then taken as given,
    // without modifiers.
    const Improvement* improvement = FindIn(game.Improvements, ownerName);
    for (const ResourceAmount& rent : _resources) {
        const auto task = MakeRecord<CellTask>();
        task->Name = UpkeepName(ownerName, rent.ResourceId);
        task->Endless = true;
        task->SocietyId = cell.SocietyId();
        task->UpkeepForWonder = game.DefaultWonders.contains(ownerName);
        cell.AddTask(task);

        const auto line = SourceContext::Create(*task, task->UpkeepForWonder ? "tombs_upkeep" : "build_upkeep");
        const float amount = improvement ? Upkeep(*improvement, rent) : rent.Amount;
        // With a factor of 1.5 a wonder's rent of 2 becomes 3.
        line->SetConsumption(task->UpkeepForWonder ? amount * WonderUpkeepFactor() : amount);
        line->SetLocked(cell.HasSociety()); // neighbours pay for their own
        game.ResourcesContext[rent.ResourceId].AddSource(line);
    }
}

void ChangeImprovementCostEffect::ResolveEffect()
{
    const CellContext& cell = Cell();
    const auto building = _improvement.empty() ? cell.GetLastImprovement() : cell.FindTask(_improvement);
    if (!building)
        return;
    // The name of a building's task is also its improvement id; an unknown one throws.
    const Improvement& improvement = GetImprovement(building->Name());
    // Putting a fire out does not mend a ruin.
    if (_toOriginalValues && !_reducePopulationLimit && cell.HasTask(RuinName(improvement.Id)))
        return;

    // The mark is lifted even while another task holds the cell down. The yields then stay at 0,
    // but ChangeAllImprovementsCostEffect no longer skips the building when it sets them back.
    building->SetSilently(&CellTask::ImprovementPricesBlocked, !_toOriginalValues);
    SetPrices(improvement, *building, ForAllResources(_toOriginalValues && !AreBuildingsStopped(cell) ? 1 : 0));
    SetUpkeep(improvement, cell, _toOriginalValues ? 1 : 0);
    // Housing moves by a difference, so each block with this flag needs one lift with it.
    if (_reducePopulationLimit)
        _toOriginalValues ? AddHousing(improvement, cell) : RemoveHousing(improvement, cell);
}

ChangeAllImprovementsCostEffect::ChangeAllImprovementsCostEffect(float productionPercent, float consumptionPercent)
    : ChangeAllImprovementsCostEffect(ForAllResources(productionPercent))
{
    // Set in the body, because a constructor that delegates cannot initialise members as well.
    _consumptionPercent = consumptionPercent;
}

void ChangeAllImprovementsCostEffect::ResolveEffect()
{
    CellContext& cell = Cell();
    if (!_getResourcesModifierFunc)
        return LogError("(ChangeAllImprovementsCostEffect) Resource modifier is null");
    const Factors factors = _getResourcesModifierFunc(cell);
    // One factor below 1 is enough: 0.5 for one resource and 2 for another still count as a stop.
    const bool stops = std::ranges::any_of(factors, [](const auto& factor) { return factor.second < 1; });
    // Must precede the check below: a task that sets the yields back has to drop its own mark
    // first, or it would find itself still holding the cell.
    if (const auto task = Source()->Task(); task && !task->IsImprovement)
        task->ImprovementPricesBlocked = stops;
    if (!stops && AreBuildingsStopped(cell))
        return;

    for (const auto& improvement : cell.GetImprovements()) {
        const auto building = cell.FindTask(improvement->Id);
        // A blocked building keeps its zeros; ChangeImprovementCostEffect works out its figures
        // when the block is lifted.
        if (building->Task().ImprovementPricesBlocked)
            continue;
        SetPrices(*improvement, *building, factors);
        SetUpkeep(*improvement, cell, _consumptionPercent);
    }
}

void ChangeImprovementProductivity::ResolveEffect()
{
    const auto building = Cell().FindTask(_improvementId);
    if (!building)
        return LogError("Can't find task " + _improvementId);
    CellTask& task = *building->Record();
    const bool isAtWork = !task.ImprovementPricesBlocked && !AreBuildingsStopped(Cell());
    for (const auto& [resourceId, amount] : _resources) {
        // The modifier grows even while the building is stopped, and Price counts it on restart.
        // Adding 0 to the price still makes an entry for a new resource, which SetPrices needs, as
        // it goes only through those present.
        task.PriceModifiers[resourceId].AddModifier += amount;
        task.Prices[resourceId] += isAtWork ? amount : 0;
    }
    building->Initialize(); // a resource that is new to it needs its line
    building->NotifySubscribers();
}

TaskTemplate UltimateOrderTaskTemplate::CreateTemplate()
{
    // An endless task has no last turn to fire on, so the effect is timed to the assignment.
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([](auto&, auto&) { return LM("task_ultimate_order_text", Percent); })
        .AssignRule({.WorkerRequired = false})
        .WithParameters({.Endless = true, .TaskIconId = "icon_noble", .TaskBackgroundId = "work_green"})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(), .Effect = ChangeCellProductivityModifier(Percent)});
}
