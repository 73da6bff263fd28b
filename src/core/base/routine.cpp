/*
 * Drives nested coroutines from one loop per started routine. The awaiters never resume anything
 * themselves: they store in _next which coroutine goes on, and Resume runs that until a wait is
 * set or nothing is left. A finished inner routine hands _next back to its caller, and the
 * outermost has none, which ends the whole. RoutineRunner picks the due ones each frame.
 */
#include "core/base/routine.h"

#include "core/base/log.h"

void Routine::promise_type::Wait::await_suspend(Handle waiting)
{
    RunningRoutine& running = *waiting.promise().Running;
    running._next = waiting;
    running._isWaiting = true;
    // At time 2.0, Seconds{0.5} is due at 2.5 and goes on in the first frame that reaches it.
    running._due = running._runner->Now() + Delay;
    running._atEndOfFrame = AtEndOfFrame;
}

void Routine::promise_type::WaitForRoutine::await_suspend(Handle caller)
{
    promise_type& inner = Inner._handle.promise();
    inner.Running = caller.promise().Running;
    inner.Caller = caller;
    inner.Running->_next = Inner._handle;
}

void Routine::promise_type::WaitForRoutine::await_resume()
{
    // A failure inside the awaited routine surfaces here, at the caller's co_await.
    if (Inner._handle.promise().Failure)
        std::rethrow_exception(Inner._handle.promise().Failure);
}

RunningRoutine::RunningRoutine(Routine routine) : _routine(std::move(routine)), _next(_routine._handle)
{
    _routine._handle.promise().Running = this;
}

RunningRoutine::RunningRoutine(std::function<Routine()> function)
    : _function(std::move(function)), _routine(_function()), _next(_routine._handle)
{
    _routine._handle.promise().Running = this;
}

void RunningRoutine::Resume()
{
    // A loop: if routines resumed each other, a long row of short ones would fill the stack.
    for (_isWaiting = false; _next && !_isWaiting;)
        std::exchange(_next, nullptr).resume();
    _isOver |= !_next;
    if (const auto& failure = _routine._handle.promise().Failure) {
        try {
            std::rethrow_exception(failure);
        } catch (const std::exception& error) {
            LogError(error.what());
        }
    }
}

std::weak_ptr<RunningRoutine> RoutineRunner::Run(std::shared_ptr<RunningRoutine> started)
{
    // Set before the first Resume, because a wait asks the runner for the time.
    started->_runner = this;
    _running.push_back(started);
    started->Resume();
    return started;
}

void RoutineRunner::RunFrame(double seconds)
{
    _now += seconds;
    ResumeDue(false);
    ResumeDue(true);
    std::erase_if(_running, [](const auto& routine) { return routine->IsOver(); });
}

void RoutineRunner::ResumeDue(bool atEndOfFrame)
{
    // Routines started or resumed by the ones below wait for a later frame.
    std::vector<std::shared_ptr<RunningRoutine>> due;
    // Collected first, since a resumed routine may start others and so grow _running. IsOver is
    // asked again below because one routine may stop another.
    for (const auto& routine : _running)
        if (!routine->IsOver() && routine->_atEndOfFrame == atEndOfFrame && routine->_due <= _now)
            due.push_back(routine);
    for (const auto& routine : due)
        if (!routine->IsOver())
            routine->Resume();
}
