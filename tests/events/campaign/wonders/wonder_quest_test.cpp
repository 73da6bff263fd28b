/*
 * Plays orders of wonders through and checks what they leave on the map, in the stores, in the
 * notices and after a load. Two scenes at the top prepare the realm for events that need something
 * before they begin. The usual path of a test is to commission an order, begin a tomb on a cell,
 * finish the work and answer the dialogs, since the next tomb or the result follows from those
 * answers. Where an order or a dynasty has to run out at a given moment, its remaining duration is
 * set by hand.
 */
#include "events/campaign/wonders/menes_projects.h"
#include "events/engine/globals.h"
#include "scenes.h"
#include "wonder_scenes.h"

#include <gtest/gtest.h>

// An order of tombs can be kept in the queue by the one before it, so the earlier orders that are
// still active are ended first.
EVENT_SCENE("ThirdDynastyPyramid", "ForthDynastyPyramids")
{
    for (const auto* before : {"SecondDynastyPyramids", "ThirdDynastyPyramid"})
        if (game.Events().IsEventActive(before))
            game.Events().EndEvent(before);
    // An order is not begun in the last turn of its dynasty, so the dynasty gets enough turns to
    // hold one.
    game.Events().GetEvent("ThirdDynasty")->Duration = 19;
}

EVENT_SCENE("SandboxOnWonderCompleted")
{
    // The copied pointer shares the record with the list, so the fields set below reach the entry
    // that the event reads.
    const auto done = Global::GlobalsEvent().Sandbox_CompletedWonders.emplace_back(std::make_shared<CompletedWonder>());
    done->WonderModelId = ToJson(game.Game().GetUserWonder("Tomb_Aha")->ModelID()).as_string();
    done->CellId = "MS02";
}

// Eight tombs rise on one cell. The first is begun by the player, the others follow by themselves,
// and the loads fall before the first tomb, during it, after its choice and before the last one.
TEST(WonderQuest, GoesFromTombToTombOverALoadAtEachStage)
{
    WonderGame game;
    game.SetTurn(100);
    EXPECT_EQ(game.Commission("FirstDynastyPyramids")->Duration, 69);
    game.SaveAndLoad();
    ASSERT_TRUE(game.BeginTomb("MS02"));
    game.SaveAndLoad();
    // A tomb that is merely begun does not count as completed, and a load must not change that.
    EXPECT_FALSE(game.Quest("FirstDynastyPyramids")->FindCompletedWonder("Tomb_Aha"));

    // Taken before the tomb is finished, so that the difference of 2 below covers the completion
    // and the answers to it.
    const int room = game.Game().PopulationLimit();
    game.Finish("MS02");
    // The close button is locked because the choice cannot be put off; the next line has to answer
    // it.
    ASSERT_TRUE(game.Dialog() && game.Dialog()->LockCloseButton);
    game.Answer("Abidos");
    game.AnswerAll();
    EXPECT_EQ(game.Game().PopulationLimit(), room + 2);
    EXPECT_TRUE(GetIn(game.Game().GalleryConcepts, "Tomb_Aha").Unlocked());
    game.SaveAndLoad();
    // The text of the completed tomb can still be opened from its event after a load.
    EXPECT_EQ(game.Open("AhaTombCompleted"), LM("wonder_completed_text_Tomb_Aha", 1));
    game.AnswerAll();

    // Six rounds, for the second tomb to the seventh: the first is done above, and the eighth is
    // finished after a last load.
    for (int tomb = 2; tomb < 8; ++tomb) { // each begins by itself, and none asks again
        ASSERT_TRUE(game.Work("MS02"));
        game.Finish("MS02");
        ASSERT_FALSE(game.Dialog());
    }
    game.SaveAndLoad();
    game.Finish("MS02");
    ASSERT_TRUE(game.Dialog());
    // Eight tombs bring 80 in all, so 10 for each.
    EXPECT_EQ(game.Dialog()->Message(), LM("wonder_quest_success_text", 8, 80, "maat"));
    game.AnswerAll();
    EXPECT_FALSE(game.HasSite("MS02") || Events::WonderQuest::InProgress());
    EXPECT_TRUE(game.Quest("FirstDynastyPyramids")->FindCompletedWonder("Tomb_Qaa"));
}

TEST(WonderQuest, TellsThePriceOfATombThatBeginsByItself)
{
    WonderGame game;
    game.Commission("FirstDynastyPyramids");
    game.BeginTomb("MS02");
    game.Finish("MS02");
    game.Answer("Abidos");
    game.AnswerAll();
    // Work is looked up after the answers, because the second tomb begins once the first has been
    // dealt with.
    const auto work = game.Work("MS02");
    EXPECT_EQ(std::ranges::count(game.TakeNotices(), LM("wonder_begun_notification", LM("wonder_title_Tomb_Djer"),
                                                        Wonders::CostText(*work))),
              1);

    // The price is a negative amount, so taking it away raises the figure: production of 5 with a
    // price of -3 gives 8 when idle. It has to be worked out before the worker leaves, as that
    // changes Production().
    const float idle = game.Resource("production").Production() - work->Prices["production"];
    // With a price of zero the comparison below would hold even if the worker made no difference.
    ASSERT_LT(work->Prices["production"], 0);
    game.Cell("MS02").RemoveWorker();
    EXPECT_FLOAT_EQ(game.Resource("production").Production(), idle) << "it costs nothing without its builder";
}

TEST(WonderQuest, OutOfTimePaysForWhatStandsAndLeavesTheRestHalfBuilt)
{
    WonderGame game;
    const auto quest = game.Commission("SixthDynastyPyramids");
    // The choice of size is made on the first tomb, and the mark of it must still be there on the
    // next one.
    quest->CurrentWonder()->SizeId = "high";
    quest->CurrentWonder()->WasCustomized = true;
    game.BeginTomb("MS04");
    game.Finish("MS04");
    EXPECT_FALSE(game.Work("MS07")) << "another cell waits for the order";
    // CurrentWonder() is asked again, since by now it gives the tomb that follows the finished
    // one.
    EXPECT_TRUE(quest->CurrentWonder()->WasCustomized);
    game.BeginTomb("MS07");
    game.EndTurn();

    // Read after the turn has ended, so that the income of the turn is not mistaken for the
    // payment of 20.
    const float maat = game.Stock("authority");
    game.Events().EndEvent(*quest);
    game.Settle();
    EXPECT_EQ(game.Stock("authority"), maat + 20);
    game.AnswerAll();
    // The site and the work are gone, and the silent mode must not stay switched on once the order
    // is closed.
    EXPECT_FALSE(game.HasSite("MS07") || game.Work("MS07") || Global::Switches().SilentBuildingMode);
    // The unfinished tomb remains on the cell as a task, with a quarter of the bonus.
    EXPECT_FLOAT_EQ(game.Cell("MS07").GetTask("Tomb_Pepi_1")->BonusModifier, 0.25f);
    EXPECT_EQ(std::ranges::count(game.TakeNotices(), LM("wonder_aborted_notification", LM("wonder_title_Tomb_Pepi_1"))),
              1);
}

TEST(WonderQuest, CountsATombOfTheLastTurnOnceAndAMereSiteNever)
{
    WonderGame game;
    const auto quest = game.Commission("SecondDynastyPyramids");
    game.BeginTomb("MS04");
    // The order now runs out in the same turn in which the tomb is finished, and the tomb must be
    // counted one time, with 10 for it.
    quest->Duration = 1;
    game.Finish("MS04");
    EXPECT_EQ(game.Dialog()->Message(), LM("wonder_quest_success_half_text", 1, 10, "maat", 5));
    game.AnswerAll();
    EXPECT_FALSE(game.HasSite("MS04"));

    // Here no work is begun, so when the single turn is over the order fails and its site is
    // cleared away.
    game.Commission("IbiPyramid")->Duration = 1;
    game.EndTurn();
    EXPECT_EQ(game.ShownDialog(), LM("wonder_quest_failed_title"));
    EXPECT_FALSE(game.HasSite("MS09") || game.Quest("IbiPyramid")->FindCompletedWonder("Tomb_Ibi"));
}

TEST(WonderQuest, TheEnclosureIsBuiltBesideTheDynastysTombs)
{
    WonderGame game({.Choices = {"start_spirits_evil"}});
    const auto tombs = game.Commission("SecondDynastyPyramids");
    game.Commission("KhasekhemwyProject");
    game.Run("ThirdDynastyPyramid");
    // The next dynasty's order does not start beside the tombs of the one before; it waits in the
    // queue.
    EXPECT_TRUE(game.Events().IsEventInQueue("ThirdDynastyPyramid"));
    game.Order("MS05", "ability_build_wonder_wall");
    game.Finish("MS05");
    game.CloseDialog();
    game.Answer("Temple");
    EXPECT_EQ(game.ShownDialog(),
              LM("wonder_khasekhemwy_completed_temple_selected_title", LM("wonder_khasekhemwy_temple_seth")));
    EXPECT_EQ(std::ranges::count(game.Achievements, "BUILD_KHASEKHEMWY"), 1);
    // Finishing the enclosure neither moves the tombs on to their next wonder nor takes their
    // place as the order in progress.
    EXPECT_EQ(tombs->CurrentWonder()->Id, "Tomb_Hotepsekhemwy");
    EXPECT_EQ(Events::WonderQuest::InProgress(), tombs);
}

TEST(WonderQuest, IsNotOrderedWhenTheTombsBeforeItHaveOutlastedTheDynasty)
{
    for (const int turnsLeft : {1, 2}) {
        WonderGame game;
        const auto before = game.Commission("SecondDynastyPyramids");
        const auto dynasty = game.Run("ThirdDynasty");
        game.AnswerAll();
        game.Run("ThirdDynastyPyramid");
        // Set while the order still waits, because the turns left count at the moment the queue
        // lets it go: with 2 it begins, with 1 it does not.
        dynasty->Duration = turnsLeft;
        game.Events().EndEvent(*before);
        game.Settle();
        EXPECT_EQ(game.Events().IsEventActive("ThirdDynastyPyramid"), turnsLeft > 1);
    }
}

TEST(WonderQuest, EveryDynastyBuildsItsWholeOrder)
{
    WonderGame game;
    // Building takes no turns in this mode, so a whole order can be used up without ending one.
    Global::Switches().InstantBuildingModeEnabled = true;
    for (const auto* era : {"ThirdDynasty", "ForthDynasty"})
        game.Events().GetEvent(era)->Duration = 20;
    for (const auto* id : {"SecondDynastyPyramids", "ThirdDynastyPyramid", "ForthDynastyPyramids", "SnofruPlaces",
                           "FifthDynastyPyramids", "SixthDynastyPyramids", "IbiPyramid"}) {
        const auto quest = game.Commission(id);
        // Ten rounds are enough for the longest order, and they keep a quest that does not finish
        // from hanging the test.
        for (int orders = 0; orders < 10 && !quest->Finished(); ++orders) {
            // Cell and wonder are asked for in each round, as both may change when a wonder is
            // completed.
            game.Use(game.Cell(quest->CurrentTaskCell()), BuildWonderEffect(quest->CurrentWonder()));
            game.Settle();
            game.AnswerAll();
        }
        EXPECT_TRUE(quest->Finished()) << id;
    }
    // The orders above add up to 41 wonders.
    EXPECT_EQ(game.Game().UserWonders().size(), 5 + 4 + 10 + 8 + 9 + 4 + 1u);
    EXPECT_TRUE(GetIn(game.Game().GalleryConcepts, "Temple_Nyuserre").Unlocked());
    EXPECT_FALSE(GetIn(game.Game().GalleryConcepts, "Tomb_Menkaure").Unlocked()) << "they were built as mastabas";
}

TEST(WonderQuest, TheMastabasOfGizaWantOneThatStands)
{
    for (const bool isBuilt : {false, true}) {
        WonderGame game;
        game.Run("ForthDynasty");
        const auto quest = game.Commission("ForthDynastyPyramids");
        if (isBuilt) {
            game.BeginTomb("ED03");
            game.Finish("ED03");
            game.AnswerAll();
        }
        // The achievement is judged when the dynasty ends, so it is the dynasty that is ended here
        // and not the order of tombs.
        game.Events().EndEvent("ForthDynasty");
        game.Settle();
        game.AnswerAll();
        EXPECT_EQ(IsOneOf("BUILD_GIZA_MASTABA", game.Achievements), isBuilt);
    }
}

TEST(WonderQuest, AHouseOfTheSameTurnIsToldThoughTheOrderOfTombsIsBrokenOff)
{
    WonderGame game;
    game.Events().GetEvent("ForthDynasty")->Duration = 20;
    const auto tombs = game.Commission("ForthDynastyPyramids"), houses = game.Commission("SnofruPlaces");
    game.BeginTomb("ED03");
    // Enough work is left that the tomb cannot be done in time, while the house on the other cell
    // is.
    game.Work("ED03")->Complexity = 10;
    game.EndTurn();
    ASSERT_TRUE(game.Order("ED04", houses->CurrentWonder()->AbilityId));
    // Both things now fall in one turn: the house is completed and the order of tombs runs out.
    tombs->Duration = 1;
    game.Finish("ED04");
    game.AnswerAll();
    const auto notices = game.TakeNotices();
    // The first pair spells out its type, and the braces of the second take theirs from it.
    for (const auto& [key, wonder] : {std::pair("wonder_completed_notification", "wonder_title_Sneferu_House_1"),
                                      {"wonder_aborted_notification", "wonder_title_Tomb_Sneferu_1"}})
        EXPECT_EQ(std::ranges::count(notices, LM(key, LM(wonder))), 1) << key;
}

TEST(TheCapital, IsFoundedWhenWallAndTempleStandWhateverElseIsBuilt)
{
    WonderGame game;
    game.Commission("SixthDynastyPyramids");
    game.Run("MenesProjects");
    game.AnswerAll();
    game.Order("MH03", "ability_build_wonder_wall");
    game.Order("MH04", "ability_build_wonder_temple");
    game.Events().GetEvent("FirstDynasty")->Duration = 5;
    int helps = 0;
    for (int turn = 1; turn < 8; ++turn) {
        game.EndTurn();
        // Counted before the answers close the dialog; a comparison that holds adds 1.
        helps += game.ShownDialog() == LM("quest_new_capital_help_title");
        game.AnswerAll();
    }
    EXPECT_EQ(helps, 1);
    game.SaveAndLoad();
    // The seven turns above have used up the earlier duration, so the dynasty is given turns again
    // before the next one ends.
    game.Events().GetEvent("FirstDynasty")->Duration = 5;
    game.Turns(1);
    game.AnswerAll();
    EXPECT_TRUE(game.Game().WasEventEnded("MenesProjects"));
    EXPECT_EQ(std::ranges::count(game.Achievements, "QUEST_5"), 1);
    EXPECT_TRUE(game.Game().WasEventRun("FirstDynastyPyramids"));
    EXPECT_FALSE(game.Game().WasEventRun("SecondDynastyPyramids"));
}

TEST(TheSandbox, CompletesAllWondersOfATurnAndMarksTheNextTomb)
{
    WonderGame game({.Choices = {"company_sandbox"}});
    const auto marker = game.Events().GetEvent("SandboxOnWonderCompleted");
    // A site must stand on the cell before the wonder can be ordered there, hence the marker event
    // places one and the queue is settled first.
    for (const auto& [id, cell] : {std::pair("Tomb_Aha", "MS02"), {"white_wall", "MH03"}}) {
        const auto wonder = game.Game().GetUserWonder(id);
        Events::PlaceWonderSite(*marker, *wonder, game.Cell(cell));
        game.Settle();
        ASSERT_TRUE(game.Order(cell, wonder->AbilityId));
        // One step of work remains for both, so that they are completed by the same end of turn.
        game.Work(cell)->Complexity = 1;
    }
    game.EndTurn();
    EXPECT_FALSE(game.Dialog());
    EXPECT_TRUE(game.Cell("MS02").HasTask("Tomb_Aha") && game.Cell("MH03").HasTask("white_wall"));
    // Entry 1 is the tomb that comes after Tomb_Aha; it must be added as the latest wonder and
    // have its site marked.
    EXPECT_EQ(game.Game().UserWonders().back()->Id, Global::TombsIdToCellId[1].WonderId);
    EXPECT_TRUE(game.HasSite(Global::TombsIdToCellId[1].CellId));
}
