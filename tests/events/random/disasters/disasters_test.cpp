/*
 * Sets off disasters on a prepared map and checks what they ruin, whom they kill and what remains
 * when they end. Village clears the land of wild things and fills the stores, so losses can be
 * traced to the disaster and compared with round numbers. Disasters act partly through tasks on
 * cells and partly through running events, so the tests count both and step the events alone where
 * a whole turn would disturb the result. Chance is bounded by repetition or fixed through an
 * event's own data. Several tests load midway or let two hazards overlap, since the former state
 * must come back whole. The scenes at the end supply the burning or sick cells that some events
 * and tasks need.
 */
#include "core/base/game_session.h"
#include "events/engine/globals.h"
#include "events/random/disasters/epidemic.h"
#include "events/random/disasters/fires.h"
#include "scenes.h"
#include "societies/society_controller.h"
#include "tasks/improvements/buildings/improvement_costs.h"
#include "tasks/land/hazards/curses.h"
#include "tasks/land/hazards/disease.h"
#include "tasks/land/hazards/fire.h"
#include "tasks/land/hazards/mummies.h"
#include "tasks/land/wilderness.h"

namespace {

constexpr auto Fire = FireTaskTemplate::TaskName, Disease = DiseaseTaskTemplate::TaskName;

/// Bare open land with full stores, where only what the test builds can burn or fall.
class Village : public GameDriver {
public:
    // Turns everything but the river into grassland, explored and visible, so a fire finds no fuel
    // except what a test adds. Each store holds 1e5, and later sums rely on it: food and authority
    // together make 2e5.
    explicit Village(const GameStart& start = {}) : GameDriver(start)
    {
        AnswerAll();
        for (const auto& cell : Game().City->GetAllCells()) {
            Wilderness::Strip(*cell);
            cell->SetIsExplored(true);
            cell->SetIsVisible(true);
            if (cell->LandscapeId() != "h_river")
                cell->SetCellLandType(*FindIn(Game().CellLandTypes, "e_grassland"));
        }
        Game().SetPopulationLimit(40);
        Game().SetPopulation(20);
        SetTurn(20);
        FillStores(1e5);
    }

    // Puts exactly one worker into the new building, so a death or an eviction shows as a count of
    // 0.
    CellContext& Employ(std::string_view cellId, std::string_view building)
    {
        Build(Cell(cellId), building);
        Cell(cellId).SetWorkersCount(1);
        return Cell(cellId);
    }

    int Count(std::string_view task) { return Game().City->CellsWithTask(task).size(); }
    // Counts runs, not events: one event can run several times at once, as separate fires do.
    int Runs(std::string_view id)
    {
        return std::ranges::count_if(Game().ActiveEvents(), [&](const auto& run) { return run->Event()->ID == id; });
    }
    /// What the running events together make of the resource.
    float Factor(std::string_view id)
    {
        // Takes the entry for events from the resource's sources, so bonuses from technologies or
        // buildings do not blur the comparison.
        return Resource(id).GetSourceMap()[SourceType::GetByID("events")->Index].GlobalProdBuff;
    }
    // The disease must already be on the cell, since the found task is used without a check.
    // Values such as 0 and 100 take the chance out of dying and infecting.
    void Sicken(CellContext& cell, float lethality, float infectiousness)
    {
        cell.FindTask(Disease)->SetCharacteristic(CharacteristicType::Lethality, lethality);
        cell.FindTask(Disease)->SetCharacteristic(CharacteristicType::Infectiousness, infectiousness);
    }
    /// The fire's own step, without a turn of the realm.
    void Burn()
    {
        Events().Step();
        Settle();
        AnswerAll();
    }
};

}

TEST(Fires, RuinABuildingAndThenBurnItDown)
{
    Village game;
    // Read before the houses are built, so the last check proves that the room they gave is gone
    // with them.
    const int room = game.Game().PopulationLimit();
    game.Build(game.Cell("MH03"), "houses");
    game.Run("RandomFire");
    EXPECT_EQ(game.Dialog()->Fresco, "fire_city");
    game.AnswerAll();

    bool wasRuined = false;
    // Burning down is a matter of chance, so the loop allows 500 steps and stops as soon as
    // nothing is left. The ruin lies between house and bare land, hence the flag is gathered at
    // every step.
    for (int step = 0; step < 500 && game.Cell("MH03").HasAnyImprovement(); ++step) {
        TaskTemplate::CreateTaskFrom<FireTaskTemplate>(game.Cell("MH03")); // again, whenever it has gone out
        game.Burn();
        wasRuined |= game.Cell("MH03").HasTask("houses_ruined");
        // Relighting the same cell must not pile up runs of the event.
        ASSERT_LE(game.Runs("RandomFireExecute"), 1);
    }
    EXPECT_TRUE(wasRuined);
    EXPECT_FALSE(game.Cell("MH03").HasTask("houses") || game.Cell("MH03").HasTask("houses_ruined"));
    EXPECT_EQ(game.Game().PopulationLimit(), room);
}

TEST(Fires, EachKeepTheirOwnRunOverALoadAndEndWithTheSeason)
{
    Village game;
    // One thicket on otherwise bare land gives the fire its fuel, which also selects the wildfire
    // picture.
    game.Cell("MG01").SetCellLandType(*FindIn(game.Game().CellLandTypes, "e_thicket"));
    game.Run("RandomFire");
    EXPECT_EQ(game.Dialog()->Fresco, "fire_wildfire");
    game.AnswerAll();
    // Two propagated fires join the first, which makes the three runs expected after the load.
    for (const char* id : {"MH03", "MH05"})
        game.Game().RunEvent("RandomFirePropagated", &game.Cell(id));
    game.Settle();
    game.SaveAndLoad();
    EXPECT_EQ(game.Runs("RandomFireExecute"), 3);

    // Shortens the season to its last turn, so the next step ends it.
    game.Events().GetEvent("RandomFireFighter")->Duration = 1;
    // Earlier notices are taken away first. The count of 1 afterwards shows that three fires
    // ending together are reported once.
    game.TakeNotices();
    game.Burn();
    EXPECT_EQ(game.Count(Fire), 0);
    EXPECT_EQ(game.Runs("RandomFireExecute"), 0);
    EXPECT_EQ(std::ranges::count(game.TakeNotices(), LM("task_fire_fight_completed")), 1);
}

TEST(Fires, ThatLeapInTheLastTurnDoNotOutliveTheSeason)
{
    for (const int frames : {0, 1, 2}) { // the turn may end at any point of the scheduler's pass
        Village game;
        for (const char* id : {"MH03", "MH05"})
            game.Build(game.Cell(id), "houses");
        game.Run("RandomFire");
        game.AnswerAll();
        // The fire chooses one of the two houses; the other becomes the target it leaps to.
        const auto target = game.Cell("MH03").HasTask(Fire) ? "MH05" : "MH03";
        for (int frame = 0; frame < frames; ++frame)
            GameSession::RunFrame(0.02);
        game.Events().GetEvent("RandomFireFighter")->Duration = 1;
        // Started after the season has been cut to its last turn, so this run has hardly begun
        // when the end comes and must still be cleared with the rest.
        game.Game().RunEvent("RandomFirePropagated", &game.Cell(target));
        game.Burn();
        EXPECT_EQ(game.Count(Fire), 0) << frames;
    }
}

TEST(Hazards, TwoOnOneBuildingLeaveItAsItWas)
{
    for (const bool fireEndsFirst : {true, false}) {
        Village game;
        // Finds the cell anew on each use, because a load lies between the checks.
        const auto field = [&]() -> CellContext& { return game.Cell("MG03"); };
        const auto yield = [&] { return field().FindTask("field_grain")->Sources().Find("food")->Production(); };
        const auto upkeep = [&] { return game.Resource("production").GetProductivityForSource("build_upkeep"); };
        game.Employ("MG03", "field_grain");
        // Gives the field more than its usual yield, so restoring just the standard value of a new
        // field would be noticed.
        game.Use(field(), ChangeImprovementProductivity("field_grain", {{"food", 0.7f}}));
        field().UpdateProductivity();
        const float formerYield = yield(), formerUpkeep = upkeep();
        ASSERT_GT(formerYield, 1.6f);

        TaskTemplate::CreateTaskFrom<FireTaskTemplate>(field());
        ASSERT_TRUE(game.Press(field(), Fire, "ability_fire_fight_name"));
        // A second press is refused because the fire is already being fought.
        EXPECT_FALSE(game.Press(field(), Fire, "ability_fire_fight_name"));
        EXPECT_EQ(upkeep(), 0);
        MummyTaskTemplate::PutOn(field());
        game.Settle();
        game.SaveAndLoad();

        // Both orders are tried. While one hazard remains the yield must stay 0, and the last to
        // go must restore the original, not the zero it may have found on arrival.
        game.Use(field(), RemoveTaskEffect(fireEndsFirst ? Fire : MummyTaskTemplate::TaskName));
        EXPECT_EQ(yield(), 0);
        game.Use(field(), RemoveTaskEffect(fireEndsFirst ? MummyTaskTemplate::TaskName : Fire));
        // Compared exactly: yield and upkeep are to return to the former values without any drift.
        EXPECT_EQ(yield(), formerYield);
        EXPECT_EQ(upkeep(), formerUpkeep);
        EXPECT_TRUE(field().Resource("food").Active());
    }
}

TEST(Epidemics, SpreadToTheNearestWorkersAndAtMostThreeTimesATurn)
{
    Village game;
    CellContext& first = game.Employ("MH03", "houses");
    const auto epidemic = std::static_pointer_cast<Events::RandomEpidemic>(game.Run("RandomEpidemic"));
    EXPECT_EQ(game.ShownDialog(), LM("random_epidemic_title"));
    game.AnswerAll();
    // Nobody dies of it and it infects as strongly as possible, so spreading is all that can
    // happen.
    game.Sicken(first, 0, 100);
    std::vector<CellContext*> near = game.Game().GetNeighbours(first);
    std::erase_if(near, [](CellContext* cell) { return cell->LandscapeId() == "h_river"; });
    // Among the neighbours just this one has a worker, so the disease must go there.
    near[1]->SetWorkersCount(1);
    while (game.Count(Disease) == 1) {
        // Setting the progress back keeps the first disease from running out before it has spread.
        first.FindTask(Disease)->SetProgress(0);
        game.Turns(1);
    }
    ASSERT_TRUE(near[1]->HasTask(Disease));
    EXPECT_EQ(near[1]->FindTask(Disease)->GetCharacteristic(CharacteristicType::Infectiousness), 100);

    // Four attempts in one turn: two cells were sick, three more may follow, and the fourth is
    // refused, which leaves 5.
    for (const char* id : {"MS01", "MS02", "MS03", "MS04"})
        epidemic->Spread(first.GetTask(Disease), game.Cell(id));
    game.Settle();
    EXPECT_EQ(game.Count(Disease), 5);

    for (CellContext* cell : game.Game().City->CellsWithTask(Disease))
        game.Use(*cell, RemoveTaskEffect(Disease));
    // The result is told once no sick cell is left, and the achievement comes a single time.
    game.Settle();
    EXPECT_EQ(game.ShownDialog(), LM("random_epidemic_result_title"));
    EXPECT_EQ(std::ranges::count(game.Achievements, "EVENT_PLAGUE"), 1);
}

TEST(Epidemics, SpareWhoIsBeingHealedButNotWhoIsShutIn)
{
    Village game({.Choices = {"start_land_order"}});
    CellContext& cell = game.Employ("MH03", "houses");
    // No chance of healing, so the cure stays under way while the turns pass.
    game.Run("RandomEpidemic")->Set("HealChance", Json(0));
    game.AnswerAll();
    game.Sicken(cell, 100, 0);
    ASSERT_TRUE(game.Press(cell, Disease, "ability_cure_epidemic"));
    game.Turns(3);
    // Lethality is 100, yet nobody has died in three turns: being treated protects the cell,
    // though it yields no food meanwhile.
    EXPECT_EQ(game.Game().Population(), 20);
    EXPECT_FALSE(cell.Resource("food").Active());

    // Shutting the cell in replaces the cure. It costs two people and the cell's worker, and the
    // land yields food again.
    ASSERT_TRUE(game.Press(cell, Disease, "ability_warrior_stand"));
    EXPECT_EQ(game.Game().Population(), 18);
    EXPECT_EQ(cell.WorkersCount(), 0);
    EXPECT_TRUE(cell.Resource("food").Active());
}

TEST(Epidemics, OfTheLandMapThinOutTheirRegion)
{
    Village game;
    Global::GlobalsEvent().is_hierakonpolis_united = true;
    for (const char* id : {"ED04", "ED05", "ED06"}) {
        game.Cell(id).SetIsExplored(true);
        SocietyController::Instance().CreateSocietyAtVarnuMap(id)->SetControlType(SocietyControlType::Controlled);
        game.Cell(id).SetPopulation(100);
    }
    game.Cell("ED04").SetWorkersCount(1);
    game.Run("RandomEpidemic"); // the city has no buildings, so it waits until the land map is drawn
    // The land map takes several passes to be drawn, so the loop settles until the disease
    // appears, at most a hundred times.
    for (int asked = 0; asked < 100 && !game.Cell("ED04").HasTask(Disease); ++asked)
        game.Settle();
    game.AnswerAll();
    game.Game().RunEvent("RandomEpidemicSpreaded", &game.Cell("ED05"));
    game.Settle();

    const auto people = [&] {
        return std::array{game.Cell("ED04").Population(), game.Cell("ED05").Population(),
                          game.Cell("ED06").Population()};
    };
    // Fetched anew on each call, since the load would leave an older pointer behind.
    const auto epidemic = [&] { return game.Events().GetEvent("RandomEpidemic"); };
    epidemic()->Step();
    // A sick region loses a twentieth a step, rounded to whole people: 100, 95, then 90 from 90.25
    // and 86 from 85.5. The third region was never infected and stays at 100.
    EXPECT_EQ(people(), (std::array{95, 95, 100}));
    game.SaveAndLoad();
    epidemic()->Step();
    EXPECT_EQ(people(), (std::array{90, 90, 100}));
    game.Use(game.Cell("ED04"), RemoveTaskEffect(Disease));
    epidemic()->Step();
    EXPECT_EQ(people(), (std::array{90, 86, 100})) << "who is healed loses nobody any more";
}

TEST(CursedPlace, CutsTheYieldsAndBringsOnlyEvilThatFits)
{
    Village game;
    CellContext& cell = game.Employ("MH03", "houses");
    cell.Resource("food").SetProductivity(1);
    TaskTemplate::CreateTaskFrom<CursedPlaceTaskTemplate>(cell);
    EXPECT_FLOAT_EQ(cell.Resource("food").Source().Production(), 0.6f);
    game.Employ("MH05", "houses");
    // With these two already marked, lion and hyenas no longer fit the cell, which leaves fire,
    // disease and collapse.
    Wilderness::Mark(cell, "task_lion_name");
    Wilderness::Mark(cell, "task_hyenas_name");

    // Four calls for three fitting evils: the last finds none and must pass without a notice,
    // hence the count of 3 below.
    for (int evil = 0; evil < 4; ++evil) {
        CursedPlaceTaskTemplate::RunBadEvent(cell);
        game.Settle();
        game.AnswerAll();
    }
    EXPECT_TRUE(cell.HasTask(Fire) && cell.HasTask(Disease) && cell.HasTask("houses_ruined"));
    EXPECT_EQ(std::ranges::count(game.TakeNotices(), LM("task_cursedplace_notification")), 3);
}

TEST(Weather, ADroughtEndsInATurnOfRainAndKeepsTheDesertRainsWaiting)
{
    Village game;
    float rain = 0;
    // Keeps the last strength of rain that was announced, which is what the player would still
    // see.
    const auto watch = EffectController::Instance().OnRain.Subscribe([&](float value) { rain = value; });
    const float usual = game.Factor("food");
    game.Run("RandomDrought");
    game.Run("RandomSaharaRains");
    game.Turns(3);
    // The drought's strength varies, so it is checked as a loss of about a quarter, give or take
    // 0.06.
    EXPECT_NEAR(game.Factor("food") - usual, -0.25f, 0.06f);
    game.EndTurn();
    EXPECT_EQ(game.ShownDialog(), LM("task_drought_title_end_text"));
    // The desert rains were started too, but the food factor is back at its usual value: they wait
    // until the turn after the drought.
    EXPECT_FLOAT_EQ(game.Factor("food"), usual);
    EXPECT_EQ(game.Events().GetEvent("RandomDrought")->Get<std::vector<std::string>>("_changedUntilEnd").size(), 0);
    EXPECT_EQ(rain, 1);

    game.Turns(1);
    EXPECT_NEAR(game.Factor("food") - usual, 0.15f, 0.06f);
    EXPECT_EQ(rain, 1);
    game.Turns(1);
    EXPECT_EQ(rain, 0);
    game.Turns(4);
    EXPECT_FLOAT_EQ(game.Factor("food"), usual);
}

TEST(Weather, ASandstormLeavesSandByItsStrength)
{
    Village game;
    const float usual = game.Factor("production");
    game.Run("RandomSandstorm");
    // Every sanded cell takes 0.2 from production, so the expected loss follows from the sand
    // actually laid.
    EXPECT_NEAR(usual - game.Factor("production"), 0.2f * game.Count("task_sand_land_name"), 0.001);
    game.Turns(2);
    // The loss passes with the storm, while the sand itself stays on the land.
    EXPECT_FLOAT_EQ(game.Factor("production"), usual);
    EXPECT_GT(game.Count("task_sand_land_name"), 0);
}

TEST(Earthquakes, RuinAFifthOfTheBuildingsWithinBounds)
{
    // The second quake chooses among what still stands: of 16 houses 3 fall, and of the remaining
    // 13 another 2, which makes 5. Of 4 houses 2 fall each time, and a lone one cannot fall twice.
    for (const auto& [built, ruined, ruinedByTwo] : {std::array{1, 1, 1}, {4, 2, 4}, {15, 2, 4}, {16, 3, 5}}) {
        Village game;
        auto cells = game.Game().City->CellsWhere([](CellContext& cell) {
            return IsOneOf(cell.LandscapeId(), {"h_hills", "h_floodplain"});
        });
        for (int house = 0; house < built; ++house)
            game.Build(*cells[house], "houses");
        game.Run("RandomEarthquake");
        EXPECT_EQ(game.Count("houses_ruined"), ruined) << built;
        game.AnswerAll();
        game.Run("RandomEarthquake");
        EXPECT_EQ(game.Count("houses_ruined"), ruinedByTwo) << "what lies in ruins cannot fall again";
    }
}

TEST(Locusts, EatHalfTheFoodAndKillInTheFieldsFirst)
{
    // Integer halves: of 39 food 19 is eaten and 20 stays, of 60 exactly 30. One dies in the first
    // case and three in the second.
    for (const auto& [food, dead] : {std::pair{39, 1}, {60, 3}}) {
        Village game;
        game.Employ("MG03", "field_grain");
        game.Employ("MH03", "houses");
        game.SetStock("food", food);
        game.Run("RandomLocust");
        EXPECT_EQ(game.Stock("food"), food - food / 2);
        EXPECT_TRUE(game.Dialog()->Message().ends_with(LM("random_locust_damage_1", food / 2)
                                                       + LM("random_locust_damage_2", dead)));
        EXPECT_EQ(game.Game().Population(), 20 - dead);
        // The field's worker is among the dead in both cases. Even with three dead the one in the
        // houses lives, as the others come from the people without work.
        EXPECT_EQ(game.Cell("MG03").WorkersCount(), 0);
        EXPECT_EQ(game.Cell("MH03").WorkersCount(), 1);
    }
}

TEST(Floods, AreHeldOffByDykesThatPtahHasWarnedToBuild)
{
    Village game({.Choices = {"start_land_order"}});
    Global::GlobalsEvent().SelectedStartBonusCult = "Ptah";
    game.Employ("MH03", "houses");
    // Damage is made certain, so the unharmed houses at the end are owed to the dykes.
    game.Run("RandomWaterflood")->Set("_damageChance", 1);
    // Ten layers are the most that can be built, after which the button is locked. Each costs
    // three tenths of a worker's food price, rounded up, in production.
    for (int layer = 0; layer < 10; ++layer)
        game.Answer("Build");
    EXPECT_TRUE(game.Dialog()->Buttons[0].IsLocked());
    EXPECT_EQ(game.Stock("production"), 1e5 - 10 * std::ceil(game.Game().WorkerFoodCost() * 0.3f));
    game.Turns(2);
    EXPECT_EQ(game.Count("houses_ruined"), 0);
    EXPECT_EQ(std::ranges::count(game.Achievements, "EVENT_DAM"), 1);
}

TEST(Floods, KillAsAnnouncedAlsoWhereTheHouseIsGone)
{
    for (const bool isGone : {false, true}) {
        Village game({.Choices = {"start_land_order"}});
        Global::GlobalsEvent().SelectedStartBonusCult = "Ptah";
        CellContext& cell = game.Employ("MH03", "houses");
        // The event is kept, because the number of victims it announced is compared with the real
        // loss after the flood.
        const auto flood = game.Run("RandomWaterflood");
        flood->Set("_damageChance", 1);
        game.CloseDialog();
        if (isGone)
            game.Use(cell, RemoveTaskEffect("houses"));
        game.EndTurn();
        game.EndTurn();
        EXPECT_EQ(cell.HasTask("houses_ruined"), !isGone);
        // The flag counts as 0 or 1: the worker drowns with the house, but where the house was
        // removed beforehand he stays at his place.
        EXPECT_EQ(cell.WorkersCount(), isGone);
        // The announced number dies in both cases, even if there is no house left to be hit.
        EXPECT_EQ(game.Game().Population(), 20 - flood->Get<int>("_damagedPopulaion"));
        EXPECT_EQ(Tells(game.Dialog()->Message(), LM("random_waterflood_damage_1", 1)), !isGone);
    }
}

TEST(Floods, ARichOneIsSpentOnceAndUnderHorusOnANeighbour)
{
    Village game;
    Global::GlobalsEvent().SelectedStartBonusCult = "Horus";
    const SocietyContext& neighbour = *SocietyController::Instance().CreateSociety("libyan", "MS05", false);
    // Set to a known level without a notice, so the gift can be measured: 20 becomes 50.
    neighbour.PlayerRelationship().SetLevelSilent(20);
    game.Settle();
    game.AnswerAll();
    game.Run("RandomGoodWaterflood");
    game.Answer("Gift");
    while (game.Dialog())
        game.CloseDialog();
    EXPECT_EQ(neighbour.PlayerRelationship().Level(), 50);
    // Both stores still hold their 1e5, so the gift went to the neighbour and closing the
    // remaining dialogs did not pay it out a second time.
    EXPECT_EQ(game.Stock("food") + game.Stock("authority"), 2e5);

    Global::GlobalsEvent().SelectedStartBonusCult = "Seth";
    game.Run("RandomGoodWaterflood");
    EXPECT_EQ(game.Dialog()->Buttons.size(), 2) << game.ShownDialog();
    EXPECT_TRUE(Tells(game.Dialog()->Message(), "If you say nothing, chance decides."));
    game.CloseDialog();
    // One step of the events is enough for chance to decide, and no turn's income mixes into the
    // sum.
    game.Burn();
    EXPECT_GT(game.Stock("food") + game.Stock("authority"), 2e5) << "who does not choose leaves it to chance";
}

EVENT_SCENE("RandomFireExecute", "RandomFireFighter")
{
    // These events look for something burning, so a fire has to exist before they are shown.
    TaskTemplate::CreateTaskFrom<FireTaskTemplate>(game.Cell("MH01"));
}

EVENT_SCENE("RandomFirePropagated", "RandomFireRuinsDeleted", "RandomFireRuinsCreated")
{
    event.SetCurrentCell(&game.Cell("MH03"));
}

KIND_SCENE("ExtinguishFireTaskTemplate")
{
    CellContext& cell = game.Cell(Global::StartCell());
    // The fire comes first, because the task returned for the scene fights a fire on the same
    // cell.
    TaskTemplate::CreateTaskFrom<FireTaskTemplate>(cell);
    return TaskTemplate::CreateTaskFrom<ExtinguishFireTaskTemplate>(cell);
}

KIND_SCENE("CureDiseaseTaskTemplate")
{
    CellContext& cell = game.Cell("MH13");
    cell.SetIsExplored(true);
    // As with the fire, the cure is created on a cell that is already sick.
    TaskTemplate::CreateTaskFrom<DiseaseTaskTemplate>(cell);
    return TaskTemplate::CreateTaskFrom<CureDiseaseTaskTemplate>(cell);
}
