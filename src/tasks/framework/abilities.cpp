/*
 * Decides when the abilities of a task may act and hands their effects the cells to act on.
 * Initialize binds an ability to a cell id and a weak task pointer, and must come before anything
 * that needs the cell, which is looked up by that id. A triggered ability asks its timing rule and
 * then its condition; a pressed one goes through CanPress before Activate. Target selectors become
 * functions that effects call later.
 */
#include "tasks/framework/abilities.h"

#include "core/base/consts.h"
#include "core/base/describe.h"
#include "core/game_controller.h"
#include "tasks/framework/orders.h"

template const ClassInfo& ClassOf<AbilityAssets>();

bool TaskTimingRule::IsExpired(TaskTimingPhase phase)
{
    if (phase != _phase)
        return false;
    if (phase != TaskTimingPhase::OnTurn)
        return true;
    const int turn = GameContext::Current().Turn();
    if (_currentTurn == 0)
        _currentTurn = turn;
    // With an interval of 3 first asked on turn 5, turns 5 and 6 give false; turn 7 passes, since
    // 8 is not below 5 + 3, and the next is turn 10.
    if (_turnInterval > 0 && turn + 1 < _currentTurn + _turnInterval)
        return false;
    _currentTurn = turn + 1;
    return true;
}

EffectTargets TargetSelector::GenerateTargets(CellContext& source) const
{
    if (ForEffect.empty())
        return {};
    std::vector<CellContext*> candidates;
    if (From)
        candidates = From(source);
    else
        for (const auto& cell : GameContext::Current().City->GetAllCells())
            candidates.push_back(cell.get());

    // The candidates are fixed now, but the tests run at each call, so a target list reflects the
    // cells as they are then.
    return [candidates = std::move(candidates), tests = ForEffect] {
        std::vector<CellContext*> targets;
        std::ranges::copy_if(candidates, std::back_inserter(targets), [&](CellContext* cell) {
            return std::ranges::any_of(tests, [&](const CellCondition& isValid) { return isValid(*cell); });
        });
        return targets;
    };
}

CellCondition TargetSelector::Task(std::string name)
{
    return [name = std::move(name)](CellContext& cell) { return cell.HasTask(name); };
}

CellCondition TargetSelector::NoTask(std::string name)
{
    return [name = std::move(name)](CellContext& cell) { return !cell.HasTask(name); };
}

CellCondition TargetSelector::NoTaskEndsWith(std::string suffix)
{
    return [suffix = std::move(suffix)](CellContext& cell) { return !cell.HasTaskEndsWith(suffix); };
}

void Ability::Initialize(const CellContext& cell, const std::shared_ptr<CellTask>& task)
{
    _cellId = cell.ID();
    _task = task;
}

CellContext* Ability::Cell() const
{
    return GameContext::Current().FindCell(_cellId);
}

EffectParameters Ability::ParametersFor(const TargetSelector& selector)
{
    return {shared_from_this(), selector.GenerateTargets(*Cell())};
}

bool TriggeredAbility::CanActivate(TaskTimingPhase phase)
{
    // The rule goes first and restarts its interval even when the condition then fails.
    return _p.TimingRule.IsExpired(phase) && _p.Condition(*Cell());
}

bool ActivatedAbility::CanPress() const
{
    const auto task = Task();
    return task && Orders::LockOn(*Cell(), task.get()) == OrderLock::None && CanShow() && CanActivate();
}

WorkLoss ActivatedAbility::Loss() const
{
    return _p.BeginsWork ? Orders::LossOn(*Cell()) : WorkLoss::None;
}

bool ActivatedAbility::Press()
{
    const auto self = shared_from_this(); // its task may leave by what it does
    const auto task = Task();
    if (!CanPress())
        return false;
    GameController::Instance().Rest();
    Activate();
    return true;
}
