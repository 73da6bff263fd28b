// Dialogs are answered by what a button does: the trials, the quests and the offers.
#include "combat/combat_controller.h"
#include "core/settings/localization_manager.h"
#include "playtest/checks.h"
#include "playtest/sensible/needs.h"
#include "playtest/sensible/player.h"
#include "societies/society_context.h"

namespace {

using Needs::Stock;

// Rounds of a fight count towards this as well, not just presses of buttons.
constexpr int MostAnswersInARow = 1000;

// Ten people need an outlook above 8 + 15 = 23. The unused parameter lets it stand in the table of
// replies as a condition.
bool HasFoodToSpare(const GameEvent&)
{
    return Needs::Outlook("food", 2) > 8 + 1.5f * GameContext::Current().Population();
}

/// A village that spends all it has on a trial does not recover.
bool IsGrown()
{
    return GameContext::Current().Population() >= 7;
}

bool IsPriceHigh(const GameEvent& quest)
{
    return quest.Get<int>("_luxuryCost") > 12;
}

// Our army divided by theirs: 30 against 20 gives 1.5. Without that society, or with no army on
// its side, the divisor is 1, which avoids a division by zero and makes the odds our whole army.
float OddsAgainstNarmer()
{
    const GameContext& game = GameContext::Current();
    const SocietyContext* narmer = SocietyContext::UpperVarnu();
    const int theirs = narmer ? narmer->GetAttackArmyCount(false, Consts::SocietyAttackType::NarmerCounterAttack,
                                                           game.GetCell(Consts::Cells::Capital))
                              : 0;
    return float(game.Army()) / std::max(theirs, 1);
}

/// A button that is pressed whenever it is open and the condition holds. Of one event's, the first comes first.
struct Reply {
    std::string_view EventId, Method;
    // A reply listed without a condition gets this one and holds whenever its button is open.
    bool (*When)(const GameEvent&) = [](const GameEvent&) { return true; };
};

// Order is preference within an event, and an event may name a method twice. In VarnuUnionTrial
// good odds counterattack at once; at odds of 1.0 Bribe and Fortify come first, and only with both
// closed and Duration at 2 or less does the second CounterAttack apply. Ids and methods are
// compared as plain text, so a name that matches nothing is silently passed over, and the field
// names given to Get must exist in that event.
const Reply Replies[] = {
    {"CultureUnion", "Bribe", [](auto&) { return IsGrown() || Stock("production") > 45; }},
    {"CultureUnion", "Argue", HasFoodToSpare},

    {"VarnuConquerTrial", "Supply", [](auto& trial) { return IsGrown() && HasFoodToSpare(trial); }},
    {"VarnuConquerTrial", "Army", [](auto&) { return Stock("army") > 20; }},
    {"VarnuConquerTrial", "Pray"},

    {"QuestNewChiefdom", "Horus", IsPriceHigh},
    {"QuestNewChiefdom", "Ptah", [](auto& quest) { return IsPriceHigh(quest) && Stock("production") > 40; }},
    {"QuestNewChiefdom", "Integrate", [](auto&) { return Needs::Savings("luxury") == 0; }},

    {"UltimatumOfNarmer", "Reject"},
    {"VarnuUnionTrial", "CounterAttack", [](auto&) { return OddsAgainstNarmer() > 1.3f; }},
    {"VarnuUnionTrial", "Bribe"},
    {"VarnuUnionTrial", "Fortify"},
    {"VarnuUnionTrial", "CounterAttack", [](auto& trial) { return trial.Duration <= 2 && OddsAgainstNarmer() > 0.8f; }},

    {"WhiteWallCompleted", "Tomb"},

    {"RoyalCrisisTrial", "Horus", [](auto&) { return Global::BonusSelected("start_spirits_frendly"); }},
    {"RoyalCrisisTrial", "Reform"},
    {"RoyalCrisisTrial", "Sacrifice"},

    {"CivilWarTrial", "Argue"},
    {"CivilWarTrial", "Recruit", HasFoodToSpare},
    {"CivilWarTrial", "Buy",
     [](auto& trial) { return Stock("luxury") > 30 && Stock("food") < trial.template Get<float>("_recruitCost"); }},

    {"PyramidsAgeTrial", "Reform", [](auto&) { return Stock("food") > 300; }},

    {"ReformsTrial", "Horus", [](auto& trial) { return trial.template Get<int>("_rejectReformChance") > 20; }},
    {"ReformsTrial", "Seth", [](auto& trial) { return trial.template Get<int>("_rejectReformChance") > 50; }},
    {"ReformsTrial", "Ptah", [](auto& trial) { return trial.template Get<int>("_changeCost") > 45; }},
    {"ReformsTrial", "Create", [](auto& trial) { return trial.template Get<int>("_rejectReformChance") < 80; }},
    {"ReformsTrial", "Change", HasFoodToSpare},

    {"FirstIntermediatePeriod", "PerformMiracle"},
    {"FirstIntermediatePeriod", "Seth"},
    {"FirstIntermediatePeriod", "Ptah"},
    {"FirstIntermediatePeriod", "Horus", [](auto&) { return Stock("army") > 400; }},
    {"FirstIntermediatePeriod", "Coax"},
    {"FirstIntermediatePeriod", "Reform"},

    {"RandomNomads", "Accept"},
    {"RandomBadOmen", "Pray", HasFoodToSpare},
    {"RandomBastetRage", "Pray", HasFoodToSpare},
    {"RandomWaterflood", "Build"},
    {"WarEvent", "OnAcceptPeaceClick"},
    {"Aliens", "PayTribute"},
};

/// Whoever asks, and also for one who only looks on: the game is never left.
constexpr std::string_view WaysOn[] = {"AfterPlay", "AfterPlay2", "Continue", "Observe"};
// In order of preference. These buttons are told apart by their translated text, so the keys must
// be the ones their labels are made from.
constexpr std::string_view Spoils[] = {"ui_combat_action_slave_text", "ui_combat_action_trophy_text",
                                       "ui_combat_action_release_text", "ui_combat_action_leave_text"};

using Choice = std::optional<std::size_t>;

// Gives the first button that fits and is not locked. Index 0 is a valid answer, so callers test
// whether there is a value and not what it is.
Choice OpenButton(const EventDialog& dialog, const std::function<bool(const DialogButton&)>& fits)
{
    for (std::size_t i = 0; i < dialog.Buttons.size(); ++i)
        if (fits(dialog.Buttons[i]) && !dialog.Buttons[i].IsLocked())
            return i;
    return std::nullopt;
}

Choice ButtonThatCalls(const EventDialog& dialog, std::string_view method)
{
    return OpenButton(dialog, [&](const DialogButton& button) { return button.Method == method; });
}

Choice ChooseReply(const EventDialog& dialog)
{
    // The event is matched before the condition is asked, because conditions read fields that only
    // their own event has. A locked button passes the turn to the next reply, and a dialog without
    // an event gets none.
    for (const Reply& reply : Replies)
        if (dialog.Event && dialog.Event->ID == reply.EventId)
            if (const Choice button = ButtonThatCalls(dialog, reply.Method); button && reply.When(*dialog.Event))
                return button;
    return std::nullopt;
}

/// None for a dialog that is simply closed.
Choice ChooseWayOut(const EventDialog& dialog)
{
    for (const std::string_view method : WaysOn)
        if (const Choice button = ButtonThatCalls(dialog, method))
            return button;
    const bool isBattle = dialog.Layout == "battle";
    if (isBattle)
        for (const std::string_view key : Spoils)
            if (const Choice button = OpenButton(dialog, [&](auto& button) { return button.Text() == LM(key); }))
                return button;
    // A closable dialog outside battle needs no button; the empty choice makes Player::Answer
    // press the red cross.
    if (!isBattle && !dialog.LockCloseButton)
        return std::nullopt;
    // Reached by battles without a known spoil and by dialogs that cannot be closed. Methods
    // beginning with "Show" are left for last, and only if nothing else is open is one of them
    // taken.
    const Choice deed = OpenButton(dialog, [](auto& button) { return !button.Method.starts_with("Show"); });
    return deed ? deed : OpenButton(dialog, [](auto&) { return true; });
}

}

// Works through the dialogs until none is shown, fetching the current one anew each round. One who
// looks on skips the table of replies and only takes the way out.
void Player::Answer(bool looksOn)
{
    for (int answers = 0; const EventDialog* dialog = GameDriver::Dialog(); ++answers) {
        Require(answers < MostAnswersInARow, dialog->Header() + " asks again and again");
        if (CombatController::Instance().IsFighting()) {
            _driver.Fight();
            continue;
        }
        Choice button = looksOn ? std::nullopt : ChooseReply(*dialog);
        // Only answers from the table are counted, under keys such as "Aliens.PayTribute". Such an
        // answer implies that the dialog has an event, so it is not checked again.
        if (button)
            ++_deeds[dialog->Event->ID + '.' + dialog->Buttons[*button].Method];
        else
            button = ChooseWayOut(*dialog);
        button ? EventDialogController::Instance().Press(*button) : EventDialogController::Instance().PressRedCross();
        _driver.Settle();
    }
}

void Player::OpenIcons()
{
    // Goes over a copy, because pressing an icon can change the column. Icons that have vanished
    // from the real column since are skipped.
    for (const auto& icon : std::vector(Game().EventIcons().Icons())) {
        const bool isThere = std::ranges::count(Game().EventIcons().Icons(), icon) > 0;
        // Only events with at least one reply in the table are opened; the others keep their
        // icons.
        if (isThere && std::ranges::count(Replies, icon->Record()->EventId, &Reply::EventId) > 0) {
            Game().EventIcons().Press(icon);
            Did("");
        }
    }
}
