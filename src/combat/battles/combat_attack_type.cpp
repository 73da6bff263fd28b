/*
 * Turns the reason for an attack into an object that words the battle and lists the choices after
 * it. GetCombatAttackType finds the reason in a table of factory functions and builds the matching
 * class. GetActionsForBattleResult then calls the virtual Victory or Defeat, and each returns a
 * description with its actions; an outcome with an empty list gives the player no choice. The
 * objects hold references to the cell and the society, so they must not outlive them.
 */
#include "combat/battles/combat_attack_type.h"

#include "combat/combat_controller.h"
#include "combat/story_of_battles.h"
#include "core/base/consts.h"
#include "core/settings/localization_manager.h"
#include "societies/attacks/ai_abilities.h"
#include "societies/conquest/annexation.h"
#include "societies/conquest/raid.h"
#include "societies/society_context.h"

using enum AfterBattleAction;

CombatAttackType::Outcome CombatAttackType::GetActionsForBattleResult(bool isVictory, float playerArmyCaptured) const
{
    // Victory takes no number, while Defeat gets a finished sentence, or an empty string when
    // nobody was captured. An override therefore has to read well with an empty argument too.
    if (isVictory)
        return Victory();
    return Defeat(playerArmyCaptured > 0 ? LM("ui_combat_complete_army_captured", playerArmyCaptured) : "");
}

CombatAttackType::Outcome CombatAttackType::Victory() const
{
    // Worded for a player who has beaten off an attack. Annexation and Raid come back to it when
    // the enemy was the attacker.
    return {LM("ui_ai_attacked_combat_complete_player_win"), {Exterminate, Release, Slave}};
}

CombatAttackType::Outcome CombatAttackType::Defeat(const std::string&) const
{
    // Drops the sentence on captives, yet keeps the choices; a kind that wants to mention them
    // must override this.
    return Defeated({});
}

CombatAttackType::Outcome CombatAttackType::Defeated(std::string description)
{
    // Both choices can be listed without a look at the captives, since Combat::IsOffered strikes
    // them out when there are none.
    return {std::move(description), {Descend, Proud}};
}

std::string CombatAttackType::Name() const
{
    return Society.CultOnlyName();
}

std::string CombatAttackType::FullName() const
{
    return Society.CultName();
}

namespace {

// Two questions pick the words here: who attacked, and whether one piece of land or all the land
// of the loser is at stake. Texts on a whole society mostly take FullName and those on land Name,
// so a translation key and its argument must be changed together.
class Annexation : public CombatAttackType {
public:
    using CombatAttackType::CombatAttackType;

    std::string GetCombatHeader() const override
    {
        if (PlayerAttacked)
            return LM(IsForAll() ? "ui_combat_battle_header_player_annexation_people"
                                 : "ui_combat_battle_header_player_annexation_land",
                      Name());
        return LM(IsForAll() ? "ui_combat_battle_header_ai_annexation_people"
                             : "ui_combat_battle_header_ai_annexation_land",
                  Name());
    }
    std::string GetCombatStartDescription() const override
    {
        if (!PlayerAttacked)
            return LM(IsForAll() ? "ai_annexation_society_description" : "ai_annexation_land_description", FullName());
        return IsForAll() ? LM("player_annexation_society_description", FullName())
                          : LM("player_annexation_land_description", Name());
    }
    Outcome Victory() const override
    {
        // A defence that was won gains no land, so the base words do.
        if (!PlayerAttacked)
            return CombatAttackType::Victory();
        const std::string words = IsForAll() ? LM("ui_combat_complete_player_annexation_society_victory", FullName())
                                             : LM("ui_combat_complete_player_annexation_land_victory", Name());
        // The assimilation bonus is told only after the player's own conquest, and Exterminate is
        // missing from the choices, unlike in the base.
        return {words + StoryOfBattles::AssimilationBonusText(), {Release, Slave}};
    }
    Outcome Defeat(const std::string& captured) const override
    {
        // Asked first, so the question of the whole society matters only when the enemy has
        // attacked.
        if (PlayerAttacked)
            return Defeated(LM("ui_combat_complete_player_lose", captured));
        // With all his land lost the player gets no actions: he cannot beg even if warriors were
        // captured, and the sentence on them is left out.
        if (IsForAll())
            return {LM("ui_combat_complete_ai_annexation_society_victory", FullName())};
        return Defeated(LM("ui_combat_complete_ai_annexation_land_victory", Name(), captured));
    }
    std::string GetLostsText() const override
    {
        // The attacker has none of his own land at stake, so there is no loss to tell.
        if (PlayerAttacked)
            return {};
        return LM(IsForAll() ? "task_cell_under_society_attack_raid_dialog_annexation_society_losts"
                             : "task_cell_under_society_attack_raid_dialog_annexation_land_losts");
    }

private:
    /// The loser loses all his land.
    bool IsForAll() const { return AnnexationSocietyTaskTemplate::CaptureWholeSociety(&AttackedCell, PlayerAttacked); }
};

/// It decides the trial, and the land stays the player's.
struct CivilWarAnnexation : Annexation {
    using Annexation::Annexation;

    std::string GetCombatStartDescription() const override
    {
        // The call is virtual and reaches the override below, so the opening words end with the
        // price of the civil war.
        return LM("trial_civil_war_final_battle_begin_description") + '\n' + GetLostsText();
    }
    // An empty action list ends the matter here: no begging, whatever was captured.
    Outcome Defeat(const std::string&) const override { return {LM("trial_civil_war_final_battle_lose")}; }
    std::string GetLostsText() const override { return StoryOfBattles::PriceOfTheCivilWar(); }
};

// Neither outcome lists actions, so this battle brings no slaves, no trophy and no begging. The
// text on losses is still the one from Annexation.
struct BattleWithAliens : Annexation {
    using Annexation::Annexation;

    std::string GetCombatHeader() const override { return LM("combat_aliens_battle_title"); }
    std::string GetCombatStartDescription() const override { return LM("combat_aliens_battle_description"); }
    Outcome Victory() const override { return {LM("combat_aliens_battle_player_win")}; }
    Outcome Defeat(const std::string&) const override { return {LM("combat_aliens_battle_player_lose")}; }
};

// The player's own raid speaks of Loot, the enemy's of Losses. A derived raid that overrides
// Losses alone changes the start, the defeat and the text on losses together.
class Raid : public CombatAttackType {
public:
    using CombatAttackType::CombatAttackType;

    std::string GetCombatHeader() const override
    {
        return LM(PlayerAttacked ? "ui_combat_battle_header_player_raid" : "ui_combat_battle_header_ai_raid", Name());
    }
    std::string GetCombatStartDescription() const override
    {
        return PlayerAttacked ? LM("player_raid_description", Loot()) : LM("ai_raid_description", Losses());
    }
    Outcome Victory() const override
    {
        if (!PlayerAttacked)
            return CombatAttackType::Victory();
        // The choices of a raider: Devastate and Leave stand where the base has Exterminate and
        // Release.
        return {LM("ui_combat_complete_player_raid_victory", Loot()), {Devastate, Leave, Slave}};
    }
    Outcome Defeat(const std::string& captured) const override
    {
        return Defeated(PlayerAttacked ? LM("ui_combat_complete_player_lose", captured)
                                       : LM("ui_combat_complete_ai_raid_victory", Name(), Losses(), captured));
    }
    std::string GetLostsText() const override { return LM("task_cell_under_society_attack_raid_losts", Losses()); }

private:
    std::string Loot() const { return RaidSocietyTaskTemplate::GetRaidResourceBonus(AttackedCell); }
    // Private and still open to overriding: derived raids replace it, while the calls stay in this
    // class.
    virtual std::string Losses() const { return AiAbilities::GetRaidResourcesLost(); }
};

struct CivilWarRaid : Raid {
    using Raid::Raid;

    Outcome Defeat(const std::string& captured) const override
    {
        // Names no losses, unlike the defeat in Raid. They still appear in the inherited start
        // description of an enemy raid and in the text on losses.
        return Defeated(LM("ui_combat_complete_ai_raid_weakening_victory", Name(), captured));
    }
    std::string Losses() const override { return AiAbilities::GetCivilWarRaidLosses(); }
};

// Everything but the list of losses is inherited from Raid.
struct RuinousRaid : Raid {
    using Raid::Raid;

    std::string Losses() const override { return AiAbilities::GetRuinousRaidResourcesLost(); }
};

// Each text of Raid that would name loot or losses is overridden here, so Losses is never asked;
// just the header is inherited.
struct NarmerWeakening : Raid {
    using Raid::Raid;

    std::string GetCombatStartDescription() const override { return LM("ai_raid_weakening_description"); }
    // Names the base outright to pass over Raid::Victory, so the words and choices are the same
    // whoever attacked.
    Outcome Victory() const override { return CombatAttackType::Victory(); }
    Outcome Defeat(const std::string& captured) const override
    {
        return Defeated(LM("ui_combat_complete_ai_raid_weakening_victory", Name(), captured));
    }
    std::string GetLostsText() const override { return {}; }
};

// Tells of the sea raid's debuff both before the fight and after a defeat, so the player sees the
// stake and the price in the same words.
struct SeaPeopleRaid : Raid {
    using Raid::Raid;

    std::string GetCombatStartDescription() const override
    {
        return LM("combat_seapeople_raid_description", StoryOfBattles::SeaRaidDebuffText());
    }
    // Cripple and Trophy are offered by this kind alone. Slave is listed too, and for this reason
    // Combat::Offer rolls the number of slaves.
    Outcome Victory() const override { return {LM("combat_seapeople_raid_player_win"), {Cripple, Trophy, Slave}}; }
    Outcome Defeat(const std::string&) const override
    {
        // The captives go unmentioned, but Defeated still lists begging for them.
        return Defeated(LM("combat_seapeople_raid_enemy_win", StoryOfBattles::SeaRaidDebuffText()));
    }
};

// The text on losses is left to the base and is therefore empty.
struct ChiefdomFormation : CombatAttackType {
    using CombatAttackType::CombatAttackType;

    std::string GetCombatHeader() const override
    {
        return LM("ui_combat_battle_header_player_chiefdomFormation", Name());
    }
    std::string GetCombatStartDescription() const override
    {
        return LM("player_chiefdomFormation_description", Name());
    }
    Outcome Victory() const override
    {
        return {LM("ui_combat_complete_player_chiefdomFormation_win", Name(), 1), {Release, Slave}};
    }
    Outcome Defeat(const std::string& captured) const override
    {
        return Defeated(LM("ui_combat_complete_player_chiefdomFormation_lose", captured));
    }
};

struct NarmerCounterAttack : CombatAttackType {
    using CombatAttackType::CombatAttackType;

    std::string GetCombatHeader() const override { return LM("narmer_counterattack_header"); }
    std::string GetCombatStartDescription() const override { return LM("narmer_counterattack_description"); }
    Outcome Victory() const override { return {LM("narmer_counterattack_player_win"), {Exterminate, Release, Slave}}; }
    Outcome Defeat(const std::string& captured) const override
    {
        // The sentence on captives is appended and not passed as an argument, so an empty one
        // leaves the text whole.
        return Defeated(LM("narmer_counterattack_player_lose") + captured);
    }
};

// Has no Victory of its own: a win gets the base words and the choices Exterminate, Release and
// Slave.
struct NarmerFinalBattle : CombatAttackType {
    using CombatAttackType::CombatAttackType;

    std::string GetCombatHeader() const override { return LM("ui_combat_battle_header_narmer_annexation"); }
    std::string GetCombatStartDescription() const override { return LM("narmer_finalbattle_description"); }
    Outcome Defeat(const std::string& captured) const override
    {
        return Defeated(LM("ui_combat_complete_narmer_finalbattle_lose") + captured);
    }
};

struct Subjugation : CombatAttackType {
    using CombatAttackType::CombatAttackType;

    std::string GetCombatHeader() const override { return LM("ui_combat_battle_header_player_subjugation", Name()); }
    std::string GetCombatStartDescription() const override { return LM("player_subjugation_description", FullName()); }
    Outcome Victory() const override
    {
        // The order of the list is the order of the buttons, because Combat::ResultPage adds them
        // as it finds them; Release comes first here.
        return {LM("ui_combat_complete_player_subjugation_victory", FullName())
                    + StoryOfBattles::AssimilationBonusText(),
                {Release, Exterminate, Slave}};
    }
    Outcome Defeat(const std::string& captured) const override
    {
        return Defeated(LM("ui_combat_complete_player_lose", captured));
    }
};

struct SuppressionOfTheUprising : CombatAttackType {
    using CombatAttackType::CombatAttackType;

    std::string GetCombatHeader() const override
    {
        return LM("ui_combat_battle_header_player_suppressionOfTheUprising");
    }
    std::string GetCombatStartDescription() const override
    {
        return LM("ui_combat_start_player_suppressionOfTheUprising");
    }
    // A win closes without any choice, whereas a defeat still lets the player beg for captives.
    Outcome Victory() const override { return {LM("ui_combat_complete_player_suppressionOfTheUprising_win")}; }
    Outcome Defeat(const std::string& captured) const override
    {
        return Defeated(LM("ui_combat_complete_player_suppressionOfTheUprising_lose", captured));
    }
};

struct Exile : CombatAttackType {
    using CombatAttackType::CombatAttackType;
    // The start, the defeat and the text on losses all use this one number, taken from
    // CombatController, so the words cannot drift apart from its constant.
    static constexpr int DrivenOut = CombatController::ExileWorkerLosts;

    std::string GetCombatHeader() const override { return LM("ui_combat_battle_header_ai_exile", Name()); }
    std::string GetCombatStartDescription() const override { return LM("ai_exile_description", Name(), DrivenOut); }
    Outcome Victory() const override { return {LM("ui_combat_complete_ai_exile_win"), {Exterminate, Release, Slave}}; }
    Outcome Defeat(const std::string&) const override
    {
        return Defeated(LM("ui_combat_complete_ai_exile_lose", DrivenOut));
    }
    std::string GetLostsText() const override { return LM("ui_combat_battle_retreat_exile", DrivenOut); }
};

// Gives the kinds one common function signature, so that pointers to them fit in one table. A kind
// must inherit the three-argument constructor with a using line, or its instance here does not
// compile.
template <class Kind>
std::unique_ptr<CombatAttackType> MakeKind(CellContext& cell, const SocietyContext& society, bool playerAttacked)
{
    return std::make_unique<Kind>(cell, society, playerAttacked);
}

using Reason = Consts::SocietyAttackType;

// A new kind needs its class and a line here; without the line its reason falls through to the
// base, whose start description is a placeholder. The order of the lines has no effect, since the
// search is by equality and the reasons differ.
constexpr std::pair<std::string_view, decltype(&MakeKind<Raid>)> CombatAttackTypes[] = {
    {Reason::Annexation, MakeKind<Annexation>},
    {Reason::BattleWithAliens, MakeKind<BattleWithAliens>},
    {Reason::ChiefdomFormation, MakeKind<ChiefdomFormation>},
    {Reason::CivilWarAnnexation, MakeKind<CivilWarAnnexation>},
    {Reason::CivilWarRaid, MakeKind<CivilWarRaid>},
    {Reason::Exile, MakeKind<Exile>},
    {Reason::NarmerCounterAttack, MakeKind<NarmerCounterAttack>},
    {Reason::NarmerFinalBattle, MakeKind<NarmerFinalBattle>},
    {Reason::NarmerWeakening, MakeKind<NarmerWeakening>},
    {Reason::Raid, MakeKind<Raid>},
    {Reason::RuinousRaid, MakeKind<RuinousRaid>},
    {Reason::SeaPeopleRaid, MakeKind<SeaPeopleRaid>},
    {Reason::Subjugation, MakeKind<Subjugation>},
    {Reason::SuppressionOfTheUprising, MakeKind<SuppressionOfTheUprising>},
};

}

std::unique_ptr<CombatAttackType> CombatAttackTypeManager::GetCombatAttackType(std::string_view attackType,
                                                                               CellContext& attackedCell,
                                                                               const SocietyContext& society,
                                                                               bool playerAttacked)
{
    for (const auto& [reason, make] : CombatAttackTypes)
        if (reason == attackType)
            return make(attackedCell, society, playerAttacked);
    // The result is never null, so a caller such as Combat::ResultPage can use it without a check.
    return MakeKind<CombatAttackType>(attackedCell, society, playerAttacked);
}
