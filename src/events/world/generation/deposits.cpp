/*
 * Places the strategic resources of a new game on the land map, drawing from a table of groups.
 * The groups are worked off in order: a random resource goes to a random cell of its group, and
 * both leave the draw. Cells that hold a resource already are dropped beforehand, so the order of
 * the table decides who gets a contested cell.
 */
#include "events/world/generation/deposits.h"

#include "core/base/random.h"
#include "core/game_context.h"
#include "tasks/framework/task_template.h"
#include "tasks/improvements/strategic/strategic_resources.h"
#include "tasks/land/exploring/expeditions.h"

namespace {

/// So many of the resources lie in so many of the cells.
struct DepositGroup {
    std::vector<std::string_view> Resources, Cells;
    // Must not exceed the number of resources, because the loop that places them checks only
    // whether cells are left.
    int Count = 1;
};

std::vector<DepositGroup> DepositGroups()
{
    // Groups with a single cell come first, so that it is still free: EV08 gets gold or graywacke
    // here, and the later group that names it again finds it taken. EV05, EV07 and EV09 stand in
    // that later group only, so its three deposits still find room.
    return {
        {{"master_limestone"}, {"ED03"}},
        {{"travertine"}, {"ED10"}},
        {{"copper"}, {"ES02"}},
        {{"cedar"}, {"EV01"}},
        {{"red_granite"}, {"EV06"}},
        {{"gneiss"}, {"EZ13"}},
        {{"gold", "graywacke"}, {"EV08"}},
        {{"ebony", "incense"}, {"EV13", "EW07", "EZ14"}, 2},
        {{"dye", "gips", "basalt", "natron", "olive_oil"},
         {"EO01", "EO02", "EO03", "EO04", "EO05", "EO06", "ED01", "ED04", "EV04"},
         3},
        {{"gold", "ivory", "ostrich_feathers"}, {"EV10", "EV11", "EV12", "EV13"}, 2},
        {{"master_limestone", "travertine", "quartzite", "olive_oil"},
         {"ED01", "ED02", "ED04", "ED05", "ED06", "ED07", "ED08", "ED09"},
         3},
        {{"gold", "ivory", "ostrich_feathers"}, {"ED11", "ED12", "ED14"}, 2},
        {{"canaan_ceramic"}, {"EV02", "EV03"}},
        {{"copper", "incense"}, {"ES01", "ES03", "ES04"}, 2},
        {{"master_limestone", "travertine", "quartzite", "gneiss", "graywacke", "copper", "galena"},
         {"EV05", "EV07", "EV08", "EV09", "EV11", "EV13"},
         3},
        {{"master_limestone", "incense", "basalt", "dye"},
         {"EZ01", "EZ02", "EZ03", "EZ04", "EZ05", "EZ06", "EZ07", "EZ08", "EZ09", "EZ10", "EZ11", "EZ12", "EZ14",
          "EZ15"},
         3},
    };
}

void AddResourceTask(CellContext& cell, const StrategicResource& resource)
{
    StrategicResourceTaskTemplate::PutOn(cell, resource);
    TaskTemplate::CreateTaskFrom<ExploreStrategicResourceTaskTemplate>(cell);
}

// Takes the group by value, as it uses up the lists and the count. If the cells run out first,
// fewer resources are placed.
void AssignResourcesToCells(DepositGroup group)
{
    const GameContext& game = GameContext::Current();
    std::vector<CellContext*> cells = game.GetCells(group.Cells);
    std::erase_if(cells, [](const CellContext* cell) { return !cell->ExploredStrategicResources().empty(); });
    for (; group.Count > 0 && !cells.empty(); --group.Count) {
        const std::string_view id = RandomElement(group.Resources);
        CellContext* cell = RandomElement(cells);
        AddResourceTask(*cell, *FindIn(game.StrategicResources, id));
        std::erase(group.Resources, id);
        std::erase(cells, cell);
    }
}

}

void GenerateStrategicResources()
{
    std::ranges::for_each(DepositGroups(), AssignResourcesToCells);
}
