/*
 * Plays journeys, expeditions and deposit searches in a game of the regions, by pressing the same
 * buttons as a player and letting turns pass. The scenes at the top each supply one task of a
 * named kind, either found on its cell or built by hand. The tests then follow a task from its
 * order to its reward, and check that refusal, saving and a departing worker leave the right state
 * behind.
 */
#include "events/world/regions.h"
#include "scenes.h"
#include "tasks/framework/task_template.h"
#include "tasks/land/exploring/travels.h"

namespace {

// Builds the task straight from its resource, without an order. The lookup is dereferenced at
// once, so a game must be current and must know the id.
CellContext::TaskPtr PutOldExpedition(CellContext& cell, std::string_view resourceId)
{
    const StrategicResource& resource = *FindIn(GameContext::Current().StrategicResources, resourceId);
    return TaskTemplate::CreateTaskFrom(std::make_shared<ExpeditionTaskTemplate>(resource), cell);
}

}

KIND_SCENE("ExpeditionTaskTemplate")
{
    return PutOldExpedition(game.Cell("EV06"), "red_granite");
}

KIND_SCENE("TravelsTaskTemplate")
{
    return game.Cell("EW01").FindTask(TravelsTaskTemplate::TaskName);
}

KIND_SCENE("TravelProgressTaskTemplate")
{
    const TravelContext& travel = *FindIn(game.Game().Travels, "crete");
    return TaskTemplate::CreateTaskFrom(std::make_shared<TravelProgressTaskTemplate>(travel), game.Cell("EW01"));
}

TEST(Travel, IsPaidOnceAndLeadsOnToTheNext)
{
    InTheRegions game;
    const auto setOut = [&] {
        return game.Press(game.Cell("EW01"), TravelsTaskTemplate::TaskName, "ability_travel_name");
    };
    // Looks the task up anew on each call, so no pointer is held across the save and load.
    const auto journey = [&] { return game.Cell("EW01").FindTask(TravelProgressTaskTemplate::TaskName); };
    game.Work("EW01");
    ASSERT_TRUE(setOut());
    // The journey to Crete takes six turns: five before the save, during which a second order is
    // refused, and one after it. The next journey then starts without a new order.
    game.Turns(5);
    EXPECT_FALSE(setOut());
    game.SaveAndLoad();
    game.Turns(1);

    EXPECT_TRUE(IsOneOf("Home from the journey. Crete: +30 <icon=luxury/>", game.TakeNotices()));
    ASSERT_TRUE(journey());
    EXPECT_EQ(journey()->TurnsLeft(), 8); // to Greece

    game.Cell("EW01").RemoveWorker();
    EXPECT_FALSE(journey());
    EXPECT_FALSE(FindIn(game.Game().Travels, "greece")->Completed());

    // Leaves Gaul as the last open journey and no cell unexplored, so that finishing this one
    // journey ends the exploration of the world.
    for (const auto& [id, travel] : game.Game().Travels)
        travel->SetCompleted(id != "gaul");
    for (const auto& cell : game.Game().Varnu->GetAllCells())
        cell->SetIsExplored(true);
    game.Work("EW01");
    ASSERT_TRUE(setOut());
    const float culture = game.Stock("culture");
    journey()->SetProgress(12);
    EXPECT_EQ(game.Stock("culture"), culture + 150);
    game.Settle();
    EXPECT_TRUE(game.Game().WasEventEnded("AllWorldExplored"));
    EXPECT_TRUE(IsOneOf("EXPLORE_GERMANY", game.Achievements));
}

TEST(Expedition, TellsItsRiskWhereMenAreLost)
{
    for (const char* region : {"ED03", "ES02"}) {
        InTheRegions game;
        CellContext& cell = game.Rule(region);
        const auto& orders = cell.FindTask(ExploreStrategicResourceTaskTemplate::TaskName)->Task().ActivatedAbilities;
        const auto order = std::ranges::find(orders, "ability_expedition_name", &ActivatedAbility::Name);
        // The risk is read from the order's text and not written down per region, so the test ties
        // the warning to what the event really does.
        const bool isRisky = (*order)->DynamicText().ends_with(LM("strategic_resource_expedition_risk"));

        const int people = game.Game().Population();
        // Stops at the first loss. A region with the warning must lose someone within 150 loads,
        // and one without it must lose nobody in all 150.
        for (int load = 0; load < 150 && game.Game().Population() == people; ++load) {
            game.Game().RunEvent("StrategicResourcesExpedition", &cell);
            game.Settle();
            game.AnswerAll();
        }
        EXPECT_EQ(game.Game().Population() < people, isRisky) << region;
    }
}

TEST(DepositSearch, CannotFailForMoreThanSeventeenTurns)
{
    InTheRegions game;
    CellContext& mines = game.Work("ES02");
    const auto search = [&] {
        return game.Press(mines, ExploreStrategicResourceTaskTemplate::TaskName, "ability_explore_resource_name");
    };
    EXPECT_FALSE(search());
    // The copper counts as explored at first, which is why the search was refused. Clearing the
    // flag opens the search and closes the expedition until the copper is found again.
    mines.FindTask("copper")->Set(&CellTask::StrategicResourceExplored, false);
    EXPECT_FALSE(game.SendExpedition("ES02"));
    ASSERT_TRUE(search());
    mines.FindTask(FindStrategicResourceTaskTemplate::TaskName)->SetProgress(17);
    // The second press is accepted but must keep the progress of 17, or the single turn that
    // follows could not be sure to find the copper.
    ASSERT_TRUE(search()); // and starts nothing anew
    game.Turns(1);

    EXPECT_TRUE(IsOneOf("Found: copper", game.TakeNotices()));
    EXPECT_FALSE(mines.HasTask(FindStrategicResourceTaskTemplate::TaskName));
    EXPECT_TRUE(game.SendExpedition("ES02"));
}

TEST(OldExpedition, TakesItsBonusWithIt)
{
    InTheRegions game;
    game.Work("ES02").Resource("production").SetProductivity(5);
    PutOldExpedition(game.Cell("ES02"), "copper");
    game.Turns(2);
    game.SaveAndLoad();
    game.Cell("ES02").RemoveWorker();
    // The 5 set before the task was put on has become 3, so 2 went with the worker, and the save
    // in between did not lose that amount.
    EXPECT_EQ(game.Cell("ES02").Resource("production").BaseProductivity(), 3);
}
