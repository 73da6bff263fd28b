#pragma once

#include "societies/conquest/march.h"

/// A war for land: a victory takes the cell, or the whole people with its stores.
class AnnexationSocietyTaskTemplate : public MarchKind {
public:
    static constexpr std::string_view TaskName = "task_annexation_society_name";
    static constexpr float RelationLost = 50;

    using MarchKind::MarchKind;

    static int AnnexationDuration() { return MarchDuration(); }
    /// Whether the loser of a battle for that cell loses everything.
    static bool CaptureWholeSociety(const CellContext* cell, bool playerAttacker);
    static std::string GetTaskDescription(const CellContext& cell, bool active, int turnsLeft);

private:
    Order Orders() const override;
    std::string Description(int turnsLeft) const override;
    CombatCallback Outcome() override;
    void OnCombatComplete(CombatResult result, int populationBeforeAnnexation) const;

    BOOST_DESCRIBE_CLASS(AnnexationSocietyTaskTemplate, (MarchKind), (), (), ())
};
