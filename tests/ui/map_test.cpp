/*
 * Checks the map as the player meets it: how the camera answers to hand and rules, what the scene
 * shows as land is opened and built on, and what is painted anew after a switch of maps. The
 * fixture reaches camera and scene through the window's terrain item, so a game must have begun
 * first. Tests change the game, let it go on with Run, and then compare sprites, shares of ground
 * or grabbed pixels; without that pause many changes would not be visible yet. Three tests at the
 * end need no window and work on the camera, the kept picture and the terrain data directly.
 */
#include "ui/window.h"

#include "core/game_context.h"
#include "core/game_controller.h"
#include "core/rules/global.h"
#include "core/settings/global_state.h"
#include "tasks/improvements/buildings/construction.h"
#include "tasks/improvements/buildings/ruins.h"
#include "tasks/task_kind.h"
#include "view/cells/cells_view.h"
#include "view/map/camera/camera_scripts.h"
#include "view/map/map_geometry.h"
#include "shell/common/map_pointer.h"
#include "view/map/map_scene_view.h"
#include "view/map/terrain/terrain_item.h"

#include <QElapsedTimer>
#include <QFile>
#include <QSignalSpy>

namespace {

class MapOnScreen : public Window {
protected:
    static GameContext& Game() { return GameContext::Current(); }
    static CameraScripts& Rig() { return CameraScripts::Instance(); }
    // The geometry is chosen by the cell itself, so ids of both maps work, whichever map is on
    // screen.
    static QPointF PlaceOf(std::string_view id)
    {
        return MapGeometry::Flat(MapGeometry::Of(Game().GetCell(id)).PlaceOf(Game().GetCell(id)));
    }

    // The item is dereferenced without a test, so this may be called only while a terrain item is
    // in the window.
    const TerrainItem& Ground() const { return *qobject_cast<TerrainItem*>(Item("terrain")); }
    const MapScene& Scene() const { return Ground().view->Scene(); }
    bool Shows(const QString& picture) const { return std::ranges::count(Scene().Sprites, picture, &Sprite::Picture); }

    /// Without what exploring sets off in the game.
    static void Reveal(const std::vector<CellContext*>& cells)
    {
        for (CellContext* cell : cells)
            MapViewController::Instance().RemoveFogForCell(*cell);
    }
    void Look(std::string_view id, float zoom, const QString& picture)
    {
        Rig().SetPosition(PlaceOf(id));
        Rig().SetCurrentZoom(zoom);
        // The camera has been moved by now in either case, so checks that follow see the same view
        // with pictures or without.
        if (qEnvironmentVariableIsSet("VARNU_PICTURES"))
            Picture(picture);
    }
    void Drag(QPoint from, QPoint to)
    {
        Run(0.2);
        QTest::mousePress(_window, Qt::LeftButton, {}, from);
        QTest::mouseMove(_window, to);
        QTest::mouseRelease(_window, Qt::LeftButton, {}, to);
        Run(0.03);
    }
    // The terrain is not in place when ActivateTerrain returns. Waiting until the cell is in sync
    // lets the caller read the new ground right away.
    void Patch(std::string_view id, std::string_view terrainId)
    {
        CellContext& cell = Game().GetCell(id);
        MapViewController::Instance().ActivateTerrain(cell, terrainId);
        ASSERT_TRUE(RunUntil([&] { return !cell.TerrainNotInSync(); }));
    }
};

}

TEST_F(MapOnScreen, ThePlayerAndTheRulesMoveTheCamera)
{
    BeginGame();
    const MapCamera& camera = *Ground().camera;
    MapPointer& pointer = MapPointer::Instance();
    int taps = 0;
    const auto listener = pointer.GroundTapped.Subscribe([&](float, float) { ++taps; });
    EXPECT_EQ(Rig().CurrentPosition(), PlaceOf(Global::StartCell()));

    const QPoint here(500, 300), there(700, 420);
    Rig().SetPosition({20, 900}); // far from all markers
    Run(0.03);
    // This is the spot of ground under the hand at the press. After the drag the same spot must
    // lie under the place of release, to within 0.5.
    const QVector3D held = camera.GroundAt(there, MapGeometry::CellHeight);
    Drag(there, here);
    EXPECT_LT((camera.GroundAt(here, MapGeometry::CellHeight) - held).length(), 0.5) << "the ground follows the hand";
    EXPECT_EQ(taps, 0);
    // A slip of 3 pixels each way still counts as a tap, whereas the drag before it, 200 pixels
    // across and 120 down, did not.
    Drag(here, here + QPoint(3, 3));
    EXPECT_EQ(taps, 1);
    // Pulling the ground 700 pixels to the right sends the camera left, beyond the edge of the
    // map, so its x stops at 0.
    Drag(here, {1200, 300});
    EXPECT_EQ(Rig().CurrentPosition().x(), 0) << "it stays over the map";

    // Each touchEvent statement sends one event when its temporary object is destroyed, so both
    // fingers have to be chained in one statement to move together. The zoom is a field of view:
    // fingers closing from 100 to 80 pixels apart make it larger.
    QTest::touchEvent(_window, Finger()).press(0, here, _window).press(1, here + QPoint(100, 0), _window);
    EXPECT_TRUE(pointer.Zooming);
    QTest::touchEvent(_window, Finger()).move(0, here, _window).move(1, here + QPoint(80, 0), _window);
    QTest::touchEvent(_window, Finger()).release(0, here, _window).release(1, here + QPoint(80, 0), _window);
    EXPECT_FALSE(pointer.Zooming);
    EXPECT_FLOAT_EQ(Rig().CurrentZoom(), 40);
    EXPECT_EQ(taps, 1);
    // The finger that stays moves the map on.
    Run(0.2);
    QTest::touchEvent(_window, Finger()).press(0, here, _window);
    // A finger that stays down is listed as stationary, so that the event still carries both
    // points while the other one comes and goes.
    QTest::touchEvent(_window, Finger()).stationary(0).press(1, there, _window);
    QTest::touchEvent(_window, Finger()).stationary(0).release(1, there, _window);
    const QPointF rested = Rig().CurrentPosition();
    QTest::touchEvent(_window, Finger()).move(0, here - QPoint(50, 0), _window);
    EXPECT_NE(Rig().CurrentPosition(), rested);
    EXPECT_EQ(MapGeometry::Flat(camera.Target()), Rig().CurrentPosition()) << "at once, not with the next step";
    QTest::touchEvent(_window, Finger()).release(0, here - QPoint(50, 0), _window);
    EXPECT_EQ(taps, 1);
    // One notch of a wheel is 120, so this is 20 notches at once, enough to run into the lower
    // limit of the zoom.
    QWheelEvent wheel(here, here, {}, {0, 20 * 120}, {}, {}, Qt::NoScrollPhase, false);
    QCoreApplication::sendEvent(_window, &wheel);
    EXPECT_EQ(Rig().CurrentZoom(), CameraScripts::MinZoom);

    MapDragController& moves = MapDragController::Instance();
    // The drag comes while the look is still in the effect queue, so it must leave the camera at
    // MS01. The longer run after the checks gives the look time to end.
    moves.LookTo(nullptr, Game().GetCell("MS01"));
    Run(1);
    Drag(here, there);
    EXPECT_EQ(Rig().CurrentPosition(), PlaceOf("MS01")) << "a look holds the map";
    EXPECT_FALSE(EffectQueue::Instance().IsIdle());
    Run(2);

    // ED05 lies on the other map. With the map button locked the camera has to stay at MS01;
    // unlocked, the same call changes the map and goes there. The locked round comes first because
    // the other one leaves the city.
    for (const bool isLocked : {true, false}) {
        Game().UIState().SetButtonLocked("map", isLocked);
        moves.LookToAsync(Game().GetCell("ED05"));
        Run(3.5);
        EXPECT_EQ(Rig().CurrentPosition(), PlaceOf(isLocked ? "MS01" : "ED05"));
    }
    const UIModel& saved = Game().UIState().State();
    EXPECT_EQ(saved.CurrentMapId, "varnu");
    // The city's entry keeps the place where the camera stood when that map was left, though
    // another map is shown now.
    EXPECT_EQ(saved.CameraStates.find("city")->second->TargetPosition[0], PlaceOf("MS01").x());

    // What was saved comes back after the queue, on its own map.
    Rig().SetCurrentZoom(33);
    const QPointF place = Rig().CurrentPosition();
    Rig().SaveCamera();
    Rig().RestoreCamera();
    // The city is switched to after the restore was asked for. Once the queue has run, the game
    // must still be back on the land map, with the saved place and a zoom of 33.
    Game().SwitchToCity();
    Run(0.1);
    EffectQueue::Instance().AddAction([] {});
    Run(4);
    EXPECT_FALSE(Game().IsCurrentContextCityMap());
    EXPECT_EQ(std::pair(Rig().CurrentPosition(), Rig().CurrentZoom()), std::pair(place, 33.f));
    // This zoom belongs to the land map. The city was left at MinZoom by the wheel, and the last
    // check of the test relies on that difference.
    Rig().SetCurrentZoom(25);

    // On a map that the player knows he waits for nothing, but a double click does not lead back.
    Click("map");
    Run(4);
    DoubleClick("map");
    Run(0.2);
    EXPECT_FALSE(Game().IsCurrentContextCityMap());
    EXPECT_TRUE(EffectQueue::Instance().IsIdle());

    _window->requestActivate();
    // Qt delivers keys and shortcuts by the active window, so the key waits until this window is
    // the active one.
    ASSERT_TRUE(QTest::qWaitForWindowActive(_window));
    QTest::keyClick(_window, Qt::Key_Tab);
    Run(0.5);
    EXPECT_EQ(MapGeometry::Flat(camera.Target()), PlaceOf(Global::StartCell()));
    EXPECT_EQ(camera.CurrentPose().FieldOfView, CameraScripts::MinZoom) << "each map keeps its zoom";
}

TEST_F(MapOnScreen, AHandThatSlipsALittleStillTaps)
{
    BeginGame();
    Rig().SetPosition({20, 900}); // far from all markers
    int taps = 0;
    const auto listener = MapPointer::Instance().GroundTapped.Subscribe([&](float, float) { ++taps; });
    struct Slip {
        bool ByFinger;
        std::vector<int> Way; // pixels from the press
        int Taps;
    };
    const QPoint place(500, 300);
    // The mouse may slip 8 pixels but not 12, a finger 20 but not 30. The case {30, 0} ends where
    // it began and is still no tap: the farthest point of the way counts, not the last one.
    for (const auto& [byFinger, way, expected] :
         {Slip{false, {8}, 1}, {false, {12}, 0}, {false, {30, 0}, 0}, {true, {20}, 1}, {true, {30}, 0}}) {
        Run(0.2);
        const QPointF before = Rig().CurrentPosition();
        const QPoint end = place - QPoint(way.back(), 0);
        taps = 0;
        if (byFinger)
            QTest::touchEvent(_window, Finger()).press(0, place, _window);
        else
            QTest::mousePress(_window, Qt::LeftButton, {}, place);
        for (const int x : way) {
            if (byFinger)
                QTest::touchEvent(_window, Finger()).move(0, place - QPoint(x, 0), _window);
            else
                QTest::mouseMove(_window, place - QPoint(x, 0));
        }
        if (byFinger)
            QTest::touchEvent(_window, Finger()).release(0, end, _window);
        else
            QTest::mouseRelease(_window, Qt::LeftButton, {}, end);
        EXPECT_EQ(taps, expected) << (byFinger ? "finger " : "mouse ") << way.front();
        // A way of several moves is left out here, since {30, 0} brings the hand, and the map with
        // it, back to the start.
        EXPECT_TRUE(way.size() > 1 || Rig().CurrentPosition() != before) << "the map follows all the same";
    }
}

TEST_F(MapOnScreen, TheLandOpensAndIsBuiltOnPictures)
{
    BeginGame();
    Picture("map_start");
    const auto& scene = *static_cast<MapSceneView*>(Ground().view);
    const CloudsView& clouds = scene.Clouds();
    CellContext& home = Game().GetCell(Global::StartCell());
    const QPolygonF outline = MapGeometry::Of(home).OutlineOf(home);
    const QList<Sprite> smoke = scene.GetBuildingSmoke(home);
    EXPECT_FALSE(smoke.isEmpty());
    // Smoke must rise from within the home cell: the foot of every puff is tested against the
    // cell's outline.
    for (const Sprite& puff : smoke)
        EXPECT_TRUE(outline.containsPoint(MapGeometry::Flat(puff.Foot), Qt::OddEvenFill));
    CellContext& next = *Game().GetNeighbours(home).front();
    EXPECT_EQ(clouds.Clearness(home), 1);
    next.Explore();
    // Clearness runs from 0, covered, to 1, clear. Exploring only starts the lifting, so it is
    // still 0 here and somewhere between 0.2 and 0.8 after the run of 0.6.
    EXPECT_EQ(clouds.Clearness(next), 0);
    Run(0.6);
    EXPECT_NEAR(clouds.Clearness(next), 0.5, 0.3);
    EXPECT_FALSE(next.AnimateExploring);
    Picture("map_lifting");
    Answer();
    Reveal(Game().GetNeighbours(home));
    Run(1.2);
    Look(home.ID(), 36, "map_neighbours");
    // The view is found by the address of the cell it shows. The home cell must have a view, as
    // the result of the search is dereferenced at once.
    CellView& homeView =
        **std::ranges::find(CellsView::Instance()->Cells(), &home, [](const CellView* view) { return &view->Cell(); });
    CellsView::Instance()->SetSelectedCell(&homeView);
    Run(4);
    EXPECT_EQ(Scene().Selected, MapGeometry::Of(home).OutlineOf(home));
    Picture("map_selected");
    // The spies are set up after the long run, when the selection has settled. From then on a
    // single signal from the scene or the camera would mean needless drawing.
    const QSignalSpy changes(Ground().view, &MapSceneView::sceneChanged), moves(Ground().camera, &MapCamera::changed);
    Run(1);
    EXPECT_EQ(changes.count() + moves.count(), 0) << "a map at rest is not drawn";
    CellsView::Instance()->SetSelectedCell(nullptr);

    // A field where there was a thicket; the neighbours stay as they are.
    Reveal(Game().AllCells());
    // Gives the average share of a layer around the middle of a cell. The offsets go from -30 to
    // 27 in steps of 3, which makes 20 by 20, or 400, samples.
    const auto shareAt = [&](std::string_view id, GroundLayer::Index layer) {
        float sum = 0;
        const QPointF place = PlaceOf(id);
        for (int x = -30; x < 30; x += 3)
            for (int z = -30; z < 30; z += 3)
                sum += Scene().Terrain.Ground->ShareAt({float(place.x() + x), float(place.y() + z)}, layer);
        return sum / 400;
    };
    Patch("MG04", "garden");
    Patch("MG05", "Wildgrove");
    EXPECT_GT(shareAt("MG05", GroundLayer::Undergrowth), 0.3);
    MapViewController::Instance().ActivateTerrain(Game().GetCell("MG05"), "Swamp"); // overtaken while it is read
    Patch("MG05", "field_grain");
    // Exactly 0 and not merely little: the new field replaces the thicket at all 400 samples
    // instead of being mixed with it.
    EXPECT_EQ(shareAt("MG05", GroundLayer::Undergrowth), 0);
    EXPECT_GT(shareAt("MG05", GroundLayer::Grain), 0.3);
    // MG04 was patched before its neighbour MG05, and its garden must have survived the later
    // patches next to it.
    EXPECT_GT(shareAt("MG04", GroundLayer::Soil) + shareAt("MG04", GroundLayer::Flax), 0.1);

    for (const char* id : {"mg05_obj_field_grain", "mg04_obj_garden", "mh15_obj_temple", "mh13_obj_palace", "Tomb_Aha",
                           "Tomb_Teti", "ms04_wonder_site", "great_enclosure"})
        Game().City->FindMapObject(id)->ShowImmediately();
    Run(1.2);
    EXPECT_TRUE(Shows("temple"));
    // The pointer is shared, so the drop target is cleared after this one picture; otherwise it
    // would still be set in the pictures that follow.
    MapPointer::Instance().DropTarget = "MG06";
    Look("MG05", 30, "map_fields");
    MapPointer::Instance().DropTarget.clear();
    Game().City->FindMapObject("mh15_obj_temple")->Hide();
    Run(0.03);
    EXPECT_FALSE(Shows("temple"));

    // A wonder appears once the camera is there.
    MapObjectContext& wonder = *Game().City->FindMapObject("joser");
    WonderSettings look;
    look.FormId = "right_pyramid";
    look.SizeId = "colossal";
    look.MaterialId = "white_stone";
    wonder.ShowImmediately("", true);
    wonder.OnWonderApplied(look, {.WithEffect = true});
    // Two moments are checked. After a run of 1 the animation is under way and the wonder is not
    // in the scene yet; after 3 more the animation is over and the sprite is there.
    Run(1);
    EXPECT_TRUE(MapViewController::Instance().WonderAnimationActive);
    EXPECT_FALSE(Shows("wonder_right_pyramid_white_stone"));
    Run(3);
    EXPECT_FALSE(MapViewController::Instance().WonderAnimationActive);
    EXPECT_TRUE(Shows("wonder_right_pyramid_white_stone"));
    Picture("map_wonder");
    Look("MW03", 60, "map_city");

    Game().SwitchToVarnu();
    Game().Varnu->FindMapObject("ED04_obj_Houses_3")->ShowImmediately("", false, true);
    Run(0.2);
    // Shows asks the scene of the map on screen. The palace was put up in the city, so it must not
    // turn up here.
    EXPECT_TRUE(Shows("granary") && Shows("grass"));
    EXPECT_FALSE(Shows("palace"));
    Look("ED03", 45, "map_land");
    Look("ED08", 60, "map_valley");

    GlobalState::Instance().SetUseGrapicOptimization(true);
    Run(0.1);
    EXPECT_TRUE(Scene().IsLighter);
    Look("ED03", 45, "map_land_lighter");
    // The setting lives in a single shared object and would otherwise carry over to later tests in
    // the same process.
    GlobalState::Instance().SetUseGrapicOptimization(false);
}

TEST_F(MapOnScreen, ACellLooksLikeWhatItIsPictures)
{
    BeginGame();
    CellContext& home = Game().GetCell(Global::StartCell());
    for (const CellContext* next : Game().GetNeighbours(home))
        if (const QQuickItem* icon = Item(QString::fromStdString(next->ID()) + "/task_explore")) {
            // Measures the lower edge of the icon, which has to end above 88 percent of the
            // window's height. Neighbours without an explore icon are passed over.
            EXPECT_LT(icon->mapToScene({0, icon->height()}).y(), _window->height() * 0.88)
                << next->ID() << " lies under the bar";
        }

    const Improvement& houses = GetImprovement("houses");
    home.AddWorker();
    // Adding the task is enough to turn the cell into a building site: the scene shows the rising
    // house and not yet the finished one.
    TaskTemplate::CreateTaskFrom(std::make_shared<ImprovementProgressTaskTemplate>(houses), home);
    Run(0.2);
    EXPECT_TRUE(Shows("rising_house") && !Shows("house"));
    Picture("map_site");

    // The building task is cancelled before the finished improvement is applied, so the site is
    // gone when the houses appear.
    home.CancelTask(home.FindTask(ImprovementProgressTaskTemplate::TaskName), false, true);
    Events::CellSource::Resolve(home, CompleteImprovementEffect(houses));
    Answer();
    EXPECT_GE(std::ranges::count(Scene().Sprites, "house", &Sprite::Picture), 5);
    EXPECT_FALSE(Shows("rising_house"));

    TaskTemplate::CreateTaskFrom(std::make_shared<ImprovementRuinedTaskTemplate>(houses), home);
    Run(0.2);
    EXPECT_TRUE(Shows("ruin") && !Shows("house"));
    Picture("map_ruins");

    Reveal({&Game().GetCell("MS04")});
    // This wonder has 3 steps and no material, and its sprite is the unfinished one; the wonder in
    // the test above was given a material and showed it in the sprite's name.
    WonderSettings look;
    look.FormId = "step_pyramid";
    look.SizeId = "high";
    look.StepsCount = 3;
    Game().City->FindMapObject("joser")->ShowImmediately("", true);
    Game().City->FindMapObject("joser")->OnWonderApplied(look, {.PlaySound = false});
    Run(1.2);
    EXPECT_TRUE(Shows("wonder_step_pyramid_unfinished"));

    for (const auto& map : {Game().City, Game().Varnu})
        for (const auto& object : map->MapObjects())
            if (const auto kind = object->ID().find("_obj_"); kind != std::string::npos) {
                // The 5 is the length of "_obj_". In "mh15_obj_temple" it is found at 4, so the
                // name starts at 9 and "temple" must have a plan. Ids without that part, such as
                // "joser", are skipped.
                EXPECT_TRUE(FindEstatePlan(object->ID().substr(kind + 5))) << object->ID();
            }
}

TEST_F(MapOnScreen, WhatChangedOnTheOtherMapIsThereWhenThePlayerComesBack)
{
    BeginGame();
    MapSceneSource& view = *Ground().view;
    CellContext &home = Game().GetCell(Global::StartCell()), &next = *Game().GetNeighbours(home).front();
    // The worker is taken away first, so that adding one later is a real change which the city has
    // to show on return.
    home.RemoveWorkers();
    Run(0.1);
    QRectF repainted;
    // Joins the repainted areas of all scene changes, so that several changes after one switch are
    // judged together.
    QObject::connect(&view, &MapSceneSource::sceneChanged, &view, [&] { repainted |= Scene().Repaint; });
    // The joined area is emptied just before the switch, so that afterwards it holds only what the
    // switch caused. The map is passed as a pointer to the member function that shows it.
    const auto switchTo = [&](void (GameContext::*map)()) {
        view.TakeScene();
        repainted = {};
        (Game().*map)();
        Run(0.03);
    };
    switchTo(&GameContext::SwitchToVarnu);
    Run(4);

    const auto isGrain = [&](std::string_view id) {
        const QPointF place = PlaceOf(id);
        return Scene().Terrain.Ground->ShareAt({float(place.x()), float(place.y())}, GroundLayer::Grain) > 0;
    };
    // From here to the switch back, the city is changed while the land map is on screen.
    next.Explore();
    home.AddWorker();
    Patch("MG05", "field_grain");
    Game().City->FindMapObject("mg05_obj_field_grain")->ShowImmediately();
    Game().City->FindMapObject("mh15_obj_temple")->ShowImmediately();
    Run(1);
    // The home cell has no item in the window while the other map is shown.
    EXPECT_FALSE(Item(QString::fromStdString(home.ID())));
    switchTo(&GameContext::SwitchToCity);
    EXPECT_TRUE(isGrain("MG05"));
    // Exactly one temple: the change made out of sight must be neither lost nor added twice.
    EXPECT_EQ(std::ranges::count(Scene().Standing, "temple", &Sprite::Picture), 1);
    // The clouds are fully gone right after the return, without the slow lifting seen when a cell
    // is explored in view.
    EXPECT_EQ(static_cast<MapSceneView&>(view).Clouds().Clearness(next), 1);
    EXPECT_TRUE(Item(QString::fromStdString(home.ID() + "/worker")));
    EXPECT_TRUE(repainted.contains(PlaceOf("MG05")) && repainted.contains(PlaceOf("MH15")));

    // Nothing was changed since the last switch, so going there and back must leave the joined
    // area empty.
    for (const auto map : {&GameContext::SwitchToVarnu, &GameContext::SwitchToCity}) {
        switchTo(map);
        EXPECT_TRUE(repainted.isEmpty()) << "what has not changed is not painted anew";
    }

    // With OpenGL: the paintings that were kept look like new ones.
    if (_window->rendererInterface()->graphicsApi() == QSGRendererInterface::Software)
        return;
    Global::Switches().CloudsDisabled = true; // they drift
    Global::Switches().DisableCellIcons = Global::Switches().DisableCellWorkers = true;
    for (const auto map : {&GameContext::SwitchToVarnu, &GameContext::SwitchToCity}) {
        switchTo(map);
        Rig().SetCurrentZoom(60);
        Run(1);
        const QImage kept = _window->grabWindow();
        auto* terrain = qobject_cast<TerrainItem*>(Item("terrain"));
        // A second terrain item with the same scene, camera and size is laid over the first, so
        // the next grab shows a fresh painting. It is a local object and leaves the window at the
        // end of each round, before the next map is grabbed.
        TerrainItem painted(terrain->parentItem());
        painted.setSize(terrain->size());
        painted.stackAfter(terrain);
        painted.Show(view, *terrain->camera);
        Run(0.1);
        const QImage anew = _window->grabWindow();
        EXPECT_EQ(kept, anew);
    }
}

TEST_F(MapOnScreen, TheGroundMovesAsAPictureAndIsDrawnAnewAtRest)
{
    BeginGame();
    if (_window->rendererInterface()->graphicsApi() != QSGRendererInterface::OpenGL)
        GTEST_SKIP() << "without OpenGL there is no ground";
    Global::Flags::Instance().CloudsDisabled = true; // they drift
    Run(1);
    // The grab is turned into three bytes per pixel without alpha, the layout that the comparison
    // below walks through.
    const auto seenFrom = [this](QPointF place) {
        Rig().SetPosition(place);
        Run(0.03);
        return _window->grabWindow().convertToFormat(QImage::Format_RGB888);
    };
    // Of a colour's 255 steps, on average.
    const auto difference = [](const QImage& one, const QImage& other) {
        double sum = 0;
        for (int y = 0; y < one.height(); ++y)
            for (int x = 0; x < 3 * one.width(); ++x)
                sum += std::abs(one.constScanLine(y)[x] - other.constScanLine(y)[x]);
        return sum / (3.0 * one.width() * one.height());
    };
    const QPointF here(400, 400), there(407, 395);
    // Going far away first makes sure that no picture kept from nearby serves the next view, so
    // the one taken here is drawn afresh.
    seenFrom({900, 900});
    const QImage drawn = seenFrom(here);
    seenFrom({900, 900});
    // The step of 7 and 5 must show clearly, with a difference above 6. Only then does the small
    // difference after moving back prove that the picture was moved to the right place.
    EXPECT_GT(difference(seenFrom(there), drawn), 6);
    EXPECT_LT(difference(seenFrom(here), drawn), 3) << "a moved picture is softer, but all is in its place";
    // This waits in real time with the camera at rest, after which the ground is drawn anew and
    // matches the first picture almost exactly.
    QTest::qWait(300);
    EXPECT_LT(difference(seenFrom(here), drawn), 0.1);

    // With a graphics card the clouds go on.
    const auto cloudsMove = [&] {
        const QImage before = seenFrom(here);
        QTest::qWait(1000);
        return difference(seenFrom(here), before) > 0.1;
    };
    EXPECT_FALSE(cloudsMove());
    // Ground hands out a const reference, but the switch has to be set on the item itself. The
    // clouds move only in the third of the four checks: the first lacks the drift, the second the
    // clouds, and the last has the optimization on.
    auto& ground = const_cast<TerrainItem&>(Ground());
    ground.DriftsAtRest = true;
    EXPECT_FALSE(cloudsMove()) << "none are in sight";
    Global::Flags::Instance().CloudsDisabled = false;
    Run(1);
    EXPECT_TRUE(cloudsMove());
    GlobalState::Instance().SetUseGrapicOptimization(true);
    Run(1);
    EXPECT_FALSE(cloudsMove());
    GlobalState::Instance().SetUseGrapicOptimization(false);
}

TEST(MapCamera, SeesAsFarToTheSidesInANarrowWindowAsInOneOfFiveToFour)
{
    MapCamera camera;
    MapCamera::Pose pose;
    pose.FieldOfView = CameraScripts::MaxZoom;
    camera.SetPose(pose);
    // Returns how far from the camera's target the ground lies at the middle of the window's left
    // edge.
    const auto seenAside = [&camera](QSizeF window) {
        camera.SetViewport(window);
        // The upper left corner is taken to the ground and back to the screen. It must return to
        // within a pixel of the corner and in front of the camera, which a ray above the horizon
        // would not do.
        const QVector3D top = camera.ToScreen(camera.GroundAt({0, 0}, MapGeometry::CellHeight));
        EXPECT_TRUE(top.z() > 0 && top.toPointF().manhattanLength() < 1) << "it looks over the edge of the world";
        return (camera.GroundAt({0, window.height() / 2}, MapGeometry::CellHeight) - camera.Target()).length();
    };
    // 1280 by 1024 is 5 to 4, or 1.25. The narrow windows, from 0.89 down to 0.56, must see
    // equally far aside, while 1280 by 960, or 1.33, sees over 5 percent farther.
    const float usual = seenAside({1280, 1024});
    for (const QSizeF narrow : {QSizeF(960, 1080), {640, 800}, {1080, 1920}})
        EXPECT_NEAR(seenAside(narrow), usual, 0.1) << narrow.width();
    EXPECT_GT(seenAside({1280, 960}), 1.05 * usual);
}

TEST(KeptPicture, FollowsTheCameraWhileTheWindowLiesOnIt)
{
    MapCamera camera;
    camera.SetViewport({1280, 720});
    const auto move = [&camera](float east, float zoom = 0) {
        MapCamera::Pose pose = camera.CurrentPose();
        pose.Rig[0] += east;
        pose.FieldOfView += zoom;
        camera.SetPose(pose);
    };
    KeptPicture picture;
    picture.Take(camera, {0.1, 0.1});
    EXPECT_TRUE(picture.IsExact(camera));
    const QPointF point(320, 180);
    const QVector3D place = camera.GroundAt(point, MapGeometry::CellHeight);

    move(20);
    EXPECT_FALSE(picture.IsExact(camera));
    EXPECT_TRUE(picture.Covers(camera));
    // SpotOf answers in shares of the window: 320 of 1280 and 180 of 720 are both 0.25, and stay
    // so after the camera has moved by 20.
    EXPECT_NEAR(picture.SpotOf(place).x(), 0.25, 1e-4) << "the ground stays where it was drawn";
    EXPECT_NEAR(picture.SpotOf(place).y(), 0.25, 1e-4);
    // Together with the first move the camera is now 150 to the east, too far for the picture to
    // fill the window, though its scale still fits.
    move(130);
    EXPECT_FALSE(picture.Covers(camera));
    EXPECT_TRUE(picture.HasSizeOf(camera));
    // The camera is back where the picture was taken, so the changed zoom alone makes the size
    // wrong.
    move(-150, 2.5);
    EXPECT_FALSE(picture.HasSizeOf(camera));
}

// Run by bench/frames.
TEST_F(MapOnScreen, DISABLED_FrameRate)
{
    // The DISABLED_ prefix makes GoogleTest skip this test unless disabled tests are asked for.
    BeginGame(DefaultLanguage(), {1280, 800});
    Game().SetPopulationLimit(60);
    Game().SetPopulation(60);
    for (const auto& cell : Game().City->GetAllCells()) {
        cell->Explore();
        cell->AddWorker();
    }
    for (const auto& cell : Game().Varnu->GetAllCells()) // a people lives in each that is dry land
        cell->Explore();
    Answer();
    // Each map is shown twice, so the printed times tell a first switch from a later one.
    for (const bool toCity : {false, true, false, true}) {
        QElapsedTimer timer;
        timer.start();
        toCity ? Game().SwitchToCity() : Game().SwitchToVarnu();
        Run(0.03);
        std::printf("switch to the %s map: %lld ms\n", toCity ? "city" : "land", timer.elapsed());
        Run(2);
    }
    for (const std::string_view sight : {"city", "rain", "sandstorm", "land"})
        for (const float zoom : {30, 60}) {
            constexpr int Frames = 90;
            sight == "land" ? Game().SwitchToVarnu() : Game().SwitchToCity();
            // Both effects are set for every sight, so rain is switched off again before the
            // sandstorm and neither is left on for the land.
            EffectController::Instance().SetRain(sight == "rain");
            EffectController::Instance().SetSandstorm(sight == "sandstorm");
            Rig().SetCurrentZoom(zoom);
            Run(4);
            qint64 total = 0, slowest = 0;
            const std::clock_t start = std::clock();
            for (int frame = 0; frame < Frames; ++frame) {
                QElapsedTimer timer;
                timer.start();
                // Moves the camera by 5 units per frame, 4 across and 3 down, so that no frame
                // finds it at rest. The last of the 90 frames is at (706, 617).
                Rig().SetPosition(QPointF(350, 350) + QPointF(4, 3) * frame);
                Run(0.03);
                total += timer.nsecsElapsed();
                slowest = std::max(slowest, timer.elapsed());
            }
            // The frame rate comes from elapsed time: a total of 1.8e9 nanoseconds for 90 frames
            // gives 50 a second. The last figure uses std::clock, which counts processor time, and
            // is given per frame.
            std::printf(
                "%s, field of view %.0f: %.0f frames a second, the slowest in %lld ms, %.0f ms of processor each\n",
                sight.data(), zoom, 1e9 * Frames / double(total), slowest,
                1e3 * double(std::clock() - start) / CLOCKS_PER_SEC / Frames);
        }
    // Linux reports the process's peak and present resident memory here as VmHWM and VmRSS.
    QFile status("/proc/self/status");
    ASSERT_TRUE(status.open(QFile::ReadOnly));
    for (const QByteArray& line : status.readAll().split('\n'))
        if (line.startsWith("VmHWM") || line.startsWith("VmRSS"))
            std::puts(line.constData());
}

TEST(TerrainData, APatchChangesOnlyWhatIsInsideTheOutline)
{
    // Grid points lie 2 units apart, so a side of 8 covers 16 units. The patch with corner 2 and
    // side 5 covers 2 to 12.
    const auto flat = [](int corner, int side, float height) {
        TerrainInfo info{"", corner, corner, 2 * side, 2 * side, {side, side, GroundLayer::Count}, {side, side}};
        std::ranges::fill(info.HeightMap.Values, height);
        std::ranges::fill(info.Details.emplace_back(side, side).Values, 3);
        return info;
    };
    TerrainData ground(flat(0, 8, WaterLevel));
    const std::vector<GroundPoint> outline{{4, 4}, {8, 4}, {8, 8}, {4, 8}};
    ground.LoadHeightMap(flat(2, 5, WaterLevel + 0.1f), outline);
    ground.LoadDetails(flat(2, 5, 0), outline);

    // Heights are read relative to WaterLevel: 0.1 above it gives 10, and WaterLevel itself gives
    // 0.
    EXPECT_NEAR(ground.HeightAt({4, 4}), 10, 0.01);
    // The corners (8, 4) and (4, 8) of the outline do not count as inside, though (4, 4) does. The
    // point (2, 2) is within the patch but outside the outline, so its height stays as well.
    for (const GroundPoint outside : {GroundPoint{8, 4}, {4, 8}, {2, 2}}) {
        EXPECT_EQ(ground.HeightAt(outside), 0);
        EXPECT_EQ(ground.GrassAt(outside), 0);
    }
    EXPECT_EQ(ground.GrassAt({14, 14}), 3);
    // This patch would reach from 12 to 22, beyond the 16 units of the ground, and is refused.
    EXPECT_THROW(ground.LoadHeightMap(flat(12, 5, 0), outline), TerrainError);
}
