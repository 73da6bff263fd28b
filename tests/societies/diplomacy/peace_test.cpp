/*
 * Plays the peaceful dealings with a people: gifts, trade, talks of union or patronage, tribute
 * and settlement. Each test sets goodwill, gives an order through the menu and ends turns or
 * settles the game, then compares income, goodwill and texts. Much of it holds two sides against
 * each other, the words shown to the player and the amounts that are booked, so a change to a
 * formula has to reach both. The scene at the top creates a task of each listed kind for the
 * shared scene checks.
 */
#include "scenes.h"
#include "societies/dealings.h"
#include "societies/diplomacy/colonization.h"
#include "societies/diplomacy/gifts.h"
#include "societies/diplomacy/talks.h"
#include "societies/diplomacy/trade.h"
#include "societies/troubles/cell_states.h"
#include "tasks/land/hazards/locusts.h"
#include "tasks/land/nature/cell_features.h"
#include "tasks/task_kind.h"

namespace {

using Gifts = ImproveRelationWithSocietyTaskTemplate;
using Trade = TradeSocietyTaskTemplate;
using Join = JoinSocietyTaskTemplate;
using Patronage = PatronizeSocietyTaskTemplate;

bool AnySays(const std::vector<std::string>& notices, std::string_view words)
{
    // An empty list gives false, so a test that expects a notice fails when none was sent.
    return std::ranges::any_of(notices, [&](const std::string& notice) { return Says(notice, words); });
}

}

// A people that could not think better of the player ends the gifts; any other ends the talks.
KIND_SCENE("AnnexationSocietyTaskTemplate", "ColonizeSocietyTaskTemplate", "CreateSocietyTaskTemplate",
           "ImproveRelationWithSocietyTaskTemplate", "JoinSocietyTaskTemplate", "PatronizeSocietyTaskTemplate",
           "RaidSocietyTaskTemplate", "ScareEnemyWithSethTaskTemplate", "SethCurseTaskTemplate",
           "SubjugationSocietyTaskTemplate", "TradeSocietyTaskTemplate")
{
    const bool areTalks = IsOneOf(kind, {"JoinSocietyTaskTemplate", "PatronizeSocietyTaskTemplate"});
    CellContext& cell = game.Cell(areTalks ? "ES01" : "EV04");
    const SocietyContext& society = PeopleOf(cell);
    society.PlayerRelationship().SetLevel(areTalks ? 100 : 50);
    // PeopleOf has already settled the region, which puts this task there; a second one must not
    // be created.
    if (kind == "CreateSocietyTaskTemplate")
        return cell.FindTask(TaskNames::CreateSociety);
    // Built from the form in which tasks are saved, so the kind can be picked by its name at run
    // time.
    const Json saved = {{"$type", kind}, {"_societyId", society.SocietyId()}, {"_cellId", cell.ID()}};
    return TaskTemplate::CreateTaskFrom(FromJson<std::shared_ptr<TaskTemplateSource>>(saved), cell);
}

TEST(Gifts, BuyGoodwillUntilItIsFullAndThenTheWorkerComesHome)
{
    Dealings game;
    // At 3 a turn, 95.5 becomes 98.5 and then would be 101.5, which is cut to 100 and ends the
    // gifts.
    game.Tribe().PlayerRelationship().SetLevel(95.5f);
    ASSERT_TRUE(game.Order(game.Village(), SocietyAbilities::ImproveRelation));
    EXPECT_FLOAT_EQ(game.Income(game.Village(), "luxury"), -2); // 0.4 for each of the five
    EXPECT_FLOAT_EQ(game.Tribe().PopulationModifier(), 1.02f);

    game.Turns(1);
    // The load falls between the two turns, so the running gifts and the fractional goodwill must
    // both be saved.
    game.SaveAndLoad();
    EXPECT_FLOAT_EQ(Goodwill(game.Tribe()), 98.5f);
    game.Turns(1);
    EXPECT_EQ(Goodwill(game.Tribe()), 100);
    EXPECT_FALSE(game.Village().HasTask(Gifts::TaskName));
    EXPECT_EQ(game.Village().WorkersCount(), 0);
    // The growth of 2% belongs to the gifts and has to be taken back with them.
    EXPECT_FLOAT_EQ(game.Tribe().PopulationModifier(), 1);
}

TEST(Gifts, WinNothingInATurnWithoutLuxury)
{
    Dealings game;
    game.Order(game.Region(), SocietyAbilities::ImproveRelation);
    EXPECT_FLOAT_EQ(game.Income(game.Region(), "luxury"), -8);
    // Enough for one turn at 8: the first is paid and leaves 4, the second cannot be.
    game.SetStock("luxury", 12);
    game.Settle();
    const auto warns = [&] { return Says(game.Region().ActiveTask()->DynamicText(), "Not everything can be paid"); };
    EXPECT_FALSE(warns());
    game.Turns(1);
    EXPECT_TRUE(AnySays(game.TakeNotices(), "Too little luxury"));
    EXPECT_TRUE(warns());
    game.Turns(1);
    // Only the paid turn counts, so 50 became 53 and stayed there; the unpaid turn does not end
    // the gifts either.
    EXPECT_EQ(Goodwill(game.Nome()), 53);

    game.FillStores();
    game.Turns(1);
    EXPECT_EQ(Goodwill(game.Nome()), 56);
}

TEST(Envoys, TellWhatWasAgreedHoweverThePeopleGrows)
{
    using Row = std::tuple<std::string_view, std::string_view, std::string_view>;
    for (const auto& [order, task, growth] : {Row(SocietyAbilities::ImproveRelation, Gifts::TaskName, "+3"),
                                              Row(SocietyAbilities::Join, Join::TaskName, "growing by 2%"),
                                              Row(SocietyAbilities::Patronize, Patronage::TaskName, "growing by 3%")}) {
        Dealings game;
        game.LearnChiefdoms();
        // Talks need full goodwill, but gifts would be refused at 100, so they start from 50.
        game.Tribe().PlayerRelationship().SetLevel(order == SocietyAbilities::ImproveRelation ? 50 : 100);
        ASSERT_TRUE(game.Order(game.Village(), order));
        // Ten times the people after the order. The text must still name the amount that is really
        // charged, which is why it is compared with the income and not with a fixed number.
        game.Tribe().SetPopulation(50);
        const std::string text = game.Village().FindTask(task)->DynamicText();
        const std::string charged = MathUtility::ToShortText(game.Income(game.Village(), "luxury"));
        EXPECT_PRED2(Says, text, charged + " <icon=luxury/>");
        EXPECT_PRED2(Says, text, growth);
    }
}

TEST(Gifts, CountLessWithTheUnionAndWithWaveringHearts)
{
    Dealings game;
    SocietyContext& member = game.Found("EV03", "goat");
    member.Record()->EnemyUnion = game.Nome().Record()->EnemyUnion = true;
    member.SetArmy(1);
    game.Nome().SetArmy(100);
    // The usual 3 is halved for the member with one warrior and quartered for the one with a
    // hundred.
    EXPECT_FLOAT_EQ(Gifts::GetRelationImprovementValue(game.Cell("EV03"), member), 1.5f);
    EXPECT_FLOAT_EQ(Gifts::GetRelationImprovementValue(game.Region(), game.Nome()), 0.75f);
    EXPECT_FLOAT_EQ(Join::GetJoinPossibility(game.Nome(), game.Region()), 4.5f); // a quarter of 20 - 2

    // Wavering hearts cut the gifts to a quarter as well, in a tribe outside the union.
    TaskTemplate::CreateTaskFrom<RuleWanderTask>(game.Village());
    EXPECT_FLOAT_EQ(Gifts::GetRelationImprovementValue(game.Village(), game.Tribe()), 0.75f);
    game.Tribe().SetControlType(SocietyControlType::Dependent);
    // Once the tribe is dependent and a turn has passed, the full 3 counts again.
    game.Turns(1);
    EXPECT_EQ(Gifts::GetRelationImprovementValue(game.Village(), game.Tribe()), 3);
}

TEST(Trade, WithATribeBringsWhatItsButtonPromised)
{
    Dealings game;
    EXPECT_EQ(game.Income(game.Village(), "food"), 0);
    // At goodwill 50 the trade brings 0.6 of the yields: 4 food make 2.4 and 2 production make
    // 1.2.
    EXPECT_PRED2(Says, game.Button(game.Village(), SocietyAbilities::Trade).DynamicText(),
                 "+2.4 <icon=spike/> +1.2 <icon=hammer/> +1 <icon=luxury/>");
    game.Order(game.Village(), SocietyAbilities::Trade);
    EXPECT_FLOAT_EQ(game.Income(game.Village(), "food"), 2.4f);
    EXPECT_FLOAT_EQ(game.Income(game.Village(), "production"), 1.2f);
    EXPECT_FLOAT_EQ(game.Income(game.Village(), "luxury"), 1);
    // The source type moves the income to the trade for as long as it runs; it must return to
    // "cells" at the end, as checked below.
    EXPECT_EQ(game.Village().GetTask(TaskNames::CreateSociety)->SourceTypeId, "trading");
    game.Turns(2);
    EXPECT_EQ(Goodwill(game.Tribe()), 51);

    // 33 is the lowest goodwill that keeps a trade. At 32.9 it ends with the next settling,
    // without waiting for a turn.
    game.Tribe().PlayerRelationship().SetLevel(33);
    EXPECT_TRUE(game.Village().HasTask(Trade::TaskName));
    game.Tribe().PlayerRelationship().SetLevel(32.9f);
    game.Settle();
    EXPECT_TRUE(AnySays(game.TakeNotices(), "The trade has ended"));
    EXPECT_EQ(game.Village().WorkersCount(), 0);
    EXPECT_EQ(game.Village().GetTask(TaskNames::CreateSociety)->SourceTypeId, "cells");
}

TEST(Trade, BringsWhatIsToldBeforeAndWhileItRuns)
{
    Dealings game;
    // The workshop, the clay and Hapi all bear on the yields, so the promise has to count them
    // just as the booking does.
    game.Build(game.Village(), "workshop");
    TaskTemplate::CreateTaskFrom<GoodClayTaskTemplate>(game.Village());
    TaskTemplate::CreateTaskFrom<HapiTaskTemplate>(game.Village());
    const auto told = [&](bool isRunning) {
        return Trade::GetProductionIncomeText(game.Tribe(), game.Village(), isRunning);
    };
    // Puts the booked amounts into the form of the promise: cut to tenths, zeros left out, in the
    // same order. Without this the two strings could differ though the income is right.
    const auto booked = [&] {
        OrderedMap<std::string, float> income;
        for (const char* id : {"food", "production", "luxury"})
            if (const float amount = game.Resource(id).GetProductivityForSource("trading"))
                income[id] = MathUtility::UnsignedToFloor(amount, 10);
        return Global::GetIncomePerTurnString(income);
    };
    // Taken before the order, as it must equal the text of the running trade and the booked
    // income.
    const std::string promise = told(false);
    ASSERT_TRUE(game.Order(game.Village(), SocietyAbilities::Trade));
    EXPECT_EQ(told(true), promise);
    EXPECT_EQ(booked(), promise);

    // The luxury stays as it was agreed, also when they have more and like us better.
    game.SetYields(game.Village(), {{"food", 20}});
    game.Tribe().PlayerRelationship().SetLevel(90);
    game.Settle();
    EXPECT_EQ(booked(), told(true));
    // A plague in the middle of the trade changes the yields once more, and the text has to follow
    // the booking.
    TaskTemplate::CreateTaskFrom<LocustTaskTemplate>(game.Village());
    EXPECT_EQ(booked(), told(true));
}

TEST(Tribute, OfGoodSoilComesAsTheScoutsReportIt)
{
    Dealings game;
    game.Build(game.Village(), "workshop");
    TaskTemplate::CreateTaskFrom<GoodClayTaskTemplate>(game.Village());
    game.Tribe().SetControlType(SocietyControlType::Dependent);
    game.Settle();
    // The result is kept in a variable because a temporary would be gone before the loop over its
    // value began.
    const auto reported = game.Tribe().GetAllBonusProductedResoures(true);
    for (const auto& [id, amount] : reported.value())
        EXPECT_NEAR(amount, game.Resource(id).GetProductivityForSource("tribute"), 0.1) << id;
}

TEST(Trade, GivesARegionLuxuryToSellForAsLongAsItLasts)
{
    Dealings game;
    // Reads the price anew at each call, since the trade raises it while it runs.
    const auto luxury = [&] { return game.Region().GetTask(TaskNames::CreateSociety)->Prices["luxury"]; };
    const float own = luxury();
    game.Order(game.Region(), SocietyAbilities::Trade);
    EXPECT_GE(luxury(), own + 0.1f);
    EXPECT_FLOAT_EQ(game.Income(game.Region(), "luxury"), 1.05f * luxury());
    EXPECT_FLOAT_EQ(Trade::GetRelationshipGrowValue(game.Nome(), game.Region()), 0.2f);

    // Without the worker the trade ends at the next settling, and exactly the added luxury has to
    // go, leaving the region's own.
    game.Region().RemoveWorker();
    game.Settle();
    EXPECT_EQ(luxury(), own);
}

TEST(Talks, GrowLikelierWithEveryPaidTurnAndALoadKeepsIt)
{
    Dealings game;
    game.LearnChiefdoms();
    game.Tribe().SetPopulation(40);
    EXPECT_FLOAT_EQ(Join::GetJoinPossibility(game.Tribe(), game.Village()), 5);
    EXPECT_FLOAT_EQ(Patronage::GetPatronizePossibility(game.Tribe(), game.Village()), 7.5f);

    // So far away that they never agree at first: -10%, then -11%.
    game.Region().SetThreatLevel(30);
    game.Nome().PlayerRelationship().SetLevel(100);
    game.Order(game.Region(), SocietyAbilities::Join);
    game.Turns(1);
    // The second turn is unpaid and adds nothing: the chance stays at the -11% reached by the
    // first, also after the load.
    game.SetStock("luxury", 0);
    game.Turns(1);
    game.SaveAndLoad();
    EXPECT_PRED2(Says, game.Region().FindTask(Join::TaskName)->DynamicText(), "Chance this turn: -11%");

    // Anything short of full goodwill breaks off the talks, even by a tenth.
    game.Nome().PlayerRelationship().SetLevel(99.9f);
    game.Settle();
    EXPECT_FALSE(game.Region().HasTask(Join::TaskName));
    EXPECT_TRUE(AnySays(game.TakeNotices(), "Talks of union have ended"));
}

TEST(Settlers, PromiseNoDuesInASandboxBeforeTheyAreKnown)
{
    Dealings game({.Choices = {"company_sandbox"}});
    game.Nome().Record()->NonColonized = true;
    for (const bool isKnown : {false, true}) {
        // The flag becomes 0 or 1 here, and the dues are told only when the modifier is not zero.
        Global::GlobalsEvent().InefficiencyModifier = isKnown;
        EXPECT_EQ(Says(game.Button(game.Region(), SocietyAbilities::Colonize).DynamicText(), "Dues"), isKnown);
    }
}

TEST(Settlers, MakeASavageRegionThePlayers)
{
    Dealings game;
    game.Nome().Record()->NonColonized = true;
    // Goodwill as low as 5 does not keep settlers away.
    game.Nome().PlayerRelationship().SetLevel(5);
    ASSERT_TRUE(game.Order(game.Region(), SocietyAbilities::Colonize));
    // The settlement takes five turns; after four the region is still savage.
    game.Turns(4);
    EXPECT_TRUE(game.Nome().NonColonized());
    game.Turns(1);
    EXPECT_FALSE(game.Nome().NonColonized());
    EXPECT_TRUE(game.Nome().IsControlled());
    EXPECT_EQ(Goodwill(game.Nome()), 100);
    // The whole list is compared, so a second notice in these five turns would fail the test too.
    EXPECT_EQ(game.TakeNotices(), std::vector{"A new settlement stands here: " + Global::GetRegionName("EV04")});
}
