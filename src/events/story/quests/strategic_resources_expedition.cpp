/*
 * Settles the return of an expedition and sends out the next. A run can be queued as a clone,
 * marked as the first or as a free one. `Begin` then lets `ComeHome` start an outcome or unload
 * the cargo, note the journey in the globals, and report whether workers are left, in which case
 * the task is put on the cell afresh. The globals written here hold the level-ups of the deposits
 * and the regions visited.
 */
#include "events/story/quests/strategic_resources_expedition.h"

#include "events/engine/event.h"
#include "events/engine/schedulers/random_event_manager.h"
#include "events/random/expeditions/expedition_event.h"
#include "tasks/land/exploring/expeditions.h"

template const ClassInfo& ClassOf<Events::StrategicResourcesExpedition>();

namespace Events {

namespace {

constexpr int OutcomeChance = 20; // of 99
constexpr int LevelUpLimit = 10;  // for each kind of deposit
constexpr std::size_t RegionsOfAchievement = 10;
constexpr std::string_view SinaiMines = "ES02";

constexpr std::string_view Strayed = "RandomStrayedExpedition", MissingCargo = "RandomMissingCargo",
                           IncreaseDevelop = "RandomIncreaseDevelop";
constexpr std::string_view ExpeditionOutcomes[] = {
    Strayed,           MissingCargo,      "RandomWrathOfGod", "RandomExpeditionRaid",
    "RandomTribeHelp", "RandomHelpOfGod", IncreaseDevelop};

/// A run of its own. The registered event serves as the pattern of further runs, which would inherit its flags.
StrategicResourcesExpedition& QueueOwnRun(const CellContext& cell)
{
    // The caller sets its flag on the returned run, so this relies on `Begin` not having run yet.
    const auto run = GameContext::Current().RunClonedEvent(ClassOf<StrategicResourcesExpedition>().Name, &cell);
    return static_cast<StrategicResourcesExpedition&>(*run);
}

std::string DepositIdOf(const CellContext& cell)
{
    const auto deposits = cell.ExploredStrategicResources();
    return deposits.empty() ? "" : deposits.front()->Task().StrategicResourceId;
}

bool IsFullyDeveloped(const std::string& depositId)
{
    const auto& levelUps = Global::GlobalsEvent().ResourceDevelopLevelUps;
    const auto count = levelUps.find(depositId);
    return count != levelUps.end() && count->second >= LevelUpLimit;
}

}

int StrategicResourcesExpedition::FoodCost()
{
    // Rounded down: a modifier of 0.8 gives 1.6 and so costs 1.
    return MathUtility::Floor(2 * Global::GlobalsEvent().ExpeditionCostModifier);
}

bool StrategicResourcesExpedition::CanEndBadly(const CellContext& cell)
{
    return !IsOneOf(cell.ID(), Consts::Cells::Varnu);
}

void StrategicResourcesExpedition::SendFirst(const CellContext& cell)
{
    QueueOwnRun(cell).FirstRun = true;
}

void StrategicResourcesExpedition::SendFree(const CellContext& cell)
{
    QueueOwnRun(cell).FreeMode = true;
}

bool StrategicResourcesExpedition::IsSettingOut(const CellContext& cell)
{
    return GameEventController::Instance().IsEventInQueue(ClassOf<StrategicResourcesExpedition>().Name, cell);
}

void StrategicResourcesExpedition::Begin()
{
    CellContext* cell = CurrentCell();
    // The order matters: a first run skips `ComeHome`, as nobody is on the way back yet, while a
    // free run must pass through it to bring its load and is stopped after it by `FreeMode`.
    if (cell && (FirstRun || ComeHome(*cell)) && !FreeMode) {
        cell->CancelTask(cell->ActiveTask(), false, true);
        StrategicResourcesExpeditionTemplate::PutOn(*cell);
    }
    // Cleared last, since `ComeHome` still reads `FreeMode`.
    FirstRun = FreeMode = false;
}

bool StrategicResourcesExpedition::ComeHome(CellContext& cell)
{
    Globals& globals = Global::GlobalsEvent();
    if (cell.ID() == Consts::Cells::Capital)
        globals.StrategicResourceFound = true;

    const bool isEventful = Global::Random(1, 100) <= OutcomeChance && !FreeMode;
    // Can be null even on an eventful journey, if no outcome fits the region; the cargo is then
    // unloaded as usual.
    const auto outcome = isEventful ? DrawOutcome(cell) : nullptr;
    const std::string outcomeId = outcome ? outcome->ID : "";
    if (outcome) {
        GC().RunEvent(outcomeId, &cell);
        GC().GetEvent<RandomEventManager>()->ExpeditionEventExecuted(outcomeId);
    } else {
        ExpeditionEvent::Unload(UI(), cell, GC().GetResultForExpedition(cell));
    }
    // A strayed expedition has not come home, so it leaves no record of the region and no new
    // departure.
    if (outcomeId == Strayed)
        return false;
    if (outcomeId == IncreaseDevelop)
        ++globals.ResourceDevelopLevelUps[DepositIdOf(cell)];
    if (cell.ID() == SinaiMines && !FreeMode && outcomeId != MissingCargo)
        globals.SinaiCopperExpeditionCompleted = true;
    Record(cell);
    return cell.WorkersCount() > 0; // who came home today may have died today
}

std::shared_ptr<ExpeditionEvent> StrategicResourcesExpedition::DrawOutcome(const CellContext& cell)
{
    std::shared_ptr<ExpeditionEvent> winner;
    float highest = -1;
    for (const std::string_view id : ExpeditionOutcomes) {
        // The cast is static, so each id in the list has to name a registered `ExpeditionEvent`.
        const auto outcome = std::static_pointer_cast<ExpeditionEvent>(GC().FindEvent(id));
        if (!outcome->CanBeStarted(cell) || (!CanEndBadly(cell) && !outcome->Good())
            || (id == IncreaseDevelop && IsFullyDeveloped(DepositIdOf(cell))))
            continue;
        // The highest weight wins, so dividing by 5 makes this outcome rarer: a draw of 0.9
        // becomes 0.18 and loses to a 0.3. Left as the sole candidate it still wins.
        const float weight = Random::Instance().Rules.Value() / (id == IncreaseDevelop ? 5 : 1);
        if (weight > highest) {
            winner = outcome;
            highest = weight;
        }
    }
    return winner;
}

void StrategicResourcesExpedition::Record(const CellContext& cell)
{
    std::vector<std::string>& completed = Global::GlobalsEvent().CompletedExpeditions;
    // A region counts once however often it is visited, and free loads count too.
    AddUniq(completed, cell.ID());
    if (completed.size() >= RegionsOfAchievement)
        RewardAchieve("STNDRT_EXPEDITION");
    // The old task is still on the cell, because `Begin` cancels it after `ComeHome` has returned.
    if (cell.HasTask("incense"))
        RewardAchieve("STNDRT_MIRRA");
}

void StrategicResourcesExpedition::MoveCamera()
{
    ExpeditionEvent::ShowRegion(UI(), CurrentCell());
}

}
