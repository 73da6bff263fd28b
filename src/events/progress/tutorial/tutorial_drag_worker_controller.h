#pragma once

#include "core/base/game_session.h"

#include <string_view>

/// Whether the screen shows how a worker is dragged to the start cell. Meanwhile the map stays where it is.
class TutorialDragWorkerController : public SessionPart<TutorialDragWorkerController> {
public:
    void StartTutorial(bool start) { _hint = start ? "tutorial_place_drag_worker" : ""; }
    void StartTutorial2(bool start) { _hint = start ? "tutorial_press_end_turn" : ""; }

    bool IsActive() const { return !_hint.empty(); }
    /// The key of its words.
    std::string_view Hint() const { return _hint; }

private:
    std::string_view _hint;
};
