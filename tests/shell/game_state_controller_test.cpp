/*
 * Saves, lists, loads and deletes games through GameStateController and through the screen that a
 * player would use. The fixture starts a new game at turn 7, and most tests change the turn before
 * they save or load, so that the number tells which game is in a slot or in play. Some tests write
 * the stored records themselves or make the disk refuse, to see what survives. All share the one
 * running game model and the preferences of the current platform.
 */
#include "shell/saves/game_state_controller.h"

#include "core/saved_game/game_model_provider.h"
#include "core/settings/localization_manager.h"
#include "events/engine/interface/event_dialog.h"
#include "platform/full_disk.h"
#include "shell/saves/save_load_controller.h"
#include "shell/shell_driver.h"
#include "world/resource.h"
#include "world/source.h"

#include <QFile>

#include <sys/stat.h>
#include <unistd.h>

class SavedGamesTest : public testing::Test {
protected:
    // Driver and Screen are members and so exist before this body runs. The new game replaces
    // whatever model the first frame has left, and its fate is one that allows saving by hand.
    SavedGamesTest()
    {
        LocalizationManager::LoadLanguage("en_us");
        Driver.Frame();
        GameModelProvider::InstantiateNewGame();
        Choose("start_random_freewill");
        Game().Turn = 7;
        Game().Population = 3;
    }
    static GameModel& Game() { return GameModelProvider::GetGameModel(); }
    static void Choose(std::string_view bonus)
    {
        // Just one card of this group stays selected, and cards of other groups are left alone. An
        // ID that matches none would clear the whole group.
        for (const auto& card : Game().Bonuses)
            if (card->ID.starts_with("start_random_"))
                card->Selected = card->ID == bonus;
    }
    static std::vector<std::string> Slots()
    {
        std::vector<std::string> games;
        // The list ends with a free entry that has no name and turn 0, which is the " 0" at the
        // end of the expected lists.
        for (const Save& save : GameStateController::GetSaveMap())
            games.push_back(save.Name + " " + std::to_string(save.Turn));
        return games;
    }
    /// A saved game of another day.
    static void Keep(const std::string& filename, const std::string& date, const std::string& version = "null")
    {
        // Writes the index, the description and the game straight into the store, because a save
        // through the controller would not let the test choose date and version. The game is the
        // running one, so its turn at this moment is what a later load brings back.
        Preferences& store = Platform::Current().Preferences;
        store.SetString("save_map", store.GetString("save_map").value_or("") + filename + ";");
        // The version is pasted in as bare JSON: the default becomes null, and a caller who wants
        // a string has to bring the quotes along, as in "0.9" with its quotes. Neither name nor
        // turn is given, so such a game is listed as " 0".
        store.SetString(filename + "_save",
                        R"({"IsUsed":true,"SaveDateTime":")" + date + R"(","GameVersion":)" + version + "}");
        store.SetString(filename + "_game", GameModelProvider::SerializeGameModel());
    }
    std::string Listed() const
    {
        std::string names;
        // Each filename is closed by a semicolon, so the free slot, which has no filename, shows
        // as a lone one.
        for (const Save& slot : Screen.Slots())
            names += slot.Filename + ";";
        return names;
    }
    std::string Asked() const { return Screen.Asked() ? Screen.Asked()->Message : ""; }

    ShellDriver Driver;
    SaveLoadController Screen;
};

TEST_F(SavedGamesTest, KeepTheirPlaceWhenTheyAreWrittenAgain)
{
    EXPECT_FALSE(GameStateController::CanWeLoad());
    EXPECT_TRUE(GameStateController::SaveGame({.Name = "Narmer"}));
    EXPECT_TRUE(GameStateController::SaveGame({.Name = "Menes"})); // in the same second
    EXPECT_EQ(Slots(), (std::vector<std::string>{"Narmer 7", "Menes 7", " 0"}));

    Game().Turn = 9;
    // This copy still says turn 7. Saving with it has to record the turn of the running game, 9,
    // in the same slot.
    const Save first = GameStateController::GetSaveMap().front();
    EXPECT_TRUE(GameStateController::SaveGame(first));
    EXPECT_EQ(Slots(), (std::vector<std::string>{"Narmer 9", "Menes 7", " 0"}));
    // A game saved without a filename gets one of 14 characters, the length of a date and time
    // such as 20200101000000. Two games of the same second must still get different ones.
    EXPECT_EQ(first.Filename.size(), 14u);
    EXPECT_FALSE(first.FourthBonusIcon.empty() || first.FourthRuleIcon.empty());

    GameStateController::DeleteSave(first.Filename);
    EXPECT_EQ(Slots(), (std::vector<std::string>{"Menes 7", " 0"}));
    GameStateController::LoadGame(GameStateController::GetSaveMap().front().Filename);
    EXPECT_EQ(Game().Turn, 7);
}

TEST_F(SavedGamesTest, ObeyTheFateThatWasChosen)
{
    EXPECT_TRUE(GameStateController::CanWeSave());
    Choose("start_random_lastjudgment");
    EXPECT_FALSE(GameStateController::CanWeSave());
    Choose("start_random_predetermination");
    EXPECT_FALSE(GameStateController::CanWeSave());

    // A fate that forbids saving by hand still lets the game be written to the autosave slot.
    EXPECT_TRUE(GameStateController::SaveGame({.Name = "ui_autosave", .Filename = "autosave"}));
    GameStateController::LoadGame("autosave");
    EXPECT_EQ(Game().Turn, 7);
    // Loading alone does not use up the autosave. It has to be there until the player begins, so
    // both sides of Begin are checked.
    Driver.RunUntil([&] { return Driver.Program.Loader().IsButtonInteractable(); });
    EXPECT_TRUE(GameStateController::CanWeLoad()); // the program might not have come this far
    Driver.Program.Loader().Begin();
    Driver.Run(0.2f);
    EXPECT_FALSE(GameStateController::CanWeLoad()); // such a game is loaded only once
}

TEST_F(SavedGamesTest, AreListedNewestFirstAndWrittenOverOrDeletedOnlyWhenThePlayerIsSure)
{
    // Written out of order, so that the list can only come out right if it is sorted by date.
    Keep("old", "20200101000000");
    Keep("autosave", "20210101000000");
    Keep("new", "20220101000000");
    Screen.ShowLoad();
    EXPECT_EQ(Listed(), "new;autosave;old;");
    Screen.ShowSave();
    // For saving, the free slot comes first and the autosave is not offered.
    EXPECT_EQ(Listed(), ";new;old;");
    EXPECT_FALSE(Screen.CanSaveLoad());
    Screen.Select("");
    EXPECT_FALSE(Screen.CanDelete());

    Game().Username = "<b>Ka";
    Screen.Select("old");
    Screen.SaveLoadButtonClicked();
    EXPECT_EQ(Asked(), "Write over this saved game?");
    Screen.Answer(false);
    // The description from Keep has no name or turn, so " 0" shows that the refusal has left it
    // untouched. A save would have put turn 7 there.
    EXPECT_EQ(Slots().front(), " 0");
    Screen.SaveLoadButtonClicked();
    Screen.Answer(true);
    EXPECT_FALSE(Screen.IsShown());

    Screen.ShowLoad();
    // Writing over the oldest game gave it the present date, which moves it to the front.
    EXPECT_EQ(Listed(), "old;new;autosave;");
    const std::string tooltip = Screen.TooltipText(Screen.Slots().front());
    // The angle brackets of the player's name are exchanged for similar signs, so that his <b> is
    // shown and not taken as markup.
    EXPECT_TRUE(tooltip.starts_with("<color=blue>‹b›Ka</color>\n<icon=start_resettlement_organized/> Led by"))
        << tooltip;
    EXPECT_EQ(std::ranges::count(tooltip, '\n'), 8);

    Screen.Select("new");
    Screen.DeleteButtonClicked();
    Screen.Answer(true);
    EXPECT_EQ(Listed(), "old;autosave;");
    EXPECT_FALSE(Screen.CanDelete());
}

TEST_F(SavedGamesTest, OfAnotherVersionLoadAfterAWarning)
{
    Keep("other", "20200101000000", R"("0.9")");
    // The kept game is at turn 7. With the running one at 8, the turn shows that nothing is loaded
    // until the warning is answered.
    Game().Turn = 8;
    Screen.ShowLoad();
    Screen.Select("other");
    Screen.SaveLoadButtonClicked();
    EXPECT_TRUE(Asked().starts_with("This game was saved with version 0.9, and version"));
    EXPECT_EQ(Game().Turn, 8);
    Screen.Answer(true);
    EXPECT_EQ(Game().Turn, 7);

    // Against 2.5, version 1.4 is older but 1.7 and 2.1 are not: in these cases both the first and
    // the second number have to be smaller. Without a readable second number, as in 1 or 1.x, the
    // answer is no.
    for (const auto& [version, isOlder] :
         {std::pair{"1.4", true}, {"1..4.9", true}, {"1.7", false}, {"2.1", false}, {"1", false}, {"1.x", false}})
        EXPECT_EQ(SaveLoadController::IsOlderThanRollback(version, "2.5"), isOlder) << version;
}

TEST_F(SavedGamesTest, OfAnotherCampaignMoveOutBeforeTheyAreWrittenOver)
{
    const auto begin = [](const char* name) {
        GameSession::End();
        GameModelProvider::InstantiateNewGame();
        Choose("start_random_freewill");
        Game().Username = name;
        Game().Population = 3;
    };
    const auto goOn = [](const std::string& filename) {
        GameSession::End();
        EXPECT_TRUE(GameStateController::LoadGame(filename));
    };
    // The name repeats the filename, so the list shows which games still lie in the slot they were
    // saved to. One that was moved out bears its player's name instead.
    const auto save = [](int turn, const std::string& filename) {
        Game().Turn = turn;
        EXPECT_TRUE(GameStateController::SaveGame({.Name = filename, .Filename = filename}));
    };
    using Names = std::vector<std::string>;
    begin("Narmer");
    save(10, "autosave");
    save(10, "quicksave");
    begin("Menes");
    save(9, "autosave");
    // Menes saves over Narmer's autosave of turn 10, which first moves to a slot of its own. The
    // quick save is untouched and stays where it is.
    EXPECT_EQ(Slots(), (Names{"autosave 9", "quicksave 10", "Narmer 10", " 0"}));
    const std::string narmer = GameStateController::GetSaveMap()[2].Filename;

    // Narmer plays on, and Menes has not come far.
    goOn(narmer);
    // This overwrites the autosave of Menes. At turn 9 it is not moved out, while Narmer's of turn
    // 10 was.
    save(40, "autosave");
    begin("Djer");
    save(5, "autosave");
    save(5, "quicksave");
    // Narmer's autosave of turn 40 replaces the one of turn 10 that had moved out before it, and
    // his quick save of turn 10 gets another slot.
    EXPECT_EQ(Slots(), (Names{"autosave 5", "quicksave 5", "Narmer 40", "Narmer 10", " 0"})) << "each has its slot";

    goOn(narmer);
    Preferences& store = Platform::Current().Preferences;
    const auto mark = store.GetString(narmer + "_moved_in");
    save(41, narmer);                                    // by hand
    // The slot now holds a game saved by hand but bears the mark of one that was moved in.
    // Trusting the mark alone would let a later move write over turn 41.
    store.SetString(narmer + "_moved_in", mark.value()); // the power went before the options were written
    save(60, "autosave");
    save(60, "quicksave");
    begin("Djer");
    save(5, "autosave");
    save(5, "quicksave");
    // Turn 41 is still in its slot, and both games of turn 60 have found places elsewhere.
    EXPECT_EQ(Slots(), (Names{"autosave 5", "quicksave 5", narmer + " 41", "Narmer 60", "Djer 5", "Narmer 60", " 0"}))
        << "of the early games only the one that its player has saved";
}

TEST_F(SavedGamesTest, ThatTheDeviceRefusesAreNotListed)
{
    ASSERT_TRUE(QFile(Driver.PlayerFolder() + "/games").open(QFile::WriteOnly)); // a file where the folder belongs
    Screen.ShowSave();
    Screen.Select("");
    Screen.SaveLoadButtonClicked();
    EXPECT_TRUE(Screen.IsShown());
    EXPECT_TRUE(Asked().starts_with("The game could not be saved"));
    EXPECT_FALSE(GameStateController::CanWeLoad());
    EXPECT_TRUE(Platform::Current().Preferences.Save()); // nothing of it waits to be written

    GameContext::Current().Init();
    // No save screen takes part in a quick save, so the failure has to be told in an event dialog,
    // with the same words.
    GameStateController::Quicksave();
    Driver.Run(0.2f);
    ASSERT_TRUE(EventDialogController::Instance().Shown());
    EXPECT_EQ(EventDialogController::Instance().Shown()->Message(), Asked());
    // Reads the logged errors and empties them in one step. They are static and would otherwise
    // outlast this test.
    EXPECT_NE(std::exchange(ShellDriver::Errors, {}), "");
}

TEST_F(SavedGamesTest, AreFoundAgainWithoutTheirIndexOrDescription)
{
    Preferences& store = Platform::Current().Preferences;
    Game().Username = "Narmer";
    GameStateController::SaveGame({.Name = "Narmer", .Filename = "20200101000000"});
    GameStateController::SaveGame({.Name = "ui_autosave", .Filename = "autosave"});
    // The index forgets the autosave, one description breaks off in the middle and the other is
    // gone. Only the games themselves are whole, so the list has to be rebuilt from them.
    store.SetString("save_map", "20200101000000;");
    store.SetString("20200101000000_save", "{\"Tur");
    store.Delete("autosave_save");

    ASSERT_EQ(Slots(), (std::vector<std::string>{"Narmer 7", "ui_autosave 7", " 0"}));
    const Save found = GameStateController::GetSaveMap().front();
    // With the description unreadable, the date can still be taken from the filename.
    EXPECT_EQ(found.SaveDateTime, "20200101000000");
    EXPECT_FALSE(found.FourthBonusIcon.empty());
    EXPECT_NE(std::exchange(ShellDriver::Errors, {}), "");
}

TEST_F(SavedGamesTest, CanBeDeletedToMakeRoomOnAFullDisk)
{
    GameStateController::SaveGame({.Name = "Kept", .Filename = "autosave"});
    GameStateController::SaveGame({.Name = "Old", .Filename = "old"});
    Game().Turn = 8;
    {
        // The disk is full only within this block. The refused save must leave turn 7 in its slot,
        // and the deletion must work although nothing new can be written.
        const FullDisk disk;
        GameStateController::SaveGame({.Name = "Refused", .Filename = "autosave"});
        GameStateController::DeleteSave("old");
    }
    EXPECT_FALSE(QFile::exists(Driver.PlayerFolder() + "/games/old_game.json"));
    EXPECT_EQ(Slots(), (std::vector<std::string>{"Kept 7", " 0"}));
    EXPECT_NE(std::exchange(ShellDriver::Errors, {}), "");
}

TEST_F(SavedGamesTest, ThatCannotBeDeletedStayInTheList)
{
    GameStateController::SaveGame({.Name = "Old", .Filename = "old"});
    Screen.ShowLoad();
    Screen.Select("old");
    Screen.DeleteButtonClicked();
    const std::string folder = Driver.PlayerFolder().toStdString(), games = folder + "/games";
    // Removing a file needs write permission on its folder, not on the file. The outer folder
    // stays open to other users, so that only the missing write permission on the inner one stands
    // in the way.
    chmod(folder.c_str(), 0755);
    chmod(games.c_str(), 0555);
    std::ignore = seteuid(65534); // root may write anywhere
    Screen.Answer(true);
    // The real user ID was not changed by the first call, so it leads back to the user who started
    // the test. The folder is made writable again before the checks.
    std::ignore = seteuid(getuid());
    chmod(games.c_str(), 0755);

    EXPECT_TRUE(Asked().starts_with("The saved game could not be deleted"));
    EXPECT_EQ(Listed(), "old;");
    EXPECT_NE(std::exchange(ShellDriver::Errors, {}), "");
}

TEST_F(SavedGamesTest, LoadWheneverTheyWereSaved)
{
    Game().Turn = 0;
    Game().Resources[0]->Sources.push_back(MakeRecord<Source>(Game().ModelID(), ""));
    EXPECT_TRUE(GameStateController::SaveGame({.Name = "Sound", .Filename = "slot"}));

    Game().Resources.pop_back();
    // A model that has lost a resource is refused before it can replace the sound game in the same
    // slot, which the load below confirms.
    EXPECT_FALSE(GameStateController::SaveGame({.Name = "Broken", .Filename = "slot"}));
    EXPECT_NE(std::exchange(ShellDriver::Errors, {}), "");
    EXPECT_TRUE(GameStateController::LoadGame("slot"));
}
