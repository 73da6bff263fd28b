#pragma once

#include "core/base/game_session.h"
#include "core/base/signal.h"

#include <memory>
#include <string>
#include <vector>

class GameEvent;
class IQueueLocker;

/// A text for the player: the key of one, a finished one, or a function that makes it anew whenever the
/// dialog may have changed.
class DialogText {
public:
    DialogText() = default;
    DialogText(const char* text) : _text(text) {}
    DialogText(std::string text) : _text(std::move(text)) {}
    template <std::invocable Function>
    DialogText(Function make) : _make(std::move(make))
    {
    }

    std::string operator()() const;

private:
    std::string _text;
    std::function<std::string()> _make;
};

struct DialogButton {
    DialogText Text{};
    DialogText Tooltip{};
    std::string Method{};           // of the dialog's event
    std::function<void()> Action{}; // instead of Method
    bool Close = true;              // a press hides the dialog
    std::function<bool()> IsLocked = [] { return false; };
    std::function<bool()> IsTooDear{}; // locks it too, and the tooltip says why
    bool Visible = true;               // else the dialog is made without it
};

/// What a layout of its own shows besides: a battle, the final scores.
struct DialogExtras {
    virtual ~DialogExtras() = default;
};

/// What an event tells the player, and what the player may answer. Texts, tooltips and locks that are
/// functions follow the game after each press.
struct EventDialog {
    DialogText Header{};
    DialogText Message{};
    std::string Fresco{};
    std::string Layout = "top"; // or "left", "tech", "raid" (two frescoes), "no_fresc", "scores", "battle"
    std::string Foreground{}, RightFresco{};
    std::vector<DialogButton> Buttons{};
    bool HasCloseButton = true;
    bool LockCloseButton = false;          // also the red cross of the frame
    std::function<void()> OnCloseButton{}; // instead of hiding the dialog
    std::function<void()> OnRedCross{};    // likewise
    bool EscapePressesRedCross = true;     // false where the cross gives an order
    std::string Music{};                   // begins when the dialog comes on screen
    std::shared_ptr<GameEvent> Event{};    // filled in when an event shows the dialog
    std::shared_ptr<const DialogExtras> Extras{};
};

/// Shows one dialog at a time, each as a step of the effect queue. The interface draws Shown and passes on
/// what is pressed.
class EventDialogController : public SessionPart<EventDialogController> {
public:
    /// A second press within this many seconds is dropped.
    static constexpr double ClickPause = 0.1;

    /// Queues the dialog, under its event if it has one.
    void Display(EventDialog dialog);
    /// Queues it among the steps of that locker.
    void Display(std::shared_ptr<IQueueLocker> locker, EventDialog dialog);
    /// Turns the dialog on screen into another: the queue goes on waiting and the music goes on playing.
    void Replace(EventDialog dialog);
    /// Has the texts and locks of the dialog on screen worked out again, as a press does.
    void Refresh() { OnChanged(); }
    /// Null when none is on screen.
    const EventDialog* Shown() const { return _shown.get(); }
    bool IsShowedLayoutShown(const GameEvent& event) const { return _shown && _shown->Event.get() == &event; }
    void HideDialog();

    /// By its place in Buttons. A locked one does nothing.
    void Press(std::size_t button);
    void PressCloseButton();
    void PressRedCross();
    /// Leaves the dialog and chooses nothing: it is the red cross, or else an answer that only closes.
    void PressEscape();
    bool HearsEscape() const;

    /// A dialog has come, gone, or changed its texts and locks.
    Signal OnChanged;

private:
    bool AcceptClick();
    void Close(std::function<void()> EventDialog::*action);

    std::shared_ptr<const EventDialog> _shown;
    double _clickAt = -ClickPause;
    double _shownAt = 0;
};
