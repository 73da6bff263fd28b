/*
 * Plays battles in the real window and takes pictures of their stages. Meet() sets the army,
 * invents an enemy society and hands both to the combat controller, then waits until the answers
 * are on screen. The tests go on by pressing answers, letting seconds pass and reading items by
 * name. Outcomes come back through a callback into _results, in the order in which the battles
 * end.
 */
#include "combat/combat_controller.h"
#include "core/rules/global.h"
#include "core/settings/localization_manager.h"
#include "events/engine/interface/icons_context.h"
#include "shell/common/qt_text.h"
#include "societies/society_controller.h"
#include "tasks/framework/effect_queue.h"
#include "ui/window.h"

#include <QElapsedTimer>

namespace {

class BattleOnScreen : public Window {
protected:
    void Meet(const char* reason, const std::string& cellId, int ours, const char* people, int theirs)
    {
        GameContext& game = GameContext::Current();
        game.ResourcesContext["army"].SetCount(ours);
        CombatController::Instance().Initialize(
            std::make_shared<IQueueLocker>(),
            SocietyController::Instance().GenerateFakeSociety(people, "sea_people", theirs), game.GetCell(cellId),
            reason, [this](CombatResult result) { _results.push_back(result); });
        // A failed assertion leaves only this helper, not the test that called it.
        ASSERT_TRUE(RunTo("battle/answer2"));
    }
    void Press(const QString& button)
    {
        ASSERT_TRUE(RunTo(button));
        Run(0.2);
        Click(button);
        // The mouse moves on from the button, so that hovering over it does not disturb the next
        // check or picture.
        QTest::mouseMove(_window, {});
        Run(0.2);
    }
    void FightItOut()
    {
        // Stops after 200 seconds even if the fight goes on, so a battle that never ends fails in
        // the caller's checks instead of hanging. The last second lets the result appear.
        for (int second = 0; second < 200 && CombatController::Instance().IsFighting(); ++second)
            Run(1);
        Run(1);
    }
    void Look(const QString& name)
    {
        CheckTexts();
        Picture("battle_" + name);
    }

    std::vector<CombatResult> _results;
};

}

TEST_F(BattleOnScreen, Pictures)
{
    BeginGame();
    Answer();

    // The numbers steer the outcome: 40 against 400 is there to be lost, 320 against 280 lasts
    // long enough for a retreat, and 2000 against 60 is there to be won.
    Meet("annexation", Global::StartCell(), 40, "nubian", 400);
    Look("1_defence");
    // Before the fight there is nothing to retreat from, and Escape must not ask about leaving
    // either.
    EXPECT_FALSE(CanPress("redCross"));
    QTest::keyClick(_window, Qt::Key_Escape);
    Run(0.2);
    EXPECT_FALSE(Item("confirmation"));
    Press("answer1");
    Look("2_night");
    FightItOut();
    Look("3_lost");
    Answer();

    Meet("raid", Global::StartCell(), 320, "libyan", 280);
    Press("answer0");
    Run(3.5);
    QTest::keyClick(_window, Qt::Key_Escape);
    Run(0.2);
    QTest::mouseMove(_window, Centre("redCross"));
    Run(0.5);
    EXPECT_TRUE(Item("tooltip")) << "the cross orders the retreat";
    Look("4_fight");
    Press("redCross");
    Run(1);
    Look("5_retreat");
    Answer();

    Meet("subjugation", "ED09", 2000, "asian", 60);
    // This answer puts the battle off. It leaves the screen and waits as the newest event icon,
    // which has the highest index: with three icons that is effects/icon2. Resuming must find the
    // 60 enemies unchanged.
    Press("answer3");
    EXPECT_FALSE(Item("battle"));
    Press("effects/icon" + QString::number(GameContext::Current().EventIcons().Icons().size() - 1));
    ASSERT_TRUE(Item("battle"));
    EXPECT_EQ(Text("enemy/figure"), "60");
    Tap("feature0");
    Run(0.1);
    Run(0.6);
    EXPECT_TRUE(Item("tooltip"));
    Look("6_resumed");
    Press("answer0");
    FightItOut();
    Look("7_won");
    Press("answer0");
    ASSERT_TRUE(RunTo("closeEvent"));
    Look("8_mercy");
    EXPECT_EQ(_results, (std::vector{CombatResult::PlayerLose, CombatResult::PlayerRetreatDuringBattle,
                                     CombatResult::PlayerWin}));
}

TEST_F(BattleOnScreen, TheLongestPreparationShowsItsForecastPictures)
{
    BeginGame();
    Answer();
    Meet("civilWarAnnexation", Global::StartCell(), 400, "nubian", 400);
    Look("9_civil_war");
    // The story with the longest forecast must still fit into its field.
    EXPECT_FALSE(Item("battleStory")->property("overflows").toBool());

    Press("answer0");
    QTest::mouseMove(_window, Centre("redCross"));
    Run(0.5);
    EXPECT_TRUE(Text("tooltip").contains(ToQt(LM("trial_varnu_conquer_failed_title")))) << qPrintable(Text("tooltip"));
}

TEST_F(BattleOnScreen, WaitsWhileThePlayerIsAskedWhetherHeLeaves)
{
    BeginGame();
    Answer();
    Meet("raid", Global::StartCell(), 320, "libyan", 280);
    Press("answer0");
    _window->close();
    // The figure is read once the question is open. It must stay the same for three seconds, and
    // change again only after the player has chosen to stay.
    Run(0.2);
    const QString ours = Text("player/figure");
    Run(3);
    EXPECT_EQ(Text("player/figure"), ours);
    Click("confirmation/no");
    Run(3);
    EXPECT_NE(Text("player/figure"), ours);
}

// Run by bench/frames.
TEST_F(BattleOnScreen, DISABLED_FrameRate)
{
    // The DISABLED_ prefix keeps this out of ordinary runs. Elapsed time gives the rate and
    // processor time the cost: 150 frames in 3000 ms with 600 ms of processor time print as 50
    // frames a second and 4 ms each.
    constexpr int Frames = 150;
    BeginGame(DefaultLanguage(), {1280, 800});
    Answer();
    Meet("raid", Global::StartCell(), 400, "libyan", 400);
    Press("answer0");
    QElapsedTimer timer;
    timer.start();
    const std::clock_t start = std::clock();
    for (int frame = 0; frame < Frames; ++frame)
        Run(0.03);
    std::printf("battle: %.0f frames a second, %.0f ms of processor each\n", 1e3 * Frames / double(timer.elapsed()),
                1e3 * double(std::clock() - start) / CLOCKS_PER_SEC / Frames);
}
