/*
 * Prepares dialogs, shows them one at a time as steps of the effect queue, and turns presses into
 * calls on the dialog's event or into the dialog's own functions. Display hands a prepared dialog
 * to a queue step, which puts it in `_shown` and then waits frame by frame until that is null
 * again. Button presses, the red cross and Escape all work on `_shown` and share one click pause.
 * HideDialog clears it, which is what lets the queue go on. OnChanged tells the interface to draw
 * anew.
 */
#include "events/engine/interface/event_dialog.h"

#include "core/settings/global_state.h"
#include "core/settings/localization_manager.h"
#include "core/base/log.h"
#include "core/base/platform.h"
#include "core/sound/sound_system.h"
#include "events/engine/game_event_controller.h"

/// An answer that fails is logged, and the game goes on.
static void CarryOut(const EventDialog& dialog, const std::function<void()>& answer)
{
    try {
        answer();
    } catch (const std::exception& error) {
        LogError((dialog.Event ? dialog.Event->ID : "a dialog") + ": " + error.what());
    }
}

namespace {

/// Only when nothing else forbids the answer is it the store that is to blame.
void LockByPrice(DialogButton& answer)
{
    // Has to be set before IsLocked is wrapped below. It copies the old lock, so it can still tell
    // a price from another reason; with the new lock it would find every dear answer locked
    // already and never give the price as the reason.
    answer.Tooltip = [tooltip = answer.Tooltip, isLocked = answer.IsLocked, isTooDear = answer.IsTooDear] {
        return tooltip() + (!isLocked() && isTooDear() ? LM("random_pharaoh_button_text_locked") : "");
    };
    answer.IsLocked = [isLocked = answer.IsLocked, isTooDear = answer.IsTooDear] { return isLocked() || isTooDear(); };
}

std::shared_ptr<const EventDialog> ReadyToShow(EventDialog dialog)
{
    // Hidden buttons go before anyone counts them, so an index given to Press refers to the
    // buttons left. With the second of three invisible, the third is pressed as 1.
    std::erase_if(dialog.Buttons, [](const DialogButton& button) { return !button.Visible; });
    for (DialogButton& answer : dialog.Buttons)
        if (answer.IsTooDear)
            LockByPrice(answer);
    return std::make_shared<const EventDialog>(std::move(dialog));
}

bool IsCrossHarmless(const EventDialog& dialog)
{
    return dialog.EscapePressesRedCross && !dialog.LockCloseButton;
}

std::optional<std::size_t> AnswerThatOnlyCloses(const EventDialog& dialog)
{
    // Gives the first unlocked answer that has neither a method nor an action, or nothing. Locks
    // are asked at the moment of the call, so the result can change while the dialog stays on
    // screen.
    for (std::size_t i = 0; i < dialog.Buttons.size(); ++i)
        if (const DialogButton& answer = dialog.Buttons[i];
            answer.Close && answer.Method.empty() && !answer.Action && !answer.IsLocked())
            return i;
    return {};
}

}

std::string DialogText::operator()() const
{
    // A finished text is no key and stays as it is.
    const std::string text = _make ? _make() : LocalizationManager::Get(_text);
    constexpr const char* Blanks = " \t\r\n";
    // Trims blanks at both ends. For " Yes\n" the first other character is at 1 and the last at 3,
    // so 3 - 1 + 1 = 3 characters are kept. A text of blanks alone becomes empty.
    const std::size_t first = text.find_first_not_of(Blanks);
    return first == std::string::npos ? "" : text.substr(first, text.find_last_not_of(Blanks) - first + 1);
}

void EventDialogController::Display(EventDialog dialog)
{
    // Copied before the call, since arguments are evaluated in no fixed order and the move could
    // empty `dialog.Event` before it is read.
    const auto event = dialog.Event;
    Display(event, std::move(dialog));
}

void EventDialogController::Display(std::shared_ptr<IQueueLocker> locker, EventDialog dialog)
{
    // ReadyToShow runs now, when the dialog is queued, so Visible counts as it stands at this
    // moment. Locks and texts that are functions are still asked later.
    EffectQueue::Instance().Add(std::move(locker), [this, queued = ReadyToShow(std::move(dialog))]() -> Routine {
        _shown = queued;
        _shownAt = RoutineRunner::Instance().Now();
        if (queued->Event)
            GlobalState::Instance().SetLastSeenEvent(queued->Event->ID);
        if (!queued->Music.empty())
            MusicController::SwitchMusic(queued->Music);
        OnChanged();
        // Waits for no dialog at all rather than for the end of this one, which is why Replace can
        // swap the content without ending the step.
        while (_shown)
            co_await NextFrame{};
    });
}

void EventDialogController::Replace(EventDialog dialog)
{
    if (!_shown)
        return;
    // `_shownAt` stays as it was, so the time reported on hiding covers both the old dialog and
    // its replacement.
    _shown = ReadyToShow(std::move(dialog));
    OnChanged();
}

void EventDialogController::HideDialog()
{
    // Cleared first, so listeners already find no dialog, and a second call returns here without
    // sending the time or switching the music again.
    const auto hidden = std::exchange(_shown, nullptr);
    if (!hidden)
        return;
    // The cast drops the fraction: 0.9 seconds becomes 0 and is not reported, 1.7 is sent as 1.
    if (const int seconds = static_cast<int>(RoutineRunner::Instance().Now() - _shownAt); seconds >= 1)
        Platform::Current().Analytics.Send(
            "Dialog show time",
            {{"eventId", hidden->Event ? hidden->Event->ID : "unknown"}, {"time", std::to_string(seconds)}});
    MusicController::SwitchMusicFromEventToBG();
    OnChanged();
}

bool EventDialogController::AcceptClick()
{
    const double now = RoutineRunner::Instance().Now();
    // A dropped press does not move `_clickAt`, so the pause runs from the last accepted one.
    // After a press at 5.0, one at 5.05 is dropped and one at 5.2 counts.
    if (now < _clickAt + ClickPause)
        return false;
    _clickAt = now;
    return true;
}

void EventDialogController::Press(std::size_t index)
{
    const auto dialog = _shown; // the press may hide it
    // AcceptClick comes last because it records the time; a press on a locked button must not use
    // up the pause.
    if (!dialog || index >= dialog->Buttons.size() || dialog->Buttons[index].IsLocked() || !AcceptClick())
        return;
    const DialogButton& button = dialog->Buttons[index];
    // Hidden before the answer runs. An answer that wants to call Replace therefore needs Close to
    // be false, or there is no dialog left to replace.
    if (button.Close)
        HideDialog();
    if (button.Action)
        CarryOut(*dialog, button.Action);
    else if (dialog->Event)
        GameEventContext::Of(dialog->Event)->SafeCall(button.Method);
    GameEventController::Instance().MarkDirty();
    OnChanged();
}

// The member pointer picks which of the dialog's two closing functions applies. If that one is
// set, it runs instead of hiding, and the dialog stays until the function hides it. The local copy
// keeps the function alive even when it does so.
void EventDialogController::Close(std::function<void()> EventDialog::*action)
{
    const auto dialog = _shown;
    if (!dialog || dialog->LockCloseButton || !AcceptClick())
        return;
    if ((*dialog).*action)
        CarryOut(*dialog, (*dialog).*action);
    else
        HideDialog();
}

void EventDialogController::PressCloseButton()
{
    if (_shown && _shown->HasCloseButton)
        Close(&EventDialog::OnCloseButton);
}

void EventDialogController::PressRedCross()
{
    Close(&EventDialog::OnRedCross);
}

bool EventDialogController::HearsEscape() const
{
    return _shown && (IsCrossHarmless(*_shown) || AnswerThatOnlyCloses(*_shown));
}

void EventDialogController::PressEscape()
{
    if (!HearsEscape())
        return;
    // The cross goes first, and the answer is taken only where the cross is locked or gives an
    // order. HearsEscape has just shown that one of the two exists, so the optional holds a value.
    if (IsCrossHarmless(*_shown))
        PressRedCross();
    else
        Press(*AnswerThatOnlyCloses(*_shown));
}
