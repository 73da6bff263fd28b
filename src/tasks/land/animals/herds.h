/*
 * Gives each kind of herd its task name and icon, while the base class builds the task for all of
 * them. The default constructors matter: Animal::Of makes a kind with make_shared<Kind>() and no
 * arguments, and the kind hands its own TaskName to the base. Of also reads FoodBonus and
 * DomesticatedBonus through the kind, so a kind that declares its own would hide the shared value.
 */
#pragma once

#include "tasks/framework/task_template_source.h"

/// Harmless animals. They add to the food of their cell, the more the better they trust people.
class HerdTaskTemplate : public TaskTemplateSource {
public:
    static constexpr float FoodBonus = 10; // of a hunt
    static constexpr float DomesticatedBonus = 0.4f;

    TaskTemplate CreateTemplate() override;
    /// What the herd adds for each worker; 0 without one.
    float GetFoodBonusValue(const CellTaskContext* task) const;

protected:
    explicit HerdTaskTemplate(std::string_view taskName);

private:
    // Points into the static table in herds.cpp and owns nothing. It is not described below, as
    // the constructor finds the row again.
    const struct Herd* _herd;

    BOOST_DESCRIBE_CLASS(HerdTaskTemplate, (TaskTemplateSource), (), (), ())
};

class AntelopeTaskTemplate : public HerdTaskTemplate {
public:
    // Must be "task_", the key of its row and "_name", or the search in the base constructor finds
    // no row.
    static constexpr auto TaskName = "task_antelope_name", IconId = "icon_antelope";

    AntelopeTaskTemplate() : HerdTaskTemplate(TaskName) {}

    BOOST_DESCRIBE_CLASS(AntelopeTaskTemplate, (HerdTaskTemplate), (), (), ())
};

class BirdsTaskTemplate : public HerdTaskTemplate {
public:
    static constexpr auto TaskName = "task_birds_name", IconId = "icon_goose";

    BirdsTaskTemplate() : HerdTaskTemplate(TaskName) {}

    BOOST_DESCRIBE_CLASS(BirdsTaskTemplate, (HerdTaskTemplate), (), (), ())
};

/// Wild cattle.
class UrusTaskTemplate : public HerdTaskTemplate {
public:
    static constexpr auto TaskName = "task_urus_name", IconId = "icon_cattle";

    UrusTaskTemplate() : HerdTaskTemplate(TaskName) {}

    BOOST_DESCRIBE_CLASS(UrusTaskTemplate, (HerdTaskTemplate), (), (), ())
};

class FishTaskTemplate : public HerdTaskTemplate {
public:
    static constexpr auto TaskName = "task_fish_name", IconId = "icon_fish";

    FishTaskTemplate() : HerdTaskTemplate(TaskName) {}

    BOOST_DESCRIBE_CLASS(FishTaskTemplate, (HerdTaskTemplate), (), (), ())
};
