#pragma once

#include "shell/common/context_view.h"

#include <QPointer>
#include <QQuickItem>

class QMouseEvent;

/// What every button and tooltip must know of the player's hand, in the menus as in a game.
class Hand : public ContextView {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    /// A finger was used last. Qt lets it hover too, but it has seen no tooltip by that.
    Q_PROPERTY(bool isFinger MEMBER _isFinger NOTIFY changed)
    /// The mouse has moved to what it is over. What comes under it by itself keeps silent.
    Q_PROPERTY(bool isPointing READ IsPointing NOTIFY changed)
    Q_PROPERTY(bool areTooltipsOff MEMBER _areTooltipsOff NOTIFY changed)
    /// Not while a worker's card is held, which they would hide.
    Q_PROPERTY(bool areTooltipsOnTop MEMBER _areTooltipsOnTop NOTIFY changed)
public:
    explicit Hand(QObject* parent = nullptr);

    bool IsPointing() const { return _hasMoved && !_isFinger; }
    /// After a press, a new page or a move of the camera nothing is pointed at until the mouse moves again.
    Q_INVOKABLE void rest();
    /// Two fingers zoom the map; neither presses a button.
    Q_INVOKABLE bool isZooming() const;
    Q_INVOKABLE bool isOnPhone(int width, int height) const;

    /// Whether the item takes a press at that place of the window if nothing lies over it.
    static bool CanPress(const QQuickItem& item, QPointF place);

signals:
    /// A press anywhere in the window, before whatever lies there hears of it.
    void pressed(QPointF place);

protected:
    bool eventFilter(QObject* watched, QEvent* event) override;
    void Step(double seconds) override;

private:
    /// A press of the left button, and what it has found there.
    struct Press {
        QPointer<QQuickItem> Target;
        QString Words;
        QPointF Place;
        quint64 Time = 0; // milliseconds
    };

    void Change(bool& flag, bool value);
    /// The second half of a double click whose first half has changed what lies there.
    bool IsStray(QQuickItem& window, const QMouseEvent& event);

    Press _lastPress;
    bool _isStray = false;
    QPointF _place, _restPlace;
    bool _hasMoved = false;
    bool _isFinger = false;
    bool _areTooltipsOff = false, _areTooltipsOnTop = true;
};
