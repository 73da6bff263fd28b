/*
 * Sends strategic expeditions and checks what they bring home, when they set out again and what
 * calls them off. An expedition is a task on a worked cell that takes ten turns. Its result is
 * settled after the turn, so tests either play the turns or set the progress to 10 and call
 * AfterTurn on the cell, then Settle. What happens between these two calls, such as a death or a
 * new alliance, is where most of the edge cases lie.
 */
#include "events/story/quests/strategic_resources_expedition.h"

#include "events/world/regions.h"
#include "societies/diplomacy/society_effects.h"
#include "societies/troubles/cell_states.h"
#include "tasks/framework/task_template.h"
#include "tasks/land/hazards/thirst.h"
#include "tasks/land/places/waters.h"

using Events::StrategicResourcesExpedition;

namespace {

// Must match the shown text to the letter, as the test uses it as a key in the map of notices.
std::string LoadNotice(std::string_view cellId, const std::string& amount)
{
    return Global::GetRegionName(cellId) + ": the expedition brings home +" + amount + " <icon=hammer/>";
}

}

// Nothing can happen on the way in the home valley, where nobody else lives.
TEST(Expedition, ComesHomeAfterTenTurnsAndSetsOutAgain)
{
    InTheRegions game;
    CellContext& quarry = game.Work("ED03");
    TaskTemplate::CreateTaskFrom(std::make_shared<WadiTaskTemplate>(20), quarry);
    TaskTemplate::CreateTaskFrom<DriedWellTaskTemplate>(quarry);

    ASSERT_TRUE(game.SendExpedition("ED03"));
    EXPECT_EQ(game.Expedition("ED03")->Sources().Find("food")->Consumption(), 2);
    game.Turns(9);
    // A region has one expedition at a time, so a second is refused while the first is still away.
    EXPECT_FALSE(game.SendExpedition("ED03"));
    EXPECT_EQ(game.Expedition("ED03")->TurnsLeft(), 1);
    EXPECT_FALSE(Global::GlobalsEvent().StrategicResourceFound);
    game.Turns(1);

    // 15 × 1.5 of limestone × 1.2 for the wadi × 0.7 for the well
    EXPECT_EQ(game.FollowNotices("icon_djed"),
              (std::map<std::string, std::string>{{LoadNotice("ED03", "18.9"), "ED03"}}));
    EXPECT_TRUE(Global::GlobalsEvent().StrategicResourceFound);
    EXPECT_EQ(Global::GlobalsEvent().CompletedExpeditions, std::vector<std::string>{"ED03"});
    EXPECT_EQ(game.Expedition("ED03")->TurnsLeft(), 10);
    // The renewed expedition depends on its worker and ends with him.
    quarry.RemoveWorker();
    EXPECT_FALSE(game.Expedition("ED03"));
}

TEST(Expedition, SetsOutAgainAlsoWhenItsHostsJoinUsAsItComesHome)
{
    InTheRegions game;
    SocietyContext& hosts = game.Found("ED10", 95);
    // The hosts hold three regions: one with the expedition, one with an idle worker and one from
    // which they are won over.
    for (const char* id : {"ED08", "ED09"})
        game.Service().AddCellToSociety(game.Cell(id), hosts);
    CellContext &quarry = game.Work("ED10"), &idle = game.Work("ED08");
    ASSERT_TRUE(game.SendExpedition("ED10"));

    game.Use(game.Work("ED09"), JoinSocietyEffect());
    // Skips the ten turns, so that the return and the alliance fall into the same Settle.
    game.Expedition("ED10")->SetProgress(10);
    quarry.AfterTurn();
    game.Settle();
    EXPECT_TRUE(hosts.IsControlled());
    // The alliance sends the idle worker home but must leave the one whose expedition is just
    // setting out again.
    EXPECT_EQ(idle.WorkersCount(), 0);
    EXPECT_EQ(quarry.WorkersCount(), 1);
    EXPECT_EQ(game.Expedition("ED10")->TurnsLeft(), 10);
}

TEST(Expedition, DoesNotSetOutAgainWithoutAnybody)
{
    InTheRegions game;
    CellContext& quarry = game.Work("ED03");
    ASSERT_TRUE(game.SendExpedition("ED03"));
    game.Expedition("ED03")->SetProgress(10);
    quarry.AfterTurn();
    // Taken away after the return was counted but before it is settled: the load is still
    // reported, yet nobody is left to go again.
    quarry.RemoveWorker(); // dead since this morning
    game.Settle();
    EXPECT_EQ(game.FollowNotices("icon_djed").size(), 1);
    EXPECT_FALSE(game.Expedition("ED03"));
}

TEST(Expedition, EachOfOneTurnReportsItsOwnRegionAlsoAfterALoad)
{
    InTheRegions game;
    for (const char* id : {"ED03", "ED10"}) {
        game.Work(id);
        ASSERT_TRUE(game.SendExpedition(id));
    }
    // A free expedition reports like the others, but leaves no task behind and does not count for
    // the copper quest.
    StrategicResourcesExpedition::SendFree(game.Work("ES02"));
    for (const char* id : {"ED03", "ED10"}) {
        game.Expedition(id)->SetProgress(10);
        game.Cell(id).AfterTurn();
    }
    game.Settle();
    // The notices must still lead to their own regions when they come from a save.
    game.SaveAndLoad();

    const auto places = game.FollowNotices("icon_djed");
    EXPECT_EQ(places.size(), 3);
    for (const auto& [notice, cellId] : places)
        EXPECT_TRUE(notice.starts_with(Global::GetRegionName(cellId))) << notice << " leads to " << cellId;
    EXPECT_TRUE(game.Expedition("ED03") && game.Expedition("ED10"));
    EXPECT_FALSE(game.Expedition("ES02"));
    EXPECT_FALSE(Global::GlobalsEvent().SinaiCopperExpeditionCompleted);
}

TEST(Expedition, AbroadMayLoseItsLoadOrItsPeople)
{
    InTheRegions game;
    std::set<std::string> seen;
    // The outcome is random, so journeys repeat until the three outcomes have been seen. The limit
    // of 200 turns a missing outcome into a failure instead of an endless loop.
    for (int journey = 0; journey < 200 && seen.size() < 3; ++journey) {
        // Set again for each journey, because a strayed expedition costs one of the people and the
        // losses would add up.
        game.Game().SetPopulation(game.Game().BusyWorkers() + 2);
        CellContext& mines = game.Work("ES02");
        // A journey that went well has already set out again, so the old expedition is called off
        // before the next is tried.
        mines.CancelTask(game.Expedition("ES02"), false, true);
        Global::GlobalsEvent().SinaiCopperExpeditionCompleted = false;
        const float before = game.Stock("production");
        const int people = game.Game().Population();

        game.Game().RunEvent<StrategicResourcesExpedition>(&mines);
        game.Settle();

        const std::string story = game.ShownDialog();
        const bool hasStrayed = story == LM("random_strayed_expedition_title");
        seen.insert(story);
        // No dialog means a good journey with 30 production. In both mishaps the load is lost.
        EXPECT_NEAR(game.Stock("production") - before, story.empty() ? 30 : 0, 0.01);
        EXPECT_EQ(Global::GlobalsEvent().SinaiCopperExpeditionCompleted, story.empty());
        EXPECT_EQ(game.Expedition("ES02") == nullptr, hasStrayed);
        // The flag counts as 0 or 1, so one person is missing after straying and none otherwise.
        EXPECT_EQ(game.Game().Population(), people - hasStrayed);
        game.AnswerAll();
    }
    EXPECT_EQ(seen,
              (std::set<std::string>{"", LM("random_strayed_expedition_title"), LM("random_missing_cargo_title")}));
}

TEST(Expedition, IsCalledOffByUnfriendlyHostsAndByUnrest)
{
    InTheRegions game;
    game.Run("ExpeditionManager");
    const SocietyContext& hosts = game.Found("ES02", 95);
    CellContext& mines = game.Work("ES02");
    ASSERT_TRUE(game.SendExpedition("ES02"));
    EXPECT_TRUE(game.Expedition("ES02"));
    // Falls from 95 to 50, which is too little for the hosts to bear the expedition. The worker
    // has to leave with it.
    hosts.PlayerRelationship().SetLevel(50);
    game.Settle();
    EXPECT_FALSE(game.Expedition("ES02"));
    EXPECT_EQ(mines.WorkersCount(), 0);

    CellContext& quarry = game.Work("ED03");
    ASSERT_TRUE(game.SendExpedition("ED03"));
    TaskTemplate::CreateTaskFrom<UnrestTaskTemplate>(quarry);
    game.Settle();
    EXPECT_FALSE(game.Expedition("ED03"));
    // A new worker does not help while the unrest lasts.
    game.Work("ED03");
    EXPECT_FALSE(game.SendExpedition("ED03"));
}
