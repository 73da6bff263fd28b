#pragma once

#include "tasks/framework/effect.h"
#include "tasks/framework/task_template_source.h"

/// Shows the player the cell and lifts its clouds.
class ExploreEffect : public Effect {
protected:
    void ResolveEffect() override;
};

/// The way into an unknown cell: as many turns of one worker as its complexity says.
class ExploreTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_explore";

    explicit ExploreTaskTemplate(int complexity = 1) : _complexity(complexity) {}

    TaskTemplate CreateTemplate() override;

private:
    int _complexity;

    BOOST_DESCRIBE_CLASS(ExploreTaskTemplate, (TaskTemplateSource), (), (), (_complexity))
};

/// An exploration that goes on without a worker. Only saved games hold one.
class StartExploringTaskTemplate : public TaskTemplateSource {
public:
    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(StartExploringTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// Empty huts. Who searches them finds something once.
class AbandonedVillageTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_abandonedvillage_name";
    static constexpr int BasicExploreDuration = 3; // on the land map the cell's threat level comes on top

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(AbandonedVillageTaskTemplate, (TaskTemplateSource), (), (), ())
};
