/*
 * Plays the life of buildings on one prepared plot: the menu that offers them, the site, the
 * finished building with its yields and upkeep, demolition, ruin and repair. Plot wraps the game
 * driver and has shortcuts to place or ruin a building and to read buttons, balances and pictures.
 * The tests press orders, let turns pass and often save and load in between, so that the values
 * checked are those a loaded game has.
 */
#include "core/base/math_utility.h"
#include "core/settings/localization_manager.h"
#include "events/engine/globals.h"
#include "game_driver.h"
#include "tasks/framework/generic_effects.h"
#include "tasks/framework/task_template.h"
#include "tasks/improvements/buildings/build_menu.h"
#include "tasks/improvements/buildings/construction.h"
#include "tasks/improvements/buildings/demolition.h"
#include "tasks/improvements/buildings/improvement_costs.h"
#include "tasks/improvements/buildings/repairs.h"
#include "tasks/land/hazards/crimes.h"
#include "tasks/improvements/buildings/ruins.h"

#include <gtest/gtest.h>

namespace {

using Names = std::vector<std::string>;
constexpr auto Menu = ImprovementsTaskTemplate::TaskName, Site = ImprovementProgressTaskTemplate::TaskName;

/// Cleared land on the floodplain with its menu and one worker, in a realm that lacks nothing.
class Plot : public GameDriver {
public:
    explicit Plot(const GameStart& start = {}) : GameDriver(start)
    {
        AnswerAll();
        _id = FindLand("h_floodplain").ID();
        CellContext& cell = Land();
        for (const auto& task : cell.AssignedTasks())
            cell.CancelTask(task, true, true);
        cell.SetIsExplored(true);
        cell.SetCellLandType(*FindIn(Game().CellLandTypes, "e_grassland"));
        cell.Resource("production").SetProductivity(1);
        TaskTemplate::CreateTaskFrom<ImprovementsTaskTemplate>(cell);
        // One more than are busy, so that somebody is free to work on the plot.
        Game().SetPopulation(Game().BusyWorkers() + 1);
        cell.SetWorkersCount(1);
        FillStores(500);
        AnswerAll();
    }

    // Looked up by id at each call, so it stays right after a load, when a kept reference might
    // not.
    CellContext& Land() { return Cell(_id); }
    void Use(const Effect::Create& effect) { GameDriver::Use(Land(), effect); }
    void Put(std::string_view id) { Build(Land(), id); }
    void Ruin(std::string_view id)
    {
        TaskTemplate::CreateTaskFrom(std::make_shared<ImprovementRuinedTaskTemplate>(GetImprovement(id)), Land());
    }
    /// Stops the buildings as a hunt or a quarantine does.
    CellContext::TaskPtr AddHazard(std::string_view name)
    {
        // The hazard is endless and needs no worker, so it stays until a test cancels it. Its
        // arrival switches the costs and yields of the buildings off, and its removal switches
        // them on again.
        Land().TryAssignTask(TaskTemplate()
                                 .Name(name)
                                 .WithParameters({.Endless = true})
                                 .AssignRule({.WorkerRequired = false})
                                 .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(),
                                                    .Effect = ChangeAllImprovementsCostEffect(0, 1)})
                                 .RemovedRule({.Effect = ChangeAllImprovementsCostEffect(1, 1)})
                                 .Create());
        return Land().FindTask(name);
    }

    Names Buttons(std::string_view task = Menu, bool onlyOpen = false)
    {
        Names names;
        for (const auto& button : Land().GetTask(task)->ActivatedAbilities)
            if (!onlyOpen || button->CanActivate())
                names.push_back(button->Name().substr(8, button->Name().size() - 13)); // "ability_", "_name"
        return names;
    }
    Names OpenButtons() { return Buttons(Menu, true); }
    std::string ButtonText(std::size_t index)
    {
        // The index counts locked buttons too, and at() throws if the menu is shorter.
        return Land().GetTask(Menu)->ActivatedAbilities.at(index)->DynamicText();
    }

    /// What that task of the plot gives the realm each turn; below 0 what it takes.
    float Balance(std::string_view task, std::string_view resourceId)
    {
        // The line is found by the task's model id and used unchecked, so the task must exist and
        // have a line for this resource.
        const SourceContext* line = Game().ResourcesContext[resourceId].GetSourceById(Land().GetTask(task)->ModelID());
        return line->Production() - line->Consumption();
    }
    float OwnYield() { return Land().Resource("production").Source().Production(); }
    float AllUpkeep() { return Game().ResourcesContext["production"].GetProductivityForSource("build_upkeep"); }
    bool IsDrawn(std::string_view id) { return Game().City->FindMapObject(Land().MapObjectKey(id))->IsVisible(); }

private:
    std::string _id;
};

bool Holds(const std::string& text, const std::string& part)
{
    return text.find(part) != std::string::npos;
}

}

TEST(BuildMenu, StandsWhereTheLandTypeTaskDoesNot)
{
    Plot game;
    for (const auto& cell : game.Game().City->GetAllCells()) {
        // Both kinds are offered to every cell and must sort themselves out: river and wadi take
        // the land type task, the other landscapes the menu.
        TaskTemplate::CreateTaskFrom<ImprovementsTaskTemplate>(*cell);
        TaskTemplate::CreateTaskFrom<LandTypeTaskTemplate>(*cell);
        const bool isWater = IsOneOf(cell->LandscapeId(), {"h_river", "h_wadi"});
        EXPECT_EQ(cell->HasTask(Menu), !isWater) << cell->ID();
        EXPECT_EQ(cell->HasTask(LandTypeTaskTemplate::TaskName), isWater) << cell->ID();
    }
}

TEST(BuildMenu, OffersWhatMayComeNext)
{
    Plot game;
    EXPECT_EQ(game.OpenButtons(), (Names{"pasture", "houses"}));
    EXPECT_TRUE(Holds(game.Land().FindTask(Menu)->DynamicText(), "Can be built here: Pasture, Houses"));

    game.Put("houses");
    game.SaveAndLoad();
    EXPECT_EQ(game.Buttons(), (Names{"workshop", "barraks"}));
    EXPECT_EQ(game.OpenButtons(), Names{});
    EXPECT_TRUE(Holds(game.ButtonText(0), "Needs knowledge"));
    EXPECT_TRUE(Holds(game.Land().FindTask(Menu)->DynamicText(), LM("task_improvements_nothing_to_build_text")));

    FindIn(game.Game().Techs, "tech_workshops")->SetExplored();
    EXPECT_EQ(game.OpenButtons(), Names{"workshop"});
    // The workshop was open because its tech is known; with the houses in ruins it closes again.
    game.Ruin("houses");
    EXPECT_EQ(game.OpenButtons(), Names{});
    EXPECT_TRUE(Holds(game.ButtonText(0), LM("improvement_fix_ruins")));

    // In the tutorial the unlocked improvement alone decides: the barracks open although the
    // houses still lie in ruins, and the workshop gets the tutorial's reason for being locked.
    Global::GlobalsEvent().tutorial_mode = true;
    Global::GlobalsEvent().UnlockedImprovement = "barraks";
    EXPECT_EQ(game.OpenButtons(), Names{"barraks"});
    EXPECT_TRUE(game.ButtonText(0).ends_with(LM("tutorial_improvement_locked")));
}

TEST(BuildMenu, IsWiderWhereEachBuildingIsManaged)
{
    Plot game({.Choices = {"micromanagement_construction"}});
    EXPECT_EQ(game.Buttons(), (Names{"pasture", "garden", "houses"}));

    game.Put("houses");
    game.Put("workshop");

    EXPECT_EQ(game.Buttons(), (Names{"temple", "palace", "demolish_workshop", "workshop", "houses"}));
    // The same buttons as in the menu, less the one that would lead to the workshop itself.
    EXPECT_EQ(game.Buttons("workshop"), (Names{"temple", "palace", "demolish_workshop", "houses"}));
    EXPECT_EQ(game.OpenButtons(), Names{"demolish_workshop"});
    // The menu takes on the picture of the building that stands on top.
    EXPECT_EQ(game.Land().GetTask(Menu)->TaskIconId, Improvements::Picture("workshop").IconId);
}

TEST(Construction, TakesItsTurnsOfWorkAndLeavesABuildingWithItsUpkeep)
{
    Plot game;
    const int limit = game.Game().PopulationLimit();
    const float upkeep = game.AllUpkeep();
    EXPECT_FLOAT_EQ(game.OwnYield(), 1);
    EXPECT_TRUE(Holds(game.ButtonText(1), "Meanwhile the land here yields less: <color=red>-1 <icon=hammer/></color>"));
    ASSERT_TRUE(game.Press(game.Land(), Menu, "ability_houses_name"));
    EXPECT_FLOAT_EQ(game.Balance(Site, "production"), -2);
    // The site replaces the land's own yield of 1 while it lasts; it is back once the houses
    // stand.
    EXPECT_EQ(game.OwnYield(), 0);

    // The houses need five turns of work: two now, none in the turn without a worker, and three
    // after the load.
    game.Turns(2);
    game.Land().RemoveWorker();
    game.Turns(1);
    game.SaveAndLoad();
    // Without a worker nothing is charged, though the text still names the price of 2 a turn.
    EXPECT_EQ(game.Balance(Site, "production"), 0);
    EXPECT_TRUE(game.Land().FindTask(Site)->DynamicText().ends_with("2 <icon=hammer/>\nTurns of work left: 3"));

    game.PlaceWorker(game.Land());
    game.Turns(2);
    // Checked one turn early, so that finishing too soon is noticed as well.
    EXPECT_FALSE(game.Land().HasTask("houses"));
    game.Turns(1);
    game.SaveAndLoad();

    EXPECT_FALSE(game.Land().HasTask(Site));
    EXPECT_TRUE(game.IsDrawn("houses"));
    // Finished houses raise the population limit by 4 and add 0.2 to the upkeep, which counts as a
    // negative number.
    EXPECT_EQ(game.Game().PopulationLimit(), limit + 4);
    EXPECT_FLOAT_EQ(game.AllUpkeep(), upkeep - 0.2f);
    EXPECT_FLOAT_EQ(game.OwnYield(), 1);
}

TEST(Construction, StartsAnewWithEachOrderAndWaitsForWhatItCosts)
{
    Plot game;
    game.Press(game.Land(), Menu, "ability_houses_name");
    game.Turns(1);
    game.Press(game.Land(), Menu, "ability_pasture_name");
    // The new order takes over the site, and the turn already spent on the houses does not count
    // for the pasture.
    EXPECT_EQ(game.Land().GetTask(Site)->TargetImprovementId, "pasture");

    // With an empty store the turn brings no progress, although the worker is there.
    game.Game().ResourcesContext["production"].SetCount(0);
    game.Turns(1);
    EXPECT_EQ(game.Land().GetTask(Site)->Progress, 0);

    // In this mode the order puts up the building at once, so its yield can be read without a turn
    // in between.
    Global::Switches().InstantBuildingModeEnabled = true;
    game.Press(game.Land(), Menu, "ability_pasture_name");
    EXPECT_FLOAT_EQ(game.Balance("pasture", "food"), 0.6f);
}

TEST(Construction, TellsThePriceThatIsCharged)
{
    Plot game;
    Global::AddModifier(Global::ImprovementCostDiscountModifier, 20);
    Global::AddModifier(Global::TempleCostDiscount, 50);
    for (const char* id : {"houses", "temple"}) {
        game.Use(CreateImprovementEffect(GetImprovement(id)));
        // Made from what is really charged, so the two texts are held to that whatever the
        // discounts come to. The balance is below 0, hence the minus.
        const std::string price = MathUtility::ToShortText(-game.Balance(Site, "production")) + " <icon=hammer/>";
        // The space in front keeps a price of 2 from being found inside 12; the minus sign below
        // does the same.
        EXPECT_TRUE(Holds(game.Land().FindTask(Site)->DynamicText(), " " + price)) << price;
        EXPECT_TRUE(Holds(Global::GetImprovementCostText(GetImprovement(id)), "-" + price)) << price;
    }
}

TEST(Construction, CountsCemeteriesAgainstMummiesAndGivesAPalaceNoYields)
{
    Plot game({.Choices = {"mode_mummy"}});
    const int before = Global::GlobalsEvent().TombsAndCemeteriesCounter;
    Events::CellSource::Resolve(game.FindLand("h_hills"), CompleteImprovementEffect(GetImprovement("cemetery")));
    EXPECT_EQ(Global::GlobalsEvent().TombsAndCemeteriesCounter, before + 1);

    game.Put("palace");
    // The end of a hazard gives buildings their yields back. The palace has none, so its prices
    // must stay empty after that.
    game.Land().CancelTask(game.AddHazard("hazard"), false, true);
    EXPECT_TRUE(game.Land().GetTask("palace")->Prices.empty());
    EXPECT_TRUE(Holds(Global::GetImprovementBonusText(GetImprovement("palace")), "even when nobody works here: +"));
}

TEST(Demolition, TakesTheTopBuildingWithAllItBrought)
{
    Plot game;
    const float upkeep = game.AllUpkeep();
    game.Put("pasture");
    game.Put("field_grain");
    game.SaveAndLoad();
    // Of two buildings on one cell the upper one alone is drawn, and the lower one cannot be
    // demolished while it is covered.
    EXPECT_TRUE(game.IsDrawn("field_grain") && !game.IsDrawn("pasture"));
    EXPECT_FALSE(game.Press(game.Land(), "pasture", "ability_demolish_pasture_name"));
    ASSERT_TRUE(game.Press(game.Land(), "field_grain", "ability_demolish_field_grain_name"));
    // The field stops yielding as soon as its demolition is ordered, before a turn has passed.
    EXPECT_EQ(game.Balance("field_grain", "food"), 0);
    game.Land().RemoveWorker();
    game.PlaceWorker(game.Land());
    EXPECT_FLOAT_EQ(game.Balance("field_grain", "food"), 1) << "left alone, the demolition is called off";

    game.Press(game.Land(), "field_grain", "ability_demolish_field_grain_name");
    game.Turns(1);
    EXPECT_FALSE(game.IsDrawn("field_grain"));
    EXPECT_TRUE(game.IsDrawn("pasture"));
    EXPECT_EQ(game.Land().TerrainId(), "pasture");
    // The first value was taken before either building stood, so the pasture that remains adds
    // nothing to the upkeep.
    EXPECT_FLOAT_EQ(game.AllUpkeep(), upkeep);

    game.Press(game.Land(), "pasture", "ability_demolish_pasture_name");
    game.Turns(1);
    EXPECT_EQ(game.Land().TerrainId(), "Base");
    // The one task left is the menu.
    EXPECT_EQ(game.Land().TasksCount(), 1);
    EXPECT_FLOAT_EQ(game.OwnYield(), 1);
}

TEST(Ruins, HouseNobodyUntilTheyAreRepairedOrTornDown)
{
    Plot game;
    const int limit = game.Game().PopulationLimit();
    game.Put("houses");
    game.Ruin("houses");
    // The end of the hazard switches costs on again, which must not bring the ruined houses back
    // to work.
    game.Land().CancelTask(game.AddHazard("hazard"), false, true);
    game.Game().AddImprovementRentModifier("houses", 1);
    Global::AddPopulationLimitModifierFromTeches(1);
    // Measured while the plot's houses lie in ruins and add nothing, so the two bonuses given just
    // before show up here for the others alone.
    const int others = game.Game().PopulationLimit() - limit; // what houses elsewhere have gained
    game.SaveAndLoad();
    EXPECT_EQ(game.Balance("houses_upkeep_production", "production"), 0);
    EXPECT_EQ(game.OwnYield(), 0);
    // The repair has begun without an order, because a worker stands on the plot.
    EXPECT_FLOAT_EQ(game.Balance(FixRuinedImprovementTaskTemplate::TaskName, "production"), -1);

    game.Turns(2);
    EXPECT_FALSE(game.Land().HasTask("houses_ruined"));
    // 4 for plain houses and 1 for the bonus that came while they were ruined. The upkeep below is
    // likewise 0.4 and not 0.2, as the rent was raised in that time.
    EXPECT_EQ(game.Game().PopulationLimit(), limit + others + 5);
    EXPECT_FLOAT_EQ(game.Balance("houses_upkeep_production", "production"), -0.4f);
    EXPECT_FLOAT_EQ(game.OwnYield(), 1);

    // The worker leaves before the houses fall, or the repair would begin at once.
    game.Land().RemoveWorker();
    game.Ruin("houses");
    EXPECT_FALSE(game.Land().ActiveTask()) << "nobody is there to repair it";
    game.PlaceWorker(game.Land());
    game.Press(game.Land(), "houses", "ability_demolish_houses_name");
    game.Turns(1);
    EXPECT_EQ(game.Land().TasksCount(), 1);
    // The demolished houses take their 4 and the bonus of 1 with them.
    EXPECT_EQ(game.Game().PopulationLimit(), limit + others);
    EXPECT_FLOAT_EQ(game.OwnYield(), 1);
}

TEST(Ruins, AreRepairedOnWhenItIsOrderedAgainAndOneAfterTheOther)
{
    Plot game;
    for (const char* building : {"pasture", "field_grain"}) {
        game.Put(building);
        game.Ruin(building); // who works here begins with the first at once
    }
    const auto repair = [&] { return game.Land().GetTask(FixRuinedImprovementTaskTemplate::TaskName); };
    game.Turns(1);
    ASSERT_TRUE(game.Press(game.Land(), "pasture_ruined", "ability_fix_name"));
    // The same ruin ordered again keeps the turn already worked. The other ruin starts from 0 and
    // is finished after two turns, while the pasture still waits.
    EXPECT_EQ(repair()->Progress, 1);
    ASSERT_TRUE(game.Press(game.Land(), "field_grain_ruined", "ability_fix_name"));
    EXPECT_EQ(repair()->Progress, 0);
    game.Turns(2);
    EXPECT_TRUE(game.Land().HasTask("pasture_ruined"));
    EXPECT_FALSE(game.Land().HasTask("field_grain_ruined"));
}

TEST(ImprovementCosts, ComeBackWholeWhenTheLastHazardIsOver)
{
    Plot game;
    game.Put("pasture");
    game.Use(ChangeImprovementProductivity("pasture", {{"food", 0.5f}, {"luxury", 0.2f}}));
    const auto first = game.AddHazard("first"), second = game.AddHazard("second");
    // Given while the pasture is stopped: the bonus must not show yet, but must not be lost
    // either.
    Global::AddAbsoluteBonusToImprovement("pasture", 1);
    game.Use(ChangeImprovementCostEffect(false, false));

    game.Land().CancelTask(first, false, true);
    // One hazard is gone and the costs are switched on by hand, yet the second hazard still holds
    // the yield at 0.
    game.Use(ChangeImprovementCostEffect(true, false));
    EXPECT_EQ(game.Balance("pasture", "food"), 0);

    game.Land().CancelTask(second, false, true);
    // 0.6 of its own, 1 from the bonus given meanwhile and 0.5 from the change before the hazards:
    // 2.1 in all.
    EXPECT_FLOAT_EQ(game.Balance("pasture", "food"), 0.6f + 1 + 0.5f);
    EXPECT_FLOAT_EQ(game.Balance("pasture", "luxury"), 0.2f);

    game.Ruin("pasture");
    game.Use(ChangeImprovementCostEffect(true, false));
    EXPECT_EQ(game.Land().GetTask("pasture")->Prices["food"], 0) << "a fire that is put out leaves the ruin";
}

TEST(Repairs, GiveARobbedCellItsYieldsBack)
{
    Plot game;
    TaskTemplate::CreateTaskFrom<DespoiledTaskTemplate>(game.Land());
    game.Use(RepairRobberedHouseEffect("Tomb_Aha", "A tomb", {{"luxury", 1.25f}},
                                       RepairRobberedHouseTaskTemplate::OfTomb, 2));
    const auto repair = game.Land().FindTask(RepairRobberedHouseTaskTemplate::TaskName);
    EXPECT_EQ(repair->Task().WorkerAnimationId, "work_man_tomb_builder");
    // The full 1.25 is charged, while the text checked below shows one decimal.
    EXPECT_FLOAT_EQ(game.Balance(repair->Name(), "luxury"), -1.25f);
    EXPECT_TRUE(Holds(repair->DynamicText(), "-1.2 <icon=luxury/>"));
    game.Turns(1);
    // A store of 1 does not cover 1.25, so the text ends with the reason for the lock.
    game.Game().ResourcesContext["luxury"].SetCount(1);
    EXPECT_TRUE(repair->DynamicText().ends_with(LM("random_pharaoh_button_text_locked")));
    game.Game().ResourcesContext["luxury"].SetCount(100);

    game.Turns(1);
    EXPECT_FALSE(game.Land().HasTask("task_despoile_name"));
    EXPECT_FLOAT_EQ(game.Land().ProductivityModifier(), 1);
    TaskTemplate::CreateTaskFrom<UltimateOrderTaskTemplate>(game.Land());
    // Reckoned from a whole 1: had the robbery left a trace on the cell, this would not come to
    // 1.5.
    EXPECT_FLOAT_EQ(game.Land().ProductivityModifier(), 1.5f);
}
