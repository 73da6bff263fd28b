// Makes the ground of both maps from their cells: the land itself, and for each cell of the city map
// the looks that fields, thickets and swamps give it. Writes the .terrain files of data/terrain:
//     cmake --build build/release --target make_terrain && build/release/make_terrain data

#include "editor/map_file.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>

namespace {

constexpr int Spacing = 2;       // world units between samples
constexpr int Around = 512;      // how far the land goes on beyond the map
constexpr int AroundSpacing = 8; // the same ground, seen from farther away

using namespace GroundLayer;
using Layers = std::array<float, Count>;

using Point = GroundPoint;
using Cell = EditorCell;
using Map = MapFile;

/// What the ground is made of at one place.
struct Ground {
    float Height = 0;
    float Relief = 0; // how far hills rise and hollows sink
    float Gullies = 0;
    Layers Textures{};
};

void Mix(float& value, float other, float share)
{
    value = std::lerp(value, other, share);
}

void Mix(Ground& ground, const Ground& other, float share)
{
    Mix(ground.Height, other.Height, share);
    Mix(ground.Relief, other.Relief, share);
    Mix(ground.Gullies, other.Gullies, share);
    for (int layer = 0; layer < Count; ++layer)
        Mix(ground.Textures[layer], other.Textures[layer], share);
}

// The shares add up to 1. Adding the patches instead of assigning them matters when both layers
// are the same: Of(crop, crop, 0) gives 1 + 0, where an assignment would wipe the layer out and
// leave Paint a total of 0 to divide by.
constexpr Layers Of(Index main, Index patches, float share)
{
    Layers layers{};
    layers[main] = 1 - share;
    layers[patches] += share;
    return layers;
}

const std::map<std::string_view, Ground> Landscapes{
    {"h_shore", {0.165f, 0.006f, 0, Of(GreenGrass, Mud, 0.06f)}},
    {"h_floodplain", {0.18f, 0.006f, 0, Of(GreenGrass, DryGrass, 0.3f)}},
    {"h_hills", {0.26f, 0.04f, 0, Of(DryGrass, GreenGrass, 0.25f)}},
    {"h_highlands", {0.32f, 0.04f, 0, Of(Sand, Rock, 0.2f)}},
    {"h_wadi", {0.20f, 0.01f, 0.03f, Of(Sand, Rock, 0.1f)}},
    {"landscape_savannah", {0.21f, 0.02f, 0, Of(DryGrass, GreenGrass, 0.25f)}},
    {"landscape_desert", {0.23f, 0.025f, 0, Of(Sand, Rock, 0.06f)}},
    {"landscape_oasis", {0.22f, 0.01f, 0, Of(Sand, DryGrass, 0.1f)}},
    {"landscape_forest", {0.24f, 0.03f, 0, Of(Undergrowth, GreenGrass, 0.4f)}},
    {"landscape_mountains", {0.29f, 0.09f, 0, Of(Rock, Sand, 0.35f)}},
};
const Ground Bed{0.08f, 0.005f, 0, Of(Mud, Sand, 0.3f)}; // of river and sea
const Ground Pool{0.12f, 0.005f, 0, Of(Mud, GreenGrass, 0.3f)};
const Ground Grove{0.18f, 0.005f, 0, Of(GreenGrass, Undergrowth, 0.4f)};

/// 0 up to `from`, 1 from `to` on, smooth between; also with `from` above `to`.
float Step(float from, float to, float value)
{
    // A negative span turns the direction round: Step(18, 6, 12) is -6 / -12 = 0.5, and a value of
    // 20 falls below 0 and is clamped. The two ends must differ.
    const float share = std::clamp((value - from) / (to - from), 0.f, 1.f);
    return share * share * (3 - 2 * share);
}

/// A number from -1 to 1 that belongs to a point of the grid.
float Chance(int x, int z, int seed)
{
    // Unsigned numbers wrap around by rule, so negative coordinates work. The same arguments give
    // the same result, so neighbouring squares of the grid agree on their shared corners.
    std::uint32_t mixed =
        std::uint32_t(x) * 0x8da6b343u + std::uint32_t(z) * 0xd8163841u + std::uint32_t(seed) * 0xcb1ab31fu;
    mixed = (mixed ^ mixed >> 15) * 0x2c1b3c6du;
    mixed = (mixed ^ mixed >> 12) * 0x297a2d39u;
    return float((mixed ^ mixed >> 15) & 0xffff) / 0x7fff - 1;
}

/// Smooth noise from -1 to 1 with hills about `width` world units apart, and smaller ones on them.
float Noise(Point at, float width, int seed)
{
    float sum = 0;
    float total = 0;
    // Three rounds with weights 1, 0.5 and 0.25; the next, 0.125, is too light. A width of 110
    // shrinks to about 52 and 25. Each round uses the next seed, so one call takes up three of
    // them.
    for (float weight = 1; weight > 0.2f; weight /= 2, width /= 2.1f, ++seed) {
        const float x = at.X / width;
        const float z = at.Z / width;
        // Rounding down, not towards zero, keeps the fraction between 0 and 1 on the negative side
        // too: -0.3 lies 0.7 into square -1. The land starts at -512, so this happens.
        const int left = int(std::floor(x));
        const int low = int(std::floor(z));
        const float across = Step(0, 1, x - left);
        sum += weight
               * std::lerp(std::lerp(Chance(left, low, seed), Chance(left + 1, low, seed), across),
                           std::lerp(Chance(left, low + 1, seed), Chance(left + 1, low + 1, seed), across),
                           Step(0, 1, z - low));
        total += weight;
    }
    return sum / total;
}

float DistanceToLine(Point point, const std::vector<Point>& line)
{
    float nearest = INFINITY;
    for (std::size_t i = 1; i < line.size(); ++i) {
        const Point along = line[i] - line[i - 1];
        const Point way = point - line[i - 1];
        // The clamp keeps the nearest place on the segment: from (0, 0) to (10, 0), the point (13,
        // 4) gives 1.3, cut to 1, so it is measured from the end and lies 5 away.
        const Point off = way - along * std::clamp(Dot(way, along) / Dot(along, along), 0.f, 1.f);
        nearest = std::min(nearest, Dot(off, off));
    }
    return std::sqrt(nearest);
}

/// A river flows on beyond the map, or into the sea.
void LengthenRivers(Map& map)
{
    for (std::vector<Point>& river : map.Rivers) {
        // Gives the direction in which the river goes on, so it needs at least two points, and the
        // last two must differ.
        const Point last = river.back() - river[river.size() - 2];
        river.push_back(river.back() + last * (2 * Around / std::sqrt(Dot(last, last))));
    }
}

/// The ground in a rectangle, sample by sample.
class Land {
public:
    explicit Land(const Map& map)
        : _map(map), _samples(int(map.Depth + 2 * Around) / Spacing, int(map.Width + 2 * Around) / Spacing)
    {
        // RaiseLand overwrites every sample and so comes first; the others change what they find.
        // Oases go over the water, and Level is last because a mix after it would bring relief
        // back to the places it evened out.
        RaiseLand();
        DigWaters();
        PlantOases();
        Level();
    }

    /// What lies in a rectangle of the world.
    TerrainInfo Cut(std::string id, int x, int z, int width, int depth, int spacing) const
    {
        TerrainInfo look{std::move(id), x, z, width, depth};
        look.AlphaMap = SampleGrid<float>(depth / spacing, width / spacing, Count);
        look.HeightMap = SampleGrid<float>(depth / spacing, width / spacing);
        look.Details = {SampleGrid<int>(depth / spacing, width / spacing)};
        for (int row = 0; row < look.HeightMap.Rows; ++row)
            for (int column = 0; column < look.HeightMap.Columns; ++column)
                Paint(look, row, column, At(PointOf(look, row, column)));
        return look;
    }

    static Point PointOf(const TerrainInfo& look, int row, int column)
    {
        const float spacing = float(look.Width) / look.HeightMap.Columns;
        return {look.X + column * spacing, look.Y + row * spacing};
    }

    /// The ground at a place, its relief already risen.
    Ground At(Point point) const
    {
        // The sample is a copy from the 2-unit grid, while the noise is taken at the exact place.
        // Mountains with relief 0.09 where the noise is 0.3 rise by 0.09 * 0.54 = 0.049. Gullies
        // have their full depth where the slow noise is within 0.03 of zero and are gone from 0.12
        // on.
        Ground ground = SampleAt(_samples, point);
        ground.Height += ground.Relief * std::clamp(1.8f * Noise(point, 110, 1), -1.f, 1.f);
        // Gullies wind where slow noise changes its sign.
        ground.Height -= ground.Gullies * Step(0.12f, 0.03f, std::abs(Noise(point, 260, 20)));
        return ground;
    }

    /// Writes a sample in steps that compress well and are too small to be seen.
    static void Paint(TerrainInfo& look, int row, int column, Ground ground)
    {
        const Point point = PointOf(look, row, column);
        look.HeightMap.At(row, column) = std::round(ground.Height * 4096) / 4096;

        // Where textures meet, noise decides which one shows, so that they lie in patches.
        float total = 0;
        // The exponential makes small differences of noise large: weights 0.7 and 0.3 with noise
        // -0.1 and 0.1 become 0.348 and 0.604, so the lesser texture wins. Layers of weight 0
        // cannot appear. The seeds are 4 apart because each call of Noise uses three.
        for (int layer = 0; layer < Count; ++layer)
            if (ground.Textures[layer] > 0)
                total += ground.Textures[layer] *= std::exp(7 * Noise(point, 36, 40 + layer * 4));
        const auto main = std::ranges::max_element(ground.Textures) - ground.Textures.begin();
        // The strongest layer gets what the others leave, so the eighths still add up to 1 after
        // rounding: 0.365 becomes 3/8 and leaves 5/8.
        float rest = 1;
        for (int layer = 0; layer < Count; ++layer)
            if (layer != main)
                rest -= look.AlphaMap.At(row, column, layer) = std::round(ground.Textures[layer] / total * 8) / 8;
        look.AlphaMap.At(row, column, int(main)) = rest;
        // Has to follow the alpha map, which it reads: up to 2/8 of green grass gives 0, 3/8 to
        // 5/8 give 1, 6/8 and 7/8 give 2, and full cover gives 3.
        look.Details[0].At(row, column) = int(3 * look.AlphaMap.At(row, column, GreenGrass));
    }

private:
    Point PointOf(int row, int column) const
    {
        return {float(column * Spacing - Around), float(row * Spacing - Around)};
    }

    /// The cell of every sample; beyond the rim, and where cells are passed over, the nearest one.
    template <class Filter>
    SampleGrid<const Cell*> Owners(Filter counts) const
    {
        // A null pointer marks a sample without an owner. Where cells overlap, the first in the
        // map's list wins. At least one cell must count, or all pointers stay null, and the
        // callers follow them.
        SampleGrid<const Cell*> owners(_samples.Rows, _samples.Columns);
        std::vector<std::pair<int, int>> reached;
        for (const Cell& cell : _map.Cells)
            for (int row = 0; counts(cell) && row < owners.Rows; ++row)
                for (int column = 0; column < owners.Columns; ++column)
                    if (!owners.At(row, column) && cell.Holds(PointOf(row, column))) {
                        owners.At(row, column) = &cell;
                        reached.emplace_back(row, column);
                    }
        // Spreads from all owned samples at once, so nearness is counted in steps along rows and
        // columns. Each sample joins the queue once, which ends the loop. Row and column are
        // copied out because adding to the vector can move its contents.
        for (std::size_t next = 0; next < reached.size(); ++next) {
            const auto [row, column] = reached[next];
            for (const auto& [down, right] : {std::pair{-1, 0}, {1, 0}, {0, -1}, {0, 1}}) {
                const int r = row + down;
                const int c = column + right;
                if (r < 0 || c < 0 || r >= owners.Rows || c >= owners.Columns || owners.At(r, c))
                    continue;
                owners.At(r, c) = owners.At(row, column);
                reached.emplace_back(r, c);
            }
        }
        return owners;
    }

    /// What lies side by side passes into each other: each sample takes a share of its neighbour.
    template <class T>
    static void Soften(SampleGrid<T>& grid, float share)
    {
        // Works in place, so a sample takes from a neighbour already mixed, and an influence fades
        // by the share at each step: 0.88 halves it in about 5.4 samples, or 11 units, 0.7 in
        // about 2 samples, or 4 units. A share of 1 would spread the first value over everything.
        const auto mix = [&](int row, int column, int otherRow, int otherColumn) {
            Mix(grid.At(row, column), grid.At(otherRow, otherColumn), share);
        };
        // There and back along the rows, then along the columns. One direction alone would drag
        // everything that way.
        for (int row = 0; row < grid.Rows; ++row) {
            for (int column = 1; column < grid.Columns; ++column)
                mix(row, column, row, column - 1);
            for (int column = grid.Columns - 1; column > 0; --column)
                mix(row, column - 1, row, column);
        }
        for (int column = 0; column < grid.Columns; ++column) {
            for (int row = 1; row < grid.Rows; ++row)
                mix(row, column, row - 1, column);
            for (int row = grid.Rows - 1; row > 0; --row)
                mix(row - 1, column, row, column);
        }
    }

    void RaiseLand()
    {
        // Water cells are passed over, so samples in them get the land of the nearest bank, into
        // which DigWaters then mixes the bed.
        const auto owners = Owners([](const Cell& cell) { return !cell.IsWater(); });
        std::ranges::transform(owners.Values, _samples.Values.begin(),
                               [](const Cell* cell) { return Landscapes.at(cell->LandscapeId); });
        Soften(_samples, 0.88f);
    }

    template <class T>
    static const T& SampleAt(const SampleGrid<T>& grid, Point point)
    {
        // Points outside the grid take the sample at its rim. DigWaters relies on this, as Astray
        // can push a point beyond it. A z of 5.9 gives (5 + 512) / 2 = row 258.
        return grid.At(std::clamp((int(point.Z) + Around) / Spacing, 0, grid.Rows - 1),
                       std::clamp((int(point.X) + Around) / Spacing, 0, grid.Columns - 1));
    }

    /// Beyond the map each place belongs to the nearest cell, which alone would make dead straight coasts.
    Point Astray(Point point) const
    {
        // This is 0 inside the map, so coasts there stay where the cells put them. The shift grows
        // from the rim without a jump and reaches its limit of 110 at 44 units outside.
        const float outside = std::max({0.f, -point.X, point.X - _map.Width, -point.Z, point.Z - _map.Depth});
        return point + Point{Noise(point, 90, 60), Noise(point, 90, 65)} * std::min(2.5f * outside, 110.f);
    }

    void DigWaters()
    {
        const auto owners = Owners([](const Cell&) { return true; });
        SampleGrid<float> water(_samples.Rows, _samples.Columns);
        for (int row = 0; row < water.Rows; ++row)
            for (int column = 0; column < water.Columns; ++column) {
                const Point source = Astray(PointOf(row, column));
                water.At(row, column) = SampleAt(owners, source)->IsWater();
            }
        Soften(water, 0.7f);
        for (int row = 0; row < _samples.Rows; ++row)
            for (int column = 0; column < _samples.Columns; ++column) {
                float share = Step(0.2f, 0.8f, water.At(row, column));
                // A river has its full bed within 6 units of its line and ends at 18. The larger
                // share counts, so a river that crosses a water cell digs no deeper than the bed.
                for (const std::vector<Point>& river : _map.Rivers)
                    share = std::max(share, Step(18, 6, DistanceToLine(PointOf(row, column), river)));
                Mix(_samples.At(row, column), Bed, share);
            }
    }

    void PlantOases()
    {
        for (const Cell& cell : _map.Cells)
            if (cell.LandscapeId == "landscape_oasis") {
                Near(cell.Place, 80, [](Ground& ground, Point point, float distance) {
                    Mix(ground, Grove, Step(64, 36, distance + 24 * Noise(point, 50, 30)));
                });
                // Beside the houses, which stand in the middle.
                Near(cell.Place + Point{24, -24}, 30, [](Ground& ground, Point point, float distance) {
                    Mix(ground, Pool, Step(22, 8, distance + 12 * Noise(point, 24, 31)));
                });
            }
    }

    /// Changes the ground within some distance of a place.
    template <class Change>
    void Near(Point place, float distance, Change change)
    {
        // Nothing is clamped here: the square must lie within the samples, as it does around
        // places on the map, which has 512 units of land on each side. Its corners are visited
        // too, at up to 1.4 times the distance, so each change has to fade out by itself.
        const auto first = [](float start) { return (int(start) + Around) / Spacing; };
        for (int row = first(place.Z - distance); row <= first(place.Z + distance); ++row)
            for (int column = first(place.X - distance); column <= first(place.X + distance); ++column) {
                const Point point = PointOf(row, column);
                const Point way = point - place;
                change(_samples.At(row, column), point, std::sqrt(Dot(way, way)));
            }
    }

    /// Houses and tombs stand on even ground.
    void Level()
    {
        std::vector<Point> places;
        for (const Cell& cell : _map.Cells)
            places.push_back(cell.Place);
        places.insert(places.end(), _map.Stands.begin(), _map.Stands.end());
        for (const Point place : places)
            Near(place, 36, [](Ground& ground, Point, float distance) {
                // Hills and gullies vanish within 12 units, keep half their size at 24 and all of
                // it from 36 on, the reach given to Near. Height is left alone, so a house stays
                // at the level of its landscape.
                const float left = Step(12, 36, distance);
                ground.Relief *= left;
                ground.Gullies *= left;
            });
    }

    const Map& _map;
    SampleGrid<Ground> _samples;
};

void Overgrow(Ground& ground, Point at)
{
    ground.Height += 0.005f + 0.01f * Noise(at, 14, 50);
    ground.Textures = Of(Undergrowth, GreenGrass, 0.25f);
}

void Flood(Ground& ground, Point at)
{
    // Replaces the height, where Overgrow adds to it. The ground varies around a level just below
    // the water's, so noise above about 0.143 makes a dry spot and the rest is wet.
    ground.Height = WaterLevel + 0.014f * Noise(at, 30, 51) - 0.002f;
    ground.Textures = Of(Mud, GreenGrass, 0.35f);
}

void Tread(Ground& ground, Point)
{
    ground.Textures = Of(GreenGrass, DryGrass, 0.1f);
}

/// Plots with paths between them.
void Plant(Ground& ground, Point at, Point plot, std::initializer_list<Index> crops)
{
    const int x = int(at.X / plot.X);
    const int z = int(at.Z / plot.Z);
    // The first 4 units of a plot in either direction are path: with plots 40 wide, x = 83 is 3
    // units into plot 2.
    const bool isPath = std::min(at.X - x * plot.X, at.Z - z * plot.Z) < 4;
    // One draw for each plot, so it bears a single crop. Chance can go a hair above 1, and
    // dividing by 2.01 keeps the index in range: 2.00003 / 2.01 * 3 is 2.985, which becomes 2.
    const Index crop = crops.begin()[int((Chance(x, z, 53) + 1) / 2.01f * crops.size())];
    ground.Textures = isPath ? Of(GreenGrass, DryGrass, 0.3f) : Of(crop, crop, 0);
}

void PlantGarden(Ground& ground, Point at)
{
    Plant(ground, at, {16, 20}, {Soil, Flax, Undergrowth});
}

void PlantGrain(Ground& ground, Point at)
{
    Plant(ground, at, {40, 28}, {Grain});
}

void PlantFlax(Ground& ground, Point at)
{
    Plant(ground, at, {40, 28}, {Flax});
}

/// How a cell of the city map looks when something grows or is grown there.
struct Look {
    std::string_view Id;
    std::string_view Landscapes;
    void (*Change)(Ground& ground, Point at);
    float Edge = 12; // this far from the border the change is whole
};
constexpr Look Looks[]{
    {"Wildgrove", "h_floodplain h_shore h_hills", Overgrow},
    {"Swamp", "h_shore", Flood, 26},
    {"pasture", "h_floodplain h_shore", Tread},
    {"garden", "h_floodplain h_shore", PlantGarden},
    {"field_grain", "h_floodplain h_shore", PlantGrain},
    {"field_flax", "h_floodplain h_shore", PlantFlax},
};

std::vector<TerrainInfo> LooksOf(const Cell& cell, const Land& land)
{
    const auto [left, right] = std::ranges::minmax(cell.Outline, {}, &Point::X);
    const auto [low, high] = std::ranges::minmax(cell.Outline, {}, &Point::Z);
    // Rounds down to an even number and, with the sign turned before and after, up: a cell from
    // 3.9 to 7.3 gets 2 to 8. Even bounds put the samples of the cut on those of the land.
    const auto even = [](float down) { return int(std::floor(down / 2)) * 2; };
    const int x = even(left.X);
    const int z = even(low.Z);
    std::vector looks{land.Cut("Base", x, z, -even(-right.X) - x, -even(-high.Z) - z, Spacing)};

    std::vector<Point> border = cell.Outline;
    // Closes the outline, so that DistanceToLine sees its last side as well.
    border.push_back(border.front());
    for (const Look& change : Looks) {
        if (change.Landscapes.find(cell.LandscapeId) == std::string_view::npos)
            continue;
        // Starts as a copy of Base, so what lies outside the cell looks the same in each look.
        TerrainInfo look = looks.front();
        look.TerrainId = change.Id;
        for (int row = 0; row < look.HeightMap.Rows; ++row)
            for (int column = 0; column < look.HeightMap.Columns; ++column) {
                const Point point = Land::PointOf(look, row, column);
                if (!cell.Holds(point))
                    continue;
                Ground ground = land.At(point);
                Ground changed = ground;
                change.Change(changed, point);
                // Nothing changes within 3 units of the border, so neighbouring cells meet without
                // a step whichever looks they show.
                Mix(ground, changed, Step(3, change.Edge, DistanceToLine(point, border)));
                Land::Paint(look, row, column, ground);
            }
        looks.push_back(std::move(look));
    }
    return looks;
}

void Write(const std::filesystem::path& path, const std::vector<TerrainInfo>& looks)
{
    std::filesystem::create_directories(path.parent_path());
    if (!(std::ofstream(path, std::ios::binary) << WriteTerrain(looks)))
        throw std::runtime_error("cannot write " + path.string());
}

}

int main(int count, char** arguments)
{
    if (count != 2) {
        std::cerr << "make_terrain <data folder>\n";
        return 2;
    }
    const std::filesystem::path data = arguments[1];
    for (const char* name : {"city", "varnu"}) {
        Map map = ReadMap(data, name);
        // Has to come before the land is made, because its constructor already digs the rivers.
        LengthenRivers(map);
        const Land land(map);
        const int width = int(map.Width);
        const int depth = int(map.Depth);
        Write(data / "terrain" / (std::string(name) + ".terrain"),
              {land.Cut("Base", 0, 0, width, depth, Spacing),
               land.Cut("Borders", -Around, -Around, width + 2 * Around, depth + 2 * Around, AroundSpacing)});
        if (std::string_view(name) == "city")
            for (const Cell& cell : map.Cells)
                Write(data / "terrain/cells" / (cell.ID + ".terrain"), LooksOf(cell, land));
    }
}
