#pragma once

#include "core/base/routine.h"
#include "publisher/services/http_services.h"

class Publisher;

/// Adverts that the player watches for a reward. Where no activity shows them, he hears a tale instead: a note of the
/// loading screen.
class AdsController {
public:
    static constexpr int CountdownSeconds = 5;

    AdsController(Publisher& publisher, RoutineRunner& runner) : _publisher(publisher), _runner(runner) {}

    /// While a store examines the game there is no shop and no countdown.
    static bool IsReviewMode();
    void AskForReviewMode();

    /// The reward is paid once, when the activity says that it is earned, or the tale has been heard.
    void showADS(std::function<void()> onReward);
    static void loadAds();
    void RewardCallBack(std::string_view text);

    bool IsTaleTold() const { return _isTaleTold; }
    void EndTale();

    /// What the overlay counts while an advert loads; 0 when it is hidden.
    int SecondsLeft() const { return _secondsLeft; }

private:
    Routine CountDown();
    void HideOverlay();

    Publisher& _publisher;
    RoutineRunner& _runner;
    WinOHttpParent _server;
    std::function<void()> _onRewardEvent;
    std::weak_ptr<RunningRoutine> _countdown;
    int _secondsLeft = 0;
    bool _isTaleTold = false;
};
