/*
 * Breaks the land in two and sets the rules that hold while it is divided. CivilWarVarnuDivision
 * makes the upper people independent, hands it the southern cells and cuts its goodwill, then runs
 * CivilWarEconomy at once and queues Begin2. Begin2 runs CivilWarVarnuWeaking, which calls off the
 * player's attacks and sets a global flag against war actions. CivilWarEconomy is the only one of
 * the three with an End that takes back its own changes.
 */
#include "events/engine/event.h"
#include "events/story/civil_war/separatists.h"
#include "societies/society_controller.h"

namespace Events {

/// While the war lasts, people ask for less and move closer together.
class CivilWarEconomy : public CountedEvent {
public:
    // Factors, not percentages: the dialog turns 0.5 into a saving of (1 - 0.5) * 100 = 50.
    static constexpr float EconomyArmyConsumption = 0.5f, EconomyBuildingConsumption = 0.5f;
    static constexpr int EconomyPopulationLimit = 3;

    void Begin() override
    {
        Duration = 14;
        GC().SetEconomyArmyConsumption(EconomyArmyConsumption); // until the peace, which restores it
        GC().ChangeBuildingsConsumptions(true, EconomyBuildingConsumption);
        // A shift and not a fixed value, so a limit changed by others meanwhile survives End,
        // which takes the same 3 off again.
        GC().SetPopulationLimit(GC().PopulationLimit() + EconomyPopulationLimit);
        UI().AddEffect({.Icon = "icon_djed",
                        .Background = "menu_green",
                        .Method = "ShowEconomyDialog",
                        .Tooltip = "trial_civil_war_economy_header"});
    }

    void ShowEconomyDialog()
    {
        UI().ShowDialog({.Header = "trial_civil_war_economy_header",
                         .Message = LM("trial_civil_war_economy_text", (1 - EconomyBuildingConsumption) * 100,
                                       (1 - EconomyArmyConsumption) * 100, Global::GetTurnsLeftString(Duration)),
                         .Fresco = "village_varnuian"});
    }

    bool IsEnded() override
    {
        // The two flags let the relief stop before its 14 turns are over, either with the trial or
        // because the war was averted.
        return Duration < 1 || GC().WasEventEnded("CivilWarTrial") || Global::GlobalsEvent().CivilWarSkipped;
    }

    void End() override
    {
        GC().ChangeBuildingsConsumptions(false, EconomyBuildingConsumption);
        GC().SetPopulationLimit(GC().PopulationLimit() - EconomyPopulationLimit);
        UI().DeleteEffect();
    }

    BOOST_DESCRIBE_CLASS(CivilWarEconomy, (CountedEvent), (ShowEconomyDialog), (), ())
};

/// A divided land wages no other war.
class CivilWarVarnuWeaking : public GameEvent {
public:
    void Begin() override
    {
        const bool wasAnyAttack = SocietyController::Instance().CancelAllPlayerAttacks();
        Global::GlobalsEvent().CivilWar_DisableWarActions = true;
        PlaySoundInQueue(EventSoundType::Negative, true);
        UI().ShowDialog({.Header = "trial_civil_war_varnu_weaking_title",
                         .Message = LM("trial_civil_war_varnu_weaking_text",
                                       wasAnyAttack ? LM("trial_civil_war_varnu_weaking_attack_canceled") : "", ""),
                         .Fresco = "unhappy-4"});
    }

    BOOST_DESCRIBE_CLASS(CivilWarVarnuWeaking, (GameEvent), (), (), ())
};

/// The south breaks away, and the provinces of the north remember their old gods.
class CivilWarVarnuDivision : public GameEvent {
public:
    static constexpr float RelationsDebuff = 80;

    void Begin() override
    {
        // Rise sets the goodwill anew even for a people that exists, so it is called only when
        // there is none. If it founds nobody, the division is left out but the rest still runs.
        SocietyContext* known = SocietyContext::UpperVarnu();
        if (SocietyContext* upperVarnu = known ? known : Separatists::Rise())
            Divide(*upperVarnu);
        UI().MoveCameraTo(GC().GetCell(South[0]));
        const auto enemies = SocietyController::FindSocieties(
            [](const SocietyContext& society) { return society.CultId() == SocietyContext::UpperVarnuCult; });
        if (!enemies.empty())
            enemies.front()->PlayerRelationship().AddLevel(-RelationsDebuff);
        GC().RunEvent<CivilWarEconomy>();
        UI().ExecuteInQueue("Begin2");
    }

    void Begin2() { GC().RunEvent<CivilWarVarnuWeaking>(); }

private:
    // Societies in the northern cells go back to their origin cult, and the southern cells go to
    // the upper people. The first southern cell is also where Begin points the camera.
    static constexpr std::string_view North[] = {"ED01", "ED02", "ED04"};
    static constexpr std::string_view South[] = {"ED05", "ED06", "ED07", "ED08", "ED09", "ED10"};

    void Divide(SocietyContext& upperVarnu)
    {
        upperVarnu.ReturnToOriginCult(); // or they would march in twice their numbers
        upperVarnu.SetControlType(SocietyControlType::Independent);
        for (const CellContext* cell : GC().GetCells(North))
            if (SocietyContext* society = SocietyContext::Of(*cell); society && !society->OriginCultId().empty())
                society->ReturnToOriginCult();
        for (CellContext* cell : GC().GetCells(South)) {
            // A cell that is already theirs is not added twice, but its worker goes in either
            // case.
            if (cell->SocietyId() != upperVarnu.SocietyId())
                SocietyController::Instance().AddCellToSociety(*cell, upperVarnu);
            cell->RemoveWorker();
        }
    }

    BOOST_DESCRIBE_CLASS(CivilWarVarnuDivision, (GameEvent), (Begin2), (), ())
};

}

template const ClassInfo& ClassOf<Events::CivilWarEconomy>();
template const ClassInfo& ClassOf<Events::CivilWarVarnuDivision>();
template const ClassInfo& ClassOf<Events::CivilWarVarnuWeaking>();
