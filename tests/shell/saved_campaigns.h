/*
 * Takes campaigns from the menu into the game and back, with successive runs of the program
 * sharing one player folder, so that what one run saves the next can load. A campaign starts with
 * Begin, Load or GoOnWith, which hand over to EnterGame; EndTurns moves it on, and Leave or
 * EndStory brings back the menu. Entering and each turn end in Settle, so that a test goes on with
 * the effect queue idle.
 */
#pragma once

#include "core/game_controller.h"
#include "core/saved_game/game_model_provider.h"
#include "core/settings/localization_manager.h"
#include "events/engine/interface/event_dialog.h"
#include "shell/saves/save_load_controller.h"
#include "shell/shell_driver.h"

/// Plays campaigns from one start of the program to the next.
class SavedCampaigns : public testing::Test {
protected:
    using Slots = std::vector<std::string>;

    SavedCampaigns() { StartProgram(); }

    /// The last run ends as by a power cut: what it has not written is gone.
    void StartProgram()
    {
        // Destroying the old driver ends its game session and checks that it logged no errors.
        // Folder belongs to the fixture and keeps its files for the new driver.
        Driver.reset();
        Driver.emplace(Folder.path());
        LocalizationManager::LoadLanguage("en_us");
        Driver->RunTo("Menu Scene");
    }
    void Begin(const std::string& name, std::string_view fate)
    {
        MainMenuController::Instance()->StartNewGame();
        GameModel& game = GameModelProvider::GetGameModel();
        game.Username = name;
        game.IsTutorialOn = false;
        // Sets or clears every start_random_ card, so the one named by fate is the only one left
        // chosen; other cards keep their state.
        for (const auto& card : game.Bonuses)
            if (card->ID.starts_with("start_random_"))
                card->Selected = card->ID == fate;
        MainMenuController::Instance()->GoToGame();
        EnterGame();
    }
    void Leave()
    {
        GameStateController::Exit();
        Driver->RunTo("Menu Scene");
    }
    void EndStory()
    {
        GameContext::Current().RunEvent("GeneralGameoverEnd");
        Driver->Run(0.2f);
        Leave();
    }
    void Load(const std::string& filename)
    {
        // A failed ASSERT_TRUE leaves only this helper: EnterGame is skipped, but the calling test
        // goes on.
        ASSERT_TRUE(GameStateController::LoadGame(filename));
        EnterGame();
    }
    /// As from the menu of a running game.
    void GoOnWith(const std::string& name)
    {
        SaveLoadController screen;
        screen.ShowLoad();
        // Slots are selected by file name, so the shown name is looked up first. It must be in the
        // list, and among equal names the first one counts.
        screen.Select(std::ranges::find(screen.Slots(), name, &Save::Name)->Filename);
        screen.SaveLoadButtonClicked();
        EnterGame();
    }
    void EnterGame()
    {
        Driver->RunUntil([&] { return Driver->Program.Loader().IsButtonInteractable(); });
        Driver->Program.Loader().Begin();
        Settle();
    }
    /// Closes whatever comes, or else answers it.
    void Settle()
    {
        EventDialogController& dialogs = EventDialogController::Instance();
        // The body runs at least once, and again as long as closing or answering one dialog has
        // queued further effects.
        do {
            dialogs.PressRedCross();
            Driver->Run(0.2f);
            if (dialogs.Shown())
                dialogs.PressEscape();
            Driver->Run(0.2f);
        } while (!EffectQueue::Instance().IsIdle());
    }
    void EndTurns(int count)
    {
        for (; count > 0; --count) {
            Driver->Run(float(GameController::TurnDelay));
            ASSERT_TRUE(GameController::Instance().Turn());
            Settle();
        }
    }
    static int Turn() { return GameContext::Current().Turn(); }
    static Slots Saved()
    {
        Slots games;
        for (const Save& save : GameStateController::GetSaveMap())
            if (save.IsUsed)
                games.push_back(save.Name + " " + std::to_string(save.Turn));
        return games;
    }

    // Must stay above Driver: members die in reverse order, so the folder is still there while the
    // driver shuts down.
    QTemporaryDir Folder;
    std::optional<ShellDriver> Driver;
};

inline constexpr const char *Fate = "start_random_predetermination", *LastJudgement = "start_random_lastjudgment",
                            *FreeWill = "start_random_freewill";
