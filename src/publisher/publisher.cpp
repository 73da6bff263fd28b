/*
 * Connects the parts of the publisher with each other and with the platform's activity. Replies
 * from the activity arrive through ActivityHandlers and go on to the login, the ads or the
 * sharing, while Start sends the first requests.
 */
#include "publisher/publisher.h"

#include "core/base/platform.h"
#include "core/settings/config.h"
#include "publisher/services/activity.h"
#include "publisher/shop/more_ui.h"

Publisher::Publisher(RoutineRunner& runner)
    : Settings(Config::LoadObject<PublisherSettings>("publisher")),
      Chance(std::uint32_t(Platform::Current().Clock.Now().time_since_epoch().count())), Tips(runner),
      Ads(*this, runner)
{
    _instance = this;
    Platform::Current().ActivityHandlers = {
        {Activity::LoginReply, [this](const std::string& info) { Login.TapLoginCallBack(info); }},
        {Activity::RewardReply, [this](const std::string& text) { Ads.RewardCallBack(text); }},
        {Activity::ShareReply, [this](const std::string&) { MoreUI(*this).ShareCallBack(); }}};
}

Publisher::~Publisher()
{
    // The handlers hold this object's address, so they go before its parts do.
    Platform::Current().ActivityHandlers.clear();
    _instance = nullptr;
}

void Publisher::Start()
{
    Shop.AskForFlags();
    Ads.AskForReviewMode();
    Activity::Call(Activity::AskForLogin);
}
