/*
 * Decides who attacks the player and where, and checks at the moment of setting out whether the
 * attack still makes sense. CanWeStart settles the attacker and the cell, either from the order of
 * a running war or by a draw among the peoples that may attack. Begin then drops the attack or
 * leaves it to Attack in the derived class, which hands turns, outcome and texts to SetOut. Raid
 * and annexation differ in the target they look for and in what a defeat costs; the last type only
 * holds fields.
 */
#include "combat/wars/war_event.h"
#include "core/base/log.h"
#include "events/engine/event.h"
#include "events/societies/wars/society_attack.h"
#include "events/story/early_trials/culture_union.h"
#include "societies/conquest/annexation.h"
#include "societies/society_controller.h"

namespace Events {

/// Base of the attacks that a war orders, or that a hostile neighbour decides on by itself.
class NeighbourAttack : public SocietyIncursion {
public:
    bool CanWeStart() final
    {
        constexpr int TurnsOfGrace = 10;
        if (IsOrderOfAWarGoneBy())
            return true; // in order to end
        // With first contact on turn 20, nothing comes before turn 30. This stands before the
        // war's order is taken, so an order that arrives too early stays with the war.
        if (SocietyController::Instance().SocietiesDeniedSimpleAttacks()
            || GC().Turn() < GC().SocietyFirstContactedTurn() + TurnsOfGrace)
            return false;
        // In a war an attack needs an order, even if an attacker and a cell are already set; the
        // order replaces both.
        if (IsWar() && !TakeOrderOfTheWar())
            return false;
        // Keeps a choice already made, be it the war's order or ids set from outside.
        // SocietyIncursion::End empties both ids, so the choice of a finished attack does not
        // count here.
        if (TargetCell() && Attacker())
            return true;
        // ChooseAttacker must come first, as it sets the id by which Attacker finds the society. A
        // people from beyond the city map must also wait until MenesProjects has ended.
        return ChooseAttacker() && (Attacker()->IsOnCityMap() || GC().WasEventEnded("MenesProjects"));
    }

    void Begin() final
    {
        // With no turns left IsEnded is true, so an event that sends nobody out is over at once.
        // SetOut puts the length of the march in its place.
        Duration = 0;
        // The order matters: IsCalledOff logs a warning, which is not wanted for an order that has
        // merely outlived its war.
        if (!IsOrderOfAWarGoneBy() && !IsCalledOff(AttackReason()))
            Attack();
    }

protected:
    static constexpr int DialogDuration = 5;

    /// Null when nothing tempts them.
    virtual const CellContext* FindTarget(const SocietyContext& society) const = 0;
    virtual void Attack() = 0;

    static bool IsWar() { return GameEventController::Instance().IsEventActive("WarEvent"); }

private:
    /// The story may hold a war's attack back until there is peace.
    bool IsOrderOfAWarGoneBy() const { return IsFurtherRun() && !IsWar(); }

    bool TakeOrderOfTheWar()
    {
        std::string& enemyId = GC().GetEvent<WarEvent>()->SocietyIdToAttack;
        // Without a current cell the order is left in place for a later check.
        if (enemyId.empty() || !CurrentCell())
            return false;
        TargetCellId = CurrentCellId();
        // Emptying the war's own field makes sure that an order is carried out once. Raid and
        // annexation both draw on it, so whichever asks first takes it.
        AttackingSocietyId = std::exchange(enemyId, {});
        return true;
    }

    bool MayAttack(const SocietyContext& society) const
    {
        // Neighbours on the city map count as known one by one, after contact; those beyond it all
        // become known together.
        const bool isKnown = society.IsOnCityMap() ? IsOneOf(society.SocietyId(), GC().SocietyFirstContacted())
                                                   : Global::GlobalsEvent().is_hierakonpolis_united;
        // A people far too weak does not dare: against 300 warriors of the player it needs at
        // least 30.
        return isKnown && !society.PlayerSociety() && society.IsIndependent() && society.HasExploredCells()
               && !society.NonColonized() && society.Army() >= 0.1f * Resource("army").Count()
               && !society.PlayerRelationship().IsFriendly();
    }

    /// That people has its own quarrel with the player.
    std::string RivalOfTheFirstTrial() const
    {
        const SocietyContext* rival = CultureUnion::Rival();
        return rival ? rival->SocietyId() : "";
    }

    bool ChooseAttacker()
    {
        const std::string rivalId = RivalOfTheFirstTrial();
        // Each entry joins a people to its own target, so the draw cannot pair an attacker with a
        // cell meant for another. As a people adds at most one entry, all that have a target are
        // equally likely.
        std::vector<std::pair<std::string, std::string>> plans;
        GC().Societies().ForEach([&](const SocietyContext& society) {
            if (society.SocietyId() == rivalId || !MayAttack(society))
                return;
            if (const CellContext* cell = FindTarget(society))
                plans.emplace_back(society.SocietyId(), cell->ID());
        });
        if (plans.empty())
            return false;
        std::tie(AttackingSocietyId, TargetCellId) = RandomElement(plans);
        return true;
    }

    BOOST_DESCRIBE_CLASS(NeighbourAttack, (SocietyIncursion), (), (), ())
};

/// A neighbour comes for the player's stores.
class SocietyRaidPlayer : public NeighbourAttack {
    static std::string Losses()
    {
        return LM("task_cell_under_society_attack_raid_text", AiAbilities::GetRaidResourcesLost());
    }

    std::string_view AttackReason() const override { return Consts::SocietyAttackType::Raid; }
    std::string Threat(const SocietyContext& raider) const override { return RaidThreat(raider, Losses()); }

    const CellContext* FindTarget(const SocietyContext& society) const override
    {
        // If the cell found already has that task, this people makes no plan at all; no second
        // cell is sought.
        const CellContext* cell = society.FindCellForAttack(true);
        return cell && !cell->HasTask("task_despoile_name") ? cell : nullptr;
    }

    void Attack() override
    {
        // In peace the far peoples think better of it every other time.
        if (!IsWar() && !Attacker()->IsOnCityMap() && Random::Instance().Rules.Value() > 0.5f)
            return;
        SetOut({.Turns = DialogDuration,
                .Outcome = AiAbilities::SocietyRaidPlayer,
                .IfLost = Losses(),
                .Description = RaidDescription(*Attacker())});
    }

    void OnNothingToShow() override
    {
        LogWarning("SocietyRaidPlayer. Show dialog: Cell " + TargetCellId + " or society " + AttackingSocietyId
                   + " missing.");
    }

    BOOST_DESCRIBE_CLASS(SocietyRaidPlayer, (NeighbourAttack), (), (), ())
};

/// A neighbour comes to take a cell for good.
class SocietyAnnexationPlayer : public NeighbourAttack {
    static std::string Losses() { return LM("task_cell_under_society_attack_annexation_text"); }

    std::string_view AttackReason() const override { return Consts::SocietyAttackType::Annexation; }

    std::string Threat(const SocietyContext& attacker) const override
    {
        // The loss of a whole society has a text of its own, so the line about the lost land is
        // added only in the other case.
        if (AnnexationSocietyTaskTemplate::CaptureWholeSociety(TargetCell(), false))
            return LM("task_cell_under_society_attack_dialog_annexation_society_description", attacker.CultOnlyName());
        return LM("task_cell_under_society_attack_dialog_annexation_land_description", attacker.CultOnlyName()) + '\n'
               + Losses();
    }

    const CellContext* FindTarget(const SocietyContext& society) const override
    {
        // The civil war needs the heart of the land for itself.
        const bool isCivilWar = GC().WasEventRun("CivilWarTrial") && !GC().WasEventEnded("CivilWarTrial");
        // The test returns true for cells that may be taken. During the civil war it bars each id
        // that begins with ED0, and ED10: ED05 is refused while ED11 stays open.
        return society.FindCellForAttack(
            true, [=](const std::string& id) { return !isCivilWar || !(id.starts_with("ED0") || id == "ED10"); });
    }

    void Attack() override
    {
        SetOut({.Turns = DialogDuration,
                .Outcome = AiAbilities::AnnexationAiVsPlayer,
                .IfLost = Losses()});
    }

    BOOST_DESCRIBE_CLASS(SocietyAnnexationPlayer, (NeighbourAttack), (), (), ())
};

/// Known by its id, which saved games may hold. Nothing starts it: battles are the CombatController's.
class Battle : public GameEvent {
    bool isEnd = false;
    std::string battleDescription;
    float playerStrength = 0, enemyStrength = 0;

    BOOST_DESCRIBE_CLASS(Battle, (GameEvent), (), (), (isEnd, battleDescription, playerStrength, enemyStrength))
};

}

template const ClassInfo& ClassOf<Events::NeighbourAttack>();
template const ClassInfo& ClassOf<Events::SocietyRaidPlayer>();
template const ClassInfo& ClassOf<Events::SocietyAnnexationPlayer>();
template const ClassInfo& ClassOf<Events::Battle>();
