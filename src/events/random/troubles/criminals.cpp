#include "events/random/troubles/criminals.h"

#include "core/base/log.h"
#include "events/engine/event.h"
#include "societies/conquest/raid.h"
#include "societies/society_context.h"

template const ClassInfo& ClassOf<Events::RandomCriminals>();

namespace Events {

namespace {

using Builds = Consts::Builds;
using Repair = RepairRobberedHouseTaskTemplate;

// The share of what a thing has cost that its repair costs
constexpr float ImprovementCostModifier = 0.5f, ImprovementVarnuCostModifier = 0.25f, WonderCostModifier = 0.25f;
constexpr float ResourceLostModifier = 0.3f, LeastResourceLost = 10;
constexpr int NearlyCaught = 99; // percent: more scouts would change nothing

constexpr std::string_view BanditsRobBuldings[] = {Builds::VegetableGarden, Builds::FieldFlax, Builds::FieldGrain,
                                                   Builds::House, Builds::Pasture};
constexpr std::string_view RobbersRobBuldings[] = {Builds::House, Builds::Workshop, Builds::Palace, Builds::Temple,
                                                   Builds::JewelryWorkshop};
constexpr std::string_view TombRidersRobBuldings[] = {Builds::Cemetery};

struct Criminal {
    const char *NameId, *FrescoId, *DialogTextId;
    Global::Texts RobbingHouses{}; // none for the band that works on the land map
    bool RobsWonders = false;

    bool IsVarnuMapEvent() const { return RobbingHouses.empty(); }
    const MapContext& Map() const
    {
        return *(IsVarnuMapEvent() ? GameContext::Current().Varnu : GameContext::Current().City);
    }

    /// Whoever owns it.
    bool IsTempting(const CellContext& cell) const
    {
        if (!cell.IsExplored())
            return false;
        if (IsVarnuMapEvent())
            return IsOneOf(cell.ID(), Consts::Cells::Varnu) && cell.GetStrategicImprovementsLevel() >= 2;
        return (RobsWonders && cell.GetWonderTask())
               || std::ranges::any_of(RobbingHouses, [&](std::string_view id) { return cell.HasTask(id); });
    }

    bool CellMatch(const CellContext& cell) const
    {
        const SocietyContext* owner = SocietyContext::Of(cell);
        return IsTempting(cell) && (!owner || (IsVarnuMapEvent() && !owner->IsIndependent()));
    }
};

constexpr Criminal Criminals[] = {
    {"random_event_criminal_bandits_name", "criminal_bandits", "random_event_criminal_bandits", BanditsRobBuldings},
    {"random_event_criminal_bandits_net_name", "criminal_bandits", "random_event_criminal_bandits_net"},
    {"random_event_criminal_robbers_name", "criminal_robbers", "random_event_criminal_robbers", RobbersRobBuldings},
    {"random_event_criminal_tombriders_name", "criminal_tomb_raiders", "random_event_criminal_tomb_raiders",
     TombRidersRobBuldings, true},
};

/// What has been robbed on a cell, and what it takes to repair it. Without costs there was nothing.
struct Damage {
    Repair::Costs Costs{};
    std::string ImprovementId{}, NameKey{};
    Repair::RobberedItemType Type = Repair::OfImprovement;
    int RepairTime = 0;
};

Repair::Costs ShareOf(const std::vector<ResourceAmount>& cost, float share)
{
    Repair::Costs costs;
    for (const auto& [resourceId, amount] : cost)
        costs[resourceId] += amount * share;
    return costs;
}

/// Of the buildings or wonders on the cell that the band wants, the one that has cost most; null without any.
template <class Definition>
const Definition* PickToRob(const CellContext& cell, const Table<Definition>& definitions, auto isWanted)
{
    std::vector<const Definition*> present;
    for (const auto& task : cell.AssignedTasks())
        if (const Definition* definition = FindIn(definitions, task->Name()); definition && isWanted(task->Task()))
            present.push_back(definition);
    if (present.empty())
        return nullptr;

    const Definition* richest = RandomElement(present);
    float best = 0;
    for (const Definition* definition : present) {
        float cost = 0;
        for (const ResourceAmount& price : definition->Cost)
            cost += price.Amount;
        if (const float value = cost * definition->Duration; value > best) {
            best = value;
            richest = definition;
        }
    }
    return richest;
}

Damage GetRepairCostForVarnuImprovements(const CellContext& cell)
{
    if (!cell.HasSociety())
        return {};
    for (const auto& works : cell.StrategicImprovements()) {
        if (works->Level() <= 1)
            continue;
        Repair::Costs costs = works->Cost();
        for (auto& [resourceId, amount] : costs)
            amount *= ImprovementVarnuCostModifier;
        return {costs, works->Id(), "ability_despoiled_repair_target_varnu_text", Repair::OfStrategicImprovement,
                works->Duration()};
    }
    LogWarning("Failed to find improvement for varnu cell");
    return {};
}

Damage GetRepairCost(const Criminal& band, const CellContext& cell)
{
    if (band.IsVarnuMapEvent())
        return GetRepairCostForVarnuImprovements(cell);

    const GameContext& game = GameContext::Current();
    const auto isTomb = [&](const CellTask& task) { return band.RobsWonders && task.IsWonder; };
    if (const Wonder* wonder = PickToRob(cell, game.DefaultWonders, isTomb))
        return {ShareOf(wonder->Cost, WonderCostModifier), "", Global::GetWonderTitleId(wonder->Id), Repair::OfTomb,
                wonder->Duration};

    const auto isHouse = [&](const CellTask& task) {
        return task.IsImprovement && IsOneOf(task.Name, band.RobbingHouses);
    };
    if (const Improvement* house = PickToRob(cell, game.Improvements, isHouse))
        return {ShareOf(house->Cost, ImprovementCostModifier), house->Id, Improvement::ToAbilityName(house->Id),
                Repair::OfImprovement, house->Duration};
    return {};
}

std::string_view GetResourceLost(std::string_view improvementId)
{
    if (IsOneOf(improvementId, {Builds::VegetableGarden, Builds::FieldGrain}))
        return Consts::Resource::Food;
    if (IsOneOf(improvementId, {Builds::House, Builds::FieldFlax, Builds::Pasture, Builds::Workshop}))
        return Consts::Resource::Production;
    return Consts::Resource::Luxury;
}

}

bool RandomCriminals::CanWeStart()
{
    const bool isVarnu = Global::GlobalsEvent().is_hierakonpolis_united && Random::Instance().Rules.Value() > 0.5f;
    _possibleRobbersIndexes.clear();
    for (int index = 0; index < std::ssize(Criminals); ++index) {
        const Criminal& band = Criminals[index];
        if (band.IsVarnuMapEvent() == isVarnu
            && band.Map().FindCellWhere([&](const CellContext& cell) { return band.IsTempting(cell); }))
            _possibleRobbersIndexes.push_back(index);
    }
    return !_possibleRobbersIndexes.empty();
}

void RandomCriminals::Begin()
{
    _currentFoodExpensions = _currentProductExpensions = MathUtility::Ceiling(0.5f * GC().WorkerFoodCost());
    _isBusted = false;
    _crimeChance = Global::Random(15, 41);
    _chanceToBeBusted = Global::Random(5, 16);
    _turnsToReward = 1;
    _currentCriminalIndex = RandomElement(_possibleRobbersIndexes);
    _robberedCells.clear();
    Announce({.Icon = "icon_criminal",
              .Background = "menu_red",
              .Method = "ShowEvent",
              .Tooltip = RowOf(Criminals, _currentCriminalIndex).NameId},
             EventSoundType::Negative);
}

void RandomCriminals::ShowEvent()
{
    const Criminal& band = RowOf(Criminals, _currentCriminalIndex);
    const auto description = [this, &band] {
        return LM("random_event_criminal_description_text", LM(band.DialogTextId), _crimeChance, _chanceToBeBusted);
    };
    const auto investigation = [this] {
        return LM("random_event_criminal_tooltip_investigate_text", CatchRobbersBonus, _currentFoodExpensions);
    };
    const auto precaution = [this] {
        return LM("random_event_criminal_tooltip_beware_text", ReduceCrimeChanceBonus, _currentProductExpensions);
    };
    UI().ShowDialog({.Header = band.NameId,
                     .Message = description,
                     .Fresco = band.FrescoId,
                     .Buttons = {{.Text = "random_event_criminal_button_investigate_text",
                                  .Tooltip = investigation,
                                  .Action = [this] { Investigate(); },
                                  .Close = false,
                                  .IsLocked = [this] { return _chanceToBeBusted >= NearlyCaught; },
                                  .IsTooDear = [this] { return !CanInvestigate(); }},
                                 {.Text = "random_event_criminal_button_beware_text",
                                  .Tooltip = precaution,
                                  .Action = [this] { Beware(); },
                                  .Close = false,
                                  .IsLocked = [this] { return _crimeChance <= 0; },
                                  .IsTooDear = [this] { return !CanBeware(); }}}});
}

bool RandomCriminals::CanInvestigate() const
{
    return CanPay("food", _currentFoodExpensions) && _chanceToBeBusted < NearlyCaught;
}

bool RandomCriminals::CanBeware() const
{
    return CanPay("production", _currentProductExpensions) && _crimeChance > 0;
}

void RandomCriminals::Investigate()
{
    _chanceToBeBusted = std::min(_chanceToBeBusted + CatchRobbersBonus, 100);
    Resource("food").Add(-_currentFoodExpensions);
    ++_currentFoodExpensions;
}

void RandomCriminals::Beware()
{
    _crimeChance = std::max(_crimeChance - ReduceCrimeChanceBonus, 0);
    Resource("production").Add(-_currentProductExpensions);
    ++_currentProductExpensions;
}

void RandomCriminals::Step()
{
    --_turnsToReward;
    if (Global::Random(0, 101) < _chanceToBeBusted)
        _isBusted = true;
    else if (Global::Random(0, 101) < _crimeChance)
        RobCell();
}

void RandomCriminals::RobCell()
{
    const Criminal& band = RowOf(Criminals, _currentCriminalIndex);
    const auto cells = band.Map().CellsWhere([&](const CellContext& cell) {
        return band.CellMatch(cell) && !IsOneOf(cell.ID(), _robberedCells)
               && !cell.HasTask(DespoiledTaskTemplate::TaskName);
    });
    if (cells.empty())
        return LogWarning("Failed to find cell for robbing :(");
    CellContext& cell = *RandomElement(cells);
    _lastRobberedCellId = cell.ID();
    const Damage damage = GetRepairCost(band, cell);
    if (damage.Costs.empty())
        return LogWarning("Failed to find house for robbing :(");
    _robberedCells.push_back(cell.ID());

    const std::string_view resourceId = GetResourceLost(damage.ImprovementId);
    const float lost = std::max(ResourceLostModifier * Resource(resourceId).Count(), LeastResourceLost);
    Resource(resourceId).Add(-lost);
    UI().AddNotification({.Icon = "icon_despoiled",
                          .Background = "menu_red",
                          .Method = "OnRobberedNotificationClick",
                          .Tooltip = LM("notification_despoiled_text", LM(damage.NameKey),
                                        MathUtility::ToShortText(lost), Consts::Resource::ResourceToIcon(resourceId))});
    FadeInTask(std::make_shared<DespoiledTaskTemplate>(damage.Costs, damage.ImprovementId, damage.NameKey, damage.Type,
                                                       damage.RepairTime),
               cell, EventSoundType::TaskNegative);
}

void RandomCriminals::End()
{
    if (_turnsToReward >= 0)
        RewardAchieve("EVENT_DETECTIVE");
    PlaySoundInQueue(EventSoundType::Positive, true);
    UI().ShowDialog({.Header = "task_despoiled_finished_header_text",
                     .Message = "task_despoiled_finished_text",
                     .Fresco = "happy-4"});
}

void RandomCriminals::ShowCell(std::string_view cellId)
{
    if (const CellContext* cell = GC().FindCell(cellId))
        UI().MoveCameraTo(*cell);
}

void RandomCriminals::AddRobTask(CellContext& cell, RaidNews news)
{
    if (!RaidDespoiledTaskTemplate::HasAnythingToSpoil(cell) || cell.HasTask(RaidDespoiledTaskTemplate::TaskName))
        return;
    const auto event = GameContext::Current().GetEvent<RandomCriminals>();
    UIProxy ui = event->UI();
    if (news.MoveCamera && cell.IsExplored())
        ui.MoveCameraTo(cell);
    TaskTemplate::CreateTaskFrom(std::make_shared<RaidDespoiledTaskTemplate>(news.ByPlayer), cell, [&](CellTask& task) {
        if (!cell.IsExplored())
            return;
        task.Activated = task.Visible = false;
        if (news.PlayNegativeSound)
            event->PlaySoundInQueue(EventSoundType::TaskNegative);
        ui.FadeInTaskIcon(cell, Shared(&task));
    });
    if (!news.WithNotification)
        return;
    event->_raidedCellId = cell.ID();
    ui.AddNotification({.Icon = "icon_despoiled",
                        .Background = "menu_red",
                        .Method = "MoveToRaidedCell",
                        .Tooltip = "notification_despoiled_raid"});
}

}
