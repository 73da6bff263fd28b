/*
 * Plays games to their end and checks the scores, the ranks and the dialogs that lead out or back
 * into play. Offered lists the methods of the open dialog's buttons and Sheet reads its scores, so
 * both depend on which dialog the steps before have opened. The buttons are compared in their
 * order.
 */
#include "core/game_controller.h"
#include "events/campaign/ending/ending.h"
#include "events/engine/functions.h"
#include "events/engine/globals.h"
#include "scenes.h"

#include <gtest/gtest.h>

namespace {

using Methods = std::vector<std::string>;

Methods Offered()
{
    Methods methods;
    if (const EventDialog* dialog = GameDriver::Dialog())
        for (const DialogButton& button : dialog->Buttons)
            methods.push_back(button.Method);
    return methods;
}

const ScoresSheet& Sheet()
{
    // The cast to a reference throws when the open dialog carries no scores sheet, and a dialog
    // must be open.
    return dynamic_cast<const ScoresSheet&>(*GameDriver::Dialog()->Extras);
}

}

EVENT_SCENE("GeneralGameoverAllDead")
{
    // The event is for a people that has died out, so the scene empties it first.
    game.Game().SetPopulation(0);
}

TEST(Scores, AddUpTheStartTheMedalsAndTheForgottenAncestors)
{
    GameDriver game({{"start_resettlement_involuntary", "start_land_hell", "start_random_lastjudgment", "mode_ufo"}});
    game.AnswerAll();
    auto& globals = Global::GlobalsEvent();
    // Three golds are worth 3 each; silver, bronze and fail follow with 2, 1 and 0. That makes 12,
    // and the 4 of the start bring the total to 16.
    globals.trial_finish_1 = globals.trial_finish_2 = globals.trial_finish_8 = "gold";
    globals.trial_finish_3 = "silver";
    globals.trial_finish_4 = "bronze";
    globals.trial_finish_5 = "fail";
    game.Game().SetAncestorsOblivionTriggeredCounter(2);
    game.Build(game.FindLand("h_hills"), "temple");
    game.AnswerAll();

    game.Run("LastTrialSuccess");

    // 1 + 3 + 1 + 2 - 3 for the start, 9 + 2 + 1 for the medals
    EXPECT_EQ(Sheet().PrologueScore, "<color=green>+4</color>");
    EXPECT_TRUE(Sheet().Total.ends_with("16/33</color>")) << Sheet().Total;
    EXPECT_EQ(game.Dialog()->Fresco, "final_crafter");
    EXPECT_EQ(Sheet().FrescoBackground, "final_back_3");
    EXPECT_EQ(Sheet().Cards.size(), 5);
    EXPECT_NE(Sheet().ExtraCard.IconId, "");
    EXPECT_EQ(game.Achievements,
              (Methods{"WIN_ANY", "FINAL_WORKERS_LIMIT", "FINAL_GOD_NOUSE", "FINAL_GOD_ABJURER", "FINAL_NULL", "WIN_1",
                       "WIN_2", "WIN_3", "WIN_HORUS", "FINAL_BATTLE_ROYAL", "FINAL_ANIMAL_LOVER"}));
}

TEST(Scores, RanksBeginAtTheirBounds)
{
    // The pairs stand on both sides of a bound, 6 and 7 for instance, and a total as low as -6 or
    // as high as 37 still gets the first or the last rank.
    for (const auto& [total, rank] :
         {std::pair{-6, 1}, {6, 1}, {7, 2}, {27, 7}, {28, 8}, {29, 8}, {30, 9}, {31, 10}, {37, 10}})
        EXPECT_EQ(Events::Ending::RankOf(total), rank) << total;
}

TEST(GameOver, ComesWhenTheLastOneHasStarved)
{
    GameDriver game;
    game.AnswerAll();
    // The limit ends the loop should the people refuse to starve, and the assertion after it then
    // fails.
    for (int turn = 0; turn < 20 && game.Game().Population() > 0; ++turn) {
        game.AnswerAll();
        // Stock and bonus are set anew on each turn, so that no food is left over from the turn
        // before.
        game.SetStock("food", 0);
        Global::AbsolutBonusSet(Global::GlobalsEvent(), "food", -50, "events");
        game.Settle();
        game.AnswerAll();
        game.EndTurn();
    }
    ASSERT_EQ(game.ShownDialog(), "Nobody is left");
    game.CloseDialog();
    EXPECT_EQ(Offered(), (Methods{"Exam", "EndGame", "Observe"}));
    game.CloseDialog();
    game.Answer("Exam");
    EXPECT_EQ(Offered(), (Methods{"Exam", "EndGame", "Observe"})) << "neither the cross nor the quiz leads out";
    game.Answer("EndGame");
    EXPECT_EQ(Offered(), (Methods{"Observe", "Restart", "Exit", "Exam"}));
    game.Answer("Observe");
    game.SaveAndLoad();
    EXPECT_FALSE(game.CanEndTurn());
}

TEST(GameOver, WhoLeavesSeesTheScoresIfTheGameHasAny)
{
    for (const std::string campaign : {"company_full", "company_no_trials", "company_sandbox"}) {
        GameDriver game({{campaign}});
        game.AnswerAll();
        game.Game().GetEvent<Events::Functions>()->ShowScoresExit();
        game.Settle();
        // Of these campaigns only the full one goes straight to the exam and the exit; the others
        // first let the player turn back.
        if (campaign == "company_full") {
            EXPECT_EQ(Offered(), (Methods{"Exam", "Exit"}));
            game.CloseDialog();
        } else {
            EXPECT_EQ(Offered(), (Methods{"Continue", "Restart", "Exit", "Exam"}));
            EXPECT_EQ(game.ShownDialog(), "You leave your people");
            game.Answer("Exam");
            EXPECT_TRUE(game.Dialog()->Message().ends_with("If you leave it now, it is lost."));
            // With a turn saved, the same question names that turn instead of warning of the loss.
            GameController::Instance().SavedTurn = 7;
            game.Answer("Continue");
            game.Game().GetEvent<Events::Functions>()->ShowScoresRestart();
            game.Settle();
            EXPECT_TRUE(game.Dialog()->Message().ends_with("on turn 7."));
            game.Answer("Continue");
            EXPECT_FALSE(Events::Ending::IsOver());
            game.Run("GeneralGameoverEnd"); // a neighbour may end it too
            EXPECT_EQ(game.ShownDialog(), "The end of the story");
            game.Answer("Continue");
        }
        // Each way through the dialogs has to lead back into a playable game.
        EXPECT_TRUE(game.CanEndTurn()) << campaign;
    }
}

TEST(GameOver, WhoClosesTheOfferToPlayOnPlaysOn)
{
    for (const char* end : {"LastTrialFail", "LastTrialSuccess"}) {
        GameDriver game;
        game.AnswerAll();
        // Set by hand first, so that finding it false later proves that playing on lifts it.
        Global::GlobalsEvent().RandomEventsBlocked = true;
        game.Run(end);
        game.Answer("AfterPlay");
        // Closing takes the place of the answer AfterPlay2, which the next test gives.
        game.CloseDialog();
        EXPECT_FALSE(game.Dialog());
        EXPECT_TRUE(Global::GlobalsEvent().EndlessModeEnabled) << end;
        EXPECT_FALSE(Global::GlobalsEvent().RandomEventsBlocked) << "no drought, storm or flood would come again";
        game.Turns(1);
    }
}

TEST(GameOver, APlayerMayGoOnWithoutEndAndWithoutScores)
{
    GameDriver game;
    game.AnswerAll();
    Global::GlobalsEvent().RandomEventsBlocked = true;
    game.Run("LastTrialFail");
    game.Answer("AfterPlay");
    game.Answer("AfterPlay2");
    EXPECT_TRUE(Global::GlobalsEvent().EndlessModeEnabled);
    EXPECT_FALSE(Global::GlobalsEvent().RandomEventsBlocked);
    game.Turns(1);

    game.Game().SetPopulation(0);
    game.Settle();
    game.CloseDialog();
    // The player has chosen to go on without scores, so the second end closes the story without
    // them.
    EXPECT_EQ(game.ShownDialog(), "The end of the story");
}
