/*
 * Tests the news that comes from peoples outside the city: favours, growth, quarrels, refused
 * tribute, marriages, gifts and the hostile union. Neighbour() sets up a people in a region with a
 * goodwill and, where given, an army. A test then runs an event, answers its dialog or lets it
 * lapse with StepEvents(), and compares stocks and goodwill with the values from before. Chances
 * and costs that vary are read from the running event, so the expected results follow from them.
 */
#include "scenes.h"
#include "societies/frontier.h"
#include "societies/troubles/enemy_union_task.h"

EVENT_SCENE("SocietyFavor", "SocietyStrengthening", "SocietyDynasticMarriage", "RandomSocietyGift")
{
    Neighbour(game, "EV04", 80);
    Neighbour(game, StrangeRegion(game), 80);
}

EVENT_SCENE("SocietyRelationsDeterioration")
{
    const SocietyContext& people = Neighbour(game, StrangeRegion(game), 50);
    // Other peoples living next to the chosen one are put under control, so that none of them
    // remains independent beside it.
    for (const CellContext* near : game.Game().GetNeighbours(*people.GetSocietyOriginCell()))
        if (near->HasSociety() && near->SocietyContext() != &people)
            near->SocietyContext()->SetControlType(SocietyControlType::Controlled);
}

EVENT_SCENE("SocietyTributePayRejected")
{
    Neighbour(game, "EV04", 50).SetControlType(SocietyControlType::Dependent);
}

EVENT_SCENE("EnemyUnionAppearance", "EnemyUnionStrengthening")
{
    OpenTheLand(game);
    // The strengthening needs a union that already has a member, while the appearance has to begin
    // without one. The comparison therefore sets the flag for just one of the two events.
    Neighbour(game, "EV04", 20, 30).Record()->EnemyUnion = event.ID == "EnemyUnionStrengthening";
    Neighbour(game, StrangeRegion(game), 20, 30);
}

TEST(Neighbours, GrowFondAndStrongForGood)
{
    Frontier game;
    SocietyContext& people = Neighbour(game, "EV04", 10, 7);
    EXPECT_FALSE(game.CanStart("SocietyFavor"));
    people.PlayerRelationship().SetLevelSilent(40);
    game.Run("SocietyFavor");
    EXPECT_NEAR(Goodwill(people), 80, 10);

    // Taken before the event runs, as the growth is a quarter of the old number. The army follows
    // the same rule in whole numbers: 7 + 7 / 4 = 8.
    const int grown = people.Population() + people.Population() / 4;
    game.Run("SocietyStrengthening");
    EXPECT_EQ(people.Army(), 8);
    EXPECT_EQ(people.Population(), grown);
    // An ordinary turn must not take the growth back, so the population may drift by a twentieth
    // at most.
    people.Turn();
    EXPECT_NEAR(people.Population(), grown, grown / 20);

    game.StepEvents(1);
    for (const int army : {4, 3}) { // a quarter of three is nobody
        people.SetArmy(army);
        EXPECT_EQ(game.CanStart("SocietyStrengthening"), army == 4);
    }
}

TEST(Quarrel, BlowsOverForEnoughGiftsAndElseCostsGoodwill)
{
    Frontier game;
    const SocietyContext& people = Neighbour(game, "EV04", 50);
    const auto quarrel = game.Run("SocietyRelationsDeterioration");
    // Each gift adds five points to the chance. From 70 it takes (100 - 70) / 5 = 6 gifts, after
    // which the button for giving is locked.
    const int gifts = (100 - quarrel->Get<int>("_successChance")) / 5;
    for (int gift = 0; gift < gifts; ++gift)
        game.Answer("Bribe");
    EXPECT_TRUE(game.Dialog()->Buttons[2].IsLocked());
    // The price is rounded up for each gift and not for the sum: if a worker's food cost 11, a
    // gift would cost 4 luxury, and six gifts would leave 976.
    EXPECT_FLOAT_EQ(game.Stock("luxury"), 1000 - gifts * std::ceil(0.3f * game.Game().WorkerFoodCost()));
    game.Answer("Agree");
    EXPECT_EQ(game.ShownDialog(), LM("event_society_relations_deterioration_success_title"));
    game.PutOff();

    // A chance of 0 makes the bad end certain. The quarrel then waits two steps without effect,
    // and the third takes 40 goodwill.
    game.Run("SocietyRelationsDeterioration")->Set("_successChance", Json(0));
    game.StepEvents(2);
    EXPECT_EQ(Goodwill(people), 50);
    game.StepEvents(1);
    EXPECT_EQ(Goodwill(people), 10);
}

TEST(RefusedTribute, IsNewsUntilThePeopleIsBroughtBack)
{
    Frontier game;
    SocietyContext& people = Neighbour(game, "EV04", 50);
    people.SetControlType(SocietyControlType::Dependent);
    EXPECT_EQ(game.Run("SocietyTributePayRejected")->Duration, 6);
    EXPECT_TRUE(people.IsIndependent());
    EXPECT_EQ(game.Dialog()->Message().find("Turns left"), std::string::npos) << "they do not come back by themselves";
    // Tribute is restored by hand well before the six turns are over, and the news must end on the
    // next step.
    people.SetControlType(SocietyControlType::Dependent);
    game.StepEvents(1);
    EXPECT_FALSE(game.Runs("SocietyTributePayRejected"));
}

TEST(Marriage, TheBrideInTheHallIsMarriedAtTheEndOfTheTurnEvenIfHerPeopleIsGone)
{
    Frontier game;
    Neighbour(game, "EV04", 50);
    // A marriage needs two peoples to choose from, and 90 is still accepted while 90.5 is too
    // much. Setting the same region to 90 supplies the second candidate.
    Neighbour(game, "ED05", 90.5f);
    EXPECT_FALSE(game.CanStart("SocietyDynasticMarriage"));
    Neighbour(game, "ED05", 90);
    const auto marriage = game.Run("SocietyDynasticMarriage");
    const auto first = marriage->Get<std::string>("_cellId");
    game.Answer("NextPretender");
    EXPECT_TRUE(game.Dialog()->Buttons[2].IsLocked());
    const auto second = marriage->Get<std::string>("_cellId");
    EXPECT_NE(first, second);

    // The three stocks are added up, so the test does not depend on which of them receives the
    // amount in _cost.
    const auto wealth = [&] { return game.Stock("luxury") + game.Stock("culture") + game.Stock("authority"); };
    const float expected = wealth() + marriage->Get<int>("_cost");
    // The people of the bride now shown is removed before the turn ends. The marriage must still
    // pay out, which it can do only if it does not need her people any more.
    game.Service().RemoveSociety(game.Cell(second));
    game.StepEvents(1);
    EXPECT_FLOAT_EQ(wealth(), expected);
    EXPECT_FALSE(game.Dialog());
}

TEST(FriendsGift, IsUnloadedOnlyForAFavour)
{
    Frontier game;
    const SocietyContext& friends = Neighbour(game, "EV04", 80);
    game.Run("RandomSocietyGift");
    EXPECT_EQ(game.Dialog()->Buttons.size(), 2); // nothing of Ptah
    // Three steps without an answer let the gift lapse, and the food stays as it was.
    game.StepEvents(3);
    EXPECT_EQ(game.Stock("food"), 1000);

    const auto gift = game.Run("RandomSocietyGift");
    game.Answer("Favor");
    // If a worker's food cost 12, the unit would be 2: the food gift would lie between 20 and 40,
    // and the favour would cost 10 luxury before the luxury gift is added.
    const float unit = std::ceil(0.1f * game.Game().WorkerFoodCost());
    EXPECT_NEAR(game.Stock("food"), 1000 + 15 * unit, 5 * unit);
    EXPECT_EQ(game.Stock("luxury"), 1000 - 5 * unit + gift->Get<int>("_luxuryGift"));
    EXPECT_EQ(Goodwill(friends), 90);
}

TEST(HostileUnion, FormsGrowsToThePlayersStrengthAndFallsApart)
{
    Frontier game;
    for (const char* cellId : {"EV04", "ED05", "ED06"})
        Neighbour(game, cellId, 20, 50);
    game.Run("EnemyUnionAppearance");
    EXPECT_EQ(game.Game().Varnu->CellsWithTask(EnemyUnionTaskTemplate::TaskName).size(), 2);
    // Two members with 50 soldiers each hold 100. With 101 the player is stronger than the union,
    // which leaves room for the third people to join.
    game.SetStock("army", 101);
    game.Run("EnemyUnionStrengthening");
    EXPECT_EQ(game.Game().Varnu->CellsWithTask(EnemyUnionTaskTemplate::TaskName).size(), 3);
    game.PutOff();

    const SocietyContext& leader = *game.Service().GetEnemyUnionLeader();
    game.Service().RemoveSociety(leader.SocietyId());
    game.Settle();
    EXPECT_EQ(game.Dialog()->Message(),
              game.Service().GetEnemyUnionEndText(SocietyController::BreakUnionReason::LeaderDestroyed,
                                                  leader.CultOnlyName()));
}
