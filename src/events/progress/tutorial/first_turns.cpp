/*
 * Teaches the first turns: drag the first worker, end the turn, explore a cell, grow to two
 * workers and order the first building. Each step puts its hints up in ShowHints, and most then
 * keep them in line with the player's doings in FollowPlayer. Demand gives the words for what is
 * still to be done, or an empty text if there is nothing to ask. Steps end when IsEnded holds or
 * when their Duration is over, and some start another event themselves. The drag overlay is shared
 * by the first two steps and passes from one to the other.
 */
#include "core/settings/global_state.h"
#include "events/engine/event.h"
#include "events/progress/tutorial/tutorial_drag_worker_controller.h"
#include "events/progress/tutorial/tutorial_step.h"
#include "tasks/framework/abilities.h"
#include "tasks/framework/orders.h"
#include "world/task_names.h"

namespace Events {

// Ends when the start cell has exactly one worker, and then starts Tutorial1EndTurn itself.
class Tutorial1PlaceWorker : public TutorialCellStep {
public:
    bool CanWeStart() override { return IsTaught(); }
    bool IsEnded() override { return GC().GetCell(Global::StartCell()).WorkersCount() == 1; }

private:
    void ShowHints() override
    {
        Resource("food").SetExtraTip("tutorial_not_enought_food");
        // The target must be set first, since TargetCell finds the cell by this id.
        _targetCellId = Global::StartCell();
        TargetCell()->SetTooltipText("tutorial_place_workers_here");
        PinCell(true);
        Pin("worker_slot", "tutorial_workers");
    }
    // The overlay is not saved, and comes back this way after a load.
    void FollowPlayer() override { TutorialDragWorkerController::Instance().StartTutorial(true); }
    std::string Demand() override { return LM("ui_bottom_end_turn_place_group"); }
    void HideHints() override
    {
        Resource("food").DeleteExtraTip();
        PinCell(false);
        Unpin("worker_slot");
        if (!IsTaught()) // else the next step takes it over
            TutorialDragWorkerController::Instance().StartTutorial(false);
    }
    void Finish() override
    {
        Report("Tutorial: drag first worker");
        GC().RunEvent("Tutorial1EndTurn");
    }

    BOOST_DESCRIBE_CLASS(Tutorial1PlaceWorker, (TutorialCellStep), (), (), ())
};

// Has no test of its own for the end and relies on its Duration of one. It keeps up the overlay
// that the step before has left on, and its HideHints is what finally switches it off.
class Tutorial1EndTurn : public TutorialStep {
public:
    Tutorial1EndTurn()
        : TutorialStep({"tutorial_food_title", "tutorial_food_text", Lesson::WayOut::Always, true, "EndTurn"})
    {
    }

    void Begin() override
    {
        Duration = 1;
        Begin2();
        AddIcon();
    }
    void LaterStep() override { Unpin("turn"); }

    void DisableTutorial() override
    {
        TutorialStep::DisableTutorial();
        // Whoever switches the tutorial off at this point skips the lessons that follow, so
        // exploring is opened for him here. Tutorial3PlaceWorker does the same.
        GC().RunEvent("TutorialUnblockExplore");
    }

private:
    void ShowHints() override
    {
        Resource("food").SetExtraTip("tutorial_resource_description");
        Pin("turn", "tutorial_press_end_turn");
    }
    void FollowPlayer() override { TutorialDragWorkerController::Instance().StartTutorial(true); }
    void HideHints() override
    {
        Resource("food").DeleteExtraTip();
        Unpin("turn");
        UI().SetTurnButtonTooltip("");
        TutorialDragWorkerController::Instance().StartTutorial(false);
    }
    void Finish() override { Report("Tutorial: make first turn"); }

    BOOST_DESCRIBE_CLASS(Tutorial1EndTurn, (TutorialStep), (), (), ())
};

// Ends once LaterStep has been called, when the tutorial counts as passed, or when teaching is
// switched off.
class Tutorial2StartExploring : public TutorialCellStep {
public:
    bool CanWeStart() override { return IsTaught(); }
    void Begin() override
    {
        // Cleared before the base begins, or a flag left from an earlier run would end the step at
        // once.
        _canEnd = false;
        TutorialCellStep::Begin();
    }
    void LaterStep() override { _canEnd = true; }
    bool IsEnded() override { return _canEnd || !IsTaught(); }

private:
    // True while the cell to explore can take a worker and does not have exactly one. Without such
    // a cell it is false, so that nothing is pinned and nothing demanded.
    bool WaitsForWorker() const
    {
        const CellContext* cell = ExploringCell();
        return cell && cell->CanPlaceWorker() && cell->WorkersCount() != 1;
    }

    void ShowHints() override
    {
        CellContext* cell = ExploringCell();
        if (!cell)
            return;
        Global::AddExploreTask(*cell);
        _targetCellId = cell->ID();
        UI().MoveCameraTo(GC().GetCell(Global::StartCell())); // from there the only worker is to be dragged
        cell->SetTooltipText("tutorial_explore");
    }
    void FollowPlayer() override
    {
        // The |= keeps the flag once LaterStep has set it. A plain assignment could take it back.
        _canEnd |= GlobalState::Instance().TutorialPassed();
        // Follows the worker both ways: the pin goes when he is placed, and returns if he is taken
        // away again.
        PinCell(WaitsForWorker());
    }
    std::string Demand() override { return WaitsForWorker() ? LM("tutorial_start_exploring_end_turn") : ""; }
    void Finish() override { Report("Tutorial: start exploring"); }

    bool _canEnd = false;

    BOOST_DESCRIBE_CLASS(Tutorial2StartExploring, (TutorialCellStep), (), (), (_canEnd))
};

// Teaches two things in turn: to add a second worker and to put him to work. With a population of
// 1 the button for adding is pinned. With 2 people and 1 at work it is the worker slot, and with
// both at work neither.
class Tutorial3PlaceWorker : public TutorialStep {
public:
    Tutorial3PlaceWorker()
        : TutorialStep(
            {"tutorial_population_title", "tutorial_population_text", Lesson::WayOut::Always, true, "PlaceWorker"})
    {
    }

    bool CanWeStart() override { return IsTaught(); }
    void Begin() override
    {
        _changeTooltip = _canEnd = false;
        TutorialStep::Begin();
    }
    void LaterStep() override { _canEnd = true; }
    bool IsEnded() override { return _canEnd || !IsTaught(); }

    void DisableTutorial() override
    {
        TutorialStep::DisableTutorial();
        GC().RunEvent("TutorialUnblockExplore");
    }

private:
    // Both the population and the number of busy workers that the lesson aims at.
    static constexpr int Wanted = 2;

    void ShowHints() override
    {
        UI().UnlockButton("add_worker");
        Pin("add_worker", "tutorial_create_worker");
    }
    void FollowPlayer() override
    {
        // The exchange lets this happen once only. The flag is not touched until the population
        // has reached the wanted number, because && stops before it.
        if (GC().Population() == Wanted && !std::exchange(_changeTooltip, true))
            Unpin("add_worker");
        const bool hasIdler = GC().Population() >= Wanted && GC().BusyWorkers() < Wanted;
        // Compared with what the interface shows now, so that pinning and unpinning happen only on
        // a change.
        if (GC().UIState().State().WorkerSlotTooltipLocked != hasIdler)
            hasIdler ? Pin("worker_slot", "tutorial_workers") : Unpin("worker_slot");
    }
    std::string Demand() override
    {
        // Nothing is demanded of a player who is short of people and cannot add a worker at the
        // moment.
        const bool isPossible = GC().Population() >= Wanted || Orders::CanAddWorker();
        return isPossible && GC().BusyWorkers() != Wanted ? LM("ui_bottom_end_turn_assign_worker") : "";
    }
    void HideHints() override
    {
        Unpin("add_worker");
        Unpin("worker_slot");
    }
    void Finish() override
    {
        // Adding workers was unlocked when the hints came up. Removing them and the actions of
        // cults wait for the end of the lesson.
        UI().UnlockButton("cult_actions");
        UI().UnlockButton("del_worker");
        GC().NotifySubscribers();
        AddIcon();
        Report("Tutorial: 3turn - Place worker");
    }

    bool _changeTooltip = false, _canEnd = false;

    BOOST_DESCRIBE_CLASS(Tutorial3PlaceWorker, (TutorialStep), (), (), (_changeTooltip, _canEnd))
};

// A hint of one turn at the build menu, telling how to cancel the order. Tutorial4CreateWorker
// starts it through its ShowHint and hands it the cell.
class Tutorial4ImprovementHint : public TutorialCellStep {
public:
    void Begin() override
    {
        Duration = 1;
        Begin2();
    }
    void LaterStep() override { HideHints(); }

private:
    void ShowHints() override
    {
        // The cell that was handed to RunEvent.
        _targetCellId = CurrentCellId();
        _targetTaskName = TaskNames::BuildMenu;
        SetTaskHint(LM("tutorial_cancel_improvement_task"));
    }

    BOOST_DESCRIBE_CLASS(Tutorial4ImprovementHint, (TutorialCellStep), (), (), ())
};

/// The first building.
class Tutorial4CreateWorker : public TutorialCellStep {
public:
    Tutorial4CreateWorker()
        : TutorialCellStep({.Title = "tutorial_improvements_title",
                            .Text = "tutorial_improvements_text",
                            .OpensScreens = true,
                            .Source = "CreateWorker"})
    {
    }

    bool CanWeStart() override
    {
        // A building that is finished or under way anywhere in the city makes the lesson needless.
        // Cells with a society do not count, as their buildings are not the player's work.
        return !GC().City->FindCellWhere(
            [](const CellContext& cell) { return !cell.HasSociety() && cell.HasBuildedImprovementsOrInprogress(); });
    }
    bool IsEnded() override { return !IsTaught() || TargetHas(TaskNames::ImprovementProgress); }
    void ShowHint() { GC().RunEvent<Tutorial4ImprovementHint>(TargetCell()); }

private:
    // Takes the first activated ability of the build menu. If the cell, the menu or a choice is
    // lacking, the name is empty.
    std::string GetImprovementName() const
    {
        const auto menu = TargetCell() ? TargetCell()->GetTask(_targetTaskName) : nullptr;
        return menu && !menu->ActivatedAbilities.empty() ? LM(menu->ActivatedAbilities.front()->Name()) : "";
    }
    /// Where the player picks each building by hand, the words name the one to pick.
    std::string Advice(const std::string& key) const
    {
        return Global::GameParamSelected("micromanagement_construction")
                   ? LM(key + "_micromanagement_construction", GetImprovementName())
                   : LM(key);
    }

    void ShowHints() override
    {
        _statisticsSent = false;
        Aim(ExploringCell(), TaskNames::BuildMenu);
    }
    // The advice may name another building as soon as the player picks one, so it is compared each
    // time and the tooltip set only when the words differ.
    void FollowPlayer() override
    {
        // A cell that is explored late knows only then what can be built on it.
        if (CanOrder() && TargetCell()->TooltipText() != Advice("tutorial_create_improvement"))
            TargetCell()->SetTooltipText(Advice("tutorial_create_improvement"));
        HandOver(Advice("tutorial_create_improvement_task"));
        // Reported once, when the hint has first reached the task: the exchange is tried only
        // while the tooltip of the task is active.
        if (_taskTooltipActive && !std::exchange(_statisticsSent, true))
            Report("Tutorial: Create worker (create improvement)");
    }
    std::string Demand() override { return CanOrder() ? Advice("ui_bottom_end_turn_create_improvement") : ""; }
    void Finish() override
    {
        // Queued by name, which is why ShowHint is listed in the description of the class. With
        // teaching switched off, no further hint follows.
        if (IsTaught())
            UI().ExecuteInQueue("ShowHint");
        AddIcon();
    }

    bool _statisticsSent = false;

    BOOST_DESCRIBE_CLASS(Tutorial4CreateWorker, (TutorialCellStep), (ShowHint), (), (_statisticsSent))
};

}

// These classes are declared in this source alone, so their descriptions have to be instantiated
// here. A new step needs its own line.
template const ClassInfo& ClassOf<Events::Tutorial1PlaceWorker>();
template const ClassInfo& ClassOf<Events::Tutorial1EndTurn>();
template const ClassInfo& ClassOf<Events::Tutorial2StartExploring>();
template const ClassInfo& ClassOf<Events::Tutorial3PlaceWorker>();
template const ClassInfo& ClassOf<Events::Tutorial4ImprovementHint>();
template const ClassInfo& ClassOf<Events::Tutorial4CreateWorker>();
