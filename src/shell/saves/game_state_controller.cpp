#include "shell/saves/game_state_controller.h"

#include "core/game_controller.h"
#include "core/saved_game/game_check.h"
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

/// The fields of a game that its slot tells of.
struct GameOutline {
    std::string Username, SocialIcon, GameVersion;
    int Turn = 0, Population = 0;
    Records<StartBonus> Bonuses, GameParams;

    BOOST_DESCRIBE_CLASS(GameOutline, (), (Username, SocialIcon, GameVersion, Turn, Population, Bonuses, GameParams),
                         (), ())
};

void Describe(Save& slot, const auto& game)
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

/// From the game itself, for a slot whose description is lost; none when there is no game.
std::optional<Save> DescribeAnew(const std::string& filename)
{
    const auto text = Store().GetString(filename + "_game");
    if (!text)
        return std::nullopt;
    const auto game = FromJson<GameOutline>(ParseGameText(*text));
    const bool isSpecial =
        filename == GameStateController::AutosaveFilename || filename == GameStateController::QuicksaveFilename;
    Save slot{.Name = isSpecial ? "ui_" + filename : game.Username, .Filename = filename};
    Describe(slot, game);
    if (!isSpecial)
        slot.SaveDateTime = filename; // when the slot was first written
    Store().SetString(filename + "_save", TextOf(slot));
    return slot;
}

std::optional<Save> DescriptionOf(const std::string& filename)
{
    try {
        if (const std::string text = Store().GetString(filename + "_save").value_or(""); !text.empty())
            return FromJson<Save>(ParseGameText(text));
    } catch (const std::exception& error) {
        LogError("Error: the saved game " + filename + " has no readable description: " + error.what());
    }
    try {
        return DescribeAnew(filename);
    } catch (const std::exception& error) {
        LogError("The saved game " + filename + " cannot be read: " + error.what());
        return std::nullopt;
    }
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

bool StoreSlot(const Save& slot, std::string text)
{
    const std::string index = Store().GetString("save_map").value_or("");
    if (StoreWhole({{slot.Filename + "_game", std::move(text)},
                    {slot.Filename + "_save", TextOf(slot)},
                    {"save_map", IsListed(slot.Filename) ? index : index + slot.Filename + ";"}}))
        return true;
    LogError("The game " + slot.Filename + " cannot be stored");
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

/// The rule shows the scores, whose buttons lead out of the game.
void LeaveBy(const std::string& rule)
{
    if (const auto functions = GameEventController::Instance().GetEvent("Functions"))
        functions->SafeCall(rule);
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
    for (const std::string& name : SlotNames())
        if (const auto slot = DescriptionOf(name))
            saves.emplace_back(*slot).Filename = name;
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
    std::string text = GameModelProvider::SerializeGameModel();
    try {
        CheckGameText(text);
    } catch (const std::exception& error) {
        LogError("The game " + slot.Filename + " would not load again: " + error.what());
        return false;
    }
    return StoreSlot(slot, std::move(text));
}

bool GameStateController::StoreForeignSave(std::string_view description, std::string game)
{
    Save slot = FromJson<Save>(ParseGameText(description));
    const std::string& name = slot.Filename;
    const bool isDate = name.size() == 14 && name.find_first_not_of("0123456789") == name.npos;
    if (!isDate && name != AutosaveFilename && name != QuicksaveFilename)
        throw FormatError("its file name is not that of a slot");
    CheckGameText(game);
    slot.IsUsed = true;
    return StoreSlot(slot, std::move(game));
}

bool GameStateController::DeleteSave(const std::string& filename)
{
    // The game alone decides: on a full disk it goes, although the options cannot be written.
    Store().Delete(filename + "_game");
    if (!Store().Save() && Store().GetString(filename + "_game"))
        return false;
    Store().Delete(filename + "_save");
    Store().Save();
    return true;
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
    const bool hasOneTry = IsChosen(GameModelProvider::GetGameModel(), "start_random_predetermination");
    GameScene::SlotToDelete = hasOneTry ? filename : "";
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
    LeaveBy(GlobalConfig::Instance().GenerateScoresScreenRestart);
}

void GameStateController::ExitMenu()
{
    LeaveBy(GlobalConfig::Instance().GenerateScoresScreenExit);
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
