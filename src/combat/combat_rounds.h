#pragma once

#include "combat/combat_features.h"
#include "core/base/describe.h"

#include <span>

/// A turn that a battle takes. Its factors stay in force until the next one.
struct CombatEvent {
    std::string Id, EventText;
    float PlayerAttackModificator = 1, EnemyAttackModificator = 1;
    bool NegativeEvent = false;

    BOOST_DESCRIBE_CLASS(CombatEvent, (),
                         (Id, EventText, PlayerAttackModificator, EnemyAttackModificator, NegativeEvent), (), ())
};

/// The fight itself: two armies wear each other down, round by round. It changes nothing else in the game.
class CombatRounds {
public:
    static constexpr float GameSpeed = 200;
    static constexpr int EventSpeed = 30; // rounds between two events
    static constexpr float AttackActionBonus = 0.9f, DefenseAction_EnemyAttackDebuff = 0.5f;
    static constexpr float Cheat_GoodEventModifier = 1;
    static float Cheat_BadEventModifier();

    /// Each side has at least one warrior.
    CombatRounds(float playerArmy, float societyArmy, const CombatModifiers& modifiers = {});

    /// What is left of each side, never below 0.
    float PlayerArmy() const { return std::max(_player.Strength, 0.f); }
    float SocietyArmy() const { return std::max(_enemy.Strength, 0.f); }
    /// The key of its text.
    std::string_view GetForecast() const;
    /// What the blows of a round are divided by.
    static float GetBattleSpeed(float playerArmy, float enemyArmy);

    // Orders
    /// Every lucky turn comes about, and the bad ones come more often.
    void AttackByNight();
    void AttackActionEffect() { _isAttacking = true; }
    void DefendActionEffect() { _isAttacking = false; }
    bool IsAttacking() const { return _isAttacking; }

    CombatArgs UpdateCombatRound();
    bool IsCombatEnded() const;
    /// Where both sides have fallen, the player has lost.
    bool IsVictory() const { return SocietyArmy() < PlayerArmy(); }

private:
    struct Army : ArmyBearing {
        float Strength = 0;
        float EventAttackMod = 1;
        int FleetCount = 0;
    };

    void ExchangeBlows();
    /// An army without its general strikes weakly, unless the other has none either.
    static float GeneralDebuff(const Army& army, const Army& other);

    // Events
    const CombatEvent* TakeEventOfRound();
    std::string_view PickStartEvent() const;
    /// Empty for none.
    std::string_view GenerateNextEvent() const;
    std::string_view RollForGeneralsAndReturns() const;
    std::string_view RollForPanic() const;
    std::string_view PickRandomCombatEvent(std::span<const std::string_view> ids) const;
    float WeightOf(std::string_view id) const;
    /// Lets it happen. Null when the table lacks it.
    const CombatEvent* GetCombatEvent(std::string_view id);
    bool IsNegativeEventPossible() const { return !_wasNegativeBattleEvent; }

    Army _player, _enemy;
    CombatModifiers _modifiers;
    float _battleSpeed;
    float _smallEnemyArmyModifier; // a weaker enemy makes the more of his luck
    float _cheatGoodEventMod = 1, _cheatBadEventMod = 1;
    bool _isAttacking = true;
    bool _wasNegativeBattleEvent = false;
    int _currentCombatRound = 0;
    int _totalEvents = 0; // slots passed, with or without an event
};
