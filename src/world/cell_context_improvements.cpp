#include "core/base/consts.h"
#include "core/rules/global.h"
#include "core/settings/localization_manager.h"
#include "core/base/math_utility.h"
#include "events/engine/globals.h"
#include "societies/society_context.h"
#include "world/cell_context.h"
#include "world/resource_texts.h"
#include "world/strategic_improvement.h"
#include "world/task_names.h"

namespace {

constexpr std::string_view ResourceDevelopment = "resource_development";

/// Overgrown and wet land shows the bonus of what it would be when cleared.
std::string_view BonusLandOf(std::string_view landTypeId)
{
    using Land = Consts::LandType;
    if (landTypeId == Land::Thicket || landTypeId == Land::SwampGathering)
        return Land::Savanna;
    return landTypeId == Land::Wildgrove ? Land::Grassland : landTypeId;
}

}

CellContext::TaskPtr CellContext::GetLastImprovement() const
{
    TaskPtr last;
    int highest = 0;
    for (const TaskPtr& task : _assignedTasks) {
        if (!task->Task().IsImprovement)
            continue;
        const Improvement* improvement = FindIn(GameContext::Current().Improvements, task->Name());
        if (improvement && (!last || improvement->Level > highest)) {
            last = task;
            highest = improvement->Level;
        }
    }
    return last;
}

int CellContext::GetMaxImprovementLevel() const
{
    using Land = Consts::LandType;
    for (const std::string_view unbuildable :
         {Land::Thicket, Land::Wildgrove, Land::SwampGathering, Land::SwampHunting})
        if (LandTypeId() == unbuildable)
            return -1;
    const TaskPtr last = GetLastImprovement();
    return last ? FindIn(GameContext::Current().Improvements, last->Name())->Level : 0;
}

std::vector<std::shared_ptr<Improvement>> CellContext::GetImprovements() const
{
    const auto& known = GameContext::Current().Improvements;
    std::vector<std::shared_ptr<Improvement>> improvements;
    for (const TaskPtr& task : _assignedTasks)
        if (const auto found = known.find(task->Name()); task->Task().IsImprovement && found != known.end())
            improvements.push_back(found->second);
    return improvements;
}

OrderedMap<std::string, float> CellContext::GetImprovementBonus() const
{
    OrderedMap<std::string, float> bonus;
    const TaskPtr improvement = GetLastImprovement();
    if (!improvement)
        return bonus;

    const GameContext& game = GameContext::Current();
    const std::string& name = improvement->Name();
    const bool isTemple = name == Consts::Builds::Temple || name == Consts::Builds::Palace;
    const float templeFactor = isTemple ? game.TempleBonusModifier() : 1;
    const std::vector<TaskPtr> modifierTasks = ModifierModifiersTasks();
    for (const auto& [resourceId, price] : improvement->Task().Prices) {
        const TaskPriceModifiers kind =
            ImprovementModifiers::Of(name).GetResourceModifierFor(resourceId, ImprovementModifiersType::Bonus);
        // What raiders and tax collectors find: the cell scales the building's own yield, but not what its kind has
        // gained, as it does for the workers in TaskYield::OfBuilding.
        const float value = kind.Apply(templeFactor * price * ProductivityModifier());
        bonus[resourceId] = CellTaskContext::ApplyModifyModifiers(value, resourceId, "builds", modifierTasks);
    }
    return bonus;
}

CellContext::TaskPtr CellContext::GetWonderTask() const
{
    const auto found = std::ranges::find_if(_assignedTasks, [](const TaskPtr& task) { return task->Task().IsWonder; });
    return found == _assignedTasks.end() ? nullptr : *found;
}

// What the people of a land cell have built up

void CellContext::AddStrategicImprovement(const StrategicImprovement& definition)
{
    const auto improvement = std::make_shared<StrategicImprovementContext>(*this, definition.Clone());
    _strategicImprovements->Add(improvement);
    improvement->SetLevel(1);
    UpdateProductivity();
    NotifySubscribers();
}

void CellContext::AddStrategicImprovementUpgrade(std::shared_ptr<StrategicImprovementUpgrade> definition)
{
    _strategicImprovementUpgrades->Add(std::make_shared<StrategicImprovementUpgradeContext>(std::move(definition)));
    NotifySubscribers();
}

int CellContext::GetStrategicImprovementsLevel() const
{
    return _strategicImprovements->empty() ? 0 : (*_strategicImprovements)[0]->Level();
}

std::vector<CellContext::TaskPtr> CellContext::ExploredStrategicResources() const
{
    std::vector<TaskPtr> explored;
    std::ranges::copy_if(_assignedTasks, std::back_inserter(explored), [](const TaskPtr& task) {
        return task->Task().IsStrategicResource && task->Task().StrategicResourceExplored;
    });
    return explored;
}

void CellContext::UpdateStrategicImprovements()
{
    const TaskPtr society = FindTask(TaskNames::CreateSociety);
    if (!society)
        return;

    const auto findUpgrade = [&](std::string_view improvementId) {
        const auto& upgrades = _strategicImprovementUpgrades->Items();
        return std::ranges::find(upgrades, improvementId, &StrategicImprovementUpgradeContext::StrategicImprovementId);
    };
    const auto& improvements = _strategicImprovements->Items();
    std::vector<std::shared_ptr<StrategicImprovementContext>> developing;
    for (const auto& improvement : improvements)
        if (findUpgrade(improvement->Id()) != _strategicImprovementUpgrades->end())
            developing.push_back(improvement);
    const auto development = std::ranges::find(improvements, ResourceDevelopment, &StrategicImprovementContext::Id);
    if (development != improvements.end() && !ExploredStrategicResources().empty())
        developing.push_back(*development);

    for (const auto& improvement : developing) {
        if (improvement->Id() != ResourceDevelopment)
            StrengthenSociety(*society, (*findUpgrade(improvement->Id()))->Bonuses());
        else if (ID() == Consts::Cells::Capital)
            Global::GlobalsEvent().StrategicResourceDeveloped = true;
        improvement->SetLevel(improvement->Level() + 1);
    }
}

void CellContext::StrengthenSociety(CellTaskContext& society, const OrderedMap<std::string, float>& bonuses)
{
    CellTask& task = *society.Record();
    for (const auto& [resourceId, amount] : bonuses) {
        task.PriceModifiers[resourceId].AddModifier += amount;
        task.Prices[resourceId] += amount;
    }
    society.Initialize(); // a resource that is new to it needs its line
    society.UpdateProductivity(WorkersCount());
    if (::SocietyContext* owner = FindSociety(); owner && owner->ControlType() != SocietyControlType::Independent)
        owner->UpdateCellResources(*this);
}

void CellContext::KeepDuesModifiers()
{
    if (const TaskPtr society = FindTask(TaskNames::CreateSociety))
        _cell->DuesModifiers = society->Task().PriceModifiers;
}

// Questions of other rules

std::string CellContext::GetBonusTextForLand() const
{
    const ::CellLandType* land = FindIn(GameContext::Current().CellLandTypes, BonusLandOf(LandTypeId()));
    return land ? ResourceTexts::List("+", land->Bonus) : "";
}

std::string CellContext::GetLandBonusText() const
{
    std::string bonus = ResourceTexts::List("+", CellLandType().Bonus);
    const ::SocietyContext* society = FindSociety();
    if (society && society->ControlType() != SocietyControlType::Independent) {
        const float army = society->GetRemoveArmyModifier(*this)
                           * (society->GetArmyPerCell(*this) * ::SocietyContext::ArmyPerCellModifier);
        if (army >= 0.1f)
            bonus += ' ' + ResourceTexts::List("+", {{"army", army}});
    }
    constexpr int populationLimit = 1; // what a region adds to it
    return LM("ability_improve_society_population_region_bonus",
              GameContext::Current().GetVarnuCellPopulationModifier() * 1000, bonus, populationLimit);
}

bool CellContext::IsCellAttacked() const
{
    return std::ranges::any_of(TaskNames::Attacks, [this](std::string_view name) { return HasTask(name); });
}

bool CellContext::AnyAnimalTaskAssigned() const
{
    return std::ranges::any_of(TaskNames::Animals, [this](std::string_view name) { return HasTask(name); });
}

std::string CellContext::GetCellLandSound() const
{
    return LandGenerated() ? CellLandType().Sound : "district_wind";
}
