/*
 * Works the settings screens by mouse and keyboard, from the main menu as well as inside a running
 * game, and checks what reaches the stored state, the screen and the camera. Tests of the main
 * menu start with Open, while those in a game start with BeginGame and go in through the game
 * menu. The stored state, the map pointer and the camera are shared instances, so the tests read
 * and set the same objects that the application uses.
 */
#include "ui/window.h"

#include "core/game_context.h"
#include "core/settings/global_state.h"
#include "core/settings/localization_manager.h"
#include "events/engine/interface/event_dialog.h"
#include "shell/common/map_pointer.h"
#include "view/map/camera/camera_scripts.h"

using Settings = Window;

TEST_F(Settings, BothPagesAndTheCreditsPictures)
{
    Open();
    ASSERT_TRUE(RunTo("settings"));
    Click("settings");
    Run(0.2);
    CheckTexts();
    Picture("settings_first");
    Click("switchMode");
    Run(0.2);
    EXPECT_FALSE(Item("sounds") || Item("quality"));
    Click("lighterGraphics");
    EXPECT_TRUE(GlobalState::Instance().UseGrapicOptimization());
    CheckTexts();
    Picture("settings_graphics");

    // The quality control is not on the page until this property is set, and the run after it
    // gives the panels time to appear before Centre asks for their place.
    Item("settingsScreen")->setProperty("showsGraphicsPanels", true);
    Run(0.2);
    // The click lands to the right of the control's centre by a 25th of the window's height, 43
    // pixels at a height of 1080. This single click has to change several values together: quality
    // 3 brings anisotropic 4, anti-aliasing 2 and shadows 1.
    QTest::mouseClick(_window, Qt::LeftButton, {}, Centre("quality") + QPoint(_window->height() / 25, 0));
    Run(0.2);
    const GlobalState& stored = GlobalState::Instance();
    EXPECT_EQ(stored.GraphicsQuality(), 3);
    EXPECT_EQ(stored.Anisotropic(), 4);
    EXPECT_EQ(stored.AntiAliasing(), 2);
    EXPECT_EQ(Item("shadows")->property("value"), 1);
    CheckTexts();
    Picture("settings_graphics_panels");
    QTest::keyClick(_window, Qt::Key_Escape);
    Run(0.2);
    ASSERT_TRUE(Item("sounds")) << "the key steps back one page";
    QTest::keyClick(_window, Qt::Key_Escape);

    ASSERT_TRUE(RunTo("credits"));
    Click("credits");
    Run(0.2);
    ASSERT_FALSE(Item("newGame"));
    // Without a position QTest clicks the centre of the window, so a right click on no particular
    // button has to lead back to the main menu.
    QTest::mouseClick(_window, Qt::RightButton);
    Run(0.2);
    EXPECT_TRUE(Item("newGame"));
}

TEST_F(Settings, AWindowFitsOnASmallScreen)
{
    Open();
    ASSERT_TRUE(RunTo("settings"));
    Click("settings");
    Run(0.2);
    Click("switchMode");
    for (int press = 1; press <= 2; ++press) { // to the full screen and back
        Run(0.2);
        Click("windowed");
    }
    const QSize room = _window->screen()->availableSize();
    // boundedTo takes the smaller width and the smaller height, so the two sizes are equal only if
    // the minimum fits both ways. A minimum of 1280x720 in a room of 1024x768 would become
    // 1024x720 and fail.
    EXPECT_EQ(_window->minimumSize().boundedTo(room), _window->minimumSize());
}

TEST_F(Settings, OnlyWhatARunningGameDoesNotFollowAsksForANewOne)
{
    BeginGame();
    // Goes from the game through its menu to one option and back again. An empty page means that
    // the option is on the page shown first. The last half second gives the game time to raise a
    // dialog before the caller looks for one.
    const auto change = [&](const QString& page, const QString& option) {
        Click("menu");
        ASSERT_TRUE(RunTo("gameMenu/settings"));
        Click("gameMenu/settings");
        Run(0.2);
        if (!page.isEmpty())
            Click(page);
        Run(0.2);
        Click(option);
        Click("settingsScreen/redCross");
        Run(0.2);
        Click("gameMenu/continue");
        Run(0.5);
    };
    change("switchMode", "lighterGraphics");
    EXPECT_FALSE(EventDialogController::Instance().Shown());
    change("", "tutorial");
    ASSERT_TRUE(EventDialogController::Instance().Shown());
    EXPECT_EQ(EventDialogController::Instance().Shown()->Header(), LM("settings_restart_1"));
}

TEST_F(Settings, TheJoystickMovesTheMapAndSpaceEndsTheTurnPictures)
{
    BeginGame();
    EXPECT_FALSE(Item("joystick"));
    Click("menu");
    ASSERT_TRUE(RunTo("gameMenu/settings"));
    Click("gameMenu/settings");
    Run(0.2);
    Click("joystickMode");
    Picture("settings_in_game");
    const int turn = GameContext::Current().Turn();
    Click("settingsScreen/redCross");
    Run(0.2);
    // The menu is still open, so Space must not end the turn here. The comparison with turn
    // further down covers this press and the one made under the question.
    QTest::keyClick(_window, Qt::Key_Space);
    Run(0.2);
    Click("gameMenu/continue");
    Run(0.5);
    ASSERT_TRUE(Item("joystick"));

    const CameraScripts& rig = CameraScripts::Instance();
    const QPoint right = Centre("joystick") + QPoint(_window->height() / 12, 0);
    // Holds the joystick for 0.3 seconds and returns how far the camera went in that time. It also
    // checks that the camera stands still once the button is released.
    const auto push = [&] {
        const QPointF from = rig.CurrentPosition();
        QTest::mousePress(_window, Qt::LeftButton, {}, right);
        Run(0.3);
        const QPointF way = rig.CurrentPosition() - from;
        Picture("joystick");
        QTest::mouseRelease(_window, Qt::LeftButton, {}, right);
        const QPointF end = rig.CurrentPosition();
        Run(0.3);
        EXPECT_EQ(rig.CurrentPosition(), end);
        return way;
    };
    MapPointer::Instance().CameraMoveLocked = true;
    EXPECT_EQ(push(), QPointF());
    MapPointer::Instance().CameraMoveLocked = false;
    const QPointF usual = push();
    EXPECT_GT(usual.x(), 10); // the right of the screen is the south-east
    EXPECT_NEAR(usual.y(), -usual.x(), 1);
    // Index 1 has to halve the speed: if the usual push went 40 along x, this one must give 20
    // within 0.1. That holds only because both pushes last equally long.
    GlobalState::Instance().SetCameraKeyboardSensitiveIndex(1);
    EXPECT_NEAR(push().x(), usual.x() / 2, 0.1);

    Answer();
    QTest::keyClick(_window, Qt::Key_Escape); // the question whether to leave
    Run(0.2);
    QTest::keyClick(_window, Qt::Key_Space);
    Run(0.2);
    Click("no");
    Run(0.2);
    EXPECT_EQ(GameContext::Current().Turn(), turn);
    QTest::keyClick(_window, Qt::Key_Space);
    Answer();
    EXPECT_EQ(GameContext::Current().Turn(), turn + 1);
}
