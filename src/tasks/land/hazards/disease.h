#pragma once

#include "tasks/framework/effect.h"
#include "tasks/framework/task_template_source.h"

/// The sickness of an epidemic on one cell. For five turns it may kill there and spread from there.
class DiseaseTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_disease_name";
    static constexpr int Duration = 5;
    static constexpr float QuarantineChance = 0.8f;

    /// The player's people work there, on dry land.
    static bool CanCatch(const CellContext& cell);
    static int GetPopulationDebuff(const CellContext& cell);

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(DiseaseTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// Priests keep the worker alive and may heal the cell. In the city it yields nothing meanwhile.
class CureDiseaseTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_cure_disease_name";

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(CureDiseaseTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// A quarantine that lasts. No rule starts it, for the one that the player orders is over at once; a saved game may
/// hold it.
class QuarantineDiseaseTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_quarantine_disease_name";
    static constexpr float DecreaseSpreadChance = 80;

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(QuarantineDiseaseTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// Starts a remedy for as long as the sickness that fires it has left.
template <class Remedy>
class RemedyEffect : public Effect {
protected:
    void ResolveEffect() override;
};

using CureDiseaseEffect = RemedyEffect<CureDiseaseTaskTemplate>;
using QuarantineDiseaseEffect = RemedyEffect<QuarantineDiseaseTaskTemplate>;
