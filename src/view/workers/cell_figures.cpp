/*
 * Chooses the animation, head, background and relationship with which people are drawn on a cell.
 * For the player's worker, DutyOn looks first for fighting or strangers, and AtWork is asked only
 * when it finds nothing. For the others, mummies come first, then the cell's own society, then an
 * attacker from elsewhere. Figures are built in layers: the land gives the base, and later steps
 * replace a part when they have a value for it, so the order of the steps decides what is seen.
 */
#include "view/workers/cell_figures.h"

#include "core/rules/global.h"
#include "societies/society_controller.h"
#include "tasks/land/hazards/mummies.h"
#include "view/workers/worker_animation_controller.h"
#include "world/task_names.h"

namespace {

constexpr auto Thickets = "district_thickets";
constexpr const char *Attack = "work_man_attack", *Exploring = "work_man_exploring";
constexpr const char *LibyanWarrior = "work_man_warrior_libyan", *LibyanGatherer = "work_man_gathering_libyan";
constexpr std::string_view MummyAttack = MummyAttackTaskTemplate::TaskName;

constexpr std::pair<std::string_view, std::string_view> LibyanStandIns[] = {
    {"work_man_worshiping", "work_man_breeding_libyan"},
    {"work_man_cabinet_maker", "work_man_breeding_libyan"},
    {"work_man_training", LibyanWarrior},
    {"work_man_clerk", "work_man_cook_libyan"},
};

// An empty string means that the source has no opinion, and the earlier layer stays.
void TakeIfSet(std::string& id, const std::string& other)
{
    if (!other.empty())
        id = other;
}

Figure OfLand(const CellContext& cell)
{
    return {cell.CellLandType().WorkerAnimation, "", cell.CellLandType().WorkerBackground, ""};
}

// The player's society must exist in the current game, since the result of the search is
// dereferenced untested.
const SocietyContext& OwnPeople()
{
    return *GameContext::Current().FindSociety(SocietyContext::PlayerId);
}

/// What fighting and strangers make of the day's work; empty when nothing keeps the worker from it.
std::string DutyOn(const CellContext& cell)
{
    // The order is the priority: an attack outdoes mummies, and both outdo the presence of a
    // society.
    if (cell.HasTask(TaskNames::UnderAttack))
        return Attack;
    if (cell.HasTask(MummyTaskTemplate::TaskName) && !cell.HasTask(MummyAttack))
        return Exploring;
    // Without a society, or with an effect task running, the empty answer hands the choice to
    // AtWork.
    if (!cell.HasSociety() || cell.ActiveEffectTask())
        return {};
    // Beside a controlled society outside the city, the worker does what his own people would do
    // on that cell; beside other societies, or in the city, he explores.
    const bool worksAlong = !cell.CityCell() && cell.SocietyContext()->IsControlled();
    return worksAlong ? OwnPeople().WorkerAnimationId(cell) : Exploring;
}

Figure AtWork(const CellContext& cell)
{
    Figure figure = OfLand(cell);
    // A wonder goes before the last improvement, and a running effect task goes before both as the
    // source of the figure.
    const auto wonder = cell.GetWonderTask(), building = wonder ? wonder : cell.GetLastImprovement();
    const auto shown = cell.ActiveEffectTask() ? cell.ActiveEffectTask() : building;
    if (!shown) {
        const bool hasCatch = cell.HasTask("task_varnu_sea_fish_name") || cell.HasTask("task_varnu_pearls_name");
        return cell.LandTypeId() == "land_sea" && hasCatch ? Figure{"work_man_fishing", "", "district_river", ""}
                                                           : figure;
    }
    const CellTask& task = shown->Task();
    TakeIfSet(figure.Animation, task.WorkerAnimationId);
    // This task may change the animation, but the background stays that of the land.
    if (task.Name == "task_improve_region_population_name")
        return figure;
    // The building's background is laid first and the shown task's own goes over it. If an effect
    // task without a background runs at a building, the building's is seen; if it has one, that
    // wins. An attack and a wonder in progress skip the building's layer.
    if (building && figure.Animation != Attack && !(wonder && task.Name == TaskNames::ImprovementProgress))
        TakeIfSet(figure.Background, building->Task().WorkerBackgroundId);
    TakeIfSet(figure.Background, task.WorkerBackgroundId);
    return figure;
}

void DressAsLibyan(Figure& figure, const SocietyContext& society, const CellContext& cell)
{
    for (const auto& [work, standIn] : LibyanStandIns)
        if (figure.Animation == work)
            figure.Animation = standIn;
    if (!figure.Animation.ends_with("libyan")) {
        // At a building whose work they have no figure for, they do what they do on open land.
        const std::string own = figure.Animation + "_libyan";
        figure.Animation = WorkerAnimationController::GetSkeletonData(own) ? own : society.WorkerAnimationId(cell);
    }
    // Farmers at the plough are shown as gatherers, and gatherers stand in thickets whatever
    // background was chosen before.
    const bool ploughs = society.ActivityId() == "farming" && figure.Animation == "work_man_pulling_libyan";
    if (ploughs || figure.Animation == LibyanGatherer) {
        figure.Animation = LibyanGatherer;
        figure.Background = Thickets;
    }
}

Figure Warrior(const SocietyContext& society, const CellContext& cell, std::string background)
{
    return {society.WarrionAnimationId(), society.GetRandomHeadId(cell.ID(), false), std::move(background),
            society.PlayerRelationship().RelationshipId()};
}

Figure Inhabitant(const SocietyContext& society, const CellContext& cell)
{
    Figure figure{society.WorkerAnimationId(cell), society.GetRandomHeadId(cell.ID(), false), OfLand(cell).Background,
                  society.PlayerRelationship().RelationshipId()};
    if (const auto improvement = cell.GetLastImprovement()) {
        TakeIfSet(figure.Animation, improvement->Task().WorkerAnimationId);
        TakeIfSet(figure.Background, improvement->Task().WorkerBackgroundId);
    }
    // Comes after the improvement, because it is the improvement's animation that must be
    // translated into Libyan dress.
    if (society.RaceId() == "libyan")
        DressAsLibyan(figure, society, cell);
    if (!cell.CityCell() && cell.IsCellAttacked()) {
        // A controlled society is shown through its attacker, if one is found. Otherwise the
        // society's own warrior stands there.
        const SocietyContext* attacker =
            society.IsControlled() ? SocietyController::Instance().FindSocietyAttackedCell(cell) : nullptr;
        // The whole figure is replaced, the relationship too, so that it tells of the one who is
        // drawn; the background chosen so far is kept.
        figure = Warrior(attacker ? *attacker : society, cell, figure.Background);
    }
    // A Libyan warrior at an improvement stands on the bare land, not in front of the building.
    if (cell.HasAnyImprovement() && figure.Animation == LibyanWarrior)
        figure.Background = OfLand(cell).Background;
    return figure;
}

}

Figure CellFigures::Worker(const CellContext& cell)
{
    // A duty replaces the work altogether: the figure then starts from the land and takes no
    // background from a building.
    const std::string duty = DutyOn(cell);
    Figure figure = duty.empty() ? AtWork(cell) : OfLand(cell);
    TakeIfSet(figure.Animation, duty);
    // Only a fisher stands in open water.
    if (cell.LandTypeId() == "e_purewater" && (!duty.empty() || figure.Animation != OfLand(cell).Animation))
        if (const CellLandType* swamp = FindIn(GameContext::Current().CellLandTypes, "e_swamp_hunting"))
            figure.Background = swamp->WorkerBackground;
    // Decides whether the head is drawn from the armed ones: for attack, training and the watch
    // over mummies that are not attacking yet.
    const bool watchesMummies = cell.HasTask(MummyTaskTemplate::TaskName) && !cell.HasTask(MummyAttack);
    const bool isWarrior = watchesMummies || figure.Animation == Attack || figure.Animation == "work_man_training";
    figure.Head = OwnPeople().GetRandomHeadId(cell.ID(), isWarrior);
    return figure;
}

std::optional<Figure> CellFigures::Npc(const CellContext& cell)
{
    // Mummies are tested before exploration, the switch and the hiding rule, so none of these
    // keeps an attack from being shown.
    if (cell.HasTask(MummyAttack))
        return Figure{"mummy", "", OfLand(cell).Background, "hostile"};
    const bool hasPeople = cell.NpcAmount() >= 1 || cell.IsCellAttacked();
    if (IsNpcCardsHidden(cell) || !hasPeople || !cell.IsExplored() || Global::Switches().DisableCellWorkers)
        return {};
    if (cell.HasSociety())
        return Inhabitant(*cell.SocietyContext(), cell);
    // Nobody lives here, so the cell got this far through its people count or an attack; without a
    // known attacker there is no card.
    if (const SocietyContext* attacker = SocietyController::Instance().FindSocietyAttackedCell(cell))
        return Warrior(*attacker, cell, OfLand(cell).Background);
    return {};
}

bool CellFigures::IsNpcCardsHidden(const CellContext& cell)
{
    // A cell without a society is not hidden by this rule, nor is one in the city.
    return !cell.HasTask(MummyAttack) && cell.HasSociety() && !cell.CityCell() && !cell.IsCellAttacked();
}
