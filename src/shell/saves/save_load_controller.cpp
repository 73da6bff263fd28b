/*
 * Runs one screen in two modes: Show fixes the mode, reads the slots and clears the old choice,
 * and Select picks the slot that the buttons act on. A button acts at once or leaves a question
 * whose Yes holds the rest of the way, which Answer then runs. Loading passes through
 * CheckSaveVersion, LeaveAndLoad and Load, each of which may stop with a question of its own.
 * Failures are told in the same place, as questions without a Yes.
 */
#include "shell/saves/save_load_controller.h"

#include "core/settings/config.h"
#include "core/saved_game/game_model_provider.h"
#include "core/settings/global_config.h"
#include "core/settings/localization_manager.h"
#include "core/base/log.h"
#include "core/base/platform.h"
#include "publisher/publisher.h"

#include <QStringList>
#include <boost/algorithm/string/erase.hpp>
#include <boost/algorithm/string/replace.hpp>

#include <algorithm>

namespace {

bool IsSpecial(const Save& slot)
{
    return slot.Filename == GameStateController::AutosaveFilename
           || slot.Filename == GameStateController::QuicksaveFilename;
}

// The first two numbers of a version: "1.12.3" gives 1 and 12. "1" and "1.x" give nothing, since a
// missing or unreadable piece fails in toInt.
std::optional<std::pair<int, int>> MajorAndMinor(const std::string& version)
{
    const QStringList pieces = QString::fromStdString(version).split('.', Qt::SkipEmptyParts);
    bool hasMajor = false, hasMinor = false;
    const std::pair numbers(pieces.value(0).toInt(&hasMajor), pieces.value(1).toInt(&hasMinor));
    return hasMajor && hasMinor ? std::optional(numbers) : std::nullopt;
}

void OpenRollbackPage()
{
    const GlobalConfig& settings = GlobalConfig::Instance();
    const std::string& language = LocalizationManager::CurrentLanguage();
    Platform::Current().OpenUrl(language == "ru_ru"   ? settings.RollbackUrlRu
                                : language == "zh_CN" ? settings.RollbackUrlZh
                                                      : settings.RollbackUrl);
}

/// What a player typed, or a file holds, must not be taken for the tags of a text.
std::string WithoutTags(std::string text)
{
    // The look-alikes keep the text readable, but no longer open or close a tag.
    boost::replace_all(text, "<", "‹");
    boost::replace_all(text, ">", "›");
    return text;
}

}

SaveLoadController::~SaveLoadController()
{
    // Another screen may have been shown since; its pointer must stay.
    if (_lastShown == this)
        _lastShown = nullptr;
}

void SaveLoadController::Show(SaveLoadState state)
{
    _lastShown = this;
    // Both tables are read at the first showing and kept for the tooltips.
    if (_choices.empty())
        for (const char* table : {"bonuses", "game_params"})
            std::ranges::copy(Config::Load<StartBonus>(table), std::back_inserter(_choices));
    // Must be set before UpdateSaves, which filters the slots by it.
    _state = state;
    _question.reset();
    UpdateSaves();
    _isShown = true;
}

void SaveLoadController::UpdateSaves()
{
    // The choice is a copy and would outlive its slot in the new list, so it goes first. Callers
    // that want to keep it must put it back.
    _selected.reset();
    _slots = GameStateController::GetSaveMap();
    std::erase_if(
        _slots, [this](const ::Save& slot) { return _state == SaveLoadState::Load ? !slot.IsUsed : IsSpecial(slot); });
    // Newest first. The empty slot leads because its default date lies in the year 9999; slots of
    // the same second keep the order of GetSaveMap.
    std::ranges::stable_sort(_slots, std::greater(), &::Save::Date);
}

/// What the player has chosen stays that very game, or is chosen no more.
void SaveLoadController::Refresh(const std::string& stored)
{
    if (!_isShown)
        return;
    // UpdateSaves clears the choice, so it is held here. If its own slot was overwritten, it is
    // not restored, and an open question about it goes too: a yes would otherwise strike a game
    // that the player did not mean.
    const auto chosen = _selected;
    UpdateSaves();
    if (chosen && chosen->Filename != stored)
        _selected = chosen;
    else if (chosen)
        _question.reset();
    if (OnRefreshed)
        OnRefreshed();
}

void SaveLoadController::Select(std::string_view filename)
{
    if (const auto slot = std::ranges::find(_slots, filename, &::Save::Filename); slot != _slots.end())
        _selected = *slot;
}

std::string SaveLoadController::SelectedFilename()
{
    return _lastShown && _lastShown->_selected ? _lastShown->_selected->Filename : "";
}

std::string SaveLoadController::NameLabel(const ::Save& slot)
{
    if (slot.Name == "ui_autosave" || slot.Name == "ui_quicksave")
        return LM(slot.Name);
    // The account's name stands for every other slot, whatever name was saved in it.
    if (const Publisher* publisher = Publisher::Instance(); publisher && !publisher->Login.TapNickName.empty())
        return publisher->Login.TapNickName;
    return slot.Name.empty() ? LM("ui_noname") : slot.Name;
}

std::string SaveLoadController::TooltipText(const ::Save& slot) const
{
    if (!slot.IsUsed)
        return {};
    // The name is cleaned before the colour tags are put round it, or these would be replaced as
    // well. Without its line breaks it stays on the first line.
    std::string text = "<color=blue>" + WithoutTags(boost::erase_all_copy(NameLabel(slot), "\n")) + "</color>";
    // Icons that match no choice, or whose choice has no text icon, are left out. A TextIconID
    // "text_x" becomes the icon x.
    for (const auto& icons : {slot.BonusIcons(), slot.RuleIcons()})
        for (const std::string& icon : icons)
            if (const auto choice = std::ranges::find(_choices, icon, &StartBonus::IconID);
                choice != _choices.end() && !(*choice)->TextIconID.empty())
                text +=
                    "\n<icon=" + boost::erase_all_copy((*choice)->TextIconID, "text_") + "/> " + LM((*choice)->Name);
    return text;
}

void SaveLoadController::SaveLoadButtonClicked()
{
    if (!CanSaveLoad())
        return;
    // A copy, since the yes may come after a refresh has cleared or replaced the selection.
    const ::Save slot = *_selected;
    if (_state == SaveLoadState::Load)
        CheckSaveVersion(slot);
    else if (slot.IsUsed)
        _question = {LM("ui_want_to_rewrite"), [=, this] { Save(slot); }};
    else
        Save(slot);
}

void SaveLoadController::DeleteButtonClicked()
{
    if (!CanDelete())
        return;
    _question = {LM("ui_want_to_delete"), [this, filename = _selected->Filename] {
                     if (!GameStateController::DeleteSave(filename))
                         _question = {LM("ui_delete_failed")};
                     // Also after a failure, so that the list shows what is really there. It
                     // leaves the notice alone.
                     UpdateSaves();
                 }};
}

void SaveLoadController::Answer(bool yes)
{
    // The question is taken out before its Yes runs, because that may ask the next one or report a
    // failure. Clearing it afterwards would wipe out the new message, and destroying it meanwhile
    // would end the function that is still running.
    if (const auto question = std::exchange(_question, {}); yes && question && question->Yes)
        question->Yes();
}

void SaveLoadController::Save(::Save slot)
{
    slot.Name = GameModelProvider::GetGameModel().Username;
    if (!GameStateController::SaveGame(slot)) {
        _question = {LM("ui_save_failed")};
        return;
    }
    // Closed first, so that whoever hears OnSaved finds the screen hidden.
    Hide();
    if (OnSaved)
        OnSaved();
}

void SaveLoadController::LeaveAndLoad(const ::Save& slot)
{
    if (GameStateController::MakeWayFor(slot.Filename))
        Load(slot.Filename);
    else
        _question = {GameStateController::UnsavedQuestion(), [=, this] { Load(slot.Filename); }};
}

void SaveLoadController::Load(const std::string& filename)
{
    if (GameStateController::LoadGame(filename))
        Hide();
    else
        _question = {LM("ui_load_failed")};
}

void SaveLoadController::CheckSaveVersion(const ::Save& slot)
{
    const std::string& running = GlobalConfig::Instance().Version;
    const std::string shown = WithoutTags(slot.GameVersion);
    // A save without a version counts as fitting. For one that is too old, yes opens the rollback
    // page instead of loading; for another version, yes goes on to LeaveAndLoad.
    if (slot.GameVersion.empty() || slot.GameVersion == running)
        LeaveAndLoad(slot);
    else if (IsOlderThanRollback(slot.GameVersion, GlobalConfig::Instance().RollbackVersion))
        _question = {LM("ui_wrong_version_message_rollback", shown), OpenRollbackPage};
    else
        _question = {LM("ui_wrong_version_message", shown, running), [=, this] { LeaveAndLoad(slot); }};
}

bool SaveLoadController::IsOlderThanRollback(const std::string& version, const std::string& rollbackVersion)
{
    const auto saved = MajorAndMinor(version), rollback = MajorAndMinor(rollbackVersion);
    if (saved && rollback)
        return saved->first < rollback->first && saved->second < rollback->second;
    LogWarning("Rollback version exception");
    return false;
}
