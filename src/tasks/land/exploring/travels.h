#pragma once

#include "tasks/framework/task_template_source.h"

class TravelContext;

/// A region from which roads lead to far lands. It offers each of them until somebody has been there.
class TravelsTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_travels_name";

    explicit TravelsTaskTemplate(std::string originCell = {}) : _originCell(std::move(originCell)) {}

    TaskTemplate CreateTemplate() override;

private:
    std::string _originCell;

    BOOST_DESCRIBE_CLASS(TravelsTaskTemplate, (TaskTemplateSource), (), (), (_originCell))
};

/// The journey to one of them. Who comes home sets out for the next.
class TravelProgressTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_travel_progress_name";

    TravelProgressTaskTemplate() = default;
    explicit TravelProgressTaskTemplate(const TravelContext& travel);

    TaskTemplate CreateTemplate() override;
    bool CanRestore() const override { return FindTravel(); }

private:
    TravelContext* FindTravel() const;
    void ComeHome(const CellContext& cell) const;

    std::string _travelId;
    float _bonusValue = 0;
    std::string _bonusIcon, _bonusId;

    BOOST_DESCRIBE_CLASS(TravelProgressTaskTemplate, (TaskTemplateSource), (), (),
                         (_travelId, _bonusValue, _bonusIcon, _bonusId))
};
