/*
 * Runs the expedition outcome events and checks what they leave in the stores, the army, the
 * hosts' goodwill and the deposit. One test drives the outcomes through a table in a single shared
 * game, so it resets the stocks on each pass. Another asks four of the events whether they may
 * start while goodwill, army and control over the hosts change. The last repeats the general
 * expedition until its five choices have come up, and compares the realm before and after the
 * lasting ones.
 */
#include "events/random/expeditions/expedition_event.h"
#include "events/world/regions.h"
#include "scenes.h"

EVENT_SCENE("RandomExpeditionRaid", "RandomHelpOfGod", "RandomIncreaseDevelop", "RandomLuckedExpedition",
            "RandomMissingCargo", "RandomStrayedExpedition", "RandomTribeHelp", "RandomWrathOfGod",
            "StrategicResourcesExpedition")
{
    event.SetCurrentCell(&game.Cell("ED03"));
}

TEST(ExpeditionOutcome, BringsItsShareOfTheLoad)
{
    // The limestone of the capital: 22.5 a load.
    const struct {
        // Load is added to a production stock of 100, Army and Goodwill are signed changes from
        // 250 and 50, and Levels raises the deposit. A raid thus ends at 111 production and 225
        // army. Against a load of 22.5, 11 and 33 fit a half and one and a half with the fraction
        // dropped (11.25 and 33.75), while a single load keeps its fraction.
        const char* Id;
        float Load, Army, Goodwill;
        int Levels;
    } outcomes[] = {
        {"RandomExpeditionRaid", 11, -25, 0, 0},  {"RandomHelpOfGod", 22.5, 0, 0, 1},
        {"RandomIncreaseDevelop", 22.5, 0, 0, 1}, {"RandomLuckedExpedition", 45, 0, 0, 0},
        {"RandomMissingCargo", 0, 0, 0, 0},       {"RandomTribeHelp", 33, 0, 0, 0},
        {"RandomWrathOfGod", 11, 0, -10, 0},
    };
    InTheRegions game;
    const SocietyContext& hosts = game.Found("ED03");
    const CellTask& deposit = game.Cell("ED03").FindTask("master_limestone")->Task();
    for (const auto& [id, load, army, goodwill, levels] : outcomes) {
        SCOPED_TRACE(id);
        game.SetStock("production", 100);
        game.SetStock("army", 250);
        // Read anew on each pass, because a level gained in an earlier row stays in the same game.
        const int level = deposit.DevelopmentLevel;
        game.Game().RunEvent(id, &game.Cell("ED03"));
        game.Settle();

        EXPECT_TRUE(game.Dialog());
        EXPECT_EQ(game.Stock("production"), 100 + load);
        EXPECT_EQ(game.Stock("army"), 250 + army);
        // Goodwill is not reset between rows, so the row that lowers it has to come last; a row
        // after it would start from 40.
        EXPECT_EQ(hosts.PlayerRelationship().Level(), 50 + goodwill);
        EXPECT_EQ(deposit.DevelopmentLevel, level + levels);
        game.CloseDialog();
        // The comparison with a bool asks for exactly one notice when something was brought and
        // none otherwise.
        EXPECT_EQ(game.FollowNotices("icon_djed").size(), load > 0);
    }
}

TEST(ExpeditionOutcome, DependsOnWhatTheHostsThink)
{
    InTheRegions game;
    SocietyContext& hosts = game.Found("ES02");
    const auto possible = [&](float goodwill) {
        hosts.PlayerRelationship().SetLevelSilent(goodwill);
        std::string letters;
        // The seventh character is the first after "Random", so the result spells the events that
        // may start, in list order: E, H, T, W. The cast is unchecked, so an id added here must
        // belong to an ExpeditionEvent.
        for (const char* id : {"RandomExpeditionRaid", "RandomHelpOfGod", "RandomTribeHelp", "RandomWrathOfGod"})
            if (static_cast<Events::ExpeditionEvent&>(*game.Game().FindEvent(id)).CanBeStarted(game.Cell("ES02")))
                letters += id[6];
        return letters;
    };
    game.SetStock("army", 10);
    EXPECT_EQ(possible(33), "ETW");
    // Pairs of neighbouring values pin the limits: the raid is possible up to 65 and the tribe's
    // help up to 90. An army of 9 instead of 10 also rules out the raid.
    EXPECT_EQ(possible(65), "EHTW");
    EXPECT_EQ(possible(66), "HTW");
    EXPECT_EQ(possible(90), "HTW");
    EXPECT_EQ(possible(91), "HW");
    game.SetStock("army", 9);
    EXPECT_EQ(possible(50), "HTW");
    // Goodwill stays at the 50 that has just allowed three events, so the empty result comes from
    // the control alone.
    hosts.SetControlType(SocietyControlType::Controlled);
    EXPECT_EQ(possible(50), "");
}

TEST(RandomExpedition, TakesBackWhatItChangedForAWhile)
{
    InTheRegions game;
    std::set<int> seen;
    // The choice is random, so the loop runs until five different ones were seen; the limit of 100
    // keeps it finite, and the last check fails if one never came.
    for (int run = 0; run < 100 && seen.size() < 5; ++run) {
        const auto state = [&] {
            // The discounts are compared as whole percents, so float noise after taking a change
            // back does not count as a difference.
            return std::tuple(game.Resource("production").Production(), game.Resource("authority").Production(),
                              std::lround(100 * game.Game().WonderCostDiscount()),
                              std::lround(100 * game.Game().TempleCostDiscount()));
        };
        const auto before = state();
        const float luxury = game.Stock("luxury");
        // Worked out before the run, from the food cost the event starts with. A cost of 12 gives
        // 2.4, rounded up to 3.
        const float gift = std::ceil(0.2f * game.Game().WorkerFoodCost());
        const auto event = game.Run("RandomExpedition");
        const int choice = event->Get<int>("_choice");
        seen.insert(choice);
        game.AnswerAll();
        // These two choices pay at once and are already over, so there is no duration to check and
        // nothing to take back.
        if (choice == 2 || choice == 3) {
            EXPECT_EQ(game.Stock("luxury"), luxury + gift);
            EXPECT_FALSE(event->IsRun());
            continue;
        }
        EXPECT_EQ(event->Duration, choice == 4 ? 10 : 5);
        EXPECT_EQ(event->Good(), choice != 5);
        EXPECT_NE(state(), before) << choice;
        // Ends the event now instead of playing 5 or 10 turns; only choice 5 reports its end in a
        // dialog.
        event->Duration = 0;
        game.Settle();
        EXPECT_EQ(game.Dialog() != nullptr, choice == 5);
        game.AnswerAll();
        EXPECT_EQ(state(), before) << choice;
    }
    EXPECT_EQ(seen.size(), 5);
}
