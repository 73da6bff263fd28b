/*
 * Plays the realm's fortunate events and follows their effects to the end: a golden age, a great
 * man, a jubilee and the arrival of nomads. Each test runs an event, answers its dialog and then
 * either plays turns or sets the duration to zero to reach the end. Lasting effects are found as
 * resource sources under the id of the event's model, so a missing source means that the effect is
 * over.
 */
#include "events/world/realm.h"
#include "scenes.h"
#include "tasks/improvements/buildings/improvement_costs.h"

EVENT_SCENE("RandomRaidsInDelta")
{
    game.SetTurn(62);
}

TEST(GoldenAge, WorkFillsEveryStoreForTwoTurns)
{
    GameDriver game;
    game.Grow();
    Global::GlobalsEvent().SelectedStartBonusCult = "Horus";
    const auto age = game.Run("RandomGoldenAge");
    // Looks the source up on each call, so it turns null once the event has removed it; a pointer
    // kept from the first turn would not show that.
    const auto bonus = [&] { return game.Resource("luxury").GetSourceById(age->ModelID()); };
    game.Answer("Work");
    game.Turns(1);
    ASSERT_TRUE(bonus());
    EXPECT_EQ(bonus()->Production(), age->Get<int>("_bonus"));
    game.Turns(1);
    EXPECT_FALSE(bonus());
    EXPECT_TRUE(game.NoticeOf("RandomGoldenAge"));
}

TEST(GreatMan, TakesThePlaceOfTheLastAtCourtOrBettersHisDistrict)
{
    GameDriver game;
    game.Grow();
    game.Build(game.Cell("MH11"), "palace");
    game.AnswerAll();
    const auto choose = [&](const char* answer) {
        game.Run("RandomGreatHuman");
        game.Answer(answer);
        game.AnswerAll();
        game.TakeNotices();
        // Saves and loads before the culture is read, so the comparison covers only what survives
        // a load.
        game.SaveAndLoad();
        return game.Resource("culture").Production();
    };
    // Initialised from left to right, so the old culture is read before the first great man comes
    // to court.
    const float before = game.Resource("culture").Production(), withOne = choose("ToPalace");
    EXPECT_GT(withOne, before);
    // A second man at court leaves the culture where it was: he replaces the first instead of
    // adding to him.
    EXPECT_FLOAT_EQ(choose("ToPalace"), withOne);
    choose("ToFree");
    EXPECT_EQ(game.Game().City->CellsWithTask(UltimateOrderTaskTemplate::TaskName).size(), 1);
}

TEST(Jubilee, OfferingsGrowDearerUntilSuccessIsSure)
{
    QuietRealm game;
    game.FillStores();
    const auto jubilee = game.Run("RandomPharaohBirthday");
    // Starts close to certainty, so that two offerings are enough to lock the button.
    jubilee->Set("_chance", 90);
    const int cost = jubilee->Get<int>("_cost");
    game.Answer("Sacrifice");
    game.Answer("Train");
    EXPECT_EQ(game.Stock("food"), 1000 - cost);
    // The second offering costs one more than the first. With a cost of 10, food falls to 990 and
    // production to 989.
    EXPECT_EQ(game.Stock("production"), 1000 - cost - 1);
    EXPECT_TRUE(game.Dialog()->Buttons[0].IsLocked());
    game.CloseDialog();
    // Finishes the jubilee without ending a turn, so no income mixes into the 20 authority it
    // brings.
    jubilee->Duration = 0;
    game.Events().CheckFinished();
    EXPECT_EQ(game.Stock("authority"), 1020);
    EXPECT_FALSE(IsOneOf("EVENT_ANNIVERS", game.Achievements));
}

TEST(Jubilee, AStumbleAngersTheGods)
{
    QuietRealm game;
    game.FillStores();
    // A chance below zero makes the failure certain, whatever is rolled.
    game.Run("RandomPharaohBirthday")->Set("_chance", -1);
    game.CloseDialog();
    game.Turns(2);
    EXPECT_TRUE(game.Events().IsEventActive("GeneralWrathOfGods"));
}

TEST(Nomads, SettleForFiveTurnsOfCultureOrGoOnUnanswered)
{
    GameDriver game;
    game.Grow();
    const int people = game.Game().Population();
    const auto nomads = game.Run("RandomNomads");
    EXPECT_EQ(game.Dialog()->Buttons.size(), 2);
    // Kept from the first run, so the final count adds this group alone and shows that the second
    // one did not join.
    const int group = nomads->Get<int>("_groupAmount");
    game.Answer("Accept");
    EXPECT_EQ(game.ShownDialog(), "New neighbours");
    // The culture source is still there after four turns and gone after the fifth.
    game.Turns(4);
    EXPECT_TRUE(game.Resource("culture").GetSourceById(nomads->ModelID()));
    game.Turns(1);
    EXPECT_FALSE(game.Resource("culture").GetSourceById(nomads->ModelID()));

    game.Run("RandomNomads");
    // Leaves the offer unanswered; the nomads move on when the turn ends.
    game.CloseDialog();
    game.EndTurn();
    EXPECT_EQ(game.ShownDialog(), "They went on");
    game.AnswerAll();
    EXPECT_FALSE(game.NoticeOf("RandomNomads"));
    EXPECT_EQ(game.Game().Population(), people + group);
}
