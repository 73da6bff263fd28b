/*
 * Checks how peoples feel, grow, hold land, pay dues, fight and come back from a save. Most tests
 * start on the cleared land of AmongPeoples, place a people with Found, write its figures straight
 * into it, run a turn and compare. The two that need neighbours from the start use GameDriver
 * instead. Turns come at different levels, such as one people's own Turn and the service's, and
 * some inputs, such as InefficiencyModifier, are set through Global rather than on the people.
 */
#include "societies/peoples.h"
#include "core/base/game_text.h"
#include "tasks/framework/generic_effects.h"
#include "tasks/framework/task_template.h"
#include "world/task_names.h"

#include <gtest/gtest.h>

namespace {

float DuesOf(CellContext& cell, std::string_view resourceId)
{
    // The cell must hold the people's task with a source for this resource, even when the share is
    // 0, because both lookups are dereferenced.
    return cell.FindTask(TaskNames::CreateSociety)->Sources().Find(resourceId)->Production();
}

void PutMark(CellContext& cell, std::string_view taskName)
{
    cell.AddTask(TaskTemplate().Name(taskName).WithParameters({.Endless = true}).Create());
}

}

TEST(Relations, LieInTheSameBandWhicheverWayTheyCame)
{
    AmongPeoples game;
    SocietyRelationshipContext& relation = game.Found("EV04").PlayerRelationship();
    // Hostile ends at 33, and 65 is neutral both on the way up from 33 and on the way down from
    // 100. Levels are held between 0 and 100, so 150 becomes 100 and -3 becomes 0.
    const std::tuple<float, float, const char*> steps[] = {{34, 34, "neutral"}, {33, 33, "hostile"},
                                                           {65, 65, "neutral"}, {150, 100, "friendly"},
                                                           {65, 65, "neutral"}, {-3, 0, "hostile"}};
    for (const auto& [wanted, level, band] : steps) {
        relation.SetLevelSilent(wanted);
        EXPECT_EQ(relation.Level(), level);
        EXPECT_EQ(relation.RelationshipId(), band) << wanted;
    }
    EXPECT_TRUE(game.TakeNotices().empty());
}

TEST(Relations, AnnounceEachThresholdOnceATurn)
{
    AmongPeoples game;
    SocietyRelationshipContext& relation = game.Found("EV04", 20, "cattle").PlayerRelationship();
    // Empties the notices, then falls to 20 and rises again within the same turn, so what comes
    // back belongs to this call alone.
    const auto noticesOfRise = [&](float level) {
        game.TakeNotices();
        relation.SetLevel(20);
        relation.SetLevel(level);
        return game.TakeNotices();
    };
    EXPECT_TRUE(noticesOfRise(70).at(0).ends_with("no longer hate us"));
    // The first rise to 70 passed both thresholds but announced the lower one first; the friends'
    // notice comes with the second, and a third rise has nothing left to say.
    EXPECT_TRUE(noticesOfRise(70).at(0).ends_with("call us friends"));
    EXPECT_TRUE(noticesOfRise(70).empty());
    EXPECT_TRUE(noticesOfRise(100).at(0).starts_with("No friends are closer"));
    EXPECT_TRUE(IsOneOf("STNDRT_WRITING_BULL", game.Achievements));
}

TEST(Tribes, GrowTheFasterTheMoreRoomTheyHave)
{
    AmongPeoples game;
    SocietyContext& tribe = game.Found(game.FreeHill());
    // Each case holds people, limit, modifier and the people after one turn. From 4 of 10 the
    // growth is 2 at modifier 1; 2 * 1.25 = 2.5 still gives 2, while 2 * 1.75 = 3.5 gives 4, as
    // when halves go to the even number. A full people of 5 stays at 5, and a negative modifier
    // stops at 0.
    const std::tuple<int, float, float, int> cases[] = {
        {0, 10, 1, 3}, {4, 10, 1, 6}, {1, 2, 1, 2}, {5, 5, 1, 5}, {4, 10, 1.25f, 6}, {4, 10, 1.75f, 8}, {5, 10, -3, 0}};
    for (const auto& [people, limit, modifier, next] : cases) {
        tribe.SetPopulation(people);
        tribe.Record()->PopulationLimit = limit;
        tribe.Record()->PopulationModifier = modifier;
        tribe.Turn();
        EXPECT_EQ(tribe.Population(), next) << people << " of " << limit << " at " << modifier;
    }
}

TEST(Tribes, SpreadAndBuildAndLeaveTheirHousesBehind)
{
    AmongPeoples game;
    SocietyContext& tribe = game.Found(game.FreeHill());
    const int limit = game.Game().PopulationLimit();
    tribe.Record()->PopulationLimit = 3;
    tribe.Record()->PopulationLimitIncrement = 0;
    for (int turn = 0; turn < 7; ++turn)
        game.Service().Turn();

    const auto cells = tribe.GetSocietyCells();
    ASSERT_EQ(cells.size(), 3u);
    EXPECT_TRUE(std::ranges::all_of(cells, [](const CellContext* cell) { return cell->NpcAmount() == 1; }));
    EXPECT_EQ(std::ranges::count_if(cells, [](const CellContext* cell) { return cell->HasTask("houses"); }), 1);
    EXPECT_EQ(game.Game().PopulationLimit(), limit);

    game.Service().RemoveSociety(game.Cell(game.FreeHill()));

    EXPECT_FALSE(tribe.IsAlive());
    // The tribe's houses did not count for the player while it lived; once it is gone they add
    // their room to his limit.
    EXPECT_EQ(game.Game().PopulationLimit(),
              limit + game.Game().GetTotalPopulationLimit(*FindIn(game.Game().Improvements, "houses")));
    for (const CellContext* cell : cells)
        EXPECT_TRUE(!cell->HasSociety() && cell->NpcAmount() == 0 && !cell->HasTask("task_land_of_ancestors_name"));
}

TEST(Tribes, WorkUnnoticedBeyondTheClouds)
{
    GameDriver game({.Neighbours = true});
    game.AnswerAll();
    game.TakeNotices();
    SocietyContext& tribe = *SocietyController::FindSocieties(std::not_fn(&SocietyContext::HasExploredCells)).at(1);
    CellContext& home = *tribe.GetSocietyOriginCell();
    // The effect runs on the home cell of a people without explored cells, so its notification
    // must be swallowed; earlier notices were emptied first.
    game.Use(home, SendNotificationEffect("Lost", "icon_acacia", "menu_red"));
    EXPECT_TRUE(game.TakeNotices().empty());
}

TEST(Tribes, GiveUpLandThatTheyHaveNobodyFor)
{
    AmongPeoples game;
    SocietyContext& tribe = game.Found(game.FreeHill());
    tribe.SetPopulation(3);
    game.Service().Turn();
    ASSERT_EQ(tribe.GetSocietyCellsCount(), 3);
    tribe.SetPopulation(1);
    game.Service().Turn();
    EXPECT_EQ(tribe.GetSocietyCells(), std::vector{&game.Cell(game.FreeHill())});
}

TEST(Tribes, TakeACellWithItsUpkeepAndItsRoomAndGiveBothBack)
{
    AmongPeoples game;
    SocietyContext& tribe = game.Found(game.FreeHill());
    CellContext& street = *game.Game().City->CellsWithTask("houses").front();
    street.RemoveWorkers();
    const auto books = [&] {
        float upkeep = 0;
        // Upkeep counts as negative production, so the sum rises when the tribe takes the houses
        // over.
        for (const auto& resource : game.Game().ResourcesContext.Resources())
            upkeep += resource->GetProductivityForSource("build_upkeep");
        return std::pair(game.Game().PopulationLimit(), upkeep);
    };
    const auto before = books();

    game.Service().AddCellToSociety(street, tribe);
    EXPECT_LT(books().first, before.first);
    EXPECT_GT(books().second, before.second);
    game.Service().RemoveSociety(street);
    EXPECT_EQ(books(), before);
    EXPECT_EQ(street.GetTask("houses")->SourceTypeId, "builds");
}

TEST(Tribes, OpenTheLandOfASandboxWhenThreeAreGone)
{
    AmongPeoples game({.Choices = {"company_sandbox"}});
    const std::string capital = game.Found("ED03", 50, "horus").SocietyId();
    for (int gone = 0; gone < 3; ++gone) {
        // Read before each removal, so with 0, 1 and 2 peoples gone the land must still be closed.
        // Saving and loading in each pass means that the progress has to survive a load as well.
        EXPECT_FALSE(Global::GlobalsEvent().is_hierakonpolis_united);
        game.Service().RemoveSociety(game.Found(game.FreeHill()).SocietyId());
        game.Settle();
        game.SaveAndLoad();
    }
    EXPECT_TRUE(Global::GlobalsEvent().is_hierakonpolis_united);
    EXPECT_TRUE(game.Game().FindSociety(capital)->IsControlled());
}

// 80,000 people on the flood plain yield twice the land's bonus, and 80,000 / 100 / 2 * 0.002 = 0.8 warriors.
TEST(Dues, OfARegionFollowItsControl)
{
    AmongPeoples game;
    SocietyContext& nome = game.Found("ED05");
    CellContext& cell = game.Cell("ED05");
    const float food = 2 * std::ranges::find(cell.CellLandType().Bonus, "food", &ResourceAmount::ResourceId)->Amount;
    // Takes off the change that Turn is about to add, so that the region stands at 80,000 when its
    // dues are worked out.
    cell.SetPopulation(80'000 - nome.GetTotalPopulationDelta(cell));
    Global::GlobalsEvent().InefficiencyModifier = 1;
    nome.Turn();
    const auto expect = [&](SocietyControlType control, const char* sourceType, float share) {
        nome.SetControlType(control);
        cell.SetWorkersCount(1);
        nome.UpdateCellResources(cell);
        EXPECT_NEAR(DuesOf(cell, "food"), food * share, 0.001) << sourceType;
        EXPECT_NEAR(DuesOf(cell, "army"), 0.8f * share, 0.001) << sourceType;
        EXPECT_EQ(cell.GetTask(TaskNames::CreateSociety)->Sources["food"]->SourceTypeId, sourceType);
    };

    expect(SocietyControlType::Independent, "cells", 0);
    expect(SocietyControlType::Dependent, "tribute", 0.3f);
    expect(SocietyControlType::Controlled, "dues", 1);
    PutMark(cell, "task_blockade_name");
    expect(SocietyControlType::Dependent, "tribute", 0.15f);
    PutMark(cell, "task_varnu_sand_name");
    Global::GlobalsEvent().InefficiencyModifier = 0.5f;
    // The marks pile up over the calls: the blockade halves, as 0.3 became 0.15 above, the sand
    // leaves 0.8 and the inefficiency 0.5, so the share is 0.2 and the army's dues are 0.8 * 0.2 =
    // 0.16.
    expect(SocietyControlType::Controlled, "dues", 0.5f * 0.8f * 0.5f);
    game.Game().LockProductionVarnuCell(cell.ID());
    expect(SocietyControlType::Controlled, "dues", 0);
}

TEST(Regions, LoseNoMorePeopleThanLiveThere)
{
    AmongPeoples game;
    SocietyContext& nome = game.Found("ED05");
    CellContext& cell = game.Cell("ED05");
    cell.SetPopulation(10);
    nome.AddPopulationModifier(-1000);
    nome.Turn();
    EXPECT_EQ(nome.PopulationIncrementString(cell), "+0");
}

TEST(Dues, OfTradeAreHigherFarAwayAndAmongFriends)
{
    AmongPeoples game;
    // The first two share a goodwill of 50, so the place alone parts 0.6 from 1.05.
    const std::tuple<std::string, float, float> cases[] = {
        {game.FreeHill(), 50, 0.6f}, {"EV04", 50, 1.05f}, {"EV03", 70, 1.11f}};
    for (const auto& [cellId, goodwill, share] : cases) {
        game.Found(cellId, goodwill);
        PutMark(game.Cell(cellId), "task_trade_society_name");
        EXPECT_FLOAT_EQ(game.Service().GetSocietyTaxesModifier(game.Cell(cellId)), share) << cellId;
    }
}

TEST(Armies, RecoverFromABattleByATenthOfTheLossAndKeepWhatTheStoryGives)
{
    AmongPeoples game;
    SocietyContext& nome = game.Found("ED05");
    CellContext& cell = game.Cell("ED05");
    cell.SetPopulation(20'000);
    nome.Turn();
    // Worked out on each call, as the population may change with a turn; 20,000 people give 100
    // warriors.
    const auto raised = [&] { return cell.Population() / 200; };
    EXPECT_EQ(nome.Army(), raised());

    nome.AddExtraArmy(50);
    nome.Turn();
    const int before = raised() + 50;
    EXPECT_EQ(nome.Army(), before);

    nome.Record()->WasInBattle = true;
    nome.SetArmy(before - 40);
    // 40 warriors fell, and the next turn returns a tenth of them, 4, so 36 are still missing.
    nome.OnBattleCompleted(before);
    nome.Turn();
    EXPECT_EQ(nome.Army(), before - 36);
    game.SetTurn(game.Game().Turn() + 15);
    nome.Turn();
    // The raised part is whole again, but the 40 lost came out of the 50 extra, which leaves 10.
    EXPECT_EQ(nome.Army(), raised() + 10);
}

TEST(Armies, ComeToABattleAsItsReasonSays)
{
    AmongPeoples game;
    SocietyContext &tribe = game.Found(game.FreeHill()), &narmer = game.Found("ED04", 50, "upper_varnu");
    tribe.SetArmy(5);
    narmer.SetArmy(100);
    const CellContext &home = game.Cell(game.FreeHill()), &ours = game.Cell(Global::StartCell());

    // The reason scales the army, up as well as down: the tribe's 5 come as 8 to an annexation and
    // as 2 to an exile.
    EXPECT_EQ(tribe.GetAttackArmyCount(true, "annexation", home), 8);
    EXPECT_EQ(tribe.GetAttackArmyCount(true, "raid", home), 6);
    EXPECT_EQ(tribe.GetAttackArmyCount(true, "chiefdomFormation", home), 5);
    EXPECT_EQ(tribe.GetAttackArmyCount(false, "ruinousRaid", ours), 4);
    EXPECT_EQ(tribe.GetAttackArmyCount(false, "exile", ours), 2);
    EXPECT_EQ(narmer.GetAttackArmyCount(false, "civilWarRaid", ours), 37);
    EXPECT_EQ(narmer.GetAttackArmyCount(true, "NarmerCounterAttack", ours), 9);
    // The count looks at this list, so a scare needs no task on the cell here.
    Global::GlobalsEvent().ScaredBySethCells = {ours.ID()};
    EXPECT_EQ(narmer.GetAttackArmyCount(false, "civilWarAnnexation", ours), 45);
}

TEST(Societies, ComeBackFromASavedGameAsTheyWere)
{
    GameDriver game({.Neighbours = true});
    SocietyController& service = SocietyController::Instance();
    game.Turns(3);
    const std::string gone = game.Cell("EV04").SocietyId();
    service.RemoveSociety(gone);
    service.CreateRebelSociety(10, 100, "ED05", true);
    const std::string fake = service.GenerateFakeSociety("seapeople", "sea_people", 77).SocietyId();
    const auto figures = [&] {
        std::string all;
        game.Game().Societies().ForEach([&](const SocietyContext& society) {
            all += ToGameText(*society.Record()) + society.RelationToPlayerName();
            for (const CellContext* cell : society.GetSocietyCells())
                all += cell->ID() + cell->FindTask(TaskNames::CreateSociety)->DynamicText();
        });
        return all;
    };
    game.Settle();
    const std::string before = figures();

    game.SaveAndLoad();

    EXPECT_EQ(figures(), before);
    EXPECT_FALSE(game.Game().FindSociety(gone)->IsAlive());
    // The fake people is found in a separate list, so its army is checked by itself.
    EXPECT_EQ(FindIn(game.Game().FakeSocieties, fake)->Army(), 77);
}
