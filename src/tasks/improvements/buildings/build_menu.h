#pragma once

#include "tasks/improvements/buildings/improvement_kind.h"

/// The standing menu of a city cell, from which the player orders buildings.
class ImprovementsTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_improvements_name";

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(ImprovementsTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// Stands in place of the menu on the river and in the wadi, and only tells of the land.
class LandTypeTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_land_type_name";

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(LandTypeTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// Gives the task that fires it a button for each building that may come next on its cell.
class UpdateImprovementAbilities : public Effect {
public:
    /// The player has chosen to manage each building by itself: more kinds, and a menu on every one.
    static bool IsMicromanaged();
    /// A button that only shows what stands on the cell.
    static ActivatedAbilityParameters AddCompletedImprovementIcon(const Improvement& improvement);

protected:
    void ResolveEffect() override;

private:
    void AddStandingImprovements(CellTaskContext& menu, std::vector<ActivatedAbilityParameters>& buttons);
};
