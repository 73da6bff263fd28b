/*
 * Sends the separatists against the player, either for the capital or for plunder. Both events
 * hand the march to UpperVarnuAttack through MarchOn and supply the outcome, the price of losing,
 * the reason and the threat. A raid picks its target in CanWeStart and marches on it in Begin, so
 * the two must run in that order.
 */
#include "events/story/civil_war/civil_war_trial.h"
#include "events/story/upper_varnu_attack.h"
#include "societies/society_context.h"
#include "world/task_names.h"

namespace Events {

/// The separatists come for the capital.
class CivilWarFinalBattle : public UpperVarnuAttack {
public:
    void Begin() override
    {
        // The task and the threat name the same price, as both ask PriceOfDefeat.
        MarchOn(Consts::Cells::Capital, {.Turns = DialogDuration,
                                         .Outcome = AiAbilities::CivilWarAnnexationAiVsPlayer,
                                         .IfLost = CivilWarTrial::PriceOfDefeat()});
    }

private:
    std::string_view AttackReason() const override { return Consts::SocietyAttackType::CivilWarAnnexation; }
    std::string Threat(const SocietyContext&) const override
    {
        return LM("trial_civil_war_final_battle_threat", CivilWarTrial::PriceOfDefeat());
    }

    BOOST_DESCRIBE_CLASS(CivilWarFinalBattle, (UpperVarnuAttack), (), (), ())
};

/// The separatists plunder a region of the north.
class CivilWarAiRaid : public UpperVarnuAttack {
public:
    bool CanWeStart() override
    {
        constexpr std::string_view CellsToAttack[] = {"ED01", "ED02", "ED03", "ED04"};
        std::vector<CellContext*> cells = GC().GetCells(CellsToAttack);
        // Leaves out regions already plundered or under attack and those of the attacker itself.
        // If there is no attacker, the last test drops the cells without a society instead.
        std::erase_if(cells, [attacker = SocietyContext::UpperVarnu()](const CellContext* cell) {
            return cell->HasTask("task_despoile_name") || cell->HasTask(TaskNames::UnderAttack)
                   || SocietyContext::Of(*cell) == attacker;
        });
        TargetCellId = cells.empty() ? "" : RandomElement(cells)->ID();
        return true;
    }

    void Begin() override
    {
        const SocietyContext* attacker = SocietyContext::UpperVarnu();
        // The war may have moved on since the target was picked: with no attacker left, the final
        // battle under way or the trial over, nobody marches.
        if (!attacker || GC().GetEvent<CivilWarFinalBattle>()->IsRun() || GC().GetEvent<CivilWarTrial>()->IsEnd())
            return;
        MarchOn(TargetCellId, {.Turns = DialogDuration,
                               .Outcome = AiAbilities::CivilWarRaidPlayer,
                               .IfLost = GetRaidLosts(),
                               .Description = RaidDescription(*attacker)});
    }

private:
    static std::string GetRaidLosts()
    {
        return LM("task_cell_under_society_attack_raid_text", AiAbilities::GetCivilWarRaidLosses());
    }

    std::string_view AttackReason() const override { return Consts::SocietyAttackType::CivilWarRaid; }
    std::string Threat(const SocietyContext& raider) const override { return RaidThreat(raider, GetRaidLosts()); }

    BOOST_DESCRIBE_CLASS(CivilWarAiRaid, (UpperVarnuAttack), (), (), ())
};

}

template const ClassInfo& ClassOf<Events::CivilWarAiRaid>();
template const ClassInfo& ClassOf<Events::CivilWarFinalBattle>();
