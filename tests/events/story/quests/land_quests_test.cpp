/*
 * Plays the chain of land quests, in which the end of one opens the next, from the stone through
 * Sinai copper and Lower Nubia to the kingdom of Seth. Progress is forced by setting global flags
 * and by making peoples dependent, then settled so that the quests notice. Stores are emptied
 * before a reward is due, so that the stock afterwards is the reward itself.
 */
#include "events/story/story_game.h"

namespace {

// The cell must hold a people, as the pointer is used unchecked. Goodwill is set before control,
// and Settle comes last so that quests see both changes at once.
void Subdue(StoryGame& game, std::string_view cellId, float goodwill = 50)
{
    SocietyContext& people = *game.Cell(cellId).SocietyContext();
    people.PlayerRelationship().SetLevelSilent(goodwill);
    people.SetControlType(SocietyControlType::Dependent);
    game.Settle();
}

}

TEST(LandQuests, LeadFromTheFirstStoneToTheKingdomOfSeth)
{
    StoryGame game({.Choices = {"start_spirits_frendly"}, .Neighbours = true});
    game.FillStores(0);
    game.Run("QuestMemphisStone");
    for (const char* page : {"ShowTarget", "ShowDialog", "ShowHelp", "ShowInfo", "ShowDialog"})
        game.Answer(page);
    game.Answer(LM("button_move_text"));

    game.Globals().StrategicResourceFound = true;
    // A flag written by hand tells nobody, so the events are marked for another check before
    // Settle.
    game.Events().MarkDirty();
    game.Settle();
    EXPECT_EQ(game.Stock("production"), 30);
    EXPECT_EQ(game.Stock("luxury"), 15);
    EXPECT_TRUE(game.SkipTo("quest_sinai_copper_title"));
    EXPECT_TRUE(game.Cell("EV04").IsExplored() && game.Cell("ES01").IsExplored() && game.Cell("ES02").IsExplored());
    game.Globals().SinaiCopperExpeditionCompleted = true;
    game.Dismiss();
    game.SaveAndLoad();
    // The copper quest needs two things, the expedition and the people of ES02. With the first
    // alone it must stay open, also after a reload.
    EXPECT_TRUE(game.Runs("QuestSinaiCopper")) << "the people of the mines is still free";

    game.FillStores(0);
    Subdue(game, "ES02");
    EXPECT_EQ(game.Stock("production"), 50);
    EXPECT_TRUE(game.SkipTo("quest_lower_nubia_conquest_title"));
    game.Dismiss();
    for (const std::string_view cellId : Consts::Cells::Nubia)
        Subdue(game, cellId, 100);
    EXPECT_EQ(game.Stock("luxury"), 50);
    EXPECT_TRUE(game.SkipTo("quest_seth_kingdom_conquest_title"));
    game.Dismiss();

    const float culture = game.Stock("culture");
    for (const auto& cell : game.Game().Varnu->GetAllCells())
        if (cell->HasSociety())
            cell->SocietyContext()->SetControlType(SocietyControlType::Dependent);
    game.Settle();
    EXPECT_TRUE(game.SkipTo("quest_seth_kingdom_conquest_complete_title"));
    EXPECT_TRUE(game.Reads("answer to us: 52"));
    EXPECT_EQ(game.Stock("culture"), culture + 10000);
    for (const char* id : {"QUEST_6", "QUEST_7", "QUEST_8_1", "QUEST_8_2", "QUEST_9"})
        EXPECT_TRUE(game.Achieved(id)) << id;
}

TEST(LandQuests, AreDoneAtOnceInAnEmptyLandButLateForTheirAchievements)
{
    StoryGame game({.Choices = {"start_spirits_frendly"}});
    game.SetTurn(230);
    game.Game().AddToWasRun("CivilWarTrial");
    // The goals are met beforehand, so the chain runs through to its end without stopping for a
    // dialog of the first quest.
    game.Globals().StrategicResourceFound = game.Globals().SinaiCopperExpeditionCompleted = true;
    game.Run("QuestMemphisStone");
    EXPECT_FALSE(IsOneOf(LM("quest_memphis_stone_title"), game.Dismiss()));
    EXPECT_TRUE(game.Game().WasEventEnded("SethKingdomConquest"));
    for (const char* id : {"QUEST_6", "QUEST_7", "QUEST_8_1", "QUEST_9"})
        EXPECT_FALSE(game.Achieved(id)) << id;
}

TEST(LandQuests, TheKingdomOfSethTakesFortyRegions)
{
    StoryGame game;
    for (const char* id :
         {"ED01", "ED02", "ED03", "ED04", "ED05", "ED06", "ED07", "ED08", "ED09", "ED10", "ED11", "ED12", "ED13"})
        game.Found(id);
    game.Run("SethKingdomConquest");
    // Regions without a free people count as ours: of the 52, 13 are held here, which leaves 39.
    // Subduing one more makes 40 and ends the quest.
    EXPECT_TRUE(game.Reads("39 of 40"));
    EXPECT_TRUE(game.Runs("SethKingdomConquest"));
    Subdue(game, "ED13");
    EXPECT_FALSE(game.Runs("SethKingdomConquest"));
}
