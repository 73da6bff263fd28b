#pragma once

#include "core/base/random_state.h"
#include "publisher/heroes/card_info_controller.h"
#include "publisher/heroes/user_info.h"
#include "publisher/publisher_settings.h"
#include "publisher/services/ads_controller.h"
#include "publisher/services/login.h"
#include "publisher/services/saves_monitor.h"
#include "publisher/shop/shop.h"
#include "publisher/tips_manager.h"

/// What belongs to the installation and outlasts its games: heroes, diamonds, the account, and the services behind
/// them. The rules play the same without it.
class Publisher {
public:
    /// Reads the player's cards. The runner must not go on after the publisher has ended.
    explicit Publisher(RoutineRunner& runner);
    ~Publisher();
    Publisher(const Publisher&) = delete;

    static Publisher* Instance() { return _instance; }

    /// Asks the servers for their flags and the activity for the account.
    void Start();

    PublisherSettings Settings;
    /// Its own, so that calling a hero does not change how a game goes on.
    RandomState Chance;
    /// Diamonds, cards, slots, counters or flags.
    Signal Changed;

    TipsManager Tips;
    UserInfo User{*this};
    CardInfoController Cards{*this};
    ::Login Login{*this};
    AdsController Ads;
    ::Shop Shop{*this};
    SavesMonitor Saves{Settings};

private:
    static inline Publisher* _instance = nullptr;
};
