#pragma once

#include "view/map/map_scene.h"

/// Paints the sheet of cloud over one map. That happens in every frame while clouds lift, so each cell's distances
/// are measured once and only laid over each other afterwards.
class CloudSheet {
public:
    /// So far one sees past the last cells.
    static constexpr float BeyondRim = 55;

    /// How much of a cell's hole, or of the mist on it, is there: 0 to 1.
    using Share = std::function<float(const CellContext& cell)>;

    explicit CloudSheet(const MapContext& map);

    CloudCover Cover(const Share& clearness, const Share& riverMist) const;
    CloudCover NoCover() const;

private:
    /// The pixels around one cell, and how far each lies outside its outline; below 0 inside.
    struct Piece {
        const CellContext* Cell;
        QPointF Place;
        QRect Pixels;
        std::vector<float> Distances;
    };
    using Layer = std::vector<float>;

    /// Raises the layer to 1 within `rim` of the cell, falling to 0 over `softness`. The shape grows out of the
    /// cell's place with its share.
    void Lay(Layer& layer, const Piece& piece, float share, float rim, float softness) const;

    QRectF _area;
    QSize _size;
    std::vector<Piece> _pieces;
};
