#pragma once

#include "tasks/framework/effect.h"
#include "tasks/framework/task_template_source.h"

/// Starts the clearing of a nature task: another task comes to the cell, and removes it when it is
/// done.
class ExterminateTaskEffect : public Effect {
public:
    explicit ExterminateTaskEffect(std::string taskName) : _taskName(std::move(taskName)) {}

protected:
    void ResolveEffect() override;

private:
    std::string _taskName;
};

/// The clearing of something that is worth resources once. The cell yields nothing meanwhile.
class ExterminateTaskForOneTimeBonusTemplate : public TaskTemplateSource {
public:
    ExterminateTaskForOneTimeBonusTemplate() = default;
    ExterminateTaskForOneTimeBonusTemplate(std::string taskName, std::string parentTask, std::string iconId,
                                           std::string backgroundId, std::string workerAnimationId,
                                           std::string workerBackgroundId, float bonus, std::string notification,
                                           std::vector<std::string> resourceIds);

    TaskTemplate CreateTemplate() override;

private:
    std::string ActiveText(const CellTaskContext& task, const CellContext& cell) const;

    std::string _taskName, _parentTask, _iconId, _backgroundId;
    std::vector<std::string> _resourceIds;
    std::string _workerAnimationId;
    float _bonus = 0;
    std::string _workerBackgroundId;
    std::string _notification; // in the language in which the clearing was started

    BOOST_DESCRIBE_CLASS(ExterminateTaskForOneTimeBonusTemplate, (TaskTemplateSource), (), (),
                         (_taskName, _parentTask, _iconId, _backgroundId, _resourceIds, _workerAnimationId, _bonus,
                          _workerBackgroundId, _notification))
};
