#pragma once

#include "core/base/ordered_map.h"
#include "tasks/framework/effect.h"
#include "tasks/framework/task_template_source.h"

class StrategicResource;

/// A deposit in a region of the land map. It yields for each worker there, the more the further it is developed.
class StrategicResourceTaskTemplate : public TaskTemplateSource {
public:
    StrategicResourceTaskTemplate() = default;
    StrategicResourceTaskTemplate(const StrategicResource& resource, const CellContext& cell);

    /// An explored one, with its yields. Null when the cell has it already.
    static std::shared_ptr<CellTaskContext> PutOn(CellContext& cell, const StrategicResource& resource);

    TaskTemplate CreateTemplate() override;
    bool CanRestore() const override;

private:
    std::string _resourceId, _taskName;
    std::string _resourceName; // only saved, in the language in which the game began
    std::string _sourceId;

    BOOST_DESCRIBE_CLASS(StrategicResourceTaskTemplate, (TaskTemplateSource), (), (),
                         (_resourceId, _taskName, _resourceName, _sourceId))
};

/// Sets the worker of the cell to open new workings of its deposit.
class DevelopResourceEffect : public Effect {
public:
    explicit DevelopResourceEffect(std::string resourceId) : _resourceId(std::move(resourceId)) {}

protected:
    void ResolveEffect() override;

private:
    std::string _resourceId;
};

/// That work. The cell's own production is set aside meanwhile.
class DevelopmentResourceTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_development_resource_name";

    DevelopmentResourceTaskTemplate() = default;
    DevelopmentResourceTaskTemplate(std::string resourceId, OrderedMap<std::string, float> setAside)
        : _resourceId(std::move(resourceId)), _resources(std::move(setAside))
    {
    }

    TaskTemplate CreateTemplate() override;
    bool CanRestore() const override;

private:
    std::string _resourceId;
    OrderedMap<std::string, float> _resources;

    BOOST_DESCRIBE_CLASS(DevelopmentResourceTaskTemplate, (TaskTemplateSource), (), (), (_resourceId, _resources))
};

class ChangeDevelopmentLevel : public Effect {
public:
    ChangeDevelopmentLevel(std::string resourceId, int step) : _resourceId(std::move(resourceId)), _step(step) {}

protected:
    void ResolveEffect() override;

private:
    std::string _resourceId;
    int _step;
};
