/*
 * Gives Qt's scene graph a node with a mesh cut to the item's size and the picture as its texture.
 * A change of width or height asks for an update, and the node is then built anew.
 */
#pragma once

#include "editor/rendering.h"

#include <QImage>
#include <QQuickItem>
#include <QQuickWindow>
#include <QSGGeometryNode>
#include <QSGTextureMaterial>

/// A picture stretched as a sliced mesh. Each panel has its own texture; the material's program serves them all.
class SlicedPanel : public QQuickItem {
public:
    SlicedPanel(QImage picture, QQuickItem* parent) : QQuickItem(parent), _picture(std::move(picture))
    {
        // Without this flag Qt does not call updatePaintNode.
        setFlag(ItemHasContents);
        connect(this, &QQuickItem::widthChanged, this, &QQuickItem::update);
        connect(this, &QQuickItem::heightChanged, this, &QQuickItem::update);
    }

protected:
    QSGNode* updatePaintNode(QSGNode* before, UpdatePaintNodeData*) override
    {
        // The node of the last call, or null at first.
        delete before;
        const SlicedMesh mesh{.Border = 24, .Width = float(width()), .Height = float(height())};
        return new Node(mesh.CreateSlicedMesh(), window()->createTextureFromImage(_picture));
    }

private:
    struct Node : QSGGeometryNode {
        Node(const SlicedMesh::Mesh& mesh, QSGTexture* texture) : Texture(texture)
        {
            Geometry.setDrawingMode(QSGGeometry::DrawTriangles);
            QSGGeometry::TexturedPoint2D* vertex = Geometry.vertexDataAsTexturedPoint2D();
            for (const auto& [x, y, u, v] : mesh.Vertices)
                vertex++->set(x, y, u, v);
            std::ranges::copy(mesh.Triangles, Geometry.indexDataAsUShort());
            // Geometry and material are members, so they go with the node and need no ownership
            // flags.
            setGeometry(&Geometry);
            Material.setTexture(texture);
            Material.setFiltering(QSGTexture::Linear);
            setMaterial(&Material);
            setOpaqueMaterial(&Material);
        }

        std::unique_ptr<QSGTexture> Texture;
        // Four by four corners make 16 vertices, and nine cells of two triangles 54 indices. The
        // mesh must fit these fixed sizes.
        QSGGeometry Geometry{QSGGeometry::defaultAttributes_TexturedPoint2D(), 16, 54};
        QSGOpaqueTextureMaterial Material;
    };

    QImage _picture;
};
