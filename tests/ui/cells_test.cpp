/*
 * Drives the signs on map cells with mouse, finger and keyboard, and checks what they show, when
 * they open and which orders they give. Items are found by cell id and sign name, so At() and
 * AtHome() build most of the names. Some tests work through the window, where Run() must pass time
 * before a change is visible. Others build CellIcons or EffectIconArea straight from a cell and
 * read the rows without drawing. Begin() has to come first, as it starts the game, provides food
 * and people and points the camera at the home cell.
 */
#include "core/rules/global.h"
#include "core/settings/localization_manager.h"
#include "events/engine/game_event.h"
#include "events/engine/interface/event_dialog.h"
#include "societies/society_context.h"
#include "tasks/improvements/buildings/construction.h"
#include "tasks/improvements/upgrades/upgrade_selection.h"
#include "tasks/improvements/wonders/wonder_completion.h"
#include "tasks/land/exploring/expeditions.h"
#include "tasks/land/exploring/exploring.h"
#include "tasks/land/exploring/travels.h"
#include "tasks/land/nature/vegetation.h"
#include "tasks/task_kind.h"
#include "ui/window.h"
#include "view/cells/cell_icons.h"
#include "view/cells/cells_view.h"
#include "view/cells/marker_layer.h"
#include "view/map/camera/camera_scripts.h"
#include "view/map/map_geometry.h"
#include "shell/common/map_pointer.h"
#include "shell/common/qt_text.h"

#include <QSignalSpy>

namespace {

class Cells : public Window {
protected:
    static GameContext& Game() { return GameContext::Current(); }
    static CellContext& Home() { return Game().GetCell(Global::StartCell()); }
    // Takes the first cell that still offers exploring, so at least one must be left. The answer
    // can change when that cell is explored.
    static CellContext& Unknown()
    {
        return **std::ranges::find_if(Game().City->GetAllCells(),
                                      [](const auto& cell) { return cell->HasTask("task_explore"); });
    }
    static QString At(const CellContext& cell, const QString& name) { return ToQt(cell.ID()) + '/' + name; }
    static QString AtHome(const QString& name) { return At(Home(), name); }
    // The cell must have a view on the map now shown, since the search result is used without a
    // check.
    static CellView& ViewOf(const CellContext& cell)
    {
        return **std::ranges::find(CellsView::Instance()->Cells(), ToQt(cell.ID()), &CellView::cellId);
    }

    /// A lasting effect that does nothing.
    static CellContext::TaskPtr AddEffect(CellContext& cell, const std::string& name, const char* icon = "icon_fire",
                                          const char* tile = "work_red")
    {
        // The task is looked up again by name, so effects on the same cell need different names.
        cell.AddTask(TaskTemplate()
                         .Name(name)
                         .Text(LM("task_explore_text"))
                         .WithParameters({.Endless = true, .TaskIconId = icon, .TaskBackgroundId = tile})
                         .Create());
        return cell.FindTask(name);
    }

    /// An explored cell without tasks, whose workers bring food alone.
    static CellContext& Field(std::string_view id, float food)
    {
        CellContext& cell = Game().GetCell(id);
        for (const auto& task : cell.AssignedTasks())
            cell.RemoveTask(*task);
        cell.SetIsVisible(true);
        cell.SetIsExplored(true);
        // With the other resources at zero, food is the one yield left to show, which lets tests
        // read the last yield row as food.
        for (const auto& resource : cell.CellResources().Values())
            resource->SetProductivity(resource->ResourceId() == "food" ? food : 0);
        return cell;
    }

    void Begin()
    {
        BeginGame();
        Game().ResourcesContext["food"].Add(500);
        Game().SetPopulation(4);
        Look(Home(), 35);
    }
    void Look(const CellContext& cell, float fieldOfView)
    {
        CameraScripts::Instance().SetPosition(MapGeometry::Flat(ViewOf(cell).World()));
        CameraScripts::Instance().SetCurrentZoom(fieldOfView);
        Run(0.1);
    }
    void Press(const QString& name, bool byFinger = false)
    {
        byFinger ? Tap(name) : Click(name);
        // Kept very short on purpose. Two presses in a row come as fast as a hurried player's, and
        // tests that need a pause add their own.
        Run(0.03);
    }
    bool Tells(const std::string& words) const { return Holds(_window->contentItem(), ToQt(words)); }
    static bool Holds(const QQuickItem* item, const QString& words)
    {
        // The search ends at a tooltip and goes through the children of other items, so with
        // several tooltips open it is enough that one holds the words.
        if (item->objectName() == "tooltip")
            return item->property("text").toString().contains(words);
        return std::ranges::any_of(item->childItems(), [&](const QQuickItem* child) { return Holds(child, words); });
    }

    // Two markers may overlap only when both have already shrunk to the smallest scale. If one of
    // them is still larger, it had room to give way and the check fails.
    void CheckThatMarkersKeepApart() const
    {
        QList<std::pair<QRectF, bool>> taken;
        for (const CellView* cell : CellsView::Instance()->Cells()) {
            const auto* marker = qobject_cast<MarkerItem*>(Item(cell->cellId()));
            if (!marker || marker->extent.isEmpty())
                continue;
            const QRectF place = marker->body->mapRectToScene(marker->extent);
            // The unit of the marker's parent converts the smallest scale into the scale that the
            // body really has on screen.
            const qreal smallest = marker->parentItem()->property("unit").toReal() * MarkerLayer::SmallestScale;
            const bool isSmallest = qFuzzyCompare(marker->body->scale(), smallest);
            for (const auto& [other, isOtherSmallest] : taken)
                EXPECT_TRUE(!place.intersects(other) || (isSmallest && isOtherSmallest)) << qPrintable(cell->cellId());
            taken << std::pair(place, isSmallest);
        }
        // Guards against a pass with hardly any markers on screen to compare.
        EXPECT_GT(taken.size(), 5);
    }
};

}

TEST_F(Cells, ADragMovesTheLandWhateverItBeginsOn)
{
    Begin();
    CellContext& home = Field(Home().ID(), 1.5);
    TaskTemplate::CreateTaskFrom<AcaciaTaskTemplate>(home);
    home.AddWorker();
    const auto place = [] { return CameraScripts::Instance().CurrentPosition(); };
    const auto stroke = [&](const QString& name, bool byFinger) {
        // The stroke goes 120 pixels to the left and 60 down, far enough to count as a drag and
        // not as a press.
        const QPoint to = Centre(name) + QPoint(-120, 60);
        byFinger ? DragByFinger(name, to) : Drag(name, to);
    };
    for (const QString& icon : {AtHome("food"), AtHome("task_acacia_name")})
        for (const bool byFinger : {false, true}) {
            SCOPED_TRACE(qPrintable(icon + (byFinger ? " by finger" : "")));
            // The camera returns to the same place in each round, because the stroke before has
            // moved the land.
            Look(home, 35);
            Run(0.5);
            const QPointF before = place();
            stroke(icon, byFinger);
            EXPECT_GT(QLineF(before, place()).length(), 5);
            // The stroke began on an icon, yet it must not open it. The press that follows must,
            // which shows that the drag has left the icon usable. The last press closes it again
            // for the next round.
            EXPECT_EQ(ViewOf(home).Opened(), "") << "it was no press";
            Press(icon, byFinger);
            EXPECT_EQ(At(home, ViewOf(home).Opened()), icon);
            Press(icon, byFinger);
        }

    // A second stroke may follow at once, though something else lies there now.
    Look(home, 35);
    Run(0.5);
    // The point on the screen is kept, not the icon. After the first stroke the icon has moved
    // away with the land, and the second stroke starts from the same spot.
    const QPoint hand = Centre(AtHome("food"));
    stroke(AtHome("food"), false);
    const QPointF first = place();
    // Qt Test runs its own clock for mouse events and moves it ahead after a release, so that
    // separate clicks are not joined into a double click. Turning it back makes the second stroke
    // follow as quickly as a real hand could.
    QTest::lastMouseTimestamp -= 400;
    Carry(hand, hand + QPoint(-120, 60));
    Drop(hand);
    EXPECT_NE(place(), first);

    // An open menu stays where it is, and holds the land.
    Look(home, 35);
    Run(0.5);
    Press(AtHome("task_acacia_name"));
    for (const QString& part : {AtHome("abilities"), AtHome("ability_exterminate_acacia_name")})
        for (const bool byFinger : {false, true}) {
            // Both the menu's area and its button must swallow the stroke, so the camera has to
            // stay exactly where it was.
            const QPointF before = place();
            stroke(part, byFinger);
            EXPECT_EQ(place(), before) << qPrintable(part);
        }
    EXPECT_TRUE(Item(AtHome("abilities")));
}

TEST_F(Cells, AnOrderIsToldGivenAndTakenBack)
{
    Begin();
    CellContext& home = Field(Home().ID(), 1.5);
    home.RemoveWorkers();
    // The grove starts inactive and hidden, so that its appearance can be watched.
    const auto grove = TaskTemplate::CreateTaskFrom<AcaciaTaskTemplate>(
        home, [](CellTask& task) { task.Activated = task.Visible = false; });
    const QString acacia = AtHome("task_acacia_name"), fell = AtHome("ability_exterminate_acacia_name");
    Run(1);
    EXPECT_EQ(Item(acacia)->opacity(), 0);
    home.ActivateTask(grove->Task());
    // A newly activated task does not show at once: it is still hidden after 0.2 seconds and
    // visible after 0.7.
    Run(0.2);
    EXPECT_FALSE(grove->Task().Visible);
    Run(0.5);
    EXPECT_TRUE(grove->Task().Visible);
    EXPECT_EQ(Item(acacia)->opacity(), 1);

    Press(acacia, true);
    EXPECT_TRUE(Tells(LM("task_set_workers_text")));
    // Without a worker the sign explains what is missing and offers no button.
    EXPECT_FALSE(Item(fell));
    Press(AtHome("food"), true);
    EXPECT_TRUE(Tells(LM("cell_resource_tooltip_needWorder")));
    // A second press on the same sign closes it.
    Press(AtHome("food"), true);
    EXPECT_FALSE(Tells(LM("cell_resource_tooltip_needWorder")));

    home.AddWorker();
    for (int i = 0; i < 7; ++i) // a crowded region keeps the icon that can be pressed
        AddEffect(home, "effect" + std::to_string(i));
    // Each round ends with the order taken back and the worker still in place, so the mouse starts
    // from the same state as the finger.
    for (const bool byFinger : {true, false}) {
        Run(1);
        Press(acacia, byFinger);
        Press(fell, byFinger);
        // The first press on the button only asks for confirmation; the second gives the order and
        // closes the menu.
        EXPECT_TRUE(Tells(LM("cell_ability_tooltip_confirm")));
        EXPECT_FALSE(home.ActiveEffectTask());
        home.NotifySubscribers(); // a redraw neither closes the icon nor forgets the tap
        Run(0.1);
        Press(fell, byFinger);
        ASSERT_TRUE(home.ActiveEffectTask());
        EXPECT_FALSE(Item(fell));
        Answer();

        const QString work = AtHome(ToQt(home.ActiveEffectTask()->Name()));
        EXPECT_EQ(Text(work + "/turns"), "4");
        // Cancelling also takes two presses, but here the second counts only after a pause. The
        // one that comes 0.03 seconds later is ignored, and the one after a further 0.5 seconds
        // ends the work.
        Press(work, byFinger);
        EXPECT_TRUE(Tells(LM("cell_active_effect_tooltip_cancel")));
        Press(work, byFinger);
        EXPECT_TRUE(home.ActiveEffectTask()) << "nobody has read yet what a second press would do";
        Run(0.5);
        Press(work, byFinger);
        EXPECT_FALSE(home.ActiveEffectTask());
        // Taking back the order does not send the worker away.
        EXPECT_EQ(home.WorkersCount(), 1);
        Answer();
    }

    // The tutorial's words come back when the icon closes.
    grove->Set(&CellTask::TutorialTooltipText, "Look here");
    Run(0.1);
    Press(acacia, true);
    EXPECT_TRUE(Item(fell) && !Tells("Look here"));
    MapPointer::Instance().HideAllTooltips();
    Run(0.1);
    EXPECT_TRUE(!Item(fell) && Tells("Look here"));

    CellsView::Instance()->SetSelectedCell(&ViewOf(home));
    Run(1);
    EXPECT_EQ(ViewOf(home).property("zoom"), CellView::ZoomedScale);
    EXPECT_EQ(CameraScripts::Instance().CurrentZoom(), CameraScripts::MinZoom);
    Press(acacia);
    // A selected cell is released after about 30 seconds without use. An open menu holds that off,
    // so 31 seconds change nothing. Closing it starts the count afresh: the cell is still selected
    // after 29 seconds, and released after 2 more.
    Run(31);
    EXPECT_TRUE(Item(fell)) << "an open menu is being read";
    Press(acacia);
    Run(29);
    EXPECT_TRUE(CellsView::Instance()->SelectedCell());
    Run(2);
    EXPECT_FALSE(CellsView::Instance()->SelectedCell());
    EXPECT_EQ(ViewOf(home).property("zoom"), 1.0);

    CellContext& unknown = Unknown();
    Look(unknown, 35);
    for (int clicks = 0; clicks < 3; ++clicks) // the third is no second double click
        Press(At(unknown, "task_explore"));
    // A double click sends one worker. Were the third click paired with the second, the count
    // would not stay at 1.
    EXPECT_EQ(unknown.WorkersCount(), 1);

    const QSignalSpy redraws(&ViewOf(home), &ContextView::changed);
    Answer();
    // Counted after the messages are answered. From here on nothing happens in the game, so the
    // view must not announce a change for two seconds.
    const auto settled = redraws.size();
    Run(2);
    EXPECT_EQ(redraws.size(), settled);
}

TEST_F(Cells, AnOrderTellsThatItEndsWhatIsBeingBuilt)
{
    Begin();
    CellContext& home = Field(Home().ID(), 1.5);
    TaskTemplate::CreateTaskFrom<AcaciaTaskTemplate>(home);
    home.SetWorkersCount(1);
    Run(1);
    Press(AtHome("task_acacia_name"), true);
    Press(AtHome("ability_exterminate_acacia_name"), true);
    // Cuts off one byte, which is right only while the text begins with a one-byte character.
    const std::string loss = LM("cell_ability_tooltip_ends_building").substr(1);
    EXPECT_FALSE(Tells(loss));
    TaskTemplate::CreateTaskFrom(std::make_shared<ImprovementProgressTaskTemplate>(GetImprovement("houses")), home);
    // The menu has been open since before the building began. Its tooltip must take up the warning
    // by itself, without another press.
    Run(0.5);
    EXPECT_TRUE(Tells(loss));
    Picture("cells_order_on_a_site");
}

TEST_F(Cells, NoExpeditionIsEndedUnawares)
{
    Begin();
    CellContext& region = Field("EW01", 1);
    TaskTemplate::CreateTaskFrom<AbandonedVillageTaskTemplate>(region);
    region.SetWorkersCount(1);
    // Gives two answers: whether the sign of the running work warns of a lost expedition, and
    // whether the button that would start another search does. With no work under way there is no
    // such sign, and the first is false.
    const auto tellsLoss = [&] {
        const CellIcons icons(region);
        const bool bySign =
            icons.ActiveEffect
            && icons.ActiveEffect->openedTooltip.contains(ToQt(LM("cell_active_effect_tooltip_cancel_expedition")));
        const auto search = icons.Area.ButtonsOf(AbandonedVillageTaskTemplate::TaskName).at(0).Row;
        return std::pair(bySign, search.tooltip.contains(ToQt(LM("cell_ability_tooltip_ends_expedition"))));
    };
    EXPECT_EQ(tellsLoss(), std::pair(false, false));
    TaskTemplate::CreateTaskFrom(std::make_shared<TravelProgressTaskTemplate>(*FindIn(Game().Travels, "crete")),
                                 region);
    EXPECT_EQ(tellsLoss(), std::pair(true, true));
    // The second kind of expedition must give the same two warnings as the travel.
    StrategicResourcesExpeditionTemplate::PutOn(region);
    EXPECT_EQ(tellsLoss(), std::pair(true, true));
}

TEST_F(Cells, AmountsPlacesAndLocks)
{
    Begin();
    CellContext& cell = Field("MG01", 1);
    // Reads the last yield row. That is food at first, and the production price once the work
    // below has one.
    const auto yield = [&] {
        const YieldRow row = CellIcons(cell).Yields.last();
        return row.label + ' ' + row.tone + ' ' + row.backgroundId;
    };
    cell.SetBaseCapacity(3);
    // Without workers the sign shows what one would bring, white and without a plus. Three workers
    // make it 3 * 1.5 = 4.5, green and with a plus. The third row shows that a large amount loses
    // its fraction: 150.4 becomes 150.
    for (const auto& [food, workers, shown] : {std::tuple(1.5f, 0, "1.5 white work_green"),
                                               {1.5f, 3, "+4.5 green work_green"},
                                               {150.4f, 1, "+150 green work_green"}}) {
        cell.Resource("food").SetProductivity(food);
        cell.SetWorkersCount(workers);
        EXPECT_EQ(yield(), shown);
    }
    // The one worker stays, but a locked resource is shown like an unworked one, on the disabled
    // background.
    cell.Resource("food").AddLock();
    EXPECT_EQ(yield(), "150 white work_green_disabled");

    // A price is cut to tenths before the workers count.
    cell.AddTask(TaskTemplate().Name("work").Complexity(10).WithParameters({.TaskIconId = "icon_axe"}).Create());
    const auto work = cell.FindTask("work");
    // Cut to tenths, -1.55 is -1.5, and two workers make that -3. Multiplying first would give
    // -3.1.
    work->Record()->Prices["production"] = -1.55f;
    work->Record()->Progress = 3;
    work->Record()->DurationModifier = 2;
    cell.SetWorkersCount(2);
    EXPECT_EQ(yield(), "-3 red work_brown");
    EXPECT_EQ(CellIcons(cell).ActiveEffect->label, "4");
    // Removed, so that the sign of this work does not count among the effects below.
    cell.RemoveTask(*work);

    using Place = EffectIconArea::Place;
    const auto count = [&](Place place) {
        return std::ranges::count(CellIcons(cell).Area.Icons(), place, &EffectIconArea::Icon::Place);
    };
    // The order is added first and so is the oldest sign, yet it must outlast newer ones that have
    // no ability.
    AddEffect(cell, "order")->SetActivatedAbilities({{.Name = "ability_default"}});
    for (int i = 0; i < 7; ++i)
        AddEffect(cell, "effect" + std::to_string(i));
    // Eight effects compete for six places while a worker is there. Of the signs that only tell,
    // the two oldest, effect0 and effect1, are dropped.
    EXPECT_EQ(std::tuple(count(Place::Left), count(Place::Right), count(Place::Central)), std::tuple(3, 3, 0));
    // What only tells makes way for what can be done.
    const CellIcons icons(cell);
    QStringList shown;
    for (const auto& icon : icons.Area.Icons())
        shown << icon.Row.key;
    EXPECT_EQ(shown.join(' '), "effect6 effect5 effect4 effect3 effect2 order");
    cell.RemoveWorkers();
    // Without workers nothing is dropped, and the eight signs gather in the centre.
    EXPECT_EQ(count(Place::Central), 8);

    const auto people = std::make_shared<Society>();
    people->Id = "neighbours";
    Game().Societies().Set(people->Id, std::make_shared<SocietyContext>(people));
    Field(cell.ID(), 1).SetSocietyId(people->Id);
    cell.AddWorker();
    // Puts a task of the given name on the cell, builds an icon area for it alone, and returns
    // whether its sign has buttons and what its tooltip says. The task is removed again, so the
    // rows below do not affect each other.
    const auto lockOf = [&](const std::string& name) {
        const auto task = AddEffect(cell, name);
        task->SetActivatedAbilities({{.Name = "ability_default"}});
        EffectIconArea area(cell);
        area.AddEffectWithAbilities(task, {}, task->Task().ActivatedAbilities);
        cell.RemoveTask(*task);
        return std::pair(area.Icons().front().Row.hasButtons, area.Icons().front().Row.tooltip.trimmed());
    };
    using enum SocietyControlType;
    // A row holds the society's control, whether it lives on the city map, the task, and the end
    // of the text key that explains the lock. An empty key means that the order is open.
    for (const auto& [control, isOnCityMap, task, lock] :
         {std::tuple(Independent, true, "task_create_society_name", ""),
          {Dependent, true, "task_acacia_name", "annexate_click"},
          {Controlled, true, "task_acacia_name", ""},
          {Dependent, false, "task_acacia_name", "conquer_click"},
          {Dependent, false, "task_improvements_name", "annexate_click"},
          {Independent, false, "explore_strategic_resource_task", "conquer_click_2"},
          {Dependent, false, "explore_strategic_resource_task", ""}}) {
        // The society's context was made from this same record, so changing it here is enough for
        // the next check.
        people->ControlType = control;
        people->CityMap = isOnCityMap;
        const std::string told = LM("cell_effect_tooltip_" + std::string(*lock ? lock : "click"));
        // With a worker, an open order invites a click and a locked one names its reason. Without
        // one the reason stays the same, while an open order asks for workers. For a controlled
        // society on the city map the text thus changes from the click to the workers, but for a
        // dependent one it remains the annexation.
        cell.SetWorkersCount(1);
        EXPECT_EQ(lockOf(task), std::pair(!*lock, ToQt(told))) << task;
        cell.SetWorkersCount(0);
        EXPECT_EQ(lockOf(task), std::pair(false, ToQt(*lock ? told : LM("task_set_workers_text"))))
            << task << ": a worker would not help yet";
    }
}

TEST_F(Cells, OnlyWhatTheMouseHasMovedToTells)
{
    Begin();
    const auto point = [&](QPoint place) {
        QTest::mouseMove(_window, place);
        Run(0.1);
    };
    const QPoint food = Centre(AtHome("food")), aside(food.x(), food.y() + 100);
    point(food);
    EXPECT_TRUE(Item("tooltip"));

    // The map takes it away and brings it back under the resting mouse.
    CameraScripts& rig = CameraScripts::Instance();
    const QPointF here = rig.CurrentPosition();
    // The camera moves while the mouse rests. The icon slides away and then returns beneath the
    // pointer, but neither may bring up a tooltip.
    for (const QPointF stop : {here + QPointF(200, 0), here}) {
        rig.SetPosition(stop);
        Run(0.2);
        EXPECT_FALSE(Item("tooltip"));
    }
    // Real movement works again at once, so the tooltip shows over the food and nowhere else.
    for (const QPoint place : {aside, food, aside}) {
        point(place);
        EXPECT_EQ(bool(Item("tooltip")), place == food);
    }

    point(food);
    // A dialog takes the tooltip away and covers the map, so even a moving mouse gets no answer
    // from the icon below.
    EventDialogController::Instance().Display({.Message = "ui_yes"});
    Run(0.3);
    EXPECT_FALSE(Item("tooltip"));
    point(food + QPoint(20, 0));
    EXPECT_FALSE(Item("tooltip"));
}

TEST_F(Cells, EscapeClosesOnePageAtATime)
{
    Begin();
    const auto pressEscape = [&] {
        QTest::keyClick(_window, Qt::Key_Escape);
        Run(0.1);
    };
    // Two things are open here, a selected cell and a sign on it. Escape has to close the sign
    // first and the selection second, and must not ask about leaving the game in either step.
    CellsView::Instance()->SetSelectedCell(&ViewOf(Home()));
    Press(AtHome("food"));
    pressEscape();
    EXPECT_TRUE(!CellsView::Instance()->HasOpened() && CellsView::Instance()->SelectedCell());
    pressEscape();
    EXPECT_FALSE(CellsView::Instance()->SelectedCell() || Item("confirmation"));

    // On the other map nothing is selected.
    CellsView::Instance()->SetSelectedCell(&ViewOf(Home()));
    Run(1);
    // Changing maps drops the selection. The camera must then stay still, and the first Escape
    // goes straight to the question about leaving.
    Game().SwitchToVarnu();
    Run(0.1);
    const QPointF place = CameraScripts::Instance().CurrentPosition();
    Run(1);
    EXPECT_EQ(CameraScripts::Instance().CurrentPosition(), place);
    pressEscape();
    EXPECT_TRUE(Item("confirmation"));
}

TEST_F(Cells, AFinishedWonderAsksForNothing)
{
    Begin();
    CellContext& cell = Field("MG01", 1);
    cell.AddWorker();
    // The effect is applied directly, which gives a finished wonder without building one.
    Events::CellSource::Resolve(cell, CompleteWonderEffect(Game().DefaultWonders["Tomb_Aha"]));
    Answer();
    const QString group = ToQt(TaskNames::WonderGroup);
    const EffectIconArea area = CellIcons(cell).Area;
    const auto icon = std::ranges::find(area.Icons(), group, [](const auto& one) { return one.Row.key; });
    ASSERT_NE(icon, area.Icons().end());
    // The sign can be opened but does not claim that something is ready to be ordered.
    EXPECT_TRUE(icon->Row.hasButtons && !icon->Row.isReady);
    const AbilityRow button = area.ButtonsOf(group).front().Row;
    EXPECT_TRUE(button.interactable);
    // Other buttons change their tooltip after the first press to ask for confirmation. Here both
    // texts are the same, because there is nothing to confirm.
    EXPECT_EQ(button.tappedTooltip, button.tooltip);

    // Nor does an icon without a button to show promise one.
    const auto task = AddEffect(cell, "idle");
    // The ability exists but its condition hides it, so the sign has no button to show. The
    // invitation to click must depend on visible abilities, while the request for workers remains.
    task->SetActivatedAbilities({{.Name = "ability_default", .VisibleCondition = [](CellContext&) { return false; }}});
    const auto tells = [&](const char* key) {
        return CellIcons(cell).Area.Icons().back().Row.tooltip.contains(ToQt(LM(key)));
    };
    EXPECT_FALSE(tells("cell_effect_tooltip_click"));
    cell.RemoveWorkers();
    EXPECT_TRUE(tells("task_set_workers_text"));
}

TEST_F(Cells, TheSignsOfUnknownLandSlideWhereThereIsRoom)
{
    Begin();
    Home().AddWorker();
    int slid = 0;
    for (const int fieldOfView : {25, 35, 45, 60})
        for (int step = -9; step <= 9; ++step) {
            SCOPED_TRACE(std::to_string(fieldOfView) + " degrees, step " + std::to_string(step));
            // The camera goes back home before each step, so the shifts do not add up: they run
            // from -90 to 90 in steps of 10.
            Look(Home(), float(fieldOfView));
            CameraScripts::Instance().MoveCamera({0, step * 10.0});
            Run(0.03);
            for (const CellView* cell : CellsView::Instance()->Cells())
                if (const auto* marker = qobject_cast<MarkerItem*>(Item(cell->cellId()))) {
                    const qreal unit = marker->parentItem()->property("unit").toReal();
                    // The factor 0.999 leaves room for rounding, so a marker at exactly the
                    // smallest scale passes.
                    EXPECT_GE(marker->body->scale(), 0.999 * unit * MarkerLayer::SmallestScale)
                        << qPrintable(cell->cellId());
                    slid += cell->Slide != 0;
                }
            CheckThatMarkersKeepApart();
        }
    // At least one marker must have moved along its cell in some view, or the test would have
    // shown nothing about sliding.
    EXPECT_GT(slid, 0);
}

TEST_F(Cells, WhereAPageLeadsAllSignsAreShownAlsoFromAfar)
{
    Begin();
    Events::CellSource::Resolve(Home(), CompleteImprovementEffect(GetImprovement("barraks")));
    AddEffect(Home(), "bog"); // red signs matter most
    // Looks from the farthest zoom and returns whether the upgrade sign is there. The red sign is
    // expected in each case, whatever the answer for the other.
    const auto shown = [&] {
        Look(Home(), CameraScripts::MaxZoom);
        EXPECT_TRUE(Item(AtHome("bog")));
        return Item(AtHome(SelectImprovementUpgradeTaskTemplate::TaskName)) != nullptr;
    };
    Look(Home(), CameraScripts::MaxZoom);
    // Opens the event's dialog, follows its button to the place and then looks from afar.
    const auto isShownThePlace = [&] {
        Game().FindEvent("RandomImprovementUpgrade")->SafeCall("ShowDialog");
        EXPECT_TRUE(RunTo("answer0"));
        EXPECT_EQ(Text("answer0"), "Show the place");
        Click("answer0");
        Answer();
        return shown();
    };
    Game().RunEvent("RandomImprovementUpgrade");
    Answer();
    EXPECT_TRUE(isShownThePlace());
    Picture("cells_shown_place");

    // The full display ends in two ways, by selecting another cell and by the passing of a turn.
    // Between the two the dialog is used again, so that the second has something to end.
    CellsView::Instance()->SetSelectedCell(&ViewOf(Unknown()));
    EXPECT_FALSE(shown()) << "another is chosen";
    EXPECT_TRUE(isShownThePlace());
    Game().AddTurn(1);
    EXPECT_FALSE(shown()) << "that was last turn";
}

TEST_F(Cells, Pictures)
{
    Begin();
    const auto see = [&](const QString& name) {
        // Gives animations time to finish, so that the pictures come out alike.
        Run(0.6);
        CheckTexts();
        Picture("cells_" + name);
    };
    Look(Home(), 45);
    see("start");
    Home().AddWorker();
    Unknown().AddWorker();
    Game().ResourcesContext["production"].Add(100);
    Look(Home(), 35);
    Press(AtHome("task_improvements_name"));
    // The first press only asks for confirmation, which is what the picture shows. The press after
    // it gives the order.
    Press(AtHome("ability_houses_name"));
    see("order");
    Press(AtHome("ability_houses_name"));
    Answer();
    CellsView::Instance()->SetSelectedCell(&ViewOf(Home()));
    Run(0.5);
    see("selected");
    CellsView::Instance()->SetSelectedCell(nullptr);

    // The limit is raised first, to make room for the 45 people who fill the map with workers.
    Game().SetPopulationLimit(100);
    Game().SetPopulation(45);
    int n = 0;
    for (const auto& cell : Game().City->GetAllCells()) {
        cell->SetIsVisible(true);
        cell->SetIsExplored(true);
        cell->CancelTask(cell->FindTask("task_explore"), false, true);
        // The cells get 0, 1, 2 or 3 effects in turn, so crowded and empty ones lie side by side.
        // A third effect is the red one.
        for (int i = 0; i < n % 4; ++i)
            AddEffect(*cell, "effect" + std::to_string(i),
                      i == 2 ? "icon_epidemic"
                      : i    ? "icon_palm"
                             : "icon_stones",
                      i == 2 ? "work_red" : "work_green");
        // One cell in five goes without a worker, so that both looks of the signs appear in the
        // same picture.
        if (++n % 5)
            cell->AddWorker();
    }
    Answer();
    // At the left edge the mouse is out of the way of the signs, so no tooltip covers the
    // pictures.
    QTest::mouseMove(_window, {1, _window->height() / 2});
    for (const int fieldOfView : {25, 35, 45, 60}) {
        Look(Game().GetCell("MW03"), fieldOfView);
        see("busy_" + QString::number(fieldOfView));
        CheckThatMarkersKeepApart();
    }

    // The regions are opened before the switch, so the land map is already explored when it
    // appears.
    for (const auto& region : Game().Varnu->GetAllCells()) {
        region->SetIsVisible(true);
        region->SetIsExplored(true);
    }
    Game().SwitchToVarnu();
    Game().GetCell("ED03").AddWorker();
    Look(Game().GetCell("ED03"), 45);
    see("land");
    CheckThatMarkersKeepApart();
}
