// What is built in the city, and the wonders.
#include "events/campaign/calendar/calendar.h"
#include "events/engine/game_event_controller.h"
#include "playtest/sensible/needs.h"
#include "playtest/sensible/player.h"
#include "tasks/framework/abilities.h"
#include "tasks/improvements/wonders/wonder_construction.h"
#include "tasks/improvements/wonders/wonder_plan.h"
#include "tasks/improvements/wonders/wonder_project.h"
#include "tasks/land/nature/land_change.h"
#include "world/task_names.h"

namespace {

using Landscape = Consts::LandscapeType;

/// A building, what it stands on, and the land that suits it, the best first.
struct Plot {
    // An empty On means open ground, and then Lands is gone through in its order. With On set,
    // Lands is left unread.
    std::string_view Id, On;
    std::vector<std::string_view> Lands;
};
// BuildTowards follows On from row to row, for instance temple to workshop to houses. It uses the
// row it finds straight away, so every id wished for and every On needs a row here, and the chain
// must end in an empty On.
const Plot Plots[] = {
    {"pasture", "", {Landscape::Floodplain, Landscape::Shore}},
    {"field_grain", "pasture", {}},
    {"field_flax", "pasture", {}},
    {"houses", "", {Landscape::Hills, Landscape::Highlands, Landscape::Shore}},
    {"workshop", "houses", {}},
    {"barraks", "houses", {}},
    {"temple", "workshop", {}},
    {"palace", "workshop", {}},
    {"cemetery", "", {Landscape::Highlands, Landscape::Hills}},
};

bool IsOurs(const CellContext& cell)
{
    return cell.IsExplored() && !cell.HasSociety();
}

/// Those that stand and those under way.
int CountOf(std::string_view buildingId)
{
    // A cell counts once, even if the building stands there and a site for the same building is
    // open.
    return int(std::ranges::count_if(GameContext::Current().City->GetAllCells(), [&](const auto& cell) {
        const auto site = cell->GetTask(TaskNames::ImprovementProgress);
        return IsOurs(*cell) && (cell->HasTask(buildingId) || (site && site->TargetImprovementId == buildingId));
    }));
}

/// Where the dead walk, each grave makes it easier to beat them.
bool DoGravesHelpWarriors()
{
    return Global::GameParamSelected("mode_mummy") && Global::MummyKillTombsBonusAvailable();
}

/// The most pressing first.
std::vector<std::string_view> WantedBuildings(const GameContext& game)
{
    const int people = game.Population(), turn = game.Turn();
    const int shrines = CountOf("cemetery") + CountOf("temple");
    // All wishes are judged on the counts of this moment. An id may come twice, with a modest aim
    // early and a higher one later: 10 people want a 4th grain field at once, max(12 / 4, min(10,
    // 4)) = 4, but the 5th, from 1 + 20 / 5, yields to the wishes in between. Since sites count
    // too, houses stop in time: at a limit of 9, one house allows another (9 <= 12), two do not
    // (13 <= 12). Barracks start at turn 34, where 34 / 17 - 1 first reaches 1.
    const std::pair<std::string_view, bool> wishes[] = {
        {"houses", people >= game.PopulationLimit() && CountOf("houses") * 4 + 5 <= game.PopulationLimit() + 3},
        {"field_grain", CountOf("field_grain") < std::max((people + 2) / 4, std::min(people, 4))},
        {"workshop", CountOf("workshop") < people / 6},
        {"temple", CountOf("temple") == 0 && people >= Needs::SmallPeople},
        {"cemetery", DoGravesHelpWarriors() && CountOf("cemetery") < people / 2},
        {"barraks", CountOf("barraks") < std::min({turn / 17 - 1, (people - 2) / 3, 7})},
        {"cemetery", shrines < std::min(turn / 14, (people - 2) / 3)},
        {"field_grain", CountOf("field_grain") < 1 + people * 2 / 5},
        {"houses", people + 2 >= game.PopulationLimit()},
        {"temple", shrines < std::min(turn / 9, people / 2 - 3)},
        {"workshop", CountOf("workshop") < people / 3},
        {"palace", CountOf("palace") == 0 && people > 40},
        {"field_flax", CountOf("field_flax") < people / 8},
    };
    std::vector<std::string_view> wanted;
    // An id whose two wishes both hold is listed twice, so Build may order it twice in one turn.
    for (const auto& [id, isWanted] : wishes)
        if (isWanted)
            wanted.push_back(id);
    return wanted;
}

/// The kings die soon, and the smallest tomb counts as much as the largest.
void DesignModestly(CellContext& cell)
{
    // The caller makes sure that the cell has this task, and each group must offer at least one
    // option.
    const auto wonder = cell.GetTask(CreateWonderTaskTemplate::TaskName)->Kind.As<WonderKind>()->GetWonder();
    WonderPlan plan(*wonder, cell);
    for (const WonderParamGroup group : WonderPlan::Groups)
        plan.Choose(group, plan.Options(group).front().Key);
    CustomizeWonderEffect::BuildWonder(cell, wonder, plan.GetCurrentSettings());
}

/// What a turn of the work takes at its usual pace.
float PriceOf(const CellTask& work, std::string_view resourceId)
{
    // Prices are kept as negative changes to the store, so an entry of -4 gives 4. A good without
    // an entry costs nothing.
    const auto price = work.Prices.find(resourceId);
    return price == work.Prices.end() ? 0 : -price->second;
}

/// The last trials ask for the same goods as the builders.
bool NeedsGoodsForTrial(const CellTask& work)
{
    constexpr int TurnsToSave = 3;
    // The turn test stays true from three turns before the period on. From then on it is Spare
    // that decides: it is below zero while the stock is short of the savings for a trial, or below
    // nothing when no savings are due.
    return (GameEventController::Instance().IsEventActive("ReformsTrial")
            || GameContext::Current().Turn() >= Events::CampaignTurns::FirstIntermediatePeriod - TurnsToSave)
           && std::ranges::any_of(std::initializer_list<std::string_view>{"production", "luxury"},
                                  [&](auto id) { return PriceOf(work, id) > 0 && Needs::Spare(id) < 0; });
}

/// Builders who cannot be paid stop the upkeep of others too.
bool CanBePaid()
{
    return Needs::Outlook("production", 1) >= 10 && Needs::Outlook("luxury", 1) >= 3;
}

/// The age of pyramids is won by whoever builds them fast.
bool IsWorthNightWork(const CellTask& work)
{
    constexpr float TurnsInStore = 2.5f;
    const auto lasts = [&](std::string_view id) { return Needs::Stock(id) > TurnsInStore * PriceOf(work, id); };
    // At a price of 4 a turn the stock must be above 10, for both goods.
    return GameEventController::Instance().IsEventActive("PyramidsAgeTrial") && lasts("production") && lasts("luxury");
}

}

void Player::Build()
{
    for (const Id id : WantedBuildings(Game())) {
        // Worked out afresh for each wish, because the orders before it have changed the stores.
        // With savings of 60 the reserve is 33, and from 8 people on the outlook for five turns
        // must be above 41.
        const float reserve = 3 + 0.5f * Needs::Savings("production");
        // A field feeds its builder.
        if ((id == "field_grain" || CanSpareAHand())
            && Needs::Outlook("production", 5) > reserve + (Game().Population() < 8 ? 0 : 8))
            BuildTowards(id);
    }
}

/// Begins the building, or else what it needs to stand on.
bool Player::BuildTowards(Id buildingId)
{
    // The steps are tried from the best to the most distant: the building itself, then what it
    // stands on, or for open land the clearing of a cell. True means that some step was ordered,
    // not that the building was begun.
    const Plot& plot = *std::ranges::find(Plots, buildingId, &Plot::Id);
    const TechContext* tech = FindIn(Game().Techs, FindIn(Game().Improvements, buildingId)->RequiredTechId);
    // Leaving here, before the recursion, keeps foundations from being laid for a building that
    // cannot follow yet. A building whose tech is not found in the list needs none.
    if (tech && !tech->Explored())
        return false;
    const std::string order = Improvement::ToAbilityName(buildingId);
    const Cells free = Game().City->CellsWhere([](const CellContext& cell) { return IsOurs(cell) && !HasOrder(cell); });
    if (!plot.On.empty()) {
        const auto isBeingLaid = [&](const CellContext& cell) {
            const auto site = cell.GetTask(TaskNames::ImprovementProgress);
            return site && site->TargetImprovementId == plot.On;
        };
        // The first cell that takes the order ends the search. If none does, a foundation is laid,
        // unless enough are on the way: below 15 people none may be in progress, from 15 to 29 one
        // may.
        return std::ranges::any_of(free, [&](CellContext* cell) { return Order(*cell, order); })
               || (std::ssize(Game().City->CellsWhere(isBeingLaid)) <= Game().Population() / 15
                   && BuildTowards(plot.On));
    }
    // A people without a single field must clear one, whatever it costs.
    const auto isLastHope = [this] {
        // With no pasture standing or begun and no order anywhere in the city, clearing may go on
        // without a hand to spare, as long as one person is left besides the worker.
        return CountOf("pasture") == 0 && Game().City->CellsWhere(HasOrder).empty() && Game().Population() > 1;
    };
    // The step is the outermost loop, so building on the least suitable land comes before clearing
    // the best. Thicket on all lands is likewise tried before swamp.
    for (const Id step : {Id(order), Id(ClearLandEffect::Thicket), Id(ClearLandEffect::Swamp)})
        for (const Id land : plot.Lands)
            for (CellContext* cell : free)
                if (cell->LandscapeId() == land && (step == order || CanSpareAHand(5) || isLastHope())
                    && Order(*cell, step))
                    return true;
    return false;
}

void Player::BuildWonders()
{
    for (CellContext* cell : VisibleCells()) {
        const auto site = cell->GetTask(CreateWonderTaskTemplate::TaskName);
        if (!site || !cell->IsExplored())
            continue;
        if (cell->HasTask(TaskNames::WonderProgress)) {
            // WorkOnWonders, near the end of the move, sends somebody back if the stores still
            // allow it.
            cell->RemoveWorkers(); // the realm's other needs come first
            continue;
        }
        if (cell->HasTask(TaskNames::ImprovementProgress)) {
            SendWorker(*cell);
            continue;
        }
        // The plan is settled before the order below begins the wonder, and somebody must stand on
        // the cell for it.
        if (FindOffer(*cell, "ability_wonder_customize") && SendWorker(*cell))
            DesignModestly(*cell);
        // Where the wonder cannot be begun and nothing else is under way on the cell, a thicket
        // may be what stands in its way.
        if (!Order(*cell, site->Kind.As<WonderKind>()->GetWonder()->AbilityId) && !HasOrder(*cell))
            Order(*cell, ClearLandEffect::Thicket);
    }
}

void Player::WorkOnWonders()
{
    for (CellContext* cell : VisibleCells())
        if (cell->IsExplored() && cell->HasTask(TaskNames::WonderProgress))
            WorkOnWonder(*cell);
}

void Player::WorkOnWonder(CellContext& cell)
{
    const auto work = cell.GetTask(TaskNames::WonderProgress);
    // This comes before the pace is touched, so a wonder that rests for a trial keeps the pace it
    // had.
    if (NeedsGoodsForTrial(*work))
        return cell.RemoveWorkers();
    SendWorker(cell);
    const bool isSpedUp = SpeedUpWonderEffect::IsSpedUp(*work), isLastTurn = work->Complexity - work->Progress <= 1;
    // One button switches the pace both ways, so it is pressed only when the present pace is not
    // the wanted one. Slowing down is possible at any time, speeding up not when a single turn of
    // work is left.
    if (IsWorthNightWork(*work) != isSpedUp && (isSpedUp || !isLastTurn))
        if (const auto pace = FindOffer(cell, "ability_wonder_modify"); pace && pace->Press())
            Did("ability_wonder_modify");
    // The stores are looked at after the worker has come and the pace is set, and he leaves again
    // if next turn's outlook is too low.
    if (!CanBePaid())
        cell.RemoveWorkers();
}
