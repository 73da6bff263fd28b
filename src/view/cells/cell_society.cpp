/*
 * Picks the cult name, icon and background by which the map shows the society that holds a cell.
 * The constructor keeps an unowned pointer to that society, null where the cell has none, and the
 * methods read its state afresh at each call. CultOnlyName copes with the null, while CultIconId
 * and BackgroundId dereference it unchecked.
 */
#include "view/cells/cell_society.h"

#include "core/base/consts.h"
#include "core/game_context.h"
#include "core/settings/localization_manager.h"
#include "societies/relationship.h"
#include "societies/society_context.h"

namespace {

const SocietyRelationshipInfo& RelationBand(const SocietyContext& society)
{
    // The result is dereferenced unchecked, so SocietyRelationships needs an entry for whatever id
    // Relationship::IdOf returns.
    return *FindIn(GameContext::Current().SocietyRelationships, Relationship::IdOf(society));
}

bool IsVarnuUnited()
{
    // The first society of this origin decides; without one the answer is false.
    for (const auto& society : GameContext::Current().Societies().Values())
        if (society->Record()->OriginCultId == "upper_varnu")
            return society->ControlType() == SocietyControlType::Controlled;
    return false;
}

}

CellSociety::CellSociety(const CellContext& cell) : _society(cell.HasSociety() ? cell.SocietyContext() : nullptr)
{
}

bool CellSociety::IsIndependent() const
{
    return _society && _society->ControlType() == SocietyControlType::Independent;
}

std::string CellSociety::CultOnlyName() const
{
    if (!_society)
        return {};
    if (_society->CultId() == Consts::Cults::Horus && IsVarnuUnited())
        return LM("workers_tribe_cult_varnu_united");
    const SocietyCultContext* cult = FindIn(GameContext::Current().SocietyCults, _society->CultId());
    return cult ? LM(cult->Name()) : "";
}

std::string CellSociety::CultIconId() const
{
    const SocietyCultContext* cult = FindIn(GameContext::Current().SocietyCults, _society->CultId());
    return cult && !_society->Record()->NonColonized ? cult->IconId() : "icon_savages";
}

std::string CellSociety::BackgroundId() const
{
    if (_society->Record()->NonColonized)
        return "work_orange";
    const SocietyRelationshipInfo& band = RelationBand(*_society);
    return IsIndependent() ? band.IndependentBackgroundId : band.DependentBackgroundId;
}
