#pragma once

#include "events/engine/game_event.h"

namespace Events {

/// Tells the player that a trial is not held, because an early quest is unfinished.
class SkipTrial : public GameEvent {
public:
    std::string SkippedTrialName, IncompleteQuestName; // finished texts
    bool GameOver = false;

    void Begin() override;
    void ShowDialog();

    BOOST_DESCRIBE_CLASS(SkipTrial, (GameEvent), (SkippedTrialName, IncompleteQuestName, GameOver, ShowDialog), (), ())
};

}
