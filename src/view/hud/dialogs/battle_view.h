#pragma once

#include "view/hud/dialogs/event_dialog_view.h"

/// One of the two armies.
struct BattleSide {
    Q_GADGET
    QML_VALUE_TYPE(battleSide)
    Q_PROPERTY(QString name MEMBER name)
    Q_PROPERTY(QString iconId MEMBER iconId)
    Q_PROPERTY(QUrl warriors MEMBER warriors)
    /// Its strength; on the result page its losses.
    Q_PROPERTY(int figure MEMBER figure)
    /// What stands of it, measured by the larger army as the fight began.
    Q_PROPERTY(qreal size MEMBER size)
    Q_PROPERTY(bool isWaving MEMBER isWaving)
    Q_PROPERTY(bool isFleeing MEMBER isFleeing)
    Q_PROPERTY(bool isGeneralDead MEMBER isGeneralDead)
    Q_PROPERTY(bool dealtHeavyBlow MEMBER dealtHeavyBlow)
public:
    QString name, iconId;
    QUrl warriors;
    int figure = 0;
    qreal size = 0;
    bool isWaving = false, isFleeing = false, isGeneralDead = false, dealtHeavyBlow = false;

    bool operator==(const BattleSide&) const = default;
};

struct CombatFeatureView {
    Q_GADGET
    Q_PROPERTY(int key MEMBER key)
    Q_PROPERTY(QString iconId MEMBER iconId)
    Q_PROPERTY(QString backgroundId MEMBER backgroundId)
    Q_PROPERTY(QString words MEMBER words)
public:
    int key = 0;
    QString iconId, backgroundId, words;

    bool operator==(const CombatFeatureView&) const = default;
};

/// The dialog of the battle that is on screen.
class BattleView : public EventDialogView {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool isFighting MEMBER _isFighting NOTIFY battleChanged)
    Q_PROPERTY(bool isOver MEMBER _isOver NOTIFY battleChanged)
    Q_PROPERTY(BattleSide player MEMBER _player NOTIFY battleChanged)
    Q_PROPERTY(BattleSide enemy MEMBER _enemy NOTIFY battleChanged)
    Q_PROPERTY(QAbstractItemModel* features READ Features CONSTANT)
    /// The player's share of the strength, or of the losses, and what is written on it.
    Q_PROPERTY(qreal balance MEMBER _balance NOTIFY battleChanged)
    Q_PROPERTY(QString balanceLabel MEMBER _balanceLabel NOTIFY battleChanged)
    Q_PROPERTY(int round MEMBER _round NOTIFY battleChanged)
    Q_PROPERTY(bool isAttacking MEMBER _isAttacking NOTIFY battleChanged)
    Q_PROPERTY(bool isNewsBad MEMBER _isNewsBad NOTIFY battleChanged)
    /// The red cross does what the last answer does.
    Q_PROPERTY(QString crossOutcome MEMBER _crossOutcome NOTIFY battleChanged)
public:
    explicit BattleView(QObject* parent = nullptr) : EventDialogView(parent) {}

    QAbstractItemModel* Features() { return &_features; }

signals:
    void battleChanged();
    /// After the properties have taken its outcome.
    void roundFought();

protected:
    void UpdateState() override;
    bool IsMine(const EventDialog& dialog) const override;
    void ChoosePictures(const EventDialog& dialog) override;

private:
    bool _isFighting = false, _isOver = false;
    BattleSide _player, _enemy;
    RowModel<CombatFeatureView> _features;
    qreal _balance = 0;
    QString _balanceLabel;
    int _round = 0;
    bool _isAttacking = false, _isNewsBad = false;
    QString _crossOutcome;
};
