/*
 * Feeds the state of the main buttons to the screen and paces the end of turns. The getters read
 * the shared UI state afresh, while Step compares the dialog and glance flags with their last
 * values and marks a change. OnTurn starts a rest that Step counts up to 1, and until then
 * MustWait keeps the turn button locked. A press made while the effect queue runs is kept in
 * _endsTurnNext, and Step ends the turn once the queue is idle.
 */
#include "view/hud/buttons_controller.h"

#include "core/game_controller.h"
#include "core/settings/localization_manager.h"
#include "shell/common/glance.h"
#include "shell/common/modal_view.h"
#include "shell/common/map_pointer.h"
#include "shell/common/qt_text.h"

namespace {

const UIModel& State()
{
    return GameContext::Current().UIState().State();
}

/// What the tutorial pins is a key.
QString Words(const std::string& tooltip)
{
    return ToQt(LM(tooltip));
}

}

ButtonsController::ButtonsController(QObject* parent) : ContextView(parent)
{
    BindWith(GameContext::Current().UIState());
    // At once: a second click must not slip in before the next frame.
    On(EffectQueue::Instance().RunningChanged, [this] { emit changed(); });
    On(MapPointer::Instance().HideAllTooltips, [this] { emit tooltipsHidden(); });
    // Starts the rest, and lets a running queue count as the turn's own play rather than as a
    // camera's travel.
    On(GameContext::Current().OnTurn, [this] {
        _turnEndedAt = RoutineRunner::Instance().Now();
        _hasTurnBegun = true;
        emit changed();
    });
}

void ButtonsController::Step(double)
{
    const bool isDialogShown = DialogCoroutine::isDialogShown();
    if (std::exchange(_isDialogShown, isDialogShown) != isDialogShown)
        MarkDirty();
    const bool isDoubleClick = Glance::Instance().WasJustEnded();
    if (std::exchange(_isDoubleClick, isDoubleClick) != isDoubleClick)
        MarkDirty();
    // A press put off earlier is dropped once a dialog or a lock has come, so the turn does not
    // end behind a question.
    if (_isDialogShown || State().TurnButtonLocked)
        _endsTurnNext = false;
    if (!IsQueuePlaying()) {
        // An idle queue clears the flag only after the rest, so effects that start during the rest
        // still count as the turn's.
        _hasTurnBegun &= _turnEndedAt.has_value();
        // The flag is cleared first, because endTurn sets it again from the state of the queue.
        if (std::exchange(_endsTurnNext, false))
            endTurn();
    }
    if (!_turnEndedAt)
        return;
    // Half of TurnDelay gives 0.5; the cap yields exactly 1, so the comparison below can be exact.
    _rest = std::min(1.0, (RoutineRunner::Instance().Now() - *_turnEndedAt) / GameController::TurnDelay);
    emit restChanged();
    if (_rest == 1) {
        // Ends the counting. The lock and the label depend on the rest but are announced by
        // changed, not by restChanged, hence the mark.
        _turnEndedAt.reset();
        MarkDirty();
    }
}

MainButtonState ButtonsController::Turn() const
{
    // A locked button says what it waits for, and does not invite to end the turn.
    const bool isMute = State().TurnButtonLocked && !State().TurnButtonTooltipLocked;
    // The wait between turns locks the button too, but leaves its tooltip.
    return {State().TurnButtonLocked || MustWait(), isMute ? "" : Words(State().TurnButtonTooltip),
            State().TurnButtonTooltipLocked};
}

MainButtonState ButtonsController::Map() const
{
    return {State().MapButtonLocked, Words(State().MapButtonTooltip), State().MapButtonTooltipLocked};
}

MainButtonState ButtonsController::Cults() const
{
    return {State().CultsButtonLoked, Words(State().CultsButtonTooltip), State().CultsButtonTooltipLocked};
}

MainButtonState ButtonsController::Techs() const
{
    return {State().TechsButtonLocked, Words(State().TechsButtonTooltip), State().TechsButtonTooltipLocked};
}

MainButtonState ButtonsController::Menu() const
{
    return {State().MenuButtonLocked, Words(State().MenuButtonTooltip), State().MenuButtonTooltipLocked};
}

QString ButtonsController::MapIcon() const
{
    return ToQt(State().MapButtonIconId);
}

QString ButtonsController::TurnLabel() const
{
    if (!MustWait())
        return ToQt(LM(State().TurnButtonKey));
    return ToQt(LM(_isDialogShown ? "ui_button_end_unavailable" : "ui_bottom_end_turn_wait"));
}

bool ButtonsController::IsQueuePlaying() const
{
    return EffectQueue::Instance().IsRunning();
}

// Further presses during the wait set the same flag, so they end one turn, not several.
void ButtonsController::endTurn()
{
    MapPointer::Instance().HideAllTooltips();
    endGlance();
    _endsTurnNext = IsQueuePlaying();
    if (!_endsTurnNext)
        GameController::Instance().Turn();
}

void ButtonsController::switchMap()
{
    MapPointer::Instance().HideAllTooltips();
    GameController::Instance().SwitchMap();
}

void ButtonsController::open(const QString& screen)
{
    // The cast gives null both for a null pointer and for a dialog that is no ModalView, and then
    // nothing is shown.
    if (auto* view = dynamic_cast<ModalView*>(IDialog::Find(screen.toStdString())))
        view->ShowInQueue();
}

void ButtonsController::quicksave()
{
    GameController::Instance().Quicksave();
}

void ButtonsController::quickload()
{
    GameController::Instance().Quickload();
}

void ButtonsController::endGlance()
{
    Glance::Instance().End();
}
