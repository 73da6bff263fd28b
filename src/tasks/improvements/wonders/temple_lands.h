#pragma once

#include "tasks/framework/effect.h"
#include "tasks/framework/task_template_source.h"

/// For one turn the cell can be given to one of eight gods.
class SelectTempleLandsTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_select_temple_lands_name";
    static constexpr int WorshipDiscount = 5, ResourceDebuff = 20; // percent

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(SelectTempleLandsTemplate, (TaskTemplateSource), (), (), ())
};

/// Gives the cell to that god.
class CreateTempleLandsEffect : public Effect {
public:
    explicit CreateTempleLandsEffect(std::string cultId) : _cultId(std::move(cultId)) {}

protected:
    void ResolveEffect() override;

private:
    std::string _cultId;
};

/// A god's land yields less, and makes his worship cheaper. Who takes it back angers the gods.
class TempleLandsTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_temple_lands_name";

    explicit TempleLandsTaskTemplate(std::string cultId = "horus") : _cultId(std::move(cultId)) {}

    TaskTemplate CreateTemplate() override;
    bool CanRestore() const override;

private:
    std::string _cultId;

    BOOST_DESCRIBE_CLASS(TempleLandsTaskTemplate, (TaskTemplateSource), (), (), (_cultId))
};
