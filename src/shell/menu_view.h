#pragma once

#include "shell/frame_view.h"
#include "shell/main_menu_controller.h"

#include <QtQml/qqmlregistration.h>

/// The main menu as QML sees it.
class MenuView : public FrameView {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("made by Program")
    Q_PROPERTY(bool shown READ shown NOTIFY changed)
    Q_PROPERTY(bool canLoad READ canLoad NOTIFY changed)
    Q_PROPERTY(bool logosShown READ logosShown NOTIFY changed)
    Q_PROPERTY(bool logosEnding READ logosEnding NOTIFY changed)
    Q_PROPERTY(double logoAlpha READ logoAlpha NOTIFY changed)
public:
    bool shown() const { return Menu() && Menu()->IsContentShown(); }
    bool canLoad() const { return Menu() && Menu()->IsLoadInteractable(); }
    bool logosShown() const { return Menu() && Menu()->Logos().IsActive(); }
    bool logosEnding() const { return logosShown() && Menu()->Logos().IsEnding(); }
    double logoAlpha() const { return logosShown() ? Menu()->Logos().Logos().front()->Alpha() : 0; }

    Q_INVOKABLE void newGame() { Menu()->StartNewGame(); }

private:
    static MainMenuController* Menu() { return MainMenuController::Instance(); }
};
