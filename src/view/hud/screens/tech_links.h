#pragma once

#include "view/hud/screens/tech_controller.h"

#include <QPainterPath>
#include <QPointer>
#include <QQuickPaintedItem>

/// The ribbons that lead from a technology to those that need it, as far as they cross one column of the tree.
/// The item is as large as the column; its cards lie in the middle of it, each at the top of its row.
class TechLinks : public QQuickPaintedItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(TechController* view READ View WRITE SetView)
    Q_PROPERTY(int column MEMBER _column)
    Q_PROPERTY(QSizeF card MEMBER _card)
    Q_PROPERTY(qreal rowHeight MEMBER _rowHeight)
    Q_PROPERTY(qreal pixelsPerUnit READ PixelsPerUnit WRITE SetPixelsPerUnit)
public:
    explicit TechLinks(QQuickItem* parent = nullptr);

    TechController* View() const { return _view; }
    void SetView(TechController* view);
    qreal PixelsPerUnit() const { return _pixelsPerUnit; }
    void SetPixelsPerUnit(qreal value);

    void paint(QPainter* painter) override;

private:
    /// In the order in which they lie over each other.
    enum class Look { Unknown, Known, Selected };
    struct Link {
        QPoint From, To; // column and row
        Look Shade;

        bool operator==(const Link&) const = default;
    };

    void componentComplete() override;
    void Gather();
    QPainterPath PathOf(const Link& link) const;

    QPointer<TechController> _view;
    int _column = 0;
    QSizeF _card;
    qreal _rowHeight = 0, _pixelsPerUnit = 1;
    std::vector<Link> _links;
};
