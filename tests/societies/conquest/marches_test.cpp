/*
 * Sends the player's marches against a tribe beside the city and a nome on the land map, then
 * checks what the battle leaves behind. March orders the work, ends turns until the battle dialog
 * appears and fixes both armies so that the outcome is certain; Fight then plays the battle to its
 * result page. Stocks, goodwill, tasks and control are compared before and after. Values read
 * between March and Fight belong to the moment just before the battle, since the turns of a march
 * refill the stores.
 */
#include "combat/war_layout.h"
#include "societies/conquest/annexation.h"
#include "societies/conquest/raid.h"
#include "societies/dealings.h"
#include "societies/diplomacy/trade.h"
#include "tasks/land/exploring/expeditions.h"
#include "tasks/task_kind.h"

namespace {

using Raid = RaidSocietyTaskTemplate;
using Despoiled = RaidDespoiledTaskTemplate;

/// Until the battle is shown, in which one side has no chance.
void March(Dealings& game, CellContext& cell, std::string_view ability, bool toWin = true)
{
    // The lock keeps the enemy's army at the size set here while the turns of the march go by: 2
    // against 500, or 5000 against 5.
    SocietyContext& enemy = *cell.SocietyContext();
    enemy.Record()->ArmyIncrementLocked = true;
    enemy.SetArmy(toWin ? 2 : 5000);
    game.SetStock("army", toWin ? 500 : 5);
    // A failed ASSERT leaves only this helper, so the calling test still runs on after it.
    ASSERT_TRUE(game.Order(cell, ability));
    // Three turns is the march under the evil spirits with which Dealings starts; the other two
    // choices give 4 and 5.
    EXPECT_EQ(game.TurnsUntilDialog(), 3);
}

}

TEST(Marches, TakeAsLongAsThePlayersGodWants)
{
    // The first pair fixes the element type, and the braces of the second are then converted to
    // it. MarchDuration takes no argument and answers for the running game, so each choice needs a
    // driver of its own.
    for (const auto& [spirits, turns] : {std::pair("start_spirits_frendly", 4), {"start_spirits_neutral", 5}}) {
        const GameDriver game({.Choices = {spirits}});
        EXPECT_EQ(MarchKind::MarchDuration(), turns);
    }
}

TEST(Marches, TellTheirTurnsAsOtherWorkDoes)
{
    Dealings game;
    // EXPECT_PRED2 prints both texts when the words are not found, which a plain EXPECT_TRUE would
    // not.
    for (const auto ability : {SocietyAbilities::Raid, SocietyAbilities::Subjugation, SocietyAbilities::Annexation})
        EXPECT_PRED2(Says, game.Button(game.Region(), ability).DynamicText(), "Turns of work: 3") << ability;
}

TEST(Marches, EndWithoutABattleWhenThePeopleHasBecomeThePlayers)
{
    Dealings game;
    game.Order(game.Region(), SocietyAbilities::Raid);
    EXPECT_EQ(game.Region().NpcAmount(), 1);
    // No turn is ended between the change of control and the checks: the march stops counting and
    // its figure leaves the cell, while the worker stays.
    game.Nome().SetControlType(SocietyControlType::Controlled);
    EXPECT_EQ(MarchKind::CountMarches(), 0);
    EXPECT_EQ(game.Region().NpcAmount(), 0);
    EXPECT_EQ(game.Region().WorkersCount(), 1);
}

TEST(Marches, ThatEndTogetherDoNotFightThoseWhomTheFirstHasWon)
{
    for (const bool isPutOff : {false, true}) {
        Dealings game;
        game.LearnChiefdoms();
        // Under Horus two marches may be out at once; without it the second order would be
        // refused.
        Global::GlobalsEvent().SelectedStartBonusCult = "Horus";
        CellContext& second = game.Cell("EV03");
        SocietyController::Instance().AddCellToSociety(second, game.Nome());
        // Found explores the first cell of a people and puts a worker there; a cell added later
        // needs both by hand before an order can be given.
        second.Explore();
        second.AddWorker();
        game.Nome().Record()->ArmyIncrementLocked = true;
        game.Nome().SetArmy(2);
        game.SetStock("army", 500);
        ASSERT_TRUE(game.Order(second, SocietyAbilities::Annexation));
        ASSERT_TRUE(game.Order(game.Region(), SocietyAbilities::Annexation));
        game.TurnsUntilDialog();
        // Closing the dialog puts that battle off behind the DelayedBattle icon, so the two passes
        // cover both orders: the first battle fought at once, or left waiting while the other is
        // fought.
        if (isPutOff)
            game.CloseDialog();
        game.Fight();
        // Read after the fight, so its own losses are not counted and a second battle would show
        // as a difference.
        const float army = game.Stock("army");
        game.AnswerAll();
        game.Open("DelayedBattle");
        EXPECT_FALSE(WarLayout::Shown()) << isPutOff;
        EXPECT_EQ(game.Stock("army"), army) << isPutOff;
        EXPECT_TRUE(game.Nome().IsControlled());
    }
}

TEST(Marches, AreCalledOffWhenThePeopleVanishesBeforeTheBattle)
{
    Dealings game;
    ASSERT_TRUE(game.Order(game.Region(), SocietyAbilities::Raid));
    game.TurnsUntilDialog();
    // The battle now waits behind its icon, and the people is removed in that gap.
    game.CloseDialog();
    ASSERT_TRUE(game.IconOf("DelayedBattle"));
    SocietyController::Instance().RemoveSociety(game.Nome().SocietyId());
    game.Settle();
    EXPECT_FALSE(game.IconOf("DelayedBattle"));
    EXPECT_EQ(game.Region().WorkersCount(), 0) << "he would wait there for a battle";
}

TEST(Marches, ThatAreLostCostGoodwillAndBringNothing)
{
    // From 60, a lost raid costs 40 goodwill and leaves 20; the other two marches cost 50 and
    // leave 10.
    for (const auto& [ability, goodwill] : {std::pair(SocietyAbilities::Raid, 20),
                                            {SocietyAbilities::Subjugation, 10},
                                            {SocietyAbilities::Annexation, 10}}) {
        Dealings game;
        game.LearnChiefdoms();
        game.Tribe().PlayerRelationship().SetLevel(60);
        March(game, game.Village(), ability, false);
        // Read only now because TurnsUntilDialog fills the stores before each turn of the march.
        const float food = game.Stock("food");
        game.Fight();
        EXPECT_EQ(Goodwill(game.Tribe()), goodwill) << ability;
        EXPECT_TRUE(game.Tribe().IsAlive() && game.Tribe().IsIndependent());
        EXPECT_EQ(game.Stock("food"), food);
    }
}

TEST(Raid, CarriesOffLootAndLeavesTheLandPoorForTenTurns)
{
    Dealings game;
    // Food 4 and production 2 are each worth 60 in loot and luxury 1 is worth 10, while culture is
    // not carried off.
    game.SetYields(game.Village(), {{"food", 4}, {"production", 2}, {"luxury", 1}, {"culture", 3}});
    EXPECT_EQ(Raid::GetRaidResourceBonus(game.Village()), " +60 <icon=spike/> +60 <icon=hammer/> +10 <icon=luxury/>");
    March(game, game.Village(), SocietyAbilities::Raid);
    const float food = game.Stock("food");
    game.Fight();
    EXPECT_FLOAT_EQ(game.Stock("food"), food + 60);
    EXPECT_EQ(Goodwill(game.Tribe()), 10);
    // A second raid would bring a tenth of the first, 6 instead of 60, because the land is already
    // despoiled.
    EXPECT_FLOAT_EQ(Raid::CountRaidResourceBonus(game.Village())["food"], 6);

    game.AnswerAll();
    game.SaveAndLoad();
    game.Tribe().SetControlType(SocietyControlType::Dependent);
    // A dependent tribe pays 0.3 of its yield and the despoiled land gives a tenth of that: 4 *
    // 0.3 * 0.1 = 0.12. It is checked after a load, so the loss has to survive saving.
    EXPECT_NEAR(game.Income(game.Village(), "food"), 4 * 0.3f * 0.1f, 0.001);
    // After nine turns the task is still there; the tenth removes it and the tribute is back at
    // 1.2.
    game.Turns(9);
    EXPECT_TRUE(game.Village().HasTask(Despoiled::TaskName));
    game.Turns(1);
    EXPECT_FLOAT_EQ(game.Income(game.Village(), "food"), 4 * 0.3f);
}

TEST(Raid, OfFriendsBringsWhatWasPromised)
{
    Dealings game;
    game.Nome().PlayerRelationship().SetLevel(80);
    March(game, game.Region(), SocietyAbilities::Raid);
    // The promise is taken after the march, just before the fight, so that it rests on the same
    // state as the loot.
    const auto promised = Raid::CountRaidResourceBonus(game.Region());
    const std::string text = Raid::GetRaidResourceBonus(game.Region());
    std::map<std::string, float> before;
    for (const auto& [id, amount] : promised)
        before[id] = game.Stock(id);
    game.Fight();
    EXPECT_PRED2(Says, game.Dialog()->Message(), text);
    for (const auto& [id, amount] : promised)
        EXPECT_NEAR(game.Stock(id) - before[id], amount, 0.001) << id;
    // A won raid costs the same 40 as a lost one: 80 becomes 40.
    EXPECT_EQ(Goodwill(game.Nome()), 40);
}

TEST(Raid, OfFriendsTellsThatItEndsTheExpeditionsInTheirOtherRegions)
{
    Dealings game;
    game.Run("ExpeditionManager");
    CellContext& mines = game.Cell("EV03");
    SocietyController::Instance().AddCellToSociety(mines, game.Nome());
    game.Nome().PlayerRelationship().SetLevel(100);
    // The text is asked of the region to be raided, though the expedition stands in another region
    // of the same nome.
    const auto isTold = [&] {
        return Says(Raid::GetRaidAbilityText(game.Region(), false, 3), LM("ability_raid_society_ends_expeditions"));
    };
    EXPECT_FALSE(isTold());
    mines.SetWorkersCount(1);
    StrategicResourcesExpeditionTemplate::PutOn(mines);
    EXPECT_TRUE(isTold());

    // The raid is lost on purpose: the expedition outlasts the march and ends with the battle even
    // when nothing is won.
    March(game, game.Region(), SocietyAbilities::Raid, false);
    EXPECT_TRUE(mines.HasTask(StrategicResourcesExpeditionTemplate::TaskName));
    game.Fight();
    EXPECT_FALSE(mines.HasTask(StrategicResourcesExpeditionTemplate::TaskName));
}

TEST(Raid, OfARobbedBuildingDoesNotLeaveItsLossForEver)
{
    Dealings game;
    TaskTemplate::CreateTaskFrom<DespoiledTaskTemplate>(game.Village());
    // The robbed building halves the productivity of the cell. When the raid puts its own task
    // there, that half has to be given back, or it would remain after the raid's task has run out.
    EXPECT_EQ(game.Village().ProductivityModifier(), 0.5f);
    March(game, game.Village(), SocietyAbilities::Raid);
    game.Fight();
    EXPECT_EQ(game.Village().ProductivityModifier(), 1);
    EXPECT_TRUE(game.Village().GetTask(Despoiled::TaskName)->Kind.As<Despoiled>());
}

TEST(Raid, OfARegionTakesFoodOrProductionButNotBoth)
{
    Dealings game;
    game.Region().GetTask(TaskNames::CreateSociety)->Prices = {{"food", 2}, {"production", 1}, {"army", 5}};
    auto loot = Raid::CountRaidResourceBonus(game.Region());
    // Food and luxury are the two entries: production gives way to food, and the army among the
    // prices is no loot.
    EXPECT_EQ(loot.size(), 2);
    // The share is 2 * 1.05 = 2.1. Cutting it to 2.0 loses up to 0.1 * 50 = 5, hence the wide
    // tolerance.
    EXPECT_NEAR(loot["food"], 2.1f * 50, 5.01); // the trade's share, cut to tenths
    EXPECT_FLOAT_EQ(loot["luxury"], 0.105f * 50);
}

TEST(Subjugation, MakesATribePayTribute)
{
    Dealings game;
    March(game, game.Village(), SocietyAbilities::Subjugation);
    game.Fight();
    EXPECT_TRUE(game.Tribe().IsDependent());
    EXPECT_EQ(Goodwill(game.Tribe()), 0);
    // Tribute is 0.3 of the 4 food that the village yields.
    EXPECT_FLOAT_EQ(game.Income(game.Village(), "food"), 1.2f);
}

TEST(Annexation, OfTheirHearthTakesPeopleStoresAndBuildings)
{
    Dealings game;
    game.LearnChiefdoms();
    game.Tribe().SetPopulation(10);
    // Taken before the tribe builds its houses, to be compared with the room once they have fallen
    // to the player as ruins.
    const int room = game.Game().PopulationLimit();
    SocietyController::Instance().CreateImprovement(game.Village(), *FindIn(game.Game().Improvements, "houses"));
    March(game, game.Village(), SocietyAbilities::Annexation);
    const float food = game.Stock("food"), harvest = game.Tribe().GetAllProductedResoures(false)["food"];
    game.Fight();

    EXPECT_FALSE(game.Tribe().IsAlive());
    EXPECT_EQ(game.Game().Population(), 12); // a quarter of ten, to the even number
    EXPECT_EQ(game.Village().WorkersCount(), 1);
    const float haul = game.Stock("food") - food;
    // The haul is either two or three harvests, so both are accepted and the actual amount is
    // printed on failure.
    EXPECT_TRUE(std::abs(haul - 2 * harvest) < 0.01f || std::abs(haul - 3 * harvest) < 0.01f) << haul;
    EXPECT_TRUE(game.Village().HasTask("houses_ruined"));
    EXPECT_EQ(game.Game().PopulationLimit(), room);
}

TEST(Annexation, OfAnOutlyingDistrictTakesThatAlone)
{
    Dealings game;
    game.LearnChiefdoms();
    CellContext& field = game.Cell("MG06");
    SocietyController::Instance().AddCellToSociety(field, game.Tribe());
    field.Explore();
    field.AddWorker();
    // Subjugation is refused on a district that is not their hearth, while annexation of the same
    // cell goes through.
    EXPECT_FALSE(game.Order(field, SocietyAbilities::Subjugation));
    March(game, field, SocietyAbilities::Annexation);
    game.Fight();
    EXPECT_FALSE(field.HasSociety());
    EXPECT_TRUE(game.Tribe().IsAlive());
    // The population stays at the starting 10: people come over only with the hearth.
    EXPECT_EQ(game.Game().Population(), 10);
}

// A people of the land map may take a district of the city in a war.
TEST(ADistrictLostToTheLand, ComesBackWithItsRoomHoweverItIsWon)
{
    for (const bool isWar : {true, false}) {
        Dealings game;
        game.LearnChiefdoms();
        CellContext& street = game.Cell("MH03");
        street.Explore();
        game.Build(street, "houses");
        const int room = game.Game().PopulationLimit();
        SocietyController::Instance().AddCellToSociety(street, game.Nome());
        // The houses stop counting for the city as soon as the nome holds the street.
        EXPECT_LT(game.Game().PopulationLimit(), room);
        game.SaveAndLoad();

        // Looked up again because the game has been loaded since; the old reference is not used
        // any more.
        CellContext& lost = game.Cell("MH03");
        if (isWar) {
            lost.AddWorker();
            March(game, lost, SocietyAbilities::Annexation);
            game.Fight();
        } else {
            // Control over the whole nome gives the street back without a battle, whereas the
            // annexation takes the street alone and leaves the nome independent.
            game.Nome().SetControlType(SocietyControlType::Controlled);
        }
        EXPECT_FALSE(lost.HasSociety());
        EXPECT_EQ(game.Game().PopulationLimit(), room);
        EXPECT_EQ(lost.GetTask("houses")->SourceTypeId, "builds");
        EXPECT_EQ(game.Nome().IsControlled(), !isWar);
        EXPECT_TRUE(game.Nome().IsAlive());
    }
}

TEST(ADistrictLostToTheLand, SendsEnvoysHomeWhenTheyAreDone)
{
    Dealings game;
    CellContext& street = game.Cell("MH03");
    street.Explore();
    SocietyController::Instance().AddCellToSociety(street, game.Nome());
    street.AddWorker();
    game.Nome().PlayerRelationship().SetLevel(99);
    ASSERT_TRUE(game.Order(street, SocietyAbilities::ImproveRelation));
    game.Turns(1);
    // One turn of gifts would bring 3, but goodwill stops at 100, which also ends the task and
    // frees the worker.
    EXPECT_EQ(Goodwill(game.Nome()), 100);
    EXPECT_FALSE(street.HasTask(TaskNames::ImproveRelation));
    EXPECT_EQ(street.WorkersCount(), 0);
}

TEST(Annexation, OfOneRegionPutsAllOfTheirsUnderControl)
{
    Dealings game;
    game.LearnChiefdoms();
    SocietyController::Instance().AddCellToSociety(game.Cell("EV03"), game.Nome());
    game.Nome().Record()->EnemyUnion = true;
    EXPECT_FALSE(AnnexationSocietyTaskTemplate::CaptureWholeSociety(&game.Region(), true));
    const std::string prize =
        LM("ability_annexation_society_profit", game.Nome().GetCultName(true, CultNameContext::Map));
    EXPECT_PRED2(Says, game.Button(game.Region(), SocietyAbilities::Annexation).DynamicText(), prize);
    March(game, game.Region(), SocietyAbilities::Annexation);
    game.Fight();
    EXPECT_TRUE(game.Nome().IsControlled());
    EXPECT_FALSE(game.Nome().EnemyUnion());
    // The test never explores this region itself, so the annexation of the other one must have
    // opened it.
    EXPECT_TRUE(game.Cell("EV03").IsExplored());
}
