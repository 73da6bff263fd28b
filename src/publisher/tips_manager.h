#pragma once

#include "core/base/routine.h"

#include <string>

/// A short message over all screens on how a purchase, a gift or a picture went.
class TipsManager {
public:
    static constexpr double showDuration = 2;

    explicit TipsManager(RoutineRunner& runner) : _runner(runner) {}

    void ShowTips(std::string message)
    {
        tipsText = std::move(message);
        ++Count;
        _runner.Start(Hide(Count));
    }

    /// Empty while none is shown.
    std::string tipsText;
    /// Tells a message from the same one before it.
    int Count = 0;

private:
    Routine Hide(int tip)
    {
        co_await Seconds{showDuration};
        if (tip == Count)
            tipsText.clear();
    }

    RoutineRunner& _runner;
};
