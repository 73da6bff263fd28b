/*
 * Lets the player carry a worker's card between cells, a site and the box of idle workers, by
 * mouse or by finger. OnStartMoving notes the press; Follow or Step turns it into a drag when the
 * pointer has gone far enough or was held long enough. While the drag lasts, Aim tracks the
 * landing place. Release then ends it through FinishMoving, or treats the press as a click that
 * selects a cell or, when doubled, adds or removes a worker. GoHome clears the state after a drop,
 * a click or a cancelled touch.
 */
#include "view/workers/card_controller.h"

#include "core/game_context.h"
#include "core/sound/sound_system.h"
#include "view/cells/cells_view.h"
#include "view/hud/hand.h"
#include "view/map/map_geometry.h"
#include "shell/common/map_pointer.h"
#include "view/workers/population_view_controller.h"

#include <QQuickWindow>

namespace {

constexpr double HoldTime = 0.2, DoubleClickTime = 0.3;

double Now()
{
    return RoutineRunner::Instance().Now();
}

qreal Distance(QPointF one, QPointF other)
{
    return QLineF(one, other).length();
}

/// A bar, a button or a notice of the screen lies there. What covers the whole screen only keeps the hand still.
bool HasPanelAt(const QQuickItem& screen, QPointF place, const QQuickItem& item)
{
    // A hidden item rules out everything inside it.
    if (!item.isVisible())
        return false;
    if (item.size() != screen.size() && Hand::CanPress(item, place))
        return true;
    // The children are searched even if the item itself doesn't count, since panels may lie inside
    // an item as large as the screen.
    return std::ranges::any_of(item.childItems(),
                               [&](const QQuickItem* child) { return HasPanelAt(screen, place, *child); });
}

}

CardController::CardController(QObject* parent) : ContextView(parent)
{
    _instance = this;
    // The list is made once, so CellsView must exist and have its cells by now.
    for (CellView* cell : CellsView::Instance()->Cells())
        _cells << &CellCards::Of(*cell);
    On(MapPointer::Instance().GroundTapped, [this](float x, float y) {
        _pointer = {x, y};
        if (OnClick(_pointer))
            OnDoubleClick();
    });
}

CardController::~CardController()
{
    _instance = nullptr;
}

void CardController::SetScreen(QQuickItem* screen)
{
    _screen = screen;
    // The item that was pressed may leave the screen or lose the pointer; the window never does.
    const auto watch = [this](QQuickWindow* window) {
        // The screen may not be in a window yet; windowChanged then brings the window later.
        if (window)
            window->installEventFilter(this);
    };
    connect(screen, &QQuickItem::windowChanged, this, watch);
    watch(screen->window());
}

bool CardController::eventFilter(QObject*, QEvent* event)
{
    switch (event->type()) {
    case QEvent::MouseButtonPress:
    case QEvent::MouseMove:
    case QEvent::MouseButtonRelease: {
        const auto& mouse = static_cast<QMouseEvent&>(*event);
        // Qt makes mouse events out of touches as well. Those are left out, because the touch
        // cases below handle the finger already.
        if (mouse.device()->type() == QInputDevice::DeviceType::TouchScreen)
            break;
        _isByFinger = false;
        Follow(mouse.scenePosition());
        // Other buttons move the pointer but don't drop the card.
        if (event->type() == QEvent::MouseButtonRelease && mouse.button() == Qt::LeftButton)
            Release();
        break;
    }
    case QEvent::TouchBegin:
    case QEvent::TouchUpdate:
    case QEvent::TouchEnd:
        _isByFinger = true;
        // With two fingers down the pointer stays where it was, so a pinch doesn't drag the card
        // about.
        if (const auto& fingers = static_cast<QTouchEvent&>(*event).points(); fingers.size() == 1)
            Follow(fingers.first().position());
        if (event->type() == QEvent::TouchEnd)
            Release();
        break;
    case QEvent::TouchCancel:
        // The system took the touch away: the card goes back and no worker moves.
        if (StartMove())
            GoHome();
        break;
    default:
        break;
    }
    // The event is only watched; the items of the window still receive it.
    return false;
}

// While this holds, no new card is taken, a carried one stands still, and a drop is put off until
// Step can finish it.
bool CardController::IsHeldBack()
{
    return EffectQueue::Instance().IsRunning() || MapPointer::Instance().Zooming;
}

void CardController::pressBox()
{
    // Nobody is taken out here; the call just tells whether an idle worker is left.
    if (!_cardBox.RemoveWorker())
        return;
    OnStartMoving(_cardBox, PopulationViewController::IdleLook());
    // OnStartMoving may have refused, and _from shows that. A card from the box appears at once,
    // without waiting for HoldTime.
    if (_from == &_cardBox)
        ShowCard();
}

void CardController::OnStartMoving(ICardHolder& source, const WorkerLook& look)
{
    if (IsHeldBack() || _inDrag)
        return;
    _from = &source;
    _look = look;
    _isHeld = true;
    _pressPlace = _pointer;
    _selectTime = Now();
    // The map must not slide along under the card; GoHome allows it again.
    MapPointer::Instance().disableDrag = true;
    SoundController::PlayImmediately("card_taken");
}

void CardController::Follow(QPointF place)
{
    // After the release the pointer is frozen, so a drop that was put off still lands where the
    // player let go.
    if (_inDrag && (!_isHeld || IsHeldBack()))
        return;
    _pointer = place;
    if (_inDrag)
        emit moved();
    else if (StartMove() && Distance(place, _pressPlace) > MapPointer::SlackOf(_isByFinger))
        ShowCard();
}

void CardController::Step(double)
{
    // A press that stays in place becomes a drag too: pressed at 10.0, the card shows in the first
    // step after 10.2.
    if (StartMove() && !_inDrag && Now() - _selectTime > HoldTime)
        ShowCard();
    if (!_inDrag)
        return;
    // Still in a drag but no longer held means that FinishMoving was held back, so it is tried
    // again.
    if (_isHeld)
        Aim();
    else
        FinishMoving();
}

void CardController::ShowCard()
{
    _inDrag = true;
    // A click from before the drag must not pair up with one after it.
    _firstClick.reset();
    MapPointer::Instance().HideAllTooltips();
    emit moved();
    Redraw();
}

void CardController::Aim()
{
    ICardHolder* landing = &FindLanding();
    // Drawing anew is needed only when the target changes, not at every step.
    if (std::exchange(_landing, landing) == landing)
        return;
    const auto* cell = dynamic_cast<CellCards*>(landing);
    MapPointer::Instance().DropTarget = cell ? cell->View().Cell().ID() : "";
    Redraw();
}

void CardController::Release()
{
    // Has to be cleared even if the drop is held back, for this is how Step knows that it must
    // finish the move.
    _isHeld = false;
    if (_inDrag)
        return FinishMoving();
    // Read before GoHome, which clears _from.
    auto* clicked = dynamic_cast<CellCards*>(_from);
    if (StartMove())
        GoHome();
    if (!clicked)
        return;
    // Only now: the camera comes closer to a selected cell, and must not while a card is carried.
    if (OnClick(_pointer))
        OnDoubleClick(clicked->View());
    else
        CellsView::Instance()->SetSelectedCell(&clicked->View());
}

void CardController::FinishMoving()
{
    if (IsHeldBack())
        return;
    // Both ends are settled first: GoHome sets _from to null, and FindLanding may need it.
    ICardHolder &from = *_from, &to = FindLanding();
    GoHome();
    PopulationViewController::MoveWorker(from, to);
    SoundController::PlayImmediately("card_dropped");
}

void CardController::GoHome()
{
    _from = _landing = nullptr;
    MapPointer::Instance().disableDrag = false;
    MapPointer::Instance().DropTarget.clear();
    // A plain click has shown no card, so there is nothing to draw anew.
    if (std::exchange(_inDrag, false))
        Redraw();
}

void CardController::Redraw()
{
    MarkDirty();
    for (CellCards* cell : _cells)
        if (cell->View().IsShown())
            cell->MarkDirty();
}

ICardHolder& CardController::FindLanding()
{
    // The site comes first, then panels, then cells. A card let go over a panel or open ground
    // goes to the box.
    if (_site && _site->Contains(_pointer))
        return *_site;
    CellCards* cell = HasPanelAt(*_screen, _pointer, *_screen) ? nullptr : FindCardHolderNearCursor(true);
    if (!cell)
        return _cardBox;
    // He never leaves for a full cell: the work that he left might end without him.
    return cell->HasRoom() ? *cell : *_from;
}

/// The cell whose cards are within reach, for they may stand out over its border; else the one that holds the point.
CellCards* CardController::FindCardHolderNearCursor(bool mustBePlaceable) const
{
    const QVector3D ground = _camera->GroundAt(_pointer, MapGeometry::CellHeight);
    CellCards *nearest = nullptr, *around = nullptr;
    // Only markers closer than this count, and each nearer one lowers the bar for the rest.
    qreal best = _stickDistance;
    for (CellCards* cards : _cells) {
        const CellView& view = cards->View();
        const CellContext& cell = view.Cell();
        // A landing needs a cell that takes workers; a double click passes false and reaches the
        // other shown cells as well.
        if (!view.IsShown() || (mustBePlaceable && !cell.CanPlaceWorker()))
            continue;
        const QPointF marker = _camera->ToScreen(view.World()).toPointF() + QPointF(0, view.Slide);
        if (const qreal distance = Distance(marker, _pointer); distance < best) {
            best = distance;
            nearest = cards;
        }
        if (MapGeometry::Of(cell).OutlineOf(cell).containsPoint({ground.x(), ground.z()}, Qt::OddEvenFill))
            around = cards;
    }
    return nearest ? nearest : around;
}

bool CardController::OnClick(QPointF place)
{
    // Every click uses up the one before it. Of three at 0, 0.2 and 0.4 in the same place, the
    // second makes a double click and the third starts anew.
    const auto first = std::exchange(_firstClick, std::nullopt);
    if (first && Now() - first->Time <= DoubleClickTime
        && Distance(place, first->Place) < MapPointer::SlackOf(_isByFinger))
        return true;
    _firstClick = {Now(), place};
    return false;
}

bool CardController::OnDoubleClick()
{
    CellCards* cell = FindCardHolderNearCursor(false);
    if (cell)
        OnDoubleClick(cell->View());
    // True if a cell was found, even when no worker could be added or removed.
    return cell;
}

void CardController::OnDoubleClick(CellView& cell)
{
    CellCards& cards = CellCards::Of(cell);
    // Removal is tried only if nobody could be added, so a double click fills a cell first and
    // empties it afterwards.
    if (!EffectQueue::Instance().IsRunning() && (cards.AddWorker() || cards.RemoveWorker()))
        SoundController::PlayImmediately("card_dropped");
}

bool CardController::CardBoxView::RemoveWorker()
{
    return PopulationViewController::IdleWorkers() > 0;
}
