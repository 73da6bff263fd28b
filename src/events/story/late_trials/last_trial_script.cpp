/*
 * Plays the fixed course of the trial's disasters. PlayScript() looks up the current turn and runs
 * what belongs to it: a blow that adds chaos through Strike(), the loss of a land as an event of
 * its own, or a raid. A blow takes its price first, then strikes, then shows the dialog with the
 * same numbers. StartRaid() picks an attacker and a target from the societies as they stand at
 * that moment, and may find none.
 */
#include "combat/wars/story_raids.h"
#include "core/base/log.h"
#include "events/story/late_trials/last_trial.h"
#include "societies/society_controller.h"

namespace Events {

namespace {

// The timetable below strikes six times, which makes 60 chaos in all from blows.
constexpr int ChaosOfBlow = 10;
constexpr int OldPharaohCost = 10, SuccessorsCost = 10; // maat
constexpr int TaxProblemsCost = 20;                     // food and production
constexpr int AgonyCost = 3;                            // people
constexpr int CriminalsChances = 30;

}

void FirstIntermediatePeriod::PlayScript()
{
    using Race = Consts::SocietyTemplate;
    // NubiaLost and LibyaLost refuse to start when none of their peoples is ruled, so they are
    // asked first; the other events are run outright.
    const auto runIfDue = [this](std::string_view eventId) {
        if (GameEventController::CanStart(eventId))
            GC().RunEvent(eventId);
    };
    // These are turns of the whole game, not of the trial. A turn without a case brings nothing.
    switch (GC().Turn()) {
    case 290:
        ShowOldPharaoh();
        UI().ExecuteInQueue([this] { GC().RunEvent("LostFavor"); });
        break;
    case 291:
        ShowTaxProblems();
        runIfDue("NubiaLost");
        GC().RunEvent("LastTrialWarning");
        break;
    case 292:
        StartRaid(Race::Nubians);
        ShowDistantSuccessors();
        break;
    case 293:
        runIfDue("LibyaLost");
        break;
    case 294:
        GC().RunEvent("UpperVarnuLost");
        ShowCriminals();
        // The land is lost at once, but the raid waits in the UI queue, so StartRaid() chooses
        // among the societies left when its turn comes. Turn 296 does the same.
        UI().ExecuteInQueue([this] { StartRaid(Race::Libyans); });
        break;
    case 295:
        ShowPeopleAgony();
        break;
    case 296:
        GC().RunEvent("MiddleVarnuLost");
        UI().ExecuteInQueue([this] { StartRaid(Race::Asians); });
        break;
    case 297:
        ShowNomWars();
        UI().ExecuteInQueue([this] { GC().RunEvent("LowerVarnuLost"); });
        break;
    }
}

// The sum is not clamped: 95 becomes 105. That alone does not end the trial, since IsEnded() also
// wants _lastTurnEnded.
void FirstIntermediatePeriod::Strike()
{
    _chaosPower += ChaosOfBlow;
    PlaySoundInQueue(EventSoundType::Negative, true);
}

void FirstIntermediatePeriod::ShowOldPharaoh()
{
    Resource("authority").Add(-OldPharaohCost);
    Strike();
    UI().ShowDialog({.Header = "event_old_pharaoh_title",
                     .Message = LM("event_old_pharaoh_text", OldPharaohCost, ChaosOfBlow),
                     .Fresco = "unhappy-4"});
}

void FirstIntermediatePeriod::ShowTaxProblems()
{
    Resource("food").Add(-TaxProblemsCost);
    Resource("production").Add(-TaxProblemsCost);
    Strike();
    UI().ShowDialog({.Header = "event_tax_problems_title",
                     .Message = LM("event_tax_problems_text", TaxProblemsCost, ChaosOfBlow),
                     .Fresco = "tax_problems"});
}

void FirstIntermediatePeriod::ShowDistantSuccessors()
{
    Resource("authority").Add(-SuccessorsCost);
    Strike();
    // The page is a method of its own so that the way back from the info page can show it again
    // without a second loss and a second blow.
    ShowDistantSuccessorsDialog();
}

void FirstIntermediatePeriod::ShowDistantSuccessorsDialog()
{
    UI().ShowDialog({.Header = "event_distant_successors_title",
                     .Message = LM("event_distant_successors_text", SuccessorsCost, ChaosOfBlow),
                     .Fresco = "dynasty_seventh_eight",
                     .Buttons = {MeaningButton("ShowDistantSuccessorsInfo")}});
}

// This page and the dialog lead to each other by method name, so both must stay described in the
// class.
void FirstIntermediatePeriod::ShowDistantSuccessorsInfo()
{
    UI().ShowDialog({.Header = "event_distant_successors_title",
                     .Message = "event_distant_successors_info_text",
                     .Fresco = "dynasty_seventh_eight",
                     .Buttons = {BackButton("ShowDistantSuccessorsDialog")}});
}

void FirstIntermediatePeriod::ShowCriminals()
{
    // Nothing is stolen here; the blow only raises the chance kept in the field.
    _criminalsEventChance += CriminalsChances;
    Strike();
    UI().ShowDialog({.Header = "event_criminals_title",
                     .Message = LM("event_criminals_text", CriminalsChances, ChaosOfBlow),
                     .Fresco = "criminal_bandits"});
}

void FirstIntermediatePeriod::ShowPeopleAgony()
{
    // One constant feeds the effect, the loss and the text, so the three agree.
    GC().PlayKillWorkerEffectAtRandomCells(AgonyCost);
    GC().SetPopulation(GC().Population() - AgonyCost);
    Strike();
    UI().ShowDialog({.Header = "event_agony_title",
                     .Message = LM("event_agony_text", AgonyCost, ChaosOfBlow),
                     .Fresco = "unhappy-4"});
}

void FirstIntermediatePeriod::ShowNomWars()
{
    Strike();
    UI().ShowDialog(
        {.Header = "event_war_title", .Message = LM("event_war_text", ChaosOfBlow), .Fresco = "dynasty_seventh_eight"});
}

// A realm may well have left no such people, or nothing within their reach: that is no error of the game.
void FirstIntermediatePeriod::StartRaid(std::string_view raceId)
{
    // Candidates are independent, colonized societies of the wanted race.
    const auto free = SocietyController::FindSocieties([&](const SocietyContext& society) {
        return society.IsIndependent() && !society.NonColonized() && society.RaceId() == raceId;
    });
    if (free.empty())
        return LogWarning("Failed to find society of race " + std::string(raceId));
    auto hostile = free;
    std::erase_if(hostile, [](const SocietyContext* society) { return !society->PlayerRelationship().IsHostile(); });
    // Societies already hostile go first. If there are none, one free society at random is set to
    // 0 and becomes the only candidate; it keeps that level even if no target is found below.
    if (hostile.empty()) {
        hostile = {RandomElement(free)};
        hostile[0]->PlayerRelationship().SetLevel(0);
    }

    const SocietyContext& attacker = *RandomElement(hostile);
    const CellContext* target = attacker.FindCellForAttack(true);
    if (!target)
        return LogWarning("No cells to attack");
    // The attacker is written after the call returns, so code running inside RunClonedEvent()
    // cannot read it from the raid yet.
    if (const auto raid = std::dynamic_pointer_cast<RuinousRaid>(GC().RunClonedEvent("RuinousRaid", target)))
        raid->AttackingSocietyId = attacker.SocietyId();
    else
        LogError("Failed to create RuinousRaid event");
}

}
