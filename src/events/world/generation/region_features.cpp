/*
 * Scatters features over the land map, and mummies over both maps. For each landscape, Spread lets
 * Draw choose as many features as there are regions, up to a limit, and deals them out at random,
 * so that a region ends up with none, one or two. A few named regions then get fixed features.
 * GenerateMummyTasks is a separate entry and spares some cells on each map.
 */
#include "events/world/generation/region_features.h"

#include "core/base/random.h"
#include "core/rules/global.h"
#include "tasks/framework/task_template.h"
#include "tasks/improvements/strategic/varnu_improvement_group.h"
#include "tasks/land/exploring/exploring.h"
#include "tasks/land/hazards/curses.h"
#include "tasks/land/hazards/mummies.h"
#include "tasks/land/hazards/thirst.h"
#include "tasks/land/nature/bounties.h"
#include "tasks/land/places/sacred_lands.h"
#include "tasks/land/places/sand.h"
#include "tasks/land/places/swamps.h"
#include "tasks/land/places/waters.h"

#include <map>

namespace {

namespace Features {

/// A task, or an upgrade of the region's strategic improvements.
struct Feature {
    // A plain function pointer, so the lambdas used for it below must not capture anything.
    void (*PutOn)(CellContext& cell);
    bool IsBad = false;
    // Scales the feature's random value in Draw; it is not a percentage.
    float Weight = 1;
};

template <class Kind>
void Plain(CellContext& cell)
{
    TaskTemplate::CreateTaskFrom<Kind>(cell);
}

void Upgrade(CellContext& cell, std::string_view id)
{
    const auto& upgrades = GameContext::Current().StrategicImprovementUpgrades;
    // An unknown id is passed over silently.
    if (const auto upgrade = upgrades.find(id); upgrade != upgrades.end())
        cell.AddStrategicImprovementUpgrade(upgrade->second);
}

int DrawInFives(int lowest, int highest)
{
    // The + 1 lets the highest value be drawn, as Random leaves out its upper bound. Limits of 10
    // and 30 give 5 times 2 to 6, so 10, 15, 20, 25 or 30. Both should be multiples of 5: a lowest
    // of 12 would be cut to 10.
    return 5 * Global::Random(lowest / 5, highest / 5 + 1);
}

void PutVillage(CellContext& cell)
{
    TaskTemplate::CreateTaskFrom<AbandonedVillageTaskTemplate>(
        cell, [](CellTask& task) { task.TaskIconId = "icon_double_hut"; });
}

void PutWadi(CellContext& cell)
{
    const int bonus = DrawInFives(WadiTaskTemplate::MinBonus, WadiTaskTemplate::MaxBonus);
    TaskTemplate::CreateTaskFrom(std::make_shared<WadiTaskTemplate>(bonus), cell);
}

void PutCurse(CellContext& cell)
{
    const int chance = DrawInFives(CursedLandsTaskTemplate::MinChance, CursedLandsTaskTemplate::MaxChance);
    TaskTemplate::CreateTaskFrom(std::make_shared<CursedLandsTaskTemplate>(chance), cell);
}

void PutSwamp(CellContext& cell)
{
    // The population is lowered only if the task has really been created.
    if (TaskTemplate::CreateTaskFrom<SwampRegionTaskTemplate>(cell))
        cell.AddPopulationModifier(-SwampRegionTaskTemplate::PopulationDebuff);
}

void PutWorks(CellContext& cell)
{
    // Depends on MapGenerator having given the region its improvements beforehand; without them
    // the task is left out.
    if (!cell.StrategicImprovements().empty())
        Plain<VarnuImprovementGroup>(cell);
}

constexpr Feature Blessed{[](CellContext& cell) { Upgrade(cell, "blessed_land"); }};
constexpr Feature Fertile{[](CellContext& cell) { Upgrade(cell, "fertile_land"); }};
constexpr Feature Vantage{[](CellContext& cell) { Upgrade(cell, "vantage_land"); }};
constexpr Feature Holy{[](CellContext& cell) { Upgrade(cell, "holy_land"); }};
constexpr Feature Warriors{[](CellContext& cell) { Upgrade(cell, "brave_warriors"); }};
constexpr Feature Village{PutVillage}, Wadi{PutWadi}, Works{PutWorks}, Carvings{Plain<PetroglyphTaskTemplate>};
constexpr Feature Fish{Plain<SeaFishTaskTemplate>}, Pearls{Plain<PearlsTaskTemplate>};
constexpr Feature Curse{PutCurse, true, 0.6667f}, Swamp{PutSwamp, true};
constexpr Feature DryWell{Plain<DriedWellTaskTemplate>, true}, Sand{Plain<SandRegionTaskTemplate>, true};

using List = std::vector<const Feature*>;

struct OfLandscape {
    std::string_view LandscapeId;
    // Points at the constants above. Spread compares features by address, so a copy would not be
    // recognised as the same one.
    List Possible;
    std::size_t Most = SIZE_MAX; // else as many as it has cells
};

std::vector<OfLandscape> ByLandscape()
{
    using Landscape = Consts::LandscapeType;
    const List dry{&Blessed, &Vantage, &Holy, &Village, &Wadi, &Curse, &DryWell, &Carvings, &Sand, &Works};
    const List wet{&Fertile, &Vantage, &Holy, &Warriors, &Village, &Curse, &Carvings, &Swamp, &Works};
    return {
        {Landscape::Sea, {&Curse, &Fish}, 4},
        {Landscape::Mountains, dry},
        {Landscape::Floodplain, wet},
        {Landscape::Savannah, dry},
        {Landscape::Desert, {&Blessed, &Village, &Wadi, &Curse, &DryWell, &Carvings, &Works}},
        {Landscape::Oasis, wet},
        {Landscape::Forest, {&Fertile, &Vantage, &Holy, &Warriors, &Village, &Curse, &Carvings, &Works}},
    };
}

const Feature* Draw(const List& possible)
{
    // Favours only the bad features: a curse weighs 0.6667, but at 1.6 it comes to about 1.07 and
    // passes the 1 of a good one.
    const float harshness = Global::BonusSelected("start_land_hell")    ? 1.6f
                            : Global::BonusSelected("start_land_order") ? 1.3f
                                                                        : 1;
    const Feature* winner = nullptr;
    // Starts below zero, so that even a value of 0 can win and only an empty list gives null.
    float highest = -1;
    for (const Feature* feature : possible) {
        // Each feature rolls for itself and the highest product wins: without harshness, a curse
        // that rolls 0.9 gets 0.6 and loses to a blessing that rolls 0.7.
        const float weight = feature->Weight * Random::Instance().Rules.Value() * (feature->IsBad ? harshness : 1);
        if (weight > highest) {
            winner = feature;
            highest = weight;
        }
    }
    return winner;
}

void Spread(const OfLandscape& land)
{
    std::vector<CellContext*> cells = GameContext::Current().Varnu->CellsWhere([&](const CellContext& cell) {
        // These two are left out here and get fixed upgrades afterwards.
        return cell.LandscapeId() == land.LandscapeId && !IsOneOf(cell.ID(), {Consts::Cells::Capital, "ED01"});
    });
    // One pick for each region, repeats allowed, then cut to the limit of the landscape: the sea
    // keeps 4 at most.
    List picks(cells.size());
    std::ranges::generate(picks, [&] { return Draw(land.Possible); });
    picks.resize(std::min(picks.size(), land.Most));

    const int chanceOfNoSecond = Global::GameParamSelected("micromanagement_large_scale_works") ? 30 : 20; // of 99
    std::map<const CellContext*, const Feature*> placed; // the first of each cell
    // There are never more picks than regions, and each pick is placed once. So while one is left,
    // some region still has nothing and is in the list, and the retry below cannot get stuck.
    while (!cells.empty() && !picks.empty()) {
        CellContext* cell = RandomElement(cells);
        const Feature* drawn = RandomElement(picks);
        // In these two regions pearls may take the place of the pick, which is used up all the
        // same.
        const bool hasPearls = IsOneOf(cell->ID(), {"EW06", "EW07"}) && Random::Instance().Rules.Value() > 0.5f;
        const Feature* feature = hasPearls ? &Pearls : drawn;
        const auto [first, isFirst] = placed.try_emplace(cell, feature);
        // A region does not get the same feature twice. Region and pick are drawn anew, and
        // nothing has been used up.
        if (!isFirst && first->second == feature)
            continue;
        feature->PutOn(*cell);
        // Takes out a single entry, since the same feature may be in the list several times. The
        // search is for the drawn one, as pearls are not among the picks.
        picks.erase(std::ranges::find(picks, drawn));
        // A region leaves the draw after its second feature, or already after the first if this
        // number is low enough.
        if (!isFirst || Global::Random(1, 100) <= chanceOfNoSecond)
            std::erase(cells, cell);
    }
}

}

/// One region at each distance from the capital, from the second ring on.
std::vector<std::string> DrawRegionsFreeOfMummies()
{
    // The regions next to the capital are in ring 1, so this draw spares none of them.
    std::map<int, std::vector<std::string>> rings;
    for (const auto& [id, ring] : GameContext::Current().GetConnectedCells(Consts::Cells::Capital, 10))
        if (ring >= 2)
            rings[ring].push_back(id);
    std::vector<std::string> spared;
    for (const auto& [ring, cellIds] : rings)
        spared.push_back(RandomElement(cellIds));
    return spared;
}

}

void GenerateSimpleTasksOnVarnuMap()
{
    const GameContext& game = GameContext::Current();
    std::ranges::for_each(Features::ByLandscape(), Features::Spread);
    // The capital and ED01 were left out by Spread, so this is what they get instead. The other
    // three regions named here have these features on top of what Spread has given them.
    Features::Upgrade(game.GetCell(Consts::Cells::Capital), "capital");
    Features::Upgrade(game.GetCell("ED01"), "brave_warriors");
    Features::Upgrade(game.GetCell("EZ13"), "magic_stones");
    for (const std::string_view id : {"ED11", "ED14"})
        TaskTemplate::CreateTaskFrom<CataractTaskTemplate>(game.GetCell(id));
}

void GenerateMummyTasks(std::string_view tutorialCellId)
{
    const GameContext& game = GameContext::Current();
    const auto neighbours = game.GetNeighbours(game.GetCell(Global::StartCell()));
    // Without a tutorial cell, a random neighbour of the start cell is the one kept free, so that
    // the start is not ringed by mummies.
    const std::string_view wayOut = tutorialCellId.empty() ? RandomElement(neighbours)->ID() : tutorialCellId;
    for (const auto& cell : game.City->GetAllCells())
        if (!IsOneOf(cell->ID(), {wayOut, Global::StartCell()}) && !cell->HasSociety())
            Global::AddMummyToCell(*cell);

    CellContext& capital = game.GetCell(Consts::Cells::Capital);
    const std::vector<std::string> spared = DrawRegionsFreeOfMummies();
    for (const auto& cell : game.Varnu->GetAllCells())
        if (cell.get() != &capital && !IsOneOf(cell->ID(), spared) && cell->LandscapeId() != Consts::LandscapeType::Sea)
            Global::AddMummyToCell(*cell);
    // The capital was left out of the loop because its count is set separately, before its task is
    // put on.
    capital.SetMummiesCount(Global::GetMummyCount(3));
    MummyTaskTemplate::PutOn(capital);
}
