#pragma once

#include "core/base/ordered_map.h"
#include "societies/diplomacy/society_kind.h"

/// Trade with a free neighbour: a share of what the cell makes, some luxury, and slowly growing goodwill.
class TradeSocietyTaskTemplate : public SocietyKind {
public:
    static constexpr std::string_view TaskName = "task_trade_society_name";
    /// Below this goodwill they trade no more.
    static constexpr float MinRelation = 33;

    using SocietyKind::SocietyKind;

    TaskTemplate CreateTemplate() override;
    /// Puts the task on the cell.
    static void Open(const SocietyContext& society, CellContext& cell);

    static float GetLuxuryBonus(const SocietyContext& society, const CellContext& cell);
    static float GetRelationshipGrowValue(const SocietyContext& society, const CellContext& cell);
    /// What a turn of trade brings, by resource; `taskAdded` says that the cell trades already.
    static OrderedMap<std::string, float> GetProductionIncomeValue(const SocietyContext& society,
                                                                   const CellContext& cell, bool taskAdded);
    static std::string GetProductionIncomeText(const SocietyContext& society, const CellContext& cell, bool taskAdded);

private:
    static bool SkipResource(std::string_view resourceId, float value, float incomePercent);
    std::string Description() const;
    /// A region yields other things while it trades.
    void UpdateRegion() const;

    BOOST_DESCRIBE_CLASS(TradeSocietyTaskTemplate, (SocietyKind), (), (), ())
};
