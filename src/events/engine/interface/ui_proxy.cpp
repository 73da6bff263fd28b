/*
 * Gives one event its way to the interface: dialogs, icons, the camera, screens, tasks on the map
 * and the state of buttons. Dialogs, pictures, task icons and queued actions go into the effect
 * queue with the event as locker, while hiding, closing and the button setters act at once. Names
 * of event methods are checked when they are handed over, long before a press or a queue step
 * calls them.
 */
#include "events/engine/interface/ui_proxy.h"

#include "core/game_context.h"
#include "core/game_controller.h"
#include "core/settings/global_config.h"
#include "core/settings/global_state.h"
#include "core/base/log.h"
#include "core/map_view.h"
#include "events/engine/game_event.h"
#include "events/engine/interface/modal_screens.h"

namespace {

UIContext& Interface()
{
    // Looked up at each call, so a change lands in the game that is current at that moment.
    return GameContext::Current().UIState();
}

bool IsOnScreen(const CellContext& cell)
{
    // A city cell counts as on screen only while the city map is shown, and any other cell only
    // while it is not.
    return MapViewController::Instance().Initialized && cell.IsExplored()
           && cell.CityCell() == GameContext::Current().IsCurrentContextCityMap();
}

}

/// A mistyped name shows itself before anyone presses.
void UIProxy::CheckMethod(const std::string& name) const
{
    // An empty name is allowed, as for a button that only closes. A wrong one is logged, and the
    // caller carries on with it.
    if (!name.empty() && !_event->HasMethod(name))
        LogError(_event->ID + ": Can't find method " + name);
}

void UIProxy::ShowDialog(EventDialog dialog)
{
    for (const DialogButton& button : dialog.Buttons)
        CheckMethod(button.Method);
    // Set before Display, which takes the event from the dialog as its locker; later the presses
    // call their methods on it. An event that the caller filled in is overwritten.
    dialog.Event = _event;
    EventDialogController::Instance().Display(std::move(dialog));
}

void UIProxy::HideDialog()
{
    EventDialogController::Instance().HideDialog();
}

bool UIProxy::IsShowedLayoutShown() const
{
    return EventDialogController::Instance().IsShowedLayoutShown(*_event);
}

void UIProxy::ShowFullScreen(std::string image, std::string text, std::string color)
{
    // Queued ahead of the picture and under the same event, so that sound and volume change when
    // the picture's turn comes and not at this call. The text, however, is translated right now.
    ExecuteInQueue([] {
        MusicController::DecreaseVolumeDuringWonder();
        SoundController::PlayImmediately("achievement");
    });
    FullScreenController::Instance().Show(_event, std::move(image), LocalizationManager::Get(text), std::move(color));
}

void UIProxy::AddEffect(SideIcon icon)
{
    CheckMethod(icon.Method);
    UserInterfaceProvider::AddEffect(_event, std::move(icon));
}

void UIProxy::AddNotification(SideIcon icon)
{
    CheckMethod(icon.Method);
    UserInterfaceProvider::AddNotification(_event, std::move(icon));
}

void UIProxy::MoveCameraTo(const CellContext& cell, float scale, std::function<void()> onStartMove)
{
    MapDragController::Instance().LookTo(_event, cell, scale, std::move(onStartMove));
}

void UIProxy::MoveCameraToAsync(const CellContext& cell, float scale)
{
    MapDragController::Instance().LookToAsync(cell, scale);
}

void UIProxy::FadeInTaskIcon(const CellContext& cell, std::shared_ptr<CellTask> task)
{
    // Holds the cell's ID and looks the cell up again when the step runs, since the reference may
    // no longer be good by then.
    EffectQueue::Instance().Add(_event, [id = cell.ID(), task]() -> Routine {
        CellContext& place = GameContext::Current().GetCell(id);
        if (!place.ActivateTask(*task)) {
            LogWarning("Failed to find task '" + task->Name + "' at cell '" + id + "' (Duplicate?)");
            co_return;
        }
        // Off screen the icon is not left to appear by itself: the task is marked visible here, or
        // the loop below would wait for it in vain.
        if (!IsOnScreen(place))
            task->Visible = true;
        // Waits until the task is both activated and visible, but for 99 frames at most; after
        // that the step ends with a warning, so that a stuck icon cannot block the queue.
        for (int waits = 0; !task->Activated || !task->Visible; ++waits) {
            if (waits == 99) {
                LogWarning("<color=red>Active task aborted</color>");
                co_return;
            }
            co_await EndOfFrame{};
        }
    });
}

void UIProxy::SwitchToVarnu()
{
    GameContext::Current().SwitchToVarnu();
}
void UIProxy::SwitchToCity()
{
    GameContext::Current().SwitchToCity();
}

void UIProxy::ExecuteInQueue(std::function<void()> action)
{
    // The step keeps the event alive, as most actions are its own.
    EffectQueue::Instance().AddAction(_event, [event = _event, action = std::move(action)] { action(); });
}

void UIProxy::ExecuteInQueue(std::string methodName)
{
    CheckMethod(methodName);
    // A plain pointer is enough here, as the step made by the other overload owns the event until
    // it has run.
    ExecuteInQueue([event = _event.get(), methodName] { event->SafeCall(methodName); });
}

void UIProxy::SetTooltip(std::string_view id, std::string text)
{
    // This setter and the three after it do not wait for the queue. A change that should follow a
    // dialog has to be wrapped in ExecuteInQueue.
    Interface().SetTooltip(id, std::move(text));
}
void UIProxy::SetTooltipLocked(std::string_view id, bool locked)
{
    Interface().SetTooltipLocked(id, locked);
}
void UIProxy::SetButtonLocked(std::string_view id, bool locked)
{
    Interface().SetButtonLocked(id, locked);
}
void UIProxy::SetTurnButtonTextKey(std::string key)
{
    Interface().Set(&UIModel::TurnButtonKey, std::move(key));
}

void UIProxy::Open(std::string_view screen)
{
    // A name that no living screen has is passed over, and nothing is queued.
    if (IDialog* dialog = IDialog::Find(screen))
        DialogCoroutine::RunInSubqueue(_event, *dialog);
}

void UIProxy::Close(std::string_view screen)
{
    if (IDialog* dialog = IDialog::Find(screen))
        dialog->Hide();
}

void UIProxy::StartQuiz(std::function<void()> finalAction)
{
    if (IDialog* quiz = IDialog::Find("quiz")) {
        // Set before the quiz is queued, and it replaces an action left from an earlier call. The
        // quiz runs without a locker, not under this event.
        quiz->FinalAction = std::move(finalAction);
        DialogCoroutine::Run(*quiz);
    } else if (finalAction) {
        // With no quiz screen the final action still takes its turn in the queue, so what depends
        // on it goes on as if the quiz were over.
        ExecuteInQueue(std::move(finalAction));
    }
}

void UIProxy::NewGame()
{
    // Does nothing while no handler is set; the same holds for the exit and link handlers below.
    if (GameController::OnNewGame)
        GameController::OnNewGame();
}

void UIProxy::BackToMainMenu()
{
    if (GameController::OnExit)
        GameController::OnExit();
}

void UIProxy::OpenURL(const std::string& url)
{
    if (GameController::OnOpenURL)
        GameController::OnOpenURL(url);
}

void UIProxy::SetRated()
{
    GlobalState::Instance().SetWasEverRated(true);
    GlobalState::Instance().SetLastRatedVersion(GlobalConfig::Instance().Version);
}
