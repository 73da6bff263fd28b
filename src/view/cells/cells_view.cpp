#include "view/cells/cells_view.h"

#include "core/game_context.h"

CellsView::CellsView(QObject* parent) : ContextView(parent)
{
    _instance = this;
    GameContext& game = GameContext::Current();
    BindWith(game);
    for (CellContext* cell : game.AllCells())
        _cells << new CellView(*cell, this);
}

CellsView::~CellsView()
{
    _instance = nullptr;
}

QVariantList CellsView::cells() const
{
    QVariantList cells;
    for (CellView* cell : _cells)
        cells << QVariant::fromValue(cell);
    return cells;
}

void CellsView::SetSelectedCell(CellView* cell)
{
    for (CellView* touched : {_selectedCell, cell})
        if (touched)
            touched->MarkDirty();
    _selectedCell = cell == _selectedCell ? nullptr : cell;
    MarkDirty();
}

void CellsView::UpdateState()
{
    const bool showsCity = GameContext::Current().IsCurrentContextCityMap();
    if (std::exchange(_showsCity, showsCity) != showsCity)
        for (CellView* cell : _cells)
            cell->MarkDirty();
}
