/*
 * Advances one frame counter that all figures share, and gives out the addresses of their poses.
 * Step counts the time since the last input or running effect and stops the beat once that exceeds
 * WorkTime.
 */
#include "view/workers/workers.h"

#include "core/rules/global.h"
#include "events/engine/interface/modal_screens.h"
#include "view/workers/worker_poses.h"

#include <QCoreApplication>
#include <QQmlEngine>

static constexpr double FrameTime = 1.0 / 7.5, WorkTime = 5;

Workers::Workers(QObject* parent) : ContextView(parent)
{
    QCoreApplication::instance()->installEventFilter(this);
}

QString Workers::pose(const QUrl& sheet, int pose) const
{
    if (sheet.isEmpty())
        return {};
    QQmlEngine* engine = qmlEngine(this);
    // Registered on first use; the engine then owns the provider.
    if (!engine->imageProvider(WorkerPoses::Host))
        engine->addImageProvider(WorkerPoses::Host, new WorkerPoses);
    return WorkerPoses::Address(sheet, pose);
}

bool Workers::eventFilter(QObject* receiver, QEvent* event)
{
    // Input is counted where it reaches a window; returning false lets the event go on.
    if (event->isInputEvent() && receiver->isWindowType())
        _sinceStir = 0;
    return false;
}

void Workers::Step(double seconds)
{
    if (!GameSession::IsRunning() || Global::Switches().AnimationDisabled || DialogCoroutine::isDialogShown())
        return;
    _sinceStir = EffectQueue::Instance().IsRunning() ? 0 : _sinceStir + seconds;
    // Rest starts only at frame 0, so a cycle under way is played to its end.
    if (_sinceStir > WorkTime && _frame == 0)
        return;
    _sinceFrame += seconds;
    if (_sinceFrame < FrameTime)
        return;
    // A long step moves one frame and keeps only the remainder: 0.3 s leaves about 0.033 s.
    _sinceFrame = std::fmod(_sinceFrame, FrameTime);
    _frame = (_frame + 1) % WorkerPoses::Count;
    MarkDirty();
}
