/*
 * Checks how a resource adds up its lines of gains and costs, when a deficit locks the lines of
 * tasks, and what the store holds afterwards. The first test lets whole turns run in a small
 * world. The second takes a table of cases and calls the two steps of collecting one after the
 * other, so that the locks can be read in between. The last two cover the release of locks and the
 * removal of a line by its owner.
 */
#include "small_world.h"

#include <gtest/gtest.h>

/// Three turns worked out by hand. Food:
///     two workers on a yield of 1.5 give (1.5 × 2) × 2 = 6; a blessing of half as much again adds 3;
///     the people eat 9.25 and the workshop in construction takes 0.5: 9 - 9.75 = -0.75, cut to -0.7.
/// Production: a gift of 2 a turn, and the workshop takes 3.
TEST(Ledger, KeepsTheBooksOverThreeTurns)
{
    SmallWorld world;
    ResourceContext &food = world.Resource("food"), &production = world.Resource("production");
    food.SetCount(5);
    production.SetCount(2);

    CellContext& fields = world.Cell("MH01");
    fields.Resource("food").SetProductivity(1.5f);
    fields.SetWorkersCount(2);
    // This line produces nothing itself; its factor acts on the 6 from the fields and adds 3.
    world.AddLine("food", "blessing")->SetGlobalProdBuff(1.5f);
    world.AddLine("food", "workers")->SetConsumption(9.25f);
    world.AddLine("production", "events")->SetProduction(2);

    CellContext& site = world.Cell("MH02");
    const auto workshop = world.Assign(site, "workshop_site", [](CellTask& task) {
        // In a task's prices a cost is negative, while a line's consumption above is given as a
        // positive number.
        task.Prices["production"] = -3;
        task.Prices["food"] = -0.5f;
    });
    site.SetWorkersCount(1);
    // The net is shown uncut; the cut to tenths comes only when a turn collects.
    EXPECT_FLOAT_EQ(food.Production(), -0.75f);
    EXPECT_FLOAT_EQ(production.Production(), -1);

    world.Turn();
    EXPECT_FLOAT_EQ(food.Count(), 4.3f);
    EXPECT_FLOAT_EQ(production.Count(), 1);
    EXPECT_EQ(workshop->Task().Progress, 1);

    // What is left is just enough.
    world.Turn();
    EXPECT_FLOAT_EQ(food.Count(), 3.6f);
    EXPECT_FLOAT_EQ(production.Count(), 0);
    EXPECT_EQ(workshop->Task().Progress, 2);

    // Now it is not: the work stops, and takes no food either.
    world.Turn();
    // The store holds 0 and production would lose 1, so the workshop is locked for both resources.
    // Without its 0.5 the food comes to 9 - 9.25 = -0.25, cut to -0.2, and 3.6 becomes 3.4. The
    // gift of 2 stays in the store.
    EXPECT_FLOAT_EQ(food.Count(), 3.4f);
    EXPECT_FLOAT_EQ(production.Count(), 2);
    EXPECT_EQ(workshop->Task().Progress, 2);
    EXPECT_FALSE(workshop->IsAnySourceLocked()) << "the next turn may try again";
}

namespace {

// One line of the books, with factors of 1 that change nothing. LockedAfter takes its default from
// Locked, which must therefore be declared before it; only a case that expects a new lock has to
// say so.
struct Line {
    std::string_view Type;
    float Production = 0, Consumption = 0;
    float ProdBuff = 1, GlobalProdBuff = 1, GlobalConsBuff = 1;
    bool IsOfTask = false, Locked = false;
    bool LockedAfter = Locked;
};

// Net is the sum before any cut or new lock, CountAfter the store once both have been applied.
struct LedgerCase {
    std::string_view Name, Resource;
    float Count;
    std::vector<Line> Lines;
    float Net, CountAfter;
};

// Half again from two types: 10 + 2.5 + 2.5 = 15; from one type: 16 × 1.25 × 1.25 = 25. In the
// case of locking in order, a store of 2 faces a net of -5. Locking the building leaves -3, still
// too much; locking the first event leaves -1, which the store covers, so the last task stays free
// and 1 remains. Where nothing more can be locked, the store ends at 0 and not below.
const LedgerCase ledgerCases[] = {
    {"a factor of a locked line still counts",
     "food",
     0,
     {{"events", 3}, {.Type = "events", .Production = 9, .ProdBuff = 2, .Locked = true}},
     6,
     6},
    {"a global factor adds for the other types",
     "food",
     0,
     {{"cells", 10}, {.Type = "blessing", .GlobalProdBuff = 1.5f}},
     15,
     15},
    {"factors of two types add up",
     "food",
     0,
     {{"cells", 10}, {.Type = "events", .GlobalProdBuff = 1.25f}, {.Type = "blessing", .GlobalProdBuff = 1.25f}},
     15,
     15},
    {"factors of one type multiply",
     "food",
     0,
     {{"cells", 16}, {.Type = "events", .GlobalProdBuff = 1.25f}, {.Type = "events", .GlobalProdBuff = 1.25f}},
     25,
     25},
    {"a cheaper upkeep holds for all",
     "food",
     9,
     {{"workers", 0, 8}, {.Type = "events", .GlobalConsBuff = 0.5f}},
     -4,
     5},
    {"gains are cut to tenths", "food", 0, {{"cells", 1.27f}}, 1.27f, 1.2f},
    {"and so are losses", "food", 5, {{"workers", 0, 1.27f}}, -1.27f, 3.8f},
    {"authority keeps its hundredths", "authority", 0, {{"cells", 1.27f}}, 1.27f, 1.27f},
    {"a deficit that the store covers locks nothing",
     "food",
     3,
     {{.Type = "building", .Consumption = 3, .IsOfTask = true}},
     -3,
     0},
    {"a deficit locks tasks in their order until it is closed",
     "food",
     2,
     {{"cells", 0, 1},
      {.Type = "building", .Consumption = 2, .IsOfTask = true, .LockedAfter = true},
      {.Type = "events", .Consumption = 2, .IsOfTask = true, .LockedAfter = true},
      {.Type = "events", .Consumption = 0, .IsOfTask = true}},
     -5,
     1},
    {"a task that only gives is locked too",
     "food",
     0,
     {{"workers", 0, 5}, {.Type = "events", .Production = 2, .IsOfTask = true, .LockedAfter = true}},
     -3,
     0},
    {"a task that neither takes nor gives is locked, but nothing stands still",
     "authority",
     0,
     {{"workers", 0, 1}, {.Type = "cells", .IsOfTask = true, .LockedAfter = true}},
     -1,
     0},
    {"what stands is spared",
     "food",
     1,
     {{.Type = "builds", .Consumption = 4, .IsOfTask = true},
      {.Type = "build_upkeep", .Consumption = 4, .IsOfTask = true}},
     -8,
     0},
    {"a line of an unknown type is left out", "food", 0, {{"cells", 2}, {"no_such_type", 5}}, 2, 2},
};

}

TEST(Ledger, AddsUpAndLocksByItsRules)
{
    for (const LedgerCase& known : ledgerCases) {
        SCOPED_TRACE(known.Name);
        SmallWorld world;
        ResourceContext& resource = world.Resource(known.Resource);
        resource.SetCount(known.Count);
        // Lines are added in the order of the table, because locking follows that order and each
        // line is compared with its own row.
        std::vector<std::shared_ptr<SourceContext>> lines;
        for (const Line& line : known.Lines) {
            const std::shared_ptr<Model> owner = line.IsOfTask ? SmallWorld::MakeTask("a task") : MakeRecord<Model>();
            lines.push_back(world.AddLine(known.Resource, line.Type, *owner));
            lines.back()->SetProduction(line.Production);
            lines.back()->SetConsumption(line.Consumption);
            lines.back()->SetProdBuff(line.ProdBuff);
            lines.back()->SetGlobalProdBuff(line.GlobalProdBuff);
            lines.back()->SetGlobalConsBuff(line.GlobalConsBuff);
            lines.back()->SetLocked(line.Locked);
        }
        // Net and forecast are read before PreCollect, which sets the locks and would change both.
        EXPECT_FLOAT_EQ(resource.Production(), known.Net);
        const auto stops = [](const Line& line) {
            // Counts a line only if it is newly locked and gives or takes something. An idle task
            // may be locked without any work coming to a stop.
            return line.LockedAfter && !line.Locked && (line.Consumption > 0 || line.Production > 0);
        };
        EXPECT_EQ(resource.WillStopWorks(), std::ranges::any_of(known.Lines, stops));

        world.Game().ResourcesContext.PreCollect();
        for (std::size_t i = 0; i < lines.size(); ++i)
            EXPECT_EQ(lines[i]->Locked(), known.Lines[i].LockedAfter) << "line " << i;
        // Collecting relies on the locks set by PreCollect; without them the deficit would still
        // contain the tasks that had to stop.
        world.Game().ResourcesContext.CollectResources();
        EXPECT_FLOAT_EQ(resource.Count(), known.CountAfter);
        EXPECT_EQ(resource.PrevCount(), known.Count);
    }
}

TEST(Ledger, ReleasesAllButTheUpkeepOfBuildings)
{
    SmallWorld world;
    const auto site = world.AddLine("food", "building"), upkeep = world.AddLine("food", "build_upkeep");
    site->SetLocked(true);
    upkeep->SetLocked(true);

    world.Game().ResourcesContext.ResetResources();

    EXPECT_FALSE(site->Locked());
    // A site may try again next turn, but the lock on upkeep outlasts the reset.
    EXPECT_TRUE(upkeep->Locked());
}

TEST(Ledger, TakesTheLineOfAnOwnerBackOnce)
{
    SmallWorld world;
    ResourceContext& food = world.Resource("food");
    const auto owner = MakeRecord<Model>();
    world.AddLine("food", "events", *owner)->SetProduction(2);
    world.AddLine("food", "events", *owner)->SetProduction(3);
    EXPECT_FLOAT_EQ(food.Production(), 3) << "a second line of the same owner replaces the first";

    food.RemoveSource(*owner);
    EXPECT_FLOAT_EQ(food.Production(), 0);
    food.RemoveSource(*owner);
    // The second removal finds no line. It is reported as an error and does not pass in silence.
    EXPECT_EQ(world.TakeErrors(), "missing source\n");
}
