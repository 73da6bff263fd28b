#pragma once

#include "events/engine/game_event.h"

class SocietyContext;

namespace Events {

/// A hostile people of the land map declares war, for a toll or for land, and attacks every fifth turn. The war lasts
/// until the player accepts the peace it offers, subdues it, gives in, or has lost the land it came for. Who has only
/// the capital left fights for his stores and not for his realm.
class WarEvent : public GameEvent {
public:
    bool CanWeStart() override;
    void Begin() override;
    void Step() override;
    void Update() override;
    bool IsEnded() override { return _isWarOver; }
    void End() override;

    /// The society has taken that cell from the player in battle.
    void OnAnnexationSucceed(const SocietyContext& society, const CellContext& cell);

    // Buttons and icons
    void ShowWarDialog();
    void OnAcceptPeaceClick();
    void OnCancelPeace() { UI().HideDialog(); }
    void OnGiveUpClick();
    void OnShowEnemyClick();
    void ShowAnnexatedCell();
    void MoveCameraToLostCell();

    /// Maat, for a peace on the player's terms.
    float PeaceAuthorityBonus = 10;
    /// The attack that the war has ordered takes it from here.
    std::string SocietyIdToAttack;

private:
    enum class Requrements { Toll, Lands };
    struct WarReason {
        const char *ReasonShortTextKey, *ReasonLongTextKey;
        std::string_view AttackType;
        Requrements Demand;
    };
    static const WarReason WarReasons[5];
    static constexpr int ForLoot = 4; // the row of the predatory war
    const WarReason& Reason() const;
    bool IsForLands() const { return Reason().Demand == Requrements::Lands; }

    /// Also when it has been removed from the map.
    SocietyContext* Enemy() const;
    int GetEnemyArmy() const;
    bool IsEnemyLose() const;
    /// All that the player holds on their map, but for the capital.
    std::vector<CellContext*> LandsToTake() const;
    /// What giving in would cost now, the nearest first.
    std::vector<CellContext*> LandsToHandOver() const;
    /// Where they have come for land, and only the capital is left. False otherwise.
    bool SettleForLoot();
    static bool MayAskForPeaceOn(int step);

    void OfferPeace();
    void EnemyAttack();
    const CellContext* PickCellForAttack() const;
    void HandOverLands();
    void CountLandLost(const char* method);

    // war_dialogs.cpp
    std::string EnemyName() const;
    std::string AboutEnemy(const char* unionText, const char* societyText) const;
    std::string GetArmyBalanceString() const;
    DialogButton AcceptPeaceButton() const;
    DialogButton GiveUpButton() const;
    DialogButton ShowEnemyButton(const char* text = "random_event_enemy_union_appear_button_text") const;
    void AddWarIcon();
    void ShowWarDeclarationDialog();
    void ShowPeaceAcceptedDialog();
    void ShowWarOverOnPlayerTermsDialog();
    void ShowWarOverOnEnemyLandsTermsDialog();

    std::string _enemyId;
    int _stepCount = 0;
    bool _offerPeace = false;
    int _peaceOfferedOnStep = -1; // until the next, the player may still accept what a stronger enemy has withdrawn
    float _offerPeaceChance = 0;
    int _annexatedLandsCount = 0, _landsToAnnexate = 0;
    bool _isWarOver = false;
    std::vector<std::string> _attackedCells;
    int _warReason = 0;
    std::vector<std::string> _annexatedCells; // handed over
    int _lastShownAnnexatedCell = 0;
    std::string _lastAnnexatedCell; // taken in battle

    BOOST_DESCRIBE_CLASS(WarEvent, (GameEvent),
                         (PeaceAuthorityBonus, SocietyIdToAttack, ShowWarDialog, OnAcceptPeaceClick, OnCancelPeace,
                          OnGiveUpClick, OnShowEnemyClick, ShowAnnexatedCell, MoveCameraToLostCell),
                         (),
                         (_enemyId, _stepCount, _offerPeace, _offerPeaceChance, _annexatedLandsCount, _landsToAnnexate,
                          _isWarOver, _attackedCells, _warReason, _annexatedCells, _lastShownAnnexatedCell,
                          _lastAnnexatedCell, _peaceOfferedOnStep))
};

}
