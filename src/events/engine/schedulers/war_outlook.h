#pragma once

#include <string_view>

class CellContext;

/// How near the player is to a war, for schedulers that want to weigh it.
namespace Events::WarOutlook {

/// A union that is weaker than the player grows; else one is founded.
std::string_view GetWarEvent();
/// From 1 to 1.5, by the known cells of enemies at the player's border.
float GetAdditionalChanceForWarEvent();
bool IsCellHasEnemySociety(const CellContext& cell);
bool AnySocietyArmyGreaterThanPlayer();

}
