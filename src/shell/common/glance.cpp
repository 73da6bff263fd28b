/*
 * Keeps a glance up until its time runs out or End clears the flag that Last looks at in each
 * frame. Only End notes the time, so one that ran out does not count as just ended.
 */
#include "shell/common/glance.h"

static double Now()
{
    return RoutineRunner::Instance().Now();
}

Routine Glance::Last(double seconds)
{
    _isShown = true;
    for (const double end = Now() + seconds; _isShown && Now() < end;)
        co_await NextFrame{};
    _isShown = false;
}

void Glance::End()
{
    if (std::exchange(_isShown, false))
        _endedAt = Now();
}

bool Glance::WasJustEnded() const
{
    return Now() < _endedAt + DoubleClick;
}
