#pragma once

#include "tasks/improvements/buildings/improvement_kind.h"

/// A building in ruins. Until it is repaired or torn down it houses nobody and costs nothing, the cell
/// yields nothing, and nothing new is built there.
class ImprovementRuinedTaskTemplate : public ImprovementKind {
public:
    static constexpr int RepairDuration = 2;

    ImprovementRuinedTaskTemplate() = default;
    explicit ImprovementRuinedTaskTemplate(const Improvement& improvement);

    TaskTemplate CreateTemplate() override;

private:
    std::string _improvementName; // only saved, in the language in which it fell
    std::string _taskName;

    BOOST_DESCRIBE_CLASS(ImprovementRuinedTaskTemplate, (ImprovementKind), (), (), (_improvementName, _taskName))
};

class FixRuinedImprovementEffect : public ImprovementEffect {
public:
    FixRuinedImprovementEffect(const Improvement& improvement, int duration)
        : ImprovementEffect(improvement), _duration(duration)
    {
    }

protected:
    void ResolveEffect() override;

private:
    int _duration;
};

/// The repair of a ruin. A turn of it costs half of what a turn of building did.
class FixRuinedImprovementTaskTemplate : public ImprovementKind {
public:
    static constexpr auto TaskName = "task_fix_ruined_improvement_name";
    static constexpr float CostShare = 0.5f;

    FixRuinedImprovementTaskTemplate() = default;
    FixRuinedImprovementTaskTemplate(const Improvement& improvement, int duration);

    TaskTemplate CreateTemplate() override;
    bool Mends(const Improvement& improvement) const { return _improvement == improvement.Id; }

private:
    int _duration = ImprovementRuinedTaskTemplate::RepairDuration;
    std::string _workerAnimation = "work_man_building", _workerBackground = "district_builder";

    BOOST_DESCRIBE_CLASS(FixRuinedImprovementTaskTemplate, (ImprovementKind), (), (),
                         (_duration, _workerAnimation, _workerBackground))
};
