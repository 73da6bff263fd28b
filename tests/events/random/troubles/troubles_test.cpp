/*
 * Plays out crime, corruption and unrest in a small realm and checks what they do to stocks,
 * population, tasks and societies. TroubledRealm sets up the land, and its helpers bring a riot to
 * the stage a test needs: Riot starts one with a chosen cause, and Rebellion drives it on to
 * revolt. The tests then overwrite the events' internal chances by field name, step the events and
 * answer the dialogs, so that the outcome does not hang on luck.
 */
#include "events/random/troubles/criminals.h"
#include "events/random/troubles/unrest.h"
#include "scenes.h"
#include "societies/conquest/raid.h"
#include "societies/dealings.h"
#include "societies/troubles/cell_states.h"

namespace {

constexpr auto Robbed = DespoiledTaskTemplate::TaskName;
constexpr auto Rioting = UnrestTaskTemplate::TaskName;

/// Ten people, of whom one works, in a house on MH03. The nome is free, the tribe too.
class TroubledRealm : public Dealings {
public:
    TroubledRealm()
    {
        // Both places are emptied first, so that the worker set on the house below is the only one
        // and the tests can expect the riot there.
        Village().RemoveWorkers();
        Region().RemoveWorkers();
        House().SetIsExplored(true);
        House().SetIsVisible(true);
        Build(House(), "houses");
        House().SetWorkersCount(1);
        AnswerAll();
        // Filled last, after the answers, which may cost something: the tests count from a stock
        // of 1000.
        FillStores();
    }

    CellContext& House() { return Cell("MH03"); }

    /// A turn of the running events alone, until it holds.
    void StepUntil(const std::function<bool()>& holds)
    {
        // The condition is asked before each step, so nothing is stepped if it already holds. The
        // limit of 20 makes an event that never gets there fail instead of hanging the test.
        for (int step = 0; step < 20 && !holds(); ++step) {
            Events().Step();
            Settle();
        }
        // A failed ASSERT returns from this helper only; the calling test goes on with its next
        // line.
        ASSERT_TRUE(holds());
    }

    std::shared_ptr<Events::RandomUnrest> Riot(const char* cause)
    {
        const auto unrest = Game().RunEvent<Events::RandomUnrest>();
        // The cause is replaced right after the run and before Settle, so that the caller and not
        // the event decides it.
        unrest->UnrestType = cause;
        Settle();
        return unrest;
    }

    /// Leaves the rebellion's dialog on screen.
    std::shared_ptr<Events::RandomUnrest> Rebellion()
    {
        const auto unrest = Riot("high_taxes");
        CloseDialog();
        // One chance is put below zero and the other at a full hundred, so that the riot grows
        // into a rebellion instead of ending by luck.
        unrest->Set("_riotCompletedChances", -1);
        unrest->Set("_riotExtendedChances", 100);
        StepUntil([] { return Dialog(); });
        // The first dialog that shows up is closed as well. The one that callers answer with
        // "Crush" comes after it.
        CloseDialog();
        return unrest;
    }

    // Shifts the trouble from the house to the nome: with nobody working on the house and the nome
    // controlled, callers find the riot's effects on Region().
    void RuleTheNomeAlone()
    {
        House().RemoveWorkers();
        Nome().SetControlType(SocietyControlType::Controlled);
        Settle();
        AnswerAll();
    }
};

}

EVENT_SCENE("RandomCorruption", "RandomGreatHuman")
{
    // Corruption cannot start without a palace, as the Corruption test below shows.
    game.Build(game.Cell("MH11"), "palace");
}

TEST(Criminals, RobEachCellOnceAndAreCaughtForFood)
{
    TroubledRealm game;
    Global::GlobalsEvent().is_hierakonpolis_united = false;
    const auto band = game.Run("RandomCriminals");
    // Both are read before the first answer, because searching changes them: the second search
    // costs 1 more, and two of them raise the chance by 10. With a price of 10 the food ends at
    // 1000 - 10 - 11 = 979.
    const int price = band->Get<int>("_currentFoodExpensions"), chance = band->Get<int>("_chanceToBeBusted");
    game.Answer("Look for them");
    game.Answer("Look for them");
    EXPECT_EQ(game.Stock("food"), 1000 - price - (price + 1));
    EXPECT_TRUE(Says(game.Dialog()->Message(), "catch them: " + std::to_string(chance + 10)));
    game.CloseDialog();

    // Being caught is ruled out and a crime made certain, so the steps below must lead to a
    // robbery.
    band->Set("_chanceToBeBusted", -1);
    band->Set("_crimeChance", 101);
    // Two steps, yet production falls by 300 only once, from 1000 to 700: a cell that already
    // bears the robbed task is not robbed again.
    for (int turn = 0; turn < 2; ++turn)
        game.Events().Step();
    game.Settle();
    EXPECT_TRUE(game.House().HasTask(Robbed));
    EXPECT_EQ(game.Stock("production"), 700);
    EXPECT_TRUE(Says(game.TakeNotices().back(), "-300"));

    band->Set("_chanceToBeBusted", 100);
    game.StepUntil([&] { return band->Finished(); });
    EXPECT_EQ(game.ShownDialog(), "Caught");
    EXPECT_FALSE(IsOneOf("EVENT_DETECTIVE", game.Achievements));
}

TEST(Criminals, ARingStaysOnTheLandMapAfterALoad)
{
    TroubledRealm game;
    CellContext& nome = game.Cell("ED05");
    nome.SetIsExplored(true);
    PeopleOf(nome).SetControlType(SocietyControlType::Controlled);
    game.Settle();
    game.AnswerAll();
    ASSERT_FALSE(nome.StrategicImprovements().empty());
    nome.StrategicImprovements()[0]->SetLevel(2);
    // The index decides where the ring works. It is set before the save, so a robbery on ED05 and
    // not on the house afterwards shows that the place was kept.
    game.Run("RandomCriminals")->Set("_currentCriminalIndex", 1);
    game.CloseDialog();
    game.SaveAndLoad();

    // Fetched anew, so that the chances are set on the event that the loaded game holds.
    const auto band = game.Game().GetEvent<Events::RandomCriminals>();
    band->Set("_chanceToBeBusted", -1);
    band->Set("_crimeChance", 101);
    // The robbery takes all 4 and the stock ends at exactly 0, not below.
    game.SetStock("luxury", 4);
    game.Events().Step();
    EXPECT_TRUE(game.Cell("ED05").HasTask(Robbed));
    EXPECT_FALSE(game.House().HasTask(Robbed));
    EXPECT_EQ(game.Stock("luxury"), 0);
}

TEST(Criminals, ARaidDespoilsLandOnceAndWaterNever)
{
    TroubledRealm game;
    // Clears earlier notices, so that the count at the end covers the robberies alone.
    game.TakeNotices();
    // The house is listed twice on purpose. Three calls end in one robbed cell and one notice: the
    // repeat adds nothing, and the water cell takes no task.
    for (CellContext* cell : {&game.House(), &game.House(), &game.Cell("MW01")})
        Events::RandomCriminals::AddRobTask(*cell, {.WithNotification = true});
    game.Settle();
    EXPECT_TRUE(game.House().GetTask(Robbed)->Activated);
    EXPECT_FALSE(game.Cell("MW01").HasTask(Robbed));
    EXPECT_EQ(game.TakeNotices().size(), 1);
}

TEST(Corruption, NeedsAPalaceAndOutlastsItsNews)
{
    TroubledRealm game;
    EXPECT_FALSE(GameEventController::CanStart(*game.Game().FindEvent("RandomCorruption")));
    game.Build(game.Cell("MH11"), "palace");
    game.AnswerAll();
    game.Run("RandomCorruption");
    game.CloseDialog();
    // After a turn the event's icon is gone, but its task stays on the house and can still be
    // pressed.
    game.Turns(1);
    EXPECT_FALSE(game.IconOf("RandomCorruption"));
    ASSERT_TRUE(game.Press(game.House(), CorruptionTaskTemplate::TaskName, "ability_corruption_execute_name"));
    EXPECT_EQ(game.ShownDialog(), "The sentence has been carried out");
}

TEST(Unrest, GivingWayCostsWhatItsCauseAsksForGood)
{
    const std::pair<const char*, const char*> causes[] = {
        {"pretender", "culture"}, {"false_prophet", "authority"}, {"race_abruption", "authority"}};
    for (const auto& [cause, resourceId] : causes) {
        SCOPED_TRACE(cause);
        TroubledRealm game;
        // Reads what events consume of the resource, not its stock, so that a lasting cost shows
        // up and can be compared again after the load.
        const auto cost = [&, id = resourceId] {
            return game.Resource(id).GetSourceMap()[SourceType::GetByID("events")->Index].Consumption;
        };
        const float before = cost();
        float lost = 0;
        // Two riots of the same cause must add up: if yielding costs 2 and then 3, the consumption
        // ends 5 higher, not 3.
        for (int riot = 0; riot < 2; ++riot) {
            lost += game.Riot(cause)->Get<float>("_yieldRiotDebuff");
            game.Answer("Yield");
            game.CloseDialog();
        }
        game.SaveAndLoad();
        EXPECT_FALSE(game.House().HasTask(Rioting));
        EXPECT_GT(lost, 0);
        EXPECT_NEAR(cost(), before + lost, 0.01);
    }
}

TEST(Unrest, ForceKillsTheRioterAndOneMore)
{
    TroubledRealm game;
    const float yields = game.House().ProductivityModifier();
    const auto unrest = game.Riot("high_taxes");
    // The riot takes 0.2 off the house's modifier. The last check wants the old value back, so
    // ending a riot has to undo exactly this.
    EXPECT_FLOAT_EQ(game.House().ProductivityModifier(), yields - 0.2f);
    game.Answer("Agree");
    EXPECT_TRUE(Says(game.Dialog()->Message(), "calms down: 6%"));
    EXPECT_EQ(game.Stock("luxury"), 1000 - unrest->Get<float>("_agreeRiotCost"));
    // Ten people become eight. The rioter was the house's only worker, so the house is left with
    // none.
    game.Answer("Crush");
    EXPECT_EQ(game.Game().Population(), 8);
    EXPECT_EQ(game.House().WorkersCount(), 0);
    EXPECT_FLOAT_EQ(game.House().ProductivityModifier(), yields);
}

TEST(Unrest, RebelsComeHomeWithoutTheirWarriors)
{
    TroubledRealm game;
    game.SetStock("army", 25);
    game.Rebellion();
    // Two of the ten are with the rebels. Yielding brings both back and drops the pending battle,
    // but the army ends at 18 instead of 25: the 7 warriors stay lost.
    EXPECT_EQ(game.Game().Population(), 8);
    game.Answer("Crush");
    game.CloseDialog();
    ASSERT_TRUE(game.IconOf("DelayedBattle"));
    game.Open("RandomUnrest");
    game.Answer("Yield");
    EXPECT_FALSE(game.IconOf("DelayedBattle")) << "whom would we fight?";
    EXPECT_EQ(game.Game().Population(), 10);
    EXPECT_EQ(game.Stock("army"), 18);
}

TEST(Unrest, RebelsWhoAreFoughtTwiceAreOnePeopleAndGoWhenBeaten)
{
    TroubledRealm game;
    const std::size_t peoples = game.Game().Societies().size();
    game.SetStock("army", 10);
    const auto unrest = game.Rebellion();
    // Raised only once the rebels exist, so that they form against an army of 10 but are fought
    // with 1000 and surely beaten.
    game.SetStock("army", 1000);
    game.Answer("Crush");
    game.CloseDialog();
    game.Open("RandomUnrest");
    game.Answer("Crush");
    // The second "Crush" has to reuse the rebels' society. A new one for each fight would give
    // peoples + 2 here, and one would be left over after the victory.
    EXPECT_EQ(game.Game().Societies().size(), peoples + 1);
    EXPECT_TRUE(Events::RandomUnrest::AreRebels(game.House().SocietyId()));
    game.AnswerAll();
    EXPECT_TRUE(unrest->Finished());
    EXPECT_FALSE(game.House().HasSociety());
    EXPECT_EQ(game.Game().Societies().size(), peoples);
    EXPECT_EQ(game.Game().Population(), 6);
}

TEST(Unrest, RebelsWhoBreakAwayKeepTheirOriginOnEitherMap)
{
    for (const bool isVarnu : {false, true}) {
        TroubledRealm game;
        // The second pass repeats the story with the riot in the nome, so the origin checked below
        // is Region() instead of House().
        if (isVarnu)
            game.RuleTheNomeAlone();
        const auto unrest = game.Rebellion();
        game.CloseDialog();
        // The same trick as in Rebellion, one stage later: the revolt cannot end quietly and must
        // go on until the rebels break away.
        unrest->Set("_rebellionCompletedChances", -1);
        unrest->Set("_rebellionExtendedChances", 100);
        game.StepUntil([&] { return unrest->Finished(); });
        game.AnswerAll();
        game.Turns(1);
        const CellContext& origin = isVarnu ? game.Region() : game.House();
        EXPECT_EQ(origin.SocietyId(), unrest->GetRebelSocietyId());
        EXPECT_TRUE(origin.SocietyContext()->IsIndependent());
        EXPECT_TRUE(origin.HasTask(TaskNames::CreateSociety));
    }
}

TEST(Unrest, ForceCostsARegionThreeTenthsOfItsPeople)
{
    TroubledRealm game;
    game.RuleTheNomeAlone();
    // The odd person shows the rounding: three tenths are 3000.3, which would leave 7000.7, and
    // 7000 is expected. A population of 10,000 would give 7000 whichever way the loss is rounded.
    game.Region().SetPopulation(10'001);
    game.Riot("pretender");
    game.Answer("Crush");
    EXPECT_EQ(game.Region().Population(), 7000);
}
