/*
 * Steps a FadeController through fixed frames and checks its alpha, its activity and its callback,
 * also when one command breaks off another.
 */
#include "shell/common/fade_controller.h"

#include <gtest/gtest.h>

class FadeTest : public testing::Test {
protected:
    void Run(int frames)
    {
        // An eighth of a second is exact in binary, so a fade of 0.5 seconds takes four frames and
        // is half done after two.
        for (int i = 0; i < frames; ++i)
            Runner.RunFrame(0.125);
    }

    RoutineRunner Runner;
    FadeController Fade{Runner};
};

TEST_F(FadeTest, FadesInAndCallsBackAFrameLater)
{
    int calls = 0;
    Fade.Hide();
    Fade.FadeIn(0.5f, [&] { ++calls; });
    Run(2);
    EXPECT_TRUE(Fade.IsActive());
    EXPECT_FLOAT_EQ(Fade.Alpha(), 0.5f);
    Run(2);
    EXPECT_FLOAT_EQ(Fade.Alpha(), 1);
    EXPECT_EQ(calls, 0);
    Run(3);
    EXPECT_EQ(calls, 1);
}

TEST_F(FadeTest, EachCommandEndsTheFadeBeforeIt)
{
    bool wasCalled = false;
    Fade.FadeIn(0.5f, [&] { wasCalled = true; });
    Run(2);
    Fade.FadeOut(0.5f);
    Run(2);
    EXPECT_FLOAT_EQ(Fade.Alpha(), 0.5f);
    Fade.Show();
    // A full second outlasts both fades, so a leftover of either would show.
    Run(8);
    EXPECT_TRUE(Fade.IsActive());
    EXPECT_FLOAT_EQ(Fade.Alpha(), 1);
    EXPECT_FALSE(wasCalled);
}

TEST_F(FadeTest, FadesOutOnlyWhatIsShown)
{
    Fade.FadeOut(0.5f);
    Run(4);
    EXPECT_FALSE(Fade.IsActive());
    Fade.FadeOut(0.5f);
    Fade.Hide();
    EXPECT_FALSE(Fade.IsActive());
    Fade.SetAlpha(1.7f);
    EXPECT_FLOAT_EQ(Fade.Alpha(), 1);
}
