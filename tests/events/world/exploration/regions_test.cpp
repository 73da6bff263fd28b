/*
 * Plays region events in a real game and checks what they leave behind: improvements that are
 * ordered, built and carried over to new rulers, cursed lands that take a worker, and blockades
 * that spread. A test takes a region with Rule or Work, then brings about a change by turns, by a
 * single event step or through Complete. The outcome is read from the cell, its tasks, the
 * resources and the notices. Much of an improvement's gain lands in the price modifiers of the
 * region's CreateSociety task, so those checks go through that task and not through the
 * improvement.
 */
#include "events/world/regions.h"

#include "core/base/math_utility.h"
#include "societies/troubles/cell_states.h"
#include "tasks/framework/task_template.h"
#include "tasks/improvements/strategic/varnu_improvement_group.h"
#include "tasks/land/hazards/curses.h"
#include "world/task_names.h"

namespace {

// Finds the improvement by its Id and goes through both the iterator and the stored pointer to
// reach it. The id must be among the cell's improvements, because the search result is not
// compared with the end.
StrategicImprovementContext& WorkOf(const CellContext& cell, std::string_view id)
{
    return **std::ranges::find(cell.StrategicImprovements(), id, &StrategicImprovementContext::Id);
}

/// Without the turns of work.
void Complete(InTheRegions& game, CellContext& cell, std::string_view id)
{
    // Set straight in the record, so that the event can run on the cell without a call to
    // UpgradeLevel first.
    WorkOf(cell, id).Record()->UpgradeActivated = true;
    game.Game().RunEvent("CompleteStrategicImprovement", &cell);
    game.Settle();
}

}

TEST(StrategicImprovement, IsOrderedGivenUpAndBuilt)
{
    InTheRegions game;
    CellContext& cell = game.Rule("ED05");
    TaskTemplate::CreateTaskFrom<VarnuImprovementGroup>(cell);
    StrategicImprovementContext& work = WorkOf(cell, "settlements");
    ASSERT_TRUE(work.UpgradeLevel());
    // Taking the worker away is what gives the order up; the flag is read after Settle.
    cell.RemoveWorker();
    game.Settle();
    EXPECT_FALSE(work.UpgradeActivated());

    cell.AddWorker();
    ASSERT_TRUE(work.UpgradeLevel());
    EXPECT_FLOAT_EQ(cell.ActiveTask()->Sources().Find("production")->Consumption(), 1.5f * work.Decentralization());
    // The work takes six turns: two here leave the 4 that the text tells, three more leave one,
    // and the last turn below completes it. Had the second order begun anew, the text would not
    // say 4.
    game.Turns(2);
    ASSERT_TRUE(work.UpgradeLevel()) << "ordered again, it goes on";
    EXPECT_NE(cell.ActiveTask()->DynamicText().find("turns of work: 4"), std::string::npos);
    game.Turns(3);
    // Read one turn before the end, so that the difference of 1 belongs to the turn in which the
    // work is completed.
    const int limit = game.Game().PopulationLimit();
    game.Turns(1);

    EXPECT_TRUE(work.Builded());
    EXPECT_EQ(WorkOf(cell, "temples").Level(), 2);
    EXPECT_EQ(game.Game().PopulationLimit(), limit + 1);
    EXPECT_FLOAT_EQ(cell.GetTask(TaskNames::CreateSociety)->PriceModifiers["production"].MultiplyModifier, 1.1f);
    // The map that FollowNotices returns must hold a notice with this icon, as its first entry is
    // read directly. The value is the place the camera was sent to.
    EXPECT_EQ(game.FollowNotices(work.IconId()).begin()->second, "ED05");
}

TEST(StrategicImprovement, TellsThePriceOfTheDay)
{
    InTheRegions game;
    CellContext& cell = game.Rule("ED05");
    TaskTemplate::CreateTaskFrom<VarnuImprovementGroup>(cell);
    StrategicImprovementContext& work = WorkOf(cell, "settlements");
    game.Resource("decentralization").SetIsUnlocked(true);
    game.SetStock("decentralization", 0);
    // The tooltip is refreshed at a stock of 0, and the stock then moves to 60 without another
    // refresh. The offer must still name the price that UpgradeLevel charges, so a text kept from
    // the first stock would not do if the prices differ.
    work.UpdateTooltip();
    game.SetStock("decentralization", 60);

    const std::string offer = work.Tooltip();
    ASSERT_TRUE(work.UpgradeLevel());
    const float charged = cell.ActiveTask()->Sources().Find("production")->Consumption();
    const std::string price = "-" + MathUtility::ToShortText(charged) + " <icon=hammer/>";
    EXPECT_NE(offer.find(price), std::string::npos) << price;
    game.SetStock("decentralization", 0);
    EXPECT_NE(cell.ActiveTask()->DynamicText().find(price), std::string::npos) << "what has begun keeps its price";
}

TEST(StrategicImprovement, BringsWhatItsKindPromises)
{
    InTheRegions game;
    CellContext& cell = game.Rule("ED03");
    // Added by hand so that WorkOf is sure to find both when they are completed below.
    for (const char* id : {"fortress", "resource_development"})
        cell.AddStrategicImprovement(*FindIn(game.Game().StrategicImprovements, id));
    cell.AddStrategicImprovementUpgrade(game.Game().StrategicImprovementUpgrades.find("brave_warriors")->second);
    // A reference, so each check sees what the latest completion has added. It holds as long as
    // the CreateSociety task stays in place.
    auto& dues = cell.GetTask(TaskNames::CreateSociety)->PriceModifiers;

    Complete(game, cell, "barracks");
    Complete(game, cell, "barracks");
    // Levels add up: the first brings 1.5 * 2 + 1 = 4 and the second 1.5 * 2 + 2 = 5, which makes
    // 9.
    EXPECT_FLOAT_EQ(dues["army"].AddModifier, (1.5f * 2 + 1) + (1.5f * 2 + 2));
    Complete(game, cell, "cultivated_land");
    EXPECT_FLOAT_EQ(dues["food"].MultiplyModifier, 1.2f);
    Complete(game, cell, "fortress");
    EXPECT_FLOAT_EQ(cell.BonusFromFortress(), 0.9f);
    Complete(game, cell, "resource_development");
    EXPECT_EQ(cell.GetTask("master_limestone")->DevelopmentLevel, 2);
    EXPECT_TRUE(Global::GlobalsEvent().StrategicResourceDeveloped);
    // A known stock beforehand shows the gain of the necropolis as exactly 1, from 5 to 6.
    game.SetStock("decentralization", 5);
    Complete(game, cell, "necropolis");
    EXPECT_EQ(game.Stock("decentralization"), 6);
    Complete(game, cell, "temples");
    EXPECT_TRUE(game.Game().WasEventRun("HistoryHeliopolisTemple"));
}

TEST(StrategicImprovement, TellsWhatItBringsThereBeforeAndAfter)
{
    InTheRegions game;
    // Barracks promise 3 swords in ED05 but 4 in ED01, where brave_warriors is added first. The
    // gain is the whole expected text, icons included.
    const struct {
        const char *RegionId, *Land, *Id, *Gain;
    } works[] = {{"ED05", "", "barracks", "+3 <icon=sword/>"},
                 {"ED01", "brave_warriors", "barracks", "+4 <icon=sword/>"},
                 {"EZ13", "magic_stones", "pastures", "+30% <icon=spike/> +30% <icon=hammer/>"}};
    const auto& lands = game.Game().StrategicImprovementUpgrades;
    for (const auto& [regionId, land, id, gain] : works) {
        CellContext& region = game.Rule(regionId);
        // A land that is not among the upgrades adds nothing to the region.
        if (const auto upgrade = lands.find(land); upgrade != lands.end())
            region.AddStrategicImprovementUpgrade(upgrade->second);
        const StrategicImprovementContext& work = WorkOf(region, id);
        EXPECT_EQ(work.BonusText(1), gain);
        Complete(game, region, id);
        EXPECT_EQ(work.BonusText(1), gain) << "now that it stands";
    }
    // Returns a copy of the modifiers, so the lookups with [] below cannot add an entry to the
    // task itself.
    const auto duesOf = [&](const char* regionId) {
        return game.Cell(regionId).GetTask(TaskNames::CreateSociety)->PriceModifiers;
    };
    EXPECT_FLOAT_EQ(duesOf("ED01")["army"].AddModifier, 4);
    // The promised 30% shows up as a factor of 1.3.
    EXPECT_FLOAT_EQ(duesOf("EZ13")["food"].MultiplyModifier, 1.3f);
}

TEST(StrategicImprovement, ServesWhoeverHoldsTheRegion)
{
    InTheRegions game;
    Complete(game, game.Rule("ED05"), "settlements");
    // The changes run in this order on one game, and each starts from what the one before has
    // left: the region joins the society of EV05, loses its society, is ruled again, and at last
    // gets a new society after its task was cancelled.
    const std::function<void()> changes[] = {
        [&] { game.Service().AddCellToSociety(game.Cell("ED05"), game.Found("EV05")); },
        [&] { game.Service().RemoveSociety(game.Cell("ED05")); },
        [&] { game.Rule("ED05"); },
        [&] { // as when a part of the land breaks away
            game.Cell("ED05").CancelTask(game.Cell("ED05").FindTask(TaskNames::CreateSociety), false, true);
            game.Service().RemoveSociety(game.Cell("ED05"));
            game.Found("ED05");
        },
    };
    for (const auto& change : changes) {
        change();
        // The bonus has to survive the load as well as the change. The cell is looked up by its id
        // again afterwards, so no reference from before the load is used.
        game.SaveAndLoad();
        if (const auto dues = game.Cell("ED05").GetTask(TaskNames::CreateSociety))
            EXPECT_FLOAT_EQ(dues->PriceModifiers["production"].MultiplyModifier, 1.1f) << &change - changes;
        else
            EXPECT_EQ(&change - changes, 1) << "nobody lives there in between";
    }
}

TEST(CursedLands, SpareThoseWhoFindThemForOneTurn)
{
    InTheRegions game;
    const auto curse = game.Run("KillWorkerFromCursedLands");
    CellContext& cursed = game.Work("ES02");
    TaskTemplate::CreateTaskFrom(std::make_shared<CursedLandsTaskTemplate>(99), cursed);
    // Counted after Work has placed the worker, so the loss of one is measured against a settled
    // number.
    const int people = game.Game().Population();
    curse->Step();
    EXPECT_EQ(cursed.WorkersCount(), 1);
    curse->Step();
    game.Settle();
    EXPECT_EQ(game.FollowNotices("Icon_poor_land").begin()->second, "ES02");
    // A third step on the empty cell must not take anyone else, so the population stays at one
    // less than before.
    curse->Step(); // nobody is left
    EXPECT_EQ(cursed.WorkersCount(), 0);
    EXPECT_EQ(game.Game().Population(), people - 1);
}

TEST(Blockade, SpreadsBehindEnemiesWhereNoOtherRoadLeads)
{
    InTheRegions game;
    const SocietyContext& enemy = game.Found("EV05", 5);
    game.Found("EV06", 5);
    game.Run("GeneralBlockade");
    // A region counts as blocked when it carries the blockade task.
    const auto isBlocked = [&](const char* id) { return game.Cell(id).HasTask(BlockadeTaskTemplate::TaskName); };

    EXPECT_TRUE(isBlocked("ED06")); // behind EV05
    EXPECT_TRUE(isBlocked("ED07")); // behind ED06 and EV06
    EXPECT_FALSE(isBlocked("ED05") || isBlocked("ED04") || isBlocked("ED03"));
    // The society keeps its own list of blocked regions, which has to agree with the task found on
    // ED06.
    EXPECT_TRUE(IsOneOf("ED06", enemy.Record()->BlockedRegions));
}
