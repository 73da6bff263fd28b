#pragma once

#include "shell/common/context_view.h"
#include "view/workers/card_holder.h"
#include "view/workers/worker_look.h"

/// The bar of the idle workers, where people are taken in and sent away. It also writes the everyday tooltips of
/// the buttons around it, unless an event has put its own there.
class PopulationViewController : public ContextView {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int idle MEMBER _idle NOTIFY changed)
    Q_PROPERTY(bool isFading MEMBER _isFading NOTIFY changed)
    Q_PROPERTY(WorkerLook look READ IdleLook CONSTANT)
    Q_PROPERTY(QString slotTooltip MEMBER _slotTooltip NOTIFY changed)
    Q_PROPERTY(bool slotTooltipLocked MEMBER _slotTooltipLocked NOTIFY changed)
    Q_PROPERTY(bool canAdd READ CanAddWorker NOTIFY changed)
    Q_PROPERTY(QString addTooltip MEMBER _addTooltip NOTIFY changed)
    Q_PROPERTY(bool addTooltipLocked MEMBER _addTooltipLocked NOTIFY changed)
    Q_PROPERTY(bool canKill READ CanKillWorker NOTIFY changed)
    Q_PROPERTY(QString killTooltip MEMBER _killTooltip NOTIFY changed)
    Q_PROPERTY(bool killTooltipLocked MEMBER _killTooltipLocked NOTIFY changed)
public:
    explicit PopulationViewController(QObject* parent = nullptr);

    static int IdleWorkers();
    static WorkerLook IdleLook();
    /// A worker that is refused goes back to where he came from.
    static void MoveWorker(ICardHolder& from, ICardHolder& to);

    bool CanAddWorker() const;
    bool CanKillWorker() const;
    std::string GetWorkerPrice() const;
    /// What speaks against one more: that there is no room for him, and why he cannot be had.
    std::string GetAddWorkerWarnings() const;
    std::string GetAddWorkerTooltip() const;
    std::string GetKillWorkerTooltip() const;
    Q_INVOKABLE void createWorker();
    Q_INVOKABLE void killWorker();

private:
    void UpdateState() override;
    void FillButtonTooltips() const;
    void WorkerKilled();

    int _idle = 0;
    bool _wasKilled = false; // the last idle card stays until it has faded
    bool _isFading = false;
    QString _slotTooltip, _addTooltip, _killTooltip;
    bool _slotTooltipLocked = false, _addTooltipLocked = false, _killTooltipLocked = false;
};
