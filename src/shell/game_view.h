#pragma once

#include "core/game_controller.h"
#include "shell/frame_view.h"
#include "shell/loader_controller.h"
#include "shell/main_controller.h"

#include <QtQml/qqmlregistration.h>

/// The running game as QML sees it.
class GameView : public FrameView {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("made by Program")
    Q_PROPERTY(int turn READ turn NOTIFY changed)
public:
    int turn() const { return GameSession::IsRunning() ? GameModelProvider::GetGameModel().Turn : 0; }

    Q_INVOKABLE void endTurn() { GameController::Instance().Turn(); }
    Q_INVOKABLE void leave()
    {
        LoaderController::Instance()->SetActive(true); // it lets the menu come up
        MainController::SwitchScene("Menu Scene");
    }
};
