/*
 * Checks how the player and the tribes on the city map first meet, either because a tribe finds
 * the player or because exploring uncovers its land. Both ways record the tribe in
 * SocietyFirstContacted(), and the tests use that list to tell who was met and in which order. The
 * scene undoes one such meeting so that it can be shown again.
 */
#include "events/engine/globals.h"
#include "scenes.h"
#include "societies/society_controller.h"

#include <gtest/gtest.h>

EVENT_SCENE("SocietyFirstContact", "SocietyFirstContactByPlayer")
{
    const SocietyContext& tribe = *SocietyController::FindSocieties(&SocietyContext::IsOnCityMap).at(0);
    // The tribe must be both off the list and hidden, or it would count as met already.
    std::erase(game.Game().SocietyFirstContacted(), tribe.SocietyId());
    tribe.GetSocietyOriginCell()->SetIsExplored(false);
    if (event.ID == "SocietyFirstContactByPlayer")
        event.SetCurrentCell(tribe.GetSocietyOriginCell());
}

TEST(FirstContact, TheNearestTribeFindsThePlayerFirst)
{
    GameDriver game({.Neighbours = true});
    game.AnswerAll();
    Global::GlobalsEvent().tutorial_mode = true;
    const auto tribes = SocietyController::FindSocieties(&SocietyContext::IsOnCityMap);
    const auto distance = [&](const SocietyContext* tribe) {
        return game.Game().GetDepthBetweenCells(Global::StartCell(), tribe->GetSocietyOriginCell()->ID());
    };
    // All start at 5, so the rise to 50 that the first tribe met receives stands out from the
    // later ones, which stay at 5.
    for (const SocietyContext* tribe : tribes)
        tribe->PlayerRelationship().SetLevelSilent(5);

    for (std::size_t met = 1; met <= 3; ++met) {
        game.Run("SocietyFirstContact");
        ASSERT_EQ(game.Game().SocietyFirstContacted().size(), met);
        const SocietyContext* tribe = game.Game().FindSociety(game.Game().SocietyFirstContacted().back());
        EXPECT_EQ(game.ShownDialog(), "We meet the " + tribe->CultOnlyName() + " people");
        EXPECT_TRUE(tribe->HasExploredCells());
        EXPECT_EQ(tribe->PlayerRelationship().Level(), met == 1 ? 50 : 5);
        if (met == 1) {
            // Distances are compared instead of tribes, so a tie between two equally near ones
            // cannot fail the test.
            EXPECT_EQ(distance(tribe), distance(std::ranges::min(tribes, {}, distance)));
        }
        game.CloseDialog();
        EXPECT_EQ(game.ShownDialog(), "");
        game.Turns(1);
    }
    // The turn of the first meeting is kept although the later ones happen turns afterwards.
    EXPECT_EQ(game.Game().SocietyFirstContactedTurn(), 1);
    EXPECT_FALSE(game.Events().CanStart(*game.Game().FindEvent("SocietyFirstContact")));
}

TEST(FirstContact, ScoutsMeetATribeOnceAndLearnWhereItLives)
{
    GameDriver game({.Neighbours = true});
    game.AnswerAll();
    SocietyContext& tribe = *SocietyController::FindSocieties(&SocietyContext::IsOnCityMap).at(0);
    CellContext& home = *tribe.GetSocietyOriginCell();
    // The tribe is given hidden land around its home, and that land is explored at once. Several
    // cells may thus report the same tribe, yet one dialog and one entry in the list must result,
    // and the home itself must be uncovered too.
    for (CellContext* cell : game.Game().GetNeighbours(home))
        if (!cell->IsExplored() && !cell->HasSociety()) {
            SocietyController::Instance().AddCellToSociety(*cell, tribe);
            cell->Explore();
        }
    game.Settle();

    EXPECT_TRUE(game.Dialog()->Message().starts_with("Our scouts followed"));
    EXPECT_TRUE(home.IsExplored());
    game.CloseDialog();
    EXPECT_EQ(game.ShownDialog(), "");
    EXPECT_EQ(game.Game().SocietyFirstContacted(), std::vector{tribe.SocietyId()});
    EXPECT_FALSE(game.Events().IsEventInQueue("SocietyFirstContactByPlayer"));
}
