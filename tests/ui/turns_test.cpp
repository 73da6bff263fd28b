// Whole turns, played from the main menu with nothing but what a player has.
#include "core/settings/global_state.h"
#include "core/game_context.h"
#include "core/rules/global.h"
#include "events/engine/interface/event_dialog.h"
#include "ui/window.h"
#include "shell/common/qt_text.h"
#include "world/task_names.h"

namespace {

enum class Hand { Mouse, Finger };

// Plays with the same steps for both hands: _hand, set by BeginFromTheMenu, decides whether Press
// and Send use the mouse or touch. That is why BeginFromTheMenu has to come before any other step.
// The state of the game is read directly to choose cells and to check results, while the moves
// themselves go through the window.
class Turns : public Window {
protected:
    static GameContext& Game() { return GameContext::Current(); }
    static CellContext& Home() { return Game().GetCell(Global::StartCell()); }
    static int Idle() { return Game().Population() - Game().BusyWorkers(); }
    static int Explored() { return int(std::ranges::count_if(Game().City->GetAllCells(), &CellContext::IsExplored)); }
    static QString AtHome(const QString& name) { return ToQt(Home().ID()) + '/' + name; }

    void Look(const QString& what)
    {
        CheckTexts();
        Picture(QString("turns_%1_%2").arg(++_steps, 2, 10, QChar('0')).arg(what));
    }
    void Press(const QString& name)
    {
        ASSERT_TRUE(RunTo(name)) << qPrintable(name);
        _hand == Hand::Finger ? Tap(name) : Click(name);
        Run(0.3);
    }
    /// A finger's first tap on such a button only shows its tooltip.
    void PressExplained(const QString& name)
    {
        Press(name);
        if (_hand == Hand::Finger)
            Press(name);
    }
    void Send(const CellContext& cell)
    {
        const QPoint place = Centre(ToQt(cell.ID()));
        _hand == Hand::Finger ? DragByFinger("idleWorkers", place) : Drag("idleWorkers", place);
        // The count must be exactly one, so Send is meant for cells where nobody works yet.
        EXPECT_EQ(cell.WorkersCount(), 1) << cell.ID();
    }
    /// Of the unknown cells in plain sight, the one that is explored soonest.
    CellContext& Unknown() const
    {
        // Leaves out a border of a sixth of the window's height on all four sides. In a window of
        // 1920x1080 that is 180 pixels, which leaves 1560x720 in the middle.
        const QRect sight = QRect({}, _window->size()) - QMargins(1, 1, 1, 1) * (_window->height() / 6);
        CellContext* best = nullptr;
        const auto turns = [](const CellContext& cell) { return cell.FindTask(TaskNames::Explore)->TurnsLeft(); };
        for (const auto& cell : Game().City->GetAllCells()) {
            const QString name = ToQt(cell->ID());
            // The item is asked for before its centre, as a cell may have none on the screen.
            // Cells with a worker are passed over, so nobody is sent to the same place twice. On a
            // tie the earlier cell stays: with 3, 2 and 2 turns the second one is chosen.
            if (cell->HasTask(TaskNames::Explore) && cell->WorkersCount() == 0 && Item(name)
                && sight.contains(Centre(name)) && (!best || turns(*cell) < turns(*best)))
                best = cell.get();
        }
        // There is no cell to return a reference to, and the exception ends the test as a failure.
        if (!best)
            throw std::runtime_error("nothing to explore is in sight");
        return *best;
    }

    void BeginFromTheMenu(Hand hand)
    {
        _hand = hand;
        Open();
        GlobalState::Instance().SetTutorialPassed(true);
        // The way from the main menu into the game, where play has to be pressed twice. The first
        // button that cannot be reached ends the walk.
        for (const char* button : {"newGame", "play", "play", "begin"})
            ASSERT_NO_FATAL_FAILURE(Press(button));
        Answer();
    }
    void EndTurn()
    {
        const int turn = Game().Turn();
        PressExplained("endTurn");
        ASSERT_EQ(Game().Turn(), turn + 1);
        // A dialog ends the wait too, because it stays until Answer deals with it further down.
        ASSERT_TRUE(
            RunUntil([] { return EventDialogController::Instance().Shown() || EffectQueue::Instance().IsIdle(); }));
        if (Item("event"))
            Look("dialog");
        Answer();
    }

    Hand _hand = Hand::Mouse;
    int _steps = 0;
};

}

TEST_F(Turns, TheFirstByFinger)
{
    ASSERT_NO_FATAL_FAILURE(BeginFromTheMenu(Hand::Finger));
    PressExplained("addWorker");
    ASSERT_EQ(Idle(), 2);
    CellContext& unknown = Unknown();
    // Read before the worker is sent, to be compared after the turn.
    const int turnsToExplore = unknown.FindTask(TaskNames::Explore)->TurnsLeft();
    Send(unknown);
    Send(Home());
    // The ability is named twice because its first press only selects it and the second gives the
    // order.
    for (const char* name : {"task_improvements_name", "ability_houses_name", "ability_houses_name"})
        Press(AtHome(name));
    ASSERT_TRUE(Home().ImprovementInProgress());
    Answer();

    EndTurn();
    EXPECT_EQ(Text("date"), "Turn 2, 3496 BCE");
    EXPECT_EQ(Text(AtHome("task_improvement_progress_name/turns")), "4");
    // One turn of work either finishes the exploring or takes exactly one turn off: with 3 before,
    // 2 must be left.
    EXPECT_TRUE(unknown.IsExplored() || unknown.FindTask(TaskNames::Explore)->TurnsLeft() == turnsToExplore - 1);
}

TEST_F(Turns, TenByMousePictures)
{
    ASSERT_NO_FATAL_FAILURE(BeginFromTheMenu(Hand::Mouse));
    Look("begun");
    Press("addWorker");
    Send(Home());
    Press(AtHome("task_improvements_name"));
    Press(AtHome("ability_houses_name"));
    Look("order");
    Press(AtHome("ability_houses_name"));
    Answer();

    // Taken while the houses are only ordered, so that a higher limit at the end shows they were
    // finished and had their effect.
    const int limit = Game().PopulationLimit();
    for (int turn = 1; turn <= 10; ++turn) {
        // Unknown can pick only cells that are on the screen, so the key and the two seconds for
        // the view come before it in each round.
        QTest::keyClick(_window, Qt::Key_Tab);
        Run(2);
        // One worker is sent in a round even if more are idle; the others wait for the next turn.
        if (Idle() > 0)
            Send(Unknown());
        // This test sets no stocks by hand, so the culture for both techs, like the authority for
        // horus on turn 8, has to come from play.
        if (turn == 6 || turn == 10) {
            Press("techs");
            Press(turn == 6 ? "tech_public_works" : "tech_workshops");
            Look("knowledge");
            Press("research");
            Press("redCross");
            Answer();
        }
        if (turn == 8) {
            Press("cults");
            Press("horus");
            Look("gods");
            Press("honor");
            Press("redCross");
            Answer();
        }
        Look(QString("turn_%1").arg(turn));
        ASSERT_NO_FATAL_FAILURE(EndTurn());
    }
    EXPECT_TRUE(Home().HasTask("houses"));
    EXPECT_GT(Game().PopulationLimit(), limit);
    EXPECT_GE(Explored(), 4);
    EXPECT_TRUE(Game().Techs["tech_public_works"]->Explored());
    EXPECT_TRUE(Game().WasEventRun(Game().Cults["horus"]->EventId()));

    QTest::keyClick(_window, Qt::Key_Tab);
    Run(2);
    Press(AtHome("task_improvements_name"));
    Press(AtHome("ability_workshop_name")); // on top of the houses
    Look("next_building");
    Press(AtHome("ability_workshop_name"));
    EXPECT_TRUE(Home().ImprovementInProgress());
    Answer();

    // Both values are taken before saving. The turn ended between F5 and F9 changes the date, so
    // finding the old one again shows that the saved game was loaded.
    const QString date = Text("date");
    const int explored = Explored();
    Look("saved");
    QTest::keyClick(_window, Qt::Key_F5);
    EndTurn();
    QTest::keyClick(_window, Qt::Key_F9);
    // A loaded game is entered through the begin button, just like a new one.
    Press("begin");
    Answer();
    Look("loaded");
    EXPECT_EQ(Text("date"), date);
    EXPECT_EQ(Explored(), explored);
    EXPECT_TRUE(Item(AtHome("worker")));
}
