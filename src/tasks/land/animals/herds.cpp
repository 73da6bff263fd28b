/*
 * Builds the tasks of the four harmless herds from one table. A kind finds its row by task name
 * when it is made, and its template adds text, characteristics and a food modifier to the task
 * that animals share. Text and modifier both ask GetFoodBonusValue, so for the same mood they tell
 * and give the same amount.
 */
#include "tasks/land/animals/herds.h"

#include "tasks/land/animals/animals.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<AntelopeTaskTemplate>();
template const ClassInfo& ClassOf<BirdsTaskTemplate>();
template const ClassInfo& ClassOf<UrusTaskTemplate>();
template const ClassInfo& ClassOf<FishTaskTemplate>();

struct Herd : Animal {
    float FoodIfAggressive, FoodIfDistrustful, FoodIfFriendly;
};

namespace {

// Built at start-up, since its rows hold std::function members, so no herd may be made while the
// globals of another file are still being built.
const Herd Herds[] = {
    {Animal::Of<AntelopeTaskTemplate>("antelope", Habitat::IsDryLand), 0.2f, 0.3f, 0.4f},
    {Animal::Of<BirdsTaskTemplate>("birds", Habitat::IsShore), 0.1f, 0.2f, 0.3f},
    {Animal::Of<UrusTaskTemplate>("urus", Habitat::IsDryLand), 0.2f, 0.3f, 0.4f},
    {Animal::Of<FishTaskTemplate>("fish", Habitat::IsRiver), 0.2f, 0.3f, 0.4f},
};

}

// "task_antelope_name" matches the row with the key "antelope". The name must be in the table; for
// any other, _herd would point past its end.
HerdTaskTemplate::HerdTaskTemplate(std::string_view taskName)
    : _herd(std::ranges::find(Herds, taskName, &Herd::TaskName))
{
}

TaskTemplate HerdTaskTemplate::CreateTemplate()
{
    using enum CharacteristicType;
    const auto text = [kind = Shared(this)](CellTaskContext& task, auto&) {
        const std::string food = MathUtility::ToPlainText(kind->GetFoodBonusValue(&task));
        return AnimalsTaskTemplateHelper::AnimalText(*kind->_herd, task, food);
    };
    // Looks up the herd's task when called, so the amount follows its present mood; without the
    // task it is 0.
    const auto moreFood = [kind = Shared(this)](CellContext& cell) {
        const auto task = cell.FindTask(kind->_herd->TaskName());
        return ResourceModifiers{{"food", {.AddModifier = kind->GetFoodBonusValue(task.get())}}};
    };

    return AnimalsTaskTemplateHelper::AnimalTask(*_herd)
        .DynamicText(text)
        .Characteristics({Relationship, Domesticated, CityBinded})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnSourceChanged(),
                           .Effect = ChangeModifierModifiersEffect(_herd->TaskName(), moreFood, {"cells"})});
}

float HerdTaskTemplate::GetFoodBonusValue(const CellTaskContext* task) const
{
    if (!task)
        return 0;
    const auto is = [&](std::string_view state) {
        return task->Has().StateIn(CharacteristicType::Relationship, state);
    };
    if (is(Characteristic::Aggressive))
        return _herd->FoodIfAggressive;
    // What is neither aggressive nor distrustful counts as friendly.
    return is(Characteristic::Distrustful) ? _herd->FoodIfDistrustful : _herd->FoodIfFriendly;
}
