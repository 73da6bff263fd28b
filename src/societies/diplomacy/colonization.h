/*
 * Declares the settlers' task, whose duration and description are static so that the offer can be
 * worded before any task exists.
 */
#pragma once

#include "societies/diplomacy/society_kind.h"

/// Settlers live among savages until the region is the player's.
class ColonizeSocietyTaskTemplate : public SocietyKind {
public:
    // Also the key by which the description finds the running task on its cell.
    static constexpr std::string_view TaskName = "task_colonize_society_name";

    using SocietyKind::SocietyKind;

    TaskTemplate CreateTemplate() override;

    static int GetDuration(const CellContext& cell);
    static std::string GetTaskDescription(bool active, const SocietyContext& society, const CellContext& cell);

private:
    void Colonize() const;

    BOOST_DESCRIBE_CLASS(ColonizeSocietyTaskTemplate, (SocietyKind), (), (), ())
};
