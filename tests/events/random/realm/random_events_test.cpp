/*
 * Plays the random events of the realm from dialog to end: caravan, omen, rage, dynasties, river
 * gifts, hard time and reforms. The fixture answers the opening dialogs and fills the stores, so
 * tests can measure changes from 1000. Most of the tests follow one event through its answers,
 * then end it by a turn or by setting its duration. Several save and load halfway and fetch the
 * event again by its id, to prove that its state is kept in the save.
 */
#include "core/rules/global.h"
#include "events/engine/globals.h"
#include "events/engine/interface/icons_context.h"
#include "scenes.h"
#include "societies/dealings.h"
#include "world/task_names.h"

#include <gtest/gtest.h>

namespace {

/// The game after its first dialogs, with full stores.
class RandomEvents : public testing::Test {
protected:
    GameDriver game;

    // The first dialogs are answered before the stores are filled, so their effects cannot shift
    // the starting 1000.
    RandomEvents()
    {
        game.AnswerAll();
        for (const auto& resource : game.Game().ResourcesContext.Resources())
            resource->SetCount(1000);
    }

    // Net flow that sources of the type "events" give a resource. Gains and losses are kept apart
    // and subtracted here, so an event that takes 3 a turn yields -3.
    float FromEvents(std::string_view resourceId)
    {
        const SourceType& events = *SourceType::GetByID("events");
        const ResourceContext& resource = game.Resource(resourceId);
        return resource.GetProductivityForSourceBrutto(events) - resource.GetConsumptionForSourceBrutto(events);
    }
    const EventDialog& Dialog() { return *game.Dialog(); }
    /// Presses the icon that the event has put at the side.
    void PressIcon(const GameEvent& event)
    {
        // Finds the icon through the event, so after a load the caller has to pass the event of
        // the loaded game.
        game.Game().EventIcons().Press(game.Game().EventIcons().Find(event));
        game.Settle();
    }
};

}

TEST_F(RandomEvents, TheCaravanTradesTwelveTimes)
{
    game.Run("RandomCaravan");
    EXPECT_EQ(Dialog().Buttons.size(), 2);
    const std::string before = Dialog().Message();
    // Twelve trades are split into six before the save, then five and one after it. If the count
    // were lost on loading, the buttons would not lock at the twelfth.
    for (int trade = 0; trade < 6; ++trade)
        game.Answer("Choice1");
    EXPECT_NE(Dialog().Message(), before) << "the trades left are counted on screen";
    game.CloseDialog();

    game.SaveAndLoad();
    PressIcon(*game.Events().GetEvent("RandomCaravan"));
    for (int trade = 0; trade < 5; ++trade)
        game.Answer("Choice2");
    EXPECT_FALSE(Dialog().Buttons[0].IsLocked());
    game.Answer("Choice2");
    EXPECT_TRUE(Dialog().Buttons[0].IsLocked() && Dialog().Buttons[1].IsLocked());
    // Adds up the change of every resource before the turn ends, so only the trades count. One
    // store may shrink as long as the whole grows.
    float sum = 0;
    for (const auto& resource : game.Game().ResourcesContext.Resources())
        sum += resource->Count() - 1000;
    EXPECT_GT(sum, 0);
    game.CloseDialog();

    game.EndTurn();
    game.AnswerAll();
    EXPECT_FALSE(game.Events().IsEventActive("RandomCaravan"));
}

TEST_F(RandomEvents, AfterARobberyNoCaravanComesForFiftyTurns)
{
    // Set before the run: the caravan test, which picks no cult, counts two buttons, while this
    // one answers with a third choice.
    Global::GlobalsEvent().SelectedStartBonusCult = "Seth";
    game.Run("RandomCaravan");
    game.Answer("Choice3");
    game.AnswerAll();
    // A robbery on turn 10 would set the limit to turn 60.
    EXPECT_EQ(Global::GlobalsEvent().LimitTurnCaravan, game.Game().Turn() + 50);
    EXPECT_FALSE(game.Events().GetEvent("RandomCaravan")->CanWeStart());
}

TEST_F(RandomEvents, PrayersEndAnOmenBeforeItCostsAnything)
{
    CellContext& home = game.Cell(Global::StartCell());
    EXPECT_FALSE(game.Events().GetEvent("RandomBadOmen")->CanWeStart());
    // The omen cannot start on the home cell as it is, so a bare task with the right name is added
    // first.
    const auto houses = MakeRecord<CellTask>();
    houses->Name = "houses";
    houses->Endless = true;
    home.AddTask(houses);
    const auto omen = game.Run("RandomBadOmen");
    const int lost = omen->Get<int>("_maatDebuff");
    EXPECT_GT(lost, 0);
    EXPECT_EQ(FromEvents("authority"), -lost);
    const float maat = game.Resource("authority").Production();
    // A second source of the type "events" that multiplies authority by 1.5. If the loss were
    // multiplied too, a loss of 4 would become 6 and production would fall.
    const auto festival = SourceContext::Create(*MakeRecord<Model>(), "events");
    festival->SetGlobalProdBuff(1.5f);
    game.Resource("authority").AddSource(festival);
    EXPECT_GE(game.Resource("authority").Production(), maat) << "what raises the yields does not raise the loss";
    // Has to go before the prayer, since it counts as an event source and the sum is expected to
    // be exactly zero afterwards.
    game.Resource("authority").RemoveSource(festival->SourceID());
    const float food = game.Stock("food");

    game.Answer("Pray");

    EXPECT_EQ(game.Stock("food"), food - omen->Get<int>("_foodCost"));
    EXPECT_EQ(FromEvents("authority"), 0);
    EXPECT_FALSE(game.Events().IsEventActive("RandomBadOmen"));
    EXPECT_EQ(game.ShownDialog(), LM("random_omen_notification_tooltip"));
}

TEST_F(RandomEvents, TheRageOfBastetPassesAndLeavesNoChanceBehind)
{
    EXPECT_FALSE(game.Events().GetEvent("RandomBastetRage")->CanWeStart()) << "Menes has not built yet";
    // Marks the event as ended directly in the model, which is what lets the rage start.
    game.Game().Model().WasEnded.push_back("MenesProjects");
    const auto rage = game.Run("RandomBastetRage");
    game.CloseDialog();
    EXPECT_FLOAT_EQ(Global::GlobalsEvent().ExtraChanceToRunEvilEventsFromBastet, 0.3f);
    // Keeps other random events out of the turn that ends below, so that only the end of the rage
    // is seen.
    Global::GlobalsEvent().RandomEventsBlocked = true;
    // With one turn left, a single end of turn is enough to finish the rage and bring the extra
    // chance back to 0.
    rage->Duration = 1;
    game.EndTurn();
    EXPECT_FALSE(game.Events().IsEventActive("RandomBastetRage"));
    EXPECT_FLOAT_EQ(Global::GlobalsEvent().ExtraChanceToRunEvilEventsFromBastet, 0);
}

TEST_F(RandomEvents, NoDynastyFollowsItself)
{
    std::set<int> ruled;
    // Stands for no dynasty yet, so that the first comparison passes.
    int last = -1;
    // The yields' multipliers before any dynasty, as the base for the ratios at the end.
    std::map<std::string, float> without;
    for (const auto& resource : game.Game().ResourcesContext.Resources())
        without[resource->ID()] = resource->GetGlobalProdBuff();
    // Started by hand only once. From then on, setting the duration to zero and settling must
    // bring the next dynasty by itself, which the check at the top of the loop confirms.
    game.Run("RandomDynasty");
    for (int dynasty = 0; dynasty < 40; ++dynasty) {
        const auto event = game.Events().GetEvent("RandomDynasty");
        ASSERT_TRUE(event->IsRun());
        EXPECT_TRUE(event->Duration >= 8 && event->Duration <= 20);
        const int ruling = event->Get<int>("_dynastyIndex");
        EXPECT_NE(ruling, last);
        // Also remembers this dynasty as the last one for the next pass.
        ruled.insert(last = ruling);
        event->Duration = 0;
        game.Settle();
    }
    EXPECT_EQ(ruled.size(), 8);

    const int ruling = game.Events().GetEvent("RandomDynasty")->Get<int>("_dynastyIndex");
    game.SaveAndLoad();
    EXPECT_EQ(game.Events().GetEvent("RandomDynasty")->Get<int>("_dynastyIndex"), ruling);
    PressIcon(*game.Events().GetEvent("RandomDynasty"));
    EXPECT_NE(game.ShownDialog(), "");
    // After forty successions only the ruling dynasty may still count. A change of 30% gives a
    // ratio of 1.3 and passes, but two of them added up would give 1.6 and fail.
    for (const auto& resource : game.Game().ResourcesContext.Resources())
        EXPECT_LE(std::abs(resource->GetGlobalProdBuff() / without[resource->ID()] - 1), 0.31f)
            << "only one dynasty changes " << resource->ID();
}

TEST_F(RandomEvents, TheRiverGodLeavesHisPresentsOnTheRiver)
{
    // Counts river cells of the city only, while the presents are counted over all cells, so a
    // present outside the city would break the first comparison.
    const auto riverCells = [&] {
        int cells = 0;
        for (const auto& cell : game.Game().City->GetAllCells())
            cells += cell->LandscapeId() == "h_river";
        return cells;
    };
    const auto presents = [&] {
        int found = 0;
        for (const CellContext* cell : game.Game().AllCells())
            if (const auto task = cell->FindTask("task_hapi_present_name")) {
                EXPECT_TRUE(task->Task().Visible && task->Task().Activated) << cell->ID();
                ++found;
            }
        return found;
    };
    // Explores the first river cell found and stops, as one is enough for the event to run.
    for (const auto& cell : game.Game().City->GetAllCells())
        if (cell->LandscapeId() == "h_river") {
            cell->SetIsExplored(true);
            break;
        }
    const auto gifts = game.Run("RandomHapiGifts");
    const int turns = gifts->Duration;
    EXPECT_TRUE(turns == 5 || turns == 10 || turns == 20);
    EXPECT_EQ(game.ShownDialog(), LM("random_hapi_gifts_title"));
    game.CloseDialog();
    // The years shown depend on the current turn: one turn left counts 4 years on turn 20 and 8 on
    // turn 260.
    for (const auto& [turn, years] : {std::pair(20, 4), {260, 8}}) {
        game.SetTurn(turn);
        gifts->Duration = 1;
        EXPECT_TRUE(game.Open("RandomHapiGifts").ends_with(": " + std::to_string(years)));
        game.CloseDialog();
    }
    EXPECT_GT(riverCells(), 0);
    EXPECT_EQ(presents(), riverCells());

    // Set before the second run, which then reaches ten cells more than the city's river.
    Global::GlobalsEvent().is_hierakonpolis_united = true;
    gifts->Duration = 0;
    game.Settle();
    game.SaveAndLoad();
    PeopleOf(game.Cell("ED05")).UpdateCellResources(game.Cell("ED05"));
    // Fetches the task on each call, so the price is the current one and not a copy from before
    // the gifts.
    const auto food = [&] { return game.Cell("ED05").GetTask(TaskNames::CreateSociety)->Prices["food"]; };
    const float before = food();
    // A price of zero would satisfy the 1.4 check below without proving anything.
    EXPECT_GT(before, 0);
    game.Run("RandomHapiGifts");
    game.CloseDialog();
    EXPECT_EQ(presents(), riverCells() + 10) << "a present that still stands stays as it is";
    // A price of 10 becomes 14, and no turn has ended in between.
    EXPECT_FLOAT_EQ(food(), 1.4f * before) << "from the first turn on";
}

TEST_F(RandomEvents, AHardTimeEndsWithHelpOrCostsCulture)
{
    game.Game().SetPopulation(5);
    // Prepared before the run, because the event is expected to put its task on this cell.
    game.Cell("ED05").SetIsExplored(true);
    const auto hardTime = game.Run("RandomHardTime");
    EXPECT_TRUE(game.Cell("ED05").HasTask("task_hard_time_name"));
    EXPECT_TRUE(game.Game().EventIcons().Find(*hardTime)) << "the icon comes before the dialog";
    // Taken after the event has begun, so the checks below measure the answer alone.
    const float maat = game.Stock("authority"), culture = game.Stock("culture");
    game.Answer("Help");
    EXPECT_EQ(game.Stock("authority"), maat + 5);
    EXPECT_EQ(game.Stock("culture"), culture);
    EXPECT_FALSE(game.Events().IsEventActive("RandomHardTime"));
    EXPECT_FALSE(game.Cell("ED05").HasTask("task_hard_time_name"));
    game.AnswerAll();

    // The second run goes the other way: no answer, a save in between, and then the end of its
    // time, which costs culture.
    game.Run("RandomHardTime");
    game.CloseDialog();
    game.SaveAndLoad();
    EXPECT_TRUE(game.Cell("ED05").HasTask("task_hard_time_name"));
    game.Events().GetEvent("RandomHardTime")->Duration = 0;
    game.Settle();
    EXPECT_LT(game.Stock("culture"), culture);
    EXPECT_FALSE(game.Cell("ED05").HasTask("task_hard_time_name"));
}

TEST_F(RandomEvents, ReformsKeepWhatTheyHavePromised)
{
    for (const auto& [choice, resourceId, isGood] : {std::tuple{1, "authority", true},
                                                     {2, "culture", true},
                                                     {3, "food", true},
                                                     {4, "luxury", true},
                                                     {5, "culture", false}}) {
        const auto reforms = game.Events().GetEvent("RandomReforms");
        // Fixes the reform before the run, so that the five cases are tested in order instead of
        // by chance.
        reforms->Set("_choice", choice);
        EXPECT_EQ(reforms->Good(), isGood);
        // Measured for each reform, because earlier ones go on working: the last case starts from
        // a culture that the second has already raised.
        const float before = FromEvents(resourceId);
        game.Run("RandomReforms");
        game.AnswerAll();
        const float gained = FromEvents(resourceId) - before;
        // Turns the sign for the bad reform, so a change of -2 counts as 2; each must move its
        // resource by at least 1.
        EXPECT_GE(isGood ? gained : -gained, 1) << choice;

        game.SaveAndLoad();
        EXPECT_FLOAT_EQ(FromEvents(resourceId) - before, gained) << "for the rest of the game";
        game.Run("RandomReforms");
        game.AnswerAll();
    }
}

TEST_F(RandomEvents, BearNumbersOfADamagedSave)
{
    const auto dynasty = game.Run("RandomDynasty");
    // Row numbers far above and far below the eight dynasties. Each must still open a dialog, with
    // a fixed fresco for either side.
    for (const auto& [row, fresco] : {std::pair{1 << 30, "dynasty_lazy"}, {-300, "dynasty_seventh_eight"}}) {
        dynasty->Set("_dynastyIndex", row);
        dynasty->SafeCall("ShowDialog");
        game.Settle();
        EXPECT_EQ(Dialog().Fresco, fresco);
        game.CloseDialog();
    }
}

EVENT_SCENE("RandomBastetRage")
{
    // The rage cannot start before this event has ended, as its test above shows.
    game.Game().AddToWasEnded("MenesProjects");
}
