/*
 * Checks the shared rules in Global: modifiers, regions and their people, mummies, texts for
 * players, upkeep of tombs, culture and the power of gods. Modifiers are changed through Global
 * and mostly read back from the Globals record that belongs to the running game. Most tests share
 * a fixture with a game of default choices and set the turn or the people directly in its model.
 */
#include "core/rules/global.h"

#include "core/settings/localization_manager.h"
#include "events/engine/globals.h"
#include "game_driver.h"
#include "tasks/framework/task_template.h"

#include <gtest/gtest.h>

#include <set>

namespace {

using Globals = Events::Globals;

class GlobalTest : public testing::Test {
protected:
    // This writes the turn into the model without playing it, so nothing else that comes with a
    // turn takes place.
    void SetTurn(int turn) { _game.Game().Model().Turn = turn; }
    GameDriver _game;
};

}

TEST_F(GlobalTest, ModifiersMultiplyAndCanBeTakenBack)
{
    const Globals& globals = Global::GlobalsEvent();
    Global::AddModifier(Global::WorkersDiscountModifier, 20);
    Global::AddModifier(Global::WorkersDiscountModifier, 20);
    // Each 20 % leaves 0.8 of what was there, so two give 0.8 * 0.8 = 0.64, not 0.6.
    EXPECT_FLOAT_EQ(globals.workersdDiscountMod, 0.64f);
    Global::AddModifier(Global::TaxesModifier, 10);
    Global::RemoveModifier(Global::TaxesModifier, 10);
    EXPECT_FLOAT_EQ(globals.TaxesModifier, 1);

    Global::AddModifier(Global::WonderDiscountModifier, 100); // nothing could take it back
    // A discount of 100 % would make the product 0, and no factor leads back from there. The call
    // leaves the value at 1 and reports an error.
    EXPECT_FLOAT_EQ(globals.WonderDiscount, 1);
    EXPECT_NE(_game.TakeErrors(), "");
}

TEST_F(GlobalTest, WhatAddsToAChanceIsTakenBackWhole)
{
    const Globals& globals = Global::GlobalsEvent();
    Global::AddExtraChanceToRunEvilEvents(0.9f);
    Global::AddSpeedUpWonder("Tomb_Aha");
    Global::AddSpeedUpWonder("Tomb_Aha");
    Global::RemoveSpeedUpWonder("Tomb_Aha");
    Global::RemoveSpeedUpWonder("joser");
    // One of the two speed-ups is left and is worth 0.4, so 0.9 + 0.4 = 1.3. Removing "joser",
    // which was not added, changes nothing. This sum may pass 1, while the chance of fire below is
    // held at 1.
    EXPECT_FLOAT_EQ(globals.ExtraChanceToRunEvilEvents, 1.3f);
    Global::RemoveSpeedUpWonder("Tomb_Aha");
    EXPECT_FLOAT_EQ(globals.ExtraChanceToRunEvilEvents, 0.9f);
    Global::SetExtraChanceToRunFire(1.5f);
    EXPECT_EQ(globals.ExtraChanceToRunFire, 1);
}

TEST_F(GlobalTest, EveryLandCellHasItsPeopleAndItsRegion)
{
    std::set<std::string_view> regions;
    for (const auto& cell : _game.Game().Varnu->GetAllCells()) {
        const bool isSea = cell->ID().starts_with("EW");
        // The call is made only for the error that it reports on a sea cell. The errors are taken
        // in each round, so one cell's error does not count against the next.
        Global::GetSocietyTemplateIdAtVarnuMap(cell->ID());
        EXPECT_EQ(_game.TakeErrors().empty(), !isSea) << cell->ID();
        EXPECT_EQ(Global::GetVarnuRegion(cell->ID()).empty(), isSea) << cell->ID();
        regions.insert(Global::GetVarnuRegion(cell->ID()));
    }
    EXPECT_EQ(regions.size(), 12); // with the sea
    EXPECT_TRUE(Global::IsNubiansCell("EV08"));
    EXPECT_FALSE(Global::IsNubiansCell("EV07"));
    EXPECT_TRUE(Global::VarnuCellAtLeftShore("ez12"));
    EXPECT_FALSE(Global::VarnuCellAtLeftShore("EV01"));
    EXPECT_TRUE(Global::IsCellAtMapEgde("MG21"));
}

TEST_F(GlobalTest, TheLandsPeopleFollowTheEra)
{
    // An era ends between turns 75 and 76: the people shrink by 670 a turn before it and grow by
    // 4460 after it.
    SetTurn(75);
    EXPECT_EQ(Global::TotalVarnuPopulation(), 650000);
    EXPECT_EQ(Global::VarnuPopulationIncrement(), -670);
    // A sea cell has no people. For the land cell below, 650000 * 0.23 / 3 is about 49833, and a
    // fifth of that is 9967.
    EXPECT_EQ(Global::GetRegionPopulation("EW03"), 0);
    // three cells share 23 % of the land's people, give or take a fifth
    EXPECT_NEAR(Global::GetRegionPopulation("ED03"), 49833, 9967);
    SetTurn(76);
    EXPECT_EQ(Global::VarnuPopulationIncrement(), 4460);
    // This comes to 167.25, so the increment is not rounded to whole people.
    EXPECT_FLOAT_EQ(Global::GetRegionPopulationIncrement("ED12"), 0.3f * 4460 * 0.5f / 4);
    SetTurn(382);
    EXPECT_EQ(Global::TotalVarnuPopulation(), 1420000);
}

TEST_F(GlobalTest, MummiesGrowWithTheDanger)
{
    // The upper bounds belong to their level: 10 is still level 1 and 11 is level 2, just as 100
    // is level 5 and 101 is level 6.
    for (const auto& [count, level] : {std::pair(10, 1), {11, 2}, {20, 2}, {35, 3}, {60, 4}, {100, 5}, {101, 6}})
        EXPECT_EQ(Global::GetMummyLevelByCount(count), level);
    CellContext& floodplain = _game.Cell("MG01");
    floodplain.SetThreatLevel(5);
    EXPECT_EQ(Global::GetMummyLevel(floodplain), 1);
    CellContext& river = _game.Cell("MW01");
    river.SetThreatLevel(5);
    // The threat is the same as on the first cell, so the level also depends on the cell itself.
    EXPECT_EQ(Global::GetMummyLevel(river), 6);
    EXPECT_EQ(Global::FindTombIndex("tomb_sekhemkhet"), 13);
    EXPECT_EQ(Global::FindTombIndex("Sphinx"), 45);
    // The Sneferu tombs have a list and an index of their own; here they count as not found.
    EXPECT_EQ(Global::FindTombIndex("Tomb_Sneferu_1"), -1);
    EXPECT_EQ(Global::FindSneferuTombIndex("Tomb_Sneferu_1"), 0);
}

TEST_F(GlobalTest, TextsShowAmountsWithTheirIcons)
{
    const auto has = [](const std::string& text, std::string_view part) { return text.find(part) != text.npos; };
    // Amounts per turn are rounded to one decimal, while the one-time expense below keeps its
    // 2.46.
    EXPECT_PRED2(has, Global::GetIncomePerTurnString(2.46f, {"food", "production"}),
                 "+2.5 <icon=spike/> +2.5 <icon=hammer/>");
    // Food comes out first although authority was given first: the texts follow the resource
    // order, not the caller's.
    EXPECT_PRED2(has, Global::GetIncomePerTurnString({{"authority", 1.0f}, {"food", 2.0f}}),
                 "+2 <icon=spike/> +1 <icon=maat/>");
    EXPECT_PRED2(has, Global::GetExpensesOneTimeString(2.46f, {"food"}), "-2.46 <icon=spike/>");
    EXPECT_PRED2(has, Global::GetExpensesPerTurnString(3, {"army", "food"}, true), "-3% <icon=spike/><icon=sword/>");
    EXPECT_EQ(Global::GetResourcesBonus(2, {"luxury"}), " +2 <icon=luxury/>");
    EXPECT_EQ(Global::GetSignedValueString(-1.24f), "-1.2");
    EXPECT_EQ(Global::GetSignedValueString(0), "+0");
    EXPECT_EQ(Global::GetWorkersLostString(0), "");
    EXPECT_EQ(Global::GetYearString(3496), "3496 BCE");
    // Years count down to the common era, so a negative one lies in it.
    EXPECT_EQ(Global::GetYearString(-128), "128 CE");
}

TEST_F(GlobalTest, OldTombsCostWhatNewOnesCost)
{
    CellContext& cell = _game.Cell(Global::StartCell());
    // The upkeep exists before the modifiers change, so the test shows that changes reach tasks
    // already on the map.
    cell.AddTask(TaskTemplate()
                     .Name("Tomb_Aha_upkeep_food")
                     .Set(&CellTask::UpkeepForWonder, true)
                     .Set(&CellTask::Prices, {{"food", -2}})
                     .Create());
    SourceContext& upkeep = *cell.FindTask("Tomb_Aha_upkeep_food")->Sources().Find("food");
    upkeep.SetConsumption(2);
    Global::AddWonderRentDiscount(10);
    Global::AddWonderRentDiscount(10);
    Global::AddWondersRentIncrease(50);
    const Globals& globals = Global::GlobalsEvent();
    // The first check ties the upkeep to the stored modifiers, the second to plain numbers: 2 *
    // 0.9 * 0.9 * 1.5 = 2.43.
    EXPECT_FLOAT_EQ(upkeep.Consumption(), 2 * globals.WonderRentDiscount * globals.WonderRentIncrease);
    EXPECT_FLOAT_EQ(upkeep.Consumption(), 2 * 0.9f * 0.9f * 1.5f);
}

TEST_F(GlobalTest, CultureGrowsWithPeopleAndTime)
{
    GameModel& model = _game.Game().Model();
    // The same 10 people give a bonus of 10 on turn 49 and 20 on turn 100, while the production is
    // still 1.
    for (const auto& [turn, people, bonus, production] :
         {std::tuple(49, 10, 10, 1), {100, 10, 20, 1}, {300, 50, 300, 6}}) {
        SetTurn(turn);
        model.Population = people;
        EXPECT_EQ(Global::GetCultureBonusByTurn(), bonus);
        EXPECT_EQ(Global::GetCultureProductionByTurn(), production);
    }
}

// The choices are fixed when a game starts, so each row builds its own driver and the shared
// fixture is not used.
TEST(Global, GodsAreAsStrongAsThePlayerWished)
{
    struct Gods {
        std::vector<std::string> Choices;
        float Horus;
        int Ra, Bastet, Seth;
        float Osiris;
    };
    // Without gods the first four values are half the usual ones, and with almighty gods half as
    // much again. Osiris differs: he drops to 0 but does not rise above 4.
    for (const auto& [choices, horus, ra, bastet, seth, osiris] :
         {Gods{{}, 20, 50, 30, 2, 4}, {{"no_gods"}, 10, 25, 15, 1, 0}, {{"almighty_gods"}, 30, 75, 45, 3, 4}}) {
        GameDriver game({.Choices = choices});
        Global::GlobalsEvent().CultPowerBonusFromOsiris = 1;
        EXPECT_EQ(Global::HorusCultureBonus(), horus);
        EXPECT_EQ(Global::RaBonus(), ra);
        EXPECT_EQ(Global::BastetBonus(), bastet);
        EXPECT_EQ(Global::SethProtectBonus(), seth);
        EXPECT_EQ(Global::OsirisPowerBonus(), osiris);
        Global::GlobalsEvent().CultPowerBonusFromOsiris = 6;
        // The bonus of Neith has a ceiling of 80, which must hold under each choice.
        EXPECT_LE(Global::NeithArmyBonus(), 80);
    }
}
