/*
 * Plays the tutorial with simulated mouse or touch input and checks that its hints are pinned,
 * uncovered and pointing at what they mean. A test enters a game, through BeginLessons or by
 * pressing its way through the menus, and then FollowLessons goes from turn to turn in a fixed
 * order, since its steps build on the state the earlier ones left. A failed ASSERT leaves just the
 * helper it stands in, so callers use ASSERT_NO_FATAL_FAILURE where going on would make no sense.
 * The language set for the run decides between mouse and finger.
 */
#include "core/game_context.h"
#include "core/rules/global.h"
#include "core/saved_game/game_model_provider.h"
#include "events/engine/globals.h"
#include "events/engine/interface/event_dialog.h"
#include "events/engine/lazy_event_dictionary.h"
#include "shell/menu/main_menu_controller.h"
#include "world/tech.h"
#include "shell/common/map_pointer.h"
#include "shell/common/qt_text.h"
#include "tasks/framework/abilities.h"
#include "tasks/framework/effect_queue.h"
#include "ui/window.h"
#include "view/map/camera/camera_scripts.h"
#include "world/task_names.h"

namespace {

/// By mouse in English, and by finger in any other language.
class Newcomer : public Window {
protected:
    static GameContext& Game() { return GameContext::Current(); }
    static const UIModel& Buttons() { return Game().UIState().State(); }
    // Asks for the language of the environment, not the one passed to BeginLessons: with
    // VARNU_LANGUAGE unset, HasEachHintInSight opens in zh_CN and still plays by mouse.
    static bool UsesMouse() { return DefaultLanguage() == "en_us"; }

    /// In the home district of that id, which chance gives elsewhere.
    void BeginLessons(const QString& language, std::string_view home, QSize size = DefaultSize())
    {
        Open(language, size);
        ASSERT_TRUE(RunTo("newGame"));
        MainMenuController::Instance()->StartNewGame();
        GameModel& game = GameModelProvider::GetGameModel();
        // The model is changed between StartNewGame and GoToGame, so the game is entered with the
        // tutorial on and its start cell fixed. The last assertion of this method shows that the
        // choice held.
        game.IsTutorialOn = true;
        game.AllEvents->AddMissingSlots();
        // A cast to a reference throws std::bad_cast when the event has another type, so a mix-up
        // ends the test here.
        dynamic_cast<Events::Globals&>(*game.AllEvents->Find("Globals")).StartCell = home;
        MainMenuController::Instance()->GoToGame();
        ASSERT_TRUE(RunTo("begin"));
        Click("begin");
        Answer();
        ASSERT_EQ(Global::StartCell(), home);
    }

    // The counter keeps pictures apart when a label returns, as "menu" does with each Order, and
    // sorts the files in order of play. FollowLessons called first gives tutorial_01_turn1, then
    // tutorial_02_placed.
    void Look(const QString& what)
    {
        CheckTexts();
        Picture(QString("tutorial_%1_%2").arg(++_steps, 2, 10, QChar('0')).arg(what));
    }
    // Waits until the item can be pressed, for up to a minute, and then lets the game run on so
    // that the press shows its effect.
    void Press(const QString& name)
    {
        ASSERT_TRUE(RunTo(name)) << qPrintable(name);
        UsesMouse() ? Click(name) : Tap(name);
        Run(0.6);
    }
    /// A finger's first tap on a button with a tooltip may only ask what it does.
    void PressUntil(const QString& name, const std::function<bool()>& isDone)
    {
        // The condition is asked before each press, so a button that acted at once is not pressed
        // again. EndTurn relies on this, as a needless second press could end another turn.
        for (int press = 0; press < 2 && !isDone(); ++press)
            Press(name);
        ASSERT_TRUE(isDone()) << qPrintable(name);
    }
    // The cell must be empty beforehand, because exactly one worker is expected there afterwards.
    // The second gives the game time to settle him before the count.
    void Send(const QString& from, const CellContext& cell)
    {
        const QPoint to = Centre(ToQt(cell.ID()));
        UsesMouse() ? Drag(from, to) : DragByFinger(from, to);
        Run(1);
        ASSERT_EQ(cell.WorkersCount(), 1);
    }
    // Names are paths of cell and task, so that the search stays inside this cell when another one
    // offers the same task. The ability is pressed twice, with a picture of what the first press
    // brought up in between.
    void Order(const CellContext& cell, std::string_view task, std::string_view ability)
    {
        const QString place = ToQt(cell.ID()) + '/';
        ExpectHint(place + ToQt(task));
        Press(place + ToQt(task));
        Press(place + ToQt(ability));
        Look("menu");
        Press(place + ToQt(ability));
        Answer();
    }
    // The screen counts as open when the card is found on it, and the button as pressed when
    // isDone sees the change in the game itself, so a press that merely showed a tooltip does not
    // pass.
    void Choose(const QString& screen, const QString& card, const QString& button, const std::function<bool()>& isDone)
    {
        PressUntil(screen, [&] { return Item(card); });
        Look(screen);
        Press(card);
        PressUntil(button, isDone);
        Press("redCross");
        Answer();
    }
    void EndTurn()
    {
        // Remembered before the press, since the condition compares the running turn with it.
        const int turn = Game().Turn();
        PressUntil("endTurn", [&] { return Game().Turn() > turn; });
        Answer();
        Look(QString("turn%1").arg(Game().Turn()));
    }
    /// Opens one notice after another until that lesson is shown.
    bool ReadsLesson(std::string_view titleKey)
    {
        // Goes from the highest icon down, so that the indexes still to come stay the same if a
        // notice vanishes and those after it move up. An index without an icon is passed over.
        for (int index = 7; index >= 0; --index) {
            const QString icon = QString("notifications/icon%1").arg(index);
            const auto shown = [] { return EventDialogController::Instance().Shown(); };
            for (int press = 0; press < (UsesMouse() ? 1 : 2) && CanPress(icon) && !shown(); ++press)
                Press(icon);
            // Settled while the dialog is open, as the header is gone once it closes. The key is
            // translated first, so the comparison holds in any language.
            const bool isLesson = shown() && shown()->Header() == LM(titleKey);
            if (isLesson)
                Look("lesson");
            // A dialog without closeEvent is left to the Answer below, which also presses answer0.
            if (shown() && CanPress("closeEvent"))
                Press("closeEvent");
            Answer();
            if (isLesson)
                return true;
        }
        return false;
    }

    /// The turn waits, and a hint tells what to press, wherever the player looks meanwhile.
    void ExpectHint(const QString& at)
    {
        ASSERT_TRUE(Buttons().TurnButtonLocked) << qPrintable(at);
        ExpectHintInSight(at, "at once");
        // The view stays put while the camera is locked, so the first look is the one that counts.
        if (MapPointer::Instance().CameraMoveLocked)
            return;
        CameraScripts& camera = CameraScripts::Instance();
        // Taken before Tab, so that whatever the key and the loops below do to the camera is
        // undone at the end.
        const QPointF place = camera.CurrentPosition();
        const float zoom = camera.CurrentZoom();
        QTest::keyClick(_window, Qt::Key_Tab);
        Run(0.5);
        ExpectHintInSight(at, "after Tab");
        for (const float degrees : {CameraScripts::MaxZoom, CameraScripts::MinZoom}) {
            camera.SetCurrentZoom(degrees);
            Run(0.1);
            ExpectHintInSight(at, "after a zoom");
        }
        // Each move starts from the same place, or the second would merely undo the first: 900 one
        // way, then 900 back. The zoom is still MinZoom from the loop above.
        for (const QPointF way : {QPointF(900, 0), QPointF(-900, 0), QPointF(0, 900), QPointF(0, -900)}) {
            camera.SetPosition(place);
            camera.MoveCamera(way);
            Run(0.1);
            ExpectHintInSight(at, "after a drag");
        }
        camera.SetPosition(place);
        camera.SetCurrentZoom(zoom);
        Run(0.1);
    }
    /// A pinned hint at that item or one of its parts: whole, beside what it means, and clear of all around the map.
    void ExpectHintInSight(const QString& at, const char* when) const
    {
        SCOPED_TRACE(qPrintable(QString("turn %1, %2, %3").arg(Game().Turn()).arg(at, when)));
        const QQuickItem* hint = HintAt(at);
        ASSERT_TRUE(hint);
        const QRectF panel = OnScreen(*hint);
        EXPECT_TRUE(QRectF(QPointF(), _window->size()).contains(panel));
        EXPECT_GT(panel.top(), OnScreen(*Item("menu")).bottom()) << "the bar covers it";
        // Names that are not on screen at the moment are passed over, so the list may hold parts
        // that come and go.
        for (const char* name : {"map", "cults", "techs", "populationBar", "idleWorkers", "endTurn", "effects/icon0",
                                 "effects/icon1", "notifications/icon0", "notifications/icon1"})
            EXPECT_FALSE(Item(name) && OnScreen(*Item(name)).intersects(panel)) << name << " is covered";

        // HintAt returns just hints that have a target, so there is one to measure here.
        const QPointF target = OnScreen(*TargetOf(*hint)).center();
        EXPECT_FALSE(panel.contains(target)) << "it hides what it means";
        const QList<QQuickItem*> parts = hint->childItems();
        // The tip of the hint is recognised by its rotation of 45 degrees among the direct
        // children.
        const QPointF tip = OnScreen(**std::ranges::find(parts, 45, &QQuickItem::rotation)).center();
        // A positive product means that tip and target lie on the same side of the panel's centre.
        // With the centre at (100, 100), the tip at (100, 130) and the target at (140, 200) it is
        // 0 * 40 + 30 * 100 = 3000; a target above, at (100, 20), gives -2400.
        EXPECT_GT(QPointF::dotProduct(tip - panel.center(), target - panel.center()), 0) << "it points elsewhere";
    }

    /// From the first worker to the first envoy.
    void FollowLessons()
    {
        CellContext &home = Game().GetCell(Global::StartCell()),
                    &next = Game().GetCell(Global::GetExploringCellForTutorial());

        Look("turn1");
        // The camera is locked at first and expected to be free after the first EndTurn. Until
        // then ExpectHint checks one view, and from the second turn on it looks around the map as
        // well.
        EXPECT_TRUE(Item("dragHint") && MapPointer::Instance().CameraMoveLocked);
        ExpectHint("idleWorkers");
        ExpectHint(ToQt(home.ID()));
        Send("idleWorkers", home);
        EXPECT_FALSE(Item("dragHint"));
        Look("placed");
        PressUntil("notifications/icon0", [&] { return Item("answer0"); });
        Look("lesson");
        Press("closeEvent");
        Answer();

        EndTurn();
        EXPECT_FALSE(MapPointer::Instance().CameraMoveLocked);
        ExpectHint(ToQt(next.ID()));
        ASSERT_NO_FATAL_FAILURE(Send(ToQt(home.ID()) + "/worker", next));

        EndTurn();
        ExpectHint("addWorker");
        PressUntil("addWorker", [] { return Game().Population() == 2; });
        Answer();
        Look("raised");
        ExpectHint("idleWorkers");
        ASSERT_NO_FATAL_FAILURE(Send("idleWorkers", home));

        EndTurn();
        ExpectHint(ToQt(next.ID()));
        ASSERT_NO_FATAL_FAILURE(Send("idleWorkers", next));
        Look("builder");
        Order(next, TaskNames::BuildMenu, "ability_pasture_name");
        Look("building");

        EndTurn();
        EndTurn();
        // The hyenas may have come to either cell. If next has none, home must, or Order fails for
        // want of a hint.
        Order(next.HasTask("task_hyenas_name") ? next : home, "task_hyenas_name", "ability_attack_animal_name");

        EndTurn();
        ExpectHint("techs");
        Choose("techs", "tech_cosmetics", "research", [] { return Game().Techs["tech_cosmetics"]->Explored(); });

        EndTurn();
        EndTurn();
        ExpectHint("cults");
        Choose("cults", "horus", "honor", [] { return Global::GlobalsEvent().CultWorshipped; });
        Game().ResourcesContext["food"].Add(20); // or the third worker comes some turns later
        // The first two workers have been sent to home and next, so the neighbour of the next turn
        // needs this third one.
        PressUntil("addWorker", [] { return Game().Population() == 3; });

        EndTurn();
        // Which cell the tutorial picks is not known beforehand, so it is found by its lock; a
        // null result means that no cell is marked.
        const CellContext* neighbour = Game().City->FindCellWhere(&CellContext::IsTooltipLocked);
        ASSERT_TRUE(neighbour);
        ExpectHint(ToQt(neighbour->ID()));
        ASSERT_NO_FATAL_FAILURE(Send("idleWorkers", *neighbour));
        Look("envoy");
        // The ability is taken by its position, the third, so the task must offer at least three
        // by now.
        Order(*neighbour, TaskNames::CreateSociety,
              neighbour->GetTask(TaskNames::CreateSociety)->ActivatedAbilities.at(2)->Name());
        ASSERT_FALSE(Buttons().TurnButtonLocked);
    }

    // A hint belongs to a place when its target lies somewhere inside the item found there; Qt
    // does not count an item as its own ancestor. The result is null when the pins or the place
    // are not on screen, or when no visible hint matches.
    const QQuickItem* HintAt(const QString& place) const
    {
        if (Item("pins") && Item(place))
            for (const QQuickItem* hint : Item("pins")->childItems())
                if (hint->isVisible() && TargetOf(*hint) && Item(place)->isAncestorOf(TargetOf(*hint)))
                    return hint;
        return nullptr;
    }

private:
    // Null when the property is missing or holds no item, by which HintAt passes over children
    // that are not hints.
    static QQuickItem* TargetOf(const QQuickItem& hint) { return hint.property("target").value<QQuickItem*>(); }

    int _steps = 0;
};

}

TEST_F(Newcomer, IsLedThroughTheFirstTurnsPictures)
{
    // Goes through the menus instead of BeginLessons, so the home cell is left to the game here.
    // The first land is given up at the confirmation, and the choice then starts again with the
    // other one.
    Open();
    for (const char* button : {"newGame", "play", "column2", "start_land_hell", "play"})
        Press(button);
    Look("question");
    Press("noticeButton1");
    Look("confirmation");
    Press("no");
    for (const char* button : {"noticeButton2", "play", "column2", "start_land_paradise", "column1",
                               "start_resettlement_organized", "play", "begin"})
        ASSERT_NO_FATAL_FAILURE(Press(button));
    Answer();
    ASSERT_NO_FATAL_FAILURE(FollowLessons());
    // FollowLessons ends nine turns. If that leaves turn 10, two more reach the first lesson and
    // another three the second.
    for (const auto& [turn, title] : {std::pair{12, "tutorial_gods_title"}, {15, "tutorial_rot_title"}}) {
        while (Game().Turn() < turn)
            ASSERT_NO_FATAL_FAILURE(EndTurn());
        EXPECT_TRUE(ReadsLesson(title)) << title;
    }

    // The land is explored at once rather than by play. The map button is then asked for twice,
    // and the turn must stay locked until the second press.
    for (const auto& cell : Game().City->GetAllCells())
        cell->SetIsExplored(true);
    for (const char* place : {"valley", "land"}) {
        Answer();
        Look(place);
        EXPECT_TRUE(Buttons().TurnButtonLocked);
        ExpectHintInSight("map", place);
        Press("map");
    }
    Answer();
    EXPECT_FALSE(Buttons().TurnButtonLocked);
}

TEST_F(Newcomer, HasEachHintInSight)
{
    // Two homes put the hints at different places on the map. Both runs share one fixture: opening
    // the second window closes the first and starts with an empty player folder.
    for (const auto& [home, language] : {std::pair{"MH02", "zh_CN"}, {"MH14", "ru_ru"}}) {
        SCOPED_TRACE(home);
        ASSERT_NO_FATAL_FAILURE(BeginLessons(language, home));
        ASSERT_NO_FATAL_FAILURE(FollowLessons());
    }
}

TEST_F(Newcomer, SeesTheWorkerWhomAHintCallsElsewhere)
{
    for (const QSize size : {QSize(1280, 1024), QSize(800, 1280)}) {
        SCOPED_TRACE(size.width());
        ASSERT_NO_FATAL_FAILURE(BeginLessons(DefaultLanguage(), "MH04", size));
        // The cells belong to the game that BeginLessons has just begun, so they are looked up
        // anew for each size.
        const CellContext &home = Game().GetCell(Global::StartCell()),
                          &next = Game().GetCell(Global::GetExploringCellForTutorial());
        ASSERT_NO_FATAL_FAILURE(Send("idleWorkers", home));
        ASSERT_NO_FATAL_FAILURE(EndTurn());
        const QQuickItem* hint = HintAt(ToQt(next.ID()));
        ASSERT_TRUE(hint);
        // The worker at home is the one to be dragged to next, so a hint lying over him would hide
        // where the drag begins.
        EXPECT_FALSE(OnScreen(*hint).intersects(OnScreen(*Item(ToQt(home.ID()) + "/worker"))));
        ExpectHint(ToQt(next.ID()));
    }
}
