#pragma once

#include "core/base/class_info.h"
#include "core/base/game_session.h"
#include "core/base/signal.h"

#include <string_view>
#include <vector>

/// Base of the run-time wrapper of a saved record. Whoever follows it holds a Subscription
/// and is forgotten with it, so a context owns neither its views nor its dependers.
///
/// During the turn step every context is in turn mode: a change only marks it as touched, and
/// it notifies once when the step is over.
class Context {
public:
    /// The tag that means every change.
    static constexpr std::string_view DEFAULT = "ALL";

    Context();
    Context(const Context&) = delete;
    virtual ~Context();

    /// The Guid of the record behind the context; empty for those without one.
    virtual Guid ModelID() const = 0;

    /// Raised at the start of every notification, also in turn mode.
    Signal OnChanged;

    /// Follows the changes of that tag; with DEFAULT all of them.
    [[nodiscard]] Subscription SubscribeView(std::function<void()> markDirty, std::string_view tag = DEFAULT);
    /// A plain notification reaches the views of DEFAULT only; a tagged one also those of its tag.
    void NotifySubscribers(std::string_view tag = DEFAULT);

    /// Every notification of this context goes on to the depender, after its hook has run.
    void AddDependecy(Context& depender);
    void RemoveDependecy(Context& depender);
    void UnsubscribeAll();

    static void BeginTurnMode();
    static void EndTurnMode();
    /// Raised when any context of the running game has notified its views.
    static Signal& AnyChanged();

protected:
    /// Runs at each change of a context that this one depends on, also in turn mode.
    virtual void OnDependencyChanded() {}

private:
    struct View {
        std::weak_ptr<const std::function<void()>> MarkDirty;
        std::string_view Tag; // tags are constants of the code
    };

    friend class LiveContexts;

    std::vector<View> _views;
    std::vector<Context*> _dependers;
    std::vector<Context*> _dependsOn;
    class LiveContexts* _live; // of the game that the context belongs to, while that is there
    Context* _previous = nullptr;
    Context* _next = nullptr;
    bool _isInTurnMode = false;
    bool _wasTouched = false;
};
