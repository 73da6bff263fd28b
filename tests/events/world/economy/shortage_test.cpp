/*
 * Checks how a realm is warned and punished when food, luxury, army, production, maat or room runs
 * short, and how it recovers. Most tests set a stock and a net income with SetBalance, or people
 * and limit with Grow, and then read icons, notices, dialogs and yields. A shortage has a
 * beginning and an end, so several tests lift the balance above zero and drop it again to start a
 * new one. The effects on fire and evil events sit in the shared globals, and must go back when
 * the shortage ends. The scenes at the end put a realm into the state that their event needs.
 */
#include "events/world/economy/calamities.h"
#include "events/world/realm.h"
#include "scenes.h"

#include <gtest/gtest.h>

namespace {

/// Something that rules know by its name alone.
void Mark(CellContext& cell, const char* taskName)
{
    const auto task = MakeRecord<CellTask>();
    task->Name = taskName;
    task->Endless = true;
    cell.AddTask(task);
}

// Lets the standing rules run after both numbers are set, so callers can read icons and yields
// straight away.
void Grow(QuietRealm& game, int people, int limit)
{
    game.Game().SetPopulationLimit(limit);
    game.Game().SetPopulation(people);
    game.Settle();
}

}

TEST(Shortage, ANewRealmLacksNothing)
{
    QuietRealm game({.Choices = {"start_land_hell", "start_resettlement_surviving"}});
    EXPECT_EQ(game.Game().EventIcons().Icons().size(), 1u) << "the season's";
}

TEST(Shortage, WarningsComeAndGoAtTheirThresholds)
{
    QuietRealm game;
    game.Game().AddTurn(39);
    // The army is judged by its stock alone here: 10 is enough and 9 is not.
    for (const auto& [army, warns] : {std::pair{9, true}, {10, false}}) {
        game.SetBalance("army", army, 0);
        EXPECT_EQ(game.IconOf("LackOfArmyWarning") != nullptr, warns);
    }
    // At a loss of 1.5 a turn, 2.9 and 3.1 lie on either side of 3, which is two turns' worth.
    for (const auto& [luxury, warns] : {std::pair{2.9f, true}, {0, true}, {3.1f, false}}) {
        game.SetBalance("luxury", luxury, -1.5f);
        EXPECT_EQ(game.IconOf("LackOfLuxuryWarning") != nullptr, warns);
        EXPECT_FALSE(game.IconOf("LackOfLuxury")) << "not before there are kings";
    }
}

TEST(Shortage, StarvingKillsMoreInLaterTimesUntilThereIsFood)
{
    QuietRealm game;
    Grow(game, 5, 9);
    // A stock of 2 cannot bear a loss of 3, so hunger is announced before the turn ends.
    game.SetBalance("food", 2, -3);
    EXPECT_EQ(game.Open("GeneralStarving"), LM("general_starving_descr", -1));
    game.CloseDialog();
    game.EndTurn();
    EXPECT_EQ(game.Game().Population(), 4);
    EXPECT_TRUE(game.NoticeOf("GeneralStarving"));

    game.SaveAndLoad();
    game.Game().AddTurn(155);
    game.EndTurn();
    // Two die in this one turn, where a single person died in the early one.
    EXPECT_EQ(game.Game().Population(), 2);

    // 1 - 0.9 leaves 0.1, so a negative income alone is not hunger while the stock covers it.
    game.SetBalance("food", 1, -0.9f);
    EXPECT_FALSE(game.IconOf("GeneralStarving"));
    game.EndTurn();
    EXPECT_EQ(game.Game().Population(), 2);
}

TEST(Shortage, HelpLeadsToACellWhereTheRemedyCanBeBuilt)
{
    QuietRealm game;
    // A reference, so it shows where the view has moved by the time it is compared.
    const std::string& camera = game.WatchCamera();
    game.SetBalance("food", 0, -1);
    game.Open("GeneralStarving");
    game.Answer("ShowHelp");
    const DialogButton& field = game.Dialog()->Buttons.at(0);
    EXPECT_TRUE(field.IsLocked()) << "only a hill is known";
    EXPECT_EQ(field.Tooltip(), LM("lack_of_luxury_warning_help_target_locked"));

    game.Answer("ShowDialog");
    EXPECT_EQ(game.ShownDialog(), LM("general_starving_title"));
    game.CloseDialog();

    for (const char* building : {"houses", "barraks"})
        game.Build(game.Cell(Global::StartCell()), building);
    game.Run("AncestralDuty");
    game.Answer("ShowMaatHelp");
    EXPECT_TRUE(game.Dialog()->Buttons.at(1).IsLocked()) << "no temple rises among barracks";
    game.Answer(LM("lack_of_maat_warning_help_cemetery_text"));
    EXPECT_EQ(camera, Global::StartCell());
}

TEST(Shortage, WithoutProductionHousesBurnAndBuildingSitesComplain)
{
    QuietRealm game;
    // Bound to the global itself, so each check below sees the current chance without asking
    // again.
    const float& fire = Global::GlobalsEvent().ExtraChanceToRunFire;
    Grow(game, 10, 20);
    game.SetBalance("food", 100, 0);
    game.SetBalance("production", 0, -30);
    // A deep loss goes unmentioned while there is neither a building site nor a house to suffer
    // from it.
    EXPECT_FALSE(game.IconOf("LackOfProduction") || game.NoticeOf("LackOfProduction"));
    Mark(game.Cell("MH01"), "task_improvement_progress_name");
    // Houses on a cell where another society lives are not the realm's own and must not raise the
    // chance of fire.
    game.Populate("MH05");
    Mark(game.Cell("MH05"), "houses");
    // Going above zero ends the shortage, and the next line starts a new one that sees the cells
    // as they are now.
    game.SetBalance("production", 0, 1);
    game.SetBalance("production", 0, -30);
    // These houses are the realm's own but come after the shortage began, so they count only from
    // the next one.
    game.Cell("MH03").SetIsExplored(true);
    Mark(game.Cell("MH03"), "houses");
    game.EndTurn();
    EXPECT_TRUE(game.NoticeOf("LackOfProduction"));
    EXPECT_EQ(fire, 0) << "it began before there were houses, but for those of a neighbour";

    game.SetBalance("production", 0, 1);
    game.SetBalance("production", 0, -30);
    EXPECT_TRUE(game.IconOf("LackOfProduction"));
    EXPECT_FLOAT_EQ(fire, 0.13f);
    // However deep the loss, the chance stops at 1.
    game.SetBalance("production", 0, -2000);
    EXPECT_EQ(fire, 1);
    game.SetBalance("production", 0, 1);
    EXPECT_EQ(fire, 0);
}

TEST(Shortage, TellsOfWorksThatStandStillOnlyWhereThereAreSome)
{
    QuietRealm game;
    const auto work = MakeRecord<CellTask>();
    // Each event is opened with the work earning 0 and then 1; only the second may speak of works
    // standing still.
    for (const auto& [event, resource] :
         {std::pair{"LackOfLuxuryWarning", "luxury"}, {"LackOfLuxury", "luxury"}, {"LackOfProduction", "production"}})
        for (const bool hasWork : {false, true}) {
            game.SetBalance(resource, 0, -2);
            game.AddIncome(resource, "building", hasWork ? 1 : 0, *work);
            game.Events().GetEvent(event)->SafeCall("ShowEffect");
            game.Settle();
            EXPECT_EQ(game.Dialog()->Message().find("works will stand still") != std::string::npos, hasWork) << event;
            game.CloseDialog();
        }
}

TEST(Shortage, WithoutMaatEvilComesMoreOftenAndOtherCausesStay)
{
    QuietRealm game;
    // Stands for another cause of evil events, which the lack of maat must neither overwrite nor
    // remove.
    Global::AddExtraChanceToRunEvilEvents(0.4f);
    Grow(game, 10, 20);
    // The 0.4 stays beneath each result: -6 adds 0.2, -0.3 adds 0.1, -90 adds 1, and a positive
    // net adds nothing.
    for (const auto& [net, chance] : {std::pair{-6.0f, 0.6f}, {-0.3f, 0.5f}, {1, 0.4f}, {-90, 1.4f}, {1, 0.4f}}) {
        game.SetBalance("authority", 0, net);
        // Loading must not add the share a second time.
        game.SaveAndLoad();
        EXPECT_NEAR(Global::GlobalsEvent().ExtraChanceToRunEvilEvents, chance, 1e-5) << net;
    }
    game.SetBalance("authority", 0, -6);
    EXPECT_EQ(game.Open("LackOfMaat"), LM("lack_of_maat_text", LM("bad_events_chance", "+20"), ""));
}

TEST(Shortage, DroppedRitesLightenTheDutyAndCostYieldsUntilMaatIsBack)
{
    QuietRealm game;
    game.SetBalance("authority", 0, -6);
    game.SetBalance("culture", 0, 100);
    // Taken before any rite is dropped, so it is the full yield that must come back at the end.
    const float culture = game.Resource("culture").Production();
    const auto lack = game.Events().GetEvent("LackOfMaat");
    for (int press = 0; press < 5; ++press)
        lack->SafeCall("Discard");
    lack->SafeCall("Recall");
    EXPECT_FLOAT_EQ(FromJson<float>(lack->SafeCall("GetEffect")), 0.15f);
    EXPECT_LT(game.Resource("culture").Production(), culture * 0.9f);
    game.SetBalance("authority", 10, 5);
    EXPECT_FLOAT_EQ(game.Resource("culture").Production(), culture);
}

TEST(Ancestors, ThreeTimesTheirOblivionCoversALossAndLowersUpkeep)
{
    QuietRealm game;
    // Goes through GameContext::Current() at each call and so keeps no reference across
    // SaveAndLoad().
    const auto upkeep = [] {
        const ResourceAmount& rent = FindIn(GameContext::Current().Improvements, "temple")->Rent.at(0);
        return ImprovementModifiers::Of("temple").GetResourceModifierFor(rent.ResourceId,
                                                                         ImprovementModifiersType::Rent);
    };
    // Each use takes 0.15 off the full upkeep, not off what is left: the second gives 0.7, where
    // 0.85 × 0.85 would be 0.7225.
    for (const float share : {0.85f, 0.7f, 0.55f}) {
        game.SetBalance("authority", 0, -5);
        game.Open("LackOfMaat");
        game.Answer("RunAncestorsOblivion");
        EXPECT_EQ(game.ShownDialog(), LM("event_ancestors_oblivion_header"));
        game.CloseDialog();
        // The loss of 5 is not merely made good: 2 a turn remain.
        EXPECT_FLOAT_EQ(game.Resource("authority").Production(), 2);
        EXPECT_FLOAT_EQ(upkeep().MultiplyModifier, share);
        EXPECT_FLOAT_EQ(Global::GlobalsEvent().WonderRentDiscount, share) << "great works save as much";
        game.EndTurn();
        game.EndTurn();
        game.SaveAndLoad();
    }
    // Three uses are the most, so in a fourth shortage the button is locked.
    game.SetBalance("authority", 0, -5);
    game.Open("LackOfMaat");
    EXPECT_TRUE(game.Dialog()->Buttons.at(1).IsLocked());
}

TEST(Ancestors, CostScoreOnlyWhereItIsCounted)
{
    for (const char* mode : {"company_full", "company_sandbox"}) {
        QuietRealm game({.Choices = {mode}});
        game.SetBalance("authority", 0, -5);
        game.Open("LackOfMaat");
        const std::string price = game.Dialog()->Buttons.at(1).Tooltip();
        game.Answer("RunAncestorsOblivion");
        // The first letter is left out of the search so that the word is found with a capital or
        // without.
        for (const std::string& text : {price, game.Dialog()->Message()})
            EXPECT_EQ(text.find("inal score") != text.npos, mode == std::string("company_full")) << text;
    }
}

TEST(Overpopulation, WarnsAtTheLimitAndCostsYieldsAboveIt)
{
    QuietRealm game;
    Grow(game, 10, 10);
    EXPECT_TRUE(game.IconOf("OverpopulationWarning"));

    // One person too many already costs a fifth: 1.5 × 0.8 = 1.2. At double the limit it is half,
    // 0.75.
    for (const auto& [people, lost] : {std::pair{11, 0.2f}, {12, 0.3f}, {20, 0.5f}}) {
        Grow(game, people, 10);
        EXPECT_FALSE(game.IconOf("OverpopulationWarning"));
        EXPECT_FLOAT_EQ(game.Resource("authority").Production(), 1.5f * (1 - lost));
    }
    game.SaveAndLoad();
    Grow(game, 10, 10);
    EXPECT_FALSE(game.IconOf("GeneralOverpopulation"));
    EXPECT_FLOAT_EQ(game.Resource("authority").Production(), 1.5f);

    // A limit of 0 must still give a usable percentage.
    Grow(game, 3, 0);
    EXPECT_EQ(game.Open("GeneralOverpopulation"), LM("general_overpopulation_descr", 10));
}

TEST(Overpopulation, CostsWhatWasToldBeforehand)
{
    QuietRealm game;
    // Runs through 11 to 15 people for a limit of 10, and 101 to 150 for a limit of 100.
    for (const int limit : {10, 100})
        for (int people = limit + 1; people <= limit * 3 / 2; ++people) {
            Grow(game, people - 1, limit);
            // Asks for the loss with one more person while that person is not there yet; the next
            // call of Grow makes it true.
            const int told = Events::GeneralOverpopulation::GetPercentLost(1);
            Grow(game, people, limit);
            // 1.5 is the whole yield, so a production of 1.2 means that 20 % is lost. Rounding
            // below takes out the float error.
            const float lost = 100 * (1 - game.Resource("authority").Production() / 1.5f);
            EXPECT_EQ(told, std::lround(lost)) << people << " of " << limit;
            EXPECT_EQ(game.Open("GeneralOverpopulation"), LM("general_overpopulation_descr", told));
            game.CloseDialog();
        }
}

TEST(Overpopulation, OfOneCellEatsAShareOfItsYields)
{
    QuietRealm game;
    Grow(game, 5, 10);
    // The loss is booked as a negative yield under its own source, hence the sign.
    const auto lost = [&] { return -game.Resource("food").GetProductivityForSource("overpopulation"); };
    const auto holds = [&](int capacity) {
        game.Cell(Global::StartCell()).SetBaseCapacity(capacity);
        game.Settle();
    };
    holds(3);
    CellContext& cell = game.Cell(Global::StartCell());
    cell.Resource("food").SetProductivity(2);
    cell.SetWorkersCount(3);
    game.Game().RunEvent("CellOverpopulation", &cell);

    // Three workers stay throughout, so each place missing costs 1 food. The last pair shows that
    // room for all ends the event.
    for (const auto& [capacity, food] : {std::pair{3, 0.0f}, {2, 1}, {1, 2}, {3, 0}}) {
        holds(capacity);
        EXPECT_FLOAT_EQ(lost(), food) << capacity;
        EXPECT_EQ(game.Events().IsEventActive("CellOverpopulation"), food > 0) << capacity;
    }
}

TEST(WrathOfGods, DrainsMaatForFiveTurns)
{
    QuietRealm game;
    game.Resource("authority").SetCount(20);
    game.Game().FindEvent("GeneralWrathOfGods")->Set("MaatDebuff", 2.5);
    game.Run("GeneralWrathOfGods");
    EXPECT_EQ(game.Open("GeneralWrathOfGods"), LM("general_wrath_of_gods_text", "2.5", 5));
    game.CloseDialog();
    for (int turn = 0; turn < 5; ++turn)
        game.EndTurn();

    // Five turns of 1.5 earned and 2.5 drained: 20 + 7.5 - 12.5 = 15.
    EXPECT_FLOAT_EQ(game.Resource("authority").Count(), 15);
    EXPECT_FLOAT_EQ(game.Resource("authority").Production(), 1.5f);
    EXPECT_EQ(game.Open("GeneralWrathOfGods"), LM("general_wrath_of_gods_completed", "2.5"));
    EXPECT_EQ(game.Game().GetEvent<Events::GeneralWrathOfGods>()->MaatDebuff, 0);
}

// One person above whatever limit the scene's realm has is enough to be overcrowded.
EVENT_SCENE("GeneralOverpopulation")
{
    game.Game().SetPopulation(game.Game().PopulationLimit() + 1);
}

EVENT_SCENE("CellOverpopulation")
{
    CellContext& home = game.Cell(Global::StartCell());
    home.SetBaseCapacity(2);
    home.SetWorkersCount(2);
    // Lowered only after the two workers are in place, which leaves one too many.
    home.SetBaseCapacity(1);
    event.SetCurrentCell(&home);
}
