#pragma once

#include "combat/combat_result.h"
#include "events/engine/game_event.h"

class SocietyContext;

namespace Events {

/// A riot in some neighbouring cells. It calms down or becomes a rebellion, and that calms down or breaks away. In
/// both stages the player may soothe it, give way, or use force.
class RandomUnrest : public GameEvent {
public:
    /// The cause of the next run; without one it is drawn.
    std::string UnrestType;

    /// They are in arms right now, and have no land of their own yet.
    static bool AreRebels(std::string_view societyId);
    const std::string& GetRebelSocietyId() const { return _rebelSocietyId; }

    bool CanWeStart() override;
    void Begin() override;
    void Step() override;
    bool IsEnded() override;
    void End() override;

    void ShowDialog();
    void ShowRebellion();
    void ShowResult();

    // What the player may answer
    void Agree();
    void Yield() { _riotYielded = true; }
    void Crush();

private:
    void ChooseCause();
    void ChooseCells();
    std::vector<CellContext*> Cells() const;
    void AddUnrestToCells(const char* text, float debuff, const char* iconBackground, bool moveCamera);
    void RemoveUnrestFromCells();

    void BeginRebellion();
    /// The same one for the whole run. Null when the origin is no cell.
    SocietyContext* CreateRebelSociety();
    void ShowCombatDialog(SocietyContext& rebels);
    void OnCombatComplete(CombatResult result);

    // How it ends
    void PayForYielding();
    void PayForCrushing();
    /// The result is the line that tells of it; empty after a mere riot.
    std::string BringRebelsHome();
    bool GiveOriginToRebels();

    std::string PenaltyText() const;
    std::string VictimsText(const char* varnuKey, const char* cityKey) const;

    std::vector<std::string> _targetCells;   // where it may start
    std::vector<std::string> _effectedCells; // the origin first
    std::string _unrestType, _originId, _rebelSocietyId;
    bool _isVarnu = false, _rebellionState = false;
    // Chances each turn: that it gets worse, and that it calms down
    int _riotExtendedChances = 0, _riotCompletedChances = 0;
    int _rebellionExtendedChances = 0, _rebellionCompletedChances = 0;
    float _agreeRiotCost = 0, _agreeRebellionCost = 0, _yieldRiotDebuff = 0;
    int _crushRiotWorkerCost = 0;
    int _rebellionWorkers = 0;
    float _rebellionArmy = 0;
    bool _riotCompleted = false, _riotYielded = false, _riotCrushed = false;
    bool _rebellionCompleted = false, _rebellionCrushed = false, _societyCreated = false;

    BOOST_DESCRIBE_CLASS(RandomUnrest, (GameEvent),
                         (UnrestType, ShowDialog, ShowRebellion, ShowResult, Agree, Yield, Crush), (),
                         (_targetCells, _effectedCells, _unrestType, _originId, _rebelSocietyId, _isVarnu,
                          _rebellionState, _riotExtendedChances, _riotCompletedChances, _rebellionExtendedChances,
                          _rebellionCompletedChances, _agreeRiotCost, _agreeRebellionCost, _yieldRiotDebuff,
                          _crushRiotWorkerCost, _rebellionWorkers, _rebellionArmy, _riotCompleted, _riotYielded,
                          _riotCrushed, _rebellionCompleted, _rebellionCrushed, _societyCreated))
};

}
