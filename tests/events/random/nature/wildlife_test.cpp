/*
 * Checks the events that bring wild animals, the ruler's hunt and the spread of wild land. The
 * helpers at the top prepare a cell before an event runs: one puts a hostile lion on it, the other
 * a worker with a chosen food yield. The tests then run an event, answer or close its dialog, and
 * look at the tasks left on the cells. Where the result is random, they repeat the event or accept
 * several endings.
 */
#include "scenes.h"
#include "tasks/land/animals/predators.h"
#include "tasks/land/wilderness.h"

namespace {

void PutAngryLion(CellContext& cell, float danger)
{
    // The traits are set in the callback that receives the new task. The hunt test relies on this
    // pair of values: relationship 0 with danger 30 must show a chance of 60%.
    TaskTemplate::CreateTaskFrom<LionTaskTemplate>(cell, [=](CellTask& task) {
        task.Characteristics.Set(CharacteristicType::Relationship, 0);
        task.Characteristics.Set(CharacteristicType::Danger, danger);
    });
}

void SendFisher(GameDriver& game, const char* cellId, float food)
{
    // Adds one person for the one worker placed below, so the fisher is not taken from people who
    // were already there.
    game.Game().SetPopulation(game.Game().Population() + 1);
    game.Cell(cellId).Resource("food").SetProductivity(food);
    game.Cell(cellId).SetWorkersCount(1);
}

}

EVENT_SCENE("RandomPharaonHunt")
{
    PutAngryLion(game.Cell("MV01"), 10);
}

EVENT_SCENE("RandomCrocodileAttack", "RandomHyenas", "RandomLionsAttacks", "RandomHippo")
{
    // The hyenas get a cell of their own; the other three events share one.
    event.SetCurrentCell(&game.Cell(event.ID == "RandomHyenas" ? "MV02" : "MW01"));
}

TEST(Wildlife, CrocodilesAndHyenasComeWhereTheFoodIs)
{
    Wilderness game;
    game.Land().Resource("food").SetProductivity(5);
    SendFisher(game, "MW01", 1);
    SendFisher(game, "MW02", 1);
    // The highest yield decides for the crocodile: 7 here against 1 and 1. The hyenas are expected
    // on the land cell with its 5, although this cell yields more.
    SendFisher(game, "MW03", 7);

    for (const auto& [eventId, animal, cell] :
         {std::tuple("RandomCrocodileAttack", CrocodileTaskTemplate::TaskName, &game.Cell("MW03")),
          {"RandomHyenas", HyenasTaskTemplate::TaskName, &game.Land()}}) {
        game.Run(eventId);
        EXPECT_FALSE(Tells(game.Dialog()->Message(), "Turns left"))
            << "how long the beast stays is told by its own card";
        game.CloseDialog();
        const auto beast = cell->FindTask(animal);
        // Stops the test here when no beast came, since the next checks read its task.
        ASSERT_TRUE(beast) << eventId;
        // A beast that is not endless goes away in time, which is why the dialog need not count
        // its turns.
        EXPECT_TRUE(beast->Task().Visible && !beast->Task().Endless);
        EXPECT_LE(beast->GetCharacteristic(CharacteristicType::Relationship), 10);
    }
}

TEST(Wildlife, LionsKeepNearPeopleUnlessTheyAreSent)
{
    Wilderness game;
    // With no workers left in the city, an event that looks for a cell by itself has nowhere to
    // go. Naming the cell skips that search, so the lion comes even to unexplored land, while the
    // run without a cell stays waiting.
    for (const auto& cell : game.Game().City->GetAllCells())
        cell->RemoveWorkers();
    game.Land().SetIsExplored(false);
    game.Game().RunEvent("RandomLionsAttacks", &game.Land());
    game.Settle();
    game.AnswerAll();
    EXPECT_TRUE(game.Land().HasTask(LionTaskTemplate::TaskName));
    game.Turns(1);

    EXPECT_EQ(game.Run("RandomLionsAttacks")->State, EventState::Waiting);
}

TEST(Wildlife, TheRulerKillsTheBeastOrAngersTheGods)
{
    Wilderness game;
    std::set<bool> outcomes;
    // Repeats the hunt until it has both succeeded and failed. If the 60% in the message is the
    // real chance, fifty hunts that all succeed have odds of about one in a hundred billion.
    for (int hunts = 0; hunts < 50 && outcomes.size() < 2; ++hunts) {
        PutAngryLion(game.Land(), 30);
        // Both stocks start at zero, so what is left afterwards is the reward itself: 10 and 8 for
        // a kill, nothing for a failure.
        game.SetStock("authority", 0);
        game.SetStock("production", 0);
        game.Run("RandomPharaonHunt");
        EXPECT_TRUE(Tells(game.Dialog()->Message(), "<color=yellow>60%"));
        game.Answer("Attack");
        game.AnswerAll();

        const bool isDead = !game.Land().HasTask(LionTaskTemplate::TaskName);
        outcomes.insert(isDead);
        EXPECT_EQ(game.Stock("authority"), isDead ? 10 : 0);
        EXPECT_EQ(game.Stock("production"), isDead ? 8 : 0);
        EXPECT_EQ(game.Events().IsEventActive("GeneralWrathOfGods"), !isDead);
        // Ends the wrath before the next hunt; left active, it would make the check above fail
        // after a later kill.
        if (!isDead)
            game.Events().EndEvent(*game.Events().GetEvent("GeneralWrathOfGods"));
        game.Settle();
    }
    EXPECT_EQ(outcomes.size(), 2u);
}

TEST(Wildlife, ARulerWhoIsNotAdvisedDecidesHimself)
{
    Wilderness game;
    PutAngryLion(game.Land(), 30);
    game.Run("RandomPharaonHunt");
    // Closing the dialog gives no answer, so the event has to settle the matter when the turn
    // ends. Its choice is not fixed, hence the three accepted titles.
    game.CloseDialog();
    game.EndTurn();
    EXPECT_TRUE(IsOneOf(game.ShownDialog(), {LM("random_pharaon_result1_title"), LM("random_pharaon_result2_title"),
                                             LM("random_pharaon_result3_title")}));
}

TEST(Wildlife, TheWildTakesBackThreeCellsThatTouch)
{
    Wilderness game;
    // Gives the whole city one land type, so the types checked below can only come from the event.
    // The lookup is dereferenced at once and must find its entry.
    for (const auto& cell : game.Game().City->GetAllCells())
        cell->SetCellLandType(*FindIn(game.Game().CellLandTypes, "e_savanna"));

    game.Run("RandomNatureExpansion");

    const auto wild = game.Game().City->CellsWithTask("task_wildgrove_name");
    ASSERT_EQ(wild.size(), 3u);
    for (const CellContext* cell : wild) {
        EXPECT_EQ(cell->LandTypeId(), cell->LandscapeId() == "h_hills" ? "e_wildgrove" : "e_thicket");
        // For three cells, one wild neighbour each is enough to prove a single patch, because two
        // separate groups would need at least four.
        EXPECT_TRUE(std::ranges::any_of(game.Game().GetNeighbours(*cell),
                                        [](const CellContext* next) { return next->HasTask("task_wildgrove_name"); }));
    }
    EXPECT_EQ(game.TakeNotices().size(), 3u);
}
