#pragma once

#include "events/engine/globals.h"
#include "societies/peoples.h"

#include <gtest/gtest.h>

/// A grown realm in which a test plays one chapter of the story.
class StoryGame : public AmongPeoples {
public:
    using AmongPeoples::AmongPeoples;

    static Events::Globals& Globals() { return Global::GlobalsEvent(); }
    bool Achieved(std::string_view id) const { return IsOneOf(id, Achievements); }
    bool Runs(std::string_view eventId) { return Events().IsEventActive(eventId); }
    static bool Reads(std::string_view words)
    {
        return Dialog() && Dialog()->Message().find(words) != std::string::npos;
    }
    static const DialogButton& Button(std::string_view method)
    {
        return *std::ranges::find(Dialog()->Buttons, method, &DialogButton::Method);
    }
    /// What the event adds to the resource each turn, or takes.
    float IncomeFrom(std::string_view eventId, std::string_view resourceId)
    {
        const SourceContext* line = Resource(resourceId).GetSourceById(Game().FindEvent(eventId)->ModelID());
        return line ? line->Production() - line->Consumption() : 0;
    }

    /// Closes the dialogs without pressing an action, and gives their headers.
    std::vector<std::string> Dismiss()
    {
        std::vector<std::string> headers;
        while (Dialog() && headers.size() < 50) {
            headers.push_back(ShownDialog());
            Dialog()->Layout == "battle" || Dialog()->LockCloseButton ? AnswerAll() : CloseDialog();
        }
        return headers;
    }
    /// Turns in which the player does nothing. What the last one shows stays on screen.
    void Wait(int turns)
    {
        for (int turn = 0; turn < turns; ++turn) {
            Dismiss();
            EndTurn();
        }
    }
    /// Closes dialogs until that one is shown; false when it does not come.
    bool SkipTo(std::string_view headerKey)
    {
        for (int shown = 0; shown < 50 && Dialog() && ShownDialog() != LM(headerKey); ++shown)
            CloseDialog();
        return ShownDialog() == LM(headerKey);
    }
    /// Sets the turns that are left of a trial, and opens its dialog.
    void OpenWith(std::string_view trialId, int turnsLeft)
    {
        Dismiss();
        Game().FindEvent(trialId)->Duration = turnsLeft;
        Open(trialId);
    }
    void FinishEarlyQuests()
    {
        for (const char* id :
             {"QuestNewSociety", "QuestAssimilation", "QuestNationRise", "QuestNewChiefdom", "MenesProjects"})
            Game().AddToWasEnded(id);
    }
};

/// A win with so many turns left, and what it brings.
struct MedalCase {
    int TurnsLeft;
    std::string Medal;
    float Reward;
};
inline void PrintTo(const MedalCase& win, std::ostream* to)
{
    *to << win.TurnsLeft << " turns left";
}
