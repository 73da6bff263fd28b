#pragma once

#include "events/story/trial.h"

namespace Events {

/// A trial against the upper land. Unless it is won before, a battle for the capital decides it, and that battle is
/// fought when the trial's turns are over.
class WarTrial : public Trial {
public:
    bool CanBeUnloaded() final { return false; }

    /// Only the first report counts.
    virtual void OnGeneralBattleCompleted(bool playerWin) = 0;

protected:
    using Trial::Trial;

    /// The turns are over, and nobody is still on the march.
    bool IsTimeUp() const;
    /// For the `End` of a trial whose time is up: where no battle comes to decide it, the enemy has left the field.
    void AwaitBattle();
    /// Also called after a battle that has decided the trial, and then does nothing.
    virtual void WinUnopposed() = 0;

    BOOST_DESCRIBE_CLASS(WarTrial, (Trial), (), (), ())
};

}
