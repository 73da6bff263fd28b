/*
 * Describes a war of annexation and applies its result. Outcome notes the society's population
 * when the battle is called and hands it to OnCombatComplete, which runs once the battle is
 * decided. CaptureWholeSociety serves both the description and the result in the city, so the
 * player is promised what a victory brings. A won region leaves the society in being under
 * control, while a won city cell removes either that cell's society or the whole town.
 */
#include "societies/conquest/annexation.h"

#include "core/base/log.h"
#include "core/base/random.h"
#include "events/engine/interface/user_interface_provider.h"
#include "societies/diplomacy/assimilation.h"
#include "societies/society_controller.h"
#include "tasks/improvements/buildings/ruins.h"
#include "tasks/task_kind.h"
#include "publisher/steam_wrapper.h"

template const ClassInfo& ClassOf<AnnexationSocietyTaskTemplate>();

namespace {

constexpr float ShareOfPeopleTaken = 0.25f, ShareOfBuildingsRuined = 0.2f;

void TakeStores(const SocietyContext& society)
{
    // One draw serves all the resources: if it gives 3, a society producing 5 food and 2 luxury
    // hands over 15 and 6.
    const int turnsInStore = Global::Random(2, 4);
    for (const auto& [resourceId, amount] : society.GetAllProductedResoures(false))
        if (IsOneOf(resourceId, {Consts::Resource::Food, Consts::Resource::Luxury, Consts::Resource::Production}))
            GameContext::Current().ResourcesContext[resourceId].Add(turnsInStore * amount);
}

// Takes the list by value, so filtering, shuffling and cutting it leave the caller's list alone.
void RuinSomeBuildings(std::vector<CellContext*> cells)
{
    std::erase_if(cells, [](const CellContext* cell) { return !cell->HasAnyImprovement(); });
    // Without this return the resize below would grow an empty list to one null cell.
    if (cells.empty())
        return;
    Shuffle(cells);
    // At least one building falls: 2 cells give 0.4, which rounds to 0 and is raised to 1, while
    // 12 give 2.4 and so 2.
    cells.resize(std::max(1, MathUtility::RoundHalfToEven(cells.size() * ShareOfBuildingsRuined)));
    for (CellContext* cell : cells) {
        const Improvement& building = GetImprovement(cell->GetLastImprovement()->Name());
        TaskTemplate::CreateTaskFrom(std::make_shared<ImprovementRuinedTaskTemplate>(building), *cell);
    }
    // One notification stands for all the ruins, placed on the first cell of the shuffled list.
    UserInterfaceProvider::AddNotification(*cells.front(), "icon_house_destructed", "menu_red",
                                           LM("ability_annexation_society_building_ruined_notification"));
}

/// A people near the city ceases to be. Those who are left go on working where they were.
void TakeTown(SocietyContext& society, int population)
{
    GameContext& game = GameContext::Current();
    // Cells and workplaces are noted before RemoveSociety, because afterwards the society can no
    // longer be asked which cells it held or where its people worked.
    const std::vector<CellContext*> cells = society.GetSocietyCells();
    std::vector<CellContext*> workplaces = cells;
    std::erase_if(workplaces, [](const CellContext* cell) { return cell->NpcAmount() <= 0; });

    // A half goes to the even number: of 10 people 2.5 becomes 2, of 14 people 3.5 becomes 4.
    game.SetPopulation(game.Population() + MathUtility::RoundHalfToEven(population * ShareOfPeopleTaken));
    // Reads what the society produces, so it has to run before the society is removed.
    TakeStores(society);
    SocietyController::Instance().RemoveSociety(society.SocietyId());
    for (CellContext* cell : workplaces)
        cell->AddWorker();
    RuinSomeBuildings(cells);
}

}

bool AnnexationSocietyTaskTemplate::CaptureWholeSociety(const CellContext* cell, bool playerAttacker)
{
    if (!cell)
        return false;
    // In the city everything hangs on the cell of origin. On the land it is the last region that
    // counts: a society with three regions is not taken whole until two are gone.
    if (playerAttacker)
        return cell->CityCell() ? cell->IsSocietyOrigin()
                                : cell->HasSociety() && cell->SocietyContext()->GetSocietyCellsCount() < 2;
    // The player loses everything with the capital on the land map, or in the city when fewer than
    // two explored cells without a society are left, that is, when at most one remains.
    if (!cell->CityCell())
        return cell->ID() == Consts::Cells::Capital;
    const auto isThePlayers = [](const auto& other) { return other->IsExplored() && !other->HasSociety(); };
    return std::ranges::count_if(GameContext::Current().City->GetAllCells(), isThePlayers) < 2;
}

std::string AnnexationSocietyTaskTemplate::GetTaskDescription(const CellContext& cell, bool active, int turnsLeft)
{
    if (!cell.HasSociety())
        return {};
    const SocietyContext& society = *cell.SocietyContext();
    const std::string name = society.GetCultName(true, CultNameContext::Map);
    const bool isWhole = CaptureWholeSociety(&cell, true);
    const char* key =
        isWhole ? (active ? "ability_annexation_society_active_name" : "ability_annexation_society_name")
                : (active ? "ability_annexation_society_land_active_name" : "ability_annexation_society_land_name");
    const bool winsAll = isWhole || !cell.CityCell(); // one region of the land brings the others with it
    // Only a city cell other than the origin gets the smaller promise. A region counts as winning
    // all even when isWhole is false, so its title can speak of land while its gain speaks of the
    // whole.
    const std::string gain =
        winsAll ? LM("ability_annexation_society_profit", name) : LM("ability_annexation_society_land_profit");
    return LM(key, name,
              AttackSocietyEffect::GetBattleSidesAmountText(society, Consts::SocietyAttackType::Annexation, cell),
              gain + Assimilation::WholePeopleText(), LM("ability_raid_subjugation_result_relationship"),
              ChiefdomsRequiredText(), TurnsText(active, turnsLeft));
}

MarchKind::Order AnnexationSocietyTaskTemplate::Orders() const
{
    return {TaskName, "icon_fist", Consts::SocietyAttackType::Annexation};
}

std::string AnnexationSocietyTaskTemplate::Description(int turnsLeft) const
{
    return GetTaskDescription(Cell(), true, turnsLeft);
}

CombatCallback AnnexationSocietyTaskTemplate::Outcome()
{
    // The population is copied now, not read when the battle ends. Holding the kind by shared
    // pointer keeps it alive until the callback runs.
    return [kind = Shared(this), population = Neighbour().Population()](CombatResult result) {
        kind->OnCombatComplete(result, population);
    };
}

void AnnexationSocietyTaskTemplate::OnCombatComplete(CombatResult result, int populationBeforeAnnexation) const
{
    // Another battle of the same turn may have taken the cell already.
    CellContext& cell = Cell();
    // If the cell has changed hands, nothing is taken and no relationship suffers.
    if (cell.SocietyId() != _societyId)
        return LogWarning("Enemy is null: annexation combat completed");
    if (result == CombatResult::PlayerRetreatBeforeBattle)
        return;
    // Retreating before the battle costs nothing; each other result short of victory costs the
    // relationship.
    if (result != CombatResult::PlayerWin)
        return OffendOwner(RelationLost);

    if (_cellId == "EV01")
        SteamWrapper::SetAchievement("STNDRT_LIVAN");
    SocietyContext& society = Neighbour();
    SocietyController& societies = SocietyController::Instance();
    if (society.IsOnCityMap() == cell.CityCell()) { // else it is the player's own district that he has won back
        societies.RemoveSocietyFromUnion(society);
        society.ExploreAllCells(false);
    }
    // The order of the branches matters: a region never reaches TakeTown or the removal, even if
    // it is the society's last one.
    if (!cell.CityCell())
        society.SetControlType(SocietyControlType::Controlled);
    else if (CaptureWholeSociety(&cell, true))
        TakeTown(society, populationBeforeAnnexation);
    else
        societies.RemoveSociety(cell);
    society.PlayerRelationship().AddLevel(-RelationLost);
    Events::CellSource::Resolve(cell, ChangeAssimilationAmount::ForWholePeople());
}
