/*
 * Plays the early quests on prepared maps, from winning over families and chiefdoms to the
 * founding of the kingdom. A test starts an event by its id, lets it react through Settle, Wait or
 * the quest's own methods, and reads the outcome from dialogs, stocks, income and the list of
 * ended events. The chiefdom tests mostly start with the knowledge explored, because the quest's
 * options are locked without it. Leftover dialogs are dismissed before a quest is opened again,
 * and quest pointers are fetched anew after a reload.
 */
#include "events/story/quests/new_chiefdom.h"
#include "events/story/quests/new_kingdom.h"
#include "events/story/quests/quest_assimilation.h"
#include "events/story/story_game.h"
#include "scenes.h"
#include "societies/diplomacy/society_effects.h"
#include "world/task_names.h"

EVENT_SCENE("NewKingdom")
{
    event.Set("ByCheat", true);
}

EVENT_SCENE("NewSettlers")
{
    // The settlers show no dialog until this quest runs, so the scene has to start it first.
    game.Run("QuestAssimilation");
}

namespace {

class Chiefdom : public StoryGame {
public:
    explicit Chiefdom(const GameStart& start = {}) : StoryGame(start)
    {
        FindIn(Game().Techs, "tech_chiefdoms")->SetExplored();
        Settle();
        Dismiss();
    }
    // Fetched on each call, so that a test which saves and loads does not go on with the quest
    // from before.
    std::shared_ptr<Events::QuestNewChiefdom> Quest() { return Game().GetEvent<Events::QuestNewChiefdom>(); }
};

}

TEST(QuestAssimilation, MilestonesComeInOrderAndSettlersNeverOvershoot)
{
    StoryGame game({.Choices = {"start_land_hell"}});
    game.Found("MH15");
    game.Run("NewSettlers");
    EXPECT_FALSE(game.Dialog()) << "they wait for the quest";
    game.Run("QuestAssimilation");
    EXPECT_TRUE(game.SkipTo("event_new_settlers_header"));
    const auto quest = Events::QuestAssimilation::Running();
    const int target = quest->GetTargetAmoun();
    EXPECT_TRUE(target >= 320 && target <= 420 && target % 10 == 0) << target;

    // The loss must not stay as a debt: if the count could fall below zero, the seven tenths added
    // next would not reach the milestones.
    quest->Assimilate(-1000);
    quest->Assimilate(target * 7 / 10);
    game.Wait(1);
    // One jump passes three milestones at once. SkipTo closes dialogs going forward and cannot go
    // back, so a title that came out of order would be missed here.
    for (const char* title : {"quest_assimilation_progress_1_title", "quest_assimilation_progress_2_title",
                              "quest_assimilation_progress_3_title"})
        EXPECT_TRUE(game.SkipTo(title)) << title;
    // The icon counts the families still missing. With a target of 320, 224 are won and 96
    // missing, and the turn just played brings that to 95.
    EXPECT_EQ(game.IconOf("QuestAssimilation")->TurnsLeft(), target * 3 / 10 - 1);
    EXPECT_EQ(game.IncomeFrom("QuestAssimilation", "authority"), 0.5f);

    // Leaves 10 missing, and the turn takes one more. The settlers are then cut to the 9 that
    // still fit, which ends the quest exactly at its target.
    quest->Assimilate(quest->Missing() - 10);
    game.Wait(1);
    game.Dismiss();
    EXPECT_EQ(game.IncomeFrom("QuestAssimilation", "authority"), 1);
    game.Run("NewSettlers");
    EXPECT_TRUE(game.Reads("+9<"));
    game.Dismiss();
    EXPECT_TRUE(game.Game().WasEventEnded("QuestAssimilation"));
    EXPECT_TRUE(game.Achieved("QUEST_2"));

    game.Run("NewSettlers");
    EXPECT_FALSE(game.Dialog());
    EXPECT_FALSE(game.Events().IsEventInQueue("NewSettlers"));
}

TEST(QuestAssimilation, GiftsWinFamilies)
{
    StoryGame game;
    game.Found("MH15");
    game.Run("QuestAssimilation");
    game.Dismiss();
    // The gift is an order given to a worker in the cell, so one has to stand there before Press.
    game.Cell("MH15").AddWorker();
    ASSERT_TRUE(game.Press(game.Cell("MH15"), TaskNames::CreateSociety, SocietyAbilities::ImproveRelation));
    const auto quest = Events::QuestAssimilation::Running();
    EXPECT_EQ(quest->GetAssimilationProgress(), 21);
    const int before = quest->AssimilatedAmount;
    game.Wait(1);
    EXPECT_EQ(quest->AssimilatedAmount, before + 21);
}

TEST(QuestNewChiefdom, NothingCanBeDoneWithoutTheKnowledge)
{
    StoryGame game;
    game.Run("QuestNewChiefdom");
    for (const char* option : {"Annexy", "Integrate", "Horus"})
        EXPECT_TRUE(game.Button(option).IsLocked()) << option;
    EXPECT_FALSE(game.Button("ShowHelp").IsLocked());
}

TEST(QuestNewChiefdom, TheGodsCutPriceAndArmy)
{
    Chiefdom game;
    game.Run("QuestNewChiefdom")->Set("_luxuryCost", 15);
    // The prices fit a cut of one third, with the third rounded down: 10 loses 3, 7 loses 2, 5
    // loses 1. A third of 2 rounds to nothing, so the price stays at 2.
    for (const int price : {10, 7, 5, 4, 3, 2, 2}) {
        game.Answer("Horus");
        EXPECT_EQ(game.Quest()->Get<int>("_luxuryCost"), price);
    }
    SocietyContext& target = *game.Quest()->GetCurrentSociety();
    target.SetArmy(50);
    game.Quest()->Seth();
    EXPECT_EQ(target.Army(), 30);
    // Set back to 50, so that the second cut is measured from the same army and not from the 30
    // left by the first.
    target.SetArmy(50);
    game.Quest()->Ptah();
    EXPECT_EQ(target.Army(), 40);
}

TEST(QuestNewChiefdom, ASandstormWeakensThePeopleAtHandOnceATurn)
{
    Chiefdom game({.Choices = {"start_spirits_evil"}});
    game.Run("QuestNewChiefdom");
    game.Dismiss();
    game.Game().RunEvent("CultActionCallSandstorm")->Set("Bonus", 50);
    game.Settle();
    game.Dismiss();
    game.Quest()->GetCurrentSociety()->SetArmy(80);
    // A bonus of 50 halves the army of 80. Opening the quest a second time in the same turn must
    // leave 40 and not halve it again to 20.
    for (int look = 0; look < 2; ++look) {
        game.Open("QuestNewChiefdom");
        game.Dismiss();
        EXPECT_EQ(game.Quest()->GetCurrentSociety()->Army(), 40);
    }
}

TEST(QuestNewChiefdom, ALostBattleKeepsThePeopleAndWonOnesTakeInAll)
{
    Chiefdom game;
    game.Found("MH15");
    game.SetStock("army", 1);
    game.Run("QuestNewChiefdom");
    game.Quest()->GetCurrentSociety()->SetArmy(500);
    // Kept as a copied string, because the quest and its society are looked up again after the
    // reload.
    const std::string first = game.Quest()->GetCurrentSociety()->SocietyId();
    const auto fight = [&] {
        game.Answer("Annexy");
        game.Answer(LM("ui_combat_action_start_fight_text"));
        game.Fight();
        // Clicks through what follows a battle until the quest page is back or no dialog is left.
        // A frame runs before each page is handled, and a page that cannot be closed is answered
        // with its first button. Ten pages are the limit, so a dialog that keeps returning cannot
        // hang the test.
        for (int page = 0; page < 10 && game.Dialog() && game.ShownDialog() != LM("quest_new_chiefdom_title"); ++page) {
            GameSession::RunFrame(1);
            game.Dialog()->LockCloseButton ? game.Answer(game.Dialog()->Buttons[0].Text()) : game.CloseDialog();
        }
    };
    fight();
    game.Dismiss();
    game.SaveAndLoad();
    EXPECT_EQ(game.Quest()->GetCurrentSociety()->SocietyId(), first);

    int battles = 0;
    // The limit of ten keeps a quest that never ends from looping forever. Four wins are expected,
    // and the people that won the first battle is among the four.
    for (; battles < 10 && game.Runs("QuestNewChiefdom"); ++battles) {
        game.Dismiss();
        game.SetStock("army", 5000);
        game.Open("QuestNewChiefdom");
        fight();
    }
    game.Dismiss();
    EXPECT_EQ(battles, 4);
    EXPECT_FALSE(game.Cell("MH15").HasSociety());
    EXPECT_FALSE(game.Achieved("QUEST_4_1"));
    EXPECT_TRUE(game.Achieved("QUEST_4_2"));
}

TEST(QuestNewChiefdom, APeopleThatRisesLaterIsOneMoreToTakeIn)
{
    Chiefdom game;
    game.Found("MH15");
    game.Run("QuestNewChiefdom");
    game.Dismiss();
    // Settles before opening, so that the count has caught up with peoples founded or removed
    // since the last look.
    const auto tells = [&](int takenIn, int ofAll) {
        game.Settle();
        game.Open("QuestNewChiefdom");
        const bool isTold = game.Reads(std::to_string(takenIn) + " of " + std::to_string(ofAll));
        game.Dismiss();
        return isTold;
    };
    EXPECT_TRUE(tells(0, 4));
    game.Found("MG12");
    EXPECT_TRUE(tells(0, 5));
    // A people that is gone counts as taken in, while the total stays at 5.
    game.Service().RemoveSociety(game.Cell("MH15"));
    EXPECT_TRUE(tells(1, 5));
}

TEST(QuestNewChiefdom, TheTimeOfKingsSweepsUpTheRest)
{
    Chiefdom game({.Choices = {"company_no_trials"}});
    game.Found("MH15");
    game.SetTurn(123);
    game.Run("QuestNewChiefdom");
    game.Dismiss();
    const float luxury = game.Stock("luxury");
    game.SetTurn(124);
    game.Settle();
    EXPECT_TRUE(game.SkipTo("quest_new_capital_prepare_title"));
    game.Dismiss();
    EXPECT_FALSE(game.Cell("MH15").HasSociety());
    // Nothing is paid for the peoples swept up by the change of turn.
    EXPECT_EQ(game.Stock("luxury"), luxury);
    EXPECT_EQ(game.IncomeFrom("QuestNewChiefdom", "food"), 3);
    EXPECT_TRUE(game.Globals().is_hierakonpolis_united);
    EXPECT_TRUE(game.Game().WasEventEnded("NewKingdom")) << "without trials it does not wait for Narmer";
}

TEST(NewKingdom, ComesEarlierAndRicherTheBetterTheStoryWent)
{
    struct Case {
        bool Chiefdom, Won, Conquered;
        int Turn, Gift;
    };
    // The gift also serves as the name of the case, as no two rows share one. The full success
    // comes on turn 119, the others on turn 123.
    for (const Case& story : {Case{true, true, true, 119, 100}, Case{true, true, false, 123, 60},
                              Case{false, true, true, 123, 30}, Case{true, false, false, 123, 0}}) {
        SCOPED_TRACE(story.Gift);
        StoryGame game;
        SocietyContext& narmer = game.Found("ED09", 50, "upper_varnu");
        if (story.Chiefdom)
            game.Game().AddToWasEnded("QuestNewChiefdom");
        const auto kingdom = game.Game().GetEvent<Events::NewKingdom>();
        kingdom->VarnuUnionTrialEnded = story.Won;
        kingdom->VarnuConquered = story.Conquered;
        // One turn early, to show that the kingdom has not come yet and that the date is exact.
        game.SetTurn(story.Turn - 1);
        game.Run("NewKingdom");
        game.Dismiss();
        EXPECT_FALSE(game.Globals().NewKingdom_DisableWarActions);

        game.SetTurn(story.Turn);
        const float culture = game.Stock("culture");
        // Checks the events without ending the turn, so that the culture stock moves by the gift
        // and not by a turn's income as well.
        game.Events().CheckEvents();
        EXPECT_TRUE(game.Globals().NewKingdom_DisableWarActions);
        EXPECT_EQ(game.Stock("culture"), culture + story.Gift);
        EXPECT_EQ(game.IncomeFrom("NewKingdom", "culture"), 2);
        EXPECT_EQ(narmer.IsControlled(), story.Gift == 100);
    }
}

TEST(UniteHierakonpolis, PassesOverWhatNarmerHolds)
{
    StoryGame game;
    // Both peoples have the same goodwill and differ by cult, which is what decides who is passed
    // over.
    SocietyContext& narmer = game.Found("ED01", 50, "upper_varnu");
    SocietyContext& neighbour = game.Found("ED02", 50, "lion");
    game.Run("UniteHierakonpolis");
    EXPECT_TRUE(narmer.IsIndependent());
    EXPECT_TRUE(neighbour.IsControlled());
}

TEST(NewKingdomCompletedCheat, FoundsTheCapital)
{
    GameDriver game({.Neighbours = true});
    game.Grow();
    game.Run("NewKingdomCompletedCheat");
    game.AnswerAll();
    EXPECT_TRUE(game.Game().WasEventEnded("NewKingdom"));
    EXPECT_TRUE(game.Game().WasEventEnded("MenesProjects"));
    EXPECT_TRUE(game.Cell("MH04").GetWonderTask());
}
