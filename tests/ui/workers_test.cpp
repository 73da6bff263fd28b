/*
 * Moves workers about the map by mouse and finger and compares what the window shows with what the
 * game counts. Begin leaves three idle workers and fills _cells with free cells that can be
 * reached on screen; the tests then take their cells by index or use the start cell. State is set
 * directly in GameContext, gestures go through the helpers of Window, and Run or Answer lets the
 * window catch up before it is read.
 */
#include "ui/window.h"

#include "core/game_context.h"
#include "core/map_view.h"
#include "core/rules/global.h"
#include "events/engine/interface/icons_context.h"
#include "events/world/economy/calamities.h"
#include "societies/society_context.h"
#include "tasks/framework/effect_queue.h"
#include "tasks/framework/task_template.h"
#include "shell/common/map_pointer.h"
#include "shell/common/qt_text.h"
#include "view/map/camera/camera_scripts.h"
#include "view/map/map_geometry.h"
#include "view/map/terrain/terrain_item.h"
#include "view/workers/cell_figures.h"
#include "view/workers/population_view_controller.h"

#include <QQmlApplicationEngine>
#include <QSignalSpy>

namespace {

class WorkersWindow : public Window {
protected:
    /// Three idle workers, and the cells on screen that have room for one.
    void Begin()
    {
        BeginGame();
        // The cells are emptied before the population is set, so that all three workers are idle.
        for (CellContext* cell : Game().AllCells())
            cell->RemoveWorkers();
        Game().SetPopulationLimit(10);
        Game().SetPopulation(3);
        Answer();
        // Keeps clear of the edges of the window: at 1280 × 720 a centre must lie at x 150 to 1129
        // and y 120 to 539.
        const QRect middle = QRect({}, _window->size()).marginsRemoved({150, 120, 150, 180});
        // Item comes before Centre because a cell out of sight has no item to take the centre of.
        for (CellContext* cell : Game().AllCells())
            if (cell->CanPlaceWorker() && Item(Name(*cell)) && middle.contains(Centre(Name(*cell))))
                _cells.push_back(cell);
        // A failed assertion leaves only this method, so the tests wrap the call in
        // ASSERT_NO_FATAL_FAILURE to stop as well.
        ASSERT_GE(_cells.size(), 2);
    }

    static GameContext& Game() { return GameContext::Current(); }
    static QString Name(const CellContext& cell) { return QString::fromStdString(cell.ID()); }
    static QString Worker(const CellContext& cell) { return Name(cell) + "/worker"; }

    /// Work that ends when the last worker leaves, or with two taps on its icon.
    static void GiveWork(CellContext& cell)
    {
        for (const auto& task : cell.AssignedTasks())
            cell.RemoveTask(*task);
        // The worker comes before the task, since the task may be cancelled when the cell is
        // empty.
        ASSERT_TRUE(cell.AddWorker());
        cell.AddTask(TaskTemplate()
                         .Name("work")
                         .Text(LM("task_explore_text"))
                         .Complexity(10)
                         .WithParameters({.CancelableWhenEmpty = true, .TaskIconId = "icon_axe"})
                         .Create());
    }

    struct Pinch {
        QString Target;
        double Wait;        // before the second finger comes
        bool IsTargetFirst; // the other finger lies on the map
        // The id of a finger: 0 came down first, 1 second. The other one, 1 - LiftedFirst, stays
        // down 0.1 seconds longer.
        int LiftedFirst;
    };
    // Plays one pinch with a finger on the target and one 130 pixels above it. Each statement with
    // touchEvent sends one event when its temporary ends, and a finger that stays down is named in
    // it as stationary. Ids follow the order of arrival, so 0 belongs to first and 1 to second
    // whichever of them is the target.
    void Do(const Pinch& pinch)
    {
        const QPoint target = Centre(pinch.Target), ground(target.x(), target.y() - 130);
        const QPoint first = pinch.IsTargetFirst ? target : ground, second = pinch.IsTargetFirst ? ground : target;
        QTest::touchEvent(_window, Finger()).press(0, first, _window);
        Run(pinch.Wait);
        QTest::touchEvent(_window, Finger()).stationary(0).press(1, second, _window);
        Run(0.1);
        // Even if the first finger had time to pick up a worker, the second must make him be put
        // down.
        EXPECT_FALSE(Item("carriedWorker"));
        // Only finger 0 really moves, by 3 pixels, while finger 1 is sent again at its old place.
        QTest::touchEvent(_window, Finger()).move(0, first + QPoint(3, 0), _window).move(1, second, _window);
        Run(0.03);
        const int left = 1 - pinch.LiftedFirst;
        QTest::touchEvent(_window, Finger())
            .release(pinch.LiftedFirst, pinch.LiftedFirst ? second : first, _window)
            .stationary(left);
        Run(0.1);
        QTest::touchEvent(_window, Finger()).release(left, left ? second : first, _window);
        Run(0.1);
    }

    std::vector<CellContext*> _cells;
};

}

TEST_F(WorkersWindow, CarryingHiringAndDismissingPictures)
{
    ASSERT_NO_FATAL_FAILURE(Begin());
    CellContext &one = *_cells[0], &other = *_cells[1];
    const QPoint first = Centre(Name(one)), second = Centre(Name(other));
    Picture("workers_idle");

    // In a window 720 pixels high this is 120 to the right and 40 down from the centre.
    const QPoint bareGround = first + QPoint(_window->height() / 6, _window->height() / 18); // of the same cell
    Carry("idleWorkers", bareGround);
    EXPECT_TRUE(Item("carriedWorker") && Item(Name(other) + "/slot"));
    EXPECT_EQ(MapPointer::Instance().DropTarget, one.ID());
    Picture("workers_carried");
    Drop(bareGround);
    EXPECT_EQ(one.WorkersCount(), 1);
    EXPECT_EQ(Text("idleWorkers/count"), "2");
    // A drop must also clear what the carrying set up: the figure, the marked slots and the block
    // on dragging the map.
    EXPECT_FALSE(Item("carriedWorker") || Item("slot") || MapPointer::Instance().disableDrag);

    DragByFinger(Worker(one), second);
    EXPECT_EQ(std::pair(one.WorkersCount(), other.WorkersCount()), std::pair(0, 1));
    DragByFinger("idleWorkers", first);
    Picture("workers_placed");
    // The other cell already has its worker, so the carried one goes back and both counts stay at
    // 1.
    Drag(Worker(one), second); // full
    EXPECT_EQ(std::pair(one.WorkersCount(), other.WorkersCount()), std::pair(1, 1));
    Drag(Worker(one), Centre("idleWorkers"));
    EXPECT_EQ(one.WorkersCount(), 0);

    // The third quick click is the first of the next two.
    for (int click = 0; click < 3; ++click)
        QTest::mouseClick(_window, Qt::LeftButton, {}, bareGround);
    // Lets the leftover third click lapse, or it could pair with the click on the worker that
    // follows. The first two clicks have placed one worker.
    Run(0.4);
    EXPECT_EQ(one.WorkersCount(), 1);
    Click(Worker(one));
    Click(Worker(one));
    Run(0.4);
    EXPECT_EQ(one.WorkersCount(), 0);

    for (const QString& people : {Worker(other), QString("idleWorkers")}) {
        QTest::mouseClick(_window, Qt::RightButton, {}, Centre(people));
        Run(0.4);
        EXPECT_FALSE(Item("carriedWorker")) << qPrintable(people);
    }

    // A drop waits for what the game is showing.
    Carry(Worker(other), Centre("idleWorkers"));
    // Keeps the queue busy for one second. The drop comes after 0.1 seconds and must not count
    // yet; a further second lets the effect end and the worker leave the cell.
    EffectQueue::Instance().Add([]() -> Routine { co_await Seconds{1}; });
    Run(0.1);
    Drop(Centre("idleWorkers"));
    EXPECT_EQ(other.WorkersCount(), 1);
    Run(1);
    EXPECT_EQ(other.WorkersCount(), 0);

    ResourceContext& food = Game().ResourcesContext["food"];
    Game().ResourcesContext["luxury"].SetCount(5);
    // Being short by 0.02 is enough for a refusal, so the population stays at 3. One more food
    // then pays for the fourth worker, and as both cells are empty, all four are idle.
    food.SetCount(Game().WorkerFoodCost() - 0.02f);
    Run(0.1);
    Click("addWorker");
    Run(0.3);
    EXPECT_EQ(Game().Population(), 3);
    CheckTexts();
    Picture("workers_too_dear");
    food.Add(1);
    Run(0.1);
    Click("addWorker");
    Run(0.3);
    EXPECT_EQ(Text("idleWorkers/count"), "4");

    const auto reasonToStay = [] { return PopulationViewController().GetKillWorkerTooltip(); };
    // Reads the tooltip anew at each call, so it follows the changes of state between the checks.
    const auto names = [&](std::string_view key) { return reasonToStay().find(LM(key)) != std::string::npos; };
    Game().UIState().SetButtonLocked("del_worker", true);
    // While the button is locked, the general reason stands in the tooltip and the one about the
    // last worker does not.
    EXPECT_TRUE(names("ui_can_not_be_done") && !names("ui_cant_kill_worker_description"));
    Game().UIState().SetButtonLocked("del_worker", false);

    // The idle go first; then one who works fades away. The last one stays.
    ASSERT_TRUE(one.AddWorker() && other.AddWorker());
    // Two of the four are at work and two idle. The idle ones bring the population to 3 and 2, and
    // the third click takes the worker of the first cell.
    for (const int left : {3, 2, 1}) {
        Run(0.6);
        Click("killWorker");
        EXPECT_EQ(Game().Population(), left);
    }
    Run(0.3);
    // The count falls at once while the figure is still drawn; it is gone only after Answer has
    // let the game finish showing it.
    EXPECT_TRUE(one.WorkersCount() == 0 && Item(Worker(one)));
    Answer();
    EXPECT_FALSE(Item(Worker(one)));
    Click("killWorker");
    EXPECT_TRUE(names("ui_cant_kill_worker_description"));
    EXPECT_EQ(Game().Population(), 1);
    // Hiring left about 0.98 food, the cost less 0.02 plus 1 less the cost, so the rest has come
    // in since.
    EXPECT_GT(food.Count(), 10);
}

TEST_F(WorkersWindow, TheButtonsOfTheBarTellWhatAPressTakes)
{
    ASSERT_NO_FATAL_FAILURE(Begin());
    for (const char* id : {"food", "luxury"})
        Game().ResourcesContext[id].SetCount(500);
    // Steps the clocks first, so that the tooltip has taken in the latest change of state.
    const auto tells = [&](const char* button, const std::string& words) {
        Run(0.1);
        return Item(button)->property("tooltip").toString().contains(ToQt(words));
    };
    const auto crowded = [](int percent) { return LM("ui_create_worker_crowded", percent); };

    Game().SetPopulation(10);
    Game().SetPopulationLimit(11);
    EXPECT_FALSE(tells("addWorker", crowded(10))) << "there is room for him";
    Game().SetPopulationLimit(10);
    // The tooltip must foretell the effect that the click then brings. With a limit of 10, the
    // eleventh worker makes it 20 percent and the twelfth 30, which is why 40 is expected further
    // down.
    for (const int percent : {20, 30}) {
        Answer();
        EXPECT_TRUE(tells("addWorker", crowded(percent)));
        Click("addWorker");
        Run(0.3);
        EXPECT_FLOAT_EQ(Events::GeneralOverpopulation::GetEffect() * 100, percent);
    }

    ResourceContext& food = Game().ResourcesContext["food"];
    Game().UIState().SetTooltip("add_worker", "tutorial_create_worker");
    Game().UIState().SetTooltipLocked("add_worker", true);
    const std::string reason = LM("random_pharaoh_button_text_locked");
    food.SetCount(500);
    EXPECT_FALSE(tells("addWorker", reason));
    food.SetCount(0);
    // Without food the button must give the reason for its lock and the warning of crowding
    // together, although a tutorial has locked its own tooltip.
    EXPECT_TRUE(tells("addWorker", reason) && tells("addWorker", crowded(40))) << "a lesson hides neither";

    const std::string busy = LM("ui_kill_worker_busy");
    // With two people and one at work, an idle one can still go. Once both work, the tooltip must
    // say that the next to go is busy.
    Game().SetPopulation(2);
    ASSERT_TRUE(_cells[0]->AddWorker());
    EXPECT_FALSE(tells("killWorker", busy));
    ASSERT_TRUE(_cells[1]->AddWorker());
    EXPECT_TRUE(tells("killWorker", busy));
    Game().SetPopulation(1);
    EXPECT_FALSE(tells("killWorker", busy)) << "the last one stays";
}

TEST_F(WorkersWindow, TwoFingersPressNothing)
{
    ASSERT_NO_FATAL_FAILURE(Begin());
    CellContext& cell = Game().GetCell(Global::StartCell());
    ASSERT_NO_FATAL_FAILURE(GiveWork(cell));
    Answer();
    const int turn = Game().Turn();
    // Four targets, two waits, two orders of arrival and two of lifting make 32 cases. The cell,
    // the turn and the idle count are not reset between them, so each case must leave them as it
    // found them.
    for (const QString& target : {Worker(cell), Name(cell) + "/work", QString("idleWorkers"), QString("endTurn")})
        for (const double wait : {0.0, 0.4})
            for (const bool isTargetFirst : {true, false})
                for (const int liftedFirst : {0, 1}) {
                    SCOPED_TRACE(target.toStdString() + " wait " + std::to_string(wait) + " first "
                                 + std::to_string(isTargetFirst) + " lifted " + std::to_string(liftedFirst));
                    for (int time = 0; time < 2; ++time) // some act at the second tap
                        Do({target, wait, isTargetFirst, liftedFirst});
                    ASSERT_EQ(std::tuple(cell.WorkersCount(), cell.HasTask("work"), Game().Turn()),
                              std::tuple(1, true, turn));
                    ASSERT_EQ(Text("idleWorkers/count"), "2");
                    ASSERT_FALSE(MapPointer::Instance().disableDrag || MapPointer::Instance().Zooming);
                }
    // The pinches may have moved the map, so the cell is brought back into view before the drag.
    CameraScripts::Instance().SetPosition(MapGeometry::Flat(MapGeometry::Of(cell).PlaceOf(cell)));
    Run(0.1);
    DragByFinger(Worker(cell), Centre("idleWorkers")); // one finger still does
    EXPECT_EQ(cell.WorkersCount(), 0);
}

TEST_F(WorkersWindow, WhatLiesOverTheMapIsNotTheMap)
{
    ASSERT_NO_FATAL_FAILURE(Begin());
    CellContext &home = *_cells[0], &covered = *_cells[1];
    home.AddWorker();
    const MapCamera& camera = *qobject_cast<TerrainItem*>(Item("terrain"))->camera;
    CameraScripts& rig = CameraScripts::Instance();
    // Shifts the camera by the way from the ground under the point to the covered cell. With
    // ground at (5, 5) and the cell at (8, 5) it moves by (3, 0), and the point then lies over the
    // cell.
    const auto layCellUnder = [&](QPoint point) {
        const QPointF under = MapGeometry::Flat(camera.GroundAt(point, MapGeometry::CellHeight));
        const QPointF place = MapGeometry::Flat(MapGeometry::Of(covered).PlaceOf(covered));
        rig.SetPosition(rig.CurrentPosition() + place - under);
        Run(0.1);
    };
    for (const char* panel : {"endTurn", "techs", "addWorker"}) {
        layCellUnder(Centre(panel));
        Carry("idleWorkers", Centre(panel));
        // The cell does lie under the pointer here, so an empty target shows that the panel hides
        // it.
        EXPECT_EQ(MapPointer::Instance().DropTarget, "") << panel;
        Drop(Centre(panel));
        EXPECT_EQ(covered.WorkersCount(), 0) << panel;
    }

    // The box of a short text reaches far beyond its words.
    const auto icon = MakeRecord<EventIcon>();
    icon->Tooltip = "Dry years";
    icon->ShowOnLoad = true;
    Game().AddEventIcon(icon);
    Run(0.3);
    const QQuickItem* note = Item(QString("effects/note%1").arg(Game().EventIcons().Icons().size() - 1));
    // Taken 40 units to the right of the note in its own coordinates and then mapped to the
    // window. Here the drop must reach the cell, which also shows that layCellUnder works.
    const QPoint besideNote = note->mapToScene({note->width() + 40, note->height() / 2}).toPoint();
    layCellUnder(besideNote);
    Drag("idleWorkers", besideNote);
    EXPECT_EQ(covered.WorkersCount(), 1);
    covered.RemoveWorkers();

    // Nobody waits above the bar once all are at work.
    const QPoint aboveBar = Centre("idleWorkers") - QPoint(0, int(Item("idleWorkers")->height() * 0.45 * 720 / 1150));
    int taps = 0;
    const auto listener = MapPointer::Instance().GroundTapped.Subscribe([&](float, float) { ++taps; });
    // The order matters, as taps is never reset: with two waiting the click is caught and it stays
    // 0, with none the click reaches the ground and makes it 1.
    for (const int waiting : {2, 0}) {
        Game().SetPopulation(home.WorkersCount() + waiting);
        Run(0.3);
        QTest::mouseClick(_window, Qt::LeftButton, {}, aboveBar);
        EXPECT_EQ(taps, waiting > 0 ? 0 : 1);
    }
}

TEST_F(WorkersWindow, FiguresSuitTheCellAndComeToRestPictures)
{
    ASSERT_NO_FATAL_FAILURE(Begin());
    CellContext& cell = *_cells[0];
    for (const auto& task : cell.AssignedTasks())
        cell.RemoveTask(*task);
    const auto worker = [&] { return CellFigures::Worker(cell); };
    // A bare task with nothing but a name is enough here, because the expected figure changes with
    // that name.
    const auto addTask = [&](const char* name) {
        const auto task = MakeRecord<CellTask>();
        task->Name = name;
        cell.AddTask(task);
        return task;
    };
    cell.SetCellLandType(*Game().CellLandTypes["land_sea"]);
    const auto pearls = addTask("task_varnu_pearls_name");
    EXPECT_EQ(worker().Animation + ' ' + worker().Background, "work_man_fishing district_river");
    cell.RemoveTask(*pearls);
    cell.SetCellLandType(*Game().CellLandTypes["e_purewater"]);
    const auto attack = addTask("task_cell_under_society_attack_name");
    EXPECT_EQ(worker().Animation, "work_man_attack");
    // The land is e_purewater, yet under attack the background is that of e_swamp_hunting.
    EXPECT_EQ(worker().Background, Game().CellLandTypes["e_swamp_hunting"]->WorkerBackground);
    EXPECT_EQ(std::ranges::count(Game().Races["varnuians"]->WarriorHeads, worker().Head), 1);
    cell.RemoveTask(*attack);

    cell.SetCellLandType(*Game().CellLandTypes["e_thicket"]);
    cell.SetCellLandscape(*Game().CellLandscapes["h_shore"]);
    const auto libyans = MakeRecord<Society>();
    libyans->Id = libyans->SocietyTemplateId = "libyan";
    libyans->ActivityId = "farming";
    // Nothing but the target is set in the relationship; the rest keeps its defaults, for which
    // the figure is expected to be hostile.
    libyans->Relationships.push_back(MakeRecord<SocietyRelationship>());
    libyans->Relationships[0]->TargetSocietyId = "player";
    Game().RemovedSocieties["libyan"] = std::make_shared<SocietyContext>(libyans);
    cell.SetIsExplored(true);
    cell.SetSocietyId("libyan");
    cell.SetNpcAmount(1);
    addTask("task_create_society_name")->PassiveEffect = true;
    const auto npc = CellFigures::Npc(cell);
    ASSERT_TRUE(npc);
    EXPECT_EQ(npc->Animation + ' ' + npc->Background + ' ' + npc->Relation,
              "work_man_gathering_libyan district_thickets hostile");
    EXPECT_EQ(worker().Animation, "work_man_exploring");

    cell.SetWorkersCount(1);
    Answer();
    EXPECT_LT(Centre(Worker(cell)).x(), Centre(Name(cell) + "/npc").x());
    Picture("workers_and_neighbours");

    QSignalSpy beats(_engine->singletonInstance<QObject*>(qmlTypeId("Varnu", 1, 0, "Workers")), SIGNAL(changed()));
    QTest::mouseMove(_window, {5, 300});
    // The figures move at first, with more than 30 signals in 6.5 seconds. After that a whole
    // second must pass without one, so that a still map is not redrawn for them.
    Run(6.5);
    EXPECT_GT(beats.size(), 30);
    beats.clear();
    Run(1);
    EXPECT_EQ(beats.size(), 0);
}
