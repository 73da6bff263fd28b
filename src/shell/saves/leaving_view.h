#pragma once

#include "shell/common/frame_view.h"
#include "shell/common/qt_text.h"
#include "shell/saves/game_state_controller.h"

#include <QtQml/qqmlregistration.h>

/// Asks a player whose game is not saved whether he leaves all the same.
class LeavingView : public FrameView {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("made by Program")
    /// Empty when nothing is asked.
    Q_PROPERTY(QString question READ question NOTIFY changed)
public:
    QString question() const
    {
        return GameStateController::LeaveUnsaved ? ToQt(GameStateController::UnsavedQuestion()) : QString();
    }

    Q_INVOKABLE void answer(bool leaves)
    {
        if (const auto leave = std::exchange(GameStateController::LeaveUnsaved, {}); leaves && leave)
            leave();
    }
};
