/*
 * Declares two kinds of task for a cell, honouring an animal and praying for a richer yield, and
 * the effect that starts the first. Both kinds keep their settings in plain fields, which are also
 * listed by name for Boost.Describe. Each can be made empty by its default constructor or complete
 * by the other one, and CreateTemplate is what gives the task itself.
 */
#pragma once

#include "tasks/framework/effect.h"
#include "tasks/framework/task_template_source.h"

/// The people of a cell honour an animal. That brings maat, and the animal learns to trust them.
class WorshipAnimalTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_animal_worshipped_name";
    static constexpr float RelationPerTurn = 3, WorshipBonusPerTurn = 0.5f; // for each worker

    WorshipAnimalTemplate() = default;
    WorshipAnimalTemplate(std::string taskName, std::string parentTaskName, std::string animalNameKey,
                          std::string notificationIconId, bool badAnimal);

    TaskTemplate CreateTemplate() override;

private:
    std::string Text() const;
    void OnTrustGrown(CellContext& cell, float before) const;

    std::string _taskName, _parentTaskName, _animalNameKey, _notificationIconId;
    // The initialiser keeps an object made by the default constructor from holding an
    // indeterminate flag.
    bool _badAnimal = false;

    // A field added to the class but not listed here stays invisible to code that walks the
    // description.
    BOOST_DESCRIBE_CLASS(WorshipAnimalTemplate, (TaskTemplateSource), (), (),
                         (_taskName, _parentTaskName, _animalNameKey, _notificationIconId, _badAnimal))
};

/// Starts that on the cell.
class WorshipTaskEffect : public Effect {
public:
    // Four strings stand side by side, so a swapped pair still compiles. The worship task's name
    // comes second here, though its field is the last of the strings.
    WorshipTaskEffect(std::string taskName, std::string worshipTaskName, std::string animalNameKey,
                      std::string notificationIconId, bool badAnimal)
        : _taskName(std::move(taskName)), _animalNameKey(std::move(animalNameKey)),
          _notificationIconId(std::move(notificationIconId)), _worshipTaskName(std::move(worshipTaskName)),
          _badAnimal(badAnimal)
    {
    }

protected:
    void ResolveEffect() override;

private:
    std::string _taskName, _animalNameKey, _notificationIconId, _worshipTaskName;
    // Needs no initialiser, because the one constructor sets it.
    bool _badAnimal;
};

/// Prayers to the river god: the cell yields more of one resource and nothing of the others.
class WorshipForCultureTask : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_worshipForCulture_name";

    WorshipForCultureTask() = default;
    WorshipForCultureTask(float cultureBonus, std::string iconId, std::string resourceType)
        : _cultureBonus(cultureBonus), _iconId(std::move(iconId)), _resourceType(std::move(resourceType))
    {
    }

    TaskTemplate CreateTemplate() override;

private:
    float _cultureBonus = 0;
    std::string _iconId, _resourceType;

    BOOST_DESCRIBE_CLASS(WorshipForCultureTask, (TaskTemplateSource), (), (), (_cultureBonus, _iconId, _resourceType))
};
