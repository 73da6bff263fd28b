#pragma once

#include "shell/common/modal_view.h"

#include <QVariantList>

/// The market's panel.
class CellShopingViewController : public ModalView {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool hasButton MEMBER _hasButton NOTIFY changed)
    /// 0 when the traders are here, or will not come.
    Q_PROPERTY(int turnsToTraders MEMBER _turnsToTraders NOTIFY changed)
    Q_PROPERTY(int diamonds MEMBER _diamonds NOTIFY changed)
    /// Each with its id, price, diamonds, cardId, icons, label, counter; a card with its bonuses and whether it
    /// isObtained.
    Q_PROPERTY(QVariantList offers MEMBER _offers NOTIFY changed)
public:
    explicit CellShopingViewController(QObject* parent = nullptr);

    void Show() override;
    bool ActsAtOnce() const override { return true; }
    Q_INVOKABLE void take(const QString& offerId);

protected:
    void UpdateState() override;

private:
    QVariantList _offers;
    int _diamonds = 0, _turnsToTraders = 0;
    bool _hasButton = false;
};
