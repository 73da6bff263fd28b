/*
 * Works out in its constructor what a cell shows: the yields, the icons of Area and at most one
 * work under way. Tasks are sorted by their flags: lasting ones go to Area with their abilities,
 * the others compete for ActiveEffect. Either way RowOf makes the row, and later steps adjust it.
 * Society, wonders and improvements have their own methods, so the general pass over the tasks
 * leaves them out. The cell is held by reference and must outlive the object.
 */
#include "view/cells/cell_icons.h"

#include "core/rules/global.h"
#include "core/settings/localization_manager.h"
#include "core/base/log.h"
#include "core/base/math_utility.h"
#include "events/random/troubles/unrest.h"
#include "tasks/framework/orders.h"
#include "shell/common/qt_text.h"
#include "tasks/land/hazards/mummies.h"
#include "world/task_names.h"

namespace {

// The bounds belong to the upper band: 32.9 is red, 33 is yellow, 67 is green.
const char* BackgroundOfAnimal(const CellTaskContext& animal)
{
    const float trust = animal.GetCharacteristic(CharacteristicType::Relationship);
    return trust < 33 ? "work_red" : trust < 67 ? "work_yellow" : "work_green";
}

// A loss that is neither spending nor load gets the general wording.
const char* CallToStop(WorkLoss loss)
{
    return loss == WorkLoss::Spending ? "cell_active_effect_tooltip_cancel_improvements"
           : loss == WorkLoss::Load   ? "cell_active_effect_tooltip_cancel_expedition"
                                      : "cell_active_effect_tooltip_cancel";
}

EffectRow LandRow(const char* key, std::string_view iconId, const std::string& tooltip)
{
    return {.key = key, .iconId = ToQt(iconId), .backgroundId = "work_green", .tooltip = ToQt(tooltip)};
}

}

CellIcons::CellIcons(const CellContext& cell)
    : Area(cell), _cell(cell), _society(SocietyContext::Of(cell)), _yields(cell), _tasks(cell.AssignedTasks())
{
    // The yields must be set before the tasks are handled, because those append their prices to
    // this list.
    if (cell.IsExplored()) {
        Yields = _yields.CreateIconsForResources();
        CreateIconForSociety();
    }
    // Runs on unexplored cells too, since tasks can be offered there; the method itself holds back
    // wonders and improvements.
    CreateIconsForTask();
    if (cell.IsExplored() && !cell.CityCell()) {
        CreateIconsForStrategicImprovements();
        CreateIconsForStrategicImprovementUpgrades();
    }
}

void CellIcons::CreateIconForSociety()
{
    if (!_society)
        return;
    if (const TaskPtr task = _cell.FindTask(TaskNames::CreateSociety)) {
        // The row is that of the founding task, but picture and background come from the society.
        EffectRow row = RowOf(*task);
        row.iconId = ToQt(_society->CultIconId());
        row.backgroundId = ToQt(_society->BackgroundId());
        Area.AddEffectWithAbilities(task, row, task->Task().ActivatedAbilities);
    } else if (!Events::RandomUnrest::AreRebels(_cell.SocietyId())) {
        // Rebels may lack the founding task; for another society that is logged as an error. In
        // neither case is an icon added.
        LogError(_cell.ID() + " cell with society: " + _cell.SocietyId() + " and without CreateSocietyTask - error!");
    }
}

// Tasks

void CellIcons::CreateIconsForTask()
{
    if (_cell.IsExplored()) {
        CreateIconForWonders();
        if (const TaskPtr improvement = FirstImprovement())
            AddEffect(improvement);
    }
    // A copy is reordered, so _tasks keeps the cell's order. The partition is stable: A,
    // BuildMenu, B becomes BuildMenu, A, B. The order counts, because the first candidate takes
    // ActiveEffect.
    std::vector<TaskPtr> others = _tasks;
    std::ranges::stable_partition(others, [](const TaskPtr& task) { return task->Name() == TaskNames::BuildMenu; });
    for (const TaskPtr& task : others)
        if (IsShown(task->Task()))
            CreateIconsForOtherTask(task);
}

void CellIcons::CreateIconForWonders()
{
    // All wonders share the icon of their group, which appears only if the cell has both the group
    // and a wonder task.
    const TaskPtr group = _cell.FindTask(TaskNames::WonderGroup);
    if (!group || !_cell.GetWonderTask())
        return;
    EffectIconArea::Abilities abilities;
    for (const TaskPtr& task : _tasks)
        if (task->Task().IsWonder)
            std::ranges::copy(task->Task().ActivatedAbilities, std::back_inserter(abilities));
    Area.AddEffectWithAbilities(group, RowOf(*group), std::move(abilities));
}

bool CellIcons::IsShown(const CellTask& task) const
{
    // Wonders, the society and the first improvement are drawn elsewhere; letting them through
    // would show them twice.
    if (task.IsImprovement || task.IsWonder || task.IsStrategicResource
        || IsOneOf(task.Name, {TaskNames::WonderGroup, TaskNames::CreateSociety, TaskNames::ImprovementGroup}))
        return false;
    return Orders::IsOffered(_cell, task);
}

void CellIcons::CreateIconsForOtherTask(const TaskPtr& context)
{
    const CellTask& task = context->Task();
    if (!task.TaskIconId.empty() || FoundBy(task)) {
        // A passive task such as the sandstorm goes to Area. Any other goes there only if it is
        // endless or has abilities, and is not cancelable when empty. The pearl dive is endless
        // but cancelable when empty, so it falls through to ActiveEffect. Tasks that go to Area
        // return here and add no prices.
        if (task.PassiveEffect || (!task.CancelableWhenEmpty && (task.Endless || !task.ActivatedAbilities.empty())))
            return AddEffect(context);
        // The first candidate fills the place, and a later one replaces it only if the cell names
        // it as its active task. With A and then B, where B is the active one, B wins; a C after
        // it changes nothing.
        if (!ActiveEffect || context == _cell.ActiveEffectTask())
            AddActiveEffectIcon(context);
    }
    // Reached also by tasks without a picture. The names are literals and must match the TaskName
    // of their templates.
    if (!IsOneOf(task.Name, {"task_expedition_name", "task_varnu_pearls_upgrade_name"}))
        Yields += _yields.CreateIconsForPrices(task);
}

void CellIcons::AddEffect(const TaskPtr& task)
{
    Area.AddEffectWithAbilities(task, RowOf(*task), task->Task().ActivatedAbilities);
}

void CellIcons::AddActiveEffectIcon(const TaskPtr& context)
{
    const CellTask& task = context->Task();
    EffectRow row = RowOf(*context);
    row.needsWorker = task.WorkerRequired && _cell.WorkersCount() == 0;
    // Exploring without workers keeps its ordinary background; other work is gold.
    if (task.Name != TaskNames::Explore || _cell.WorkersCount() > 0)
        row.backgroundId = "work_gold";
    // The test for zero guards the division. With 4 turns left and a modifier of 1.5, 2.67 is
    // rounded up to 3.
    if (!task.Endless && task.DurationModifier != 0)
        row.label = QString::number(MathUtility::Ceiling(context->TurnsLeft() / task.DurationModifier));
    // A description replaces the dynamic text, except where a found deposit may have lent its
    // words.
    if (!task.Description.empty() && !FoundBy(task))
        row.tooltip = ToQt(task.Description);
    // Must follow the change above, since the opened tooltip extends the final one.
    if (Orders::CancelsWithClick(task))
        row.openedTooltip = row.tooltip + '\n' + ToQt(LM(CallToStop(Orders::LossWith(task))));
    ActiveEffect = std::move(row);
}

EffectRow CellIcons::RowOf(CellTaskContext& context) const
{
    const CellTask& task = context.Task();
    // General values first; the cases below overwrite single fields, so they have to come after.
    EffectRow row{.key = ToQt(task.Name),
                  .iconId = ToQt(task.TaskIconId),
                  .backgroundId = ToQt(task.TaskBackgroundId),
                  .tooltip = ToQt(context.DynamicText()),
                  .activated = task.Activated,
                  .fadesIn = task.Activated && !task.Visible};
    if (task.Name == MummyTaskTemplate::TaskName)
        row.iconId = ToQt(Global::GetMummyIcon(_cell.MummiesCount()));
    if (IsOneOf(task.Name, TaskNames::Animals))
        row.backgroundId = BackgroundOfAnimal(context);
    // The deposit's picture is always taken, its words only if the search has no dynamic text of
    // its own.
    if (const TaskPtr deposit = FoundBy(task)) {
        row.iconId = ToQt(deposit->Task().TaskIconId);
        if (!task.DynamicText)
            row.tooltip = ToQt(deposit->DynamicText());
    }
    return row;
}

CellIcons::TaskPtr CellIcons::FirstImprovement() const
{
    const auto found = std::ranges::find_if(_tasks, [](const TaskPtr& task) { return task->Task().IsImprovement; });
    return found == _tasks.end() ? nullptr : *found;
}

// Null for every task but the search, and for a search on a cell with no explored deposit. Of
// several deposits the first counts.
CellIcons::TaskPtr CellIcons::FoundBy(const CellTask& task) const
{
    if (task.Name != "explore_strategic_resource_task")
        return nullptr;
    const auto deposits = _cell.ExploredStrategicResources();
    return deposits.empty() ? nullptr : deposits.front();
}

// Regions of the land map

void CellIcons::CreateIconsForStrategicImprovements()
{
    const CellLandType& land = _cell.CellLandType();
    // A barren cell still gets its land row, only with another text, but no menu of works.
    const bool isBarren =
        _cell.StrategicImprovements().size() == 0 || _cell.LandscapeId() == Consts::LandscapeType::Sea;
    const std::string offer =
        isBarren ? LM("task_improvements_nothing_to_build_or_demolish_text") : _cell.GetLandBonusText();
    Area.AddStrategicImprovements(
        LandRow("land", land.IconId,
                LM("ui_strategic_improvements_tooltip", offer, LM(land.Name), LM(land.Description))),
        {});
    if (!isBarren && _cell.HasTask(TaskNames::ImprovementGroup))
        CreateIconForStrategicImprovementMenu();
}

void CellIcons::CreateIconForStrategicImprovementMenu()
{
    const auto& all = _cell.StrategicImprovements();
    EffectIconArea::Improvements works = all.Items();
    // Filters a separate list, so the cell keeps its improvements.
    std::erase_if(works, [&](const auto& work) { return !Orders::IsOffered(_cell, *work); });
    // A finished work takes the place of the menu, and its empty list leaves nothing to choose.
    // With none finished and none on offer, no row is added.
    if (const auto built = std::ranges::find_if(all, &StrategicImprovementContext::Builded); built != all.end())
        Area.AddStrategicImprovements(LandRow("works", (*built)->IconId(), (*built)->BuildedTooltip()), {});
    else if (!works.empty())
        Area.AddStrategicImprovements(LandRow("works", "icon_building", LM("task_varnu_improvements_group")), works);
}

void CellIcons::CreateIconsForStrategicImprovementUpgrades()
{
    for (const auto& upgrade : _cell.StrategicImprovementUpgrades())
        if (upgrade->Active())
            Area.AddStrategicImprovementUpgrade(*upgrade);
}
