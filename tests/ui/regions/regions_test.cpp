/*
 * Plays the map of the whole land in one long test: a region is explored, an expedition sent out
 * and both regions improved, with pictures along the way. Orders are given by clicks through
 * Order, while Finish completes their tasks in code, so no turns have to be played. Rule puts a
 * region under the player's control, which here comes before any order given in it. Answer is
 * called after steps that may bring up dialogs, so that they don't cover the next click.
 */
#include "core/game_controller.h"
#include "core/rules/global.h"
#include "events/engine/globals.h"
#include "shell/common/qt_text.h"
#include "societies/society_context.h"
#include "tasks/framework/task_template.h"
#include "tasks/improvements/strategic/varnu_improvement_group.h"
#include "tasks/land/exploring/expeditions.h"
#include "ui/window.h"
#include "view/cells/cell_icons.h"
#include "view/map/camera/camera_scripts.h"
#include "view/map/map_geometry.h"

namespace {

class WholeLand : public Window {
protected:
    static GameContext& Game() { return GameContext::Current(); }

    void Look(const CellContext& cell, float fieldOfView)
    {
        // Icons can be clicked only where the camera shows them, so Order comes here first with a
        // narrow view of 35; the far picture uses 60.
        CameraScripts::Instance().SetPosition(MapGeometry::Flat(MapGeometry::Of(cell).PlaceOf(cell)));
        CameraScripts::Instance().SetCurrentZoom(fieldOfView);
        Run(1);
    }
    void See(const QString& name)
    {
        Run(0.5);
        CheckTexts();
        Picture("regions_" + name);
    }
    void Order(const CellContext& cell, const QString& icon, const QString& button)
    {
        Look(cell, 35);
        const QString place = ToQt(cell.ID()) + '/';
        Click(place + icon);
        Run(0.5);
        // The same button is clicked twice, with a picture of the state between the clicks. The
        // order is taken as given after the second.
        Click(place + button);
        See(button);
        Click(place + button);
        Run(0.5);
    }
    static void Finish(CellContext& cell)
    {
        const auto task = cell.ActiveEffectTask();
        ASSERT_TRUE(task);
        // Progress equal to the complexity makes the task complete, and AfterTurn settles it for
        // this cell alone without ending the turn. With no active task the assert leaves this
        // helper, and the caller goes on.
        task->SetProgress(task->Task().Complexity);
        cell.AfterTurn();
    }
    static CellContext& Rule(std::string_view cellId)
    {
        CellContext& cell = Game().GetCell(cellId);
        // Adds the society without looking whether it is there already, so each cell is meant to
        // be passed once.
        Game().SocietyFirstContacted().push_back(cell.SocietyId());
        cell.SocietyContext()->SetControlType(SocietyControlType::Controlled);
        cell.SetWorkersCount(1);
        return cell;
    }
};

}

TEST_F(WholeLand, IsExploredWorkedAndImprovedPictures)
{
    BeginGame();
    // Random events would put dialogs in the way of the clicks; the one wanted is started by name
    // further down.
    Global::GlobalsEvent().RandomEventsBlocked = Global::GlobalsEvent().is_hierakonpolis_united = true;
    for (const auto& resource : Game().ResourcesContext.Resources())
        resource->SetIsUnlocked(true);
    // Enough in store to pay for the orders that follow.
    for (const char* id : {"food", "production", "luxury"})
        Game().ResourcesContext[id].Add(500);
    Game().AddTurn(1);
    Game().SetPopulationLimit(10);
    Game().SetPopulation(5);
    Game().UIState().SetButtonLocked("map", false);
    CellContext& capital = Rule(Consts::Cells::Capital);
    Answer();
    Click("map");
    Answer();
    ASSERT_FALSE(Game().IsCurrentContextCityMap());
    See("opened");

    CellContext& delta = Game().GetCell("ED02");
    // The worker gives the region a task to work on, and Finish needs one to be active.
    delta.AddWorker();
    Finish(delta);
    Answer();
    ASSERT_TRUE(delta.IsExplored());
    Rule(delta.ID());
    Answer();

    Order(capital, ExploreStrategicResourceTaskTemplate::TaskName, "ability_expedition_name");
    ASSERT_TRUE(capital.HasTask(StrategicResourcesExpeditionTemplate::TaskName));
    See("on_the_way");
    Finish(capital);
    Answer();
    Game().RunEvent("RandomHelpOfGod", &capital);
    ASSERT_TRUE(RunTo("answer0"));
    See("outcome");
    Answer();

    for (const auto& [cell, work] : {std::pair(&delta, "cultivated_land"), {&capital, "settlements"}}) {
        TaskTemplate::CreateTaskFrom<VarnuImprovementGroup>(*cell);
        // Kept before the order, so that finishing the work can be checked as exactly one level
        // more.
        const int level = cell->GetStrategicImprovementsLevel();
        Order(*cell, "works", work);
        for (const auto& [other, press] : CellIcons(*cell).Area.ButtonsOf("works"))
            EXPECT_EQ(other.tooltip.contains(ToQt(LM("cell_ability_tooltip_ends_building"))),
                      other.canOrder && other.key != work);
        Finish(*cell);
        Answer();
        EXPECT_EQ(cell->GetStrategicImprovementsLevel(), level + 1);
    }
    See("near");
    for (const auto& cell : Game().Varnu->GetAllCells())
        cell->Explore();
    Look(capital, 60);
    Run(3);
    See("far");
}
