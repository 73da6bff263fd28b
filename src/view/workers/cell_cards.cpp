/*
 * Turns the state of a cell into its worker and stranger cards, and lets CardController take
 * workers from the cell or put them there. UpdateState rereads counts and figures, but a death
 * freezes it through _deaths until FadeOut has had its turn in the effect queue. Whether a card is
 * offered, taken or landing is not stored here; it is asked of CardController.
 */
#include "view/workers/cell_cards.h"

#include "core/rules/global.h"
#include "core/map_view.h"
#include "core/sound/sound_system.h"
#include "events/engine/game_event.h"
#include "tasks/framework/orders.h"
#include "view/cells/cells_view.h"
#include "view/workers/card_controller.h"
#include "view/workers/cell_figures.h"

CellCards::CellCards(CellView& view) : ContextView(&view), _view(view), _cell(view.Cell())
{
    BindWith(_cell);
    // Borders and faces hang on more than the cell itself.
    connect(&view, &ContextView::changed, this, [this] {
        if (_view.IsShown())
            MarkDirty();
    });
    On(_cell.WorkerKilled, [this](GameEvent* source) { WorkerKilled(source); });
}

CellCards& CellCards::Of(CellView& cell)
{
    // The cards are found again as a direct child of the cell's view, so they need that view as
    // their parent; otherwise a second set would be made.
    auto* cards = cell.findChild<CellCards*>({}, Qt::FindDirectChildrenOnly);
    return cards ? *cards : *new CellCards(cell);
}

void CellCards::UpdateState()
{
    // While a death waits to be shown, the old count stays, so the card is still there to fade.
    if (_deaths > 0 || !_cell.IsVisible())
        return;
    _workers = Global::Switches().DisableCellWorkers ? 0 : _cell.WorkersCount();
    // An empty cell needs a figure too while a carried card could land on it.
    if (_workers > 0 || IsOffered())
        _workerView.Show(CellFigures::Worker(_cell));
    const auto npc = CellFigures::Npc(_cell);
    _hasNpc = npc.has_value();
    if (npc)
        _npcWorkerView.Show(*npc);
}

bool CellCards::HasRoom() const
{
    return _cell.CanPlaceWorker() && _cell.WorkersCount() < _cell.Capacity();
}

bool CellCards::AddWorker()
{
    return Orders::PlaceWorker(_cell);
}

bool CellCards::RemoveWorker()
{
    if (_cell.WorkersCount() == 0 || !_cell.RemoveWorker())
        return false;
    if (_view.IsSelected())
        CellsView::Instance()->SetSelectedCell(nullptr);
    return true;
}

bool CellCards::IsOffered() const
{
    return CardController::Instance()->InDrag() && HasRoom();
}

bool CellCards::IsTaken() const
{
    return CardController::Instance()->IsTakenFrom(*this);
}

bool CellCards::IsLanding() const
{
    return CardController::Instance()->IsLanding(*this);
}

void CellCards::press()
{
    if (!canBeTaken())
        return;
    GameContext::Current().SetSelectedCell(&_cell);
    CardController::Instance()->OnStartMoving(*this, WorkerCard());
}

bool CellCards::canBeTaken() const
{
    return !CardController::IsHeldBack() && !CardController::Instance()->InDrag();
}

void CellCards::WorkerKilled(GameEvent* source)
{
    // Counted at once, before the queue gets to the fade. Two deaths give 2, the first fade leaves
    // 1 and the cards still frozen, the second leaves 0 and the true count is read.
    ++_deaths;
    MapDragController::Instance().LookToAsync(_cell);
    SoundController::Play("worker_disappear");
    EffectQueue::Instance().Add(source ? Shared(source) : nullptr, [cards = QPointer(this)] { return FadeOut(cards); });
}

Routine CellCards::FadeOut(QPointer<CellCards> cards)
{
    // The view may go while the routine waits in the queue or sleeps, so the pointer is tested
    // again after the wait.
    if (!cards)
        co_return;
    cards->_isFading = true;
    cards->MarkDirty();
    co_await Seconds{0.8};
    if (!cards)
        co_return;
    cards->_isFading = false;
    --cards->_deaths;
    cards->MarkDirty();
    co_await Seconds{0.1};
}
