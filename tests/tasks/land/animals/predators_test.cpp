/*
 * Sets beasts of prey on or beside the land of a small Wilderness game and judges them by what
 * they leave there: workers, population, buildings, yields and notices. PutBeast creates a beast
 * with a fixed trust and danger, and TurnsUntil lets its cell act turn by turn until a condition
 * holds. The tests of strikes compare that number of turns, while the hyena tests read yields and
 * texts once the pack is placed or fed.
 */
#include "tasks/land/animals/predators.h"

#include "tasks/land/wilderness.h"

namespace {

// The beast is endless so that it outlasts a watch of 30 turns. The result is empty where the kind
// refuses the cell, as hyenas do in the river.
template <class Kind>
CellContext::TaskPtr PutBeast(CellContext& cell, float trust, float danger = 100)
{
    return TaskTemplate::CreateTaskFrom<Kind>(cell, [=](CellTask& task) {
        task.Endless = true;
        task.Characteristics.Set(CharacteristicType::Relationship, trust);
        task.Characteristics.Set(CharacteristicType::Danger, danger);
    });
}

/// The turns that the beast's cell takes until it has done that, or 0.
int TurnsUntil(Wilderness& game, CellContext& den, const std::function<bool()>& isDone)
{
    // The cell acts before the turn counter moves on and the condition is tested after both, so
    // the earliest answer is 1 and 0 stays free for "not within 30 turns".
    for (int turn = 1; turn <= 30; ++turn) {
        game.Pass(den, 1);
        game.Game().AddTurn(1);
        if (isDone())
            return turn;
    }
    return 0;
}

}

TEST(Predators, ALionKillsNextDoorEveryThirdTurnAfterARestUnlessItTrustsPeople)
{
    for (const float trust : {0, 90}) {
        Wilderness game;
        CellContext& den = *game.Game().GetNeighbours(game.Land()).front();
        game.Cell(Global::StartCell()).RemoveWorkers();
        const auto lion = PutBeast<LionTaskTemplate>(den, trust);
        const int people = game.Game().Population();

        const int turns = TurnsUntil(game, den, [&] { return game.Land().WorkersCount() == 0; });

        const bool kills = trust == 0;
        // A lion that trusts people gives 0 turns, which is below 6 and still divisible by 3. At
        // trust 0 the answers 6, 9, 12 and so on pass.
        EXPECT_EQ(turns >= 6, kills);
        EXPECT_EQ(turns % 3, 0);
        EXPECT_EQ(game.Game().Population(), people - kills);
        EXPECT_EQ(Tells(lion->DynamicText(), "100%"), kills);
        EXPECT_EQ(game.TakeNotices(), Wilderness::Texts(kills, LM("task_lion_attacked_text")));
    }
}

TEST(Predators, OnItsOwnCellOnlyTheCrocodileStrikes)
{
    Wilderness game("h_river");
    const auto isEaten = [&] { return game.Land().WorkersCount() == 0; };
    game.Cell(Global::StartCell()).RemoveWorkers();
    PutBeast<LionTaskTemplate>(game.Land(), 0);
    EXPECT_EQ(TurnsUntil(game, game.Land(), isEaten), 0);
    // The lion is still there, but its 30 idle turns have ruled it out, so a death from here on is
    // the crocodile's.
    PutBeast<CrocodileTaskTemplate>(game.Land(), 0);
    EXPECT_GT(TurnsUntil(game, game.Land(), isEaten), 0);
}

TEST(Predators, AHippoGoesForFieldsAndNotForHouses)
{
    for (const std::string_view building : {"field_grain", "houses"}) {
        Wilderness game(building == "houses" ? "h_hills" : "h_floodplain");
        game.Build(game.Land(), building);
        CellContext& den = *game.Game().GetNeighbours(game.Land()).front();
        PutBeast<HippoTaskTemplate>(den, 0);
        const auto isTrampled = [&] {
            return game.Events().IsEventInQueue("RandomFireRuinsCreated") || game.Land().HasTaskEndsWith("_ruined");
        };
        EXPECT_EQ(TurnsUntil(game, den, isTrampled), building == "houses" ? 0 : 6);
    }
}

TEST(Predators, HyenasEatByTheirTemperAndKeepOutOfTheRiver)
{
    Wilderness game;
    for (const auto& [trust, food] : {std::pair(10.f, 0.5f), {50, 0.75f}, {90, 1}}) {
        const auto pack = PutBeast<HyenasTaskTemplate>(game.Land(), trust);
        EXPECT_FLOAT_EQ(game.Yield("food"), food);
        // Trust 50, for example, leaves 0.75 of the food and so a danger of 25, although PutBeast
        // asked for 100.
        EXPECT_FLOAT_EQ(pack->GetCharacteristic(CharacteristicType::Danger), 100 - food * 100);
        game.Land().CancelTask(pack, false, true);
        EXPECT_FLOAT_EQ(game.Yield("food"), 1);
    }
    EXPECT_FALSE(PutBeast<HyenasTaskTemplate>(game.FindLand("h_river"), 0));
}

TEST(Predators, WhoFeedsThemIsToldThatTheyGoOnDoingHarm)
{
    Wilderness game;
    for (const auto& [trust, isHarmful] : {std::pair(10.f, true), {50, true}, {90, false}}) {
        const auto pack = PutBeast<HyenasTaskTemplate>(game.Land(), trust);
        pack->Set(&CellTask::Endless, false);
        EXPECT_EQ(Tells(game.ButtonText("ability_feed_animal_name"), "They go on doing harm."), isHarmful) << trust;
        ASSERT_TRUE(game.Press(game.Land(), HyenasTaskTemplate::TaskName, "ability_feed_animal_name"));
        game.Settle();
        const auto note = game.Game().NotificationIcons().Icons().back()->Record();
        EXPECT_EQ(note->Tooltip, "Hyenas: they stay near the city");
        EXPECT_EQ(note->BackgroundId, isHarmful ? "menu_gray" : "menu_green");
        game.Land().CancelTask(pack, false, true);
    }
}
