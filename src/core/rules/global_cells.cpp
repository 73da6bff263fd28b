/*
 * Answers questions about map cells from their ids, landscapes and neighbours, mostly by searching
 * constant tables. On the land map an id is matched against ranges of numbered cells, which yields
 * a people, a region or a population factor. Population figures multiply the region's share in the
 * current era by the land's total, apply the cell's factor and divide by the region's cells. The
 * era borders here and those behind TotalVarnuPopulation must agree, or share and total would come
 * from different eras.
 */
#include "core/rules/global.h"
#include "core/settings/localization_manager.h"
#include "core/base/log.h"
#include "core/base/math_utility.h"

#include <array>

namespace {

using Text = Global::Text;
using People = Consts::SocietyTemplate;
using Activity = Consts::SocietyActivities;
using Landscape = Consts::LandscapeType;

/// Cells of the land map that follow each other in number: "ED" 1 to 3 are ED01, ED02 and ED03.
struct CellRange {
    Text Prefix;
    // The defaults form an empty range, 1 to 0, so unused slots of the fixed arrays match no cell.
    int First = 1, Last = 0;

    bool Contains(Text id) const
    {
        // The length is checked first because the digits are read by position: EV12 gives 1 * 10 +
        // 2 = 12.
        if (id.size() != 4 || !id.starts_with(Prefix))
            return false;
        const int number = (id[2] - '0') * 10 + (id[3] - '0');
        return number >= First && number <= Last;
    }
};

bool IsIn(const auto& ranges, Text id)
{
    return std::ranges::any_of(ranges, [&](const CellRange& range) { return range.Contains(id); });
}

struct PeopleCells {
    Text TemplateId;
    std::array<CellRange, 5> Cells;
};
// The first matching row decides, so ranges must not overlap: EV07 is Asian, EV08 Nubian.
constexpr PeopleCells Peoples[] = {
    {People::Varnuians, {{{"ED", 1, 10}}}},
    {People::Libyans, {{{"EZ", 1, 10}, {"EO", 1, 4}}}},
    {People::Asians, {{{"EV", 1, 7}, {"ES", 1, 4}}}},
    {People::Nubians, {{{"ED", 11, 14}, {"EO", 5, 6}, {"EZ", 11, 15}, {"EV", 8, 13}}}},
};

/// A region of the land map with its share of all people in each era.
struct RegionOfVarnu {
    Text Id;
    std::array<CellRange, 3> Cells;
    std::array<float, 6> Shares;

    int CellCount() const
    {
        int count = 0;
        // An unused slot adds 0 - 1 + 1 = 0. For varnu_savannah the sum is 2 + 6 = 8 cells.
        for (const CellRange& range : Cells)
            count += range.Last - range.First + 1;
        return count;
    }
};
// Last turns of the first five eras, inclusive. The sixth share covers the turns after 381, so a
// region needs one share more than there are ends.
constexpr int EraEnds[] = {75, 150, 200, 288, 381};
constexpr RegionOfVarnu VarnuRegions[] = {
    {"varnu_delta", {{{"ED", 1, 3}}}, {0.23f, 0.25f, 0.28f, 0.31f, 0.34f, 0.38f}},
    {"varnu_valley", {{{"ED", 4, 10}}}, {0.7f, 0.7f, 0.68f, 0.66f, 0.64f, 0.6f}},
    {"varnu_savannah", {{{"EZ", 1, 2}, {"EV", 4, 9}}}, {0.12f, 0.08f, 0.06f, 0.04f, 0.024f, 0.024f}},
    {"varnu_desert", {{{"EZ", 3, 10}}}, {0.03f, 0.019f, 0.014f, 0.005f, 0.002f, 0.002f}},
    {"varnu_oasis", {{{"EO", 1, 4}}}, {0.06f, 0.066f, 0.066f, 0.066f, 0.072f, 0.072f}},
    {"nubia_green", {{{"ED", 11, 14}}}, {0.3f, 0.3f, 0.2f, 0.15f, 0.2f, 0.3f}},
    {"nubia_savannah", {{{"EV", 11, 11}, {"EV", 13, 13}}}, {0.016f, 0.01f, 0.008f, 0.006f, 0.008f, 0.008f}},
    {"nubia_desert", {{{"EZ", 11, 15}, {"EV", 10, 10}, {"EV", 12, 12}}}, {0.03f, 0.02f, 0.015f, 0.01f, 0.006f, 0.006f}},
    {"nubia_oasis", {{{"EO", 5, 6}}}, {0.025f, 0.028f, 0.028f, 0.028f, 0.035f, 0.035f}},
    {"asia_green", {{{"EV", 1, 1}}}, {0.07f, 0.08f, 0.09f, 0.1f, 0.11f, 0.12f}},
    {"asia_savannah", {{{"EV", 2, 3}, {"ES", 1, 4}}}, {0.052f, 0.036f, 0.024f, 0.016f, 0.01f, 0.01f}},
};

/// Null for the sea and for the city map.
const RegionOfVarnu* RegionOf(Text cellId)
{
    const auto region =
        std::ranges::find_if(VarnuRegions, [&](const auto& known) { return IsIn(known.Cells, cellId); });
    return region == std::end(VarnuRegions) ? nullptr : &*region;
}

float CurrentShare(const RegionOfVarnu& region)
{
    // Finds the first end not before the turn: turn 75 gives index 0, turn 76 index 1 and turn 382
    // index 5.
    const auto era = std::ranges::lower_bound(EraEnds, GameContext::Current().Turn());
    return region.Shares[era - std::begin(EraEnds)];
}

struct PopulationFactor {
    float Factor;
    std::array<CellRange, 5> Cells;
};
constexpr PopulationFactor PopulationFactors[] = {
    {1.2f, {{{"EZ", 1, 2}, {"EV", 3, 4}}}},
    {1.7f, {{{"EV", 2, 2}}}},
    {2, {{{"EV", 5, 5}, {"EV", 7, 9}, {"EV", 11, 11}, {"EV", 13, 13}, {"ES", 2, 2}}}},
    {0.33f, {{{"EV", 10, 10}, {"EV", 12, 12}}}},
    {0.5f, {{{"ED", 11, 14}}}},
};

// Ids of the two maps begin with different letters, so one list serves both.
constexpr Text MapEdge[] = {
    // of the land map
    "EW01", "EW02", "EZ01", "EZ03", "EO02", "EZ08", "EZ11", "EZ14", "EZ15", "ED14", "EV12", "EV13", "EV11", "EV09",
    "EW07", "ES04", "ES03", "EV02", "EV01", "EW05", "EW03",
    // of the city map
    "MS01", "MS03", "MS05", "MV01", "MS07", "MV03", "MS08", "MS09", "MH17", "MG08", "MW05", "MG20", "MG21", "MG22",
    "MG19", "MG17", "MG16", "MG14", "MG12", "MG11", "MG10", "MG09", "MW01", "MG02", "MG01", "MH11"};

struct WorkerAnimation {
    Text LandscapeId, Name;
};
constexpr WorkerAnimation WorkerAnimations[] = {
    {Landscape::Desert, "work_man_breeding"},    {Landscape::Savannah, "work_man_breeding"},
    {Landscape::Mountains, "work_man_breeding"}, {Landscape::Sea, "work_man_fishing"},
    {Landscape::Oasis, "work_man_harvest"},      {Landscape::Floodplain, "work_man_harvest"},
    {Landscape::Forest, "work_man_clearance"},
};

}

std::vector<CellContext*> Global::FindAllCellsWithLandAndLandscapeType(const MapContext& map, Text landType,
                                                                       Text landscapeType)
{
    std::vector<CellContext*> cells;
    for (const auto& cell : map.GetAllCells())
        if (cell->LandscapeId() == landscapeType && cell->LandTypeId() == landType)
            cells.push_back(cell.get());
    return cells;
}

bool Global::HasNoTask(const MapContext& map, Text cellId, Text taskId)
{
    const CellContext* cell = map.FindCell(cellId);
    // A cell missing from the map counts as having no task.
    return !cell || !cell->HasTask(taskId);
}

bool Global::IsNubiansCell(Text cellId)
{
    // The table must keep its Nubians row, since the search result is used directly.
    return IsIn(std::ranges::find(Peoples, People::Nubians, &PeopleCells::TemplateId)->Cells, cellId);
}

Global::Text Global::GetSocietyTemplateIdAtVarnuMap(Text cellId)
{
    for (const auto& [id, cells] : Peoples)
        if (IsIn(cells, cellId))
            return id;
    // Ids in no range, such as EW01, are logged and treated as Varnuian.
    LogError("Failed to find race for cell " + std::string(cellId));
    return People::Varnuians;
}

std::vector<std::string> Global::GetCellSocialActivities(const CellContext& cell, bool varnuMap)
{
    const Text own = cell.LandscapeId();
    if (varnuMap) {
        const bool canFarm = IsOneOf(own, {Landscape::Floodplain, Landscape::Oasis, Landscape::Forest});
        return {std::string(canFarm ? Activity::Farming : Activity::CattleBreeding)};
    }
    const auto neighbours = GameContext::Current().GetNeighbours(cell);
    const auto isNear = [&](Text landscape) {
        return std::ranges::any_of(neighbours,
                                   [&](const CellContext* near) { return near->LandscapeId() == landscape; });
    };
    std::vector<std::string> activities;
    // Farming comes on top of the one activity chosen below, so a city cell gets one or two. A
    // floodplain gives Farming and Fishing near a river, Farming and Gathering away from one.
    if (IsOneOf(own, {Landscape::Floodplain, Landscape::Oasis}) || isNear(Landscape::Floodplain))
        activities.emplace_back(Activity::Farming);
    // The order of these branches is a ranking: a mountain cell near a shore but no river gets
    // Gathering, as CattleBreeding is tested later.
    if (own == Landscape::River || isNear(Landscape::River))
        activities.emplace_back(Activity::Fishing);
    else if (IsOneOf(own, {Landscape::Shore, Landscape::Floodplain}) || isNear(Landscape::Shore)
             || isNear(Landscape::Floodplain))
        activities.emplace_back(Activity::Gathering);
    else if (IsOneOf(own, {Landscape::Mountains, Landscape::Savannah, Landscape::Desert}))
        activities.emplace_back(Activity::CattleBreeding);
    else
        activities.emplace_back(Activity::Hunting);
    return activities;
}

bool Global::VarnuCellAtLeftShore(Text cellId)
{
    // Only the first two letters count, in either case; the range tables need capitals.
    if (cellId.size() < 2)
        return false;
    const char second = ToLowerCase(cellId[1]);
    return ToLowerCase(cellId[0]) == 'e' && (second == 'z' || second == 'o');
}

Global::Text Global::GetVarnuRegion(Text cellId)
{
    const RegionOfVarnu* region = RegionOf(cellId);
    return region ? region->Id : Text();
}

float Global::GetAdditionalPopulationModifier(Text cellId)
{
    for (const auto& [factor, cells] : PopulationFactors)
        if (IsIn(cells, cellId))
            return factor;
    return 1;
}

std::string Global::GetRegionName(Text cellId)
{
    if (cellId.empty()) {
        LogError("Failed to find region name, cell id is empty");
        return {};
    }
    // Looked up by cell id in the game's own data, not in the region table above.
    if (const Region* region = FindIn(GameContext::Current().Regions, cellId))
        return LocalizationManager::Get(region->Title);
    LogError("Failed to find region name for " + std::string(cellId));
    return {};
}

int Global::GetRegionPopulation(Text cellId)
{
    const RegionOfVarnu* region = RegionOf(cellId);
    if (!region)
        return 0;
    // For ED01 at turn 10, 0.23 * 650000 = 149500; over 3 cells that is 49833 people, so the
    // bounds are 39866 and 59799.
    const float share = CurrentShare(*region) * static_cast<float>(TotalVarnuPopulation());
    const int people = MathUtility::Floor(GetAdditionalPopulationModifier(cellId) * share) / region->CellCount();
    const int lowest = MathUtility::Floor(static_cast<float>(people) * 0.8f);
    const int highest = MathUtility::Floor(static_cast<float>(people) * 1.2f);
    // The bounds meet only at 0 people. Otherwise each call draws again and moves the rules'
    // sequence on, so a caller that needs a steady number must keep it.
    return lowest == highest ? lowest : Random(lowest, highest);
}

float Global::GetRegionPopulationIncrement(Text cellId)
{
    const RegionOfVarnu* region = RegionOf(cellId);
    if (!region)
        return 0;
    // Nothing is random or rounded here, and a falling era can give a negative result: ED01 at
    // turn 10 with a modifier of 1 gets 0.23 * -670 / 3, about -51.4.
    return CurrentShare(*region) * VarnuPopulationIncrement() * GetAdditionalPopulationModifier(cellId)
           / static_cast<float>(region->CellCount());
}

Global::Text Global::GetWorkerAnimationAtVarnuMap(const CellContext& cell)
{
    // The land type is tested before the landscape, or these cells would get the animation of
    // their landscape.
    if (cell.LandTypeId() == Consts::LandType::VarnuFloodplainLower)
        return "work_man_pulling";
    const auto animation = std::ranges::find(WorkerAnimations, cell.LandscapeId(), &WorkerAnimation::LandscapeId);
    return animation == std::end(WorkerAnimations) ? "work_man_idleness" : animation->Name;
}

bool Global::IsCellAtMapEgde(Text cellId)
{
    return std::ranges::find(MapEdge, cellId) != std::end(MapEdge);
}
