#pragma once

#include "core/base/class_info.h"
#include "tasks/framework/effect.h"

enum class WorkLoss;

enum class TaskTimingPhase { OnTurn, OnCompleted, OnAssign, OnSourceChanged };

/// When a triggered ability may fire. Without a rule it fires when its task is completed.
class TaskTimingRule {
public:
    TaskTimingRule() = default;

    /// Asking moves the count of turns on.
    bool IsExpired(TaskTimingPhase phase);

private:
    friend TaskTimingRule DefaultExpiredOnAssign();
    friend TaskTimingRule DefaultExpiredOnSourceChanged();
    friend TaskTimingRule DefaultExpiredEveryTurn(int turnInterval);

    explicit TaskTimingRule(TaskTimingPhase phase, int turnInterval = 0) : _phase(phase), _turnInterval(turnInterval) {}

    TaskTimingPhase _phase = TaskTimingPhase::OnCompleted;
    int _turnInterval = 0;
    int _currentTurn = 0;
};

/// When the task is put on its cell. Loading a game does not fire it again.
inline TaskTimingRule DefaultExpiredOnAssign()
{
    return TaskTimingRule(TaskTimingPhase::OnAssign);
}
/// Whenever a task comes to the cell or leaves it, when its society changes, and after a load.
inline TaskTimingRule DefaultExpiredOnSourceChanged()
{
    return TaskTimingRule(TaskTimingPhase::OnSourceChanged);
}
inline TaskTimingRule DefaultExpiredEveryTurn(int turnInterval = 0)
{
    return TaskTimingRule(TaskTimingPhase::OnTurn, turnInterval);
}

using CellCondition = std::function<bool(CellContext& cell)>;

inline bool Always(CellContext&)
{
    return true;
}

/// Chooses the cells that an effect acts on: the candidates that one of the tests accepts. Without
/// a test there are none.
struct TargetSelector {
    /// By default all cells of the city map.
    std::function<std::vector<CellContext*>(CellContext& source)> From{};
    std::vector<CellCondition> ForEffect{};

    EffectTargets GenerateTargets(CellContext& source) const;

    // The usual tests
    static CellCondition Task(std::string name);
    static CellCondition NoTask(std::string name);
    static CellCondition NoTaskEndsWith(std::string suffix);
};

struct TriggeredAbilityParameters {
    TaskTimingRule TimingRule{};
    CellCondition Condition = Always;
    ::TargetSelector TargetSelector{};
    ::Effect::Create Effect{};
};

struct ActivatedAbilityParameters {
    std::string Name{}; // also names its picture in the table "ability_assets"
    std::string Text{};
    std::function<std::string(const IEffectSource& ability)> DynamicText{}; // instead of Text
    CellCondition Condition = Always;                                       // else it cannot be pressed
    CellCondition VisibleCondition = Always;
    ::TargetSelector TargetSelector{};
    ::Effect::Create Effect{};
    bool HideFromTaskEffect = true;
    bool BeginsWork = true; // which ends what is being done on the cell
};

/// Base of what a task does, by itself or at the player's press. Bound to the task's cell when the
/// task gets there.
class Ability : public IEffectSource, public std::enable_shared_from_this<Ability> {
public:
    void Initialize(const CellContext& cell, const std::shared_ptr<CellTask>& task);

    CellContext* Cell() const override;
    std::shared_ptr<CellTask> Task() const override { return _task.lock(); }

protected:
    EffectParameters ParametersFor(const TargetSelector& selector);

private:
    std::string _cellId;
    std::weak_ptr<CellTask> _task;
};

class TriggeredAbility : public Ability {
public:
    explicit TriggeredAbility(TriggeredAbilityParameters parameters) : _p(std::move(parameters)) {}

    std::string Name() const override { return "TriggeredAbility"; }
    bool CanActivate(TaskTimingPhase phase);
    void Activate() { _p.Effect.Resolve(ParametersFor(_p.TargetSelector)); }
    /// The same after a load: only what must last is done again.
    void Restore() { _p.Effect.Restore(ParametersFor(_p.TargetSelector)); }

private:
    TriggeredAbilityParameters _p;
};

class ActivatedAbility : public Ability {
public:
    /// An ability of this name is drawn with its task's own icon.
    static constexpr std::string_view UseAssetFromSourceTask = "use_asset_from_source_task";

    explicit ActivatedAbility(ActivatedAbilityParameters parameters) : _p(std::move(parameters)) {}

    std::string Name() const override { return _p.Name; }
    std::string DynamicText() const { return _p.DynamicText ? _p.DynamicText(*this) : _p.Text; }
    bool CanShow() const { return _p.VisibleCondition(*Cell()); }
    bool CanActivate() const { return _p.Condition(*Cell()); }
    bool HideFromTaskEffect() const { return _p.HideFromTaskEffect; }
    void Activate() { _p.Effect.Resolve(ParametersFor(_p.TargetSelector)); }

    /// Its own conditions hold, and nothing locks orders on the cell.
    bool CanPress() const;
    /// Pressed now, it puts an end to the work under way on the cell, and this is lost.
    WorkLoss Loss() const;
    /// The player's press. False when that is not possible now. What is going on on the cell ends only when the
    /// ability puts other work there.
    bool Press();

private:
    ActivatedAbilityParameters _p;
};

/// The picture of an ability.
class AbilityAssets : public Described {
public:
    std::string Name, IconId, BackgroundId;

    BOOST_DESCRIBE_CLASS(AbilityAssets, (), (Name, IconId, BackgroundId), (), ())
};
