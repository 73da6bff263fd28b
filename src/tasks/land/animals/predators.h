#pragma once

#include "tasks/framework/task_template_source.h"

/// Beasts that do harm until they trust people. Who kills one gains production.
class PredatorTaskTemplate : public TaskTemplateSource {
public:
    static constexpr float FoodBonus = 0, DomesticatedBonus = 0.8f;

    BOOST_DESCRIBE_CLASS(PredatorTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// Every third turn it may kill a worker next to it.
class LionTaskTemplate : public PredatorTaskTemplate {
public:
    static constexpr auto TaskName = "task_lion_name", IconId = "icon_lion_regular";

    TaskTemplate CreateTemplate() override;

private:
    bool _firstTurn = true;

    BOOST_DESCRIBE_CLASS(LionTaskTemplate, (PredatorTaskTemplate), (), (), (_firstTurn))
};

/// The same in the river, where it also takes those who work on its own cell.
class CrocodileTaskTemplate : public PredatorTaskTemplate {
public:
    static constexpr auto TaskName = "task_crocodile_name", IconId = "icon_crocodile";

    TaskTemplate CreateTemplate() override;

private:
    bool _firstTurn = true;

    BOOST_DESCRIBE_CLASS(CrocodileTaskTemplate, (PredatorTaskTemplate), (), (), (_firstTurn))
};

/// Every third turn it may trample a field or a garden next to it.
class HippoTaskTemplate : public PredatorTaskTemplate {
public:
    static constexpr auto TaskName = "task_hippo_name", IconId = "icon_hippo";

    TaskTemplate CreateTemplate() override;

private:
    bool _firstTurn = true; // not saved: after a load it rests once more

    BOOST_DESCRIBE_CLASS(HippoTaskTemplate, (PredatorTaskTemplate), (), (), ())
};

/// They eat a share of the food of their cell.
class HyenasTaskTemplate : public PredatorTaskTemplate {
public:
    static constexpr auto TaskName = "task_hyenas_name", IconId = "icon_hyena";
    /// The percent of the food that aggressive ones take.
    static constexpr int FullDanger = 50;

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(HyenasTaskTemplate, (PredatorTaskTemplate), (), (), ())
};
