#pragma once

#include "tasks/framework/abilities.h"
#include "tasks/framework/task_template_source.h"

/// What one kind of wild animal is like.
struct Animal {
    std::string_view Key; // its name and its texts are made from it: "antelope"
    const char* IconId;
    bool IsPredator = false;
    float FoodBonus = 0;         // of a hunt; that of a predator brings production
    float DomesticatedBonus = 0; // maat for each worker on its cell
    CellCondition MovesTo = Always;
    CellCondition LivesOn = Always; // any other cell refuses it
    std::function<std::shared_ptr<TaskTemplateSource>()> NewKind;

    template <class Kind>
    static Animal Of(std::string_view key, CellCondition movesTo)
    {
        return {.Key = key,
                .IconId = Kind::IconId,
                .FoodBonus = Kind::FoodBonus,
                .DomesticatedBonus = Kind::DomesticatedBonus,
                .MovesTo = std::move(movesTo),
                .NewKind = [] { return std::make_shared<Kind>(); }};
    }

    /// Also the key of its name.
    std::string TaskName() const { return Named("task_", "_name"); }
    std::string Named(std::string_view before, std::string_view after) const
    {
        return std::string(before).append(Key).append(after);
    }
};

namespace Habitat {

bool IsRiver(CellContext& cell);
bool IsDryLand(CellContext& cell);
bool IsShore(CellContext& cell);

}

/// What all wild animals share. The animal that is passed in must outlive the task.
class AnimalsTaskTemplateHelper {
public:
    static constexpr int AttackGoodAnimalChance = 40, AttackBadAnimalChance = 30;
    static constexpr float FeedAnimalCost = 10, DomesticateAnimalCost = 10;
    static constexpr auto DomesticationBonusResourceType = "authority", WorshipBonusResourceType = "authority";

    /// The task of an animal with its stay, its migration and its four buttons. The kind adds the
    /// characteristics, the text, and what the animal does to its cell.
    static TaskTemplate AnimalTask(const Animal& animal);
    /// `effect` tells what it does to its cell.
    static std::string AnimalText(const Animal& animal, const CellTaskContext& task, const std::string& effect);

    // Its buttons
    static ActivatedAbilityParameters AttackAbility(const Animal& animal);
    static ActivatedAbilityParameters WorshipAbility(const Animal& animal);
    static ActivatedAbilityParameters DomesticateAbility(const Animal& animal);
    static ActivatedAbilityParameters FeedAbility(const Animal& animal);
    static bool LockedByTutorial();
    /// Has the cells with animals shown anew when the food in store passes the price of feeding.
    static void OnFoodChanged(float newValue);

    // Fire drives every wild animal away; buildings drive herds away, and neighbours predators.
    static TriggeredAbilityParameters MigrateAbility(const Animal& animal);
    static TriggeredAbilityParameters PredatorMigrateAbility(const Animal& animal);

    /// The turns that an animal stays when an event brings it.
    static int GetRandomComplexity();
    static float GetPredatorsKilledProductBonus();
    /// Somewhere on the city map lives a tame one of every kind.
    static bool AllAnimalsAreDomesticated();
    static int CountDomesticatedAnimals(const CellContext& cell);
    /// False too when the cell has no such animal.
    static bool IsDomesticated(const CellContext& cell, std::string_view taskName);
};

/// Moves an animal to the first target, where its stay begins anew. Without a target it dies out.
class AnimalFindAnotherCellEffect : public Effect {
public:
    explicit AnimalFindAnotherCellEffect(const Animal& animal) : _animal(animal) {}

protected:
    void ResolveEffect() override;

private:
    const Animal& _animal;
};

/// Pays food, so that an animal stays for good. Buildings and fire still drive it away.
class FeedAnimalTaskEffect : public Effect {
public:
    explicit FeedAnimalTaskEffect(std::string taskName) : _taskName(std::move(taskName)) {}

protected:
    void ResolveEffect() override;

private:
    std::string _taskName;
};

/// Pays food and tames an animal: nothing drives it away any more, and it brings its cell maat.
class DomesticateTaskEffect : public Effect {
public:
    DomesticateTaskEffect(std::string taskName, std::string iconId, float cultureModifier, float foodCost)
        : _taskName(std::move(taskName)), _iconId(std::move(iconId)), _cultureModifier(cultureModifier),
          _foodCost(foodCost)
    {
    }

    void RestoreEffect() override { Tame(); }

protected:
    void ResolveEffect() override;

private:
    /// Null, with a log line, when the animal is not there.
    std::shared_ptr<CellTaskContext> Tame();

    std::string _taskName, _iconId;
    float _cultureModifier, _foodCost;
};
