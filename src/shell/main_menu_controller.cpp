#include "shell/main_menu_controller.h"

#include "core/game_model_provider.h"
#include "core/global.h"
#include "core/global_config.h"
#include "core/localization_manager.h"
#include "core/log.h"
#include "core/platform.h"
#include "shell/game_scene.h"
#include "shell/loader_controller.h"

#include <boost/json.hpp>

#include <algorithm>

MainMenuController::MainMenuController(RoutineRunner& runner) : _logos(runner, 1)
{
    _instance = this;
    UpdateButtons();
    if (Platform::Current().MemoryMegabytes < GlobalConfig::Instance().RequiredRam)
        ShowNotification(LM("ui_not_supported_window_message", 2));
    if (Global::CurrentLoaderHint().Title.empty())
        Global::CreateLoaderHint();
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
    const Preferences& saves = Platform::Current().Preferences;
    const std::string slots = saves.GetString("save_map").value_or("");
    std::vector<std::pair<std::string, SavedGame>> games;
    for (std::size_t begin = 0, end; (end = slots.find(';', begin)) != std::string::npos; begin = end + 1) {
        const std::string name = slots.substr(begin, end - begin);
        try {
            const boost::json::value text = boost::json::parse(saves.GetString(name + "_save").value_or("{}"));
            const boost::json::object& save = text.as_object();
            if (!save.contains("IsUsed") || !save.at("IsUsed").as_bool())
                continue;
            const boost::json::value& named = save.at("Name");
            const auto title = named.is_null() ? "ui_noname" : boost::json::value_to<std::string>(named);
            const auto turn = boost::json::value_to<int>(save.at("Turn"));
            games.push_back({boost::json::value_to<std::string>(save.at("SaveDateTime")),
                             {name, LM(title) + ". " + LM("ui_turn", std::to_string(turn))}});
        } catch (const std::exception& error) {
            LogError("The saved game " + name + " has no readable description: " + error.what());
        }
    }
    std::ranges::stable_sort(games, std::greater(), [](const auto& game) { return game.first; });
    std::vector<SavedGame> sorted;
    for (auto& [time, game] : games)
        sorted.push_back(std::move(game));
    return sorted;
}

void MainMenuController::LoadGame(const std::string& filename)
{
    try {
        GameModelProvider::IstantiateWith(Platform::Current().Preferences.GetString(filename + "_game").value_or(""));
    } catch (const std::exception& error) {
        LogError("The saved game " + filename + " cannot be read: " + error.what());
        return ShowNotification(LM("ui_load_failed"));
    }
    GameScene::GameWasLoaded = true;
    ShowLoader();
    MainController::SwitchScene("Game Scene");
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
    if (const auto hiding = _hideLoader.lock())
        hiding->Stop();
    LoaderController* loader = LoaderController::Instance();
    if (!loader)
        return;
    loader->SetActive(true);
    _listener = MainController::AddLoadingListener([](float progress) {
        if (LoaderController* shown = LoaderController::Instance())
            shown->OnLoadProgress(progress);
    });
}

void MainMenuController::GoToGame()
{
    ShowLoader();
    MainController::LoadMapAsync = true;
    MainController::SwitchScene("Game Scene");
}
