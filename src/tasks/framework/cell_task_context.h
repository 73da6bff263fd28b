#pragma once

#include "core/base/context_containers.h"
#include "tasks/framework/cell_task.h"

/// A task at work on its cell.
class CellTaskContext : public Context, public std::enable_shared_from_this<CellTaskContext> {
public:
    /// Enters the lines of the task into the ledgers and binds its abilities to the cell.
    CellTaskContext(std::shared_ptr<CellTask> task, CellContext& cell);

    Guid ModelID() const override { return _task->ModelID(); }
    const std::shared_ptr<CellTask>& Record() const { return _task; }
    const CellTask& Task() const { return *_task; }
    CellContext& Cell() const { return _cell; }
    const std::string& Name() const { return _task->Name; }
    std::string DynamicText();
    int TurnsLeft() const { return _task->Complexity - _task->Progress; }

    /// Stores a field and notifies: `task.Set(&CellTask::Capacity, 2)`.
    template <class T>
    void Set(T CellTask::*field, std::type_identity_t<T> value)
    {
        (*_task).*field = std::move(value);
        NotifySubscribers();
    }
    /// For texts and pictures that are set again and again: an equal value changes nothing.
    template <class T>
    void SetIfChanged(T CellTask::*field, std::type_identity_t<T> value)
    {
        if ((*_task).*field != value)
            Set(field, std::move(value));
    }
    /// Stores without telling anyone.
    template <class T>
    void SetSilently(T CellTask::*field, std::type_identity_t<T> value)
    {
        (*_task).*field = std::move(value);
    }

    // These do more than store
    /// Both may finish the task.
    void SetProgress(int value);
    void SetComplexity(int value);
    void SetPassiveBonusModifier(float value);
    void SetDevelopmentLevel(int value);
    void AddExpeditionModifier(float percent);
    void RemoveExpeditionModifier(float percent);
    void AddExpeditionBonusBuff(float percent);
    void RemoveExpeditionBonusBuff(float percent);
    /// Gives the task other buttons, until the next load.
    void SetActivatedAbilities(std::vector<ActivatedAbilityParameters> abilities);

    // What the task yields and costs: one line for each price
    using SourceMap = ContextDictionaryToDictionary<SourceContext, Source>;
    const SourceMap& Sources() const { return _sources; }
    /// Moves all lines of the task to another source type.
    void SwitchSourceId(std::string_view sourceTypeId);
    /// Sets the lines for that many workers.
    void UpdateProductivity(int workers);
    using Tasks = std::vector<std::shared_ptr<CellTaskContext>>;
    void UpdateProductivity(int workers, float societyModifier, const Tasks& modifierTasks);
    bool IsAnySourceLocked() const;
    void LockSources();
    /// Takes the lines out of the ledgers.
    void RemoveSources();

    // What the task does to the output of the others on its cell
    /// Replaces what it did to these resources.
    void AddModifierModifiers(const ResourceModifiers& modifiers, const std::vector<std::string>& sourceTypeIds);
    /// The sum and the factor of what those tasks do to one resource.
    static TaskPriceModifiers GetModifierModifiers(std::string_view resourceId, std::string_view sourceTypeId,
                                                   const Tasks& tasks);
    /// A value of 0 or more with the modifiers of those tasks.
    static float ApplyModifyModifiers(float value, std::string_view resourceId, std::string_view sourceTypeId,
                                      const Tasks& tasks);

    const CharacteristicCollection& Has() const { return _task->Characteristics; }
    float GetCharacteristic(CharacteristicType type) const { return _task->Characteristics.Get(type); }
    void SetCharacteristic(CharacteristicType type, float value) { _task->Characteristics.Set(type, value); }
    void ChangeCharacteristic(CharacteristicType type, float delta) { _task->Characteristics.Change(type, delta); }

    /// Shows the task's patch of ground on the map.
    void UpdateMapState();
    /// Again for abilities and prices that came later.
    void Initialize();
    /// Gives the abilities that wait for this their turn.
    void Fire(TaskTimingPhase phase);

private:
    float Production(std::string_view resourceId, float price, int workers, float societyModifier,
                     const TaskPriceModifiers& modifiers) const;
    float Yield(std::string_view resourceId, float price, float societyModifier) const;
    void ChangeExpeditionBonus(float buff, int level);

    std::shared_ptr<CellTask> _task;
    CellContext& _cell;
    SourceMap _sources;
};
