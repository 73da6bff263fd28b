/*
 * Uncovers a cell and draws the consequences. ExploreEvent queues the camera move, the lifting of
 * the fog and then the exploration itself, which runs ExploreManager for that cell. ExploreManager
 * offers the neighbours for exploring and checks which regions and peoples have become known,
 * starting a milestone event for each. CreateWorkersAtVarnuMap stands apart and peoples explored
 * regions that are empty.
 */
#include "events/engine/event.h"
#include "societies/society_context.h"
#include "world/task_names.h"

namespace Events {

/// Explores its cell before the player's eyes.
class ExploreEvent : public GameEvent {
public:
    // Begin relies on this, as it uses the cell without a test.
    bool CanWeStart() override { return CurrentCell(); }
    void Begin() override;

    BOOST_DESCRIBE_CLASS(ExploreEvent, (GameEvent), (), (), ())
};

/// Follows each exploration: the neighbours of the cell open, and regions that are known now are celebrated.
class ExploreManager : public GameEvent {
public:
    // The list of started milestones lives in the registered event, which therefore has to stay
    // loaded.
    bool CanBeUnloaded() override { return false; }
    void Begin() override;

private:
    void CheckMilestones(const CellContext& cell);
    void CheckPeople(const CellContext& cell);
    void RunEventOnce(std::string_view id, const CellContext* cell);
    bool IsAllExplored(std::span<const std::string_view> cellIds) const;

    std::vector<std::string> _startedEvents; // those of the registered event count for all runs

    BOOST_DESCRIBE_CLASS(ExploreManager, (GameEvent), (), (), (_startedEvents))
};

/// Gives every explored region that has nobody a new worker.
class CreateWorkersAtVarnuMap : public GameEvent {
public:
    void Begin() override;

    BOOST_DESCRIBE_CLASS(CreateWorkersAtVarnuMap, (GameEvent), (), (), ())
};

namespace {

bool IsKnown(const MapContext& map)
{
    return std::ranges::all_of(map.GetAllCells(), &CellContext::IsExplored);
}

}

void ExploreEvent::Begin()
{
    if (CurrentCell()->IsExplored())
        return;
    // By the time the steps play, the event may be about another cell.
    UI().MoveCameraTo(*CurrentCell(), 1, [id = CurrentCellId()] {
        MapViewController::Instance().RemoveFogForCell(GameContext::Current().GetCell(id));
        SoundController::PlayImmediately("order_explore_whoosh");
    });
    UI().ExecuteInQueue([this, id = CurrentCellId()] {
        CellContext& cell = GC().GetCell(id);
        // Explore has to come first: the manager asks IsExplored of whole regions, this cell
        // included, and would otherwise find it still unknown.
        cell.Explore();
        GC().RunEvent("ExploreManager", &cell);
    });
}

void ExploreManager::Begin()
{
    const CellContext* cell = CurrentCell();
    if (!cell)
        return;
    // A cell can lie next to several explored ones, so it may have the task already.
    for (CellContext* neighbour : GC().GetNeighbours(*cell))
        if (!neighbour->HasTask(TaskNames::Explore))
            Global::AddExploreTask(*neighbour);
    if (!Global::GameParamSelected("company_sandbox"))
        CheckMilestones(*cell);
}

void ExploreManager::CheckMilestones(const CellContext& cell)
{
    // Each map is judged only when one of its own cells has been explored, so the cell handed to
    // the milestone lies on that map.
    if (cell.CityCell() && IsKnown(*GC().City))
        RunEventOnce("AllCityExplored", &cell);
    if (IsAllExplored(Consts::Cells::Saqqara))
        RunEventOnce("SaqqaraExplored", &cell);
    if (IsAllExplored(Consts::Cells::UpperVarnu))
        RunEventOnce("UpperVarnuExplored", &cell);
    if (!cell.CityCell() && IsKnown(*GC().Varnu)) {
        RewardAchieve("EXPLORE_VARNU");
        RunEventOnce("AllVarnuExplored", &cell);
    }
    if (!cell.CityCell() && cell.HasSociety())
        CheckPeople(cell);
    if (IsAllExplored(Consts::Cells::LowerNubia))
        RunEventOnce("LowerNubiaExplored", &cell);
    if (IsAllExplored(Consts::Cells::UpperNubia))
        RunEventOnce("UpperNubiaExplored", &cell);

    constexpr std::pair<std::string_view, std::string_view> places[] = {
        {"EV01", "SyriaExplored"}, {"ED09", "HierakonpolisExplored"}, {"ED07", "AbydosExplored"}};
    // These run without RunEventOnce; the milestone events themselves refuse a second start.
    for (const auto& [cellId, milestone] : places)
        if (cell.ID() == cellId)
            GC().RunEvent(milestone, &cell);
    if (cell.ID().starts_with("EW"))
        RunEventOnce("SeaExplored", &cell);

    // Both are needed, every travel completed and the whole land map known. No single cell stands
    // for the world, so none is passed and the milestone names its own.
    const auto isCompleted = [](const auto& travel) { return travel.second->Completed(); };
    if (std::ranges::all_of(GC().Travels, isCompleted) && IsKnown(*GC().Varnu))
        RunEventOnce("AllWorldExplored", nullptr);
}

void ExploreManager::CheckPeople(const CellContext& cell)
{
    using People = Consts::SocietyTemplate;
    const std::string race = cell.SocietyContext()->RaceId();
    // Libyans and Asians met in a region whose id begins with ED do not count, while Nubians count
    // anywhere.
    const bool isAbroad = !cell.ID().starts_with("ED");
    if (race == People::Libyans && isAbroad)
        RunEventOnce("LibyansExplored", &cell);
    if (race == People::Asians && isAbroad)
        RunEventOnce("AsiansExplored", &cell);
    if (race == People::Nubians)
        RunEventOnce("NubiansExplored", &cell);
}

void ExploreManager::RunEventOnce(std::string_view id, const CellContext* cell)
{
    std::vector<std::string>& started = GC().GetEvent<ExploreManager>()->_startedEvents;
    if (IsOneOf(id, started))
        return;
    // Noted before the run, so that a check made while the event runs finds it already started.
    started.emplace_back(id);
    GC().RunEvent(id, cell);
}

bool ExploreManager::IsAllExplored(std::span<const std::string_view> cellIds) const
{
    return std::ranges::all_of(cellIds, [this](std::string_view id) { return GC().GetCell(id).IsExplored(); });
}

void CreateWorkersAtVarnuMap::Begin()
{
    // The list is a copy, so the filter below leaves the map as it is.
    MapContext::Cells cells = GC().Varnu->GetAllCells();
    std::erase_if(cells, [](const auto& cell) { return !cell->IsExplored() || cell->WorkersCount() > 0; });
    // The limit grows along with the population, so the newcomers take up no free room: with 3
    // empty regions, 20 people of 25 become 23 of 28.
    GC().SetPopulationLimit(GC().PopulationLimit() + std::ssize(cells));
    GC().SetPopulation(GC().Population() + std::ssize(cells));
    for (const auto& cell : cells)
        cell->AddWorker();
}

}

template const ClassInfo& ClassOf<Events::ExploreEvent>();
template const ClassInfo& ClassOf<Events::ExploreManager>();
template const ClassInfo& ClassOf<Events::CreateWorkersAtVarnuMap>();
