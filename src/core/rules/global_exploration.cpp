/*
 * Decides what it takes to explore a cell and which picture goes with a land. AddExploreTask turns
 * away cells that are explored or have the task already, opens a free home cell at once and gives
 * another cell a task, with a complexity set by the tutorial, by chance or by the threat level.
 * GetFrescoByLand stands apart from this and reads its table from the top down.
 */
#include "core/rules/global.h"
#include "core/base/log.h"
#include "tasks/framework/task_template.h"
#include "tasks/land/exploring/exploring.h"

#include <array>

namespace {

using Land = Consts::LandType;
using Landscape = Consts::LandscapeType;

struct FirstCell {
    std::string_view StartCell, Explored;
};
constexpr FirstCell TutorialCells[] = {
    {"MH02", "MG12"}, {"MH04", "MG15"}, {"MH12", "MG01"}, {"MH14", "MG05"}, {"MH16", "MG07"}};

/// The first row that fits counts. An empty id fits every cell.
struct Fresco {
    std::string_view LandId, LandscapeId, PictureId;
};
// Rows by land come before rows by landscape, so the land decides first: a Halfdesert cell with
// hills gets the half desert and not the hills. A new row must keep to this order.
constexpr Fresco Frescos[] = {
    {Land::VarnuSavannah, "", "background_highlands"},
    {Land::VarnuSea, "", "background_shore"},
    {Land::Purewater, "", "background_shore"},
    {"h_river", "", "background_shore"},
    {Land::VarnuMountains, "", "background_hills"},
    {Land::VarnuDesert, "", "background_desert"},
    {Land::VarnuForest, "", "background_forest"},
    {Land::VarnuOasis, "", "background_oasis"},
    {"e_swamp", "", "background_swamp"},
    {Land::Halfdesert, "", "background_desert_half"},
    {"", Landscape::Wadi, "background_desert_half"},
    {"", Landscape::Highlands, "background_highlands"},
    {"", Landscape::Hills, "background_hills"},
    {"", Landscape::Floodplain, "background_floodplain"},
    {"", Landscape::Shore, "background_shore"},
};

int ComplexityOfExploration(const CellContext& cell)
{
    // The cell the tutorial leads to has a fixed complexity, whatever its threat level.
    if (GameContext::Current().IsTutorialOn() && cell.ID() == Global::GetExploringCellForTutorial())
        return 2;
    return cell.CityCell() ? Global::Random(1, 4) : Global::GetComplexityByThreatLevel(cell.ThreatLevel());
}

}

// The id decides which home it is measured against: the capital if the cell lies in Varnu, and
// StartCell() otherwise.
int Global::GetExplorePriceByCellID(Text id)
{
    // Only the homes of the people cost nothing; how much the others cost is told by their complexity.
    const Text home = GameContext::Current().Varnu->FindCell(id) ? Text(Consts::Cells::Capital) : Text(StartCell());
    return id == home ? 0 : 1;
}

void Global::AddExploreTask(CellContext& cell)
{
    if (cell.IsExplored())
        return;
    if (cell.HasTask("task_explore"))
        return LogWarning("Cell already has explore task: cancelled");
    // A free cell is explored on the spot and never gets a task.
    if (GetExplorePriceByCellID(cell.ID()) == 0)
        return cell.Explore();
    TaskTemplate::CreateTaskFrom(std::make_shared<ExploreTaskTemplate>(ComplexityOfExploration(cell)), cell);
}

int Global::GetComplexityByThreatLevel(int threatLevel)
{
    // The threat level is the index: level 3 gives 4 and level 5 gives 16. A negative level or one
    // from 6 up gives 32, and the range check has to come before the array is read.
    constexpr std::array complexities{2, 2, 4, 4, 8, 16};
    const bool isKnown = threatLevel >= 0 && threatLevel < static_cast<int>(complexities.size());
    return isKnown ? complexities[threatLevel] : 32;
}

Global::Text Global::GetExploringCellForTutorial()
{
    const auto first = std::ranges::find(TutorialCells, StartCell(), &FirstCell::StartCell);
    // Empty when the start cell has no row, so that ComplexityOfExploration then finds no cell
    // with an id to match.
    return first == std::end(TutorialCells) ? Text() : first->Explored;
}

std::string Global::GetFrescoByLand(const CellContext* cell)
{
    // The null test comes first because the second test reads the cell. Both cases are logged and
    // still get a picture, while a cell that fits no row below gets an empty string.
    if (!cell || cell->LandscapeId().empty()) {
        LogError(cell ? "Landscape is null for " + cell->ID() : "Cell is null");
        return "background_floodplain";
    }
    for (const auto& [land, landscape, picture] : Frescos)
        if ((land.empty() || land == cell->LandTypeId()) && (landscape.empty() || landscape == cell->LandscapeId()))
            return std::string(picture);
    LogError("no fresco for " + cell->LandTypeId() + " or for " + cell->LandscapeId());
    return {};
}
