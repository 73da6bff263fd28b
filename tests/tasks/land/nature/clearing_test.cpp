/*
 * Clears plants, sand, curses, villages and other marks from a cell and checks what the work costs
 * while it runs and what it pays at its end. Clear marks a cell with a task name and starts the
 * clearing, which then runs as the cell's active effect task, while the plant and thicket tests
 * press the real buttons instead. Turns are passed for the cell, and stocks, yields, notices and
 * remaining tasks are compared with the state before. The last tests change the type of the land
 * itself, by work or directly through an effect.
 */
#include "tasks/improvements/buildings/build_menu.h"
#include "tasks/improvements/buildings/construction.h"
#include "tasks/land/nature/clearing.h"
#include "tasks/land/nature/land_change.h"
#include "tasks/land/nature/vegetation.h"
#include "tasks/land/wilderness.h"

#include <set>

namespace {

using Texts = Wilderness::Texts;

// The lookup is dereferenced without a check, so the id must exist in the current game.
void SetLand(CellContext& cell, std::string_view id)
{
    cell.SetCellLandType(*FindIn(GameContext::Current().CellLandTypes, id));
}

/// Starts the clearing of a task that has nothing but its name.
CellContext::TaskPtr Clear(CellContext& cell, const std::string& name)
{
    // The mark comes first because the effect works on a task of that name. The effect is resolved
    // with the cell as its source, which makes the new work the cell's active effect task and lets
    // callers read its text and turns from the result.
    Wilderness::Mark(cell, name);
    Events::CellSource::Resolve(cell, ExterminateTaskEffect(name));
    return cell.ActiveEffectTask();
}

// Returns the same region each time, stripped and explored. The threat level is set last and by
// the caller.
CellContext& BareRegion(Wilderness& game, int threat)
{
    CellContext& region = game.Cell("ED03");
    Wilderness::Strip(region);
    region.SetIsExplored(true);
    region.SetThreatLevel(threat);
    return region;
}

}

TEST(Plants, AddToTheWorkAndPayOnceWhenTheyAreCleared)
{
    Wilderness game("h_shore");
    SetLand(game.Land(), "e_swamp_gathering");
    // Food and Production are the yields while the plant stands, Turns is the length of the work,
    // and the paid amounts arrive once at its end. Papyrus, for example, lifts both yields from 1
    // to 1.1 and pays 4 of each after four turns.
    const struct {
        std::shared_ptr<TaskTemplateSource> Kind;
        const char* Button;
        float Food, Production;
        int Turns;
        float FoodPaid, ProductionPaid;
        const char* Notice;
    } plants[] = {
        {std::make_shared<PapyrusTaskTemplate>(), "ability_papyrus_name", 1.1f, 1.1f, 4, 4, 4,
         "Papyrus brought in: +4 <icon=hammer/> +4 <icon=spike/>"},
        {std::make_shared<WildCerealsTaskTemplate>(), "ability_exterminate_wildcereals_name", 1.2f, 1, 4, 8, 0,
         "The wild grain is cut: +8 <icon=spike/>"},
        {std::make_shared<FertileGladeTaskTemplate>(), "ability_fertileglade_gather_name", 1, 1, 3, 8, 0,
         "The glade is picked bare: +8 <icon=spike/>"},
    };
    for (const auto& plant : plants) {
        SCOPED_TRACE(plant.Button);
        TaskTemplate::CreateTaskFrom(plant.Kind, game.Land());
        // The plant is the first task in the list because each round ends with an empty cell.
        const std::string name = game.Land().AssignedTasks().at(0)->Name();
        game.Press(game.Land(), name, plant.Button);
        // Taking the worker away abandons the work just started. The plant must survive this with
        // its bonus intact, and the second press below starts from the beginning.
        game.Land().RemoveWorker();
        game.Land().AddWorker();
        EXPECT_FLOAT_EQ(game.Yield("food"), plant.Food) << "work that is given up changes nothing";
        EXPECT_FLOAT_EQ(game.Yield("production"), plant.Production);

        const float food = game.Stock("food"), production = game.Stock("production");
        ASSERT_TRUE(game.Press(game.Land(), name, plant.Button));
        // Stops one turn short of the end to look at the cell while work goes on: it yields no
        // food and the text shows one turn left. Papyrus with its four turns passes three here.
        game.Pass(plant.Turns - 1);
        EXPECT_EQ(game.Yield("food"), 0);
        EXPECT_TRUE(game.Land().ActiveEffectTask()->DynamicText().ends_with("Turns left: 1"
                                                                            + LM("tooltip_stop_production_text")));
        game.Pass(1);
        EXPECT_FLOAT_EQ(game.Stock("food"), food + plant.FoodPaid);
        EXPECT_FLOAT_EQ(game.Stock("production"), production + plant.ProductionPaid);
        EXPECT_EQ(game.TakeNotices(), Texts{plant.Notice});
        EXPECT_EQ(game.Land().TasksCount(), 0u);
        EXPECT_FLOAT_EQ(game.Yield("food"), 1);
    }

    // Each of these plants needs its own kind of land, so creation gives an empty result on the
    // other swamp type, and for the glade in the wadi.
    SetLand(game.Land(), "e_swamp_hunting");
    EXPECT_FALSE(TaskTemplate::CreateTaskFrom<PapyrusTaskTemplate>(game.Land()));
    EXPECT_FALSE(TaskTemplate::CreateTaskFrom<WildgroveTaskTemplate>(game.Land()));
    game.Land().SetCellLandscape(*FindIn(game.Game().CellLandscapes, "h_wadi"));
    EXPECT_FALSE(TaskTemplate::CreateTaskFrom<FertileGladeTaskTemplate>(game.Land()));
}

TEST(Plants, GiveWayToABuildingButRichSoilStays)
{
    Wilderness game("h_floodplain");
    SetLand(game.Land(), "e_grassland");
    const auto soil = TaskTemplate::CreateTaskFrom<FertileLandTaskTemplate>(game.Land());
    TaskTemplate::CreateTaskFrom<FertileGladeTaskTemplate>(game.Land());
    // The whole bonus comes from the soil, since a glade leaves the yield at 1. That makes the
    // last check of this test a clear sign that the soil is still there.
    EXPECT_FLOAT_EQ(game.Yield("food"), 1.5f);
    EXPECT_TRUE(soil->DynamicText().ends_with("+50% <icon=spike/>"));
    game.Pass(2);

    game.Game().ResourcesContext["production"].SetCount(100);
    game.Use(CreateImprovementEffect(GetImprovement("pasture")));
    game.Pass(1);
    EXPECT_EQ(game.TakeNotices(), Texts{"Lost to a new building: Fertile glade"});
    game.Pass(20);
    game.PlaceWorker(game.Land());
    const auto pasture = game.Land().FindTask("pasture");
    ASSERT_TRUE(pasture);
    // The pasture's own price for food is multiplied by the same 1.5, so the soil outlived the
    // building work that removed the glade.
    EXPECT_FLOAT_EQ(pasture->Sources().Find("food")->Production(), 1.5f * pasture->Record()->Prices["food"]);
}

TEST(Clearing, OfWhatIsGonePaysNothingAndTellsNothing)
{
    Wilderness game;
    Clear(game.Land(), "task_acacia_name");
    // Neither call may add anything: the acacias are already being cleared and there is no flint.
    // The two tasks counted are the acacias and their clearing.
    game.Use(ExterminateTaskEffect("task_acacia_name"));
    game.Use(ExterminateTaskEffect("task_flint_name"));
    EXPECT_EQ(game.Land().TasksCount(), 2u);
    const float production = game.Stock("production");

    // The acacias vanish by another way while the work is still running. When its time is up it
    // finds nothing to clear, so it must end silently, and the yield must be back at 1.
    game.Use(RemoveTaskEffect("task_acacia_name"));
    game.Pass(4);

    EXPECT_EQ(game.Stock("production"), production);
    EXPECT_EQ(game.TakeNotices(), Texts{});
    EXPECT_FLOAT_EQ(game.Yield("production"), 1);
}

TEST(Clearing, OfSandQuagmiresAndCursesNeedsAWorker)
{
    Wilderness game;
    const struct {
        const char *Name, *Text, *Notice;
    } cases[] = {{"task_sand_land_name", "Clearing sand", "The sand is cleared away"},
                 {"task_deepquagmire_name", "Draining the quagmire", "The quagmire is drained"},
                 {"task_cursedplace_name", "Lifting the curse", "The curse is lifted"}};
    const int people = game.Game().Population();
    for (const auto& [name, text, notice] : cases) {
        Clear(game.Land(), name);
        // Withdrawing the worker cancels work in progress. The work started next has no worker at
        // all, so five turns go by and it still shows four turns left. It finishes four turns
        // after a worker arrives.
        game.Land().RemoveWorker();
        EXPECT_FALSE(game.Land().ActiveEffectTask());
        const auto work = Clear(game.Land(), name);
        game.Pass(5);
        EXPECT_TRUE(Tells(work->DynamicText(), text) && Tells(work->DynamicText(), "Turns left: 4\n"));
        game.Land().AddWorker();
        game.Pass(4);
        EXPECT_EQ(game.Land().TasksCount(), 0u);
        EXPECT_EQ(game.TakeNotices(), Texts{notice});
    }
    EXPECT_EQ(game.Game().Population(), people);

    CellContext& region = BareRegion(game, 2);
    const auto work = Clear(region, "task_varnu_cursed_lands_name");
    // A region behaves differently from a cell of the city: its work stays assigned after the
    // worker has come and gone.
    ASSERT_TRUE(region.AddWorker() && region.RemoveWorker());
    EXPECT_TRUE(region.IsAssigned(*work));
    EXPECT_TRUE(work->DynamicText().ends_with("Turns left: 6" + LM("tooltip_stop_production_text")));
}

TEST(Clearing, TellsItsEndInTheLanguageOfThatDay)
{
    Wilderness game;
    for (const auto& [name, notice] : {std::pair("task_acacia_name", "Die Akazien sind gefällt: +12 <icon=hammer/>"),
                                       {"task_sand_land_name", "Der Sand ist fortgeräumt"}}) {
        Clear(game.Land(), name);
        // The language changes after the work has started and before it ends, so a notice worded
        // at the start would come out in English.
        LocalizationManager::LoadLanguage("de_de");
        game.Pass(5);
        const Texts notices = game.TakeNotices();
        // The language is shared by the whole program. It is set back before the check, so that
        // the next round and later tests do not run in German.
        LocalizationManager::LoadLanguage("en_us");
        EXPECT_EQ(notices, Texts{notice});
    }
}

TEST(Clearing, OfAVillageFindsAnyResource)
{
    Wilderness game;
    game.Game().SetPopulation(10);
    const struct {
        CellContext& Cell;
        int Turns, Least, Most, Culture;
    } places[] = {{game.Land(), 3, 5, 15, 10}, {BareRegion(game, 2), 5, 10, 30, 6}};
    for (const auto& place : places) {
        std::map<std::string, std::set<int>> finds;
        for (int search = 0; search < 200; ++search) {
            const auto ids = {"authority", "production", "luxury", "food", "culture", "army"};
            // Empties all six stocks before each search, so that a positive stock afterwards is
            // what this search found.
            for (const char* id : ids)
                game.Game().ResourcesContext[id].SetCount(0);
            ASSERT_EQ(Clear(place.Cell, "task_abandonedvillage_name")->TurnsLeft(), place.Turns);
            Wilderness::Pass(place.Cell, place.Turns);
            for (const std::string id : ids)
                if (game.Stock(id) > 0)
                    finds[id].insert(game.Stock(id)), finds[id == "culture" ? id : "others"].insert(game.Stock(id));
        }
        // Seven keys are the six resources and "others", which gathers the finds of all but
        // culture. Culture pays one fixed amount, while the rest must reach both ends of their
        // range, such as 5 and 15 on the land, within the 200 searches.
        EXPECT_EQ(finds.size(), 7u);
        EXPECT_EQ(finds["culture"], std::set{place.Culture});
        EXPECT_EQ(*finds["others"].begin(), place.Least);
        EXPECT_EQ(*finds["others"].rbegin(), place.Most);
    }
}

TEST(Clearing, WinsSavagesOverAndHonoursTheRiverGod)
{
    Wilderness game;
    const int people = game.Game().Population();
    const auto talks = Clear(game.Land(), "task_savages_name");
    EXPECT_TRUE(Tells(talks->DynamicText(), "Chance a turn: 50%. Workers gained: 1"));
    EXPECT_EQ(game.Yield("food"), 0);
    // At 50% a turn, thirty failures in a row have a chance of about one in a billion, so the
    // talks can be taken as finished.
    game.Pass(30);
    EXPECT_EQ(game.Game().Population(), people + 1);
    EXPECT_EQ(game.Land().TasksCount(), 0u);
    EXPECT_EQ(game.TakeNotices(), Texts{"Savages have joined us. Workers gained: 1"});

    Clear(game.Land(), "task_rivergod_name");
    game.SaveAndLoad();
    EXPECT_TRUE(Tells(game.Land().ActiveEffectTask()->DynamicText(), "+1 <icon=maat/>"));
    EXPECT_EQ(game.Yield("authority"), 1);
    EXPECT_EQ(game.Yield("food"), 0);
    // The honour lasts as long as the worker stays. Sending him away ends it, so authority falls
    // back to 0 and food returns to 1 although a worker is there again.
    game.Land().RemoveWorker();
    game.Land().AddWorker();
    EXPECT_EQ(game.Yield("authority"), 0);
    EXPECT_EQ(game.Yield("food"), 1);
}

TEST(Clearing, OfClayPaysItsLastYield)
{
    Wilderness game;
    game.Land().Resource("production").SetProductivity(1.5f);
    Wilderness::Mark(game.Land(), "task_goodclay_name")->SetComplexity(5);
    EXPECT_TRUE(Tells(Clear(game.Land(), "task_goodclay_name")->DynamicText(), "+1.9 "));
    const float production = game.Stock("production");
    game.Pass(1);
    // The payment equals the rounded figure promised in the text, and the worker has left the cell
    // when the work is done.
    EXPECT_FLOAT_EQ(game.Stock("production"), production + 1.9f);
    EXPECT_EQ(game.Land().WorkersCount(), 0);
}

TEST(Thickets, AreClearedOnceThePeopleKnowHow)
{
    constexpr auto Thicket = WildgroveTaskTemplate::TaskName, Button = ClearLandEffect::Thicket;
    Wilderness game("h_floodplain");
    SetLand(game.Land(), "e_thicket");
    // Put there for the end of the test, where it is the one task left, wears the icon of the new
    // land and offers the pasture.
    TaskTemplate::CreateTaskFrom<ImprovementsTaskTemplate>(game.Land());
    TaskTemplate::CreateTaskFrom<WildgroveTaskTemplate>(game.Land());
    game.SaveAndLoad();
    EXPECT_FALSE(game.Press(game.Land(), Thicket, Button));
    EXPECT_TRUE(Tells(game.ButtonText(Button), "Needs knowledge"));
    EXPECT_TRUE(Tells(game.Land().FindTask(Thicket)->DynamicText(), "\n+0.4 <icon=spike/> +0.6 <icon=hammer/>"));

    bool isShownAnew = false;
    // The subscription is held in a variable so that it is alive when the tech is explored. The
    // view must be told of that, because the button's text depends on it.
    const Subscription view = game.Land().FindTask(Thicket)->SubscribeView([&] { isShownAnew = true; });
    FindIn(game.Game().Techs, "tech_public_works")->SetExplored();
    EXPECT_TRUE(isShownAnew);
    EXPECT_FALSE(Tells(game.ButtonText(Button), "Needs knowledge"));
    game.TakeNotices();
    ASSERT_TRUE(game.Press(game.Land(), Thicket, Button));
    // Lowers the yields during the work and lifts them again once it is over. The land changes in
    // between, so both the payment of 5 and the new yields must be free of the reduction.
    game.Land().AddProductivityModifier(-50);
    game.Pass(3);
    game.SaveAndLoad();
    EXPECT_EQ(game.Yield("food"), 0);
    const float production = game.Stock("production");
    game.Pass(1);
    game.Land().AddProductivityModifier(50);

    EXPECT_EQ(game.Land().LandTypeId(), "e_savanna");
    EXPECT_FLOAT_EQ(game.Stock("production"), production + 5);
    EXPECT_EQ(game.TakeNotices(), Texts{"The thicket is cleared: +5 <icon=hammer/>"});
    // The thicket's share is taken out and the savanna's put in: food is 1 - 0.4 + 1.4 = 2, and
    // production is 1 - 0.6 + 0.3 = 0.7.
    EXPECT_FLOAT_EQ(game.Yield("food"), 1 - 0.4f + 1.4f) << "what had halved the yields has left no trace";
    EXPECT_FLOAT_EQ(game.Yield("production"), 1 - 0.6f + 0.3f);
    ASSERT_EQ(game.Land().TasksCount(), 1u);
    EXPECT_EQ(game.Land().AssignedTasks()[0]->Task().TaskIconId, "icon_e_savanna");
    EXPECT_NE(game.ButtonText(Improvement::ToAbilityName("pasture")), "");
}

TEST(Thickets, AndSwampsMayAlsoGoByOtherMeans)
{
    Wilderness game;
    // Timber is paid for the wildgrove and for no other land here. A notice needs an icon: the
    // first row shows its own text, the drained swamp falls back on a standard one, and effects
    // with an empty icon stay silent. The last row has a swamp task on grassland, where the effect
    // finds nothing to change.
    const struct {
        const char *From, *Task;
        ChangeLandEffect Effect;
        const char* To;
        float Timber;
        Texts Notices;
    } cases[] = {
        {"e_wildgrove", "task_wildgrove_name", {"icon_acacia", "menu_red", "Burnt"}, "e_grassland", 5, {"Burnt"}},
        {"e_wildgrove", "task_wildgrove_name", {"", "menu_gray"}, "e_grassland", 5, {}},
        {"e_thicket", "task_wildgrove_name", {}, "e_savanna", 0, {}},
        {"e_swamp_hunting", "task_swamp_name", {"icon_axe", "menu_gray"}, "e_savanna", 0, {"The swamp is drained"}},
        {"e_swamp_gathering", "task_swamp_name", {}, "e_savanna", 0, {}},
        {"e_grassland", "task_swamp_name", {"icon_axe", "menu_gray"}, "e_grassland", 0, {}},
    };
    for (const auto& change : cases) {
        SCOPED_TRACE(change.From);
        SetLand(game.Land(), change.From);
        Wilderness::Mark(game.Land(), change.Task);
        const float production = game.Stock("production");
        game.Use(change.Effect);
        EXPECT_EQ(game.Land().LandTypeId(), change.To);
        // The task goes exactly when the land changes. In the last row the land stays grassland,
        // so the mark must stay as well.
        EXPECT_EQ(game.Land().HasTask(change.Task), game.Land().LandTypeId() == change.From);
        EXPECT_FLOAT_EQ(game.Stock("production"), production + change.Timber);
        EXPECT_EQ(game.TakeNotices(), change.Notices);
        EXPECT_EQ(game.Land().TerrainId(), "Base");
    }
}
