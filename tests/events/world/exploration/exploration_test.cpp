/*
 * Checks how cells become known and what is paid for it: the worker's task on a single cell, and
 * the milestones for regions, places, peoples and the whole land. Exploration is either played
 * with a worker and turns, or shortened by Explore, which runs the finishing event itself. Calling
 * Explore() on a cell directly fills the map without that event, so a test can choose which cell
 * completes a milestone. Rewards are read as culture, and repeated cells or events must not pay
 * twice.
 */
#include "events/world/realm.h"
#include "tasks/framework/task_template.h"
#include "tasks/land/exploring/exploring.h"

#include <gtest/gtest.h>

namespace {

/// As if a worker had just finished there.
void Explore(QuietRealm& game, std::initializer_list<const char*> cellIds)
{
    // The events of all named cells run before the one game.Settle(), so they count as finished
    // together; an id named twice runs twice.
    for (const char* id : cellIds)
        game.Game().RunEvent("ExploreEvent", &game.Cell(id));
    game.Settle();
}

}

TEST(Exploration, AWorkerLiftsTheCloudsAndOpensTheWayFurther)
{
    QuietRealm game;
    CellContext& cell = *game.Game().GetNeighbours(game.Cell(Global::StartCell())).front();
    const auto task = cell.FindTask("task_explore");
    // Read before the worker starts, because the length can be 1 to 3 turns and the loop below
    // must follow it exactly.
    const int turns = task->Task().Complexity;
    ASSERT_TRUE(turns >= 1 && turns <= 3);
    const std::string& camera = game.WatchCamera();

    game.EndTurn();
    EXPECT_EQ(task->DynamicText(), LM("task_explore_text"));
    ASSERT_TRUE(game.PlaceWorker(cell));
    EXPECT_EQ(task->DynamicText(), LM("ability_explore_inprogress_text", turns));
    for (int turn = 0; turn < turns; ++turn) {
        // Checked before each turn ends, so the clouds may lift only with the last one.
        EXPECT_FALSE(cell.IsExplored());
        game.EndTurn();
    }

    EXPECT_TRUE(cell.IsExplored());
    EXPECT_FALSE(cell.HasTask("task_explore"));
    EXPECT_EQ(game.Game().BusyWorkers(), 0);
    EXPECT_EQ(camera, cell.ID());
    ASSERT_EQ(game.Game().NotificationIcons().Icons().size(), 1u);
    EXPECT_EQ(game.Game().NotificationIcons().Icons()[0]->Record()->CellId, cell.ID());
    // Comparing two truth values for difference demands exactly one of them: a neighbour is known
    // already or can be explored, never both or neither.
    for (const CellContext* next : game.Game().GetNeighbours(cell))
        EXPECT_NE(next->IsExplored(), next->HasTask("task_explore")) << next->ID();
}

TEST(Exploration, DangerousRegionsTakeLonger)
{
    QuietRealm game;
    for (const auto& [id, turns] : {std::pair{"ED09", 2}, {"EZ01", 4}, {"EV01", 8}, {"ES04", 16}}) {
        Global::AddExploreTask(game.Cell(id));
        EXPECT_EQ(game.Cell(id).GetTask("task_explore")->Complexity, turns) << id;
    }
}

TEST(Exploration, OneFromASavedGameNeedsNoWorker)
{
    QuietRealm game;
    // This task cannot be made on every cell: here nothing comes back, while the next line makes
    // one that survives the save.
    EXPECT_FALSE(TaskTemplate::CreateTaskFrom<StartExploringTaskTemplate>(game.Cell("ED03")));
    TaskTemplate::CreateTaskFrom<StartExploringTaskTemplate>(game.Cell("EV13"));
    game.SaveAndLoad();
    // One turn finishes it with no worker placed.
    game.EndTurn();
    EXPECT_TRUE(game.Cell("EV13").IsExplored());
    EXPECT_FALSE(game.Cell("EV13").HasTask("task_start_explore_name"));
}

TEST(Exploration, SearchingAVillageTakesLongerWhereItIsDangerous)
{
    QuietRealm game;
    const auto textOn = [&](const char* id) {
        const auto village = TaskTemplate::CreateTaskFrom<AbandonedVillageTaskTemplate>(game.Cell(id));
        return village->Task().ActivatedAbilities.at(0)->DynamicText();
    };
    for (const auto& [cellId, turns] : {std::pair{"MS01", 3}, {"EV01", 7}})
        EXPECT_EQ(textOn(cellId),
                  LM("task_exterminate_abandonedvillage_text", 8, turns) + LM("tooltip_stop_production_text"));
}

TEST(Milestones, ARegionIsRewardedOnceHoweverManyCellsCompleteIt)
{
    QuietRealm game;
    // People and years raise the reward: it is 90 here, against 1 in the small young realms of the
    // tests below.
    game.Game().SetPopulationLimit(30);
    game.Game().SetPopulation(30);
    game.Game().AddTurn(149);
    const std::string& camera = game.WatchCamera();

    // Both cells complete the region and the second is finished twice, yet 90 is paid once.
    Explore(game, {"ED13", "ED14", "ED14"});
    EXPECT_EQ(game.Resource("culture").Count(), 90);
    EXPECT_EQ(game.ShownDialog(), "");

    game.SaveAndLoad();
    // Watching starts again after the load; the reference taken before it is still the one
    // compared at the end.
    game.WatchCamera();
    // A further cell of an already rewarded region leaves the culture at 90.
    Explore(game, {"EZ14"});
    EXPECT_EQ(game.Resource("culture").Count(), 90);
    EXPECT_FALSE(game.Events().IsEventInQueue("UpperNubiaExplored"));
    EXPECT_FALSE(game.Events().IsEventInQueue("ExploreEvent"));
    EXPECT_EQ(game.Open("UpperNubiaExplored"), LM("explored_upper_nubia_text", 90));
    game.Answer(LM("button_move_text"));
    EXPECT_EQ(camera, "ED14");
}

TEST(Milestones, SomePayNothingAndTheGreatOnesSpeakAtOnce)
{
    QuietRealm game;
    Explore(game, {"ED07"});
    EXPECT_TRUE(game.NoticeOf("AbydosExplored"));
    EXPECT_EQ(game.Resource("culture").Count(), 0);

    // Fills in the city without the finishing event, so that MW01 is the cell that completes it.
    for (const auto& cell : game.Game().City->GetAllCells())
        if (cell->ID() != "MW01")
            cell->Explore();
    Explore(game, {"MW01"});
    EXPECT_EQ(game.ShownDialog(), LM("exploring_completed", LM("exploring_all_city")));
    EXPECT_EQ(game.Resource("culture").Count(), 2) << "one for the city, one for its plateau";
}

TEST(Milestones, APlaceThatTwoFindAtOncePaysOnce)
{
    QuietRealm game;
    game.WatchCamera();
    Explore(game, {"EV01", "EV01"});
    EXPECT_EQ(game.Resource("culture").Count(), 1);
}

TEST(Milestones, PeoplesAreMetAbroadAndNubiansAlsoInTheValley)
{
    const struct {
        const char *Race, *Milestone, *Abroad;
        bool CountsInTheValley;
    } peoples[] = {{"libyan", "LibyansExplored", "EZ01", false},
                   {"asian", "AsiansExplored", "EV03", false},
                   {"nubian", "NubiansExplored", "ES01", true}};
    for (const auto& people : peoples) {
        SCOPED_TRACE(people.Race);
        QuietRealm game;
        const auto meet = [&](const char* cellId) {
            // Goes through all templates and does not stop at a match, so the last one of that
            // race is what stays on the cell.
            for (const auto& [id, info] : game.Game().SocietiesInfos)
                if (info->RaceId == people.Race)
                    game.Populate(cellId).Record()->SocietyTemplateId = id;
            Explore(game, {cellId});
        };
        // Tried in the valley first: only the Nubians' milestone may end there.
        meet("ED11");
        EXPECT_EQ(game.Game().WasEventEnded(people.Milestone), people.CountsInTheValley);
        meet(people.Abroad);
        // For the Nubians this also shows that the second meeting pays nothing more.
        EXPECT_EQ(game.Resource("culture").Count(), 1);
        EXPECT_EQ(game.Open(people.Milestone), LM(std::string("explored_") + people.Race + "s_text", 1));
    }
}

TEST(Milestones, TheWholeLandIsAnAchievementAndTheWorldNeedsEveryTravel)
{
    QuietRealm game;
    const std::string& camera = game.WatchCamera();
    // Leaves out two cells: the first shows that one unknown cell still holds the achievement
    // back, the second completes the land.
    for (const auto& cell : game.Game().Varnu->GetAllCells())
        if (!IsOneOf(cell->ID(), {"EZ14", "EV13"}))
            cell->Explore();
    Explore(game, {"EZ14"});
    EXPECT_FALSE(IsOneOf("EXPLORE_VARNU", game.Achievements));

    Explore(game, {"EV13"});
    EXPECT_TRUE(IsOneOf("EXPLORE_VARNU", game.Achievements));
    ASSERT_EQ(game.ShownDialog(), LM("exploring_completed", LM("explored_all_varnu")));
    game.Answer(LM("button_move_text"));
    EXPECT_EQ(camera, "ED07");
    EXPECT_FALSE(game.Game().WasEventRun("AllWorldExplored"));

    // Taken after the land's own rewards, so the last line measures only what the whole world
    // pays.
    const float culture = game.Resource("culture").Count();
    for (const auto& [id, travel] : game.Game().Travels)
        travel->SetCompleted(true);
    // Completing the travels is followed by running this event by hand, which makes the milestones
    // be looked at again.
    game.Game().RunEvent("ExploreManager", &game.Cell("EV13"));
    game.Settle();
    EXPECT_EQ(game.ShownDialog(), LM("exploring_completed", LM("explored_all_world")));
    EXPECT_EQ(game.Resource("culture").Count(), culture + 1);
}

TEST(Milestones, TheSandboxHasNone)
{
    QuietRealm game({.Choices = {"company_sandbox"}});
    Explore(game, {"EW02"});
    EXPECT_FALSE(game.Game().WasEventRun("SeaExplored"));
    // Without milestones, exploring must still open the way to the neighbours.
    for (const CellContext* next : game.Game().GetNeighbours(game.Cell("EW02")))
        EXPECT_TRUE(next->IsExplored() || next->HasTask("task_explore"));
}

TEST(Exploration, KnownRegionsCanBeGivenAWorkerEach)
{
    QuietRealm game;
    game.Run("CreateWorkersAtVarnuMap");
    // The second run must not send another worker to a region that has one.
    game.Run("CreateWorkersAtVarnuMap");
    EXPECT_EQ(game.Cell("ED03").WorkersCount(), 1);
    EXPECT_EQ(game.Game().Population(), 2);
    EXPECT_EQ(game.Game().PopulationLimit(), 6);
}
