/*
 * Runs an advert, or a tale in its place, and pays the reward held in _onRewardEvent. showADS
 * stores the callback and clears the overlay before it picks either way; the activity's reply or
 * EndTale then leads to RewardCallBack, which pays.
 */
#include "publisher/services/ads_controller.h"

#include "core/rules/global.h"
#include "core/settings/global_state.h"
#include "publisher/publisher.h"
#include "publisher/services/activity.h"

static constexpr const char* ReviewModeOption = "IsShenHe";
static constexpr const char* RewardEarned = "OK";

bool AdsController::IsReviewMode()
{
    return GlobalState::Instance().getInt(ReviewModeOption) == 1;
}

void AdsController::AskForReviewMode()
{
    _server.LoadFlag(_publisher.Settings.RemoteConfigHost, "gameconf/zorvel/qomriossh", ReviewModeOption,
                     [this] { _publisher.Changed(); });
}

void AdsController::showADS(std::function<void()> onReward)
{
    _onRewardEvent = std::move(onReward);
    // A countdown left from an earlier call would go on lowering _secondsLeft beside the new one.
    HideOverlay();
    if (!Activity::IsPresent()) {
        Global::CreateLoaderHint();
        _isTaleTold = true;
        return;
    }
    if (!IsReviewMode())
        _countdown = _runner.Start(CountDown());
    Activity::Call(Activity::ShowAdvert);
}

void AdsController::loadAds()
{
    Activity::Call(Activity::LoadAdvert);
}

void AdsController::RewardCallBack(std::string_view text)
{
    if (text != RewardEarned)
        return;
    HideOverlay();
    // Taken out before it runs, so a second reply finds nothing to pay and a reward that calls
    // showADS keeps its new callback.
    if (const auto reward = std::exchange(_onRewardEvent, nullptr))
        reward();
}

void AdsController::EndTale()
{
    RewardCallBack(RewardEarned);
}

Routine AdsController::CountDown()
{
    for (_secondsLeft = CountdownSeconds; _secondsLeft > 0; --_secondsLeft)
        co_await Seconds{1};
}

void AdsController::HideOverlay()
{
    if (const auto running = _countdown.lock())
        running->Stop();
    _secondsLeft = 0;
    _isTaleTold = false;
}
