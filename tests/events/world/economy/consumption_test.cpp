/*
 * Checks what a realm owes and earns as turns pass: the maat duty, the factor on yields, the
 * population limit and records, and one trade achievement. Each test builds its own QuietRealm,
 * alters incomes, cells or stocks, and lets the rules work through EndTurn() or game.Settle()
 * before it compares numbers, notices or dialogs. Yields are given by source, since the source
 * decides whether an income is taxed or counts as trade.
 */
#include "events/world/realm.h"

#include <gtest/gtest.h>

namespace {

// Food is put back to 20 before each turn, so the stock does not run down over a long wait. A turn
// already reached ends the loop at once, so calls with rising targets can follow one another.
void PlayUntil(QuietRealm& game, int turn)
{
    while (game.Game().Turn() < turn) {
        game.Resource("food").SetCount(20);
        game.EndTurn();
    }
}

/// The duty of turn 20, after ten turns with that much more of a resource than the first knowledge brings: 0.8 food
/// and 1.5 maat.
float FirstDutyWith(std::string_view resourceId, std::string_view sourceType, float income, bool isEndless = false)
{
    QuietRealm game;
    // Written on each call, false included, so that the endless case does not carry over into a
    // later one.
    Global::GlobalsEvent().EndlessModeEnabled = isEndless;
    game.AddIncome(resourceId, sourceType, income);
    // Moves the count ahead without playing those turns, so only the last ten before turn 20 bring
    // income.
    game.Game().AddTurn(9);
    PlayUntil(game, 20);
    return game.Game().GetMaatConsumption();
}

// The control type is written straight to the record, so game.Settle() must run before anything
// that depends on it is read. The returned society lets a test change its status later.
SocietyContext& Settle(QuietRealm& game, const char* cellId, SocietyControlType control)
{
    SocietyContext& society = game.Populate(cellId);
    society.Record()->ControlType = control;
    game.Cell(cellId).SetIsExplored(true);
    return society;
}

}

TEST(MaatDuty, RisesEveryTenthTurnFromTheTwentiethEvenInAPoorRealm)
{
    QuietRealm game;
    PlayUntil(game, 19);
    EXPECT_EQ(game.Game().GetMaatConsumption(), 0);
    EXPECT_EQ(game.Game().GetNextMaatConsumption(), 1);

    PlayUntil(game, 20);
    EXPECT_EQ(game.NoticeOf("Consumption")->Record()->Tooltip, LM("event_ancestral_duty_maat_changed", "1"));
    EXPECT_EQ(game.Open("Consumption"), LM("event_ancestral_duty_text", "1", 10));
    game.CloseDialog();

    PlayUntil(game, 25);
    // Saved between two steps, so the rise at turn 30 has to come from the restored state.
    game.SaveAndLoad();
    PlayUntil(game, 30);
    EXPECT_EQ(game.Game().GetMaatConsumption(), 2);
    // 1.5 maat earned less a duty of 2.
    EXPECT_FLOAT_EQ(game.Resource("authority").Production(), -0.5f);
}

TEST(MaatDuty, FollowsWhatTheRealmEarns)
{
    // 0.15 × 0.8 + 0.15 × 1.5 - 1 = -0.655 come from the start.
    EXPECT_EQ(FirstDutyWith("production", "builds", 40), 5); // + 6
    // Luxury weighs twice as much as production: 40 × 0.3 = 12, and 12 - 0.655 = 11.345 gives 11.
    EXPECT_EQ(FirstDutyWith("luxury", "builds", 40), 11);    // + 12
    // The sum stays at -0.655, yet the duty does not fall below 1.
    EXPECT_EQ(FirstDutyWith("production", "events", 40), 1) << "luck is not taxed";
    // Of 31.5 maat the claim of 3.845 would leave more than 20: the realm keeps 20 + 11.5 × 0.005.
    EXPECT_EQ(FirstDutyWith("authority", "builds", 30), 11);
    EXPECT_EQ(FirstDutyWith("luxury", "builds", 40, true), 1) << "in an endless game it doubles at most";
}

TEST(Trade, FiftyLuxuryATurnAreAnAchievementFromTheFirstYears)
{
    QuietRealm game;
    game.AddIncome("luxury", "builds", 100);
    // Only trading counts: the 100 from buildings do not help, and 49 is one short until the next
    // income makes it 50.
    game.AddIncome("luxury", "trading", 49);
    game.EndTurn();
    EXPECT_FALSE(IsOneOf("STNDRT_TRADE", game.Achievements));

    game.AddIncome("luxury", "trading", 1);
    game.EndTurn();
    EXPECT_TRUE(IsOneOf("STNDRT_TRADE", game.Achievements));
}

TEST(Prologue, TheLandAndTheGodsSetAFactorOnAllYields)
{
    const std::pair<std::vector<std::string>, float> starts[] = {
        {{"start_land_paradise"}, 1.2f},
        {{"start_land_paradise", "no_gods"}, 1.34f},
        {{"start_land_order", "almighty_gods"}, 1},
        {{"start_land_hell", "no_gods"}, 1},
    };
    for (const auto& [choices, factor] : starts) {
        QuietRealm game({.Choices = choices});
        game.EndTurn();
        game.SaveAndLoad();
        for (const char* id : {"production", "luxury", "army", "culture", "authority"})
            EXPECT_FLOAT_EQ(game.Resource(id).GetGlobalProdBuff(), factor) << choices.back() << ", " << id;
    }
}

TEST(Population, PalacesRaiseAllCulture)
{
    QuietRealm game;
    for (const char* id : {"MH01", "MH03"}) {
        const auto palace = MakeRecord<CellTask>();
        palace->Name = "palace";
        game.Cell(id).AddTask(palace);
    }
    game.Settle();
    // Read from the improvement itself, so the test holds for another figure too: two palaces of
    // 10 % would give 1.2.
    const float percent = FindIn(game.Game().Improvements, "palace")->Bonus[0].Amount;
    EXPECT_FLOAT_EQ(game.Resource("culture").GetGlobalProdBuff(), 1 + 2 * percent / 100);
}

TEST(Population, RuledRegionsMakeRoomAndBreakRecordsOneATurn)
{
    QuietRealm game;
    Settle(game, "ED03", SocietyControlType::Controlled);
    Settle(game, "ED01", SocietyControlType::Independent);
    SocietyContext& vassal = Settle(game, "ED02", SocietyControlType::Dependent);
    // The five million of an independent region must not count, or the records below would go
    // further.
    game.Cell("ED01").SetPopulation(5'000'000);
    game.Cell("ED02").SetPopulation(2'000'000);
    game.Settle();
    EXPECT_EQ(game.Game().PopulationLimit(), 6);

    for (const int record : {1'000'000, 1'500'000}) {
        game.EndTurn();
        ASSERT_TRUE(game.Dialog());
        EXPECT_EQ(game.Dialog()->Message(), LM("event_population_record_text", record));
        game.CloseDialog();
    }
    game.EndTurn();
    EXPECT_EQ(game.ShownDialog(), "") << "to reach a number is not to pass it";

    vassal.Record()->ControlType = SocietyControlType::Independent;
    game.Settle();
    EXPECT_EQ(game.Game().PopulationLimit(), 5);
}

TEST(Population, StandingRulesDisturbNobodyWhileNothingChanges)
{
    QuietRealm game;
    game.Game().SetPopulation(8); // crowded and starving
    game.SetBalance("authority", 0, -3);
    game.SetBalance("food", 0, -3);
    int changes = 0;
    // Subscribed after the setup, so only what game.Settle() changes is counted.
    const Subscription watch = Context::AnyChanged().Subscribe([&] { ++changes; });
    game.Settle();
    EXPECT_EQ(changes, 0);
}
