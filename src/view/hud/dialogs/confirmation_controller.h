#pragma once

#include "shell/saves/game_state_controller.h"
#include "shell/common/modal_view.h"

/// Asks whether to leave the game for the main menu.
class ConfirmationController : public ModalView {
    Q_OBJECT
    QML_ELEMENT
public:
    explicit ConfirmationController(QObject* parent = nullptr) : ModalView("confirmation", parent) {}

    /// At once, whatever the effect queue plays.
    Q_INVOKABLE void ask() { Show(); }
    Q_INVOKABLE void leave()
    {
        Hide();
        GameStateController::Exit();
    }
};
