#pragma once

#include "shell/common/context_view.h"
#include "view/workers/card_holder.h"
#include "view/workers/worker_2d_view.h"

#include <QQuickItem>

class BuildingTaskContext;

/// The building of the capital that is under construction. It takes and gives worker cards as a cell does; without
/// such a building it is not there and refuses them.
class CurrentBuildingView : public ContextView, public ICardHolder {
    Q_OBJECT
    QML_ELEMENT
    /// Where cards are dropped.
    Q_PROPERTY(QQuickItem* area MEMBER _area REQUIRED)
    Q_PROPERTY(bool isBound MEMBER _isBound NOTIFY changed)
    Q_PROPERTY(QUrl picture MEMBER _picture NOTIFY changed)
    Q_PROPERTY(int workers MEMBER _workers NOTIFY changed)
    Q_PROPERTY(WorkerLook look READ Look NOTIFY changed)
    Q_PROPERTY(int turnsLeft MEMBER _turnsLeft NOTIFY changed)
    Q_PROPERTY(QString production MEMBER _production NOTIFY changed)
    /// Empty where only one can work.
    Q_PROPERTY(QString workersCount MEMBER _workersCount NOTIFY changed)
    Q_PROPERTY(QString tooltip MEMBER _tooltip NOTIFY changed)
public:
    explicit CurrentBuildingView(QObject* parent = nullptr);

    const WorkerLook& Look() const { return _worker.Look(); }
    /// In pixels of the window.
    bool Contains(QPointF place) const;

    bool AddWorker() override;
    bool RemoveWorker() override;
    /// The pointer goes down on it.
    Q_INVOKABLE void press();

private:
    static BuildingTaskContext* Job();
    static bool ChangeWorkers(int by);
    void UpdateState() override;

    QQuickItem* _area = nullptr;
    Worker2DView _worker;
    bool _isBound = false;
    QUrl _picture;
    int _workers = 0, _turnsLeft = 0;
    QString _production, _workersCount, _tooltip;
};
