#include "view/cells/cell_view.h"

#include "core/game_context.h"
#include "view/cells/cells_view.h"
#include "view/map/map_geometry.h"
#include "view/qt_text.h"

CellView::CellView(CellContext& cell, QObject* parent) : ContextView(parent), _cell(cell)
{
    BindWith(cell);
}

QString CellView::cellId() const
{
    return ToQt(_cell.ID());
}

QVector3D CellView::World() const
{
    return MapGeometry::Of(_cell).PlaceOf(_cell);
}

bool CellView::IsShown() const
{
    return _cell.IsVisible() && _cell.CityCell() == GameContext::Current().IsCurrentContextCityMap();
}

bool CellView::IsSelected() const
{
    return CellsView::Instance()->SelectedCell() == this;
}
