/*
 * Runs the sickness of a cell and its two remedies. Each turn the disease makes separate draws to
 * spread to a cell in reach and to kill a worker, using the characteristics of its own task. The
 * player can answer with a cure, which becomes a task lasting as long as the sickness has left, or
 * with a quarantine, which is settled at once. Numbers such as the healing chance and the lives a
 * quarantine costs come from the epidemic event, which must exist whenever these rules or texts
 * ask for it.
 */
#include "tasks/land/hazards/disease.h"

#include "core/base/log.h"
#include "core/base/random.h"
#include "events/random/disasters/epidemic.h"
#include "societies/society_context.h"
#include "tasks/land/hazards/hazard.h"

template const ClassInfo& ClassOf<DiseaseTaskTemplate>();
template const ClassInfo& ClassOf<CureDiseaseTaskTemplate>();
template const ClassInfo& ClassOf<QuarantineDiseaseTaskTemplate>();

template <class Remedy>
void RemedyEffect<Remedy>::ResolveEffect()
{
    // The source is the disease task whose ability was fired. The remedy's template sets no
    // complexity, so its length comes from here: a sickness of 5 with progress 2 gives a remedy of
    // 3.
    const auto disease = Source()->Task();
    TaskTemplate::CreateTaskFrom<Remedy>(
        Cell(), [&](CellTask& task) { task.Complexity = disease->Complexity - disease->Progress; });
    GameContext::Current().NotifySubscribers();
}

// The body of ResolveEffect is visible only in this source file, so each remedy used elsewhere
// needs its own instantiation here, or linking fails.
template class RemedyEffect<CureDiseaseTaskTemplate>;
template class RemedyEffect<QuarantineDiseaseTaskTemplate>;

namespace {

constexpr auto Disease = DiseaseTaskTemplate::TaskName;

// Dereferences the result directly, so call it only while the epidemic event is registered.
Events::RandomEpidemic& Epidemic()
{
    return *GameContext::Current().GetEvent<Events::RandomEpidemic>();
}

bool IsStaffed(const CellContext& cell)
{
    return cell.WorkersCount() > 0;
}

/// One draw against a characteristic of the cell's sickness.
bool Strikes(const CellContext& cell, CharacteristicType strength)
{
    // Without the disease the answer is false and no random number is used. The comparison is
    // strict, so a strength of 30 strikes on a draw of 29 but not on 30, and a strength of 0
    // doesn't strike.
    const auto disease = cell.FindTask(Disease);
    return disease && disease->GetCharacteristic(strength) > Global::Random(0, 101);
}

// The draw comes last, so a cell under cure or without workers uses none. This first test is what
// shields the worker while a cure is running.
bool Kills(const CellContext& cell)
{
    return !cell.HasTask(CureDiseaseTaskTemplate::TaskName) && IsStaffed(cell)
           && Strikes(cell, CharacteristicType::Lethality);
}

/// The nearest first.
std::vector<CellContext*> CellsInReach(const CellContext& source)
{
    const GameContext& game = GameContext::Current();
    std::vector<CellContext*> cells;
    // Cells are looked up on the source's own map, and those not found there or unable to catch
    // the sickness are dropped. The order of GetConnectedCells is kept. The pointers are borrowed
    // from the map.
    for (const auto& connected : game.GetConnectedCells(source.ID(), 2))
        if (CellContext* cell = game.GetMapForCell(source.ID())->FindCell(connected.Id);
            cell && DiseaseTaskTemplate::CanCatch(*cell))
            cells.push_back(cell);
    return cells;
}

// The target is chosen by the ability's selector. With none, the effect only logs a warning and
// the sickness stays where it is.
class SpreadDiseaseEffect : public Effect {
    void ResolveEffect() override
    {
        if (const CellContext* target = Target())
            Epidemic().Spread(Source()->Task(), *target);
        else
            LogWarning("SpreadDiseaseEffect: Target is null");
    }
};

// Shared by quarantine and cure, so both end the disease with the same notification.
RemoveTaskEffect Heal()
{
    return RemoveTaskEffect(Disease, {LM("cure_disease_effect"), "icon_epidemic", "menu_green"});
}

// The worker and the population are lost whether or not the sickness ends. The draw comes
// afterwards: 0.5 is below 0.8 and heals, 0.85 leaves the disease in place. The ability's staffing
// condition makes sure there is a worker to lose.
void Quarantine(CellContext& cell)
{
    GameContext& game = GameContext::Current();
    cell.InvokeKilled();
    cell.RemoveWorker();
    game.SetPopulation(game.Population() - Epidemic().QuarantineWorkersLost);
    if (Random::Instance().Rules.Value() < DiseaseTaskTemplate::QuarantineChance)
        Events::CellSource::Resolve(cell, Heal());
}

std::string DiseaseText(const CellTaskContext& task, const CellContext& cell)
{
    return LM("task_disease_text",
              cell.CityCell() ? "" : LM("task_disease_varnu_text", Events::RandomEpidemic::PopulationDebuff),
              MathUtility::ToShortText(task.GetCharacteristic(CharacteristicType::Lethality)),
              MathUtility::ToShortText(task.GetCharacteristic(CharacteristicType::Infectiousness)), task.TurnsLeft());
}

// Serves both the offer on the disease and the running cure. The turns are complexity minus
// progress of whichever task is passed, and because the cure starts with the disease's remainder,
// the offer shows the length the cure will really have.
std::string CureText(const char* key, const CellTask& task)
{
    const int chance = Epidemic().HealChance;
    return LM(key, Global::GetColorByValue(chance, true), chance, task.Complexity - task.Progress);
}

}

bool DiseaseTaskTemplate::CanCatch(const CellContext& cell)
{
    using Landscape = Consts::LandscapeType;
    using Land = Consts::LandType;
    // A cell with a society qualifies only if that society is controlled. Water is excluded by
    // landscape and by land type, as either can mark it.
    return IsStaffed(cell) && cell.IsExplored()
           && (!cell.HasSociety() || cell.SocietyContext()->ControlType() == SocietyControlType::Controlled)
           && !IsOneOf(cell.LandscapeId(), {Landscape::River, Landscape::Sea})
           && !IsOneOf(cell.LandTypeId(), {Land::Purewater, Land::VarnuSea});
}

int DiseaseTaskTemplate::GetPopulationDebuff(const CellContext& cell)
{
    // The people come from the society if there is one, otherwise from the region. Of 14 people,
    // 0.3 makes 4.2, which rounds to 4.
    const int people = cell.HasSociety() ? cell.SocietyContext()->Population() : Global::GetRegionPopulation(cell.ID());
    return MathUtility::RoundHalfToEven(0.3f * people);
}

TaskTemplate DiseaseTaskTemplate::CreateTemplate()
{
    // Looser than CanCatch, as it asks for neither workers nor control over a society. Spreading
    // goes through CanCatch, but a disease assigned directly has to pass only this.
    const auto isKnownLand = [](CellTask&, CellContext& cell) {
        return cell.IsExplored() && cell.LandscapeId() != Consts::LandscapeType::River
               && cell.LandTypeId() != Consts::LandType::Purewater;
    };
    const auto quarantineText = [](const IEffectSource&) {
        return LM("ability_quarantine_disease_text", QuarantineChance * 100, Epidemic().QuarantineWorkersLost);
    };
    // The selector skips cells that already have the disease, so it isn't stacked. Both player
    // abilities need a staffed cell, but only the quarantine is marked as beginning no work, since
    // its whole effect happens on resolving.
    return TaskTemplate()
        .Name(TaskName)
        .Complexity(Duration)
        .Characteristics({CharacteristicType::Infectiousness, CharacteristicType::Lethality})
        .DynamicText(DiseaseText)
        .AssignRule({.WorkerRequired = false, .Condition = isKnownLand})
        .WithParameters({.TaskIconId = "icon_epidemic", .TaskBackgroundId = "work_red", .FrescId = "epidemic"})
        .TriggeredAbility(
            {.TimingRule = DefaultExpiredEveryTurn(),
             .Condition = [](CellContext& cell) { return Strikes(cell, CharacteristicType::Infectiousness); },
             .TargetSelector = {.From = CellsInReach, .ForEffect = {TargetSelector::NoTask(TaskName)}},
             .Effect = SpreadDiseaseEffect()})
        .TriggeredAbility(
            {.TimingRule = DefaultExpiredEveryTurn(),
             .Condition = Kills,
             .Effect = DestroyWorkerEffect(1, true, {LM("kill_disease_effect"), "icon_varnuian_man", "menu_red"})})
        .ActivatedAbility(
            {.Name = "ability_cure_epidemic",
             .DynamicText = [](auto& ability) { return CureText("ability_cure_disease_text", *ability.Task()); },
             .Condition = IsStaffed,
             .Effect = CureDiseaseEffect()})
        .ActivatedAbility({.Name = "ability_warrior_stand",
                           .DynamicText = quarantineText,
                           .Condition = IsStaffed,
                           .Effect = ActionOnResolveEffect(Quarantine),
                           .BeginsWork = false});
}

TaskTemplate CureDiseaseTaskTemplate::CreateTemplate()
{
    // HealChance is in percent, and the draw must be strictly below it. The check for the disease
    // comes first, so no number is drawn once it is gone.
    const auto heals = [](CellContext& cell) {
        return cell.HasTask(Disease) && Global::Random(0, 101) < Epidemic().HealChance;
    };
    // StopWork on assignment and ResumeWork on removal carry the same city condition, and they
    // must stay matched or a cell would be locked for good or unlocked without cause. If the
    // disease ends in some other way, the source-changed ability removes the cure too.
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([](CellTaskContext& task, auto&) { return CureText("task_cure_disease_text", task.Task()); })
        .AssignRule({.WorkerRequired = false})
        .RemovedRule({.Condition = &CellContext::CityCell, .Effect = Hazards::ResumeWork()})
        .WithParameters({.CancelableWhenEmpty = true,
                         .TaskEffect = true,
                         .TaskIconId = "icon_cure",
                         .TaskBackgroundId = "work_gold",
                         .WorkerAnimationId = "work_man_worshiping"})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnSourceChanged(),
                           .Condition = TargetSelector::NoTask(Disease),
                           .Effect = RemoveTaskEffect(TaskName)})
        .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(),
                           .Condition = heals,
                           .Effect = CompoundEffect({Heal(), RemoveTaskEffect(TaskName)})})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(),
                           .Condition = &CellContext::CityCell,
                           .Effect = Hazards::StopWork()});
}

TaskTemplate QuarantineDiseaseTaskTemplate::CreateTemplate()
{
    // Here work stops and resumes without a city condition, unlike in the cure. The text shows the
    // complement of DecreaseSpreadChance, 100 - 80 = 20. The task looks for the disease once a
    // turn and leaves when it is gone.
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([](CellTaskContext& task, auto&) {
            return LM("task_quarantine_disease_text", "green", 100 - DecreaseSpreadChance, task.TurnsLeft());
        })
        .AssignRule({.WorkerRequired = false})
        .RemovedRule({.Effect = Hazards::ResumeWork()})
        .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(),
                           .Condition = TargetSelector::NoTask(Disease),
                           .Effect = RemoveTaskEffect(TaskName)})
        .WithParameters({.CancelableWhenEmpty = true,
                         .TaskEffect = true,
                         .TaskIconId = "icon_warrior_stand_2",
                         .TaskBackgroundId = "work_gold",
                         .WorkerAnimationId = "work_man_attack"})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(), .Effect = Hazards::StopWork()});
}
