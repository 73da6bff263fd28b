/*
 * Damages one data file at a time, starts a new game and expects the error to name the table and
 * the id at fault. Further tests work out the calendar and check how the player's options are
 * stored. The driver's device is shared, so its files are put back after use and its stored values
 * are cleared before they are read.
 */
#include "core/settings/config.h"

#include "core/saved_game/game_check.h"
#include "core/settings/global_config.h"
#include "core/settings/global_state.h"
#include "core/settings/info_wrapper.h"
#include "game_driver.h"

#include <gtest/gtest.h>

namespace {

std::string MessageOf(auto action)
{
    try {
        // An empty answer means that nothing was thrown. An exception of another type goes through
        // and fails the test.
        action();
    } catch (const FormatError& error) {
        return error.what();
    }
    return "";
}

/// Changes one file of the game's data while it lives.
class ChangedFile {
public:
    ChangedFile(std::string path, std::string_view from, std::string_view to) : _path(std::move(path))
    {
        // Loading comes first, because the change below searches the entry in Files, which must
        // hold the text by then.
        _sound = *GameDriver::Device().LoadText(_path);
        std::string& text = GameDriver::Device().Files[_path];
        // Only the first place is changed. The text must contain it, or replace would throw.
        text.replace(text.find(from), from.size(), to);
    }
    ~ChangedFile() { GameDriver::Device().Files[_path] = _sound; }

private:
    std::string _path, _sound;
};

}

TEST(Config, NamesFileAndIdOfBadData)
{
    GameDriver game;
    const auto start = [] { GameModelProvider::InstantiateNewGame(); };
    EXPECT_EQ(MessageOf([] { Config::Load<StartBonus>("spells"); }), "config/spells: the file is missing");
    {
        // The block ends the change before the next one starts, so each error has one cause.
        const ChangedFile twice("config/resources", "\"luxury\"", "\"food\"");
        EXPECT_EQ(MessageOf(start), "config/resources: the id \"food\" stands twice");
    }
    {
        const ChangedFile lonely("config/cell_connections", "\"CellId\": \"MS01\"", "\"CellId\": \"XX01\"");
        EXPECT_EQ(MessageOf(start), "config/cell_connections: the cell \"MS01\" is missing");
    }
    {
        const ChangedFile unknown("maps/city", "\"e_halfdesert\"", "\"e_moon\"");
        // The map was changed, but the error names the table in which its land was looked up.
        EXPECT_EQ(MessageOf(start), "config/cell_lands: the land \"e_moon\" is missing");
    }
    {
        const ChangedFile broken("config/cults", "[", "{");
        EXPECT_TRUE(MessageOf(start).starts_with("config/cults: "));
    }
    // With all files restored the same start succeeds, so the errors above came from the changes.
    EXPECT_EQ(MessageOf(start), "");
}

TEST(Calendar, RunsTwiceAsFastFromTurn253On)
{
    GlobalConfig config;
    config.StartTurn = 1, config.StartYear = 3600, config.StepYear = 5, config.EndTurn = 260;
    const auto years = Calendar::Build(config);
    EXPECT_EQ(years.at(2), 3595);
    // 251 steps of 5 years from 3600 make 2345. The step to turn 253 takes 10 years, and seven
    // more of these lead to 2265.
    EXPECT_EQ(years.at(252), 2345);
    EXPECT_EQ(years.at(253), 2335);
    EXPECT_EQ(years.at(260), 2265);
    EXPECT_FALSE(years.contains(261));
}

TEST(GlobalState, KeepsThePlayersOptionsUnderTheirKeys)
{
    auto& stored = GameDriver::Device().Values;
    stored.clear();
    GlobalState& options = GlobalState::Instance();
    EXPECT_FALSE(options.TutorialPassed());
    EXPECT_EQ(options.SoundsVolume(), 1);
    EXPECT_EQ(options.AutosaveFrequency(), 3);
    EXPECT_EQ(options.CameraMouseSensitive(), 1);
    // Written behind the back of the options and seen at once, so they keep no copy. Any number
    // but 0 may stand for true, here 2.
    stored["tutorialPassed"] = 2;
    EXPECT_TRUE(options.TutorialPassed());
    options.SetTutorialPassed(false);
    EXPECT_EQ(std::get<int>(stored["tutorialPassed"]), 0);
    options.SetCameraMouseSensitiveIndex(90);
    EXPECT_EQ(options.CameraMouseSensitive(), 1.75f);
    options.SetConceptYear("Sphinx", 2500);
    EXPECT_EQ(std::get<int>(stored["gallery_year_concept_Sphinx"]), 2500);
}

// A rating counts when the flag is set and the stored version is the current one. The flag alone
// answers whether there ever was a rating.
TEST(InfoWrapper, CountsARatingForItsOwnVersionOnly)
{
    GameDriver::Device().Values.clear();
    GlobalState& options = GlobalState::Instance();
    options.SetLastRatedVersion(GlobalConfig::Instance().Version);
    EXPECT_FALSE(InfoWrapper::WasRated());
    options.SetWasEverRated(true);
    EXPECT_TRUE(InfoWrapper::WasRated());
    options.SetLastRatedVersion("an older one");
    EXPECT_FALSE(InfoWrapper::WasRated());
    EXPECT_TRUE(InfoWrapper::WasEverRated());
}
