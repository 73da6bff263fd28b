#pragma once

#include "core/base/routine.h"
#include "core/saved_game/start_bonus.h"

#include <functional>
#include <vector>

/// The new-game screen: two pages of four columns of cards, one card chosen in each column, and the player's
/// name. The choices go straight into the records of the game that is about to begin.
class StartBonusController {
public:
    enum class MenuState { GameParams, Bonus };
    static constexpr int ColumnCount = 4;
    using Card = std::shared_ptr<StartBonusContext>;

    explicit StartBonusController(RoutineRunner& runner) : _runner(runner) {}

    void SetState(MenuState state);
    void Show(bool show) { _isShown = show; }
    bool IsShown() const { return _isShown; }
    MenuState State() const { return _state; }

    /// The two buttons: on to the second page or into the game; back to the first page or to the menu.
    void PressPlayButton();
    void PressBackButton();
    std::string DialogHeader() const;
    std::string PlayButtonText() const;

    /// Columns count from 1. One is shown at a time.
    void ShowColumn(int column) { _column = column; }
    int ShownColumn() const { return _column; }
    std::string ColumnHeader(int column) const;
    std::vector<Card> CardsOf(int column) const;
    /// With the numbers that the rules use.
    static std::string DescriptionOf(const StartBonus& card);
    void Selected(StartBonusContext& card);

    const std::string& Username() const { return _username; }
    void OnUserNameChanged(std::string value);
    /// From 0 to 1: how red the empty name field glows after Play was refused.
    float Reminder() const;

    std::function<void()> OnPlay;

private:
    void Prepare();
    void Play();

    RoutineRunner& _runner;
    MenuState _state = MenuState::GameParams;
    std::vector<Card> _cards;
    int _column = 1;
    bool _isShown = false;
    std::string _username;
    bool _nameChanged = false;
    std::optional<double> _remindedAt;
};
