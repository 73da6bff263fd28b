#pragma once

#include "view/map/terrain/sprite_painter.h"

/// A picture of the ground from above.
struct GroundPainting {
    Texture Canvas;
    QRectF Area;
    bool HasRiver = true;
};

/// Paints the ground once, with its water, light, shadows and borders, so that a frame only has to lay it on the hills.
class GroundPainter : QOpenGLFunctions {
public:
    GroundPainter(SpritePainter& sprites, int pictureSide);

    /// Only the scene's `Repaint`, unless the painting is empty: then it gets as many pixels as a square of that side.
    void Paint(GroundPainting& painting, const TerrainData& ground, const MapScene& scene, int side);

private:
    void Stretch(GroundPainting& painting, const TerrainData& ground, int side);
    void PaintLayers(const GroundPainting& painting, const TerrainData& ground, const MapScene& scene);
    void PaintLinesAndShadows(const GroundPainting& painting, const MapScene& scene, const QRectF& part);

    SpritePainter& _sprites;
    Shader _shader{"painting", {"corner"}};
    std::vector<std::pair<std::string, Texture>> _pictures;
};
