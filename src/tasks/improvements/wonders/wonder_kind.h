#pragma once

#include "core/game_context.h"
#include "tasks/framework/task_template_source.h"

/// Base of the three tasks that a wonder is in turn: a project, a building site, a monument.
class WonderKind : public TaskTemplateSource {
public:
    WonderKind() = default;
    explicit WonderKind(const Wonder& wonder) : _wonderId(wonder.ModelID()) {}

    bool CanRestore() const override { return GetWonder() != nullptr; }
    std::shared_ptr<Wonder> GetWonder() const { return std::dynamic_pointer_cast<Wonder>(Model::GetByID(_wonderId)); }

private:
    Guid _wonderId{};

    BOOST_DESCRIBE_CLASS(WonderKind, (TaskTemplateSource), (), (), (_wonderId))
};

/// What the tasks of a wonder, its plan and its events say about it.
namespace Wonders {

/// A pyramid or a mastaba, which the player may design.
bool IsTomb(const Wonder& wonder);
bool IsSneferuHouse(const Wonder& wonder);
const std::string& IconOf(const Wonder& wonder);

std::string Title(std::string_view wonderId);
/// What a turn of work costs now, and how many turns it takes.
std::string CostText(const Wonder& wonder, std::string_view key = "wonder_cost_text");
/// The same of work that is under way.
std::string CostText(const CellTask& work);
/// What it costs each turn once it stands on that cell.
std::string RentText(const Wonder& wonder, const CellContext& cell);
/// What comes of such a yield there, with a worker.
float YieldOn(const CellContext& cell, const Wonder& wonder, const ResourceAmount& yield);
/// All that it brings there with a worker.
std::string BonusText(const Wonder& wonder, float factor, const CellContext& cell);
/// Empty when there is too little to speak of.
std::string OsirisLine(float bonus);
/// The first amount in the text `one`, or the first two in the text `two`. Empty without any.
std::string AmountsText(std::string_view one, std::string_view two, const std::vector<ResourceAmount>& amounts,
                        float factor = 1);
/// "-2 <icon=hammer/> -0.5 <icon=luxury/>" for a factor of -1.
std::string ListText(const std::vector<ResourceAmount>& amounts, float factor);

}
