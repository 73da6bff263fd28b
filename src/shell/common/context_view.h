#pragma once

#include "core/base/context.h"
#include "core/base/routine.h"

#include <QObject>
#include <QtQml/qqmlregistration.h>

#include <vector>

/// Base of the C++ side of whatever shows a part of the running game. Changes only mark it; it redraws once in
/// the next frame, however many there were. It lives inside a GameHost, so the game outlasts it.
class ContextView : public QObject {
    Q_OBJECT
    QML_ANONYMOUS
public:
    /// A new view is dirty.
    explicit ContextView(QObject* parent = nullptr);
    ~ContextView() override;

    void MarkDirty() { _isDirty = true; }
    /// Steps all views and redraws the dirty ones. Belongs to each frame, after the rules have gone on.
    static void RunFrame(double seconds);

signals:
    /// One signal serves all properties: a binding whose value stays the same goes no further.
    void changed();

protected:
    /// From now on the context's changes of that tag mark the view.
    void BindWith(Context& context, std::string_view tag = Context::DEFAULT);
    /// Listens for as long as the view lives.
    template <class... Arguments>
    void On(SignalOf<Arguments...>& signal, std::type_identity_t<std::function<void(Arguments...)>> handler)
    {
        _subscriptions.push_back(signal.Subscribe(std::move(handler)));
    }
    /// Runs a routine that stops with the view at the latest.
    std::weak_ptr<RunningRoutine> Start(Routine routine);

    /// Brings the lists of the view up to date; plain properties read the context themselves.
    virtual void UpdateState() {}
    /// Runs in every frame. It must leave the screen alone unless something moves.
    virtual void Step(double /*seconds*/) {}

private:
    bool _isDirty = true;
    std::vector<std::shared_ptr<const void>> _subscriptions;
    std::vector<std::weak_ptr<RunningRoutine>> _routines;
};
