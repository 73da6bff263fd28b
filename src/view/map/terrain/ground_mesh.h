#pragma once

#include "view/map/map_scene.h"

/// The hills as a net of triangles: fine on the map, coarser around it, and out to the horizon.
class GroundMesh {
public:
    struct Faces {
        std::vector<std::uint32_t> OnMap, Beyond;
    };

    explicit GroundMesh(const Terrain& terrain);

    const std::vector<QVector3D>& Vertices() const { return _vertices; }
    /// The triangles that reach into that convex part of the ground; when `coarse`, a quarter as many.
    Faces FacesIn(const QPolygonF& seen, bool coarse) const;

private:
    QSizeF _size;
    std::vector<float> _xs, _zs;
    std::vector<QVector3D> _vertices;
};
