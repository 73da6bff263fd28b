/*
 * Saves, lists, loads and deletes games in the preferences, and switches between the menu and the
 * game scene. A slot is spread over three entries: its name in the list "save_map", its
 * description under the name with "_save", and the game itself under the name with "_game".
 * SaveGame fills them, GetSaveMap reads names and descriptions, and LoadGame needs only the game.
 * Connect hangs these actions on the hooks of GameController.
 */
#include "shell/game_state_controller.h"

#include "core/game_controller.h"
#include "core/game_model_provider.h"
#include "core/game_text.h"
#include "core/global.h"
#include "core/global_config.h"
#include "core/localization_manager.h"
#include "core/log.h"
#include "core/platform.h"
#include "events/engine/event_dialog.h"
#include "events/engine/game_event_controller.h"
#include "shell/game_scene.h"
#include "shell/loader_controller.h"
#include "shell/main_menu_controller.h"

#include <algorithm>
#include <array>
#include <ctime>

// Emits the code of ClassOf for Save in this unit, so that other units can link to it.
template const ClassInfo& ClassOf<Save>();

namespace {

Preferences& Store()
{
    return Platform::Current().Preferences;
}

std::vector<std::string> SlotNames()
{
    std::vector<std::string> names;
    const std::string listed = Store().GetString("save_map").value_or("");
    for (std::size_t begin = 0, end; begin < listed.size(); begin = end + 1) {
        // Without a further semicolon the name runs to the end of the text, and empty parts are
        // skipped: "a;;b" gives "a" and "b".
        end = std::min(listed.find(';', begin), listed.size());
        if (end > begin)
            names.push_back(listed.substr(begin, end - begin));
    }
    return names;
}

std::string ToText(std::chrono::system_clock::time_point time)
{
    const std::time_t seconds = std::chrono::system_clock::to_time_t(time);
    // Fourteen digits and the closing zero fill the array exactly; a longer pattern needs a larger
    // one.
    std::array<char, 15> text{};
    std::strftime(text.data(), text.size(), "%Y%m%d%H%M%S", std::localtime(&seconds));
    return text.data();
}

/// Two games saved within a second have a slot each.
std::string NewFilename()
{
    const auto taken = SlotNames();
    auto time = Platform::Current().Clock.Now();
    // Steps on by a second until the name is free. Names of deleted games are still listed, so
    // they count as taken too.
    while (std::ranges::find(taken, ToText(time)) != taken.end())
        time += std::chrono::seconds(1);
    return ToText(time);
}

/// The icons of the chosen cards, column by column.
void SetIcons(const Records<StartBonus>& cards, std::array<std::string*, 4> icons)
{
    std::vector<std::shared_ptr<StartBonus>> chosen;
    std::ranges::copy_if(cards, std::back_inserter(chosen), &StartBonus::Selected);
    // The sort is stable, so cards of one column keep their order among the records. At most four
    // icons are written; with two chosen cards only the first two fields are touched.
    std::ranges::stable_sort(chosen, {}, &StartBonus::Column);
    for (std::size_t i = 0; i < std::min(chosen.size(), icons.size()); ++i)
        *icons[i] = chosen[i]->IconID;
}

bool IsChosen(const GameModel& game, std::string_view bonusId)
{
    return std::ranges::any_of(game.Bonuses,
                               [&](const auto& bonus) { return bonus->Selected && bonus->ID == bonusId; });
}

void Tell(const char* message)
{
    // The notification takes the translated text, the dialog takes the key itself.
    if (MainMenuController::Instance() || !GameSession::IsRunning())
        MainMenuController::ShowNotification(LM(message));
    else
        EventDialogController::Instance().Display(
            {.Header = "ui_information_window_title", .Message = message, .Layout = "no_fresc"});
}

void EnterScene(const char* name)
{
    // The loading screen is put up before the switch. The menu shows its own; elsewhere the
    // present one is switched on, if there is one.
    if (MainMenuController* menu = MainMenuController::Instance())
        menu->ShowLoader();
    else if (LoaderController* loader = LoaderController::Instance())
        loader->SetActive(true);
    MainController::SwitchScene(name);
}

void CallRule(const std::string& name)
{
    // Does nothing when there is no event named "Functions".
    if (const auto functions = GameEventController::Instance().GetEvent("Functions"))
        functions->SafeCall(name);
}

}

std::vector<Save> GameStateController::GetSaveMap()
{
    std::vector<Save> saves;
    for (const std::string& name : SlotNames()) {
        const std::string text = Store().GetString(name + "_save").value_or("");
        if (text.empty())
            continue; // deleted
        // A description that cannot be read costs only its own slot; the others are still listed.
        try {
            saves.push_back(FromJson<Save>(ParseGameText(text)));
            // The listed name replaces whatever the description holds, since the entries of the
            // slot are found by it.
            saves.back().Filename = name;
        } catch (const std::exception& error) {
            LogError("The saved game " + name + " has no readable description: " + error.what());
        }
    }
    // The list ends with a default Save and so is never empty. CanWeLoad therefore looks for a
    // used slot and does not count entries.
    saves.emplace_back();
    return saves;
}

bool GameStateController::CanWeLoad()
{
    return std::ranges::any_of(GetSaveMap(), &Save::IsUsed);
}

bool GameStateController::CanWeSave()
{
    const GameModel& game = GameModelProvider::GetGameModel();
    return game.Population > 0 && !IsChosen(game, "start_random_lastjudgment")
           && !IsChosen(game, "start_random_predetermination");
}

bool GameStateController::SaveGame(Save slot)
{
    const GameModel& game = GameModelProvider::GetGameModel();
    slot.IsUsed = true;
    slot.SaveDateTime = ToText(Platform::Current().Clock.Now());
    // A slot that comes with a filename is written over; one without becomes a new slot.
    if (slot.Filename.empty())
        slot.Filename = NewFilename();
    slot.Turn = game.Turn;
    slot.Population = game.Population;
    slot.SocialIconID = game.SocialIcon;
    slot.GameVersion = game.GameVersion;
    SetIcons(game.Bonuses, {&slot.FirstBonusIcon, &slot.SecondBonusIcon, &slot.ThirdBonusIcon, &slot.FourthBonusIcon});
    SetIcons(game.GameParams, {&slot.FirstRuleIcon, &slot.SecondRuleIcon, &slot.ThirdRuleIcon, &slot.FourthRuleIcon});

    std::string description;
    AppendJson(slot, description);
    Store().SetString(slot.Filename + "_game", GameModelProvider::SerializeGameModel());
    Store().SetString(slot.Filename + "_save", description);
    // The name joins the list after its two entries are set, and only once, so saving again into a
    // slot leaves the list as it is.
    const auto known = SlotNames();
    if (std::ranges::find(known, slot.Filename) == known.end())
        Store().SetString("save_map", Store().GetString("save_map").value_or("") + slot.Filename + ";");
    if (Store().Save())
        return true;
    LogError("The game " + slot.Filename + " cannot be stored");
    Tell("ui_save_failed");
    return false;
}

void GameStateController::DeleteSave(const std::string& filename)
{
    // The name stays in "save_map". GetSaveMap passes over it for want of a description, and a
    // later save under that name does not list it twice.
    Store().Delete(filename + "_save");
    Store().Delete(filename + "_game");
    Store().Save();
}

void GameStateController::Autosave()
{
    // Only the lock is asked here, not CanWeSave, so a game that refuses a quicksave can still be
    // autosaved. The rule runs only after the game was stored.
    if (!SaveLoadLocked && SaveGame({.Name = "ui_autosave", .Filename = AutosaveFilename}))
        CallRule(GlobalConfig::Instance().OnAutoSaveFunction);
}

void GameStateController::Quicksave()
{
    if (CanWeSave() && SaveGame({.Name = "ui_quicksave", .Filename = QuicksaveFilename}))
        CallRule(GlobalConfig::Instance().OnQuickSaveFunction);
}

void GameStateController::Quickload()
{
    const auto saves = GetSaveMap();
    // A game that may not be saved may not be exchanged for the quicksave either. The slot must
    // also have a readable description, or GetSaveMap leaves it out.
    if (CanWeSave() && std::ranges::find(saves, QuicksaveFilename, &Save::Filename) != saves.end())
        LoadGame(QuicksaveFilename);
}

void GameStateController::LoadGame(const std::string& filename)
{
    try {
        // A missing entry is read as empty text. When reading throws, the player is told and the
        // scene is not switched.
        GameModelProvider::IstantiateWith(Store().GetString(filename + "_game").value_or(""));
    } catch (const std::exception& error) {
        LogError("The saved game " + filename + " cannot be read: " + error.what());
        return Tell("ui_load_failed");
    }
    // Has to follow the reading, because it asks the game just loaded for its bonuses. That game
    // is in memory by now and no longer needs the slot.
    if (IsChosen(GameModelProvider::GetGameModel(), "start_random_predetermination"))
        DeleteSave(filename); // there is no second try
    // GameScene reads this flag in its constructor, so it is set before the switch.
    GameScene::GameWasLoaded = true;
    EnterScene("Game Scene");
}

void GameStateController::NewGame()
{
    Global::CreateLoaderHint();
    GameModelProvider::InstantiateNewGame(false);
    GameScene::GameWasLoaded = false;
    MainController::LoadMapAsync = true;
    EnterScene("Game Scene");
}

void GameStateController::Exit()
{
    Global::CreateLoaderHint();
    GameScene::GameWasLoaded = false;
    EnterScene("Menu Scene");
}

void GameStateController::Connect()
{
    GameController::OnAutosave = Autosave;
    GameController::OnQuicksave = Quicksave;
    GameController::OnQuickload = Quickload;
    GameController::OnNewGame = NewGame;
    GameController::OnExit = Exit;
    GameController::OnOpenURL = [](const std::string& url) { Platform::Current().OpenUrl(url); };
}
