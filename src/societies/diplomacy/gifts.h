/*
 * Declares the task of sending gifts; its price and gain are static, so they can be quoted for a
 * society and a cell before any task exists.
 */
#pragma once

#include "societies/diplomacy/society_kind.h"
#include "world/task_names.h"

/// Gifts to a neighbour: luxury for goodwill, until they could not think better of the player.
class ImproveRelationWithSocietyTaskTemplate : public SocietyKind {
public:
    static constexpr auto TaskName = TaskNames::ImproveRelation;
    // The base, before the adjustments in GetRelationImprovementValue.
    static constexpr float RelationPerTurnBonus = 3;

    using SocietyKind::SocietyKind;

    TaskTemplate CreateTemplate() override;

    // At least SocietyContext::MinimalDiplomacyLuxuryCost, however small the society or the
    // threat.
    static float GetLuxuryCost(const SocietyContext& society, const CellContext& cell);
    static std::string GetImprovementCostText(const SocietyContext& society, const CellContext& cell);
    static float GetRelationImprovementValue(const CellContext& cell, const SocietyContext& society);

private:
    std::string Description(const CellTaskContext& task) const;

    BOOST_DESCRIBE_CLASS(ImproveRelationWithSocietyTaskTemplate, (SocietyKind), (), (), ())
};
