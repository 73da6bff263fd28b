/*
 * Declares a banner with two labels and an opacity, driven by two routines. The fade gives the
 * opacity, and its changes refresh the view. The routines write the labels, which QML reads as
 * properties.
 */
#pragma once

#include "shell/common/fade_controller.h"
#include "shell/common/context_view.h"

/// The banner that announces a turn, and the first sight of the land.
class NextTurnPanelView : public ContextView {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString mainLabel MEMBER _mainLabel NOTIFY changed)
    Q_PROPERTY(QString populationLabel MEMBER _populationLabel NOTIFY changed)
    Q_PROPERTY(qreal alpha READ Alpha NOTIFY changed)
public:
    explicit NextTurnPanelView(QObject* parent = nullptr);
    ~NextTurnPanelView() override;

    // An inactive fade counts as fully transparent, whatever value it holds.
    qreal Alpha() const { return _fade.IsActive() ? _fade.Alpha() : 0; }

private:
    Routine OnTurn();
    Routine OnTurnTips();

    QString _mainLabel, _populationLabel;
    FadeController _fade{RoutineRunner::Instance()};
};
