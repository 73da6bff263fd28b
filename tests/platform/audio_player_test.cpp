/*
 * Plays real clips and music from the data folder through a driver that needs no hardware, and
 * checks what the player reports about them. Since sounds load and end in their own time, the
 * tests wait with ComesTrue for a state instead of sleeping for a fixed span. A second fixture
 * asks for the driver "none" to see the player without a device.
 */
#include "platform/audio_player.h"

#include "project_path.h"

#include <gtest/gtest.h>

#include <chrono>
#include <csignal>
#include <thread>

/// Without loudspeakers: the dummy plays in real time and nobody hears it.
struct AudioPlayerTest : testing::Test {
    // The variable is set in the constructor's body, which runs after the member Player has been
    // built but before the test itself.
    explicit AudioPlayerTest(const char* driver = "dummy") { qputenv("SDL_AUDIODRIVER", driver); }
    ~AudioPlayerTest() override { qunsetenv("SDL_AUDIODRIVER"); }

    // Looks again every 10 ms, up to 500 times, so it gives up after about five seconds and
    // returns at once when the condition holds.
    template <typename Condition>
    static bool ComesTrue(Condition condition)
    {
        for (int wait = 0; wait < 500 && !condition(); ++wait)
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        return condition();
    }

    AudioPlayer Player{QString::fromStdString(ProjectPath("data"))};
};

struct AudioPlayerWithoutDevice : AudioPlayerTest {
    AudioPlayerWithoutDevice() : AudioPlayerTest("none") {}
};

TEST_F(AudioPlayerTest, PlaysAClipAgainAndAgainBesideAnother)
{
    Player.PlaySound("district_wind", 0.5f, true);
    // Each round waits for the click to end, so the next one has to start the same clip afresh.
    for (int press = 0; press < 3; ++press) {
        Player.PlaySound("ui_main_click", 1, false);
        EXPECT_TRUE(Player.IsSoundPlaying("ui_main_click"));
        EXPECT_TRUE(ComesTrue([&] { return !Player.IsSoundPlaying("ui_main_click"); }));
    }
    EXPECT_TRUE(Player.IsSoundPlaying("district_wind"));
    // Setting a handler returns the one before it, which shows that the player has left SIGTERM
    // alone.
    EXPECT_EQ(std::signal(SIGTERM, SIG_DFL), SIG_DFL) << "the program's own affair";
}

TEST_F(AudioPlayerTest, StopsAClipThatIsStillLoading)
{
    Player.PlaySound("district_wind", 1, true);
    // A clip counts as playing from the call on, and stopping it takes effect at once too.
    EXPECT_TRUE(Player.IsSoundPlaying("district_wind"));
    Player.StopSound("district_wind");
    EXPECT_FALSE(Player.IsSoundPlaying("district_wind"));
}

TEST_F(AudioPlayerTest, MusicGoesOnAfterItsEnd)
{
    const double length = Player.MusicLength("battle");
    EXPECT_NEAR(length, 90, 10);
    // Starts 0.2 seconds before the end, so a position below 1 soon afterwards means that the
    // track has come round.
    Player.PlayMusic("battle", length - 0.2);
    EXPECT_GT(Player.MusicPosition(), length - 1);
    EXPECT_TRUE(ComesTrue([&] { return Player.MusicPosition() < 1; }));

    Player.PlayMusic("battle", length);
    EXPECT_TRUE(ComesTrue([&] { return Player.MusicPosition() > 0.1; })) << "left at its very end, it begins anew";
    Player.StopMusic();
    EXPECT_EQ(Player.MusicPosition(), 0);
    EXPECT_EQ(Player.MusicLength("missing"), 0);
}

// Calls without a device are accepted and leave everything at false or 0.
TEST_F(AudioPlayerWithoutDevice, IsSilent)
{
    Player.PlaySound("ui_main_click", 1, false);
    EXPECT_FALSE(Player.IsSoundPlaying("ui_main_click"));
    Player.PlayMusic("battle", 30);
    EXPECT_EQ(Player.MusicPosition(), 0);
    EXPECT_EQ(Player.MusicLength("battle"), 0);
}
