#pragma once

#include "events/engine/game_event.h"

namespace Events {

/// The nomarchs come to act by themselves. It tells what the realm gains by that, and sends their expeditions.
class Decentralization : public GameEvent {
public:
    /// The levels from which the benefits apply.
    static constexpr int FreeImprLevel = 10, FreeExpeditionLevel = 1, ArmyBuffLevel = 1;

    void LaterStep() override;
    bool IsEnded() override { return false; }

    /// Only the first call does anything.
    void Unlock();
    void ShowUnlockedState();
    void ShowFreeImprovement();
    void ShowFreeExpedition();
    void ShowArmyBuff();

private:
    void ShowBenefit(const char* header, const char* message, float percent);

    BOOST_DESCRIBE_CLASS(Decentralization, (GameEvent),
                         (Unlock, ShowUnlockedState, ShowFreeImprovement, ShowFreeExpedition, ShowArmyBuff), (), ())
};

}
