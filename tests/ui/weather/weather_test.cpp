#include "ui/window.h"

#include "core/rules/global.h"
#include "view/map/camera/camera_scripts.h"
#include "view/map/terrain/terrain_item.h"

#include <QSignalSpy>

using WeatherOnScreen = Window;

TEST_F(WeatherOnScreen, Pictures)
{
    BeginGame();
    Answer();
    EffectController& weather = EffectController::Instance();

    weather.SetRain(1);
    Run(1.1);
    EXPECT_NEAR(Item("rain")->opacity(), 0.2, 0.001);
    Picture("rain");
    weather.SetRain(0);
    weather.SetSandstorm(1);
    Run(3.1);
    EXPECT_TRUE(Item("sandstorm") && !Item("rain"));
    Picture("sandstorm");
    weather.SetSandstorm(0);
    Run(3.1);
    EXPECT_FALSE(Item("sandstorm"));

    const QSignalSpy changes(_window->findChild<QObject*>("weather"), SIGNAL(changed()));
    Run(0.2);
    EXPECT_TRUE(changes.isEmpty()) << "fair weather draws nothing";
}

TEST_F(WeatherOnScreen, AnEarthquakeShakesTheViewAndLeavesTheCameraAlone)
{
    BeginGame();
    Answer();
    const MapCamera& camera = *qobject_cast<TerrainItem*>(Item("terrain"))->camera;
    const auto middle = [&] { return camera.ToScreen(camera.Target()); };
    const MapCamera::Pose pose = camera.CurrentPose();
    const QVector3D atRest = middle();

    for (const bool isCutShort : {false, true}) {
        EffectController::Instance().RunEarthquake(0.6f);
        Run(0.4);
        EXPECT_GT(middle().distanceToPoint(atRest), 4);
        EXPECT_EQ(camera.CurrentPose(), pose);
        if (isCutShort)
            EffectController::Instance().RunEarthquake(0);
        else
            Run(0.3);
        EXPECT_EQ(middle(), atRest);
    }
}
