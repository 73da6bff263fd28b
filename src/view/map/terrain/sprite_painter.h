#pragma once

#include "view/map/terrain/gl_parts.h"
#include "view/map/map_scene.h"

#include <QColor>
#include <QHash>
#include <QMatrix4x4>
#include <QOpenGLBuffer>

#include <future>
#include <span>

/// Draws whatever lies or stands on the ground, from one sheet of all pictures: sprites, their shadows, and lines.
class SpritePainter : QOpenGLFunctions {
public:
    /// One colour of a line along an outline, so far inside of it. Between two the colour changes evenly.
    struct Stripe {
        float Inset;
        QRgb Colour;
    };
    struct Vertex {
        float X, Y, Z;
        float Right, Up; // from there
        float U, V;
        std::uint8_t Colour[4];
    };
    using Triangles = std::vector<Vertex>;
    /// Triangles that have been handed to the graphics card.
    struct Batch {
        QOpenGLBuffer Buffer;
        int Count = 0;

        void Set(const Triangles& triangles);
    };

    SpritePainter();
    /// Ahead of time, or the first picture of the map would wait half a second for them.
    static void BeginToReadPictures();

    void AddSprites(Triangles& to, const QList<Sprite>& sprites) const;
    /// For the view from above only.
    void AddFloor(Triangles& to, const Floor& floor) const;
    void AddLine(Triangles& to, const QPolygonF& outline, std::span<const Stripe> stripes, const Terrain& terrain,
                 const QList<qsizetype>& edgesLeftOut = {}) const;

    /// The pictures spread along `right` and `up`; their colours are multiplied with `tint`.
    void Draw(Batch& batch, const QMatrix4x4& matrix, QVector3D right, QVector3D up, QVector4D tint = {1, 1, 1, 1});

private:
    struct Picture {
        QRectF OnSheet;
        QRectF Extent; // around its foot, for a width of 1; y grows downwards
    };
    struct Sheet {
        QImage Whole;
        QHash<QString, Picture> Pictures;
    };
    static Sheet ReadPictures();

    static inline std::future<Sheet> _reading;
    Shader _shader{"sprite", {"place", "offset", "spot", "colour"}};
    Texture _sheet;
    QHash<QString, Picture> _pictures;
};
