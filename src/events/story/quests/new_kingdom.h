#pragma once

#include "events/engine/game_event.h"

namespace Events {

/// The kingdom is proclaimed. When, and with what gift, depends on the chiefdom quest and on the war with Narmer.
class NewKingdom : public GameEvent {
public:
    bool ChiefdomQuestCompleted = false;
    bool VarnuUnionTrialEnded = false; // the war was won …
    bool VarnuConquered = false;       // … and before its decisive battle
    bool ByCheat = false;              // it does not wait for its turn

    /// The founding of the capital asks how the war went.
    bool CanBeUnloaded() override { return false; }
    bool CanWeStart() override;
    void Begin() override;

    void ShowDialog();
    void ShowInfo();
    void AfterEnd();

private:
    void ShowPage(std::string text, DialogButton button);
    void RuleTheValley();

    int _state = 0; // the outcome, from 1 for the best to 5; 0 while it is open

    BOOST_DESCRIBE_CLASS(NewKingdom, (GameEvent),
                         (ChiefdomQuestCompleted, VarnuUnionTrialEnded, VarnuConquered, ByCheat, ShowDialog, ShowInfo,
                          AfterEnd),
                         (), (_state))
};

}
