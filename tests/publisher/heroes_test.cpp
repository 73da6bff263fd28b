/*
 * Buys, ranks, sells and recalls hero cards, and checks what they add to a turn of the game. The
 * tests act through the Cards and User services of a temporary installation and read the outcome
 * from diamonds, tips and the food in stock. Restart builds the services anew, which tells a
 * stored change from one held in memory.
 */
#include "core/settings/localization_manager.h"
#include "publisher/installation.h"

#include <fstream>

namespace {

class Heroes : public Installation {
protected:
    std::string Own(int cardID)
    {
        EXPECT_TRUE(Services->User.WriteGetCardInfoXml(cardID));
        return Services->User.heroInfo().back().Stamp();
    }
};

}

TEST_F(Heroes, AreCalledForDiamondsAndOutlastTheProgram)
{
    // One summoning costs 100 here: 199 pay for the first, and the 99 left are too few for the
    // second, which returns 0.
    Services->User.UpdateUserInfo(199);
    const int card = Services->Cards.StartBasicSummoning();
    EXPECT_EQ(Services->Cards.StartBasicSummoning(), 0);
    EXPECT_EQ(Tip(), LM("hero_lacks_diamonds"));
    Restart();
    EXPECT_EQ(Diamonds(), 99);
    ASSERT_EQ(Services->User.heroInfo().size(), 1u);
    EXPECT_EQ(Services->User.heroInfo()[0].cardID, card);
}

TEST_F(Heroes, ComeFromFourPoolsOfKnownCards)
{
    // The pairs stand on both sides of each border: 0 to 49 is pool 0, 50 to 93 pool 1, 94 to 98
    // pool 2, and 99 pool 3.
    for (const auto& [draw, pool] : {std::pair(0, 0u), {49, 0u}, {50, 1u}, {93, 1u}, {94, 2u}, {98, 2u}, {99, 3u}})
        EXPECT_EQ(CardInfoController::PoolOf(draw), pool) << draw;
    ASSERT_EQ(Services->Settings.summoning.size(), CardInfoController::PoolChances.size());
    for (const Summoning& pool : Services->Settings.summoning) {
        EXPECT_FALSE(pool.cardId.empty());
        for (const int id : pool.cardId)
            EXPECT_TRUE(Services->Cards.Find(id)) << id;
    }
}

TEST_F(Heroes, TwoServeInEveryTurnUntilTheyAreRecalledOrSold)
{
    const std::string hapi = Own(10101), ra = Own(10111), twin = Own(10101);
    ASSERT_NE(hapi, twin) << "the clock stands still";
    Game.AnswerAll();
    const std::string start = Game.Save();
    const auto foodAfterTurn = [&] {
        Game.Load(start);
        Game.Turns(1);
        return Game.Stock("food");
    };
    const float alone = foodAfterTurn();

    // The repeated hapi takes no second slot and twin finds both taken, so the bonus is 0.3 from
    // hapi plus 0.5 from ra.
    for (const std::string& stamp : {hapi, hapi, ra, twin})
        Services->Cards.AddRoleInfo(stamp);
    EXPECT_EQ(Tip(), LM("hero_slots_taken"));
    Restart();
    EXPECT_FLOAT_EQ(Services->Cards.BonusFor("food"), 0.3f + 0.5f);
    EXPECT_NEAR(foodAfterTurn() - alone, 0.3 + 0.5, 0.001);

    // The sale pays 80 diamonds once and ends the hero's service; the same stamp cannot be sold
    // again.
    EXPECT_TRUE(Services->User.DelectCardInnfoXml(ra));
    EXPECT_FALSE(Services->User.DelectCardInnfoXml(ra));
    EXPECT_EQ(Diamonds(), 80);
    EXPECT_NEAR(foodAfterTurn() - alone, 0.3, 0.001);
    Services->Cards.Recall(hapi);
    EXPECT_FLOAT_EQ(foodAfterTurn(), alone);
}

TEST_F(Heroes, StandInTheHallByTheirStars)
{
    std::vector<std::string> stamps, hall;
    // More stars come first, and the two heroes with 2 stars keep the order in which they were
    // gained.
    for (const int stars : {0, 2, 2, 1})
        Services->User.UpdateCardInfo(stamps.emplace_back(Own(10101)), 1, stars);
    for (const HeroInfo& hero : Services->Cards.Hall())
        hall.push_back(hero.Stamp());
    EXPECT_EQ(hall, (std::vector{stamps[1], stamps[2], stamps[3], stamps[0]}));
    EXPECT_FLOAT_EQ(Services->Cards.Find(10101)->Bonus(-7, 99), 0.89f) << "the nearest level and star count";
}

TEST_F(Heroes, ADamagedFileIsSetAsideAndCostsNothing)
{
    const auto file = Services->User.urlxml;
    int setAside = 0;
    for (const std::string text :
         {"", "<cardinfo><userinfo>", "<cardinfo><userinfo><Data><diamond>9x</diamond></Data></userinfo></cardinfo>"}) {
        Services->User.UpdateUserInfo(100);
        // The unnamed stream closes within this statement, so the text is on disk before the
        // summoning.
        std::ofstream(file) << text;
        EXPECT_EQ(Services->Cards.StartBasicSummoning(), 0);
        EXPECT_EQ(Diamonds(), 100);
        EXPECT_EQ(Tip(), LM("hero_file_failed"));
        EXPECT_EQ(std::filesystem::file_size(file), text.size());
        Restart();
        EXPECT_NE(Game.TakeErrors().find("Error loading XML file: "), std::string::npos);
        EXPECT_EQ(Diamonds(), 0);
        // One entry more in each round, 2, 3 and then 4, so a file set aside does not replace an
        // earlier one.
        EXPECT_EQ(std::distance(std::filesystem::directory_iterator(file.parent_path()), {}), 1 + ++setAside);
    }
}
