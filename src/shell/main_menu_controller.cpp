#include "shell/main_menu_controller.h"

#include "core/game_context.h"
#include "core/platform.h"
#include "shell/loader_controller.h"

MainMenuController::MainMenuController(RoutineRunner& runner) : _logos(runner, 1)
{
    _instance = this;
    UpdateButtons();
    runner.Start(HideLoader());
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

bool MainMenuController::CanWeLoad()
{
    const Preferences& saves = Platform::Current().Preferences;
    const std::string slots = saves.GetString("save_map").value_or("");
    for (std::size_t begin = 0, end; (end = slots.find(';', begin)) != std::string::npos; begin = end + 1)
        if (saves.GetString(slots.substr(begin, end - begin) + "_game"))
            return true;
    return false;
}

void MainMenuController::StartNewGame()
{
    const auto seed = Platform::Current().Clock.Now().time_since_epoch().count();
    GameContext::StartNewGame(R"([{"Id": "MH02", "Landscape": "h_river"}])", std::uint32_t(seed));
    GoToGame();
}

void MainMenuController::ShowLoader()
{
    _isContentShown = false;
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
    MainController::LoadMapAsync = bool(MainController::MapLoader);
    MainController::SwitchScene("Game Scene");
}
