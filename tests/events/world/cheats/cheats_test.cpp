/*
 * Calls the cheats as the panel and the code do, by method name through SafeCall, by event id
 * through RunEvent or directly, and checks what they leave behind. The first tests look at single
 * effects on stocks, gods, notices, buildings and exploration. The two parameterised suites run
 * many cheats one after another on the same game, new or grown, and then save, load and play a
 * turn. Settle and AnswerAll between the cheats keep the pages of one from standing in the way of
 * the next.
 */
#include "events/world/cheats/cheats.h"

#include "core/saved_game/cheat_button.h"
#include "events/engine/globals.h"
#include "game_driver.h"
#include "world/task_names.h"

#include <gtest/gtest.h>

namespace {

// Asks the current game each time, so that after a load the cheats of the loaded game are used.
Events::Cheats& TheCheats()
{
    return *GameContext::Current().GetEvent<Events::Cheats>();
}

}

TEST(Cheats, GiveWhatTheirNamesSay)
{
    const std::vector<std::string> all{"food", "production", "army", "authority", "luxury", "culture"};
    const std::tuple<const char*, float, std::vector<std::string>> gifts[]{
        {"AddResources", 10, all},
        {"AddShopResourcesOne", 1, {"food", "authority", "culture"}},
        {"AddShopResourcesTwo", 1, {"production", "army", "luxury"}},
        {"AddResourcesArmys", 3, {"army"}},
        {"AddResourcesAuthoritys", 3, {"authority"}}};
    GameDriver game;
    for (const auto& [method, amount, given] : gifts) {
        // Every stock starts from zero for each method, so the exact amount shows both what was
        // given and that nothing else was: AddShopResourcesOne leaves food at 1 and army at 0.
        for (const auto& id : all)
            game.SetStock(id, 0);
        TheCheats().SafeCall(method);
        for (const auto& id : all)
            EXPECT_EQ(game.Stock(id), std::ranges::count(given, id) ? amount : 0) << method << " " << id;
    }
}

TEST(Cheats, TheMainGodGoesRoundAndTheChoiceIsSaved)
{
    GameDriver game({.Choices = {"start_spirits_frendly"}});
    // Each pass goes on from the god of the one before, so the order of the rows is part of the
    // test; the third comes back to the bonus chosen at the start.
    for (const auto& [god, bonus] : {std::pair{"Seth", "start_spirits_evil"},
                                     {"Ptah", "start_spirits_neutral"},
                                     {"Horus", "start_spirits_frendly"}}) {
        TheCheats().ChangeSelectedMainCult();
        game.SaveAndLoad();
        EXPECT_EQ(Global::GlobalsEvent().SelectedStartBonusCult, god);
        EXPECT_TRUE(Global::BonusSelected(bonus));
    }
}

TEST(Cheats, AnEventThatCannotStartIsNamedInANotice)
{
    GameDriver game;
    game.TakeNotices();
    for (const std::string id : {"SocietyFavor", "NoSuchEvent"}) {
        TheCheats().RunEvent(id);
        game.Settle();
        EXPECT_EQ(game.TakeNotices(), std::vector{"This event cannot run: " + id});
    }
    // Both ids give the same notice, but only the unknown one writes an error; the text covers
    // both passes.
    EXPECT_EQ(game.TakeErrors(), "Event not found: NoSuchEvent\n");
}

TEST(Cheats, BuildingEverywhereIsSilentAndPutsNoPastureByTheWater)
{
    GameDriver game;
    game.TakeNotices();
    TheCheats().ExploreAll();
    TheCheats().BuildAllRandom();
    game.Settle();
    EXPECT_FALSE(Global::Switches().SilentBuildingMode);
    int built = 0;
    for (const auto& cell : game.Game().City->GetAllCells()) {
        built += cell->HasAnyImprovement();
        // Exploring must also remove the task, or a known cell would still offer to be explored.
        EXPECT_TRUE(cell->IsExplored() && !cell->HasTask(TaskNames::Explore));
        EXPECT_FALSE(cell->HasTask("pasture") && cell->LandscapeId() == "h_floodplain") << cell->ID();
        EXPECT_FALSE(cell->HasTask("cemetery"));
    }
    EXPECT_GT(built, 20);
}

TEST(Cheats, TheRiverIsExploredAndThenTheWholeLand)
{
    GameDriver game;
    // Counts afresh at each call. Something must still be unknown after the first event, or the
    // second would have nothing to prove.
    const auto unknown = [&] { return game.Game().Varnu->CellsWhere([](auto& cell) { return !cell.IsExplored(); }); };
    game.Run("ExploreVarnuCheat");
    game.AnswerAll();
    EXPECT_TRUE(game.Cell("ED01").IsExplored() && game.Cell("ED10").IsExplored());
    EXPECT_FALSE(unknown().empty());
    game.Run("ExploreAllVarnuCheat");
    EXPECT_TRUE(unknown().empty());
}

class FixedCheats : public testing::TestWithParam<bool> {};

TEST_P(FixedCheats, LeaveAGameThatGoesOnAndLoads)
{
    GameDriver game({.Neighbours = true});
    if (GetParam())
        game.Grow();
    // Taken after Grow, so that only the turns of the cheats are counted.
    const int turn = game.Game().Turn();
    for (const char* method : {"CreateWorkers", "AddResources", "ExploreAll", "RemoveSocietiesFromCity",
                               "ExploreAllTechs", "BuildAllRandom", "RewindTurnForward", "RewindTurnBack",
                               "ShowPyramids", "DecreaseMaatConsumption", "DisableAnimations", "SwitchBuildingMode"}) {
        TheCheats().SafeCall(method);
        game.Settle();
        game.AnswerAll();
    }
    // Called directly because it needs a number, while SafeCall is given only a name here.
    TheCheats().AddDecentralization(1);
    game.Settle();
    game.AnswerAll();
    EXPECT_FALSE(Global::Switches().SilentBuildingMode);

    game.SaveAndLoad();
    // With the step back included, the cheats move the game on by 9 turns, so one begun on turn 1
    // stands on 10.
    EXPECT_EQ(game.Game().Turn(), turn + 9);
    EXPECT_GT(game.Game().Population(), 50);
    EXPECT_TRUE(game.Resource("decentralization").IsUnlocked());
    EXPECT_TRUE(game.Game().City->CellsWhere([](auto& cell) { return cell.HasSociety(); }).empty());
    EXPECT_TRUE(game.Cell("MS05").GetWonderTask());
    game.Turns(1);
}

INSTANTIATE_TEST_SUITE_P(NewAndGrown, FixedCheats, testing::Bool());

/// A row of the panel, and whether the realm has grown.
class CheatRows : public testing::TestWithParam<std::tuple<int, bool>> {};

TEST_P(CheatRows, EveryButtonLeavesAGameThatGoesOnAndLoads)
{
    const auto [row, isGrown] = GetParam();
    GameDriver game({.Neighbours = true});
    if (isGrown)
        game.Grow();
    std::vector<std::string> eventIds;
    // The ids are copied before anything runs, so the list of buttons is not walked while events
    // change the game.
    for (const auto& [id, button] : game.Game().CheatButtons)
        if (button->PanelGroup == row)
            eventIds.push_back(button->EventId);
    // A row without buttons would otherwise pass with nothing tried.
    ASSERT_FALSE(eventIds.empty());
    for (const std::string& id : eventIds) {
        TheCheats().RunEvent(id);
        game.Settle();
        game.AnswerAll();
        EXPECT_EQ(game.TakeErrors(), "") << id;
    }
    game.SaveAndLoad();
    game.Turns(1);
}

// Three rows, each new and grown, make six runs; a further row of the panel has to be added here
// to be tested.
INSTANTIATE_TEST_SUITE_P(Cheats, CheatRows, testing::Combine(testing::Values(1, 2, 3), testing::Bool()));
