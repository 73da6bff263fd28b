/*
 * Plays campaigns and checks which saves remain after the player leaves, loads, restarts or comes
 * to an end. A campaign of Fate or LastJudgement goes to the autosave when he leaves, and moves to
 * a slot of its own name when another campaign takes that place. One of FreeWill is lost where no
 * save holds it, so leaving it raises a question, which LeavingView reads and answers. Saved lists
 * a slot as its name and turn, and a campaign begins at turn 1, so "ui_autosave 3" is a game after
 * two ended turns. StartProgram restarts without leaving first, so what had not been written by
 * then is gone.
 */
#include "core/rules/global.h"
#include "core/settings/global_state.h"
#include "events/campaign/ending/ending.h"
#include "events/engine/interface/icons_context.h"
#include "events/engine/interface/user_interface_provider.h"
#include "platform/full_disk.h"
#include "publisher/publisher.h"
#include "shell/saves/leaving_view.h"
#include "shell/saved_campaigns.h"
#include "view/hud/dialogs/confirmation_controller.h"
#include "view/hud/publisher/cell_shoping_view_controller.h"

using OnlyCopyTest = SavedCampaigns;

TEST_F(OnlyCopyTest, IsWrittenWhicheverWayThePlayerLeaves)
{
    const auto closeWindow = [] { EXPECT_TRUE(GameStateController::MayLeave({})); };
    const std::pair<const char*, std::function<void()>> ways[]{
        {Fate, GameStateController::Exit},
        {LastJudgement, GameStateController::NewGame},
        {LastJudgement, closeWindow},
        {Fate, [&] { // what is pending cannot be saved: he ends the turn once more
             EXPECT_TRUE(GameController::Instance().Turn());
             closeWindow();
         }}};
    for (const auto& [fate, leave] : ways) {
        Begin("Narmer", fate);
        EndTurns(2);
        // Lets the delay between two turns pass, so that the last of the ways can end another turn
        // at once.
        Driver->Run(float(GameController::TurnDelay));
        leave();
        StartProgram();
        // Two turns lead from 1 to 3. The last way expects 3 as well, not 4, because the turn that
        // it starts is still playing when the window closes.
        ASSERT_EQ(Saved(), Slots{"ui_autosave 3"});
        Load("autosave");
        EXPECT_EQ(Turn(), 3);
        // The restart puts the loaded game back into the autosave, as
        // OutlastsAPowerCutAfterLoading shows. It has to be deleted, or the next way would not
        // begin with empty slots.
        StartProgram();
        GameStateController::DeleteSave("autosave");
    }
}

/// The diamonds are spent whatever becomes of the game.
TEST_F(OnlyCopyTest, HoldsWhatWasBoughtAtTheMarketThatIsStillOpen)
{
    Publisher::Instance()->User.UpdateUserInfo(10);
    GlobalState::Instance().setInt("NextTurnCount", 30);
    Begin("Narmer", LastJudgement);
    EndTurns(1);
    const float food = GameContext::Current().ResourcesContext["food"].Count();
    {
        CellShopingViewController market;
        market.ShowInQueue();
        Driver->Run(0.3f);
        market.take("food");
        ASSERT_EQ(Publisher::Instance()->User.userDiamond(), 0);
        // The market is still open, so the save cannot wait for it to close. The 10 diamonds are
        // already down to 0, and the loaded game must hold the 3 food that they bought.
        EXPECT_TRUE(GameStateController::MayClose(true));
    }
    StartProgram();
    Load("autosave");
    EXPECT_EQ(GameContext::Current().ResourcesContext["food"].Count(), food + 3);
}

TEST_F(OnlyCopyTest, OutlastsAPowerCutAfterLoading)
{
    Begin("Narmer", Fate);
    EndTurns(2);
    Leave();
    Load("autosave");
    EXPECT_EQ(Saved(), Slots{}); // such a game is loaded only once
    StartProgram();
    EXPECT_EQ(Saved(), Slots{"ui_autosave 3"}); // unless nothing came of it
    Load("autosave");
    EndTurns(2);
    StartProgram();
    // The game has reached turn 5, but nobody left it before the restart. What remains is turn 4,
    // written after the first turn since loading.
    EXPECT_EQ(Saved(), Slots{"ui_autosave 4"});
}

TEST_F(OnlyCopyTest, MovesOutBeforeAnotherCampaignTakesItsPlace)
{
    Begin("Narmer", Fate);
    EndTurns(2);
    Leave();
    Begin("Menes", FreeWill);
    EndTurns(4);
    // Menes reaches turn 5 and is autosaved. Narmer at turn 3 has no other copy, so it moves to a
    // slot of its own name instead of being overwritten.
    EXPECT_EQ(Saved(), (Slots{"ui_autosave 5", "Narmer 3"}));

    // Two that cannot be saved take turns, and nothing piles up.
    Leave();
    Begin("Djer", LastJudgement);
    // In the first pass Djer ends a turn and stands at 2, then Narmer comes back at 3 and goes on
    // to 4. Narmer now has the autosave and Djer the named slot. In the second pass the same
    // exchange gives Narmer 5 and Djer 3, still in two slots.
    for (int turn : {4, 5}) {
        EndTurns(1);
        GoOnWith("Narmer");
        EXPECT_EQ(Turn(), turn - 1);
        EndTurns(1);
        EXPECT_EQ(Saved(), (Slots{"ui_autosave " + std::to_string(turn), "Djer " + std::to_string(turn - 2)}));
        GoOnWith("Djer");
    }
}

TEST_F(OnlyCopyTest, ThatCannotBeWrittenKeepsTheGameOpen)
{
    Begin("Narmer", Fate);
    EndTurns(2);
    {
        const FullDisk disk;
        GameStateController::Exit();
        Driver->Run(1);
        EXPECT_EQ(MainController::CurrentScene(), "Game Scene");
        // The way out that could not be taken is kept here until the player answers. Until then
        // the scene stays "Game Scene" and he can go on playing.
        ASSERT_TRUE(GameStateController::LeaveUnsaved);
    }
    EXPECT_NE(std::exchange(ShellDriver::Errors, {}), "");
    // There is room again by now, yet nothing is written: with his yes the player gives the game
    // up, so no slot appears.
    LeavingView().answer(true);
    EXPECT_TRUE(GameStateController::MayClose(true)) << "he has left";
    Driver->RunTo("Menu Scene");
    EXPECT_EQ(Saved(), Slots{});
}

TEST_F(OnlyCopyTest, OutlivesAnEndAfterWhichThePlayerStays)
{
    Begin("Narmer", Fate);
    EndTurns(2);
    GameContext::Current().RunEvent("LastTrialFail");
    Driver->Run(1);
    EventDialogController::Instance().Press(1); // the offer to play on, which Settle only closes
    Driver->Run(0.2f);
    EndTurns(1);
    Leave();
    // Turn 3 and the one played after the lost trial make 4, so it is the continued game that is
    // saved and not the one from before the trial.
    EXPECT_EQ(Saved(), Slots{"ui_autosave 4"});
}

TEST_F(OnlyCopyTest, OutlivesAWonStoryUntilThePlayerWantsNoMore)
{
    const auto dialogs = []() -> EventDialogController& { return EventDialogController::Instance(); };
    const auto press = [&](std::size_t answer) {
        dialogs().Press(answer);
        Driver->Run(1);
    };
    const auto win = [&] {
        GameController::Instance().Rest(); // as before a turn
        GameContext::Current().RunEvent("LastTrialSuccess");
        Driver->Run(1);
        ASSERT_TRUE(dialogs().Shown());
    };
    // Both passes first close the window on the unanswered end and find turn 3 again after the
    // restart. Then the story is won once more and the offer is answered, with 1 to stop in the
    // first pass and with 0 to play on in the second.
    for (const bool playsOn : {false, true}) {
        Begin("Narmer", Fate);
        EndTurns(2);
        win();
        EXPECT_TRUE(GameStateController::MayLeave({})); // the window is closed without an answer
        StartProgram();
        EXPECT_EQ(Saved(), Slots{"ui_autosave 3"});
        Load("autosave");
        win();
        press(1); // the offer to play on
        press(playsOn ? 0 : 1);
        if (playsOn) {
            // He has played on, but now nobody is left, so leaving must write nothing. Loading has
            // already emptied the autosave, and it stays empty.
            GameContext::Current().SetPopulation(0);
            dialogs().Display({.Header = "of the end"});
            Driver->Run(1);
            EXPECT_TRUE(GameStateController::MayLeave({}));
        } else {
            Driver->RunTo("Menu Scene");
        }
        EXPECT_EQ(Saved(), Slots{}) << playsOn;
        StartProgram();
    }
}

TEST_F(OnlyCopyTest, OutlivesAWonStoryAlsoBetweenTwoDialogs)
{
    Begin("Narmer", Fate);
    EndTurns(2);
    GameController::Instance().Rest(); // as before a turn
    GameContext::Current().RunEvent("LastTrialSuccess");
    Driver->Run(1);
    for (const std::size_t answer : {0, 1}) { // the quiz, and the offer to play on
        EventDialogController::Instance().Press(answer);
        // Leaving is tried before each of 30 frames, so that the gap in which one page has gone
        // and the next has not come up is met as well. In that gap no dialog tells that the story
        // is still being answered, and the autosave must still hold turn 3.
        for (int frame = 0; frame < 30; ++frame) {
            EXPECT_TRUE(GameStateController::MayLeave({}));
            ASSERT_EQ(Saved(), Slots{"ui_autosave 3"}) << answer << ' ' << frame;
            Driver->Frame();
        }
    }
    StartProgram();
    Load("autosave");
    EXPECT_FALSE(Events::Ending::IsOver());
}

TEST_F(OnlyCopyTest, IsNotTheOnlyOneThatAClosingWindowThinksOf)
{
    const auto mayClose = [](bool isAttended = true) {
        // Drops the question of an earlier call, so that the text compared below belongs to this
        // one. There must be a question exactly when closing is refused.
        GameStateController::LeaveUnsaved = nullptr;
        const bool may = GameStateController::MayClose(isAttended);
        EXPECT_EQ(LeavingView().question().toStdString(), may ? "" : LM("ui_leave_game_question"));
        return may;
    };
    EXPECT_TRUE(mayClose());
    Begin("Narmer", FreeWill);
    EXPECT_TRUE(mayClose()) << "nothing has happened";
    EndTurns(1);
    EXPECT_FALSE(mayClose());
    // With nobody there to answer, the same game that was just refused may close. It is not saved
    // in exchange, as the empty slots show.
    EXPECT_TRUE(mayClose(false)) << "the system ends";
    EXPECT_EQ(Saved(), Slots{}) << "only the player saves such a game";

    CellContext& home = GameContext::Current().GetCell(Global::StartCell());
    UserInterfaceProvider::AddNotification(home, "icon_fire", "menu_red", "News");
    Settle();
    GameController::Instance().Quicksave();
    EXPECT_TRUE(mayClose());
    IconsContext& notices = GameContext::Current().NotificationIcons();
    // Dismissing a notice does not count as a change since the quicksave, whereas the worker added
    // below does.
    notices.Dismiss(notices.Icons().front());
    EXPECT_TRUE(mayClose()) << "the news are read";
    ASSERT_TRUE(home.AddWorker());
    EXPECT_FALSE(mayClose());
    // Loading also drops the open question, because a yes to it would now give up a game that it
    // was not asked about.
    Load("quicksave");
    EXPECT_EQ(LeavingView().question(), "") << "it was about another game";
    EXPECT_TRUE(mayClose());

    EndTurns(1);
    GameContext::Current().RunEvent("GeneralGameoverEnd");
    Driver->Run(0.2f);
    EXPECT_TRUE(mayClose()) << "the game is over";
}

TEST_F(OnlyCopyTest, OfAnOrdinaryCampaignMovesOutForOneThatHasBegun)
{
    Begin("Narmer", FreeWill);
    EndTurns(14);
    EXPECT_TRUE(GameStateController::MayClose(true)) << "the autosave has it";
    // The passes build on each other. With 0 turns Menes has nothing to keep, so Narmer's autosave
    // stays at 15 and is still there for the second pass. With 1 turn Menes takes the autosave at
    // turn 2, and Narmer moves to its own slot.
    for (const int turns : {0, 1}) {
        StartProgram();
        Begin("Menes", LastJudgement);
        EndTurns(turns);
        EXPECT_EQ(ConfirmationController().question().toStdString(),
                  LM(turns ? "ui_leave_saved_question" : "ui_leave_question"));
        EXPECT_TRUE(GameStateController::MayClose(true));
        EXPECT_EQ(Saved(), turns ? (Slots{"ui_autosave 2", "Narmer 15"}) : Slots{"ui_autosave 15"});
    }
}

TEST_F(OnlyCopyTest, IsNotWhatTheScoresLeadAwayFromWithoutAWord)
{
    // Opens the scores in the given way, presses one of the buttons and returns the question that
    // this leads to, or an empty text when there is none.
    const auto leaveBy = [&](void (*openScores)(), std::size_t answer) {
        openScores();
        Driver->Run(1);
        EventDialogController::Instance().Press(answer);
        Driver->Run(1);
        return LeavingView().question().toStdString();
    };
    Begin("Narmer", FreeWill);
    EndTurns(1);
    for (const auto& openScores : {GameStateController::NewGameMenu, GameStateController::ExitMenu}) {
        ASSERT_EQ(leaveBy(openScores, 1), LM("ui_leave_game_question"));
        // The no keeps the campaign open, which the next turn and the next way to the scores
        // depend on.
        LeavingView().answer(false);
        EndTurns(1);
    }
    Global::SetEndlessModeEnabled(true);
    EXPECT_EQ(leaveBy(GameStateController::ExitMenu, 2), "") << "the sheet without scores has told it";
    Driver->RunTo("Menu Scene");
}

TEST_F(OnlyCopyTest, IsNotTheOnlyOneThatMayBePlayedOnAfterTheLastTrial)
{
    for (const char* end : {"LastTrialSuccess", "LastTrialFail"}) {
        Begin("Narmer", FreeWill);
        EndTurns(1);
        GameContext::Current().RunEvent(end);
        Driver->Run(1);
        // Pressing 1 on the scores leads to the offer, and pressing 1 there declines it. On both
        // pages the game could still go on, so closing has to ask. After the second press there is
        // nothing more to lose, and no question may remain.
        for (const char* page : {"the scores", "the offer to play on"}) {
            EXPECT_FALSE(GameStateController::MayClose(true)) << end << ' ' << page;
            LeavingView().answer(false);
            EventDialogController::Instance().Press(1);
            Driver->Run(1);
        }
        EXPECT_FALSE(GameStateController::LeaveUnsaved) << "he wants no more";
        Driver->RunTo("Menu Scene");
    }
}

TEST_F(OnlyCopyTest, GivesWayToAnotherCampaignOnlyWhenThePlayerIsSure)
{
    Begin("Narmer", FreeWill);
    GameController::Instance().Quicksave();
    Leave();
    Begin("Menes", FreeWill);
    EndTurns(1);
    SaveLoadController screen;
    screen.ShowLoad();
    screen.Select("quicksave");
    screen.SaveLoadButtonClicked();
    ASSERT_TRUE(screen.Asked());
    EXPECT_EQ(screen.Asked()->Message, LM("ui_leave_game_question"));
    screen.Answer(false);

    // The quicksave belongs to Narmer while Menes is being played, so this has to ask as the load
    // screen did. Until the answer the game stays at turn 2 of Menes, and the yes leads to turn 1
    // of Narmer.
    GameController::Instance().Quickload();
    EXPECT_EQ(Turn(), 2);
    EXPECT_EQ(LeavingView().question().toStdString(), LM("ui_leave_game_question"));
    LeavingView().answer(true);
    EnterGame();
    EXPECT_EQ(Turn(), 1);
    GameController::Instance().Quicksave();
    EndTurns(1);
    GameController::Instance().Quickload(); // in the same campaign he goes back
    EnterGame();
    EXPECT_EQ(Turn(), 1);
}

TEST_F(OnlyCopyTest, MakesNoOtherGameOfTheOneThatThePlayerHasChosen)
{
    // Sets the turn directly, so that the two saves of Narmer can be told apart by 20 and 30
    // without playing so many turns.
    const auto autosaveAt = [](int turn) {
        GameModelProvider::GetGameModel().Turn = turn;
        GameStateController::Autosave();
    };
    Begin("Narmer", FreeWill);
    autosaveAt(20);
    Leave();
    Begin("Menes", LastJudgement);
    EndTurns(1);
    Leave();
    GoOnWith("Narmer");
    autosaveAt(30);
    // Menes has to be kept when another game is loaded, and the place for that is the autosave,
    // the very slot that the player picks in the first pass. He must still get Narmer at turn 30.
    // In the second pass he picks the slot with the name, which holds turn 20.
    for (const auto& [name, turn] : {std::pair{"ui_autosave", 30}, {"Narmer", 20}}) {
        GoOnWith("Menes");
        GoOnWith(name);
        EXPECT_EQ(Turn(), turn);
    }
}

TEST_F(OnlyCopyTest, StaysTheOnlyOneWhenTheGameThatThePlayerHasChosenIsDamaged)
{
    Begin("Narmer", FreeWill);
    GameStateController::Autosave();
    Leave();
    Begin("Menes", Fate);
    EndTurns(1);
    // An empty object is well-formed text but no game, so making way for it succeeds and only the
    // loading fails.
    Platform::Current().Preferences.SetString("20260101000000_game", "{}");
    EXPECT_TRUE(GameStateController::MakeWayFor("20260101000000"));
    EXPECT_FALSE(GameStateController::LoadGame("20260101000000"));
    EXPECT_NE(std::exchange(ShellDriver::Errors, {}), "");
    GameStateController::Autosave();
    Leave();
    // Menes has made way and is then played on after all. Its autosave must remain the one copy,
    // without a second under its own name.
    EXPECT_EQ(std::ranges::count(Saved(), "Menes 2"), 0);
}

TEST_F(OnlyCopyTest, IsNotTheOnlyOneThatOutlivesItsPeople)
{
    const std::pair<const char*, std::function<void()>> ends[]{
        {"all have died", [] { GameContext::Current().SetPopulation(0); }},
        {"another people has won", [] { GameContext::Current().RunEvent("GeneralGameoverEnd"); }},
        {"a trial was not met", [] { GameContext::Current().SkipTrial("trial_name", true); }}};
    for (const auto& [how, end] : ends) {
        Begin("Narmer", FreeWill);
        GameStateController::Autosave();
        // The next turn is 20, a multiple of five like 5 and 15, at which other tests find an
        // autosave. So a save of the lost game would be due just as it ends.
        GameModelProvider::GetGameModel().Turn = 19;
        Driver->Run(float(GameController::TurnDelay));
        ASSERT_TRUE(GameController::Instance().Turn());
        end();
        for (int second = 0; second < 20; ++second) { // he stays and looks at what is left
            Driver->Run(1);
            EventDialogController& dialogs = EventDialogController::Instance();
            dialogs.PressRedCross();
            // Finds the button by its method and turns its position into the index that Press
            // takes. On a page without such a button the index equals the number of buttons.
            if (const EventDialog* dialog = dialogs.Shown())
                dialogs.Press(std::ranges::find(dialog->Buttons, "Observe", &DialogButton::Method)
                              - dialog->Buttons.begin());
        }
        // An idle queue shows that nothing is left to play, so a save that was only put off would
        // have been written by now.
        EXPECT_TRUE(EffectQueue::Instance().IsIdle());
        EXPECT_EQ(Saved(), Slots{"ui_autosave 1"}) << how;
        StartProgram();
        GameStateController::DeleteSave("autosave");
    }
}

TEST_F(OnlyCopyTest, IsNotWrittenOnceThePlayerHasLeft)
{
    Begin("Narmer", FreeWill);
    GameStateController::Autosave();
    // Turn 30 differs from the saved turn 1, so a write by leaving or by the late autosave would
    // show in the slot.
    GameModelProvider::GetGameModel().Turn = 30;
    GameStateController::Exit();
    GameStateController::Autosave();
    EXPECT_EQ(Saved(), Slots{"ui_autosave 1"});
}

TEST_F(OnlyCopyTest, OfADeletedGameIsTheOneThatIsPlayed)
{
    const auto mayClose = [] {
        GameStateController::LeaveUnsaved = nullptr;
        return GameStateController::MayClose(true);
    };
    Begin("Narmer", FreeWill);
    for (const char* slot : {"20260101000000", "20260102000000"}) {
        EndTurns(1);
        ASSERT_TRUE(GameStateController::SaveGame({.Name = "Narmer", .Filename = slot}));
    }
    // The two slots hold turns 2 and 3, and the quicksave holds 3 as well. First the slot with 3
    // goes, and the quicksave still covers the game. Once that is deleted too, closing asks, and
    // turn 2 is the latest one left. The second pass loads the quicksave and then deletes the last
    // of the others, so 0 remains.
    for (const bool isLoaded : {false, true}) {
        GameController::Instance().Quicksave();
        if (isLoaded)
            Load("quicksave");
        GameStateController::DeleteSave(isLoaded ? "20260101000000" : "20260102000000");
        EXPECT_TRUE(mayClose()) << "another one";
        GameStateController::DeleteSave("quicksave");
        EXPECT_FALSE(mayClose()) << isLoaded;
        EXPECT_EQ(GameController::Instance().SavedTurn, isLoaded ? 0 : 2) << "what is left";
    }
    GameController::Instance().Quicksave();
    EXPECT_TRUE(mayClose());
    ASSERT_TRUE(GameStateController::SaveGame({.Name = "Narmer", .Filename = "20260103000000"}));
    for (const char* slot : {"20260103000000", "quicksave"})
        GameStateController::DeleteSave(slot);
    EXPECT_EQ(GameController::Instance().SavedTurn, 0) << "nothing is left";
}

TEST_F(OnlyCopyTest, OfAnEndedStoryDoesNotComeBackFromAFullDisk)
{
    Begin("Narmer", LastJudgement);
    EndTurns(2);
    EXPECT_TRUE(GameStateController::MayLeave({}));
    EndStory();
    Begin("Menes", LastJudgement);
    {
        const FullDisk disk;
        // This write fails just as Menes would replace the ended Narmer at turn 3. The later one
        // has room and must leave Menes at turn 1 alone, without moving Narmer to a slot of its
        // own.
        GameStateController::Autosave();
    }
    EXPECT_NE(std::exchange(ShellDriver::Errors, {}), "");
    GameStateController::Autosave();
    EXPECT_EQ(Saved(), Slots{"ui_autosave 1"});
}

TEST_F(OnlyCopyTest, OfAnEndedStoryIsLeftToTheNext)
{
    Begin("Narmer", LastJudgement);
    EndTurns(2);
    EXPECT_TRUE(GameStateController::MayLeave({}));
    EndTurns(1);
    EndStory();
    EXPECT_EQ(Saved(), Slots{"ui_autosave 3"}); // the last chance, as ever
    Begin("Menes", Fate);
    EndTurns(1);
    Leave();
    // A living Narmer would have moved to its own slot here. Its story has ended, so Menes simply
    // replaces it.
    EXPECT_EQ(Saved(), Slots{"ui_autosave 2"});
    Load("autosave");
    // Loading has taken the game out of the autosave, and the story ends before another turn is
    // played, so nothing remains.
    EndStory();
    EXPECT_EQ(Saved(), Slots{});
}
