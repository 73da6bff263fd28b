/*
 * Builds the menu from which a city cell orders its buildings, and the plain land text that
 * replaces it on rivers and wadis. The assign conditions of the two templates are exact opposites,
 * so a cell suits one or the other. UpdateImprovementAbilities goes through the game's
 * improvements, keeps those that MayComeNext accepts and gives the menu a button for each. A
 * button asks CanBuild whether it may be used, and its effect starts the construction. What is
 * listed and what may be ordered are thus separate questions: a building can be shown while its
 * tech is still missing.
 */
#include "tasks/improvements/buildings/build_menu.h"

#include "events/engine/globals.h"
#include "tasks/improvements/buildings/construction.h"
#include "tasks/improvements/buildings/demolition.h"
#include "tasks/task_kind.h"
#include "world/resource_texts.h"

template const ClassInfo& ClassOf<ImprovementsTaskTemplate>();
template const ClassInfo& ClassOf<LandTypeTaskTemplate>();

namespace {

using namespace Improvements;
using Landscape = Consts::LandscapeType;

bool IsWaterCourse(const CellContext& cell)
{
    return IsOneOf(cell.LandscapeId(), {Landscape::River, Landscape::Wadi});
}

bool IsWithheld(std::string_view id)
{
    // This one is withheld in both modes; the three below appear once the player manages each
    // building by itself.
    if (id == "advanced_barraks")
        return true;
    return IsOneOf(id, {"garden", "advanced_planning", "jewellery_workshop"})
           && !UpdateImprovementAbilities::IsMicromanaged();
}

bool MayComeNext(const Improvement& improvement, const CellContext& cell)
{
    // Buildings go up one level at a time: on a cell whose highest building has level 1, only
    // those of level 2 pass.
    if (improvement.Level != cell.GetMaxImprovementLevel() + 1 || cell.HasTask(improvement.Id))
        return false;
    if (!improvement.Landscapes.empty() && !IsOneOf(cell.LandscapeId(), improvement.Landscapes))
        return false;
    const auto top = cell.GetLastImprovement();
    // A first-level building needs nothing beneath it. A higher one must be listed in
    // OpenImprovements of the cell's last improvement, so the right level alone is not enough.
    const bool isOpened =
        improvement.Level < 2 || (top && IsOneOf(improvement.Id, GetImprovement(top->Name()).OpenImprovements));
    return isOpened && !IsWithheld(improvement.Id);
}

/// Null when the people know all that it takes.
TechContext* MissingTech(const Improvement& improvement)
{
    // When the lookup gives null, the building counts as needing no tech.
    TechContext* tech = FindIn(GameContext::Current().Techs, improvement.RequiredTechId);
    return tech && !tech->Explored() ? tech : nullptr;
}

/// The one building that the tutorial allows now; empty while the choice is free.
std::string_view AdvisedImprovement()
{
    const Events::Globals& globals = Global::GlobalsEvent();
    return globals.tutorial_mode ? globals.UnlockedImprovement : std::string_view();
}

bool CanBuild(const Improvement& improvement, const CellContext& cell)
{
    // While the tutorial names a building, that name alone decides, and the tech and ruin checks
    // below are not reached.
    if (!AdvisedImprovement().empty())
        return improvement.Id == AdvisedImprovement();
    return !MissingTech(improvement) && !cell.HasTaskEndsWith(RuinSuffix);
}

void AddToList(std::string& list, const std::string& name)
{
    // The comma goes in front of each name but the first, so the list neither starts nor ends with
    // one.
    list.append(list.empty() ? "" : LocalizationManager::Mark(',')).append(name);
}

std::string OpensText(const Improvement& improvement)
{
    std::string names;
    for (const std::string& id : improvement.OpenImprovements)
        AddToList(names, NameText(id));
    // An empty list gives an empty text, which lets Notes join the result without a check.
    return names.empty() ? "" : LM("improvement_open_text", names);
}

std::string Notes(const Improvement& improvement, const CellContext& cell)
{
    // Kept apart from the notes, because the pasture's extra line is added only if it differs from
    // this text; otherwise the player would read the same line twice.
    const std::string opens = OpensText(improvement);
    std::string notes = HousesText(improvement) + opens;
    // By the water a pasture also leads to what a garden does.
    if (improvement.Id == Consts::Builds::Pasture
        && IsOneOf(cell.LandscapeId(), {Landscape::Floodplain, Landscape::Shore}))
        if (const std::string more = OpensText(GetImprovement(Consts::Builds::VegetableGarden)); more != opens)
            notes += more;
    // This note and the next one name the two reasons for which CanBuild refuses a building
    // outside the tutorial, so a change there belongs here too.
    if (const TechContext* tech = MissingTech(improvement))
        notes += "\n" + LM("ui_tech_requirements", LM(tech->Name()));
    if (cell.HasTaskEndsWith(RuinSuffix))
        notes += "\n" + LM("improvement_fix_ruins");
    return notes;
}

/// The land itself yields none of what its building site costs.
std::string StoppedText(const Improvement& improvement, const CellContext& cell)
{
    ResourceTexts::Amounts stopped;
    // Only the production of the land's own source is looked at, and amounts that ShowValue turns
    // down are left out. If a site costs two resources and the land yields one of them, just that
    // one is listed.
    for (const ResourceAmount& cost : improvement.Cost)
        if (const float yield = cell.Resource(cost.ResourceId).Source().Production(); Global::ShowValue(yield))
            stopped.push_back({cost.ResourceId, yield});
    return stopped.empty() ? "" : LM("improvement_description_stopped", ResourceTexts::Grouped("-", stopped));
}

std::string BuildText(const Improvement& improvement, const CellContext& cell)
{
    // The same test as in CanBuild, turned round: the text explains why the tutorial holds this
    // button back.
    const bool isTooEarly = !AdvisedImprovement().empty() && improvement.Id != AdvisedImprovement();
    return LM("improvement_desctiption", NameText(improvement.Id), LM(improvement.Description),
              Global::GetImprovementCostText(improvement) + StoppedText(improvement, cell),
              Global::GetImprovementRentText(improvement),
              Global::GetImprovementBonusText(improvement) + MummyText(improvement), Notes(improvement, cell),
              LM("improvement_description_order") + " ", isTooEarly ? LM("tutorial_improvement_locked") : "");
}

ActivatedAbilityParameters BuildButton(const Improvement& improvement)
{
    const std::string& id = improvement.Id;
    // The functions capture a copy of the id and look the improvement up when they run, so they
    // hold no reference to the argument, and the text follows the present state of the cell.
    return {.Name = Improvement::ToAbilityName(id),
            .DynamicText = [id](const IEffectSource& button) { return BuildText(GetImprovement(id), *button.Cell()); },
            .Condition = [id](CellContext& cell) { return CanBuild(GetImprovement(id), cell); },
            .Effect = CreateImprovementEffect(improvement)};
}

std::string LandText(const CellContext& cell, const std::string& state)
{
    return LM("task_improvements_land_text", LM(cell.CellLandType().Name), LM(cell.CellLandType().Description), state,
              cell.GetBonusTextForLand());
}

std::string StateText(const CellTask& menu, const CellContext& cell)
{
    std::string offered;
    // Buttons that cannot be used now, such as those waiting for a tech, stay in the menu but are
    // not named as on offer.
    for (const auto& button : menu.ActivatedAbilities)
        if (button->CanActivate() && button->CanShow())
            AddToList(offered, LM(button->Name()));
    if (!offered.empty())
        return LM("task_improvements_text", offered);
    // With a building on the cell there is still something to demolish, so the text speaks only of
    // building.
    return cell.HasAnyImprovement() ? LM("task_improvements_nothing_to_build_text")
                                    : LM("task_improvements_nothing_to_build_or_demolish_text");
}

}

TaskTemplate ImprovementsTaskTemplate::CreateTemplate()
{
    // The text is put together from the buttons that the menu holds at that moment, so it relies
    // on the triggered ability below to keep them up to date.
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText(
            [](CellTaskContext& menu, CellContext& cell) { return LandText(cell, StateText(menu.Task(), cell)); })
        .AssignRule(
            {.WorkerRequired = false, .Condition = [](CellTask&, CellContext& cell) { return !IsWaterCourse(cell); }})
        .WithParameters({.Endless = true, .TaskIconId = "icon_building", .TaskBackgroundId = "work_green"})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnSourceChanged(), .Effect = UpdateImprovementAbilities()});
}

TaskTemplate LandTypeTaskTemplate::CreateTemplate()
{
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([](CellTaskContext&, CellContext& cell) {
            // This task is given no buttons, so the state is a fixed text and StateText is not
            // needed.
            return LandText(cell, LM("task_improvements_nothing_to_build_or_demolish_text"));
        })
        .AssignRule(
            {.WorkerRequired = false, .Condition = [](CellTask&, CellContext& cell) { return IsWaterCourse(cell); }})
        .WithParameters(
            {.Endless = true, .PassiveEffect = true, .TaskIconId = "icon_building", .TaskBackgroundId = "work_blue"});
}

bool UpdateImprovementAbilities::IsMicromanaged()
{
    return Global::GameParamSelected("micromanagement_construction");
}

ActivatedAbilityParameters UpdateImprovementAbilities::AddCompletedImprovementIcon(const Improvement& improvement)
{
    // The condition is always false, so the button carries no order; it is there for its picture
    // and text.
    return {.Name = Improvement::ToAbilityName(improvement.Id),
            .DynamicText = [id = improvement.Id](const IEffectSource&) { return StandingText(GetImprovement(id)); },
            .Condition = [](CellContext&) { return false; }};
}

void UpdateImprovementAbilities::ResolveEffect()
{
    const CellContext& cell = Cell();
    // The source is the standing menu or, in micromanagement, a finished building that fires the
    // same effect. Looking up the task by the source's own name serves both.
    const auto menu = cell.FindTask(Source()->Task()->Name);
    std::vector<ActivatedAbilityParameters> buttons;
    for (const auto& [id, improvement] : GameContext::Current().Improvements) {
        if (!MayComeNext(*improvement, cell))
            continue;
        // A missing tech does not drop the building: the menu is registered with the tech, the
        // button is added all the same, and CanBuild refuses it until the tech is explored.
        if (TechContext* tech = MissingTech(*improvement))
            tech->AddDependecy(*menu);
        buttons.push_back(BuildButton(*improvement));
    }
    if (IsMicromanaged())
        AddStandingImprovements(*menu, buttons);
    // The buttons are gathered first and handed over in one call, with the new buildings ahead of
    // the standing ones.
    menu->SetActivatedAbilities(std::move(buttons));
}

void UpdateImprovementAbilities::AddStandingImprovements(CellTaskContext& menu,
                                                         std::vector<ActivatedAbilityParameters>& buttons)
{
    const auto standing = Cell().GetImprovements(); // the newest first
    // Only the newest building gets a demolition button, as the ones beneath it have to wait until
    // it is gone.
    if (!standing.empty())
        buttons.push_back(DemolishImprovementEffect::Button(*standing.front()));
    // A bare cell shows the icon of its land, a built one that of its newest building. An empty
    // icon id leaves the present icon alone.
    const std::string& iconId = standing.empty() ? Cell().CellLandType().IconId : Picture(standing.front()->Id).IconId;
    if (!iconId.empty())
        menu.SetIfChanged(&CellTask::TaskIconId, iconId);
    for (const auto& improvement : standing)
        if (improvement->Id != menu.Name())
            buttons.push_back(AddCompletedImprovementIcon(*improvement));
}
