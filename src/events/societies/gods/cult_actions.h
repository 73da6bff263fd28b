#pragma once

#include "events/engine/game_event.h"

class CultActionContext;
class SocietyContext;

/// The two deeds of the player's own god, the main one first. None, with a log line, when the table has not two.
std::vector<CultActionContext*> MainCultActions();

namespace Events {

/// Base of the deeds of the player's god: each is paid, done and shown at once.
class CultActionEvent : public GameEvent {
public:
    // Both come from the action each time it is executed.
    std::string CultActionId;
    float Bonus = 0;

    void Begin() final;
    /// What the player should know before he pays; mostly nothing.
    virtual std::string Warning() const { return {}; }

protected:
    virtual void ApplyEffect() = 0;
    virtual void ShowEffect() {}

    BOOST_DESCRIBE_CLASS(CultActionEvent, (GameEvent), (CultActionId, Bonus), (), ())
};

/// Seth's storm takes a part of every foreign army. It rages until the turn ends.
class CultActionCallSandstorm : public CultActionEvent {
public:
    void Step() override { --Duration; }
    void End() override { EF().SetSandstorm(0); }
    std::string Warning() const override;

    void DebufArmy(SocietyContext& society) const;
    void RunEffect() { EF().SetSandstorm(1); }

private:
    void ApplyEffect() override;
    void ShowEffect() override;
    int Survivors(int count) const;

    BOOST_DESCRIBE_CLASS(CultActionCallSandstorm, (CultActionEvent), (RunEffect), (), ())
};

}
