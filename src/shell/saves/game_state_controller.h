#pragma once

#include "core/base/describe.h"
#include "core/base/signal.h"

#include <QDateTime>

#include <array>
#include <functional>
#include <optional>
#include <string>
#include <vector>

/// What lists show of a saved game, kept beside it.
class Save {
public:
    int Number = 0;
    bool IsUsed = false; // else an empty slot
    std::string Name{};  // the player's, or a text key
    int Turn = 0, Population = 0;
    std::string FirstBonusIcon{}, SecondBonusIcon{}, ThirdBonusIcon{}, FourthBonusIcon{};
    std::string FirstRuleIcon{}, SecondRuleIcon{}, ThirdRuleIcon{}, FourthRuleIcon{};
    std::string SaveDateTime = "99991231235959"; // year to second, local time
    std::string SocialIconID{}, Filename{}, GameVersion{};

    /// The present time when the text is no date.
    QDateTime Date() const;
    std::array<std::string, 4> BonusIcons() const
    {
        return {FirstBonusIcon, SecondBonusIcon, ThirdBonusIcon, FourthBonusIcon};
    }
    std::array<std::string, 4> RuleIcons() const
    {
        return {FirstRuleIcon, SecondRuleIcon, ThirdRuleIcon, FourthRuleIcon};
    }

    BOOST_DESCRIBE_CLASS(Save, (),
                         (Number, IsUsed, Name, Turn, Population, FirstBonusIcon, SecondBonusIcon, ThirdBonusIcon,
                          FourthBonusIcon, FirstRuleIcon, SecondRuleIcon, ThirdRuleIcon, FourthRuleIcon, SaveDateTime,
                          SocialIconID, Filename, GameVersion),
                         (), ())
};

/// The ways between games: saves them into slots, loads them, begins and leaves them.
class GameStateController {
public:
    static constexpr const char* AutosaveFilename = "autosave";
    static constexpr const char* QuicksaveFilename = "quicksave";

    /// The slots in the order of their first writing; the last is empty.
    static std::vector<Save> GetSaveMap();
    static bool CanWeLoad();
    static bool CanWeSave();
    /// Whether there is a game to leave. One behind the loading screen has been left.
    static bool IsPlaying();
    /// Some start bonuses let nobody turn back.
    static bool HasNoWayBack();
    /// Whoever has lost an ordinary game goes back to an earlier one.
    static bool IsWorthSaving();
    /// Whether the story of the running game may go on. After its end the player is asked whether he plays on; some
    /// ways out tell that he does not.
    static bool MayGoOn(bool stopsAtEnd = false);

    /// Writes the running game; a slot without a file name gets one. After a failure the slot is as it was.
    static bool SaveGame(Save slot);
    /// The same for a text of the running game and a slot with a file name.
    static bool StoreGame(Save slot, std::string text);
    /// That slot holds another game than before.
    static inline SignalOf<const std::string&> OnStored;
    /// The same for the two texts of a slot from elsewhere. Throws FormatError unless both are sound.
    static bool StoreForeignSave(std::string_view description, std::string game);
    /// False when the game is still there.
    static bool DeleteSave(const std::string& filename);
    /// The running game can only be looked at: its autosave gives way to that of the next, and the slot it came from
    /// goes, if one is named.
    static void EndCampaign(const std::string& source);
    static Save AutosaveSlot() { return {.Name = "ui_autosave", .Filename = AutosaveFilename}; }
    static Save QuicksaveSlot() { return {.Name = "ui_quicksave", .Filename = QuicksaveFilename}; }
    /// These tell the player when they fail.
    static void Autosave();
    /// Saves the game at rest. False when it cannot be saved, now or later.
    static bool Quicksave();
    static void Quickload();

    /// A text that cannot be read leaves everything as it is.
    static bool LoadGame(const std::string& filename);
    static void NewGame();
    /// To the main menu.
    static void Exit();
    /// The same two from the menu of a game, which shows its scores first.
    static void NewGameMenu();
    static void ExitMenu();

    /// Whoever leaves a game that he cannot save finds it again. False when it cannot be written; the player is then
    /// asked whether to go all the same. Both ways out ask this by themselves.
    static bool MayLeave(std::function<void()> go, bool stopsAtEnd = false);
    /// The same for the way out of the program. If somebody is there to answer, he is also asked before he loses what
    /// he could have saved.
    static bool MayClose(bool isAttended);
    /// The way that the player is asked about; none most of the time.
    static inline std::function<void()> LeaveUnsaved;
    static std::string UnsavedQuestion();
    /// The same for the way to another saved game. False when the player must be asked first.
    static bool MakeWayFor(const std::string& filename);

    /// Lets the running game ask for all this.
    static void Connect();

    /// While set, no game is saved by itself, and the menus neither save nor load.
    static inline bool SaveLoadLocked = false;
};
