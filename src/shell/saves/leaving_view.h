#pragma once

#include "core/settings/localization_manager.h"
#include "shell/common/frame_view.h"
#include "shell/common/qt_text.h"
#include "shell/saves/game_state_controller.h"

#include <QtQml/qqmlregistration.h>

/// Asks a player whose game is not saved whether he leaves all the same.
class LeavingView : public FrameView {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("made by Program")
    Q_PROPERTY(QString title READ title NOTIFY changed)
    /// Empty when nothing is asked.
    Q_PROPERTY(QString question READ question NOTIFY changed)
public:
    QString title() const
    {
        return IsAsked() ? ToQt(LM(GameStateController::HasNoWayBack() ? "ui_save" : "ui_quit")) : QString();
    }
    QString question() const { return IsAsked() ? ToQt(GameStateController::UnsavedQuestion()) : QString(); }

    Q_INVOKABLE void answer(bool leaves)
    {
        if (const auto leave = std::exchange(GameStateController::LeaveUnsaved, {}); leaves && leave)
            leave();
    }

private:
    static bool IsAsked() { return bool(GameStateController::LeaveUnsaved); }
};
