/*
 * Takes the building of wonders through the real window. One test leads a tomb from the event that
 * offers it, through the choice of a plan and the work, to its unveiling and then to an unfinished
 * state; the other completes the default wonders at once. Both start with BeginAsBuilders, change
 * the current GameContext directly where play would take long, and then judge by buttons, texts
 * and the sprites in the terrain's scene.
 */
#include "ui/window.h"

#include "core/map_view.h"
#include "events/campaign/wonders/wonder_quest.h"
#include "tasks/improvements/wonders/wonder_completion.h"
#include "view/map/camera/camera_scripts.h"
#include "view/map/map_geometry.h"
#include "view/map/terrain/terrain_item.h"

namespace {

class WondersOnScreen : public Window {
protected:
    static GameContext& Game() { return GameContext::Current(); }

    // The terrain item has to be on screen, as its view is read without a check. One sprite with
    // this picture is enough, and several count the same.
    bool Shows(const QString& picture) const
    {
        const auto& sprites = qobject_cast<TerrainItem*>(Item("terrain"))->view->Scene().Sprites;
        return std::ranges::count(sprites, picture, &Sprite::Picture);
    }
    void Look(const CellContext& cell, float zoom, const QString& picture)
    {
        CameraScripts::Instance().SetPosition(MapGeometry::Flat(MapGeometry::Of(cell).PlaceOf(cell)));
        CameraScripts::Instance().SetCurrentZoom(zoom);
        Picture(picture);
    }
    void BeginAsBuilders()
    {
        BeginGame();
        Answer();
        for (const auto* id : {"food", "production", "luxury", "authority"})
            Game().ResourcesContext[id].SetCount(900);
        // With these requirements cleared, a new game can choose the plans without any research.
        GetIn(Game().WonderForms, "step_pyramid").RequiredTechnologyId.clear();
        GetIn(Game().WonderForms, "right_pyramid").RequiredTechnologyId.clear();
    }
    /// The first click tells what the order does, the second gives it.
    void Order(const QString& ability)
    {
        Run(0.5);
        if (!Item(ability))
            Click("MS04/task_create_wonder");
        Run(0.5);
        Click(ability);
        Run(0.5);
        Picture(ability);
        // The second click is left out when the first has already opened the builder or the button
        // has gone.
        if (Item(ability) && !Item("wonderBuilder"))
            Click(ability);
        Run(0.5);
    }
    static void Reveal(CellContext& cell)
    {
        MapViewController::Instance().RemoveFogForCell(cell);
        cell.SetIsVisible(true);
        cell.SetIsExplored(true);
    }
};

}

TEST_F(WondersOnScreen, ATombFromItsSiteToItsUnveilingPictures)
{
    BeginAsBuilders();
    CellContext& cell = Game().GetCell("MS04");
    Reveal(cell);
    Game().RunEvent("SecondDynastyPyramids");
    ASSERT_TRUE(RunTo("answer0"));
    Picture("wonder_quest");
    Answer();
    ASSERT_TRUE(cell.AddWorker());
    Order("ability_wonder_customize");
    ASSERT_TRUE(CanPress("wonderBuilder/step_pyramid"));
    EXPECT_FALSE(CanPress("wonderBuilder/colossal"));
    Click("wonderBuilder/step_pyramid");
    Run(0.2);
    EXPECT_TRUE(Text("wonderBuilder/cost").contains("220"));
    CheckTexts();
    Picture("wonder_builder");
    Click("wonderBuilder/begin");
    Run(1);

    Order("ability_build_wonder_pyramids");
    const auto work = cell.GetTask(TaskNames::WonderProgress);
    ASSERT_TRUE(work);
    // Prices are signed: the cost of 220 shown in the builder is -220 in the task.
    EXPECT_EQ(work->Prices["production"], -220);
    // Shortened so that the two turns ended below are enough to finish the work.
    work->Complexity = 2;
    Answer();
    Click("endTurn");
    Answer();
    Look(cell, 30, "wonder_work");
    Click("endTurn");
    // The condition also acts: it presses an answer or close button that turns up while the
    // unveiling is awaited.
    ASSERT_TRUE(RunUntil([&] {
        for (const char* button : {"answer0", "closeEvent"})
            if (CanPress(button))
                Click(button);
        return Shows("wonder_step_pyramid");
    }));
    Picture("wonder_unveiled");
    ASSERT_TRUE(RunTo("fullScreen"));
    Run(1);
    Picture("wonder_concept");
    Answer();

    // The cell is asked again, because work was fetched before the unveiling and need not be the
    // current task.
    cell.GetTask(TaskNames::WonderProgress)->Progress = 3;
    Game().RunEvent("RandomPharaohDeath");
    Answer();
    EXPECT_TRUE(Shows("wonder_step_pyramid_unfinished"));
    Look(cell, 30, "wonder_unfinished");
}

TEST_F(WondersOnScreen, AllOfThemStandPictures)
{
    BeginAsBuilders();
    Global::Switches().SilentBuildingMode = true;
    for (const auto& [id, plan] : Game().DefaultWonders) {
        // The cell is the first four letters of the id in capitals, so an id that begins with
        // "ms04" leads to "MS04".
        CellContext& cell =
            Game().GetCell(QString::fromStdString(plan->InfrastructureId).left(4).toUpper().toStdString());
        Reveal(cell);
        if (!IsOneOf(id, {"white_wall", "main_temple"}))
            Events::CellSource::Resolve(cell, CompleteWonderEffect(plan));
        else
            Game().City->FindMapObject(id)->ShowImmediately();
    }
    Answer();
    Game().SwitchToCity();
    Run(1);
    // Covers both ways of the loop: white_wall was shown as a map object, the other two came from
    // the effect.
    EXPECT_TRUE(Shows("white_wall") && Shows("great_enclosure") && Shows("wonder_right_pyramid"));
    if (!qEnvironmentVariableIsSet("VARNU_PICTURES"))
        return;
    for (const auto* id : {"MS02", "MS04", "MS07", "MH03"})
        Look(Game().GetCell(id), 30, QString("wonders_") + id);
    Look(Game().GetCell("MS04"), 60, "wonders_city");
    Game().SwitchToVarnu();
    Run(1);
    Look(Game().GetCell("ED03"), 30, "wonders_capital");
    Look(Game().GetCell("ED03"), 60, "wonders_land");
}
