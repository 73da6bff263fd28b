/*
 * Ties a task to its society and cell by their ids and finds both anew on each call. A task kept
 * for later thus holds no pointers that could go stale. CanRestore tells beforehand whether both
 * ids still lead somewhere; Neighbour throws if its society cannot be found.
 */
#include "societies/diplomacy/society_kind.h"

#include "societies/society_context.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<SocietyKind>();

SocietyKind::SocietyKind(const SocietyContext& society, const CellContext& cell)
    : _societyId(society.SocietyId()), _cellId(cell.ID())
{
}

bool SocietyKind::CanRestore() const
{
    const GameContext& game = GameContext::Current();
    return game.FindSociety(_societyId) && game.FindCell(_cellId);
}

SocietyContext& SocietyKind::Neighbour() const
{
    if (SocietyContext* society = GameContext::Current().FindSociety(_societyId))
        return *society;
    throw std::out_of_range("there is no society \"" + _societyId + '"');
}

CellContext& SocietyKind::Cell() const
{
    return GameContext::Current().GetCell(_cellId);
}

float SocietyKind::Goodwill() const
{
    return Neighbour().PlayerRelationship().Level();
}

bool SocietyKind::Is(SocietyControlType control) const
{
    return Neighbour().ControlType() == control;
}

std::string SocietyKind::FullName() const
{
    return Neighbour().GetCultName(true, CultNameContext::Map);
}

std::string SocietyKind::ShortName() const
{
    return Neighbour().GetCultName(false, CultNameContext::Map);
}

namespace {

const TechContext& Chiefdoms()
{
    return *FindIn(GameContext::Current().Techs, "tech_chiefdoms");
}

}

bool SocietyKind::AreChiefdomsKnown()
{
    return Chiefdoms().Explored();
}

std::string SocietyKind::ChiefdomsRequiredText()
{
    // The name of the technology is itself a text key, so it is translated before it goes into the
    // sentence.
    return AreChiefdomsKnown() ? "" : LM("ui_wonder_technology_required_text", LM(Chiefdoms().Name()));
}

bool HasNoSociety(CellContext& cell)
{
    return !cell.HasSociety();
}

RemoveTaskEffect SocietyKind::BreakOff(std::string_view taskName, std::string_view noticeKey) const
{
    // Name and icon are read when the effect is built, not when the task ends. Without a key the
    // notice stays empty, and the task is removed all the same.
    const std::string notice = noticeKey.empty() ? "" : LM(noticeKey, FullName());
    return RemoveTaskEffect(std::string(taskName), {notice, Neighbour().CultIconId(), "menu_gray"}, true);
}
