/*
 * Keeps track of how far the clouds over each cell have lifted and turns that into a cover picture
 * and a list of cloud sprites. Exploring a cell, or a request to remove its fog, gives it a fader
 * in _removers; cells in _riverFog have a second one that runs the other way. Step() advances the
 * faders and marks the view dirty when something has changed. Cover() and Billows() both read the
 * result through Clearness(), so picture and sprites stay in step.
 */
#include "view/map/clouds_view.h"

#include "core/game_context.h"
#include "core/global.h"
#include "core/sound_system.h"
#include "view/map/map_geometry.h"

#include <QPainter>
#include <QPointer>
#include <QRandomGenerator>

namespace {

constexpr std::string_view RiverCells[]{"MW01", "MW02", "MW03", "MW04", "MW05"};
// The margin of 256 units is 32 pixels of the picture on each side.
constexpr int UnitsPerPixel = 8, Margin = 256;
constexpr float BillowWidth = 62, BillowGap = 25;

/// A third of each pixel goes to its neighbours in the row; the result lies on its side.
QImage BlurAndTurn(const QImage& image)
{
    // Rows become columns, so a second run blurs the other direction and sets the picture upright
    // again.
    QImage turned(image.height(), image.width(), image.format());
    uchar* const target = turned.bits();
    const qsizetype targetLine = turned.bytesPerLine();
    const int last = image.width() - 1;
    for (int y = 0; y < image.height(); ++y) {
        const uchar* line = image.constScanLine(y);
        for (int x = 0; x <= last; ++x)
            for (int part = 0; part < 4; ++part) {
                const uchar* at = line + 4 * x + part;
                // At either end of a row the pixel itself stands in for the missing neighbour, so
                // the edges do not darken. The sum is taken as int and cannot overflow a byte:
                // 255, 255 and 0 give 170.
                target[x * targetLine + 4 * y + part] = uchar((at[x > 0 ? -4 : 0] + *at + at[x < last ? 4 : 0]) / 3);
            }
    }
    return turned;
}

/// It grows out of the cell's place.
void DrawPiece(QPainter& painter, const CellContext& cell, float factor, QColor colour, float rim)
{
    const MapGeometry geometry = MapGeometry::Of(cell);
    const QPointF place = MapGeometry::Flat(geometry.PlaceOf(cell));
    painter.save();
    // Moving to the place, scaling and moving back keeps the place fixed while the outline grows
    // around it.
    painter.translate(place);
    painter.scale(factor, factor);
    painter.translate(-place);
    painter.setOpacity(factor);
    // Half of the pen lies outside the outline, so at full size the piece reaches the rim's width
    // beyond it. The pen shrinks with the factor too.
    painter.setPen(QPen(colour, 2 * rim, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
    painter.setBrush(colour);
    painter.drawPolygon(geometry.OutlineOf(cell));
    painter.restore();
}

}

float CloudCover::ClearnessAt(QPointF place) const
{
    // The reverse of the mapping in Cover(): with its margin, place (0, 0) is pixel (32, 32).
    const QPointF pixel = (place - Area.topLeft()) / UnitsPerPixel;
    const int x = int(pixel.x()), y = int(pixel.y());
    // The first of the four bytes is red, which holds the clearness. Places off the picture count
    // as fully clouded.
    return Picture.valid(x, y) ? Picture.constScanLine(y)[4 * x] / 255.f : 0;
}

bool CloudFader::Step(float seconds)
{
    const float before = _factor;
    _factor = std::clamp(_factor + _speed * seconds, 0.f, 1.f);
    // A fader at rest reports no change, which spares a redraw on every step.
    return _factor != before;
}

CloudsView::CloudsView(QObject* parent) : ContextView(parent)
{
    const GameContext& game = GameContext::Current();
    for (CellContext* cell : game.AllCells()) {
        On(cell->OnExplored, [this, cell] { PlayExploreEffect(*cell); });
        if (std::ranges::count(RiverCells, cell->ID()) && !cell->IsExplored())
            _riverFog.emplace(cell, 1);
    }
    On(MapViewController::Instance().RemoveFogForCell, [this](CellContext& cell) { RemoveFogForCell(cell, true); });
    Global::Flags::Instance().AlternativeClouds = true;
}

void CloudsView::InitCellsFog()
{
    // Cells that already have a remover are passed over, so a fade is seen only if this runs
    // before Step() has cleared them at once.
    for (const auto& cell : GameContext::Current().GetCurrentMapContext().GetAllCells())
        if (cell->IsExplored())
            RemoveFogForCell(*cell, true);
}

void CloudsView::PlayExploreEffect(CellContext& cell)
{
    // The queue may outlive the view, hence the guarded pointer. The cell is held by reference and
    // has to live until the action has run.
    EffectQueue::Instance().AddAction([view = QPointer(this), &cell] {
        SoundController::PlayImmediately("order_explore_whoosh");
        if (view && Global::Flags::Instance().AlternativeClouds)
            view->RemoveFogForCell(cell, true);
        // Step() leaves an explored cell clouded while this is set, so it is cleared even when the
        // view is gone.
        cell.AnimateExploring = false;
        cell.NotifySubscribers();
    });
}

void CloudsView::RemoveFogForCell(const CellContext& cell, bool animateFade)
{
    // The first call for a cell decides how it clears. Later ones, such as those from each Step(),
    // find the entry and cannot restart a fade.
    const auto [remover, isNew] = _removers.emplace(&cell, 0);
    if (!isNew)
        return;
    // Only a cell of the kind of map now on show fades, city or not; elsewhere nobody would see
    // it.
    const bool fades = animateFade && cell.CityCell() == GameContext::Current().IsCurrentContextCityMap();
    fades ? remover->second.StartFadeOut() : remover->second.ShowImmediately();
    if (const auto river = _riverFog.find(&cell); river != _riverFog.end())
        fades ? river->second.StartHide() : river->second.HideImmediately();
    MarkDirty();
}

void CloudsView::Step(double seconds)
{
    for (const auto& cell : GameContext::Current().GetCurrentMapContext().GetAllCells())
        if (cell->IsExplored() && !cell->AnimateExploring)
            RemoveFogForCell(*cell, false);
    for (auto* faders : {&_removers, &_riverFog})
        for (auto& [cell, fader] : *faders)
            if (fader.Step(float(seconds)))
                MarkDirty();
    if (const bool disabled = Global::Flags::Instance().CloudsDisabled;
        std::exchange(_areDisabled, disabled) != disabled)
        MarkDirty();
}

float CloudsView::Clearness(const CellContext& cell) const
{
    const auto remover = _removers.find(&cell);
    return _areDisabled ? 1 : remover == _removers.end() ? 0 : remover->second.FadeFactor();
}

CloudCover CloudsView::Cover(const MapContext& map) const
{
    const QRectF area = QRectF({}, MapGeometry(map).TerrainSize()).adjusted(-Margin, -Margin, Margin, Margin);
    QImage picture((area.size() / UnitsPerPixel).toSize(), QImage::Format_RGBX8888);
    picture.fill(_areDisabled ? Qt::red : Qt::black);
    QPainter painter(&picture);
    painter.setRenderHint(QPainter::Antialiasing);
    // Scale comes before the shift, so that the margin is given in units of the world.
    painter.scale(1.0 / UnitsPerPixel, 1.0 / UnitsPerPixel);
    painter.translate(Margin, Margin);
    const auto drawHoles = [&](QColor colour, float rim) {
        for (const auto& cell : map.GetAllCells())
            if (const float clearness = Clearness(*cell); clearness > 0)
                DrawPiece(painter, *cell, clearness, colour, rim);
    };
    // Beyond the rim of the map one sees some way into the distance; over unknown cells not at all.
    drawHoles(QColor(80, 0, 0), 120);
    drawHoles(QColor(150, 0, 0), 85);
    drawHoles(Qt::red, 55);
    // Blacks out the glow that reached over cells not yet fully clear, including those still
    // fading.
    for (const auto& cell : map.GetAllCells())
        if (Clearness(*cell) < 1)
            DrawPiece(painter, *cell, 1, Qt::black, 4);
    // The fog list holds cells of all maps, so those that are not on this one are left out.
    for (const auto& [cell, fader] : _riverFog)
        if (map.FindCell(cell->ID()) && fader.FadeFactor() > 0)
            DrawPiece(painter, *cell, fader.FadeFactor(), Qt::green, 1);
    // Opens the holes again over the black and the green. Without this pass a fading cell would
    // stay dark until it was wholly clear, and then jump.
    drawHoles(Qt::red, 13);
    painter.end();
    // Two runs, for the blur across and the blur down.
    return {BlurAndTurn(BlurAndTurn(picture)), area};
}

std::vector<CloudsView::Billow> CloudsView::Gather(const MapContext& map, const Bearing& bearing)
{
    const MapGeometry geometry(map);
    QRandomGenerator chance(1); // the same sky in every game
    std::vector<Billow> billows;
    for (const auto& cell : map.GetAllCells()) {
        const QPolygonF outline = geometry.OutlineOf(*cell);
        const std::vector<CellContext*> neighbours = GameContext::Current().GetNeighbours(*cell);
        qreal along = BillowGap / 2;
        for (qsizetype i = 0; i < outline.size(); ++i) {
            const QLineF edge(outline[i], outline[(i + 1) % outline.size()]);
            // This normal points into the cell only if outlines run the right way round; the
            // search for the neighbour below relies on it as well.
            const QPointF inward = QPointF(-edge.dy(), edge.dx()) / edge.length();
            for (; along < edge.length(); along += BillowGap) {
                const QPointF at = edge.pointAt(along / edge.length());
                const auto beside = std::ranges::find_if(neighbours, [&](const CellContext* other) {
                    // Looks 3 units beyond the border. Where no neighbour lies there, no billow is
                    // placed.
                    return geometry.OutlineOf(*other).containsPoint(at - inward * 3, Qt::OddEvenFill);
                });
                if (beside == neighbours.end())
                    continue;
                // Far enough back to leave the open cell in view, although it is wider than high.
                const float width = BillowWidth * float(0.75 + chance.bounded(0.5));
                // Borders seen from the side push the billow back further, up to about 0.4 of its
                // width instead of 0.27.
                const qreal back = width * (0.27 + 0.13 * std::abs(bearing.Seen(inward).x())) + chance.bounded(7.0);
                const QPointF foot = at + inward * back - bearing.Ahead * width * 0.24;
                billows.push_back({{.Picture = "cloud_" + QString::number(chance.bounded(1, 4)),
                                    .Foot = {float(foot.x()), 0, float(foot.y())},
                                    .Width = width,
                                    .Shade = float(0.96 + chance.bounded(0.04))},
                                   cell.get(),
                                   *beside});
            }
            // The rest carries over the corner and keeps the spacing even: on an edge of 60 the
            // billows stand at 12.5 and 37.5, and the next one at 2.5 on the following edge.
            along -= edge.length();
        }
    }
    return billows;
}

QList<Sprite> CloudsView::Billows(const MapContext& map, const Bearing& bearing)
{
    // Laid out once for each map, with the bearing of that first call; afterwards only the look
    // changes.
    if (!_billows.contains(&map))
        _billows[&map] = Gather(map, bearing);
    QList<Sprite> shown;
    for (const Billow& billow : _billows[&map]) {
        const float lifted = Clearness(*billow.Over);
        Sprite sprite = billow.Look;
        // Shows only where a clouded cell meets an open one. A shared border has billows from both
        // sides, and two clouded or two clear cells hide them all.
        sprite.Opacity = (1 - lifted) * Clearness(*billow.Beside);
        // Rises slowly at first: 7.5 units at half clearness, 30 at the end.
        sprite.Foot.setY(30 * lifted * lifted);
        sprite.Width *= 1 + 0.4f * lifted;
        if (sprite.Opacity > 0)
            shown << sprite;
    }
    return shown;
}
