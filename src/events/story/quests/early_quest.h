#pragma once

#include "events/engine/game_event.h"

namespace Events {

/// A link of the chain that leads from the first settlement to the chiefdom. It has a golden icon, and pages that
/// share one picture.
class EarlyQuest : public GameEvent {
public:
    /// What is asked, and how far it has come.
    virtual void ShowDialog() = 0;
    /// The far goal of the whole campaign.
    void ShowTarget();

protected:
    virtual std::string Fresco() const = 0;

    /// The icon, the sound and the first page.
    void Introduce(std::string icon, std::string title, bool hidesTooltip = true);
    void ShowPage(DialogText header, DialogText message, std::vector<DialogButton> buttons = {});
    void ShowHelpPage(DialogText header, DialogText message);
    void ShowMeaningPage(DialogText header, DialogText message);
    /// Good news, with its sound.
    void Celebrate(DialogText header, DialogText message);
    /// Only a campaign with trials has it.
    static DialogButton TargetButton();

    BOOST_DESCRIBE_CLASS(EarlyQuest, (GameEvent), (ShowDialog, ShowTarget), (), ())
};

}
