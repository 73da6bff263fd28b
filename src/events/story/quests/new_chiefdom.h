#pragma once

#include "combat/combat_result.h"
#include "events/story/quests/early_quest.h"

class SocietyContext;

namespace Events {

/// The fourth quest: one people after another is taken in, by battle or by gifts. The real ones are the tribes of the
/// city map; the fake ones are chiefdoms that live on no map.
class QuestNewChiefdom : public EarlyQuest {
public:
    /// The people at hand; null when a real one has gone.
    SocietyContext* GetCurrentSociety() const;

    void Begin() override;
    void Update() override;
    bool IsEnded() override;
    void End() override;
    void AfterEnd();
    void ExploreAll();

    void ShowDialog() override;
    void ShowHelp();
    void ShowMeaning();

    // What the player may do about the people at hand
    void Annexy();
    void Integrate();
    void Horus();
    void Ptah();
    void Seth();

private:
    std::string Fresco() const override { return _frescoId; }

    // Targets
    void UpdateCurrentReal();
    bool AreAllTakenIn() const { return _currentReal + _currentFake >= _targetsReal + _targetsFake; }
    bool LastFakeLeft() const { return _targetsFake - _currentFake == 1; }
    void GenerateNextSociety();
    void GenerateRealSociety();
    void GenerateFakeSociety();
    std::string DrawCult() const;
    void TakeIn();
    void OnCombatComplete(CombatResult result, const std::string& societyId);

    // The dialog
    std::vector<DialogButton> Options();
    std::string CultName() const;
    /// Where the people at hand would be fought, and by what kind of battle.
    std::pair<CellContext*, std::string_view> Battlefield() const;
    int TargetArmy() const;
    void ApplySethDebuf();
    void CutArmy(int percent);

    int _targetsReal = 0, _targetsFake = 0;
    int _currentReal = 0, _currentFake = 0;
    bool _currentSocietyReal = false;
    std::string _realSocietyId, _fakeSocietyId; // the last chiefdom stays known while a tribe is at hand
    std::string _cultId, _frescoId;
    int _luxuryCost = 0;
    std::vector<std::string> _usedCults;
    int _currentRealSocietyArmyShown = 0; // not saved
    std::string _prevDebufedSociety;      // by the last sandstorm
    int _prevDebufTurn = 0;
    bool _societyAnnexed = false;

    BOOST_DESCRIBE_CLASS(QuestNewChiefdom, (EarlyQuest),
                         (AfterEnd, ExploreAll, ShowHelp, ShowMeaning, Annexy, Integrate, Horus, Ptah, Seth), (),
                         (_targetsReal, _targetsFake, _currentReal, _currentFake, _currentSocietyReal, _realSocietyId,
                          _fakeSocietyId, _cultId, _frescoId, _luxuryCost, _usedCults, _prevDebufedSociety,
                          _prevDebufTurn, _societyAnnexed))
};

}
