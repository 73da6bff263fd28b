/*
 * Opens the cheat panel with keys and with a long touch, walks through its pages and presses its
 * switches. The helpers of the fixture send input to the window and then let it run on for a
 * moment, so that a test can look at the result in its next line. Both tests begin a game before
 * they ask for the panel.
 */
#include "ui/window.h"

#include "core/rules/global.h"
#include "view/map/terrain/terrain_item.h"

namespace {

class DevelopersPanel : public Window {
protected:
    static GameContext& Game() { return GameContext::Current(); }

    void Choose(Qt::Key digit, Qt::KeyboardModifiers held = Qt::ControlModifier | Qt::AltModifier)
    {
        QTest::keyClick(_window, digit, held);
        Run(0.1);
    }
    void Touch(double seconds)
    {
        // How long the finger stays down decides the outcome: 2.8 seconds open nothing, 3.1
        // seconds do.
        const QPoint place = Centre("cheatTouchArea");
        QTest::touchEvent(_window, Finger()).press(0, place);
        Run(seconds);
        QTest::touchEvent(_window, Finger()).release(0, place);
        Run(0.1);
    }
    void Press(const QString& name)
    {
        // A failed ASSERT leaves only this helper, so the test itself goes on with its next line.
        ASSERT_TRUE(CanPress("cheat_" + name)) << name.toStdString();
        Click("cheat_" + name);
        Run(0.1);
    }
    QString Words(const QString& name) const { return Item("cheat_" + name)->property("words").toString(); }
};

}

TEST_F(DevelopersPanel, OpensByKeysAndByALongPressPictures)
{
    BeginGame();
    Choose(Qt::Key_0, Qt::ControlModifier);
    Touch(2.8);
    EXPECT_FALSE(Item("cheat_explore_all_tooltip"));
    Choose(Qt::Key_0);
    EXPECT_TRUE(Item("cheat_explore_all_tooltip"));
    Choose(Qt::Key_2);
    EXPECT_TRUE(Item("SocietyFavor") && !Item("cheat_explore_all_tooltip"));
    Click("SocietyFavor");
    Run(1);
    Picture("cheats_societies");
    Choose(Qt::Key_2);
    EXPECT_FALSE(Item("SocietyFavor"));

    Touch(3.1);
    for (const char* shown : {"cheat_explore_all_tooltip", "RandomCaravan", "SocietyFavor", "NewKingdomCheat"}) {
        EXPECT_TRUE(Item(shown)) << shown;
        // A short touch turns to the next page. The check comes first, so the fourth touch leaves
        // the last page and nothing of it may remain.
        Touch(0.1);
    }
    EXPECT_FALSE(Item("NewKingdomCheat"));

    Choose(Qt::Key_1);
    Picture("cheats_events");
    Item("loadedEvents")->setProperty("active", true);
    Run(0.1);
    EXPECT_TRUE(Text("loadedEvents/list").contains("\nCheats Run 1 "));
}

TEST_F(DevelopersPanel, SwitchesSayHowTheyStandAndDeedsReachTheGamePictures)
{
    BeginGame();
    Choose(Qt::Key_0);
    for (const QString name :
         {"disable_clouds", "disable_river", "disable_border_terrian", "disable_main_terrain", "instant_building",
          "disable_animations", "disable_joystick_mode", "enable_alternative_fog"}) {
        // Compared with its own former words, a switch may start on or off.
        const QString before = Words(name);
        Press(name);
        EXPECT_NE(Words(name), before);
        Picture("cheat_" + name);
    }
    const HiddenParts hidden = qobject_cast<TerrainItem*>(Item("terrain"))->view->Scene().Hidden;
    EXPECT_TRUE(hidden.River && hidden.Ground && hidden.Borders);

    // Both values are read together, before and after the deeds; a start at turn 1 has to end at
    // 11.
    const auto deeds = [&] { return std::pair(Item("cultActions")->childItems()[0]->objectName(), Game().Turn()); };
    const auto [deed, turn] = deeds();
    Press("change_cult");
    Press("time_forward");
    EXPECT_NE(deeds().first, deed);
    EXPECT_EQ(deeds().second, turn + 10);
}
