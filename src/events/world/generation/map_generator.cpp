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
    std::string_view DrawLandType(const CellContext& cell, std::string_view landscape) const;
    void SetLand(CellContext& cell, std::string_view landscape, std::string_view landType);
    void AddStandingTasks(CellContext& cell);
    void AddTravelTasks();
    void OpenNeighbours(const CellContext& cell);

    std::string _tutorialCell; // not saved: the first to be explored; none without the tutorial

    BOOST_DESCRIBE_CLASS(MapGenerator, (GameEvent), (), (), ())
};

namespace {

using Land = Consts::LandType;
using Landscape = Consts::LandscapeType;

struct VarnuLand {
    std::string_view Cells, LandscapeId, LandTypeId;
    int ThreatLevel;
};

constexpr VarnuLand VarnuLands[] = {
    {"ED01 ED02", Landscape::Floodplain, Land::VarnuFloodplainLower, 1},
    {"ED03 ED04 ED05 ED06 ED07 ED08 ED09 ED10", Landscape::Floodplain, Land::VarnuFloodplain, 1},
    {"ED11 ED12 ED13 ED14", Landscape::Floodplain, Land::VarnuFloodplain, 2},
    {"EW02 EW04", Landscape::Sea, Land::VarnuSea, 1},
    {"EW05", Landscape::Sea, Land::VarnuSea, 2},
    {"EW06", Landscape::Sea, Land::VarnuSea, 3},
    {"EW01 EW03", Landscape::Sea, Land::VarnuSea, 4},
    {"EW07", Landscape::Sea, Land::VarnuSea, 5},
    {"EZ02 EV02 EV03 EV04 EV06", Landscape::Savannah, Land::VarnuSavannah, 2},
    {"EZ01 ES01", Landscape::Savannah, Land::VarnuSavannah, 3},
    {"ES03", Landscape::Savannah, Land::VarnuSavannah, 4},
    {"ES04", Landscape::Savannah, Land::VarnuSavannah, 5},
    {"EZ04 EZ05 EZ06 EZ07 EZ10", Landscape::Desert, Land::VarnuDesert, 2},
    {"EZ03 EZ09 EZ11 EZ12 EZ13 EZ15 EV10 EV12", Landscape::Desert, Land::VarnuDesert, 3},
    {"EZ08 EZ14", Landscape::Desert, Land::VarnuDesert, 4},
    {"EV01", Landscape::Forest, Land::VarnuForest, 4},
    {"EV05", Landscape::Mountains, Land::VarnuMountains, 1},
    {"ES02", Landscape::Mountains, Land::VarnuMountains, 2},
    {"EV07 EV08 EV09", Landscape::Mountains, Land::VarnuMountains, 3},
    {"EV11 EV13", Landscape::Mountains, Land::VarnuMountains, 4},
    {"EO01 EO02 EO03 EO04", Landscape::Oasis, Land::VarnuOasis, 2},
    {"EO05 EO06", Landscape::Oasis, Land::VarnuOasis, 3},
};

constexpr std::string_view NecropolisCells = "ED01 ED02 ED03 ED04 ED05 ED06 ED07 ED08 ED09 ED10";

/// A land type that is not given is drawn.
struct CityLand {
    std::string_view Cells, LandscapeId, LandTypeId{};
};

constexpr CityLand CityLands[] = {
    {"MS01 MS02 MS03 MS04 MS05 MS07 MS08 MS09", Landscape::Highlands, Land::Halfdesert},
    {"MV01 MV02 MV03 MV04", Landscape::Wadi, Land::Wadi},
    {"MW01 MW02 MW03 MW04 MW05", Landscape::River, Land::Purewater},
    {"MG01 MG03 MG10 MG11 MG12 MG14 MG16 MG17 MG18 MG19 MG21 MG22", Landscape::Floodplain},
    {"MH01 MH02 MH03 MH04 MH05 MH11 MH12 MH13 MH14 MH15 MH16 MH17", Landscape::Hills},
    {"MG02 MG04 MG05 MG06 MG07 MG08 MG09 MG13 MG15 MG20", Landscape::Shore},
};

bool Names(std::string_view cells, const CellContext& cell)
{
    return cells.find(cell.ID()) != cells.npos;
}

/// The row that names the cell, or null.
template <class Row, std::size_t Size>
const Row* RowFor(const Row (&table)[Size], const CellContext& cell)
{
    const Row* row = std::ranges::find_if(table, [&](const Row& known) { return Names(known.Cells, cell); });
    return row == std::end(table) ? nullptr : row;
}

}

void MapGenerator::Begin()
{
    const CellContext& start = GC().GetCell(Global::StartCell());

    GenerateVarnuMap();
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
    if (!GC().IsTutorialOn())
        OpenNeighbours(start);

    CellContext& home = GC().GetCell(Global::GlobalsEvent().VarnuCell = Consts::Cells::Capital);
    home.SetIsExplored(true);
    home.SetIsVisible(true);
    OpenNeighbours(home);
    GenerateStrategicResources();
    AddTravelTasks();
    if (NewGameSetup::Instance().HasRegionFeatures)
        GenerateSimpleTasksOnVarnuMap();
    for (const auto& cell : GC().Varnu->GetAllCells())
        cell->UpdateStrategicImprovements();
    if (NewGameSetup::Instance().HasMummies && Global::GameParamSelected("mode_mummy"))
        GenerateMummyTasks(_tutorialCell);
}

void MapGenerator::GenerateVarnuMap()
{
    for (const auto& cell : GC().Varnu->GetAllCells()) {
        cell->SetBaseCapacity(1);
        cell->SetBonusFromFortress(1);
        if (const VarnuLand* land = RowFor(VarnuLands, *cell)) {
            SetLand(*cell, land->LandscapeId, land->LandTypeId);
            cell->SetThreatLevel(land->ThreatLevel);
        }
        GenerateStrategicImprovements(*cell);
    }
}

void MapGenerator::GenerateStrategicImprovements(CellContext& cell)
{
    const std::string& landscape = cell.LandscapeId();
    const bool isFertile = IsOneOf(landscape, {Landscape::Oasis, Landscape::Floodplain, Landscape::Forest});
    const bool isHabitable = !IsOneOf(landscape, {Landscape::Sea, Landscape::Desert});
    const std::pair<std::string_view, bool> improvements[] = {
        {"cultivated_land", isFertile},
        {"barracks", isFertile},
        {"necropolis", isFertile && Names(NecropolisCells, cell)},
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
        if (const CityLand* land = RowFor(CityLands, *cell))
            SetLand(*cell, land->LandscapeId,
                    land->LandTypeId.empty() ? DrawLandType(*cell, land->LandscapeId) : land->LandTypeId);
        for (const ResourceAmount& bonus : cell->CellLandType().Bonus)
            cell->Resource(bonus.ResourceId).SetProductivity(bonus.Amount);
    }
}

std::string_view MapGenerator::DrawLandType(const CellContext& cell, std::string_view landscape) const
{
    const int draw = Global::Random(0, 101);
    if (landscape == Landscape::Hills) {
        const bool staysOpen = Global::BonusSelected("start_land_paradise") || cell.ID() == Global::StartCell();
        return draw > 50 && !staysOpen ? Land::Wildgrove : Land::Grassland;
    }
    if (cell.ID() == _tutorialCell)
        return Land::Savanna;
    if (landscape == Landscape::Floodplain)
        return draw > 50 ? Land::Thicket : Land::Savanna;
    return draw < 18 ? Land::Savanna : draw < 35 ? Land::Thicket : Land::SwampGathering;
}

void MapGenerator::SetLand(CellContext& cell, std::string_view landscape, std::string_view landType)
{
    cell.SetCellLandscape(*FindIn(GC().CellLandscapes, landscape));
    cell.SetCellLandType(*FindIn(GC().CellLandTypes, landType));
}

void MapGenerator::AddStandingTasks(CellContext& cell)
{
    const auto showLand = [&](CellTask& task) {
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
