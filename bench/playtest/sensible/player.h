#pragma once

#include "game_driver.h"

#include <map>

/// Plays by a few simple rules, with the buttons that a person has: food first, then explore, build, hunt,
/// learn, worship and grow.
class Player {
public:
    /// `answer` deals with whatever a deed makes the game ask.
    Player(GameDriver& driver, std::function<void()> answer) : _driver(driver), _answer(std::move(answer)) {}

    /// Everything that is done before the turn ends.
    void Move();
    /// How often each sort of thing was done.
    const std::map<std::string, int>& Deeds() const { return _deeds; }

private:
    void Learn();
    void Worship();
    void Hire();
    void SendGatherersHome();
    void Feed();
    void Explore();
    void Build();
    void TendTheLand();
    void Gather();

    bool CanFeedOneMore();
    /// Sends one more person to the cell that raises that value most; false when none does.
    bool PlaceBest(const std::function<float()>& value);
    /// Gives the order on the first free cell that offers it, and somebody to carry it out.
    bool Order(std::string_view deed, const std::function<bool(const std::string& ability)>& isWanted);
    bool Did(std::string_view deed);

    GameContext& Game() const { return _driver.Game(); }
    ResourceContext& Stock(std::string_view id) const { return Game().ResourcesContext[id]; }
    int Idle() const { return Game().Population() - Game().BusyWorkers(); }
    /// What there will be in some turns, if all goes on as it is.
    float Outlook(std::string_view id, int turns) const { return Stock(id).Count() + turns * Stock(id).Production(); }

    GameDriver& _driver;
    std::function<void()> _answer;
    std::map<std::string, int> _deeds;
};
