/*
 * Works out the size of a society's army: what it gains in a turn, what it loses, and how many
 * warriors count in an attack. Army includes ExtraArmy, so growth is reckoned on the difference
 * and NextArmy adds the extra part back on top. The WasInBattle fields and
 * AfterBattleArmyIncrement carry the losses of a land people into its recovery. Attack counts
 * start from the army, the total of the enemy union or a stored random draw, and are then
 * multiplied by factors for reason, cell and side.
 */
#include "combat/combat_controller.h"
#include "core/base/math_utility.h"
#include "core/rules/global.h"
#include "core/settings/localization_manager.h"
#include "events/engine/globals.h"
#include "societies/society_controller.h"
#include "societies/troubles/seth_powers.h"

namespace {

using Reason = Consts::SocietyAttackType;

/// How many people it takes to raise a warrior.
constexpr struct {
    std::string_view LandscapeId;
    float Divisor;
} ArmyDivisors[] = {
    {Consts::LandscapeType::Floodplain, 100}, {Consts::LandscapeType::Forest, 50},
    {Consts::LandscapeType::Mountains, 30},   {Consts::LandscapeType::Savannah, 30},
    {Consts::LandscapeType::Oasis, 20},       {Consts::LandscapeType::Desert, 5},
};

// In a forest 200 people give 200 / 50 * 0.5 = 2 warriors. The fraction is kept, so that the cells
// can be summed before NextArmy rounds down.
float WarriorsOf(int people, const CellContext& cell)
{
    return static_cast<float>(people) / SocietyContext::GetMaxArmyModifierByLandscapeType(cell.LandscapeId())
           * SocietyContext::ArmyIncrementBalance;
}

}

void SocietyContext::SetArmy(int value)
{
    value = std::max(value, 0);
    // This must come before Store, while Army() still gives the old number. From 50 with 10 extra
    // down to 45 the extra part falls to 5; down to 30 it stops at 0.
    if (value < Army())
        _society->ExtraArmy = std::max(_society->ExtraArmy - (Army() - value), 0);
    Store(&Society::Army, value);
}

void SocietyContext::AddExtraArmy(int amount)
{
    _society->ExtraArmy += amount;
    Store(&Society::Army, Army() + amount);
}

int SocietyContext::ArmyLimit() const
{
    return IsOnCityMap() ? Population() * 12 : Population() / 10;
}

float SocietyContext::ArmyIncrementAtCityMap() const
{
    // With a population of 10 the limit is 120, so an own army of 70 lacks 50 and gains 5, times
    // the population modifier. Close to the limit the minimum of 1 takes over, or 2 once
    // WasInBattle is set; NextArmy does the capping.
    const auto lacking = static_cast<float>(ArmyLimit() - (Army() - _society->ExtraArmy));
    return PopulationModifier() * std::max(_society->WasInBattle ? 2.0f : 1.0f, lacking * 0.1f);
}

int SocietyContext::CountArmyWithIncrement() const
{
    float warriors = 0;
    // On the city map the sum stays 0, since NextArmy grows such a people from its present army.
    // On land the coming change of population is counted in, so the result fits the next turn and
    // not this one.
    if (!IsOnCityMap())
        for (const CellContext* cell : GetSocietyCells())
            warriors += WarriorsOf(cell->Population() + GetTotalPopulationDelta(*cell), *cell);
    return NextArmy(warriors);
}

int SocietyContext::NextArmy(float raisedOnCells) const
{
    const auto own = static_cast<float>(Army() - _society->ExtraArmy);
    // Outside recovery the own army of a land people is replaced by what its cells raise, so it
    // shrinks when they empty. In recovery it climbs from the present number instead.
    float next = raisedOnCells;
    if (IsOnCityMap())
        next = own + ArmyIncrementAtCityMap();
    else if (IsAfterBattle())
        next = own + _society->AfterBattleArmyIncrement;
    // The limit binds the own part alone: 37.8 raised, a limit of 30 and 5 extra warriors make 30
    // + 5 = 35.
    return std::max(std::min(MathUtility::Floor(next), ArmyLimit()), 0) + _society->ExtraArmy;
}

float SocietyContext::GetArmyPerCell(const CellContext& cell) const
{
    return WarriorsOf(cell.Population(), cell);
}

float SocietyContext::GetMaxArmyModifierByLandscapeType(std::string_view cellLandscape)
{
    for (const auto& [landscapeId, divisor] : ArmyDivisors)
        if (landscapeId == cellLandscape)
            return divisor;
    // Landscapes missing from the table get the smallest divisor, and so the most warriors per
    // head.
    return 2.5f;
}

bool SocietyContext::IsAfterBattle() const
{
    constexpr int TurnsOfRecovery = 15;
    // After losses on turn 40 this holds through turn 54; from turn 55 the cells decide the army
    // again.
    return _society->WasInBattle && GameContext::Current().Turn() < _society->WasInBattleTurn + TurnsOfRecovery;
}

void SocietyContext::OnBattleCompleted(int armyBeforeBattle)
{
    // A battle without losses leaves the turn and increment of an earlier one in force.
    if (armyBeforeBattle <= Army())
        return;
    _society->WasInBattleTurn = GameContext::Current().Turn();
    // A tenth of the loss comes back each turn: a fall from 100 to 60 stores 4.
    _society->AfterBattleArmyIncrement = static_cast<float>(armyBeforeBattle - Army()) * 0.1f;
}

void SocietyContext::LoseWarriors(int count)
{
    const int before = Army();
    SetArmy(before - count);
    // A people of the city map needs no recovery data, because NextArmy takes its growth from
    // ArmyIncrementAtCityMap.
    if (IsOnCityMap())
        return;
    _society->WasInBattle = true;
    OnBattleCompleted(before);
}

int SocietyContext::RandomArmy() const
{
    // Zero stands for not drawn yet. The first reading stores a number, and later readings repeat
    // it until RandomizeArmy draws again.
    if (_society->RandomArmy == 0)
        RandomizeArmy();
    return _society->RandomArmy;
}

void SocietyContext::RandomizeArmy() const
{
    _society->RandomArmy = Global::Random(100, 162);
}

int SocietyContext::GetArmyForAttackCount() const
{
    return EnemyUnion() ? SocietyController::Instance().GetTotalEnemyUnionArmy() : Army();
}

int SocietyContext::GetAttackArmyCount(bool playerAttacker, std::string_view attackReason,
                                       const CellContext& attackedCell) const
{
    if (CultId() == UpperVarnuCult)
        return GetAttackArmyCount_UpperVarnu(playerAttacker, attackReason, attackedCell);
    return MathUtility::RoundHalfToEven(static_cast<float>(GetArmyForAttackCount())
                                        * GetDefaultArmyModifiers(playerAttacker, attackReason, attackedCell));
}

int SocietyContext::GetAttackArmyCount_UpperVarnu(bool playerAttacker, std::string_view attackReason,
                                                  const CellContext& attackedCell) const
{
    const auto army =
        static_cast<float>(attackReason == Reason::NarmerWeakening ? RandomArmy() : GetArmyForAttackCount());
    // A counter-attack takes a flat 9 percent and skips the modifiers of cell and side: 1000
    // warriors at a LibyanArmyModifier of 1 give 90.
    if (attackReason == Reason::NarmerCounterAttack)
        return MathUtility::Floor(army * 0.09f * Global::GlobalsEvent().LibyanArmyModifier);
    const float share = attackReason == Reason::CivilWarAnnexation ? 0.5f
                        : attackReason == Reason::CivilWarRaid     ? 0.375f
                                                                   : 1;
    return MathUtility::Floor(army * GetDefaultArmyModifiers(playerAttacker, attackReason, attackedCell) * share);
}

float SocietyContext::GetDefaultArmyModifiers(bool playerAttacker, std::string_view attackReason,
                                              const CellContext& attackedCell) const
{
    const Events::Globals& globals = Global::GlobalsEvent();
    float modifier = globals.LibyanArmyModifier;
    if (IsOneOf(attackedCell.ID(), globals.ScaredBySethCells))
        modifier *= 1 - ScareEnemyWithSethTaskTemplate::EnemyArmyDebuf;
    if (IsOneOf(attackReason, {Reason::Raid, Reason::RuinousRaid}))
        modifier *= 0.75f;

    // When the player attacks, this is the strength of the defenders. The home bonus of 1.5 needs
    // their origin cell, that cell to be on the city map, and a reason other than the four listed.
    // What follows the branch applies only when the society itself attacks.
    if (playerAttacker) {
        const bool isHome = attackedCell.CityCell() && attackedCell.ID() == _society->OriginalCellId
                            && !IsOneOf(attackReason, {Reason::SuppressionOfTheUprising, Reason::ChiefdomFormation,
                                                       Reason::SeaPeopleRaid, Reason::BattleWithAliens});
        return isHome ? modifier * OriginDefenseModifier : modifier;
    }
    if (attackReason == Reason::Annexation)
        modifier *= 0.75f;
    if (attackReason == Reason::Exile)
        modifier *= 0.5f;
    // City cells get no fortress factor; it counts only for attacks on other cells.
    return attackedCell.CityCell() ? modifier : modifier * CombatController::GetTotalFortressBonus();
}

float SocietyContext::GetSupplyComplexityArmyModifier(const CellContext& attackedCell)
{
    constexpr float LossByThreatLevel[] = {0.6f, 0.7f, 0.8f, 0.9f, 0.95f};
    const int threat = attackedCell.ThreatLevel();
    if (attackedCell.ID() == Consts::Cells::Capital || threat < 1 || threat > std::ssize(LossByThreatLevel))
        return 1;
    // Threat levels 1 to 5 pick entries 0 to 4. At level 3 the loss is 0.8; a buff of 25 cuts it
    // to 0.6, which leaves 0.4 of the army.
    return 1 - LossByThreatLevel[threat - 1] * (1 - 0.01f * GameContext::Current().GetArmyBuffFromDecentralization());
}

std::string SocietyContext::ArmyText() const
{
    return LM("society_army_amount", Army());
}

int SocietyContext::ArmyIncrementText() const
{
    return CountArmyWithIncrement() - Army();
}

std::string SocietyContext::GetDefenseText(std::string_view cellId) const
{
    const float modifier = cellId == _society->OriginalCellId ? OriginDefenseModifier : 1;
    return LM("tribe_defense_text", static_cast<float>(Army()) * modifier);
}
