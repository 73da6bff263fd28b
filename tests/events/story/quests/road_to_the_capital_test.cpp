/*
 * Plays the early campaign as one continuous game, with and without trials, to prove that each
 * quest opens the next. RichChief refills the stores every turn, blocks random events and repeats
 * one deed until the awaited quest has ended. The test gives each quest a limit of turns, stops at
 * the first one that is not reached, and reloads twice on the way so that later quests run from a
 * saved state.
 */
#include "events/engine/globals.h"
#include "game_driver.h"
#include "societies/diplomacy/society_effects.h"
#include "world/task_names.h"

#include <gtest/gtest.h>

namespace {

/// The whole game of a player who is never short of anything, and whom no random event troubles.
class RichChief : public GameDriver {
public:
    explicit RichChief(const std::string& campaign) : GameDriver({.Choices = {campaign}, .Alive = true})
    {
        Global::GlobalsEvent().RandomEventsBlocked = true;
    }

    /// Does the deed in each turn until the event has ended.
    bool PlayUntil(
        std::string_view eventId, int mostTurns, const std::function<void()>& deed = [] {})
    {
        // The bound is included, so a limit of 0 still plays one full pass and asks whether the
        // quest ends within the present turn. The dialogs are answered before the deed, because
        // they may stand in its way, and again after it, because the quest may end through one.
        for (int turn = 0; turn <= mostTurns; ++turn) {
            FillStores();
            AnswerAll();
            deed();
            Settle();
            AnswerAll();
            if (Game().WasEventEnded(eventId))
                return true;
            EndTurn();
        }
        return false;
    }

    void SendGifts()
    {
        // PlaceWorker stands last in the condition because it acts: a worker is not spent on a
        // cell that is unexplored or already has the task.
        for (CellContext* cell : Game().City->CellsWhere(&CellContext::HasSociety))
            if (cell->IsExplored() && !cell->HasTask(TaskNames::ImproveRelation) && PlaceWorker(*cell))
                Press(*cell, TaskNames::CreateSociety, SocietyAbilities::ImproveRelation);
    }

    void IntegrateAll()
    {
        Open("QuestNewChiefdom");
        // Integrates while the quest page is shown and closes whatever else comes between. The
        // limit of 50 pages stops the loop if the quest page keeps coming back.
        for (int page = 0; page < 50 && Dialog(); ++page)
            ShownDialog() == LM("quest_new_chiefdom_title") ? Answer("Integrate") : CloseDialog();
    }

    void RaiseCapital()
    {
        for (const auto& [cellId, order] :
             {std::pair{"MH03", "ability_build_wonder_wall"}, {"MH04", "ability_build_wonder_temple"}}) {
            CellContext& cell = Cell(cellId);
            // A worker already in the cell is used before a new one is placed, so calling this
            // every turn does not pile up workers.
            for (const auto& ability : cell.ActivatedAbilities())
                if (ability->Name() == order && (cell.WorkersCount() > 0 || PlaceWorker(cell)))
                    ability->Press();
            Settle();
            AnswerAll();
        }
    }
};

class RoadToTheCapital : public testing::TestWithParam<std::string> {};

}

TEST_P(RoadToTheCapital, EachQuestLeadsToTheNext)
{
    RichChief game(GetParam());
    EXPECT_EQ(game.ShownDialog(), LM("quest_new_society_title"));
    game.ClearLand();
    // Makes room for the workers that the next deed creates, one in each turn.
    game.Game().SetPopulationLimit(20);
    ASSERT_TRUE(game.PlayUntil("QuestNewSociety", 5, [&] { game.Game().CreateWorker(); }));
    ASSERT_TRUE(game.PlayUntil("QuestAssimilation", 25, [&] { game.SendGifts(); }));
    game.SaveAndLoad();
    ASSERT_TRUE(game.PlayUntil("QuestNationRise", 0, [&] { game.Build(game.Cell("MH11"), "temple"); }));
    EXPECT_TRUE(IsOneOf("QUEST_3", game.Achievements));

    FindIn(game.Game().Techs, "tech_chiefdoms")->SetExplored();
    game.Settle();
    ASSERT_TRUE(game.PlayUntil("QuestNewChiefdom", 0, [&] { game.IntegrateAll(); }));
    EXPECT_TRUE(IsOneOf("QUEST_4_1", game.Achievements));
    EXPECT_FALSE(game.Game().City->FindCellWhere(&CellContext::HasSociety));
    EXPECT_FALSE(game.Game().City->FindCellWhere(std::not_fn(&CellContext::IsExplored)));
    EXPECT_TRUE(game.Cell("ED01").SocietyContext()->IsControlled());
    game.SaveAndLoad();

    if (GetParam() == "company_full")
        game.SetTurn(106); // Narmer's ultimatum comes next; however his war ends, the kingdom follows
    ASSERT_TRUE(game.PlayUntil("NewKingdom", 20));
    EXPECT_TRUE(game.Game().IsTrialSkipped());
    ASSERT_TRUE(game.PlayUntil("MenesProjects", 15, [&] { game.RaiseCapital(); }));
    EXPECT_FALSE(game.Game().IsTrialSkipped());
}

INSTANTIATE_TEST_SUITE_P(, RoadToTheCapital, testing::Values("company_full", "company_no_trials"));
