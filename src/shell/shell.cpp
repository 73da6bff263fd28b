/*
 * Ties the program's parts together and drives them frame by frame. The constructor connects the
 * controllers and the publisher through callbacks, Boot makes a new MainController and asks the
 * host for the first scene, and EnterScene builds the root of the scene that has come up.
 * ReloadMainMenu only sets a flag, which the next RunFrame takes up.
 */
#include "shell/shell.h"

#include "core/saved_game/game_model_provider.h"
#include "core/settings/global_config.h"
#include "core/settings/global_state.h"
#include "core/settings/localization_manager.h"
#include "publisher/publisher.h"
#include "shell/game_scene.h"
#include "shell/saves/game_state_controller.h"
#include "shell/saves/save_load_controller.h"
#include "shell/menu/main_menu_controller.h"
#include "shell/common/sprite_provider.h"

Shell::Shell(SceneHost& host) : _host(host), _publisher(std::make_unique<Publisher>(_runner))
{
    _loader.UnloadUnusedAssets = [&host] { host.UnloadUnusedAssets(); };
    MainController::MapLoader = GameModelProvider::InitializeMapsAsync;
    MainController::LoadedMaps = GameModelProvider::LoadedMaps;
    MainController::MapsFailed = [] { MainMenuController::ShowNotification(LM("ui_maps_failed")); };
    GameStateController::Connect();
    _publisher->Login.OnLoginSuccess = MainMenuController::CheckRamAndClose;
    _publisher->Saves.SelectedSave = SaveLoadController::SelectedFilename;
    _publisher->Saves.StoreSave = [](const SaveContainer& slot) {
        return GameStateController::StoreForeignSave(slot.Save, slot.GameModel);
    };
}

Shell::~Shell()
{
    // There is no MainController yet if no frame has run.
    if (_main)
        _main->ReportQuit();
    _scene.reset();
}

void Shell::Boot()
{
    // Only the first boot finds _main empty, so the publisher starts once and not at every return
    // to the menu.
    if (!_main)
        _publisher->Start();
    // Destroys the old controller before the new one is built; the assignment below alone would
    // let both live for a moment.
    _main.reset();
    GlobalState& options = GlobalState::Instance();
    options.SetSessionNumber(options.SessionNumber() + 1);
    _main = std::make_unique<MainController>(_host, _runner);
    SpriteProvider::CurrentPostfix = QString::fromStdString(GlobalConfig::Instance().HDPostfix);
    SpriteProvider::InitAll();
    _host.LoadScene("main");
}

void Shell::RunFrame(float seconds)
{
    // The flag is cleared before Boot runs, so a request made during it holds for the next frame.
    // It starts as true, which gives the first frame its _main.
    if (std::exchange(_mustBoot, false))
        Boot();
    _main->RunFrame();
    _runner.RunFrame(seconds);
    _loader.RunFrame(seconds);
    _music.RunFrame(seconds);
    _sounds.RunFrame(seconds);
}

void Shell::EnterScene(const std::string& name)
{
    // The old root goes before the new one is made. A name not listed below leaves no root at all.
    _scene.reset();
    _sounds.LeaveMap();
    if (name == "main")
        _scene = std::make_unique<BootScene>(_runner);
    else if (name == "Loading Scene")
        _scene = std::make_unique<LoadingSceneController>();
    else if (name == "Menu Scene")
        _scene = std::make_unique<MainMenuController>(_runner);
    else if (name == "Game Scene")
        _scene = std::make_unique<GameScene>();
}
