#pragma once

#include "core/base/context_containers.h"
#include "core/base/context.h"
#include "core/base/model.h"

class GameEvent;
class GameEventContext;

/// The saved record of an icon at the side of the screen.
class EventIcon : public Model {
public:
    std::string EventId; // empty for a message about a cell
    Guid RunId{};        // the run it belongs to when that is not the registered event
    std::string CellId, BackgroundId, IconId;
    std::string Tooltip;  // a key, or words in the language of the day
    std::string Callback; // the event's method that a press calls
    bool IsNotification = false;
    bool FromTurns = false; // counts Complexity down
    int Complexity = 1;
    bool ShowOnLoad = false; // its tooltip opens by itself

    BOOST_DESCRIBE_CLASS(EventIcon, (Model),
                         (EventId, RunId, CellId, BackgroundId, IconId, Tooltip, Callback, IsNotification, FromTurns,
                          Complexity, ShowOnLoad),
                         (), ())
};

class EventIconContext : public Context {
public:
    explicit EventIconContext(std::shared_ptr<EventIcon> icon) : _icon(std::move(icon)) {}
    ~EventIconContext() override;

    Guid ModelID() const override { return _icon->ModelID(); }
    const std::shared_ptr<EventIcon>& Record() const { return _icon; }

    /// The run that the icon belongs to; null for a message about a cell. The icon holds it from its
    /// first use on, so that the event is not forgotten while a press may still call it.
    const std::shared_ptr<GameEventContext>& Event();
    bool BelongsTo(const GameEvent& event);
    /// The turns left that the icon shows; 0 for none.
    int TurnsLeft();

    bool CanBeRemoved() const { return _canBeRemoved; }
    void SetCanBeRemoved() { _canBeRemoved = true; }
    /// The icon of a finished event may go.
    void Update();
    void Step();
    /// False for a hasty second press, which counts for nothing.
    bool AcceptClick();
    /// A press on the icon.
    void Callback();

    void HideTooltip() { OnHideTooltip(); }
    Signal OnHideTooltip;

private:
    std::shared_ptr<EventIcon> _icon;
    std::shared_ptr<GameEventContext> _event;
    bool _canBeRemoved = false;
    double _clickAt = -1; // long ago
};

/// One of the two columns of icons: running events, and messages that last until the next turn.
class IconsContext : public Context {
public:
    using IconPtr = std::shared_ptr<EventIconContext>;

    explicit IconsContext(std::vector<std::shared_ptr<EventIcon>>& icons);

    Guid ModelID() const override { return {}; }
    const std::vector<IconPtr>& Icons() const { return _icons.Items(); }
    /// The first icon of that event, or null.
    IconPtr Find(const GameEvent& event) const;

    void Add(std::shared_ptr<EventIcon> icon);
    void Delete(EventIconContext& icon);
    void Press(IconPtr icon);
    /// Takes a message away without a press; icons of running events stay.
    void Dismiss(IconPtr icon);

    /// Takes out what may go.
    void Actualize();
    void Turn();
    /// Binds the icons of a loaded game to their events.
    void TakeHoldOfEvents();

protected:
    void OnDependencyChanded() override { Actualize(); }

private:
    void Follow(EventIconContext& icon);

    ContextList<EventIconContext, EventIcon> _icons;
};
