#pragma once

#include "view/map/camera/map_camera.h"
#include "view/workers/cell_cards.h"
#include "view/workers/current_building_view.h"

#include <QPointer>
#include <QQuickItem>

#include <optional>

/// The one worker card in the player's hand: taken from a cell or from the idle workers, carried, and dropped.
/// Places are pixels of the window.
class CardController : public ContextView {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(MapCamera* camera MEMBER _camera)
    Q_PROPERTY(QQuickItem* screen READ Screen WRITE SetScreen REQUIRED)
    Q_PROPERTY(CurrentBuildingView* site MEMBER _site)
    Q_PROPERTY(qreal stickDistance MEMBER _stickDistance)
    Q_PROPERTY(bool inDrag READ InDrag NOTIFY changed)
    Q_PROPERTY(bool isFromBox READ IsFromBox NOTIFY changed)
    Q_PROPERTY(bool isBoxLanding READ IsBoxLanding NOTIFY changed)
    Q_PROPERTY(WorkerLook look MEMBER _look NOTIFY changed)
    Q_PROPERTY(QPointF place MEMBER _pointer NOTIFY moved)
public:
    explicit CardController(QObject* parent = nullptr);
    ~CardController() override;
    static CardController* Instance() { return _instance; }

    /// Sends an idle worker to the cell, or takes one off it when it has no room.
    void OnDoubleClick(CellView& cell);
    /// The same for the cell under the pointer; false when there is none.
    bool OnDoubleClick();

    /// A press on a holder. The card shows once the pointer has moved or stayed a while.
    void OnStartMoving(ICardHolder& source, const WorkerLook& look);
    Q_INVOKABLE void pressBox();
    /// A holder is pressed.
    bool StartMove() const { return _from != nullptr; }
    /// The card is shown and follows the pointer.
    bool InDrag() const { return _inDrag; }
    /// The queue plays, or two fingers are down: no card is taken or dropped.
    static bool IsHeldBack();

    bool IsTakenFrom(const ICardHolder& holder) const { return _inDrag && _from == &holder; }
    /// Where the card would end up if it were let go now.
    bool IsLanding(const ICardHolder& holder) const { return _landing == &holder; }
    bool IsFromBox() const { return IsTakenFrom(_cardBox); }
    bool IsBoxLanding() const { return IsLanding(_cardBox); }

    /// Holds the bars, buttons and notices over the map. A card that is let go there joins the idle workers.
    QQuickItem* Screen() const { return _screen; }
    void SetScreen(QQuickItem* screen);

signals:
    void moved();

private:
    class CardBoxView : public ICardHolder {
    public:
        bool AddWorker() override { return true; }
        bool RemoveWorker() override;
    };
    struct Click {
        double Time;
        QPointF Place;
    };

    bool eventFilter(QObject* window, QEvent* event) override;
    void Step(double seconds) override;

    void Follow(QPointF place);
    void Release();
    /// True when it is the second of two.
    bool OnClick(QPointF place);
    void ShowCard();
    void Aim();
    void FinishMoving();
    void GoHome();
    void Redraw();

    ICardHolder& FindLanding();
    CellCards* FindCardHolderNearCursor(bool mustBePlaceable) const;

    static inline CardController* _instance = nullptr;

    MapCamera* _camera = nullptr;
    QPointer<QQuickItem> _screen;
    CurrentBuildingView* _site = nullptr;
    qreal _stickDistance = 1;
    QList<CellCards*> _cells;
    CardBoxView _cardBox;

    QPointF _pointer, _pressPlace;
    bool _isHeld = false, _isByFinger = false, _inDrag = false;
    double _selectTime = 0;
    ICardHolder *_from = nullptr, *_landing = nullptr;
    WorkerLook _look;
    std::optional<Click> _firstClick;
};
