/*
 * Lets a swarm lock the resources of a grassy cell and lets the player win back part of the yield.
 * The share depends on how many workers are present compared with twice the cell's capacity. The
 * offer, the running task and the payout all use the same helper functions, so their figures agree
 * as long as the number of workers stays the same.
 */
#include "tasks/land/hazards/locusts.h"

#include "tasks/land/nature/clearing.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<LocustTaskTemplate>();
template const ClassInfo& ClassOf<ExterminateLocustTemplate>();

namespace {

int HandsWanted(const CellContext& cell)
{
    return 2 * cell.Capacity();
}

// The cast keeps the division from being a whole-number one: 2 workers on a cell of capacity 3
// give 2 / 6, about 0.33, not 0. A cell filled just to capacity reaches 0.5. Zero capacity gives 0
// instead of a division by zero.
float ShareSaved(const CellContext& cell)
{
    return HandsWanted(cell) > 0 ? static_cast<float>(cell.WorkersCount()) / HandsWanted(cell) : 0;
}

std::string DrivingOffText(const CellContext& cell)
{
    return LM("task_exterminate_locust_text", cell.WorkersCount(), HandsWanted(cell),
              MathUtility::ToShortText(ShareSaved(cell) * 100));
}

class ExterminateLocustEffect : public Effect {
    void ResolveEffect() override
    {
        GameContext& game = GameContext::Current();
        const float share = ShareSaved(Cell());
        // Resources with a zero or negative yield are skipped, so driving off the swarm can't cost
        // anything. With a share of 0.5 a yield of 4 adds 2.
        for (const auto& resource : game.ResourcesContext.Resources())
            if (const float yield = Cell().Resource(resource->ID()).Productivity(); yield > 0)
                resource->Add(share * yield);
        // Subscribers are told once, after all resources have been credited.
        game.NotifySubscribers();
    }
};

}

TaskTemplate LocustTaskTemplate::CreateTemplate()
{
    const auto hasGrass = [](CellTask&, CellContext& cell) {
        return cell.LandscapeId() != Consts::LandscapeType::River
               && IsOneOf(cell.LandTypeId(), {Consts::LandType::Grassland, Consts::LandType::Halfdesert});
    };
    // The lock taken on assignment is released by the removal rule, which has no condition and so
    // applies however the swarm leaves.
    return TaskTemplate()
        .Name(TaskName)
        .Text(LM("task_locust_text"))
        .AssignRule({.WorkerRequired = false, .Condition = hasGrass})
        .WithParameters({.TaskIconId = "icon_fly", .TaskBackgroundId = "work_red"})
        .RemovedRule({.Effect = UnlockCellResourcesEffect()})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(), .Effect = LockCellResourcesEffect()})
        .ActivatedAbility({.Name = "ability_icon_fly_name",
                           .DynamicText = [](const IEffectSource& ability) { return DrivingOffText(*ability.Cell()); },
                           .Effect = ExterminateTaskEffect(TaskName)});
}

TaskTemplate ExterminateLocustTemplate::CreateTemplate()
{
    // The payout ability names no timing rule, so the default one decides when it fires.
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([](auto&, CellContext& cell) { return DrivingOffText(cell); })
        .AssignRule({.WorkerRequired = false})
        .WithParameters({.CancelableWhenEmpty = true,
                         .TaskEffect = true,
                         .TaskIconId = "icon_fly",
                         .TaskBackgroundId = "work_gold"})
        .TriggeredAbility({.Effect = ExterminateLocustEffect()});
}
