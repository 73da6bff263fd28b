/*
 * Drives the dialogs, icons, notifications and modal screens as a player would, by presses and
 * passing frames. What is displayed goes through the effect queue, so a test settles the game
 * before it looks at the dialog, and a dialog that is shown holds back the next. Time matters as
 * well: presses that come too soon after one another are dropped, which is why some tests let
 * frames pass and others press twice at once.
 */
#include "events/engine/interface/icons_context.h"
#include "events/engine/interface/modal_screens.h"
#include "events/engine/interface/scores_dialog.h"
#include "game_driver.h"

#include <gtest/gtest.h>

namespace {

EventDialogController& Dialogs()
{
    return EventDialogController::Instance();
}

/// Time for the steps of the queue, but not for a second press.
void Wait(double seconds)
{
    GameSession::RunFrame(seconds);
}

}

TEST(EventDialog, TakesOnePressAtATimeAndFollowsTheGame)
{
    GameDriver game;
    game.AnswerAll();
    int bread = 0;
    // The message and the price check are functions, so the open dialog follows the count of
    // bread. Baking leaves the dialog open, the spaces around the header are trimmed, and the
    // hidden button is left out, which makes two buttons.
    Dialogs().Display(
        {.Header = " Baker ",
         .Message = [&] { return "loaves: " + std::to_string(bread); },
         .Buttons = {
             {.Text = "bake", .Action = [&] { ++bread; }, .Close = false, .IsTooDear = [&] { return bread == 2; }},
             {.Text = "leave"},
             {.Text = "hidden", .Visible = false}}});
    game.Settle();
    ASSERT_TRUE(Dialogs().Shown());
    EXPECT_EQ(game.ShownDialog(), "Baker");
    EXPECT_EQ(Dialogs().Shown()->Buttons.size(), 2);

    Dialogs().Press(0);
    // Shorter than the pause between presses, so neither a repeat nor the other button is accepted
    // yet.
    Wait(0.05);
    Dialogs().Press(0);
    Dialogs().Press(1);
    EXPECT_EQ(Dialogs().Shown()->Message(), "loaves: 1") << "a hasty second press counts for nothing";
    Wait(EventDialogController::ClickPause);
    // The second loaf brings the count to 2, and from then on the button is locked and gives its
    // reason.
    game.Answer("bake");
    EXPECT_TRUE(Dialogs().Shown()->Buttons[0].IsLocked());
    EXPECT_EQ(Dialogs().Shown()->Buttons[0].Tooltip(), "<color=red>Not enough in store</color>");
    game.Answer("leave");
    EXPECT_FALSE(Dialogs().Shown());
}

TEST(EventDialog, ALockedCloseButtonKeepsItOpen)
{
    GameDriver game;
    game.AnswerAll();
    int postponed = 0;
    // The second dialog waits behind the first, whose locked cross does nothing; it appears after
    // the first is hidden.
    Dialogs().Display({.Header = "one", .LockCloseButton = true});
    Dialogs().Display({.Header = "two", .OnRedCross = [&] { ++postponed; }});
    game.Settle();
    Dialogs().PressRedCross();
    EXPECT_EQ(game.ShownDialog(), "one");
    Dialogs().HideDialog();
    game.Settle();
    Dialogs().PressRedCross();
    // A cross with a handler of its own calls it and leaves the dialog standing, so the test hides
    // it itself.
    EXPECT_EQ(postponed, 1);
    EXPECT_EQ(game.ShownDialog(), "two");
    Dialogs().HideDialog();
}

TEST(EventDialog, EscapeLeavesItAndChoosesNothing)
{
    GameDriver game;
    game.AnswerAll();
    int given = 0;
    const DialogButton gift{.Text = "give", .Action = [&] { ++given; }}, leave{.Text = "leave"};
    const struct {
        std::vector<DialogButton> Answers;
        bool IsCrossLocked, Leaves;
    } dialogs[] = {{{gift}, false, true}, {{gift, leave}, true, true}, {{gift}, true, false}};
    for (const auto& [answers, isCrossLocked, leaves] : dialogs) {
        Dialogs().Display({.Header = "Rebellion", .Buttons = answers, .LockCloseButton = isCrossLocked});
        game.Settle();
        Dialogs().PressEscape();
        EXPECT_EQ(!Dialogs().Shown(), leaves);
        // Clears away the dialog that escape could not leave, so that the next round starts
        // without one.
        Dialogs().HideDialog();
    }
    EXPECT_EQ(given, 0);
}

TEST(Icons, ASecondPressInHasteCountsForNothing)
{
    GameDriver game;
    game.AnswerAll();
    game.Run("SethInspiration");
    game.AnswerAll();
    const auto icon = game.IconOf("SethInspiration");
    // Two presses with no time between them must open one dialog; a second would show up after the
    // first is closed.
    game.Game().EventIcons().Press(icon);
    game.Game().EventIcons().Press(icon);
    game.Settle();
    ASSERT_TRUE(game.Dialog());
    game.CloseDialog();
    EXPECT_FALSE(game.Dialog());
    // A later press works again, so the pause has not disabled the icon.
    game.Open("SethInspiration");
    EXPECT_TRUE(game.Dialog());
}

TEST(Icons, MessagesLiveUntilTheNextTurn)
{
    GameDriver game;
    game.AnswerAll();
    // One message belongs to a cell and the other to an event; both must survive the load, in the
    // same sequence.
    UserInterfaceProvider::AddNotification(game.Cell("MH02"), "icon_fire", "menu_red", "it burns");
    UserInterfaceProvider::AddNotification(game.Game().FindEvent("Globals"),
                                           {.Icon = "icon_maat", .Tooltip = "it goes on"});
    game.Settle();
    const auto tooltips = [&] {
        std::string all;
        for (const auto& icon : game.Game().NotificationIcons().Icons())
            all += icon->Record()->Tooltip + ";";
        return all;
    };
    EXPECT_EQ(tooltips(), "it burns;it goes on;");
    game.SaveAndLoad();
    EXPECT_EQ(tooltips(), "it burns;it goes on;");
    game.Game().NotificationIcons().Press(game.Game().NotificationIcons().Icons()[0]);
    EXPECT_EQ(tooltips(), "it goes on;");
    game.EndTurn();
    // Looks for the old text and not for an empty list, since the new turn may bring messages of
    // its own.
    EXPECT_EQ(tooltips().find("it goes on"), std::string::npos);
}

TEST(ModalScreens, HoldTheQueueWhileTheyAreOn)
{
    struct Screen : IDialog {
        using IDialog::IDialog;
        void Show() override { IsOn = true; }
        void Hide() override { IsOn = false; }
        bool IsActive() const override { return IsOn; }
        bool IsOn = false;
    };
    GameDriver game;
    game.AnswerAll();
    // The screen can be found by its name while it exists, which the next line relies on.
    auto screen = std::make_unique<Screen>("techs");
    DialogCoroutine::Run(*IDialog::Find("techs"));
    bool isNextPlayed = false;
    EffectQueue::Instance().AddAction([&] { isNextPlayed = true; });
    // Twenty frames of 0.03 make 0.6 seconds, and the action behind the screen must still be
    // waiting after them.
    for (int frame = 0; frame < 20; ++frame)
        Wait(0.03);
    EXPECT_TRUE(DialogCoroutine::isDialogShown() && !isNextPlayed);
    screen = nullptr; // the window closes in the middle of it
    game.Settle();
    EXPECT_TRUE(isNextPlayed);
    // Destroying the screen has to remove its name too, or a search would return a dangling
    // pointer.
    EXPECT_FALSE(IDialog::Find("techs"));
}

TEST(ScoresDialog, GivesEachMedalItsPoints)
{
    GameDriver game;
    // The total is taken as given and not summed up: medals and prologue would make 3 + 2 + 1 - 2
    // = 4, yet the sheet must end with 0/31. A failed trial and one without a result both show 0.
    const EventDialog dialog = CreateScoresDialog(
        {.PrologueSumBonus = -2,
         .TotalResult = 0,
         .Maximum = 31,
         .Trials = {{"one", "gold"}, {"two", "silver"}, {"three", "bronze"}, {"four", "fail"}, {"five", ""}}});
    // A cast to a reference throws if the extras are of another type, so the test cannot go on
    // with a wrong sheet.
    const auto& sheet = dynamic_cast<const ScoresSheet&>(*dialog.Extras);
    std::string scores;
    for (const auto& trial : sheet.Trials)
        scores += trial.Score + " ";
    EXPECT_EQ(scores, "<color=green>+3</color> <color=green>+2</color> <color=green>+1</color> 0 0 ");
    EXPECT_EQ(sheet.PrologueScore, "<color=red>-2</color>");
    EXPECT_TRUE(sheet.Total.ends_with("<color=white>0/31</color>"));
    EXPECT_TRUE(sheet.Cards.empty());
}

TEST(EventDialog, AnAnswerThatFailsIsLogged)
{
    GameDriver game;
    game.AnswerAll();
    const auto lookAtNoCell = [&] { game.Game().GetCell(""); };
    Dialogs().Display({.Buttons = {{.Text = "look", .Action = lookAtNoCell}}, .OnRedCross = lookAtNoCell});
    game.Settle();
    Dialogs().PressRedCross();
    EXPECT_NE(game.TakeErrors(), "");
    // Long enough for the next press to count. The dialog is still there after the failed cross,
    // whereas a failed answer closes it.
    Wait(2 * EventDialogController::ClickPause);
    Dialogs().Press(0);
    EXPECT_NE(game.TakeErrors(), "");
    EXPECT_FALSE(Dialogs().Shown());
}
