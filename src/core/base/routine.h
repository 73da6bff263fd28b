#pragma once

#include "core/base/game_session.h"

#include <concepts>
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <string_view>
#include <utility>
#include <vector>

/// What a routine may wait for with co_await, besides another routine.
struct NextFrame {};
struct EndOfFrame {};
struct Seconds {
    double Count;
};

class RoutineRunner;
class RunningRoutine;

/// A step of the game that goes on over several frames. Nothing of it runs before it is
/// started or awaited.
class [[nodiscard]] Routine {
public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    Routine(Routine&& other) noexcept : _handle(std::exchange(other._handle, {})) {}
    Routine& operator=(Routine&&) = delete;
    ~Routine()
    {
        if (_handle)
            _handle.destroy();
    }

private:
    friend class RunningRoutine;
    explicit Routine(Handle handle) : _handle(handle) {}

    Handle _handle;
};

/// What a routine may take: it goes on when the caller's temporaries are gone. Its own object
/// and its own lambda come as references too; whoever starts it keeps them alive.
template <class T>
concept OwnedByRoutine =
    !std::same_as<
        T, std::string_view> && (!std::is_reference_v<T> || !std::is_const_v<std::remove_reference_t<T>> || requires {
        &std::remove_cvref_t<T>::operator();
    });

template <class... Parameters>
struct std::coroutine_traits<Routine, Parameters...> {
    static_assert((OwnedByRoutine<Parameters> && ...), "a routine takes its parameters by value");
    using promise_type = Routine::promise_type;
};

/// One started routine together with the routines it waits for.
class RunningRoutine {
public:
    explicit RunningRoutine(Routine routine);
    explicit RunningRoutine(std::function<Routine()> function);

    void Stop() { _isOver = true; }
    bool IsOver() const { return _isOver; }

private:
    friend class RoutineRunner;
    friend struct Routine::promise_type;
    void Resume();

    const RoutineRunner* _runner = nullptr;
    std::function<Routine()> _function; // holds the captures of the routine
    Routine _routine;
    std::coroutine_handle<> _next; // the innermost routine
    double _due = 0;
    bool _atEndOfFrame = false;
    bool _isWaiting = false;
    bool _isOver = false;
};

struct Routine::promise_type {
    RunningRoutine* Running = nullptr;
    std::coroutine_handle<> Caller;
    std::exception_ptr Failure;

    Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { Failure = std::current_exception(); }

    struct BackToCaller {
        bool await_ready() noexcept { return false; }
        void await_suspend(Handle ended) noexcept { ended.promise().Running->_next = ended.promise().Caller; }
        void await_resume() noexcept {}
    };
    BackToCaller final_suspend() noexcept { return {}; }

    struct Wait {
        double Delay;
        bool AtEndOfFrame;

        bool await_ready() { return false; }
        void await_suspend(Handle waiting);
        void await_resume() {}
    };
    Wait await_transform(NextFrame) { return {0, false}; }
    Wait await_transform(EndOfFrame) { return {0, true}; }
    Wait await_transform(Seconds seconds) { return {seconds.Count, false}; }

    struct WaitForRoutine {
        Routine Inner;

        bool await_ready() { return false; }
        void await_suspend(Handle caller);
        void await_resume();
    };
    WaitForRoutine await_transform(Routine inner) { return {std::move(inner)}; }
};

/// Runs the routines of one game, frame by frame, by the time it is told. What outlives the
/// games, such as the loading screen, has a runner of its own.
class RoutineRunner : public SessionPart<RoutineRunner> {
public:
    /// Runs the routine up to its first wait. The result can stop it later.
    std::weak_ptr<RunningRoutine> Start(Routine routine)
    {
        return Run(std::make_shared<RunningRoutine>(std::move(routine)));
    }
    /// The same for a lambda that is a routine, which may capture: it is kept until its end.
    std::weak_ptr<RunningRoutine> Start(std::function<Routine()> function)
    {
        return Run(std::make_shared<RunningRoutine>(std::move(function)));
    }
    void RunFrame(double seconds);
    void EndAll() { std::exchange(_running, {}); }
    double Now() const { return _now; }

private:
    std::weak_ptr<RunningRoutine> Run(std::shared_ptr<RunningRoutine> started);
    void ResumeDue(bool atEndOfFrame);

    std::vector<std::shared_ptr<RunningRoutine>> _running;
    double _now = 0;
};
