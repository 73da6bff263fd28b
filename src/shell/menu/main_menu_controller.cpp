/*
 * Drives the main menu from its opening to the switch into the game. A new game is made first,
 * then the bonus screen gathers the choices and calls back through OnPlay, which leads either
 * straight to the game or to the question about the tutorial. An answer to that question also ends
 * in GoToGame, while a restart returns to the choices with the same game. The notice is static and
 * stands apart from this path, so it can be set and read without a menu object.
 */
#include "shell/menu/main_menu_controller.h"

#include "core/saved_game/game_model_provider.h"
#include "core/rules/global.h"
#include "core/settings/global_config.h"
#include "core/settings/global_state.h"
#include "core/settings/localization_manager.h"
#include "core/sound/music_player.h"
#include "core/base/platform.h"
#include "shell/game_scene.h"
#include "shell/saves/game_state_controller.h"
#include "shell/loader_controller.h"

#include <boost/algorithm/string/case_conv.hpp>

namespace {

bool IsMemoryShort()
{
    return Platform::Current().MemoryMegabytes < GlobalConfig::Instance().RequiredRam;
}

// The language code is lowered before the lookup because the keys are lower case: "zh_CN" becomes
// "zh_cn" and gives "zh-cn/". A language that is not in the table adds no path segment.
void RefundIos()
{
    static const std::map<std::string, std::string> locales{
        {"it_it", "it-it/"}, {"zh_cn", "zh-cn/"}, {"ru_ru", "ru-ru/"}, {"de_de", "de-de/"}, {"en_us", "en-us/"},
        {"ms_my", "en-my/"}, {"id_id", "id-id/"}, {"pt_br", "pt-br/"}, {"fr_fr", "fr-fr/"}, {"tr_tr", "tr-tr/"}};
    const auto locale = locales.find(boost::to_lower_copy(LocalizationManager::CurrentLanguage()));
    Platform::Current().OpenUrl(GlobalConfig::Instance().RefundUrl + (locale == locales.end() ? "" : locale->second)
                                + "HT204084");
}

void GoToTechSupport()
{
    const std::string& language = LocalizationManager::CurrentLanguage();
    const char* locale = language == "ru_ru" ? "ru/" : language == "zh_CN" ? "zh-cn/" : "";
    Platform::Current().OpenUrl(GlobalConfig::Instance().SupportUrl + "hc/" + locale + "requests/new");
}

}

// No logo keeps the player waiting: the menu carries the same sign.
MainMenuController::MainMenuController(RoutineRunner& runner) : _logos(runner, 0), _bonusController(runner)
{
    _instance = this;
    // Play on the second page of the bonus screen ends here, so the callback must be set before
    // the player can get that far.
    _bonusController.OnPlay = [this] { ShowTutorialQuestion(); };
    MusicController::SwitchMusic(MusicPlayer::MenuTrack);
    if (MusicPlayer* music = MusicPlayer::Instance())
        music->OnLogoShown();
    UpdateButtons();
    if (IsMemoryShort())
        ShowNotSupportedAndroid();
    if (Global::CurrentLoaderHint().Title.empty())
        Global::CreateLoaderHint();
    // Only a weak handle is kept, enough for ShowLoader to stop the routine if it is still
    // waiting.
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
    // The loader is handed back with its progress at 0, so that its next showing does not begin
    // with an old value.
    if (LoaderController* loader = LoaderController::Instance()) {
        loader->ExternalControl = false;
        loader->SetProgress(0);
        loader->SetActive(false);
    }
}

void MainMenuController::UpdateButtons()
{
    _isLoadInteractable = GameStateController::CanWeLoad() && !GameStateController::SaveLoadLocked;
}

void MainMenuController::ShowNotification(const std::string& message)
{
    // The whole notice is replaced, so a newer message takes the place of one that is still
    // unanswered.
    _notice = {LM("ui_information_window_title"), message, {{LM("ui_continue"), HideNotification}}};
}

void MainMenuController::ShowNotSupportedAndroid()
{
    ShowNotification(LM("ui_not_supported_window_message", 2));
}

void MainMenuController::ShowNotSupportedIos()
{
    // The first two buttons leave the notice standing, since their actions do not touch it. Only
    // the last one clears it.
    _notice = {LM("ui_not_supported_window_message_ios_title"),
               LM("ui_not_supported_window_message_ios"),
               {{LM("ui_not_supported_window_button_ios_refund"), RefundIos},
                {LM("ui_not_supported_window_button_ios_abuse"), GoToTechSupport},
                {LM("ui_continue"), HideNotification}}};
}

void MainMenuController::CheckRamAndClose()
{
    // With too little memory the warning replaces whatever notice is up. Otherwise the notice is
    // simply cleared.
    if (IsMemoryShort())
        ShowNotSupportedAndroid();
    else
        HideNotification();
}

void MainMenuController::StartNewGame()
{
    GameModelProvider::InstantiateNewGame(false);
    ShowChoices();
}

void MainMenuController::ShowChoices()
{
    // Setting the state rebuilds the cards from the current game, so a game must exist before
    // this, and the screen opens on the first page.
    _bonusController.SetState(StartBonusController::MenuState::GameParams);
    _bonusController.Show(true);
}

void MainMenuController::ShowTutorialQuestion()
{
    GameModel& game = GameModelProvider::GetGameModel();
    const auto isChosen = [&](std::string_view id) {
        return std::ranges::any_of(game.Bonuses, [&](const auto& bonus) { return bonus->ID == id && bonus->Selected; });
    };
    game.IsTutorialOn = !GlobalState::Instance().TutorialPassed();
    // The question comes only when the tutorial is on and at least one of the two named starts is
    // not selected. With just "start_resettlement_organized" selected, for example, the player is
    // asked.
    if (!game.IsTutorialOn || (isChosen("start_resettlement_organized") && isChosen("start_land_paradise")))
        GoToGame();
    else
        _tutorialQuestion.ShowHardModeDialog();
}

void MainMenuController::TutorialRestart()
{
    _tutorialQuestion.Hide();
    ShowChoices();
}

void MainMenuController::TutorialAnswer(bool showTutorial)
{
    _tutorialQuestion.Hide();
    GameModelProvider::GetGameModel().IsTutorialOn = showTutorial;
    GoToGame();
}

void MainMenuController::ShowLoader()
{
    _isContentShown = false;
    // The routine from the constructor may not have run yet. Left alone, it would hide the loader
    // that is about to be shown.
    if (const auto hiding = _hideLoader.lock())
        hiding->Stop();
    LoaderController* loader = LoaderController::Instance();
    if (!loader)
        return;
    loader->SetActive(true);
    // The callback looks the loader up on each call instead of holding a pointer, so progress that
    // arrives after the loader is gone is dropped.
    _listener = MainController::AddLoadingListener([](float progress) {
        if (LoaderController* shown = LoaderController::Instance())
            shown->OnLoadProgress(progress);
    });
}

void MainMenuController::GoToGame()
{
    // The loader and its listener are set up before the scene switch, so that they are in place
    // when loading starts.
    ShowLoader();
    GameScene::GameWasLoaded = false;
    MainController::LoadMapAsync = true;
    MainController::SwitchScene("Game Scene");
}
