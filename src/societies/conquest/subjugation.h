/*
 * Declares the march that ends in dependence: it fills in the order, text and outcome that
 * MarchKind asks for, and adds a public description for use before a march exists.
 */
#pragma once

#include "societies/conquest/march.h"

/// A war for tribute: the beaten people keeps its land and becomes dependent.
class SubjugationSocietyTaskTemplate : public MarchKind {
public:
    static constexpr std::string_view TaskName = "task_subjugation_society_name";
    // Given as a positive number and subtracted from the relationship level after a battle, won or
    // lost.
    static constexpr float RelationLost = 50;

    using MarchKind::MarchKind;

    static int SubjugationDuration() { return MarchDuration(); }
    static std::string GetTaskDescription(const SocietyContext& society, bool active, int turnsLeft,
                                          const CellContext& cell);

private:
    Order Orders() const override;
    std::string Description(int turnsLeft) const override;
    CombatCallback Outcome() override;
    void OnSubjugationComplete(CombatResult result) const;

    BOOST_DESCRIBE_CLASS(SubjugationSocietyTaskTemplate, (MarchKind), (), (), ())
};
