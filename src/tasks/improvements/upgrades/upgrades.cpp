/*
 * Holds the table of lasting building upgrades and turns a chosen row into a task beside the
 * building. CreateUpgradeTaskEffect picks the class for the line, hands it the row and the worker
 * price, and puts its task on the cell. That task either raises the productivity of the building
 * or adds a percentage to a modifier of the whole realm, which it takes back when it is removed.
 * Only the bonus key and the rate are saved; the class supplies the line, and key and line
 * together lead back to the row.
 */
#include "tasks/improvements/upgrades/upgrades.h"

#include "tasks/improvements/buildings/improvement_costs.h"
#include "tasks/task_kind.h"

// The improvement id is not saved, so each line has its own class whose default constructor
// supplies it, also for a restored object.
class PastureUpgradesTaskTemplate : public ImprovementUpgradeTaskTemplate {
public:
    PastureUpgradesTaskTemplate() : ImprovementUpgradeTaskTemplate("pasture") {}

    BOOST_DESCRIBE_CLASS(PastureUpgradesTaskTemplate, (ImprovementUpgradeTaskTemplate), (), (), ())
};

class FieldGrainUpgradesTaskTemplate : public ImprovementUpgradeTaskTemplate {
public:
    FieldGrainUpgradesTaskTemplate() : ImprovementUpgradeTaskTemplate("field_grain") {}

    BOOST_DESCRIBE_CLASS(FieldGrainUpgradesTaskTemplate, (ImprovementUpgradeTaskTemplate), (), (), ())
};

class FieldFlaxUpgradesTaskTemplate : public ImprovementUpgradeTaskTemplate {
public:
    FieldFlaxUpgradesTaskTemplate() : ImprovementUpgradeTaskTemplate("field_flax") {}

    BOOST_DESCRIBE_CLASS(FieldFlaxUpgradesTaskTemplate, (ImprovementUpgradeTaskTemplate), (), (), ())
};

class WorkshopUpgradesTaskTemplate : public ImprovementUpgradeTaskTemplate {
public:
    WorkshopUpgradesTaskTemplate() : ImprovementUpgradeTaskTemplate("workshop") {}

    BOOST_DESCRIBE_CLASS(WorkshopUpgradesTaskTemplate, (ImprovementUpgradeTaskTemplate), (), (), ())
};

// Its own class and task name keep this line apart from the other one that belongs to the
// workshop.
class JewelleryWorkshopUpgradesTaskTemplate : public ImprovementUpgradeTaskTemplate {
public:
    JewelleryWorkshopUpgradesTaskTemplate() : ImprovementUpgradeTaskTemplate("jewellery_workshop") {}

    BOOST_DESCRIBE_CLASS(JewelleryWorkshopUpgradesTaskTemplate, (ImprovementUpgradeTaskTemplate), (), (), ())
};

class BarracksUpgradesTaskTemplate : public ImprovementUpgradeTaskTemplate {
public:
    BarracksUpgradesTaskTemplate() : ImprovementUpgradeTaskTemplate("barraks") {}

    BOOST_DESCRIBE_CLASS(BarracksUpgradesTaskTemplate, (ImprovementUpgradeTaskTemplate), (), (), ())
};

// These classes are defined in this source alone, so their ClassOf functions have to be
// instantiated here.
template const ClassInfo& ClassOf<PastureUpgradesTaskTemplate>();
template const ClassInfo& ClassOf<FieldGrainUpgradesTaskTemplate>();
template const ClassInfo& ClassOf<FieldFlaxUpgradesTaskTemplate>();
template const ClassInfo& ClassOf<WorkshopUpgradesTaskTemplate>();
template const ClassInfo& ClassOf<JewelleryWorkshopUpgradesTaskTemplate>();
template const ClassInfo& ClassOf<BarracksUpgradesTaskTemplate>();

namespace {

// clang-format off
constexpr ImprovementUpgrade ImprovementUpgrades[] = {
    {"pasture", "food", "ability_pasture_upgrade_food", "icon_spike", "food", 0.1f},
    {"pasture", "production", "ability_pasture_upgrade_production", "icon_hammer", "production", 0.1f},
    {"pasture", "pyramids", "ability_pasture_upgrade_pyramids", "icon_pyramids", {}, {},
     &Global::WonderDiscountModifier, 5},
    {"field_grain", "food", "ability_field_grain_upgrade_food", "icon_spike", "food", 0.1f},
    {"field_grain", "population", "ability_field_grain_upgrade_population", "icon_varnuian_plus", {}, {},
     &Global::WorkersFoodDiscountModifier, 10},
    {"field_flax", "production", "ability_field_flax_upgrade_production", "icon_hammer", "production", 0.1f},
    {"field_flax", "luxury", "ability_field_flax_upgrade_luxury", "icon_luxury", "luxury", 0.05f},
    {"workshop", "production", "ability_workshop_upgrade_production", "icon_hammer", "production", 0.1f},
    {"workshop", "cost", "ability_workshop_upgrade_cost", "icon_building", {}, {},
     &Global::ImprovementCostDiscountModifier, 5},
    {"jewellery_workshop", "production", "ability_jewellery_workshop_upgrade_luxury", "icon_luxury", "luxury", 0.05f},
    {"jewellery_workshop", "cost", "ability_jewellery_workshop_upgrade_cost", "icon_temple", {}, {},
     &Global::TempleBonusModifier, 5},
    {"barraks", "production", "ability_barracks_upgrade_productivity", "icon_warrior_plus", "army", 0.2f},
    {"barraks", "cost", "ability_barracks_upgrade_cost", "icon_warrior_minus", {}, {},
     &Global::BarracksDiscountModifier, 5},
};
// clang-format on

template <class Kind>
std::shared_ptr<ImprovementUpgradeTaskTemplate> NewUpgrade()
{
    // make_shared returns a pointer to the derived class, so this wrapper gives all lines one
    // function type for the table.
    return std::make_shared<Kind>();
}

// Each improvement id in the upgrades table needs an entry here, because CreateUpgradeTaskEffect
// uses the search result directly.
constexpr struct UpgradeLine {
    std::string_view ImprovementId;
    std::shared_ptr<ImprovementUpgradeTaskTemplate> (*NewKind)();
} UpgradeLines[] = {
    {"pasture", NewUpgrade<PastureUpgradesTaskTemplate>},
    {"field_grain", NewUpgrade<FieldGrainUpgradesTaskTemplate>},
    {"field_flax", NewUpgrade<FieldFlaxUpgradesTaskTemplate>},
    {"workshop", NewUpgrade<WorkshopUpgradesTaskTemplate>},
    {"jewellery_workshop", NewUpgrade<JewelleryWorkshopUpgradesTaskTemplate>},
    {"barraks", NewUpgrade<BarracksUpgradesTaskTemplate>},
};

std::string BuildingOf(std::string_view improvementId)
{
    return std::string(improvementId == "jewellery_workshop" ? "workshop" : improvementId);
}

}

// The rows live as long as the program, so effects and texts may hold references to them. Each row
// has either a resource with a fraction or a modifier with a percentage.
std::span<const ImprovementUpgrade> ImprovementUpgrade::All()
{
    return ImprovementUpgrades;
}

float ImprovementUpgrade::Rate(float workerFoodCost) const
{
    // A price of 0.5 with a fraction of 0.1 gives at most 0.05 and is lifted to 0.1. Modifier rows
    // have a fraction of 0 and also get 0.1, which their text and effect ignore.
    return std::max(0.1f, MathUtility::UnsignedToFloor(workerFoodCost * Fraction, 10));
}

std::string ImprovementUpgrade::Text(float rate) const
{
    return LM(std::string(AbilityName) + "_tooltip", MathUtility::ToShortText(Modifier ? Percent : rate));
}

TaskTemplate BesideBuilding(const std::string& taskName, std::string_view improvementId, const char* iconId)
{
    // The task takes itself off by name once its building is not found on the cell, so the name
    // set here and the one given to RemoveTaskEffect must agree.
    return TaskTemplate()
        .Name(taskName)
        .AssignRule({.WorkerRequired = false})
        .WithParameters({.Endless = true, .TaskIconId = iconId, .TaskBackgroundId = "work_green"})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnSourceChanged(),
                           .Condition = TargetSelector::NoTask(BuildingOf(improvementId)),
                           .Effect = RemoveTaskEffect(taskName)});
}

// The id is kept as a view, so it has to outlive the object, as the literals of the derived
// classes do.
ImprovementUpgradeTaskTemplate::ImprovementUpgradeTaskTemplate(std::string_view improvementId)
    : _improvementId(improvementId)
{
    // The first row of a line is its default, so the order of rows matters: field_grain starts
    // with food.
    Choose(*std::ranges::find(ImprovementUpgrades, improvementId, &ImprovementUpgrade::ImprovementId),
           Global::BasicWorkerFoodCost);
}

void ImprovementUpgradeTaskTemplate::Choose(const ImprovementUpgrade& upgrade, float workerFoodCost)
{
    _bonus = upgrade.Bonus;
    // The rate is fixed from the price given here; later prices do not change it.
    _value = upgrade.Rate(workerFoodCost);
}

const ImprovementUpgrade* ImprovementUpgradeTaskTemplate::Upgrade() const
{
    // The bonus key alone is not enough, as production and cost occur in several lines.
    const auto found = std::ranges::find_if(ImprovementUpgrades, [this](const ImprovementUpgrade& upgrade) {
        return upgrade.ImprovementId == _improvementId && upgrade.Bonus == _bonus;
    });
    // A saved key without a row gives null, and CanRestore then refuses the task.
    return found == std::end(ImprovementUpgrades) ? nullptr : found;
}

TaskTemplate ImprovementUpgradeTaskTemplate::CreateTemplate()
{
    const ImprovementUpgrade& upgrade = *Upgrade();
    TaskTemplate task = BesideBuilding(TaskNameFor(_improvementId), _improvementId, upgrade.IconId);
    task.DynamicText([&upgrade, rate = _value](auto&, auto&) { return upgrade.Text(rate); });
    if (!upgrade.Modifier) {
        // For jewellery_workshop the raise goes to the workshop, since BuildingOf maps both lines
        // to that building.
        const ChangeImprovementProductivity raise(BuildingOf(_improvementId), {{upgrade.ResourceId, _value}});
        return task.TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(), .Effect = raise});
    }

    const auto grant = [&upgrade](CellContext&) { Global::AddModifier(*upgrade.Modifier, upgrade.Percent); };
    // Takes off the same percentage of the same row, so the two cancel: the pyramids upgrade of
    // pasture adds 5 and later removes 5. Without this the realm would keep the bonus after the
    // building is gone.
    const auto withdraw = [&upgrade](CellContext&) { Global::RemoveModifier(*upgrade.Modifier, upgrade.Percent); };
    return task.TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(), .Effect = ActionOnResolveEffect(grant)})
        .RemovedRule({.Effect = ActionOnResolveEffect(withdraw)});
}

void CreateUpgradeTaskEffect::ResolveEffect()
{
    const auto kind = std::ranges::find(UpgradeLines, _upgrade.ImprovementId, &UpgradeLine::ImprovementId)->NewKind();
    // Must come before the task is created, since CreateTemplate reads the chosen key and rate;
    // otherwise the line's first row would apply.
    kind->Choose(_upgrade, _workerFoodCost);
    TaskTemplate::CreateTaskFrom(kind, Cell());
}
