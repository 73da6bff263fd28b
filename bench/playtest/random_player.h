#pragma once

#include "playtest/journal.h"
#include "playtest/sensible/player.h"

#include <climits>
#include <random>

/// Presses whatever a player may press, and reads whatever he is shown. Left to chance alone a realm would stay a
/// village, so on most turns the sensible player moves first, and some games are showered with goods.
class RandomPlayer {
public:
    RandomPlayer(GameDriver& driver, unsigned seed, Journal& journal);
    ~RandomPlayer();

    /// One card of each column that those choices leave open, added to them.
    static std::vector<std::string> DrawChoices(unsigned seed, std::vector<std::string> choices);

    /// Presses until the turn may be ended, and ends it.
    void PlayTurn();
    /// The player has left, or only looks on at a game that has ended.
    bool IsOver() const;

private:
    // Each does nothing when the screen would not offer it.
    void GiveOrder();
    void CancelOrder();
    void ImproveRegion();
    void DesignWonder();
    void PlaceWorker();
    void TakeWorker();
    void SelectCell();
    void Hire();
    void Dismiss();
    void PressIcon();
    void Learn();
    void Worship();
    void ServeGod();
    void BuyEndlessUpgrade();
    void SwitchMap();
    void SaveAndLoad();

    void PressAnything();
    /// Lets the game come to rest, with any answer to whatever it asks.
    void Answer();
    void AnswerOnce(const EventDialog& dialog);
    void FillStores();
    void Check();
    /// True when somebody stands there, if need be a gatherer from elsewhere.
    bool SendWorker(CellContext& cell);

    /// Of the map on screen; null when none fits.
    CellContext* AnyCell(const std::function<bool(const CellContext&)>& fits);
    bool OneIn(std::size_t cases) { return Below(cases) == 0; }
    std::size_t Below(std::size_t limit) { return _dice() % limit; }
    auto& AnyOf(auto& list) { return *std::next(list.begin(), Below(list.size())); }
    GameContext& Game() const { return _driver.Game(); }
    const UIModel& Buttons() const { return Game().UIState().State(); }

    GameDriver& _driver;
    Journal& _journal;
    std::mt19937 _dice; // its own, so that the game's chance goes as it would for a person
    Player _sensible;
    std::size_t _sensibleTurnsInTen;
    bool _isShowered;
    int _presses = 0;
    int _roomBesideBuildings = INT_MIN;
    bool _hasLeft = false;
    bool _wasEscape = false; // gave the last answer
};
