/*
 * Builds two curses that share one template shape, an endless task with an ability to lift it, and
 * carries out the mishaps of a cursed place. The cursed lands only add their text here. The cursed
 * place cuts yields on assignment, fixes its own chance of mishap at the same moment and tests it
 * every turn. When a mishap is due, RunBadEvent tries four kinds in random order until one reports
 * success.
 */
#include "tasks/land/hazards/curses.h"

#include "core/base/random.h"
#include "events/random/disasters/epidemic.h"
#include "events/random/disasters/fires.h"
#include "tasks/improvements/buildings/improvement_kind.h"
#include "tasks/land/hazards/disease.h"
#include "tasks/land/nature/clearing.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<CursedLandsTaskTemplate>();
template const ClassInfo& ClassOf<CursedPlaceTaskTemplate>();

namespace {

constexpr auto CurseIcon = CursedLandsTaskTemplate::IconId;

// The name serves twice, as the task's own name and as the target of the exterminating effect, so
// the ability lifts the very curse it belongs to.
TaskTemplate Curse(const char* name, std::function<std::string(const IEffectSource&)> liftingText)
{
    return TaskTemplate()
        .Name(name)
        .WithParameters({.Endless = true, .TaskIconId = CurseIcon, .TaskBackgroundId = "work_red"})
        .AssignRule({.WorkerRequired = false})
        .ActivatedAbility({.Name = "ability_clear_cursedplace_name",
                           .DynamicText = std::move(liftingText),
                           .Effect = ExterminateTaskEffect(name)});
}

// Like the other TryAdd functions, it returns false when nothing was started, which lets
// RunBadEvent go on to the next kind. A cell that is already sick or has no improvement is refused
// before any event runs.
bool TryAddEpidemic(CellContext& cell)
{
    if (cell.HasTask(DiseaseTaskTemplate::TaskName) || !cell.HasAnyImprovement())
        return false;
    const auto epidemic = GameContext::Current().RunEvent<Events::RandomEpidemic>();
    if (epidemic)
        epidemic->StartedByCursedPlace(cell);
    return epidemic != nullptr;
}

bool TryAddFire(CellContext& cell)
{
    if (!Events::RandomFire::CanBreakOut(cell))
        return false;
    // The event is run first and told of its cell afterwards. A null result counts as a failed
    // try.
    const auto fire = GameContext::Current().RunEvent<Events::RandomFire>();
    if (fire)
        fire->StartedByCursedLand(cell);
    return fire != nullptr;
}

bool TryAddDemolish(CellContext& cell)
{
    const auto top = cell.GetLastImprovement();
    // Refuses a cell without improvements, one with a wonder, and one that already holds the ruin
    // of its top improvement, so the same ruin isn't made twice.
    if (!top || cell.GetWonderTask() || cell.HasTask(Improvements::RuinName(top->Name())))
        return false;
    Events::RandomFireRuinsCreated::RunFor(cell);
    return true;
}

bool TryAddPredators(CellContext& cell)
{
    using Landscape = Consts::LandscapeType;
    // False means only that such beasts are already on the cell. Once the event has been run the
    // try counts as a success, whatever the event did.
    const auto call = [&](const char* taskName, const char* eventId) {
        if (cell.HasTask(taskName))
            return false;
        GameContext::Current().RunEvent(eventId, &cell);
        return true;
    };
    // A draw of 0.7 tries the hippo first, and if one is there already the crocodile gets its
    // turn. A draw of 0.5 or less goes straight to the crocodile. River cells never reach the land
    // beasts below.
    if (cell.LandscapeId() == Landscape::River)
        return (Random::Instance().Rules.Value() > 0.5f && call("task_hippo_name", "RandomHippo"))
               || call("task_crocodile_name", "RandomCrocodileAttack");
    const bool suitsLions =
        IsOneOf(cell.LandscapeId(), {Landscape::Highlands, Landscape::Wadi, Landscape::Floodplain, Landscape::Hills});
    // Hyenas are the fallback, both for land that doesn't suit lions and for land where lions
    // already are.
    return (suitsLions && call("task_lion_name", "RandomLionsAttacks")) || call("task_hyenas_name", "RandomHyenas");
}

}

TaskTemplate CursedLandsTaskTemplate::CreateTemplate()
{
    const auto liftingText = [](const IEffectSource& ability) {
        // Worked out when the text is read, so it follows the threat level: at level 2 it shows 4
        // + 2 = 6 turns.
        return LM("task_exterminate_cursedplace_text", RemoveCurseDuration + ability.Cell()->ThreatLevel())
               + LM("tooltip_stop_production_text");
    };
    return Curse(TaskName, liftingText).Text(LM("task_varnu_cursed_lands_text", _chanceToKillWorker));
}

TaskTemplate CursedPlaceTaskTemplate::CreateTemplate()
{
    using Cut = ChangeModifierModifiersEffect;
    const auto kind = Shared(this);
    const auto liftingText = [](const IEffectSource&) {
        return LM("task_exterminate_cursedplace_text", TaskDuration) + LM("tooltip_stop_production_text");
    };
    // The chance is fetched before the turn's own draw, and that draw is skipped for unexplored
    // cells and cells with a society. Reordering these would change the sequence of random
    // numbers.
    const auto isDue = [kind](CellContext& cell) {
        const float chance = kind->GetBadEventProbablity();
        return cell.IsExplored() && !cell.HasSociety() && Random::Instance().Rules.Value() < chance;
    };
    // Drawn at once, or reading the text would change how the game goes on.
    const ActionOnResolveEffect drawChance([kind](CellContext&) { kind->GetBadEventProbablity(); });

    // With Debuf at 40 the cut multiplies yields by (100 - 40) / 100 = 0.6. The text shows the
    // stored chance times 100, so 0.04 reads as 4.
    return Curse(TaskName, liftingText)
        .DynamicText([kind](auto&, auto&) {
            return LM("task_cursedplace_text", Debuf, MathUtility::ToShortText(kind->GetBadEventProbablity() * 100));
        })
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(),
                           .Effect = CompoundEffect({Cut(TaskName, Cut::AllResources((100 - Debuf) / 100.0f),
                                                         Cut::AllImprovements({"cells"})),
                                                     drawChance})})
        .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(),
                           .Condition = isDue,
                           .Effect = ActionOnResolveEffect(RunBadEvent)});
}

// Draws once and keeps the result, with 0 meaning not drawn yet. A draw of 0.5 gives 0.04, and
// since the range starts at 0.02 a drawn chance is not mistaken for an undrawn one.
float CursedPlaceTaskTemplate::GetBadEventProbablity()
{
    if (_badEventProbablity == 0)
        _badEventProbablity = std::lerp(0.02f, 0.06f, Random::Instance().Rules.Value());
    return _badEventProbablity;
}

void CursedPlaceTaskTemplate::RunBadEvent(CellContext& cell)
{
    // A clearing with no turns left is about to lift the curse, so no last mishap is started.
    if (const auto lifting = cell.FindTask(ClearingName); lifting && lifting->TurnsLeft() == 0)
        return;
    std::vector tries{TryAddEpidemic, TryAddFire, TryAddDemolish, TryAddPredators};
    Shuffle(tries);
    // any_of stops at the first success, so one call starts at most one mishap. If all four
    // refuse, the player is told nothing.
    if (std::ranges::any_of(tries, [&](const auto attempt) { return attempt(cell); }))
        UserInterfaceProvider::AddNotification(cell, CurseIcon, "menu_red", LM("task_cursedplace_notification"));
}
