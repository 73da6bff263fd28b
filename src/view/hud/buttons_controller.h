#pragma once

#include "shell/common/context_view.h"

#include <QString>

/// One of the main buttons as events have left it.
struct MainButtonState {
    Q_GADGET
    QML_VALUE_TYPE(mainButtonState)
    Q_PROPERTY(bool isLocked MEMBER isLocked)
    Q_PROPERTY(QString tooltip MEMBER tooltip)
    Q_PROPERTY(bool isTooltipLocked MEMBER isTooltipLocked)
public:
    bool isLocked = false;
    QString tooltip;
    bool isTooltipLocked = false;
};

/// The main buttons of the game screen, and whether the player may use the screen at all.
class ButtonsController : public ContextView {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(MainButtonState turn READ Turn NOTIFY changed)
    Q_PROPERTY(MainButtonState map READ Map NOTIFY changed)
    Q_PROPERTY(MainButtonState cults READ Cults NOTIFY changed)
    Q_PROPERTY(MainButtonState techs READ Techs NOTIFY changed)
    Q_PROPERTY(MainButtonState menu READ Menu NOTIFY changed)
    Q_PROPERTY(QString mapIcon READ MapIcon NOTIFY changed)
    Q_PROPERTY(QString turnLabel READ TurnLabel NOTIFY changed)
    /// From 0 when a turn has ended to 1 when the next one may.
    Q_PROPERTY(qreal rest MEMBER _rest NOTIFY restChanged)
    Q_PROPERTY(bool isQueuePlaying READ IsQueuePlaying NOTIFY changed)
    /// What a turn has brought is being shown, or something is asked; not when the camera only travels.
    Q_PROPERTY(bool isTurnPlaying READ IsTurnPlaying NOTIFY changed)
    Q_PROPERTY(bool isDialogShown MEMBER _isDialogShown NOTIFY changed)
    /// The last press has ended a Glance, and the next one may still belong to it.
    Q_PROPERTY(bool isDoubleClick MEMBER _isDoubleClick NOTIFY changed)
public:
    explicit ButtonsController(QObject* parent = nullptr);

    MainButtonState Turn() const;
    MainButtonState Map() const;
    MainButtonState Cults() const;
    MainButtonState Techs() const;
    MainButtonState Menu() const;
    QString MapIcon() const;
    QString TurnLabel() const;
    bool IsQueuePlaying() const;
    bool IsTurnPlaying() const { return IsQueuePlaying() && (_hasTurnBegun || _isDialogShown); }

    /// At once, or when the camera has arrived.
    Q_INVOKABLE void endTurn();
    Q_INVOKABLE void switchMap();
    /// "cults", "techs" or "menu".
    Q_INVOKABLE void open(const QString& screen);
    /// Both keep to one slot.
    Q_INVOKABLE void quicksave();
    Q_INVOKABLE void quickload();
    /// The player has seen enough of what is only shown.
    Q_INVOKABLE void endGlance();

signals:
    void restChanged();
    void tooltipsHidden();

protected:
    void Step(double seconds) override;

private:
    bool MustWait() const { return IsTurnPlaying() || _isDoubleClick || _rest < 1; }

    std::optional<double> _turnEndedAt;
    qreal _rest = 1;
    bool _hasTurnBegun = true; // and the queue has not yet played what it brought
    bool _endsTurnNext = false;
    bool _isDialogShown = false;
    bool _isDoubleClick = false;
};
