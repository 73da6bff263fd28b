/*
 * Plays the culture union trial from its countdown to a medal, a failure or an instant win, and
 * checks what each ending pays or costs. Doubted lays the common ground: two tribes and a running
 * assimilation quest, whose counters are compared before and after. A test starts the trial
 * directly, or through PrepareCultureUnion where the countdown matters, and then answers its
 * dialog, lets turns pass or changes the tribe behind its back. The medal tests also save and load
 * halfway, so prices and progress have to survive that.
 */
#include "events/story/early_trials/culture_union.h"
#include "events/story/quests/quest_assimilation.h"
#include "events/story/story_game.h"
#include "societies/troubles/cell_states.h"

namespace {

/// Two tribes, of which the larger doubts us.
class Doubted : public StoryGame {
public:
    // MH15 has to hold the larger tribe, 4 people against 2: the trial picks its own target, and
    // Doubters() simply names that cell.
    explicit Doubted(const GameStart& start = {}) : StoryGame(start)
    {
        Found("MH15", 60).SetPopulation(4);
        Found(FreeHill(), 60).SetPopulation(2);
        Run("QuestAssimilation");
        Dismiss();
    }
    SocietyContext& Doubters() { return *Cell("MH15").SocietyContext(); }
    std::shared_ptr<Events::CultureUnion> Trial() { return Game().GetEvent<Events::CultureUnion>(); }
    // Needs the dialog of the trial to be open. A round is two answers, so the ten that win the
    // trial take five rounds.
    void Dispute(int rounds)
    {
        for (int round = 0; round < rounds; ++round) {
            Answer("Argue");
            Answer("Bribe");
        }
    }
};

class CultureUnionMedal : public testing::TestWithParam<MedalCase> {};

}

TEST_P(CultureUnionMedal, IsWonByTalkAndGiftsAcrossALoad)
{
    Doubted game;
    game.Run("CultureUnion");
    EXPECT_EQ(game.Doubters().PlayerRelationship().Level(), 10);
    EXPECT_TRUE(game.Cell("MH15").HasTask(RuleWanderTask::TaskName));
    game.FillStores(100);
    game.OpenWith("CultureUnion", GetParam().TurnsLeft);
    EXPECT_TRUE(game.Reads(GetParam().Medal)) << "the medal in reach";
    game.Dispute(2);
    // Two rounds are four answers, and 10 - 4 = 6 are still to come.
    EXPECT_TRUE(game.Reads("6</color> of 10"));
    game.Dismiss();
    game.SaveAndLoad();

    // Read after the load and before the last three rounds, so the reward is the only change of
    // culture that the check below allows: arguing must not cost any.
    const float culture = game.Stock("culture");
    const int missing = Events::QuestAssimilation::Running()->Missing();
    game.Open("CultureUnion");
    game.Dispute(3);
    // Five gifts, two before the load and three after it, each one food dearer than the last: 40
    // in all. The price therefore has to be saved with the game.
    EXPECT_EQ(game.Stock("food"), 100 - (6 + 7 + 8 + 9 + 10));
    EXPECT_EQ(game.Globals().trial_finish_1, GetParam().Medal);
    EXPECT_EQ(game.Stock("culture"), culture + GetParam().Reward);
    EXPECT_EQ(game.Doubters().PlayerRelationship().Level(), 60);
    // A win takes a fiftieth off what is missing, in whole numbers: 120 would become 118, and
    // anything below 50 would stay as it is.
    EXPECT_EQ(Events::QuestAssimilation::Running()->Missing(), missing - missing / 50);
    EXPECT_FALSE(game.Cell("MH15").HasTask(RuleWanderTask::TaskName));
    EXPECT_TRUE(game.Achieved("TRIAL_1_1"));
    EXPECT_FALSE(game.Achieved("TRIAL_1_2"));
    EXPECT_EQ(game.ShownDialog(), LM("event_culture_union_win_" + GetParam().Medal + "_title"));
}

// The cases sit on the edges of the medals: 5 turns left still give gold, 4 and 2 silver, and 1
// bronze.
INSTANTIATE_TEST_SUITE_P(, CultureUnionMedal,
                         testing::Values(MedalCase{5, "gold", 90}, MedalCase{4, "silver", 60},
                                         MedalCase{2, "silver", 60}, MedalCase{1, "bronze", 30}));

TEST(CultureUnion, WhoeverIgnoresItIsRemindedAttackedAndLoses)
{
    Doubted game;
    game.Run("PrepareCultureUnion");
    game.Wait(4);
    // The countdown takes five turns, so the fourth must not start the trial yet.
    EXPECT_FALSE(game.Runs("CultureUnion"));
    game.Wait(1);
    ASSERT_TRUE(game.Runs("CultureUnion"));
    EXPECT_EQ(game.Trial()->GetTargetSociety(), &game.Doubters());
    const int settled = Events::QuestAssimilation::Running()->AssimilatedAmount;

    game.Wait(2);
    EXPECT_TRUE(game.SkipTo("event_culture_union_horus_title")) << "there can be no more doubts, so the god helps";
    game.Wait(1);
    EXPECT_TRUE(game.SkipTo("event_culture_union_hurry_title"));
    game.Dismiss();
    game.SaveAndLoad();
    // With the three turns above this makes nine without an answer, and the result is still open.
    // The tenth, below, brings the failure.
    game.Wait(6);
    EXPECT_EQ(game.Trial()->ExileCount, 2);
    EXPECT_EQ(game.Trial()->Get<int>("ArgueCost"), 4);
    EXPECT_EQ(Events::QuestAssimilation::Running()->AssimilatedAmount, settled);
    EXPECT_EQ(game.Globals().trial_finish_1, "");

    game.Wait(1);
    game.Dismiss();
    game.Settle();
    EXPECT_EQ(game.Globals().trial_finish_1, "fail");
    EXPECT_EQ(game.IncomeFrom("CultureUnion", "culture"), -1);
}

TEST(CultureUnion, IsBegunByPeopleWhomWeHaveMet)
{
    Doubted game;
    game.Run("PrepareCultureUnion");
    game.Wait(3); // they have settled beside us by now, and that made them known
    game.Cell("MH15").SetIsExplored(false);
    // Both traces of the acquaintance are wiped, the explored cell and the list of contacts. The
    // fourth turn has to restore the contact, one turn before the trial begins.
    game.Game().SocietyFirstContacted().clear();
    game.Wait(1);
    EXPECT_FALSE(game.Runs("CultureUnion"));
    EXPECT_TRUE(IsOneOf(game.Doubters().SocietyId(), game.Game().SocietyFirstContacted()));
}

TEST(CultureUnion, KeepsTheFamiliesAwayAndSaysSo)
{
    Doubted game;
    const auto questSays = [&](const std::string& words) {
        game.Open("QuestAssimilation");
        const bool isSaid = game.Reads(words);
        game.Dismiss();
        return isSaid;
    };
    const std::string reason = LM("quest_assimilation_doubted");
    // Asked before the trial as well, or words that the quest shows at all times would pass the
    // check below.
    EXPECT_FALSE(questSays(reason));
    game.Run("CultureUnion");
    game.Dismiss();
    EXPECT_TRUE(questSays(": 0" + reason));
    game.Open("CultureUnion");
    EXPECT_TRUE(game.Reads("trade")) << "gifts are not all that wins none";
}

TEST(CultureUnion, ATribeThatPaysTributeDoubtsNoMore)
{
    Doubted game;
    game.Run("CultureUnion");
    game.Dismiss();
    // The control type changes outside the dialog, with no argument or gift. That earns TRIAL_1_2,
    // while the win by answers earns TRIAL_1_1.
    game.Doubters().SetControlType(SocietyControlType::Dependent);
    game.Settle();
    EXPECT_EQ(game.Globals().trial_finish_1, "gold");
    EXPECT_TRUE(game.Achieved("TRIAL_1_2"));
    EXPECT_FALSE(game.Achieved("TRIAL_1_1"));
}

TEST(CultureUnion, WithoutNeighboursItIsWonAtOnceAndPaidOnce)
{
    StoryGame game;
    const float culture = game.Stock("culture");
    game.Run("PrepareCultureUnion");
    // The whole list of closed dialogs is compared, so a second announcement of the win would fail
    // here, as a second payment would below.
    EXPECT_EQ(game.Dismiss(), std::vector{LM("event_culture_union_win_gold_title")});
    EXPECT_EQ(game.Stock("culture"), culture + 90);
    EXPECT_FALSE(game.Achieved("TRIAL_1_2"));
}
