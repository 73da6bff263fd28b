/*
 * Checks what improvements cost and yield, how their upgrades replace each other, and how lands
 * and buildings are shown. Two helpers prepare a region: AddImprovement gives it an improvement
 * with a fixed price and duration, and Manned gives it a worker and the group task under which
 * upgrades are ordered here. The tests then order upgrades or assign building tasks and read
 * prices, levels, yields and texts. Two tests put together a map of their own to see how its
 * objects are found, shown and hidden.
 */
#include "small_world.h"

#include "core/base/math_utility.h"
#include "tasks/improvements/strategic/strategic_improvement_upgrade.h"
#include "world/resource_texts.h"
#include "world/task_names.h"

#include <gtest/gtest.h>

namespace {

// Returns the cell's own improvement, not the local definition. It is taken from the end of the
// list, where the newest one stands, so it is the right one even when the cell already has another
// of the same id.
StrategicImprovementContext& AddImprovement(CellContext& cell, std::string_view id)
{
    StrategicImprovement definition;
    definition.Id = id;
    definition.Duration = 4;
    definition.Cost["production"] = 10;
    cell.AddStrategicImprovement(definition);
    return *cell.StrategicImprovements().Items().back();
}

/// A region whose people wait for an order.
CellContext& Manned(CellContext& cell)
{
    // The group task needs no worker, so it is there before the one worker comes.
    cell.AddTask(
        SmallWorld::MakeTask(TaskNames::ImprovementGroup, [](CellTask& task) { task.WorkerRequired = false; }));
    cell.SetWorkersCount(1);
    return cell;
}

}

TEST(StrategicImprovements, CostMoreWithLevelAndOnHardGround)
{
    SmallWorld world;
    CellContext& cell = Manned(world.Cell("ED01"));
    // A price is signed, and a cost is negative. Forest costs 15 without decentralization and
    // nothing at 100, so the discount can take away the whole price.
    struct Case {
        std::string_view Landscape;
        float Decentralization, Price;
    };
    for (const auto& [landscape, decentralization, price] :
         {Case{"landscape_savannah", 20, -72}, Case{"landscape_desert", 0, -135}, Case{"landscape_forest", 0, -15},
          Case{"landscape_forest", 100, 0}}) {
        SCOPED_TRACE(landscape);
        cell.SetCellLandscape(*FindIn(world.Game().CellLandscapes, landscape));
        ResourceContext& independence = world.Resource("decentralization");
        // In the cases with 0 the resource stays locked as well, so they also hold for a realm
        // that does not know it yet.
        independence.SetIsUnlocked(decentralization > 0);
        independence.SetCount(decentralization);
        StrategicImprovementContext& improvement = AddImprovement(cell, "settlements");

        improvement.UpgradeLevel();
        // World and cell are shared by all the cases. Each round adds one more improvement, and
        // the upgrade task is found by its one name, so the price read must be that of the newest
        // order.
        const auto work = cell.FindTask(StrategicImprovementUpgradeTaskTemplate::TaskName);
        ASSERT_TRUE(work);
        EXPECT_FLOAT_EQ(work->Task().Prices.find("production")->second, price);
        EXPECT_EQ(work->Task().Complexity, 4);
    }
    world.TakeErrors(); // the events of completed and cancelled upgrades come with the land map's own
}

TEST(StrategicImprovements, OneUpgradeAtATimeIsRemembered)
{
    SmallWorld world;
    CellContext& cell = Manned(world.Cell("ED01"));
    StrategicImprovementContext &pastures = AddImprovement(cell, "pastures"),
                                &temples = AddImprovement(cell, "temples");
    temples.UpgradeLevel();
    pastures.UpgradeLevel();
    EXPECT_FALSE(temples.UpgradeActivated());
    // Ordering the pastures has dropped the upgrade of the temples, and one notice of cancelling
    // is still due for that. The pastures must let it pass, or the order just given would be
    // forgotten.
    pastures.CancelUpgradeLevel();
    EXPECT_TRUE(pastures.UpgradeActivated()) << "the notice was meant for the temples";

    cell.TryAssignTask(SmallWorld::MakeTask("guard"), true);
    // This order clears away the guard but does not start an upgrade itself, so the pastures must
    // keep theirs.
    temples.UpgradeLevel();
    EXPECT_TRUE(pastures.UpgradeActivated()) << "only the guard had to go";
    EXPECT_FALSE(temples.UpgradeActivated());
    world.TakeErrors();
}

TEST(StrategicImprovements, ARegionTakesOnlyOne)
{
    SmallWorld world;
    CellContext& cell = Manned(world.Cell("ED01"));
    AddImprovement(cell, "pastures").SetBuilded(true);
    // The region is manned, so the pastures already built are what stands in the way.
    EXPECT_FALSE(AddImprovement(cell, "temples").UpgradeLevel());
}

TEST(StrategicImprovements, StrengthenTheSocietyOfTheirCellStepByStep)
{
    SmallWorld world;
    CellContext& cell = world.Cell("ED01");
    const StrategicImprovementContext &pastures = AddImprovement(cell, "pastures"),
                                      &temples = AddImprovement(cell, "temples");
    const auto upgrade = MakeRecord<StrategicImprovementUpgrade>();
    upgrade->StrategicImprovementId = "pastures";
    upgrade->Bonuses["food"] = 1.5f;
    cell.AddStrategicImprovementUpgrade(upgrade);
    // Without a society an update leaves the level at 1, even though the upgrade is already there.
    cell.UpdateStrategicImprovements();
    EXPECT_EQ(pastures.Level(), 1) << "nobody lives here";

    const auto society = world.Assign(cell, "task_create_society_name");
    cell.UpdateStrategicImprovements();
    cell.UpdateStrategicImprovements();
    EXPECT_EQ(pastures.Level(), 3);
    EXPECT_EQ(temples.Level(), 1);
    cell.SetWorkersCount(2);
    // Two steps up at 1.5 food each make 3, and two workers bring that to 6. The temples had no
    // upgrade and gained nothing.
    EXPECT_FLOAT_EQ(society->Sources().Find("food")->Production(), 2 * 3);
}

TEST(CellImprovements, YieldByTheirKindTheirCellAndTheirNeighbours)
{
    SmallWorld world;
    GameContext& game = world.Game();
    CellContext& cell = world.Cell("MH01");
    EXPECT_TRUE(cell.GetImprovementBonus().empty());

    world.Assign(cell, "temple", [](CellTask& task) {
        task.IsImprovement = true;
        task.Prices["authority"] = 2;
        task.Prices["production"] = -1;
    });
    world.Assign(cell, "shrine", [](CellTask& task) {
        task.ModifierModifiers = std::make_shared<ModifierModifiers>();
        task.ModifierModifiers->SourceTypeIds = {"builds"};
        // A factor of 3 and an addition of 0.5, for authority only.
        task.ModifierModifiers->Modifiers["authority"] = {{3}, 0.5f};
    });
    cell.AddProductivityModifier(50);
    EXPECT_FALSE(cell.GetImprovementBonus().empty());
    EXPECT_TRUE(game.Model().ImprovementModifiers.empty()) << "asking changes nothing in the saved game";
    game.AddImprovementBonusModifier("temple", "authority", 1);
    // The half for the cell multiplies the temple's price before the flat 1 is added; the shrine
    // then adds 0.5 and triples it all. With a temple modifier of 1 that is 2 × 1.5 + 1 = 4, and
    // (4 + 0.5) × 3 = 13.5.
    const float own = 2 * game.TempleBonusModifier() * 1.5f + 1;
    EXPECT_FLOAT_EQ(cell.GetImprovementBonus()["authority"], (own + 0.5f) * 3);
    // A cost grows by the same half as a gain. The flat bonus and the shrine name only authority
    // and leave it alone.
    EXPECT_FLOAT_EQ(cell.GetImprovementBonus()["production"], -1.5f * game.TempleBonusModifier());
}

TEST(CellImprovements, OvergrownLandShowsWhatItWouldYieldWhenCleared)
{
    SmallWorld world;
    CellContext& cell = world.Cell("MH01");
    // Asking for a text changes the cell's land for good. The swamp has to be the last one asked
    // for, because the level check at the end reads the cell as it was left.
    const auto textOf = [&](std::string_view land) {
        cell.SetCellLandType(*FindIn(world.Game().CellLandTypes, land));
        return cell.GetBonusTextForLand();
    };
    EXPECT_EQ(textOf("e_savanna"), "+1.4 <icon=spike/> +0.3 <icon=hammer/>");
    EXPECT_EQ(textOf("e_thicket"), textOf("e_savanna"));
    EXPECT_EQ(textOf("e_wildgrove"), textOf("e_grassland"));
    const std::string savanna = textOf("e_savanna");
    EXPECT_NE(textOf("e_swamp_hunting"), savanna);
    EXPECT_EQ(cell.GetMaxImprovementLevel(), -1) << "nobody builds in a swamp";
}

TEST(ResourceTexts, ShareAFigureAmongEqualNeighbours)
{
    // Food and production stand side by side with the same 4, so the figure is written once,
    // before both icons. Whole numbers get no decimals.
    EXPECT_EQ(ResourceTexts::Grouped("-", {{"food", 4}, {"production", 4}, {"luxury", 2.5f}}),
              "-4 <icon=spike/> <icon=hammer/> -2.5 <icon=luxury/>");
    EXPECT_EQ(ResourceTexts::List("+", {{"production", 2.5f}, {"food", 2}}), "+2.5 <icon=hammer/> +2 <icon=spike/>");
}

TEST(MapContext, KeepsTheFirstOfTwoObjectsOfOneName)
{
    SmallWorld world;
    const auto map = MakeRecord<Map>();
    for (const char* id : {"mh01_obj_Houses", "MH01_obj_houses"})
        map->MapObjects.emplace_back(MakeRecord<MapObject>())->ID = id;
    const MapContext context(map);
    // The two names differ only in their capitals and count as one. The error names the object
    // that was turned away; the one found later keeps its own spelling.
    EXPECT_EQ(world.TakeErrors(), "Item alredy exists: MH01_obj_houses\n");
    ASSERT_TRUE(context.FindMapObject("Mh01_OBJ_houses"));
    EXPECT_EQ(context.FindMapObject("Mh01_OBJ_houses")->ID(), "mh01_obj_Houses");
}

TEST(CellImprovements, TheLatestBuildingHidesTheOneBefore)
{
    SmallWorld world;
    const auto map = MakeRecord<Map>();
    map->Cells = world.Game().Model().City->Cells;
    for (const char* id : {"mh01_obj_hut", "mh01_obj_house"})
        map->MapObjects.emplace_back(MakeRecord<MapObject>())->ID = id;
    // The map is replaced before the cell is fetched, so that the cell belongs to the map that has
    // the two objects.
    world.Game().City = std::make_shared<MapContext>(map);
    for (const auto& [id, level] : {std::pair("hut", 1), std::pair("house", 2)}) {
        const auto improvement = MakeRecord<Improvement>();
        improvement->Id = id;
        improvement->Level = level;
        world.Game().Improvements[id] = improvement;
    }
    CellContext& cell = world.Cell("MH01");
    const auto build = [&](std::string_view id, bool isAllowed = true) {
        const auto task = SmallWorld::MakeTask(id, [&](CellTask& task) {
            task.IsImprovement = true;
            task.MapObjectId = id;
        });
        // The flag is copied, since the rule is stored in the task and may be asked after this
        // call has ended.
        const auto condition = [isAllowed](CellTask&, CellContext&) { return isAllowed; };
        task->AssignRules.push_back(
            std::make_shared<TaskAssignRule>(TaskAssignRule::Parameters{.Condition = condition}));
        return cell.TryAssignTask(task);
    };
    const auto isSeen = [&](std::string_view id) { return world.Game().City->FindMapObject(id)->IsVisible(); };

    EXPECT_TRUE(build("hut"));
    // The rules have to be asked before the older building is hidden, or a refusal would leave the
    // cell looking empty.
    EXPECT_FALSE(build("house", false));
    EXPECT_TRUE(isSeen("mh01_obj_hut")) << "what is refused hides nothing";
    EXPECT_TRUE(build("house"));
    EXPECT_FALSE(isSeen("mh01_obj_hut"));
    EXPECT_TRUE(isSeen("mh01_obj_house"));
    EXPECT_EQ(cell.GetLastImprovement()->Name(), "house");
    EXPECT_EQ(cell.GetMaxImprovementLevel(), 2);
}
