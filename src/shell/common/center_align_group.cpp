/*
 * Places the visible children in centred rows. Changed sizes, children or width only ask for a
 * polish, and updatePolish then does the whole layout once, however many changes came before it.
 */
#include "shell/common/center_align_group.h"

#include <algorithm>

CenterAlignGroup::CenterAlignGroup(QQuickItem* parent) : QQuickItem(parent)
{
    connect(this, &CenterAlignGroup::changed, this, &QQuickItem::polish);
}

QList<QQuickItem*> CenterAlignGroup::ShownChildren() const
{
    QList<QQuickItem*> shown;
    // A Repeater is a child item as well and would take up an empty place.
    for (QQuickItem* child : childItems())
        if (child->isVisible() && !child->inherits("QQuickRepeater"))
            shown << child;
    return shown;
}

void CenterAlignGroup::updatePolish()
{
    const QList<QQuickItem*> children = ShownChildren();
    const int count = int(children.size());
    // At least 1, so the divisions below hold with no children. A width of 350, elements of 100
    // and 5 children give 3 per row, 2 rows and 2 in the last; its places are 175 wide, so those
    // children start at 37.5 and 212.5.
    const int perRow = std::max(1, std::min(int(width() / ElementWidth), count));
    const int rows = (count + perRow - 1) / perRow, inLastRow = count % perRow;
    for (int i = 0; i < count; ++i) {
        const bool isShortRow = inLastRow > 0 && i >= perRow * (rows - 1);
        const double place = width() / (isShortRow ? inLastRow : perRow);
        children[i]->setPosition(
            {place * (i % perRow + 0.5) - ElementWidth / 2, (i / perRow) * (ElementHeight + VerticalSpacing)});
        children[i]->setSize({ElementWidth, ElementHeight});
    }
    setImplicitHeight(std::max(0., (ElementHeight + VerticalSpacing) * rows - VerticalSpacing));
}

void CenterAlignGroup::componentComplete()
{
    QQuickItem::componentComplete();
    polish();
}

void CenterAlignGroup::itemChange(ItemChange change, const ItemChangeData& data)
{
    if (change == ItemChildAddedChange)
        connect(data.item, &QQuickItem::visibleChanged, this, &QQuickItem::polish);
    if (change == ItemChildRemovedChange)
        disconnect(data.item, &QQuickItem::visibleChanged, this, &QQuickItem::polish);
    if (change == ItemChildAddedChange || change == ItemChildRemovedChange)
        polish();
    QQuickItem::itemChange(change, data);
}

void CenterAlignGroup::geometryChange(const QRectF& now, const QRectF& before)
{
    QQuickItem::geometryChange(now, before);
    // The height may follow from the implicit height set by updatePolish, so it must not ask for
    // another layout.
    if (now.width() != before.width())
        polish();
}
