/*
 * Plays the calendar and the eras through a game driver and checks on which turns events come and
 * what they change. The helpers bring the game to a turn or gather the eras' factor on a resource,
 * and the two scenes prepare state for their events. The long run through the dynasties relies on
 * what its earlier steps leave behind.
 */
#include "events/engine/globals.h"
#include "events/world/economy/consumption.h"
#include "scenes.h"

#include <gtest/gtest.h>

namespace {

/// Ends the turn before that one, and tells whether the calendar has queued the event.
bool Brings(GameDriver& game, int turn, std::string_view eventId)
{
    game.Run("Calendar");
    game.SetTurn(turn);
    // Only the calendar takes its step, so the answer does not hang on a whole turn.
    game.Events().GetEvent("Calendar")->Step();
    return game.Game().WasEventRun(eventId);
}

// Multiplies the buffs of the sources that belong to an era; without one the factor stays 1.
// Several eras at work at once would show as a product.
float FactorOn(GameDriver& game, std::string_view resourceId)
{
    float factor = 1;
    game.Resource(resourceId).Sources().ForEach([&](const SourceContext& line) {
        // The cast gives null for a source that is no event, and the line is skipped.
        const auto owner = std::dynamic_pointer_cast<GameEvent>(line.Model());
        if (owner && (owner->ID.ends_with("Dynasty") || owner->ID == "FirstChiefs"))
            factor *= line.GlobalProdBuff();
    });
    return factor;
}

}

EVENT_SCENE("BloomingRegion")
{
    event.SetCurrentCell(&game.Cell("ED08"));
}

EVENT_SCENE("StartChallenge")
{
    // Each bonus is set either way, so an earlier choice outside row 3 is cleared.
    for (const auto& [id, bonus] : game.Game().Bonuses)
        bonus->SetSelected(bonus->Bonus().Row == 3);
}

TEST(Calendar, BringsEventsOnTheirTurnAndUnderTheirCondition)
{
    const struct {
        GameStart Start;
        int Turn;
        const char* EventId;
        bool Comes;
    } cases[] = {
        {{}, 31, "HistoryAbydos", false},
        {{}, 32, "HistoryAbydos", true},
        {{}, 33, "HistoryAbydos", false},
        {{}, 5, "HistoryFirstVarnuChiefdom", true},
        {{.Tutorial = true}, 5, "HistoryFirstVarnuChiefdom", false},
        {{}, 215, "HistoryYellowImperior", false},
        {{{"company_full"}}, 257, "BadReforms", true},
        {{{"company_no_trials"}}, 257, "BadReforms", false},
        {{{"company_sandbox"}}, 276, "BloomingRegion", true},
    };
    for (const auto& [start, turn, eventId, comes] : cases) {
        // Each case gets a game of its own, so that an event run in one cannot answer for the
        // next.
        GameDriver game(start);
        EXPECT_EQ(Brings(game, turn, eventId), comes) << eventId << " on turn " << turn;
    }
}

TEST(Calendar, RewardsATempleOnEveryHill)
{
    GameDriver game;
    game.AnswerAll();
    game.ClearLand();
    game.Run("Calendar");
    for (CellContext* hill : game.Game().City->CellsWhere([](auto& cell) { return cell.LandscapeId() == "h_hills"; })) {
        game.Events().GetEvent("Calendar")->Step();
        // Asked before each temple is built: while one hill is still bare, the achievement must
        // not come.
        ASSERT_FALSE(IsOneOf("BUILD_ONETYPE", game.Achievements));
        game.Build(*hill, "temple");
    }
    game.Events().GetEvent("Calendar")->Step();
    EXPECT_TRUE(IsOneOf("BUILD_ONETYPE", game.Achievements));
}

TEST(Eras, FollowEachOtherOnTheirTurnsAndTakeTheirChangesWithThem)
{
    GameDriver game({{"company_no_trials"}});
    game.AnswerAll();
    game.Run("FirstChiefs");
    EXPECT_FLOAT_EQ(FactorOn(game, "food"), 1.1f);
    FindIn(game.Game().Techs, "tech_chiefdoms")->SetExplored();
    game.Settle();
    game.AnswerAll();
    EXPECT_EQ(game.Game().CurrentDynasty(), 1);
    EXPECT_FLOAT_EQ(FactorOn(game, "food"), 1);
    EXPECT_FLOAT_EQ(FactorOn(game, "culture"), 0.8f);

    game.SetTurn(165);
    game.Game().AddToWasEnded("NewKingdom");
    game.Events().MarkDirty();
    game.Settle();
    const auto& globals = Global::GlobalsEvent();
    EXPECT_EQ(globals.MenesProjectsTurn, 166);
    // Copied, as globals is a reference and the value changes during the loop.
    const float trade = globals.TradeModifier;
    std::map<int, int> firstTurns; // by dynasty
    while (game.Game().Turn() < 301) {
        game.FillStores();
        game.Turns(1);
        // try_emplace keeps the first entry, so a dynasty's later turns do not overwrite the turn
        // on which it began.
        firstTurns.try_emplace(game.Game().CurrentDynasty(), game.Game().Turn());
        // The lock holds through the fifth dynasty, turns 223 to 251, and opens with the sixth.
        EXPECT_EQ(globals.SmallSizeForWondersLocked, game.Game().CurrentDynasty() == 5);
        if (game.Game().Turn() == 260) {
            // Turn 260 lies in the sixth dynasty, which began on 252; by turn 301 the modifier is
            // back at its first value.
            EXPECT_FLOAT_EQ(globals.TradeModifier, trade * 1.2f);
            EXPECT_EQ(game.Game().SocialIcon(), "icon_number_fifth");
        }
    }
    // The entry for 0 is turn 301, when no numbered dynasty rules any more.
    EXPECT_EQ(firstTurns,
              (std::map<int, int>{{2, 166}, {3, 169}, {4, 204}, {5, 223}, {6, 252}, {7, 271}, {8, 292}, {0, 301}}));
    EXPECT_TRUE(game.Events().IsEventActive("RandomDynasty"));
    EXPECT_TRUE(FindIn(game.Game().Techs, "tech_step_pyramids")->Explored()) << "Imhotep has come";
    EXPECT_FLOAT_EQ(globals.TradeModifier, trade);
    EXPECT_FLOAT_EQ(globals.PalaceGalleryBonusDebuff, 0.5f);
    EXPECT_FLOAT_EQ(globals.ColossalSizeBonusDebuff, 0.25f);
}

TEST(Eras, EndWithTheChiefsInASandbox)
{
    GameDriver game({{"company_sandbox"}});
    game.AnswerAll();
    game.Run("FirstChiefs");
    FindIn(game.Game().Techs, "tech_chiefdoms")->SetExplored();
    game.Settle();
    game.AnswerAll();
    EXPECT_TRUE(game.Game().WasEventEnded("FirstChiefs"));
    EXPECT_FALSE(game.Game().WasEventRun("ProtoDynasty"));
}

TEST(Eras, BeginWithAGiftThatGrowsWithTheYears)
{
    GameDriver game;
    game.AnswerAll();
    game.Game().SetPopulationLimit(40);
    game.Game().SetPopulation(40);
    game.SetTurn(200);
    // An empty stock makes the whole 160 the gift's own.
    game.SetStock("culture", 0);
    game.Run("SixthDynasty");
    EXPECT_FLOAT_EQ(game.Stock("culture"), 160);
}

TEST(BadReforms, MakeTheStoresRotFaster)
{
    GameDriver game;
    game.AnswerAll();
    game.Run("BadReforms");
    EXPECT_EQ(game.Game().GetEvent<Events::Rot>()->LuxuryConsumption()->ConsBuff(), 1.2f);
}

TEST(StartChallenge, NeedsAllFourHardestChoices)
{
    for (const std::string god : {"start_spirits_neutral", "start_spirits_evil"}) {
        // Three choices stay the same, so only the last one decides.
        GameDriver game({{"start_resettlement_surviving", "start_land_hell", "start_random_predetermination", god}});
        EXPECT_EQ(Global::GlobalsEvent().challenge_mode, god == "start_spirits_evil");
    }
}

TEST(BloomingRegion, SwellsItsPeopleForGood)
{
    GameDriver game;
    game.AnswerAll();
    CellContext& region = game.Cell("ED08");
    const float before = region.PopulationModifier();
    game.Game().UIState().SetButtonLocked("map", false);
    std::string seen;
    // Replaces the move of the map with one that notes the cell and ends at once. Ids are
    // appended, so a second move would show as ED08ED08.
    MapDragController::Instance().MoveToCell = [&](std::string cellId, float) -> Routine {
        seen += cellId;
        co_return;
    };
    game.Game().RunEvent("BloomingRegion", &region);
    game.Settle();
    game.CloseDialog();
    EXPECT_EQ(seen, "ED08") << "an unexplored region too";
    EXPECT_NE(game.Open("BloomingRegion").find(LM("ed08_title")), std::string::npos);
    game.Turns(2);
    EXPECT_FLOAT_EQ(region.PopulationModifier(), before * 1.3f);
}
