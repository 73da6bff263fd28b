#pragma once

#include "game_driver.h"

#include <map>

/// Plays to win, with the buttons that a person has and by what the screen tells. It remembers nothing from one turn
/// to the next, so it can take over any saved game. Each concern has a source file.
class Player {
public:
    /// With `answer` somebody else deals with whatever a deed makes the game ask.
    explicit Player(GameDriver& driver, std::function<void()> answer = {}) : _driver(driver), _answer(std::move(answer))
    {
    }

    /// Everything that is done before the turn ends.
    void Move();
    /// Deals with dialogs until none is shown. One who only looks on takes up no offer and no trial.
    void Answer(bool looksOn = false);
    /// How often each order was given.
    const std::map<std::string, int>& Deeds() const { return _deeds; }

private:
    using Id = std::string_view;
    using Cells = std::vector<CellContext*>;

    // work.cpp
    void Survey();
    void Gather();
    void Hire();
    void Dismiss();
    /// Somebody can be taken from the fields for so long without hunger.
    bool CanSpareAHand(int turns = 6) const;
    /// True when somebody stands there, if need be the gatherer who is missed least.
    bool SendWorker(CellContext& cell);

    // land.cpp
    void Explore();
    void TendTheLand();
    void FightMummies();
    void WorkTheRegions();

    // building.cpp
    void Build();
    bool BuildTowards(Id buildingId);
    void BuildWonders();
    void WorkOnWonders();
    void WorkOnWonder(CellContext& cell);

    // neighbours.cpp
    void DealWithNeighbours();

    // learning.cpp
    void Learn();
    void Worship();

    // answers.cpp
    void OpenIcons();

    // player.cpp
    /// Presses the button of that name on the cell, with somebody sent there. False where that is not possible.
    bool Order(CellContext& cell, Id abilityName);
    void Did(Id deed);
    GameContext& Game() const { return _driver.Game(); }
    const UIModel& Buttons() const { return Game().UIState().State(); }
    /// Those of both maps that the player can get at.
    Cells VisibleCells() const;

    /// What one more worker brings on a cell, in the order of `Goods`.
    struct Workplace {
        CellContext* Cell;
        std::array<float, 6> Yield;
    };

    GameDriver& _driver;
    std::function<void()> _answer;
    std::vector<Workplace> _workplaces; // of this turn
    Cells _gatherers;                   // the most useful first
    std::map<std::string, int> _deeds;
};

/// Somebody has been given a piece of work here.
bool HasOrder(const CellContext& cell);
/// The button of that name, if it can be pressed once somebody stands on the cell.
std::shared_ptr<ActivatedAbility> FindOffer(const CellContext& cell, std::string_view abilityName);
