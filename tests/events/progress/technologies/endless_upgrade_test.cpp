/*
 * Checks the repeatable upgrades from both sides: what they cost and what they yield. An upgrade
 * must first be begun by running its event; then it can be activated as long as the stock covers
 * its price.
 */
#include "events/progress/technologies/endless_upgrade.h"
#include "game_driver.h"

#include <gtest/gtest.h>

static Events::EndlessUpgrade& Upgrade(std::string_view id)
{
    // The cast is to a reference, so an id of another event type throws instead of giving null.
    return dynamic_cast<Events::EndlessUpgrade&>(*GameContext::Current().FindEvent(id));
}

TEST(EndlessUpgrades, MakeEachOtherDearer)
{
    GameDriver game;
    game.AnswerAll();
    game.FillStores();
    EXPECT_FALSE(Upgrade("UpgradeBarracksEndless").CanActivate()) << "it has not begun";
    for (const std::string_view id : Global::UpgradeEvents)
        game.Run(id);
    // Each purchase raises the price by a fifth: 100, 120, 144. The stock of 364 covers exactly
    // three, and the next price, 172.8, is kept as 172.
    game.SetStock("production", 100 + 120 + 144);
    for (int bought = 0; bought < 3; ++bought) {
        ASSERT_TRUE(Upgrade("UpgradeBarracksEndless").CanActivate());
        Upgrade("UpgradeBarracksEndless").Activate();
    }
    game.Settle();
    game.SaveAndLoad();
    EXPECT_EQ(game.Stock("production"), 0);
    EXPECT_FALSE(Upgrade("UpgradeBarracksEndless").CanActivate());
    EXPECT_EQ(Upgrade("UpgradeBarracksEndless").Cost, 172);
    EXPECT_EQ(Upgrade("UpgradeFieldsEndless").Cost, 56);
    EXPECT_EQ(Upgrade("UpgradeCultsEndless").Cost, 229);
}

TEST(EndlessUpgrades, RaiseWhatTheyPromise)
{
    GameDriver game;
    game.Grow();
    const std::pair<const char*, const char*> raised[] = {{"UpgradeFieldsEndless", "food"},
                                                          {"UpgradeWorkshopsEndless", "production"},
                                                          {"UpgradeBarracksEndless", "army"},
                                                          {"UpgradeCultureEndless", "culture"},
                                                          {"UpgradeCultsEndless", "authority"}};
    for (const auto& [id, resourceId] : raised) {
        game.Run(id);
        for (int bought = 0; bought < 2; ++bought) {
            // Measured anew before every purchase, so the second must raise production beyond the
            // first.
            const float before = game.Resource(resourceId).PositiveProduction();
            Upgrade(id).Activate();
            EXPECT_GT(game.Resource(resourceId).PositiveProduction(), before) << id;
        }
    }
}
