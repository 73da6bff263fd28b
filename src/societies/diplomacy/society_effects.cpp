/*
 * Carries out what the player orders from a society's menu and what tasks change about societies
 * and their cells. An order arrives as an ability name, is looked up in the table Dealings and
 * usually ends in a new task on the cell. The effects that act on a chosen society keep its id,
 * not a pointer, and look it up when they resolve.
 */
#include "societies/diplomacy/society_effects.h"

#include "core/base/log.h"
#include "core/map_view.h"
#include "events/societies/neighbours/allegiance.h"
#include "societies/conquest/annexation.h"
#include "societies/conquest/raid.h"
#include "societies/conquest/subjugation.h"
#include "societies/diplomacy/envoys.h"
#include "societies/diplomacy/gifts.h"
#include "societies/diplomacy/talks.h"
#include "societies/diplomacy/trade.h"
#include "societies/society_controller.h"
#include "societies/troubles/region_population.h"
#include "societies/troubles/seth_powers.h"
#include "tasks/task_kind.h"

namespace {

// For dealings that set no luxury price; Kind needs only a constructor from society and cell.
template <class Kind>
void Start(const SocietyContext& society, CellContext& cell)
{
    TaskTemplate::CreateTaskFrom(std::make_shared<Kind>(society, cell), cell);
}

template <class Kind>
void SendEnvoys(const SocietyContext& society, CellContext& cell)
{
    // The cost is worked out at the press of the button and stays with the task, whatever becomes
    // of the society later.
    Envoys::Send(std::make_shared<Kind>(society, cell), cell, Kind::GetLuxuryCost(society, cell));
}

void HelpRegion(const SocietyContext&, CellContext& cell)
{
    TaskTemplate::CreateTaskFrom(std::make_shared<ImproveRegionPopulation>(cell), cell);
}

void LookAtHome(const SocietyContext& society, CellContext&)
{
    if (const CellContext* home = society.GetSocietyOriginCell()) // once that is lost, another cell of theirs
        MapDragController::Instance().LookTo(nullptr, *home);
}

// Explore, Patronize, RegionInfo and Colonize are absent because the menu gives them effects of
// their own. A name that is not in the table does nothing when it resolves, so a new button needs
// either a row here or its own effect.
constexpr struct {
    std::string_view Ability;
    void (*Do)(const SocietyContext& society, CellContext& cell);
} Dealings[] = {
    {SocietyAbilities::ImproveRelation, SendEnvoys<ImproveRelationWithSocietyTaskTemplate>},
    {SocietyAbilities::Trade, TradeSocietyTaskTemplate::Open},
    {SocietyAbilities::Raid, Start<RaidSocietyTaskTemplate>},
    {SocietyAbilities::Subjugation, Start<SubjugationSocietyTaskTemplate>},
    {SocietyAbilities::Annexation, Start<AnnexationSocietyTaskTemplate>},
    {SocietyAbilities::Join, SendEnvoys<JoinSocietyTaskTemplate>},
    {SocietyAbilities::SethCurse, Start<SethCurseTaskTemplate>},
    {SocietyAbilities::ImprovePopulation, HelpRegion},
    {SocietyAbilities::FindAttacker, LookAtHome},
};

}

SocietyActiveAbilitiesEffect::SocietyActiveAbilitiesEffect(const SocietyContext& society, std::string_view abilityName)
    : _societyId(society.SocietyId()), _abilityName(abilityName)
{
}

void SocietyActiveAbilitiesEffect::ResolveEffect()
{
    // The society may be gone since the button was made; then no row is run.
    SocietyContext* society = GameContext::Current().FindSociety(_societyId);
    for (const auto& dealing : Dealings)
        if (society && dealing.Ability == _abilityName)
            dealing.Do(*society, Cell());
}

void AddRelationshipEffect::ResolveEffect()
{
    // An empty id stands for the society of the cell. The amount is computed from the cell in both
    // cases, even when the id names a society that lives elsewhere.
    const std::string& id = _societyId.empty() ? Cell().SocietyId() : _societyId;
    if (SocietyContext* society = GameContext::Current().Societies().Find(id))
        society->PlayerRelationship().AddLevel(_relationshipAmount(Cell()));
}

void JoinSocietyEffect::ResolveEffect()
{
    GameContext::Current().RunEvent<Events::SocietyJoined>(&Cell());
}

void UpdateSocietyTaxesEffect::ResolveEffect()
{
    CellContext& cell = Cell();
    SocietyContext* society = GameContext::Current().Societies().Find(cell.SocietyId());
    if (!society)
        return;
    if (!cell.HasTask(TaskNames::CreateSociety))
        return LogError("Failed to update prodictivity, missing society task");
    // The source type must be set before the tasks are notified and the productivity is updated,
    // or both would still work with the old one.
    Source()->Task()->SourceTypeId = SocietyController::GetSourceTypeByControl(*society, cell);
    society->NotifySocietyTasks();
    cell.UpdateProductivity();
}

void CreateSocietyEffect::ResolveEffect()
{
    const std::string societyId = Source()->Task()->SocietyId;
    CellContext& cell = Cell();
    // This looks for an origin among the cells the society already holds. With no cells, or none
    // marked as origin, the new cell takes that role; otherwise it just gets the id.
    if (std::ranges::none_of(GameContext::Current().FindCellsWithSociety(societyId), &CellContext::IsSocietyOrigin)) {
        cell.SetIsSocietyOrigin(true);
        cell.SetNpcAmount(1);
    }
    cell.SetSocietyId(societyId);
}

void DestroyAiSocietyEffect::ResolveEffect()
{
    SocietyController::Instance().RemoveSociety(_societyId);
}
