/*
 * Keeps track of how far the clouds have lifted from each cell, and turns that into a cover
 * picture and billow sprites. Exploring, the rules and the check in Step all lead to
 * RemoveFogForCell, which gives a cell its one fader; Step then moves the faders and marks the
 * view dirty while they change. Cover and Billows both read Clearness, so the hole and the billows
 * around it move together. Sheets and billow positions are worked out once for each map and kept
 * under its address, so maps and cells must stay where they are.
 */
#include "view/map/sky/clouds_view.h"

#include "core/game_context.h"
#include "core/rules/global.h"
#include "core/sound/sound_system.h"
#include "view/map/map_geometry.h"
#include "view/map/terrain/line_utility.h"

#include <QPainterPath>
#include <QPointer>
#include <QRandomGenerator>

namespace {

constexpr std::string_view RiverCells[]{"MW01", "MW02", "MW03", "MW04", "MW05"};

struct BillowRow {
    float Width, Gap, Back, Opacity;
};
// The second row has wider, fainter billows at double the spacing, and stands 22 units farther
// back.
constexpr BillowRow BillowRows[]{{60, 29, 0, 1}, {80, 58, 22, 0.7f}};

/// Points at even distances along an outline, each with the way out.
std::vector<std::pair<QPointF, QPointF>> WalkAround(const QPolygonF& outline, qreal gap)
{
    std::vector<std::pair<QPointF, QPointF>> points;
    // What is left of the gap is carried round each corner. With a gap of 29 and a first edge of
    // 50, points lie at 14.5 and 43.5, and the next at 72.5 - 50 = 22.5 on the second edge.
    qreal along = gap / 2;
    for (qsizetype i = 0; i < outline.size(); ++i) {
        const QLineF edge(outline[i], outline[(i + 1) % outline.size()]);
        const QPointF outward = FromGround(JamGeom::LineUtility::EdgeNormal(ToGround(edge.p1()), ToGround(edge.p2())));
        for (; along < edge.length(); along += gap)
            points.emplace_back(edge.pointAt(along / edge.length()), outward);
        along -= edge.length();
    }
    return points;
}

}

// The speed is not reset at the end; clamping holds the factor there, and the result turns false,
// so a finished fader causes no more repainting.
bool CloudFader::Step(float seconds)
{
    const float before = _factor;
    _factor = std::clamp(_factor + _speed * seconds, 0.f, 1.f);
    return _factor != before;
}

CloudsView::CloudsView(QObject* parent) : ContextView(parent)
{
    const GameContext& game = GameContext::Current();
    for (CellContext* cell : game.AllCells()) {
        On(cell->OnExplored, [this, cell] { PlayExploreEffect(*cell); });
        // Mist starts at full strength and stands still until the cell is uncovered. River cells
        // that are already explored get no entry, which Cover takes as no mist.
        if (std::ranges::count(RiverCells, cell->ID()) && !cell->IsExplored())
            _riverFog.emplace(cell, 1);
    }
    On(MapViewController::Instance().RemoveFogForCell, [this](CellContext& cell) { RemoveFogForCell(cell, true); });
    Global::Flags::Instance().AlternativeClouds = true;
}

// Has to run once the map is the current one but before the next Step, which would otherwise open
// the same cells without a fade. Cells that already have a remover are left as they are.
void CloudsView::InitCellsFog()
{
    for (const auto& cell : GameContext::Current().GetCurrentMapContext().GetAllCells())
        if (cell->IsExplored())
            RemoveFogForCell(*cell, true);
}

void CloudsView::PlayExploreEffect(CellContext& cell)
{
    // The action may run after the view is gone, hence the QPointer; the sound and the cell's own
    // state are then still dealt with. The cell is held by reference and must live until then.
    EffectQueue::Instance().AddAction([view = QPointer(this), &cell] {
        SoundController::PlayImmediately("order_explore_whoosh");
        if (view && Global::Flags::Instance().AlternativeClouds)
            view->RemoveFogForCell(cell, true);
        // Step passes over the cell while this is set. It is cleared only after the remover
        // exists, or Step could open the cell at once and the fade would be lost.
        cell.AnimateExploring = false;
        cell.NotifySubscribers();
    });
}

void CloudsView::RemoveFogForCell(const CellContext& cell, bool animateFade)
{
    // Only the first request for a cell counts. Later ones, such as those Step makes in every
    // frame, neither restart a fade nor cut it short.
    const auto [remover, isNew] = _removers.emplace(&cell, 0);
    if (!isNew)
        return;
    // A fade is only worth playing on the kind of map now shown; cells of the other open at once.
    const bool fades = animateFade && cell.CityCell() == GameContext::Current().IsCurrentContextCityMap();
    fades ? remover->second.StartFadeOut() : remover->second.ShowImmediately();
    // Mist hides at 1.1 a second against 1 for the hole, so it is gone just before the hole is
    // complete.
    if (const auto river = _riverFog.find(&cell); river != _riverFog.end())
        fades ? river->second.StartHide() : river->second.HideImmediately();
    MarkDirty();
}

void CloudsView::Step(double seconds)
{
    // Catches cells that were explored without an effect, and opens them without a fade.
    for (const auto& cell : GameContext::Current().GetCurrentMapContext().GetAllCells())
        if (cell->IsExplored() && !cell->AnimateExploring)
            RemoveFogForCell(*cell, false);
    for (auto* faders : {&_removers, &_riverFog})
        for (auto& [cell, fader] : *faders)
            if (fader.Step(float(seconds)))
                MarkDirty();
    // The exchange stores the new flag and compares the old one, so switching the clouds on or off
    // repaints even when no fader moves.
    if (const bool disabled = Global::Flags::Instance().CloudsDisabled;
        std::exchange(_areDisabled, disabled) != disabled)
        MarkDirty();
}

// A cell without a remover is still covered; disabled clouds make every cell clear.
float CloudsView::Clearness(const CellContext& cell) const
{
    const auto remover = _removers.find(&cell);
    return _areDisabled ? 1 : remover == _removers.end() ? 0 : remover->second.FadeFactor();
}

CloudCover CloudsView::Cover(const MapContext& map)
{
    // The sheet is constructed only if the map has none yet, since measuring all distances is the
    // costly part.
    const CloudSheet& sheet = _sheets.try_emplace(&map, map).first->second;
    const auto riverMist = [this](const CellContext& cell) {
        const auto mist = _riverFog.find(&cell);
        return mist == _riverFog.end() ? 0 : mist->second.FadeFactor();
    };
    return _areDisabled ? sheet.NoCover() : sheet.Cover(std::bind_front(&CloudsView::Clearness, this), riverMist);
}

std::vector<CloudsView::Billow> CloudsView::Gather(const MapContext& map, const Bearing& bearing)
{
    const MapGeometry geometry(map);
    std::vector<std::pair<const CellContext*, QPainterPath>> cells;
    for (const auto& cell : map.GetAllCells())
        cells.emplace_back(cell.get(), QPainterPath()).second.addPolygon(geometry.OutlineOf(*cell));
    const auto cellAt = [&](QPointF place) {
        const auto found = std::ranges::find_if(cells, [=](const auto& cell) { return cell.second.contains(place); });
        return found == cells.end() ? nullptr : found->first;
    };

    // All draws come from one sequence, so adding or removing a draw changes every billow after
    // it.
    QRandomGenerator chance(1); // the same sky in every game
    std::vector<Billow> billows;
    for (const auto& cell : map.GetAllCells())
        for (const BillowRow& row : BillowRows)
            for (const auto& [at, outward] : WalkAround(geometry.OutlineOf(*cell), row.Gap)) {
                // Three units past the edge lies the neighbour, or nothing at the rim of the map.
                // A border between two cells is walked from both sides, which gives billows for
                // either of them being the open one.
                const CellContext* neighbour = cellAt(at + outward * 3);
                // Far enough back to leave the open cell in view, although it is wider than high.
                const float width = row.Width * float(0.7 + chance.bounded(0.6));
                // A billow of width 60 stands back 15 units, or 22.8 where the seen direction has
                // an x of 1. The row's own distance and up to a third of its gap are added, and 55
                // more at the rim, where the sheet's hole reaches farther out.
                const qreal back = width * (0.25 + 0.13 * std::abs(bearing.Seen(outward).x())) + row.Back
                                   + chance.bounded(row.Gap / 3) + (neighbour ? 0 : CloudSheet::BeyondRim);
                const QPointF middle = at + outward * back, foot = middle - bearing.Ahead * width * 0.24;
                // Near corners the middle can land in a third cell, or back in this one. Such a
                // billow is dropped, because it would fade with a cell it does not hang over.
                if (cellAt(middle) == neighbour)
                    billows.push_back({{.Picture = "cloud_" + QString::number(chance.bounded(1, 4)),
                                        .Foot = {float(foot.x()), 0, float(foot.y())},
                                        .Width = width,
                                        .Opacity = row.Opacity,
                                        .Shade = float(0.97 + chance.bounded(0.03))},
                                       neighbour,
                                       cell.get()});
            }
    return billows;
}

QList<Sprite> CloudsView::Billows(const MapContext& map, const Bearing& bearing)
{
    // Positions are gathered at the first call for a map; after that only opacity, height and
    // width are worked out anew.
    if (!_billows.contains(&map))
        _billows[&map] = Gather(map, bearing);
    QList<Sprite> shown;
    for (const Billow& billow : _billows[&map]) {
        // Beyond the rim there is no cell to explore, so these billows lift only when clouds are
        // disabled.
        const float lifted = billow.Over ? Clearness(*billow.Over) : float(_areDisabled);
        Sprite sprite = billow.Look;
        // Shows only between an open cell and a covered one. With the cell beside open and the one
        // below half lifted, opacity is halved, the height is 30 * 0.25 = 7.5 and the width grows
        // by a fifth.
        sprite.Opacity *= (1 - lifted) * Clearness(*billow.Beside);
        sprite.Foot.setY(30 * lifted * lifted);
        sprite.Width *= 1 + 0.4f * lifted;
        if (sprite.Opacity > 0)
            shown << sprite;
    }
    return shown;
}
