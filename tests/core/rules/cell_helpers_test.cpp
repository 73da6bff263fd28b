/*
 * Checks helpers that work on cells: bonuses to productivity, the search for cells by their
 * buildings, effects on a cell and the realm, and the outlook for war. Each test builds its own
 * driver and places what it needs on chosen cells, so the expected results can be worked out by
 * hand.
 */
#include "core/rules/building_pickers.h"
#include "core/rules/cell_bonuses.h"
#include "events/engine/schedulers/war_outlook.h"
#include "game_driver.h"
#include "societies/society_controller.h"
#include "tasks/framework/further_effects.h"

#include <gtest/gtest.h>

namespace {

CellTask& PutNamedTask(CellContext& cell, std::string name)
{
    // This pointer ends with the function, so the returned reference is good only while the cell
    // keeps the task.
    const auto task = MakeRecord<CellTask>();
    task->Name = std::move(name);
    task->Endless = true;
    cell.TryAssignTask(task);
    return *task;
}

}

TEST(CellBonuses, EachValueBelongsToItsCellAlsoWhenOneIsPassedOver)
{
    GameDriver driver;
    driver.ClearLand();
    const std::vector cells{&driver.Cell("MG01"), &driver.Cell("MG03")};
    CellResourceContext &first = cells[0]->Resource("luxury"), &second = cells[1]->Resource("luxury");
    // The first cell has nothing to lose and is passed over, but it must still use up its value of
    // 3. The second then goes 4 - 1 + 2 = 5; if it took the 3 instead, it would end at 3.
    first.SetProductivity(0);
    second.SetProductivity(4);
    RemoveBonusToCells(cells, "luxury", std::vector{3.f, 1.f});
    SetBonusToCells(cells, "luxury", 2);
    EXPECT_EQ(first.BaseProductivity(), 2);
    EXPECT_EQ(second.BaseProductivity(), 5);

    ProductivityBlock block;
    // A block shows 0 without losing the 5 beneath it.
    block.BlockProductivity(second, true);
    EXPECT_EQ(second.BaseProductivity(), 0);
    block.BlockProductivity(second, false);
    EXPECT_EQ(second.BaseProductivity(), 5);
}

TEST(BuildingPickers, FindCellsAndLevelsByTheirBuildings)
{
    GameDriver driver;
    CellContext &town = driver.Cell("MG01"), &shrine = driver.Cell("MG03");
    for (const char* name : {"houses", "workshop"})
        PutNamedTask(town, name);
    for (const char* name : {"houses", "temple"})
        PutNamedTask(shrine, name);

    EXPECT_EQ(GetListCellWithAnyBuild({"temple", "workshop"}), (std::vector{&town, &shrine}));
    // Here a cell needs each of the names. The town has houses but no temple, so the random choice
    // has one candidate.
    EXPECT_EQ(GetRandomCellWithBuild({"houses", "temple"}), &shrine);
    // An empty list asks for nothing, so a cell can satisfy it here, while "any" of no buildings
    // matches no cell.
    EXPECT_NE(GetRandomCellWithBuild({}), nullptr);
    EXPECT_EQ(GetRandomCellWithAnyBuild({}), nullptr);
    EXPECT_EQ(GetUnderTopBuild(town), town.FindTask("houses"));
    // The temple does not count as a level above the houses, so nothing lies under the shrine's
    // top level.
    EXPECT_EQ(GetUnderTopBuild(shrine), nullptr);
    PutNamedTask(town, "palace");
    EXPECT_EQ(GetUnderTopBuild(town), town.FindTask("workshop"));
}

TEST(FurtherEffects, ActOnTheCellAndTheRealm)
{
    GameDriver driver;
    driver.ClearLand();
    CellContext& cell = driver.Cell("MG01");
    PutNamedTask(cell, "order").TaskEffect = true;
    PutNamedTask(cell, "beast").Characteristics.Add({CharacteristicType::Danger, 10});

    driver.Use(cell, SetCharacteristicEffect(CharacteristicType::Danger, 140));
    // The value 140 is held at 100. The task "order" has no danger, which reads as -1, and the
    // effect does not give it one.
    EXPECT_EQ(cell.FindTask("beast")->GetCharacteristic(CharacteristicType::Danger), 100);
    EXPECT_EQ(cell.FindTask("order")->GetCharacteristic(CharacteristicType::Danger), -1);

    int removed = 0;
    // The first use removes "order" and calls back; the second finds nothing to remove and must
    // stay silent. "beast" stays, as its TaskEffect was not set.
    for (int use = 0; use < 2; ++use)
        driver.Use(cell, RemoveActiveTaskEffect(true, {}, [&](CellContext&) { ++removed; }));
    EXPECT_EQ(removed, 1);
    EXPECT_FALSE(cell.HasTask("order"));
    EXPECT_TRUE(cell.HasTask("beast"));

    const int limit = driver.Game().PopulationLimit();
    driver.Use(cell, PopulationWorkEffect(3));
    EXPECT_EQ(driver.Game().PopulationLimit(), limit + 3);

    driver.Use(cell, GameoverEffect());
    driver.Settle();
    ASSERT_TRUE(driver.Dialog());
    EXPECT_EQ(driver.Dialog()->Event->ID, "GeneralGameoverEnd");
}

TEST(WarOutlook, DarkensWithAKnownEnemyAtTheBorder)
{
    using namespace Events::WarOutlook;
    GameDriver driver;
    CellContext& cell = driver.Cell("ED04");
    EXPECT_FALSE(AnySocietyArmyGreaterThanPlayer());
    SocietyContext* enemy = SocietyController::Instance().CreateSocietyAtVarnuMap("ED04");
    ASSERT_TRUE(enemy);
    enemy->SetArmy(driver.Game().Army() + 1);
    enemy->PlayerRelationship().SetLevel(20);
    EXPECT_TRUE(AnySocietyArmyGreaterThanPlayer());
    // A stronger army alone leaves the chance at its neutral 1; exploring the cell and one
    // neighbour raises it to 1.05.
    EXPECT_EQ(GetAdditionalChanceForWarEvent(), 1);

    cell.SetIsExplored(true);
    driver.Game().GetNeighbours(cell).front()->SetIsExplored(true);
    EXPECT_FLOAT_EQ(GetAdditionalChanceForWarEvent(), 1.05f);
    EXPECT_EQ(GetWarEvent(), "EnemyUnionAppearance");
}
