#include "core/json_fields.h"
#include "game_driver.h"
#include "tasks/framework/task_template.h"

#include <gtest/gtest.h>

#include <fstream>

namespace {

/// What kinds are made about, by the name of the parameter. The rest keeps its start value.
boost::json::object SamplesFor(const CellContext& cell)
{
    return {
        {"_cellId", cell.ID()},
        {"_improvement", "houses"},
        {"improvementId", "pastures"},
        {"_parentTask", "task_acacia_name"},
        {"_resourceIds", {"food"}},
        {"_societyId", cell.SocietyId()},
        {"_taskName", "task_sample_name"},
    };
}

/// Kinds that follow on another, which then stands on the cell first.
const std::map<std::string_view, std::string_view> Forerunners = {
    {"ExterminateTaskForOneTimeBonusTemplate", "AcaciaTaskTemplate"},
};

std::vector<const ClassInfo*> Kinds() { return ClassesDerivedFrom(ClassOf<TaskTemplateSource>()); }

std::shared_ptr<TaskTemplateSource> MakeSample(const ClassInfo& type, const CellContext& cell)
{
    std::shared_ptr<Described> kind = type.Make();
    ReadFields(type, dynamic_cast<void*>(kind.get()), SamplesFor(cell));
    return std::static_pointer_cast<TaskTemplateSource>(kind);
}

/// On the first cell that takes it.
std::shared_ptr<CellTaskContext> PutOnMap(GameContext& game, const ClassInfo& type)
{
    const auto forerunner = Forerunners.find(type.Name);
    for (CellContext* cell : game.AllCells()) {
        if (forerunner != Forerunners.end()
            && !TaskTemplate::CreateTaskFrom(MakeSample(*FindClass(forerunner->second), *cell), *cell))
            continue;
        const auto kind = MakeSample(type, *cell);
        if (!kind->CanRestore())
            continue;
        if (const auto task = TaskTemplate::CreateTaskFrom(kind, *cell))
            return task;
    }
    return nullptr;
}

}

TEST(EveryTaskKind, IsMadeSavedLoadedAndPlayed)
{
    GameDriver game;
    game.AnswerAll();
    game.Cell("ED03").AddStrategicImprovement(*FindIn(game.Game().StrategicImprovements, "pastures"));
    const std::string start = game.Save();
    for (const ClassInfo* type : Kinds()) {
        SCOPED_TRACE(type->Name + " (perhaps it wants a sample value above)");
        game.Load(start);
        const auto task = PutOnMap(game.Game(), *type);
        ASSERT_TRUE(task);
        const std::string name = task->Name(), cellId = task->Cell().ID();
        const Json kind = ToJson(task->Task().Kind);
        const std::string text = task->DynamicText();
        const std::size_t buttons = task->Task().ActivatedAbilities.size();
        game.Settle();

        game.SaveAndLoad();

        const auto loaded = game.Cell(cellId).FindTask(name);
        ASSERT_TRUE(loaded);
        EXPECT_EQ(ToJson(loaded->Task().Kind), kind);
        EXPECT_EQ(loaded->DynamicText(), text);
        EXPECT_EQ(loaded->Task().ActivatedAbilities.size(), buttons);
        for (int turn = 0; turn < 3; ++turn) {
            game.EndTurn();
            game.AnswerAll();
        }
        EXPECT_EQ(game.TakeErrors(), "");
    }
}

TEST(EveryTaskKind, HasTheNameThatSavedGamesKnow)
{
    std::ifstream file(DATA_FOLDER "/../tests/tasks/not_built_yet.txt");
    ASSERT_TRUE(file);
    std::size_t missing = 0;
    for (std::string name; std::getline(file, name); ++missing)
        EXPECT_FALSE(FindClass(name)) << name << " is built: take it off tests/tasks/not_built_yet.txt";
    const std::size_t all = 125;
    EXPECT_EQ(Kinds().size() + missing, all) << "a kind has a name that is not in tests/tasks/not_built_yet.txt";
}
