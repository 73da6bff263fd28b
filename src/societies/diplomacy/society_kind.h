#pragma once

#include "societies/society.h"
#include "tasks/framework/task_template_source.h"

class RemoveTaskEffect;
class SocietyContext;

/// Base of the task kinds that deal with one society on one cell.
class SocietyKind : public TaskTemplateSource {
public:
    static constexpr float BestGoodwill = 100;

    SocietyKind() = default;
    SocietyKind(const SocietyContext& society, const CellContext& cell);

    bool CanRestore() const override;

protected:
    /// Still found after it has been removed from the game.
    SocietyContext& Neighbour() const;
    CellContext& Cell() const;
    /// What the neighbour thinks of the player.
    float Goodwill() const;
    bool Is(SocietyControlType control) const;
    /// "people of the Hare", and "Hare".
    std::string FullName() const;
    std::string ShortName() const;
    /// Ends the task and sends its worker home. The notice, if any, takes the full name.
    RemoveTaskEffect BreakOff(std::string_view taskName, std::string_view noticeKey = {}) const;

    // Without this knowledge no people is taken in
    static bool AreChiefdomsKnown();
    static std::string ChiefdomsRequiredText();

    std::string _societyId, _cellId;

    BOOST_DESCRIBE_CLASS(SocietyKind, (TaskTemplateSource), (), (_societyId, _cellId), ())
};

/// The condition on which most dealings end.
bool HasNoSociety(CellContext& cell);
