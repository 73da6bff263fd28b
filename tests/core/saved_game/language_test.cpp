/*
 * Checks that a saved game holds no finished sentences in the language it was played in. A game is
 * grown, given some events and saved in English, then loaded in German. One helper gathers the
 * longer texts both times, and no text may stand in both sets.
 */
#include "core/settings/localization_manager.h"
#include "game_driver.h"
#include "world/cult.h"
#include "world/tech.h"

#include <gtest/gtest.h>

namespace {

/// What the player can read on the map, beside it and on its screens, if it is more than a name or a figure.
std::set<std::string> ReadAll(GameContext& game)
{
    std::set<std::string> texts;
    for (const auto& [id, tech] : game.Techs)
        texts.insert({tech->ShortDescription(), tech->LongDescription(), tech->BonusText()});
    for (const auto& [id, deed] : game.CultActions)
        texts.insert(deed->Tooltip());
    for (const CellContext* cell : game.AllCells())
        for (const auto& task : cell->AssignedTasks())
            texts.insert(task->DynamicText());
    for (const IconsContext* icons : {&game.EventIcons(), &game.NotificationIcons()})
        for (const auto& icon : icons->Icons())
            texts.insert(LM(icon->Record()->Tooltip));
    // Fewer than three spaces means three words or less. Such names and figures may be the same in
    // both languages, so they would spoil the comparison.
    std::erase_if(texts, [](const std::string& text) { return std::ranges::count(text, ' ') < 3; });
    return texts;
}

}

TEST(SavedGame, SpeaksTheLanguageOfWhoLoadsIt)
{
    GameDriver game;
    game.Grow();
    for (const char* event : {"FirstDynasty", "RandomDynasty", "FirstDroughtSeason", "HorusCult"})
        game.Run(event);
    game.AnswerAll();
    const std::string saved = game.Save();
    const std::set<std::string> english = ReadAll(game.Game());

    LocalizationManager::LoadLanguage("de_de");
    game.Load(saved);
    const std::set<std::string> german = ReadAll(game.Game());
    EXPECT_EQ(FindIn(game.Game().Techs, "tech_workshops")->Name(), "Werkstätten");
    // The language is shared by the whole process, so later tests need English back.
    LocalizationManager::LoadLanguage("en_us");

    // Without this, an empty set would share nothing with the English one and the test would pass.
    EXPECT_GT(german.size(), 200);
    std::vector<std::string> left;
    std::ranges::set_intersection(english, german, std::back_inserter(left));
    EXPECT_EQ(left, std::vector<std::string>());
}
