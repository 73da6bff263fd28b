#pragma once

#include "view/cells/cell_view.h"
#include "view/workers/card_holder.h"
#include "view/workers/worker_2d_view.h"

#include <QPointer>

class GameEvent;

/// The two cards of a cell: the player's workers and the other people there.
class CellCards : public ContextView, public ICardHolder {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("each cell has one: Workers.cardsOf")
    Q_PROPERTY(int workers MEMBER _workers NOTIFY changed)
    Q_PROPERTY(WorkerLook workerLook READ WorkerCard NOTIFY changed)
    Q_PROPERTY(bool hasNpc MEMBER _hasNpc NOTIFY changed)
    Q_PROPERTY(WorkerLook npcLook READ NpcCard NOTIFY changed)
    Q_PROPERTY(bool isFading MEMBER _isFading NOTIFY changed)
    Q_PROPERTY(bool isOffered READ IsOffered NOTIFY changed)
    Q_PROPERTY(bool isTaken READ IsTaken NOTIFY changed)
    Q_PROPERTY(bool isLanding READ IsLanding NOTIFY changed)
public:
    /// Made at the first call; they end with the cell's view.
    static CellCards& Of(CellView& cell);

    CellView& View() const { return _view; }
    const WorkerLook& WorkerCard() const { return _workerView.Look(); }
    const WorkerLook& NpcCard() const { return _npcWorkerView.Look(); }

    bool HasRoom() const;
    /// A worker has died here and has not faded yet.
    bool WasKilled() const { return _deaths > 0; }
    bool AddWorker() override;
    bool RemoveWorker() override;

    // While a card is carried
    /// It could go here.
    bool IsOffered() const;
    bool IsTaken() const;
    bool IsLanding() const;

    /// The pointer goes down on the worker's card.
    Q_INVOKABLE void press();
    /// A press would take the card.
    Q_INVOKABLE bool canBeTaken() const;

private:
    explicit CellCards(CellView& view);

    void UpdateState() override;
    void WorkerKilled(GameEvent* source);
    static Routine FadeOut(QPointer<CellCards> cards);

    CellView& _view;
    CellContext& _cell;
    Worker2DView _workerView, _npcWorkerView{true};
    int _workers = 0;
    int _deaths = 0; // still to be shown; until then the cards stay as they are
    bool _hasNpc = false, _isFading = false;
};
