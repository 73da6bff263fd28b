/*
 * Shows rain, sandstorm, earthquake and disasters on the map, and checks them by opacity, redraw
 * signals, camera pose and tasks, with pictures besides. Effects are started directly through
 * EffectController or RunEvent, and the seconds given to Run decide which moment of them is seen.
 * DisasterOnScreen builds its village in the constructor, so that its tests find a house to strike
 * and a worker at home.
 */
#include "ui/window.h"

#include "core/game_controller.h"
#include "core/rules/global.h"
#include "events/engine/globals.h"
#include "tasks/improvements/buildings/construction.h"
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
    const QSignalSpy changes(Item("rain")->parentItem()->findChild<QObject*>("weather"), SIGNAL(changed()));
    ASSERT_TRUE(changes.isValid());
    Picture("rain");
    Click(QString::fromStdString(Global::StartCell()) + "/task_improvements_name");
    Run(0.6);
    Picture("rain_menu");
    weather.SetRain(0);
    weather.SetSandstorm(1);
    Run(3.1);
    EXPECT_TRUE(Item("sandstorm") && !Item("rain"));
    Picture("sandstorm");
    weather.SetSandstorm(0);
    Run(3.1);
    EXPECT_FALSE(Item("sandstorm"));

    // Counted once the sandstorm is gone. That it is above zero proves the spy hears the signal,
    // without which the equality below would mean nothing.
    const qsizetype sandstorm = changes.size();
    EXPECT_GT(sandstorm, 0);
    Run(0.2);
    EXPECT_EQ(changes.size(), sandstorm) << "fair weather draws nothing";
}

TEST_F(WeatherOnScreen, AnEarthquakeShakesTheViewAndLeavesTheCameraAlone)
{
    BeginGame();
    Answer();
    const MapCamera& camera = *qobject_cast<TerrainItem*>(Item("terrain"))->camera;
    // Where the camera's target falls on the screen: a shake moves this point while the pose stays
    // the same.
    const auto middle = [&] { return camera.ToScreen(camera.Target()); };
    const MapCamera::Pose pose = camera.CurrentPose();
    const QVector3D atRest = middle();

    // The first earthquake lasts 0.6 seconds and is over by itself after 0.4 + 0.3. The second is
    // ended by a duration of 0, and the view must be back at rest at once, without another frame.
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

/// Each is played from its first dialog to its end, in a village of one house.
class DisasterOnScreen : public Window {
protected:
    DisasterOnScreen()
    {
        BeginGame();
        Answer();
        // Keeps chance events from mixing their dialogs with those of the disaster under test.
        Global::GlobalsEvent().RandomEventsBlocked = true;
        Game().SetPopulationLimit(9);
        Game().SetPopulation(5);
        for (const char* id : {"food", "production", "luxury"})
            Game().ResourcesContext[id].SetCount(100);
        Events::CellSource::Resolve(Home(), CompleteImprovementEffect(GetImprovement("houses")));
        Home().AddWorker();
        Answer();
    }

    static GameContext& Game() { return GameContext::Current(); }
    static CellContext& Home() { return Game().GetCell(Global::StartCell()); }

    void ShowDialog(const QString& picture)
    {
        ASSERT_TRUE(RunUntil([] { return EventDialogController::Instance().Shown(); }));
        Run(0.5);
        CheckTexts();
        Picture(picture);
    }
    void Fight(const char* hazard, const QString& picture)
    {
        // The order is the first ability of the hazard's task, and Press tells whether it was
        // taken.
        const auto order = [&] { return Home().GetTask(hazard)->ActivatedAbilities[0]->Press(); };
        ASSERT_TRUE(order());
        Run(1);
        Picture(picture + "_fought");
        // Ends as soon as the hazard is gone; forty turns are the limit, so that a fight without
        // end fails instead of hanging. Answer comes first, so that no dialog is open when the
        // turn ends.
        for (int turn = 0; turn < 40 && Home().HasTask(hazard); ++turn) {
            Answer();
            GameController::Instance().Turn();
            Run(0.1);
        }
        EXPECT_FALSE(Home().HasTask(hazard));
    }
};

TEST_F(DisasterOnScreen, DISABLED_Pictures)
{
    Game().RunEvent("RandomEpidemic");
    ShowDialog("epidemic");
    Answer();
    Fight("task_disease_name", "epidemic");
    ShowDialog("epidemic_over");
    Answer();

    Game().RunEvent("RandomFire");
    ShowDialog("fire");
    Answer();
    Fight("task_fire_name", "fire");
    Run(2);
    Picture("fire_over");
}

TEST_F(DisasterOnScreen, DISABLED_FloodPictures)
{
    Game().AddTurn(20);
    Game().GetCell("MW01").SetIsExplored(true);
    Global::GlobalsEvent().SelectedStartBonusCult = "Ptah";
    Answer();
    const auto flood = Game().RunEvent("RandomWaterflood");
    ShowDialog("flood");
    EventDialogController::Instance().PressRedCross();
    // Set by hand so that the flood strikes within the next half second, rather than after turns
    // of play and by chance.
    flood->Set("_damageChance", 1);
    flood->Duration = 0;
    Run(0.5);
    ShowDialog("flood_struck");
    Answer();
    Picture("flood_over");
    EXPECT_TRUE(Home().HasTask("houses_ruined"));
}
