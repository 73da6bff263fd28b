/*
 * Runs the shell through ShellDriver, frame by frame, and checks which scenes are entered and in
 * what order. The names collect in driver.Entered, so a test compares that list or its length. The
 * menu's instance exists only after its scene has come up, so a test first runs the driver until
 * then.
 */
#include "shell/shell_driver.h"

using testing::Test;

TEST(MainController, BootsIntoTheMenuAtOnce)
{
    ShellDriver driver;
    driver.Run(0.2f);
    EXPECT_EQ(driver.Entered, (std::vector<std::string>{"main", "Menu Scene"}));
    EXPECT_FALSE(MainMenuController::Instance()->Logos().IsActive());
    EXPECT_EQ(Platform::Current().Preferences.GetInt("session_number"), 1);

    // The reload adds two entries to the list, from 2 to 4, and counts as a new session although
    // the driver is the same.
    driver.Program.ReloadMainMenu();
    driver.Frame();
    driver.RunTo("Menu Scene");
    EXPECT_EQ(driver.Entered.size(), 4u);
    EXPECT_EQ(Platform::Current().Preferences.GetInt("session_number"), 2);
}

TEST(MainController, LeadsFromSceneToSceneOneStateAFrame)
{
    ShellDriver driver;
    driver.RunTo("Menu Scene");
    driver.Run(0.2f);
    // Keeps the load of the game scene from finishing, so that the loading screen can be looked at
    // while it waits.
    driver.IsLoaded = false;
    MainMenuController::Instance()->StartNewGame();
    MainMenuController::Instance()->GoToGame();
    EXPECT_EQ(MainController::CurrentScene(), "");

    driver.RunUntil([&driver] { return driver.LoadingName == "Game Scene"; });
    driver.Run(0.2f);
    EXPECT_EQ(driver.Entered.back(), "Loading Scene");
    EXPECT_TRUE(driver.Loading->AllowSceneActivation); // the loading screen released it at 0.9
}

TEST(MainController, FollowsAPlayerWhoGoesOnAtOnce)
{
    ShellDriver driver;
    // Goes on in the very frame in which the menu appears, without the 0.2 seconds that other
    // tests let pass.
    while (!MainMenuController::Instance())
        driver.Frame();
    MainMenuController::Instance()->StartNewGame();
    MainMenuController::Instance()->GoToGame();
    driver.RunTo("Game Scene");
    EXPECT_EQ(driver.Entered, (std::vector<std::string>{"main", "Menu Scene", "Loading Scene", "Game Scene"}));
}

TEST(MainController, LoadsTheSceneThatIsUpAnew)
{
    ShellDriver driver;
    driver.RunTo("Menu Scene");
    driver.Run(0.2f);
    const auto entered = driver.Entered.size();
    MainController::SwitchSceneImmediately("Menu Scene");
    driver.Run(1);
    EXPECT_EQ(driver.Entered.size(), entered);

    LoaderController::Instance()->SetActive(true);
    MainController::SwitchScene("Menu Scene");
    driver.RunTo("Menu Scene");
    EXPECT_EQ(driver.Entered.size(), entered + 2);
}

TEST(MainController, ComesBackToTheMenuWhenAMapIsMissing)
{
    static bool wasTold;
    // Being static, it can be set by a lambda without captures, but it also keeps its value when
    // the test is repeated.
    wasTold = false;
    ShellDriver driver;
    MainController::MapLoader = []() -> Routine { co_await NextFrame{}; };
    MainController::LoadedMaps = [] { return 1; };
    MainController::MapsFailed = [] { wasTold = true; };
    driver.RunTo("Menu Scene");
    driver.Run(0.2f);
    MainMenuController::Instance()->GoToGame();
    driver.RunTo("Menu Scene");
    EXPECT_TRUE(wasTold);
    EXPECT_FALSE(MainController::LoadMapAsync);
    EXPECT_EQ(std::exchange(ShellDriver::Errors, {}), "the maps of a new game are missing\n");
}

TEST(MainController, ReportsTheLaunchWhenTheProgramQuits)
{
    {
        // The report comes when the driver is destroyed at the end of this block, so it is checked
        // after it.
        ShellDriver driver;
        driver.Frame();
        Platform::Current().Preferences.SetInt("last_turn", 7);
        ShellDriver::Messages.clear();
    }
    EXPECT_EQ(ShellDriver::Messages, "Game quit; time 0; session 1; lastTurn 7; lastSeenEvent \n");
}
