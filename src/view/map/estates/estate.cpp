/*
 * Plans what stands on a cell and the floors beneath it. LayOut() chooses a plan by the state of
 * the land, marks out a yard with its fence where the plan has one, and then asks a Surveyor for
 * places. Each piece put down takes room from the spots around it, so the order of placing decides
 * who gets the good ones. OfWonder() makes the same kind of result for a single wonder, and
 * Clears() reads the finished floors to tell where trees would be in the way.
 */
#include "view/map/estates/estate.h"

#include "shell/common/qt_text.h"
#include "view/map/map_geometry.h"

#include <numeric>

namespace {

/// What the card and the icons of a cell cover around its place at the usual zoom: to the right, and up.
const QRectF MarkerArea(QPointF(-24, -24), QPointF(20, 14));
constexpr qreal LaneWidth = 6;     // between a yard and the border of its cell
constexpr qreal FootRadius = 0.41; // of the width of a picture
constexpr qreal TreeReach = 21;    // how much of the ground behind it a tree hides
constexpr int Necropolis = 20;     // so many wonders leave no room to live between them
constexpr float FenceLength = 11;
constexpr QRgb Pavement = 0xe8c2a583, Lane = 0xa0f0d9a4;

qreal Distance(QPointF a, QPointF b)
{
    return std::hypot(a.x() - b.x(), a.y() - b.y());
}

bool IsDry(const Plot& plot, QPointF at)
{
    return plot.Terrain.Ground->HeightAt({float(at.x()), float(at.y())}) > 0.5f;
}

/// The dry land that can be reached straight from the middle of the cell, so far short of its border.
Floor YardOf(const Plot& plot, qreal inset, QRgb colour)
{
    constexpr qreal ShortestSide = 12, LongestSide = 30;
    // The middle lies halfway between the marker and the mean of the corners: with the marker at
    // (0, 0) and the mean at (10, 0) it is (5, 0).
    Floor yard{std::accumulate(plot.Outline.begin(), plot.Outline.end(), plot.Marker * plot.Outline.size())
                   / (2.0 * plot.Outline.size()),
               {},
               colour};
    for (qsizetype i = 0; i < plot.Outline.size(); ++i) {
        const QLineF edge(plot.Outline[i], plot.Outline[(i + 1) % plot.Outline.size()]);
        // Long edges get more rays, so that the yard can follow a shore between two corners: an
        // edge of 70 gets 3.
        const int sides = qCeil(edge.length() / LongestSide);
        for (int side = 0; side < sides; ++side) {
            const QPointF step = QVector2D(edge.pointAt(qreal(side) / sides) - yard.Middle).normalized().toPointF();
            // Walks outwards in steps of one unit and stops at the inset or when the ground 3
            // units further on is wet. Land behind a bay is therefore not reached.
            QPointF corner = yard.Middle + step;
            while (MapGeometry::DistanceToOutline(corner, plot.Outline) > inset && IsDry(plot, corner + 3 * step))
                corner += step;
            // Drops corners that crowd the one before, which would make very short lengths of
            // fence.
            if (yard.Outline.isEmpty() || Distance(corner, yard.Outline.last()) > ShortestSide)
                yard.Outline << corner;
        }
    }
    return yard;
}

/// With 4 corners it lies like the ground of the pictures.
Floor FloorAround(QPointF middle, qreal radius, int corners, QRgb colour, const Bearing& bearing)
{
    Floor floor{middle, {}, colour};
    for (int corner = 0; corner < corners; ++corner) {
        const qreal angle = 2 * M_PI * corner / corners;
        // Depth is squeezed to 0.82, so a round floor becomes an ellipse.
        floor.Outline << middle + (bearing.Right * std::cos(angle) + bearing.Ahead * std::sin(angle) * 0.82) * radius;
    }
    return floor;
}

/// The length nearest to the player is left out: that is the gate.
QList<Sprite> FenceAround(const QPolygonF& yard, std::string_view picture, const Plot& plot)
{
    QList<Sprite> lengths;
    for (qsizetype i = 0; i < yard.size(); ++i) {
        const QLineF side(yard[i], yard[(i + 1) % yard.size()]);
        // The lengths are fitted to the side: one of 40 gets 4 of 10 each. Even a side of no
        // length gets one, so there is something to take out for the gate.
        const qreal count = std::max(1, qRound(side.length() / FenceLength));
        const QPointF seen = plot.Bearing.Seen(side.p2() - side.p1());
        for (int length = 0; length < count; ++length) {
            const QVector3D from = plot.Terrain.SurfaceAt(side.pointAt(length / count)),
                            to = plot.Terrain.SurfaceAt(side.pointAt((length + 1) / count));
            lengths << Sprite{.Picture = ToQt(picture),
                              .Foot = (from + to) / 2,
                              .Width = FenceLength,
                              .Shade = seen.x() * seen.y() > 0 ? 0.8f : 1,
                              .Along = (to - from) * 1.04f};
        }
    }
    lengths.erase(std::ranges::min_element(
        lengths, {}, [&](const Sprite& length) { return plot.Bearing.Seen(MapGeometry::Flat(length.Foot)).y(); }));
    return lengths;
}

/// Hands out the places of a plot, one piece after the other.
class Surveyor {
public:
    Surveyor(const Plot& plot, const QPolygonF& within)
    {
        constexpr qreal Step = 3.5, Shore = 9;
        const QRectF bounds = within.boundingRect();
        for (qreal z = bounds.top(); z < bounds.bottom(); z += Step)
            for (qreal x = bounds.left(); x < bounds.right(); x += Step) {
                const QPointF at(x, z);
                // A spot needs dry land 9 units away in four directions as well, which keeps
                // pieces off the shore.
                const auto isDry = [&](QPointF way) { return IsDry(plot, at + way * Shore); };
                if (within.containsPoint(at, Qt::OddEvenFill)
                    && std::ranges::all_of(std::array<QPointF, 5>{{{}, {1, 0}, {-1, 0}, {0, 1}, {0, -1}}}, isDry))
                    _spots.push_back(
                        {at, plot.Bearing.Seen(at - plot.Marker), MapGeometry::DistanceToOutline(at, within)});
            }
    }

    void Occupy(QPointF at, qreal width)
    {
        // Room is the distance to the nearest obstacle, at first the outline. A piece of width 20
        // that stands 30 away leaves 30 - 8.2 = 21.8.
        for (Spot& spot : _spots)
            spot.Room = std::min(spot.Room, Distance(spot.At, at) - width * FootRadius);
    }

    /// Roomy, and behind the marker rather than before it. A cramped one rather than none.
    std::optional<QPointF> BestPlace(qreal width) const
    {
        return Choose([=](const Spot& spot) {
            // Spare room counts only up to 3 units; beyond that, nearness to the upper edge of the
            // marker decides, where 50 units cost as much as 3 of room. Negative room is still a
            // finite worth, so a cramped spot can win.
            return std::min(SpareRoom(spot, width), 3.0) - 0.06 * Distance(spot.Seen, {0, MarkerArea.bottom()});
        });
    }

    std::optional<QPointF> PlaceNear(QPointF other, qreal width) const
    {
        // Infinity marks a spot as out of the question; Choose() then returns nothing if no other
        // is left.
        return Choose(
            [=](const Spot& spot) { return SpareRoom(spot, width) < 0 ? -INFINITY : -Distance(spot.At, other); });
    }

    std::optional<QPointF> OpenPlace(qreal width) const
    {
        return Choose(
            [=](const Spot& spot) { return SpareRoom(spot, width) < 0 ? -INFINITY : SpareRoom(spot, width); });
    }

private:
    struct Spot {
        QPointF At;
        QPointF Seen; // from the marker
        qreal Room;
    };

    /// Negative when a piece of that width would touch another, or be covered by the marker.
    static qreal SpareRoom(const Spot& spot, qreal width)
    {
        const qreal x = spot.Seen.x(), y = spot.Seen.y();
        // The largest of the four gaps counts, since being clear on one side is enough. The
        // picture is taken to reach 0.3 of its width to each side, 0.4 up and 0.15 down from its
        // foot. Width 20 at (0, 30) gives 30 - 3 - 14 = 13.
        const qreal fromMarker = std::max({MarkerArea.left() - x - width * 0.3, x - width * 0.3 - MarkerArea.right(),
                                           MarkerArea.top() - y - width * 0.4, y - width * 0.15 - MarkerArea.bottom()});
        return std::min(spot.Room - width * FootRadius, fromMarker);
    }

    std::optional<QPointF> Choose(const std::function<qreal(const Spot&)>& worth) const
    {
        const auto best = std::ranges::max_element(_spots, {}, worth);
        // There may be no spots at all, in a small or wet cell, so the end is checked before it is
        // read.
        return best == _spots.end() || std::isinf(worth(*best)) ? std::nullopt : std::optional(best->At);
    }

    std::vector<Spot> _spots;
};

std::vector<EstatePlan::Piece> PiecesOf(const EstatePlan& plan, bool isRebuilt, float scale)
{
    // The chief pieces stay in front, because LayOut() gives the first one the best place.
    std::vector pieces = plan.Chief;
    // Land being rebuilt also shows two pieces of its building site.
    if (isRebuilt)
        pieces.insert(pieces.end(), 2, SiteOf(plan).Common.back());
    for (int i = 0; i < plan.Count; ++i)
        pieces.push_back(plan.Common[i % plan.Common.size()]);
    for (EstatePlan::Piece& piece : pieces)
        piece.Width *= scale;
    return pieces;
}

}

Estate Estate::LayOut(const LandUse& use, const Plot& plot)
{
    Estate estate{plot.Outline.boundingRect()};
    const EstatePlan* plan = !use.Plan                      ? nullptr
                             : use.State == LandUse::Rising ? &SiteOf(*use.Plan)
                             : use.State == LandUse::Ruined ? &RuinsOf(*use.Plan)
                                                            : use.Plan;
    // A village has no yard: it may use the whole cell, and each of its pieces brings its own
    // floor.
    const bool hasYard = plan && plan->Over != EstatePlan::Village;
    QPolygonF within = plot.Outline;
    if (hasYard) {
        Floor yard = YardOf(plot, LaneWidth, plan->Ground);
        within = yard.Outline;
        yard.IsPaved = plan->IsPaved;
        yard.HasKerb = !plan->Fence.empty();
        if (yard.HasKerb)
            estate.Sprites = FenceAround(within, plan->Fence, plot);
        // This floor ends 1 unit from the border and the yard 6, which leaves a strip of about 5
        // around the yard.
        if (plan->Over != EstatePlan::Field && use.State != LandUse::Rising)
            estate.Floors << YardOf(plot, 1, Lane);
        estate.Floors << yard;
    }

    Surveyor surveyor(plot, within);
    // Wonders claim their room before anything else is placed, with a fifth added to their width.
    // Their sprites are not added here.
    for (const Sprite& wonder : use.Wonders)
        surveyor.Occupy(MapGeometry::Flat(wonder.Foot), wonder.Width * 1.2);
    const auto put = [&](const EstatePlan::Piece& piece, QPointF at) {
        // Has to happen before the next place is sought, or two pieces could share a spot.
        surveyor.Occupy(at, piece.Width);
        estate.Sprites << Sprite{.Picture = ToQt(piece.Picture),
                                 .Foot = plot.Terrain.SurfaceAt(at),
                                 .Width = piece.Width,
                                 .IsMirrored = piece.TurnsRound && qRound(at.x() + 3 * at.y()) % 2};
        // Derived from the place in the same way each time, the floor moves with its piece.
        if (!hasYard)
            estate.Floors << FloorAround(at, piece.Width * 0.7, 10, plan ? plan->Ground : Lane, plot.Bearing);
    };
    const EstatePlan::Piece wonderSite{"wonder_site", 54 * plot.Scale};
    if (const auto site = use.HasWonderSite ? surveyor.BestPlace(wonderSite.Width) : std::nullopt)
        put(wonderSite, *site);
    // A wonder's building site is kept even on land without a plan.
    if (!plan || use.Wonders.size() >= Necropolis)
        return estate;

    const std::vector pieces = PiecesOf(*plan, use.State == LandUse::Rebuilt, plot.Scale);
    // Without a single usable spot this falls back to the marker, which isFirst below takes as a
    // sign that there is no best place.
    const QPointF chief = surveyor.BestPlace(pieces[0].Width).value_or(plot.Marker);
    const bool isScattered = hasYard && plan->Over != EstatePlan::Quarter;
    for (const EstatePlan::Piece& piece : pieces) {
        // Beside wonders the first piece gets no special place and has to find room like the
        // others.
        const bool isFirst = &piece == pieces.data() && use.Wonders.isEmpty() && chief != plot.Marker;
        // Fields and other yards spread their pieces out, a quarter gathers them around the marker
        // and a village around the chief's place. A piece that finds no room is left out.
        if (const auto at = isFirst       ? chief
                            : isScattered ? surveyor.OpenPlace(piece.Width)
                                          : surveyor.PlaceNear(hasYard ? plot.Marker : chief, piece.Width))
            put(piece, *at);
    }
    return estate;
}

Estate Estate::OfWonder(const Sprite& wonder, const Bearing& bearing)
{
    Floor court = FloorAround(MapGeometry::Flat(wonder.Foot), wonder.Width * 0.62, 4, Pavement, bearing);
    court.IsPaved = court.HasKerb = true;
    // Wider than the court by the reach of a tree, since Clears() rejects whatever lies outside
    // the area, even a tree that would hide the court.
    const qreal reach = wonder.Width * 0.62 + TreeReach;
    return {{court.Middle - QPointF(reach, reach), QSizeF(2 * reach, 2 * reach)}, {court}, {wonder}};
}

bool Estate::Clears(QPointF place, const Bearing& bearing) const
{
    // A tree that grew just before a floor would hide what stands on it.
    return Area.contains(place) && std::ranges::any_of(Floors, [&](const Floor& floor) {
               // Tests the place itself and the points 10.5 and 21 units behind it; a floor under
               // one of them is enough.
               return std::ranges::any_of(std::array{0.0, TreeReach / 2, TreeReach}, [&](qreal behind) {
                   return floor.Outline.containsPoint(place + bearing.Ahead * behind, Qt::OddEvenFill);
               });
           });
}
