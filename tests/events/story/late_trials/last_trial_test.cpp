/*
 * Tests the last trial, a struggle over one number: chaos rises every turn, the player's answers
 * push it down or up, and its height at the end decides the medal or the defeat. LastStand opens
 * the trial with full stores and plenty of protection, and lets tests set the chaos directly to
 * isolate a single turn. The later tests turn to the blows that fall from turn 290 on and to the
 * lands they take, first within the trial and then by running those events alone. Where chance
 * decides, they repeat with a bound until the outcome has been seen.
 */
#include "events/story/late_trials/last_trial.h"
#include "events/story/story_game.h"
#include "events/world/economy/consumption.h"
#include "scenes.h"
#include "tasks/land/exploring/expeditions.h"

#include <set>

namespace {

/// The dialog of the trial is open. Unless a test goes to turn 289, no blow of the story falls.
struct LastStand : StoryGame {
    static constexpr auto Id = "FirstIntermediatePeriod";

    // The order matters: turn, stores and protection are in place before the trial starts, and
    // Dismiss() clears whatever the start has shown before the dialog of the trial is opened.
    explicit LastStand(const GameStart& start = {}, int turn = 60) : StoryGame(start)
    {
        SetTurn(turn);
        FillStores(3000);
        Global::AddSethProtects(100); // or the evil events would blur the figures
        Run(Id);
        Dismiss();
        Open(Id);
    }

    // The reference lasts only as long as the game keeps this event, so ask again after a load
    // instead of holding it.
    Events::FirstIntermediatePeriod& Trial() { return *Game().GetEvent<Events::FirstIntermediatePeriod>(); }
    int Chaos() { return Trial().Get<int>("_chaosPower"); }
    void SetChaos(int chaos) { Trial().Set("_chaosPower", Json(chaos)); }
    /// Closes dialogs up to the final scores, and gives their headers.
    std::vector<std::string> ReadOn()
    {
        std::vector<std::string> headers;
        for (; Dialog() && Dialog()->Layout != "scores" && headers.size() < 20; CloseDialog())
            headers.push_back(ShownDialog());
        return headers;
    }
    SocietyContext& Holder(std::string_view cellId) { return *Cell(cellId).SocietyContext(); }
};

struct ChaosCase {
    int Chaos;
    std::string Result;
};
// GoogleTest finds this by the namespace of ChaosCase and uses it to describe a failing case.
void PrintTo(const ChaosCase& end, std::ostream* to)
{
    *to << "chaos " << end.Chaos;
}
class LastTrialResult : public testing::TestWithParam<ChaosCase> {};

}

TEST(LastTrial, IsHeraldedByAChildKingAndAStillness)
{
    StoryGame game({.Choices = {"start_spirits_neutral"}});
    game.SetStock("decentralization", 4);
    game.Run("RiseOfPepi");
    // The child king costs two steps at once, from 4 to 6.
    EXPECT_EQ(game.Stock("decentralization"), 6);
    game.Run("PrepareDrought");
    EXPECT_TRUE(game.Globals().RandomEventsBlocked && game.Game().WasEventRun("Drying"));
    game.Wait(1);
    game.Dismiss();
    // One turn has passed, the notice speaks of 5, and the four turns below end the preparation.
    EXPECT_TRUE(IsOneOf(LM("trial_first_intermediate_period_prepare_notification", 5, "hammer"), game.TakeNotices()));
    game.Wait(4);
    EXPECT_TRUE(game.Game().WasEventEnded("PrepareDrought"));
}

TEST_P(LastTrialResult, GoesByTheChaosAfterTheLastTurn)
{
    const auto [chaos, result] = GetParam();
    LastStand game;
    // The last turn adds 8 of its own before the result is drawn. The case of 49 starts at 41 and
    // stays gold, and the case of 100 starts at 92 and fails.
    game.SetChaos(chaos - 8);
    game.Trial().Duration = 1;
    game.Wait(1);
    const std::size_t pages = game.ReadOn().size();
    const bool isWon = result != "fail";
    EXPECT_EQ(game.Globals().trial_finish_8, result);
    // A victory has three pages before the scores and a defeat has one. ReadOn() has left the
    // scores open, which the next line relies on.
    EXPECT_EQ(pages, isWon ? 3u : 1u);
    ASSERT_TRUE(game.Dialog());
    EXPECT_EQ(game.Globals().ExitType, isWon ? "ShowScoresWin" : "ScoresFinalFail");
    EXPECT_EQ(game.Achieved("TRIAL_8_1") && game.Achieved("TRIAL_8_2") && game.Achieved("WIN_ANY"), isWon);
    EXPECT_FALSE(game.Achieved("TRIAL_8_3"));
}

// Pairs on both sides of each border: gold ends at 49, silver at 74 and bronze at 99.
INSTANTIATE_TEST_SUITE_P(, LastTrialResult,
                         testing::Values(ChaosCase{49, "gold"}, ChaosCase{50, "silver"}, ChaosCase{74, "silver"},
                                         ChaosCase{75, "bronze"}, ChaosCase{99, "bronze"}, ChaosCase{100, "fail"}));

TEST(LastTrial, GivesOneTurnOfWarningEachTimeTheChaosIsFull)
{
    LastStand game({.Choices = {"start_land_hell"}});
    EXPECT_EQ(game.Chaos(), 30);
    game.SetChaos(95);
    // The turn lifts the chaos from 95 to the full measure, which brings a warning and not yet the
    // end.
    game.Wait(1);
    EXPECT_TRUE(game.SkipTo("last_trial_warning_title"));
    game.Dismiss();
    game.Open(game.Id);
    const std::string warning = LM("last_trial_warning_text", 100);
    EXPECT_TRUE(game.Reads(warning)) << "the turns that are left do not count";
    game.Answer("Coax");
    EXPECT_EQ(game.Chaos(), 97);
    EXPECT_FALSE(game.Reads(warning));
    // At 97 there is no room for it: closing buildings adds 3, as the next test counts, and would
    // fill the chaos again.
    EXPECT_TRUE(game.Button("CloseBuilds").IsLocked());
    // The chaos had fallen below 100 in between, so the player gets a new warning. The load that
    // follows must not grant yet another, and the next turn is the end.
    game.Wait(1);
    EXPECT_TRUE(game.SkipTo("last_trial_warning_title"));
    game.Dismiss();
    game.SaveAndLoad();
    game.Wait(1);
    ASSERT_TRUE(game.SkipTo("trial_first_intermediate_period_fail_title"));
    game.Answer("ShowCompletedInfo");
    game.Answer("ShowFailed");
    EXPECT_EQ(game.ReadOn().size(), 1u) << "the scores wait until the pages are closed";
    EXPECT_EQ(game.Globals().ExitType, "ScoresFinalFail");
}

TEST(LastTrial, WhatIsGivenUpAndPtahsFavourEndWithTheMiracle)
{
    LastStand game({.Choices = {"start_land_hell", "start_spirits_neutral"}});
    // Both helpers look everything up on each call, because the objects found before the load are
    // not the ones to ask after it.
    const auto duty = [&] { return game.Game().GetEvent<Events::Consumption>()->MaatConsumption(); };
    const auto upkeep = [&](const char* type) { return game.Resource("food").GetConsBuff(*SourceType::GetByID(type)); };
    duty()->SetConsumption(3);
    for (const char* action : {"CloseCults", "CloseCults", "CloseBuilds", "CloseBuilds", "Ptah", "Ptah", "Reform"})
        game.Answer(action);
    // Four closings add 3 each, two favours of Ptah take off 5 each and the reform 3: 30 + 12 - 10
    // - 3 = 29.
    EXPECT_EQ(game.Chaos(), 30 + 4 * 3 - 2 * 5 - 3);
    EXPECT_EQ(game.Stock("production"), 3000 - 50 - 68);
    EXPECT_TRUE(game.Button("CloseCults").IsLocked());
    game.Dismiss();
    game.SaveAndLoad();
    // The closed cults now yield as much as the duty of 3 set above, and so make up for it.
    EXPECT_EQ(duty()->Production(), 3);
    EXPECT_FLOAT_EQ(upkeep("build_upkeep"), 0.98f);
    EXPECT_FLOAT_EQ(upkeep("tombs_upkeep"), 0.98f);
    EXPECT_FLOAT_EQ(game.Game().WonderBonus(), 1.05f * 1.05f);

    // The miracle costs 2000 authority, and one less keeps it locked.
    game.SetStock("authority", 1999);
    game.Open(game.Id);
    EXPECT_TRUE(game.Button("PerformMiracle").IsLocked());
    game.SetStock("authority", 2000);
    game.Answer("PerformMiracle");
    game.ReadOn();
    EXPECT_EQ(game.Globals().trial_finish_8, "gold");
    EXPECT_TRUE(game.Achieved("TRIAL_8_3") && !game.Achieved("TRIAL_8_2"));
    EXPECT_EQ(duty()->Production(), 0);
    EXPECT_EQ(upkeep("build_upkeep"), 1);
    // The bonus does not come back to exactly 1. The figure equals 1.05 * 1.05 * 0.95 * 0.95 =
    // 0.995, hence the narrow tolerance.
    EXPECT_NEAR(game.Game().WonderBonus(), 0.995f, 0.001f);
}

TEST(LastTrial, SethMakesGoodAShareOfWhatEventsCost)
{
    LastStand game({.Choices = {"start_land_paradise", "start_spirits_evil"}});
    // Three kinds of balance are prepared: food loses, luxury gains, and production has a factor
    // of zero. Only the loss may be made good.
    Global::AbsolutBonusSet(game.Globals(), "food", -50, "events");
    Global::AbsolutBonusSet(game.Globals(), "luxury", 50, "events");
    Global::EventModBonusSet(*game.Events().GetEvent("Calendar"), "food", 0.8f, "events");
    Global::EventModBonusSet(*game.Events().GetEvent("Calendar"), "production", 0, "events");
    const auto yield = [&](const char* id) { return game.Resource(id).GetProductivityForSource("events"); };
    const float loss = yield("food");
    for (int prayer = 0; prayer < 3; ++prayer)
        game.Answer("Seth");
    EXPECT_EQ(game.Chaos(), 0);
    // The third prayer finds the chaos at 0 and is not charged. Only two were paid for, at 20 and
    // 21.
    EXPECT_EQ(game.Stock("luxury"), 3000 - 20 - 21) << "without chaos there is nothing to buy";
    // The two paid prayers give back 4 percent together, so a loss of 40 would shrink to 38.4.
    EXPECT_NEAR(yield("food"), loss * 0.96f, 0.01f);
    EXPECT_EQ(game.IncomeFrom("ReduceNegativeEventEffect", "production"), 0);
    EXPECT_EQ(game.IncomeFrom("ReduceNegativeEventEffect", "luxury"), 0);
}

TEST(LastTrial, HorusSettlesSoldiersAndIbiCalmsTheLand)
{
    LastStand game({.Choices = {"start_land_order", "start_spirits_frendly"}});
    const int people = game.Game().Population();
    // These soldiers suffice for one settler. After that the button is locked, so 299 is not
    // enough for two.
    game.SetStock("army", 299);
    game.Answer("Horus");
    EXPECT_EQ(game.Game().Population(), people + 1);
    EXPECT_TRUE(game.Button("Horus").IsLocked());
    game.Trial().OnIbiPyramidCompleted();
    EXPECT_EQ(game.Chaos(), 20 - 5 - 10);
    EXPECT_FALSE(game.Trial().FindPtahTarget());
}

TEST(LastTrial, BringsEvilEventsAndRobbersWhereSethDoesNotWatch)
{
    LastStand game;
    game.Dismiss();
    game.Trial().Set("_criminalsEventChance", Json(100));
    // Plays one turn of the trial under equal conditions. The chaos is far above the limit, so the
    // mark of the last turn is cleared and the duration renewed each time, or the trial would end
    // after a few steps.
    const auto step = [&] {
        game.SetChaos(150); // an evil event four times of five
        game.Trial().Set("_lastTurn", Json(false));
        game.Trial().Duration = 5;
        game.Trial().Step();
        game.Settle();
        game.Dismiss();
    };
    const auto robbed = [&] { return game.Game().City->CellsWithTask("task_despoile_name").size(); };
    for (int turn = 0; turn < 20 && game.Game().SethProtectAmount() == 100; ++turn) {
        const std::size_t before = robbed();
        step();
        // A turn on which a protection is spent must bring no new robbers: Seth keeps off both
        // evils or neither.
        EXPECT_TRUE(game.Game().SethProtectAmount() == 100 || robbed() == before);
    }
    // The loop stops at the first loss, so exactly one protection may be gone.
    EXPECT_EQ(game.Game().SethProtectAmount(), 99);

    game.Globals().SethProtectAmount = 0;
    const auto hasStruck = [&] {
        return std::ranges::any_of(std::array{"RandomFire", "RandomEarthquake", "RandomEpidemic", "RandomBadOmen",
                                              "RandomSandstorm", "RandomCriminals", "RandomUnrest", "RandomCorruption",
                                              "RandomLocust"},
                                   [&](const char* id) { return game.Game().WasEventRun(id); });
    };
    // None of these events may have run while Seth still watched, or the check after the next loop
    // would prove nothing.
    EXPECT_FALSE(hasStruck());
    for (int turn = 0; turn < 20 && !(hasStruck() && robbed() > 0); ++turn)
        step();
    EXPECT_TRUE(hasStruck() && robbed() > 0);
}

TEST(LastTrial, TearsTheRealmApartTurnByTurn)
{
    LastStand game({.Neighbours = true}, 289);
    for (const char* id : {"ED01", "ED02", "ED03", "ED04", "ED07", "ED09", "ED11", "ED12", "EZ02"})
        game.Holder(id).SetControlType(SocietyControlType::Controlled);
    // The limit is raised first, to make room for the 40 people.
    game.Game().SetPopulationLimit(60);
    game.Game().SetPopulation(40);

    std::vector<int> growth;
    int raids = 0;
    for (int turn = 290; turn <= 297; ++turn) {
        // The chaos goes back to 0 before each turn, so the value read afterwards is the growth of
        // that turn alone and never reaches the point of defeat.
        game.SetChaos(0);
        game.Wait(1);
        game.Dismiss();
        growth.push_back(game.Chaos());
        // Raids are looked for on three given turns, and a true result counts as one.
        raids += (turn == 292 || turn == 294 || turn == 296) && game.Runs("RuinousRaid");
        if (turn == 294)
            game.SaveAndLoad();
    }
    // 8 is the ordinary growth and a blow adds 10. Turns 293 and 296 bring none, and since a raid
    // runs on 296, a raid alone does not count as a blow.
    EXPECT_EQ(growth, (std::vector{18, 18, 18, 8, 18, 18, 8, 18}));
    EXPECT_EQ(raids, 3);
    for (const char* id : {"LostFavor", "NubiaLost", "LastTrialWarning", "LibyaLost"})
        EXPECT_TRUE(game.Game().WasEventEnded(id)) << id;
    // ED07 with ED08 and ED09 with ED10 each share a cult, so they form one kingdom of two cells.
    // ED03 is missing because it must stay ours, as checked at the end.
    const std::pair<const char*, const char*> kingdoms[] = {
        {"ED01", "lower_varnu_1"},  {"ED02", "lower_varnu_2"},  {"ED04", "middle_varnu_3"},
        {"ED05", "middle_varnu_2"}, {"ED06", "middle_varnu_1"}, {"ED07", "upper_varnu_2"},
        {"ED08", "upper_varnu_2"},  {"ED09", "upper_varnu_1"},  {"ED10", "upper_varnu_1"}};
    for (const auto& [cellId, cultId] : kingdoms) {
        EXPECT_EQ(game.Holder(cellId).CultId(), cultId);
        EXPECT_TRUE(game.Holder(cellId).IsIndependent()) << cellId;
    }
    EXPECT_TRUE(game.Holder("ED12").IsIndependent() && game.Holder("EZ02").IsIndependent());
    EXPECT_TRUE(game.Holder("ED03").IsControlled());
}

TEST(LostLands, NeedNoPeopleToLoseAndLeaveOneEnemyInTheMiddle)
{
    StoryGame game;
    // Nobody lives in ED12 yet, and the event must not start by itself. Below it is run after a
    // dependent tribe has been founded there.
    EXPECT_FALSE(GameEventController::CanStart(*game.Game().FindEvent("NubiaLost")));
    game.Found("ED12").SetControlType(SocietyControlType::Dependent);
    for (const char* loss : {"NubiaLost", "UpperVarnuLost", "MiddleVarnuLost", "LowerVarnuLost"})
        game.Run(loss);
    game.Dismiss();
    const auto goodwill = [&](const char* id) { return game.Cell(id).SocietyContext()->PlayerRelationship().Level(); };
    EXPECT_LT(goodwill("ED12"), 50);
    EXPECT_GE(goodwill("ED10"), 70);
    // Chance decides which of the three turns hostile, so they are sorted first. The lowest is the
    // one enemy, and the second at 40 or more rules out another.
    std::array middle{goodwill("ED04"), goodwill("ED05"), goodwill("ED06")};
    std::ranges::sort(middle);
    EXPECT_TRUE(middle[0] < 30 && middle[1] >= 40 && middle[2] < 90);
}

TEST(LostLands, AKingdomThatStaysAFriendKeepsOurWorkersAndTheirWork)
{
    constexpr auto Expedition = StrategicResourcesExpeditionTemplate::TaskName;
    constexpr std::string_view Kingdoms[][2] = {{"ED09", "ED10"}, {"ED07", "ED08"}};
    std::set<bool> enemiesSeen;
    // Tries seeds until the kingdom of ED07 has been seen both as an enemy and as a friend, at
    // most twenty.
    for (unsigned seed = 0; seed < 20 && enemiesSeen.size() < 2; ++seed) {
        StoryGame game({.Seed = seed});
        game.Game().SetPopulationLimit(60);
        game.Game().SetPopulation(40);
        for (const auto& kingdom : Kingdoms)
            for (const std::string_view id : kingdom) {
                game.Found(id).SetControlType(SocietyControlType::Controlled);
                ASSERT_TRUE(game.PlaceWorker(game.Cell(id)));
                StrategicResourcesExpeditionTemplate::PutOn(game.Cell(id));
                // Two turns short of the ten that an expedition takes, so the wait below is enough
                // to finish it.
                game.Cell(id).GetTask(Expedition)->Progress = 8;
            }
        game.Run("UpperVarnuLost");
        game.Dismiss();
        for (const auto& kingdom : Kingdoms) {
            // The first cell speaks for its whole kingdom: the second must share its fate, be it
            // workers sent away or work continued.
            const bool isEnemy = game.Cell(kingdom[0]).SocietyContext()->PlayerRelationship().IsHostile();
            if (kingdom[0] == "ED07")
                enemiesSeen.insert(isEnemy);
            for (const std::string_view id : kingdom) {
                EXPECT_EQ(game.Cell(id).WorkersCount(), isEnemy ? 0 : 1) << id;
                EXPECT_EQ(game.Cell(id).HasTask(Expedition), !isEnemy) << id;
            }
        }
        game.Wait(2);
        // Only a friend's expedition can still finish, so this also demands that at least one of
        // the two kingdoms stays friendly with every seed.
        EXPECT_TRUE(game.Game().WasEventRun(Expedition)) << "nobody came home";
    }
    EXPECT_EQ(enemiesSeen.size(), 2u);
}

// Prepares the cell that each event takes away, as a dependent tribe. The cell must already have a
// society, because its context is used at once.
EVENT_SCENE("NubiaLost", "LibyaLost")
{
    game.Cell(event.ID == "NubiaLost" ? "ED12" : "EZ02")
        .SocietyContext()
        ->SetControlType(SocietyControlType::Dependent);
}
