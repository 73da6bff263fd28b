#include "shell/program.h"

#include "core/game_session.h"
#include "core/platform.h"
#include "shell/texts.h"

Program::Program(QObject* parent) : QObject(parent)
{
    _instance = this;
    _stage.OnSceneEntered = [this](const std::string& name) {
        if (name == "Menu Scene")
            GameSession::End();
        _shell.EnterScene(name);
    };
}

Program::~Program()
{
    GameSession::End();
    _instance = nullptr;
}

Program* Program::create(QQmlEngine*, QJSEngine*)
{
    QJSEngine::setObjectOwnership(_instance, QJSEngine::CppOwnership);
    return _instance;
}

void Program::selectLanguage(const QString& code)
{
    Preferences& options = Platform::Current().Preferences;
    if (options.GetString("selectedLanguage") == code.toStdString())
        return;
    options.SetString("selectedLanguage", code.toStdString());
    options.Save();
    Texts::LoadLanguage(code.toStdString());
    _shell.ReloadMainMenu();
}

void Program::RunFrame(double seconds)
{
    if (GameSession::IsRunning())
        GameSession::RunFrame(seconds);
    _stage.RunFrame();
    _shell.RunFrame(float(seconds));
    _loading.Update();
    _menu.Update();
    _game.Update();
}

void Program::Start()
{
    _clock.start();
    startTimer(1000 / 30, Qt::PreciseTimer);
}

void Program::timerEvent(QTimerEvent*)
{
    RunFrame(double(_clock.nsecsElapsed()) / 1e9);
    _clock.restart();
}
