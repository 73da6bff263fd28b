/*
 * Builds the tasks of lions, crocodiles, hippos and hyenas, whose harm fades as they come to trust
 * people. Each starts from the shared AnimalTask. The first three check every third turn whether
 * they strike, rolling against Danger scaled by Temper, and look for targets in neighbouring
 * cells; a _firstTurn flag in the template object makes them skip one check at the start. Hyenas
 * do not roll: when their source changes they cut the food and write the loss into Danger, where
 * their text reads it.
 */
#include "tasks/land/animals/predators.h"

#include "tasks/improvements/buildings/demolition.h"
#include "tasks/improvements/buildings/improvement_costs.h"
#include "tasks/land/animals/animals.h"
#include "tasks/task_kind.h"

/// No button starts it, but saved games may hold it.
class DomesticateCrocodileTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_crocodile_domesticate_name";

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(DomesticateCrocodileTemplate, (TaskTemplateSource), (), (), ())
};

template const ClassInfo& ClassOf<LionTaskTemplate>();
template const ClassInfo& ClassOf<CrocodileTaskTemplate>();
template const ClassInfo& ClassOf<HippoTaskTemplate>();
template const ClassInfo& ClassOf<HyenasTaskTemplate>();
template const ClassInfo& ClassOf<DomesticateCrocodileTemplate>();

namespace {

using enum CharacteristicType;

constexpr int TurnsBetweenStrikes = 3;

template <class Kind>
Animal Predator(std::string_view key, CellCondition movesTo, CellCondition livesOn = Always)
{
    // Of leaves an animal harmless and at home everywhere, so both fields are set here. movesTo
    // limits where it migrates, livesOn which cells accept it.
    Animal animal = Animal::Of<Kind>(key, std::move(movesTo));
    animal.IsPredator = true;
    animal.LivesOn = std::move(livesOn);
    return animal;
}

bool HasNoOpenWater(CellContext& cell)
{
    return Habitat::IsDryLand(cell) && cell.LandTypeId() != Consts::LandType::Purewater;
}

// The lambdas below hold these animals by reference, so they must live as long as the program. For
// hyenas livesOn is narrower than movesTo: dry land of the type Purewater is refused.
const Animal Lion = Predator<LionTaskTemplate>("lion", Habitat::IsDryLand);
const Animal Crocodile = Predator<CrocodileTaskTemplate>("crocodile", Habitat::IsRiver);
const Animal Hippo = Predator<HippoTaskTemplate>("hippo", Always);
const Animal Hyenas = Predator<HyenasTaskTemplate>("hyenas", Habitat::IsDryLand, HasNoOpenWater);

/// The share of its danger that a beast lives out.
float Temper(const CellTaskContext& beast)
{
    if (beast.Has().StateIn(Relationship, Characteristic::Aggressive))
        return 1;
    return beast.Has().StateIn(Relationship, Characteristic::Distrustful) ? 0.5f : 0;
}

/// In percent.
float ChanceToStrike(const CellTaskContext& beast)
{
    // With a Danger of 40 an aggressive beast has a chance of 40, a distrustful one 20 and a
    // friendly one 0. Worship can also lower Danger itself, and the two reductions multiply.
    return beast.GetCharacteristic(Danger) * Temper(beast);
}

/// The task of a beast that strikes now and then; its text tells the chance.
TaskTemplate Striking(const Animal& animal, const char* chanceKey)
{
    return AnimalsTaskTemplateHelper::AnimalTask(animal).DynamicText(
        [&animal, chanceKey](CellTaskContext& task, auto&) {
            const float chance = ChanceToStrike(task);
            return AnimalsTaskTemplateHelper::AnimalText(animal, task, chance > 0 ? LM(chanceKey, chance) : "");
        });
}

std::vector<CellContext*> CellsInReach(CellContext& cell)
{
    return GameContext::Current().GetNeighbours(cell);
}

bool IsWorked(const CellContext* cell)
{
    return cell->WorkersCount() > 0;
}

bool IsWorkedAndKnown(const CellContext* cell)
{
    return IsWorked(cell) && cell->IsExplored();
}

/// Those who share their cell with such a beast know to keep away from the one next door.
TriggeredAbilityParameters KillWorker(const Animal& animal, bool (*isPrey)(const CellContext*), CellCondition prowls)
{
    // prowls must be asked first: it uses up the beast's first turn, even when the beast is too
    // calm to strike.
    const auto strikes = [&animal, prowls = std::move(prowls)](CellContext& cell) {
        const auto beast = cell.FindTask(animal.TaskName());
        return prowls(cell) && beast && Temper(*beast) > 0 && ChanceToStrike(*beast) > Global::Random(0, 101);
    };
    const auto isVictim = [&animal, isPrey](CellContext& cell) {
        return isPrey(&cell) && !cell.HasTask(animal.TaskName());
    };
    const auto kill = [&animal] {
        return DestroyWorkerEffect(1, true, {LM(animal.Named("task_", "_attacked_text")), animal.IconId, "menu_red"});
    };

    return {.TimingRule = DefaultExpiredEveryTurn(TurnsBetweenStrikes),
            .Condition = strikes,
            .TargetSelector = {.From = CellsInReach, .ForEffect = {isVictim}},
            .Effect = kill};
}

bool HasCropsToTrample(CellContext& cell)
{
    // Spares cells that are ruined, being improved or home to a society; of the rest, a garden,
    // grain or flax is enough.
    return !cell.HasTaskEndsWith("_ruined") && !cell.ImprovementInProgress() && !cell.HasSociety()
           && (cell.HasTask("garden") || cell.HasTask("field_grain") || cell.HasTask("field_flax"));
}

void StealFood(CellContext& cell)
{
    const auto pack = cell.FindTask(HyenasTaskTemplate::TaskName);
    if (!pack)
        return;
    // An aggressive pack takes 50 percent and leaves food times 0.5, a distrustful one 25 and
    // 0.75, a friendly one 0 and 1. Danger is overwritten, so a value that worship set there lasts
    // only until this runs again, which OnTrustGrown brings about by firing OnSourceChanged.
    const float percent = HyenasTaskTemplate::FullDanger * Temper(*pack);
    pack->SetCharacteristic(Danger, percent);
    // The maat that tame ones bring shares these source types, and is the land's alone.
    const bool isTame = pack->Has().StateIn(Domesticated, Characteristic::DomesticatedTrue);
    pack->AddModifierModifiers({{"food", {.MultiplyModifier = 1 - percent / 100}}},
                               isTame ? std::vector<std::string>{"cells"}
                                      : ChangeModifierModifiersEffect::AllImprovements({"cells"}));
}

}

TaskTemplate LionTaskTemplate::CreateTemplate()
{
    // IsExplored is asked first, so the lion keeps its harmless first check until its cell is
    // explored. The exchange then yields true once, which blocks that strike, and false from then
    // on.
    const auto prowls = [kind = Shared(this)](CellContext& cell) {
        return cell.IsExplored() && !std::exchange(kind->_firstTurn, false)
               && std::ranges::any_of(CellsInReach(cell), IsWorkedAndKnown);
    };

    return Striking(Lion, "tooltip_lions_loose_worker_chance_text")
        .Characteristics({Relationship, Danger, Domesticated, CityBinded})
        .TriggeredAbility(KillWorker(Lion, IsWorkedAndKnown, prowls));
}

TaskTemplate CrocodileTaskTemplate::CreateTemplate()
{
    // Here the flag is cleared before IsExplored is asked, so a crocodile on an unexplored cell
    // uses up its harmless check too. Later it lurks when someone works on its own cell or next to
    // it.
    const auto lurks = [kind = Shared(this)](CellContext& cell) {
        return !std::exchange(kind->_firstTurn, false) && cell.IsExplored()
               && (IsWorked(&cell) || std::ranges::any_of(CellsInReach(cell), IsWorked));
    };

    return Striking(Crocodile, "tooltip_crocodiles_loose_worker_chance_text")
        .Characteristics({Relationship, CityBinded, Domesticated, Danger})
        .TriggeredAbility(KillWorker(Crocodile, IsWorked, lurks));
}

TaskTemplate HippoTaskTemplate::CreateTemplate()
{
    const auto raids = [kind = Shared(this)](CellContext& cell) {
        const auto hippo = cell.FindTask(TaskName);
        if (std::exchange(kind->_firstTurn, false) || !cell.IsExplored() || !hippo)
            return false;
        // The test of Temper is needed because of the <=: a roll of 0 would otherwise let a
        // friendly hippo strike with a chance of 0.
        return Global::Random(0, 101) <= ChanceToStrike(*hippo) && Temper(*hippo) > 0;
    };

    return Striking(Hippo, "tooltip_demolisheffect_chance_text")
        .Characteristics({Relationship, Danger, Domesticated, CityBinded})
        .TriggeredAbility(
            {.TimingRule = DefaultExpiredEveryTurn(TurnsBetweenStrikes),
             .Condition = raids,
             .TargetSelector = {.From = CellsInReach, .ForEffect = {HasCropsToTrample}},
             .Effect = [] { return DemolishEffect(LM("task_hippo_attacked_text"), IconId, "menu_red"); }});
}

TaskTemplate HyenasTaskTemplate::CreateTemplate()
{
    const auto text = [](CellTaskContext& task, auto&) {
        // The number that StealFood wrote last; at 0 the line about the loss is left out.
        const float percent = task.GetCharacteristic(Danger);
        const std::string loss = LM("tooltip_losts_per_turn_text", percent, Consts::Resource::ResourceToIcon("food"));
        return AnimalsTaskTemplateHelper::AnimalText(Hyenas, task, percent > 0 ? loss : "");
    };

    return AnimalsTaskTemplateHelper::AnimalTask(Hyenas)
        .DynamicText(text)
        .Characteristics({Relationship, CityBinded, Domesticated, Danger})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnSourceChanged(), .Effect = ActionOnResolveEffect(StealFood)})
        .RemovedRule(
            {.Effect = ChangeAllImprovementsCostEffect(ChangeAllImprovementsCostEffect::Factors{{"food", 1}})});
}

TaskTemplate DomesticateCrocodileTemplate::CreateTemplate()
{
    // Done in one go: when it is assigned with a worker on the cell, it adds the culture, changes
    // Domesticated on the crocodile and removes itself. Without a worker the condition holds all
    // three back.
    return TaskTemplate()
        .Name(TaskName)
        .WithParameters({.CancelableWhenEmpty = true,
                         .TaskEffect = true,
                         .TaskIconId = "icon_ankh",
                         .TaskBackgroundId = "work_brown",
                         .WorkerAnimationId = "work_man_worshiping"})
        .AssignRule({.WorkerRequired = false})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(),
                           .Condition = [](CellContext& cell) { return IsWorked(&cell); },
                           .Effect = CompoundEffect(
                               {AddResourceEffect("culture", 20, true),
                                ChangeCharacteristicEffect(Domesticated, CrocodileTaskTemplate::TaskName, 100, false),
                                RemoveTaskEffect(TaskName)})});
}
