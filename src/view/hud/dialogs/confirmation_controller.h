#pragma once

#include "core/settings/localization_manager.h"
#include "shell/saves/game_state_controller.h"
#include "shell/saves/only_copy.h"
#include "shell/common/modal_view.h"
#include "shell/common/qt_text.h"

/// Asks whether to leave the game for the main menu.
class ConfirmationController : public ModalView {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString question READ question NOTIFY changed)
public:
    explicit ConfirmationController(QObject* parent = nullptr) : ModalView("confirmation", parent) {}

    bool IsPage() const override { return false; }
    QString question() const
    {
        return ToQt(LM(OnlyCopy::IsNeeded(true) ? "ui_leave_saved_question" : "ui_leave_question"));
    }
    /// At once, whatever the effect queue plays.
    Q_INVOKABLE void ask() { Show(); }
    Q_INVOKABLE void leave()
    {
        Hide();
        GameStateController::Exit();
    }
};
