/*
 * Plays what the publisher adds to the game: signing in, the market, adverts, heroes, shared cards
 * and the quiz. The platform's functions are replaced by lambdas once the window is open, so
 * requests are recorded or refused, and ActivitySays plays the part of the device that answers.
 * The first test sets a device to talk to and goes through the sign-in; the second sets none and
 * fails on any web request. Within a test the purse, the heroes and the shared pictures carry over
 * from step to step, so the expected numbers depend on the order.
 */
#include "core/rules/global.h"
#include "core/settings/global_state.h"
#include "core/settings/localization_manager.h"
#include "publisher/publisher.h"
#include "publisher/services/activity.h"
#include "shell/common/qt_text.h"
#include "shell/menu/main_menu_controller.h"
#include "ui/window.h"
#include "view/hud/publisher/screenshot_taker.h"
#include "view/hud/resources_view.h"

#include <QDir>
#include <QTemporaryDir>

namespace {

class Services : public Window {
protected:
    void Press(const QString& name)
    {
        // Waits for up to 100 steps of 0.3, thirty seconds in all, until the button can be
        // pressed, and then clicks whether or not that has come true.
        for (int wait = 0; wait < 100 && !CanPress(name); ++wait)
            Run(0.3);
        Click(name);
        Run(0.1);
    }
    void Look(const QString& name)
    {
        Run(0.1); // a tip begins to grow
        Run(0.5);
        CheckTexts();
        Picture("services_" + name);
    }
    void Key(Qt::Key key)
    {
        QTest::keyClick(_window, key);
        Run(0.1);
    }
    void ActivitySays(const char* handler, const std::string& text)
    {
        // The lookup throws if nobody has registered this handler, so an answer can be given only
        // after the program has set itself up to hear it.
        Platform::Current().ActivityHandlers.at(handler)(text);
        Run(0.1);
    }
    void Play()
    {
        // Goes straight to the game through the controller, without the pages where its rules are
        // chosen.
        MainMenuController::Instance()->StartNewGame();
        MainMenuController::Instance()->GoToGame();
        ASSERT_TRUE(RunTo("begin"));
        Click("begin");
        Answer();
    }
    /// Presses the button and waits for that many pictures in the player's folder.
    void Share(qsizetype count, const QString& name)
    {
        const QDir folder(_player->path());
        Press("share");
        // The count is the total in the folder and not the number added, so the second call in a
        // test has to ask for 2.
        ASSERT_TRUE(RunUntil([&] { return folder.entryList({"*.jpg"}, QDir::Files).size() == count; }));
        // Sorting by time puts the newest file first, which is the card just made.
        const QImage card(folder.filePath(folder.entryList({"*.jpg"}, QDir::Files, QDir::Time).first()));
        // Two points far apart on the card are compared; on a blank one they would have the same
        // colour.
        EXPECT_NE(card.pixel(600, 300), card.pixel(600, 880)) << "it is blank";
        if (qEnvironmentVariableIsSet("VARNU_PICTURES"))
            card.save(qEnvironmentVariable("VARNU_PICTURES") + "/services_card_" + name + ".png");
        Run(0.1);
        EXPECT_TRUE(Text("tip").contains(".jpg"));
        Run(2);
        Look("shared_" + name);
    }
};

}

TEST_F(Services, FromSigningInToAHerosGiftPictures)
{
    Open();
    // Holds the name of the latest call alone, so it has to be checked before the next one
    // replaces it.
    std::string called;
    Platform::Current().CallActivity = [&](const std::string& method) { called = method; };
    Publisher& publisher = *Publisher::Instance();
    // The links get an address so that their buttons have somewhere to lead, and OpenUrl does
    // nothing so that no browser starts.
    publisher.Settings.ReviewUrl = publisher.Settings.FirstGameUrl = "https://store";
    Platform::Current().OpenUrl = [](const auto&) {};
    GlobalState::Instance().setInt("NextTurnCount", 30);
    ASSERT_TRUE(RunTo("newGame"));
    EXPECT_EQ(called, "TapTapIsLogin");
    ActivitySays(Activity::LoginReply, "IsLoginFalse");
    EXPECT_FALSE(Item("newGame"));
    // The first press comes before the terms are accepted and may only show the reminder.
    // TapTapLogin is expected after the second.
    Press("logIn");
    EXPECT_TRUE(Item("termsNeeded"));
    Look("login");
    Press("terms");
    Press("logIn");
    EXPECT_EQ(called, "TapTapLogin");
    // Slashes separate the parts of the answer, and the name is the third. The address at the end
    // has slashes of its own.
    ActivitySays(Activity::LoginReply, "LOGIN_SUCCESS/7/Ramose/https://pictures/7");
    EXPECT_EQ(Text("username"), "Ramose");
    Look("menu");
    Play();

    // The purse starts at 70, the advert adds 10, and the hero called below costs all 80. Selling
    // a hero later brings 80 back.
    publisher.User.UpdateUserInfo(70);
    Press("shop");
    Press("LookRewardAds");
    EXPECT_TRUE(Item("advertWait"));
    Look("advert");
    ActivitySays(Activity::RewardReply, "OK");
    EXPECT_EQ(Text("diamonds"), "80");
    Look("shop_adverts");
    Press("forDiamonds");
    Look("shop_diamonds");
    Key(Qt::Key_Escape);

    Answer();
    Press("mainCity");
    Look("court");
    Press("gifts");
    Press("ifCommentGift");
    Look("gifts");
    Key(Qt::Key_Escape);
    Press("recruit");
    Run(2);
    Look("recruit");
    Press("tab1");
    Look("chances");
    // The place is remembered before the first press, because the second has to land there even
    // when the button has gone. Neither that click nor the Escape after it may dismiss the new
    // hero.
    const QPoint call = Centre("summon");
    Press("summon");
    QTest::mouseClick(_window, Qt::LeftButton, {}, call);
    Key(Qt::Key_Escape);
    EXPECT_TRUE(Item("drawn")) << "a second press has sent the hero off unseen";
    Look("drawn");
    Press("welcome");
    EXPECT_EQ(Text("diamonds"), "0");
    Key(Qt::Key_Escape);
    for (const int card : {10111, 10102, 10111, 10107, 10109})
        publisher.User.WriteGetCardInfoXml(card);
    // The card is addressed by its stamp, as its number can occur twice, like 10111 in the list
    // above.
    publisher.User.UpdateCardInfo(publisher.User.heroInfo().back().Stamp(), 8, 3);
    Press("gallery");
    Look("gallery");
    Press("kind0");
    Look("kind");
    Key(Qt::Key_Escape);
    Key(Qt::Key_Escape);
    Press("hall");
    Look("hall");
    Press("hero0");
    Look("hero");
    Press("sell");
    Look("sell");
    Press("yes");
    EXPECT_EQ(publisher.User.userDiamond(), 80);
    Key(Qt::Key_Escape);
    Key(Qt::Key_Escape);

    Answer();
    Press("cityHero0");
    Press("hero1");
    Run(2);
    Look("dispatch");
    Key(Qt::Key_Escape);
    Answer();
    const ResourceContext& culture = GameContext::Current().ResourcesContext["culture"];
    // Worked out before the turn ends, since both figures move with it. The 0.5 is what the hero
    // sent out adds, and the same amount must be listed among the sources of culture.
    const float expected = culture.Count() + culture.Production() + 0.5f;
    const QString gift = "<color=green>+0.5</color> " + ToQt(LM("hero_source"));
    EXPECT_TRUE(ResourcePanelView::Of(culture).sources.contains(gift));
    Press("endTurn");
    Answer();
    EXPECT_NEAR(culture.Count(), expected, 0.11);
    Look("bar");
}

TEST_F(Services, OnADesktopPictures)
{
    Open();
    Platform::Current().SendRequest = [](const HttpRequest& request, const auto&) { ADD_FAILURE() << request.Url; };
    ASSERT_TRUE(RunTo("newGame"));
    Play();
    Press("shop");
    EXPECT_TRUE(Text("traders").contains("30"));
    Look("young_market");
    Press("LookRewardAds");
    const int turn = GameContext::Current().Turn();
    // None of these keys may act during the tale. An unchanged turn, the 10 diamonds earned and
    // the absence of a quicksave file prove it together.
    for (const Qt::Key key : {Qt::Key_Escape, Qt::Key_F5, Qt::Key_F9, Qt::Key_Space})
        Key(key);
    Look("tale");
    Press("endTale");
    EXPECT_EQ(GameContext::Current().Turn(), turn);
    EXPECT_EQ(Text("diamonds"), "10") << "a key has closed the market, or loaded another game";
    EXPECT_FALSE(QFile::exists(_player->filePath("games/quicksave_game.json")));
    Key(Qt::Key_Escape);
    Answer();

    // The first press leaves the menu in place, the next three hide it, the fourth also hides the
    // workers, and the fifth brings everything back.
    for (int mode = 1; mode <= 5; ++mode) {
        Key(Qt::Key_I);
        EXPECT_EQ(bool(Item("menu")), mode == 1 || mode == 5) << mode;
        EXPECT_EQ(Global::Switches().DisableCellWorkers, mode == 4) << mode;
        if (mode == 4)
            Look("bare");
    }
    Press("techs"); // where nothing moves by itself
    const QDir folder(_player->path() + "/screenshots");
    Key(Qt::Key_P);
    Run(0.1); // the tip begins to grow
    Run(0.4);
    const QRect tip = OnScreen(*Item("tip")).toRect();
    // Taken while the tip of the first picture is still up. The second picture must get a name of
    // its own within the same second, and must not show that tip.
    Key(Qt::Key_P);
    EXPECT_TRUE(Text("tip").contains(folder.path()));
    const QStringList pictures = folder.entryList(QDir::Files);
    ASSERT_EQ(pictures.size(), 2) << "of the same second";
    const QImage first(folder.filePath(pictures[0])), second(folder.filePath(pictures[1]));
    // Compares one row of pixels through the middle of the tip. Less than a tenth of its width may
    // differ, which leaves room for small changes but not for words.
    int changed = 0;
    for (int x = tip.left(); x < tip.right(); ++x)
        changed += first.pixel(x, tip.center().y()) != second.pixel(x, tip.center().y());
    EXPECT_LT(changed, tip.width() / 10) << "the words on the first one are in the second";
    Key(Qt::Key_U);
    Run(0.6);
    EXPECT_TRUE(Item("techTree")->property("atXEnd").toBool());
    Key(Qt::Key_Y);
    Run(0.6);
    EXPECT_TRUE(Item("techTree")->property("atXBeginning").toBool());
    Key(Qt::Key_Escape);

    GameContext::Current().RunEvent("LastTrialSuccess");
    Share(1, "scores");
    Press("scores/answer0");
    Press("quiz/option0");
    for (int question = 1; question <= 10; ++question)
        Press("option1");
    Share(2, "quiz");

    // Stands for a picture of the player's own. Clearing has to remove the two shared cards beside
    // it and leave this one alone.
    QImage(1, 1, QImage::Format_RGB888).save(_player->filePath("holiday.jpg"));
    ScreenshotTaker::Clear_SavedScreenShots();
    EXPECT_EQ(QDir(_player->path()).entryList({"*.jpg"}), QStringList{"holiday.jpg"});
}
