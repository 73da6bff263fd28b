#pragma once

#include "tasks/framework/effect.h"
#include "tasks/framework/task_template_source.h"

class StrategicResource;

/// Stands beside the deposits of a region, and offers to search for them and to send expeditions.
class ExploreStrategicResourceTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "explore_strategic_resource_task";

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(ExploreStrategicResourceTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// The search for deposits that are not known yet. It grows likelier with every turn since the last find.
class FindStrategicResourceTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "find_strategic_resource_task";
    static constexpr int FindChance = 20, FindChanceModifier = 5; // percent

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(FindStrategicResourceTaskTemplate, (TaskTemplateSource), (), (), ())
};

class BeginExpeditionEffect : public Effect {
protected:
    void ResolveEffect() override;
};

/// One expedition on its way. The event of the same name brings it home.
class StrategicResourcesExpeditionTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "StrategicResourcesExpedition";

    /// For as many turns and as much food as an expedition takes today.
    static void PutOn(CellContext& cell);

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(StrategicResourcesExpeditionTemplate, (TaskTemplateSource), (), (), ())
};

/// An expedition without end, whose load is part of the cell's yield. Only saved games hold one.
class ExpeditionTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_expedition_name";

    ExpeditionTaskTemplate() = default;
    explicit ExpeditionTaskTemplate(const StrategicResource& resource);

    TaskTemplate CreateTemplate() override;
    bool CanRestore() const override { return Resource(); }

private:
    const StrategicResource* Resource() const;
    std::string Describe(const CellContext& cell) const;
    void WithdrawBonus(CellContext& cell) const;

    std::string _resourceId;   // also the name of the deposit's task
    std::string _resourceName; // only saved, in the language of the day

    BOOST_DESCRIBE_CLASS(ExpeditionTaskTemplate, (TaskTemplateSource), (), (), (_resourceId, _resourceName))
};
