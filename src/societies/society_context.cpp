/*
 * Builds a society around its record and answers who controls it and which cells it holds. The
 * constructor fills in what the record lacks, such as pace of growth, activity and a relation to
 * the player, and later calls count on that. Cell queries scan the society's own map on each call,
 * so they follow changes of ownership without a list to maintain. A change of control releases
 * idle workers, stores the new value, gives up city districts where needed, and then notifies the
 * tasks.
 */
#include "societies/society_context.h"

#include "core/base/consts.h"
#include "core/base/log.h"
#include "core/base/random.h"
#include "core/game_context.h"
#include "events/story/quests/strategic_resources_expedition.h"
#include "societies/society_controller.h"
#include "publisher/steam_wrapper.h"

SocietyContext::SocietyContext(std::shared_ptr<Society> society) : _society(std::move(society))
{
    // The draws below share one generator, so adding or moving one changes the numbers that the
    // others get.
    RandomState& chance = Random::Instance().Rules;
    if (SocietyId() == PlayerId)
        _society->PlayerSociety = true;
    // A loaded people keeps its pace, with whatever the story has made of it.
    if (_society->PopulationLimitIncrement == 0)
        _society->PopulationLimitIncrement = chance.Range(0.035f, 0.07f);
    if (ActivityId().empty())
        ChooseActivity();
    // As with the limit increment, 0 means not drawn yet, and a stored value is kept.
    if (_society->ImprovementProgress == 0)
        _society->ImprovementProgress = chance.Range(0.18f, 0.36f);

    for (const auto& relationship : _society->Relationships)
        _relationships.push_back(std::make_unique<SocietyRelationshipContext>(relationship, *this));
    // PlayerRelationship dereferences this lookup without a check, so each society must leave the
    // constructor with a relation to the player.
    if (FindRelationship(PlayerId))
        return;
    if (!PlayerSociety())
        LogWarning("Failed to find relations for " + CultName());
    AddRelationship(PlayerId, PlayerSociety() ? 50 : chance.Range(1.0f, 80.0f));
}

SocietyContext* SocietyContext::Of(const CellContext& cell)
{
    return cell.HasSociety() ? cell.SocietyContext() : nullptr;
}

void SocietyContext::ChooseActivity()
{
    using Way = Consts::SocietyActivities;
    // The first of the cult's specialities that is one of these five wins. Without one, the choice
    // is random among the society's own activities, and with none of those the id stays empty.
    if (const SocietyCultContext* cult = Cult())
        for (const std::string& speciality : cult->Speciality())
            if (IsOneOf(speciality, {Way::Fishing, Way::CattleBreeding, Way::Farming, Way::Gathering, Way::Hunting})) {
                _society->ActivityId = speciality;
                return;
            }
    if (!Activities().empty())
        _society->ActivityId = RandomElement(Activities());
}

const SocietyActivity* SocietyContext::Activity() const
{
    return FindIn(GameContext::Current().SocietyActivities, ActivityId());
}

const SocietyCultContext* SocietyContext::Cult() const
{
    return FindIn(GameContext::Current().SocietyCults, CultId());
}

const SocietyInfo* SocietyContext::Info() const
{
    return FindIn(GameContext::Current().SocietiesInfos, _society->SocietyTemplateId);
}

bool SocietyContext::IsOrdinary() const
{
    return !NonColonized() && !SocietyController::IsUniqueCult(CultId());
}

bool SocietyContext::IsAlive() const
{
    return GameContext::Current().Societies().ContainsKey(SocietyId());
}

SocietyContext* SocietyContext::UpperVarnu()
{
    // The origin cult is compared, so the people is still found after SetCultId has given it
    // another cult.
    const auto found = SocietyController::FindSocieties(
        [](const SocietyContext& society) { return society.OriginCultId() == UpperVarnuCult; });
    return found.empty() ? nullptr : found.front();
}

void SocietyContext::SetControlType(SocietyControlType value)
{
    constexpr std::size_t ManyRuled = 10;
    const bool isRuled = value != SocietyControlType::Independent;
    // This has to run before the new value is stored, since IsIndependent reads the old one. A
    // people that was ruled already keeps its workers as they are.
    if (isRuled && IsIndependent())
        RemoveAllNotBusyWorkers();
    _society->ControlType = value;
    // FindCellsWithSociety is needed here, because GetSocietyCells scans only the land map for
    // such a people and would miss its city districts.
    if (IsControlled() && !IsOnCityMap())
        for (CellContext* cell : GameContext::Current().FindCellsWithSociety(SocietyId()))
            if (cell->CityCell()) // a district that they had taken from the player
                SocietyController::Instance().RemoveSociety(*cell);
    NotifySocietyTasks();
    // The count must exceed 10, so it takes at least eleven societies that are not independent.
    if (isRuled && SocietyController::FindSocieties(std::not_fn(&SocietyContext::IsIndependent)).size() > ManyRuled)
        SteamWrapper::SetAchievement("STNDRT_DOMINATE");
}

bool SocietyContext::PlayerControlledSociety() const
{
    return CultId() == Consts::Cults::Horus || !IsIndependent();
}

std::vector<CellContext*> SocietyContext::GetSocietyCells() const
{
    const GameContext& game = GameContext::Current();
    std::vector<CellContext*> cells;
    for (const auto& cell : (IsOnCityMap() ? game.City : game.Varnu)->GetAllCells())
        if (cell->SocietyId() == SocietyId())
            cells.push_back(cell.get());
    return cells;
}

CellContext* SocietyContext::GetSocietyOriginCell() const
{
    CellContext* origin = GameContext::Current().FindCell(_society->OriginalCellId);
    if (origin && origin->SocietyId() == SocietyId())
        return origin;
    // An empty origin id is normal for a people of no map; only an id that leads to no cell is
    // logged.
    if (!origin && !_society->OriginalCellId.empty())
        LogError("Society missing origin cell");
    const std::vector<CellContext*> left = GetSocietyCells();
    // If the origin is lost and no other cell is left, the old origin is returned even though it
    // is no longer theirs.
    return origin && !left.empty() ? left.front() : origin;
}

CellContext* SocietyContext::GetSocietyCellWithTask(std::string_view activeTask) const
{
    std::vector<CellContext*> cells = GetSocietyCells();
    std::erase_if(cells, std::not_fn(&CellContext::IsExplored));
    for (CellContext* cell : cells)
        if (const auto task = cell->ActiveEffectTask(); task && task->Name() == activeTask)
            return cell;
    return cells.empty() ? nullptr : cells.front();
}

bool SocietyContext::HasExploredCells() const
{
    return std::ranges::any_of(GetSocietyCells(), &CellContext::IsExplored);
}

void SocietyContext::ExploreAllCells(bool moveCameraToEach)
{
    std::vector<CellContext*> cells = GetSocietyCells();
    // Sorting by id gives the camera a fixed route, whatever the order of the map.
    if (moveCameraToEach)
        std::ranges::sort(cells, {}, &CellContext::ID);
    for (CellContext* cell : cells) {
        if (cell->IsExplored())
            continue;
        // With the camera the cell is not explored at this point; only ExploreEvent is run for it.
        if (!moveCameraToEach)
            cell->Explore();
        GameContext::Current().RunEvent(moveCameraToEach ? "ExploreEvent" : "ExploreManager", cell);
    }
}

void SocietyContext::RemoveAllNotBusyWorkers()
{
    // A cell is busy while a task is in effect there or an expedition is setting out from it, and
    // its workers then stay.
    const auto isBusy = [](const CellContext& cell) {
        return cell.ActiveEffectTask() || Events::StrategicResourcesExpedition::IsSettingOut(cell);
    };
    for (CellContext* cell : GetSocietyCells())
        if (!isBusy(*cell) && cell->WorkersCount() > 0)
            cell->RemoveWorker();
}

void SocietyContext::RemovePlayerWorkers()
{
    // Busy cells are not spared here, unlike in RemoveAllNotBusyWorkers.
    for (CellContext* cell : GetSocietyCells())
        cell->RemoveWorker();
}
