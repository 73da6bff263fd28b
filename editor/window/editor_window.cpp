/*
 * Hands keys, mouse and touch to the scene's tools and paints the layers above the terrain: lines,
 * labels, the finished picture and the legend. A changed ground goes through the scene's
 * ShowGround, whose signal reaches the picture and redraws both painted layers. The camera turns
 * screen points into ground points and back. While _showsPicture is set, the overlay paints the
 * picture instead, mouse buttons and moves leave the map alone, and wheel and pinch go to the
 * zoomer.
 */
#include "editor/window/editor_window.h"

#include "core/base/log.h"
#include "editor/window/sliced_panel.h"
#include "shell/common/qt_text.h"
#include "shell/common/sprite_provider.h"
#include "view/map/map_geometry.h"
#include "view/map/terrain/line_utility.h"
#include "view/map/terrain/terrain_item.h"

#include <QFileInfo>
#include <QPainter>
#include <QPainterPath>
#include <QQuickPaintedItem>

namespace {

constexpr QSizeF LegendSize(250, 350);
constexpr const char* Legend =
    "Left: select a cell, or mark\nMiddle: move    Wheel: zoom\nRight: add a corner to the line\n\n"
    "1  fields and canal    2  buildings\n3  pyramid    4  pasture    F  clouds\n\n"
    "Space  sand in the line    H  undo\nC  copy layers    T  steepness\n"
    "G  grid    + -  brush\n\nP  picture    E  export it\n\n";

class PaintedLayer : public QQuickPaintedItem {
public:
    PaintedLayer(std::function<void(QPainter&)> paint, QQuickItem* parent)
        : QQuickPaintedItem(parent), _paint(std::move(paint))
    {
        setAntialiasing(true);
    }
    void paint(QPainter* painter) override { _paint(*painter); }

private:
    std::function<void(QPainter&)> _paint;
};

/// It shares the picture's pixels.
QImage ImageOf(const MapPicture& picture)
{
    // The image owns no memory, so the picture must outlive it. Rows need no padding, because four
    // bytes a pixel keep them aligned as QImage expects.
    return {reinterpret_cast<const uchar*>(picture.Values.data()), picture.Columns, picture.Rows,
            QImage::Format_ARGB32};
}

void Redraw(QQuickItem* layer)
{
    static_cast<PaintedLayer*>(layer)->update();
}

FakeMapZoomer::Place FromMiddle(QPointF screen, const QWindow& window)
{
    // The zoomer and PaintPicture both count from the middle of the window: at 1280 by 800 the
    // point (640, 400) becomes (0, 0).
    return {float(screen.x() - window.width() / 2.0), float(screen.y() - window.height() / 2.0)};
}

}

EditorWindow::EditorWindow(EditorScene& scene, QString exportFolder)
    : _scene(scene), _exportFolder(std::move(exportFolder))
{
    _terrain = new TerrainItem(contentItem());
    _terrain->Show(scene, _camera);
    _overlay =
        new PaintedLayer([this](QPainter& on) { _showsPicture ? PaintPicture(on) : PaintOnMap(on); }, contentItem());
    _overlay->setZ(SortingLayerExtension().Depth());
    _panel = new SlicedPanel(QImage(SpriteProvider::Root + "/interface/tooltip.webp"), contentItem());
    _panel->setZ(SortingLayerExtension{.SortingOrder = 1}.Depth());
    _panel->setPosition({8, 8});
    _panel->setSize(LegendSize);
    auto* legend = new PaintedLayer([this](QPainter& on) { PaintLegend(on); }, _panel);
    legend->setSize(LegendSize);

    connect(&_camera, &MapCamera::changed, this, [this] { Redraw(_overlay); });
    connect(&scene, &MapSceneSource::OnTerrainUpdated, this, [this, legend] {
        _picture.OnTerrainUpdated();
        Redraw(_overlay);
        Redraw(legend);
    });
    setTitle("Map editor: " + ToQt(scene.Map.Name));
    resize(1280, 800);
    // The window must have its size by now, since Overview divides by its width.
    _camera.SetViewport(size());
    _camera.SetPose(Overview());
    _clock.start();
    startTimer(1000 / 30);
}

MapCamera::Pose EditorWindow::Overview() const
{
    const EditorMap& map = _scene.Map;
    // The distance fits whichever needs more room, the slanted depth or the width. A map 900 wide
    // in a window of 1280 by 800 asks for 900 * 800 / 1280 = 562.5, and so for a distance of 2.5.
    const float extent = std::max(map.Depth * Bearing::Slant, map.Width * height() / width());
    return {.Rig = {map.Width / 2, 0, map.Depth * 0.45f}, .Yaw = 0, .FieldOfView = 30, .Distance = extent / 225};
}

GroundPoint EditorWindow::GroundAt(QPointF screen) const
{
    return ToGround(MapGeometry::Flat(_camera.GroundAt(screen, MapGeometry::CellHeight)));
}

QPolygonF EditorWindow::OnScreen(std::span<const GroundPoint> points) const
{
    QPolygonF polygon;
    // Points without a positive depth are left out. The result can have fewer corners than were
    // given, so don't match them by index.
    for (const GroundPoint point : points)
        if (const QVector3D seen = _camera.ToScreen(_scene.Scene().Terrain.SurfaceAt(FromGround(point))); seen.z() > 0)
            polygon << seen.toPointF();
    return polygon;
}

/// The cells alone, on a colour that no ground has.
MapPicture EditorWindow::Photograph()
{
    const MapCamera::Pose pose = _camera.CurrentPose();
    const auto show = [this](bool tools) {
        // ShowSprites emits OnTerrainUpdated, which would report the photograph itself to the
        // picture as a change of the ground. With the signals blocked, the terrain item has to be
        // told directly.
        const QSignalBlocker unchanged(_scene);
        _scene.IsPosing = !tools;
        _scene.ShowSprites();
        _terrain->DrawAnew();
        _overlay->setVisible(tools);
        _panel->setVisible(tools);
    };
    _camera.SetPose(Overview());
    show(false);
    const QImage seen = grabWindow();
    QPainterPath cells;
    // Where two outlines overlap, the odd-even rule would leave a hole.
    cells.setFillRule(Qt::WindingFill);
    // The outlines are projected before the old pose returns, so they match the view that was just
    // grabbed.
    for (const EditorCell& cell : _scene.Map.Cells)
        cells.addPolygon(OnScreen(JamGeom::LineUtility::OffsetLoop(cell.Outline, 1)));
    _camera.SetPose(pose);
    show(true);

    MapPicture picture(seen.height(), seen.width());
    std::ranges::fill(picture.Values, qRgba(255, 0, 255, 0));
    QImage canvas(reinterpret_cast<uchar*>(picture.Values.data()), seen.width(), seen.height(), QImage::Format_ARGB32);
    // On a screen of ratio 2 a window 1280 wide gives 2560 pixels. With the same ratio on the
    // canvas, the clip path can stay in window units and the grabbed image lands pixel on pixel.
    canvas.setDevicePixelRatio(seen.devicePixelRatio());
    QPainter painter(&canvas);
    painter.setClipPath(cells);
    painter.drawImage(0, 0, seen);
    // The canvas writes straight into the picture's values, so painting ends before they are
    // returned.
    painter.end();
    return picture;
}

bool EditorWindow::Export()
{
    const MapPicture cut = _picture.SaveRender();
    const MapPicture& whole = _picture.Picture();
    if (!whole.Values.empty())
        LogMessage(std::to_string(whole.Columns) + " - " + std::to_string(whole.Rows) + "\nmask "
                   + QColor::fromRgba(whole.At(0, 0)).name(QColor::HexArgb).toStdString());
    // Only the last part of the name is used: "maps/city" still becomes city.png in the export
    // folder.
    const QString path = _exportFolder + '/' + QFileInfo(ToQt(_scene.Map.Name)).fileName() + ".png";
    // An empty cut counts as a failure, and no file is written for it.
    const bool isWritten = !cut.Values.empty() && ImageOf(cut).save(path);
    _status = (isWritten ? "Path " : "Not written: ") + path;
    LogMessage(_status.toStdString());
    return isWritten;
}

void EditorWindow::resizeEvent(QResizeEvent* event)
{
    QQuickWindow::resizeEvent(event);
    _terrain->setSize(size());
    _overlay->setSize(size());
    _camera.SetViewport(size());
}

void EditorWindow::timerEvent(QTimerEvent*)
{
    // The measured time goes in, not the nominal 33 milliseconds, so a late tick does not slow the
    // pyramid down.
    _scene.RunFrame(float(_clock.restart()) / 1000);
    if (_showsPicture && _picture.LateUpdate())
        Redraw(_overlay);
}

void EditorWindow::keyReleaseEvent(QKeyEvent* event)
{
    // A key held down repeats its releases too, and each would flip a switch again.
    if (event->isAutoRepeat())
        return;
    const auto growBrush = [this](int by) {
        // The lower limit keeps at least one square under the brush; the upper one gives 2 * (64 -
        // 1) = 126 squares a side. The highlight takes a new size when the pointer reaches another
        // square.
        if (_scene.Grid)
            _scene.Grid->brushSize = std::clamp(_scene.Grid->brushSize + by, 1, 64);
    };
    _status.clear();
    switch (const int key = event->key()) {
    case Qt::Key_1:
    case Qt::Key_2:
    case Qt::Key_3:
    case Qt::Key_4:
        // Qt numbers the digit keys in a row, so Key_3 - Key_0 is 3.
        _scene.Switcher.OnKeyReleased(key - Qt::Key_0);
        break;
    case Qt::Key_F:
        _scene.HasClouds = !_scene.HasClouds;
        break;
    case Qt::Key_Space:
        _scene.Painter.SaveData();
        _status = _scene.Painter.Line.empty() ? "There is no line" : "Success";
        break;
    case Qt::Key_H:
        _scene.Painter.Restore();
        break;
    case Qt::Key_C:
        _scene.Painter.Copy(_scene.Map.Base);
        _status = "Success";
        break;
    case Qt::Key_T:
        _scene.Painter.ChangeTextureAtTreeLocation();
        _status = "Success";
        break;
    case Qt::Key_G:
        // The triangles were traced from the old marks. ToggleGrid shows the ground itself, hence
        // the return.
        _tracedTriangles.clear();
        return _scene.ToggleGrid();
    case Qt::Key_Plus:
        return growBrush(1);
    case Qt::Key_Minus:
        return growBrush(-1);
    case Qt::Key_P:
        _showsPicture = !_showsPicture;
        break;
    case Qt::Key_E:
        Export();
        break;
    default:
        return;
    }
    // Each key that breaks out of the switch arrives here. The signal that follows also redraws
    // the legend, which shows the new status.
    _scene.ShowGround();
}

void EditorWindow::mousePressEvent(QMouseEvent* event)
{
    if (_showsPicture)
        return;
    const GroundPoint place = GroundAt(event->position());
    if (event->button() == Qt::MiddleButton) {
        _pointer = place;
    } else if (event->button() == Qt::RightButton) {
        // Selecting nothing empties the line, so this comes before the push: the cell's outline
        // goes, and the new line starts at this corner.
        if (_scene.Selected())
            _scene.Select(nullptr);
        _scene.Painter.Line.push_back(place);
        Redraw(_overlay);
    } else if (_scene.Grid) {
        // The mark must be cached before Click flips it. On a selected square the cache becomes
        // Empty, Click paints Empty, and the drag goes on with Empty; the other way round, the
        // drag would undo the click.
        _scene.Grid->CacheDown(place);
        _scene.Grid->Click(place);
        MoveBrush(place, true);
    } else {
        _scene.Select(_scene.Map.CellAt(place));
    }
}

void EditorWindow::mouseMoveEvent(QMouseEvent* event)
{
    if (_showsPicture)
        return;
    const GroundPoint place = GroundAt(event->position());
    if (event->buttons() & Qt::MiddleButton) {
        MapCamera::Pose pose = _camera.CurrentPose();
        // Moves the rig so that the grabbed point comes back under the pointer: grabbed at X 100
        // and now over 90, it goes 10 further. _pointer stays as it is, because the grabbed point
        // does not change during the drag.
        pose.Rig += QVector3D(_pointer.X - place.X, 0, _pointer.Z - place.Z);
        _camera.SetPose(pose);
    } else if (_scene.Grid) {
        MoveBrush(place, event->buttons() & Qt::LeftButton);
    }
}

void EditorWindow::mouseReleaseEvent(QMouseEvent* event)
{
    if (_scene.Grid && event->button() == Qt::LeftButton && !_showsPicture)
        TraceMarks();
}

void EditorWindow::wheelEvent(QWheelEvent* event)
{
    const float notches = event->angleDelta().y() / 120.f;
    if (_showsPicture) {
        _zoomer.Wheel(notches, FromMiddle(event->position(), *this));
        return Redraw(_overlay);
    }
    MapCamera::Pose pose = _camera.CurrentPose();
    // One notch is 120 units of the wheel. Each takes the distance times 0.85, from 2 to 1.7, and
    // a notch back divides by it.
    pose.Distance = std::clamp(pose.Distance * std::pow(0.85f, notches), 0.5f, 8.f);
    _camera.SetPose(pose);
}

void EditorWindow::touchEvent(QTouchEvent* event)
{
    event->setAccepted(_showsPicture); // else a finger counts as the mouse
    if (!_showsPicture || event->pointCount() < 2 || event->isEndEvent())
        return _zoomer.EndPinch();
    _zoomer.Pinch(FromMiddle(event->point(0).position(), *this), FromMiddle(event->point(1).position(), *this));
    Redraw(_overlay);
}

void EditorWindow::MoveBrush(GroundPoint place, bool paints)
{
    if (paints)
        _scene.Grid->Drag(place);
    else
        _scene.Grid->Brush(place);
    // The repainted area spans the last place and the new one, so the highlight left behind is
    // redrawn as well. A brush of 6 reaches 5 squares from its middle, and the margin is 10.
    const qreal reach = (_scene.Grid->brushSize + 4) * _scene.Scene().Terrain.Ground->Spacing();
    // A move to the left or upwards gives a negative size, which must be normalized before the
    // margin is added.
    const QRectF way = QRectF(FromGround(std::exchange(_pointer, place)), FromGround(place)).normalized();
    _scene.ShowGround(way.adjusted(-reach, -reach, reach, reach));
}

/// The outlines of what is marked go to the terminal, to be taken into a map.
void EditorWindow::TraceMarks()
{
    using namespace JamGeom;
    const float spacing = _scene.Scene().Terrain.Ground->Spacing();
    std::vector<Polygon> polygons = MaskExt::TracePolygons(_scene.Grid->MaskOf(GridType::Empty));
    for (Polygon& polygon : polygons) {
        polygon.Simplify(PathQuality::Rough);
        QString corners = "outline";
        for (const IntPoint corner : polygon.Outline)
            corners += QString(" (%1, %2)").arg(corner.X * spacing).arg(corner.Y * spacing);
        LogMessage(corners.toStdString());
    }
    // Built from the simplified polygons, so the triangles on screen show the same corners as the
    // log.
    const Triangulation mesh(polygons, false);
    _tracedTriangles.assign(mesh.Indices.size() / 3, {});
    for (std::size_t i = 0; i < mesh.Indices.size(); ++i) {
        const auto& vertex = mesh.Vertices[mesh.Indices[i]];
        // Three indices in a row make a triangle: index 7 belongs to triangle 7 / 3 = 2. The
        // spacing turns squares into ground units.
        _tracedTriangles[i / 3].push_back(GroundPoint{vertex[0], vertex[1]} * spacing);
    }
    Redraw(_overlay);
}

void EditorWindow::PaintOnMap(QPainter& painter) const
{
    if (_scene.Switcher.Canal()) {
        // The pen is 6 ground units wide, so the canal grows with the zoom.
        painter.setPen(QPen(QColor(0x3f86a8), 6 * _camera.PixelsPerUnit()));
        for (const auto& river : _scene.Map.Rivers)
            painter.drawPolyline(OnScreen(JamGeom::LineUtility::OffsetLine(river, 60)));
    }
    painter.setPen(QPen(QColor(0xa02818), 1.5));
    for (const auto& triangle : _tracedTriangles)
        painter.drawPolygon(OnScreen(triangle));
    // With a cell selected, the line is its outline, which the scene already shows.
    if (!_scene.Selected())
        painter.drawPolygon(OnScreen(_scene.Painter.Line));
    // Each place is projected alone, so one that OnScreen leaves out simply has no label.
    for (const EditorCell& cell : _scene.Map.Cells)
        for (const QPointF place : OnScreen({&cell.Place, 1})) {
            const QRectF label(place + QPointF(-19, 6), QSizeF(38, 15));
            painter.fillRect(label, QColor(255, 250, 235, 170));
            painter.setPen(Qt::black);
            painter.drawText(label, Qt::AlignCenter, ToQt(cell.ID));
        }
}

void EditorWindow::PaintPicture(QPainter& painter) const
{
    painter.fillRect(0, 0, width(), height(), QColor(0x3b2516));
    painter.setRenderHint(QPainter::SmoothPixmapTransform);
    // Moving comes before scaling, so the position counts in window pixels at any zoom.
    painter.translate(width() / 2.0 + _zoomer.Position.X, height() / 2.0 + _zoomer.Position.Y);
    painter.scale(_zoomer.Scale, _zoomer.Scale);
    painter.drawImage(QRectF(QPointF(-width(), -height()) / 2, size()), ImageOf(_picture.Picture()));
}

void EditorWindow::PaintLegend(QPainter& painter) const
{
    QString text = Legend;
    if (const EditorCell* cell = _scene.Selected()) {
        text += ToQt(cell->ID + ": " + cell->LandscapeId + ", " + cell->LandTypeId + ", " + cell->Direction);
        text += QString(", room for %1\n").arg(cell->BaseCapacity);
        for (const EditorTerrainInfo& look : cell->Terrains)
            text += ToQt(look.TerrainId + ' ');
    }
    painter.setPen(QColor(0x3b2516));
    painter.drawText(QRectF({}, LegendSize).adjusted(18, 16, -14, -12), Qt::TextWordWrap, text + '\n' + _status);
}
