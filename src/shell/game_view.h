#pragma once

#include "shell/frame_view.h"

#include <QVariantMap>
#include <QtQml/qqmlregistration.h>

/// The running game as QML sees it.
class GameView : public FrameView {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("made by Program")
    Q_PROPERTY(QString date READ date NOTIFY changed)
    Q_PROPERTY(QVariantList stock READ stock NOTIFY changed)
    Q_PROPERTY(QVariantList icons READ icons NOTIFY changed)
    Q_PROPERTY(QString turnLabel READ turnLabel NOTIFY changed)
    Q_PROPERTY(bool canEndTurn READ canEndTurn NOTIFY changed)
    Q_PROPERTY(QVariantMap dialog READ dialog NOTIFY changed)
public:
    QString date() const;
    /// People and resources, each with its icon, its count and what a turn brings.
    QVariantList stock() const;
    /// What is going on: running events, then messages of this turn.
    QVariantList icons() const;
    QString turnLabel() const;
    bool canEndTurn() const;
    /// What an event asks, with its answers; empty when none does.
    QVariantMap dialog() const;

    Q_INVOKABLE void endTurn();
    Q_INVOKABLE void pressIcon(int index);
    Q_INVOKABLE void answer(int button);
    Q_INVOKABLE void closeDialog();
    /// Both keep to one slot; the save waits until all that is queued has played.
    Q_INVOKABLE void quicksave();
    Q_INVOKABLE void quickload();
    Q_INVOKABLE void leave();
};
