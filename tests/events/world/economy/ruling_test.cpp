/*
 * Checks the price and effect of ruling more people and regions: hiring a worker, the dues for
 * founding a society, the unlocking of decentralization and the room that a flat place adds. The
 * tests start from InTheRegions, rule regions one at a time or call an event's steps directly, and
 * compare the result with a figure taken before the change.
 */
#include "events/world/economy/decentralization.h"
#include "events/world/economy/inefficiency.h"
#include "events/world/regions.h"
#include "tasks/framework/orders.h"
#include "world/task_names.h"

TEST(NewWorker, ComesWheneverTheButtonIsOpen)
{
    InTheRegions game;
    Global::GlobalsEvent().workersdDiscountMod = 0.9f * 0.9f * 0.9f;
    game.SetStock("food", 1000);
    for (const float luxury : {0.721f, 0.719f}) { // the price is 0.729
        game.SetStock("luxury", luxury);
        const int people = game.Game().Population();
        const bool isOpen = Orders::CanAddWorker();
        EXPECT_EQ(isOpen, luxury > 0.72f);
        game.Game().CreateWorker();
        // isOpen counts as 1 or 0, so the same line proves that a closed button adds nobody.
        EXPECT_EQ(game.Game().Population(), people + isOpen);
    }
}

TEST(Inefficiency, GrowsWithTheRegionsUntilThereIsACapital)
{
    InTheRegions game;
    game.Run("Inefficiency");
    const CellContext& first = game.Rule("ED03");
    // Reads the price anew at each call, because it changes as further regions are ruled.
    const auto dues = [&] { return first.GetTask(TaskNames::CreateSociety)->Prices["food"]; };
    const float whole = dues();
    ASSERT_GT(whole, 0);
    EXPECT_FALSE(game.IconOf("Inefficiency"));
    EXPECT_FLOAT_EQ(game.Game().GetEvent<Events::Inefficiency>()->GetDebuffModifier(10), 0.1f);

    game.Rule("ED01");
    EXPECT_FLOAT_EQ(dues(), 0.6f * whole);
    // A factor of 0.6 is shown as a loss of 40 %.
    EXPECT_NE(game.Open("Inefficiency").find("-40%"), std::string::npos);
    game.CloseDialog();
    game.Rule("ED02");
    EXPECT_FLOAT_EQ(dues(), 0.4f * whole);

    game.Game().GetEvent<Events::Inefficiency>()->OnMenesProjectsEnded();
    game.Settle();
    EXPECT_FLOAT_EQ(dues(), whole);
    EXPECT_FALSE(game.IconOf("Inefficiency"));
}

TEST(Decentralization, IsUnlockedOnceAndSendsFreeExpeditions)
{
    InTheRegions game;
    game.Rule("ED03");
    game.Resource("decentralization").SetIsUnlocked(false);
    const float level = game.Stock("decentralization");
    const auto event = game.Game().GetEvent<Events::Decentralization>();
    event->Unlock();
    // The second call must change nothing: the level rises by 1 and each dialog comes once.
    event->Unlock();
    game.Settle();
    EXPECT_EQ(game.Stock("decentralization"), level + 1);
    EXPECT_EQ(game.ShownDialog(), LM("decentralization_free_expedition_title"));
    game.CloseDialog();
    EXPECT_EQ(game.ShownDialog(), LM("decentralization_army_buff_title"));
    game.AnswerAll();

    game.Game().AddToDecentralization(100);
    const float before = game.Stock("production");
    // Steps the event until production moves; the bound of 200 keeps a failure from looping for
    // ever.
    for (int turn = 0; turn < 200 && game.Stock("production") == before; ++turn) {
        event->LaterStep();
        game.Settle();
    }
    EXPECT_EQ(game.Stock("production"), before + 22.5f);
    EXPECT_FALSE(game.Expedition("ED03"));
}

TEST(FlatPlace, AddsItsShareOfTheHousesOnce)
{
    InTheRegions game;
    const int limit = game.Game().PopulationLimit();
    const int houses = game.Game().GetTotalPopulationLimit(*FindIn(game.Game().Improvements, "houses"));
    game.Cell("MH01").SetFlatPlaceModifier(150);
    game.Cell("MH05").SetFlatPlaceModifier(150); // a workshop
    game.Settle();
    game.SaveAndLoad();
    // 150 is a percentage of what houses hold: if they hold 4, the limit grows by 4 × 3 / 2 = 6.
    // The workshop's cell adds nothing.
    EXPECT_EQ(game.Game().PopulationLimit(), limit + houses * 3 / 2);
    const auto ruin = MakeRecord<CellTask>();
    ruin->Name = "houses_ruined";
    game.Cell("MH01").AddTask(ruin);
    game.Settle();
    EXPECT_EQ(game.Game().PopulationLimit(), limit) << "nobody lives in ruins";
}
