/*
 * Checks when upgrade offers for buildings and houses may start and what they leave behind. Events
 * are run by id on a fresh game, and the outcome is read from the dialog, the task and icon on the
 * cell, or the levels of improvements.
 */
#include "tasks/improvements/buildings/ruins.h"
#include "tasks/improvements/upgrades/upgrade_selection.h"
#include "tasks/land/wilderness.h"

TEST(UpgradeOffers, EndWithTheChoiceAndComeOnceForABuilding)
{
    Wilderness game;
    game.Build(game.Land(), "barraks");
    game.Run("RandomImprovementUpgrade");
    EXPECT_EQ(game.ShownDialog(), LM("improvement_upgrade_barracks_title"));
    EXPECT_EQ(game.Dialog()->Message().find("Turns left"), std::string::npos) << "the offer stays";
    game.CloseDialog();

    // Taking the offer on the cell ends it: the icon goes, and a second run leaves the event
    // Waiting, because the only barracks has already had its turn.
    ASSERT_TRUE(
        game.Press(game.Land(), SelectImprovementUpgradeTaskTemplate::TaskName, "ability_barracks_upgrade_cost"));

    EXPECT_FALSE(game.IconOf("RandomImprovementUpgrade"));
    EXPECT_EQ(game.Run("RandomImprovementUpgrade")->State, EventState::Waiting);
}

TEST(UpgradeOffers, LeaveRuinsAlone)
{
    Wilderness game;
    game.Build(game.Land(), "barraks");
    TaskTemplate::CreateTaskFrom(std::make_shared<ImprovementRuinedTaskTemplate>(GetImprovement("barraks")),
                                 game.Land());
    EXPECT_FALSE(game.Events().GetEvent("RandomImprovementUpgrade")->CanWeStart());
}

TEST(UpgradeOffers, ASecondFloorMakesRoomForASecondWorker)
{
    Wilderness game;
    game.Cell(Global::StartCell()).RemoveWorkers();
    game.Run("RandomHousesUpgrade");
    EXPECT_EQ(game.Land().Capacity(), 2);
}

TEST(UpgradeOffers, NeighboursBuildUpOnlyWhatTheirPeopleKnow)
{
    GameDriver game({.Neighbours = true});
    game.AnswerAll();
    // Sums levels, not buildings: temples of level 2 and 1 give 3. An improvement with another id
    // is multiplied by a count of 0.
    const auto levels = [&](std::initializer_list<std::string_view> ids) {
        int sum = 0;
        for (const auto& cell : game.Game().Varnu->GetAllCells())
            for (const auto& work : cell->StrategicImprovements())
                sum += std::ranges::count(ids, work->Id()) * work->Level();
        return sum;
    };
    const int temples = levels({"temples"}), others = levels({"barracks", "administration", "necropolis"});

    // Sixty runs give a random pick many chances to go wrong, and a single raised barracks would
    // break the equality below.
    for (int run = 0; run < 60; ++run)
        game.Run("RandomStrategicImprovementUpgrade");

    EXPECT_GT(levels({"temples"}), temples);
    EXPECT_EQ(levels({"barracks", "administration", "necropolis"}), others);
}
