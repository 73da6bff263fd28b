#pragma once

#include "core/base/routine.h"

/// What the game only shows, for a few seconds: the banner of a year, a place on which the camera rests.
/// The effect queue shows one at a time, and a press ends it.
class Glance : public SessionPart<Glance> {
public:
    static constexpr double DoubleClick = 0.5; // seconds

    Routine Last(double seconds);
    /// Ends the one that is shown at this moment, if any.
    void End();
    /// Another press may be the second half of a double click.
    bool WasJustEnded() const;

private:
    bool _isShown = false;
    double _endedAt = -DoubleClick;
};
