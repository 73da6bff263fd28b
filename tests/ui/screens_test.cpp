/*
 * Drives the learning and honouring screens of a running game through the window and checks
 * counters, description markup, locks and resource stocks after the presses. One test carries the
 * same game through both screens, so the culture and authority it sets decide what the later
 * presses can buy. Learning comes first, with a detour through the details dialog, and honouring
 * follows on the cults screen.
 */
#include "ui/window.h"

#include "core/game_context.h"
#include "core/settings/localization_manager.h"

TEST_F(Window, LearningAndHonouringPictures)
{
    BeginGame();
    GameContext& game = GameContext::Current();
    ResourceContext &culture = game.ResourcesContext["culture"], &authority = game.ResourcesContext["authority"];
    const auto tells = [&](const std::string& text) {
        return Item("description")->property("markup").toString().contains(QString::fromStdString(text));
    };
    const auto press = [&](const QString& name) {
        Click(name);
        Run(0.4);
    };
    // With techs locked its counter has to be missing, although 25 culture would pay for
    // something. The cults are open from here on, so only the techs lock changes between the two
    // checks.
    game.UIState().SetButtonLocked("techs", true);
    game.UIState().SetButtonLocked("cults", false);
    culture.SetCount(25);
    authority.SetCount(10);
    Run(0.1);
    EXPECT_FALSE(Item("techs/count"));
    game.UIState().SetButtonLocked("techs", false);
    Run(0.1);
    EXPECT_EQ(Text("techs/count"), "4"); // public works, cats, cosmetics, workshops
    EXPECT_EQ(Text("cults/count"), "3");

    press("techs");
    Picture("techs_opened");
    press("tech_permanent_settlements");
    EXPECT_TRUE(tells(LM("ui_tech_requirements", game.Techs["tech_public_works"]->Name())) && tells("<color=red> 30"));
    EXPECT_TRUE(Item("tech_permanent_settlements/lock"));
    Picture("techs_locked");
    // The requirement is not learned yet, so this press must spend nothing. The next purchase
    // needs the 25 culture whole.
    press("research");
    EXPECT_EQ(culture.Count(), 25);

    press("tech_workshops"); // costs all there is
    EXPECT_TRUE(tells(LM("ui_tech_explorable")) && !tells("<color=red>"));
    CheckTexts();
    Picture("techs_selected");
    // A plain click, because the sparks have to be seen before the 0.4 seconds that press lets
    // pass.
    Click("research");
    EXPECT_TRUE(Item("tech_workshops/sparks"));
    Run(0.4);
    Picture("techs_learned");
    EXPECT_TRUE(game.Techs["tech_workshops"]->Explored() && tells(LM("ui_tech_explored")));
    EXPECT_EQ(culture.Count(), 0);

    // A drag from a card scrolls the tree and selects nothing.
    const QPoint start = Centre("tech_primitive_army");
    // Four moves of 40 pixels with time between them make a drag of 160 to the left. The two
    // seconds after the release let the tree settle before contentX is read.
    QTest::touchEvent(_window, Finger()).press(0, start, _window);
    for (int step = 1; step <= 4; ++step) {
        QTest::touchEvent(_window, Finger()).move(0, start - QPoint(40 * step, 0), _window);
        Run(0.03);
    }
    QTest::touchEvent(_window, Finger()).release(0, start - QPoint(160, 0), _window);
    Run(2);
    EXPECT_GT(Item("techTree")->property("contentX").toReal(), 0);
    EXPECT_TRUE(tells(LM("ui_tech_explored")));
    for (int column = 4; column <= 20; column += 4) {
        Item("techTree")->setProperty("contentX", column * 316);
        Run(0.03);
        CheckTexts();
        Picture(QString("techs_from_%1").arg(column));
    }

    // The details come in a dialog, and then the screen is back as it was.
    press("redCross");
    Answer();
    press("techs");
    press("techDetails");
    EXPECT_FALSE(Item("techScreen"));
    // The condition does work of its own: each try lets a second pass and closes a dialog that can
    // be closed, until the tech screen is there again.
    ASSERT_TRUE(RunUntil([&] {
        Run(1);
        if (Item("closeEvent"))
            press("closeEvent");
        return Item("techScreen");
    }));
    EXPECT_TRUE(Item("tech_future_cults"));
    press("redCross");

    press("cults");
    Picture("cults_opened");
    press("honor");
    EXPECT_EQ(authority.Count(), 10);
    press("bastet");
    EXPECT_TRUE(Item("bastet/lock") && tells(game.Techs["tech_domestication_of_cats"]->Name()));
    Picture("cults_locked");
    authority.SetCount(40);
    press("horus");
    Picture("cults_selected");
    // The three tries to honour horus may take 8 authority in all, from 40 down to 32. The first
    // is a plain click so that the second follows it without a pause.
    Click("honor");
    press("honor"); // before the blessing has begun
    press("honor");
    EXPECT_EQ(authority.Count(), 32);
    EXPECT_TRUE(tells(LM("ui_cult_blessing_active")));
    CheckTexts();
    Picture("cults_honoured");
    press("seth");
    press("honor");
    EXPECT_FALSE(game.Cults["seth"]->Available() || Item("seth/lock")); // once a turn, but not unknown
    EXPECT_TRUE(tells(LM("ui_cult_honoured_this_turn")));
    Picture("cults_honoured_twice");
}
