#include "shell/common/context_view.h"

#include "core/base/log.h"

#include <QList>
#include <QPointer>

static QList<QPointer<ContextView>> liveViews;

ContextView::ContextView(QObject* parent) : QObject(parent)
{
    liveViews << this;
}

ContextView::~ContextView()
{
    for (const auto& routine : _routines)
        if (const auto running = routine.lock())
            running->Stop();
}

void ContextView::RunFrame(double seconds)
{
    liveViews.removeAll(nullptr);
    // A view may make or destroy others; new ones are drawn in this same frame.
    for (qsizetype i = 0; i < liveViews.size(); ++i) {
        const QPointer<ContextView> view = liveViews.at(i);
        try {
            if (view)
                view->Step(seconds);
            if (view && std::exchange(view->_isDirty, false)) {
                view->UpdateState();
                emit view->changed();
            }
        } catch (const std::exception& error) {
            LogError(error.what()); // the view stays as it was, and the game can still be saved
        }
    }
}

void ContextView::BindWith(Context& context, std::string_view tag)
{
    _subscriptions.push_back(context.SubscribeView([this] { MarkDirty(); }, tag));
}

std::weak_ptr<RunningRoutine> ContextView::Start(Routine routine)
{
    std::erase_if(_routines, [](const auto& known) { return known.expired(); });
    auto running = RoutineRunner::Instance().Start(std::move(routine));
    _routines.push_back(running);
    return running;
}
