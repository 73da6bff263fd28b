#include "tasks/improvements/upgrades/upgrade_selection.h"
#include "tasks/land/wilderness.h"

TEST(UpgradeOffers, EndWithTheChoiceAndComeOnceForABuilding)
{
    Wilderness game;
    game.Build(game.Land(), "barraks");
    game.Run("RandomImprovementUpgrade");
    EXPECT_EQ(game.ShownDialog(), LM("improvement_upgrade_barracks_title"));
    game.CloseDialog();

    ASSERT_TRUE(
        game.Press(game.Land(), SelectImprovementUpgradeTaskTemplate::TaskName, "ability_barracks_upgrade_cost"));

    EXPECT_FALSE(game.IconOf("RandomImprovementUpgrade"));
    EXPECT_EQ(game.Run("RandomImprovementUpgrade")->State, EventState::Waiting);
}

TEST(UpgradeOffers, ASecondFloorMakesRoomForASecondWorker)
{
    Wilderness game;
    game.Cell(Global::StartCell()).RemoveWorkers();
    game.Run("RandomHousesUpgrade");
    EXPECT_EQ(game.Land().Capacity(), 2);
}
