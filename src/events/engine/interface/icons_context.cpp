/*
 * Keeps a column of icons, ties them to the runs of their events and takes out those whose time is
 * over. An icon only marks itself as removable, in Update, Step or Callback; Actualize then
 * deletes the marked ones after a press, a turn or a change in a followed event. Methods that read
 * `_event` call Event() first, because that call fills it.
 */
#include "events/engine/interface/icons_context.h"

#include "core/base/describe.h"
#include "core/base/routine.h"
#include "core/game_context.h"
#include "core/game_controller.h"
#include "core/map_view.h"
#include "events/engine/game_event_context.h"
#include "events/engine/interface/event_dialog.h"

template const ClassInfo& ClassOf<EventIcon>();

EventIconContext::~EventIconContext() = default;

const std::shared_ptr<GameEventContext>& EventIconContext::Event()
{
    // A run that was found is kept, while a failed search is repeated at the next call. Without a
    // RunId the registered event is meant; otherwise the model with that ID, which gives null if
    // it is no GameEvent.
    if (_event || _icon->EventId.empty())
        return _event;
    const auto event = _icon->RunId.is_nil() ? GameContext::Current().FindEvent(_icon->EventId)
                                             : std::dynamic_pointer_cast<GameEvent>(::Model::GetByID(_icon->RunId));
    if (event)
        _event = GameEventContext::Of(event);
    return _event;
}

bool EventIconContext::BelongsTo(const GameEvent& event)
{
    return Event() && _event->Event().get() == &event;
}

int EventIconContext::TurnsLeft()
{
    return _icon->IsNotification || _icon->FromTurns || !Event() ? 0 : std::max(0, _event->Event()->Duration);
}

void EventIconContext::Update()
{
    if (!_icon->IsNotification && !_icon->FromTurns && Event() && _event->Event()->Finished())
        _canBeRemoved = true;
}

void EventIconContext::Step()
{
    // Complexity 2 becomes 1 on the first turn and the icon stays; on the second it becomes 0 and
    // the icon may go. The `|=` keeps a mark set earlier.
    if (_icon->FromTurns)
        _canBeRemoved |= --_icon->Complexity <= 0;
    else if (_icon->IsNotification)
        _canBeRemoved = true;
    if (!_icon->IsNotification && !_canBeRemoved)
        HideTooltip();
    Update();
    NotifySubscribers();
}

bool EventIconContext::AcceptClick()
{
    const double now = RoutineRunner::Instance().Now();
    if (now < _clickAt + EventDialogController::ClickPause)
        return false;
    _clickAt = now;
    return true;
}

void EventIconContext::Callback()
{
    // Without an event the press moves the map to the icon's cell, if that cell is found. A
    // message is used up by its press either way.
    if (Event())
        _event->SafeCall(_icon->Callback);
    else if (const CellContext* cell = GameContext::Current().FindCell(_icon->CellId))
        MapDragController::Instance().LookToAsync(*cell);
    if (_icon->IsNotification)
        _canBeRemoved = true;
}

IconsContext::IconsContext(std::vector<std::shared_ptr<EventIcon>>& icons) : _icons(icons)
{
    _icons.Sync([](const auto& icon) { return std::make_shared<EventIconContext>(icon); });
}

void IconsContext::TakeHoldOfEvents()
{
    for (const IconPtr& icon : _icons)
        Follow(*icon);
}

void IconsContext::Follow(EventIconContext& icon)
{
    // An icon that counts turns lives by its own Complexity, so changes of its event need not
    // reach this column.
    if (icon.Event() && !icon.Record()->FromTurns)
        icon.Event()->AddDependecy(*this);
}

IconsContext::IconPtr IconsContext::Find(const GameEvent& event) const
{
    const auto found = std::ranges::find_if(_icons, [&](const IconPtr& icon) { return icon->BelongsTo(event); });
    return found == _icons.end() ? nullptr : *found;
}

void IconsContext::Add(std::shared_ptr<EventIcon> icon)
{
    const auto context = std::make_shared<EventIconContext>(std::move(icon));
    _icons.Add(context);
    Follow(*context);
    NotifySubscribers();
}

void IconsContext::Delete(EventIconContext& icon)
{
    icon.SetCanBeRemoved();
    _icons.Remove(icon);
    NotifySubscribers();
}

// The pointer comes by value, so the icon outlives the press even if Actualize takes it out of the
// list.
void IconsContext::Press(IconPtr icon)
{
    if (!icon->AcceptClick())
        return;
    GameController::Instance().Rest();
    icon->Callback();
    Actualize();
}

void IconsContext::Dismiss(IconPtr icon)
{
    if (icon->Record()->IsNotification)
        Delete(*icon);
}

void IconsContext::Actualize()
{
    // Goes over a copy, since Delete changes the list during the loop; the copied pointers also
    // keep removed icons alive until it ends.
    for (const IconPtr& icon : std::vector(_icons.Items())) {
        icon->Update();
        if (icon->CanBeRemoved())
            Delete(*icon);
    }
}

void IconsContext::Turn()
{
    // All icons take their step before any is removed.
    for (const IconPtr& icon : std::vector(_icons.Items()))
        icon->Step();
    Actualize();
}
