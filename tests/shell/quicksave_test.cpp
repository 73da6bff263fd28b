// Once the player has pressed F5, what he has played until then can be loaded, whatever he does next.
#include "core/base/random_state.h"
#include "events/campaign/ending/ending.h"
#include "events/engine/game_event_controller.h"
#include "platform/full_disk.h"
#include "publisher/publisher.h"
#include "shell/menu/game_menu_controller.h"
#include "shell/saved_campaigns.h"
#include "shell/saves/leaving_view.h"
#include "view/hud/dialogs/confirmation_controller.h"
#include "view/hud/wonder/wonder_builder_controller.h"

namespace {

// What F5 does depends on whether something is still playing. EndTurn returns in the middle of the
// new turn, while the inherited EndTurns lets it settle, so a test chooses between the two by what
// it calls.
class Quicksave : public SavedCampaigns {
protected:
    static void PressF5() { GameController::Instance().Quicksave(); }
    /// What the player has been told since the last call.
    static std::string Tip() { return std::exchange(Publisher::Instance()->Tips.tipsText, {}); }
    void EndTurn()
    {
        // Turn is refused until this delay has passed since the last one.
        Driver->Run(float(GameController::TurnDelay));
        ASSERT_TRUE(GameController::Instance().Turn());
    }
    static TechContext& Tech(const char* id) { return *FindIn(GameContext::Current().Techs, id); }
    static bool CloseWindow()
    {
        // Drops the question of an earlier attempt, so that the result is about the present game.
        GameStateController::LeaveUnsaved = nullptr;
        return GameStateController::MayClose(true);
    }

    // Outlives the single press, so a screen may stay open over whatever follows until a test
    // closes it.
    GameMenuController _menu;
};

/// Presses anything at any moment, and leaves in any way.
class HastyHand : public Quicksave {
protected:
    /// Each order has a number, which the game carries from then on.
    void NumberOrder()
    {
        // The name is written along with the game, so a number put there shows which order a save
        // has reached. The map tells later which campaign the order belonged to.
        _campaignOf[++_orders] = _campaign;
        GameModelProvider::GetGameModel().Username = std::to_string(_orders);
    }
    void GiveOrder()
    {
        NumberOrder();
        GameContext::Current().NotifySubscribers();
    }
    void AskGod();
    /// A page whose answer changes the game. From then on it carries a stroke behind its number.
    static void AskPlayer()
    {
        const auto answer = [] {
            EventDialogController::Instance().HideDialog();
            GameModelProvider::GetGameModel().Username += '|';
            GameContext::Current().NotifySubscribers();
        };
        EventDialogController::Instance().Display({.Header = "Before the battle", .OnRedCross = answer});
    }
    void CloseAll()
    {
        Driver->Run(0.3f); // a page that was just asked for comes up
        _menu.close();
        Settle();
    }
    static std::string TextIn(const std::string& slot)
    {
        return Platform::Current().Preferences.GetString(slot + "_game").value_or("");
    }
    /// Its last order, and the answers since.
    static std::string MarkOf(const std::string& game)
    {
        if (game.empty())
            return "";
        // Cuts the value out of the saved text: from {"Username":"12|"} comes 12|. A text that is
        // not empty must contain the field, and since the marks consist of digits and strokes, the
        // next quote ends the value.
        const std::string field = "\"Username\":\"";
        const std::size_t begin = game.find(field) + field.size();
        return game.substr(begin, game.find('"', begin) - begin);
    }
    // Reading stops at the first stroke, so "7|" is still order 7, while MarkOf tells the game
    // after the answer from the one before. An empty slot gives 0, which is no order, as counting
    // starts at 1.
    static int LastOrderIn(const std::string& game) { return std::atoi(MarkOf(game).c_str()); }
    void BeginCampaign()
    {
        // Counted up before the order is given, so that the order is filed under the new campaign.
        ++_campaign;
        GiveOrder();
    }
    void PressF5()
    {
        // Taken before the press, because the promise is about what had been played up to then.
        _promises[_campaign] = {LastOrderIn(GameModelProvider::SerializeGameModel()), _orders};
        Quicksave::PressF5();
        // Read from the slot and not from the running game. If a turn is still playing, the slot
        // may be written again once it has settled, but it must then still carry this mark, which
        // CheckSlots compares.
        _promised = MarkOf(TextIn("quicksave"));
    }
    void PressF9();
    void PressAnything();
    void LoseLastTrial();
    void LeaveAnyhow();
    /// Of each campaign what was played before its last F5, or later.
    void CheckSlots() const;

    // Both numbers are needed because he can go back. If he has given 5 orders, returns to a save
    // with order 3 and presses F5, the promise is 3 and 5. A save with order 4 is from the play
    // that he left and does not fulfil it, but one with order 6 in the same campaign does.
    struct Promise {
        int LastOrder = 0, Orders = 0; // of that game, and of all
    };
    RandomState _chance;
    int _orders = 0, _campaign = 0;
    std::map<int, int> _campaignOf;
    std::map<int, Promise> _promises;
    std::string _promised; // by the last F5, for F9
    // Names the presses and ways out so far, so that a failure tells how it came about.
    std::string _story;
};

/// His answer opens a page.
void HastyHand::AskGod()
{
    CultActionContext& storm = *FindIn(GameContext::Current().CultActions, "cult_action_call_sandstorm");
    // Returns before the numbering, so that a deed that cannot be done uses up no number.
    if (storm.LockedByExtraConditions())
        return;
    NumberOrder();
    storm.Execute();
}

/// At any moment, also over a page.
void HastyHand::PressF9()
{
    // Without an earlier F5 there is no quicksave that could be loaded.
    if (_promised.empty())
        return;
    GameController::Instance().Quickload();
    LeavingView().answer(true);
    ASSERT_TRUE(Driver->Program.Loader().IsActive()) << "F9 does nothing:\n" << _story;
    EnterGame();
    // The quicksave may be from an earlier campaign, so the current one is looked up by the order
    // that the loaded game carries.
    _campaign = _campaignOf[LastOrderIn(GameModelProvider::SerializeGameModel())];
}

void HastyHand::PressAnything()
{
    const std::pair<const char*, std::function<void()>> presses[]{
        {"F5", [&] { PressF5(); }},
        {"wait", [&] { Driver->Run(float(_chance.Range(0, 20)) / 10); }},
        {"close all", [&] { CloseAll(); }},
        {"order", [&] { GiveOrder(); }}, // also on a screen that acts at once
        // Only a game in which nothing plays hears these.
        {"a god's deed", [&] { AskGod(); }},
        {"end turn", [&] { EndTurn(); }},
        {"end turn with a page",
         [&] {
             EndTurn();
             AskPlayer();
         }},
        {"map", [] { GameController::Instance().SwitchMap(); }},
        {"menu", [&] { _menu.ShowInQueue(); }},
        {"news", [&] { // which no press brings
             Driver->Run(0.2f);
             AskPlayer();
         }}};
    // The list is sorted by when a press is heard, and its first part is drawn from: all 10 while
    // nothing plays, 4 when the game is at rest behind an open screen, otherwise 3. A new press
    // must therefore be put into the right part, and not simply at the end.
    const int heard = EffectQueue::Instance().IsIdle() ? int(std::size(presses)) : GameController::IsAtRest() ? 4 : 3;
    const auto& [name, press] = presses[_chance.Range(0, heard)];
    // Noted before the press, so that a failure within it already names it.
    _story += std::string(name) + ", ";
    press();
}

/// He reads on to the scores, and presses "Main menu" there.
void HastyHand::LoseLastTrial()
{
    CloseAll();
    EndTurn();
    GameContext::Current().RunEvent("LastTrialFail");
    EventDialogController& dialogs = EventDialogController::Instance();
    // Closes one page after another until the scores are shown, and keeps running frames in
    // between, as a page needs time to come up.
    Driver->RunUntil([&] {
        dialogs.PressRedCross();
        return dialogs.Shown() && dialogs.Shown()->Layout == "scores";
    });
    // This promise is made after the defeat. CheckSlots accepts no slot that carries the defeat,
    // so it must be kept by a game from before it with the same last order.
    PressF5();
    Driver->Run(0.2f);
    dialogs.Press(2);
    Driver->RunTo("Menu Scene");
}

void HastyHand::LeaveAnyhow()
{
    const std::pair<const char*, std::function<void()>> ways[]{
        {"a power cut", [&] { StartProgram(); }},
        {"the window closes",
         [&] {
             if (!CloseWindow())
                 LeavingView().answer(true);
             StartProgram();
         }},
        {"to the main menu", [&] { Leave(); }},
        {"the last trial is lost", [&] { LoseLastTrial(); }},
        {"a new game",
         [&] {
             GameStateController::NewGame();
             EnterGame();
             BeginCampaign();
         }},
        {"F9", [&] { PressF9(); }},
        {"another game", [&] {
             const auto saves = GameStateController::GetSaveMap();
             const Save& slot = saves[_chance.Range(0, int(saves.size()))];
             // The list also has places without a game. If he picks one, he stays in the game that
             // he was playing.
             if (!slot.IsUsed)
                 return;
             Load(slot.Filename);
             _campaign = _campaignOf[LastOrderIn(GameModelProvider::SerializeGameModel())];
         }}};
    const auto& [name, leave] = ways[_chance.Range(0, int(std::size(ways)))];
    _story += std::string(name) + ".\n";
    leave();
    // A menu that a random press has opened would otherwise still lie over the next sitting.
    _menu.close();
}

void HastyHand::CheckSlots() const
{
    for (const auto& [campaign, promise] : _promises) {
        // It is enough that one slot without the defeat keeps the campaign, whichever it is. It
        // must hold exactly the promised order, or one that was given after that F5 in the same
        // campaign. The lookup uses at because the method is const and the brackets could insert.
        const bool isKept = std::ranges::any_of(GameStateController::GetSaveMap(), [&](const Save& slot) {
            const std::string game = TextIn(slot.Filename);
            const int last = LastOrderIn(game);
            const bool isLost = game.find(Events::Ending::ByDefeat) != game.npos;
            return !isLost
                   && (last == promise.LastOrder || (last > promise.Orders && _campaignOf.at(last) == campaign));
        });
        ASSERT_TRUE(isKept) << "order " << promise.LastOrder << " of campaign " << campaign << " is lost:\n" << _story;
    }
    ASSERT_EQ(MarkOf(TextIn("quicksave")), _promised) << "F9 leads elsewhere than the last F5 has said:\n" << _story;
}

}

/// Each repetition of the test plays another one.
TEST_F(HastyHand, LosesNothingThatWasPlayedBeforeF5)
{
    // Keeps counting within the process: the first repetition is seeded with 26, the second with
    // 27.
    static int seed = 26;
    _chance = RandomState(seed++);
    // An ASSERT that fails in a helper only leaves that helper, so the loop itself has to look for
    // a failure and stop.
    for (int sitting = 0; sitting < 8 && !HasFailure(); ++sitting) {
        // Begins a campaign only where the last sitting has ended without one. After F9, a new
        // game or another save he plays on in what is open.
        if (!GameSession::IsRunning() || MainController::CurrentScene() == "Menu Scene") {
            Begin("0", FreeWill);
            BeginCampaign();
        }
        for (int presses = _chance.Range(1, 12); presses > 0; --presses)
            PressAnything();
        LeaveAnyhow();
        CheckSlots();
    }
}

TEST_F(Quicksave, HoldsTheGameAsItWasBeforeWhatIsStillShown)
{
    const auto canLoad = [&] { return _menu.property("canLoad").toBool(); };
    Begin("Narmer", FreeWill);
    _menu.ShowInQueue();
    Driver->Run(0.3f);
    EXPECT_FALSE(canLoad());
    PressF5();
    EXPECT_TRUE(canLoad() && CloseWindow()) << "the menu itself changes nothing";
    _menu.close();
    Settle();

    EndTurn();
    // While the turn plays, F5 stores the last game at rest, turn 1, and the tip names that turn.
    // The wish remains open: when the turn has settled, the slot is written again with turn 2 and
    // a second tip says so.
    PressF5();
    EXPECT_EQ(Tip(), LM("ui_saved_before", 1));
    EXPECT_EQ(Saved(), Slots{"ui_quicksave 1"});
    EXPECT_FALSE(CloseWindow()) << "the turn would be lost";
    Settle();
    EXPECT_EQ(Tip(), LM("ui_saved"));
    EXPECT_EQ(Saved(), Slots{"ui_quicksave 2"});
    EXPECT_TRUE(CloseWindow());
}

/// To go back to before a risky answer is what F5 is for.
TEST_F(Quicksave, StaysAsItWasBeforeAPageThatTheTurnBrings)
{
    Begin("Narmer", FreeWill);
    WonderBuilderController planOfATomb;
    const std::function<void()> pages[]{
        [] { EventDialogController::Instance().Display({.Header = "Before the battle"}); },
        [&] { planOfATomb.ShowInQueue(); },
    };
    for (const auto& showPage : pages) {
        EndTurn();
        PressF5();
        // The page comes after F5 but before the turn has settled. The second write, which brings
        // turn 2 in the test above, must then not happen, since the page may already have changed
        // the game.
        showPage();
        Driver->RunUntil(DialogCoroutine::isDialogShown);
        Driver->Run(0.2f);
        planOfATomb.close();
        Settle();
        EXPECT_EQ(Saved(), Slots{"ui_quicksave 1"});
        // Also takes the game back to turn 1, from which the next kind of page is tried.
        GameController::Instance().Quickload();
        EnterGame();
        EXPECT_EQ(Turn(), 1);
    }
}

TEST_F(Quicksave, HoldsTheTurnThatPlaysBehindTheQuestionWhetherToLeave)
{
    Begin("Narmer", FreeWill);
    EndTurn();
    ConfirmationController question;
    // This question is no page of the story, so unlike those above it does not hold back the
    // second write, and the slot gets turn 2.
    question.ask();
    PressF5();
    Settle();
    EXPECT_EQ(Saved(), Slots{"ui_quicksave 2"});
}

TEST_F(Quicksave, HoldsTheOrderThatTheStoryAnswersAtOnce)
{
    Begin("Narmer", FreeWill);
    for (int turn = 2; turn <= 4; ++turn) { // the story looks at the realm in steps of three frames
        EndTurns(1);
        // Waiting 2, 3 and 4 frames leaves 2, 0 and 1 when divided by three, so the order falls
        // once on each point of such a step.
        Driver->Run(float(turn) * ShellDriver::FrameTime);
        // The amount differs in each pass, so a load of an older state would show.
        GameContext::Current().ResourcesContext["food"].SetCount(float(turn));
        GameEventController::Instance().AddEventToQueue("LastTrialWarning");
        Driver->RunUntil([] { return EventDialogController::Instance().Shown(); });
        PressF5();
        StartProgram();
        Load("quicksave");
        EXPECT_EQ(GameContext::Current().ResourcesContext["food"].Count(), float(turn));
    }
}

TEST_F(Quicksave, HoldsAllThatWasLearnedBeforeThePageAboutIt)
{
    Begin("Narmer", FreeWill);
    GameContext::Current().ResourcesContext["culture"].SetCount(5000);
    _menu.ShowInQueue(); // as the screen of knowledge does
    Driver->Run(0.3f);
    ASSERT_TRUE(Tech("tech_public_works").Research());
    Driver->Run(1);
    PressF5();
    EXPECT_EQ(Tip(), LM("ui_saved"));

    ASSERT_TRUE(Tech("tech_workshops").Research());
    Driver->Run(1);
    _menu.close();
    // Brings up the page about what has just been learned. An F5 on that page must store the game
    // with the knowledge, not the last one before it.
    Tech("tech_workshops").ShowInfo();
    Driver->RunUntil([] { return EventDialogController::Instance().Shown(); });
    PressF5();
    Load("quicksave");
    EXPECT_TRUE(Tech("tech_workshops").Explored());
}

/// The first has brought something that plays once the screen is closed.
TEST_F(Quicksave, HoldsAlsoWhatWasLearnedLast)
{
    Begin("Narmer", FreeWill);
    GameContext::Current().ResourcesContext["culture"].SetCount(5000);
    _menu.ShowInQueue();
    Driver->Run(0.3f);
    for (const char* id : {"tech_workshops", "tech_primitive_army", "tech_public_works"}) {
        ASSERT_TRUE(Tech(id).Research());
        Driver->Run(1);
    }
    // What the first of the three has brought is still waiting behind the menu. F5 must
    // nevertheless reach the last one, and not fall back to the game before all three.
    ASSERT_FALSE(GameController::IsAtRest());
    PressF5();
    _menu.close();
    Settle();
    Load("quicksave");
    EXPECT_TRUE(Tech("tech_public_works").Explored());
}

/// Such a game shows no page any more and goes on like any other.
TEST_F(Quicksave, HoldsAlsoAGameThatWasSavedBeforeItsEndWasAnswered)
{
    for (const char* end : {"LastTrialSuccess", "LastTrialFail"}) {
        StartProgram();
        Begin("Narmer", FreeWill);
        GameContext::Current().RunEvent(end);
        Driver->Run(1);
        // Writes the slot when the queue has run out, after the last button but before the menu is
        // reached. That makes a save in which the end has already been shown.
        const auto save = EffectQueue::Instance().QueueFinished.Subscribe(
            [] { EXPECT_TRUE(GameStateController::SaveGame(GameStateController::QuicksaveSlot())); });
        EventDialogController::Instance().Press(2); // "Main menu"
        Driver->RunTo("Menu Scene");
        Load("quicksave");
        EndTurns(4);
        PressF5();
        EXPECT_EQ(Tip(), LM("ui_saved")) << end;
        // Four turns lead from 1 to 5, where the autosave is due. That it is there shows that such
        // a game is again saved by itself.
        EXPECT_EQ(Saved(), (Slots{"ui_quicksave 5", "ui_autosave 5"})) << end;
        for (const char* slot : {"quicksave", "autosave"})
            GameStateController::DeleteSave(slot);
    }
}

TEST_F(Quicksave, HoldsAGameThatHasOnlyJustBeenLoaded)
{
    Begin("Narmer", FreeWill);
    GameStateController::Autosave();
    const auto pressOnFirstPage = [&] {
        // Begins as soon as the button can be pressed, and presses F5 without a frame in between,
        // so the game has not yet come to rest.
        Driver->RunUntil([&] { return Driver->Program.Loader().IsButtonInteractable(); });
        Driver->Program.Loader().Begin();
        PressF5();
        return Tip();
    };
    ASSERT_TRUE(GameStateController::LoadGame("autosave"));
    // A loaded game has a state that F5 can store at once, here turn 1. The new game below has
    // none yet, so its F5 has to wait until it settles.
    EXPECT_EQ(pressOnFirstPage(), LM("ui_saved_before", 1));
    EXPECT_EQ(Saved(), (Slots{"ui_autosave 1", "ui_quicksave 1"}));
    GameStateController::NewGame();
    EXPECT_EQ(pressOnFirstPage(), LM("ui_save_waits")) << "there is nothing to keep yet";
    GameController::Instance().Quickload();
    EXPECT_FALSE(Driver->Program.Loader().IsActive()) << "F9 would lose the game that he has asked to keep";
    Settle();
    EXPECT_EQ(Tip(), LM("ui_saved"));
}

TEST_F(Quicksave, IsNotPromisedByADeviceThatRefusesIt)
{
    Begin("Narmer", FreeWill);
    EndTurn();
    {
        const FullDisk disk;
        PressF5();
    }
    EXPECT_EQ(Tip(), LM("ui_save_failed"));
    EXPECT_NE(std::exchange(ShellDriver::Errors, {}), "");
    Settle();
    // The refused F5 is not forgotten: when the turn has settled, it is tried again and stores
    // turn 2.
    EXPECT_EQ(Saved(), Slots{"ui_quicksave 2"}) << "there is room again";

    // Throws away what the late write has told, so that the next check sees just the answer to its
    // own press.
    Tip();
    _menu.ShowInQueue();
    Driver->Run(0.3f);
    {
        const FullDisk disk;
        PressF5();
    }
    EXPECT_EQ(Tip(), LM("ui_save_failed")) << "also on an open screen";
    EXPECT_NE(std::exchange(ShellDriver::Errors, {}), "");

    _menu.close();
    Settle();
    {
        const FullDisk disk;
        PressF5();
    }
    // With no screen open and nothing playing, the failure is told on a page of its own instead of
    // in a tip. That page needs a moment to come up.
    EXPECT_EQ(Tip(), "");
    EXPECT_NE(std::exchange(ShellDriver::Errors, {}), "");
    Driver->Run(0.2f);
    const EventDialog* dialog = EventDialogController::Instance().Shown();
    EXPECT_TRUE(dialog && dialog->Message() == LM("ui_save_failed")) << "also while nothing plays";
}

/// A lost game is written over no living one, and the player reads why.
TEST_F(Quicksave, IsNeverALostGame)
{
    for (const bool hasSeenTheEnd : {false, true}) {
        StartProgram();
        Begin("Narmer", FreeWill);
        EndTurn();
        Settle();
        // Stores turn 2, the living game that both passes must find again. One presses F5 right
        // after the defeat, while the turn still plays, and the other after its end has been read.
        PressF5();
        Driver->Run(float(GameController::TurnDelay));
        EndTurn();
        GameContext::Current().SkipTrial("trial_name", true);
        if (!hasSeenTheEnd)
            PressF5();
        EventDialogController& dialogs = EventDialogController::Instance();
        for (int second = 0; second < 20; ++second) { // he stays and looks at what is left
            Driver->Run(1);
            dialogs.PressRedCross();
            if (const EventDialog* dialog = dialogs.Shown())
                dialogs.Press(std::ranges::find(dialog->Buttons, "Observe", &DialogButton::Method)
                              - dialog->Buttons.begin());
        }
        ASSERT_TRUE(EffectQueue::Instance().IsIdle() && Events::Ending::IsOver());
        if (hasSeenTheEnd) {
            PressF5();
            EXPECT_EQ(Tip(), LM("general_gameover_end_turn"));
            // The refusal must be given on an open screen too, where F5 otherwise stores at once.
            _menu.ShowInQueue();
            PressF5();
            EXPECT_EQ(Tip(), LM("general_gameover_end_turn"));
            _menu.close();
        }
        // Even with nobody left, F9 has to start loading without a question: the loader is checked
        // right after it, and nothing is answered in between.
        GameContext::Current().SetPopulation(0);
        GameController::Instance().Quickload();
        ASSERT_TRUE(Driver->Program.Loader().IsActive()) << "F9 leads back to the living";
        EnterGame();
        EXPECT_EQ(Turn(), 2);
        EXPECT_FALSE(Events::Ending::IsOver());
    }
}

/// F5 works there too.
TEST_F(Quicksave, LeavesThePlayerWhatHeHasChosenInTheList)
{
    Begin("Menes", FreeWill);
    PressF5();
    Leave();
    Begin("Narmer", FreeWill);
    ASSERT_TRUE(GameStateController::SaveGame({.Name = "Narmer", .Filename = "20260101000000"}));
    EndTurn();
    for (const char* chosen : {"quicksave", "20260101000000"}) {
        SaveLoadController screen;
        screen.ShowLoad();
        screen.Select(chosen);
        screen.DeleteButtonClicked();
        // F5 comes while the screen asks whether to delete the chosen save. In the first pass that
        // is the quicksave of Menes, which Narmer's game now replaces, so choice and question must
        // go, or a yes would delete a game that he did not choose. In the second pass the chosen
        // slot is not written, and both stay.
        PressF5();
        const bool isThere = chosen != std::string("quicksave");
        EXPECT_EQ(screen.SelectedSave().has_value(), isThere);
        EXPECT_EQ(screen.Asked().has_value(), isThere);
        EXPECT_EQ(screen.Slots().size(), 3);
        screen.Answer(false);
    }
}
