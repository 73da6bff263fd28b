#include "view/cells/cells_view.h"

#include "core/game_context.h"
#include "tasks/framework/effect_queue.h"
#include "shell/common/map_pointer.h"
#include "shell/loader_controller.h"

CellsView::CellsView(QObject* parent) : ContextView(parent)
{
    _instance = this;
    for (CellContext* cell : GameContext::Current().AllCells())
        _cells << new CellView(*cell, *this);
    // What can be done on a cell hangs on stores, technologies and neighbours, far beyond the cell itself.
    On(Context::AnyChanged(), [this] { MarkDirty(); });
    On(MapPointer::Instance().HideAllTooltips, [this] { Open({}); });
    On(EffectQueue::Instance().RunningChanged, [this] { Open({}); }); // nothing stays open over a dialog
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
    if (CellView* former = std::exchange(_selectedCell, cell == _selectedCell ? nullptr : cell))
        former->Scale(false);
    if (_selectedCell) {
        _selectedCell->Scale(true);
        _ledToId.clear();
    }
    MarkDirty();
}

void CellsView::Open(Mark icon)
{
    for (CellView* cell : {_openedIcon.Cell, icon.Cell})
        if (cell)
            cell->MarkDirty();
    _openedIcon = std::move(icon);
    emit openedChanged();
}

bool CellsView::stepBack()
{
    const bool hasAny = HasOpened() || _selectedCell;
    HasOpened() ? Open({}) : SetSelectedCell(nullptr);
    return hasAny;
}

void CellsView::SetFarOut(bool value)
{
    if (std::exchange(_isFarOut, value) != value)
        MarkDirty();
}

bool CellsView::ShowsAllOf(const CellView& cell) const
{
    return !_isFarOut || cell.IsSelected()
           || (cell.Cell().ID() == _ledToId && GameContext::Current().Turn() == _ledOnTurn);
}

void CellsView::LeadTo(const CellContext& cell)
{
    _ledToId = cell.ID();
    _ledOnTurn = GameContext::Current().Turn();
    MarkDirty();
}

void CellsView::UpdateState()
{
    if (_selectedCell && !_selectedCell->IsShown()) // the map has changed
        SetSelectedCell(nullptr);
    for (CellView* cell : _cells)
        cell->MarkDirty();
}

/// One marker a frame, from the loading screen on: all at once would hold up the first look at the other map.
void CellsView::Step(double)
{
    if (LoaderController::Instance() && LoaderController::Instance()->IsLoading())
        return;
    for (CellView* cell : _cells)
        if (cell->PrepareMarker())
            break;
}
