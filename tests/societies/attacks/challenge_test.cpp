/*
 * Steps challenges by hand, from Initialize through repeated UpdateState calls until they report
 * Completed. An attack by a society runs from the generator or from a single blocker state, and
 * one by the player from the generator. The planner that Arm installs holds the chosen cell and
 * army between the updates and the attack itself.
 */
#include "societies/attacks/challenge.h"
#include "societies/peoples.h"

#include <gtest/gtest.h>

namespace {

/// Gives the society a planner and some warriors.
SocietyBehavior& Arm(SocietyContext& society, int army)
{
    // The society shares ownership, so the returned reference holds only while this object stays
    // its Behavior.
    const auto behavior = std::make_shared<SocietyBehavior>(society);
    society.Behavior = behavior;
    society.SetArmy(army);
    return *behavior;
}

}

TEST(Challenge, ASocietyFindsTheCellThatThePlayerWorksOn)
{
    AmongPeoples game;
    SocietyContext& tribe = game.Found(game.FreeHill());
    EXPECT_FALSE(ChallengeGenerator::ComputerAttacksPlayer(tribe));
    EXPECT_EQ(game.TakeErrors(), "Society has no valid behavior. " + tribe.SocietyId() + "\n");

    // Once all workers are gone, the target below is the only worked cell, which leaves a single
    // possible choice.
    for (CellContext* cell : game.Game().AllCells())
        cell->RemoveWorkers();
    CellContext& target = *game.Game().GetNeighbours(game.Cell(game.FreeHill())).front();
    target.SetWorkersCount(1);
    SocietyBehavior& planner = Arm(tribe, 30);

    const auto challenge = ChallengeGenerator::ComputerAttacksPlayer(tribe);
    challenge->Initialize();
    challenge->UpdateState();
    EXPECT_EQ(planner.CellForAttack, &target);
    EXPECT_EQ(planner.ArmyForAttack, 30);
    EXPECT_FALSE(challenge->Completed());
    challenge->UpdateState();
    EXPECT_TRUE(challenge->Completed());

    planner.CompleteAttack();
    EXPECT_EQ(target.SocietyId(), tribe.SocietyId());
}

TEST(Challenge, AttackersWhoseArmyShrinksGiveUp)
{
    AmongPeoples game;
    SocietyContext& tribe = game.Found(game.FreeHill());
    SocietyBehavior& planner = Arm(tribe, 30);
    planner.CellForAttack = &game.Cell(Global::StartCell());
    Challenge challenge(std::static_pointer_cast<SocietyBehavior>(tribe.Behavior));
    challenge.AddState(EvaluateBlockers(challenge));

    challenge.Initialize();
    challenge.UpdateState();
    EXPECT_FALSE(challenge.Completed());
    // One warrior fewer than the 30 of the first update is enough to end the challenge and clear
    // the planned cell.
    tribe.SetArmy(29);
    challenge.UpdateState();
    EXPECT_TRUE(challenge.Completed());
    EXPECT_FALSE(planner.CellForAttack);
}

TEST(Challenge, ASocietyKeepsACellThatItsArmyCanHold)
{
    for (const bool isDefended : {true, false}) {
        AmongPeoples game;
        CellContext& home = game.Cell(game.FreeHill());
        Arm(game.Found(home.ID()), 10);
        home.SetNpcAmount(0);
        // Ten defenders hold against 20 warriors and fall to 1000.
        game.SetStock("army", isDefended ? 20 : 1000);

        const auto challenge = ChallengeGenerator::PlayerAttacksComputer(home, "raid");
        challenge->Initialize();
        // At most five updates, so a challenge that never completes fails the check below instead
        // of hanging the test.
        for (int step = 0; step < 5 && !challenge->Completed(); ++step)
            challenge->UpdateState();

        EXPECT_TRUE(challenge->Completed());
        EXPECT_EQ(home.HasSociety(), isDefended);
        EXPECT_EQ(home.NpcAmount(), isDefended);
        EXPECT_EQ(challenge->GetProprty("ShowDialogue"), Json(isDefended));
    }
}
