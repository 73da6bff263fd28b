/*
 * Builds the dialogs for the three pages of a battle and keeps the state they display.
 * Preparation, StartBattle and ShowResult all go through Turn, which hands the layout to the
 * dialog as its extras; between the last two, ShowRound updates the same object after each round.
 * Buttons and message read that object through callbacks, so a round changes what they give
 * without a new dialog. The layout must be owned by a shared pointer, because Turn calls
 * shared_from_this.
 */
#include "combat/war_layout.h"

#include "combat/combat_features.h"
#include "core/base/math_utility.h"
#include "core/settings/localization_manager.h"
#include "core/sound/sound_system.h"

namespace {

void EndBattleNoise()
{
    MusicController::SwitchMusicToCurrentMap();
    SoundController::StopBattle();
}

/// It does not close the dialog by itself, so that no key chooses it.
DialogButton ButtonOf(const CombatAction& action)
{
    return {.Text = action.Text,
            .Tooltip = action.Description,
            .Action = action.Effect,
            .Close = false,
            .IsLocked = [isLocked = !action.Interactable] { return isLocked; }};
}

}

WarLayout::WarLayout(const CombatArgs& args)
    : Player{args.PlayerName, args.PlayerIconId, args.PlayerFrescoId, args.PlayerArmy, args.PlayerArmy, 0, {}},
      Enemy{args.SocietyName, args.SocietyIconId, args.SocietyFrescoId, args.SocietyArmy, args.SocietyArmy, 0, {}},
      Fresc(args.FrescoId)
{
    UpdateBalance();
}

const WarLayout* WarLayout::Shown()
{
    const EventDialog* dialog = EventDialogController::Instance().Shown();
    // The cast gives null for a dialog whose extras are of another kind.
    return dialog ? dynamic_cast<const WarLayout*>(dialog->Extras.get()) : nullptr;
}

EventDialog WarLayout::Turn(Page page, const CombatArgs& args)
{
    ShownPage = page;
    ForegroundFresc = args.ForegroundFrescoId;
    Features = args.Features;
    _message = args.Description;
    return {.Header = args.Title,
            .Message = [this] { return _message; },
            .Layout = "battle",
            .HasCloseButton = false,
            .LockCloseButton = true,
            .Music = "battle",
            .Extras = shared_from_this()};
}

EventDialog WarLayout::Preparation(const CombatArgs& args, const CombatAction& postpone)
{
    EventDialog dialog = Turn(Page::Preparation, args);
    // Must follow Turn, which overwrites the message.
    _message += '\n' + LM("ui_battle_forecast_template", LM("ui_battle_forecast"), args.Result);
    std::ranges::transform(args.Actions, std::back_inserter(dialog.Buttons), ButtonOf);
    // Only an attacker may put the battle off, and the red cross then does the same as the button.
    // A defender keeps the locked cross from Turn.
    if (args.PlayerAttacked) {
        dialog.Buttons.push_back(ButtonOf(postpone));
        dialog.LockCloseButton = false;
        dialog.OnRedCross = postpone.Effect;
    }
    return dialog;
}

EventDialog WarLayout::StartBattle(const CombatArgs& args)
{
    SoundController::PlayBattleSounds(args.PlayerArmy);
    EventDialog dialog = Turn(Page::Combat, args);
    IsAttacking = args.AttackBlocked;
    // The list must hold at least three actions, in the order attack, defend, retreat.
    DialogButton retreat = ButtonOf(args.Actions[2]);
    // The capture copies the old action before the assignment replaces it, so the wrapper calls
    // the original effect and not itself.
    retreat.Action = [effect = retreat.Action] {
        MusicController::SwitchMusic("game");
        effect();
    };
    dialog.Buttons = {StanceButton(args.Actions[0], true), StanceButton(args.Actions[1], false), retreat};
    dialog.LockCloseButton = false;
    dialog.OnRedCross = retreat.Action;
    // The cross means retreat here, so Escape must not trigger it by accident.
    dialog.EscapePressesRedCross = false;
    return dialog;
}

DialogButton WarLayout::StanceButton(const CombatAction& action, bool attacks)
{
    return {.Text = action.Text,
            .Tooltip = [this, words = action.Description] { return words + _blockedReason; },
            .Action =
                [this, attacks, effect = action.Effect] {
                    // Set before the effect runs, so the chosen stance locks at once and the other
                    // one opens.
                    IsAttacking = attacks;
                    effect();
                },
            .Close = false,
            .IsLocked = [this, attacks] { return _areOrdersBlocked || IsAttacking == attacks; }};
}

void WarLayout::ShowRound(const CombatArgs& round)
{
    ++Round;
    Player.Strength = round.PlayerArmy;
    Player.Bearing = round.PlayerBearing;
    Enemy.Strength = round.SocietyArmy;
    Enemy.Bearing = round.SocietyBearing;
    // A round without news leaves the last message and its mark standing.
    if (!round.Description.empty()) {
        _message = round.Description;
        IsNewsBad = round.NegativeEvent;
    }
    // The block is never lifted, and the exchange lets only the first reason through. Later rounds
    // cannot replace it.
    if (round.BlockAllActions && !std::exchange(_areOrdersBlocked, true))
        _blockedReason = round.BlockedReasonText;
    UpdateBalance();
}

void WarLayout::UpdateBalance()
{
    // A side with 0.3 left would round to 0, so at least 1 is shown.
    for (Side* side : {&Player, &Enemy})
        side->Figure = std::max(MathUtility::RoundHalfToEven(side->Strength), 1);
    const bool isAnybodyLeft = Player.Strength > 0.001f || Enemy.Strength > 0.001f;
    // 60 against 20 gives 60 / 80 = 0.75. With nobody left the division would be 0 / 0, hence the
    // test.
    ChanceMeter = isAnybodyLeft ? Player.Strength / (Player.Strength + Enemy.Strength) : 0;
    ChanceLabel = std::to_string(AsPercent(ChanceMeter)) + '%';
}

EventDialog WarLayout::ShowResult(const CombatArgs& args)
{
    EndBattleNoise();
    EventDialog dialog = Turn(Page::Result, args);
    // Uses the strengths from the last ShowRound, not those in the arguments, and replaces the
    // figures and meter of the fight.
    ShowLosses();
    for (const CombatAction& action : args.Actions) {
        dialog.Buttons.push_back(ButtonOf(action));
        dialog.Buttons.back().Action = [effect = action.Effect] {
            // The action's effect comes first, and only then is the dialog taken away.
            effect();
            Hide();
        };
    }
    if (args.Actions.empty())
        dialog.Buttons.push_back({.Text = "ui_close_button", .Tooltip = "ui_close_button_tooltip"});
    return dialog;
}

void WarLayout::ShowLosses()
{
    const float fallen = Player.StartStrength - Player.Strength;
    // A player's loss below 1 counts as none: 0.6 would otherwise be shown as 1. The enemy's loss
    // has no such threshold.
    const float ours = fallen < 1 ? 0 : fallen, theirs = Enemy.StartStrength - Enemy.Strength;
    Player.Figure = MathUtility::RoundHalfToEven(ours);
    Enemy.Figure = MathUtility::RoundHalfToEven(theirs);
    // Losses of 12 against 36 give 0.25, so a higher meter here means the player paid more.
    // Without losses it stays at 0 instead of dividing by zero.
    ChanceMeter = ours + theirs > 0 ? ours / (ours + theirs) : 0;
    ChanceLabel = LM("ui_battle_losts");
}

void WarLayout::Hide()
{
    EndBattleNoise();
    EventDialogController::Instance().HideDialog();
}
