#pragma once

#include <functional>
#include <string>
#include <vector>

/// A circumstance that favours or hinders the player in a battle.
struct CombatFeature {
    enum Id {
        RaidByPlayer = 1,
        RaidByAi,
        BadOrganizationByAi,
        SupplyComplexity,
        NeithSupport,
        HorusSupport,
        HorusIndifference,
        SethSupport,
        SethDamage,
        EvilSpirits,
        LandOfAncestors,
        EnemySupplyComplexity,
        Fortress
    };
    static constexpr float OriginalCellArmyBuff = 0.5f, RaidArmyDebuff = 0.25f, SupplyComplexityArmyDebuff = 0.5f,
                           BadOrganizationArmyDebuff = 0.5f, HorAmbushAndFlankBuff = 0.5f,
                           HorAmbushAndFlankDebuff = 0.5f, SethPanicDebuff = 0.5f, EvilSpiritsAttackPowerBuff = 0.3f;

    std::string IconId, BackgroundId, Description;
};

/// A button of the battle dialog.
struct CombatAction {
    std::string Text; // a key
    std::string Description;
    std::function<void()> Effect;
    bool Interactable = true;
};

/// How one army stands after a round.
struct ArmyBearing {
    bool IsWaving = false, IsFleeing = false, IsGeneralDead = false;
    bool DealtHeavyBlow = false;
};

/// One page of the battle dialog, or one round on it.
struct CombatArgs {
    std::string Title{}, Description{};
    std::string Result{}; // the forecast
    std::string FrescoId{}, SocietyFrescoId{}, PlayerFrescoId{}, ForegroundFrescoId{};
    float PlayerArmy = 0;
    std::string PlayerName{}, PlayerIconId{};
    float SocietyArmy = 0;
    std::string SocietyName{}, SocietyIconId{};
    std::vector<CombatFeature> Features{};
    std::vector<CombatAction> Actions{};
    bool PlayerAttacked = false;

    // Of a round
    bool BlockAllActions = false;
    std::string BlockedReasonText{};
    bool AttackBlocked = false, DefendBlocked = false;
    bool NegativeEvent = false; // what the description tells of
    ArmyBearing PlayerBearing{}, SocietyBearing{};
};
