/*
 * Carries a trial from its first turn to its medal, with the differences between trials left to
 * `TrialRules` and virtual methods. `Begin` sets the clock and clears the last result, `Step`
 * counts down, and the derived class calls `Win` or `Lose`, which store the result and show it. A
 * non-empty `_resultTitle` marks the trial as decided, and `ShowDialog` then shows the result
 * instead of the actions.
 */
#include "events/story/trial.h"

#include "events/engine/schedulers/random_event_manager.h"

namespace Events {

std::string MedalId(Medal medal)
{
    // The order of the names has to follow that of `Medal`, whose value is the index.
    constexpr const char* Ids[] = {"bronze", "silver", "gold"};
    return Ids[static_cast<int>(medal)];
}

std::string MedalTitle(Medal medal)
{
    return LM("event_culture_union_win_" + MedalId(medal) + "_title");
}

void Trial::Begin()
{
    Duration = _rules.Turns;
    _startTurn = GC().Turn();
    _isWon = false;
    _resultTitle = _resultText = "";
    Start();
}

void Trial::Step()
{
    --Duration;
    EachTurn();
}

SideIcon Trial::Icon() const
{
    return {.Icon = _rules.Icon, .Background = "menu_violet", .Method = "ShowDialog", .Tooltip = _rules.Title};
}

void Trial::ShowPage(DialogText text, std::vector<DialogButton> buttons)
{
    UI().ShowDialog(
        {.Header = _rules.Title, .Message = std::move(text), .Fresco = _rules.Fresco, .Buttons = std::move(buttons)});
}

void Trial::ShowDialog()
{
    // A page that leads back here may outlast the trial.
    if (IsDecided())
        return _isWon ? ShowSuccess() : ShowFailed();
    // Each lock below is wrapped in a check of `IsDecided`, and the button's own lock still
    // applies; buttons with `Close` set stay as they are.
    std::vector<DialogButton> actions = Actions();
    // The trial may be decided while its dialog waits in the queue.
    for (DialogButton& action : actions)
        if (!action.Close)
            action.IsLocked = [this, isLocked = action.IsLocked] { return IsDecided() || isLocked(); };
    ShowPage([this] { return IsDecided() ? Progress() : Progress() + "\n" + MedalInReach(); }, std::move(actions));
}

void Trial::ShowHelp()
{
    ShowPage(Help(), {MeaningButton(), BackButton()});
}

void Trial::ShowInfo()
{
    ShowPage(_rules.InfoText, {HelpButton(), BackButton()});
}

Medal Trial::MedalFor(int turnsLeft) const
{
    // Gold is tested first, and a limit itself belongs to the lower medal: with `GoldAbove` 10 and
    // `SilverAbove` 5, 11 turns left give gold, 10 silver and 5 bronze.
    return turnsLeft > _rules.GoldAbove ? Medal::Gold : turnsLeft > _rules.SilverAbove ? Medal::Silver : Medal::Bronze;
}

int Trial::TurnForNext(Medal medal) const
{
    // With a start on turn 20, 30 turns and `GoldAbove` 10 this is turn 40: on turn 39 there are
    // 11 turns left, still enough for gold.
    return LastTurn() - (medal == Medal::Bronze ? _rules.SilverAbove : _rules.GoldAbove);
}

int Trial::ExtraOfNext(Medal medal) const
{
    return Reward(medal == Medal::Bronze ? Medal::Silver : Medal::Gold) - Reward(medal);
}

std::string Trial::MedalInReach()
{
    switch (MedalFor(_rules.IsWonAtTurnsEnd ? Duration - 1 : Duration)) {
    case Medal::Gold:
        // Takes the medal below, because the next one after silver is gold: the result is the turn
        // on which gold is lost.
        return LM("trial_in_reach_gold", TurnForNext(Medal::Silver));
    case Medal::Silver:
        return LM("trial_in_reach_silver", TurnForNext(Medal::Bronze));
    default:
        return LM("trial_in_reach_bronze");
    }
}

void Trial::Win(Medal medal, std::string text, bool changesMusic)
{
    // The result is filled in before `ShowSuccess`, which reads it through `ShowResult`. The title
    // must not be empty, or the trial would still pass for undecided.
    Global::GlobalsEvent().*_rules.Result = MedalId(medal);
    _isWon = true;
    _resultTitle = MedalTitle(medal);
    _resultText = std::move(text);
    PlaySoundInQueue(EventSoundType::BattleWin, changesMusic);
    ShowSuccess();
}

void Trial::Lose(std::string_view titleKey, std::string text)
{
    Global::GlobalsEvent().*_rules.Result = "fail";
    _isWon = false;
    _resultTitle = LM(titleKey);
    _resultText = std::move(text);
    PlaySoundInQueue(EventSoundType::Negative, true);
    ShowFailed();
}

void Trial::ShowSuccess()
{
    ShowResult(SuccessPages());
}

void Trial::ShowFailed()
{
    ShowResult(_rules.Failure);
}

void Trial::ShowResult(const ResultPages& pages)
{
    DialogButton meaning = MeaningButton("ShowCompletedInfo");
    meaning.Visible = pages.InfoText != nullptr;
    UI().ShowDialog({.Header = _resultTitle,
                     .Message = _resultText,
                     .Fresco = std::string(pages.Fresco ? pages.Fresco : Global::GetUnhappyFresco()),
                     .Layout = pages.Layout,
                     .Buttons = {meaning}});
}

void Trial::ShowCompletedInfo()
{
    const ResultPages& pages = _isWon ? SuccessPages() : _rules.Failure;
    if (!pages.InfoText)
        return;
    UI().ShowDialog({.Header = pages.InfoTitle ? pages.InfoTitle : _resultTitle,
                     .Message = pages.InfoText,
                     .Fresco = pages.InfoFresco ? pages.InfoFresco : pages.Fresco,
                     .Layout = pages.InfoLayout ? pages.InfoLayout : pages.Layout,
                     .Buttons = {BackButton(_isWon ? "ShowSuccess" : "ShowFailed")}});
}

std::vector<std::string_view> Trial::Startable(std::span<const std::string_view> eventIds) const
{
    std::vector<std::string_view> startable;
    std::ranges::copy_if(eventIds, std::back_inserter(startable),
                         [](std::string_view id) { return GameEventController::CanStart(id); });
    return startable;
}

bool Trial::StrikeWithOneOf(const std::vector<std::string_view>& eventIds)
{
    // With no event to start Seth is not asked, so true does not prove that something has struck.
    if (eventIds.empty())
        return true;
    if (SethTurnsAway(UI()))
        return false;
    GC().RunEvent(RandomElement(eventIds));
    return true;
}

void Trial::ActivateSethProtection()
{
    ShowSethProtection(UI());
}

}

template const ClassInfo& ClassOf<Events::Trial>();
