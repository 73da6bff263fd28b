#pragma once

#include "combat/combat_controller.h"
#include "events/engine/globals.h"
#include "game_driver.h"
#include "societies/diplomacy/society_effects.h"
#include "societies/diplomacy/society_menu.h"
#include "societies/society_controller.h"

#include <gtest/gtest.h>

/// A game with one tribe beside the city and one nome on the land map, and a worker with each. In the mode of the
/// mummies a tribe neither grows nor spreads.
class Dealings : public GameDriver {
public:
    static constexpr auto TribeCell = "MH15", NomeCell = "EV04"; // the nome lies at threat level 2

    explicit Dealings(const GameStart& start = {.Choices = {"start_spirits_evil", "mode_mummy"}}) : GameDriver(start)
    {
        AnswerAll();
        ClearLand();
        SetTurn(10);
        Global::GlobalsEvent().is_hierakonpolis_united = true;
        Global::GlobalsEvent().InefficiencyModifier = 1;
        for (const auto& resource : Game().ResourcesContext.Resources())
            resource->SetIsUnlocked(true);
        Game().SetPopulationLimit(30);
        Game().SetPopulation(10);
        FillStores();

        SetYields(Village(), {{"food", 4}, {"production", 2}});
        Found(TribeCell, "hare");
        Found(NomeCell, "lion");
        Tribe().SetPopulation(5);
        Tribe().Record()->ImprovementProgress = 0;
        Settle();
    }

    CellContext& Village() { return Cell(TribeCell); }
    CellContext& Region() { return Cell(NomeCell); }
    SocietyContext& Tribe() { return *Game().FindSociety(_ids[TribeCell]); }
    SocietyContext& Nome() { return *Game().FindSociety(_ids[NomeCell]); }

    /// A people that the player knows, of middling goodwill.
    SocietyContext& Found(const std::string& cellId, std::string_view cultId)
    {
        CellContext& cell = Cell(cellId);
        SocietyContext& society =
            *SocietyController::Instance().CreateSociety("libyan", cellId, !cell.CityCell(), cultId);
        Game().SocietyFirstContacted().push_back(_ids[cellId] = society.SocietyId());
        society.PlayerRelationship().SetLevelSilent(50);
        if (!cell.CityCell())
            cell.SetPopulation(40'000);
        cell.Explore();
        society.UpdateCellResources(cell);
        cell.AddWorker();
        return society;
    }
    static void SetYields(CellContext& cell, const std::map<std::string, float>& yields)
    {
        for (const auto& resource : cell.CellResources().Values())
            resource->SetProductivity(yields.contains(resource->ResourceId()) ? yields.at(resource->ResourceId()) : 0);
    }
    void LearnChiefdoms()
    {
        FindIn(Game().Techs, "tech_chiefdoms")->SetExplored();
        Settle();
        AnswerAll();
    }

    bool Order(CellContext& cell, std::string_view ability) { return Press(cell, TaskNames::CreateSociety, ability); }
    static ActivatedAbility& Button(const CellContext& cell, std::string_view ability)
    {
        return **std::ranges::find(cell.GetTask(TaskNames::CreateSociety)->ActivatedAbilities, ability,
                                   &ActivatedAbility::Name);
    }
    /// What the cell adds to that resource in a turn, or takes.
    static float Income(const CellContext& cell, std::string_view resourceId)
    {
        float income = cell.Resource(resourceId).Source().Production();
        for (const auto& task : cell.AssignedTasks())
            if (const SourceContext* line = task->Sources().Find(resourceId))
                income += line->Production() - line->Consumption();
        return income;
    }
    /// Ends turns until a dialog is shown; the result is their number.
    int TurnsUntilDialog()
    {
        int turns = 0;
        for (; !Dialog() && turns < 200; ++turns) {
            FillStores();
            EndTurn();
        }
        return turns;
    }
    /// Fights the battle that is shown to its result page.
    void Fight()
    {
        Answer(LM("ui_combat_action_start_fight_text"));
        for (int i = 0; CombatController::Instance().IsFighting() && i < 1000; ++i)
            Settle();
    }

private:
    std::map<std::string, std::string> _ids; // of the societies, by their first cell
};

inline bool Says(std::string_view text, std::string_view words)
{
    return text.find(words) != text.npos;
}

inline float Goodwill(const SocietyContext& society)
{
    return society.PlayerRelationship().Level();
}

/// For scenes: the people of a region, who settle there if nobody has.
inline SocietyContext& PeopleOf(CellContext& region)
{
    if (!region.HasSociety())
        SocietyController::Instance().CreateSocietyAtVarnuMap(region.ID(), "lion");
    return *region.SocietyContext();
}
