/*
 * Drives the loading screen and the start logos by hand-made frames, and once the whole program
 * from the menu into a game. Progress is reported to the loader, frames pass, and then its slider,
 * label and button are read. The hook for the map and the flag of the logos are static, so the
 * tests set them themselves.
 */
#include "core/sound/sound_system.h"
#include "shell/common/cursor_controller.h"
#include "shell/shell_driver.h"

class LoaderTest : public testing::Test {
protected:
    void RunFrames(int count, float seconds)
    {
        for (int i = 0; i < count; ++i) {
            Runner.RunFrame(seconds);
            Loader.RunFrame(seconds);
        }
    }

    // Declared before the loader, which is built with a reference to it.
    RoutineRunner Runner;
    LoaderController Loader{Runner};
};

TEST_F(LoaderTest, CreepsToNinetyNineAndNeverFallsBack)
{
    Loader.SetActive(true);
    Loader.OnLoadProgress(0.9f);
    RunFrames(1, 1);
    EXPECT_FLOAT_EQ(Loader.SliderValue(), 0.9f);
    RunFrames(4, 1);
    // Past the reported 0.9 the slider creeps by 0.005 a second, so four seconds add 0.02. A
    // hundred more would add 0.5, but it stops at 0.99.
    EXPECT_NEAR(Loader.SliderValue(), 0.92f, 1e-5);
    EXPECT_EQ(Loader.Label(), "92%");
    RunFrames(100, 1);
    EXPECT_FLOAT_EQ(Loader.SliderValue(), 0.99f);
    Loader.OnLoadProgress(0.5f);
    RunFrames(1, 1);
    EXPECT_FLOAT_EQ(Loader.SliderValue(), 0.99f);
    Loader.OnLoadProgress(1);
    RunFrames(1, 0);
    EXPECT_FLOAT_EQ(Loader.SliderValue(), 1);
}

TEST_F(LoaderTest, WaitsForTheTerrainAndThenForThePlayer)
{
    // Static, so that the lambda can read it without a capture. It is reset by hand because it
    // keeps its value when the test is repeated.
    static bool isMapReady;
    isMapReady = false;
    LoaderController::IsMapViewLoaded = [] { return isMapReady; };
    Loader.SetActive(true);
    Loader.OnLoadProgress(1);
    RunFrames(5, 0.1f);
    EXPECT_EQ(Loader.Label(), "99%");
    EXPECT_TRUE(Loader.IsLoading());

    isMapReady = true;
    RunFrames(2, 0.1f);
    EXPECT_EQ(Loader.Label(), "100%");
    EXPECT_TRUE(Loader.IsButtonInteractable());
    EXPECT_TRUE(CursorController::Ignored);

    Loader.Begin();
    EXPECT_FALSE(Loader.IsActive());
    EXPECT_FALSE(CursorController::Ignored);
    EXPECT_EQ(Loader.Label(), "0%");
    // The hook would otherwise hold up the loaders of later tests.
    LoaderController::IsMapViewLoaded = nullptr;
}

TEST_F(LoaderTest, BeginsByItselfWithoutAButton)
{
    Loader.HasButton = false;
    Loader.SetActive(true);
    Loader.OnLoadProgress(1);
    RunFrames(1, 0.1f);
    EXPECT_FALSE(Loader.IsActive());
}

TEST(GameScene, SwitchesItsControllersOnOneAFrameAndThenLetsThePlayerBegin)
{
    ShellDriver driver;
    driver.RunTo("Menu Scene");
    driver.Run(0.2f);
    MainMenuController::Instance()->StartNewGame();
    MainMenuController::Instance()->GoToGame();
    driver.RunTo("Game Scene");
    driver.Run(1);
    EXPECT_FLOAT_EQ(LoaderController::Instance()->SliderValue(), 1);
    EXPECT_TRUE(LoaderController::Instance()->IsButtonInteractable());
    LoaderController::Instance()->Begin();
    driver.Run(0.2f);
    EXPECT_FALSE(LoaderController::Instance()->IsActive());
    EXPECT_EQ(MusicController::GetCurrentMusic(), "city");
    ShellDriver::Errors.clear(); // the rules have tests of their own
}

TEST(StartLogoAnimation, PlaysFourSecondsForEachLogoOnceInAProcess)
{
    StartLogoAnimation::WasPlayed = false;
    RoutineRunner runner;
    int shown = 0;
    StartLogoAnimation logos(runner, 2);
    logos.OnLogoShown = [&] { ++shown; };
    const auto run = [&](int quarters) {
        for (int i = 0; i < quarters; ++i)
            runner.RunFrame(0.25);
    };
    run(4);
    EXPECT_FLOAT_EQ(logos.Logos()[0]->Alpha(), 1);
    // Fifteen quarters are 3.75 seconds, just short of the first logo's end. The sixteenth
    // completes its four seconds.
    run(11);
    EXPECT_EQ(shown, 0);
    run(1);
    EXPECT_EQ(shown, 1);
    run(15);
    EXPECT_TRUE(logos.IsActive());
    run(1);
    EXPECT_FALSE(logos.IsActive());
    // The end of the last logo brings up no other, so two logos give one call.
    EXPECT_EQ(shown, 1);
    EXPECT_FALSE(StartLogoAnimation(runner, 2).IsActive());
}
