/*
 * Sends hostile societies against the player's cells and checks when an attack strikes, what calls
 * it off and what it costs. March puts the attack on a cell as a task, and Attacked supplies the
 * enemy and the home; turns, a load or a change in the enemy then bring the task to its end. Tests
 * of costs skip the battle and call the outcome functions directly. The last tests cover the
 * choice of a target and the union of hostile societies.
 */
#include "combat/combat_result.h"
#include "core/base/random.h"
#include "scenes.h"
#include "societies/attacks/cell_under_society_attack.h"
#include "societies/peoples.h"
#include "societies/troubles/break_union.h"
#include "societies/troubles/enemy_union_task.h"
#include "tasks/framework/task_template.h"

#include <gtest/gtest.h>

namespace {

// Starts the attack at once, without the search for a target. The outcome is a function, which a
// saved game refers to by its name.
CellContext::TaskPtr March(const SocietyContext& attacker, CellContext& cell, AiAbilities::Starter outcome,
                           std::string_view reason)
{
    return TaskTemplate::CreateTaskFrom(
        std::make_shared<CellUnderSocietyAttack>(attacker, cell, outcome, "", reason, "icon_fist"), cell);
}

/// A hostile tribe with 40 warriors, and the player's home with a worker.
class Attacked : public AmongPeoples {
public:
    Attacked() : _enemyId(Found(FreeHill(), 10).SocietyId())
    {
        Enemy().SetArmy(40);
        Enemy().Record()->ArmyIncrementLocked = true;
        // This worker lets tests see that a cancelled attack gives back the home's people.
        Home().SetWorkersCount(1);
    }

    // Looks the society up by its id on each call, so tests need not hold a reference across a
    // load.
    SocietyContext& Enemy() { return *Game().FindSociety(_enemyId); }
    CellContext& Home() { return Cell(Global::StartCell()); }
    // An attack leaves three traces: the mark on the cell, the figure standing there and the entry
    // in the attacker's list. Peace means that all three are gone.
    bool IsPeace() { return !Home().IsCellAttacked() && Home().NpcAmount() == 0 && Enemy().AttackedCells().empty(); }

private:
    std::string _enemyId;
};

}

KIND_SCENE("CellUnderSocietyAttack")
{
    const SocietyContext& attacker = SocietyController::Instance().CreateRebelSociety(100, 1000, "ED05", true);
    return March(attacker, game.Cell("ED03"), AiAbilities::SocietyRaidPlayer, "raid");
}

KIND_SCENE("EnemyUnionTaskTemplate")
{
    return TaskTemplate::CreateTaskFrom<EnemyUnionTaskTemplate>(game.Cell("ES01"));
}

KIND_SCENE("LandOfAncestorsTaskTemplate")
{
    // This task is not created here but found in the new game; at(0) throws if no cell has it.
    return game.Game()
        .City->CellsWithTask("task_land_of_ancestors_name")
        .at(0)
        ->FindTask("task_land_of_ancestors_name");
}

TEST(Attack, ComesAfterFiveTurnsAlsoAcrossALoad)
{
    Attacked game;
    const auto task = March(game.Enemy(), game.Home(), AiAbilities::SocietyRaidPlayer, "raid");
    // Of the 40 warriors 30 set out.
    EXPECT_NE(task->DynamicText().find("Attackers: 30 "), std::string::npos) << task->DynamicText();
    EXPECT_EQ(game.Service().FindSocietyAttackedCell(game.Home()), &game.Enemy());
    game.Turns(2);
    game.SaveAndLoad();
    // Two turns before the load and two after it make four, so the count must have been saved: the
    // figure still stands and no battle has been fought. The fifth turn brings it.
    game.Turns(2);
    EXPECT_FALSE(game.Enemy().Record()->WasInBattle);
    EXPECT_EQ(game.Home().NpcAmount(), 1);

    game.Turns(1);

    EXPECT_TRUE(game.Enemy().Record()->WasInBattle);
    EXPECT_TRUE(game.IsPeace());
}

TEST(Attack, IsCalledOffWhenItHasLostItsSense)
{
    // Four ways for an attack to lose its sense: better relations, dependence, the end of the
    // attacker, and a direct recall. Each is tried in a game of its own.
    const std::function<void(SocietyContext&)> changes[] = {
        [](SocietyContext& enemy) { enemy.PlayerRelationship().SetLevel(70); },
        [](SocietyContext& enemy) { enemy.SetControlType(SocietyControlType::Dependent); },
        [](SocietyContext& enemy) { SocietyController::Instance().RemoveSociety(enemy.SocietyId()); },
        [](SocietyContext& enemy) { enemy.CancelAllAttacks("icon_fist", true); },
    };
    for (const auto& change : changes) {
        Attacked game;
        March(game.Enemy(), game.Home(), AiAbilities::SocietyRaidPlayer, "raid");
        // Without this check the test would also pass if the attack had never begun.
        ASSERT_FALSE(game.IsPeace());
        change(game.Enemy());
        // The loop variable is a reference into the array, so the difference of addresses gives
        // the index of the failing case.
        EXPECT_TRUE(game.IsPeace()) << &change - changes;
        EXPECT_EQ(game.Home().WorkersCount(), 1);
    }
}

TEST(Attack, ForWhichNobodySetsOutShowsNoFigure)
{
    Attacked game;
    // The army goes before the march starts, so the attack must leave none of its traces from the
    // beginning.
    game.Enemy().SetArmy(0);
    March(game.Enemy(), game.Home(), AiAbilities::SocietyRaidPlayer, "raid");
    EXPECT_TRUE(game.IsPeace());
}

TEST(Attack, IsCalledOffWithItsNoticeWhenATribeHoldsTheDistrict)
{
    for (const bool isOwn : {true, false}) {
        Attacked game;
        // The district may go to the attacker itself or to a third people; either way the raid has
        // lost its aim and the notice must come.
        SocietyContext& settler = isOwn ? game.Enemy() : game.Found("MG07", 50);
        March(game.Enemy(), game.Home(), AiAbilities::SocietyRaidPlayer, "raid");
        game.Service().AddCellToSociety(game.Home(), settler);
        game.Settle();
        EXPECT_FALSE(game.Home().IsCellAttacked());
        EXPECT_TRUE(game.Enemy().AttackedCells().empty());
        EXPECT_EQ(game.ShownDialog(), LM("event_attack_cancelled_header"));
        EXPECT_EQ(game.Home().SocietyContext(), &settler);
    }
}

TEST(Attack, OnADistrictThatATribeSettlesInTheSameTurnIsNotFought)
{
    Attacked game;
    AiAbilities::AnnexationAiVsPlayer(game.Enemy(), game.Home());
    // The district changes hands after the attack has begun but before Settle lets the effects
    // run, so neither a battle nor a dialog may follow.
    game.Service().AddCellToSociety(game.Home(), game.Enemy());
    game.Settle();
    EXPECT_FALSE(game.Dialog());
    EXPECT_FALSE(game.Enemy().Record()->WasInBattle);
}

// The raid of one people has come due, and the next one is on its way already.
TEST(Attack, ThatIsOverLeavesTheNextOneAlone)
{
    using Outcome = void (*)(CombatResult, SocietyContext&, CellContext&);
    // The null entry stands for an end without an outcome function: peace with the first enemy if
    // the next raid is another's, and otherwise no action at all. Six entries, each with the same
    // and another attacker, make twelve cases.
    const Outcome outcomes[] = {AiAbilities::OnAiRaidCombatComplete,          AiAbilities::OnRuinousRaidCombatComplete,
                                AiAbilities::OnAiRaidWeakeningCombatComplete, AiAbilities::OnExileAiVsPlayerComplete,
                                AiAbilities::OnAnnexationAiVsPlayerComplete,  nullptr};
    for (const Outcome apply : outcomes)
        for (const bool isSame : {true, false}) {
            Attacked game;
            SocietyContext& next = isSame ? game.Enemy() : game.Found("MG07", 10);
            next.SetArmy(40);
            // Stands for the raid that has come due, which has no task here. If the same people
            // also sends the next raid, both share this one entry.
            AddUniq(game.Enemy().Record()->AttackedCells, game.Home().ID());
            March(next, game.Home(), AiAbilities::SocietyRaidPlayer, "raid");
            // This list and the authority below are only watched: the end of the first raid must
            // change neither while the next is under way.
            Global::GlobalsEvent().ScaredBySethCells = {game.Home().ID()};
            game.SetStock("authority", 100);
            if (apply)
                apply(CombatResult::PlayerWin, game.Enemy(), game.Home());
            else if (!isSame)
                game.Enemy().CancelAllAttacks("icon_fist", false); // peace with the first
            game.Settle();

            SCOPED_TRACE(std::to_string(&apply - outcomes) + (isSame ? " same" : " other"));
            EXPECT_FALSE(game.Dialog());
            EXPECT_TRUE(game.Home().IsCellAttacked());
            EXPECT_EQ(game.Home().NpcAmount(), 1);
            EXPECT_EQ(next.AttackedCells(), std::vector{game.Home().ID()});
            // The entry has to stay if the same enemy is still marching, and go if the next raid
            // is another's.
            EXPECT_EQ(game.Enemy().AttackedCells().empty(), !isSame);
            EXPECT_EQ(Global::GlobalsEvent().ScaredBySethCells.size(), 1);
            EXPECT_EQ(game.Stock("authority"), 100);
        }
}

TEST(Attack, OfASavedGameThatNamesNoOutcomeIsDropped)
{
    Attacked game;
    // Makes the attack due on the next turn instead of the fifth.
    March(game.Enemy(), game.Home(), AiAbilities::ExileAiVsPlayer, "exile")->SetComplexity(1);
    game.Settle();
    std::string saved = game.Save();
    // Swaps five letters for five, so the text keeps its length and the outcome becomes
    // OtherAiVsPlayer, which no function answers to.
    saved.replace(saved.find("ExileAiVsPlayer"), 5, "Other");
    game.Load(saved);
    game.Turns(1);
    EXPECT_FALSE(game.Enemy().Record()->WasInBattle);
    EXPECT_TRUE(game.IsPeace());
}

TEST(Attack, ThatIsNotBeatenOffCostsWhatItsKindSays)
{
    using Outcome = void (*)(CombatResult, SocietyContext&, CellContext&);
    // Stocks left from full stores of 1000, the enemy's growth factor and the people lost. The
    // ruinous raid, for one, halves food and luxury, kills five and raises growth to 1.2; a stock
    // of 1000 or a growth of 1 means no effect.
    const struct {
        Outcome Apply;
        float Food, Luxury, Growth;
        int Dead;
    } cases[] = {
        {AiAbilities::OnAiRaidCombatComplete, 500, 1000, 1.2f, 0},
        {AiAbilities::OnRuinousRaidCombatComplete, 500, 500, 1.2f, 5},
        {AiAbilities::OnAiRaidWeakeningCombatComplete, 1000, 1000, 1.2f, 0},
        {AiAbilities::OnExileAiVsPlayerComplete, 1000, 1000, 1, 1},
        {AiAbilities::OnAnnexationAiVsPlayerComplete, 1000, 1000, 1.02f, 0},
    };
    for (const auto& [apply, food, luxury, growth, dead] : cases) {
        Attacked game;
        const int people = game.Game().Population();
        game.FillStores();
        apply(CombatResult::PlayerWin, game.Enemy(), game.Home());
        // Comes after a win in the same game. The figures are those of one defeat, so a win that
        // took its share as well would show up below.
        apply(CombatResult::PlayerRetreatBeforeBattle, game.Enemy(), game.Home());

        EXPECT_EQ(game.Stock("food"), food);
        EXPECT_EQ(game.Stock("luxury"), luxury);
        EXPECT_FLOAT_EQ(game.Enemy().PopulationModifier(), growth);
        EXPECT_EQ(game.Game().Population(), people - dead);
        EXPECT_EQ(game.Home().HasSociety(), apply == AiAbilities::OnAnnexationAiVsPlayerComplete);
        // Even the loss of the home must not end the story.
        EXPECT_FALSE(game.Game().WasEventRun("GeneralGameoverEnd"));
    }
}

TEST(Attack, AimsAtARichCellNearby)
{
    Attacked game;
    CellContext& rich = *game.Game().GetNeighbours(game.Cell(game.FreeHill())).front();
    rich.Resource("luxury").SetProductivity(20);
    EXPECT_EQ(game.Enemy().FindCellForAttack(true), &rich);
    // The second argument admits cells by id; with the rich one shut out, the choice must fall
    // elsewhere.
    EXPECT_NE(game.Enemy().FindCellForAttack(true, [&](const std::string& id) { return id != rich.ID(); }), &rich);
    // At 33 the society is no longer hostile enough to look for any target.
    game.Enemy().PlayerRelationship().SetLevel(33);
    EXPECT_EQ(game.Enemy().FindCellForAttack(true), nullptr);

    const SocietyContext& nome = game.Found("EV04", 10);
    game.Found("ED03", 50, "horus");
    game.Found("EV03");
    // The filter leaves only two cells, both held by other societies, so the search has to choose
    // between peoples and not just districts.
    EXPECT_EQ(nome.FindCellForAttack(true, [](const std::string& id) { return id == "EV03" || id == "ED03"; }),
              &game.Cell("ED03"));
}

TEST(EnemyUnion, LosesFriendsOfThePlayerAndEndsWithItsLeader)
{
    AmongPeoples game;
    // Three of the five societies qualify: ES02 is too friendly at 66, and ED01 stays out although
    // its relationship is as low as the leader's.
    SocietyContext &leader = game.Found("EV03", 10), &second = game.Found("EV04", 10), &third = game.Found("ES01", 50);
    game.Found("ES02", 66);
    game.Found("ED01", 10, "ed01_chiefdom");
    leader.SetArmy(50);
    second.SetArmy(50);
    third.SetArmy(5);

    EXPECT_EQ(game.Service().AddSocietiesToUnion(false), (std::vector{&leader, &second, &third}));
    for (const char* id : {"EV03", "EV04", "ES01"})
        TaskTemplate::CreateTaskFrom(EnemyUnionTaskTemplate::AtTodaysCost(), game.Cell(id));
    EXPECT_EQ(game.Service().GetEnemyUnionLeader(), &leader);
    // A member attacks with the strength of the whole union: 50 + 50 + 5 = 105.
    EXPECT_EQ(third.GetArmyForAttackCount(), 105);
    EXPECT_FALSE(third.CanAttackSociety(leader.SocietyId()));

    // At 66 the third member drops out with its 5 warriors, which leaves 100 and two tasks.
    third.PlayerRelationship().SetLevel(66);
    EXPECT_EQ(game.Service().GetTotalEnemyUnionArmy(), 100);
    EXPECT_EQ(game.Game().Varnu->CellsWithTask(EnemyUnionTaskTemplate::TaskName).size(), 2u);

    game.Cell("EV04").AddWorker();
    // A worker is busy breaking the union when its leader disappears. The task loses its object
    // and must go, but the worker stays in the cell.
    BreakEnemyUnionTaskTemplate::Begin(game.Cell("EV04"));
    game.Service().RemoveSociety(leader.SocietyId());
    EXPECT_FALSE(game.Service().IsEnemyUnionExist());
    EXPECT_TRUE(game.Game().Varnu->CellsWithTask(EnemyUnionTaskTemplate::TaskName).empty());
    EXPECT_FALSE(game.Cell("EV04").HasTask(BreakEnemyUnionTaskTemplate::TaskName));
    EXPECT_EQ(game.Cell("EV04").WorkersCount(), 1);
}
