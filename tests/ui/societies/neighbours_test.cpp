/*
 * Shows foreign peoples on both maps and checks that the figures on their cells have an animation,
 * and the expected one where the work is known. One test builds the state step by step: a first
 * contact, growth, dependence, workplaces given to the tribe by hand, and a raid on the capital.
 * The later steps need the tribe that the contact has brought.
 */
#include "core/game_controller.h"
#include "core/rules/global.h"
#include "events/engine/globals.h"
#include "societies/attacks/cell_under_society_attack.h"
#include "societies/society_controller.h"
#include "tasks/framework/task_template.h"
#include "tasks/improvements/buildings/improvement_kind.h"
#include "ui/window.h"
#include "view/workers/cell_figures.h"
#include "view/workers/worker_animation_controller.h"

namespace {

class NeighboursWindow : public Window {
protected:
    static GameContext& Game() { return GameContext::Current(); }

    void Show(const CellContext& cell, const QString& name)
    {
        MapDragController::Instance().LookToAsync(cell);
        Answer();
        // LookToAsync does not wait for the view to arrive, so the picture needs these seconds.
        Run(3);
        CheckTexts();
        Picture(name);
    }
};

}

TEST_F(NeighboursWindow, PeoplesOnBothMapsPictures)
{
    BeginGame();
    SocietyController& service = SocietyController::Instance();
    Game().RunEvent("SocietyFirstContact");
    ASSERT_TRUE(RunUntil([] { return EventDialogController::Instance().Shown(); }));
    Run(1);
    CheckTexts();
    Picture("neighbours_met");
    Answer();

    // The list of first contacts is read only after the event has run, since at(0) throws on an
    // empty list.
    SocietyContext& tribe = *Game().FindSociety(Game().SocietyFirstContacted().at(0));
    Game().AddTurn(1);
    // The societies alone take the 14 turns below, up to this limit of population, without ending
    // a turn of the game.
    tribe.Record()->PopulationLimit = 4;
    for (int turn = 0; turn < 14; ++turn)
        service.Turn();
    tribe.ExploreAllCells(false);
    Show(*tribe.GetSocietyOriginCell(), "neighbours_free");
    tribe.SetControlType(SocietyControlType::Dependent);
    Show(*tribe.GetSocietyOriginCell(), "neighbours_dependent");
    for (const CellContext* cell : tribe.GetSocietyCells())
        EXPECT_TRUE(WorkerAnimationController::GetSkeletonData(CellFigures::Npc(*cell)->Animation)) << cell->ID();
    // Each of the three buildings below takes one cell from the end of this list, so at least
    // three floodplain cells must be without a society.
    auto free = Game().City->CellsWhere(
        [](const CellContext& cell) { return cell.LandscapeId() == "h_floodplain" && !cell.HasSociety(); });
    // The first entry spells out std::pair so that the type of the list can be deduced for the
    // braced ones after it.
    for (const auto& [building, work] : {std::pair("houses", "work_man_idleness_libyan"),
                                         {"field_grain", "work_man_harvest_libyan"},
                                         {"field_flax", "work_man_harvester_cotton_libyan"}}) {
        CellContext& cell = *free.back();
        free.pop_back();
        cell.SetIsExplored(true);
        // The expected animation names both a work and a people, so the cell joins the tribe and
        // gets its building before its figure is read.
        service.AddCellToSociety(cell, tribe);
        service.CreateImprovement(cell, GetImprovement(building));
        cell.SetNpcAmount(1);
        EXPECT_EQ(CellFigures::Npc(cell)->Animation, work);
    }

    Game().UIState().SetButtonLocked("map", false);
    Global::GlobalsEvent().is_hierakonpolis_united = true;
    Global::GlobalsEvent().InefficiencyModifier = 1;
    for (const auto& cell : Game().Varnu->GetAllCells())
        cell->Explore();
    CellContext& capital = Game().GetCell(Consts::Cells::Capital);
    capital.SocietyContext()->SetControlType(SocietyControlType::Controlled);
    SocietyContext& enemy = *Game().GetCell("EV04").SocietyContext();
    enemy.PlayerRelationship().SetLevel(5);
    // The raid is placed on the capital directly instead of waiting for the enemy to start one.
    // The figure on the capital must then be a warrior.
    TaskTemplate::CreateTaskFrom(std::make_shared<CellUnderSocietyAttack>(
                                     enemy, capital, AiAbilities::SocietyRaidPlayer, "", "raid", "icon_fist"),
                                 capital);
    Show(capital, "neighbours_land");
    EXPECT_EQ(CellFigures::Npc(capital)->Animation, "work_man_warrior_asian");
}
