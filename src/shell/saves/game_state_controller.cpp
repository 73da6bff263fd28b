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
#include "events/campaign/ending/ending.h"
#include "events/engine/interface/event_dialog.h"
#include "events/engine/game_event_controller.h"
#include "events/engine/globals.h"
#include "publisher/publisher.h"
#include "shell/game_scene.h"
#include "shell/loader_controller.h"
#include "shell/menu/main_menu_controller.h"
#include "shell/saves/game_at_rest.h"
#include "shell/saves/last_save.h"
#include "shell/saves/only_copy.h"
#include "tasks/framework/effect_queue.h"

#include <QCoreApplication>

#include <boost/uuid/uuid_io.hpp>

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

/// The last campaign that the player could not save and that has ended: nobody goes back to it.
constexpr const char* EndedCampaign = "ended_campaign";

/// Whose autosave or quick save has moved into a slot. None where the player has saved by hand.
std::string MovedInKey(const std::string& filename)
{
    return filename + "_moved_in";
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

bool IsSpecial(const std::string& filename)
{
    return filename == GameStateController::AutosaveFilename || filename == GameStateController::QuicksaveFilename;
}

/// The fields of a game that its slot tells of.
struct GameOutline {
    Guid ModelID{}; // stays the same from the first turn to the last
    std::string Username, SocialIcon, GameVersion;
    int Turn = 0, Population = 0;
    Records<StartBonus> Bonuses, GameParams;

    BOOST_DESCRIBE_CLASS(GameOutline, (),
                         (ModelID, Username, SocialIcon, GameVersion, Turn, Population, Bonuses, GameParams), (), ())
};

GameOutline OutlineOf(std::string_view game)
{
    return FromJson<GameOutline>(ParseGameText(game));
}

void Describe(Save& slot, const GameOutline& game)
{
    slot.IsUsed = true;
    slot.SaveDateTime = DateTimeToString(Now());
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
    const GameOutline game = OutlineOf(*text);
    Save slot{.Name = IsSpecial(filename) ? "ui_" + filename : game.Username, .Filename = filename};
    Describe(slot, game);
    if (!IsSpecial(filename))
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

bool WriteSlot(const Save& slot, std::string text, std::optional<std::string> movedIn = {})
{
    const std::string index = Store().GetString("save_map").value_or("");
    std::vector<std::pair<std::string, std::optional<std::string>>> texts{
        {slot.Filename + "_game", std::move(text)},
        {slot.Filename + "_save", TextOf(slot)},
        {MovedInKey(slot.Filename), std::move(movedIn)},
        {"save_map", IsListed(slot.Filename) ? index : index + slot.Filename + ";"}};
    if (slot.Filename == GameStateController::AutosaveFilename)
        texts.emplace_back(EndedCampaign, std::nullopt); // it has given way
    if (!StoreWhole(std::move(texts))) {
        LogError("The game " + slot.Filename + " cannot be stored");
        return false;
    }
    GameStateController::OnStored(slot.Filename);
    return true;
}

bool IsChosen(const auto& game, std::string_view bonusId)
{
    return std::ranges::any_of(game.Bonuses,
                               [&](const auto& bonus) { return bonus->Selected && bonus->ID == bonusId; });
}

/// The player cannot save it.
bool SavesOnlyItself(const auto& game)
{
    return IsChosen(game, "start_random_lastjudgment") || IsChosen(game, "start_random_predetermination");
}

/// None when the slot holds no readable game.
std::optional<GameOutline> GameIn(const std::string& filename)
{
    try {
        return OutlineOf(Store().GetString(filename + "_game").value_or(""));
    } catch (const FormatError&) {
        return std::nullopt;
    }
}

bool Holds(const std::string& filename, const Guid& campaign)
{
    const auto known = GameIn(filename);
    return known && known->ModelID == campaign;
}

/// Whether the player would miss the game in that slot if another campaign wrote over it.
bool IsMissed(const std::string& filename, const GameOutline& game)
{
    constexpr int FirstTurn = 10; // what was given up earlier does not fill the list, unless he has saved it
    if (SavesOnlyItself(game))
        return to_string(game.ModelID) != Store().GetString(EndedCampaign);
    return game.Population > 0 && (game.Turn >= FirstTurn || filename == GameStateController::QuicksaveFilename);
}

/// Copies either of the two into the slot that its campaign has for it in the list: the same each time, unless the
/// player has saved there by hand.
bool SetAside(const std::string& special, const GameOutline& game)
{
    // It names the very game that moved: after a power cut it may stand beside another, which the player has saved.
    const auto markOf = [&](const std::string& text) {
        return special + ' ' + to_string(game.ModelID) + ' ' + std::to_string(std::hash<std::string>()(text));
    };
    const auto hasMovedTo = [&](const std::string& name) {
        const auto mark = Store().GetString(MovedInKey(name));
        return mark && *mark == markOf(Store().GetString(name + "_game").value_or(""));
    };
    const auto isOwn = [&](const std::string& name) {
        return SavesOnlyItself(game) ? !IsSpecial(name) && Holds(name, game.ModelID) : hasMovedTo(name);
    };
    const std::vector<std::string> names = SlotNames();
    const auto own = std::ranges::find_if(names, isOwn);
    Save slot = DescriptionOf(special).value_or(Save());
    slot.Name = game.Username;
    slot.Filename = own == names.end() ? NewFilename() : *own;
    const std::string text = Store().GetString(special + "_game").value_or("");
    return WriteSlot(slot, text, markOf(text));
}

/// All games share the one autosave and the one quick save. What another campaign has there moves out first, as if each
/// had its own: what can be loaded of a campaign does not depend on what else is played.
bool StoreSlot(const Save& slot, const Guid& campaign, std::string text)
{
    const auto kept = IsSpecial(slot.Filename) ? GameIn(slot.Filename) : std::nullopt;
    if (kept && kept->ModelID != campaign && IsMissed(slot.Filename, *kept) && !SetAside(slot.Filename, *kept))
        return false;
    return WriteSlot(slot, std::move(text));
}

/// Where a game that its player cannot save is kept when he goes on with another campaign. The autosave stays what it
/// is: he may have chosen that, or the slot into which it would move.
Save SlotBesideTheNext()
{
    const GameModel& game = GameModelProvider::GetGameModel();
    if (Holds(GameStateController::AutosaveFilename, game.ModelID()))
        return GameStateController::AutosaveSlot();
    const std::vector<Save> saves = GameStateController::GetSaveMap();
    const auto own =
        std::ranges::find_if(saves, [&](const Save& slot) { return Holds(slot.Filename, game.ModelID()); });
    return {.Name = game.Username, .Filename = own == saves.end() ? NewFilename() : own->Filename};
}

/// Where the player would find this campaign again; an empty slot when it lies in none.
Save LastSlotOf(const Guid& campaign)
{
    std::vector<Save> saves = GameStateController::GetSaveMap();
    std::ranges::stable_sort(saves, std::greater(), &Save::Date);
    const auto last = std::ranges::find_if(saves, [&](const Save& slot) { return Holds(slot.Filename, campaign); });
    return last == saves.end() ? Save() : *last;
}

void Tell(const char* title, const char* message)
{
    EventDialogController::Instance().Display({.Header = title, .Message = message, .Layout = "no_fresc"});
}

void ShowTip(const char* message, auto... values)
{
    if (Publisher* publisher = Publisher::Instance())
        publisher->Tips.ShowTips(LM(message, values...));
}

void EnterScene(const char* name)
{
    GameStateController::LeaveUnsaved = nullptr; // it was about the game that ends here
    if (MainMenuController* menu = MainMenuController::Instance())
        menu->ShowLoader();
    else if (LoaderController* loader = LoaderController::Instance())
        loader->SetActive(true);
    MainController::SwitchScene(name);
}

void BeginNewGame()
{
    Global::CreateLoaderHint();
    GameModelProvider::InstantiateNewGame(false);
    GameScene::GameWasLoaded = false;
    MainController::LoadMapAsync = true;
    EnterScene("Game Scene");
}

void GoToMainMenu()
{
    Global::CreateLoaderHint();
    GameScene::GameWasLoaded = false;
    EnterScene("Menu Scene");
}

void TellOfSave(bool isSaved, const std::string& rule)
{
    if (!isSaved)
        Tell("ui_save", "ui_save_failed");
    else if (const auto functions = GameEventController::Instance().GetEvent("Functions"))
        functions->SafeCall(rule);
    else
        LogWarning("functions is null");
}

/// The player can save the running game, and has not.
bool WouldLoseTurns(bool stopsAtEnd = false)
{
    return GameStateController::IsPlaying() && GameStateController::CanWeSave()
           && GameStateController::MayGoOn(stopsAtEnd) && LastSave::Instance().IsOutdated();
}

/// Whether the player must say first that he means it.
bool AsksBefore(std::function<void()> way, bool stopsAtEnd = false)
{
    if (!WouldLoseTurns(stopsAtEnd))
        return false;
    GameStateController::LeaveUnsaved = std::move(way);
    return true;
}

/// After the last trial the player may go on, and has not said yet whether he will. Whoever lost it without a way back
/// would only try it again.
bool IsAskedToPlayOn()
{
    using namespace Events::Ending;
    const auto& globals = Global::GlobalsEvent();
    const bool mayGoOn =
        globals.ExitType == ByVictory || (globals.ExitType == ByDefeat && !GameStateController::HasNoWayBack());
    return mayGoOn && !globals.EndlessModeEnabled;
}

/// By an answer on the scores. A game without them has just told what is lost.
void LeaveScores(void (*leave)())
{
    if (!Events::Ending::HasScores() || !AsksBefore(leave, true))
        leave();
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
        if (const auto slot = OnlyCopy::IsHidden(name) ? std::nullopt : DescriptionOf(name))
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

bool GameStateController::IsPlaying()
{
    const LoaderController* loader = LoaderController::Instance();
    return GameSession::IsRunning() && !(loader && loader->IsActive()) && !SaveLoadLocked;
}

bool GameStateController::HasNoWayBack()
{
    return SavesOnlyItself(GameModelProvider::GetGameModel());
}

bool GameStateController::IsWorthSaving()
{
    return HasNoWayBack() || (CanWeSave() && MayGoOn());
}

bool GameStateController::MayGoOn(bool stopsAtEnd)
{
    return !Events::Ending::IsOver() || (IsAskedToPlayOn() && !stopsAtEnd);
}

bool GameStateController::SaveGame(Save slot)
{
    if (slot.Filename.empty())
        slot.Filename = NewFilename();
    return StoreGame(slot, GameModelProvider::SerializeGameModel());
}

bool GameStateController::StoreGame(Save slot, std::string text)
{
    GameOutline game;
    try {
        CheckGameText(text);
        game = OutlineOf(text);
    } catch (const std::exception& error) {
        LogError("The game " + slot.Filename + " would not load again: " + error.what());
        return false;
    }
    Describe(slot, game);
    if (!StoreSlot(slot, game.ModelID, text))
        return false;
    GameController::Instance().SavedTurn = game.Turn;
    LastSave::Instance().Slot = slot.Filename;
    LastSave::Instance().Remember(std::move(text));
    OnlyCopy::Instance().OnLaterCopy();
    return true;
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
    const Guid campaign = OutlineOf(game).ModelID;
    return StoreSlot(slot, campaign, std::move(game));
}

bool GameStateController::DeleteSave(const std::string& filename)
{
    // The game alone decides: on a full disk it goes, although the options cannot be written.
    Store().Delete(filename + "_game");
    if (!Store().Save() && Store().GetString(filename + "_game"))
        return false;
    Store().Delete(filename + "_save");
    Store().Delete(MovedInKey(filename));
    Store().Save();
    if (GameSession::IsRunning() && LastSave::Instance().Slot == filename) {
        LastSave::Instance().Forget();
        const Save left = LastSlotOf(GameModelProvider::GetGameModel().ModelID());
        LastSave::Instance().Slot = left.Filename;
        GameController::Instance().SavedTurn = left.Turn;
    }
    return true;
}

void GameStateController::EndCampaign(const std::string& source)
{
    Store().SetString(EndedCampaign, to_string(GameContext::Current().Model().ModelID()));
    if (source.empty())
        Store().Save();
    else
        DeleteSave(source);
}

void GameStateController::Autosave()
{
    if (IsPlaying() && IsWorthSaving())
        TellOfSave(SaveGame(AutosaveSlot()), GlobalConfig::Instance().OnAutoSaveFunction);
}

bool GameStateController::Quicksave()
{
    if (!IsPlaying())
        return false; // he has left, and what was there before is saved
    const auto refuse = [](const char* reason) {
        ShowTip(reason);
        return false;
    };
    if (HasNoWayBack())
        return refuse("ui_save_button_start_bonus_tooltip");
    GameAtRest::Instance().Remember();
    std::string game = GameAtRest::Instance().Text();
    if (game.empty() && !IsWorthSaving())
        return refuse("general_gameover_end_turn"); // the last living quick save stays

    if (game.empty()) // it has only just been loaded, or else begun
        game = Store().GetString(LastSave::Instance().Slot + "_game").value_or("");
    const bool isNew = game.empty();
    const bool isSaved = isNew || StoreGame(QuicksaveSlot(), std::move(game));
    if (!isSaved && !EffectQueue::Instance().IsIdle())
        ShowTip("ui_save_failed"); // a dialog would wait in the queue
    else if (GameController::IsAtRest())
        TellOfSave(isSaved, GlobalConfig::Instance().OnQuickSaveFunction);
    else if (isNew)
        ShowTip("ui_save_waits");
    else
        ShowTip("ui_saved_before", GameController::Instance().SavedTurn);
    return true;
}

void GameStateController::Quickload()
{
    const auto saves = GetSaveMap();
    const auto slot = std::ranges::find(saves, QuicksaveFilename, &Save::Filename);
    if (HasNoWayBack() || slot == saves.end() || !slot->IsUsed)
        return;
    const auto load = [] {
        if (!LoadGame(QuicksaveFilename))
            Tell("ui_load", "ui_load_failed");
    };
    if (MakeWayFor(QuicksaveFilename))
        load();
    else
        LeaveUnsaved = load;
}

bool GameStateController::LoadGame(const std::string& filename)
{
    try {
        GameModelProvider::IstantiateWith(Store().GetString(filename + "_game").value_or(""));
    } catch (const std::exception& error) {
        LogError("The saved game " + filename + " cannot be read: " + error.what());
        return false;
    }
    GameSession::Latest().Part<LastSave>().Slot = filename;
    const bool hasOneTry = IsChosen(GameModelProvider::GetGameModel(), "start_random_predetermination");
    GameScene::SlotToDelete = hasOneTry ? filename : "";
    GameScene::GameWasLoaded = true;
    EnterScene("Game Scene");
    return true;
}

void GameStateController::NewGame()
{
    if (MayLeave(BeginNewGame, true))
        BeginNewGame();
}

void GameStateController::Exit()
{
    if (MayLeave(GoToMainMenu, true))
        GoToMainMenu();
}

bool GameStateController::MayLeave(std::function<void()> go, bool stopsAtEnd)
{
    const bool isKept = OnlyCopy::Keep(stopsAtEnd);
    LeaveUnsaved = isKept ? nullptr : std::move(go);
    return isKept;
}

bool GameStateController::MayClose(bool isAttended)
{
    const auto close = [] { QCoreApplication::exit(); };
    return !(isAttended && AsksBefore(close)) && MayLeave(close);
}

std::string GameStateController::UnsavedQuestion()
{
    return HasNoWayBack() ? LM("ui_save_failed") + "\n\n" + LM("ui_leave_unsaved") : LM("ui_leave_game_question");
}

bool GameStateController::MakeWayFor(const std::string& filename)
{
    const auto wanted = GameIn(filename);
    if (!wanted || !GameSession::IsRunning() || wanted->ModelID == GameModelProvider::GetGameModel().ModelID())
        return true; // in the same campaign the player goes back
    return !WouldLoseTurns() && OnlyCopy::Keep(false, SlotBesideTheNext);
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
    GameController::OnRest = [] { GameAtRest::Instance().Remember(); };
    GameController::OnNewGame = [] { LeaveScores(NewGame); };
    GameController::OnExit = [] { LeaveScores(Exit); };
    GameController::OnOpenURL = [](const std::string& url) { Platform::Current().OpenUrl(url); };
}
