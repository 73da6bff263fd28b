/*
 * Plays the tutorial as an obedient player would and checks what it locks, points to and releases.
 * Pupil reads the label on the locked turn button, does what it asks and ends the turn, so a test
 * can reach a given step by its turn number. The state under test is spread over the UI model, the
 * global event flags, the cells, the drag controller and a setting that tells whether the tutorial
 * was passed. Other tests switch the lessons on by hand, or disturb a step midway by a load, an
 * empty stock or vanished hyenas. The scenes between them prepare games in which single tutorial
 * events make sense.
 */
#include "core/game_controller.h"
#include "core/map_view.h"
#include "core/settings/global_state.h"
#include "events/engine/globals.h"
#include "events/progress/tutorial/tutorial_drag_worker_controller.h"
#include "scenes.h"
#include "tasks/framework/abilities.h"
#include "tasks/framework/task_template.h"
#include "tasks/land/nature/vegetation.h"
#include "world/task_names.h"

namespace {

/// A player who does what the turn button and the hints ask of him.
class Pupil : public GameDriver {
public:
    // The choices fix the start, so that lessons and turn numbers stay comparable between tests.
    // With isTaught false the same start is played without guidance.
    explicit Pupil(bool isTaught = true)
        : GameDriver({.Choices = {"company_sandbox", "start_resettlement_organized", "start_land_paradise"},
                      .Tutorial = isTaught,
                      .Alive = true})
    {
        AnswerAll();
    }

    const UIModel& Buttons() { return Game().UIState().State(); }
    CellContext& Home() { return Cell(Global::StartCell()); }
    CellContext& Next() { return Cell(Global::GetExploringCellForTutorial()); }
    // Both the lock and its label must match, since a label alone does not keep the player from
    // ending the turn.
    bool Asks(std::string_view key) { return Buttons().TurnButtonLocked && Buttons().TurnButtonKey == LM(key); }

    // Does at most one demand, recognised by its label, and then answers what dialogs follow. With
    // no known label it just answers dialogs, so a surplus call is harmless to the steps.
    void Obey()
    {
        if (Asks("ui_bottom_end_turn_place_group")) {
            PlaceWorker(Home());
        } else if (Asks("tutorial_start_exploring_end_turn")) {
            // The worker must leave home first, for he is the one sent to the neighbouring cell.
            Home().RemoveWorker();
            PlaceWorker(Next());
        } else if (Asks("ui_bottom_end_turn_assign_worker")) {
            Game().CreateWorker();
            PlaceWorker(Home());
        } else if (Asks("ui_bottom_end_turn_create_improvement")) {
            // The pasture is ordered on the explored cell, and a worker has to stand there before
            // the ability is pressed.
            PlaceWorker(Next());
            Press(Next(), TaskNames::BuildMenu, "ability_pasture_name");
        } else if (Asks("ui_bottom_end_turn_attack_hyenas")) {
            // The hyenas may come to either cell, so the one that has them is sought.
            Press(Next().HasTask("task_hyenas_name") ? Next() : Home(), "task_hyenas_name",
                  "ability_attack_animal_name");
        } else if (Asks("tutorial_7_learn_tech_end_turn")) {
            Research("tech_cosmetics");
        } else if (Asks("tutorial_9_worship_cult_end_turn")) {
            // Tries the cults in turn and stops at the first that accepts worship; the lesson does
            // not prescribe which.
            for (const auto& [id, cult] : Game().Cults)
                if (Worship(id))
                    break;
        }
        AnswerAll();
    }
    // Takes the number of the turn to reach, not how many to play: from turn 4, PlayTo(6) ends two
    // turns. If that turn is already reached, nothing happens.
    void PlayTo(int turn)
    {
        for (int left = turn - Game().Turn(); left > 0; --left) {
            Obey();
            // The second call meets a demand that appears once the first is fulfilled.
            Obey();
            // A failed assertion leaves just this helper, not the calling test; the message names
            // the label that still blocks the turn.
            ASSERT_TRUE(CanEndTurn()) << Buttons().TurnButtonKey;
            EndTurn();
            AnswerAll();
        }
    }
    /// Whatever is locked under a label, pinned or held.
    bool IsLedByTheHand()
    {
        // A cell counts as pointed to if its own tooltip is locked or if one of its tasks carries
        // a tutorial text.
        const auto hasHint = [](const CellContext& cell) {
            return cell.IsTooltipLocked() || std::ranges::any_of(cell.AssignedTasks(), [](const auto& task) {
                       return !task->Task().TutorialTooltipText.empty();
                   });
        };
        const UIModel& ui = Buttons();
        // Gathers the separate places where a lesson can leave a trace, so that a single false
        // proves all of them cleared. The turn button's label is compared as translated text,
        // because a changed label is a trace even without a lock. A new kind of hint has to be
        // added here, or the tests for turning the tutorial off would miss it.
        return ui.TurnButtonLocked || LM(ui.TurnButtonKey) != LM("ui_end_turn") || ui.TurnButtonTooltipLocked
               || ui.MapButtonTooltipLocked || ui.TechsButtonTooltipLocked || ui.CultsButtonTooltipLocked
               || ui.CreateWorkerTooltipLocked || ui.WorkerSlotTooltipLocked || Resource("food").IsTipLocked()
               || Game().City->FindCellWhere(hasHint) || TutorialDragWorkerController::Instance().IsActive();
    }
};

}

EVENT_SCENE("Tutorial1PlaceWorker", "Tutorial2StartExploring", "Tutorial3PlaceWorker", "Tutorial5Luxury",
            "Tutorial10SocietyTrade")
{
    Global::GlobalsEvent().tutorial_mode = true;
}

EVENT_SCENE("Tutorial4CreateWorker")
{
    // Strips up to five layers of improvements from cells without a society. The bound keeps the
    // loop finite even if a removal uncovers or leaves another improvement.
    for (const auto& cell : game.Game().City->GetAllCells())
        for (int level = 0; level < 5 && !cell->HasSociety() && cell->HasAnyImprovement(); ++level)
            cell->RemoveTask(*cell->GetLastImprovement());
}

EVENT_SCENE("TutorialLimitReached", "TutorialOverpopulation")
{
    // The comparison counts as 0 or 1: one event gets a population exactly at the limit, the other
    // one person more.
    game.Game().SetPopulation(game.Game().PopulationLimit() + (event.ID == "TutorialOverpopulation"));
}

EVENT_SCENE("TutorialUnlockWadi")
{
    CellContext& home = game.Cell(Global::StartCell());
    game.PlaceWorker(home);
    // The event reads its cells from saved data, so the home cell is handed over as a JSON list of
    // ids.
    event.Set("_targets", ToJson(std::vector{home.ID()}));
}

// Checks each step after a load, so locks and pointers must be rebuilt from the saved game and not
// merely survive in memory.
TEST(Tutorial, LeadsThroughTheFirstTurnsAlsoAfterALoad)
{
    Pupil game;
    const std::pair<int, const char*> steps[] = {
        {1, "ui_bottom_end_turn_place_group"},   {2, "tutorial_start_exploring_end_turn"},
        {3, "ui_bottom_end_turn_assign_worker"}, {4, "ui_bottom_end_turn_create_improvement"},
        {6, "ui_bottom_end_turn_attack_hyenas"}, {7, "tutorial_7_learn_tech_end_turn"}};
    for (const auto& [turn, label] : steps) {
        game.PlayTo(turn);
        game.SaveAndLoad();
        ASSERT_TRUE(game.Asks(label)) << label;
        // The controls open one after another: the drag hint belongs to turn 1, workers can be
        // created from turn 3 and dismissed from turn 4, and technologies open in turn 7.
        EXPECT_EQ(TutorialDragWorkerController::Instance().IsActive(), turn == 1);
        EXPECT_EQ(game.Buttons().CreateWorkerLocked, turn < 3);
        EXPECT_EQ(game.Buttons().DeleteWorkerLocked, turn < 4);
        EXPECT_EQ(game.Buttons().TechsButtonLocked, turn < 7);

        int changes = 0;
        const auto watch = Context::AnyChanged().Subscribe([&] { ++changes; });
        // Forces the events to be looked at again although nothing in the game has changed. A
        // lesson that sets its hints anew instead of leaving equal ones alone would raise a change
        // here.
        game.Events().MarkDirty();
        game.Settle();
        EXPECT_EQ(changes, 0) << "something is drawn anew while the player reads " << label;
    }
    // Learning the technology is the last demand of this run, after which no hint may remain.
    game.Obey();
    EXPECT_FALSE(game.IsLedByTheHand());
    EXPECT_TRUE(game.Next().HasBuildedImprovementsOrInprogress()) << "the hunt has cost the pasture";
}

TEST(Tutorial, TakesBackAllOfAnyStepWhenItIsTurnedOff)
{
    Pupil game;
    for (const int turn : {1, 2, 3, 4, 6, 7}) {
        game.PlayTo(turn);
        // Saved before the tutorial is turned off, so the next pass can go on from this step with
        // its lessons still running.
        const std::string saved = game.Save();
        ASSERT_TRUE(game.IsLedByTheHand()) << turn;

        game.Run("TutorialArmy"); // a lesson that knows nothing of the step
        game.Open("TutorialArmy");
        game.Answer("DisableTutorial");
        EXPECT_FALSE(game.Dialog());
        EXPECT_FALSE(game.IsLedByTheHand()) << turn;
        EXPECT_FALSE(game.Buttons().CreateWorkerLocked || game.Buttons().TechsButtonLocked) << turn;
        // Turning the lessons off must not cost the player the neighbouring cell: it is explored
        // already or can be explored as usual.
        EXPECT_TRUE(game.Next().IsExplored() || game.Next().HasTask(TaskNames::Explore)) << turn;
        EXPECT_TRUE(GlobalState::Instance().TutorialPassed());

        // The setting lives in a singleton outside this game object, so it is reset by hand before
        // the taught game is loaded again.
        GlobalState::Instance().SetTutorialPassed(false);
        game.Load(saved);
    }
}

TEST(Tutorial, AsksNothingThatThePlayerCannotPayFor)
{
    Pupil game;
    game.PlayTo(3);
    // The demand of turn 3 needs a new worker, which costs luxury. With none left the lock has to
    // open, or the player could never end the turn.
    game.SetStock("luxury", 0);
    game.Settle();
    EXPECT_TRUE(game.CanEndTurn());
    game.SetStock("luxury", 50);

    game.SetStock("culture", 0);
    game.Settle();
    // Fulfils the worker's demand first, so that the lesson about technologies alone decides
    // whether the turn is locked.
    game.Obey();
    game.Run("Tutorial7LearnTech");
    EXPECT_TRUE(game.CanEndTurn());
    // The lesson was released, not ended: as soon as culture suffices, its demand returns.
    game.SetStock("culture", 500);
    game.Settle();
    EXPECT_TRUE(game.Asks("tutorial_7_learn_tech_end_turn"));
}

TEST(Tutorial, IsDoneWithHyenasThatHaveLeft)
{
    Pupil game;
    game.PlayTo(6);
    ASSERT_TRUE(game.Asks("ui_bottom_end_turn_attack_hyenas"));
    CellContext& cell = game.Next().HasTask("task_hyenas_name") ? game.Next() : game.Home();
    // Removes the hyenas without a hunt, as if they had gone by themselves.
    cell.RemoveTask(*cell.FindTask("task_hyenas_name"));
    game.Settle();
    EXPECT_TRUE(game.CanEndTurn());
    EXPECT_TRUE(game.Game().WasEventEnded("Tutorial6Animals")) << "it would come back with the next hyenas";
}

// A hunt would take the cell's worker from what he is doing. The lesson therefore neither locks
// the turn nor shows its hint while work is going on there, first with a pasture being built and
// then with a glade being gathered.
TEST(Tutorial, LeadsToNoHuntThatWouldUndoOtherWork)
{
    Pupil game;
    game.PlayTo(5);
    game.Obey();
    const std::string saved = game.Save();
    game.Home().RemoveWorkers(); // or the hyenas would go there
    game.EndTurn();
    game.AnswerAll();
    // Both must hold on the same cell, otherwise the following checks would pass without any
    // conflict.
    ASSERT_TRUE(game.Next().HasTask("task_hyenas_name") && game.Next().ImprovementInProgress());
    EXPECT_TRUE(game.CanEndTurn());
    const auto hint = [&] { return game.Next().GetTask("task_hyenas_name")->TutorialTooltipText; };
    EXPECT_EQ(hint(), "");
    // With the building cancelled, the hunt costs nothing more, so hint and lock must appear
    // without a new turn.
    game.Next().CancelTask(game.Next().ActiveEffectTask(), false, true);
    game.Settle();
    EXPECT_EQ(hint(), LM("tutorial_attack_hyenas")) << "nothing would be lost any more";
    EXPECT_TRUE(game.Asks("ui_bottom_end_turn_attack_hyenas"));

    // Back to before the home worker was removed, so this time the hyenas come to the home cell,
    // where the gathering goes on.
    game.Load(saved);
    TaskTemplate::CreateTaskFrom<FertileGladeTaskTemplate>(game.Home());
    ASSERT_TRUE(game.Press(game.Home(), FertileGladeTaskTemplate::TaskName, "ability_fertileglade_gather_name"));
    game.EndTurn();
    game.AnswerAll();
    ASSERT_TRUE(game.Home().HasTask("task_hyenas_name"));
    EXPECT_TRUE(game.CanEndTurn());
}

TEST(Tutorial, PointsToTheNewWorkerUntilHeWorks)
{
    Pupil game;
    game.PlayTo(3);
    // Asks the UI model afresh each time, as it is used on both sides of a load.
    const auto isPinned = [&] { return game.Buttons().WorkerSlotTooltipLocked; };
    EXPECT_FALSE(isPinned());
    game.Game().CreateWorker();
    game.Settle();
    EXPECT_TRUE(isPinned());
    const std::string saved = game.Save();
    // Placing the worker must remove the pin at once, with no settling by the test itself.
    game.PlaceWorker(game.Home());
    EXPECT_FALSE(isPinned());

    game.Load(saved);
    EXPECT_TRUE(isPinned());
    // Calls the handler directly, without opening the dialog, on an event that has no part in the
    // pinned hint.
    game.Events().GetEvent("TutorialArmy")->SafeCall("DisableTutorial");
    game.Settle();
    EXPECT_FALSE(game.IsLedByTheHand());
}

TEST(Tutorial, TakesAnyGodAndIsNotEndedByEscape)
{
    GameDriver game;
    // The lessons are switched on after an ordinary start, so this one runs without the steps that
    // normally lead to it.
    Global::GlobalsEvent().tutorial_mode = true;
    game.FillStores();
    game.SetStock("culture", 100);
    game.Research("tech_domestication_of_cats");
    game.AnswerAll();
    game.Run("Tutorial9WorshipCult");
    EXPECT_FALSE(game.CanEndTurn());

    game.Open("TutorialUnblockCults");
    // Escape may lead from one dialog page to the next, so it is pressed repeatedly. The bound of
    // ten turns a dialog that refuses to close into a failed check instead of an endless loop.
    for (int tries = 0; tries < 10 && game.Dialog(); ++tries) {
        EventDialogController::Instance().PressEscape();
        game.Settle();
    }
    EXPECT_FALSE(game.Dialog());
    EXPECT_TRUE(Global::GlobalsEvent().tutorial_mode);

    ASSERT_TRUE(game.Worship("bastet"));
    EXPECT_TRUE(game.CanEndTurn());
}

TEST(Tutorial, OpensTheWholeLandInEveryGameOnceTheValleyIsKnown)
{
    for (const bool isTaught : {false, true}) {
        GameDriver game({.Choices = {"company_sandbox"}, .Neighbours = true});
        Global::GlobalsEvent().tutorial_mode = isTaught;
        game.Run("TutorialCityMapExplored");
        // Held by reference, so the checks below see the model change as the map opens and the
        // tooltips are replaced.
        const UIModel& buttons = game.Game().UIState().State();
        EXPECT_TRUE(buttons.MapButtonLocked);

        for (const auto& cell : game.Game().City->GetAllCells())
            cell->SetIsExplored(true);
        game.Settle();
        game.AnswerAll();
        EXPECT_FALSE(buttons.MapButtonLocked);
        EXPECT_TRUE(Global::GlobalsEvent().is_hierakonpolis_united);
        // The first hint belongs to the map shown at the start and the second to the one reached
        // by SwitchMap at the end of the pass. In a taught game the turn stays locked until both
        // have been visited.
        for (const char* hint : {"tutorial_varnu_map_tooltip", "tutorial_city_map_tooltip"}) {
            EXPECT_EQ(buttons.TurnButtonLocked, isTaught);
            EXPECT_EQ(buttons.MapButtonTooltip == LM(hint), isTaught);
            // Overwrites the tooltip as the ordinary bar would. After settling, a running lesson
            // must have put its own text back, while without one the everyday text must stay.
            game.Game().UIState().SetTooltip("map", "everyday words");
            game.Settle();
            EXPECT_EQ(buttons.MapButtonTooltip == "everyday words", !isTaught) << "the bar and the lesson take turns";
            GameController::Instance().SwitchMap();
            game.Settle();
        }
        EXPECT_TRUE(game.CanEndTurn());
    }
}

TEST(Tutorial, LeavesTheMapToAPlayerAtWork)
{
    GameDriver game({.Neighbours = true});
    game.AnswerAll();
    game.FillStores();
    Global::GlobalsEvent().tutorial_mode = true;
    // Discovering the society's cell brings about the meeting, which the trade lesson builds on.
    game.Game().City->FindCellWhere([](const CellContext& cell) { return cell.HasSociety(); })->SetIsExplored(true);
    game.Settle();
    game.AnswerAll(); // they meet
    // Static, so the handler needs no capture of a local that would die with the test. It is set
    // to zero separately because a static keeps its value when the test is repeated in one
    // process.
    static int looks;
    looks = 0;
    // Replaces the camera's movement by a counter that finishes at once, so the test can tell
    // whether the lesson moved the view.
    MapDragController::Instance().MoveToCell = [](std::string, float) -> Routine {
        ++looks;
        co_return;
    };
    // Two people are set, so the worker created below is the third, and he is still idle.
    game.Game().SetPopulation(2);
    game.Run("Tutorial10SocietyTrade");

    game.Game().CreateWorker();
    game.Settle();
    EXPECT_TRUE(game.CanEndTurn());
    EXPECT_EQ(looks, 0) << "the third worker has not been put to work yet";
    // Once the turn has ended, the lesson may claim attention: it locks the button and moves the
    // view exactly once.
    game.EndTurn();
    EXPECT_TRUE(game.Game().UIState().State().TurnButtonLocked);
    EXPECT_EQ(looks, 1);
}

TEST(Tutorial, OnlyTellsAPlayerWhoIsNotTaught)
{
    // The same start without guidance: the lessons arrive one a turn as notices to open, with no
    // buttons and no locks.
    Pupil game(false);
    for (const char* notice : {"Tutorial1EndTurnNotification", "Tutorial2StartExploringNotification",
                               "Tutorial3PlaceWorkerNotification", "Tutorial4CreateWorker"}) {
        EXPECT_FALSE(game.IsLedByTheHand());
        ASSERT_NE(game.Open(notice), "") << notice;
        EXPECT_TRUE(game.Dialog()->Buttons.empty());
        game.CloseDialog();
        game.Turns(1);
    }
}

TEST(Tutorial, TellsWhatOverpopulationCosts)
{
    // The debuff is 10 plus the percentage above the limit, at most 50. With 12 people in room for
    // 10, 20 percent too many give 30; 19 in 10 would give 100 and are capped at 50. Room for
    // nobody gives the bare 10, so the division by zero has to be avoided.
    for (const auto [people, room, percent] : {std::array{12, 10, 30}, {101, 100, 11}, {19, 10, 50}, {1, 0, 10}}) {
        GameDriver game;
        // Written straight to the model, so the numbers stand exactly as listed when the lesson
        // begins.
        game.Game().Model().Population = people;
        game.Game().Model().PopulationLimit = room;
        const auto lesson = game.Events().GetEvent("TutorialOverpopulation");
        lesson->Begin();
        EXPECT_EQ(lesson->Get<float>("_debuff"), percent);
    }
}
