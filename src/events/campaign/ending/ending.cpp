/*
 * Works out how a game ended, what it is worth and what the last sheets say. CountScores joins the
 * choices of the start with the medals of the trials, turns the total into a rank and collects
 * pictures and texts for the score sheet. The predicates above it read the exit type, the endless
 * mode and the chosen parameters from shared state, so their answers change as soon as those do.
 * Tables hold the points, so that a new hardship, mode or trial mostly needs one more row.
 */
#include "events/campaign/ending/ending.h"

#include "core/game_controller.h"
#include "events/engine/event.h"

namespace Events::Ending {

namespace {

constexpr int POINTS_PEASANT = 7, POINTS_WARRIOR = 10, POINTS_CRAFTER = 13, POINTS_TRADER = 17, POINTS_PRIEST = 21,
              POINTS_NOBLE = 25, POINTS_HORUS_HAND = 28, POINTS_KING = 30, POINTS_GOD = 31;

// One step of the ladder; a total belongs to the last step whose LeastTotal it reaches.
struct Rank {
    int LeastTotal;
    std::string_view Picture;
};
// Must stay in ascending order, because RankOf counts the steps reached and CountScores uses that
// count as an index. The first step has the lowest int, so even a negative total finds a rank.
constexpr Rank Ranks[] = {
    {std::numeric_limits<int>::min(), "final_child"},
    {POINTS_PEASANT, "final_peasant"},
    {POINTS_WARRIOR, "final_warrior"},
    {POINTS_CRAFTER, "final_crafter"},
    {POINTS_TRADER, "final_trader"},
    {POINTS_PRIEST, "final_priest"},
    {POINTS_NOBLE, "final_noble"},
    {POINTS_HORUS_HAND, "final_ra_hand"},
    {POINTS_KING, "final_king"},
    {POINTS_GOD, "final_god"},
};

/// The caption of the turn button when there are no more turns.
constexpr const char* EndOfTurns = "general_gameover_end_turn";

/// No honest realm grows so large.
constexpr int CheatersPopulation = 200;

struct Choice {
    std::string_view Id;
    int Points;
};
// Only choices that earn points are listed. The hardest resettlement, land and predetermination
// together give 2 + 3 + 2 = 7.
constexpr Choice Hardships[] = {
    {"start_resettlement_involuntary", 1},
    {"start_resettlement_surviving", 2},
    {"start_land_order", 1},
    {"start_land_hell", 3},
    {"start_random_lastjudgment", 1},
    {"start_random_predetermination", 2},
};
constexpr Choice Modes[] = {{"mode_ufo", Global::GameParamsUfoFinalBonus},
                            {"mode_mummy", Global::GameParamsMummyFinalBonus}};

// Ties the name of a trial to the member of Globals that keeps its medal, so that counting and
// showing use the same pairs.
struct ScoredTrial {
    std::string_view NameKey;
    std::string Globals::*Result;
};
constexpr ScoredTrial ScoredTrials[] = {
    {"score_culture_union", &Globals::trial_finish_1},    {"score_varnu_subjugation", &Globals::trial_finish_2},
    {"score_varnu_union", &Globals::trial_finish_3},      {"score_pharaoh_crisis", &Globals::trial_finish_4},
    {"score_civil_war", &Globals::trial_finish_5},        {"score_pyramid_golden_age", &Globals::trial_finish_6},
    {"score_dramatic_reforms", &Globals::trial_finish_7}, {"score_first_intermediate_period", &Globals::trial_finish_8},
};

// Counted both in the player's total and in the maximum, so a mode does not change how far the two
// are apart.
int ModeScores()
{
    int points = 0;
    for (const Choice& mode : Modes)
        points += Global::GameParamSelected(mode.Id) ? mode.Points : 0;
    return points;
}

/// One for each column of the start; a column that has none is left out.
std::vector<const StartBonus*> ChosenBonuses()
{
    // A saved id wins. Where it is empty, the first bonus that is marked as selected in that
    // column is taken instead.
    const Globals& globals = Global::GlobalsEvent();
    std::vector<const StartBonus*> chosen;
    int column = 0;
    for (const std::string& chosenId :
         {globals.start_bonus_id_1, globals.start_bonus_id_2, globals.start_bonus_id_3, globals.start_bonus_id_4}) {
        // Counted for empty ids too, since the number tells in which column to look.
        ++column;
        for (const auto& [id, bonus] : GameContext::Current().Bonuses)
            if (chosenId.empty() ? bonus->Column() == column && bonus->Selected() : id == chosenId) {
                // Points into the bonuses of the current game and owns nothing, so the result must
                // not outlive them.
                chosen.push_back(&bonus->Bonus());
                break;
            }
    }
    return chosen;
}

/// The grandest thing that the player has built.
std::string Background()
{
    // Asked from the grandest down, and the first that is true decides: a city with a temple and
    // houses gets the temple's picture.
    const MapContext& city = *GameContext::Current().City;
    if (Global::GlobalsEvent().HasColossalPyramid)
        return "final_back_5";
    if (city.FindCellWhere(&CellContext::GetWonderTask))
        return "final_back_4";
    if (!city.CellsWithTask(Consts::Builds::Temple).empty())
        return "final_back_3";
    return city.CellsWithTask(Consts::Builds::House).empty() ? "final_back_1" : "final_back_2";
}

/// There is room for one: the last that applies.
void AddExtraCard(Scores& scores)
{
    // Overwrites whatever was shown before, so the order of the calls below is the order of rank.
    // A challenge played with a mode shows the mode.
    const auto show = [&](std::string icon, std::string_view titleKey, const std::string& text) {
        scores.ExtraIcon = std::move(icon);
        scores.ExtraTooltip = "<color=blue>" + LM(titleKey) + "</color>\n" + text;
    };
    if (Global::GlobalsEvent().challenge_mode)
        show("icon_scarab_2", "start_challenge_title", LM("start_challenge_descr", ChallengeScores));
    if (Global::GlobalsEvent().training_enemy)
        show("icon_chicken_green", "start_training_title",
             LM("start_training_descr3", LM("start_training_descr2", 30, 30, 30, 3)));
    for (const Choice& mode : Modes)
        if (Global::GameParamSelected(mode.Id)) {
            // The Id of a mode must therefore also be a key of GameParams.
            const StartBonus& card = FindIn(GameContext::Current().GameParams, mode.Id)->Bonus();
            show(card.IconID, card.Name, LM(card.Description, mode.Points));
        }
}

}

bool IsDecided()
{
    // Leaving or restarting a running game sets an exit type too, but not one of these three.
    return IsOneOf(Global::GlobalsEvent().ExitType, {ByDeath, ByDefeat, ByVictory});
}

bool IsOver()
{
    // Three separate signs: nobody is alive, the turn button carries the caption set by
    // StopTheTurns, or the outcome is decided. Only the last is lifted by the endless mode.
    const GameContext& game = GameContext::Current();
    return game.Population() < 1 || game.UIState().State().TurnButtonKey == EndOfTurns
           || (IsDecided() && !Global::GlobalsEvent().EndlessModeEnabled);
}

bool HasScores()
{
    return !Global::GlobalsEvent().EndlessModeEnabled && !Global::GameParamSelected("company_no_trials")
           && !Global::GameParamSelected("company_sandbox");
}

bool MayPlayOn()
{
    // A decided game stays shut here even after the endless mode has taken its scores away.
    return !IsDecided() && !HasScores();
}

// Can fall below zero, as the ancestors' debuff is subtracted without a floor.
int StartScores()
{
    int points = ModeScores() - Global::AncestorsScoreDebuff();
    for (const Choice& hardship : Hardships)
        points += Global::BonusSelected(hardship.Id) ? hardship.Points : 0;
    return points;
}

// Sums the points of the medals; the choices of the start are not in it.
int MedalScores()
{
    int points = 0;
    for (const ScoredTrial& trial : ScoredTrials)
        points += MedalPoints(Global::GlobalsEvent().*trial.Result);
    return points;
}

int RankOf(int total)
{
    // With a total of 14 the steps at the minimum, 7, 10 and 13 are reached, which makes rank 4,
    // the crafter.
    return static_cast<int>(
        std::ranges::count_if(Ranks, [total](const Rank& rank) { return total >= rank.LeastTotal; }));
}

Scores CountScores()
{
    const GameContext& game = GameContext::Current();
    const int total = StartScores() + MedalScores();
    // Replaces only the picture and the caption; the total is counted and shown as usual. A
    // population of exactly 200 already qualifies.
    const bool hasCheated = game.Population() >= CheatersPopulation;
    // At least 1, which keeps the index rank - 1 within the table: rank 4 reads Ranks[3].
    const int rank = RankOf(total);
    Scores scores{.Bonuses = ChosenBonuses(),
                  .FrescoBackground = Background(),
                  .Fresco = std::string(hasCheated ? "final_cheater" : Ranks[rank - 1].Picture),
                  .PrologueSumBonus = StartScores(),
                  .TotalResult = total,
                  .Maximum = POINTS_GOD + ModeScores(),
                  .WhoAreYou = LM(hasCheated ? "general_scores_rank11" : "general_scores_rank" + std::to_string(rank)),
                  .OblivionIcon = "icon_forefather"};
    // Without a triggered oblivion the text stays as Scores has it by default.
    if (game.AncestorsOblivionTriggeredCounter() > 0)
        scores.OblivionText = LM("event_ancestors_oblivion_final_score_tooltip", Global::AncestorsScoreDebuff());
    AddExtraCard(scores);
    // The rows appear on the sheet in the order of the table.
    for (const ScoredTrial& trial : ScoredTrials)
        scores.Trials.push_back({LM(trial.NameKey), Global::GlobalsEvent().*trial.Result});
    return scores;
}

// The caller supplies the answers, and they are the only way out, so an empty list would leave the
// player stuck.
EventDialog Farewell(std::vector<DialogButton> answers)
{
    const std::string& god = Global::GlobalsEvent().SelectedStartBonusCult;
    return {.Header = "general_gameover_end_title",
            .Message = "general_gameover_end_descr",
            .Fresco = god == "Seth"    ? "cult_seth"
                      : god == "Ptah"  ? "cult_ptah"
                      : god == "Horus" ? "cult_horus"
                                       : "",
            .Layout = "left",
            .Buttons = std::move(answers),
            .HasCloseButton = false,
            .LockCloseButton = true};
}

EventDialog Leaving(std::vector<DialogButton> answers)
{
    // Built on the farewell to keep its layout and its locked closing; only the header and the
    // message are replaced.
    EventDialog sheet = Farewell(std::move(answers));
    // A game that the player cannot save is saved as he leaves.
    const int turn = Global::BonusSelected("start_random_freewill") ? GameController::Instance().SavedTurn
                                                                    : GameContext::Current().Turn();
    sheet.Header = "general_leaving_title";
    sheet.Message = LM("general_leaving_descr", LM("general_after_play_choice_1")) + "\n\n"
                    + (turn > 0 ? LM("general_leaving_saved", turn) : LM("general_leaving_unsaved"));
    return sheet;
}

// The caption is more than text: IsOver recognises a stopped game by this key, so both must go on
// using the same constant.
void StopTheTurns(UIProxy ui)
{
    ui.SetTurnButtonTextKey(EndOfTurns);
    ui.SetTurnButtonLocked(true);
}

}
