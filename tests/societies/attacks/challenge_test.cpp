#include "game_driver.h"
#include "societies/attacks/challenge.h"

#include <gtest/gtest.h>

namespace {

/// A society of the city map that holds one cell and has some warriors.
std::shared_ptr<SocietyBehavior> MakeNeighbour(GameDriver& game, CellContext& home, int army)
{
    const auto record = MakeRecord<Society>();
    record->Id = "neighbour";
    record->CityMap = true;
    record->Army = army;
    const auto society = std::make_shared<SocietyContext>(record);
    game.Game().Societies().Set(record->Id, society);
    home.SetSocietyId(record->Id);
    home.SetIsSocietyOrigin(true);
    return std::make_shared<SocietyBehavior>(*society);
}

}

TEST(Challenge, ASocietyFindsTheCellThatThePlayerWorksOn)
{
    GameDriver game;
    game.AnswerAll();
    CellContext& target = game.Cell(Global::StartCell());
    target.Resource("food").SetProductivity(1);
    game.Game().SetPopulation(game.Game().BusyWorkers() + 1);
    target.SetWorkersCount(1);
    const auto neighbour = MakeNeighbour(game, *game.Game().GetNeighbours(target).front(), 30);

    const auto challenge = Challenge::ComputerAttacksPlayer(neighbour);
    challenge->Initialize();
    challenge->UpdateState();
    EXPECT_EQ(neighbour->CellForAttack, &target);
    EXPECT_EQ(neighbour->ArmyForAttack, 30);
    EXPECT_FALSE(challenge->Completed());
    challenge->UpdateState();
    EXPECT_TRUE(challenge->Completed());

    neighbour->CompleteAttack();
    EXPECT_EQ(target.SocietyId(), "neighbour");
}

TEST(Challenge, ASocietyKeepsACellThatItsArmyCanHold)
{
    for (const bool isDefended : {true, false}) {
        GameDriver game;
        game.AnswerAll();
        CellContext& home = game.Cell(Global::StartCell());
        const auto neighbour = MakeNeighbour(game, home, 10);
        game.Game().ResourcesContext["army"].SetCount(isDefended ? 20 : 1000);

        const auto challenge = Challenge::PlayerAttacksComputer(neighbour, home, "raid");
        challenge->Initialize();
        for (int step = 0; step < 5 && !challenge->Completed(); ++step)
            challenge->UpdateState();

        EXPECT_TRUE(challenge->Completed());
        EXPECT_EQ(home.HasSociety(), isDefended);
        EXPECT_EQ(challenge->GetProprty("ShowDialogue"), Json(isDefended));
    }
}
