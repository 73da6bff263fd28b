/*
 * Works out the circumstances of a battle and the strength that the player brings to it.
 * GenerateFeatures collects ids from the reason, the cell and random draws. ApplyGeneratedFeatures
 * turns them into modifiers for the rounds, and DescribeFeature into icons and texts, both by way
 * of one table. For some opponents the controller keeps the first set, so that a repeated battle
 * is not drawn anew. IsPlayerAttacker settles the side first, since the features and GetPlayerArmy
 * both depend on it.
 */
#include "combat/combat_features.h"

#include "combat/combat_controller.h"
#include "combat/story_of_battles.h"
#include "events/engine/event.h"
#include "societies/society_context.h"

namespace {

using Reason = Consts::SocietyAttackType;
using enum CombatFeature::Id;

// Compared for equality after a god's feature is added, so it ends the drawing rather than capping
// the list.
constexpr std::size_t EnoughFeatures = 3;
constexpr float EvilSpiritsForecast = 0.2f;

struct FeatureRow {
    CombatFeature::Id Id;
    std::string_view Icon, Text;
    bool Helps;
    float Share = 0; // that its text names, unless it is worked out
    // Null for features that change no modifier of the rounds.
    float CombatModifiers::*Modifier = nullptr;
    // Assigned to the modifier, not multiplied into it. The two Horus rows share one modifier,
    // which works because a single draw yields one of them at most.
    float Factor = 1;
};

// clang-format off
constexpr FeatureRow FeatureRows[] = {
    {RaidByPlayer,          "icon_despoiled",  "combat_feature_raidByPlayer_text",           true,  CombatFeature::RaidArmyDebuff},
    {RaidByAi,              "icon_despoiled",  "combat_feature_raidByAi_text",               false, CombatFeature::RaidArmyDebuff},
    {BadOrganizationByAi,   "icon_weapons",    "combat_feature_exileByAi_text",              true,  CombatFeature::BadOrganizationArmyDebuff},
    {SupplyComplexity,      "icon_legs",       "combat_feature_supplyComplexity_text",       false},
    {NeithSupport,          "icon_neith",      "combat_feature_neithSupport_text",           true},
    {HorusSupport,          "icon_falcon",     "combat_feature_horusSupport_text",           true,  CombatFeature::HorAmbushAndFlankBuff,
                            &CombatModifiers::GoodEventsBonus, 1 - CombatFeature::HorAmbushAndFlankBuff},
    {HorusIndifference,     "icon_falcon",     "combat_feature_horusIndifference_text",      false, CombatFeature::HorAmbushAndFlankDebuff,
                            &CombatModifiers::GoodEventsBonus, 1 + CombatFeature::HorAmbushAndFlankDebuff},
    {SethSupport,           "icon_set_animal", "combat_feature_sethSupport_text",            true,  CombatFeature::SethPanicDebuff,
                            &CombatModifiers::SethEnemyPanic, 1 - CombatFeature::SethPanicDebuff},
    {SethDamage,            "icon_set_animal", "combat_feature_sethDamage_text",             false, CombatFeature::SethPanicDebuff,
                            &CombatModifiers::SethPlayerPanic, 1 - CombatFeature::SethPanicDebuff},
    {EvilSpirits,           "icon_epidemic_2", "combat_feature_evilSpirits_text",            false, CombatFeature::EvilSpiritsAttackPowerBuff,
                            &CombatModifiers::EvilSpiritsAttack, 1 + CombatFeature::EvilSpiritsAttackPowerBuff},
    {LandOfAncestors,       "icon_forefather", "combat_feature_landOfAncestors_text",        false, CombatFeature::OriginalCellArmyBuff},
    {EnemySupplyComplexity, "icon_legs",       "combat_feature_enemy_supplyComplexity_text", true,  CombatFeature::SupplyComplexityArmyDebuff},
    {Fortress,              "icon_fortress",   "combat_feature_fortress_text",               true},
};
// clang-format on

const FeatureRow& RowOfFeature(CombatFeature::Id id)
{
    // Dereferenced without a check, so every id of the enum needs a row in the table.
    return *std::ranges::find(FeatureRows, id, &FeatureRow::Id);
}

/// These are fought nowhere in particular: their cell is neither far away nor anybody's home.
bool IsPlaceless(std::string_view reason)
{
    return IsOneOf(reason, {Reason::SuppressionOfTheUprising, Reason::ChiefdomFormation, Reason::SeaPeopleRaid,
                            Reason::BattleWithAliens});
}

bool IsLongMarch(std::string_view reason, const CellContext& cell, bool playerAttacked)
{
    // A city cell is never a long march, so SupplyComplexity and LandOfAncestors, which needs a
    // city cell, cannot meet in one battle.
    return playerAttacked && !cell.CityCell() && !IsPlaceless(reason) && cell.ID() != Consts::Cells::Capital;
}

bool IsRaid(std::string_view reason)
{
    return IsOneOf(reason, {Reason::Raid, Reason::RuinousRaid});
}

bool IsBlessedBy(std::string_view cultEvent)
{
    return GameEventController::Instance().IsEventActive(cultEvent);
}

std::optional<CombatFeature::Id> DrawHorusFeature()
{
    RandomState& chance = Random::Instance().Rules;
    // The factor lowers the bar: a draw above one third is enough instead of one above a half.
    // Where the blessing is active, no number is drawn at all. If support fails, a second,
    // independent draw decides between indifference and nothing.
    const float favour = Global::GlobalsEvent().SelectedStartBonusCult == "Horus" ? 1.5f : 1;
    if (IsBlessedBy("HorusCult") || chance.Value() * favour > 0.5f)
        return HorusSupport;
    return chance.Value() > 0.5f ? std::optional(HorusIndifference) : std::nullopt;
}

std::optional<CombatFeature::Id> DrawSethFeature()
{
    RandomState& chance = Random::Instance().Rules;
    // A follower of Seth who misses the support goes on to the draw below and can still suffer the
    // damage.
    if (Global::GlobalsEvent().SelectedStartBonusCult == "Seth"
        && (Global::SethInspirationEnabled() || chance.Value() > 0.7f))
        return SethSupport;
    return chance.Value() > 0.8f ? std::optional(SethDamage) : std::nullopt;
}

}

int AsPercent(float share)
{
    // Takes a fraction: 0.25 gives 25, and 0.125 gives 12, as halves go to the even number.
    return MathUtility::RoundHalfToEven(share * 100);
}

std::vector<CombatFeature::Id> GenerateFeatures(std::string_view reason, const CellContext& cell, bool playerAttacked)
{
    std::vector<CombatFeature::Id> features;
    if (playerAttacked && !IsPlaceless(reason) && cell.CityCell() && cell.IsSocietyOrigin())
        features.push_back(LandOfAncestors);
    if (IsRaid(reason))
        features.push_back(playerAttacked ? RaidByPlayer : RaidByAi);
    if (reason == Reason::CivilWarRaid && !playerAttacked)
        features.insert(features.end(), {EnemySupplyComplexity, BadOrganizationByAi});
    if (reason == Reason::Exile)
        features.push_back(BadOrganizationByAi);
    if (IsLongMarch(reason, cell, playerAttacked))
        features.push_back(SupplyComplexity);
    if (!playerAttacked && CombatController::CellHasFortress(cell))
        features.push_back(Fortress);

    // The gods stop at a full row, but one that was full before they came does not stop them.
    const auto fillsRow = [&](std::optional<CombatFeature::Id> feature) {
        if (feature)
            features.push_back(*feature);
        return feature && features.size() == EnoughFeatures;
    };
    // A civil war raid on the player starts with two features. Without a fortress the first god's
    // feature makes three, and the rest is not drawn. With a fortress there are three already, so
    // the next makes four, the test for exactly three fails, and all the gods get their turn.
    // Returning here also skips the evil spirits.
    if ((IsBlessedBy("NeithCult") && fillsRow(NeithSupport)) || fillsRow(DrawHorusFeature())
        || fillsRow(DrawSethFeature()))
        return features;
    if (playerAttacked && Random::Instance().Rules.Value() < 0.3f)
        features.push_back(EvilSpirits);
    return features;
}

CombatModifiers ApplyGeneratedFeatures(const std::vector<CombatFeature::Id>& features, std::string_view reason)
{
    CombatModifiers modifiers;
    for (const CombatFeature::Id feature : features) {
        const FeatureRow& row = RowOfFeature(feature);
        // HorusSupport, for example, sets GoodEventsBonus to 0.5, which doubles the reach of the
        // rolls for good events.
        if (row.Modifier && reason != Reason::Exile) // a mere crowd heeds no omen
            modifiers.*row.Modifier = row.Factor;
        if (feature == EvilSpirits) // the others are in the strengths already, or decide next to nothing
            modifiers.Forecast -= EvilSpiritsForecast;
    }
    return modifiers;
}

CombatFeature DescribeFeature(CombatFeature::Id feature, const CellContext& cell)
{
    const FeatureRow& row = RowOfFeature(feature);
    // These three depend on the state of the game, so their Share in the table stays 0. A supply
    // modifier of 0.75 is shown as a loss of 25 percent.
    const float percent = feature == NeithSupport ? AsPercent(1 - Global::GlobalsEvent().LibyanArmyModifier)
                          : feature == SupplyComplexity
                              ? AsPercent(1 - SocietyContext::GetSupplyComplexityArmyModifier(cell))
                          : feature == Fortress ? AsPercent(1 - CombatController::GetTotalFortressBonus())
                                                : AsPercent(row.Share);
    return {std::string(row.Icon), row.Helps ? "work_green" : "work_red", LM(row.Text, percent)};
}

CombatController::Features CombatController::ModifyGeneratedCombatFeatures(Features features,
                                                                           const SocietyContext& society,
                                                                           std::string_view reason)
{
    // The set is returned by value, so the battle keeps its own copy when the stored one changes
    // later.
    if (StoryOfBattles::IsTargetOfChiefdomQuest(society) || reason == Reason::BattleWithAliens)
        return StoreCombatFeatures(society, features);
    return features;
}

const CombatController::Features& CombatController::StoreCombatFeatures(const SocietyContext& society,
                                                                        const Features& features)
{
    Features& stored = _storedCombatFeatures[society.ModelID()];
    // An empty set does not count as stored: if the first battle had no features, the next one may
    // still fill it.
    if (stored.empty())
        stored = features;
    // NeithSupport follows the present battle while the rest stays as it was. Stored
    // SupplyComplexity and HorusSupport become three features when Neith's event is active, and
    // two again once it is over.
    if (std::ranges::count(features, NeithSupport) > 0)
        AddUniq(stored, NeithSupport);
    else
        std::erase(stored, NeithSupport);
    return stored;
}

// The reason decides first, and the cell only for reasons that leave the side open. The answer can
// change between two calls: once an independent society's land is controlled, the same attack
// counts as a defence. Postponed battles are therefore asked again instead of keeping the first
// answer.
bool CombatController::IsPlayerAttacker(std::string_view attackReason, const CellContext& attackedCell)
{
    if (attackReason == Reason::BattleWithAliens)
        return !StoryOfBattles::IsAliensAttacked();
    if (IsOneOf(attackReason, {Reason::SuppressionOfTheUprising, Reason::ChiefdomFormation}))
        return true;
    if (IsOneOf(attackReason, {Reason::NarmerFinalBattle, Reason::CivilWarRaid, Reason::CivilWarAnnexation,
                               Reason::RuinousRaid, Reason::SeaPeopleRaid}))
        return false;
    if (attackedCell.CityCell())
        return attackedCell.HasSociety();
    return !attackedCell.HasSociety()
           || attackedCell.SocietyContext()->ControlType() == SocietyControlType::Independent;
}

int CombatController::GetPlayerArmy(bool playerAttacked, std::string_view attackReasonType,
                                    const CellContext* attackedCell)
{
    bool supplyComplexity = false;
    return GetPlayerArmy(playerAttacked, attackReasonType, attackedCell, supplyComplexity);
}

int CombatController::GetPlayerArmy(bool playerAttacked, std::string_view attackReasonType,
                                    const CellContext* attackedCell, bool& supplyComplexity)
{
    // Set before the early returns, so the caller gets a definite value on each path.
    supplyComplexity = false;
    const int army = GameContext::Current().Army();
    if (!attackedCell || IsOneOf(attackReasonType, {Reason::NarmerWeakening, Reason::NarmerCounterAttack}))
        return army;
    if (attackReasonType == Reason::NarmerFinalBattle)
        return StoryOfBattles::ArmyAgainstNarmer();
    supplyComplexity = IsLongMarch(attackReasonType, *attackedCell, playerAttacked);
    const float supply = supplyComplexity ? SocietyContext::GetSupplyComplexityArmyModifier(*attackedCell) : 1;
    // At most one of the two factors applies, because supply needs the player to attack and
    // surprise needs him to be attacked. An army of 10 that is raided counts as 7, and an army of
    // 1 as none.
    const float surprise = IsRaid(attackReasonType) && !playerAttacked ? 1 - CombatFeature::RaidArmyDebuff : 1;
    return MathUtility::Floor(surprise * supply * army);
}

std::string CombatController::LatecomersText(std::string_view attackReasonType)
{
    // Goes by the reason alone, so the caller has to know that the player is the one attacked.
    return IsRaid(attackReasonType)
               ? LM("task_cell_under_society_attack_late", AsPercent(CombatFeature::RaidArmyDebuff))
               : "";
}

float CombatController::GetTotalFortressBonus()
{
    float loss = 0;
    for (const auto& cell : GameContext::Current().Varnu->GetAllCells()) {
        const SocietyContext* society = SocietyContext::Of(*cell);
        // The losses are added, not multiplied: two cells with a bonus of 0.75 each leave 0.5, and
        // five would reach the floor of 0 below. A cell with a bonus of 1 adds nothing.
        if (society && society->ControlType() == SocietyControlType::Controlled)
            loss += 1 - cell->BonusFromFortress();
    }
    return std::max(1 - loss, 0.0f);
}

bool CombatController::CellHasFortress(const CellContext& cell)
{
    // Asks about the whole land, not this cell, and walks through all cells on each call. The
    // total is a sum of floats, hence the approximate comparison with 1.
    return !cell.CityCell() && !MathUtility::Approximately(GetTotalFortressBonus(), 1);
}
