/*
 * Fights a battle in rounds on two private strengths, which start from the armies passed in. Each
 * UpdateCombatRound first takes an event, if one is due, then lets both sides strike, and returns
 * a snapshot for the caller to show. Stance and event factors persist between rounds, so an order
 * or event works until another replaces it. The caller repeats rounds until IsCombatEnded, then
 * reads IsVictory.
 */
#include "combat/combat_rounds.h"

#include "events/engine/event.h"

namespace {

constexpr float LeaderlessBlows = 0.3f;
constexpr float HeavyBlowChance = 0.2f, HeavyBlow = 5;

}

float CombatRounds::Cheat_BadEventModifier()
{
    return Global::BonusSelected("start_land_hell") ? 0.5f : 0.35f;
}

CombatRounds::CombatRounds(float playerArmy, float societyArmy, const CombatModifiers& modifiers)
    : _modifiers(modifiers)
{
    _player.Strength = std::max(playerArmy, 1.f);
    _enemy.Strength = std::max(societyArmy, 1.f);
    // Fixed from the starting strengths, so blows weaken as their army shrinks while the divisor
    // stays.
    _battleSpeed = GetBattleSpeed(_player.Strength, _enemy.Strength);
    _smallEnemyArmyModifier = std::max(_player.Strength / _enemy.Strength, 1.f);
}

float CombatRounds::GetBattleSpeed(float playerArmy, float enemyArmy)
{
    // Both armies must be above zero, as the smaller one divides. Equal armies give 200 / 1.5,
    // about 133; three to one gives 600 / 2.5 = 240; five to one gives 1000 * 0.25 = 250.
    const float speed = std::max(playerArmy, enemyArmy) / std::min(playerArmy, enemyArmy) * GameSpeed;
    return speed >= 1000 ? speed * 0.25f : speed >= 500 ? speed / 2.5f : speed / 1.5f;
}

std::string_view CombatRounds::GetForecast() const
{
    const float ours = _player.Strength * _modifiers.Forecast, theirs = _enemy.Strength;
    // Tested from best to worst, and the first match wins: 100 against 70 fails 1.6 (112) but
    // passes 1.3 (91), a hard win.
    return ours > 2 * theirs      ? "ui_battle_forecast_easy_name"
           : ours > 1.6f * theirs ? "ui_battle_forecast_great_name"
           : ours > 1.3f * theirs ? "ui_battle_forecast_hard_win_name"
           : 1.3f * ours > theirs ? "ui_battle_forecast_equal_name"
           : 1.6f * ours > theirs ? "ui_battle_forecast_almost_name"
           : 2 * ours > theirs    ? "ui_battle_forecast_hard_lose_name"
                                  : "ui_battle_forecast_total_lose_name";
}

void CombatRounds::AttackByNight()
{
    // The factor for bad events falls to 0.65, or 0.5 with that bonus, and the one for good events
    // to 0.
    _cheatBadEventMod = 1 - Cheat_BadEventModifier();
    _cheatGoodEventMod = 1 - Cheat_GoodEventModifier;
}

bool CombatRounds::IsCombatEnded() const
{
    // Tests the raw strengths, since PlayerArmy and SocietyArmy stop at 0. Two armies at exactly 0
    // could not wound each other, so without the last test the fight would go on forever.
    return _player.Strength < 0 || _enemy.Strength < 0 || (_player.Strength == 0 && _enemy.Strength == 0);
}

CombatArgs CombatRounds::UpdateCombatRound()
{
    CombatArgs round;
    // Comes before the blows, so that the event already counts in this round. Without one, the
    // earlier factors stay.
    if (const CombatEvent* event = TakeEventOfRound()) {
        _player.EventAttackMod = event->PlayerAttackModificator;
        _enemy.EventAttackMod = event->EnemyAttackModificator * (event->NegativeEvent ? _smallEnemyArmyModifier : 1);
        _wasNegativeBattleEvent = round.NegativeEvent = event->NegativeEvent;
        round.Description = LM(event->EventText);
    }
    ExchangeBlows();

    round.PlayerArmy = PlayerArmy();
    round.SocietyArmy = SocietyArmy();
    round.PlayerBearing = _player;
    round.SocietyBearing = _enemy;
    // The stance in force is the one that cannot be ordered again.
    round.AttackBlocked = _isAttacking;
    round.DefendBlocked = !_isAttacking;
    round.BlockAllActions = _player.IsGeneralDead || (_player.IsFleeing && _player.FleetCount >= 2);
    if (round.BlockAllActions)
        round.BlockedReasonText = LM(_player.IsGeneralDead ? "ui_combat_action_notAvailable_generalDead"
                                                           : "ui_combat_action_notAvailable_army_flee");
    return round;
}

float CombatRounds::GeneralDebuff(const Army& army, const Army& other)
{
    return army.IsGeneralDead && !other.IsGeneralDead ? LeaderlessBlows : 1;
}

void CombatRounds::ExchangeBlows()
{
    RandomState& chance = Random::Instance().Rules;
    const float ourLuck = chance.Range(0.75f, 1.25f);
    const float theirLuck = chance.Range(0.75f, 1.25f);
    const float attack = _isAttacking ? 1 + AttackActionBonus : 1;
    const float guard = _isAttacking ? 1 : DefenseAction_EnemyAttackDebuff;
    // Both losses are worked out before either strength changes, so neither side gains by striking
    // first. At 100 against 100, with even luck and no other factors, attacking costs the enemy
    // 1.9 * 0.5 * 100 / 133, about 0.71, and the player 0.75; defending makes both 0.375.
    const float enemyLoss = ourLuck * GeneralDebuff(_player, _enemy) * attack * _player.EventAttackMod * 0.5f
                            * _player.Strength / _battleSpeed;
    const float playerLoss = GeneralDebuff(_enemy, _player) * guard * _enemy.EventAttackMod
                             * _modifiers.EvilSpiritsAttack * theirLuck * _enemy.Strength / _battleSpeed;

    _player.DealtHeavyBlow = chance.Value() < HeavyBlowChance;
    // At most one side lands a heavy blow in a round: the player in 20% of rounds, the enemy in
    // 0.8 * 0.2 = 16%.
    _enemy.DealtHeavyBlow = !_player.DealtHeavyBlow && chance.Value() < HeavyBlowChance;
    _enemy.Strength -= enemyLoss * (_player.DealtHeavyBlow ? HeavyBlow : 1);
    _player.Strength -= playerLoss * (_enemy.DealtHeavyBlow ? HeavyBlow : 1);
}
