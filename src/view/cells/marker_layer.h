#pragma once

#include "view/map/anchor_layer.h"

/// An anchor whose body gives way to its neighbours.
class MarkerItem : public AnchorItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQuickItem* body MEMBER body NOTIFY shapeChanged)
    Q_PROPERTY(QRectF extent MEMBER extent NOTIFY shapeChanged)
    Q_PROPERTY(qreal zoom MEMBER zoom NOTIFY shapeChanged)
    Q_PROPERTY(bool staysInSight MEMBER staysInSight NOTIFY shapeChanged)
public:
    explicit MarkerItem(QQuickItem* parent = nullptr);

    /// The child that is scaled, around the anchor's origin.
    QQuickItem* body = nullptr;
    /// What the body covers, in interface units.
    QRectF extent;
    /// Enlarges the body over its neighbours, who do not give way to that.
    qreal zoom = 1;
    /// Slides out from under the bars, as long as its cell is near.
    bool staysInSight = false;
    /// So many pixels it has slid.
    qreal Slide = 0;

signals:
    void shapeChanged();
    void slid(qreal pixels);
};

/// Sizes its MarkerItems: smaller with the distance, and so that two of them only touch where the smallest size does.
class MarkerLayer : public AnchorLayer {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(qreal unit MEMBER _unit NOTIFY unitChanged)
    Q_PROPERTY(bool farOut MEMBER _isFarOut NOTIFY unitChanged)
    Q_PROPERTY(qreal barAbove MEMBER _barAbove NOTIFY unitChanged)
    Q_PROPERTY(qreal barBelow MEMBER _barBelow NOTIFY unitChanged)
public:
    /// Of a body, against its size in interface units. Any smaller, an icon could not be read or pressed.
    static constexpr qreal SmallestScale = 0.56;

    explicit MarkerLayer(QQuickItem* parent = nullptr);

signals:
    void unitChanged();

protected:
    void updatePolish() override;

private:
    qreal SlideIntoSight(const MarkerItem& marker, const std::vector<MarkerItem*>& all) const;
    qreal ScaleAt(QVector3D world) const;

    qreal _unit = 1; // pixels to one unit of the interface
    bool _isFarOut = false;
    qreal _barAbove = 0, _barBelow = 0; // in such units
};
