#pragma once

#include "tasks/framework/task_template_source.h"

// The tasks that ExterminateTaskEffect starts. Each stands beside its parent, the task that it clears away.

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
    std::string ActiveText(const CellTaskContext& task) const;
    std::string Notice() const;

    std::string _taskName, _parentTask, _iconId, _backgroundId;
    std::vector<std::string> _resourceIds;
    std::string _workerAnimationId;
    float _bonus = 0;
    std::string _workerBackgroundId;
    std::string _notification; // its key

    BOOST_DESCRIBE_CLASS(ExterminateTaskForOneTimeBonusTemplate, (TaskTemplateSource), (), (),
                         (_taskName, _parentTask, _iconId, _backgroundId, _resourceIds, _workerAnimationId, _bonus,
                          _workerBackgroundId, _notification))
};

/// A clearing that goes on only while somebody works at it, and whose bonus is people.
class ExterminateTaskForVarnuBonusTemplate : public TaskTemplateSource {
public:
    ExterminateTaskForVarnuBonusTemplate() = default;
    ExterminateTaskForVarnuBonusTemplate(std::string taskName, std::string parentTask, std::string iconId,
                                         std::string backgroundId, std::string workerAnimationId, int bonus,
                                         std::string notification);

    TaskTemplate CreateTemplate() override;

private:
    std::string _taskName, _parentTask, _iconId, _backgroundId, _workerAnimationId;
    int _bonus = 0;
    std::string _notification;

    BOOST_DESCRIBE_CLASS(ExterminateTaskForVarnuBonusTemplate, (TaskTemplateSource), (), (),
                         (_taskName, _parentTask, _iconId, _backgroundId, _workerAnimationId, _bonus, _notification))
};

/// Talks with strangers, who may join the people at any turn.
class AddWorkerWithChanceTaskTemplate : public TaskTemplateSource {
public:
    AddWorkerWithChanceTaskTemplate() = default;
    AddWorkerWithChanceTaskTemplate(std::string taskName, std::string parentTask, std::string iconId,
                                    std::string backgroundId, std::string workerAnimationId, int bonus, float chance);

    TaskTemplate CreateTemplate() override;

private:
    std::string _taskName, _parentTask, _iconId, _backgroundId, _workerAnimationId;
    int _bonus = 0;
    float _chance = 0; // from 0 to 1

    BOOST_DESCRIBE_CLASS(AddWorkerWithChanceTaskTemplate, (TaskTemplateSource), (), (),
                         (_taskName, _parentTask, _iconId, _backgroundId, _workerAnimationId, _bonus, _chance))
};

// No button starts these three, but saved games may hold them. Each takes a last yield from its parent.

class ExterminateGoodClayTaskTemplate : public TaskTemplateSource {
public:
    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(ExterminateGoodClayTaskTemplate, (TaskTemplateSource), (), (), ())
};

class ExterminateWildCerealsTemplate : public TaskTemplateSource {
public:
    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(ExterminateWildCerealsTemplate, (TaskTemplateSource), (), (), ())
};

class ExterminateWiseManagementTemplate : public TaskTemplateSource {
public:
    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(ExterminateWiseManagementTemplate, (TaskTemplateSource), (), (), ())
};
