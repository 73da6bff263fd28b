/*
 * Works the bars around the map with fingers, mouse and keys, and checks that a press does one
 * thing and no more: it ends a turn, closes what is on top or skips what is only shown. The tests
 * set up a case in the game's state, send input to the window and read the result from the screen
 * or the game. Time is part of many cases: a press counts differently while a banner is up, while
 * the camera travels or just after a page has opened, so the lengths given to Run matter.
 */
#include "core/game_context.h"
#include "core/game_controller.h"
#include "core/rules/global.h"
#include "core/settings/localization_manager.h"
#include "events/engine/interface/event_dialog.h"
#include "events/engine/game_event_controller.h"
#include "events/engine/interface/icons_context.h"
#include "events/engine/interface/modal_screens.h"
#include "events/engine/interface/user_interface_provider.h"
#include "events/world/economy/consumption.h"
#include "shell/common/rich_text.h"
#include "ui/window.h"
#include "view/hud/resources_view.h"
#include "view/map/camera/camera_scripts.h"

namespace {

class Hud : public Window {
protected:
    void Show(EventDialog dialog)
    {
        // The old dialog goes first, so the new one does not have to wait behind it; the run at
        // the end lets the page become ready for a press.
        EventDialogController::Instance().HideDialog();
        EventDialogController::Instance().Display(std::move(dialog));
        Run(0.3);
    }
    void Notify(const char* icon, const char* background, const std::string& words)
    {
        UserInterfaceProvider::AddNotification(GameContext::Current().GetCell(Global::StartCell()), icon, background,
                                               words);
        Run(0.3);
    }
    void PressEscape()
    {
        QTest::keyClick(_window, Qt::Key_Escape);
        Run(0.2);
    }
    void Look(const QString& name)
    {
        Run(0.1);
        CheckTexts();
        Picture("hud_" + name);
    }
};

// Builds a resource with one source for each line and gives its panel back. A negative amount
// becomes consumption, anything else, 0 included, production. The id matters, as the rounding of
// the trend depends on it.
ResourcePanelView PanelOf(const char* id, const std::vector<std::pair<const SourceType*, float>>& lines)
{
    const auto record = MakeRecord<Resource>();
    record->ID = id;
    record->Name = "Name";
    record->Description = "Description";
    ResourceContext resource(record);
    for (const auto& [type, amount] : lines) {
        const auto line = SourceContext::Create(*MakeRecord<Resource>(), type->ID);
        amount < 0 ? line->SetConsumption(-amount) : line->SetProduction(amount);
        resource.AddSource(line);
    }
    return ResourcePanelView::Of(resource);
}

void CheckResourcePanels()
{
    const auto& types = SourceType::GetAll();
    // The same 123.45 reads as +123.4 for food but +123.5 for authority. Food is cut toward zero,
    // so -2.37 becomes -2.3 and -0.04 becomes 0, which has no sign but keeps the red of a loss.
    const std::tuple<const char*, float, const char*> changes[]{
        {"food", 0, "<color=green>0</color>"},
        {"food", -2.37f, "<color=red>-2.3</color>"},
        {"food", -0.04f, "<color=red>0</color>"},
        {"food", 123.45f, "<color=green>+123.4</color>"},
        {"authority", 123.45f, "<color=green>+123.5</color>"},
    };
    for (const auto& [id, amount, shown] : changes)
        EXPECT_EQ(PanelOf(id, {{types[0], amount}}).productivity, shown);

    // The sum is -1 + 0.07 + 2.55 = 1.62, shown as +1.6. The source with 0.07 has no line, since
    // it would read as 0, and the gain is listed before the loss although it was added last.
    const auto panel = PanelOf("food", {{types[0], -1}, {types[1], 0.07f}, {types[2], 2.55f}});
    EXPECT_EQ(panel.productivity, "<color=green>+1.6</color>");
    EXPECT_EQ(panel.sources.section('\n', 1).toStdString(), "Description\n<color=green>+2.5</color> "
                                                                + LM(types[2]->Description) + "\n<color=red>-1</color> "
                                                                + LM(types[0]->Description));
}

void CheckRichTexts()
{
    // Known colors turn into font tags, some of them with another shade for the dark ground. An
    // unfinished icon tag and foreign markup are escaped and stay visible as text, and the narrow
    // space U+202F becomes an ordinary no-break space.
    const std::pair<const char*, const char*> texts[]{
        {"<color=red>-3</color>\n", R"(<font color="#ff3f3f">-3</font><br>)"},
        {"<color=yellow>a</color>", R"(<font color="yellow">a</font>)"},
        {"<color=cyan>a</color>", R"(<font color="#41cccc">a</font>)"},
        {"5 <icon=spike", "5 &lt;icon=spike"},
        {"a\u00a0: 5\u202f%", "a&nbsp;: 5&nbsp;%"},
        {"<img src='http://x'> & 1 < 2", "&lt;img src='http://x'&gt; &amp; 1 &lt; 2"},
    };
    for (const auto& [text, styled] : texts)
        EXPECT_EQ(RichText::Of(text, 30, RichText::Ground::Dark), styled);
    // A text of size 30 gets an icon from the folder for 34, and the space before it is made
    // unbreakable, so the number and its icon stay on one line.
    EXPECT_TRUE(RichText::Of("+5 <icon=spike/>").contains(QRegularExpression(R"(^\+5&nbsp;<img src="[^"]*/34/spike)")));
}

}

TEST_F(Hud, ATurnByFingerAndKeys)
{
    // The language is fixed because English words are compared below.
    BeginGame("en_us");
    CheckResourcePanels();
    CheckRichTexts();
    GameContext& game = GameContext::Current();

    // The first tap tells, a tap elsewhere takes that back, the second tap acts.
    game.UIState().SetTooltip("turn", "Onward");
    Run(0.1);
    Tap("endTurn");
    EXPECT_EQ(Text("tooltip"), "Onward");
    Tap("date");
    EXPECT_EQ(Text("tooltip"), "The turn and the year");
    // The tap on the date took the first one back, so this tap only tells again and the turn stays
    // 1; the next tap makes it 2.
    Tap("endTurn");
    EXPECT_EQ(game.Turn(), 1);
    Tap("endTurn");
    EXPECT_EQ(game.Turn(), 2);
    EXPECT_TRUE(Item("lock"));

    // The button says "wait" for as long as a press would do nothing.
    Run(1.3);
    EXPECT_EQ(Text("banner/year"), "Memphis, 3496 BCE");
    // One unit of population stands for 250 people on the banner.
    EXPECT_EQ(Text("banner/people"), "People: " + QString::number(game.Population() * 250));
    Run(1.5);
    EXPECT_FALSE(CanPress("endTurn"));
    EXPECT_EQ(Text("endTurn"), "Time passes …");
    Answer();
    EXPECT_EQ(Text("endTurn"), "End turn");

    game.UIState().SetButtonLocked("turn", true);
    game.UIState().SetTooltipLocked("turn", true);
    Run(0.1);
    Click("endTurn");
    EXPECT_EQ(game.Turn(), 2);
    EXPECT_EQ(Text("tooltip"), "Onward");
    // The switch has to win over the locked tooltip. It is global, so it is put back at once and
    // does not reach into what follows.
    Global::Switches().DisableTooltips = true;
    Run(0.1);
    EXPECT_FALSE(Item("tooltip"));
    Global::Switches().DisableTooltips = false;

    // Escape does one thing at a time, and chooses nothing.
    int answered = 0;
    // The two answers write different numbers, so answered staying 0 proves that Escape closed the
    // dialog without choosing either.
    Show({.Message = "ui_yes",
          .Buttons = {{.Text = "ui_no", .Action = [&] { answered = 1; }, .Close = false},
                      {.Text = "ui_yes", .Action = [&] { answered = 2; }}}});
    EXPECT_EQ(Text("endTurn"), "Choose first");
    Click("techs");
    EXPECT_FALSE(Item("techs")->property("hovered").toBool());
    PressEscape();
    EXPECT_EQ(answered, 0);
    EXPECT_FALSE(Item("event") || Item("confirmation"));
    Show({.Message = "ui_yes", .LockCloseButton = true});
    Click("closeEvent");
    Click("redCross");
    PressEscape();
    EXPECT_TRUE(Item("event") && !Item("confirmation"));
    EventDialogController::Instance().HideDialog();

    // Notices: their words close together, a right click takes one away.
    game.NotificationIcons().Turn();
    // Tooltips that are already open are hidden first, since closeAll is expected only once two
    // are open.
    for (const auto& icon : game.EventIcons().Icons())
        icon->HideTooltip();
    Notify("icon_fire", "menu_red", "First");
    EXPECT_FALSE(Item("closeAll"));
    Notify("icon_fish", "menu_green", "Second");
    Notify("icon_hut", "menu_gray", "Third");
    Click("closeAll");
    Run(0.1);
    EXPECT_FALSE(Item("note0") || Item("closeAll"));
    // Each right click removes one icon and the rest move up, so two of three go and Third is
    // left.
    DoubleClick("notifications/icon0", Qt::RightButton); // the next one comes under the mouse
    ASSERT_EQ(game.NotificationIcons().Icons().size(), 1u);
    EXPECT_EQ(game.NotificationIcons().Icons()[0]->Record()->Tooltip, "Third");

    // A loaded game greets the player once the loading screen is gone, and its notices are open again.
    Notify("icon_fire", "menu_red", "Fourth");
    game.Model().IsTutorialOn = true;
    QTest::keyClick(_window, Qt::Key_F5);
    QTest::keyClick(_window, Qt::Key_F9);
    ASSERT_TRUE(RunTo("begin"));
    Click("begin");
    Run(1.5);
    EXPECT_TRUE(Item("banner"));
    EXPECT_EQ(Text("notifications/note0"), "Third");
    EXPECT_TRUE(Item("closeAll")->property("tooltipLocked").toBool());
}

TEST_F(Hud, APressEndsWhatIsOnlyShownAndDoesNothingElse)
{
    BeginGame();
    GameContext& game = GameContext::Current();
    EffectQueue& queue = EffectQueue::Instance();
    int answers = 0;

    game.OnTurn(); // shows its banner
    EventDialogController::Instance().Display({.Buttons = {{.Text = "ui_yes", .Action = [&] { ++answers; }}}});
    Run(0.6);
    QTest::keyClick(_window, Qt::Key_Space);
    Run(0.1);
    ASSERT_TRUE(Item("banner"));
    Click("techs");
    Run(0.2);
    EXPECT_FALSE(Item("banner"));
    // The dialog that waited for it is no target of a double click.
    ASSERT_TRUE(Item("answer0"));
    // This click comes 0.2 seconds after the banner was ended and is ignored as too early; the
    // same click 0.4 seconds later counts.
    Click("answer0");
    Run(0.1);
    EXPECT_EQ(answers, 0);
    Run(0.3);
    Click("answer0");
    EXPECT_EQ(answers, 1);
    Answer();

    // A turn that is ended while the camera travels ends when it has arrived.
    int turn = game.Turn();
    for (const bool hasMouse : {false, true}) {
        MapDragController::Instance().LookToAsync(game.GetCell(hasMouse ? "MS02" : "MS01"));
        Run(0.3);
        EXPECT_EQ(Text("endTurn"), "End turn");
        hasMouse ? Click("endTurn") : QTest::keyClick(_window, Qt::Key_Space);
        Run(0.1);
        // Compares before it counts up: with turn at 3 the game must still be at 3 now, and the
        // wait below then looks for 4.
        EXPECT_EQ(game.Turn(), turn++);
        EXPECT_TRUE(RunUntil([&] { return game.Turn() == turn; }));
        Answer();
    }

    // Unless a lesson has meanwhile locked it.
    MapDragController::Instance().LookToAsync(game.GetCell("MS01"));
    Run(0.3);
    QTest::keyClick(_window, Qt::Key_Space);
    Run(0.1);
    // The press is still waiting for the camera here. The lock has to drop it for good, so that
    // unlocking later ends no turn.
    game.UIState().SetButtonLocked("turn", true);
    EXPECT_TRUE(RunUntil([&] { return queue.IsIdle(); }));
    Run(0.1);
    game.UIState().SetButtonLocked("turn", false);
    Run(0.1);
    EXPECT_EQ(game.Turn(), turn);

    // A place is left early, but not before it was reached.
    for (const char* cell : {"MS01", "MS02"})
        MapDragController::Instance().LookTo(nullptr, game.GetCell(cell));
    Run(0.3);
    // This tap comes before the place is reached and must not cut the visit short: 0.8 seconds
    // later the script is still running.
    Tap("techs");
    Run(0.8);
    EXPECT_TRUE(CameraScripts::Instance().InMove());
    const QPointF first = CameraScripts::Instance().CurrentPosition();
    // By now the first place was reached, so this tap gives it up and sends the camera on to the
    // second; one tap must not clear the whole queue.
    Tap("techs");
    Run(1);
    EXPECT_NE(CameraScripts::Instance().CurrentPosition(), first);
    EXPECT_FALSE(queue.IsIdle()) << "only the first one";
    Tap("techs");
    Run(0.2);
    EXPECT_TRUE(queue.IsIdle()) << "the knowledge stays closed";
}

TEST_F(Hud, AHeldKeyIsPressedOnce)
{
    BeginGame();
    GameContext& game = GameContext::Current();
    const int turn = game.Turn();
    quint64 time = 1000;
    const auto send = [&](QEvent::Type type, int key) {
        // Built by hand because the timestamp has to be set, and without the auto-repeat mark,
        // which is off by default in QKeyEvent.
        QKeyEvent event(type, key, {});
        event.setTimestamp(time);
        QCoreApplication::sendEvent(_window, &event);
    };
    // As it comes from an X server, and not always marked as a repetition.
    const auto hold = [&](int key, const std::function<void()>& goOn) {
        send(QEvent::KeyPress, key);
        for (int times = 0; times < 5; ++times) {
            goOn();
            time += 40;
            // Release and press carry the same timestamp, the only trace that tells a held key
            // from one that was let go and struck again.
            send(QEvent::KeyRelease, key);
            send(QEvent::KeyPress, key);
        }
        goOn();
        time += 40;
        send(QEvent::KeyRelease, key);
        goOn();
    };
    // Six presses are sent in all, and Answer clears the way for another turn after each, yet only
    // one turn may end.
    hold(Qt::Key_Space, [&] { Answer(); });
    EXPECT_EQ(game.Turn(), turn + 1);

    int changes = 0;
    bool isAsked = false;
    hold(Qt::Key_Escape, [&] {
        Run(0.1);
        // Counts how often the question appears or goes. A repeated Escape would open and close it
        // in turn; the right count is 1, from the first call, and the later six add nothing.
        const bool wasAsked = std::exchange(isAsked, Item("confirmation") != nullptr);
        changes += wasAsked != isAsked;
    });
    EXPECT_EQ(changes, 1);
}

TEST_F(Hud, ASecondPressEndsNoSecondTurn)
{
    BeginGame();
    GameContext& game = GameContext::Current();
    const Subscription sights = game.OnTurn.Subscribe([&] {
        // Three sights in a row keep the queue busy after the turn, long enough for the second
        // press to fall into it.
        for (const char* cell : {"MS01", "MS02", "MS01"})
            MapDragController::Instance().LookTo(nullptr, game.GetCell(cell));
    });
    const int turn = game.Turn();
    QTest::keyClick(_window, Qt::Key_Space);
    Run(0.1);
    EXPECT_NE(Text("endTurn"), "End turn");
    QTest::keyClick(_window, Qt::Key_Space);
    Run(0.6);
    ASSERT_TRUE(Item("banner"));
    Click("endTurn");
    Run(0.1);
    EXPECT_FALSE(Item("banner"));
    EXPECT_TRUE(RunUntil([] { return EffectQueue::Instance().IsIdle(); }));
    Run(1);
    EXPECT_EQ(game.Turn(), turn + 1);

    // The second half of a double click only ends the banner.
    Run(GameController::TurnDelay);
    // The first click ends the turn and brings the banner, so the total is two turns and not
    // three.
    DoubleClick("endTurn");
    Run(0.1);
    EXPECT_FALSE(Item("banner"));
    EXPECT_EQ(game.Turn(), turn + 2);
}

TEST_F(Hud, ADoubleClickPressesTwiceOnlyWhatStays)
{
    BeginGame();
    GameContext& game = GameContext::Current();
    game.SetPopulationLimit(10);
    game.ResourcesContext["food"].SetCount(500);
    game.ResourcesContext["luxury"].SetCount(500);
    game.ResourcesContext["production"].SetCount(500);
    CellContext& home = game.GetCell(Global::StartCell());
    const QString orders = QString::fromStdString(home.ID()) + '/';
    home.AddWorker();
    Run(0.3);
    Click(orders + "task_improvements_name");
    Run(0.3);
    DoubleClick(orders + "ability_houses_name"); // the first click tells, the second orders
    EXPECT_TRUE(home.ImprovementInProgress());
    Answer();

    const int people = game.Population();
    DoubleClick("addWorker");
    EXPECT_EQ(game.Population(), people + 2);

    EffectQueue::Instance().Add(GameController::Instance().TurnBanner);
    Run(0.6);
    DoubleClick("addWorker"); // which the banner keeps from the hand
    // The first click went to the banner and the second was not let through either, so the
    // population is the same as before.
    EXPECT_FALSE(Item("banner"));
    EXPECT_EQ(game.Population(), people + 2);
    game.SetPopulation(10);
    Answer();

    // The margins are left, top, right and bottom; they keep out icons that lie near the edges,
    // where a click could hit the bars instead.
    const QRect sight = QRect({}, _window->size()).marginsRemoved({150, 120, 150, 180});
    for (const CellContext* cell : game.AllCells())
        if (const QString icon = QString::fromStdString(cell->ID()) + "/task_explore";
            cell->WorkersCount() == 0 && CanPress(icon) && sight.contains(Centre(icon))) {
            // The first click sends a worker. The icon does not stay for the second one, so the
            // count must be 1 and not 2.
            DoubleClick(icon);
            EXPECT_EQ(cell->WorkersCount(), 1) << cell->ID();
        }
}

TEST_F(Hud, AnswersStayUnderTheHandWhenTheirPageLosesWords)
{
    BeginGame();
    int lines = 0;
    // The dialog is given this function and not a text, so it can ask again and sees the new
    // number of lines after the answer.
    const auto words = [&] {
        std::string text;
        for (int line = 0; line < lines; ++line)
            text += LM("last_trial_warning_text", 100) + "\n";
        return text;
    };
    // The answer cuts the four lines to 1 and keeps the page open through Close = false, so the
    // same page has to cope with the shorter text.
    const DialogButton shorten{.Text = "ui_yes", .Action = [&] { lines = 1; }, .Close = false};
    for (const char* fresco : {"", "last_trial"}) {
        SCOPED_TRACE(fresco);
        lines = 4;
        Show({.Header = "ui_yes", .Message = words, .Fresco = fresco, .Buttons = {shorten, shorten, shorten}});
        Run(0.3); // a press that comes too soon is of the page before
        const QPoint place = Centre("answer0");
        Click("answer0");
        Run(0.3);
        EXPECT_EQ(lines, 1);
        EXPECT_EQ(Centre("answer0"), place);
    }

    const QPoint place = Centre("answer0");
    // The number of lines is still 1, so the new page is short from the start and its answers sit
    // higher.
    Show({.Header = "ui_yes", .Message = words, .Buttons = {shorten, shorten, shorten}});
    EXPECT_LT(Centre("answer0").y(), place.y()) << "the next page has a room of its own";
}

TEST_F(Hud, AQuickSaveLeadsBackToBeforeTheAnswer)
{
    BeginGame();
    GameContext& game = GameContext::Current();
    const auto press = [&](Qt::Key key) {
        QTest::keyClick(_window, key);
        Run(0.1);
    };
    // The three stocks tell the moments apart: 1 at the first save, 2 before the dialog, 3 after
    // its answer. Loading has to give 2, so the save made with the dialog open must hold the state
    // from before it.
    game.ResourcesContext["food"].SetCount(1);
    press(Qt::Key_F5);
    EXPECT_EQ(Text("tip"), "Saved");

    game.ResourcesContext["food"].SetCount(2);
    Run(0.1);
    const auto risk = [&] { game.ResourcesContext["food"].SetCount(3); };
    const EventDialog page{.Message = "ui_yes", .Buttons = {{.Text = "ui_yes", .Action = risk}}};
    Show(page);
    press(Qt::Key_F5);
    EXPECT_EQ(Text("tip"), "Saved as it was before this: turn 1.");
    Click("answer0");
    Run(0.2);
    EXPECT_EQ(game.ResourcesContext["food"].Count(), 3);
    Show(page);
    press(Qt::Key_F9);
    ASSERT_TRUE(RunTo("begin"));
    EXPECT_EQ(GameContext::Current().ResourcesContext["food"].Count(), 2);
}

TEST_F(Hud, ClosedShrinesAreLeftOutOfTheNextDue)
{
    BeginGame();
    GameContext& game = GameContext::Current();
    game.AddTurn(20);
    SourceContext* duty = game.GetEvent<Events::Consumption>()->MaatConsumption();
    // The duty stands at 4 - 10 = -6 now; the text about the coming one has to say about -7.
    duty->SetConsumption(10);
    duty->SetProduction(4);
    EXPECT_TRUE(ResourcePanelView::Of(game.ResourcesContext["authority"]).sources.contains("about -7 "));
}

TEST_F(Hud, AWindowHigherThanWideHasRoomForTheBars)
{
    BeginGame(DefaultLanguage(), {800, 1280});
    for (const auto& resource : GameContext::Current().ResourcesContext.Resources())
        resource->SetIsUnlocked(true);
    Run(0.1);
    const auto scaleOf = [&](const QString& id) {
        return Item("ResourcePanelView_" + id + "/amount")->parentItem()->scale();
    };
    EXPECT_GT(scaleOf("food"), 0.8) << "the stocks vanish";
    // A wider number makes the row shrink. The panels are to share one scale, so army follows
    // although its stock did not change.
    GameContext::Current().ResourcesContext["food"].SetCount(862.2f);
    Run(0.1);
    EXPECT_LT(scaleOf("food"), 1);
    EXPECT_EQ(scaleOf("army"), scaleOf("food"));
    EXPECT_LT(OnScreen(*Item("techs")).right(), OnScreen(*Item("killWorker")).left());
    EXPECT_LT(OnScreen(*Item("addWorker")).right(), OnScreen(*Item("endTurn")).left());
}

TEST_F(Hud, WhatATurnBringsNeverReadsAsPartOfTheStock)
{
    BeginGame();
    const auto resize = [&](QSize size) {
        _window->resize(size);
        // The window system may resize later than it is asked, and a layout measured before that
        // would belong to the old size.
        ASSERT_TRUE(QTest::qWaitFor([&] { return _window->size() == size; }));
        Run(0.1);
    };
    resize({1280, 730});
    EXPECT_TRUE(Item("ResourcePanelView_food/name")) << "the names of the first six have room";
    for (const auto& resource : GameContext::Current().ResourcesContext.Resources())
        resource->SetIsUnlocked(true);
    for (const QSize size : {QSize(1280, 720), QSize(1280, 800), QSize(1280, 656), QSize(1280, 500)}) {
        resize(size);
        const QString panel = "ResourcePanelView_decentralization/";
        const bool isBelow = OnScreen(*Item(panel + "trend")).top() >= OnScreen(*Item(panel + "amount")).center().y();
        // Two booleans that have to differ: the trend is either below the amount and bare, or
        // beside it and in brackets. Both at once or neither fails.
        EXPECT_NE(isBelow, Text(panel + "trend").startsWith('(')) << size.width() << " × " << size.height();
        const QQuickItem* name = Item(panel + "name");
        EXPECT_TRUE(!name || name->scale() > 0.8) << "smaller than its neighbours at " << size.height();
    }
}

TEST_F(Hud, HudPictures)
{
    BeginGame();
    GameContext& game = GameContext::Current();
    Look("first_turn");
    Click("endTurn");
    Run(1.2);
    Look("banner");
    Answer();

    GameEventController::Instance().AddEventToQueue("RandomCaravan");
    Answer();
    Notify("icon_fire", "menu_red", LM("ui_stats_workers_idle", 3));
    Notify("icon_fish", "menu_green", "ui_bottom_tech_short");
    QTest::mouseMove(_window, Centre("ResourcePanelView_food"));
    Look("icons");
    Click(QString("effects/icon%1").arg(game.EventIcons().Icons().size() - 1));
    ASSERT_TRUE(RunTo("closeEvent"));
    QTest::mouseMove(_window, Centre("answer0"));
    Look("caravan");

    const std::string shortText = LM("explored_libyans_text", 5), longText = LM("trial_royal_crisis_info_text");
    const DialogButton brief{.Text = "quest_button_help_text"};
    const DialogButton locked{.Text = "ui_bottom_cults_short", .IsLocked = [] { return true; }};
    const DialogButton colored{.Text = LM("ui_yes") + " <color=green>+5</color> <icon=spike/>"};
    const char* header = "random_omen_title";
    // The fields are given by position, from header and text to the buttons, so a change to the
    // order of the members in EventDialog would shift them.
    const std::pair<const char*, EventDialog> dialogs[]{
        {"top", {header, shortText, "background_hills", "top", "exploring"}},
        {"long", {header, longText, "varnuian_flee", "top", "", "", {brief}}},
        {"left", {header, longText, "king_narmer", "left", "", "", {brief, locked}}},
        {"tech", {header, shortText, "tech_tribe_learnt", "tech"}},
        {"raid", {header, shortText, "player_warriors", "raid", "background_desert", "enemy_libyan", {brief, colored}}},
        {"plain", {header, shortText, "", "no_fresc"}},
        {"crowded",
         {header, longText + "\n" + longText, "nile", "top", "", "", {brief, locked, colored, brief, locked, brief}}},
    };
    for (const auto& [name, dialog] : dialogs) {
        Show(dialog);
        Look(name);
    }
    EventDialogController::Instance().HideDialog();

    FullScreenController::Instance().Show(nullptr, "concept_joser", LM(header));
    Look("full_screen");
    Click("closeEvent");

    // As full as the screen gets.
    for (const auto& resource : game.ResourcesContext.Resources()) {
        resource->SetIsUnlocked(true);
        resource->SetCount(888.8f);
    }
    game.ResourcesContext["culture"].SetExtraTip(LM("ui_bottom_tech_short"));
    for (int i = 0; i < 9; ++i)
        Notify("icon_hut", "menu_gray", "ui_bottom_cults_short");
    Look("full");
    // With no dialog open, Escape asks whether to leave, which is the last picture.
    PressEscape();
    Look("leave");
}
