#pragma once

#include "tasks/framework/price_modifiers.h"
#include "tasks/improvements/buildings/improvement_kind.h"

/// The player's order. It takes the place of the one that is being worked on; what that has cost is lost.
class CreateImprovementEffect : public ImprovementEffect {
public:
    using ImprovementEffect::ImprovementEffect;

protected:
    void ResolveEffect() override;
};

/// A building site. It costs something for each turn of work, and the cell yields none of that meanwhile.
class ImprovementProgressTaskTemplate : public ImprovementKind {
public:
    static constexpr auto TaskName = "task_improvement_progress_name";

    ImprovementProgressTaskTemplate() = default;
    explicit ImprovementProgressTaskTemplate(const Improvement& improvement);

    TaskTemplate CreateTemplate() override;

private:
    ResourceModifiers GetResourceModifiers() const;

    std::vector<std::string> _resources; // that it costs

    BOOST_DESCRIBE_CLASS(ImprovementProgressTaskTemplate, (ImprovementKind), (), (), (_resources))
};

/// Puts the finished building on the cell.
class CompleteImprovementEffect : public ImprovementEffect {
public:
    using ImprovementEffect::ImprovementEffect;

protected:
    void ResolveEffect() override;
};

/// A building that stands. Whoever puts it on a cell gives it its yields.
class ImprovementCompletedTaskTemplate : public ImprovementKind {
public:
    ImprovementCompletedTaskTemplate() = default;
    explicit ImprovementCompletedTaskTemplate(const Improvement& improvement)
        : ImprovementKind(improvement), _taskName(improvement.Id)
    {
    }

    TaskTemplate CreateTemplate() override;

private:
    std::string _taskName;

    BOOST_DESCRIBE_CLASS(ImprovementCompletedTaskTemplate, (ImprovementKind), (), (), (_taskName))
};
