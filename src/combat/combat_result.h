#pragma once

#include <functional>

/// How a battle has ended for the player.
enum class CombatResult { PlayerWin, PlayerLose, PlayerRetreatBeforeBattle, PlayerRetreatDuringBattle };

/// Hears the result, perhaps long after it was made: it holds ids and looks things up when it runs.
using CombatCallback = std::function<void(CombatResult)>;
