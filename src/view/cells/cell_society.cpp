#include "view/cells/cell_society.h"

#include "core/base/consts.h"
#include "core/game_context.h"
#include "core/settings/localization_manager.h"
#include "societies/society_context.h"
#include "view/workers/society_figures.h"
#include "world/task_names.h"

namespace {

constexpr std::string_view OpenToStrangers[] = {
    TaskNames::CreateSociety,     "task_blockade_name",           "task_land_type_name",        "task_travels_name",
    "task_abandonedvillage_name", "task_varnu_cursed_lands_name", "task_varnu_petroglyph_name", "task_mummy_name"};

float RelationLevel(const SocietyContext& society)
{
    for (const auto& relation : society.Record()->Relationships)
        if (relation->TargetSocietyId == "player")
            return relation->Value;
    return 0;
}

const SocietyRelationshipInfo& RelationBand(const SocietyContext& society)
{
    return *FindIn(GameContext::Current().SocietyRelationships, SocietyFigures(society).RelationshipId());
}

bool IsVarnuUnited()
{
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

bool CellSociety::SocietyAllowedBuild() const
{
    return SocietyAllowedExpedition() && !(_society && _society->ControlType() == SocietyControlType::Dependent);
}

bool CellSociety::SocietyAllowedExpedition() const
{
    return !_society || (!IsIndependent() && RelationLevel(*_society) != 100);
}

bool CellSociety::IsSocietyDeniedToClick(const CellTask* task) const
{
    if (!_society || (task && IsOneOf(task->Name, OpenToStrangers)))
        return false;
    if (task && task->Name == "explore_strategic_resource_task")
        return IsIndependent() && RelationBand(*_society).Id != Consts::SocietyRelationship::Friendly;
    return _society->ControlType() != SocietyControlType::Controlled;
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
