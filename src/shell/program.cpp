/*
 * Drives the program from one timer: each tick measures the time passed and steps the game, then
 * the stage, the shell and the views. Scene changes come back through a callback that ends the old
 * session before the shell enters the new scene. QML is handed the one existing object, which must
 * therefore be constructed before QML asks for it.
 */
#include "shell/program.h"

#include "core/saved_game/game_model_provider.h"
#include "core/rules/global.h"
#include "core/settings/global_config.h"
#include "shell/common/bind_key.h"
#include "shell/common/language_controller.h"
#include "shell/common/texts.h"
#include "shell/common/context_view.h"
#include "view/game_host.h"

Program::Program(QObject* parent) : QObject(parent)
{
    _instance = this;
    _stage.OnSceneEntered = [this](const std::string& name) {
        // A game must not outlive its views: what it has queued refers to them.
        if (name == "Menu Scene" || GameHost::IsShowingGame())
            GameSession::End();
        _shell.EnterScene(name);
        if (name == "Game Scene")
            GameHost::ShowGame();
    };
}

Program::~Program()
{
    // Members are destroyed after this body, so the session ends while the views still exist.
    GameSession::End();
    _instance = nullptr;
}

Program* Program::create(QQmlEngine* engine, QJSEngine*)
{
    _instance->_stage.SetEngine(engine);
    // Otherwise the QML engine would delete an object that C++ owns.
    QJSEngine::setObjectOwnership(_instance, QJSEngine::CppOwnership);
    return _instance;
}

QString Program::version() const
{
    return QString::fromStdString(GlobalConfig::Instance().Version);
}

QVariantList Program::languages() const
{
    QVariantList languages;
    for (const AvailableLanguage& language : LanguageController::Languages())
        languages << QVariantMap{{"code", QString::fromStdString(language.Locale)},
                                 {"name", QString::fromStdString(language.Name)},
                                 {"isChosen", language.Locale == LanguageController::SelectedLocale()}};
    return languages;
}

void Program::selectLanguage(const QString& code)
{
    if (!LanguageController::SelectLanguage(code.toStdString()))
        return;
    // The texts change before the menu is reloaded, which happens only if the language was
    // accepted.
    Texts::LoadLanguage(code.toStdString());
    Global::CreateLoaderHint();
    _shell.ReloadMainMenu();
}

bool Program::mayClose()
{
    // A timer never set counts as expired, so normally the player is there to be asked.
    return GameStateController::MayClose(_systemEnds.hasExpired());
}

void Program::EndWithTheSystem()
{
    constexpr int TimeToEnd = 60'000; // milliseconds; by then the system has changed its mind
    // Set before the call below, which then skips the question and tries to keep the game.
    _systemEnds.setRemainingTime(TimeToEnd);
    mayClose();
}

void Program::RunFrame(double seconds)
{
    if (GameSession::IsRunning() && !GameStateController::LeaveUnsaved) // or a battle would not wait for the answer
        GameSession::RunFrame(seconds);
    BindKey::RunFrame();
    _stage.RunFrame();
    _shell.RunFrame(float(seconds));
    _loading.Update();
    _menu.Update();
    _services.Update();
    _leaving.Update();
    _newGame.RunFrame();
    _credits.RunFrame(seconds);
    ContextView::RunFrame(seconds);
}

void Program::Start()
{
    _clock.start();
    // Whole milliseconds: 1000 / 30 gives 33.
    startTimer(1000 / 30, Qt::PreciseTimer);
}

void Program::timerEvent(QTimerEvent*)
{
    // The measured time counts, not the nominal interval: a tick after 50 ms passes 0.05.
    RunFrame(double(_clock.nsecsElapsed()) / 1e9);
    _clock.restart();
}
