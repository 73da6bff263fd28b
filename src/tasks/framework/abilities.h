#pragma once

#include "core/class_info.h"
#include "tasks/framework/effect.h"

enum class TaskTimingPhase { OnTurn, OnCompleted, OnAssign, OnSourceChanged };

/// When a triggered ability may fire. Without a rule it fires when its task is completed; rules
/// of two different phases never agree.
class TaskTimingRule {
public:
    static TaskTimingRule DefaultExpiredOnAssign() { return {TaskTimingPhase::OnAssign}; }
    static TaskTimingRule DefaultExpiredOnSourceChanged() { return {TaskTimingPhase::OnSourceChanged}; }
    static TaskTimingRule DefaultExpiredEveryTurn(int turnInterval = 0)
    {
        return {TaskTimingPhase::OnTurn, turnInterval};
    }

    /// Asking moves the count of turns on.
    bool IsExpired(TaskTimingPhase phase);

private:
    TaskTimingRule(TaskTimingPhase phase, int turnInterval = 0) : _phase(phase), _turnInterval(turnInterval) {}

    TaskTimingPhase _phase;
    int _turnInterval;
    int _currentTurn = 0;
};

using CellCondition = std::function<bool(CellContext&)>;

inline bool Always(CellContext&)
{
    return true;
}

/// Chooses the cells that an effect acts on: the candidates that one of the tests accepts. Without
/// a test there are none.
struct TargetSelector {
    /// By default all cells of the city map.
    std::function<std::vector<CellContext*>(CellContext& source)> From;
    std::vector<CellCondition> ForEffect;

    EffectTargets GenerateTargets(CellContext& source) const;

    // The usual tests
    static CellCondition Task(std::string name);
    static CellCondition NoTask(std::string name);
    static CellCondition NoTaskEndsWith(std::string suffix);
};

using AbilityText = std::function<std::string(const IEffectSource&)>;

struct TriggeredAbilityParameters {
    std::string Name{};
    std::vector<TaskTimingRule> TimingRules{};
    ::Effect::Create Effect{};
    CellCondition Condition = Always;
    ::TargetSelector TargetSelector{};
};

struct ActivatedAbilityParameters {
    std::string Name{}; // names its icon in the table "ability_assets"
    std::string Text{};
    AbilityText DynamicText{}; // instead of Text
    ::Effect::Create Effect{};
    CellCondition Condition = Always;
    CellCondition VisibleCondition = Always;
    ::TargetSelector TargetSelector{};
    bool HideFromTaskEffect = true;
};

/// Base of what a task does, by itself or at the player's press. Bound to the task's cell when the
/// task gets there.
class Ability : public IEffectSource, public std::enable_shared_from_this<Ability> {
public:
    void Initialize(const CellContext& cell, const std::shared_ptr<CellTask>& task);

    CellContext* Cell() const override;
    std::shared_ptr<CellTask> Task() const override { return _task.lock(); }

protected:
    std::shared_ptr<Effect> MakeEffect(const Effect::Create& create, const TargetSelector& selector);

private:
    std::string _cellId;
    std::weak_ptr<CellTask> _task;
};

class TriggeredAbility : public Ability {
public:
    explicit TriggeredAbility(TriggeredAbilityParameters parameters) : _p(std::move(parameters)) {}

    std::string Name() const override { return _p.Name; }
    bool CanActivate(TaskTimingPhase phase);
    void Activate() { MakeEffect(_p.Effect, _p.TargetSelector)->Resolve(); }
    /// The same after a load: only what must last is done again.
    void Restore() { MakeEffect(_p.Effect, _p.TargetSelector)->RestoreEffect(); }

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
    void Activate() { MakeEffect(_p.Effect, _p.TargetSelector)->Resolve(); }

private:
    ActivatedAbilityParameters _p;
};

/// The picture of an ability.
class AbilityAssets : public Described {
public:
    std::string Name, IconId, BackgroundId;

    BOOST_DESCRIBE_CLASS(AbilityAssets, (), (Name, IconId, BackgroundId), (), ())
};
