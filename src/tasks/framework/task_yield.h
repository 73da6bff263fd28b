#pragma once

#include "world/resource.h"

class CellContext;
class CellTask;
class CellTaskContext;

/// What one worker makes of a price of a task: for the ledgers, and for the amounts that a cell shows.
namespace TaskYield {

/// What calamities take of the yields of their region, in percent.
constexpr float DriedWellDebuff = 30, SwampDebuff = 30, SandDebuff = 20;
/// The share that the river god's gift adds.
constexpr float HapiBonus = 0.4f;

/// What these and the houses of Sneferu make of all that a region of the land map yields.
float RegionFactor(const CellContext& cell);

float OfDeposit(const CellTaskContext& deposit, float price, float societyModifier = 1);
/// What our own buildings have gained, those of a neighbour lack.
float OfBuilding(const CellTaskContext& building, std::string_view resourceId, float price, float societyModifier = 1);
/// The same of one that need not stand yet.
float OfBuilding(const CellContext& cell, std::string_view improvementId, std::string_view resourceId, float price,
                 float societyModifier = 1);
/// What the realm makes of the costs of that building.
float BuildingCostFactor(std::string_view improvementId);
/// A cost less what the realm saves on improvements and wonders.
float Discounted(const CellTask& task, float cost);
/// What a turn of work on the task costs now.
std::vector<ResourceAmount> CostsOf(const CellTask& task);

}
