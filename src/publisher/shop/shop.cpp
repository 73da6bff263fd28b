/*
 * Lists the shop's offers and carries a purchase through. Take finds the offer among those now
 * open and sends a priced one to Buy and a free one through an advert to Reward; both lead to
 * HandOver, which charges, delivers and counts. Counters and flags lie in the options of
 * GlobalState: AskForFlags fills the flags that decide what is open, and BeginDay clears the daily
 * counters.
 */
#include "publisher/shop/shop.h"

#include "core/game_controller.h"
#include "core/settings/global_state.h"
#include "core/settings/localization_manager.h"
#include "events/engine/game_event_controller.h"
#include "publisher/publisher.h"
#include "publisher/services/activity.h"

namespace {

constexpr const char *DiamondAdverts = "adimandCount", *BundleOneAdverts = "materialOneCount",
                     *BundleTwoAdverts = "materialTwoCount";

Shop::Offer Goods(const char* resource, const char* method, const char* tip)
{
    return {.Id = resource, .Price = 10, .Amount = 3, .Resources = {resource}, .Method = method, .Tip = tip};
}

Shop::Offer Bundle(const char* id, std::vector<std::string> goods, const char* method, const char* tip,
                   const char* counter)
{
    const int limit = Activity::IsPresent() ? 10 : 3; // a tale costs less time than an advert
    return {
        .Id = id, .Amount = 1, .Resources = goods, .Method = method, .Tip = tip, .Counter = counter, .Limit = limit};
}

std::vector<Shop::Offer> ListShopObj()
{
    return {
        {.Id = "LookRewardAds", .Diamonds = 10, .Tip = "shop_got_diamonds", .Counter = DiamondAdverts, .Limit = 3},
        Bundle("LookRewarAddmaterial1", {"food", "culture", "authority"}, "AddShopResourcesOne", "shop_got_bundle_one",
               BundleOneAdverts),
        Bundle("LookRewarAddmaterial2", {"army", "production", "luxury"}, "AddShopResourcesTwo", "shop_got_bundle_two",
               BundleTwoAdverts),
        {.Id = "LookRewardGetCard",
         .CardID = 10107,
         .Tip = "shop_got_hero",
         .Counter = "ShopGetCard10107",
         .Limit = 20},
        Goods("food", "AddResourcesFoods", "shop_got_food"),
        Goods("production", "AddResourcesProductions", "shop_got_production"),
        Goods("luxury", "AddResourcesLuxurys", "shop_got_luxury"),
        Goods("army", "AddResourcesArmys", "shop_got_army"),
        Goods("culture", "AddResourcesCultures", "shop_got_culture"),
        Goods("authority", "AddResourcesAuthoritys", "shop_got_authority"),
        {.Id = "BuyCardToDiamond", .Price = 120, .CardID = 10102, .Counter = "ShopGetCard10102", .Limit = 1},
    };
}

/// An advert may end after its game has.
std::shared_ptr<GameEvent> Storekeeper()
{
    // The session is asked first, so that GameController::Instance is not touched when no game
    // runs.
    const bool hasGame = GameSession::IsRunning() && GameController::Instance().Initialized();
    return hasGame ? GameEventController::Instance().GetEvent("Cheats") : nullptr;
}

}

int Shop::Offer::Taken() const
{
    return GlobalState::Instance().getInt(Counter);
}

bool Shop::IsOpen() const
{
    return _publisher.Settings.RemoteConfigHost.empty() || GlobalState::Instance().getInt("IsShowShop") == 1;
}

int Shop::TurnsToOffers() const
{
    const GlobalState& options = GlobalState::Instance();
    const int turns = options.getInt("LevelLockOn") == 1 ? 53 : 30;
    // With LevelLockOn at 1 and 40 turns played this gives 53; without the lock 40 is past 30 and
    // gives 0. A closed shop gives 0 too, so Offers has to ask IsOpen as well.
    return IsOpen() && options.getInt("NextTurnCount") < turns ? turns : 0;
}

std::vector<Shop::Offer> Shop::Offers() const
{
    const std::vector<Offer> offers = ListShopObj();
    return IsOpen() && TurnsToOffers() == 0 ? offers : std::vector{offers.front()};
}

bool Shop::HasButton()
{
    return !AdsController::IsReviewMode();
}

void Shop::Take(std::string_view offerId)
{
    // Searched in what is on offer now, so the id of a locked offer does nothing.
    const std::vector<Offer> offers = Offers();
    const auto offer = std::ranges::find(offers, offerId, &Offer::Id);
    if (offer == offers.end())
        return;
    if (offer->Price > 0)
        Buy(*offer);
    else if (offer->IsUsedUp())
        _publisher.Tips.ShowTips(LM(offer->CardID ? "shop_obtained" : "shop_limit"));
    else
        _publisher.Ads.showADS([this, watched = *offer] { Reward(watched); });
}

void Shop::Buy(const Offer& offer)
{
    if (_publisher.User.userDiamond() < offer.Price || offer.IsUsedUp())
        _publisher.Tips.ShowTips(LM("shop_lacks_diamonds"));
    else
        HandOver(offer);
}

void Shop::Reward(const Offer& offer)
{
    // With a limit of 20, the 19th advert only raises the counter from 18 to 19; at the 20th, 19 +
    // 1 is not below 20, and HandOver gives the card and counts it.
    if (offer.CardID && offer.Taken() + 1 < offer.Limit) // the card comes with the last one
        GlobalState::Instance().setInt(offer.Counter, offer.Taken() + 1);
    else
        HandOver(offer);
    _publisher.Changed();
}

void Shop::HandOver(const Offer& offer)
{
    UserInfo& user = _publisher.User;
    // Looked up before the price is taken: goods need a running game, and without one nothing is
    // charged, given or counted.
    const auto storekeeper = *offer.Method ? Storekeeper() : nullptr;
    if (*offer.Method && !storekeeper)
        return;
    // Food gives 0 - 10 = -10, the diamond advert 10 - 0 = 10, and a bundle 0, which needs no
    // change of the account. A card's price goes to WriteGetCardInfoXml instead, so UpdateUserInfo
    // is not called for it here.
    const int diamonds = offer.Diamonds - offer.Price;
    if (offer.CardID ? !user.WriteGetCardInfoXml(offer.CardID, offer.Price)
                     : diamonds && !user.UpdateUserInfo(diamonds))
        return;
    if (storekeeper)
        storekeeper->SafeCall(offer.Method);
    if (offer.Limit)
        GlobalState::Instance().setInt(offer.Counter, offer.Taken() + 1);
    // No offer has both diamonds and an amount, so the sum is whichever is set: 10 for the diamond
    // advert, 3 for food.
    if (*offer.Tip)
        _publisher.Tips.ShowTips(LM(offer.Tip, offer.Diamonds + offer.Amount));
    _publisher.Changed();
}

void Shop::AskForFlags()
{
    const std::string host = _publisher.Settings.RemoteConfigHost;
    // The second flag is asked for only once the first is stored, because _flags drops a request
    // while another is awaited.
    _flags.LoadFlag(host, "gameconf/zorvel/qomr1", "IsShowShop", [this, host] {
        _flags.LoadFlag(host, "gameconf/zorvel/androidqomr1", "LevelLockOn", [this] { _publisher.Changed(); });
    });
}

void Shop::AskForServerTime()
{
    if (_publisher.Settings.ApiHost.empty())
        return BeginDay(std::chrono::system_clock::to_time_t(Platform::Current().Clock.Now()));
    _clock.LoadData(_publisher.Settings.ApiHost, "api.php/pf/r2/ostime",
                    [this](const Json& data) { GetNowTime(data); });
}

void Shop::GetNowTime(const Json& reply)
{
    const Json* message = reply.is_object() ? reply.get_object().if_contains("message") : nullptr;
    if (message && message->is_int64())
        BeginDay(message->get_int64());
}

void Shop::BeginDay(std::time_t now)
{
    std::tm local{};
    GlobalState& options = GlobalState::Instance();
    // With 14 stored, a time on the 14th changes nothing, and one on the 15th stores 15 and clears
    // the counters.
    if (!localtime_r(&now, &local) || local.tm_mday == options.getInt("ServerNowTimeDD", 1))
        return;
    options.setInt("ServerNowTimeDD", local.tm_mday);
    // The counters of the two cards are left out, so their limits last beyond the day.
    for (const char* counter : {DiamondAdverts, BundleOneAdverts, BundleTwoAdverts})
        options.setInt(counter, 0);
    _publisher.Changed();
}
