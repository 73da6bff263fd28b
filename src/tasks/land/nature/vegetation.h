#pragma once

#include "tasks/framework/task_template_source.h"

/// A grove on high ground. It adds to the production of each worker until it is felled.
class AcaciaTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_acacia_name";
    static constexpr float ProductionBonus = 0.2f;
    static constexpr int ProductBonus = 12, TaskDuration = 4; // of felling it

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(AcaciaTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// Grows in the swamps of the shore, and adds to food and production until it is cut.
class PapyrusTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_papyrus_name";
    static constexpr float FoodProdBonus = 0.1f;
    static constexpr int ExterminateFoodBonus = 4, ExterminateProductBonus = 4, ExterminateDuration = 4;

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(PapyrusTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// Adds to the food of each worker until it is reaped.
class WildCerealsTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_wildcereals_name";
    static constexpr float FoodModifier = 0.2f;
    static constexpr int FoodBonus = 8, ExterminateDuration = 4; // of reaping it

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(WildCerealsTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// Marks a thicket or a wild grove, and offers to make open land of it.
class WildgroveTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_wildgrove_name";
    static constexpr float ProductionBonus = 0.1f;           // no rule reads it: the land has its own yields
    static constexpr int ProductionAmount = 5, Duration = 4; // of clearing it

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(WildgroveTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// Fruit that can be gathered once.
class FertileGladeTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_fertileglade_name";
    static constexpr int FoodBonus = 8, GatherDuration = 3;

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(FertileGladeTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// Rich soil: more food from the land, and from whatever is built on it.
class FertileLandTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_fertileland_name";
    static constexpr float Bonus = 0.5f;

    FertileLandTaskTemplate();

    TaskTemplate CreateTemplate() override;

private:
    std::string _bonusString;

    BOOST_DESCRIBE_CLASS(FertileLandTaskTemplate, (TaskTemplateSource), (), (), (_bonusString))
};
