/*
 * Checks how random events at a wonder under construction change its price, yield and length, and
 * that these changes end with the wonder or the quest. BuildingSite starts the pyramid quest and a
 * tomb on MS04; Befall runs an event and answers its dialogs. The effects are read from two
 * places: factors shared by the whole game, where 1 means no change, and the progress task on the
 * cell, whose Complexity is the length and Progress the part done.
 */
#include "events/engine/globals.h"
#include "core/base/math_utility.h"
#include "scenes.h"
#include "wonder_scenes.h"

#include <gtest/gtest.h>

EVENT_SCENE("RandomArchitect", "RandomGoodPlan", "RandomRockfall", "RandomNewApproach", "RandomFlowage",
            "RandomWonderGoodOmen", "RandomWonderBadOmen", "RandomPharaohDeath")
{
    // The lines below need a running quest to take the cell and wonder from, so one is started if
    // the game has none.
    if (!Events::WonderQuest::InProgress()) {
        game.Run("SecondDynastyPyramids");
        game.AnswerAll();
    }
    const auto quest = Events::WonderQuest::InProgress();
    CellContext& cell = game.Cell(quest->CurrentTaskCell());
    game.Use(cell, BuildWonderEffect(quest->CurrentWonder()));
    // Ten turns leave the omens room to move the end; near the end of the work some of these
    // events cannot start.
    cell.GetTask(TaskNames::WonderProgress)->Complexity = 10;
}

namespace {

/// A tomb of five turns is under way.
struct BuildingSite : WonderGame {
    BuildingSite()
    {
        Commission("SecondDynastyPyramids");
        BeginTomb("MS04");
    }
    bool CanStart(std::string_view id) { return GameEventController::CanStart(*Events().GetEvent(id)); }
    void Befall(std::string_view id)
    {
        Run(id);
        AnswerAll();
    }
};

}

TEST(SiteNews, ChangesPriceAndYieldOfThisWonderOnly)
{
    BuildingSite game;
    for (const auto* id : {"RandomGoodPlan", "RandomRockfall", "RandomNewApproach", "RandomFlowage"})
        game.Befall(id);
    // Factors multiply instead of cancelling out: 0.7 x 1.3 = 0.91, so the wonder stays 9%
    // cheaper.
    EXPECT_FLOAT_EQ(game.Game().WonderCostDiscount(), 0.7f * 1.3f);
    game.SaveAndLoad();
    game.Finish("MS04");
    game.AnswerAll();
    // The yield factors, 1.2 x 0.9 = 1.08, are stored on the finished tomb itself, so the shared
    // ones can return to 1 for the next wonder.
    EXPECT_FLOAT_EQ(game.Cell("MS04").GetTask("Tomb_Hotepsekhemwy")->BonusModifier, 1.2f * 0.9f);
    EXPECT_FLOAT_EQ(game.Game().WonderCostDiscount(), 1);
    EXPECT_FLOAT_EQ(game.Game().WonderBonus(), 1);
}

TEST(SiteNews, TellsWhatIsReallySaved)
{
    BuildingSite game;
    // Another discount already acts, so the saving cannot be told from the plan's own factor. The
    // dialog has to name the real difference between the two prices.
    Global::AddModifier(Global::WonderDiscountModifier, 50);
    game.Order("MS04", "ability_wonder_modify");
    const auto price = [&] {
        return game.Cell("MS04").FindTask(TaskNames::WonderProgress)->Sources().Find("production")->Consumption();
    };
    const float before = price();
    game.Run("RandomGoodPlan");
    const std::string saved = MathUtility::ToShortText(before - price()) + " <icon=hammer/>";
    EXPECT_NE(game.Dialog()->Message().find(saved), std::string::npos) << saved;
}

TEST(SiteNews, OmensMoveTheEndButNeverFinishTheWork)
{
    BuildingSite game;
    game.Befall("RandomWonderBadOmen");
    EXPECT_EQ(game.Work("MS04")->Complexity, 7);
    // Of 7 turns 2 are left, which is just what a good omen takes away: it would finish the work,
    // so it must not start.
    game.Work("MS04")->Progress = 5;
    EXPECT_FALSE(game.CanStart("RandomWonderGoodOmen"));
    EXPECT_TRUE(game.CanStart("RandomRockfall"));
    // With 3 turns left the good omen may come: 7 - 2 = 5, and one turn of work remains.
    game.Work("MS04")->Progress = 4;
    // The quest's own time counts too: with 1 turn of it left a rockfall cannot start, though the
    // tomb still needs 3.
    Events::WonderQuest::InProgress()->Duration = 1;
    EXPECT_FALSE(game.CanStart("RandomRockfall"));
    game.Befall("RandomWonderGoodOmen");
    EXPECT_EQ(game.Work("MS04")->Complexity, 5);
}

TEST(PharaohDeath, LeavesHisTombAsItIsAndTheNextBegins)
{
    BuildingSite game;
    game.Turns(2);
    const float maat = game.Stock("authority");
    game.Run("RandomPharaohDeath");
    EXPECT_EQ(game.Stock("authority"), maat - 5);
    game.AnswerAll();
    const auto quest = Events::WonderQuest::InProgress();
    EXPECT_TRUE(quest->FindCompletedWonder("Tomb_Hotepsekhemwy")->Incompleted);
    // Two of the tomb's five turns were done, so it keeps 2 / 5 = 0.4 of its yield.
    EXPECT_FLOAT_EQ(game.Cell("MS04").GetTask("Tomb_Hotepsekhemwy")->BonusModifier, 0.4f);
    EXPECT_FLOAT_EQ(Global::GlobalsEvent().OsirisPowerBonus, 0.1f);
    EXPECT_EQ(game.Work("MS04")->TargetImprovementId, "Tomb_Raneb");
    EXPECT_FALSE(Global::Switches().SilentBuildingMode);
    // The order matters, the end of the old tomb before the start of the new one. The cost text is
    // taken from the work now on the cell, so this list can only be built after the next tomb has
    // begun.
    const std::vector notices{
        LM("wonder_aborted_notification", LM("wonder_title_Tomb_Hotepsekhemwy")),
        LM("wonder_begun_notification", LM("wonder_title_Tomb_Raneb"), Wonders::CostText(*game.Work("MS04")))};
    EXPECT_EQ(game.TakeNotices(), notices);
}

TEST(Architect, ChangesTwoThingsUntilTheQuestEnds)
{
    BuildingSite game;
    // Counts the shared factors that differ from 1. They are fetched on each call, so the count
    // can also be used after a load.
    const auto changes = [] {
        const Events::Globals& globals = Global::GlobalsEvent();
        const std::array factors{globals.WonderDiscount, globals.WonderBonus, globals.WonderDurationModifier,
                                 globals.EvilRandomWonderEventsModifier};
        // The tolerance is there because a factor that was changed and changed back may miss 1 by
        // a float's rounding.
        return std::ranges::count_if(factors, [](float factor) { return std::abs(factor - 1) > 0.001f; });
    };
    game.Run("RandomArchitect");
    game.Answer("ChoiceDefault");
    EXPECT_EQ(changes(), 0);

    game.Run("RandomArchitect");
    game.Answer("Choice1");
    game.AnswerAll();
    // The choice is not fixed, so the length is worked out from the factor in force: 0.9 would
    // give 4.5, rounded down to 4 turns.
    EXPECT_EQ(game.Work("MS04")->Complexity, MathUtility::Floor(5 * Global::GlobalsEvent().WonderDurationModifier));
    game.SaveAndLoad();
    game.Turns(1);
    EXPECT_EQ(changes(), 2);
    game.Events().EndEvent("SecondDynastyPyramids");
    game.Settle();
    game.AnswerAll();
    EXPECT_EQ(changes(), 0);
}

TEST(Architect, DecidesHowOftenMishapsAreDrawn)
{
    for (const auto& [factor, happens] : {std::pair{0.0f, false}, {2, true}}) {
        BuildingSite game;
        game.Run("RandomEventManager");
        game.AnswerAll();
        // Puts the other random events to Waiting, so that the rockfall is the only one left to
        // draw. The managers are spared because they do the drawing.
        for (const ClassInfo* type : ClassesDerivedFrom(ClassOf<GameEvent>()))
            if (const std::string_view id = RegisteredEventId(type->Name);
                id.starts_with("Random") && !id.starts_with("RandomEventManager") && id != "RandomRockfall")
                game.Events().GetEvent(id)->State = EventState::Waiting; // what waits is not drawn
        Global::GlobalsEvent().WasLastEventGood = true;
        Global::GlobalsEvent().EvilRandomWonderEventsModifier = factor;
        game.Run("RandomEventManagerProxy");
        EXPECT_EQ(game.Events().IsEventActive("RandomRockfall"), happens) << factor;
    }
}

TEST(Architect, TakesHisPaceWithHim)
{
    BuildingSite game;
    // The steps share one site, so a rest left by one percentage would carry over into the next. A
    // length a hair under 5 would become 4 once rounded down.
    for (int percent = 5; percent <= 30; percent += 5) {
        Global::AddModifier(Global::WonderDurationModifier, -percent);
        Global::RemoveModifier(Global::WonderDurationModifier, -percent);
        EXPECT_EQ(Events::WonderQuest::InProgress()->CurrentWonder()->GetDuration(), 5) << percent;
    }
}

TEST(Architect, IsChosenOrSentAwayAfterATurnWithoutAnswer)
{
    BuildingSite game;
    game.Run("RandomArchitect");
    game.CloseDialog();
    ASSERT_TRUE(game.IconOf("RandomArchitect"));
    game.Turns(1);
    game.AnswerAll();
    EXPECT_FALSE(game.IconOf("RandomArchitect"));
}
