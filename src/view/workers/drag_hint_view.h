#pragma once

#include "shell/common/context_view.h"

#include <QVector3D>

/// Shows a newcomer how a worker is dragged to the start cell, for as long as none is there or in the hand.
class DragHintView : public ContextView {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool shown MEMBER _isShown NOTIFY changed)
    Q_PROPERTY(QString words MEMBER _words NOTIFY changed)
    Q_PROPERTY(QVector3D target MEMBER _target NOTIFY changed)
public:
    using ContextView::ContextView;

private:
    void Step(double seconds) override;
    void ShowTutorial(bool show);

    bool _isShown = false;
    double _sinceCheck = 0;
    QString _words;
    QVector3D _target; // in the world
};
