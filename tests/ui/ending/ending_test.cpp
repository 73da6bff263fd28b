/*
 * Plays a game until it is won, left or lost, and follows the pages that come after: scores, quiz,
 * farewell and the way back to the main menu. It also checks what outlives a game, such as the
 * autosave, the achievements and the gallery. Press waits for an item and clicks it, Look checks
 * the texts and takes a picture, and the tests chain the two from page to page. The order matters,
 * since a press relies on the page that the one before it opened.
 */
#include "core/base/log.h"
#include "core/game_context.h"
#include "core/game_controller.h"
#include "core/rules/global.h"
#include "core/settings/global_state.h"
#include "events/engine/globals.h"
#include "platform/full_disk.h"
#include "platform/stored_preferences.h"
#include "publisher/steam_wrapper.h"
#include "shell/main_controller.h"
#include "ui/window.h"

#include <QTemporaryDir>

namespace {

class Ending : public Window {
protected:
    void Press(const QString& name)
    {
        ASSERT_TRUE(RunTo(name)) << name.toStdString();
        Click(name);
        Run(0.2);
    }
    void Look(const QString& name)
    {
        Run(0.1);
        CheckTexts();
        Picture("ending_" + name);
    }
    void PressEscape()
    {
        QTest::keyClick(_window, Qt::Key_Escape);
        Run(0.3);
    }
    void PointAt(const QString& name)
    {
        QTest::mouseMove(_window, Centre(name));
        Run(0.1);
    }
};

}

TEST_F(Ending, AWonGameAndItsQuizPictures)
{
    BeginGame();
    Answer();
    GameContext::Current().Model().Username = LM("quiz_narmer");
    auto& globals = Global::GlobalsEvent();
    // Four golds, a silver, a bronze and a fail, with the pyramid and the challenge mode, have to
    // make 15 of 31 in the total below.
    globals.trial_finish_1 = globals.trial_finish_3 = globals.trial_finish_6 = globals.trial_finish_8 = "gold";
    globals.trial_finish_2 = "silver";
    globals.trial_finish_4 = "bronze";
    globals.trial_finish_5 = "fail";
    globals.HasColossalPyramid = globals.challenge_mode = true;
    GameContext::Current().RunEvent("LastTrialSuccess");
    ASSERT_TRUE(RunTo("scores/answer0"));
    EXPECT_TRUE(Text("total").contains("15/31"));
    Run(2.5);
    EXPECT_TRUE(Item("achievementNotice"));
    PointAt("card0");
    Look("scores");
    PressEscape();
    ASSERT_TRUE(Item("scores")) << "the key gives no answer";

    Press("answer0");
    ASSERT_TRUE(RunTo("quiz/option0"));
    Look("quiz_intro");
    Press("option0");
    for (int question = 1; question <= 10; ++question) {
        CheckTexts();
        Picture(QString("ending_quiz_%1").arg(question));
        // The mouse still rests where the last option0 was clicked, so that one may be lit; the
        // others must not carry a highlight over from the question before.
        for (const char* option : {"option1", "option2", "option3"})
            EXPECT_FALSE(Item(option)->property("isPointedAt").toBool()) << question << option;
        Press("option0");
    }
    PointAt("answered3");
    Look("quiz_results");
    Press("leaveQuiz");
    Press("scores/answer1");
    Look("play_on");
    Press("answer0");
    Run(1);
    EXPECT_TRUE(globals.EndlessModeEnabled);
    EXPECT_FALSE(Item("scores")) << "they come back once";
}

TEST_F(Ending, ALeftAndALostGamePictures)
{
    BeginGame();
    Answer();
    Press("menu");
    Look("game_menu");
    Press("gameMenu/leave");
    ASSERT_TRUE(RunTo("scores/answer1"));
    Look("left");
    PressEscape();
    EXPECT_FALSE(Item("scores"));
    EXPECT_EQ(MainController::CurrentScene(), "Game Scene");

    Press("menu");
    Press("gameMenu/extras");
    Press("gallery");
    Look("gallery_in_game");
    // One Escape for each sheet: the gallery, the extras and the game menu.
    for (int sheet = 0; sheet < 3; ++sheet)
        PressEscape();

    // A loss of 100 food is more than the stock can bear here, so that a single turn brings the
    // population to 0.
    Global::AbsolutBonusSet(Global::GlobalsEvent(), "food", -100, "events");
    Run(0.5);
    Answer();
    ASSERT_TRUE(GameController::Instance().Turn());
    ASSERT_TRUE(RunTo("closeEvent"));
    EXPECT_EQ(GameContext::Current().Population(), 0);
    Look("all_dead");
    Press("closeEvent");
    ASSERT_TRUE(RunTo("scores/answer1"));
    Look("lost");
    Press("answer1");
    ASSERT_TRUE(RunTo("answer3"));
    Look("farewell");
    Press("answer2");
    EXPECT_TRUE(RunTo("newGame"));
}

TEST_F(Ending, AGameThatSavesOnlyItselfIsKeptWhenItIsLeftPictures)
{
    BeginGame();
    Answer();
    const auto choose = [](std::string_view fate, std::string_view campaign) {
        // Exactly one card of each group ends up selected, and the others are cleared. An id that
        // matches no card would leave its group without a choice.
        for (const auto& [id, card] : GameContext::Current().Bonuses)
            if (id.starts_with("start_random_"))
                card->SetSelected(id == fate);
        for (const auto& [id, card] : GameContext::Current().GameParams)
            if (id.starts_with("company_"))
                card->SetSelected(id == campaign);
    };
    choose("start_random_predetermination", "company_sandbox");
    PressEscape();
    // Only the last line of the question is compared, so the lines before it may differ.
    EXPECT_TRUE(Text("question").endsWith(QString::fromStdString(LM("ui_leave_saved_question")).section('\n', -1)));
    Press("no");

    Press("menu");
    Press("gameMenu/leave");
    ASSERT_TRUE(RunTo("answer3"));
    Look("left_for_now");
    Press("answer0");
    Run(0.5);
    {
        // The full disk lasts as long as this block: in it the window must refuse to close, so
        // that the player can still decide.
        const FullDisk disk;
        LogError = PrintLine;
        EXPECT_FALSE(_window->close());
    }
    Run(0.1);
    ASSERT_TRUE(Item("confirmation"));
    Look("not_saved");
    const int turn = GameContext::Current().Turn();
    QTest::keyClick(_window, Qt::Key_Space);
    Run(0.2);
    EXPECT_EQ(GameContext::Current().Turn(), turn);
    Press("no");
    // The failed attempt has left no autosave behind; the close that follows has to write it.
    EXPECT_EQ(StoredPreferences(_player->path()).GetString("autosave_game"), std::nullopt);
    EXPECT_TRUE(_window->close());
    EXPECT_NE(StoredPreferences(_player->path()).GetString("autosave_game"), std::nullopt);
    choose("start_random_freewill", "company_full"); // the next game inherits it
}

TEST_F(Ending, AchievementsComeTheLatestFirst)
{
    BeginGame();
    // EVENT_DAM comes twice but gets one notice. It is shown first because it came first; of the
    // two that wait, the later QUIZ_0 goes before EVENT_WAR.
    for (const char* id : {"EVENT_DAM", "EVENT_WAR", "EVENT_DAM", "QUIZ_0"})
        SteamWrapper::SetAchievement(id);
    EXPECT_EQ(StoredPreferences(_player->path()).GetInt("EVENT_DAM"), 1) << "the next start finds it";
    Run(3.5);
    for (const char* key : {"event_dam_name", "quiz_0_name", "event_war_name"}) {
        for (const char* words : {"ui_achievements_unlocked", key}) // alone it would read like an order
            EXPECT_TRUE(Text("achievementNotice/words").contains(QString::fromStdString(LM(words)).toHtmlEscaped()))
                << words;
        // The looks fall at about 3.5, 10.5 and 17.5 seconds, one for each notice, and at 24.5
        // seconds none may be left.
        Run(7);
    }
    EXPECT_FALSE(Item("achievementNotice"));
}

TEST_F(Ending, WhatStaysWithThePlayerPictures)
{
    Open();
    for (const char* id : {"STNDRT_TRADE", "EVENT_DAM", "QUIZ_5", "WIN_ANY", "WIN_1", "TRIAL_1_1", "QUEST_3"})
        SteamWrapper::SetAchievement(id);
    for (const char* id : {"joser", "Tomb_Aha", "Tomb_Menkaure"}) {
        GlobalState::Instance().SetConcept(id, true);
        GlobalState::Instance().SetConceptYear(id, 2660);
    }
    ASSERT_TRUE(RunTo("extras"));
    Run(8);
    Look("main_menu");
    Press("extras");
    Press("achievements");
    PointAt("EVENT_DAM");
    Look("achievements");
    PressEscape();

    Press("gallery");
    // At first nothing is chosen, then Tomb_Cheops, which was not among the concepts set above;
    // each case has its own reason why the buttons stay off.
    for (const char* why : {"ui_gallery_no_concept", "ui_gallery_locked_concept"}) {
        EXPECT_FALSE(CanPress("showConcept") || CanPress("showDetails"));
        Tap("showConcept");
        Run(0.1);
        EXPECT_TRUE(Text("tooltip").contains(QString::fromStdString(LM(why)))) << why;
        Press("Tomb_Cheops");
    }
    Look("gallery");
    Press("joser");
    Press("showDetails");
    Look("gallery_details");
    PressEscape();
    Press("showConcept");
    EXPECT_TRUE(Text("caption").contains("2660"));
    Look("gallery_picture");
    // Escape closes only the picture on top, not the gallery under it.
    PressEscape();
    EXPECT_TRUE(Item("galleryScreen"));
    EXPECT_FALSE(Item("fullScreen"));
}
