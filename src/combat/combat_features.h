#pragma once

#include "combat/combat_args.h"

class CellContext;

/// What the features of a battle do to it, besides what they have done to the armies' strengths.
struct CombatModifiers {
    float Forecast = 1;          // on the player's strength, in the forecast alone
    float GoodEventsBonus = 1;   // on the rolls for good events: lower is luckier
    float SethEnemyPanic = 1;    // on the rolls for panic: lower panics sooner
    float SethPlayerPanic = 1;   // likewise
    float EvilSpiritsAttack = 1; // on the enemy's blows
};

/// Draws the circumstances of a battle.
std::vector<CombatFeature::Id> GenerateFeatures(std::string_view reason, const CellContext& cell, bool playerAttacked);
CombatModifiers ApplyGeneratedFeatures(const std::vector<CombatFeature::Id>& features, std::string_view reason);
CombatFeature DescribeFeature(CombatFeature::Id feature, const CellContext& cell);

/// A share as the texts of battles name it.
int AsPercent(float share);
