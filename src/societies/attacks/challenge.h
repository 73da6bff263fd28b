#pragma once

#include "societies/attacks/behavior.h"

#include <deque>
#include <functional>
#include <map>

struct ChallengeState;

struct ChallengeTransition {
    ChallengeState* TargetState = nullptr;
    std::function<bool()> IsTriggered{};
    std::function<void()> OnTrigger{};
};

/// Actions that are left out do nothing.
struct ChallengeState {
    std::function<void()> OnEnter{}, OnUpdate{}, OnExit{};
    std::vector<ChallengeTransition> Transitions{};
};

/// One armed contest between a society and the player, as a row of states.
class Challenge {
public:
    explicit Challenge(std::shared_ptr<SocietyBehavior> opponent) : Opponent(std::move(opponent)) {}

    /// The society looks for a cell of the player and attacks it.
    static std::unique_ptr<Challenge> ComputerAttacksPlayer(std::shared_ptr<SocietyBehavior> attacker);
    /// The player attacks a cell of the society.
    static std::unique_ptr<Challenge> PlayerAttacksComputer(std::shared_ptr<SocietyBehavior> defender,
                                                            CellContext& target, std::string attackReason);

    const std::shared_ptr<SocietyBehavior> Opponent;
    std::function<void()> OnCompleted{};

    /// Enters the first state.
    void Initialize();
    /// Takes the first transition that is triggered, or else updates the state.
    void UpdateState();
    bool Completed() const { return _completed; }

    /// The first value of a name stays.
    void AddProperty(std::string id, const Json& value) { _properties.emplace(std::move(id), value); }
    Json GetProprty(const std::string& id) const;

private:
    void Complete();
    /// Follows the best decisions, each once.
    void RunDecisions();

    std::deque<ChallengeState> _states; // the first is the initial one
    ChallengeState* _currentState = nullptr;
    std::map<std::string, Json> _properties;
    bool _completed = false;
};
