#pragma once

#include <QQuickItem>
#include <QtQml/qqmlregistration.h>

/// Lays its visible children out in rows that fill the width, each child centred in its place;
/// a last row with fewer children spreads them wider.
class CenterAlignGroup : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(double elementWidth MEMBER ElementWidth NOTIFY changed)
    Q_PROPERTY(double elementHeight MEMBER ElementHeight NOTIFY changed)
    Q_PROPERTY(double verticalSpacing MEMBER VerticalSpacing NOTIFY changed)
public:
    explicit CenterAlignGroup(QQuickItem* parent = nullptr);

    double ElementWidth = 100, ElementHeight = 100, VerticalSpacing = 0;

signals:
    void changed();

protected:
    void componentComplete() override;
    void itemChange(ItemChange change, const ItemChangeData& data) override;
    void geometryChange(const QRectF& now, const QRectF& before) override;
    void updatePolish() override;

private:
    QList<QQuickItem*> ShownChildren() const;
};
