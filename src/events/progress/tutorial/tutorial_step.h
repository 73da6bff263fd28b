#pragma once

#include "events/progress/tutorial/tutorial_event.h"

namespace Events {

/// Base of the steps that lead the player by the hand. A step puts up its hints, holds the turn while it has something
/// to ask, and takes all back once: when it ends, or as soon as the tutorial is turned off.
class TutorialStep : public TutorialEvent {
public:
    using TutorialEvent::TutorialEvent;

    void Begin2() override;
    void Update() override;
    void End() final;

protected:
    virtual void ShowHints() {}
    /// At each pass, so it writes only what has changed.
    virtual void FollowPlayer() {}
    virtual void HideHints() {}
    /// The words on the locked turn button. Empty while the turn may end: the player has done what was asked, or
    /// cannot do it in this turn.
    virtual std::string Demand() { return {}; }
    /// The end, also of a step that has shown nothing.
    virtual void Finish() {}

    void Pin(std::string_view button, std::string_view key);
    void Unpin(std::string_view button) { UI().SetTooltipLocked(button, false); }
    /// With the seconds since the hints were shown.
    void Report(std::string_view what) const;

private:
    void Release();
    void HoldTurn(const std::string& label);

    int _showTime = 0; // seconds of the device's clock
    bool _isGuiding = false;
    std::string _label;

    BOOST_DESCRIBE_CLASS(TutorialStep, (TutorialEvent), (), (), (_showTime, _isGuiding, _label))
};

/// A step about one cell, or about a task on it.
class TutorialCellStep : public TutorialStep {
public:
    using TutorialStep::TutorialStep;

protected:
    CellContext* TargetCell() const;
    /// Turns the camera to it.
    void Aim(const CellContext* cell, std::string_view taskName = {});
    bool TargetHas(std::string_view taskName) const;
    /// With a worker there, one of the task's buttons can be pressed.
    bool CanOrder() const;

    void PinCell(bool isPinned);
    void SetTaskHint(std::string text);
    /// The cell asks for a worker; once he is there, its task tells what to do with him.
    void HandOver(const std::string& taskHint);
    void HideHints() override;

    std::string _targetCellId, _targetTaskName;
    bool _cellTooltipActive = false, _taskTooltipActive = false;

    BOOST_DESCRIBE_CLASS(TutorialCellStep, (TutorialStep), (),
                         (_targetCellId, _targetTaskName, _cellTooltipActive, _taskTooltipActive), ())
};

}
