/*
 * Takes the royal crisis through its sacrifices, prayers and reforms to a medal or a failure, and
 * checks the countdown that leads to it. Two tests reach beyond this one trial: one restarts two
 * trials and compares their saved form, the other shows how an unfinished early quest makes a
 * trial be skipped. Most steps go through the dialog, but chances, protection and the turns left
 * are set directly wherever luck or waiting would blur the result.
 */
#include "events/story/story_game.h"

namespace {

class RoyalCrisisMedal : public testing::TestWithParam<MedalCase> {};

}

TEST_P(RoyalCrisisMedal, SacrificesSaveTheThroneAcrossALoad)
{
    StoryGame game({.Choices = {"start_land_hell"}});
    game.Run("RoyalCrisisTrial");
    game.OpenWith("RoyalCrisisTrial", GetParam().TurnsLeft);
    // Each sacrifice brings 0.3 less than the one before, starting at 6. Five of them add 27 to
    // the initial 30.
    for (int sacrifice = 0; sacrifice < 5; ++sacrifice)
        game.Answer("Sacrifice");
    EXPECT_TRUE(game.Reads("57 of 75")) << "30 + 6 + 5.7 + 5.4 + 5.1 + 4.8: " << game.Dialog()->Message();
    game.Dismiss();
    game.SaveAndLoad();

    // The stores are filled again after the load, so the costs below belong to the last four deeds
    // alone: 40 production for the sixth sacrifice and 5, 6 and 7 luxury for the prayers.
    game.FillStores(100);
    game.Open("RoyalCrisisTrial");
    for (const char* deed : {"Sacrifice", "Horus", "Horus", "Horus"})
        game.Answer(deed);
    EXPECT_EQ(game.Stock("production"), 100 - 40);
    EXPECT_EQ(game.Stock("luxury"), 100 - 5 - 6 - 7);
    EXPECT_EQ(game.Globals().trial_finish_4, GetParam().Medal);
    EXPECT_EQ(game.Stock("authority"), 100 + GetParam().Reward);
    EXPECT_TRUE(game.Achieved("TRIAL_4_2"));
    // Only the case with 15 turns left earns this one. Gold alone is not enough, as the case with
    // 9 shows.
    EXPECT_EQ(game.Achieved("TRIAL_4_3"), GetParam().TurnsLeft == 15);

    game.Answer("ShowCompletedInfo");
    game.Answer("ShowSuccess");
    EXPECT_EQ(game.Dialog()->Fresco, "king_praise");
}

// Gold reaches down to 9 turns left and silver from 8 to 6, while 5 give bronze.
INSTANTIATE_TEST_SUITE_P(, RoyalCrisisMedal,
                         testing::Values(MedalCase{15, "gold", 90}, MedalCase{9, "gold", 90},
                                         MedalCase{8, "silver", 60}, MedalCase{6, "silver", 60},
                                         MedalCase{5, "bronze", 30}));

TEST(RoyalCrisisTrial, DroughtAndCalmEndWithTheFailure)
{
    StoryGame game;
    // Without this the preparation would end in a skipped trial, as the SkipTrial test below
    // shows.
    game.FinishEarlyQuests();
    game.Run("RoyalCrisisPrepare");
    EXPECT_TRUE(game.Globals().RandomEventsBlocked);
    game.Wait(4);
    EXPECT_TRUE(game.Runs("RoyalCrisisDrought"));
    game.Wait(1);
    ASSERT_TRUE(game.Runs("RoyalCrisisTrial"));

    // A chance of 100 makes the evil event certain, and the single protection must then absorb it.
    // That is seen by the count falling from 1 to 0.
    game.Game().FindEvent("RoyalCrisisTrial")->Set("_evilEventChance", 100);
    game.Globals().SethProtectAmount = 1;
    game.Wait(1);
    EXPECT_TRUE(game.SkipTo("cult_seth_event_protect_activated_title"));
    EXPECT_EQ(game.Globals().SethProtectAmount, 0);

    // No turns are left, so the trial is lost once its dialog is closed. The block on random
    // events and the drought have to end with it.
    game.OpenWith("RoyalCrisisTrial", 0);
    game.Dismiss();
    EXPECT_EQ(game.Globals().trial_finish_4, "fail");
    EXPECT_EQ(game.IncomeFrom("RoyalCrisisTrial", "authority"), -0.5f);
    EXPECT_FALSE(game.Globals().RandomEventsBlocked);
    EXPECT_FALSE(game.Runs("RoyalCrisisDrought"));
}

TEST(RoyalCrisisTrial, PtahCheapensBothDeedsAndFailureHalvesTheStores)
{
    StoryGame game({.Choices = {"start_spirits_neutral"}});
    const auto trial = game.Run("RoyalCrisisTrial");
    game.OpenWith("RoyalCrisisTrial", 1);
    for (const char* deed : {"Reform", "Sacrifice", "Sacrifice", "Ptah"})
        game.Answer(deed);
    // Both costs are read after the one answer to Ptah, since a single favour has to lower the two
    // of them.
    EXPECT_EQ(trial->Get<int>("_reformCost"), 6);
    EXPECT_EQ(trial->Get<int>("_sacrificeCost"), 18);

    game.Dismiss();
    game.FillStores(100);
    // The pointer from Run still serves here because this test never loads a game. Settle then
    // lets the trial notice that its time is up.
    trial->Duration = 0;
    game.Settle();
    EXPECT_EQ(game.Stock("food"), 50);
    // Food is halved, but authority is spared and keeps its full 100.
    EXPECT_EQ(game.Stock("authority"), 100);
}

TEST(EarlyTrials, BeginAnewWithoutATraceOfTheLastRun)
{
    const std::pair<const char*, std::vector<const char*>> trials[] = {
        {"RoyalCrisisTrial", {"Reform", "Sacrifice", "Horus"}}, {"VarnuConquerTrial", {"Supply", "Army", "Pray"}}};
    for (const auto& [id, deeds] : trials) {
        StoryGame game({.Choices = {"start_land_hell"}});
        const auto trial = game.Run(id);
        // The saved form taken right after the start is the yardstick. Whatever a deed changes and
        // the save contains must be put back by Begin(), and so must the turns left, which the
        // next line alters.
        const Json first = ToJson(trial);
        game.OpenWith(id, 5);
        for (const char* deed : deeds)
            game.Answer(deed);
        game.Dismiss();
        trial->Begin();
        EXPECT_EQ(ToJson(trial), first);
    }
}

TEST(SkipTrial, AnOpenQuestKeepsTheCrisisAway)
{
    StoryGame game;
    // One early quest counts as finished and assimilation does not, so the skip dialog has to name
    // assimilation as the reason.
    game.Game().AddToWasEnded("QuestNewSociety");
    game.Run("RoyalCrisisPrepare");
    game.Wait(1);
    ASSERT_TRUE(game.SkipTo("trial_skip_title"));
    EXPECT_TRUE(game.Reads(LM("trial_skip_quest_assimilation_name")));
    EXPECT_TRUE(game.Reads(LM("trial_skip_text_result_count")));
    game.Dismiss();
    EXPECT_FALSE(game.Game().WasEventRun("RoyalCrisisTrial"));
    EXPECT_FALSE(game.Game().WasEventRun("GeneralGameoverEnd"));
    EXPECT_FALSE(game.Globals().RandomEventsBlocked);

    // With true as the second argument the skip loses the game. The final event comes only after
    // the player has closed the dialog, hence the check behind CloseDialog().
    game.Game().SkipTrial("trial_first_intermediate_period_title", true);
    game.Settle();
    EXPECT_TRUE(game.Reads(LM("trial_skip_text_result_lose")));
    game.CloseDialog();
    EXPECT_TRUE(game.Game().WasEventRun("GeneralGameoverEnd"));
}
