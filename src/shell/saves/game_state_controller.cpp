#include "shell/saves/game_state_controller.h"

#include "core/game_controller.h"
#include "core/saved_game/game_model_provider.h"
#include "core/base/game_text.h"
#include "core/rules/global.h"
#include "core/settings/global_config.h"
#include "core/settings/localization_manager.h"
#include "core/base/log.h"
#include "core/base/platform.h"
#include "events/engine/interface/event_dialog.h"
#include "events/engine/game_event_controller.h"
#include "shell/game_scene.h"
#include "shell/loader_controller.h"
#include "shell/menu/main_menu_controller.h"

#include <algorithm>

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
        end = std::min(listed.find(';', begin), listed.size());
        if (end > begin)
            names.push_back(listed.substr(begin, end - begin));
    }
    return names;
}

constexpr QStringView DateFormat = u"yyyyMMddHHmmss";

QDateTime Now()
{
    return QDateTime::fromSecsSinceEpoch(std::chrono::system_clock::to_time_t(Platform::Current().Clock.Now()));
}

std::string DateTimeToString(const QDateTime& time)
{
    return time.toString(DateFormat).toStdString();
}

bool IsListed(const std::string& filename)
{
    return std::ranges::count(SlotNames(), filename) > 0;
}

/// Two games saved within a second have a slot each.
std::string NewFilename()
{
    QDateTime time = Now();
    while (IsListed(DateTimeToString(time)))
        time = time.addSecs(1);
    return DateTimeToString(time);
}

/// The icons of the chosen cards, column by column.
std::vector<std::string> IconsOf(Records<StartBonus> cards)
{
    std::ranges::stable_sort(cards, {}, &StartBonus::Column);
    std::vector<std::string> icons;
    for (const auto& card : cards)
        if (card->Selected)
            icons.push_back(card->IconID);
    return icons;
}

void Describe(Save& slot, const GameModel& game)
{
    slot.IsUsed = true;
    slot.SaveDateTime = DateTimeToString(Now());
    if (slot.Filename.empty())
        slot.Filename = NewFilename();
    slot.Turn = game.Turn;
    slot.Population = game.Population;
    slot.SocialIconID = game.SocialIcon;
    slot.GameVersion = game.GameVersion;

    auto bonuses = IconsOf(game.Bonuses);
    if (bonuses.size() != 4)
        LogWarning("Wrong amount of selected bonuses! something goes wrong");
    bonuses.resize(4);
    std::tie(slot.FirstBonusIcon, slot.SecondBonusIcon, slot.ThirdBonusIcon, slot.FourthBonusIcon) =
        std::tie(bonuses[0], bonuses[1], bonuses[2], bonuses[3]);
    if (const auto rules = IconsOf(game.GameParams); rules.size() == 4)
        std::tie(slot.FirstRuleIcon, slot.SecondRuleIcon, slot.ThirdRuleIcon, slot.FourthRuleIcon) =
            std::tie(rules[0], rules[1], rules[2], rules[3]);
}

std::string TextOf(const Save& slot)
{
    Json fields = ToJson(slot);
    for (auto& field : fields.as_object())
        if (field.value() == "")
            field.value() = nullptr;
    return boost::json::serialize(fields);
}

/// All or nothing: lists must not show a game that the device has refused.
bool StoreWhole(std::vector<std::pair<std::string, std::optional<std::string>>> texts)
{
    const auto exchangeAll = [&texts] {
        for (auto& [key, text] : texts) {
            auto before = Store().GetString(key);
            if (text)
                Store().SetString(key, std::move(*text));
            else
                Store().Delete(key);
            text = std::move(before);
        }
        return Store().Save();
    };
    if (exchangeAll())
        return true;
    exchangeAll();
    return false;
}

bool IsChosen(const GameModel& game, std::string_view bonusId)
{
    return std::ranges::any_of(game.Bonuses,
                               [&](const auto& bonus) { return bonus->Selected && bonus->ID == bonusId; });
}

void Tell(const char* title, const char* message)
{
    EventDialogController::Instance().Display({.Header = title, .Message = message, .Layout = "no_fresc"});
}

void EnterScene(const char* name)
{
    if (MainMenuController* menu = MainMenuController::Instance())
        menu->ShowLoader();
    else if (LoaderController* loader = LoaderController::Instance())
        loader->SetActive(true);
    MainController::SwitchScene(name);
}

void SaveSpecial(const Save& slot, const std::string& rule)
{
    if (!GameStateController::SaveGame(slot))
        Tell("ui_save", "ui_save_failed");
    else if (const auto functions = GameEventController::Instance().GetEvent("Functions"))
        functions->SafeCall(rule);
    else
        LogWarning("functions is null");
}

/// The rule shows the scores and then leaves. Rules that know no scores must not lock the player in.
void LeaveBy(const std::string& rule, const char* title, void (*leave)())
{
    const auto functions = GameEventController::Instance().GetEvent("Functions");
    if (functions && functions->HasMethod(rule))
        functions->SafeCall(rule);
    else
        EventDialogController::Instance().Display({.Header = title,
                                                   .Message = "ui_want_to_leave",
                                                   .Layout = "no_fresc",
                                                   .Buttons = {{.Text = "ui_yes", .Action = leave}, {.Text = "ui_no"}},
                                                   .HasCloseButton = false});
}

}

QDateTime Save::Date() const
{
    const QDateTime date = QDateTime::fromString(QString::fromStdString(SaveDateTime).left(14), DateFormat);
    return date.isValid() ? date : Now();
}

std::vector<Save> GameStateController::GetSaveMap()
{
    std::vector<Save> saves;
    for (const std::string& name : SlotNames()) {
        const std::string text = Store().GetString(name + "_save").value_or("");
        if (text.empty())
            continue; // deleted
        try {
            saves.push_back(FromJson<Save>(ParseGameText(text)));
            saves.back().Filename = name;
        } catch (const std::exception& error) {
            LogError("Error: the saved game " + name + " has no readable description: " + error.what());
        }
    }
    saves.emplace_back();
    return saves;
}

bool GameStateController::CanWeLoad()
{
    return std::ranges::any_of(GetSaveMap(), &Save::IsUsed);
}

bool GameStateController::CanWeSave()
{
    return GameModelProvider::GetGameModel().Population > 0 && !HasNoWayBack();
}

bool GameStateController::HasNoWayBack()
{
    const GameModel& game = GameModelProvider::GetGameModel();
    return IsChosen(game, "start_random_lastjudgment") || IsChosen(game, "start_random_predetermination");
}

bool GameStateController::SaveGame(Save slot)
{
    Describe(slot, GameModelProvider::GetGameModel());
    const std::string index = Store().GetString("save_map").value_or("");
    if (StoreWhole({{slot.Filename + "_game", GameModelProvider::SerializeGameModel()},
                    {slot.Filename + "_save", TextOf(slot)},
                    {"save_map", IsListed(slot.Filename) ? index : index + slot.Filename + ";"}}))
        return true;
    LogError("The game " + slot.Filename + " cannot be stored");
    return false;
}

void GameStateController::DeleteSave(const std::string& filename)
{
    Store().Delete(filename + "_save");
    Store().Delete(filename + "_game");
    Store().Save();
}

void GameStateController::Autosave()
{
    if (!SaveLoadLocked)
        SaveSpecial({.Name = "ui_autosave", .Filename = AutosaveFilename}, GlobalConfig::Instance().OnAutoSaveFunction);
}

void GameStateController::Quicksave()
{
    if (CanWeSave())
        SaveSpecial({.Name = "ui_quicksave", .Filename = QuicksaveFilename},
                    GlobalConfig::Instance().OnQuickSaveFunction);
}

void GameStateController::Quickload()
{
    const auto saves = GetSaveMap();
    const auto slot = std::ranges::find(saves, QuicksaveFilename, &Save::Filename);
    if (CanWeSave() && slot != saves.end() && slot->IsUsed && !LoadGame(QuicksaveFilename))
        Tell("ui_load", "ui_load_failed");
}

bool GameStateController::LoadGame(const std::string& filename)
{
    try {
        GameModelProvider::IstantiateWith(Store().GetString(filename + "_game").value_or(""));
    } catch (const std::exception& error) {
        LogError("The saved game " + filename + " cannot be read: " + error.what());
        return false;
    }
    if (IsChosen(GameModelProvider::GetGameModel(), "start_random_predetermination"))
        DeleteSave(filename); // there is no second try
    GameScene::GameWasLoaded = true;
    EnterScene("Game Scene");
    return true;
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

void GameStateController::NewGameMenu()
{
    LeaveBy(GlobalConfig::Instance().GenerateScoresScreenRestart, "ui_new_game", NewGame);
}

void GameStateController::ExitMenu()
{
    LeaveBy(GlobalConfig::Instance().GenerateScoresScreenExit, "ui_exit", Exit);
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
