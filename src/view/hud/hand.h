#pragma once

#include "shell/common/context_view.h"

#include <QPointF>

/// What every button and tooltip must know of the player's hand, in the menus as in a game.
class Hand : public ContextView {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    /// A finger was used last. Qt lets it hover too, but it has seen no tooltip by that.
    Q_PROPERTY(bool isFinger MEMBER _isFinger NOTIFY changed)
    Q_PROPERTY(bool areTooltipsOff MEMBER _areTooltipsOff NOTIFY changed)
    /// Not while a worker's card is held, which they would hide.
    Q_PROPERTY(bool areTooltipsOnTop MEMBER _areTooltipsOnTop NOTIFY changed)
public:
    explicit Hand(QObject* parent = nullptr);

    /// Two fingers zoom the map; neither presses a button.
    Q_INVOKABLE bool isZooming() const;
    Q_INVOKABLE bool isOnPhone(int width, int height) const;

signals:
    /// A press anywhere in the window, before whatever lies there hears of it.
    void pressed(QPointF place);

protected:
    bool eventFilter(QObject* watched, QEvent* event) override;
    void Step(double seconds) override;

private:
    void Change(bool& flag, bool value);

    bool _isFinger = false;
    bool _areTooltipsOff = false, _areTooltipsOnTop = true;
};
