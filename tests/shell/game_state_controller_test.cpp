#include "shell/game_state_controller.h"

#include "core/game_model_provider.h"
#include "shell/shell_driver.h"

class SavedGamesTest : public testing::Test {
protected:
    SavedGamesTest()
    {
        Driver.Frame();
        GameModelProvider::InstantiateNewGame();
        Game().Turn = 7;
        Game().Population = 3;
    }
    static GameModel& Game() { return GameModelProvider::GetGameModel(); }
    static void Choose(std::string_view bonus)
    {
        for (const auto& card : Game().Bonuses)
            if (card->ID.starts_with("start_random_"))
                card->Selected = card->ID == bonus;
    }
    static std::vector<std::string> Slots()
    {
        std::vector<std::string> games;
        for (const Save& save : GameStateController::GetSaveMap())
            games.push_back(save.Name + " " + std::to_string(save.Turn));
        return games;
    }

    ShellDriver Driver;
};

TEST_F(SavedGamesTest, KeepTheirPlaceWhenTheyAreWrittenAgain)
{
    EXPECT_FALSE(GameStateController::CanWeLoad());
    EXPECT_TRUE(GameStateController::SaveGame({.Name = "Narmer"}));
    EXPECT_TRUE(GameStateController::SaveGame({.Name = "Menes"})); // in the same second
    EXPECT_EQ(Slots(), (std::vector<std::string>{"Narmer 7", "Menes 7", " 0"}));

    Game().Turn = 9;
    const Save first = GameStateController::GetSaveMap().front();
    EXPECT_TRUE(GameStateController::SaveGame(first));
    EXPECT_EQ(Slots(), (std::vector<std::string>{"Narmer 9", "Menes 7", " 0"}));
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

    EXPECT_TRUE(GameStateController::SaveGame({.Name = "ui_autosave", .Filename = "autosave"}));
    GameStateController::LoadGame("autosave");
    EXPECT_EQ(Game().Turn, 7);
    EXPECT_FALSE(GameStateController::CanWeLoad()); // such a game is loaded only once
}
