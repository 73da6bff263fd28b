/*
 * Plays the modes in which aliens demand tribute and mummies haunt the land. Yoke brings a game to
 * the aliens' first demand; its Wait steps only their event, so the turn counts in these tests are
 * theirs and the rest of the realm stands still. Lose plays a lost battle through to its last
 * page. The mummy tests use a plain GameDriver in mummy mode, and Haunted gives them the number of
 * cells affected.
 */
#include "events/societies/modes/aliens.h"
#include "scenes.h"
#include "societies/dealings.h"
#include "tasks/land/hazards/mummies.h"

namespace {

/// The aliens have just made their first demand, on the hard land.
class Yoke : public GameDriver {
public:
    // The campaign decides what a defeat means: with the default one the game ends, with the two
    // others tested below it can be continued.
    explicit Yoke(const std::string& campaign = "company_full")
        : GameDriver({.Choices = {"start_land_hell", "mode_ufo", campaign}})
    {
        AnswerAll();
        SetTurn(100);
        FillStores();
        SetStock("army", 1000);
        Run("AlienYoke");
        // Closes the first dialog only. The next one may still be open, which is why a test can
        // answer "Research" at once and Wait closes what it finds.
        CloseDialog();
    }

    /// Loses the battle that they have begun, and reads on to the last page.
    void Lose()
    {
        Answer(LM("ui_combat_action_start_fight_text"));
        Fight();
        // Takes the first button of each page, or closes a page that has none. It stops when no
        // dialog is left or the game is over, and after four pages at the latest, so it cannot
        // loop for ever.
        for (int page = 0; page < 4 && Dialog() && !Game().WasEventRun("GeneralGameoverEnd"); ++page)
            Dialog()->Buttons.empty() ? CloseDialog() : Answer(Dialog()->Buttons[0].Text());
    }

    Events::Aliens& Aliens() { return *Game().GetEvent<Events::Aliens>(); }
    /// Turns of the aliens alone.
    void Wait(int turns)
    {
        // The dialog is closed before a step and not after it, so whatever the last step brings up
        // is left for the test.
        for (; turns > 0; --turns) {
            if (Dialog())
                CloseDialog();
            Aliens().Step();
            Settle();
        }
    }
};

// Counts cells of the city map that carry the mummy task, however many mummies stand on each.
std::size_t Haunted()
{
    return GameContext::Current().City->CellsWithTask(MummyTaskTemplate::TaskName).size();
}

}

EVENT_SCENE("FirstMummyContact")
{
    Global::AddMummyToCell(game.Cell("MH02"));
}

EVENT_SCENE("MemphisClearedFromMummies")
{
    for (const auto& cell : game.Game().City->GetAllCells())
        cell->SetMummiesCount(0);
}

TEST(Aliens, AreSoothedAndStayAwayLongerForAnEarlyTribute)
{
    Yoke game;
    const auto resourceId = game.Aliens().Get<std::string>("_tributeRes");
    game.Wait(2);
    game.Open("Aliens");
    game.Answer("PayTribute");
    // The aliens choose the resource, so the expected price follows their choice: 50 warriors,
    // 12.5 luxury or 25 of anything else.
    EXPECT_EQ(game.Stock(resourceId), 1000 - (resourceId == "army" ? 50 : resourceId == "luxury" ? 12.5f : 25));
    EXPECT_EQ(game.Aliens().Get<float>("_relationship"), 43);
    EXPECT_TRUE(game.Dialog()->Buttons[1].IsLocked());
    // After seven turns there is still no new demand, and three turns later there is one, so it
    // returns on the eighth to tenth turn.
    game.Wait(7);
    EXPECT_FALSE(game.Aliens().Get<bool>("_needTribute"));
    game.Wait(3);
    EXPECT_TRUE(game.Aliens().Get<bool>("_needTribute"));
}

TEST(Aliens, AttackOnTheSeventhTurnOverdueAndEndTheGame)
{
    Yoke game;
    // One warrior makes sure that the battle is lost.
    game.SetStock("army", 1);
    // Eight turns until the tribute is due and six overdue pass without an attack; it comes with
    // the next one.
    game.Wait(8 + 6);
    EXPECT_FALSE(game.Aliens().IsAliensAttacked());
    game.Wait(1);
    ASSERT_TRUE(game.Dialog());
    EXPECT_TRUE(game.Dialog()->LockCloseButton);
    game.Lose();
    EXPECT_TRUE(game.Game().WasEventRun("GeneralGameoverEnd"));
}

TEST(Aliens, BeginAnewWithWhoPlaysOnAfterTheirVictory)
{
    for (const char* campaign : {"company_no_trials", "company_sandbox"}) {
        Yoke game(campaign);
        game.SetStock("army", 1);
        game.Wait(8 + 7);
        game.Lose();
        game.Answer("Continue");
        EXPECT_FALSE(game.Dialog()) << "the demand comes with the next turn";
        game.SaveAndLoad();
        game.Wait(1);
        EXPECT_EQ(game.ShownDialog(), "Masters from the sky") << campaign;
        EXPECT_EQ(game.Aliens().Get<float>("_relationship"), 40);
        // The count starts afresh after the defeat: again 8 + 6 quiet turns, with the attack on
        // the one after.
        game.Wait(8 + 6);
        EXPECT_FALSE(game.Aliens().IsAliensAttacked());
        game.Wait(1);
        EXPECT_TRUE(game.Aliens().IsAliensAttacked());
    }
}

TEST(Aliens, AreStudiedAndBeatenAndKnowledgeGetsCheaper)
{
    Yoke game;
    for (int study = 0; study < 3; ++study)
        game.Answer("Research");
    // Three studies each leave 90% of the army: 10,000 becomes 9000, 8100 and then 7290. Their
    // prices rise from 10 to 17 to 29 luxury.
    EXPECT_EQ(game.Aliens().AliensSociety()->Army(), 7290);
    EXPECT_EQ(game.Stock("luxury"), 1000 - 10 - 17 - 29);
    const auto isToldTooDear = [&] {
        return game.Dialog()->Buttons[2].Tooltip().ends_with(LM("random_pharaoh_button_text_locked"));
    };
    EXPECT_FALSE(isToldTooDear());
    // Below the price of a fourth study, which must be more than the 29 paid for the third. The
    // tooltip has to follow the stock while the dialog stays open.
    game.SetStock("luxury", 48);
    EXPECT_TRUE(isToldTooDear());

    // Returns a JSON copy of the last technology's prices, so the value kept from before the
    // battle does not change with the model.
    const auto price = [&] { return ToJson(game.Game().Model().Techs.back()).at("Prices"); };
    const Json before = price();
    game.Aliens().AliensSociety()->SetArmy(1);
    game.Answer("Rise");
    game.AnswerAll();
    EXPECT_FALSE(game.Events().IsEventActive("Aliens") || game.Events().IsEventActive("Paleocontact"));
    EXPECT_NE(price(), before);
}

TEST(Aliens, RaiseThePyramidsInOneNight)
{
    Yoke game;
    const float tribute = game.Aliens().Get<float>("_tributeAmount");
    game.SetTurn(Events::Aliens::PyramidsBuildTurn);
    game.Wait(1);
    game.AnswerAll();
    game.SaveAndLoad();
    EXPECT_TRUE(game.Cell("ED03").HasTask("Tomb_Cheops") && game.Cell("ED03").HasTask("Sphinx"));
    EXPECT_EQ(game.Aliens().Get<float>("_tributeAmount"), 1.5f * tribute);
    // The building of the pyramids must not leave the silent mode on, or later building would be
    // affected.
    EXPECT_FALSE(Global::Switches().SilentBuildingMode);
}

TEST(Aliens, TeachThoseWhoOweNothingAlsoAfterAnEndlessContact)
{
    Yoke game;
    game.CloseDialog();
    const auto contacts = game.Game().FindEvent("Paleocontact");
    contacts->Set("_turnsToTrigger", Json{120, 151, 181});
    contacts->Set("_endlessModePeriod", 40);
    Global::GlobalsEvent().EndlessModeEnabled = true;
    // Empties the stock first, so that the result is what this one contact taught.
    const auto learntOn = [&](int turn) {
        game.SetStock("culture", 0);
        game.SetTurn(turn);
        contacts->Step();
        return game.Stock("culture");
    };
    // The lesson grows by 25 for each turn of the calendar: 25 x 120 = 3000 and 25 x 151 = 3775.
    EXPECT_EQ(learntOn(120), 3000);
    EXPECT_EQ(learntOn(151), 3775);
    // Once the aliens' Duration is below zero the contact still comes, but it teaches nothing.
    game.Aliens().Duration = -1;
    EXPECT_EQ(learntOn(181), 0);
}

TEST(Mummies, RiseOnMoreCellsWithTheYearsUnlessSethProtects)
{
    GameDriver game({.Choices = {"mode_mummy"}});
    game.Grow();
    const auto spawner = game.Run("MummiesSpawner");
    // Forces an outbreak on the given turn and returns how many cells it newly haunts. Earlier
    // mummies stay, so only the difference counts.
    const auto outbreak = [&](int turn) {
        const std::size_t before = Haunted();
        game.SetTurn(turn);
        spawner->Set("_nextSpawn", 1);
        game.Events().Step();
        game.Settle();
        EXPECT_EQ(game.Dialog()->Message().find("Turns left"), std::string::npos)
            << "they stay until we drive them out";
        game.AnswerAll();
        game.Events().Step(); // the news is over
        game.Settle();
        return Haunted() - before;
    };
    EXPECT_EQ(outbreak(29), 1);
    EXPECT_EQ(outbreak(30), 2);
    // One protection wards off a whole outbreak, not a single cell, and is used up by it: the
    // first try on turn 50 haunts nothing, the second three cells.
    Global::AddSethProtects(1);
    EXPECT_EQ(outbreak(50), 0);
    EXPECT_EQ(outbreak(50), 3);
}

TEST(Mummies, AFightCostsWarriorsAndTheLastOneFreesTheCapital)
{
    GameDriver game({.Choices = {"mode_mummy"}});
    game.AnswerAll();
    game.FillStores();
    game.SetStock("army", 100);
    SocietyContext& memphis = PeopleOf(game.Cell("ED03"));
    // Set free at the start, so that its being controlled at the end can only come from the
    // victory.
    memphis.SetControlType(SocietyControlType::Independent);
    CellContext& graves = game.Cell(Global::StartCell());
    graves.SetMummiesCount(2);
    // The count alone is not enough here: the task is what a worker is sent to and what is pressed
    // below.
    MummyTaskTemplate::PutOn(graves);
    game.Events().MarkDirty();
    game.Settle();
    EXPECT_EQ(game.ShownDialog(), "The dead are walking");
    game.CloseDialog();

    const auto cost = [&] {
        return game.Resource("army")
            .GetSourceById(game.Game().FindEvent("MummyArmyConsumption")->ModelID())
            ->Consumption();
    };
    game.PlaceWorker(graves);
    ASSERT_TRUE(game.Press(graves, MummyTaskTemplate::TaskName, "ability_attack_mummy_name"));
    EXPECT_EQ(cost(), 1);
    // The fight outlasts one turn and is won within the next two. The army's cost must then return
    // to 0, or a finished fight would go on taking warriors.
    game.Turns(1);
    EXPECT_FALSE(memphis.IsControlled());
    game.Turns(2);
    EXPECT_EQ(cost(), 0);
    EXPECT_TRUE(memphis.IsControlled());
}
