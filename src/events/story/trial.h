#pragma once

#include "events/campaign/ending/game_event_with_utils.h"
#include "events/engine/event.h"
#include "events/engine/interface/page_buttons.h"

namespace Events {

enum class Medal { Bronze, Silver, Gold };

/// As it stands in the results of the game: "bronze", "silver" or "gold".
std::string MedalId(Medal medal);
/// The heading of every trial's success.
std::string MedalTitle(Medal medal);

/// The value for the land that the player has chosen at the start.
template <class T>
T ByStartLand(T paradise, T order, T hell, T none)
{
    return Global::BonusSelected("start_land_hell")       ? hell
           : Global::BonusSelected("start_land_order")    ? order
           : Global::BonusSelected("start_land_paradise") ? paradise
                                                          : none;
}

/// How the result of a trial is shown.
struct ResultPages {
    const char* Fresco = nullptr; // null for the unhappy people of this age
    const char* Layout = "top";
    // The history behind the result. Without a text there is no such page; what else is null is as in the result.
    const char* InfoText = nullptr;
    const char* InfoTitle = nullptr;
    const char* InfoFresco = nullptr;
    const char* InfoLayout = nullptr;
};

/// What sets one trial apart from the others, besides its actions.
struct TrialRules {
    std::string Globals::*Result;
    int Turns;
    int SilverAbove = 0, GoldAbove = 0; // turns left
    std::array<int, 3> Rewards{};       // bronze, silver, gold
    const char* Title;
    const char* Icon;
    const char* Fresco;
    const char* HelpText;
    const char* InfoText;
    ResultPages Success, Failure;
    bool IsWonAtTurnsEnd = false; // so the turn under way counts as spent for the medal in reach
};

/// One of the eight chapters of the campaign: a goal, a number of turns, a dialog with actions, and a medal.
/// A trial gives its rules, `Start`, its dialog, and an `End` that calls `Win` or `Lose`. The last one ends
/// the campaign.
class Trial : public GameEventWithUtils {
public:
    void Begin() final;
    void Step() final;

    /// Goal, progress and actions; once the trial is decided, its result.
    void ShowDialog();
    void ShowHelp();
    void ShowInfo();
    void ShowSuccess();
    void ShowFailed();
    void ShowCompletedInfo();
    void ActivateSethProtection();

    /// `Win` or `Lose` has been called.
    bool IsDecided() const { return !_resultTitle.empty(); }
    /// Unlike `Duration` it is 0 after the end.
    int TurnsLeft() const { return std::max(Duration, 0); }

protected:
    explicit Trial(const TrialRules& rules) : _rules(rules) {}

    /// The turns are set already.
    virtual void Start() = 0;
    /// The turn is counted already.
    virtual void EachTurn() {}
    /// The text of the dialog. It is made anew after each press, as are tooltips and locks that are functions.
    virtual std::string Progress() = 0;
    virtual DialogText Help() { return _rules.HelpText; }
    /// The buttons of the dialog, `HelpButton()` among them.
    virtual std::vector<DialogButton> Actions() = 0;
    /// The line below the progress: which medal is still to be had.
    virtual std::string MedalInReach();

    // The dialog
    /// For `UI().AddEffect` or `Announce`.
    SideIcon Icon() const;

    // Medals
    int StartTurn() const { return _startTurn; }
    int LastTurn() const { return _startTurn + _rules.Turns; }
    Medal MedalByTurnsLeft() const { return MedalFor(Duration); }
    int Reward(Medal medal) const { return _rules.Rewards[static_cast<int>(medal)]; }
    virtual const ResultPages& SuccessPages() const { return _rules.Success; }
    /// Of bronze and silver: the turn before which the next medal was to be had, and what more it brings.
    int TurnForNext(Medal medal) const;
    int ExtraOfNext(Medal medal) const;
    /// The text `stem` + "_1" or "_2" (turn for the next medal, its extra, reward, more…) or "_3" (reward, more…).
    template <class... More>
    std::string MedalLine(const std::string& stem, Medal medal, const More&... more) const
    {
        const std::string key = stem + "_" + std::to_string(static_cast<int>(medal) + 1);
        return medal == Medal::Gold ? LM(key, Reward(medal), more...)
                                    : LM(key, TurnForNext(medal), ExtraOfNext(medal), Reward(medal), more...);
    }

    // The end: each writes the result and shows it with its sound. Rewards and losses are the trial's own.
    void Win(Medal medal, std::string text, bool changesMusic = true);
    void Lose(std::string_view titleKey, std::string text);

    // Evil events
    /// Those of them that can start now.
    std::vector<std::string_view> Startable(std::span<const std::string_view> eventIds) const;
    /// Starts one of them, by chance. False when Seth has warded it off.
    bool StrikeWithOneOf(const std::vector<std::string_view>& eventIds);

private:
    Medal MedalFor(int turnsLeft) const;
    void ShowPage(DialogText text, std::vector<DialogButton> buttons);
    void ShowResult(const ResultPages& pages);

    const TrialRules& _rules; // not saved
    int _startTurn = 0;
    bool _isWon = false;
    std::string _resultTitle, _resultText;

    BOOST_DESCRIBE_CLASS(Trial, (GameEventWithUtils),
                         (ShowDialog, ShowHelp, ShowInfo, ShowSuccess, ShowFailed, ShowCompletedInfo,
                          ActivateSethProtection),
                         (), (_startTurn, _isWon, _resultTitle, _resultText))
};

}
