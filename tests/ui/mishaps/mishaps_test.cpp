// Hasty hands and damaged files.
#include "core/base/log.h"
#include "core/base/platform.h"
#include "core/game_controller.h"
#include "core/rules/global.h"
#include "core/settings/localization_manager.h"
#include "events/engine/game_event_controller.h"
#include "events/engine/interface/event_dialog.h"
#include "events/engine/interface/modal_screens.h"
#include "shell/common/context_view.h"
#include "shell/common/language_controller.h"
#include "shell/main_controller.h"
#include "shell/saves/game_state_controller.h"
#include "ui/window.h"

#include <QFile>
#include <QLocale>
#include <QQmlApplicationEngine>
#include <QQmlComponent>
#include <QTemporaryDir>

namespace {

// Puts the game into awkward states and checks that it carries on. The helpers reach the running
// game, the preferences and the error log directly, so a test can prepare in code what would be
// slow or impossible to bring about by clicking.
class Mishaps : public Window {
protected:
    static GameContext& Game() { return GameContext::Current(); }
    static CellContext& Home() { return Game().GetCell(Global::StartCell()); }
    static Preferences& Store() { return Platform::Current().Preferences; }
    static inline std::string Logged;
    static void ExpectErrors()
    {
        // The text is static and outlives a test, so it is emptied before the new handler is set.
        // Messages are joined without a separator, and a comparison with a single message
        // therefore also proves that it came once.
        Logged.clear();
        LogError = [](std::string_view message) { Logged += message; };
    }

    void PressEscape()
    {
        QTest::keyClick(_window, Qt::Key_Escape);
        Run(0.2);
    }
    /// Loads the running game as it is now, up to the button that begins it.
    void Reload()
    {
        // The key has to be the name given to LoadGame followed by "_game". The asserts below
        // return from Reload alone, which is why callers wrap it in ASSERT_NO_FATAL_FAILURE.
        Store().SetString("slot_game", GameModelProvider::SerializeGameModel());
        ASSERT_TRUE(GameStateController::LoadGame("slot"));
        ASSERT_TRUE(RunTo("begin"));
    }
};

}

TEST_F(Mishaps, TheGameIsLeftWhileTheBannerShows)
{
    BeginGame();
    Click("endTurn");
    // Escape raises the question whether to leave while the turn is still ending, so "yes" can be
    // pressed with the banner on the screen.
    PressEscape();
    Run(1.1);
    ASSERT_TRUE(Item("banner"));
    Click("confirmation/yes");
    Run(0.2);
    EXPECT_FALSE(GameSession::IsRunning());
    // Leaves time for whatever the banner still had to do, now that no game is running.
    Run(3);
    EXPECT_TRUE(RunTo("newGame"));
}

TEST_F(Mishaps, EscapeNeverThrowsAGameAway)
{
    BeginGame();
    GameStateController::ExitMenu();
    ASSERT_TRUE(RunUntil([] { return EventDialogController::Instance().Shown(); }));
    // A copy is changed and handed back through Replace. With one button left, Escape could be
    // taken for pressing it, and that button would leave the game; the dialog has to close and the
    // scene has to stay.
    EventDialog scores = *EventDialogController::Instance().Shown();
    scores.Buttons = {scores.Buttons.back()}; // the way out
    EventDialogController::Instance().Replace(scores);
    Run(0.2);
    PressEscape();
    EXPECT_FALSE(EventDialogController::Instance().Shown());
    EXPECT_EQ(MainController::CurrentScene(), "Game Scene");
}

TEST_F(Mishaps, ADialogWaitsUntilTheLoadingScreenHasGone)
{
    BeginGame();
    // Queued before Reload writes the model out, so the event is due as soon as the game is back
    // and has to wait for "begin".
    GameEventController::Instance().AddEventToQueue("RandomCaravan");
    ASSERT_NO_FATAL_FAILURE(Reload());
    Click("begin");
    EXPECT_TRUE(RunUntil([&] { return Item("event"); }));
}

TEST_F(Mishaps, KeysDoNotReachWhatLiesBehindTheLoadingScreen)
{
    Open();
    ASSERT_TRUE(RunTo("settings"));
    Click("settings");
    // With the focus on the volume, Left would change it if the key got through. A value that is
    // still missing from the store shows that it was never set.
    Item("music")->forceActiveFocus();
    GameStateController::NewGame();
    Run(0.03);
    QTest::keyClick(_window, Qt::Key_Left);
    EXPECT_EQ(Store().GetFloat("musicVolume"), std::nullopt);

    ASSERT_TRUE(RunTo("begin"));
    // Puts a screen behind the loading screen, so that Escape has something to close and F5
    // something to save if either key slips past.
    FullScreenController::Instance().Show(nullptr, "", "");
    Run(0.1);
    PressEscape();
    QTest::keyClick(_window, Qt::Key_F5);
    EXPECT_TRUE(FullScreenController::Instance().Shown());
    Click("begin");
    Answer();
    EXPECT_EQ(Store().GetString("quicksave_game"), std::nullopt);
}

TEST_F(Mishaps, KeysDoNotReachWhatLiesBehindTheQuestionWhetherToLeave)
{
    BeginGame();
    const auto press = [&](Qt::Key key) {
        QTest::keyClick(_window, key);
        Run(0.1);
    };
    const auto pressAll = [&](const char* where) {
        ASSERT_TRUE(CanPress("yes"));
        for (const Qt::Key key : {Qt::Key_F9, Qt::Key_I, Qt::Key_Space})
            press(key);
        EXPECT_FALSE(Item("tip")) << where;
        press(Qt::Key_F5); // before he leaves
        EXPECT_EQ(Text("tip"), "Saved as it was before this: turn 2.") << where;
        EXPECT_FALSE(Global::Switches().DisableTooltips) << where;
        press(Qt::Key_Escape);
        EXPECT_FALSE(Item("yes")) << where;
    };
    Click("endTurn");
    Answer();
    const int turn = Game().Turn();
    EventDialogController::Instance().Display({.Message = "ui_yes", .Buttons = {{.Text = "ui_yes"}}});
    ASSERT_TRUE(RunTo("answer0"));
    // Being told that the window may not close yet is what raises the question here, on top of the
    // dialog shown just before.
    EXPECT_FALSE(GameStateController::MayClose(true));
    Run(0.1);
    pressAll("the window closes");
    Click("answer0");
    Answer();

    Click("endTurn");
    Run(0.6);
    ASSERT_TRUE(Item("banner"));
    press(Qt::Key_Escape);
    pressAll("to the main menu");
    press(Qt::Key_F5);
    EXPECT_EQ(Text("tip"), "Saved as it was before this: turn 2.");
    // The first "endTurn" led to turn 2 and the second has already moved the counter to 3, yet the
    // save made during the banner still holds turn 2.
    EXPECT_EQ(Game().Turn(), turn + 1);
}

TEST_F(Mishaps, EscapeBringsBackWhatAKeyHasHidden)
{
    BeginGame();
    const auto show = [] {
        EventDialogController::Instance().Display({.Message = "ui_yes", .Buttons = {{.Text = "ui_yes"}}});
    };
    for (int hidden = 1; hidden <= 4; ++hidden) {
        show();
        Run(0.3);
        for (int presses = 0; presses < hidden; ++presses)
            QTest::keyClick(_window, Qt::Key_I);
        EXPECT_TRUE(Global::Switches().DisableTooltips);
        PressEscape();
        EXPECT_TRUE(CanPress("answer0")) << hidden;
        EXPECT_FALSE(Global::Switches().DisableTooltips || Global::Switches().DisableCellWorkers);
        PressEscape();
        EXPECT_FALSE(Item("answer0"));
        Answer();
    }
}

TEST_F(Mishaps, AKeyMeansTheLetterPrintedOnItInEveryAlphabet)
{
    quint64 time = 0;
    // 31 is the place of I, 33 that of P.
    const auto press = [&](quint32 place, const QString& letter) {
        for (const QEvent::Type type : {QEvent::KeyPress, QEvent::KeyRelease}) {
            // The place goes in as the native scan code and the key as the code of the foreign
            // letter, so the shortcut can be recognised by its place alone.
            QKeyEvent key(type, letter.toUpper()[0].unicode(), {}, place, 0, 0, letter);
            key.setTimestamp(++time);
            QCoreApplication::sendEvent(_window, &key);
        }
        Run(0.1);
    };
    // The path is asked of _player at each call, so the count belongs to the window opened last.
    const auto pictures = [&] { return QDir(_player->path() + "/screenshots").entryList(QDir::Files).size(); };

    BeginGame();
    press(33, "π");
    EXPECT_EQ(pictures(), 1);
    press(31, "→"); // of a German keyboard, with another key held
    EXPECT_FALSE(Global::Switches().DisableTooltips);
    press(31, "ш");
    EXPECT_TRUE(Global::Switches().DisableTooltips);
    PressEscape();

    PressEscape(); // asks whether to leave
    ASSERT_TRUE(Item("yes"));
    // The question whether to leave blocks the key for hiding, while the one for pictures still
    // works and brings the count to 2.
    press(31, "ן");
    EXPECT_FALSE(Global::Switches().DisableTooltips);
    press(33, "פ");
    EXPECT_EQ(pictures(), 2);

    Open();
    ASSERT_TRUE(RunTo("newGame"));
    Click("newGame");
    Run(0.1);
    Click("name");
    press(33, "з");
    EXPECT_TRUE(Text("name").contains("з"));
    EXPECT_EQ(pictures(), 0) << "a name was typed";
}

TEST_F(Mishaps, QuickSaveNeedsNoButtons)
{
    BeginGame();
    for (int hidden = 1; hidden <= 4; ++hidden) {
        QTest::keyClick(_window, Qt::Key_I);
        QTest::keyClick(_window, Qt::Key_F5);
        EXPECT_TRUE(GameStateController::CanWeLoad()) << hidden;
        // Deleted in each round, as otherwise the save of the first round would satisfy the check
        // in the next three.
        GameStateController::DeleteSave("quicksave");
    }
}

TEST_F(Mishaps, QuickSaveWaitsForTheKeyToComeUp)
{
    BeginGame();
    QTest::keyPress(_window, Qt::Key_F5);
    // Nothing may be written while the key is down; the save belongs to the release.
    EXPECT_FALSE(GameStateController::CanWeLoad());
    QTest::keyRelease(_window, Qt::Key_F5);
    EXPECT_TRUE(GameStateController::CanWeLoad());
}

TEST_F(Mishaps, ADraggedVolumeIsWrittenWhenItIsLetGo)
{
    Open();
    ASSERT_TRUE(RunTo("settings"));
    Click("settings");
    // Reads the file itself, because the store already returns the new volume while the drag is
    // still going on.
    const auto isWritten = [&] {
        QFile file(_player->filePath("options.json"));
        return file.open(QFile::ReadOnly) && file.readAll().contains("musicVolume");
    };
    const QPoint place = Centre("music") - QPoint(60, 0);
    Carry("music", place);
    // A missing value counts as 1 and fails the check, so the drag must really have set a volume
    // below one half.
    EXPECT_LT(Store().GetFloat("musicVolume").value_or(1), 0.5f);
    EXPECT_FALSE(isWritten());
    Drop(place);
    EXPECT_TRUE(isWritten());
}

TEST_F(Mishaps, TheNextDialogIsReadFromItsBeginning)
{
    BeginGame();
    // Eighty line breaks make the message taller than its frame, so that there is something to
    // scroll.
    const EventDialog scroll{.Message = "a" + std::string(80, '\n') + "z", .Event = Game().FindEvent("Functions")};
    EventDialogController::Instance().Display(scroll);
    ASSERT_TRUE(RunTo("eventMessage"));
    // The first parent is the content that moves, the second the frame that scrolls it. Scrolled
    // by 200, the content stands at y = -200, and the last check wants it back at 0 for the second
    // dialog.
    Item("eventMessage")->parentItem()->parentItem()->setProperty("contentY", 200);
    EventDialogController::Instance().Display(scroll);
    Click("closeEvent");
    Run(0.3);
    EXPECT_EQ(Item("eventMessage")->parentItem()->y(), 0);
}

TEST_F(Mishaps, CardsRedrawWithTheirCell)
{
    BeginGame();
    Home().AddWorker();
    Run(0.1);
    const QString card = QString::fromStdString(Home().ID() + "/worker");
    ASSERT_TRUE(Item(card));
    Global::Switches().DisableCellWorkers = true;
    Game().UIState().SetTooltip("turn", "Onward");
    Run(0.1);
    EXPECT_FALSE(Item(card));
}

TEST_F(Mishaps, TextsOfASavedGameAreNoMarkup)
{
    Open();
    QQmlComponent text(_engine.get());
    // Read as markup, the tag would ask for a picture and show no letters. A width above 200 means
    // that the tag is printed as it stands.
    text.setData("import Varnu\nGameText { text: \"<img src='http://127.0.0.1:1/a'>\" }", {});
    const std::unique_ptr<QObject> shown(text.create());
    EXPECT_GT(shown->property("contentWidth").toDouble(), 200); // the letters themselves
}

TEST_F(Mishaps, AnUnknownLanguageFallsBackToTheSystems)
{
    Open("tlh");
    ASSERT_TRUE(RunTo("newGame"));
    // The expected language is worked out from the system's own list, so the test holds on a
    // machine in any language.
    EXPECT_EQ(LocalizationManager::CurrentLanguage(), LanguageController::LocaleFor(QLocale::system().uiLanguages()));
}

TEST_F(Mishaps, AGameWithoutItsTablesAndWithWildYieldsIsPlayed)
{
    BeginGame();
    Home().AddWorker();
    // Refers to the model as it is before Reload. The checks after loading go through Game() again
    // instead of using this reference.
    GameModel& game = Game().Model();
    for (const auto& cell : game.City->Cells)
        for (const auto& yield : cell->CellResources)
            yield->Productivity = 1e7;
    // Emptied before Reload writes the game, so the save lacks these tables. Finding
    // tech_workshops at the end shows that loading has filled them in again.
    game.Techs.clear();
    game.Cults.clear();
    game.Improvements.clear();
    ASSERT_NO_FATAL_FAILURE(Reload());
    Click("begin");
    Answer();
    Click("endTurn");
    EXPECT_EQ(Game().Turn(), 2);
    EXPECT_TRUE(FindIn(Game().Techs, "tech_workshops"));
}

TEST_F(Mishaps, AViewThatFailsLeavesTheOthersAlone)
{
    struct FailingView : ContextView {
        void UpdateState() override { throw std::runtime_error("no such number"); }
    };
    BeginGame();
    ExpectErrors();
    // Nothing calls the view directly: that it exists is enough for Run to update it. Its
    // exception must end up in the log, once, and not come out of Run.
    const FailingView view;
    EXPECT_NO_THROW(Run(0.1));
    EXPECT_EQ(Logged, "no such number");
}
