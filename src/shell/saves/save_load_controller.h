#pragma once

#include "core/saved_game/start_bonus.h"
#include "shell/saves/game_state_controller.h"

#include <functional>
#include <optional>

/// The one screen for saving and for loading: a row of slots, of which the player picks one to write, load or
/// delete.
class SaveLoadController {
public:
    enum class SaveLoadState { Save, Load };

    /// What the player must answer before he goes on. Without a `Yes` it only tells him something.
    struct Question {
        std::string Message;
        std::function<void()> Yes{};
    };

    ~SaveLoadController();

    void ShowSave() { Show(SaveLoadState::Save); }
    void ShowLoad() { Show(SaveLoadState::Load); }
    void Hide() { _isShown = false; }
    bool IsShown() const { return _isShown; }
    SaveLoadState State() const { return _state; }

    /// The empty slot first, then the newest. Those that the game writes by itself are for loading only.
    const std::vector<::Save>& Slots() const { return _slots; }
    /// The empty slot has no file name.
    void Select(std::string_view filename);
    const std::optional<::Save>& SelectedSave() const { return _selected; }
    /// Of the screen that was shown last; empty when that is gone or has no used slot selected.
    static std::string SelectedFilename();
    /// A player who is signed in goes by the name of his account.
    static std::string NameLabel(const ::Save& slot);
    /// The name and the choices with which that game began.
    std::string TooltipText(const ::Save& slot) const;

    bool CanSaveLoad() const { return _selected.has_value(); }
    bool CanDelete() const { return _selected && _selected->IsUsed; }
    void SaveLoadButtonClicked();
    void DeleteButtonClicked();

    const std::optional<Question>& Asked() const { return _question; }
    void Answer(bool yes);

    /// Whether a game of that version is beyond loading.
    static bool IsOlderThanRollback(const std::string& version, const std::string& rollbackVersion);

    /// The game is stored and the screen has closed.
    std::function<void()> OnSaved;
    /// F5 has changed the slots while they were shown.
    std::function<void()> OnRefreshed;

private:
    void Show(SaveLoadState state);
    void UpdateSaves();
    void Refresh(const std::string& stored);
    void Save(::Save slot);
    void LeaveAndLoad(const ::Save& slot);
    void Load(const std::string& filename);
    void CheckSaveVersion(const ::Save& slot);

    static inline const SaveLoadController* _lastShown = nullptr;

    SaveLoadState _state = SaveLoadState::Load;
    bool _isShown = false;
    std::vector<::Save> _slots;
    std::optional<::Save> _selected;
    std::optional<Question> _question;
    std::vector<std::shared_ptr<StartBonus>> _choices; // of both tables
    decltype(GameStateController::OnStored)::Subscription _onStored =
        GameStateController::OnStored.Subscribe([this](const std::string& filename) { Refresh(filename); });
};
