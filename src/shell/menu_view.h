/*
 * Answers QML's reads by asking the menu controller afresh each time, so nothing is cached here.
 * The properties that need the controller's instance fall back to false or 0 while there is none;
 * the notice and the saved games come from static calls instead. A name from the list of saved
 * games goes back unchanged to load that game.
 */
#pragma once

#include "shell/frame_view.h"
#include "shell/game_state_controller.h"
#include "shell/main_menu_controller.h"

#include <QVariantList>
#include <QtQml/qqmlregistration.h>

/// The main menu as QML sees it.
class MenuView : public FrameView {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("made by Program")
    Q_PROPERTY(bool shown READ shown NOTIFY changed)
    Q_PROPERTY(QString notice READ notice NOTIFY changed)
    Q_PROPERTY(bool canLoad READ canLoad NOTIFY changed)
    Q_PROPERTY(bool logosShown READ logosShown NOTIFY changed)
    Q_PROPERTY(bool logosEnding READ logosEnding NOTIFY changed)
    Q_PROPERTY(double logoAlpha READ logoAlpha NOTIFY changed)
public:
    bool shown() const { return Menu() && Menu()->IsContentShown(); }
    QString notice() const { return QString::fromStdString(MainMenuController::Notice()); }
    bool canLoad() const { return Menu() && Menu()->IsLoadInteractable(); }
    bool logosShown() const { return Menu() && Menu()->Logos().IsActive(); }
    // Going through logosShown first also covers a missing menu.
    bool logosEnding() const { return logosShown() && Menu()->Logos().IsEnding(); }
    // Only the first logo is asked, and only while the logos are active.
    double logoAlpha() const { return logosShown() ? Menu()->Logos().Logos().front()->Alpha() : 0; }

    Q_INVOKABLE void newGame() { Menu()->StartNewGame(); }
    /// The saved games with name and title.
    Q_INVOKABLE QVariantList savedGames() const
    {
        QVariantList games;
        for (const SavedGame& game : MainMenuController::SavedGames())
            games << QVariantMap{{"name", QString::fromStdString(game.Filename)},
                                 {"title", QString::fromStdString(game.Title)}};
        return games;
    }
    // For the name "a" the controller reads the game stored under "a_game".
    Q_INVOKABLE void loadGame(const QString& name) { GameStateController::LoadGame(name.toStdString()); }
    Q_INVOKABLE void hideNotice() { MainMenuController::HideNotification(); }

private:
    static MainMenuController* Menu() { return MainMenuController::Instance(); }
};
