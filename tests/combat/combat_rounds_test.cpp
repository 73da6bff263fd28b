/*
 * Checks the fight itself, round by round and without its dialogs: speed and forecast for given
 * strengths, the losses of a single round, and the rounds at which news may come. Where chance
 * decides, a test plays many fights and asserts bounds that hold in every one, or a count over all
 * of them. NewsOf plays a fight to its end and FirstRoundOf searches what it brought.
 */
#include "combat/combat_rounds.h"
#include "core/base/random.h"
#include "game_driver.h"

#include <gtest/gtest.h>

namespace {

/// The news of a fight to its end, by round from 1.
std::map<int, std::string> NewsOf(CombatRounds rounds)
{
    // The fight is taken by value, so a copy is played out and the caller's own stays where it
    // was. Rounds without words leave no entry.
    std::map<int, std::string> news;
    for (int round = 1; !rounds.IsCombatEnded(); ++round)
        if (std::string words = rounds.UpdateCombatRound().Description; !words.empty())
            news[round] = std::move(words);
    return news;
}

int FirstRoundOf(const std::map<int, std::string>& news, const char* key)
{
    const auto found = std::ranges::find_if(news, [&](const auto& entry) { return entry.second == LM(key); });
    // 9999 stands for news that did not come. It lies above the bounds used below, so a check for
    // "not before round 180" also holds when the thing did not happen.
    return found == news.end() ? 9999 : found->first;
}

}

TEST(CombatRounds, SpeedAndForecastFollowTheOdds)
{
    GameDriver game;
    // The rows stand on both sides of a step at 2.5 to 1. At 249 the speed is still 249 / 0.75 =
    // 332; from 250 it is half the stronger side, 250 for 500, but 200 where half would be less,
    // as for 250 and for 40.
    for (const auto& [ours, speed] :
         {std::pair(100.f, 133.33f), {249, 332}, {250, 200}, {500, 250}, {1000, 500}, {40, 200}})
        EXPECT_NEAR(CombatRounds::GetBattleSpeed(ours, 100), speed, 0.01) << ours;
    for (const auto& [ours, word] : {std::pair(201.f, "easy"),
                                     {200, "great"},
                                     {160, "hard_win"},
                                     {77, "equal"},
                                     {76, "almost"},
                                     {62, "hard_lose"},
                                     {50, "total_lose"}})
        EXPECT_EQ(CombatRounds(ours, 100).GetForecast(), "ui_battle_forecast_" + std::string(word) + "_name") << ours;
    EXPECT_EQ(CombatRounds(100, 100, {.Forecast = 1.4f}).GetForecast(), "ui_battle_forecast_hard_win_name");
}

TEST(CombatRounds, ARoundCostsWhatTheStanceAndTheDiceSay)
{
    GameDriver game;
    for (int fight = 0, plainOnes = 0; plainOnes < 20; ++fight) {
        const bool attacks = fight % 2;
        CombatRounds rounds(100, 100, {.EvilSpiritsAttack = 1.3f});
        attacks ? rounds.AttackActionEffect() : rounds.DefendActionEffect();
        const CombatArgs first = rounds.UpdateCombatRound();
        // The formula below is for a plain opening, so fights that begin with other news are
        // skipped until twenty plain ones are found.
        if (first.Description != LM("combat_event_face_to_face"))
            continue;
        ++plainOnes;

        // A copy of the dice foretells the next round without using up its rolls. The order of the
        // draws must therefore match that of UpdateCombatRound: their loss, our loss, then the
        // fivefold chances.
        RandomState dice = Random::Instance().Rules;
        float theirLoss = dice.Range(0.75f, 1.25f) * (attacks ? 0.95f : 0.5f) * first.PlayerArmy / 133.333f;
        // The 1.3 and 0.65 are the plain 1 and 0.5 times the modifier given above. With 100 men, a
        // middle roll and an attack we lose 1.3 * 100 / 133.333 = 0.975.
        float ourLoss = dice.Range(0.75f, 1.25f) * (attacks ? 1.3f : 0.65f) * first.SocietyArmy / 133.333f;
        if (dice.Value() < 0.2f)
            theirLoss *= 5;
        else if (dice.Value() < 0.2f)
            ourLoss *= 5;
        const CombatArgs second = rounds.UpdateCombatRound();
        EXPECT_NEAR(first.SocietyArmy - second.SocietyArmy, theirLoss, 0.001);
        EXPECT_NEAR(first.PlayerArmy - second.PlayerArmy, ourLoss, 0.001);
    }
}

TEST(CombatRounds, FortuneTurnsEveryThirtyRoundsAndWithinReason)
{
    GameDriver game;
    int flights = 0;
    for (int fight = 0; fight < 300; ++fight) {
        CombatRounds rounds(300, 100);
        rounds.DefendActionEffect();
        const auto news = NewsOf(rounds);
        EXPECT_TRUE(news.contains(1) && news.contains(30));
        EXPECT_TRUE(std::ranges::all_of(news, [](const auto& n) { return n.first == 1 || n.first % 30 == 0; }));
        for (const char* never : {"combat_event_enemy_pushing", "combat_event_player_wing_fail",
                                  "combat_event_player_general_dead", "combat_event_player_flee"})
            EXPECT_EQ(FirstRoundOf(news, never), 9999) << never;

        // Nearly even, so that both sides can break, which the three to one above does not allow
        // for the player.
        CombatRounds close(105, 100);
        close.DefendActionEffect();
        const auto closeNews = NewsOf(close);
        EXPECT_GE(FirstRoundOf(closeNews, "combat_event_enemy_flee"), 180);
        // Our men may waver before round 120 only if the general has fallen: a death at round 60
        // lowers the bound to 60.
        EXPECT_GE(FirstRoundOf(closeNews, "combat_event_player_waving"),
                  std::min(120, FirstRoundOf(closeNews, "combat_event_player_general_dead")));
        // Counted because the bound of 180 would also hold if the enemy did not flee in any fight.
        flights += FirstRoundOf(closeNews, "combat_event_enemy_flee") < 9999;
    }
    EXPECT_GT(flights, 0);
}

TEST(CombatRounds, ByNightTheEnemysGeneralFallsAtEveryOtherFirstTurn)
{
    GameDriver game;
    int fallen = 0;
    for (int fight = 0; fight < 400; ++fight) {
        CombatRounds rounds(100, 100);
        rounds.AttackByNight();
        fallen += FirstRoundOf(NewsOf(rounds), "combat_event_enemy_general_dead") == 30;
    }
    // Half of 400 is 200 with a standard deviation of 10, so the margin of 50 leaves chance almost
    // no room to fail this.
    EXPECT_NEAR(fallen, 200, 50);
}

TEST(CombatRounds, NobodyHearsOrdersOnceOurGeneralHasFallen)
{
    GameDriver game;
    // New fights are begun until one costs us the general; the return below is the way out of both
    // loops.
    for (;;)
        for (CombatRounds rounds(30, 100); !rounds.IsCombatEnded();) {
            const CombatArgs round = rounds.UpdateCombatRound();
            if (round.Description != LM("combat_event_player_general_dead"))
                continue;
            EXPECT_TRUE(round.BlockAllActions);
            EXPECT_EQ(round.BlockedReasonText, LM("ui_combat_action_notAvailable_generalDead"));
            return;
        }
}
