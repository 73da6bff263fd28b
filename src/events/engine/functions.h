#pragma once

#include "events/campaign/ending/game_event_with_utils.h"

namespace Events {

/// Rules that the realm and the menus ask for. It is never queued.
class Functions : public GameEventWithUtils {
public:
    bool IsEnded() override { return false; }

    float WorkerFoodCost();
    float WorkerLuxuryCost();
    /// Pays for a worker and adds him, if the realm can.
    void AddWorker();
    void KillWorker();
    void AddWarrior() {}
    void KillWarrior() {}
    /// 0 before the first rulers, 9 for the eighth dynasty.
    int GetCurrentDynasty();

    // What follows a save
    void AutokSaveDoneNotification() {}
    void AutokSaveDoneDialog() {}
    void QuickSaveDoneNotification();
    void QuickSaveDoneDialog() {}

    BOOST_DESCRIBE_CLASS(Functions, (GameEventWithUtils),
                         (WorkerFoodCost, WorkerLuxuryCost, AddWorker, KillWorker, AddWarrior, KillWarrior,
                          GetCurrentDynasty, AutokSaveDoneNotification, AutokSaveDoneDialog, QuickSaveDoneNotification,
                          QuickSaveDoneDialog),
                         (), ())
};

}
