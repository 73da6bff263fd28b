/*
 * Holds the yields that are drawn on a map cell against what its sources and tasks really produce.
 * A Dealings game is brought into some state, then the rows of CellYields are compared with sums
 * taken straight from the cell. This is done for controlled land with a wonder, troubles and
 * buildings, for a neighbour who trades, and for dependent societies with no workers on the cell.
 */
#include "core/base/math_utility.h"
#include "societies/conquest/raid.h"
#include "societies/dealings.h"
#include "societies/troubles/cell_states.h"
#include "tasks/improvements/buildings/construction.h"
#include "tasks/improvements/wonders/wonder_completion.h"
#include "tasks/task_kind.h"
#include "view/cells/cell_yields.h"

#include <gtest/gtest.h>

namespace {

float InTheBooks(const CellContext& cell, const std::string& resourceId)
{
    // The lines of a task are kept apart from the cell's own source, so both are added: 3 food
    // from the source and a task line of -1 give 2.
    float sum = cell.Resource(resourceId).Source().Production();
    for (const auto& task : cell.AssignedTasks())
        if (const SourceContext* line = task->Sources().Find(resourceId))
            sum += line->Production();
    return sum;
}

/// The mark of each resource tells what reaches the stores, cut to tenths.
void ExpectTrueMarks(const CellContext& cell)
{
    std::map<std::string, float> marks;
    for (const YieldRow& row : CellYields(cell).CreateIconsForResources())
        marks[row.key.toStdString()] = row.label.toFloat();
    // A label cut to tenths lies up to 0.1 below the sum, so the middle of that span is expected:
    // for 2.37 the mark 2.3 is within 2.32 plus or minus 0.051. A resource without a mark counts
    // as 0, which passes only for sums from about 0 to 0.1.
    for (const char* id : {"food", "production", "luxury", "authority", "culture"})
        EXPECT_NEAR(marks[id], InTheBooks(cell, id) - 0.05f, 0.051f) << id;
}

}

TEST(CellYields, AreMarkedAsTheyReachTheStores)
{
    Dealings game;
    CellContext& region = game.Region();
    game.Nome().SetControlType(SocietyControlType::Controlled);
    const auto monument = GetIn(game.Game().DefaultWonders, "Tomb_Aha");
    game.Use(region, CompleteWonderEffect(monument.Clone()));
    game.Settle();
    region.AddWorker();
    ExpectTrueMarks(region);

    const std::shared_ptr<TaskTemplateSource> troubles[] = {
        std::make_shared<RaidDespoiledTaskTemplate>(),
        std::make_shared<UnrestTaskTemplate>("task_unrest_text", 0.5f, "work_red")};
    for (const auto& trouble : troubles) {
        // Read anew for each trouble, after the one before it was cancelled, so that each has to
        // lower the food by itself.
        const float before = InTheBooks(region, "food");
        const auto task = TaskTemplate::CreateTaskFrom(trouble, region);
        SCOPED_TRACE(task->Name());
        EXPECT_LT(InTheBooks(region, "food"), before);
        ExpectTrueMarks(region);
        region.CancelTask(task, false, true);
    }

    CellContext& city = game.FindLand("h_floodplain");
    city.SetIsExplored(true);
    game.Build(city, "workshop");
    city.AddWorker();
    game.Use(city, CreateImprovementEffect(GetImprovement("temple"))); // it costs luxury, too
    EXPECT_GT(InTheBooks(city, "luxury"), 0);
    ExpectTrueMarks(city);
}

TEST(CellYields, OfANeighbourAreNotRaisedByWhatWeHaveLearnt)
{
    Dealings game;
    CellContext& village = game.Village();
    game.Build(village, "workshop");
    game.Game().AddImprovementBonusModifier("workshop", "production", 5);
    const std::string promise = game.Button(village, SocietyAbilities::Trade).DynamicText();
    ASSERT_TRUE(game.Order(village, SocietyAbilities::Trade));

    const float production = MathUtility::UnsignedToFloor(InTheBooks(village, "production"), 10);
    // A zero on both sides would agree without proving that anything is traded.
    EXPECT_GT(production, 0);
    const std::string amount = "+" + MathUtility::ToShortText(production);
    EXPECT_PRED2(Says, promise, amount + " <icon=hammer/>");
    const QList<YieldRow> marks = CellYields(village).CreateIconsForResources();
    EXPECT_EQ(std::ranges::find(marks, "production", &YieldRow::key)->label.toStdString(), amount);
}

TEST(CellYields, TellWhereTributeWaitsForAWorker)
{
    Dealings game;
    game.Tribe().SetControlType(SocietyControlType::Dependent);
    game.Nome().SetControlType(SocietyControlType::Dependent);
    for (CellContext* cell : {&game.Village(), &game.Region()}) {
        cell->RemoveWorkers();
        game.Settle();
        const bool comes = InTheBooks(*cell, "food") > 0;
        EXPECT_EQ(comes, cell->CityCell());
        const QList<YieldRow> marks = CellYields(*cell).CreateIconsForResources();
        // The first row is read below, so an empty list has to end the test here.
        ASSERT_FALSE(marks.empty());
        EXPECT_PRED2(Says, marks[0].tooltip.toStdString(),
                     LM(comes ? "cell_resource_tooltip_tribute" : "cell_resource_tooltip_needWorder"));
    }
}
