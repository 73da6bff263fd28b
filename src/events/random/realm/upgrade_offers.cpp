#include "events/random/realm/upgrade_offers.h"

#include "events/random/show_place.h"
#include "societies/society_context.h"
#include "tasks/improvements/upgrades/upgrade_selection.h"
#include "tasks/improvements/upgrades/upgrades.h"
#include "world/task_names.h"

namespace Events {

namespace {

constexpr float CloseUpScale = 1.5f;
constexpr std::string_view Workshop = "workshop", Jewellery = "jewellery_workshop";

struct UpgradeOffer {
    std::string_view ImprovementId;
    const char *Fresco, *Icon, *Title, *Text;
};

constexpr UpgradeOffer UpgradeOffers[] = {
    {"field_grain", "harvest", "icon_spike", "improvement_upgrade_field_grain_title",
     "improvement_upgrade_field_grain_text"},
    {"field_flax", "flax", "icon_flex", "improvement_upgrade_field_flax_title", "improvement_upgrade_field_flax_text"},
    {Workshop, "workshop_furniture", "icon_jug", "improvement_upgrade_workshop_title",
     "improvement_upgrade_workshop_text"},
    {Jewellery, "workshop_jewelry", "icon_luxury", "improvement_upgrade_jewellery_workshop_title",
     "improvement_upgrade_jewellery_workshop_text"},
    {"pasture", "pasture", "icon_goat", "improvement_upgrade_pasture_title", "improvement_upgrade_pasture_text"},
    {"barraks", "barracks", "icon_sword", "improvement_upgrade_barracks_title", "improvement_upgrade_barracks_text"},
};

/// Null for what cannot be improved.
const UpgradeOffer* OfferFor(std::string_view improvementId)
{
    const auto offer = std::ranges::find(UpgradeOffers, improvementId, &UpgradeOffer::ImprovementId);
    return offer == std::end(UpgradeOffers) ? nullptr : offer;
}

bool CanBeImproved(const CellContext& cell, std::string_view improvementId)
{
    const auto has = [&](std::string_view id) { return cell.HasTask(ImprovementUpgradeTaskTemplate::TaskNameFor(id)); };
    if (improvementId != Workshop && improvementId != Jewellery)
        return OfferFor(improvementId) && !has(improvementId);
    // Where buildings are managed in detail, the player extends his workshops himself.
    return !Global::GameParamSelected("micromanagement_construction") && !has(Workshop) && !has(Jewellery);
}

/// Empty when there is none.
std::string BuildingToImprove(const CellContext& cell)
{
    if (!cell.HasSociety() && !cell.HasTask(SelectImprovementUpgradeTaskTemplate::TaskName))
        for (const auto& task : cell.AssignedTasks())
            if (task->Task().IsImprovement && !cell.HasTask(Improvements::RuinName(task->Name()))
                && CanBeImproved(cell, task->Name()))
                return task->Name();
    return {};
}

}

bool RandomImprovementUpgrade::CanWeStart()
{
    const auto cells = GC().City->CellsWhere([](CellContext& cell) { return !BuildingToImprove(cell).empty(); });
    if (cells.empty())
        return false;
    const CellContext& cell = *RandomElement(cells);
    _targetCellId = cell.ID();
    _targetImprovementId = BuildingToImprove(cell);
    return true;
}

void RandomImprovementUpgrade::Begin()
{
    Duration = 1;
    CellContext& cell = GC().GetCell(_targetCellId);
    UI().MoveCameraTo(cell, CloseUpScale);
    if (_targetImprovementId == Workshop && Random::Instance().Rules.Value() > 0.5f)
        _targetImprovementId = Jewellery;
    const UpgradeOffer& offer = *OfferFor(_targetImprovementId);
    TaskTemplate::CreateTaskFrom(
        std::make_shared<SelectImprovementUpgradeTaskTemplate>(_targetImprovementId, offer.Title), cell,
        [&](CellTask& task) { FadeIn(task, cell, EventSoundType::TaskPositive); });
    AnnounceLater({.Icon = offer.Icon, .Background = "menu_green", .Method = "ShowDialog", .Tooltip = offer.Title},
                  EventSoundType::Positive);
}

void RandomImprovementUpgrade::ShowDialog()
{
    if (const UpgradeOffer* offer = OfferFor(_targetImprovementId))
        UI().ShowDialog({.Header = offer->Title,
                         .Message = LM("random_improvement_upgrade_text", LM(offer->Text)),
                         .Fresco = offer->Fresco,
                         .Buttons = {ShowPlaceButton(UI(), _targetCellId, "", CloseUpScale)}});
}

/// A worked cell of the map on screen gains room for one more worker.
class RandomHousesUpgrade : public CountedEvent {
public:
    bool Good() override { return true; }

    bool CanWeStart() override
    {
        const auto cells = GC().GetCurrentMapContext().CellsWhere(&CellContext::WorkersCount);
        if (cells.empty())
            return false;
        _isCity = GC().IsCurrentContextCityMap();
        _targetCellId = RandomElement(cells)->ID();
        return true;
    }

    void Begin() override
    {
        Duration = 1;
        CellContext& cell = GC().GetCell(_targetCellId);
        UI().MoveCameraTo(cell, CloseUpScale);
        cell.SetBaseCapacity(cell.BaseCapacity() + Room);
        PlaySoundInQueue(EventSoundType::Positive, true);
        UI().AddNotification({.Icon = "icon_multistory_house",
                              .Background = "menu_green",
                              .Method = "ShowDialog",
                              .Tooltip = "random_houses_upgrade_title"});
        ShowDialog();
    }

    void ShowDialog()
    {
        UI().ShowDialog(
            {.Header = "random_houses_upgrade_title",
             .Message = LM(_isCity ? "random_houses_upgrade_city_text" : "random_houses_upgrade_varnu_text", Room),
             .Fresco = "happy-4",
             .Buttons = {ShowPlaceButton(UI(), _targetCellId)}});
    }

private:
    static constexpr int Room = 1;

    std::string _targetCellId;
    bool _isCity = false;

    BOOST_DESCRIBE_CLASS(RandomHousesUpgrade, (CountedEvent), (ShowDialog), (), (_targetCellId, _isCity))
};

/// A neighbour builds up one of his regions. Nobody is told.
class RandomStrategicImprovementUpgrade : public GameEvent {
public:
    bool Good() override { return true; }

    void End() override
    {
        const auto cells = GC().Varnu->CellsWhere(&CellContext::HasSociety);
        if (cells.empty())
            return;
        CellContext& cell = *RandomElement(cells);
        _targetCellId = cell.ID();
        auto works = cell.StrategicImprovements().Items();
        std::erase_if(works, [&](const auto& work) { return !Builds(*cell.SocietyContext(), work->Id()); });
        if (works.empty())
            return;

        StrategicImprovementContext& work = *RandomElement(works);
        work.SetLevel(work.Level() + 1);
        if (const auto society = cell.FindTask(TaskNames::CreateSociety))
            RaisePrices(*society, work);
        for (const auto& task : cell.AssignedTasks())
            if (task->Task().IsStrategicResource)
                task->SetDevelopmentLevel(task->Task().DevelopmentLevel + 1);
    }

private:
    static bool Builds(const SocietyContext& society, std::string_view improvementId)
    {
        const bool isNubian = society.RaceId() == "nubian";
        return IsOneOf(improvementId, {"temples", "pastures"})
               || (!isNubian && IsOneOf(improvementId, {"cultivated_land", "settlements"}));
    }

    /// Temples add their bonus; that of the others is a percent.
    static void RaisePrices(CellTaskContext& society, const StrategicImprovementContext& work)
    {
        CellTask& task = *society.Record();
        for (const auto& [resourceId, bonus] : work.Bonus()) {
            const TaskPriceModifiers change = work.Id() == "temples"
                                                  ? TaskPriceModifiers{.AddModifier = bonus}
                                                  : TaskPriceModifiers{.MultiplyModifier = 1 + bonus / 100};
            task.PriceModifiers[resourceId].AddModifier += change.AddModifier;
            task.PriceModifiers[resourceId].MultiplyModifier *= change.MultiplyModifier;
            task.Prices[resourceId] = change.Apply(task.Prices[resourceId]);
        }
        society.Initialize(); // a resource that is new to it needs its line
        society.Cell().UpdateProductivity();
    }

    std::string _targetCellId;

    BOOST_DESCRIBE_CLASS(RandomStrategicImprovementUpgrade, (GameEvent), (), (), (_targetCellId))
};

}

template const ClassInfo& ClassOf<Events::RandomImprovementUpgrade>();
template const ClassInfo& ClassOf<Events::RandomHousesUpgrade>();
template const ClassInfo& ClassOf<Events::RandomStrategicImprovementUpgrade>();
