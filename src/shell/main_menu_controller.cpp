/*
 * Sets up the main menu, lists the saved games and leads into a new one. The constructor starts a
 * routine that puts the loading screen away; on the way out ShowLoader stops that routine, brings
 * the screen back and ties it to the progress MainController reports. GoToGame then asks for the
 * maps and the game scene.
 */
#include "shell/main_menu_controller.h"

#include "core/game_model_provider.h"
#include "core/global.h"
#include "core/global_config.h"
#include "core/localization_manager.h"
#include "core/music_player.h"
#include "core/platform.h"
#include "shell/game_scene.h"
#include "shell/game_state_controller.h"
#include "shell/loader_controller.h"

#include <algorithm>

MainMenuController::MainMenuController(RoutineRunner& runner) : _logos(runner, 1)
{
    _instance = this;
    _logos.OnLogoShown = [] {
        if (MusicPlayer* music = MusicPlayer::Instance())
            music->OnLogoShown();
    };
    MusicController::SwitchMusic(MusicPlayer::MenuTrack);
    UpdateButtons();
    if (Platform::Current().MemoryMegabytes < GlobalConfig::Instance().RequiredRam)
        ShowNotification(LM("ui_not_supported_window_message", 2));
    if (Global::CurrentLoaderHint().Title.empty())
        Global::CreateLoaderHint();
    // Held weakly, so that ShowLoader can stop it if the player leaves before it has run.
    _hideLoader = runner.Start(HideLoader());
}

MainMenuController::~MainMenuController()
{
    _instance = nullptr;
}

Routine MainMenuController::HideLoader()
{
    // The loading screen leaves one frame after the menu is there, so that nothing shows between.
    co_await NextFrame{};
    if (LoaderController* loader = LoaderController::Instance()) {
        loader->ExternalControl = false;
        loader->SetProgress(0);
        loader->SetActive(false);
    }
}

std::vector<SavedGame> MainMenuController::SavedGames()
{
    auto saves = GameStateController::GetSaveMap();
    std::erase_if(saves, [](const Save& save) { return !save.IsUsed; });
    // The sort is stable: saves with the same time keep the order in which GetSaveMap gave them.
    std::ranges::stable_sort(saves, std::greater(), &Save::SaveDateTime);
    std::vector<SavedGame> games;
    for (const Save& save : saves)
        games.push_back({save.Filename, LM(save.Name.empty() ? "ui_noname" : save.Name) + ". "
                                            + LM("ui_turn", std::to_string(save.Turn))});
    return games;
}

void MainMenuController::StartNewGame()
{
    GameModelProvider::InstantiateNewGame(false);
    GameScene::GameWasLoaded = false;
    GoToGame();
}

void MainMenuController::ShowLoader()
{
    _isContentShown = false;
    // A routine still waiting would switch off the screen that is turned on below.
    if (const auto hiding = _hideLoader.lock())
        hiding->Stop();
    LoaderController* loader = LoaderController::Instance();
    if (!loader)
        return;
    loader->SetActive(true);
    // The menu owns the subscription, so the calls end with the menu. The loader is looked up at
    // each call, because it may be gone by then.
    _listener = MainController::AddLoadingListener([](float progress) {
        if (LoaderController* shown = LoaderController::Instance())
            shown->OnLoadProgress(progress);
    });
}

void MainMenuController::GoToGame()
{
    ShowLoader();
    // From here until the maps have been tried, MainController::HideLoader answers false.
    MainController::LoadMapAsync = true;
    MainController::SwitchScene("Game Scene");
}
