/*
 * Holds the ground as grids of samples for height, layer shares and grass, and answers questions
 * about a point by turning it into a row and a column. The constructor checks and converts the
 * whole map; patches then overwrite the samples in their area, heights and shares only inside an
 * outline. Lookups beyond the edge are clamped to it, so callers may ask for neighbours that do
 * not exist. Survey turns the samples into pictures for the shader that paints the ground.
 */
#include "view/map/terrain/terrain_data.h"

#include <algorithm>
#include <cmath>

static std::uint8_t ToByte(float share)
{
    // Rounds to the nearest: 0.5 becomes 128. What is not above 0, NaN included, becomes 0.
    return share > 0 ? std::uint8_t(std::min(share, 1.f) * 255 + 0.5f) : 0;
}

static float OverWater(float share)
{
    return ((share > 0 ? std::min(share, 1.f) : 0) - WaterLevel) * TerrainHeight;
}

bool ContainsPoint(GroundPoint point, std::span<const GroundPoint> outline)
{
    bool inside = false;
    // Counts the edges crossed on the way towards greater x: an odd number means inside. An empty
    // outline contains nothing.
    for (std::size_t i = 0, j = outline.size() - 1; i < outline.size(); j = i++) {
        const GroundPoint a = outline[i], b = outline[j];
        // With `<=` for both ends, a line that passes through a corner counts once, and a level
        // edge drops out before the division.
        if ((a.Z <= point.Z) != (b.Z <= point.Z) && point.X < a.X + (point.Z - a.Z) * (b.X - a.X) / (b.Z - a.Z))
            inside = !inside;
    }
    return inside;
}

TerrainData::TerrainData(const TerrainInfo& whole)
    : _corner{float(whole.X), float(whole.Y)}, _heights(whole.HeightMap.Rows, whole.HeightMap.Columns),
      _shares(Rows(), Columns(), GroundLayer::Count), _grass(Rows(), Columns())
{
    if (_heights.Values.empty() || whole.Width <= 0 || whole.HeightMap.Values.size() != _heights.Values.size()
        || whole.AlphaMap.Values.size() != _shares.Values.size())
        throw TerrainError("the ground has the wrong size");
    _spacing = float(whole.Width) / Columns();
    std::ranges::transform(whole.HeightMap.Values, _heights.Values.begin(), OverWater);
    std::ranges::transform(whole.AlphaMap.Values, _shares.Values.begin(), ToByte);
    // Grass is optional: without a first detail of the right size the grid stays as it was made.
    if (!whole.Details.empty() && whole.Details[0].Values.size() == _grass.Values.size())
        std::ranges::copy(whole.Details[0].Values, _grass.Values.begin());
}

bool TerrainData::Covers(GroundPoint point) const
{
    const float x = point.X - _corner.X, z = point.Z - _corner.Z;
    return x >= 0 && z >= 0 && x < Size().X && z < Size().Z;
}

int TerrainData::RowOf(GroundPoint point) const
{
    // Rounded down: with a spacing of 2, a point 7 from the corner lies in row 3. Beyond the edge
    // the nearest row answers.
    return int(std::clamp((point.Z - _corner.Z) / _spacing, 0.f, Rows() - 1.f));
}

int TerrainData::ColumnOf(GroundPoint point) const
{
    return int(std::clamp((point.X - _corner.X) / _spacing, 0.f, Columns() - 1.f));
}

float TerrainData::Height(int row, int column) const
{
    return _heights.At(std::clamp(row, 0, Rows() - 1), std::clamp(column, 0, Columns() - 1));
}

float TerrainData::HeightAt(GroundPoint point) const
{
    const int row = RowOf(point), column = ColumnOf(point);
    const float east = std::clamp((point.X - _corner.X) / _spacing - column, 0.f, 1.f);
    const float north = std::clamp((point.Z - _corner.Z) / _spacing - row, 0.f, 1.f);
    // Blends the four samples around the point; past the last row or column Height returns the
    // same sample again, so the ground runs on level.
    return std::lerp(std::lerp(Height(row, column), Height(row, column + 1), east),
                     std::lerp(Height(row + 1, column), Height(row + 1, column + 1), east), north);
}

float TerrainData::ShareAt(GroundPoint point, GroundLayer::Index layer) const
{
    return _shares.At(RowOf(point), ColumnOf(point), layer) / 255.f;
}

int TerrainData::GrassAt(GroundPoint point) const
{
    return _grass.At(RowOf(point), ColumnOf(point));
}

TerrainData::Area TerrainData::AreaOf(const TerrainInfo& patch) const
{
    // Cut towards zero, so a patch that starts less than one spacing before the corner counts as
    // starting on it. The values stay doubles until the limits are checked.
    const auto samples = [this](double units) { return std::trunc(units / _spacing); };
    const double row = samples(patch.Y - _corner.Z), column = samples(patch.X - _corner.X);
    const double rows = samples(patch.Height), columns = samples(patch.Width);
    if (std::min({row, column, rows, columns}) < 0 || row + rows > Rows() || column + columns > Columns())
        throw TerrainError("the patch leaves the terrain");
    return {int(row), int(column), int(rows), int(columns)};
}

template <class Write>
void TerrainData::Patch(const TerrainInfo& patch, const SampleGrid<float>& part, int layers,
                        std::span<const GroundPoint> outline, Write write)
{
    const Area area = AreaOf(patch);
    // A part may be larger than its area, never smaller; this is checked before the first write,
    // so a refused patch changes nothing.
    if (part.Rows < area.Rows || part.Columns < area.Columns || part.Layers != layers)
        throw TerrainError("the patch has the wrong size");
    for (int row = area.Row; row < area.Row + area.Rows; ++row)
        for (int column = area.Column; column < area.Column + area.Columns; ++column)
            if (ContainsPoint({_corner.X + column * _spacing, _corner.Z + row * _spacing}, outline))
                for (int layer = 0; layer < layers; ++layer)
                    write(row, column, layer, part.At(row - area.Row, column - area.Column, layer));
}

void TerrainData::LoadAlphaMap(const TerrainInfo& patch, std::span<const GroundPoint> outline)
{
    Patch(patch, patch.AlphaMap, GroundLayer::Count, outline,
          [this](int row, int column, int layer, float share) { _shares.At(row, column, layer) = ToByte(share); });
}

void TerrainData::LoadHeightMap(const TerrainInfo& patch, std::span<const GroundPoint> outline)
{
    Patch(patch, patch.HeightMap, 1, outline,
          [this](int row, int column, int, float height) { _heights.At(row, column) = OverWater(height); });
}

// Sets the grass to 0 in the patch's whole rectangle, whatever the outline.
void TerrainData::LoadDetails(const TerrainInfo& patch, std::span<const GroundPoint>)
{
    const Area area = AreaOf(patch);
    for (int row = area.Row; row < area.Row + area.Rows; ++row)
        for (int column = area.Column; column < area.Column + area.Columns; ++column)
            _grass.At(row, column) = 0;
}

void TerrainData::ClearDetails()
{
    std::ranges::fill(_grass.Values, 0);
}

std::array<std::vector<std::uint8_t>, 3> TerrainData::Survey(GroundPoint toSun) const
{
    constexpr float Contrast = 2.6f; // the hills are gentle: the light makes more of them
    constexpr float ShoreRange = 32, LowestBed = -8, HeightRange = 32;
    // At least one sample, or the slopes below would divide by zero.
    const int reach = std::max(1, int(4 / _spacing));
    const int far = int(24 / _spacing);

    std::array<std::vector<std::uint8_t>, 3> pictures;
    for (auto& picture : pictures)
        picture.resize(_heights.Values.size() * 4);
    std::size_t at = 0;
    for (int row = 0; row < Rows(); ++row)
        for (int column = 0; column < Columns(); ++column, at += 4) {
            // Four layers to a picture: layer 5 goes to picture 1, channel 1. Channels 1 to 3 of
            // the last picture are filled below, which leaves room for 9 layers.
            for (int layer = 0; layer < GroundLayer::Count; ++layer)
                pictures[layer / 4][at + layer % 4] = _shares.At(row, column, layer);
            const float height = Height(row, column);
            const float east = (Height(row, column + reach) - Height(row, column - reach)) / (2 * reach * _spacing);
            const float north = (Height(row + reach, column) - Height(row - reach, column)) / (2 * reach * _spacing);
            const float around = (Height(row + far, column) + Height(row - far, column) + Height(row, column + far)
                                  + Height(row, column - far))
                                 / 4;
            // Crests catch the light, hollows lose it.
            const float light = -Contrast * (east * toSun.X + north * toSun.Z) + 0.09f * (height - around);
            // Squeezes the light into 0 to 1 without cutting it off: none gives 0.5, a light of
            // 0.5 gives 0.75.
            pictures[2][at + 1] = ToByte(0.5f + light / (1 + 2 * std::abs(light)));
            const float slope = std::max(std::sqrt(east * east + north * north), 0.04f);
            // Height over slope is about the distance to the shore: 2 up on a slope of 0.25 is 8
            // away, which gives 0.75; the waterline gives 0.5.
            pictures[2][at + 2] = ToByte(0.5f + height / slope / ShoreRange);
            pictures[2][at + 3] = ToByte((height - LowestBed) / HeightRange);
        }
    return pictures;
}
