/*
 * Draws the part of the technology tree's ribbons that falls into one column. Gather() collects
 * the links that touch the column whenever the view changes, and asks for a repaint only if they
 * differ from the last ones; paint() then strokes a path for each. PathOf() measures from the
 * item's own column, so a ribbon is drawn whole in each item's coordinates and the neighbouring
 * items show the rest of it.
 */
#include "view/hud/screens/tech_links.h"

#include <QPainter>

TechLinks::TechLinks(QQuickItem* parent) : QQuickPaintedItem(parent)
{
    setAntialiasing(true);
}

void TechLinks::SetView(TechController* view)
{
    _view = view;
    if (view)
        connect(view, &ContextView::changed, this, &TechLinks::Gather);
}

void TechLinks::SetPixelsPerUnit(qreal value)
{
    _pixelsPerUnit = value;
    // The texture grows with the scale so that the ribbons stay sharp: an item of 200 by 600 at
    // 1.5 pixels per unit gets 300 by 900.
    setTextureSize((size() * value).toSize());
}

void TechLinks::componentComplete()
{
    QQuickPaintedItem::componentComplete();
    // QML may set the scale before the size, so the texture size is worked out again once all
    // properties are in place.
    SetPixelsPerUnit(_pixelsPerUnit);
    Gather();
}

void TechLinks::Gather()
{
    const auto placeOf = [](const TechContext& tech) { return QPoint(tech.X() - 1, tech.Y() - 1); };
    std::vector<Link> links;
    for (const TechContext* tech : _view->Techs())
        for (const TechContext* needed : TechView::Requirements(*tech)) {
            // A link from column 1 to column 3 is kept by the items of columns 1, 2 and 3, and
            // skipped by 0 and 4.
            if (_column < placeOf(*needed).x() || _column > placeOf(*tech).x())
                continue;
            const bool isSelected = _view->SelectedTech() == tech || _view->SelectedTech() == needed;
            const Look look = isSelected ? Look::Selected : needed->Explored() ? Look::Known : Look::Unknown;
            links.push_back({placeOf(*needed), placeOf(*tech), look});
        }
    // Later links are painted over earlier ones, so the selected ones must come last.
    std::ranges::stable_sort(links, {}, &Link::Shade);
    if (std::exchange(_links, links) != links)
        update();
}

QPainterPath TechLinks::PathOf(const Link& link) const
{
    // The space between two neighbouring cards, half of it on each side: a width of 200 with a
    // card of 160 gives 40, so a card starts at 20.
    const qreal gap = width() - _card.width();
    const auto leftOf = [&](QPoint place) {
        return QPointF((place.x() - _column) * width() + gap / 2, place.y() * _rowHeight + _card.height() * 0.42);
    };
    // All long ribbons at once would be a tangle: only their ends show, until one of their cards is chosen.
    const bool isLong = link.To.x() - link.From.x() > 1;
    if (isLong && link.Shade != Look::Selected) {
        QPainterPath ends;
        const QPointF lower(0, _card.height() * 0.16), stub(gap * 0.14, 0);
        // The sign points from the dot back to its card: left for the card where the link starts,
        // right for the one where it ends.
        for (const auto& [tip, inward] :
             {std::pair{leftOf(link.From) + QPointF(_card.width(), 0) + stub, -1}, {leftOf(link.To) - stub, 1}}) {
            ends.addEllipse(tip + lower, 4, 4);
            ends.moveTo(tip + lower + QPointF(4 * inward, 0));
            ends.lineTo(tip + lower + QPointF(gap * inward, 0));
        }
        return ends;
    }
    QPainterPath path(leftOf(link.From) + QPointF(_card.width() / 2, 0));
    const auto runAndBend = [&](QPointF to) {
        // It runs level up to one gap before the target and bends only within that gap, so the
        // height changes between columns.
        const QPointF from(to.x() - gap, path.currentPosition().y());
        path.lineTo(from);
        path.cubicTo(from + QPointF(gap * 0.6, 0), to - QPointF(gap * 0.6, 0), to);
    };
    // Past other cards it runs between two rows, on a lane of its own.
    if (isLong) {
        // The row numbers pick the space: rows 0 and 2 add up to 2 and use the one above row 1,
        // rows 1 and 2 add up to 3 and use the one above row 2.
        const int rowBelow = link.From.y() + link.To.y() > 2 ? 2 : 1;
        // The lane is 1, 2 or 3 and divides the space between rows into quarters. With rows of 100
        // and cards of 80, lane 2 above row 1 lies at 100 - 20 * 2 / 4 = 90. Links from the same
        // card share a lane.
        const qreal lane = (link.From.x() + link.From.y()) % 3 + 1;
        const qreal y = rowBelow * _rowHeight - (_rowHeight - _card.height()) * lane / 4;
        runAndBend({leftOf(link.From).x() + width(), y});
    }
    runAndBend(leftOf(link.To));
    path.lineTo(leftOf(link.To) + QPointF(_card.width() / 2, 0));
    return path;
}

void TechLinks::paint(QPainter* painter)
{
    // The pens are indexed by the value of Look, so a new look needs its pen at the same position.
    static const QPen pens[] = {{QColor("#b39868"), 3.5}, {QColor("#2f6a93"), 4.5}, {QColor("#b0432a"), 7}};
    for (const Link& link : _links)
        painter->strokePath(PathOf(link), pens[int(link.Shade)]);
}
