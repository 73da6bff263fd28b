/*
 * Fills icon records from what an event asks for and puts them in, changes them or takes them out
 * of the current game. The record is built during the call, but the game context is touched only
 * inside the action given to InTurn, which runs it at once or appends it to the effect queue.
 * Later calls find an icon again through its event.
 */
#include "events/engine/interface/user_interface_provider.h"

#include "core/game_context.h"
#include "events/engine/game_event_context.h"
#include "events/engine/interface/icons_context.h"
#include "events/engine/interface/modal_screens.h"

namespace {

// Works on its own copy of the look, so callers can still take CellId or ShowOnLoad from theirs
// afterwards.
std::shared_ptr<EventIcon> MakeIcon(SideIcon look, const GameEvent& event)
{
    auto icon = MakeRecord<EventIcon>();
    icon->EventId = event.ID;
    // Only a further run notes its model's ID; otherwise RunId keeps its default.
    if (event.IsFurtherRun())
        icon->RunId = event.ModelID();
    icon->IconId = std::move(look.Icon);
    icon->BackgroundId = std::move(look.Background);
    icon->Callback = std::move(look.Method);
    icon->Tooltip = std::move(look.Tooltip);
    return icon;
}

/// Icons come after what is still shown, but not after a screen that acts at once: the game could not be saved until it
/// closes.
void InTurn(std::function<void()> action)
{
    // A queued action has not run when the caller returns, so no caller may count on the icon
    // being there already.
    if (DialogCoroutine::AwaitsOnlyClosing())
        action();
    else
        EffectQueue::Instance().AddAction(nullptr, std::move(action));
}

/// Does something to the first icon of the event.
void WithIcon(IconsContext& (GameContext::*icons)() const, std::shared_ptr<GameEvent> event,
              std::function<void(EventIconContext& icon)> action)
{
    // Captured by value, because the arguments are gone when a queued step runs. The lookup waits
    // until then too: it finds an icon whose adding was queued earlier, and passes over a missing
    // one.
    InTurn([=] {
        if (const auto icon = (GameContext::Current().*icons)().Find(*event))
            action(*icon);
    });
}

}

void UserInterfaceProvider::AddEffect(std::shared_ptr<GameEvent> event, SideIcon look)
{
    const auto icon = MakeIcon(look, *event);
    icon->CellId = std::move(look.CellId);
    // The look's own ShowOnLoad is ignored here; only notifications follow it.
    icon->ShowOnLoad = true;
    // The body does not use held; capturing it keeps it until the queued step is done.
    InTurn([icon, held = GameEventContext::Of(event)] { GameContext::Current().AddEventIcon(icon); });
}

void UserInterfaceProvider::AddNotification(std::shared_ptr<GameEvent> event, SideIcon look)
{
    const auto icon = MakeIcon(look, *event);
    icon->IsNotification = true;
    icon->ShowOnLoad = look.ShowOnLoad;
    InTurn([icon, held = GameEventContext::Of(event)] { GameContext::Current().AddNotificationIcon(icon); });
}

void UserInterfaceProvider::AddNotification(const CellContext& cell, std::string icon, std::string background,
                                            std::string tooltip, bool showOnLoad)
{
    auto record = MakeRecord<EventIcon>();
    record->CellId = cell.ID();
    record->IconId = std::move(icon);
    record->BackgroundId = std::move(background);
    record->Tooltip = std::move(tooltip);
    record->IsNotification = record->FromTurns = true;
    record->ShowOnLoad = showOnLoad;
    InTurn([record] { GameContext::Current().AddNotificationIcon(record); });
}

void UserInterfaceProvider::HideTooltipForEffect(std::shared_ptr<GameEvent> event)
{
    WithIcon(&GameContext::EventIcons, std::move(event), [](EventIconContext& icon) { icon.HideTooltip(); });
}

void UserInterfaceProvider::UpdateTooltipForEffect(std::shared_ptr<GameEvent> event)
{
    WithIcon(&GameContext::EventIcons, std::move(event), [](EventIconContext& icon) { icon.NotifySubscribers(); });
}

void UserInterfaceProvider::DeleteEffect(std::shared_ptr<GameEvent> event)
{
    WithIcon(&GameContext::EventIcons, std::move(event),
             [](EventIconContext& icon) { GameContext::Current().DeleteEventIcon(icon); });
}

void UserInterfaceProvider::DeleteNotification(std::shared_ptr<GameEvent> event)
{
    WithIcon(&GameContext::NotificationIcons, std::move(event),
             [](EventIconContext& icon) { GameContext::Current().DeleteNotificationIcon(icon); });
}
