/*
 * Plays through riots, mummies, visitors and the deeds of the chosen god, for the most part to
 * take pictures of the dialogs. A test begins with BeginGame, or with BeginIn where the mode of
 * the game matters, and Provide fills the stores and sets the flag that blocks random events.
 * After that Press and Look deal with one dialog at a time, while Watch goes through as many as
 * come up.
 */
#include "core/game_controller.h"
#include "core/rules/global.h"
#include "events/engine/globals.h"
#include "events/engine/interface/event_dialog.h"
#include "shell/menu/main_menu_controller.h"
#include "societies/society_controller.h"
#include "tasks/improvements/buildings/construction.h"
#include "tasks/land/hazards/mummies.h"
#include "ui/window.h"

class TroublesOnScreen : public Window {
protected:
    static GameContext& Game() { return GameContext::Current(); }
    static const EventDialog* Dialog() { return EventDialogController::Instance().Shown(); }

    void BeginIn(const std::string& mode)
    {
        Open();
        ASSERT_TRUE(RunTo("newGame"));
        MainMenuController::Instance()->StartNewGame();
        // Exactly the wanted mode is left selected, and parameters without the prefix keep their
        // values. A name that matches none would leave every mode off. The choice has to be made
        // between StartNewGame, which precedes it, and GoToGame.
        for (const auto& choice : GameModelProvider::GetGameModel().GameParams)
            if (choice->ID.starts_with("mode_"))
                choice->Selected = choice->ID == mode;
        MainMenuController::Instance()->GoToGame();
        ASSERT_TRUE(RunTo("begin"));
        Click("begin");
        Answer();
        Provide();
    }
    void Provide()
    {
        Global::GlobalsEvent().RandomEventsBlocked = true;
        Game().SetPopulationLimit(12);
        Game().SetPopulation(8);
        for (const char* id : {"food", "production", "luxury", "authority", "army"})
            Game().ResourcesContext[id].SetCount(300);
        Answer();
    }
    void Press(const QString& button)
    {
        ASSERT_TRUE(RunTo(button));
        Run(0.2);
        Click(button);
        Run(0.3);
    }
    void Look(const QString& picture)
    {
        // Dialog itself serves as the condition, since a null pointer counts as false.
        ASSERT_TRUE(RunUntil(Dialog));
        Run(1);
        CheckTexts();
        Picture(picture);
    }
    void PointAt(const QString& button)
    {
        // Moves the pointer without pressing, so that the next picture shows the button as it
        // looks under the pointer.
        QTest::mouseMove(_window, Centre(button));
        Run(1);
    }
    /// Closes whatever is shown, and keeps a picture of what those events say.
    void Watch(std::initializer_list<std::string_view> events)
    {
        // Rest means that a dialog waits for an answer or that no effect is left to run. The
        // caller tells the two apart by asking for the dialog again.
        const auto isAtRest = [&] {
            Run(3); // turns keep their distance
            return Dialog() || EffectQueue::Instance().IsIdle();
        };
        // Ends when the game is at rest without a dialog. The check for failures matters when a
        // button cannot be reached: the dialog would stay, and the loop would go round for good.
        while (RunUntil(isAtRest) && Dialog() && !HasFailure()) {
            // A dialog may have no event behind it, so the pointer is checked before its ID. With
            // an empty list of events nothing is pictured and the dialogs are only closed.
            if (Dialog()->Event && IsOneOf(Dialog()->Event->ID, events))
                Look(QString("%1_%2").arg(Dialog()->Event->ID.c_str()).arg(Game().Turn()));
            Press(CanPress("closeEvent") ? "closeEvent" : "answer0");
        }
    }
};

TEST_F(TroublesOnScreen, TheGodsDeedsFollowStoresLocksAndTheGod)
{
    BeginGame();
    Global::GlobalsEvent().SelectedStartBonusCult = "Horus";
    for (const char* id : {"food", "luxury", "authority", "army"})
        Game().ResourcesContext[id].SetCount(300);
    EXPECT_FALSE(CanPress("cult_action_buff_pharaoh")) << "nobody is known yet";
    Game().UIState().SetButtonLocked("map", false);
    Press("cult_action_create_militia");
    // The deed adds 7 to the 300 set above.
    EXPECT_EQ(Game().ResourcesContext["army"].Count(), 307);
    // Five food are too few for the militia, while the other deed, closed until the map was
    // unlocked, can now be pressed.
    Game().ResourcesContext["food"].SetCount(5);
    Run(0.1);
    EXPECT_FALSE(CanPress("cult_action_create_militia"));
    EXPECT_TRUE(CanPress("cult_action_buff_pharaoh"));

    Global::GlobalsEvent().SelectedStartBonusCult = "Seth";
    Game().UIState().SetButtonLocked("cult_actions", true);
    Run(0.1);
    // A locked deed stays on the screen and cannot be pressed, whereas a deed of the former god is
    // gone altogether.
    EXPECT_TRUE(Item("cult_action_demand_gold") && !CanPress("cult_action_demand_gold"));
    EXPECT_FALSE(Item("cult_action_buff_pharaoh"));
}

TEST_F(TroublesOnScreen, DISABLED_DeedPictures)
{
    BeginGame();
    for (const char* god : {"Horus", "Ptah", "Seth"}) {
        Global::GlobalsEvent().SelectedStartBonusCult = god;
        // Fills the stores again for each god, as the deeds pressed for the one before may have
        // used them up.
        Provide();
        // Goes through the deeds of all gods; asking for the button leaves those on the screen for
        // the current one.
        for (const auto& [id, action] : Game().CultActions)
            if (const QString button = id.c_str(); Item(button)) {
                Press(button);
                if (Dialog())
                    Look(button + "_done");
                Answer();
                PointAt(button);
                Picture(button);
            }
    }
    Global::SetEndlessActionsEnabled(true);
    Run(0.2);
    Picture("endless_works");
}

TEST_F(TroublesOnScreen, DISABLED_RiotPictures)
{
    BeginGame();
    Provide();
    CellContext& cell = *Game().GetNeighbours(Game().GetCell(Global::StartCell())).front();
    cell.Explore();
    Events::CellSource::Resolve(cell, CompleteImprovementEffect(GetImprovement("houses")));
    cell.AddWorker();
    Answer();
    const auto unrest = Game().RunEvent("RandomUnrest");
    Look("riot_1");
    Press("answer0");
    ASSERT_TRUE(RunTo("answer1"));
    PointAt("answer1");
    Look("riot_2_soothed");
    Press("closeEvent");
    Picture("riot_3_map");
    // Sets the odds for the next turn, -1 for an end of the riot against 100 for its spreading,
    // because the steps below need the rebellion.
    unrest->Set("_riotCompletedChances", -1);
    unrest->Set("_riotExtendedChances", 100);
    Run(2);
    Press("endTurn");
    Look("riot_4_rebellion");
    Press("closeEvent");
    ASSERT_TRUE(RunTo("answer2"));
    PointAt("answer2");
    Look("riot_5_choice");
    Press("answer2");
    Look("riot_6_battle");
    Press("battle/answer0");
    // The battle takes running time, two seconds for each try, until the event reports its end.
    ASSERT_TRUE(RunUntil([&] {
        Run(2);
        return unrest->Finished();
    }));
    Look("riot_7_won");
    Press(CanPress("closeEvent") ? "closeEvent" : "answer0");
    Look("riot_8_quiet");
    Answer();

    SocietyController::Instance().CreateSociety("libyan", "MH14", false, "hare")->PlayerRelationship().SetLevel(50);
    Game().GetCell("MH14").Explore();
    for (const char* id :
         {"RandomCriminals", "RandomGoldenAge", "RandomPharaohBirthday", "RandomNomads", "CooperativeHunting"}) {
        Game().RunEvent(id);
        Watch({id});
    }
}

TEST_F(TroublesOnScreen, DISABLED_MummyPictures)
{
    BeginIn("mode_mummy");
    // The list must not be empty, which is why the game is begun in the mode with mummies.
    CellContext& graves = *Game().City->CellsWithTask(MummyTaskTemplate::TaskName).front();
    graves.Explore();
    Watch({"FirstMummyContact"});
    MapDragController::Instance().LookToImmediately(graves);
    graves.AddWorker();
    Run(1);
    Press(QString::fromStdString(graves.ID() + '/' + MummyTaskTemplate::TaskName));
    Picture("mummies_orders");
    EXPECT_TRUE(graves.GetTask(MummyTaskTemplate::TaskName)->ActivatedAbilities[0]->Press());
    Run(1);
    Picture("mummies_fought");
    // A press that fails would leave the turn where it is, so a failure has to end the loop as
    // well.
    while (Game().Turn() < 27 && !HasFailure()) {
        Press("endTurn");
        Watch({"NewMummyAttack"});
    }
    Picture("mummies_later");
}

TEST_F(TroublesOnScreen, DISABLED_VisitorPictures)
{
    BeginIn("mode_ufo");
    while (Game().Turn() < 24 && !HasFailure()) {
        Press("endTurn");
        Watch({"AlienYoke", "Aliens"});
        // The event is asked after every turn whether it wants tribute. If so, its dialog is
        // opened by hand, the second answer is given and the reply is pictured. Watch with an
        // empty list then closes what is left, so that the next turn can be ended.
        if (const auto aliens = Game().FindEvent("Aliens"); aliens->Get<bool>("_needTribute")) {
            aliens->SafeCall("ShowDialog");
            Press("answer1");
            Look(QString("tribute_paid_%1").arg(Game().Turn()));
            Watch({});
        }
    }
}
