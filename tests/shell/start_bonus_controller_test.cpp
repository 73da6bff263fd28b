/*
 * Works the screen on which a new game is set up: its cards in four columns, the chief's name, and
 * the question about the tutorial. Each test starts with the screen just opened from the menu,
 * makes its choices through the fixture's helpers, and then reads what has reached the game model
 * and GlobalState. Both are shared beyond a single screen, so tests set the tutorial flag they
 * depend on, and the fixture clears the cards at the end.
 */
#include "core/saved_game/game_model_provider.h"
#include "core/settings/global_state.h"
#include "core/settings/localization_manager.h"
#include "shell/shell_driver.h"

class NewGameScreen : public testing::Test {
protected:
    NewGameScreen()
    {
        LocalizationManager::LoadLanguage("en_us");
        Driver.RunTo("Menu Scene");
        MainMenuController::Instance()->StartNewGame();
    }
    static StartBonusController& Screen() { return MainMenuController::Instance()->BonusController(); }
    static GameModel& Game() { return GameModelProvider::GetGameModel(); }
    // Columns count from 1 but rows from 0; a row that does not exist throws.
    static void Choose(int column, std::size_t row) { Screen().Selected(*Screen().CardsOf(column).at(row)); }
    // Lists the ids column by column, each followed by a space, so expected strings end in one
    // too.
    static std::string Chosen()
    {
        std::string ids;
        for (int column = 1; column <= 4; ++column)
            for (const auto& card : Screen().CardsOf(column))
                ids += card->Selected() ? card->ID() + " " : "";
        return ids;
    }
    /// Games hand their choices on to the next.
    ~NewGameScreen() override
    {
        Game().GameParams.clear();
        Game().Bonuses.clear();
    }

    ShellDriver Driver;
};

TEST_F(NewGameScreen, KeepsOneChoiceInAColumnAndBeginsTheGameWithThem)
{
    GlobalState::Instance().SetTutorialPassed(true);
    const auto plainTechs = Game().Techs;
    Choose(1, 1);
    Choose(1, 2);
    // Choosing the same card twice must not unselect it.
    Choose(1, 2);
    Screen().ShowColumn(3);
    Screen().OnUserNameChanged(" Iry-Hor ");
    // The first press does not start the game but brings up column 1, whatever column was shown
    // before. After the step back it takes two presses again, and the choices have to survive the
    // detour.
    Screen().PressPlayButton();
    EXPECT_EQ(Screen().ShownColumn(), 1);
    Screen().PressBackButton();
    EXPECT_EQ(Chosen(), "mode_ufo company_full management_plain gods_plain ");
    EXPECT_NE(Screen().DescriptionOf(Screen().CardsOf(1)[2]->Bonus()).find("+2"), std::string::npos);

    Screen().PressPlayButton();
    Screen().PressPlayButton();
    EXPECT_FALSE(Screen().IsShown());
    EXPECT_TRUE(MainController::LoadMapAsync);
    // The game keeps the name as typed, while the name remembered for later is trimmed.
    EXPECT_EQ(Game().Username, " Iry-Hor ");
    EXPECT_EQ(GlobalState::Instance().LastUsername(), "Iry-Hor");
    EXPECT_FALSE(Game().IsTutorialOn);
    EXPECT_NE(Game().Techs, plainTechs); // read anew for the visitors from the sky
}

TEST_F(NewGameScreen, TeachesANewcomerAndAsksFirstWhenHisStartIsHard)
{
    using enum TutorialModeController::Panel;
    MainMenuController& menu = *MainMenuController::Instance();
    // Sets the cards in the model directly. The resettlement card is the same in both runs, so
    // only the land makes the difference.
    const auto play = [&](std::string_view land) {
        for (const auto& bonus : Game().Bonuses)
            bonus->Selected = bonus->ID == land || bonus->ID == "start_resettlement_organized";
        menu.ShowTutorialQuestion();
    };
    GlobalState::Instance().SetTutorialPassed(false);

    play("start_land_hell");
    EXPECT_EQ(menu.TutorialQuestion().Shown(), TutorialHardMode);
    EXPECT_TRUE(menu.IsContentShown());
    menu.TutorialRestart();

    play("start_land_paradise");
    EXPECT_EQ(menu.TutorialQuestion().Shown(), None);
    EXPECT_FALSE(menu.IsContentShown());
    EXPECT_TRUE(Game().IsTutorialOn);
}

TEST_F(NewGameScreen, AsksForAName)
{
    EXPECT_EQ(Screen().Username(), "Narmer");
    Screen().PressPlayButton();
    Screen().OnUserNameChanged("");
    Screen().PressPlayButton();
    // Each frame of 0.2 seconds flips the reminder: three blinks in 1.2 seconds, after which it
    // stays dark.
    for (const float red : {1.f, 0.f, 1.f, 0.f, 1.f, 0.f, 0.f}) {
        Driver.Frame(0.2f);
        EXPECT_NEAR(Screen().Reminder(), red, 0.001f);
    }
    EXPECT_TRUE(Screen().IsShown());

    // Blanks pass as a name where an empty one does not. The game gets the stock name, and since
    // nothing is left after trimming, the remembered name stays.
    Screen().OnUserNameChanged("  ");
    Screen().PressPlayButton();
    EXPECT_EQ(Game().Username, "The nameless chief");
    EXPECT_EQ(GlobalState::Instance().LastUsername(), "Narmer");
}

TEST_F(NewGameScreen, ShowsACardWithoutAColumnInTheLast)
{
    // Columns end at 4, so the card sent to 7 lands there, where it can be chosen without
    // displacing gods_plain.
    Game().GameParams[1]->Column = 7;
    Screen().SetState(StartBonusController::MenuState::GameParams);
    Choose(4, 1);
    EXPECT_EQ(Chosen(), "mode_plain company_full management_plain gods_plain mode_mummy ");
    // Takes the expected error out, as the driver's destructor accepts none.
    EXPECT_EQ(std::exchange(ShellDriver::Errors, {}), "Wrong column in started bonus mode_mummy\n");
}
