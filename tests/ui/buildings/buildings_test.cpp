/*
 * Fills the building tree with invented buildings and follows one of them from the choice through
 * the work to its cancellation. Invent() registers a building in the game and returns its level,
 * which a test then changes to make it built, barred or available. The tree is opened through the
 * UI proxy of an event, and what it says about a building is read from the item's words. All
 * buildings must be invented before OpenTree(), so that the tree can show them.
 */
#include "ui/window.h"

#include "core/game_context.h"
#include "core/rules/global.h"
#include "events/engine/game_event.h"

namespace {

class BuildingTree : public Window {
protected:
    static GameContext& Game() { return GameContext::Current(); }

    /// The game has no such buildings; these borrow the words of others.
    static BuildingLevel& Invent(const std::string& id, int x, int y, const char* picture,
                                 std::vector<std::string> arrows = {})
    {
        const auto building = MakeRecord<Building>();
        building->ID = id;
        building->Name = Improvement::ToAbilityName(id);
        building->Description = "ui_build_title";
        building->ImageId = picture;
        building->X = x;
        building->Y = y;
        building->Arrows = std::move(arrows);
        // The building owns the level and the game keeps the building. The reference therefore
        // stays valid after the return, and changes made through it reach the tree.
        BuildingLevel& level = *building->Levels.emplace_back(std::make_shared<BuildingLevel>());
        level.ID = id;
        level.Cells = {Global::StartCell()};
        level.Animation = "work_man_idleness";
        level.BonusDescription = "ui_bottom_tech_short";
        // With both places taken, the price is 2 * 1.5 = 3 production a turn, and the work of 5
        // takes 5 / 2 = 2.5 turns, shown as 3. The checks on the building site rest on these
        // numbers.
        level.Capacity = 2;
        level.Price = 1.5f;
        level.Complexity = 5;
        Game().Buildings[id] = std::make_shared<BuildingContext>(building);
        return level;
    }
    void OpenTree()
    {
        UIProxy(Game().FindEvent("Cheats")).OpenBuildings();
        ASSERT_TRUE(RunTo("buildScreen"));
        Run(2);
    }
    void Select(const QString& id)
    {
        Click(id);
        Run(0.2);
    }
    // The key is translated first, so the check holds in whatever language the game runs.
    bool Tells(const QString& id, const std::string& key) const
    {
        return Item(id)->property("words").toString().contains(QString::fromStdString(LM(key)));
    }
};

}

TEST_F(BuildingTree, OneIsChosenBegunWorkedOnAndGivenUpPictures)
{
    BeginGame();
    Game().SetPopulation(3);
    EXPECT_FALSE(Item("buildingSite"));
    Invent("houses", 1, 2, "blossom").Builded = true;
    // The only building that can be begun, which is why the count below is 1. The houses stand
    // already, and the others lack a building, a technology or a cell.
    Invent("workshop", 3, 2, "building_old", {"from_left"});
    Invent("barraks", 3, 1, "barracks", {"from_down"}).RequiredBuildings = {"workshop"};
    Invent("temple", 3, 3, "building_temple", {"from_top"}).RequiredTechs = {"tech_chiefdoms"};
    Invent("palace", 4, 2, "dynasty_great", {"from_left"}).Cells = {"MS09", "MS07"};
    Invent("cemetery", 7, 2, "dynasty_builders").Cells = {"ED01"};

    OpenTree();
    // This offset belongs to the columns given above, so moving a building to another column can
    // change it.
    EXPECT_EQ(Item("wall")->property("contentX"), 326);
    EXPECT_EQ(Text("build/count"), "1");
    // Nothing is selected yet, so neither button has a target.
    EXPECT_FALSE(CanPress("build") || CanPress("lookTo"));
    EXPECT_TRUE(Tells("houses", "ui_build_builded_all"));
    EXPECT_TRUE(Tells("barraks", Improvement::ToAbilityName("workshop")));
    EXPECT_TRUE(Tells("temple", FindIn(Game().Techs, "tech_chiefdoms")->Name()));
    EXPECT_TRUE(Tells("palace", FindIn(Game().Directions, Game().GetCell("MS09").Direction())->ExploreMessage()));
    // A building that is out of reach can still be looked up on the map.
    Select("palace");
    EXPECT_TRUE(!CanPress("build") && CanPress("lookTo"));
    CheckTexts();
    Picture("building_tree");
    Select("workshop");
    Click("build");
    Answer();
    ASSERT_TRUE(!Item("buildScreen") && Item("buildingSite"));

    // One worker is carried at a time, and two fill the site.
    for (int i = 0; i < 2; ++i) {
        Drag("idleWorkers", Centre("buildingSite"));
        Run(0.5);
    }
    EXPECT_EQ(Game().CurrentBuilding()->WorkersCount(), 2);
    EXPECT_TRUE(Item("buildingSite/turnsLeft")->property("markup").toString().endsWith(" 3"));
    EXPECT_TRUE(Item("buildingSite/production")->property("markup").toString().contains(">-3<"));
    QTest::mouseMove(_window, Centre("buildingSite") + QPoint(5, 5));
    Picture("building_site");
    // Dragging from the site back to the idle people takes off one worker, not both.
    Drag("buildingSite", Centre("idleWorkers"));
    Run(0.5);
    EXPECT_EQ(Game().CurrentBuilding()->WorkersCount(), 1);

    OpenTree();
    EXPECT_TRUE(Tells("temple", "ui_build_another_building_on_progress"));
    Select("workshop");
    // For the building in progress the same button gives the work up. The tree stays open this
    // time, unlike after the start.
    Click("build");
    Run(0.2);
    EXPECT_TRUE(Item("buildScreen") && !Game().CurrentBuilding() && !Item("buildingSite"));
    Click("lookTo");
    Run(0.2);
    EXPECT_FALSE(Item("buildScreen"));
}
