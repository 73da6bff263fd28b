/*
 * Fills the city map and the land map when a new game begins. Begin works in a fixed order, since
 * later steps read what earlier ones have set: land types decide the standing tasks, strategic
 * improvements must exist before the region features, and societies before the mummies.
 * NewGameSetup can switch whole parts off, and the tutorial changes which cells are opened first.
 */
#include "events/engine/event.h"
#include "events/engine/new_game_setup.h"
#include "events/world/generation/deposits.h"
#include "events/world/generation/region_features.h"
#include "events/world/generation/start_societies.h"
#include "events/world/generation/start_tasks.h"
#include "tasks/improvements/buildings/build_menu.h"
#include "tasks/land/exploring/travels.h"
#include "tasks/land/nature/vegetation.h"
#include "tasks/land/places/swamps.h"

namespace Events {

/// Turns the blank maps into the start of a game.
class MapGenerator : public GameEvent {
public:
    void Begin() override;

private:
    void GenerateVarnuMap();
    void GenerateStrategicImprovements(CellContext& cell);
    void GenerateLandsForCityMap();
    std::string_view DrawLandType(const CellContext& cell) const;
    void AddStandingTasks(CellContext& cell);
    void AddTravelTasks();
    void OpenNeighbours(const CellContext& cell);

    std::string _tutorialCell; // not saved: the first to be explored; none without the tutorial

    BOOST_DESCRIBE_CLASS(MapGenerator, (GameEvent), (), (), ())
};

namespace {

using Land = Consts::LandType;
using Landscape = Consts::LandscapeType;

/// What grows there in a new game is left to chance.
constexpr std::string_view LandscapesToDraw[] = {Landscape::Hills, Landscape::Floodplain, Landscape::Shore};

}

void MapGenerator::Begin()
{
    const CellContext& start = GC().GetCell(Global::StartCell());

    GenerateVarnuMap();
    // Set before the city lands are drawn, because DrawLandType looks at it.
    _tutorialCell = GC().IsTutorialOn() ? Global::GetExploringCellForTutorial() : "";
    GenerateLandsForCityMap();
    UI().ExecuteInQueue([this] { MapDragController::Instance().LookToImmediately(GC().GetCell(Global::StartCell())); });
    if (NewGameSetup::Instance().HasNeighbours) {
        InitStartSocieties();
        GenerateSocietiesOnVarnuMap();
    }
    for (const auto& cell : GC().City->GetAllCells())
        AddStandingTasks(*cell);
    AssignStartTasks(_tutorialCell);
    // With the tutorial on, the neighbours of the start cell are not opened here; AssignStartTasks
    // has been given the tutorial cell instead.
    if (!GC().IsTutorialOn())
        OpenNeighbours(start);

    // The assignment stores the capital's id in the globals and hands it on to the lookup. The
    // capital is marked as explored directly, without running ExploreManager, so its neighbours
    // have to be opened by hand.
    CellContext& home = GC().GetCell(Global::GlobalsEvent().VarnuCell = Consts::Cells::Capital);
    home.SetIsExplored(true);
    home.SetIsVisible(true);
    OpenNeighbours(home);
    GenerateStrategicResources();
    AddTravelTasks();
    if (NewGameSetup::Instance().HasRegionFeatures)
        GenerateSimpleTasksOnVarnuMap();
    // Waits for the region features, as some of them add upgrades to the improvements.
    for (const auto& cell : GC().Varnu->GetAllCells())
        cell->UpdateStrategicImprovements();
    // Needs the societies in place: city cells that have one get no mummy.
    if (NewGameSetup::Instance().HasMummies && Global::GameParamSelected("mode_mummy"))
        GenerateMummyTasks(_tutorialCell);
}

void MapGenerator::GenerateVarnuMap()
{
    for (const auto& cell : GC().Varnu->GetAllCells()) {
        cell->SetBaseCapacity(1);
        // Each fortress multiplies this number, so it has to start at 1; a 0 would stay 0.
        cell->SetBonusFromFortress(1);
        GenerateStrategicImprovements(*cell);
    }
}

void MapGenerator::GenerateStrategicImprovements(CellContext& cell)
{
    const std::string& landscape = cell.LandscapeId();
    const bool isFertile = IsOneOf(landscape, {Landscape::Oasis, Landscape::Floodplain, Landscape::Forest});
    const bool isHabitable = !IsOneOf(landscape, {Landscape::Sea, Landscape::Desert});
    // A floodplain gets cultivated land, barracks, settlements, temples and administration, and a
    // necropolis if it is among the listed Varnu cells. A desert gets only pastures and
    // administration, and the sea nothing at all.
    const std::pair<std::string_view, bool> improvements[] = {
        {"cultivated_land", isFertile},
        {"barracks", isFertile},
        {"necropolis", isFertile && IsOneOf(cell.ID(), Consts::Cells::Varnu)},
        {"pastures", IsOneOf(landscape, {Landscape::Savannah, Landscape::Desert, Landscape::Mountains})},
        {"settlements", isHabitable},
        {"temples", isHabitable},
        {"administration", landscape != Landscape::Sea},
    };
    for (const auto& [id, fits] : improvements)
        if (fits)
            cell.AddStrategicImprovement(*FindIn(GC().StrategicImprovements, id));
}

void MapGenerator::GenerateLandsForCityMap()
{
    for (const auto& cell : GC().City->GetAllCells()) {
        cell->SetBaseCapacity(1);
        // Other landscapes keep the land they came with. The bonuses below are read after the
        // draw, so they are those of the new land.
        if (IsOneOf(cell->LandscapeId(), LandscapesToDraw))
            cell->SetCellLandType(*FindIn(GC().CellLandTypes, DrawLandType(*cell)));
        for (const ResourceAmount& bonus : cell->CellLandType().Bonus)
            cell->Resource(bonus.ResourceId).SetProductivity(bonus.Amount);
    }
}

std::string_view MapGenerator::DrawLandType(const CellContext& cell) const
{
    // Drawn before any case is chosen, so each call takes one random number even where the land is
    // fixed.
    const int draw = Global::Random(0, 101);
    if (cell.LandscapeId() == Landscape::Hills) {
        // The start cell, if it has hills, stays grassland whatever the draw; with this bonus all
        // hills do.
        const bool staysOpen = Global::BonusSelected("start_land_paradise") || cell.ID() == Global::StartCell();
        return draw > 50 && !staysOpen ? Land::Wildgrove : Land::Grassland;
    }
    // Stands after the hills, so a tutorial cell with hills follows their rule instead.
    if (cell.ID() == _tutorialCell)
        return Land::Savanna;
    if (cell.LandscapeId() == Landscape::Floodplain)
        return draw > 50 ? Land::Thicket : Land::Savanna;
    // Only the shore is left by now: draws below 18 give savanna, 18 to 34 thicket, and 35 or more
    // a swamp. A further landscape in LandscapesToDraw would end up here as well.
    return draw < 18 ? Land::Savanna : draw < 35 ? Land::Thicket : Land::SwampGathering;
}

void MapGenerator::AddStandingTasks(CellContext& cell)
{
    const auto showLand = [&](CellTask& task) {
        // A land without an icon leaves the task the one it has.
        if (!cell.CellLandType().IconId.empty())
            task.TaskIconId = cell.CellLandType().IconId;
    };
    // The first and the last tell by themselves which cells they belong to.
    TaskTemplate::CreateTaskFrom<ImprovementsTaskTemplate>(cell, showLand);
    if (IsOneOf(cell.LandTypeId(), {Land::SwampGathering, Land::SwampHunting}))
        TaskTemplate::CreateTaskFrom<SwampTaskTemplate>(cell);
    if (IsOneOf(cell.LandTypeId(), {Land::Thicket, Land::Wildgrove}))
        TaskTemplate::CreateTaskFrom<WildgroveTaskTemplate>(cell);
    TaskTemplate::CreateTaskFrom<LandTypeTaskTemplate>(cell, showLand);
}

void MapGenerator::AddTravelTasks()
{
    // Several travels may start from the same cell, which still gets a single task for all of
    // them.
    std::vector<std::string> origins;
    for (const auto& [id, travel] : GC().Travels)
        AddUniq(origins, travel->OriginCell());
    for (const std::string& origin : origins)
        TaskTemplate::CreateTaskFrom(std::make_shared<TravelsTaskTemplate>(origin), GC().GetCell(origin));
}

void MapGenerator::OpenNeighbours(const CellContext& cell)
{
    for (CellContext* neighbour : GC().GetNeighbours(cell))
        Global::AddExploreTask(*neighbour);
}

}

template const ClassInfo& ClassOf<Events::MapGenerator>();
