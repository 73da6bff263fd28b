#pragma once

#include "shell/menu/credits_view.h"
#include "shell/common/game_scaler.h"
#include "shell/loading_view.h"
#include "shell/menu/menu_view.h"
#include "shell/menu/new_game_view.h"
#include "shell/saves/leaving_view.h"
#include "shell/scene_stage.h"
#include "shell/menu/settings_view.h"
#include "shell/services_view.h"
#include "shell/shell.h"

#include <QDeadlineTimer>
#include <QElapsedTimer>
#include <QQmlEngine>

/// The program as QML sees it: its scenes, and the screens that belong to no game.
class Program : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(SceneStage* stage READ stage CONSTANT)
    Q_PROPERTY(LoadingView* loading READ loading CONSTANT)
    Q_PROPERTY(MenuView* menu READ menu CONSTANT)
    Q_PROPERTY(NewGameView* newGame READ newGame CONSTANT)
    Q_PROPERTY(SettingsView* settings READ settings CONSTANT)
    Q_PROPERTY(CreditsView* credits READ credits CONSTANT)
    Q_PROPERTY(ServicesView* services READ services CONSTANT)
    Q_PROPERTY(LeavingView* leaving READ leaving CONSTANT)
    Q_PROPERTY(QString version READ version CONSTANT)
public:
    // QML would make a second one if it could leave out the parent.
    explicit Program(QObject* parent);
    ~Program() override;
    static Program* create(QQmlEngine*, QJSEngine*);

    SceneStage* stage() { return &_stage; }
    LoadingView* loading() { return &_loading; }
    MenuView* menu() { return &_menu; }
    NewGameView* newGame() { return &_newGame; }
    SettingsView* settings() { return &_settings; }
    CreditsView* credits() { return &_credits; }
    ServicesView* services() { return &_services; }
    LeavingView* leaving() { return &_leaving; }
    QString version() const;

    /// Asked when the window is to close, whoever closes it.
    Q_INVOKABLE bool mayClose();
    /// Nobody is there to answer: the game is kept if only the program can, and the window closes without a question.
    void EndWithTheSystem();

    /// Pixels to one unit of the interface.
    Q_INVOKABLE double scaleFor(int width, int height) const { return GameScaler::Factor(width, height); }
    /// The languages with code, name and whether it is chosen.
    Q_INVOKABLE QVariantList languages() const;
    /// Begins anew in another language.
    Q_INVOKABLE void selectLanguage(const QString& code);

    /// One step of everything. It draws nothing by itself, so an idle game costs no picture.
    void RunFrame(double seconds);
    /// From now on 30 frames a second. Tests step the frames themselves.
    void Start();

protected:
    void timerEvent(QTimerEvent*) override;

private:
    static inline Program* _instance = nullptr;

    SceneStage _stage;
    Shell _shell{_stage};
    LoadingView _loading{_shell};
    MenuView _menu;
    NewGameView _newGame;
    SettingsView _settings;
    CreditsView _credits;
    ServicesView _services;
    LeavingView _leaving;
    QElapsedTimer _clock;
    QDeadlineTimer _systemEnds;
};
