/*
 * Runs one improvement of a land cell: prices its next level, starts and cancels the work on it,
 * and makes the texts and map picture that go with it. UpgradeLevel creates the cell's task,
 * DescribeUpgrade fills it in, and the task names the events for its end; SetLevel and
 * CancelUpgradeLevel drop the work flag again. That flag says which improvement is meant and the
 * cell's task says that work is on, so both are read together. The tooltips are stored in the
 * record and stay as written until UpdateTooltip runs again.
 */
#include "world/strategic_improvement.h"

#include "combat/combat_controller.h"
#include "core/base/consts.h"
#include "core/base/describe.h"
#include "core/rules/global.h"
#include "core/settings/localization_manager.h"
#include "core/base/log.h"
#include "core/base/math_utility.h"
#include "core/base/random.h"
#include "tasks/framework/orders.h"
#include "tasks/improvements/strategic/strategic_improvement_upgrade.h"
#include "world/resource_texts.h"

template const ClassInfo& ClassOf<StrategicImprovement>();

namespace {

// For texts that show a single number: the first entry in the map's order, or 0 when there is no
// bonus.
float FirstOf(const OrderedMap<std::string, float>& bonus)
{
    return bonus.empty() ? 0 : bonus.begin()->second;
}

}

std::shared_ptr<StrategicImprovement> StrategicImprovement::Clone() const
{
    const auto copy = std::static_pointer_cast<StrategicImprovement>(CopyRecord(*this));
    // A running task belongs to the cell of the source, so the copy starts without one.
    copy->UpgradeActivated = false;
    return copy;
}

StrategicImprovementContext::StrategicImprovementContext(CellContext& cell,
                                                         std::shared_ptr<StrategicImprovement> improvement)
    : _improvement(std::move(improvement)), _cell(cell)
{
    // Only a technology still to be discovered is worth following. It has to be in Techs by now,
    // since a missing one is not subscribed to here.
    if (!CanBeUpgraded())
        if (TechContext* tech = FindIn(GameContext::Current().Techs, _improvement->RequiredTechId))
            tech->AddDependecy(*this);
}

std::string StrategicImprovementContext::Name() const
{
    return LM("strategic_improvement_" + Id() + "_name");
}

// UpdateMapObject does nothing until Builded is set, so set that first if this call is to bring up
// the picture.
void StrategicImprovementContext::SetLevel(int value)
{
    _improvement->Level = value;
    _improvement->UpgradeActivated = false;
    UpdateTooltip();
    NotifySubscribers();
    UpdateMapObject();
}

// Half as much again for each level reached: level 0 gives 1, level 1 gives 1.5, level 2 gives
// 2.25.
float StrategicImprovementContext::CostIncrementByLevel() const
{
    float factor = 1;
    for (int level = 0; level < Level(); ++level)
        factor *= 1.5f;
    return factor;
}

bool StrategicImprovementContext::CanBeUpgraded() const
{
    if (_improvement->RequiredTechId.empty())
        return true;
    const TechContext* tech = FindIn(GameContext::Current().Techs, _improvement->RequiredTechId);
    // An id that Techs does not hold counts as undiscovered and blocks the upgrade.
    return tech && tech->Explored();
}

float StrategicImprovementContext::Decentralization() const
{
    // A reduction of 25 gives 0.75. From 100 on the work is free, and a negative value cannot
    // raise the cost above the normal one.
    return std::clamp(1 - GameContext::Current().GetImprovementCostFromDecentralization() / 100, 0.0f, 1.0f);
}

float StrategicImprovementContext::GetCostModifierByLand() const
{
    using Landscape = Consts::LandscapeType;
    const std::string& landscape = _cell.LandscapeId();
    if (landscape == Landscape::Savannah || landscape == Landscape::Mountains)
        return 6;
    return landscape == Landscape::Desert ? 9 : 1;
}

float StrategicImprovementContext::Suitability() const
{
    if (Id() == "administration")
        return 1; // it does the same everywhere
    // The first upgrade of the cell that matches decides, and further ones do not add up. 50
    // percent gives 1.5.
    for (const auto& upgrade : _cell.StrategicImprovementUpgrades())
        if (upgrade->StrategicImprovementId() == Id())
            return 1 + upgrade->Percent() / 100.0f;
    return 1;
}

bool StrategicImprovementContext::UpgradeLevel()
{
    if (!Orders::CanUpgrade(_cell, *this))
        return false;
    if (Global::Switches().InstantBuildingModeEnabled) {
        // Raised before the event runs, so that its handlers already find the flag set. No task is
        // made in this mode.
        _improvement->UpgradeActivated = true;
        GameContext::Current().RunEvent("CompleteStrategicImprovement", &_cell);
        return true;
    }
    // The task alone could belong to another improvement of the cell, so the flag is asked as
    // well. Repeating the order then does not restart the work.
    if (UpgradeActivated() && _cell.HasTask(StrategicImprovementUpgradeTaskTemplate::TaskName))
        return true; // it goes on
    _cell.CancelTask(_cell.ActiveTask(), false, true);
    const auto kind = std::make_shared<StrategicImprovementUpgradeTaskTemplate>(_cell, *this);
    if (!TaskTemplate::CreateTaskFrom(kind, _cell, [this](CellTask& task) { DescribeUpgrade(task); }))
        return false;
    // Leaves the flag on this improvement alone, so that no two on the cell claim the same task.
    for (const auto& each : _cell.StrategicImprovements())
        each->_improvement->UpgradeActivated = each.get() == this;
    return true;
}

// Called back while the task is being created. The name must stay the one that UpgradeLevel and
// CancelUpgradeLevel look for with HasTask.
void StrategicImprovementContext::DescribeUpgrade(CellTask& task) const
{
    const std::string& animation = _improvement->WorkerAnimationId;
    task.Name = StrategicImprovementUpgradeTaskTemplate::TaskName;
    task.Capacity = 1;
    task.Complexity = Duration();
    task.TaskIconId = IconId();
    task.TaskBackgroundId = "work_gold";
    task.WorkerAnimationId = animation;
    if (Id() != "administration")
        task.WorkerBackgroundId = animation == "work_man_building" ? "district_builder" : "district_pasture";
    task.CancelableWhenEmpty = true;
    task.FinalEventId = "CompleteStrategicImprovement";
    task.CancelEventId = "CancelStrategicImprovement";
    task.TaskEffect = true;
    task.WorkerRequired = true;
    task.SourceTypeId = "building";
    // Negative because the price is taken from the player. A cost of 10 at level 2 in a savannah
    // with decentralization at 0.75 gives -(10 * 2.25 * 6 * 0.75) = -101.25. ToCostText multiplies
    // the same factors for display, so change both together.
    for (const auto& [resourceId, cost] : Cost())
        task.Prices[resourceId] = -(cost * CostIncrementByLevel() * GetCostModifierByLand() * Decentralization());
}

void StrategicImprovementContext::CancelUpgradeLevel()
{
    // The notice of a cancelled upgrade may come when the next one has begun.
    if (!_cell.HasTask(StrategicImprovementUpgradeTaskTemplate::TaskName))
        _improvement->UpgradeActivated = false;
}

// Null also comes back when the id names no known technology, so null does not prove that the
// upgrade is allowed; ask CanBeUpgraded for that.
const TechContext* StrategicImprovementContext::MissingTech() const
{
    return CanBeUpgraded() ? nullptr : FindIn(GameContext::Current().Techs, _improvement->RequiredTechId);
}

void StrategicImprovementContext::OnDependencyChanded()
{
    // Hundreds follow each technology, and only its name and its discovery matter to them.
    if (const TechContext* tech = MissingTech(); !tech || tech->Name() != _missingTechName)
        UpdateTooltip();
}

std::string StrategicImprovementContext::Description() const
{
    return LM("strategic_improvement_" + Id() + "_description");
}

std::string StrategicImprovementContext::Tooltip() const
{
    const TechContext* tech = MissingTech();
    return LM("ui_strategic_improvements_details", Name(), Level() + 1, Description(), "",
              BonusText(CombatController::GetTotalFortressBonus()), CostText(),
              tech ? "\n" + LM("ui_tech_requirements", tech->Name()) : "", LM("ui_strategic_improvements_hint"));
}

std::string StrategicImprovementContext::BuildedTooltip() const
{
    return LM("ui_strategic_improvements_tooltip",
              "\n<color=green>" + BonusText(CombatController::GetTotalFortressBonus()) + "</color>", Name(),
              Description());
}

// The technology's name is remembered along with the texts, because OnDependencyChanded compares
// against it to skip needless rebuilding. Subscribers are told last, when both texts are new.
void StrategicImprovementContext::UpdateTooltip()
{
    const TechContext* tech = MissingTech();
    _missingTechName = tech ? tech->Name() : "";
    _improvement->BuildedTooltip = BuildedTooltip();
    _improvement->Tooltip = Tooltip();
    NotifySubscribers();
}

std::string StrategicImprovementContext::BonusText(float fortressBonus) const
{
    // The text's key decides which arguments it gets and in what order, so a new key with other
    // placeholders needs its own branch.
    const std::string& key = _improvement->BonusTextId;
    LocalizationManager::Arguments arguments;
    if (key == "ui_strategic_improvement_bonus_to_fortress") {
        // The factor comes as a fraction: 0.25 is shown as 25.
        arguments = {fortressBonus * 100, FirstOf(Bonus()), "sword"};
    } else if (key == "ui_strategic_improvement_bonus_to_strategic_resources") {
        arguments = {GetBonusForStrategicResources()};
    } else if (key == "necropolis_bonus_text") {
        arguments = {MathUtility::ToShortText(FirstOf(Bonus()))};
    } else {
        for (const auto& [resourceId, amount] : Bonus()) {
            // The extra warriors are added after the land's factor and are not multiplied by it.
            // Barracks with an amount of 4, suitability 1.5 and level 3 show 1.5 * 4 + 3 = 9
            // before completion; once Builded is set, one level less counts and they show 8.
            arguments.emplace_back(MathUtility::ToPlainText(Suitability() * amount + ExtraWarriors()));
            arguments.emplace_back(Consts::Resource::ResourceToIcon(resourceId));
        }
    }
    std::string text = LocalizationManager::GetFormatted(key, arguments);

    if (Id() == "settlements")
        text += LM("ui_strategic_improvement_bonus_to_population", LimitFromSettlements);
    const TechContext* bureaucracy = FindIn(GameContext::Current().Techs, "tech_hereditary_bureaucracy");
    if (Id() == "administration" && bureaucracy && bureaucracy->Explored())
        text += "\n" + LM("necropolis_bonus_text", MathUtility::ToShortText(DecentralizationFromAdmin));
    return text;
}

std::string StrategicImprovementContext::CostText() const
{
    return CostText(ToCostText("-", CostIncrementByLevel()), Duration());
}

std::string StrategicImprovementContext::CostText(const std::string& perTurn, int turns)
{
    return LM("ui_strategic_improvement_cost", perTurn, turns);
}

// Puts in the factors for land and decentralization itself, so the modifier should carry just the
// level's factor. Amounts stay positive, and the sign is only handed on to the text.
std::string StrategicImprovementContext::ToCostText(std::string_view sign, float modifier) const
{
    ResourceTexts::Amounts costs = ResourceTexts::ToAmounts(Cost());
    for (ResourceAmount& cost : costs)
        cost.Amount = GetCostModifierByLand() * (cost.Amount * modifier) * Decentralization();
    return ResourceTexts::Grouped(sign, costs);
}

std::string StrategicImprovementContext::GetBonusForStrategicResources() const
{
    // Deposits that bring the same resource are merged: 2 and 3 become one entry of 5. Ids without
    // a known resource are passed over.
    OrderedMap<std::string, float> sums;
    for (const auto& task : _cell.ExploredStrategicResources())
        if (const auto* resource = FindIn(GameContext::Current().StrategicResources, task->Task().StrategicResourceId))
            for (const ResourceAmount& bonus : resource->Bonus)
                sums[bonus.ResourceId] += bonus.Amount;
    return ResourceTexts::List("+", ResourceTexts::ToAmounts(sums));
}

void StrategicImprovementContext::UpdateMapObject()
{
    if (!Builded())
        return;
    // The first thing built on a cell chooses the picture for all of them.
    if (_cell.StrategicImprovementsMapObjectId().empty()) {
        const std::string_view picture = Id() == "pastures" ? "Pasture" : "Houses";
        const int number = Random::Instance().Rules.Range(1, 5);
        // Stored on the cell, so the random number is drawn once and later improvements reuse the
        // same object, for example one ending in "_obj_Houses_3".
        _cell.SetStrategicImprovementsMapObjectId(_cell.ID() + "_obj_" + std::string(picture) + '_'
                                                  + std::to_string(number));
    }
    const std::string& objectId = _cell.StrategicImprovementsMapObjectId();
    MapObjectContext* object = GameContext::Current().Varnu->FindMapObject(objectId);
    if (!object)
        return LogError("MapObject not found: " + objectId + " at " + _cell.ID());
    // Shown once. If the object was not found above, Visible stays false and a later call tries
    // again.
    if (Visible())
        return;
    object->ShowImmediately("", false, true);
    SetVisible(true);
}
