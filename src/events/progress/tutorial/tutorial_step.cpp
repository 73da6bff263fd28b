/*
 * Runs the guided steps of the tutorial. Begin2() shows the hints and starts guiding; each
 * Update() then lets the step follow the player and locks or frees the turn button according to
 * Demand(). Release() undoes this from either End() or an Update() that finds the tutorial off.
 * TutorialCellStep adds hints on a cell and its task, and remembers which it has put up.
 */
#include "events/progress/tutorial/tutorial_step.h"

#include "events/engine/event.h"
#include "tasks/framework/abilities.h"
#include "tasks/framework/orders.h"

template const ClassInfo& ClassOf<Events::TutorialStep>();
template const ClassInfo& ClassOf<Events::TutorialCellStep>();

namespace Events {

/// Wraps around, which does the differences no harm.
static int SecondsOfClock()
{
    return static_cast<int>(std::chrono::system_clock::to_time_t(Platform::Current().Clock.Now()));
}

void TutorialStep::Begin2()
{
    // A goal that was met beforehand has ended the step while this waited in the queue.
    if (!IsTaught() || State != EventState::Run)
        return;
    // Must come before Update(), which returns at once while this is false.
    _isGuiding = true;
    _showTime = SecondsOfClock();
    ShowHints();
    Update();
}

void TutorialStep::Update()
{
    if (!_isGuiding)
        return;
    if (!IsTaught())
        return Release();
    FollowPlayer();
    HoldTurn(Demand());
}

void TutorialStep::End()
{
    Release();
    Finish();
}

void TutorialStep::Release()
{
    // The exchange lets the clean-up run a single time, though both Update() and End() may call
    // it, and skips it for a step that never showed its hints.
    if (!std::exchange(_isGuiding, false))
        return;
    HideHints();
    HoldTurn("");
}

void TutorialStep::HoldTurn(const std::string& label)
{
    const UIModel& buttons = GC().UIState().State();
    // By another step, or by the end of the game.
    const bool isHeldByOthers = buttons.TurnButtonLocked && buttons.TurnButtonKey != _label;
    // Asking for "B" while the button is locked with our "A" goes on to write; asking for "A"
    // again does not. An unlocked button counts as right only for an empty label, so a lost lock
    // is put back.
    const bool isAsAsked = buttons.TurnButtonLocked ? label == _label : label.empty();
    if (isHeldByOthers || isAsAsked)
        return;
    _label = label;
    UI().SetTurnButtonTextKey(label.empty() ? "ui_bottom_end_turn_btn" : label);
    UI().SetTurnButtonLocked(!label.empty());
}

void TutorialStep::Pin(std::string_view button, std::string_view key)
{
    UI().SetTooltip(button, std::string(key));
    UI().SetTooltipLocked(button, true);
}

void TutorialStep::Report(std::string_view what) const
{
    // Widened so that the subtraction cannot overflow, then cut back to int to undo a wrap: from
    // 2147483640 to -2147483640 gives -4294967280, which becomes 16 seconds.
    const auto seconds = std::int64_t{SecondsOfClock()} - _showTime;
    Platform::Current().Analytics.Send(what, {{"time", std::to_string(static_cast<int>(seconds))}});
}

CellContext* TutorialCellStep::TargetCell() const
{
    return GC().FindCell(_targetCellId);
}

void TutorialCellStep::Aim(const CellContext* cell, std::string_view taskName)
{
    _targetCellId = cell ? cell->ID() : "";
    _targetTaskName = taskName;
    if (cell)
        UI().MoveCameraTo(*cell);
}

bool TutorialCellStep::TargetHas(std::string_view taskName) const
{
    return TargetCell() && TargetCell()->HasTask(taskName);
}

bool TutorialCellStep::CanOrder() const
{
    // Also proves that the cell and the task exist, so both can be dereferenced below.
    if (!TargetHas(_targetTaskName))
        return false;
    const CellContext& cell = *TargetCell();
    const auto task = cell.GetTask(_targetTaskName);
    const OrderLock lock = Orders::LockOn(cell, task.get());
    // An empty cell still counts if there is anyone in the population who could be sent.
    if (lock == OrderLock::NoWorker)
        return GC().Population() > 0;
    return lock == OrderLock::None && std::ranges::any_of(task->ActivatedAbilities, [](const auto& button) {
               return button->CanShow() && button->CanActivate();
           });
}

void TutorialCellStep::PinCell(bool isPinned)
{
    _cellTooltipActive = isPinned;
    // Writes only on a difference, so repeated calls with the same value change nothing.
    if (CellContext* cell = TargetCell(); cell && cell->IsTooltipLocked() != isPinned)
        cell->SetIsTooltipLocked(isPinned);
}

void TutorialCellStep::SetTaskHint(std::string text)
{
    _taskTooltipActive = !text.empty();
    if (TargetHas(_targetTaskName))
        TargetCell()->FindTask(_targetTaskName)->SetIfChanged(&CellTask::TutorialTooltipText, std::move(text));
}

void TutorialCellStep::HandOver(const std::string& taskHint)
{
    // With no order possible both hints go. Otherwise 0 workers pin the cell and clear the task's
    // text, and 1 or more do the reverse.
    if (!CanOrder())
        return HideHints();
    const bool isManned = TargetCell()->WorkersCount() > 0;
    PinCell(!isManned);
    SetTaskHint(isManned ? taskHint : "");
}

void TutorialCellStep::HideHints()
{
    if (_cellTooltipActive)
        PinCell(false);
    if (_taskTooltipActive)
        SetTaskHint("");
}

}
