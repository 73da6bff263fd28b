/*
 * Checks that achievements are announced once, are kept apart from saved games, have their texts,
 * and are named rightly by the rules. The first two tests run a game, while the last one searches
 * the string literals of the sources, so it also reaches rules that no game here plays.
 */
#include "core/settings/localization_manager.h"
#include "data/code.h"
#include "game_driver.h"
#include "publisher/steam_wrapper.h"

#include <boost/algorithm/string/case_conv.hpp>
#include <gtest/gtest.h>

TEST(Achievements, AreAnnouncedOnceAndOutlastTheGame)
{
    GameDriver game;
    game.AnswerAll();
    const std::string before = game.Save();
    int announced = 0;
    const auto listener = SteamWrapper::OnGranted().Subscribe([&](std::string_view) { ++announced; });
    SteamWrapper::SetAchievement("EVENT_DAM");
    // This save is older than the achievement, so loading it would take the achievement back if it
    // were part of the game's state.
    game.Load(before);
    EXPECT_TRUE(SteamWrapper::IsUnlocked("EVENT_DAM"));
    EXPECT_FALSE(SteamWrapper::IsUnlocked("EVENT_WAR"));
    SteamWrapper::SetAchievement("EVENT_DAM");
    EXPECT_EQ(announced, 1);
}

TEST(Achievements, EachHasItsWords)
{
    GameDriver game;
    // The keys are the lower-case name with an ending, such as "event_dam_name" and
    // "event_dam_desc".
    for (const std::string_view id : SteamWrapper::AllAchievements())
        for (const char* ending : {"_name", "_desc"})
            EXPECT_TRUE(LocalizationManager::Has(boost::to_lower_copy(std::string(id)) + ending)) << id;
}

TEST(Achievements, ThatTheRulesGrantExistAndAreStored)
{
    ForEachLiteral({"src"}, [](const Literal& literal) {
        EXPECT_FALSE(literal.Before.ends_with("Achievements.Unlock("))
            << "only SteamWrapper::SetAchievement stores and announces " << literal.Text;
        if (!literal.IsStart()
            && (literal.Before.ends_with("SetAchievement(") || literal.Before.ends_with("RewardAchieve("))) {
            EXPECT_TRUE(IsOneOf(literal.Text, SteamWrapper::AllAchievements())) << literal.Text;
        }
    });
}
