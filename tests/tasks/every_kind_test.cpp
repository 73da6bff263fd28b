/*
 * Puts a sample of each class derived from TaskTemplateSource on a map, once to see it saved,
 * loaded and played, once to see which of its orders end a building site. SetScene uses a scene
 * registered for the class name, or else PutOnMap, which tries PutOn cell by cell. PutOn prepares
 * what the kind needs, and MakeSample fills its fields by parameter name. The tables look kinds up
 * by class name, so a renamed class has to be renamed here too.
 */
#include "core/base/json_fields.h"
#include "scenes.h"
#include "tasks/framework/orders.h"
#include "tasks/framework/task_template.h"
#include "tasks/improvements/buildings/construction.h"
#include "world/task_names.h"

#include <boost/json/serialize.hpp>
#include <gtest/gtest.h>

namespace {

/// What kinds are made about, by the name of the parameter. The rest keeps its start value.
boost::json::object SamplesFor(const CellContext& cell)
{
    return {
        {"_cellId", cell.ID()},
        {"_improvement", "houses"},
        {"improvementId", "pastures"},
        {"_parentTask", "task_acacia_name"},
        {"_parentTaskName", "task_antelope_name"},
        {"_resourceIds", {"food"}},
        {"_societyId", cell.SocietyId()},
        {"_taskName", "task_sample_name"},
    };
}

/// Kinds that follow on another, which then stands on the cell first.
const std::map<std::string_view, std::string_view> Forerunners = {
    {"AnimalAttackTaskTemplate", "AntelopeTaskTemplate"},
    {"ExterminateGoodClayTaskTemplate", "GoodClayTaskTemplate"},
    {"ExterminateTaskForOneTimeBonusTemplate", "AcaciaTaskTemplate"},
    {"ExterminateWildCerealsTemplate", "WildCerealsTaskTemplate"},
    {"WorshipAnimalTemplate", "AntelopeTaskTemplate"},
};

/// Kinds that any cell would take, but that have their picture only on some.
const std::map<std::string_view, std::string_view> Landscapes = {
    {"ImprovementCompletedTaskTemplate", "h_hills"},
};

/// Kinds that want a land of their own, which a map need not have. The shore is given it.
const std::map<std::string_view, std::string_view> Lands = {
    {"PapyrusTaskTemplate", "e_swamp_gathering"},
    {"WildgroveTaskTemplate", "e_thicket"},
};

std::vector<const ClassInfo*> Kinds()
{
    return ClassesDerivedFrom(ClassOf<TaskTemplateSource>());
}

// The dynamic_cast to void* gives the address of the whole object, whatever base the pointer has,
// so the fields are read into the type's own layout. The static cast relies on the type being
// derived from TaskTemplateSource.
std::shared_ptr<TaskTemplateSource> MakeSample(const ClassInfo& type, const CellContext& cell)
{
    std::shared_ptr<Described> kind = type.Make();
    ReadFields(type, dynamic_cast<void*>(kind.get()), SamplesFor(cell));
    return std::static_pointer_cast<TaskTemplateSource>(kind);
}

// Returns null when the landscape is wrong, the forerunner finds no place or the kind refuses the
// cell. What was done before a refusal, such as a new land type or a forerunner, is not taken back
// here.
std::shared_ptr<CellTaskContext> PutOn(CellContext& cell, const ClassInfo& type)
{
    if (const auto landscape = Landscapes.find(type.Name);
        landscape != Landscapes.end() && cell.LandscapeId() != landscape->second)
        return nullptr;
    if (const auto land = Lands.find(type.Name); land != Lands.end() && cell.LandscapeId() == "h_shore")
        cell.SetCellLandType(*FindIn(GameContext::Current().CellLandTypes, land->second));
    const auto forerunner = Forerunners.find(type.Name);
    // The forerunner passes through the same checks by recursion, so it may need a landscape or a
    // forerunner of its own. FindClass is dereferenced at once, so the table must name known
    // classes.
    if (forerunner != Forerunners.end() && !PutOn(cell, *FindClass(forerunner->second)))
        return nullptr;
    if (type.Name == "ExterminateWiseManagementTemplate") // what it follows on has no kind
        cell.AddTask(TaskTemplate().Name("task_wise_management_name").WithParameters({.Endless = true}).Create());
    const auto kind = MakeSample(type, cell);
    return kind->CanRestore() ? TaskTemplate::CreateTaskFrom(kind, cell) : nullptr;
}

/// On the first cell that takes it, if possible one without tasks.
std::shared_ptr<CellTaskContext> PutOnMap(GameContext& game, const ClassInfo& type)
{
    // Cells without tasks are tried in the first pass, the others in the second.
    for (const bool isFree : {true, false})
        for (CellContext* cell : game.AllCells())
            if ((cell->TasksCount() == 0) == isFree)
                if (const auto task = PutOn(*cell, type))
                    return task;
    // A new game may have put one on every cell that takes it.
    for (const CellContext* cell : game.AllCells())
        for (const auto& task : cell->AssignedTasks())
            if (const TaskKind& kind = task->Task().Kind; kind && &ClassOf(*kind.operator->()) == &type)
                return task;
    return nullptr;
}

std::shared_ptr<CellTaskContext> SetScene(GameDriver& game, const ClassInfo& type)
{
    const auto scene = KindScenes::All().find(type.Name);
    return scene == KindScenes::All().end() ? PutOnMap(game.Game(), type) : scene->second(game, type.Name);
}

/// What a load must bring back.
std::string Describe(CellTaskContext& task)
{
    std::string description = boost::json::serialize(ToJson(task.Task().Kind)) + "\n" + task.DynamicText();
    for (const auto& ability : task.Task().ActivatedAbilities)
        description += "\n" + ability->Name() + ": " + ability->DynamicText();
    return description;
}

}

TEST(EveryTaskKind, IsMadeSavedLoadedAndPlayed)
{
    // Holds ids and names instead of pointers, since the task is looked up again in the game after
    // the load.
    struct Sample {
        std::string Kind, CellId, Name;
        std::string Description;
    };
    std::vector<Sample> samples;
    GameDriver game({.Neighbours = true});
    game.AnswerAll();
    game.Cell("ED03").AddStrategicImprovement(*FindIn(game.Game().StrategicImprovements, "pastures"));
    for (const ClassInfo* type : Kinds()) {
        const auto task = SetScene(game, *type);
        ASSERT_TRUE(task) << "no cell takes " << type->Name << ": give it a KIND_SCENE (tests/scenes.h)";
        samples.push_back({type->Name, task->Cell().ID(), task->Name(), {}});
        // Checked inside the loop, so that an error is laid to the kind that was just placed.
        EXPECT_EQ(game.TakeErrors(), "") << type->Name;
    }
    game.Settle();
    game.AnswerAll();
    for (Sample& sample : samples) // what a task says may depend on those that came after it
        if (const auto task = game.Cell(sample.CellId).FindTask(sample.Name))
            sample.Description = Describe(*task);

    game.SaveAndLoad();

    EXPECT_EQ(game.TakeErrors(), "");
    for (const Sample& sample : samples) {
        const auto task = game.Cell(sample.CellId).FindTask(sample.Name);
        // The assertion leaves the test here, so no turns are played once a task is missing.
        ASSERT_TRUE(task) << sample.Kind;
        EXPECT_EQ(Describe(*task), sample.Description);
    }
    for (int turn = 0; turn < 5; ++turn) {
        game.Turns(1);
        EXPECT_EQ(game.TakeErrors(), "");
    }
}

TEST(EveryTaskKind, TellsWhichOfItsOrdersEndWhatIsBeingBuilt)
{
    GameDriver game({.Neighbours = true});
    game.AnswerAll();
    game.Game().SetPopulation(30);
    int spared = 0, ended = 0;
    for (const ClassInfo* type : Kinds()) {
        const auto task = SetScene(game, *type);
        if (!task) // an earlier order has put something in its way
            continue;
        CellContext& cell = task->Cell();
        // A copy, so that the walk stays valid even if a press changes the task's own list.
        const auto orders = task->Task().ActivatedAbilities;
        for (auto order = orders.rbegin(); order != orders.rend(); ++order) { // the hunt comes last
            // An earlier press may have used up the worker or the stores, so they are set again
            // before every order.
            cell.SetIsExplored(true);
            cell.SetWorkersCount(1);
            game.FillStores();
            TaskTemplate::CreateTaskFrom(std::make_shared<ImprovementProgressTaskTemplate>(GetImprovement("houses")),
                                         cell);
            const auto site = cell.FindTask(TaskNames::ImprovementProgress);
            if (!site || !(*order)->CanPress())
                continue;
            // Read before the press, so that the expectation rests on what the order announces and
            // not on what it did.
            const bool endsBuilding = (*order)->Loss() == WorkLoss::Spending;
            ++(endsBuilding ? ended : spared);
            (*order)->Press();
            EXPECT_EQ(!cell.IsAssigned(*site), endsBuilding) << type->Name << ": " << (*order)->Name();
            game.Settle();
            game.AnswerAll();
        }
    }
    // The loop skips kinds without a place and orders that cannot be pressed, and would pass even
    // if it skipped them all. These bounds demand at least 26 orders that ended the site and 16
    // that spared it.
    EXPECT_TRUE(ended > 25 && spared > 15) << ended << " and " << spared;
}

TEST(EveryTaskKind, IsInTheListOfClasses)
{
    // The count is exact, so a new kind means raising it here.
    EXPECT_EQ(Kinds().size(), 125u) << "saved games name the kinds: one that leaves the list cannot be loaded";
}
