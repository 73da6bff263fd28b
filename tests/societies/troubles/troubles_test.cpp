/*
 * Plays troubles such as Seth's scare and curse, sown distrust, bans, blockades and unrest. The
 * scenes put one task of the asked kind on a cell and return it; the tests put tasks on the cells
 * of a Dealings game, let turns pass, and read what the trouble does to armies, growth, income or
 * stock. Where a test saves and loads midway, cells and tasks are looked up again afterwards.
 */
#include "scenes.h"
#include "societies/dealings.h"
#include "societies/troubles/break_union.h"
#include "societies/troubles/cell_states.h"
#include "societies/troubles/enemy_union_task.h"
#include "societies/troubles/region_population.h"
#include "societies/troubles/seth_powers.h"
#include "tasks/task_kind.h"

namespace {

using Scare = ScareEnemyWithSethTaskTemplate;

/// The nome marches on the player's home, and Seth's priests go out.
CellContext& ScareAttackers(Dealings& game)
{
    CellContext& home = game.Cell(Global::StartCell());
    game.Nome().SetArmy(100);
    // The army must stay at 100 over the turns, since the 45 and 50 expected later are worked out
    // from it.
    game.Nome().Record()->ArmyIncrementLocked = true;
    home.AddTask(TaskTemplate().Name(TaskNames::UnderAttack).Complexity(3).Create());
    TaskTemplate::CreateTaskFrom(std::make_shared<Scare>(game.Nome(), "exile", home), home);
    return home;
}

}

KIND_SCENE("SocietyBanTaskTemplate", "BlockadeTaskTemplate", "BreakEnemyUnionTaskTemplate")
{
    CellContext& cell = game.Cell("ES02");
    PeopleOf(cell);
    if (kind == "BreakEnemyUnionTaskTemplate")
        return TaskTemplate::CreateTaskFrom<BreakEnemyUnionTaskTemplate>(cell);
    if (kind == "BlockadeTaskTemplate")
        return TaskTemplate::CreateTaskFrom(std::make_shared<BlockadeTaskTemplate>(cell), cell);
    return TaskTemplate::CreateTaskFrom(std::make_shared<SocietyBanTaskTemplate>(cell), cell);
}

KIND_SCENE("ImproveRegionPopulation")
{
    CellContext& cell = game.Cell("EV03");
    PeopleOf(cell).SetControlType(SocietyControlType::Controlled);
    // One more person, so that there is somebody for AddWorker to send.
    game.Game().SetPopulation(game.Game().Population() + 1);
    cell.AddWorker();
    return TaskTemplate::CreateTaskFrom(std::make_shared<ImproveRegionPopulation>(cell), cell);
}

TEST(SethsScare, WeakensTheAttackUntilItIsSettledAndIsPaidOnce)
{
    Dealings game;
    FindIn(game.Game().Cults, "seth")->SetWorshipDiscount({.AddModifier = 35});
    EXPECT_EQ(Scare::ScareCost(), 5);
    const auto attackers = [&] {
        return game.Nome().GetAttackArmyCount(false, "exile", game.Cell(Global::StartCell()));
    };
    CellContext& home = ScareAttackers(game);
    // The task is over after three turns, yet the attack stays weakened, 45 instead of 50, until
    // Settle.
    game.Turns(3);
    EXPECT_FALSE(home.HasTask(Scare::TaskName));
    EXPECT_EQ(attackers(), 45);

    game.SetStock("authority", 20);
    Scare::Settle(home);
    // The first call takes the 5 and ends the scare; the second finds it settled and takes
    // nothing, so 20 becomes 15 and not 10.
    Scare::Settle(home);
    EXPECT_EQ(game.Stock("authority"), 15);
    EXPECT_EQ(attackers(), 50);
}

TEST(SethsScare, EndsUnpaidWhenMaatRunsShort)
{
    Dealings game;
    // A modifier of 490 instead of 35 puts the price beyond the 20 authority, so the task ends in
    // the first turn and leaves no scared cell behind.
    FindIn(game.Game().Cults, "seth")->SetWorshipDiscount({.AddModifier = 490});
    const CellContext& home = ScareAttackers(game);
    game.SetStock("authority", 20);
    game.Turns(1);
    EXPECT_FALSE(home.HasTask(Scare::TaskName));
    EXPECT_TRUE(Global::GlobalsEvent().ScaredBySethCells.empty());
    EXPECT_GT(game.Stock("authority"), 10);
}

TEST(SethsCurse, TurnsGrowthIntoDeclineUntilItIsLifted)
{
    Dealings game;
    // With the army's own growth locked, the fall from 3 to 1 is the curse's work.
    game.Tribe().Record()->ArmyIncrementLocked = true;
    game.Tribe().SetArmy(3);
    game.Order(game.Village(), SocietyAbilities::SethCurse);
    game.Order(game.Region(), SocietyAbilities::SethCurse);
    EXPECT_NEAR(game.Tribe().PopulationModifier(), -0.1, 1e-5);
    EXPECT_NEAR(game.Region().PopulationModifier(), -0.1, 1e-5);
    game.Turns(4);
    EXPECT_EQ(game.Tribe().Army(), 1);

    game.SaveAndLoad();
    // Taking the worker away lifts the curse, and after a load too the modifier has to go from
    // -0.1 back to 1.
    game.Village().RemoveWorker();
    game.Region().RemoveWorker();
    EXPECT_NEAR(game.Tribe().PopulationModifier(), 1, 1e-5);
    EXPECT_NEAR(game.Region().PopulationModifier(), 1, 1e-5);
}

TEST(SowingDistrust, CostsLuxuryUntilTheUnionFallsApartAndNoLonger)
{
    Dealings game;
    game.Nome().Record()->EnemyUnion = true;
    const auto mark = TaskTemplate::CreateTaskFrom(EnemyUnionTaskTemplate::AtTodaysCost(), game.Region());
    // Set after the mark was made, so the ability's text must follow the new price. A worker food
    // cost of 42 would give 7 * ceil(4.2) = 35.
    Global::GlobalsEvent().WorkersFoodDiscountMod = 3;
    const float cost = 7 * std::ceil(game.Game().WorkerFoodCost() * 0.1f);
    EXPECT_PRED2(Says, mark->Task().ActivatedAbilities[0]->DynamicText(), MathUtility::ToShortText(cost));
    BreakEnemyUnionTaskTemplate::Begin(game.Region());
    // The test counts on no fixed turn for the break, so 500 only bounds the loop; full stores
    // keep the work from running out of luxury.
    for (int turn = 0; turn < 500 && game.Nome().EnemyUnion(); ++turn) {
        game.FillStores();
        game.Settle();
        // The price is not part of the resource's production, so it is taken off separately, even
        // in the turn that breaks the union.
        const float expected = game.Stock("luxury") + game.Resource("luxury").Production() - cost;
        game.Turns(1);
        ASSERT_NEAR(game.Stock("luxury"), expected, 0.1);
    }
    EXPECT_FALSE(game.Nome().EnemyUnion());
    EXPECT_FALSE(game.Region().HasTask(BreakEnemyUnionTaskTemplate::TaskName));
    EXPECT_EQ(game.Region().WorkersCount(), 1);
}

TEST(Bans, OnTwoRegionsOfAPeopleBothHaveToEnd)
{
    Dealings game;
    SocietyController::Instance().AddCellToSociety(game.Cell("EV03"), game.Nome());
    for (const auto& [cellId, turns] : {std::pair("EV03", 4), {"EV04", 2}}) {
        CellContext& cell = game.Cell(cellId);
        TaskTemplate::CreateTaskFrom(std::make_shared<SocietyBanTaskTemplate>(cell), cell)->SetComplexity(turns);
    }
    game.TakeNotices();
    // The ban of 2 turns has run out by now and the one of 4 has not, so the people stays blocked
    // and nothing is announced; the single notice comes when the last ban ends.
    game.Turns(3);
    EXPECT_TRUE(game.Nome().DiplomacyBlocked());
    EXPECT_TRUE(game.TakeNotices().empty());
    game.SaveAndLoad();
    game.Turns(1);
    EXPECT_FALSE(game.Nome().DiplomacyBlocked());
    EXPECT_EQ(game.TakeNotices(), std::vector{LM("event_society_ban_ended", game.Nome().CultOnlyName())});
}

TEST(Troubles, CutWhatACellBringsWhileTheyLast)
{
    Dealings game;
    CellContext& village = game.Village();
    game.Tribe().SetControlType(SocietyControlType::Controlled);
    TaskTemplate::CreateTaskFrom<SeparatismTaskTemplate>(village);
    EXPECT_FLOAT_EQ(game.Income(village, "food"), 2.8f);
    Global::GlobalsEvent().CivilWarSkipped = true;
    game.Turns(1);
    EXPECT_EQ(game.Income(village, "food"), 4);

    // The template gets the blockading region while the task goes onto the village, so the text
    // names the nome.
    TaskTemplate::CreateTaskFrom(std::make_shared<BlockadeTaskTemplate>(game.Region()), village);
    EXPECT_EQ(game.Income(village, "food"), 2);
    EXPECT_PRED2(Says, village.FindTask(BlockadeTaskTemplate::TaskName)->DynamicText(), game.Nome().CultOnlyName());

    TaskTemplate::CreateTaskFrom(std::make_shared<UnrestTaskTemplate>("task_unrest_text", 0.15f, "work_orange"),
                                 village);
    game.SaveAndLoad();
    const auto unrest = game.Village().FindTask(UnrestTaskTemplate::TaskName);
    EXPECT_PRED2(Says, unrest->DynamicText(), "-15%");
    EXPECT_FLOAT_EQ(game.Village().ProductivityModifier(), 0.85f);
    game.Village().CancelTask(unrest, false, true);
    EXPECT_FLOAT_EQ(game.Village().ProductivityModifier(), 1);
}

TEST(HelpForARegion, DevelopsItEachTurnWhileItIsThePlayers)
{
    Dealings game;
    CellContext& region = game.Region();
    game.Nome().SetControlType(SocietyControlType::Controlled);
    region.AddWorker();
    EXPECT_FALSE(ImproveRegionPopulation::CanAssign(region));
    // The region can be helped only once it has an improvement with an upgrade to gain, so both
    // are given by hand.
    const auto upgrade = MakeRecord<StrategicImprovementUpgrade>();
    upgrade->StrategicImprovementId = "pastures";
    upgrade->Bonuses = {{"food", 4}};
    region.AddStrategicImprovement(*FindIn(game.Game().StrategicImprovements, "pastures"));
    region.AddStrategicImprovementUpgrade(upgrade);
    EXPECT_TRUE(ImproveRegionPopulation::CanAssign(region));

    game.Use(region, SocietyActiveAbilitiesEffect(game.Nome(), SocietyAbilities::ImprovePopulation));
    EXPECT_FALSE(ImproveRegionPopulation::CanAssign(region));
    EXPECT_PRED2(Says, region.FindTask(ImproveRegionPopulation::TaskName)->DynamicText(), "+0.2 <icon=spike/>");
    game.Turns(2);
    EXPECT_EQ(region.GetStrategicImprovementsLevel(), 3);

    game.Nome().SetControlType(SocietyControlType::Independent);
    // No turn is needed: the change of control itself ends the task and takes the worker off the
    // region.
    EXPECT_FALSE(region.HasTask(ImproveRegionPopulation::TaskName));
    EXPECT_EQ(region.WorkersCount(), 0);
}
