#pragma once

#include "shell/common/modal_view.h"

#include <QVariantList>

struct cardInfo;

/// The court: the player's heroes with their gallery, hall, dispatch and call, and the gifts.
///
/// A card is a map with cardId, name, title, level, levelMax, stars, starsMax, bonuses, materials and
/// starMaterials; a copy has its stamp too, and a kind tells whether it isOwned.
class MainCityUI : public ModalView {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int diamonds MEMBER _diamonds NOTIFY changed)
    /// The newest kind first.
    Q_PROPERTY(QVariantList gallery MEMBER _gallery NOTIFY cardsChanged)
    Q_PROPERTY(QVariantList hall MEMBER _hall NOTIFY cardsChanged)
    /// Two copies; an empty slot has an empty map.
    Q_PROPERTY(QVariantList dispatched MEMBER _dispatched NOTIFY changed)
    /// Each with its chance and its cardIds.
    Q_PROPERTY(QVariantList pools READ Pools CONSTANT)
    /// Each with its id and title, and whether it isClaimed.
    Q_PROPERTY(QVariantList gifts MEMBER _gifts NOTIFY changed)
    Q_PROPERTY(int recruitPrice READ RecruitPrice CONSTANT)
    Q_PROPERTY(int salePrice READ SalePrice CONSTANT)
public:
    explicit MainCityUI(QObject* parent = nullptr);

    QVariantList Pools() const;
    static int RecruitPrice();
    static int SalePrice();
    /// What such a copy brings in a turn, for each resource: its icon, the amount, and whether it isGiven.
    static QVariantList Bonuses(const cardInfo& card, int level, int stars);

    /// The card that has come, or an empty map.
    Q_INVOKABLE QVariantMap recruit();
    Q_INVOKABLE void sell(const QString& stamp);
    Q_INVOKABLE void dispatch(const QString& stamp);
    Q_INVOKABLE void recall(const QString& stamp);
    Q_INVOKABLE void visit(const QString& giftId);

signals:
    /// Apart from `changed`, so that a long list stays where it is scrolled to.
    void cardsChanged();

protected:
    void UpdateState() override;

private:
    QVariantList _gallery, _hall, _dispatched{QVariantMap(), QVariantMap()}, _gifts;
    int _diamonds = 0;
};
