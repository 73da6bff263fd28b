/*
 * Draws how many tasks of each kind the new city map gets and spreads them over its cells. A table
 * has one row for each pair of kind and landscape; each row draws its amount for the chosen start
 * land, and repeated passes over the shuffled cells use these amounts up. The rows are the state
 * that the passes share, so a task placed on one cell leaves fewer for the others. The start cell
 * and the tutorial's first cell are kept out of the passes and served last, from short lists of
 * harmless kinds and without regard to the amounts left.
 */
#include "events/world/generation/start_tasks.h"

#include "core/base/log.h"
#include "events/engine/event.h"
#include "tasks/land/animals/herds.h"
#include "tasks/land/animals/predators.h"
#include "tasks/land/exploring/exploring.h"
#include "tasks/land/hazards/curses.h"
#include "tasks/land/nature/bounties.h"
#include "tasks/land/nature/cell_features.h"
#include "tasks/land/nature/flat_place.h"
#include "tasks/land/nature/vegetation.h"
#include "tasks/land/places/sacred_lands.h"
#include "tasks/land/places/sand.h"
#include "tasks/land/places/swamps.h"
#include "tasks/land/places/waters.h"

namespace {

using NewKind = std::shared_ptr<TaskTemplateSource> (*)();

// Gives each kind a plain function, whose address also serves as the kind's identity:
// AssignTasksToStartCells compares these pointers to find the rows it may use.
template <class Kind>
std::shared_ptr<TaskTemplateSource> New()
{
    return std::make_shared<Kind>();
}

// Animals get their own characteristics in AddTask and no additional task in games of large works.
// A SwampFeature is a feature that needs the land type of swamp gathering besides its landscape.
enum class Sort { Animal, Feature, SwampFeature };

// Both ends can be drawn: {1, 3} gives 1, 2 or 3.
struct Range {
    int Min, Max;
};

/// One kind of task on one landscape.
struct StartTaskWrapper {
    NewKind Kind;
    std::string_view LandscapeId;
    ::Sort Sort;
    Range Amounts[3]; // in paradise, order and hell
    // At zero or below, AddTask leaves the danger of the task alone.
    int Danger = -1;

    int Amount = 0;   // still to be placed
    int Priority = 0; // on the cell in hand; the lower goes first

    bool CellLandMatch(const CellContext& cell) const
    {
        return cell.LandscapeId() == LandscapeId
               && (Sort != Sort::SwampFeature || cell.LandTypeId() == Consts::LandType::SwampGathering);
    }
    void RandomizeAmount(int startLand, bool additional);
    void RandomizePriority();
    void AddTask(CellContext& cell) const;
};

using Rows = std::vector<StartTaskWrapper>;

/// In games of large works, a feature has one task more unless a draw of 1 to 99 stays within this.
constexpr int MicromanagementLargeScaleWorksAdditionalTaskChance = 20;

constexpr NewKind StartCellTasks[] = {New<AcaciaTaskTemplate>,      New<PapyrusTaskTemplate>,
                                      New<WildCerealsTaskTemplate>, New<FertileGladeTaskTemplate>,
                                      New<FlintTaskTemplate>,       New<GoodClayTaskTemplate>};
// For the tutorial's first cell, whatever the start land.
constexpr NewKind BuildingFriendlyTasks[] = {New<FlintTaskTemplate>, New<GoodClayTaskTemplate>};

/// 1 with that chance, else 0.
int Bit(float chance)
{
    return Random::Instance().Rules.Value() < chance;
}

/// Some of its numbers are drawn for each game.
Rows StartTaskTable()
{
    using enum Sort;
    using Landscape = Consts::LandscapeType;
    constexpr auto River = Landscape::River, Shore = Landscape::Shore, Floodplain = Landscape::Floodplain,
                   Hills = Landscape::Hills, Wadi = Landscape::Wadi, Highlands = Landscape::Highlands;
    // Dangers and Bits are drawn while the table is built, so all animals of one row share a
    // danger: one number from 10 to 50 for the hippos of the river. A Bit only sets the upper end,
    // and the amount is drawn afterwards. The river god in paradise has an upper end of 1 in half
    // of the games and then comes in half of those, so in one game of four.
    return {
        {New<HippoTaskTemplate>, River, Animal, {{0, 1}, {1, 1}, {1, 2}}, Global::Random(10, 51)},
        {New<HippoTaskTemplate>, Shore, Animal, {{0, 1}, {1, 2}, {2, 3}}, Global::Random(10, 51)},
        {New<BirdsTaskTemplate>, Shore, Animal, {{1, 2}, {1, 2}, {1, 1}}},
        {New<CrocodileTaskTemplate>, River, Animal, {{0, 1}, {1, 2}, {1, 2}}, Global::Random(10, 31)},
        {New<HyenasTaskTemplate>, Highlands, Animal, {{0, 0}, {0, 1}, {1, 2}}, 50},
        {New<HyenasTaskTemplate>, Wadi, Animal, {{0, 1}, {0, 1}, {1, 1}}, 50},
        {New<HyenasTaskTemplate>, Floodplain, Animal, {{0, 1}, {1, 2}, {2, 3}}, 50},
        {New<HyenasTaskTemplate>, Hills, Animal, {{0, 2}, {1, 2}, {2, 3}}, 50},
        {New<HyenasTaskTemplate>, Shore, Animal, {{0, 1}, {1, 2}, {1, 3}}, 50},
        {New<LionTaskTemplate>, Highlands, Animal, {{0, 0}, {1, 2}, {2, 3}}, Global::Random(10, 31)},
        {New<LionTaskTemplate>, Wadi, Animal, {{0, 1}, {0, 1}, {1, 2}}, Global::Random(10, 31)},
        {New<LionTaskTemplate>, Floodplain, Animal, {{0, 1}, {1, 2}, {2, 3}}, Global::Random(10, 31)},
        {New<LionTaskTemplate>, Hills, Animal, {{0, 1}, {1, 2}, {2, 3}}, Global::Random(10, 31)},
        {New<FishTaskTemplate>, River, Animal, {{2, 2}, {1, 2}, {0, 1}}},
        {New<AntelopeTaskTemplate>, Highlands, Animal, {{1, 2}, {1, 1}, {0, 1}}},
        {New<AntelopeTaskTemplate>, Wadi, Animal, {{2, 4}, {1, 2}, {0, 1}}},
        {New<AntelopeTaskTemplate>, Floodplain, Animal, {{1, 2}, {1, 2}, {0, 1}}},
        {New<AntelopeTaskTemplate>, Hills, Animal, {{0, 2}, {0, 1}, {0, 0}}},
        {New<UrusTaskTemplate>, Highlands, Animal, {{1, 3}, {1, 2}, {1, 1}}},
        {New<AcaciaTaskTemplate>, Highlands, Feature, {{1, 1}, {1, 1}, {0, 1}}},
        {New<AcaciaTaskTemplate>, Hills, Feature, {{1, 2}, {1, 2}, {0, 1}}},
        {New<PapyrusTaskTemplate>, Shore, SwampFeature, {{1, 2}, {1, 2}, {0, 1}}},
        {New<SavagesTaskTemplate>, Hills, Feature, {{2, 3}, {1, 2}, {1, 1}}},
        {New<SavagesTaskTemplate>, Highlands, Feature, {{1, 2}, {0, 1}, {0, 0}}},
        {New<WildCerealsTaskTemplate>, Shore, Feature, {{0, 1}, {0, 1}, {0, 1}}},
        {New<WildCerealsTaskTemplate>, Floodplain, Feature, {{1, 2}, {1, 2}, {1, 2}}},
        {New<WildCerealsTaskTemplate>, Hills, Feature, {{0, 1}, {0, 1}, {0, 0}}},
        {New<AbandonedVillageTaskTemplate>, Highlands, Feature, {{2, 3}, {1, 2}, {1, 1}}},
        {New<AbandonedVillageTaskTemplate>, Hills, Feature, {{2, 3}, {1, 2}, {1, 1}}},
        {New<FlintTaskTemplate>, Highlands, Feature, {{1, 1}, {0, 1}, {0, 1}}},
        {New<FlintTaskTemplate>, Hills, Feature, {{2, 3}, {1, 2}, {1, 1}}},
        {New<FertileLandTaskTemplate>, Floodplain, Feature, {{2, 3}, {1, 3}, {0, 1}}},
        {New<FertileLandTaskTemplate>, Shore, Feature, {{0, 1}, {0, 1}, {0, 1}}},
        {New<FertileGladeTaskTemplate>, Highlands, Feature, {{1, 2}, {1, 1}, {0, 1}}},
        {New<FertileGladeTaskTemplate>, Hills, Feature, {{1, 2}, {1, 1}, {0, 1}}},
        {New<FertileGladeTaskTemplate>, Floodplain, Feature, {{2, 3}, {1, 3}, {1, 2}}},
        {New<FertileGladeTaskTemplate>, Shore, Feature, {{1, 2}, {1, 1}, {0, 1}}},
        {New<CursedPlaceTaskTemplate>, Highlands, Feature, {{0, 0}, {0, 1}, {0, 2}}},
        {New<CursedPlaceTaskTemplate>, Wadi, Feature, {{0, 0}, {0, Bit(0.25f)}, {0, Bit(0.5f)}}},
        {New<CursedPlaceTaskTemplate>, Hills, Feature, {{0, 0}, {0, 1}, {1, 1}}},
        {New<CursedPlaceTaskTemplate>, Floodplain, Feature, {{0, 0}, {1, 1}, {1, 2}}},
        {New<CursedPlaceTaskTemplate>, Shore, Feature, {{0, 0}, {0, 1}, {1, 1}}},
        {New<CursedPlaceTaskTemplate>, River, Feature, {{0, 0}, {0, 1}, {1, 1}}},
        {New<RiverGodTaskTemplate>, River, Feature, {{0, Bit(0.5f)}, {0, Bit(0.25f)}, {0, Bit(0.125f)}}},
        {New<DeepQuagmireTaskTemplate>, Shore, SwampFeature, {{0, 1}, {1, 2}, {2, 3}}},
        {New<GoodClayTaskTemplate>, Shore, Feature, {{1, 2}, {1, 2}, {0, 1}}},
        {New<ThothLandTaskTemplate>, Hills, Feature, {{1, 1}, {0, 1}, {0, 1}}},
        {New<SandLandTaskTemplate>, Hills, Feature, {{0, 0}, {0, 1}, {1, 2}}},
        {New<SandLandTaskTemplate>, Highlands, Feature, {{0, 1}, {1, 2}, {2, 3}}},
        {New<FlatPlaceTaskTemplate>, Hills, Feature, {{1, 2}, {1, 1}, {0, 1}}},
    };
}

// The start land is the index into Amounts, so it must be 0, 1 or 2.
void StartTaskWrapper::RandomizeAmount(int startLand, bool additional)
{
    Amount = Global::Random(Amounts[startLand].Min, Amounts[startLand].Max + 1);
    // True for 79 of the 99 possible draws. The task is added after the range has been drawn, so a
    // feature with {0, 0} can still get one.
    if (additional && Sort != Sort::Animal
        && Global::Random(1, 100) > MicromanagementLargeScaleWorksAdditionalTaskChance)
        ++Amount;
}

// The rows that compete for a cell all have its landscape. On shore and floodplain each has a
// chance of one in four to move to the front; elsewhere all get 2 and the shuffled order stands.
void StartTaskWrapper::RandomizePriority()
{
    const bool isLowland = IsOneOf(LandscapeId, {Consts::LandscapeType::Shore, Consts::LandscapeType::Floodplain});
    Priority = isLowland && Bit(0.25f) ? 1 : 2;
}

void StartTaskWrapper::AddTask(CellContext& cell) const
{
    TaskTemplate::CreateTaskFrom(Kind(), cell, [this](CellTask& task) {
        if (Sort != Sort::Animal)
            return;
        task.Endless = true;
        // Drawn from 1 to 75 for each animal task, unlike the danger, which its row has drawn once
        // for all.
        task.Characteristics.Set(CharacteristicType::Relationship, Global::Random(1, 76));
        if (Danger > 0)
            task.Characteristics.Set(CharacteristicType::Danger, Danger);
    });
}

/// 0 for paradise, 1 for order, 2 for hell.
int GetSelectedStartBonus()
{
    // The place in this list is the index into Amounts, so both must keep the same order.
    constexpr std::string_view lands[] = {"start_land_paradise", "start_land_order", "start_land_hell"};
    const auto selected = std::ranges::find_if(lands, Global::BonusSelected);
    if (selected != std::end(lands))
        return selected - lands;
    // The game goes on with the amounts of paradise.
    LogError("Unknown start bonus");
    return 0;
}

// Amounts are settled here once, before the first cell is filled, and afterwards they only go
// down.
Rows InitStartTasksParams(int startLand)
{
    Rows rows = StartTaskTable();
    Shuffle(rows);
    const bool additional = Global::GameParamSelected("micromanagement_large_scale_works");
    for (StartTaskWrapper& row : rows)
        row.RandomizeAmount(startLand, additional);
    return rows;
}

/// The tasks that stand on every cell count too, so few cells get more than two.
void FillCell(Rows& rows, CellContext& cell)
{
    constexpr std::size_t Full = 3;
    std::vector<StartTaskWrapper*> candidates;
    // Pointers, so that the count goes down in the shared table and not in a copy. The table must
    // not grow or shrink while they are in use.
    for (StartTaskWrapper& row : rows)
        if (row.Amount >= 1 && row.CellLandMatch(cell))
            candidates.push_back(&row);
    Shuffle(candidates);
    std::ranges::for_each(candidates, &StartTaskWrapper::RandomizePriority);
    // Stable, to keep the shuffled order among rows of equal priority; otherwise the shuffle above
    // would count for little.
    std::ranges::stable_sort(candidates, {}, &StartTaskWrapper::Priority);
    for (StartTaskWrapper* row : candidates) {
        // Asked before each task, as the last one may have filled the cell. A cell that came with
        // one task has room for two more, and the rows behind them keep their amounts for other
        // cells.
        if (cell.TasksCount() >= Full)
            return;
        row->AddTask(cell);
        --row->Amount; // also when the cell has refused it
    }
}

// Takes the table by value, since it strikes out rows that the caller still needs for the next
// cell. Amounts are not looked at: a row that the passes have used up can still be drawn. A count
// of zero places nothing, and when fewer rows fit than are asked for, the cell gets just those.
void AssignTasksToStartCells(Rows pool, CellContext& cell, int count, std::span<const NewKind> allowed)
{
    std::erase_if(
        pool, [&](const auto& row) { return std::ranges::count(allowed, row.Kind) == 0 || !row.CellLandMatch(cell); });
    for (; count > 0 && !pool.empty(); --count) {
        const auto row = pool.begin() + Global::Random(0, std::ssize(pool));
        row->AddTask(cell);
        // A row serves once, so the cell does not get the same kind twice.
        pool.erase(row);
    }
}

}

void AssignStartTasks(std::string_view tutorialCellId)
{
    constexpr int Passes = 10;
    const GameContext& game = GameContext::Current();
    const int startLand = GetSelectedStartBonus();
    Rows rows = InitStartTasksParams(startLand);

    MapContext::Cells cells = game.City->GetAllCells();
    // Cells that come early find the amounts still full, so their order must be left to chance.
    Shuffle(cells);
    std::erase_if(cells, [&](const auto& cell) { return IsOneOf(cell->ID(), {Global::StartCell(), tutorialCellId}); });
    // One visit gives a cell at most one task of each row, so what is left of an amount needs
    // further passes. What remains after the last one is dropped.
    for (int pass = 0; pass < Passes; ++pass)
        for (const auto& cell : cells)
            FillCell(rows, *cell);

    // Two tasks in paradise, one in order and none in hell.
    AssignTasksToStartCells(rows, game.GetCell(Global::StartCell()), 2 - startLand, StartCellTasks);
    // Zero to two tasks, and nothing at all when there is no such cell.
    if (CellContext* first = game.FindCell(tutorialCellId))
        AssignTasksToStartCells(rows, *first, Global::Random(0, 3), BuildingFriendlyTasks);
}
