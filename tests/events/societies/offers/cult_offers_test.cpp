/*
 * Follows the offers that a tribe of the city makes, from the dialog through prayer, consent or
 * silence to the result in goodwill and stocks. Outcomes that depend on luck are made certain by
 * writing the probability into the running event before answering. Other tests ask CanStart()
 * which offers are possible at a given goodwill or beside another event.
 */
#include "scenes.h"
#include "societies/dealings.h"

EVENT_SCENE("CooperativeHunting", "IntertribalMarriage", "JointRitual", "ExpulsionOfStranger", "RiseOfStranger",
            "NewKnowledge")
{
    for (const CellContext* cell : game.Game().City->CellsWhere(&CellContext::HasSociety))
        cell->SocietyContext()->PlayerRelationship().SetLevelSilent(50);
}

TEST(CultOffers, APrayerMakesTheHuntSure)
{
    Dealings game;
    const auto hunt = game.Run("CooperativeHunting");
    // Prayer lifts the chance from 95.3 to 100 and no further, and then locks its button. The odd
    // bonus shows that the text cuts 12.5 down to 12 while goodwill gains the full amount, 50 +
    // 12.5 = 62.5.
    hunt->Set("_eventSuccessProbability", 95.3);
    hunt->Set("_relationshipBonus", 12.5);
    game.Answer("Pray first");
    EXPECT_EQ(game.Stock("authority"), 1000 - hunt->Get<float>("PrayCost"));
    EXPECT_TRUE(game.Dialog()->Buttons[2].IsLocked());
    EXPECT_TRUE(Says(game.Dialog()->Message(), "100%") && Says(game.Dialog()->Message(), "goodwill +12,"));

    game.Answer("Agree");
    EXPECT_EQ(game.ShownDialog(), "It went well: A joint hunt");
    EXPECT_EQ(Goodwill(game.Tribe()), 62.5f);
    EXPECT_EQ(game.Stock("production"), 1000 + std::ceil(0.1f * game.Game().WorkerFoodCost()));
    EXPECT_TRUE(hunt->Finished());
}

TEST(CultOffers, AFailedWeddingCostsGoodwillAndBringsNobody)
{
    Dealings game;
    const auto wedding = game.Run("IntertribalMarriage");
    // With a chance below zero the wedding cannot succeed, so the bonus is taken off instead of
    // added.
    wedding->Set("_eventSuccessProbability", -1);
    game.Answer("Agree");
    EXPECT_EQ(Goodwill(game.Tribe()), 50 - wedding->Get<float>("_relationshipBonus"));
    EXPECT_EQ(game.Game().Population(), 10);
}

TEST(CultOffers, EndSilentlyWithTheirPeopleAndAsARefusalWhenIgnored)
{
    Dealings game;
    const auto hunt = game.Game().FindEvent("CooperativeHunting");
    // The hunt may start while the tribe still exists, but the tribe is gone when Begin() is
    // called. The event must therefore look again for its people and end without dialog or notice.
    ASSERT_TRUE(GameEventController::CanStart(*hunt));
    const auto rite = game.Run("JointRitual");
    SocietyController::Instance().RemoveSociety(game.Tribe().SocietyId());
    hunt->Begin(); // it was to begin in the same pass
    game.Settle();
    EXPECT_TRUE(rite->Finished() && hunt->IsEnded());
    EXPECT_FALSE(game.Dialog() || game.NoticeOf("JointRitual"));

    game.Found("MH14", "goat");
    game.Run("JointRitual");
    game.CloseDialog();
    // A dialog that is closed without an answer leaves the offer open. After three turns it counts
    // as refused.
    EXPECT_EQ(game.TurnsUntilDialog(), 3);
    EXPECT_EQ(game.ShownDialog(), "Refused: A common rite");
    game.CloseDialog();
    EXPECT_TRUE(game.NoticeOf("JointRitual"));
}

TEST(CultOffers, OnlyAStrangerRisesAmongEnemies)
{
    Dealings game;
    // At 33 goodwill the other three offers are barred. The rise of the stranger adds 20, which
    // opens them, and the expulsion later takes the same 20 away, back to 33.
    game.Tribe().PlayerRelationship().SetLevelSilent(33);
    for (const char* id : {"JointRitual", "ExpulsionOfStranger", "NewKnowledge"})
        EXPECT_FALSE(GameEventController::CanStart(*game.Game().FindEvent(id))) << id;
    game.Run("RiseOfStranger");
    EXPECT_EQ(Goodwill(game.Tribe()), 53);

    // New knowledge brings two culture per head, so 16 people yield 32.
    game.Game().SetPopulation(16);
    const float culture = game.Stock("culture");
    game.Run("NewKnowledge");
    EXPECT_EQ(game.Stock("culture"), culture + 32);
    game.AnswerAll();
    game.Run("ExpulsionOfStranger");
    EXPECT_EQ(Goodwill(game.Tribe()), 33);
    EXPECT_EQ(game.Dialog()->Message().find("Turns left"), std::string::npos) << "it is lost for good";
}

TEST(CultOffers, DoNotComeFromTheTribeOfTheFirstTrial)
{
    Dealings game;
    const auto comes = [&] { return GameEventController::CanStart(*game.Game().FindEvent("JointRitual")); };
    EXPECT_TRUE(comes());
    game.Game().RunEvent("CultureUnion");
    EXPECT_FALSE(comes());
    // Another check of the events must not lift the bar while the other event is there.
    game.Events().CheckEvents();
    EXPECT_FALSE(comes());
}
