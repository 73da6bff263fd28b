#pragma once

#include <array>
#include <string_view>

/// A quad of nine parts: its corners keep their piece of the picture, the rest stretches.
struct SlicedMesh {
    struct Vertex {
        float X, Y, U, V;
    };
    struct Mesh {
        std::array<Vertex, 16> Vertices; // row by row
        std::array<unsigned short, 54> Triangles;
    };

    float Border = 0.1f, Width = 1, Height = 1;
    float Margin = 0.4f; // the border's share of the picture

    Mesh CreateSlicedMesh() const
    {
        const float xs[]{0, Border, Width - Border, Width}, ys[]{0, Border, Height - Border, Height};
        const float shares[]{0, Margin, 1 - Margin, 1};
        Mesh mesh{};
        auto corner = mesh.Triangles.begin();
        for (int v = 0; v < 16; ++v) {
            const int row = v / 4, column = v % 4;
            mesh.Vertices[v] = {xs[column], ys[row], shares[column], shares[row]};
            if (row < 3 && column < 3)
                for (const int step : {0, 4, 5, 0, 5, 1})
                    *corner++ = static_cast<unsigned short>(v + step);
        }
        return mesh;
    }
};

/// A place in the order of drawing: over the ground the fog, "FOW", and over that "OnFOW".
struct SortingLayerExtension {
    std::string_view SortingLayerName = "OnFOW";
    int SortingOrder = 0;

    /// The greater is drawn later.
    int Depth() const
    {
        constexpr int OrdersInLayer = 1 << 16;
        return (SortingLayerName == "OnFOW" ? 2 : SortingLayerName == "FOW" ? 1 : 0) * OrdersInLayer + SortingOrder;
    }
};
