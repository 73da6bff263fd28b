#pragma once

#include "tasks/framework/effect.h"
#include "tasks/framework/characteristics.h"
#include "tasks/framework/price_modifiers.h"

// The effects that most task kinds are put together from. They act on the cell of their source.

class CellTaskContext;

/// A message about the cell at the side of the screen. Without text or icon there is none.
struct CellNotification {
    std::string Text{}; // in the player's language
    std::string IconId{}, BackgroundId{};
};

class SendNotificationEffect : public Effect {
public:
    SendNotificationEffect(std::string text, std::string iconId, std::string backgroundId)
        : _notification{std::move(text), std::move(iconId), std::move(backgroundId)}
    {
    }

protected:
    void ResolveEffect() override;

private:
    CellNotification _notification;
};

class MoveCameraToCellEffect : public Effect {
public:
    explicit MoveCameraToCellEffect(const CellContext& target);

protected:
    void ResolveEffect() override;

private:
    std::string _targetId;
};

// Tasks

/// Takes a task off the cell, at once; nothing when it is not there.
class RemoveTaskEffect : public Effect {
public:
    explicit RemoveTaskEffect(std::string taskName, CellNotification notification = {}, bool removeWorkers = false)
        : _targetTask(std::move(taskName)), _notification(std::move(notification)), _removeWorkers(removeWorkers)
    {
    }
    /// What follows the removal.
    RemoveTaskEffect& Then(std::function<void(CellContext& cell, CellTaskContext& removed)> onCompleted)
    {
        _onCompleted = std::move(onCompleted);
        return *this;
    }

protected:
    void ResolveEffect() override;

private:
    std::string _targetTask;
    CellNotification _notification; // on an explored cell only
    bool _removeWorkers;
    std::function<void(CellContext&, CellTaskContext&)> _onCompleted;
};

/// Has a task of the cell change what the cell's tasks yield, in place of what it did before.
class ChangeModifierModifiersEffect : public Effect {
public:
    using Modifiers = std::function<ResourceModifiers(CellContext& cell)>;

    ChangeModifierModifiersEffect(std::string taskName, ResourceModifiers modifiers,
                                  std::vector<std::string> sourceTypeIds)
        : ChangeModifierModifiersEffect(
            std::move(taskName), [modifiers = std::move(modifiers)](CellContext&) { return modifiers; },
            std::move(sourceTypeIds))
    {
    }
    /// The modifiers are asked for when the effect resolves.
    ChangeModifierModifiersEffect(std::string taskName, Modifiers getModifiers, std::vector<std::string> sourceTypeIds)
        : _taskName(std::move(taskName)), _getModifiers(std::move(getModifiers)),
          _sourceTypeIds(std::move(sourceTypeIds))
    {
    }

    /// That factor for each of the six resources.
    static ResourceModifiers AllResources(float multiplier);
    /// Those source types and all improvements.
    static std::vector<std::string> AllImprovements(std::vector<std::string> sourceTypeIds = {});

protected:
    void ResolveEffect() override;

private:
    std::string _taskName;
    Modifiers _getModifiers;
    std::vector<std::string> _sourceTypeIds;
};

/// Changes a characteristic of a task of the cell, for each worker there if so wanted.
class ChangeCharacteristicEffect : public Effect {
public:
    using OnChanged = std::function<void(CellContext& cell, float valueBefore)>;

    ChangeCharacteristicEffect(CharacteristicType type, std::string taskName, float delta, bool workerApply,
                               OnChanged onChanged = {})
        : _characteristicType(type), _taskName(std::move(taskName)), _delta(delta), _workerApply(workerApply),
          _onCharacteristicStateChanged(std::move(onChanged))
    {
    }

protected:
    void ResolveEffect() override;

private:
    CharacteristicType _characteristicType;
    std::string _taskName;
    float _delta;
    bool _workerApply;
    OnChanged _onCharacteristicStateChanged;
};

// The player's resources

/// Adds to the stock of resources, for each worker on the cell if so wanted.
class AddResourceEffect : public Effect {
public:
    explicit AddResourceEffect(OrderedMap<std::string, float> resources, bool applyWorker = false)
        : _resources(std::move(resources)), _applyWorker(applyWorker)
    {
    }
    AddResourceEffect(std::string resourceId, float amount, bool applyWorker = false)
        : AddResourceEffect({{std::move(resourceId), amount}}, applyWorker)
    {
    }

protected:
    void ResolveEffect() override;

private:
    OrderedMap<std::string, float> _resources;
    bool _applyWorker;
};

/// Adds a lasting line to a resource's ledger. Each use adds one of its own.
class AddAbsoluteResourceModifier : public Effect {
public:
    AddAbsoluteResourceModifier(std::string resourceId, float value) : _resourceId(std::move(resourceId)), _value(value)
    {
    }

protected:
    void ResolveEffect() override;

private:
    std::string _resourceId;
    float _value;
};

/// Pays for a task of the cell and ends it.
class OneTimeBonusEffect : public Effect {
public:
    struct Parameters {
        std::string TaskName{};
        std::vector<std::string> Resources{};
        float Modificator = 0;
        /// Else the cell's yield is paid, and the modificator for every second turn that the task would take.
        bool OnlyModificator = true;
        bool RemoveWorkers = false;
        CellNotification Notification{};
    };

    explicit OneTimeBonusEffect(Parameters parameters) : _p(std::move(parameters)) {}

protected:
    void ResolveEffect() override;

private:
    Parameters _p;
};

// What the cell yields

/// Adds to the base yields of the cell for good.
class AddProductivityToCell : public Effect {
public:
    using Resources = OrderedMap<std::string, float>;

    explicit AddProductivityToCell(Resources resources) : _getResources([resources] { return resources; }) {}
    /// The amounts are asked for when the effect resolves.
    explicit AddProductivityToCell(std::function<Resources()> getResources) : _getResources(std::move(getResources)) {}

protected:
    void ResolveEffect() override;

private:
    std::function<Resources()> _getResources;
};

/// In percent. The opposite number takes it back.
class ChangeCellProductivityModifier : public Effect {
public:
    explicit ChangeCellProductivityModifier(int value) : _value(value) {}

protected:
    void ResolveEffect() override;

private:
    int _value;
};

/// Stops the yields of the cell until UnlockCellResourcesEffect lets them go. A kind uses both, with
/// the same exceptions.
class LockCellResourcesEffect : public Effect {
public:
    explicit LockCellResourcesEffect(std::vector<std::string> resourcesToIgnore = {})
        : ResourcesToIgnore(std::move(resourcesToIgnore))
    {
    }

protected:
    void ResolveEffect() override;

private:
    std::vector<std::string> ResourcesToIgnore;
};

class UnlockCellResourcesEffect : public Effect {
public:
    explicit UnlockCellResourcesEffect(std::vector<std::string> resourcesToIgnore = {})
        : ResourcesToIgnore(std::move(resourcesToIgnore))
    {
    }

protected:
    void ResolveEffect() override;

private:
    std::vector<std::string> ResourcesToIgnore;
};

// People

/// Takes workers off the first target, or else off the cell. Where somebody works, as many are killed
/// as it says, even if fewer work there.
class DestroyWorkerEffect : public Effect {
public:
    DestroyWorkerEffect(int workerAmount, bool kill, CellNotification notification = {}, bool onAssing = false)
        : _workerAmount(workerAmount), _kill(kill), _onAssing(onAssing), _notification(std::move(notification))
    {
    }

protected:
    void ResolveEffect() override;

private:
    int _workerAmount;
    bool _kill;
    bool _onAssing; // nobody is to see it
    CellNotification _notification;
};

/// Adds people and ends a task of the cell.
class WorkerBonusEffect : public Effect {
public:
    WorkerBonusEffect(int workersToAdd, std::string taskName, bool removeWorkers, CellNotification notification = {})
        : _workersToAdd(workersToAdd), _taskName(std::move(taskName)), _removeWorkers(removeWorkers),
          _notification(std::move(notification))
    {
    }

protected:
    void ResolveEffect() override;

private:
    int _workersToAdd;
    std::string _taskName;
    bool _removeWorkers;
    CellNotification _notification;
};

/// Changes how fast the society of the cell grows, in percent; or the cell's own people. Undone, it
/// goes back to the same society, whoever holds the cell by then.
class ModifySocietyPopulatonGrowEffect : public Effect {
public:
    ModifySocietyPopulatonGrowEffect(float percent, bool ofCell, bool undo = false)
        : _modificationValue(percent), _ofCell(ofCell), _undo(undo)
    {
    }

protected:
    void ResolveEffect() override;

private:
    float _modificationValue;
    bool _ofCell, _undo;
};
