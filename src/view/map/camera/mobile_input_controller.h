#pragma once

#include "shell/common/context_view.h"

#include <QPointF>

/// The joystick on screen, for those who would rather not drag the map. Places are interface units from its middle.
class MobileInputController : public ContextView {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool isShown MEMBER _isShown NOTIFY changed)
    Q_PROPERTY(QPointF knob MEMBER _knob NOTIFY changed)
    /// The width and height of its background.
    Q_PROPERTY(qreal size MEMBER _size REQUIRED)
    /// Units of the world in a frame, for each unit that the knob is off the middle.
    Q_PROPERTY(qreal moveSpeed MEMBER MoveSpeed)
    Q_PROPERTY(qreal touchSensetive MEMBER TouchSensetive)
public:
    using ContextView::ContextView;

    /// A press counts as a drag.
    Q_INVOKABLE void drag(QPointF place);
    Q_INVOKABLE void release();

private:
    void Step(double seconds) override;

    qreal MoveSpeed = 1, TouchSensetive = 1, _size = 1;
    qreal _settingsSensetive = 1;
    QPointF _knob;
    bool _drag = false, _isShown = false;
};
