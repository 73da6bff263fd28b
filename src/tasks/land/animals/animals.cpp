/*
 * Builds the task that stands for an animal on a cell, with the buttons to hunt, worship, tame and
 * feed it, and the effects behind them. What happens to an animal is kept on its task as three
 * characteristics, Relationship, Domesticated and CityBinded, together with the Endless flag;
 * conditions and texts read these, while feeding and taming write them. Worship is offered while
 * an animal is wild, taming needs full trust, and a wild animal whose cell becomes unfit moves to
 * a neighbour or leaves for good. The lambdas hold the Animal by reference, so it must outlive the
 * templates made from it.
 */
#include "tasks/land/animals/animals.h"

#include "core/base/log.h"
#include "core/settings/kept_text.h"
#include "events/engine/globals.h"
#include "events/engine/interface/user_interface_provider.h"
#include "tasks/land/animals/herds.h"
#include "tasks/land/animals/hunting.h"
#include "tasks/land/animals/predators.h"
#include "tasks/land/animals/worship.h"
#include "tasks/land/hazards/fire.h"
#include "tasks/task_kind.h"
#include "world/task_names.h"
#include "publisher/steam_wrapper.h"

#include <boost/algorithm/string/trim.hpp>

/// No button starts it, but saved games may hold it.
class FeedCrocodileTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "feed_crocodile_domesticate_name";

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(FeedCrocodileTemplate, (TaskTemplateSource), (), (), ())
};

template const ClassInfo& ClassOf<FeedCrocodileTemplate>();

namespace {

using Helper = AnimalsTaskTemplateHelper;
using enum CharacteristicType;

constexpr float Full = 100; // of a characteristic

// The food value at the last refresh of the animal cells, kept for the session. OnFoodChanged
// compares new values with it.
struct SeenFood : SessionPart<SeenFood> {
    float _prevFoodValue = 0;
};

ResourceContext& Food()
{
    return GameContext::Current().ResourcesContext["food"];
}

bool HasFood(float cost)
{
    return GameContext::Current().ResourcesContext.CanPay("food", cost);
}

bool CanFeed(const CellContext& cell, float cost)
{
    return cell.WorkersCount() > 0 && HasFood(cost);
}

// False when the cell has no such task, so a caller that negates the result must reckon with a
// missing animal as well as one in another state.
bool IsIn(const CellContext& cell, std::string_view taskName, CharacteristicType type, std::string_view state)
{
    const auto task = cell.FindTask(taskName);
    return task && task->Has().StateIn(type, state);
}

bool IsWild(const CellContext& cell, const Animal& animal)
{
    return IsIn(cell, animal.TaskName(), Domesticated, Characteristic::DomesticatedFalse);
}

// A predator does harm until its relationship reaches the friendly state. One that is merely fed
// and bound to the city still counts as harmful.
bool DoesHarm(const CellContext& cell, const Animal& animal)
{
    return animal.IsPredator && !IsIn(cell, animal.TaskName(), Relationship, Characteristic::Friendly);
}

bool TrustsFully(const CellContext& cell, const Animal& animal)
{
    const auto task = cell.FindTask(animal.TaskName());
    // Trust is a float, so the test stops just short of 100 instead of asking for equality.
    return task && task->GetCharacteristic(Relationship) > 99.99f;
}

// Both are set together because the feed button reads both: Endless hides it and CityBinded
// disables it. Endless also drops the count of turns left from the animal's text.
void BindToCity(CellTaskContext& animal)
{
    animal.SetCharacteristic(CityBinded, Full);
    animal.Set(&CellTask::Endless, true);
}

std::string Name(const Animal& animal)
{
    return LM(animal.TaskName());
}

// Empty when there is enough food, so it can be appended to a tooltip unconditionally.
std::string FoodWarning(float cost)
{
    return HasFood(cost) ? "" : LM("ability_notenoughtfood_tooltip_text", cost);
}

std::string TutorialWarning()
{
    return Helper::LockedByTutorial() ? LM("tooltip_action_disabled_text") : "";
}

/// The reward of a predator depends on the game, so this is asked for at each use.
Hunt HuntOf(const Animal& animal)
{
    // Harmless animals bring no production, so their hunt pays in food alone.
    const float production = animal.IsPredator ? Helper::GetPredatorsKilledProductBonus() : 0;
    // The completion text names the larger of the two rewards: a predator with a FoodBonus of 0
    // and a production bonus of 8 is reported as 8.
    return {.AttackChance = animal.IsPredator ? Helper::AttackBadAnimalChance : Helper::AttackGoodAnimalChance,
            .FoodBonus = animal.FoodBonus,
            .ProductBonus = production,
            .ParentTaskName = animal.TaskName(),
            .TooltipTextKey = animal.Named("task_attack_", "_text"),
            .AttackCompletedText = KeptText::Of(animal.Named("task_attack_", "_completed_text"),
                                                MathUtility::ToPlainText(std::max(animal.FoodBonus, production))),
            .IconId = animal.IconId,
            .WorkerAnimationId =
                animal.TaskName() == FishTaskTemplate::TaskName ? "work_man_fishing" : "work_man_hunting"};
}

std::string RewardText(const Hunt& hunt)
{
    // Food takes precedence: a hunt that carries both rewards names only the food here, and one
    // with neither gives an empty text.
    if (hunt.FoodBonus > 0)
        return Global::GetIncomeOneTimeIfSuccessString(hunt.FoodBonus, {"food"});
    return hunt.ProductBonus > 0 ? Global::GetIncomeOneTimeIfSuccessString(hunt.ProductBonus, {"production"}) : "";
}

RemoveTaskEffect Departure(const Animal& animal)
{
    return RemoveTaskEffect(animal.TaskName(),
                            {LM("effect_animals_migration_failed_text", Name(animal)), animal.IconId, "menu_red"});
}

/// The animal leaves a cell that is taken or burns, for a neighbour that is neither.
TriggeredAbilityParameters Migration(const Animal& animal, bool (CellContext::*isTaken)() const, bool toExploredOnly)
{
    // The same test decides whether the animal must go and whether a neighbour will do, so it
    // cannot move to a cell it would have to leave at once for the same cause.
    const auto isUnfit = [isTaken](CellContext& cell) {
        return (cell.*isTaken)() || cell.HasTask(FireTaskTemplate::TaskName);
    };
    // Tame animals stay where they are, even when the cell is built on or burns.
    const auto mustLeave = [=, &animal](CellContext& cell) { return isUnfit(cell) && IsWild(cell, animal); };
    const auto neighbours = [](CellContext& cell) { return GameContext::Current().GetNeighbours(cell); };
    // Besides being fit, a refuge must suit the species and accept a new task of its kind. With
    // toExploredOnly set, unexplored neighbours are ruled out as well.
    const auto isRefuge = [=, &animal](CellContext& cell) {
        return !isUnfit(cell) && (cell.IsExplored() || !toExploredOnly) && animal.MovesTo(cell)
               && TaskTemplate::CanCreateTaskFrom(animal.NewKind(), cell);
    };

    // When no neighbour passes, the effect runs without a target and the animal departs
    // altogether.
    return {.TimingRule = DefaultExpiredEveryTurn(),
            .Condition = mustLeave,
            .TargetSelector = {.From = neighbours, .ForEffect = {isRefuge}},
            .Effect = AnimalFindAnotherCellEffect(animal)};
}

}

bool Habitat::IsRiver(CellContext& cell)
{
    return cell.LandscapeId() == Consts::LandscapeType::River;
}

// Everything that is not river counts, the shore included.
bool Habitat::IsDryLand(CellContext& cell)
{
    return !IsRiver(cell);
}

bool Habitat::IsShore(CellContext& cell)
{
    return cell.LandscapeId() == Consts::LandscapeType::Shore;
}

// Building on the cell may cancel a harmless animal but not a predator; taming later takes this
// away from the harmless ones too. Departure is wrapped in a lambda, so its text is made when the
// effect is asked for and not when the template is built.
TaskTemplate Helper::AnimalTask(const Animal& animal)
{
    return TaskTemplate()
        .Name(animal.TaskName())
        .Complexity(20)
        .WithParameters({.CancelableByImprovement = !animal.IsPredator,
                         .TaskIconId = animal.IconId,
                         .TaskBackgroundId = animal.IsPredator ? "work_red" : "work_green"})
        .AssignRule({.WorkerRequired = false,
                     .Condition = [&animal](CellTask&, CellContext& cell) { return animal.LivesOn(cell); }})
        .TriggeredAbility({.Effect = [&animal] { return Departure(animal); }})
        .TriggeredAbility(animal.IsPredator ? PredatorMigrateAbility(animal) : MigrateAbility(animal))
        .ActivatedAbility(AttackAbility(animal))
        .ActivatedAbility(WorshipAbility(animal))
        .ActivatedAbility(DomesticateAbility(animal))
        .ActivatedAbility(FeedAbility(animal));
}

// The income and the tame remark appear only for a tame animal, and the turns left only for one
// that is not Endless. The caller supplies the effect text, which goes in ahead of the income.
std::string Helper::AnimalText(const Animal& animal, const CellTaskContext& task, const std::string& effect)
{
    const bool isTame = task.Has().StateIn(Domesticated, Characteristic::DomesticatedTrue);
    const std::string income =
        isTame ? Global::GetIncomePerTurnString(animal.DomesticatedBonus, {DomesticationBonusResourceType}) : "";
    const float trust = task.GetCharacteristic(Relationship);
    return LM(animal.Named("task_", "_text"), effect, income + "\n", Global::GetColorByValue(trust, true), trust,
              boost::trim_copy(task.Has().GetStateName(Relationship)),
              isTame ? LM("animals_domesticated_tooltip_text") : "",
              task.Task().Endless ? "" : Global::GetTurnsLeftString(task));
}

ActivatedAbilityParameters Helper::AttackAbility(const Animal& animal)
{
    // The hunt is made anew for the text and again for the effect, so both follow the predator
    // reward as it stands at that moment. The chance shown is the one NextChance derives from the
    // base chance, not the base itself.
    const auto text = [&animal](auto&) {
        const Hunt hunt = HuntOf(animal);
        const int chance = AnimalAttackTaskTemplate::NextChance(hunt.AttackChance);
        return LM(animal.Named("ability_attack_", "_start_text"), Global::GetColorByValue(chance, true), chance,
                  AnimalAttackTaskTemplate::GetAnimalAttackAdditionalChance(), RewardText(hunt),
                  LM("tooltip_stop_production_text"));
    };

    return {.Name = "ability_attack_animal_name",
            .DynamicText = text,
            .Condition = [](CellContext& cell) { return cell.WorkersCount() > 0; },
            .Effect = [&animal] { return AnimalAttackEffect(HuntOf(animal)); }};
}

ActivatedAbilityParameters Helper::WorshipAbility(const Animal& animal)
{
    // The tutorial remark matches the lock in the condition below: the button stays visible but
    // disabled, and the tooltip says why.
    const auto text = [&animal](auto&) {
        return LM("ability_animals_worship_start_generic_tooltip_text",
                  LM("ability_animals_worship_start_tooltip_header_text", Name(animal)),
                  MathUtility::ToPlainText(WorshipAnimalTemplate::WorshipBonusPerTurn),
                  MathUtility::ToPlainText(WorshipAnimalTemplate::RelationPerTurn))
               + LM("tooltip_stop_production_text") + TutorialWarning();
    };

    return {.Name = "ability_worship_animal_name",
            .DynamicText = text,
            .Condition = [](CellContext& cell) { return cell.WorkersCount() > 0 && !LockedByTutorial(); },
            .VisibleCondition = [&animal](CellContext& cell) { return IsWild(cell, animal); },
            .Effect = WorshipTaskEffect(animal.TaskName(), WorshipAnimalTemplate::TaskName, animal.TaskName(),
                                        animal.IconId, animal.IsPredator)};
}

ActivatedAbilityParameters Helper::DomesticateAbility(const Animal& animal)
{
    // Lack of trust and lack of food are each explained in the tooltip, as either one disables the
    // button. A cell without workers disables it too, but without a remark.
    const auto text = [&animal](const IEffectSource& ability) {
        return LM(animal.IsPredator ? "ability_animals_domesticate_predators_text" : "ability_animals_domesticate_text",
                  LM("ability_animal_domesticate_header_text", Name(animal)),
                  Global::GetExpensesOneTimeString(DomesticateAnimalCost, {"food"}),
                  MathUtility::ToShortText(animal.DomesticatedBonus))
               + (TrustsFully(*ability.Cell(), animal) ? "" : LM("tooltip_relations_requrement_text"))
               + FoodWarning(DomesticateAnimalCost);
    };
    // The test for a wild animal keeps a tame one from being paid for twice.
    const auto canTame = [&animal](CellContext& cell) {
        return CanFeed(cell, DomesticateAnimalCost) && TrustsFully(cell, animal) && IsWild(cell, animal);
    };
    const DomesticateTaskEffect tame(animal.TaskName(), animal.IconId, animal.DomesticatedBonus, DomesticateAnimalCost);

    // Taming comes first and the worship task is removed after it, as worship is offered for wild
    // animals alone.
    return {.Name = "ability_domesticate_animal_name",
            .DynamicText = text,
            .Condition = canTame,
            .VisibleCondition = [&animal](CellContext& cell) { return IsWild(cell, animal); },
            .Effect = CompoundEffect({tame, RemoveTaskEffect(WorshipAnimalTemplate::TaskName)}),
            .BeginsWork = false};
}

ActivatedAbilityParameters Helper::FeedAbility(const Animal& animal)
{
    const auto text = [&animal](const IEffectSource& ability) {
        return LM("ability_animals_feed_text", LM("ability_animal_feed_header_text", Name(animal)),
                  Global::GetExpensesOneTimeString(FeedAnimalCost, {"food"}))
               + (DoesHarm(*ability.Cell(), animal) ? LM("ability_animals_feed_harm_text") : "")
               + FoodWarning(FeedAnimalCost) + TutorialWarning();
    };
    // An animal can be bound once: feeding moves CityBinded out of its false state, and this
    // condition then fails.
    const auto canBind = [&animal](CellContext& cell) {
        return CanFeed(cell, FeedAnimalCost) && !LockedByTutorial()
               && IsIn(cell, animal.TaskName(), CityBinded, Characteristic::CityBindedFalse);
    };
    // Feeding serves to keep an animal from leaving, so the button vanishes once the task is
    // Endless, be it through feeding or taming.
    const auto wouldLeave = [&animal](CellContext& cell) {
        const auto task = cell.GetTask(animal.TaskName());
        return task && !task->Endless;
    };
    // The notification is gray for a predator that is not yet friendly, since keeping it in the
    // city also keeps its harm.
    const auto tell = [&animal](CellContext& cell) {
        UserInterfaceProvider::AddNotification(cell, animal.IconId, DoesHarm(cell, animal) ? "menu_gray" : "menu_green",
                                               LM("task_animal_relation_feed_notification_text", Name(animal)));
    };

    return {.Name = "ability_feed_animal_name",
            .DynamicText = text,
            .Condition = canBind,
            .VisibleCondition = wouldLeave,
            .Effect = CompoundEffect({FeedAnimalTaskEffect(animal.TaskName()), ActionOnResolveEffect(tell)}),
            .BeginsWork = false};
}

bool Helper::LockedByTutorial()
{
    return Global::GlobalsEvent().tutorial_mode && Global::GlobalsEvent().AnimalsLocked;
}

// Refreshes the animal cells when food crosses the price of feeding, instead of at every change.
// If the price were 50 and the last value seen 30, a rise to 40 would return early and leave 30 in
// place, while a rise to 60 would store 60 and notify. A value equal to the price always passes,
// as neither comparison is strict enough to stop it.
void Helper::OnFoodChanged(float newValue)
{
    float& seen = SeenFood::Instance()._prevFoodValue;
    if (std::min(newValue, seen) > FeedAnimalCost || std::max(newValue, seen) < FeedAnimalCost)
        return;
    seen = newValue;
    for (const auto& cell : GameContext::Current().City->GetAllCells())
        if (cell->IsExplored() && cell->AnyAnimalTaskAssigned())
            cell->NotifySubscribers();
}

// Harmless animals give way to improvements, even unfinished ones, and move to explored cells
// only.
TriggeredAbilityParameters Helper::MigrateAbility(const Animal& animal)
{
    return Migration(animal, &CellContext::HasBuildedImprovementsOrInprogress, true);
}

// Predators give way when the cell has a society, and may also move into unexplored land.
TriggeredAbilityParameters Helper::PredatorMigrateAbility(const Animal& animal)
{
    return Migration(animal, &CellContext::HasSociety, false);
}

int Helper::GetRandomComplexity()
{
    return Global::Random(10, 31);
}

// The starting bonus "start_land_hell" lowers the reward from 8 to 5. It is looked up at each
// call, which is why HuntOf does not store the result.
float Helper::GetPredatorsKilledProductBonus()
{
    return Global::BonusSelected("start_land_hell") ? 5 : 8;
}

// Each species needs one tame animal somewhere in the city; they need not share a cell. A single
// species without one makes the result false.
bool Helper::AllAnimalsAreDomesticated()
{
    return std::ranges::all_of(TaskNames::Animals, [](std::string_view name) {
        return std::ranges::any_of(GameContext::Current().City->GetAllCells(),
                                   [&](const auto& cell) { return IsDomesticated(*cell, name); });
    });
}

// Counts species and not animals: the lookup goes by task name, so a name adds at most one.
int Helper::CountDomesticatedAnimals(const CellContext& cell)
{
    return std::ranges::count_if(TaskNames::Animals, [&](std::string_view name) { return IsDomesticated(cell, name); });
}

bool Helper::IsDomesticated(const CellContext& cell, std::string_view taskName)
{
    return IsIn(cell, taskName, Domesticated, Characteristic::DomesticatedTrue);
}

void AnimalFindAnotherCellEffect::ResolveEffect()
{
    CellContext& from = Cell();
    CellContext* to = Target();
    // Without a refuge the animal departs from its old cell, and nothing below may run, since it
    // needs the target.
    if (!to)
        return Events::CellSource::Resolve(from, Departure(_animal));

    // Migration's condition has found the animal on this cell, and the code relies on that. The
    // old task is kept in former because its state is still read after it has been cancelled.
    const auto former = from.FindTask(_animal.TaskName());
    from.CancelTask(former, false, true);
    TaskTemplate::CreateTaskFrom(_animal.NewKind(), *to, [&](CellTask& task) {
        // A new task would start from scratch. Copying the characteristics and Endless carries
        // over the trust gained by worship and the bond made by feeding.
        task.Characteristics.CopyFrom(former->Has());
        task.Endless = former->Task().Endless;
    });
    GameContext::Current().NotifySubscribers();
    // The news is shown at the new cell if the player has explored it, otherwise at the old one.
    // If neither is explored, the move goes unannounced.
    if (const CellContext& seen = to->IsExplored() ? *to : from; seen.IsExplored())
        UserInterfaceProvider::AddNotification(seen, _animal.IconId, "menu_red",
                                               LM("effect_animals_migrated_text", Name(_animal)));
}

void FeedAnimalTaskEffect::ResolveEffect()
{
    // The button has checked the food already; this repeats the check before paying. The price is
    // taken only once the animal has been found too, so a failure costs nothing.
    if (!HasFood(Helper::FeedAnimalCost))
        return LogError("Feed animal failed: not enough food");
    const auto animal = Cell().FindTask(_taskName);
    if (!animal)
        return LogError("Failed to city bind task with name: " + _taskName);
    Food().Add(-Helper::FeedAnimalCost);
    BindToCity(*animal);
    GameContext::Current().NotifySubscribers();
}

// Changes the animal's state without touching food or modifiers. It returns null, after logging,
// when the animal is gone, and the caller must then stop before it charges anything.
CellContext::TaskPtr DomesticateTaskEffect::Tame()
{
    const auto animal = Cell().FindTask(_taskName);
    if (!animal) {
        LogError("Failed to domesticate task with name: " + _taskName);
        return nullptr;
    }
    animal->SetCharacteristic(Domesticated, Full);
    // From now on an improvement no longer cancels the animal, which harmless ones allow while
    // they are wild.
    animal->Set(&CellTask::CancelableByImprovement, false);
    BindToCity(*animal);
    return animal;
}

void DomesticateTaskEffect::ResolveEffect()
{
    // Taming precedes payment, so a missing animal costs no food.
    const auto animal = Tame();
    if (!animal)
        return;
    CellContext& cell = Cell();
    Food().Add(-_foodCost);

    // Tame hyenas steal no more.
    if (const auto& modifiers = animal->Task().ModifierModifiers;
        modifiers && _taskName == HyenasTaskTemplate::TaskName)
        modifiers->SourceTypeIds.clear();
    // Follows the clearing above, which is meant for the modifiers the hyenas had before they were
    // tamed.
    animal->AddModifierModifiers({{Helper::DomesticationBonusResourceType, {.AddModifier = _cultureModifier}}},
                                 {"cells"});

    if (IsOneOf(_taskName, {HyenasTaskTemplate::TaskName, LionTaskTemplate::TaskName, CrocodileTaskTemplate::TaskName}))
        SteamWrapper::SetAchievement("STNDRT_CARNIVORE");
    // More than two means at least three species on this one cell. The animal just tamed is
    // included, because its state was changed before the count.
    if (Helper::CountDomesticatedAnimals(cell) > 2)
        SteamWrapper::SetAchievement("STNDRT_WEALTH");
    UserInterfaceProvider::AddNotification(cell, _iconId, "menu_green",
                                           LM("task_animal_relation_domesticated_notification_text", LM(_taskName)));
    GameContext::Current().NotifySubscribers();
}

// A task that pays for one feeding as it is assigned, binds the crocodile to the city and removes
// itself last. Without workers or enough food the condition fails and none of the three steps is
// taken.
TaskTemplate FeedCrocodileTemplate::CreateTemplate()
{
    return TaskTemplate()
        .Name(TaskName)
        .WithParameters({.Endless = true,
                         .CancelableWhenEmpty = true,
                         .TaskEffect = true,
                         .TaskIconId = "icon_ankh",
                         .TaskBackgroundId = "work_brown",
                         .WorkerAnimationId = "work_man_worshiping"})
        .AssignRule({.WorkerRequired = false})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(),
                           .Condition = [](CellContext& cell) { return CanFeed(cell, Helper::FeedAnimalCost); },
                           .Effect = CompoundEffect(
                               {AddResourceEffect("food", -Helper::FeedAnimalCost),
                                ChangeCharacteristicEffect(CityBinded, CrocodileTaskTemplate::TaskName, Full, false),
                                RemoveTaskEffect(TaskName)})});
}
