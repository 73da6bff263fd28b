/*
 * Plays out what happens when a neighbouring people joins the player, becomes a tributary or
 * breaks off all dealings. The scenes at the top bring cells and peoples into the state in which
 * the named events can be shown, while the tests drive a Dealings game of their own. There an
 * order, an effect or an event is set off, turns pass or the game is settled, and only then are
 * dialog, stock, income and goodwill read. The tests pair Tribe() with Village(), and Nome() with
 * Region().
 */
#include "core/base/math_utility.h"
#include "events/societies/neighbours/allegiance.h"
#include "scenes.h"
#include "societies/dealings.h"
#include "societies/troubles/cell_states.h"

EVENT_SCENE("SocietyJoined")
{
    PeopleOf(game.Cell("ES01"));
    event.SetCurrentCell(&game.Cell("ES01"));
}

EVENT_SCENE("SocietyPatronized")
{
    // The cast is not checked at run time, so this scene may be registered only for an ID whose
    // event really is a SocietyPatronized.
    auto& patronage = static_cast<Events::SocietyPatronized&>(event);
    patronage.CellId = "ES02";
    patronage.SocietyId = PeopleOf(game.Cell("ES02")).SocietyId();
}

EVENT_SCENE("SocietyBan", "SocietyBanEnded")
{
    CellContext& cell = game.Cell("EV04");
    cell.SetIsExplored(true);
    // Goodwill of 80 keeps the ban from starting, as the last test here checks, so the scene stays
    // well below that.
    PeopleOf(cell).PlayerRelationship().SetLevel(50);
    event.SetCurrentCell(&cell);
}

TEST(Joining, ATribeDissolvesIntoThePlayersPeople)
{
    Dealings game;
    game.LearnChiefdoms();
    game.Tribe().PlayerRelationship().SetLevel(100);
    ASSERT_TRUE(game.Order(game.Village(), SocietyAbilities::Join));
    EXPECT_FLOAT_EQ(game.Income(game.Village(), "luxury"), -1);
    EXPECT_LE(game.TurnsUntilDialog(), 41); // by then the chance is whole

    EXPECT_EQ(game.ShownDialog(), "One people");
    EXPECT_FALSE(game.Village().HasSociety());
    // The game starts with ten people, so 11 means that exactly one newcomer was added. He is also
    // the one worker who then stands in the village.
    EXPECT_EQ(game.Game().Population(), 11);
    EXPECT_EQ(game.Village().WorkersCount(), 1);
    const std::string message = game.Dialog()->Message();
    // The stores may come out at either of two sizes, 8 and 4 or half as much again, 12 and 6, so
    // both texts are accepted.
    EXPECT_TRUE(Says(message, "+1 <icon=varnuian/> +8 <icon=spike/> +4 <icon=hammer/>")
                || Says(message, "+1 <icon=varnuian/> +12 <icon=spike/> +6 <icon=hammer/>"))
        << message;
    game.CloseDialog();
    // The text has to be the same after a round trip through a save, so the amounts must be kept
    // and not drawn anew on opening.
    game.SaveAndLoad();
    EXPECT_EQ(game.Open("SocietyJoined"), message);
}

TEST(Joining, ANomeComesUnderControlOnceAndItsUnionFallsApart)
{
    Dealings game;
    SocietyContext& ally = game.Found("EV03", "goat");
    ally.Record()->EnemyUnion = game.Nome().Record()->EnemyUnion = true;
    // One soldier more than the ally makes the Nome the stronger member, and its leaving must end
    // the union for the ally as well.
    game.Nome().SetArmy(ally.Army() + 1);
    const float harvest = game.Nome().GetAllProductedResoures(false)["food"], food = game.Stock("food");
    game.Use(game.Region(), JoinSocietyEffect());
    // The second use must bring nothing. With a harvest of 10, one joining brings between 19 and
    // 31 food by the bounds below, while two would bring at least 38 and break the upper one.
    game.Use(game.Region(), JoinSocietyEffect());
    game.Settle();

    EXPECT_TRUE(game.Nome().IsControlled());
    EXPECT_FALSE(ally.EnemyUnion());
    EXPECT_GT(game.Stock("food"), food + 1.9f * harvest);
    EXPECT_LT(game.Stock("food"), food + 3.1f * harvest);
}

TEST(Joining, PromisesTheDuesThatWillArriveFromAllTheirRegions)
{
    for (const bool areMany : {false, true}) { // so many that one more no longer changes the share of each
        Dealings game;
        game.Run("Inefficiency");
        CellContext& other = game.Cell("EV03");
        for (const std::string_view id : std::span(Consts::Cells::Varnu).first(areMany ? 10 : 1))
            game.Found(std::string(id), "goat").SetControlType(SocietyControlType::Controlled);
        // In the small case EV03 becomes a second region of the Nome, so the promise has to add up
        // two cells. In the large case it goes to a controlled people of its own, which only
        // raises the number of peoples.
        if (areMany)
            game.Found(other.ID(), "goat").SetControlType(SocietyControlType::Controlled);
        else
            SocietyController::Instance().AddCellToSociety(other, game.Nome());
        for (CellContext* cell : game.Nome().GetSocietyCells()) {
            cell->SetPopulation(900'000);
            game.Nome().RecalculatePopulationPerCell(cell->ID());
            game.Nome().UpdateCellResources(*cell);
        }
        game.Settle();
        // Dialogs left from the setup are answered first, so that the one read below belongs to
        // the joining.
        game.AnswerAll();
        game.Use(game.Region(), JoinSocietyEffect());
        game.Settle();
        // Cutting the text at "Dues" keeps a figure from an earlier part from matching. If the
        // word is absent, substr throws and the test fails.
        const std::string message = game.Dialog()->Message(), dues = message.substr(message.find("Dues"));

        float food = 0;
        for (CellContext* cell : game.Nome().GetSocietyCells()) {
            // The expected sum is measured, not calculated: each region gets one worker, its
            // resources are brought up to date, and the real incomes are added.
            cell->SetWorkersCount(1);
            game.Nome().UpdateCellResources(*cell);
            food += game.Income(*cell, "food");
        }
        EXPECT_PRED2(Says, dues, ": +" + MathUtility::ToShortText(food) + " <icon=spike/>") << areMany;
    }
}

TEST(Joining, ByTheNewChiefdomBringsNoStores)
{
    Dealings game;
    game.Tribe().JoinedByNewChiefdom = true;
    const float food = game.Stock("food");
    game.Use(game.Village(), JoinSocietyEffect());
    game.Settle();
    EXPECT_EQ(game.Stock("food"), food);
    EXPECT_FALSE(Says(game.Dialog()->Message(), "They bring"));
}

TEST(Protection, MakesATribePayTributeWithoutABattle)
{
    Dealings game;
    game.Tribe().PlayerRelationship().SetLevel(100);
    ASSERT_TRUE(game.Order(game.Village(), SocietyAbilities::Patronize));
    EXPECT_LE(game.TurnsUntilDialog(), 25);

    EXPECT_PRED2(Says, game.Dialog()->Message(), "Tribute each turn: +1.2 <icon=spike/> +0.6 <icon=hammer/>");
    EXPECT_TRUE(game.Tribe().IsDependent());
    // Tribute counts as income of the village although nobody works there, unlike after joining,
    // which leaves one worker in place.
    EXPECT_FLOAT_EQ(game.Income(game.Village(), "food"), 1.2f);
    EXPECT_EQ(game.Village().WorkersCount(), 0);
    EXPECT_EQ(Goodwill(game.Tribe()), 100);
}

TEST(Ban, EndsAllDealingsForTheTurnsThatItNames)
{
    Dealings game;
    // A trade is under way when the ban falls, so the worker count of 0 below shows that the ban
    // broke it off.
    game.Order(game.Region(), SocietyAbilities::Trade);
    game.Run("SocietyBan");
    const int turns = game.Region().FindTask(SocietyBanTaskTemplate::TaskName)->TurnsLeft();
    EXPECT_TRUE(turns >= 20 && turns <= 40) << turns;
    EXPECT_PRED2(Says, game.Dialog()->Message(), "Turns without any dealings: " + std::to_string(turns));
    EXPECT_EQ(Goodwill(game.Nome()), 40);
    EXPECT_EQ(game.Region().WorkersCount(), 0);

    game.CloseDialog();
    // With a worker in place, a refusal cannot come from the lack of one. If the ban lasts 20
    // turns, both orders are still refused after 19, and trade is open again after the twentieth.
    game.PlaceWorker(game.Region());
    game.Turns(turns - 1);
    EXPECT_FALSE(game.Order(game.Region(), SocietyAbilities::Trade));
    EXPECT_FALSE(game.Order(game.Region(), SocietyAbilities::ImproveRelation));
    game.Turns(1);
    EXPECT_TRUE(game.NoticeOf("SocietyBanEnded"));
    EXPECT_TRUE(game.Order(game.Region(), SocietyAbilities::Trade));
}

TEST(Ban, SparesFriendsAndEndsSilentlyWhenThePeopleBecomesThePlayers)
{
    Dealings game;
    game.Nome().PlayerRelationship().SetLevel(80);
    EXPECT_FALSE(GameEventController::CanStart(*game.Game().FindEvent("SocietyBan")));

    game.Nome().PlayerRelationship().SetLevel(5);
    game.Run("SocietyBan");
    game.CloseDialog();
    game.SaveAndLoad();
    EXPECT_TRUE(game.Nome().DiplomacyBlocked());
    // Control by the player lifts the ban early. It must then go without the notice that a ban
    // gives when it runs out.
    game.Nome().SetControlType(SocietyControlType::Controlled);
    game.Settle();
    EXPECT_FALSE(game.Nome().DiplomacyBlocked());
    EXPECT_FALSE(game.Region().HasTask(SocietyBanTaskTemplate::TaskName));
    EXPECT_FALSE(game.NoticeOf("SocietyBanEnded"));
}
