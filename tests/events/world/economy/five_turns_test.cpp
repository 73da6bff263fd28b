#include "events/world/realm.h"

#include <gtest/gtest.h>

// Every figure here was worked out on paper. If a rule changes, work them out again; do not copy what the game says.
//
// An organized resettlement brings 1 person, 15 food, 15 production, 12 luxury and 15 army. A second person costs
// 10 food and 1 luxury. One works the grassland at home (0.8 food, 0.8 production, 0.1 luxury); the other explores for
// two turns and then idles. The first knowledge brings 0.8 food, 5 culture and 1.5 maat. A land of order adds a tenth
// to all yields, the first drought takes a tenth of the food, and 5 % of stored goods rot. A turn's sum is cut
// toward zero to tenths, that of maat to hundredths.
//
// food        (0.8 + 0.8) × (1 + 0.1 - 0.1) - 2 eaten - rot = -0.4 - rot
//             rot 0.25, 0.22, 0.19, 0.165, 0.14     gives -0.6, -0.6, -0.5, -0.5, -0.5
// production  0.8 × 1.1 - rot = 0.88 - rot
//             rot 0.75, 0.755, 0.76, 0.765, 0.77    gives 0.1 each turn
// luxury      0.1 × 1.1 - 2 × 0.1 used - rot = -0.09 - rot
//             rot 0.55, 0.52, 0.49, 0.465, 0.44     gives -0.6, -0.6, -0.5, -0.5, -0.5
// army        a 25th leaves: 0.6, 0.576, 0.556, 0.536, 0.516    gives -0.6, then -0.5 each turn
// culture     5 × 1.1 = 5.5 twice; with the idle hand (5 + 0.5) × 1.1 = 6.05    gives 6
// maat        1.5 × 1.1 = 1.65; the ancestors claim nothing yet
TEST(QuietGame, FiveTurnsAgreeWithTheSumsOnPaper)
{
    const char* resources[] = {"food", "production", "luxury", "army", "culture", "authority", "decentralization"};
    const float stocks[][7] = {
        {5, 15, 11, 15, 0, 0, 0},
        {4.4f, 15.1f, 10.4f, 14.4f, 5.5f, 1.65f, 0},
        {3.8f, 15.2f, 9.8f, 13.9f, 11, 3.3f, 0},
        {3.3f, 15.3f, 9.3f, 13.4f, 17, 4.95f, 0},
        {2.8f, 15.4f, 8.8f, 12.9f, 23, 6.6f, 0},
        {2.3f, 15.5f, 8.3f, 12.4f, 29, 8.25f, 0},
    };
    QuietRealm game({.Choices = {"start_resettlement_organized", "start_land_order"}});
    CellContext& home = game.Cell(Global::StartCell());
    CellContext& unknown = *game.Game().GetNeighbours(home).front();
    unknown.FindTask("task_explore")->SetComplexity(2);
    game.Game().CreateWorker();
    ASSERT_TRUE(game.PlaceWorker(home));
    ASSERT_TRUE(game.PlaceWorker(unknown));

    for (std::size_t turns = 0; turns < std::size(stocks); ++turns) {
        if (turns > 0)
            game.EndTurn();
        for (std::size_t column = 0; column < std::size(resources); ++column)
            EXPECT_NEAR(game.Resource(resources[column]).Count(), stocks[turns][column], 0.001)
                << resources[column] << " after " << turns << " turns";
    }
    EXPECT_EQ(game.Game().Population(), 2);
}
