/*
 * Checks the rules of technologies, gods, wonders, gallery monuments, travels and capital
 * buildings against sums small enough to do by hand. Each test gets its own fixture, and with it a
 * new small world, puts a few records into the game's tables, acts on their contexts and reads
 * back resources, prices and queued events. The two event types above the fixture are registered
 * during static initialisation, before a test runs, so that records can refer to them by name.
 */
#include "small_world.h"

#include "core/base/describe.h"
#include "core/rules/global.h"
#include "events/engine/game_event_controller.h"
#include "events/engine/globals.h"

#include <gtest/gtest.h>

namespace Events {

/// Of a technology that is researched again and again.
struct BetterPots : GameEvent {
    // The tests write and read this through the string "Bonus1", so renaming the member means
    // changing those keys as well.
    int Bonus1 = 0;
    bool ShowInfoOnly = false;
    BOOST_DESCRIBE_CLASS(BetterPots, (GameEvent), (Bonus1, ShowInfoOnly), (), ())
};
/// A god's favour.
struct Favour : GameEvent {
    BOOST_DESCRIBE_CLASS(Favour, (GameEvent), (), (), ())
};

}

static constexpr ClassGetter progressEvents[] = {ClassOf<Events::BetterPots>, ClassOf<Events::Favour>};
static const ClassList& progressList = AllClassLists().emplace_back(progressEvents);

namespace {

struct Progress : testing::Test {
    SmallWorld World;

    // A level of 0 gives a technology that can be researched once; from level 1 it can be
    // repeated, and its price is rounded. The base price of 250 is no whole hundred, which makes
    // that rounding visible.
    TechContext& AddTech(std::string_view id, int level, std::initializer_list<std::string> requirements = {})
    {
        const auto tech = MakeRecord<Tech>();
        tech->ID = id;
        tech->Level = level;
        tech->Requirements = requirements;
        tech->Prices["culture"] = 250;
        tech->EventId = "BetterPots";
        tech->InitializationMap["Bonus1"] = 7;
        // The reference points at the context owned by the game's table. Clearing Techs, or adding
        // the same id again, can leave it dangling, so tests clear the table before they add to
        // it.
        return *(World.Game().Techs[id] = std::make_shared<TechContext>(tech));
    }
    CultContext& AddCult(std::string_view id, float price)
    {
        const auto cult = MakeRecord<Cult>();
        cult->ID = id;
        cult->Prices["food"] = price;
        cult->EventId = "Favour";
        return *(World.Game().Cults[id] = std::make_shared<CultContext>(cult));
    }
    void RunEvents()
    {
        GameEventController::Instance().CheckEvents();
        GameEventController::Instance().CheckFinished();
    }
    void Choose(std::string_view gameParameter) { World.Game().GameParams[gameParameter]->SetSelected(true); }
};

}

TEST_F(Progress, ATechnologyIsPaidForMarkedAndHandedToItsEvent)
{
    World.Game().Techs.clear();
    TechContext& pots = AddTech("pots", 0);
    TechContext& kilns = AddTech("kilns", 0, {"pots"});
    ResourceContext& culture = World.Resource("culture");
    // One short of the price of 250, so the refusal comes from the cost alone.
    culture.SetCount(249);
    EXPECT_FALSE(pots.Research());
    culture.SetCount(500);
    EXPECT_FALSE(kilns.Research()) << "pots come first";

    EXPECT_TRUE(pots.Research());
    EXPECT_TRUE(pots.Explored());
    EXPECT_FLOAT_EQ(culture.Count(), 250);
    EXPECT_TRUE(World.IsQueued("BetterPots"));
    EXPECT_EQ(GameEventController::Instance().GetEvent("BetterPots")->Get("Bonus1"), 7);
    // The 250 left would pay for it exactly, so it is refused for being explored already, not for
    // lack of culture.
    EXPECT_FALSE(pots.Research());
}

TEST_F(Progress, ARepeatableTechnologyGrowsDearerAndWaitsForItsEvent)
{
    World.Game().Techs.clear();
    TechContext &better = AddTech("better", 1), &other = AddTech("other", 1), &plain = AddTech("plain", 0);
    // At level 1 the base of 250 goes up to the next hundred, while plain at level 0 keeps its
    // 250.
    EXPECT_FLOAT_EQ(better.Prices()["culture"], 300) << "in whole hundreds";
    EXPECT_FLOAT_EQ(plain.Prices()["culture"], 250);
    World.Resource("culture").SetCount(10000);

    EXPECT_TRUE(better.Research());
    EXPECT_FLOAT_EQ(World.Resource("culture").Count(), 9700);
    EXPECT_EQ(better.Level(), 2);
    EXPECT_FALSE(better.Explored());
    EXPECT_FLOAT_EQ(better.Prices()["culture"], 400);
    // Researching one repeatable technology also makes the other one dearer, though its own level
    // has not moved. Level 0 is left out of this.
    EXPECT_FLOAT_EQ(other.CostModifier(), 1.1f);
    EXPECT_FLOAT_EQ(plain.CostModifier(), 1);

    // With 9700 culture against a price of 400, only the event still waiting can stop it. A
    // refusal must leave both level and culture as they were.
    EXPECT_FALSE(better.Research()) << "its bonus is still to come";
    EXPECT_EQ(better.Level(), 2);
    EXPECT_FLOAT_EQ(World.Resource("culture").Count(), 9700);
}

TEST_F(Progress, ARepeatableTechnologyCostsWholeHundreds)
{
    const auto tech = MakeRecord<Tech>();
    tech->Level = 1;
    // The fraction is dropped before rounding up: 100.9 becomes 100, already a whole hundred,
    // while 101 goes on to 200 and 325 to 400.
    for (const auto& [base, price] : {std::pair(100.9f, 100), std::pair(101.0f, 200), std::pair(325.0f, 400)}) {
        tech->Prices["culture"] = base;
        EXPECT_EQ(TechContext(tech).Prices()["culture"], price) << base;
    }
}

// Each worship adds 1 to the price of both gods, whichever was honoured. Horus pays 20, Thoth then
// 33 + 1 = 34, and Horus next 20 + 2 = 22, which takes the food from 100 through 80 and 46 to 24.
TEST_F(Progress, AGodIsHonouredForAPriceThatRisesForAll)
{
    World.Game().Cults.clear();
    CultContext &horus = AddCult("horus", 20), &thoth = AddCult("thoth", 33);
    ResourceContext& food = World.Resource("food");
    food.SetCount(19);
    horus.Honor();
    EXPECT_FALSE(World.IsQueued("Favour"));

    food.SetCount(100);
    horus.Honor();
    EXPECT_TRUE(World.IsQueued("Favour"));
    EXPECT_TRUE(Global::GlobalsEvent().CultWorshipped);
    EXPECT_FLOAT_EQ(food.Count(), 80);
    RunEvents();
    thoth.Honor();
    EXPECT_FLOAT_EQ(food.Count(), 46);
    RunEvents();
    // Thoth would cost 35 by now and 46 food covers it, so the price is not what holds him back.
    thoth.Honor();
    EXPECT_FLOAT_EQ(food.Count(), 46) << "once a turn";
    horus.Honor();
    EXPECT_FLOAT_EQ(food.Count(), 24);

    RunEvents();
    // The flag is good for one worship and clears itself. The gift still counts towards the rise,
    // hence 20 + 3 = 23 at the end.
    horus.SetIsZeroPriceEnabled(true);
    horus.Honor();
    EXPECT_FLOAT_EQ(food.Count(), 24) << "a gift";
    EXPECT_FALSE(horus.IsZeroPriceEnabled());
    EXPECT_FLOAT_EQ(horus.WorshipPrice(20), 23);
}

TEST_F(Progress, AWorshipCostsAtLeastOneAndIsCutToTenths)
{
    CultContext& cult = AddCult("horus", 0);
    cult.SetWorshipDiscount({1.05f, 0});
    EXPECT_FLOAT_EQ(cult.WorshipPrice(0), 1);
    cult.SetWorshipDiscount({0.95f, 0});
    // 33 * 0.95 is 31.35, and the second decimal is cut off, not rounded up to 31.4.
    EXPECT_FLOAT_EQ(cult.WorshipPrice(33), 31.3f);
    cult.SetWorshipDiscount({1, -40});
    // 33 - 40 would be negative; the lower limit of 1 applies after the discount.
    EXPECT_FLOAT_EQ(cult.WorshipPrice(33), 1);
}

TEST_F(Progress, SethAddsProtectionWhileHeWatches)
{
    CultContext& seth = AddCult("seth", 1);
    World.Resource("food").SetCount(100);
    Global::GlobalsEvent().SethProtectAmount = 1;
    seth.Honor();
    // The bonus is added to the protection still left and does not replace it, which is why the
    // amount starts at 1 and not at 0.
    EXPECT_EQ(Global::GlobalsEvent().SethProtectAmount, 1 + Global::SethProtectBonus());
    EXPECT_FALSE(World.IsQueued("Favour"));
}

TEST_F(Progress, WithoutGodsOsirisGrowsDearestAndDeedsCostDouble)
{
    Choose("no_gods");
    CultContext &osiris = AddCult("osiris", 5), &horus = AddCult("horus", 5);
    World.Resource("food").SetCount(100);
    osiris.Honor();
    EXPECT_FLOAT_EQ(osiris.WorshipDiscount().AddModifier, 10);
    EXPECT_FLOAT_EQ(horus.WorshipDiscount().AddModifier, Global::CultCostIncrement());

    const auto action = MakeRecord<CultAction>();
    action->Cost["authority"] = 2;
    action->Cost["luxury"] = 3;
    const CultActionContext deed(action);
    EXPECT_FLOAT_EQ(deed.Cost()["luxury"], 6);
    // The first choice stays selected, so both rules now compete. The same deed gives a new answer
    // because its cost is worked out at the call, not when it is made.
    Choose("almighty_gods");
    EXPECT_FLOAT_EQ(deed.Cost()["luxury"], 3) << "mighty gods take no authority, and that rule comes first";
    EXPECT_FALSE(deed.Cost().contains("authority"));
}

TEST_F(Progress, AWonderCostsWhatItsPartsAddUpTo)
{
    GameContext& game = World.Game();
    // Each table holds pointers to a different part type, so the type is taken from the table
    // itself. Cost and bonus start out equal, so a later difference between them comes from the
    // wonder's own sums.
    const auto part = [](auto& table, std::string_view id, int duration, ResourceAmount amount) {
        using Part = typename std::remove_reference_t<decltype(table)>::value_type::second_type::element_type;
        const auto made = std::make_shared<Part>();
        made->DurationModifier = duration;
        made->Cost = made->Bonus = {std::move(amount)};
        table[id] = made;
    };
    part(game.WonderForms, "test_form", 2, {"production", 0});
    part(game.WonderSizes, "colossal", 3, {"luxury", 10});
    part(game.WonderGalleries, "test_gallery", -1, {"production", 50});
    part(game.WonderFinishes, "test_finish", 0, {"luxury", 20});
    Global::GlobalsEvent().WonderDurationModifier = 0.9f;
    Global::GlobalsEvent().ColossalSizeBonusDebuff = 0.8f;

    Wonder wonder;
    wonder.Duration = 10;
    wonder.Cost = wonder.Bonus = {{"production", 100}};
    wonder.FormId = "test_form";
    wonder.SizeId = "colossal";
    wonder.GalleryId = "test_gallery";
    wonder.FinishId = "test_finish";
    EXPECT_EQ(wonder.GetDuration(), 9) << "its parts count only where they can be chosen";
    EXPECT_EQ(wonder.GetCost().size(), 1);

    wonder.CanCustomize = true;
    // The parts add 2 + 3 - 1 + 0 to the base of 10; 14 * 0.9 is 12.6, cut to 12. Without
    // customising it was 10 * 0.9 = 9.
    EXPECT_EQ(wonder.GetDuration(), 12);
    const auto cost = wonder.GetCost(), bonus = wonder.GetBonus();
    // Amounts of the same resource are merged: production is 100 + 0 + 50 and luxury 10 + 20.
    ASSERT_EQ(cost.size(), 2);
    EXPECT_FLOAT_EQ(cost[0].Amount, 150);
    EXPECT_FLOAT_EQ(cost[1].Amount, 30);
    // The debuff touches only the bonus of the colossal size: 10 * 0.8 + 20 = 28. Its cost stays
    // whole.
    EXPECT_FLOAT_EQ(bonus[1].Amount, 28);
    Global::GlobalsEvent().WonderDurationModifier = 0.01f;
    // 14 * 0.01 would be cut to 0, but a wonder takes at least one turn.
    EXPECT_EQ(wonder.GetDuration(), 1);
}

TEST_F(Progress, AMonumentInTheGalleryStaysThereInLaterGames)
{
    const auto tomb = World.Game().GalleryConcepts["Tomb_Aha"];
    EXPECT_FALSE(tomb->Unlocked());
    tomb->SetUnlocked(true);
    tomb->SetYear(-3000);
    GameModelProvider::InstantiateNewGame(false);
    // Fetched after the new game is made, so that the unlocking is looked for in the new model and
    // not in the one it was set on.
    const auto& gallery = GameModelProvider::GetGameModel().GalleryConcepts;
    const auto known = std::ranges::find(gallery, "Tomb_Aha", &GalleryConcept::Id);
    ASSERT_NE(known, gallery.end());
    EXPECT_TRUE((*known)->Unlocked);
    EXPECT_EQ((*known)->Year, -3000);
}

TEST_F(Progress, ATravelNeedsTheOneBeforeIt)
{
    const auto first = MakeRecord<Travel>(), second = MakeRecord<Travel>();
    second->Requirement = "first";
    auto& travels = World.Game().Travels;
    travels["first"] = std::make_shared<TravelContext>(first);
    travels["second"] = std::make_shared<TravelContext>(second);
    EXPECT_TRUE(travels["first"]->CanActivate());
    EXPECT_FALSE(travels["second"]->CanActivate());
    travels["first"]->SetCompleted(true);
    EXPECT_TRUE(travels["second"]->CanActivate());
}

TEST_F(Progress, ABuildingOfTheCapitalTakesItsLevelsOneByOne)
{
    const auto palace = MakeRecord<Building>();
    for (const char* id : {"hall", "tower"}) {
        BuildingLevel& level = *palace->Levels.emplace_back(std::make_shared<BuildingLevel>());
        level.ID = id;
        level.Capacity = 2;
        level.Price = 3;
        level.Complexity = 3;
        level.EventId = "Favour";
    }
    GameContext& game = World.Game();
    const auto building = game.Buildings["palace"] = std::make_shared<BuildingContext>(palace);
    // Exactly enough for one level: three steps of work at 3 production each.
    World.Resource("production").SetCount(9);

    ASSERT_TRUE(building->Build());
    EXPECT_FALSE(building->Build()) << "one at a time";
    game.CurrentBuilding()->SetWorkersCount(3);
    // Three workers exceed the capacity of 2, and the whole request is dropped instead of being
    // lowered to 2.
    EXPECT_EQ(game.CurrentBuilding()->WorkersCount(), 0);
    game.CurrentBuilding()->SetWorkersCount(2);
    EXPECT_EQ(game.BusyWorkers(), 2);

    World.Turn();
    // Two workers do two steps and spend 2 * 3 = 6. The last step uses up the other 3 in the next
    // turn, although two workers are still assigned.
    EXPECT_FLOAT_EQ(World.Resource("production").Count(), 3);
    EXPECT_EQ(game.CurrentBuilding()->Progress(), 2);
    World.Turn();
    EXPECT_EQ(game.CurrentBuilding(), nullptr);
    EXPECT_EQ(building->Level().ID, "tower");
    // A finished level must no longer weigh on the resource's balance per turn.
    EXPECT_FLOAT_EQ(World.Resource("production").Production(), 0);
}
