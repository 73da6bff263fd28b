#pragma once

#include "tasks/framework/effect.h"
#include "tasks/improvements/wonders/wonder_kind.h"
#include "world/task_names.h"

/// A wonder that stands. Its task is named by the wonder's id, yields its bonus and asks for its upkeep.
class WonderCompletedTaskTemplate : public WonderKind {
public:
    using WonderKind::WonderKind;
    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(WonderCompletedTaskTemplate, (WonderKind), (), (), ())
};

/// The one icon behind which all wonders of a cell are found.
class WonderGroupTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = TaskNames::WonderGroup;

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(WonderGroupTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// Makes a wonder part of its cell and of both maps: `CellSource::Resolve(cell, CompleteWonderEffect(wonder))`.
class CompleteWonderEffect : public Effect {
public:
    /// The level is the share of it that was built. What is to be seen plays among the steps of the locker, if any.
    explicit CompleteWonderEffect(std::shared_ptr<Wonder> wonder, float completeLevel = 1,
                                  EffectQueue::Locker locker = nullptr)
        : _wonder(std::move(wonder)), _completeLevel(completeLevel), _locker(std::move(locker))
    {
        sortingOrder = -1;
    }

protected:
    void ResolveEffect() override { ResolveInQueue(_locker ? _locker : shared_from_this()); }

private:
    void ResolveInQueue(const EffectQueue::Locker& locker);
    void HideWhatItCovers(const EffectQueue::Locker& locker);
    void AddTasks();
    /// Both are false when the map has no picture of it.
    bool ShowOnCityMap(const EffectQueue::Locker& locker);
    bool ShowOnLandMap(const EffectQueue::Locker& locker, bool isInCity);
    const WonderSettings& RecordLook();

    std::shared_ptr<Wonder> _wonder;
    float _completeLevel;
    EffectQueue::Locker _locker;
};

/// Shows an object of the cell's map, if it has one of that id.
class ShowMapObjectEffect : public Effect {
public:
    explicit ShowMapObjectEffect(std::string mapObjectId) : _mapObjectId(std::move(mapObjectId)) {}

protected:
    void ResolveEffect() override;

private:
    std::string _mapObjectId;
};

/// Takes a standing wonder away, with its upkeep.
class RemoveWonderEffect : public Effect {
public:
    explicit RemoveWonderEffect(std::shared_ptr<Wonder> wonder) : _wonder(std::move(wonder)) {}

protected:
    void ResolveEffect() override;

private:
    std::shared_ptr<Wonder> _wonder;
};
