/*
 * Checks the actions that cults sell: what they cost and bring, why they are locked and whom they
 * touch. Deed looks an action up in the current game, so the tests create their game first. They
 * then set stocks, armies or what has been explored, execute the action, let the game settle and
 * compare the result with worked-out numbers.
 */
#include "events/societies/gods/cult_actions.h"

#include "data/texts.h"
#include "societies/dealings.h"

namespace {

// Takes the short id and adds the prefix: "demand_gold" finds "cult_action_demand_gold". The id
// has to exist, as the result is dereferenced at once.
CultActionContext& Deed(const char* id)
{
    return *FindIn(GameContext::Current().CultActions, std::string("cult_action_") + id);
}

}

TEST(CultActions, TradeGoodsAsOftenAsTheyArePaid)
{
    const struct {
        const char *Id, *Gained;
        float Amount;
    } deeds[] = {{"get_materials", "production", 10},
                 {"speed_up_improvements", "luxury", 15},
                 {"create_militia", "army", 7},
                 {"demand_gold", "luxury", 5}};
    Dealings game;
    for (const auto& [id, gained, amount] : deeds) {
        game.FillStores();
        game.SetStock("army", 1000);
        for (int time = 0; time < 2; ++time) {
            Deed(id).Execute();
            game.Settle();
        }
        // Getting materials twice gives 1000 + 2 x 10 = 1020. This check and the next agree only
        // while no action in the table is paid in the resource it brings.
        EXPECT_EQ(game.Stock(gained), 1000 + 2 * amount) << id;
        for (const auto& [resourceId, price] : Deed(id).Cost())
            EXPECT_EQ(game.Stock(resourceId), 1000 - 2 * price) << id;
    }
}

TEST(CultActions, TellWhyTheyAreLocked)
{
    for (const bool isAnybodyKnown : {false, true}) {
        GameDriver game({.Neighbours = true});
        game.FillStores();
        // In the first pass every cell with a CityCell() is hidden, and in the second all are
        // explored.
        for (CellContext* cell : game.Game().AllCells())
            cell->SetIsExplored(isAnybodyKnown || !cell->CityCell()); // the land cannot be seen yet
        const CultActionContext& deed = Deed("buff_pharaoh");
        EXPECT_EQ(deed.CanExecute(), isAnybodyKnown);
        EXPECT_EQ(deed.ExtraTooltip(), isAnybodyKnown ? "" : LM("cult_action_buff_pharaoh_locked"));
        const CultActionContext& storm = Deed("call_sandstorm");
        EXPECT_TRUE(storm.CanExecute()) << "there may be others to hit";
        EXPECT_EQ(storm.ExtraTooltip(), deed.ExtraTooltip());
        // With the price missing as well, the tooltip names one reason only, and having nobody to
        // impress comes before being too poor.
        game.SetStock("luxury", 0);
        EXPECT_EQ(deed.ExtraTooltip(),
                  LM(isAnybodyKnown ? "random_pharaoh_button_text_locked" : "cult_action_buff_pharaoh_locked"));
    }
}

// Once the valley is united, many peoples have that god and none is called after him.
TEST(CultActions, TheSandstormSparesAGodsPeoplesAndNotOneByName)
{
    Dealings game;
    game.Nome().SetCultId("horus");
    for (const std::string language : Languages) {
        LocalizationManager::LoadLanguage(language);
        EXPECT_FALSE(Says(Deed("call_sandstorm").Tooltip(), game.Nome().CultName())) << language;
    }
    // The language is shared by the whole program, so it is set back for the tests that follow.
    LocalizationManager::LoadLanguage("en_us");
}

TEST(CultActions, TheSandstormIsNotCalledInVainWhileMummiesAreSeen)
{
    GameDriver game({.Choices = {"mode_mummy"}});
    game.FillStores();
    game.ClearLand();
    EXPECT_EQ(Deed("call_sandstorm").ExtraTooltip(), LM("cult_action_buff_pharaoh_locked"));
    // Mummies alone are target enough: the lock goes although no people is in sight.
    game.Cell(Global::StartCell()).SetMummiesCount(20);
    EXPECT_EQ(Deed("call_sandstorm").ExtraTooltip(), "");
}

TEST(CultActions, TheRulerImpressesEachPeopleOnce)
{
    Dealings game;
    game.Cell("MH14").SetIsExplored(true);
    // A second cell for the tribe: goodwill must be gained per people, not per cell.
    SocietyController::Instance().AddCellToSociety(game.Cell("MH14"), game.Tribe());
    // So close to the top that the gain is cut off at 100.
    game.Nome().PlayerRelationship().SetLevelSilent(98);
    Deed("buff_pharaoh").Execute();
    game.Settle();
    EXPECT_EQ(Goodwill(game.Tribe()), 54);
    EXPECT_EQ(Goodwill(game.Nome()), 100);
}

TEST(CultActions, TheSandstormThinsForeignArmiesAndMummiesOnceATurn)
{
    Dealings game;
    game.Tribe().SetArmy(7);
    game.Nome().SetCultId("horus");
    game.Nome().SetArmy(7);
    const SocietyContext& aliens = SocietyController::Instance().GenerateFakeSociety("aliens", "aliens", 110);
    CellContext& graves = game.Cell(Global::StartCell());
    graves.SetMummiesCount(20);
    Global::GlobalsEvent().LibyanArmyModifier = 0.5f;

    Deed("call_sandstorm").Execute();
    game.Settle();
    // The storm leaves 85%, rounded down: 7 x 0.85 = 5.95 gives 5, and 110 x 0.85 = 93.5 gives 93.
    // The nome keeps its 7 because it follows Horus.
    EXPECT_EQ(game.Tribe().Army(), 5);
    EXPECT_EQ(game.Nome().Army(), 7);
    EXPECT_EQ(aliens.Army(), 93);
    EXPECT_EQ(graves.MummiesCount(), 8);
    EXPECT_FALSE(Deed("call_sandstorm").CanExecute());
    game.Turns(1);
    EXPECT_TRUE(Deed("call_sandstorm").CanExecute());
}

TEST(CultActions, AnArmyOfTheLandThatTheSandstormHasThinnedGrowsBackSlowly)
{
    Dealings game;
    game.Turns(1);
    const int before = game.Nome().Army();
    // A small army would lose so few that a tenth of the loss would vanish in the rounding.
    ASSERT_GT(before, 100);
    Deed("call_sandstorm").Execute();
    game.Settle();
    const int after = game.Nome().Army();
    EXPECT_EQ(after, int(before * 0.85f));
    game.AnswerAll();
    game.SaveAndLoad();
    game.Turns(1);
    // A tenth of the loss returns in a turn: 200 warriors fall to 170 and then rise to 173.
    EXPECT_EQ(game.Nome().Army(), int(after + (before - after) * 0.1f));
    game.Turns(14);
    EXPECT_NEAR(game.Nome().Army(), before, 5); // there are a few people less by then
}
