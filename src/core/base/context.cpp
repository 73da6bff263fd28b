/*
 * Spreads change notices among contexts and holds them back during a turn. Each context joins its
 * game's linked list when made and leaves it when destroyed. NotifySubscribers raises the
 * context's own signal and runs its dependers' hooks, then calls the views, the game-wide signal
 * and the dependers' own notifications. In turn mode it stops after the hooks and leaves a mark,
 * which EndTurnMode turns into a notice.
 */
#include "core/base/context.h"

/// Every context of one game in the order of their making, linked through the contexts.
class LiveContexts : public SessionPart<LiveContexts> {
public:
    ~LiveContexts()
    {
        // Contexts may outlive the list; the null tells their destructors not to unlink from it.
        ForEach([](Context& context) { context._live = nullptr; });
    }

    void Add(Context& context)
    {
        context._previous = _last;
        (_last ? _last->_next : _first) = &context;
        _last = &context;
    }
    void Remove(Context& context)
    {
        // When the context that a walk would visit next goes away, the walk moves on to its
        // successor instead of following a dead pointer.
        if (_upcoming == &context)
            _upcoming = context._next;
        (context._previous ? context._previous->_next : _first) = context._next;
        (context._next ? context._next->_previous : _last) = context._previous;
    }
    /// Contexts may come and go meanwhile.
    void ForEach(auto visit)
    {
        // The successor is stored before the visit, which may destroy the current context. There
        // is one _upcoming for the whole list, so walks must not be nested.
        for (Context* context = _first; context; context = _upcoming) {
            _upcoming = context->_next;
            visit(*context);
        }
    }

    Signal AnyChanged;

private:
    Context* _first = nullptr;
    Context* _last = nullptr;
    Context* _upcoming = nullptr;
};

Context::Context() : _live(&LiveContexts::Instance())
{
    _live->Add(*this);
}

Context::~Context()
{
    if (_live)
        _live->Remove(*this);
    // Links are kept on both sides, so both are cut; otherwise a neighbour would keep a pointer to
    // this dead context.
    for (Context* depender : _dependers)
        std::erase(depender->_dependsOn, this);
    for (Context* context : _dependsOn)
        std::erase(context->_dependers, this);
}

Subscription Context::SubscribeView(std::function<void()> markDirty, std::string_view tag)
{
    // The views hold only a weak pointer, so the callback lives as long as the returned
    // subscription. Expired entries are swept at the next subscribing.
    auto subscription = std::make_shared<const std::function<void()>>(std::move(markDirty));
    std::erase_if(_views, [](const View& view) { return view.MarkDirty.expired(); });
    _views.push_back({subscription, tag});
    return subscription;
}

void Context::NotifySubscribers(std::string_view tag)
{
    OnChanged();
    // Walked by position: a hook or a view may add and remove others.
    for (std::size_t i = 0; i < _dependers.size(); ++i)
        _dependers[i]->OnDependencyChanded();
    if (_isInTurnMode) {
        _wasTouched = true;
        return;
    }
    // A callback may remove several views. If the one at 4 leaves just two, positions 3 and 2 are
    // skipped and 1 and 0 still run. The lock keeps a callback alive even if it drops its own
    // subscription.
    for (std::size_t i = _views.size(); i-- > 0;)
        if (i < _views.size() && (_views[i].Tag == DEFAULT || _views[i].Tag == tag))
            if (const Subscription markDirty = _views[i].MarkDirty.lock())
                (*markDirty)();
    if (_live)
        _live->AnyChanged();
    // The tag does not travel on. Dependers must not form a cycle, or this recursion would not
    // end.
    for (std::size_t i = _dependers.size(); i-- > 0;)
        if (i < _dependers.size())
            _dependers[i]->NotifySubscribers();
}

void Context::AddDependecy(Context& depender)
{
    if (std::find(_dependers.begin(), _dependers.end(), &depender) != _dependers.end())
        return;
    _dependers.push_back(&depender);
    depender._dependsOn.push_back(this);
}

void Context::RemoveDependecy(Context& depender)
{
    std::erase(_dependers, &depender);
    std::erase(depender._dependsOn, this);
}

void Context::UnsubscribeAll()
{
    _views.clear();
    while (!_dependers.empty())
        RemoveDependecy(*_dependers.back());
}

void Context::BeginTurnMode()
{
    LiveContexts::Instance().ForEach([](Context& context) {
        context._isInTurnMode = true;
        context._wasTouched = false;
    });
}

void Context::EndTurnMode()
{
    LiveContexts::Instance().ForEach([](Context& context) {
        // Lowered one context at a time: a depender later in the list is still in turn mode, so
        // this notice only marks it, and it notifies when its place comes.
        context._isInTurnMode = false;
        if (std::exchange(context._wasTouched, false))
            context.NotifySubscribers();
    });
}

Signal& Context::AnyChanged()
{
    return LiveContexts::Instance().AnyChanged;
}
