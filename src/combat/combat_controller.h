#pragma once

/// Settles every clash between the player's army and that of a society.
class CombatController {
public:
    /// What the fortresses of controlled land cells leave of an attacking army's strength: 0 to 1.
    static float GetTotalFortressBonus();
};
