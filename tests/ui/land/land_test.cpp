/*
 * Plays two jobs on the home cell through the window, a lion hunt and the draining of a swamp, and
 * takes pictures on the way. Begin must come first, as it starts the game and leaves the cell one
 * worker. Hear raises an event and closes its dialog, Order clicks a task's icon and button, and
 * PlayWhile passes turns until that task is gone. A task has to be on the cell before Order can
 * find its icon.
 */
#include "core/rules/global.h"
#include "events/engine/globals.h"
#include "events/engine/interface/event_dialog.h"
#include "shell/common/qt_text.h"
#include "tasks/land/animals/predators.h"
#include "tasks/land/nature/land_change.h"
#include "tasks/land/places/swamps.h"
#include "tasks/task_kind.h"
#include "ui/window.h"
#include "view/map/camera/camera_scripts.h"
#include "view/map/map_geometry.h"

namespace {

class LivingLand : public Window {
protected:
    static GameContext& Game() { return GameContext::Current(); }
    static CellContext& Home() { return Game().GetCell(Global::StartCell()); }
    static QString AtHome(const QString& name) { return ToQt(Home().ID()) + '/' + name; }

    void Begin()
    {
        BeginGame();
        Global::GlobalsEvent().RandomEventsBlocked = true;
        Game().ResourcesContext["food"].Add(500);
        for (const auto& task : Home().AssignedTasks())
            if (task->Name() != "task_improvements_name")
                Home().RemoveTask(*task);
        Home().SetWorkersCount(1);
        CameraScripts::Instance().SetPosition(MapGeometry::Flat(MapGeometry::Of(Home()).PlaceOf(Home())));
    }

    // The button gets two clicks: one in the loop, after which the picture is taken and the texts
    // are checked, and a last one when both are done.
    void Order(const QString& icon, const QString& button)
    {
        Run(1);
        for (const QString& name : {icon, button}) {
            Click(AtHome(name));
            Run(0.5);
            Picture("land_" + name);
        }
        CheckTexts();
        Click(AtHome(button));
    }

    // Stops after 20 turns at the latest, so a task that never ends fails the check below instead
    // of hanging the test.
    void PlayWhile(const char* taskName)
    {
        for (int turn = 0; turn < 20 && Home().HasTask(taskName); ++turn) {
            Home().Turn();
            Home().AfterTurn();
        }
        Run(1);
        EXPECT_FALSE(Home().HasTask(taskName));
    }

    void Hear(const char* eventId, const CellContext* cell = nullptr)
    {
        Game().RunEvent(eventId, cell);
        // A failed ASSERT leaves only this method; the test that called it goes on.
        ASSERT_TRUE(RunUntil([] { return EventDialogController::Instance().Shown() != nullptr; }));
        Run(0.5);
        CheckTexts();
        Picture(QString("land_") + eventId);
        EventDialogController::Instance().PressRedCross();
    }
};

}

TEST_F(LivingLand, ALionIsHuntedAndASwampDrainedPictures)
{
    Begin();
    Hear("RandomLionsAttacks", &Home());
    Hear("RandomPharaonHunt");
    Order(LionTaskTemplate::TaskName, "ability_attack_animal_name");
    PlayWhile(LionTaskTemplate::TaskName);
    Picture("land_lion_killed");

    ReplaceLand(Home(), Consts::LandType::SwampGathering);
    TaskTemplate::CreateTaskFrom<SwampTaskTemplate>(Home());
    (*std::ranges::find(Game().Model().Techs, "tech_public_works", &Tech::ID))->Explored = true;
    Order(SwampTaskTemplate::TaskName, ClearLandEffect::Swamp);
    PlayWhile(SwampTaskTemplate::TaskName);
    Picture("land_swamp_drained");
}
