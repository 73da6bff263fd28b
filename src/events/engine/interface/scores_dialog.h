#pragma once

#include "core/saved_game/start_bonus.h"
#include "events/engine/interface/event_dialog.h"

/// The sheet of the final scores: the choices of the start, the trials with their medals, the total.
struct ScoresSheet : DialogExtras {
    struct Card {
        std::string IconId, Tooltip;
    };
    struct Trial {
        std::string Name, Status, Score;
        std::string Medal; // the result as the trials spell it; empty for one that was not held
    };

    std::string FrescoBackground;
    std::vector<Card> Cards; // the start bonuses, and one for forgotten ancestors
    Card ExtraCard;          // none without an icon
    std::vector<Trial> Trials;
    std::string PrologueScore, Total;
};

/// What the scores are made of.
struct Scores {
    std::vector<const StartBonus*> Bonuses{};
    std::string FrescoBackground{}, Fresco{};
    int PrologueSumBonus = 0, TotalResult = 0, Maximum = 0;
    std::string WhoAreYou{}; // the verdict about the player
    std::string OblivionText{}, OblivionIcon{};
    std::string ExtraIcon{}, ExtraTooltip{};
    struct Trial {
        std::string Name, Result; // "gold", "silver", "bronze" or "fail"
    };
    std::vector<Trial> Trials{};
};

/// What a trial with that result is worth.
int MedalPoints(std::string_view result);

/// The dialog without buttons; the event adds its own and shows it.
EventDialog CreateScoresDialog(const Scores& scores);
