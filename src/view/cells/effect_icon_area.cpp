/*
 * Each Add method turns a task or a group of works into an icon. SetPermission settles from the
 * cell's order lock whether it opens and which hint its tooltip gets, and Add then finds it a
 * place in the middle or in one of two side columns. ButtonsOf looks an icon up by its key and
 * builds the buttons from the abilities or improvements kept in it, so the icons have to be added
 * before. The cell is held by reference and must outlive the area.
 */
#include "view/cells/effect_icon_area.h"

#include "core/rules/global.h"
#include "core/settings/localization_manager.h"
#include "core/base/log.h"
#include "shell/common/qt_text.h"
#include "tasks/framework/orders.h"
#include "view/workers/cell_figures.h"

namespace {

constexpr std::string_view DepositSearch = "explore_strategic_resource_task";

const AbilityAssets& AssetsOf(const std::string& name)
{
    // The table must have at least one entry, since its first one stands in for a name that is not
    // found.
    const auto& table = GameContext::Current().AbilityAssets;
    if (const AbilityAssets* assets = FindIn(table, name))
        return *assets;
    LogError("Missing asset: " + name);
    return *table.begin()->second;
}

QString WarningOf(WorkLoss loss)
{
    return loss == WorkLoss::Spending ? ToQt(LM("cell_ability_tooltip_ends_building"))
           : loss == WorkLoss::Load   ? ToQt(LM("cell_ability_tooltip_ends_expedition"))
                                      : QString();
}

bool Demolishes(const std::shared_ptr<ActivatedAbility>& ability)
{
    // Goes by the name alone: an ability that demolishes needs this prefix, or its icon gets a
    // badge.
    return ability->Name().starts_with("ability_demolish_");
}

/// The button of a finished wonder only tells about it.
bool CanOrder(const std::shared_ptr<ActivatedAbility>& ability)
{
    return ability->CanActivate() && !ability->Task()->IsWonder;
}

/// Only a tapped button that can be pressed asks for the second tap. The texts of buildings bring their own words for
/// it.
void SetCallToConfirm(AbilityRow& row)
{
    // Removing the call doubles as the test for it: if the text got shorter, it had its own. Until
    // the tap the tooltip goes without the call, and the tapped one keeps it.
    const QString ownCall = ToQt(LM("improvement_description_order")), withCall = row.tooltip;
    row.tooltip.remove(ownCall);
    const bool hasOwn = row.tooltip != withCall;
    row.tappedTooltip = !row.canOrder ? row.tooltip
                        : hasOwn      ? withCall
                                      : withCall + '\n' + ToQt(LM("cell_ability_tooltip_confirm"));
}

}

EffectIconArea::EffectIconArea(const CellContext& cell) : _cell(cell), _society(SocietyContext::Of(cell))
{
}

// Icons

void EffectIconArea::AddEffectWithAbilities(CellContext::TaskPtr task, EffectRow row, Abilities abilities)
{
    const CellTask& record = task->Task();
    if (!record.Endless)
        row.label = QString::number(task->TurnsLeft());
    row.lockedTooltip = ToQt(record.TutorialTooltipText);

    Icon icon{.Row = std::move(row), .Task = std::move(task), .Abilities = std::move(abilities)};
    // A filtered copy. The icon itself keeps the hidden abilities too, because ButtonsOf numbers
    // namesakes over the full list.
    auto shown = icon.Abilities;
    std::erase_if(shown, std::not_fn(&ActivatedAbility::CanShow));
    SetPermission(icon, !shown.empty(), _cell.WorkersCount() > 0 && std::ranges::any_of(shown, CanOrder));
    // Must come after SetPermission, which sets both flags, and before Add, which reads
    // needsWorker. The buttons stay, so the icon still opens. An empty list passes this test as
    // well, but then both flags are false already.
    if (std::ranges::all_of(shown, Demolishes)) // no badge invites to that
        icon.Row.isReady = icon.Row.needsWorker = false;
    Add(std::move(icon), IsEmptyOfPeople(false));
}

void EffectIconArea::AddStrategicImprovements(EffectRow row, Improvements improvements)
{
    Icon icon{.Row = std::move(row), .Improvements = std::move(improvements)};
    // Unlike abilities, these are not held back here for want of a worker, only by the lock.
    SetPermission(icon, !icon.Improvements.empty(),
                  std::ranges::any_of(icon.Improvements, &StrategicImprovementContext::CanBeUpgraded));
    Add(std::move(icon), IsEmptyOfPeople(true));
}

void EffectIconArea::AddStrategicImprovementUpgrade(const StrategicImprovementUpgradeContext& upgrade)
{
    // Goes without SetPermission, so the flags of the row stay at their defaults.
    Add({.Row = {.key = ToQt(upgrade.Id()),
                 .iconId = ToQt(upgrade.IconId()),
                 .backgroundId = "work_green",
                 .tooltip = ToQt(upgrade.Tooltip())}},
        IsEmptyOfPeople(true));
}

/// Beside the people there is room for six. What only tells makes way for what can be done.
void EffectIconArea::Add(Icon icon, bool centralRow)
{
    // Right only means "beside the people" for now. The loop at the end deals out the columns
    // anew.
    icon.Place = centralRow ? Place::Central : Place::Right;
    _icons.push_back(std::move(icon));
    const auto isBeside = [](const Icon& one) { return one.Place != Place::Central; };
    // Checked after each icon, so there is never more than one too many, and erasing one is
    // enough.
    if (std::ranges::count_if(_icons, isBeside) > 2 * ColumnHeight) {
        const auto last = std::ranges::find_if(_icons.rbegin(), _icons.rend(), [&](const Icon& one) {
            return isBeside(one) && !one.Row.hasButtons && !one.Row.needsWorker;
        });
        // The base of a reverse iterator is one past its element, hence the step back: for an icon
        // at index 4 it is 5. When all can do something, the newest goes, which is a side icon, as
        // only such a one can exceed the limit.
        _icons.erase(std::prev(last == _icons.rend() ? _icons.end() : last.base()));
    }
    // Erasing moves the later icons up, so all are counted again: the first three stand left, the
    // next three right. If the second is dropped, the former fourth changes to the left.
    int count = 0;
    for (Icon& one : _icons)
        if (isBeside(one))
            one.Place = count++ < ColumnHeight ? Place::Left : Place::Right;
}

bool EffectIconArea::IsEmptyOfPeople(bool countsSociety) const
{
    // Workers always take up the middle, other people only while their cards are shown. For
    // strategic improvements a society takes it up even when the NPC amount is zero.
    return _cell.WorkersCount() == 0
           && (CellFigures::IsNpcCardsHidden(_cell) || (_cell.NpcAmount() == 0 && !(countsSociety && _society)));
}

// What is locked, and why

void EffectIconArea::SetPermission(Icon& icon, bool hasChoice, bool canRun) const
{
    const CellTask* task = icon.Task ? &icon.Task->Task() : nullptr;
    const OrderLock lock = Orders::LockOn(_cell, task);
    // At most one of hasButtons and needsWorker is set, as each asks for another lock. Under the
    // remaining locks both are false.
    icon.Row.hasButtons = hasChoice && lock == OrderLock::None;
    icon.Row.isReady = icon.Row.hasButtons && canRun;
    icon.Row.needsWorker = hasChoice && lock == OrderLock::NoWorker;
    icon.Row.offersBuilding =
        (icon.Row.hasButtons || icon.Row.needsWorker) && task && task->Name == TaskNames::BuildMenu;
    // Once the buttons are there, nobody needs to be told how to see them.
    if (icon.Row.hasButtons)
        icon.Row.openedTooltip = icon.Row.tooltip;
    // Has to follow the copy to openedTooltip, which must not get the hint. A locked task gives
    // the hint even if none of its abilities is shown now, but a task without abilities gives
    // none.
    if (hasChoice || (lock != OrderLock::None && !icon.Abilities.empty()))
        icon.Row.tooltip += '\n' + ToQt(LM(GetAdditionalTooltipText(task)));
}

std::string_view EffectIconArea::GetAdditionalTooltipText(const CellTask* task) const
{
    // What a worker would not change comes first.
    const OrderLock lock = Orders::LockOn(_cell, task);
    if (lock == OrderLock::Mummies)
        return "mummy_tooltip_click";
    // From here on the lock is Strangers, which has to mean that a society holds the cell:
    // _society is read below without a check.
    if (lock != OrderLock::Strangers)
        return _cell.WorkersCount() == 0 ? "task_set_workers_text" : "cell_effect_tooltip_click";
    if (task && task->Name == DepositSearch)
        return "cell_effect_tooltip_conquer_click_2";
    if (_society->IsOnCityMap() || (task && task->Name == TaskNames::BuildMenu))
        return "cell_effect_tooltip_annexate_click";
    return "cell_effect_tooltip_conquer_click";
}

// Buttons

std::vector<EffectIconArea::Button> EffectIconArea::ButtonsOf(const QString& key) const
{
    const auto icon = std::ranges::find(_icons, key, [](const Icon& icon) { return icon.Row.key; });
    if (icon == _icons.end() || !icon->Row.hasButtons)
        return {};

    std::vector<Button> buttons;
    const QString warnings = icon->Task ? ToQt(GetAbilitiesAdditionalTooltipText(*icon->Task)) : "";
    QHash<QString, int> namesakes;
    for (const auto& ability : icon->Abilities) {
        const QString name = ToQt(ability->Task()->Name + '/' + ability->Name());
        // Counted before hidden abilities are skipped, so that a key does not change when a
        // namesake comes or goes. Of two with the same name the second ends in "/1", even while
        // the first is hidden.
        const QString buttonKey = name + '/' + QString::number(namesakes[name]++);
        if (!ability->CanShow())
            continue;
        AbilityRow row = RowOf(*ability, *icon);
        row.key = buttonKey;
        row.canOrder = CanOrder(ability);
        // The button of a wonder may be interactable without being one to order, so it can get the
        // first warnings but not the second.
        if (row.interactable)
            row.tooltip += warnings;
        if (row.canOrder)
            row.tooltip += WarningOf(ability->Loss());
        // The shared pointer is captured by value, so the button still works after this area is
        // gone.
        buttons.push_back({std::move(row), [ability] { ability->Press(); }});
    }
    for (const auto& work : icon->Improvements) {
        // No warning once the upgrade is activated.
        const bool endsOther = work->CanBeUpgraded() && !work->UpgradeActivated();
        buttons.push_back(
            {{.key = ToQt(work->Id()),
              .name = ToQt(work->Id()),
              .iconId = ToQt(work->IconId()),
              .backgroundId = "work_blue",
              .tooltip = ToQt(work->Tooltip()) + (endsOther ? WarningOf(Orders::LossOn(_cell)) : QString()),
              .interactable = work->CanBeUpgraded(),
              .canOrder = work->CanBeUpgraded()},
             [work] { work->UpgradeLevel(); }});
    }
    // Comes last because it copies the tooltip: a warning added later would be missing after the
    // tap.
    for (Button& button : buttons)
        SetCallToConfirm(button.Row);
    return buttons;
}

AbilityRow EffectIconArea::RowOf(const ActivatedAbility& ability, const Icon& icon) const
{
    AbilityRow row;
    row.name = ToQt(ability.Name());
    row.tooltip = ToQt(ability.DynamicText());
    row.interactable = ability.CanActivate();
    // Abilities with this name have no picture of their own and borrow one from a task. That needs
    // icon.Task, which every icon with abilities has.
    if (ability.Name() != ActivatedAbility::UseAssetFromSourceTask) {
        const AbilityAssets& assets = AssetsOf(ability.Name());
        row.iconId = ToQt(assets.IconId);
        row.backgroundId = ToQt(assets.BackgroundId);
    } else if (ability.Task() == icon.Task->Record()) {
        row.iconId = icon.Row.iconId;
        row.backgroundId = icon.Row.backgroundId;
    } else { // one wonder of several
        row.iconId = ToQt(ability.Task()->TaskIconId);
        row.backgroundId = ToQt(ability.Task()->TaskBackgroundId);
    }
    return row;
}

/// What a building would drive off the cell.
std::string EffectIconArea::GetAbilitiesAdditionalTooltipText(const CellTaskContext& task) const
{
    if (task.Name() != TaskNames::BuildMenu)
        return {};
    // Tasks with the same warning share one line: if one brings a and b and another c, the line
    // names all three.
    OrderedMap<std::string, std::string> lostByWarning;
    for (const auto& other : _cell.AssignedTasks()) {
        if (!other->Task().CancelableByImprovement)
            continue;
        const TaskAssets* assets = FindIn(GameContext::Current().TaskAssets, other->Name());
        if (!assets) {
            LogError("Add cancelable warning to 'task_assets' for task '" + other->Name() + "'");
            // One task without assets drops the warnings of all the others too.
            return {};
        }
        std::string& lost = lostByWarning[assets->ImprovementCancelableWarning];
        for (const std::string& name : assets->ImprovementCancelableWarningParams)
            lost += (lost.empty() ? "" : LocalizationManager::Mark(',')) + LM(name);
    }
    std::string text;
    // Each line starts with a break, since the result is appended to a finished tooltip.
    for (const auto& [warning, lost] : lostByWarning)
        text += '\n' + LM(warning, lost);
    return text;
}
