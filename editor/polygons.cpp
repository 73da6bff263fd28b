/*
 * Turns a grid of marks into polygons and those into triangles. TracePolygons scans the mask and
 * lets RollPath walk each border it has not met yet, as an outline or as a hole. Simplifying is a
 * separate step for the caller, and Triangulation feeds the paths to the GLU tessellator, whose
 * callbacks collect vertices and indices in a Tessellation.
 */
#include "editor/polygons.h"

#include <GL/glu.h>

#include <algorithm>
#include <cmath>
#include <deque>
#include <memory>

namespace JamGeom {

namespace {

// Neighbours in turning order, an eighth of a turn apart. RollPath counts on this order, and the
// opposite of an entry is four further on.
constexpr IntPoint offsets[]{{1, 0}, {1, 1}, {0, 1}, {-1, 1}, {-1, 0}, {-1, -1}, {0, -1}, {1, -1}};

IntPoint OffsetPoint(IntPoint point, int offsetIndex)
{
    return {point.X + offsets[offsetIndex % 8].X, point.Y + offsets[offsetIndex % 8].Y};
}

// The last test compares the corner's distance from the line without dividing by its length. For
// (0,0), (3,1), (4,2) the product is 2 and the length about 4.47, a distance of 0.45: dropped at
// 0.5, kept at 0.1.
bool IsNeedless(IntPoint before, IntPoint corner, IntPoint after, double distance)
{
    const double x = corner.X - before.X, y = corner.Y - before.Y;
    const double acrossX = after.X - before.X, acrossY = after.Y - before.Y;
    return std::hypot(x, y) <= distance || before == after
           || std::abs(x * acrossY - y * acrossX) < distance * std::hypot(acrossX, acrossY);
}

// Goes round the closed path until one full lap keeps every corner. Each removal gives its
// neighbours a new line to be tested against, so the count starts over.
void Clean(Path& path, double distance)
{
    for (std::size_t at = 0, kept = 0; path.size() >= 3 && kept < path.size();) {
        const std::size_t count = path.size();
        at %= count;
        if (IsNeedless(path[(at + count - 1) % count], path[at], path[(at + 1) % count], distance)) {
            path.erase(path.begin() + std::ptrdiff_t(at));
            kept = 0;
        } else {
            ++at;
            ++kept;
        }
    }
}

/// What the tessellator's callbacks work on. It keeps pointers to the corners until it has finished.
struct Tessellation {
    struct Corner {
        GLdouble Place[3];
        int Index = -1; // until a triangle uses it
    };

    Triangulation& Result;
    // A deque, because adding at its end leaves references to earlier corners valid; a vector
    // would move them while GLU still holds their addresses.
    std::deque<Corner> Corners{};

    Corner& Add(double x, double y) { return Corners.emplace_back(Corner{{x, y, 0}}); }

    static void OnVertex(Corner* corner, Tessellation* self)
    {
        if (corner->Index < 0) {
            corner->Index = int(self->Result.Vertices.size());
            self->Result.Vertices.push_back({float(corner->Place[0]), float(corner->Place[1]), 0});
        }
        self->Result.Indices.push_back(corner->Index);
    }
    static void OnCrossing(GLdouble* place, void**, GLfloat*, void** made, Tessellation* self)
    {
        *made = &self->Add(place[0], place[1]);
    }
    /// Whoever asks about edges gets single triangles, and no fans or strips.
    static void OnEdge(GLboolean) {}
};

}

void Mask::Set(IntPoint at, bool value)
{
    if (Contains(at.X, at.Y))
        _bits.At(at.Y, at.X) = value;
}

Path Polygon::SimplifyPath(Path path, PathQuality quality)
{
    // Straight runs go first: step by step, no corner lies far from the line to its next neighbour.
    Clean(path, 1e-6);
    Clean(path, QualitySlopes[int(quality)]);
    return path.size() >= 3 ? path : Path();
}

void Polygon::Simplify(PathQuality quality)
{
    Outline = SimplifyPath(Outline, quality);
    for (Path& hole : Holes)
        hole = SimplifyPath(hole, quality);
}

Path MaskExt::RollPath(const Mask& mask, IntPoint start)
{
    const bool value = mask[start];
    // Finds a neighbour of the other value, so that the walk starts its search from outside the
    // area.
    int direction = 0;
    while (direction < 8 && mask[OffsetPoint(start, direction)] == value)
        ++direction;
    // No border enters a cell twice from one side: a longer walk has missed its start and goes in circles.
    const std::size_t longest = 8 * std::size_t(mask.Width() + 2) * (mask.Height() + 2);
    Path path;
    for (IntPoint at = start; path.size() < longest;) {
        int turn = 0;
        while (turn < 8 && mask[OffsetPoint(at, direction + turn)] != value)
            ++turn;
        if (turn == 8)
            break;
        at = path.emplace_back(OffsetPoint(at, direction + turn));
        // The way back is four further on, and the search resumes one past it. After a step along
        // +x (0) it starts at 5, the neighbour at (-1,-1).
        direction = (direction + turn) % 8 + 5;
        if (at == start)
            break;
    }
    return path;
}

std::vector<Polygon> MaskExt::TracePolygons(const Mask& mask, SampleGrid<int>* idMap)
{
    std::vector<Polygon> polygons;
    SampleGrid<int> ids(mask.Height(), mask.Width());
    for (int y = 0; y < mask.Height(); ++y)
        for (int x = 0, id = 0; x <= mask.Width(); ++x) {
            const bool startsRun = mask[{x, y}];
            if (startsRun == mask[{x - 1, y}])
                continue;
            // The marked cell beside the change. In a row 1 1 0 1 1 the changes at 0, 2, 3 and 5
            // give the cells 0, 1, 3 and 4.
            const IntPoint border{startsRun ? x : x - 1, y};
            if (const int known = ids.At(y, border.X)) {
                id = known;
                continue;
            }
            const Path path = RollPath(mask, border);
            if (startsRun) {
                polygons.push_back({path});
                id = int(polygons.size());
            } else {
                // A border first met at the end of a run surrounds a hole. Its polygon is the last
                // one met in this row, and there is one, since a run has to start before it ends.
                polygons[id - 1].Holes.push_back(path);
            }
            for (const IntPoint point : path)
                ids.At(point.Y, point.X) = id;
        }
    if (idMap)
        *idMap = std::move(ids);
    return polygons;
}

Triangulation::Triangulation(std::span<const Polygon> polygons, bool clockwise)
{
    const std::unique_ptr<GLUtesselator, void (*)(GLUtesselator*)> owner(gluNewTess(), gluDeleteTess);
    GLUtesselator* tess = owner.get();
    // By the odd rule holes are cut out whichever way their paths run.
    gluTessProperty(tess, GLU_TESS_WINDING_RULE, GLU_TESS_WINDING_ODD);
    gluTessNormal(tess, 0, 0, 1);
    gluTessCallback(tess, GLU_TESS_VERTEX_DATA, reinterpret_cast<void (*)()>(Tessellation::OnVertex));
    gluTessCallback(tess, GLU_TESS_COMBINE_DATA, reinterpret_cast<void (*)()>(Tessellation::OnCrossing));
    gluTessCallback(tess, GLU_TESS_EDGE_FLAG, reinterpret_cast<void (*)()>(Tessellation::OnEdge));

    Tessellation work{*this};
    const auto addContour = [&](const Path& path) {
        gluTessBeginContour(tess);
        for (const IntPoint point : path) {
            Tessellation::Corner& corner = work.Add(point.X, point.Y);
            gluTessVertex(tess, corner.Place, &corner);
        }
        gluTessEndContour(tess);
    };
    gluTessBeginPolygon(tess, &work);
    for (const Polygon& polygon : polygons) {
        addContour(polygon.Outline);
        std::ranges::for_each(polygon.Holes, addContour);
    }
    gluTessEndPolygon(tess);
    // Turns every triangle over and keeps the threes together: 0 1 2 3 4 5 becomes 5 4 3 2 1 0.
    if (clockwise)
        std::ranges::reverse(Indices);
}

}
