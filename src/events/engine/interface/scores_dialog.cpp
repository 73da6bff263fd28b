/*
 * Turns the raw scores into a sheet of finished, coloured strings and wraps it in a dialog of the
 * "scores" layout. One table gives the trials both their status text and their points, and
 * MedalPoints reads the same table, so the two cannot drift apart.
 */
#include "events/engine/interface/scores_dialog.h"

#include "core/game_context.h"
#include "core/settings/localization_manager.h"

namespace {

struct Medal {
    std::string_view Result, StatusKey;
    int Points;
};

// The entry with the empty result has to stay last, because MedalOf falls back on the last one.
constexpr Medal Medals[] = {
    {"gold", "general_scores_descr3", 3},   {"silver", "general_scores_descr4", 2},
    {"bronze", "general_scores_descr5", 1}, {"fail", "general_scores_descr6", 0},
    {"", "general_scores_descr7", 0}, // never tried
};

std::string Signed(int points)
{
    const std::string number = std::to_string(points);
    // 3 gives a green "+3", -2 a red "-2", whose sign comes from the number itself, and 0 stays
    // plain.
    return points > 0   ? "<color=green>+" + number + "</color>"
           : points < 0 ? "<color=red>" + number + "</color>"
                        : number;
}

const Medal& MedalOf(std::string_view result)
{
    const auto known = std::ranges::find(Medals, result, &Medal::Result);
    // An unknown result counts as never tried: 0 points, and an empty Medal on the sheet in place
    // of the unknown word.
    return known == std::end(Medals) ? *std::prev(known) : *known;
}

ScoresSheet::Trial Describe(const Scores::Trial& trial)
{
    const Medal& medal = MedalOf(trial.Result);
    return {trial.Name, LM(medal.StatusKey), Signed(medal.Points), std::string(medal.Result)};
}

}

int MedalPoints(std::string_view result)
{
    return MedalOf(result).Points;
}

EventDialog CreateScoresDialog(const Scores& scores)
{
    const auto sheet = std::make_shared<ScoresSheet>();
    sheet->FrescoBackground = scores.FrescoBackground;
    // The pointers are followed unchecked, so the list must hold no null. Names and descriptions
    // are put into the current language here and do not change with it later.
    for (const StartBonus* bonus : scores.Bonuses)
        sheet->Cards.push_back(
            {bonus->IconID, "<color=blue>" + LM(bonus->Name) + "</color>\n" + LM(bonus->Description)});
    if (!scores.OblivionText.empty())
        sheet->Cards.push_back({scores.OblivionIcon, scores.OblivionText});
    sheet->ExtraCard = {scores.ExtraIcon, scores.ExtraTooltip};
    std::ranges::transform(scores.Trials, std::back_inserter(sheet->Trials), Describe);
    sheet->PrologueScore = Signed(scores.PrologueSumBonus);
    // A total of 12 out of 40 reads "12/40" in green, without the plus that Signed would add; zero
    // is white.
    const char* color = scores.TotalResult > 0 ? "green" : scores.TotalResult < 0 ? "red" : "white";
    sheet->Total = LM("general_scores_descr8") + " <color=" + color + ">" + std::to_string(scores.TotalResult) + "/"
                   + std::to_string(scores.Maximum) + "</color>";
    return {.Message = LM("general_scores_descr9", GameContext::Current().Username(), scores.WhoAreYou),
            .Fresco = scores.Fresco,
            .Layout = "scores",
            .HasCloseButton = false,
            .Extras = sheet};
}
