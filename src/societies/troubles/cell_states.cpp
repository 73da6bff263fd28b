/*
 * Builds the tasks that mark trouble on a cell: a ban on dealings, separatism, a blockade,
 * wavering loyalty and unrest. Several bans can aim at one society, so they look for each other
 * across all cells, and the block on its diplomacy falls with the last. Separatism and wavering
 * loyalty test turn by turn whether their cause is over. Separatism lowers income through
 * CutIncome, while unrest lowers the productivity of the cell and gives it back on removal.
 */
#include "societies/troubles/cell_states.h"

#include "events/engine/globals.h"
#include "societies/society_context.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<SocietyBanTaskTemplate>();
template const ClassInfo& ClassOf<SeparatismTaskTemplate>();
template const ClassInfo& ClassOf<BlockadeTaskTemplate>();
template const ClassInfo& ClassOf<RuleWanderTask>();
template const ClassInfo& ClassOf<UnrestTaskTemplate>();

// The share is a fraction, not a percentage: 0.7 leaves 70 percent. The change is entered under
// the given name, so pass that of the task which carries the ability.
TriggeredAbilityParameters CutIncome(std::string_view taskName, float shareLeft)
{
    using Change = ChangeModifierModifiersEffect;
    return {.TimingRule = DefaultExpiredOnAssign(),
            .Effect = Change(std::string(taskName), Change::AllResources(shareLeft),
                             Change::AllImprovements({"cells", "dues", "tribute", "trading"}))};
}

// The ban

SocietyBanTaskTemplate::SocietyBanTaskTemplate(const CellContext& cell) : _targetId(cell.SocietyId())
{
}

// A saved ban on a people that no longer exists is not brought back.
bool SocietyBanTaskTemplate::CanRestore() const
{
    return GameContext::Current().FindSociety(_targetId);
}

// The society is looked up by its id at each call, so one that has vanished in the meantime is
// simply passed over.
void SocietyBanTaskTemplate::BlockDiplomacy(bool isBlocked) const
{
    if (SocietyContext* society = GameContext::Current().FindSociety(_targetId))
        society->SetDiplomacyBlocked(isBlocked);
}

// Leaves out this ban itself and those with no turns left. With bans on one people in two cells,
// the first to end still finds the second and gets false; the second then gets true.
bool SocietyBanTaskTemplate::IsLast() const
{
    const auto isAnother = [this](const CellContext* cell) {
        const auto task = cell->FindTask(TaskName);
        const auto ban = task && task->TurnsLeft() > 0 ? task->Task().Kind.As<SocietyBanTaskTemplate>() : nullptr;
        return ban && ban.get() != this && ban->_targetId == _targetId;
    };
    return std::ranges::none_of(GameContext::Current().AllCells(), isAnother);
}

// The handler refers to the cell itself, so the subscription must be released before the cell
// goes. It is held in this kind, and the removal rule resets it.
void SocietyBanTaskTemplate::Watch(CellContext& cell)
{
    _watch = cell.OnChanged.Subscribe([&cell] { OnChangedSociety(cell); });
}

void SocietyBanTaskTemplate::OnChangedSociety(CellContext& cell)
{
    if (!cell.HasSociety() || cell.SocietyContext()->IsControlled())
        cell.CancelTask(cell.FindTask(TaskName), true, true);
}

TaskTemplate SocietyBanTaskTemplate::CreateTemplate()
{
    // The effects share ownership of this kind. That keeps it alive for them, and lets the lift
    // release the very subscription that the watch made.
    const auto kind = Shared(this);
    const ActionOnResolveEffect watch([kind](CellContext& cell) { kind->Watch(cell); });
    const ActionOnResolveEffect block([kind](CellContext&) { kind->BlockDiplomacy(true); });
    const ActionOnResolveEffect lift([kind](CellContext&) {
        // Released first, so that changes to the cell during the lift no longer reach
        // OnChangedSociety.
        kind->_watch.reset();
        kind->BlockDiplomacy(!kind->IsLast());
    });
    const ActionOnResolveEffect tell([kind](CellContext& cell) {
        if (kind->IsLast())
            GameContext::Current().RunEvent("SocietyBanEnded", &cell);
    });

    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([](CellTaskContext& task, CellContext&) { return LM("task_society_ban_text", task.TurnsLeft()); })
        .WithParameters({.PassiveEffect = true, .TaskIconId = "icon_offering", .TaskBackgroundId = "work_red"})
        .AssignRule({.WorkerRequired = false, .Effect = CompoundEffect({CreateTaskEffect(), watch})})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(), .Effect = block})
        .TriggeredAbility({.Effect = tell})
        .RemovedRule({.Effect = lift});
}

// Separatism

TaskTemplate SeparatismTaskTemplate::CreateTemplate()
{
    // A skipped war counts as over too: the task is endless and would otherwise wait for the end
    // of an event that may not come.
    const auto isCivilWarOver = [](CellContext&) {
        return Global::GlobalsEvent().CivilWarSkipped || GameContext::Current().WasEventEnded("CivilWarTrial");
    };
    return TaskTemplate()
        .Name(TaskName)
        .Text(LM("trial_civil_war_separatism_task", ProductuonDebuff))
        .WithParameters({.Endless = true, .TaskIconId = "icon_fist", .TaskBackgroundId = "work_red"})
        .AssignRule({.WorkerRequired = false})
        .TriggeredAbility(CutIncome(TaskName, 1 - ProductuonDebuff / 100))
        .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(),
                           .Condition = isCivilWarOver,
                           .Effect = RemoveTaskEffect(std::string(TaskName))});
}

// The blockade

BlockadeTaskTemplate::BlockadeTaskTemplate(const CellContext& blocker) : _blockerId(blocker.ID())
{
    if (const SocietyContext* society = blocker.SocietyContext())
        _blockerName = society->CultOnlyName();
}

// The template moves the camera to the blocker, so that cell has to be there when the task is
// rebuilt.
bool BlockadeTaskTemplate::CanRestore() const
{
    return GameContext::Current().FindCell(_blockerId);
}

TaskTemplate BlockadeTaskTemplate::CreateTemplate()
{
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText(
            [name = _blockerName](CellTaskContext&, CellContext&) { return LM("task_blockade_text", name, Debuff); })
        .WithParameters({.Endless = true, .TaskIconId = "icon_legs", .TaskBackgroundId = "work_red"})
        .AssignRule({.WorkerRequired = false})
        .ActivatedAbility({.Name = "ability_find_blockade_name",
                           .Text = LM("ability_find_blockade_text"),
                           .Effect = MoveCameraToCellEffect(GameContext::Current().GetCell(_blockerId)),
                           .BeginsWork = false});
}

// Wavering hearts

float RuleWanderTask::Apply(float relationGain, const CellContext& cell)
{
    // Losses shrink like gains: 8 becomes about 2, and -8 about -2.
    constexpr float share = static_cast<float>(1 - Debuff * static_cast<double>(0.01f)); // 0.25000003
    return cell.HasTask(TaskName) ? relationGain * share : relationGain;
}

TaskTemplate RuleWanderTask::CreateTemplate()
{
    const auto hasChosen = [](CellContext& cell) {
        return !cell.HasSociety() || !cell.SocietyContext()->IsIndependent();
    };
    return TaskTemplate()
        .Name(TaskName)
        .Text(LM("task_rule_wander_text", Debuff))
        .WithParameters({.Endless = true, .TaskIconId = "icon_ankh_red", .TaskBackgroundId = "work_purple"})
        .AssignRule({.WorkerRequired = false})
        .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(),
                           .Condition = hasChosen,
                           .Effect = RemoveTaskEffect(std::string(TaskName))});
}

// Unrest

TaskTemplate UnrestTaskTemplate::CreateTemplate()
{
    // The same number is taken off on assignment and given back on removal; if the two differed,
    // the cell would keep the difference. A debuff of 0.25 gives 25, and so does 0.255, as the
    // rest is cut off.
    const int percent = static_cast<int>(100 * _debuff);
    return TaskTemplate()
        .Name(TaskName)
        .Text(LM(_text, percent))
        .AssignRule({.WorkerRequired = false})
        .WithParameters(
            {.Endless = true, .PassiveEffect = true, .TaskIconId = "icon_fist", .TaskBackgroundId = _iconBackground})
        .RemovedRule({.Effect = ChangeCellProductivityModifier(percent)})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(), .Effect = ChangeCellProductivityModifier(-percent)});
}
