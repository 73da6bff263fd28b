/*
 * Honours gods in a realm open to every cult and checks how strong their blessings are, how long
 * they last, how they are renewed and what remains once they fade. Temple clears the cults'
 * requirements and fills the stores. Tests call Worship and then read the effect from a resource's
 * "blessing" source, from shared factors, or from the icon, notice and page of the god's event.
 * Many save and load halfway, as strength and remaining turns have to survive that.
 */
#include "events/engine/globals.h"
#include "events/engine/interface/icons_context.h"
#include "game_driver.h"
#include "tasks/framework/task_template.h"
#include "tasks/improvements/buildings/improvement_costs.h"

#include <gtest/gtest.h>

namespace {

/// A quiet realm that may honour every god.
class Temple : public GameDriver {
public:
    Temple()
    {
        AnswerAll();
        for (const auto& cult : Game().Model().Cults)
            cult->Requirement.clear();
        FillStores();
    }

    // In these sums Production is a flat amount and GlobalProdBuff a factor, so without a blessing
    // the factor reads 1, not 0.
    const ResourceContext::SourceSums& Blessings(std::string_view id)
    {
        return Resource(id).GetSourceMap()[SourceType::GetByID("blessing")->Index];
    }
};

}

TEST(Gods, EachTellOfTheirBlessing)
{
    Temple game;
    for (const auto& [id, cult] : game.Game().Cults) {
        ASSERT_TRUE(game.Worship(id)) << id;
        // A blessing that runs on has an icon, while a gift may leave only a notice, so either
        // will do.
        const auto icon = game.IconOf(cult->EventId()) ? game.IconOf(cult->EventId()) : game.NoticeOf(cult->EventId());
        ASSERT_TRUE(icon) << id;
        icon->Callback();
        game.Settle();
        const EventDialog* dialog = EventDialogController::Instance().Shown();
        ASSERT_TRUE(dialog) << id;
        const std::string texts = LM(icon->Record()->Tooltip) + dialog->Header() + dialog->Message();
        // A brace left in the text betrays a placeholder that was not filled, and an underscore a
        // text key shown without its translation.
        EXPECT_EQ(texts.find_first_of("{_"), texts.npos) << texts;
        game.AnswerAll();
    }
    EXPECT_FLOAT_EQ(game.Blessings("food").GlobalProdBuff, 1.1f);
    EXPECT_FLOAT_EQ(game.Blessings("luxury").GlobalProdBuff, 1.1f);
    EXPECT_FLOAT_EQ(game.Blessings("luxury").Production, 0.3f);
    EXPECT_FLOAT_EQ(Global::GlobalsEvent().LibyanArmyModifier, 0.9f);

    game.Turns(5);
    EXPECT_EQ(game.Blessings("luxury").GlobalProdBuff, 1);
    EXPECT_EQ(Global::GlobalsEvent().LibyanArmyModifier, 1);
}

TEST(Gods, BeginABlessingAnewWhenHonouredAgain)
{
    Temple game;
    game.Worship("horus");
    game.Turns(3);
    game.Worship("osiris");
    game.Worship("horus");
    // Replacing a running blessing must not announce that the old one has faded.
    EXPECT_FALSE(game.NoticeOf("HorusCult"));

    game.SaveAndLoad();
    game.Turns(4);
    // Osiris makes the later blessing 4% stronger: 0.2 x 1.04 = 0.208. After 4 of 5 turns it still
    // holds, while the first one, with 2 turns left when it was renewed, would be over.
    EXPECT_FLOAT_EQ(game.Blessings("culture").GlobalProdBuff, 1.208f);
    ASSERT_TRUE(game.IconOf("HorusCult"));
    EXPECT_EQ(game.IconOf("HorusCult")->TurnsLeft(), 1);

    game.Turns(1);
    EXPECT_EQ(game.Blessings("culture").GlobalProdBuff, 1);
    EXPECT_FALSE(game.IconOf("HorusCult"));
    ASSERT_TRUE(game.NoticeOf("HorusCult"));
    EXPECT_EQ(game.NoticeOf("HorusCult")->Record()->Tooltip, "Wings of Horus: the blessing has faded");
}

TEST(Gods, TellTheStrengthThatActsWithItsFraction)
{
    // Osiris is honoured before each god, hence the fractions: 10% becomes 10.4% and 5% becomes
    // 5.2%.
    for (const auto& [cultId, eventId, strength] : {std::tuple("horus", "HorusCult", "+20.8% <icon=ankh/> and +10.4%"),
                                                    {"hapi", "HapiCult", "+10.4%"},
                                                    {"ptah", "PtahCult", "+10.4% <icon=hammer/> and +10.4%"},
                                                    {"neith", "NeithCult", "10.4% weaker"},
                                                    {"sokar", "SekerCult", "5.2% lower"}}) {
        Temple game;
        game.Worship("osiris");
        game.Worship(cultId);
        game.AnswerAll();
        // Raises the bonus once more while the blessing runs. The page has to keep the strength
        // that acts, not work it out again from the new bonus.
        Global::AddCultPowerBonusFromOsiris(); // for the blessings to come
        game.SaveAndLoad();
        const std::string page = game.Open(eventId);
        EXPECT_NE(page.find(strength), std::string::npos) << page;
        EXPECT_EQ(page.find("for 5 turns"), std::string::npos) << page; // it tells how many are left
    }
}

TEST(Gods, TakeNothingMoreUntilTheyHaveAnswered)
{
    Temple game;
    CultContext& horus = *FindIn(game.Game().Cults, "horus");
    for (const char* when : {"at first", "while he blesses"}) {
        // The second call comes before the game has settled and must cost nothing. The next round
        // repeats this with a blessing already active, when the first call starts it anew.
        horus.Honor();
        const float left = game.Resource("authority").Count();
        horus.Honor();
        EXPECT_EQ(game.Resource("authority").Count(), left) << when;
        game.Settle();
        EXPECT_TRUE(horus.IsBlessingActive()) << when;
    }
}

TEST(Gods, AddToTheirLastingGifts)
{
    Temple game;
    const std::size_t lines = game.Resource("food").Sources().size();
    for (int turn = 0; turn < 2; ++turn) {
        game.Worship("hathor");
        game.Worship("thoth");
        game.Turns(1);
        game.SaveAndLoad();
    }
    // Flat gifts add up, 0.5 + 0.5 = 1, while factors multiply, 1.01 x 1.01 = 1.0201.
    EXPECT_FLOAT_EQ(game.Blessings("food").Production, 1);
    EXPECT_FLOAT_EQ(game.Blessings("culture").GlobalProdBuff, 1.0201f);
    // Both gifts of food share one source, so the list grows by one line and not by one for each
    // worship.
    EXPECT_EQ(game.Resource("food").Sources().size(), lines + 1);
}

TEST(Gods, SoftenLossesAndAddToGiftsOfEvents)
{
    Temple game;
    const auto fromEvents = [&](const char* id) { return game.Resource(id).GetProductivityForSource("events"); };
    const auto famine = MakeRecord<GameEvent>(), caravan = MakeRecord<GameEvent>();
    // What events already give is subtracted, so that the total is exactly -10: if they stood at
    // -2, the famine would add -8. The caravan is brought to 4 in the same way.
    Global::AbsolutBonusSet(*famine, "army", -10 - fromEvents("army"), "events");
    Global::AbsolutBonusSet(*caravan, "luxury", 4 - fromEvents("luxury"), "events");
    game.Worship("bastet");
    game.Worship("ra");
    // Bastet takes three tenths off the loss, from -10 to -7, and Ra adds half to the gift, from 4
    // to 6.
    EXPECT_FLOAT_EQ(fromEvents("army"), -7);
    EXPECT_FLOAT_EQ(fromEvents("luxury"), 6);
    EXPECT_EQ(game.Open("BastetCult").find("for 5 turns"), std::string::npos) << "it tells how many are left";

    int changes = 0;
    const Subscription view = game.Resource("army").SubscribeView([&] { ++changes; });
    game.Settle();
    // The correction has to be at rest. If it reacted to its own change, each settling would move
    // the number again.
    EXPECT_EQ(changes, 0);

    // Without a loss there is nothing to soften, so Bastet's own source must fall to 0 instead of
    // staying on as a gain of 3.
    Global::AbsolutBonusSet(*famine, "army", 0, "events");
    game.Events().EndEvent("RaCult");
    game.Settle();
    EXPECT_EQ(game.Resource("army").GetSourceById(game.Events().GetEvent("BastetCult")->ModelID())->Production(), 0);
    EXPECT_FLOAT_EQ(fromEvents("luxury"), 4);
}

TEST(Gods, SokarLeavesEveryTombAsDearAsItWouldHaveBeen)
{
    Temple game;
    // Upkeep is a negative productivity, so the sign is turned to compare it as a cost.
    const auto upkeep = [&] { return -game.Resource("luxury").GetProductivityForSource("tombs_upkeep"); };
    const auto addTomb = [&](const char* id) {
        game.Cell("MS02").TryAssignTask(TaskTemplate()
                                            .Name(id)
                                            .WithParameters({.Endless = true})
                                            .AssignRule({.WorkerRequired = false})
                                            .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(),
                                                               .Effect = AddSourceToResourceEffect({{"luxury", 2}})})
                                            .Create());
    };
    const Improvement& cemetery = GetImprovement("cemetery");
    addTomb("Tomb_Aha");
    game.Worship("sokar");
    // Added after Sokar was honoured, so that both cases are covered: two tombs at 2 luxury cost 4
    // x 0.95 = 3.8.
    addTomb("Tomb_Djer");
    EXPECT_FLOAT_EQ(upkeep(), 3.8f);
    EXPECT_FLOAT_EQ(Improvements::Upkeep(cemetery, cemetery.Rent[0]), 0.3f * 0.95f);

    // Osiris changes the strength of blessings while Sokar's is running. At its end exactly what
    // was taken off has to come back, or the upkeep would miss 4.
    game.Worship("osiris");
    game.Turns(5);
    EXPECT_FLOAT_EQ(upkeep(), 4);
    EXPECT_FLOAT_EQ(Improvements::Upkeep(cemetery, cemetery.Rent[0]), 0.3f);
}

TEST(Gods, SethStaysUntilHeHasTurnedAllAway)
{
    Temple game;
    game.Worship("seth");
    game.Turns(1);
    game.Worship("seth");
    // Two worships give 2 protections each, and they add up.
    EXPECT_EQ(game.Game().SethProtectAmount(), 4);
    // Using up the last protection is what ends the event; the turn that passed before did not.
    Global::AddSethProtects(-4);
    game.Settle();
    EXPECT_FALSE(game.Events().IsEventActive("SethCult"));

    Global::GlobalsEvent().SelectedStartBonusCult = "Horus";
    game.Run("SethInspiration");
    EXPECT_EQ(game.ShownDialog(), "Seth rides with us");
    game.AnswerAll();
    // Four turns and a load leave the inspiration on, and the fifth ends it with a notice.
    game.Turns(4);
    game.SaveAndLoad();
    EXPECT_TRUE(Global::SethInspirationEnabled());
    game.Turns(1);
    EXPECT_FALSE(Global::SethInspirationEnabled());
    EXPECT_TRUE(game.NoticeOf("SethInspiration"));
}
