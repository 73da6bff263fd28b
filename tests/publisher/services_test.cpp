/*
 * Takes the publisher's services through shop offers, adverts, sign-in, sharing, remote flags and
 * ratings as a player would meet them. A test sets the hosts or options it needs, triggers a
 * service, feeds in the reply of the server or activity, and then checks diamonds, tips, opened
 * pages and recorded calls. Market starts with enough turns played for the offers to be open,
 * while Tales removes the activity, so that an offer tells a tale in place of an advert. Hosts
 * belong to the services' settings and must be set again after Restart.
 */
#include "core/game_controller.h"
#include "core/settings/localization_manager.h"
#include "publisher/installation.h"
#include "publisher/services/activity.h"
#include "publisher/services/social_share.h"
#include "publisher/shop/more_ui.h"

namespace {

class Market : public Installation {
protected:
    Market() { Options.setInt("NextTurnCount", 30); }
    // Takes the offer and at once reports the advert as watched. Past a limit the report still
    // comes, but must pay nothing.
    void Watch(const char* offer, int times = 1)
    {
        for (; times > 0; --times) {
            Services->Shop.Take(offer);
            ActivitySays(Activity::RewardReply, "OK");
        }
    }
};

/// On a desktop, which shows no adverts.
class Tales : public Installation {
protected:
    Tales() { Device.CallActivity = nullptr; }
    void Hear(const char* offer)
    {
        Services->Shop.Take(offer);
        EXPECT_TRUE(Services->Ads.IsTaleTold()) << offer;
        EXPECT_FALSE(Global::CurrentLoaderHint().Text.empty());
        Services->Ads.EndTale();
        EXPECT_FALSE(Services->Ads.IsTaleTold());
    }
};

}

TEST_F(Installation, AsShippedSendsNothingAndOpensNothing)
{
    Services->Start();
    Services->Shop.AskForServerTime();
    // With a save selected, the silence below cannot come from there being nothing to upload.
    Services->Saves.SelectedSave = [] { return "quicksave"; };
    Game.Run("UploadSaves");
    Game.Run("DownloadSave");
    MoreUI(*Services).Visit("ifCommentGift");
    SocialShare(Services->Settings).ShareImage(Socials::vk, "png", "", [](const auto&) {});
    EXPECT_TRUE(Requests.empty());
    EXPECT_TRUE(Pages.empty());
    EXPECT_EQ(Diamonds(), 0);
}

TEST_F(Installation, RemoteFlagsOpenTheShopAfterEnoughTurns)
{
    Services->Settings.RemoteConfigHost = "https://flags";
    Services->Start();
    Services->Shop.AskForFlags(); // dropped: one is on its way
    EXPECT_EQ(Reply(R"({"z": 1, "a": 0})"), "https://flags/gameconf/zorvel/qomr1");
    EXPECT_EQ(Reply("[0]"), "https://flags/gameconf/zorvel/qomriossh");
    EXPECT_EQ(Reply("[1]"), "https://flags/gameconf/zorvel/androidqomr1");
    EXPECT_TRUE(Requests.empty());
    // The flags have raised the wait from 30 turns to 53: at 52 there is still a single offer, and
    // one turn later there are 11.
    Options.setInt("NextTurnCount", 52);
    EXPECT_EQ(Services->Shop.Offers().size(), 1u);
    EXPECT_EQ(Services->Shop.TurnsToOffers(), 53);
    Game.Turns(1);
    EXPECT_EQ(Services->Shop.Offers().size(), 11u);

    // None of these is a list that starts with a whole number in range; 4294967296 is 2 to the
    // power of 32, which would turn into 0 if cut to 32 bits. Such a reply must end the asking
    // without a request for the next address, yet let the next call ask again.
    for (const std::string odd : {"", "[]", "{}", "0", "[\"0\"]", "[0.5]", "[4294967296]", "<html>"}) {
        Services->Shop.AskForFlags();
        EXPECT_NE(Reply(odd), "none") << odd;
    }
    Services->Shop.AskForFlags();
    Reply("[0]", 500);
    Services->Shop.AskForFlags();
    // The request outlives the services that sent it. Its late answer must neither reach them nor
    // change the stored flags, so the 11 offers remain.
    Restart();
    Reply("[0]");
    Game.TakeErrors();
    EXPECT_TRUE(Requests.empty());
    Services->Settings.RemoteConfigHost = "https://flags";
    EXPECT_EQ(Services->Shop.Offers().size(), 11u);
    Options.setInt("IsShowShop", 0);
    EXPECT_EQ(Services->Shop.Offers().size(), 1u);
    EXPECT_EQ(Services->Shop.TurnsToOffers(), 0) << "no turn opens it";
}

TEST_F(Installation, ThePlayerSignsInAfterAcceptingTheTerms)
{
    Login& login = Services->Login;
    Services->Start();
    ActivitySays(Activity::LoginReply, "IsLoginFalse");
    // Without the terms accepted, the click opens the notice and sends no login to the activity:
    // the sole call so far is the question whether the player is signed in.
    login.ClickBtnLogin();
    EXPECT_TRUE(login.LoginWindow && login.YstishiWindow && !login.MainMenuContent);
    EXPECT_EQ(Calls, std::vector<std::string>{"TapTapIsLogin"});
    login.Ystoggle = true;
    login.ClickBtnLogin();
    EXPECT_EQ(Calls.back(), "TapTapLogin");
    // A reply without the picture is incomplete and signs nobody in.
    ActivitySays(Activity::LoginReply, "LOGIN_SUCCESS/7/Ramose");
    EXPECT_TRUE(login.LoginWindow);
    // The picture's address has slashes of its own, so what follows the third slash has to be kept
    // whole.
    ActivitySays(Activity::LoginReply, "LOGIN_SUCCESS/7/Ramose/https://pictures/7.png");
    EXPECT_TRUE(!login.LoginWindow && login.MainMenuContent);
    EXPECT_EQ(login.TapNickName, "Ramose");
    EXPECT_EQ(login.TapAvatar, "https://pictures/7.png");
    ActivitySays(Activity::LoginReply, "PERIOD_RESTRICT");
    EXPECT_TRUE(login.LoginWindow);
}

TEST_F(Installation, AVisitPaysOnceAndAShareEachTime)
{
    Services->Settings.ReviewUrl = "https://store/review";
    // Two shares and one visit make the 60 diamonds. The second visit opens no page and pays
    // nothing, but says that the gift was claimed.
    for (int time = 0; time < 2; ++time) {
        ActivitySays(Activity::ShareReply, "");
        MoreUI(*Services).Visit("ifCommentGift");
    }
    EXPECT_EQ(Diamonds(), 60);
    EXPECT_EQ(Pages, std::vector<std::string>{"https://store/review"});
    EXPECT_EQ(Tip(), LM("gift_claimed"));
    Runner.RunFrame(2.1);
    EXPECT_EQ(Tip(), "");
}

TEST_F(Installation, ASharedPictureIsUploadedAndItsLinkPassedOn)
{
    Services->Settings.ImageHost = "https://images";
    Services->Settings.TwitterHost = "https://birds";
    const SocialShare share(Services->Settings);
    std::string failure;
    const auto send = [&] {
        // These four bytes give "//4+Pw==" in base64, so the form must escape all three signs that
        // mean something else there: the slash, the plus and the equals sign.
        share.ShareImage(Socials::twitter, "\xff\xfe>?", "A & B", [&](auto why) { failure = why; });
    };
    send();
    EXPECT_EQ(Requests.at(0).Request.Body, "image=%2F%2F4%2BPw%3D%3D&name=Varnu&title=Title&description=Description");
    EXPECT_EQ(Reply("<data><a><link>https://images/1?x</link></a></data>"), "https://images/3/upload.xml");
    EXPECT_EQ(failure, "");
    // One reply is well formed but has no link, the other breaks off. Both must call the failure
    // handler and open no page, so Pages still holds just the first share.
    for (const char* bad : {"<data/>", "<data"}) {
        failure.clear();
        send();
        Reply(bad);
        EXPECT_NE(failure, "") << bad;
    }
    EXPECT_EQ(Pages, std::vector<std::string>{"https://birds/share?text=A%20%26%20B&url=https%3A%2F%2Fimages%2F1%3Fx"});
}

TEST_F(Installation, ARatingIsAskedForOnceInEachVersion)
{
    Game.AnswerAll();
    Game.Run("RateUs");
    EXPECT_EQ(Game.ShownDialog(), LM("general_rate_title1"));
    Game.Answer("Rate");
    Game.Run("RateUs");
    EXPECT_FALSE(Game.Dialog());
    // A rating stored for another version brings the question back, under a second title.
    Options.SetLastRatedVersion("0.1");
    Game.Run("RateUs");
    EXPECT_EQ(Game.ShownDialog(), LM("general_rate_title2"));
}

TEST_F(Market, AnAdvertPaysOnceAndThreeTimesOnEachOfTheServersDays)
{
    Services->Shop.Take("LookRewardAds");
    EXPECT_EQ(Calls.back(), "ShowAds");
    EXPECT_EQ(Services->Ads.SecondsLeft(), 5);
    ActivitySays(Activity::RewardReply, "CLOSED");
    // Slightly more than a second each, so that five frames surely use up the five seconds.
    for (int second = 0; second < 5; ++second)
        Runner.RunFrame(1.01);
    EXPECT_EQ(Services->Ads.SecondsLeft(), 0);
    EXPECT_EQ(Diamonds(), 0);
    // The reward may come after the advert was closed and the countdown has run out. It pays 10
    // once; the second report finds no advert to pay for.
    ActivitySays(Activity::RewardReply, "OK");
    ActivitySays(Activity::RewardReply, "OK");
    EXPECT_EQ(Diamonds(), 10);
    // One advert was paid above, so two more pay and the third meets the limit of three a day.
    Watch("LookRewardAds", 3);
    EXPECT_EQ(Diamonds(), 30);
    EXPECT_EQ(Tip(), LM("shop_limit"));

    Services->Settings.ApiHost = "https://api";
    // A reply that is no number, or far too large a one, starts no new day. 388800 seconds are
    // four and a half days; one second later is the same day, and 475200, a full 86400 later, is
    // the next. A new day allows three adverts again, worth 30.
    const std::pair<const char*, int> replies[]{{R"({"message": "soon"})", 30},
                                                {R"({"message": 9223372036854775807})", 30},
                                                {R"({"message": 388800})", 60},
                                                {R"({"message": 388801})", 60},
                                                {R"({"message": 475200})", 90}};
    for (const auto& [reply, diamonds] : replies) {
        Services->Shop.AskForServerTime();
        EXPECT_EQ(Reply(reply), "https://api/api.php/pf/r2/ostime");
        Watch("LookRewardAds", 3);
        EXPECT_EQ(Diamonds(), diamonds) << reply;
    }
}

TEST_F(Market, EachCardIsHadOnce)
{
    // Nineteen adverts bring nothing. Two more bring one card, 10107, and not a second one. The
    // purchase then costs 120 of the 500 diamonds, and its repetition costs nothing and adds no
    // card.
    Watch("LookRewardGetCard", 19);
    EXPECT_TRUE(Services->User.heroInfo().empty());
    Watch("LookRewardGetCard", 2);
    Services->User.UpdateUserInfo(500);
    Services->Shop.Take("BuyCardToDiamond");
    Services->Shop.Take("BuyCardToDiamond");
    EXPECT_EQ(Diamonds(), 380);
    ASSERT_EQ(Services->User.heroInfo().size(), 2u);
    EXPECT_EQ(Services->User.heroInfo()[0].cardID, 10107);
    EXPECT_EQ(Services->User.heroInfo()[1].cardID, 10102);
}

TEST_F(Market, GoodsAreWhatTheirStallShows)
{
    // The loop spends 60 of these on the goods sold for diamonds, and the 9 left are too few for
    // another purchase of food.
    Services->User.UpdateUserInfo(69);
    for (const Shop::Offer& offer : Services->Shop.Offers()) {
        if (offer.Resources.empty())
            continue;
        // Emptied before each offer, so that the stock afterwards is just what was delivered. A
        // resource named twice in an offer must arrive with twice the amount.
        for (const auto& resource : Game.Game().ResourcesContext.Resources())
            resource->SetCount(0);
        Watch(offer.Id);
        for (const auto& resource : Game.Game().ResourcesContext.Resources())
            EXPECT_EQ(resource->Count(), std::ranges::count(offer.Resources, resource->ID()) * offer.Amount)
                << offer.Id;
    }
    Services->Shop.Take("food");
    EXPECT_EQ(Tip(), LM("shop_lacks_diamonds"));
    EXPECT_EQ(Diamonds(), 9);
}

TEST_F(Market, IsClosedWhileTheStoreReviewsTheGame)
{
    EXPECT_TRUE(Shop::HasButton());
    Options.setInt("IsShenHe", 1);
    EXPECT_FALSE(Shop::HasButton());
    // Hiding the button is not enough: an offer taken by its name must not start an advert either.
    Services->Shop.Take("LookRewardAds");
    EXPECT_EQ(Services->Ads.SecondsLeft(), 0);
}

TEST_F(Tales, OfFourDaysCallAHeroWhoServesAfterLoadingToo)
{
    EXPECT_EQ(Services->Shop.Offers().size(), 1u);
    EXPECT_EQ(Services->Shop.TurnsToOffers(), 30);
    Options.setInt("NextTurnCount", 30);
    Game.AnswerAll();
    const std::string start = Game.Save();
    for (int heroes = 1; heroes <= 2; ++heroes) {
        for (int day = 0; day < 4; ++day) {
            // No server is set here, so the day has to change with the device's clock.
            GameDriver::Device().Time += std::chrono::days(1);
            Services->Shop.AskForServerTime();
            for (const char* offer : {"LookRewardAds", "LookRewarAddmaterial1", "LookRewarAddmaterial2"}) {
                // Three tales a day for each offer, counted apart; the fourth is refused.
                for (int time = 0; time < 3; ++time)
                    Hear(offer);
                Services->Shop.Take(offer);
                EXPECT_FALSE(Services->Ads.IsTaleTold()) << offer;
                EXPECT_EQ(Tip(), LM("shop_limit"));
            }
        }
        const int cardID = Services->Cards.StartBasicSummoning();
        ASSERT_NE(cardID, 0);
        // A copy, because Restart below destroys the list that Find points into.
        const cardInfo hero = *Services->Cards.Find(cardID);
        // Four days of three tales at 10 diamonds make 120, and a summoning costs 100: 20 remain
        // after the first hero and 40 after the second.
        EXPECT_EQ(Diamonds(), heroes * 20);

        const auto afterTurn = [&] {
            Game.Load(start);
            Game.Turns(1);
            return Game.Stock(hero.cardType[0]);
        };
        // Measured anew in each round, so that what an earlier hero adds is in both figures and
        // cancels out.
        const float without = afterTurn();
        Services->Cards.AddRoleInfo(Services->User.heroInfo().back().Stamp());
        EXPECT_NEAR(afterTurn() - without, hero.Bonus(1, 0), 0.001);
        Restart();
        EXPECT_NEAR(afterTurn() - without, hero.Bonus(1, 0), 0.001);
    }
}
