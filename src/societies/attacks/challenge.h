#pragma once

#include "societies/attacks/behavior.h"

#include <deque>
#include <functional>
#include <map>

// Nothing starts a challenge (see behavior.h).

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

    const std::shared_ptr<SocietyBehavior> Opponent;
    std::function<void()> OnCompleted{};
    int Progress = 0;

    /// The first is the initial one.
    ChallengeState& AddState(ChallengeState state = {}) { return _states.emplace_back(std::move(state)); }
    /// Enters the first state.
    void Initialize();
    /// Takes the first transition that is triggered, or else updates the state.
    void UpdateState();
    void Complete();
    bool Completed() const { return _completed; }

    /// The first value of a name stays.
    void AddProperty(std::string id, const Json& value) { _properties.emplace(std::move(id), value); }
    Json GetProprty(const std::string& id) const;

private:
    std::deque<ChallengeState> _states;
    ChallengeState* _currentState = nullptr;
    std::map<std::string, Json> _properties;
    bool _completed = false;
};

/// The state in which the attackers count their army again, and give up when it has shrunk.
ChallengeState EvaluateBlockers(Challenge& challenge);

/// Each gives null for a society without a SocietyBehavior.
struct ChallengeGenerator {
    /// The society looks for a cell of the player and attacks it.
    static std::unique_ptr<Challenge> ComputerAttacksPlayer(const SocietyContext& attacker);
    /// The player attacks a cell of a society.
    static std::unique_ptr<Challenge> PlayerAttacksComputer(CellContext& target, std::string attackReason);
};
