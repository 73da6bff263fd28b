/*
 * Plays the menus through the window as a player would, with clicks and keys on named items, and
 * checks the texts, the scene and the saved games that result. Press and Look carry most steps:
 * the one waits for an item before it clicks, the other checks the texts and keeps a picture. The
 * long first test is one chain in which a save made early is later offered for overwriting,
 * loaded, damaged and deleted, so its steps can't be reordered. Choices of a new game live in the
 * shared game model, which is why the fixture empties them after each test.
 */
#include "core/settings/global_state.h"
#include "core/saved_game/game_model_provider.h"
#include "core/rules/global.h"
#include "core/base/log.h"
#include "core/base/platform.h"
#include "shell/saves/game_state_controller.h"
#include "shell/program.h"
#include "ui/window.h"

namespace {

class Menus : public Window {
protected:
    void Press(const QString& name)
    {
        // A failed ASSERT returns from this helper alone. The click is then skipped, but the test
        // that called Press carries on with its next line.
        ASSERT_TRUE(RunTo(name)) << qPrintable(name);
        Click(name);
        Run(0.1);
    }
    void Look(const QString& name)
    {
        CheckTexts();
        Picture(name);
    }
    void OpenGameMenu()
    {
        Press("menu");
        ASSERT_TRUE(RunTo("gameMenu"));
    }
    /// Games hand their choices on to the next.
    void TearDown() override
    {
        GameModel& game = GameModelProvider::GetGameModel();
        game.GameParams.clear();
        game.Bonuses.clear();
    }
};

}

TEST_F(Menus, FromTheTitleIntoAGameAndBackPictures)
{
    Open();
    GlobalState::Instance().SetTutorialPassed(true);
    ASSERT_TRUE(RunTo("newGame"));
    EXPECT_FALSE(Item("load")->isEnabled());
    Look("menu");
    Press("newGame");
    Look("new_game_rules");
    Press("play");
    Tap("column4");
    Run(0.1);
    // Chosen two pages before the game starts. The check of BonusSelected after "begin" shows that
    // the choice has survived the detour over the empty name.
    Tap("start_spirits_neutral");
    Run(0.1);
    Look("new_game_gods");

    Press("name");
    // Selecting the whole text and erasing it leaves the name empty, so "play" has to answer with
    // the placeholder instead of starting the game.
    QTest::keyClick(_window, Qt::Key_A, Qt::ControlModifier);
    QTest::keyClick(_window, Qt::Key_Backspace);
    Press("column1");
    Press("play");
    ASSERT_TRUE(Item("placeholder"));
    Look("new_game_without_name");
    Press("name");
    for (const char letter : {'K', 'a'})
        QTest::keyClick(_window, letter);
    Press("play");
    ASSERT_TRUE(RunTo("begin"));
    EXPECT_EQ(Text("loadingLabel"), "100%");
    Press("begin");
    Answer();
    EXPECT_TRUE(Global::BonusSelected("start_spirits_neutral"));
    // The dates tell the two saves apart later: the slot is written on the first one, the
    // quicksave on the second, after a turn has ended.
    const QString firstDate = Text("date");

    OpenGameMenu();
    Look("game_menu");
    Press("gameMenu/settings");
    Look("game_settings");
    QTest::keyClick(_window, Qt::Key_Escape);
    Press("gameMenu/save");
    Press("emptySlot");
    Press("saveLoad");
    EXPECT_FALSE(Item("gameMenu"));
    EXPECT_EQ(Text("tip"), QString::fromStdString(LM("ui_saved")));
    // Read while this is the only save. Once F5 has added the quicksave, the front of the map need
    // not be this slot.
    const QString saved = QString::fromStdString(GameStateController::GetSaveMap().front().Filename);
    Press("endTurn");
    Answer();
    const QString secondDate = Text("date");
    EXPECT_NE(secondDate, firstDate);
    QTest::keyClick(_window, Qt::Key_F5);
    Run(0.1);
    EXPECT_EQ(Text("tip"), QString::fromStdString(LM("ui_saved")));

    OpenGameMenu();
    Press("gameMenu/save");
    EXPECT_EQ(Text(saved + "/name"), "Ka");
    Press(saved);
    Look("save");
    Press("saveLoad");
    Look("save_question");
    // Refusing must leave the slot as it was, with the first date in it, although the running game
    // has moved on a turn.
    Press("no");
    QTest::keyClick(_window, Qt::Key_Escape);
    Press("gameMenu/load");
    Press(saved);
    Press("saveLoad");
    ASSERT_TRUE(RunTo("begin"));
    QTest::keyClick(_window, Qt::Key_F9);
    EXPECT_EQ(MainController::CurrentScene(), "Game Scene"); // keys wait for the player to begin
    Press("begin");
    Answer();
    // The second date here would mean that the refused overwriting, or the F9 pressed on the
    // loading screen, had gone through after all.
    EXPECT_EQ(Text("date"), firstDate);

    OpenGameMenu();
    Press("gameMenu/leave");
    ASSERT_TRUE(RunTo("answer1"));
    Look("leave_game");
    Press("answer1");
    ASSERT_TRUE(RunTo("newGame"));

    // A lone brace is no complete JSON, so the slot is still listed but its game can't be read.
    // The key is the name of the slot followed by "_game".
    Platform::Current().Preferences.SetString(saved.toStdString() + "_game", "{");
    Press("load");
    Press(saved);
    // Loading the damaged slot is expected to report an error, so from here on errors go to
    // PrintLine.
    LogError = PrintLine;
    Press("saveLoad");
    ASSERT_TRUE(Item("notice"));
    Look("load_failed");
    Press("noticeButton0");
    Press("delete");
    Press("yes");
    EXPECT_FALSE(Item(saved));
    Press("quicksave");
    Press("saveLoad");
    Press("begin");
    Answer();
    EXPECT_EQ(Text("date"), secondDate);
}

TEST_F(Menus, ADoubleClickPressesNothingOnTheNextPage)
{
    Open();
    ASSERT_TRUE(RunTo("settings"));
    // The second click of the pair lands on whatever the settings page has put in that place. A
    // changed index would show that it had reached a control there.
    const int speed = GlobalState::Instance().CameraKeyboardSensitiveIndex();
    DoubleClick("settings");
    EXPECT_EQ(GlobalState::Instance().CameraKeyboardSensitiveIndex(), speed);
    QTest::keyClick(_window, Qt::Key_Escape);
    Run(0.3);

    DoubleClick("newGame");
    Run(0.1);
    EXPECT_TRUE(Item("mode_plain")->property("isChosen").toBool());
    DoubleClick("play"); // the same button, but now it says that the game begins
    Run(0.1);
    // Either column of lands proves that the second page is open. The scene must still be the
    // menu, as a second click that counted would have begun the game.
    EXPECT_TRUE(Item("start_land_paradise") || Item("start_resettlement_organized"));
    EXPECT_EQ(MainController::CurrentScene(), "Menu Scene");
}

TEST_F(Menus, ManySavedGamesPictures)
{
    Open();
    ASSERT_TRUE(RunTo("newGame"));
    GameModelProvider::InstantiateNewGame();
    for (const char* name : {"Narmer", "Hor-Aha", "Khasekhemwy the Second", "Djer", "Merneith", "Den"})
        GameStateController::SaveGame({.Name = name});
    // The menu was opened before these saves were written, so its buttons have to be brought up to
    // date before "load" can be pressed.
    MainMenuController::Instance()->UpdateButtons();
    // Index 5 is the sixth entry, so it needs all six names of the loop above to have been saved.
    const QString last = QString::fromStdString(GameStateController::GetSaveMap()[5].Filename);
    Press("load");
    Look("load");
    const QPointF place = Centre("scroller") - QPoint(0, 100);
    // An ordinary wheel gives 120 units a notch, so -2400 is twenty notches downwards, meant to
    // bring the last save into reach.
    QWheelEvent wheel(place, place, {}, {0, -2400}, {}, {}, Qt::NoScrollPhase, false);
    QCoreApplication::sendEvent(_window, &wheel);
    Press(last);
    EXPECT_TRUE(Item(last)->property("isSelected").toBool());
}

TEST_F(Menus, TheLongestLabelOfTheNameHasRoomOnANarrowScreen)
{
    Open("it_it", {900, 720});
    Press("newGame");
    EXPECT_GT(OnScreen(*Item("nameLabel")).left(), OnScreen(*Item("back")).right());
    EXPECT_LT(OnScreen(*Item("name")).right(), OnScreen(*Item("play")).left());
}

TEST_F(Menus, EveryTextFitsAndHasWords)
{
    // The first pair is spelt out because it fixes the element type of the list; the other two are
    // converted to it.
    for (const auto& [language, size] :
         {std::pair{"en_us", QSize(1024, 768)}, {"de_de", QSize(1280, 1024)}, {"zh_CN", QSize(1280, 720)}}) {
        SCOPED_TRACE(language);
        Open(language, size);
        for (const char* page : {"settings", "language"}) {
            Press(page);
            CheckTexts();
            Press("redCross");
        }
        Press("newGame");
        // The first pass tries the four columns of the first page and goes on with "play"; the
        // second does the same on the next page and leaves by "redCross". With the two pages above
        // and the check at the end, that makes eleven checks a language.
        for (const char* onwards : {"play", "redCross"}) {
            for (const char* column : {"column1", "column2", "column3", "column4"}) {
                Press(column);
                CheckTexts();
            }
            Press(onwards);
        }
        CheckTexts();
    }
}
