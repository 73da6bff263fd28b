/*
 * Checks which orders the menu of a people offers, which it locks and what its texts say. Buttons
 * turns the abilities of a cell into one line, so a whole menu can be compared at a glance, in its
 * order and with locked entries in brackets. The tests then move goodwill, control, techs and
 * story flags and read the menu again. The later ones give orders through it and follow the tasks,
 * reports and effects that result.
 */
#include "societies/dealings.h"
#include "tasks/task_kind.h"

namespace {

/// The buttons that are shown, by the short form of their names; those that are locked stand in brackets.
std::string Buttons(const CellContext& cell)
{
    std::string buttons;
    for (const auto& ability : cell.GetTask(TaskNames::CreateSociety)->ActivatedAbilities) {
        std::string name = ability->Name();
        // Each filler is removed once, in this order: ability_raid_society_name becomes
        // raid_society_name, raid_name and then raid.
        for (const std::string_view filler : {"ability_", "society_", "_name", "_society"})
            if (const auto at = name.find(filler); at != name.npos)
                name.erase(at, filler.size());
        // Whatever follows the next underscore is cut as well; a name without one stays whole,
        // because substr accepts npos as a length.
        name = name.substr(0, name.find('_'));
        // A button that may not be shown is left out altogether, which is different from one that
        // is shown but locked.
        if (ability->CanShow())
            buttons += (buttons.empty() ? "" : " ") + (ability->CanActivate() ? name : '(' + name + ')');
    }
    return buttons;
}

}

TEST(SocietyMenu, FollowsGoodwillKnowledgeAndControl)
{
    Dealings game;
    const CellContext& village = game.Village();
    SocietyContext& tribe = game.Tribe();
    EXPECT_EQ(Buttons(village), "explore improve trade raid subjugation (annexation) (join) (patronize) seth");

    tribe.PlayerRelationship().SetLevel(10);
    EXPECT_EQ(Buttons(village), "explore improve (trade) raid subjugation (annexation) (join) (patronize) seth");
    EXPECT_PRED2(Says, game.Button(village, SocietyAbilities::Trade).DynamicText(), "Send gifts first");

    game.LearnChiefdoms();
    // Goodwill is not rounded up: at 99.6 gifts are still possible and the talks still locked.
    tribe.PlayerRelationship().SetLevel(99.6f);
    EXPECT_EQ(Buttons(village), "explore improve trade raid subjugation annexation (join) (patronize) seth");
    // At exactly 100 gifts have nothing left to win and lock, while join and patronize open.
    tribe.PlayerRelationship().SetLevel(100);
    EXPECT_EQ(Buttons(village), "explore (improve) trade raid subjugation annexation join patronize seth");

    // War for tribute, trade and patronage vanish for a dependent people; annexation and union
    // remain as ways to full control.
    tribe.SetControlType(SocietyControlType::Dependent);
    EXPECT_EQ(Buttons(village), "explore (improve) annexation join seth");
    tribe.SetControlType(SocietyControlType::Controlled);
    EXPECT_EQ(Buttons(village), "explore (improve) seth region");
}

TEST(SocietyMenu, OffersLittleBeforeTheLandMapIsOpenAndToSavages)
{
    Dealings game;
    // Takes back what Dealings sets, to the state before the land map opens.
    Global::GlobalsEvent().is_hierakonpolis_united = false;
    const auto text = [&] { return game.Region().FindTask(TaskNames::CreateSociety)->DynamicText(); };
    EXPECT_EQ(Buttons(game.Region()), "explore");
    EXPECT_PRED2(Says, text(), "First unite the lands");
    EXPECT_PRED2(Says, text(), "Defenders here");

    game.Nome().Record()->NonColonized = true;
    // Savages offer nothing at all before the lands are united, not even the scouts, and
    // afterwards only colonization.
    EXPECT_EQ(Buttons(game.Region()), "");
    Global::GlobalsEvent().is_hierakonpolis_united = true;
    EXPECT_EQ(Buttons(game.Region()), "colonize");
    EXPECT_PRED2(Says, text(), "Savages camp here");
    EXPECT_FALSE(Says(text(), "First unite the lands"));
}

TEST(SocietyMenu, TellsOfGrowthOnlyWhereItDiffers)
{
    Dealings game;
    game.Tribe().PlayerRelationship().SetLevel(100);
    const struct {
        float Percent;
        // The percentages add up from case to case: 0.04 is too small for a line, 20.04 is told as
        // +20% and -19.96 as -20%.
        const char* Line;
    } cases[] = {{0.04f, nullptr}, {20, "Growth: +20%"}, {-40, "Growth: -20%"}};
    for (const auto& [percent, line] : cases) {
        game.Tribe().AddPopulationModifier(percent);
        const std::string text = game.Village().FindTask(TaskNames::CreateSociety)->DynamicText();
        // With a line given, its words must appear; with none, the word Growth must not appear at
        // all.
        EXPECT_TRUE(Says(text, line ? line : "") && Says(text, "Growth") == !!line) << text;
    }
}

TEST(SocietyMenu, TheStoryDecidesWhereWarMayBeWaged)
{
    Dealings game;
    game.Found("ED01", "ed01_chiefdom");
    game.Found("ED09", "upper_varnu");
    const struct {
        bool NewKingdom, CivilWar;
        const char *Cell, *Warning;
    } cases[] = {{true, false, "ED01", "sworn peace"},
                 {true, false, "EV04", nullptr},
                 {false, true, "ED01", nullptr},
                 {false, true, "ED09", "The land is split"},
                 {false, true, "EV04", "While brothers fight"},
                 {true, true, "ED01", nullptr},
                 {true, true, "ED09", "sworn peace"},
                 {true, true, "EV04", nullptr}};
    for (const auto& [newKingdom, civilWar, cell, warning] : cases) {
        // Both flags are set for every row, so no row depends on the one before it.
        Global::GlobalsEvent().NewKingdom_DisableWarActions = newKingdom;
        Global::GlobalsEvent().CivilWar_DisableWarActions = civilWar;
        const ActivatedAbility& raid = game.Button(game.Cell(cell), SocietyAbilities::Raid);
        EXPECT_EQ(raid.CanActivate(), !warning) << cell << newKingdom << civilWar;
        EXPECT_PRED2(Says, raid.DynamicText(), warning ? warning : "");
    }
    // Both flags are still set from the last row. The people at ED09 then refuse even gifts, while
    // those at ED01 accept them.
    EXPECT_FALSE(game.Order(game.Cell("ED09"), SocietyAbilities::ImproveRelation));
    EXPECT_TRUE(game.Order(game.Cell("ED01"), SocietyAbilities::ImproveRelation));
}

TEST(SocietyMenu, OneMarchGoesAtATimeAndTwoUnderHorus)
{
    Dealings game;
    game.Found("EV03", "goat");
    ASSERT_TRUE(game.Order(game.Village(), SocietyAbilities::Raid));
    // Applies the effect directly, past the button that would be locked, so the effect has to
    // check the limit itself.
    game.Use(game.Village(), SocietyActiveAbilitiesEffect(game.Tribe(), SocietyAbilities::Raid)); // refused
    EXPECT_FALSE(game.Order(game.Region(), SocietyAbilities::Raid));
    // The warning tells a march against another people apart from one that is already among this
    // people.
    EXPECT_PRED2(Says, game.Button(game.Region(), SocietyAbilities::Raid).DynamicText(), "already on the march");
    EXPECT_PRED2(Says, game.Button(game.Village(), SocietyAbilities::Raid).DynamicText(), "already among them");

    Global::GlobalsEvent().SelectedStartBonusCult = "Horus";
    EXPECT_TRUE(game.Order(game.Region(), SocietyAbilities::Raid));
    EXPECT_FALSE(game.Order(game.Cell("EV03"), SocietyAbilities::Raid));
    // Calling the worker back ends his march and frees its place, so the third people can now be
    // raided.
    game.Village().RemoveWorker();
    EXPECT_TRUE(game.Order(game.Cell("EV03"), SocietyAbilities::Raid));
}

TEST(SocietyMenu, AnOrderReplacesTheOneBeforeButTheScoutsReportDoesNot)
{
    Dealings game;
    game.Order(game.Village(), SocietyAbilities::Explore);
    game.CloseDialog();
    // A scouts' report does not count as dealing with the people, whereas gifts or trade do.
    EXPECT_FALSE(Global::GlobalsEvent().InteractedPlayerWithSociety);

    game.Order(game.Village(), SocietyAbilities::ImproveRelation);
    game.Order(game.Village(), SocietyAbilities::Trade);
    EXPECT_TRUE(Global::GlobalsEvent().InteractedPlayerWithSociety);
    // One order at a time holds for a cell: trade took the place of the gifts.
    EXPECT_FALSE(game.Village().HasTask(TaskNames::ImproveRelation));

    game.Order(game.Village(), SocietyAbilities::Explore);
    EXPECT_EQ(game.ShownDialog(), game.Tribe().CultName());
    // The report tells the full yields of 4 and 2, not the share that the running trade brings us.
    EXPECT_PRED2(Says, game.Dialog()->Message(),
                 "Districts they hold: 1\nThey make each turn: 4 <icon=spike/> 2 <icon=hammer/>");
    EXPECT_TRUE(game.Village().HasTask("task_trade_society_name"));
}

TEST(SocietyMenu, TellsOfOurShareOnlyWhenThereIsOne)
{
    Dealings game;
    game.Tribe().SetControlType(SocietyControlType::Dependent);
    game.PlaceWorker(game.Village());
    for (const bool isRich : {true, false}) {
        // With no yields there is no tribute, and the line about our share has to disappear
        // instead of telling zeros.
        game.SetYields(game.Village(), {{"food", isRich ? 4.f : 0.f}, {"production", 0}});
        ASSERT_TRUE(game.Order(game.Village(), SocietyAbilities::Explore));
        EXPECT_EQ(Says(game.Dialog()->Message(), "Our share of this:"), isRich) << game.Dialog()->Message();
        game.CloseDialog();
    }
}

TEST(SocietyMenu, TellsOfARegionWhatWillBecomeOfIt)
{
    Dealings game;
    CellContext& second = game.Cell("EV03");
    SocietyController::Instance().AddCellToSociety(second, game.Nome());
    second.SetPopulation(70'000);
    game.Turns(1);
    // The forecast is read now and compared with what the next turn really does, so no growth
    // formula is repeated here.
    const int people = second.Population();
    // Three times the army it has is more than the people can keep, so the forecast must show a
    // loss.
    game.Nome().SetArmy(3 * game.Nome().Army());
    const std::string menu = second.FindTask(TaskNames::CreateSociety)->DynamicText();
    game.Order(game.Region(), SocietyAbilities::Explore);
    const std::string report = game.Dialog()->Message();
    game.CloseDialog();

    const int warriors = game.Nome().Army();
    game.Turns(1);
    EXPECT_PRED2(Says, menu, "(a turn: " + Global::GetSignedValueString(second.Population() - people) + ")");
    EXPECT_PRED2(Says, report, "(a turn: " + Global::GetSignedValueString(game.Nome().Army() - warriors) + ")");
    // Makes sure that the army really shrank; a forecast of no change would prove little.
    EXPECT_LT(game.Nome().Army(), warriors);
}

TEST(SocietyEffects, PlaceAndRemoveAPeople)
{
    Dealings game;
    // A copy, since the people is gone by the time of the last check.
    const std::string id = game.Tribe().SocietyId();
    const auto place = [&](CellContext& cell) {
        // The task needs no worker, so its effect works as soon as it is assigned and the cell can
        // be checked without ending a turn.
        cell.TryAssignTask(TaskTemplate()
                               .Name("task_settling")
                               .Set(&CellTask::SocietyId, id)
                               .AssignRule({.WorkerRequired = false, .Effect = CreateSocietyEffect()})
                               .Create());
    };
    place(game.Cell("MG06"));
    EXPECT_EQ(game.Cell("MG06").SocietyId(), id);
    EXPECT_FALSE(game.Cell("MG06").IsSocietyOrigin());
    // The first cell placed did not become the origin, as the village held that role. Once the
    // village gives it up, the next cell takes it.
    game.Village().SetIsSocietyOrigin(false);
    place(game.Cell("MV02"));
    EXPECT_TRUE(game.Cell("MV02").IsSocietyOrigin());
    EXPECT_EQ(game.Cell("MV02").NpcAmount(), 1);

    // Used on one cell, the effect has to clear the people from all three that it holds by now.
    game.Use(game.Village(), DestroyAiSocietyEffect(id));
    EXPECT_TRUE(game.Game().FindCellsWithSociety(id).empty());
}
