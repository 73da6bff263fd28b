// Plays the real game without a window and stops at the first thing that is wrong with it.
#include "playtest/checks.h"
#include "playtest/player.h"

#include <gtest/gtest.h>

#include <charconv>
#include <cstdio>
#include <fstream>
#include <numeric>

#include <malloc.h>

namespace {

constexpr auto Usage = "playtest [--turns 300] [--seed 7] [--choose START_CHOICE]... [--save FILE]";
constexpr int TurnsBetweenSaves = 10;

struct Options {
    int Turns = 300;
    GameStart Start{.Seed = 7};
    std::string SaveFile; // gets the game as it ends
};

bool ReadNumber(std::string_view text, auto& number)
{
    const auto [end, error] = std::from_chars(text.begin(), text.end(), number);
    return error == std::errc() && end == text.end();
}

std::optional<Options> ReadOptions(std::span<char*> words)
{
    Options options;
    for (; words.size() >= 2; words = words.subspan(2)) {
        const std::string_view name = words[0];
        if (name == "--choose")
            options.Start.Choices.push_back(words[1]);
        else if (name == "--save")
            options.SaveFile = words[1];
        else if (!(name == "--turns" && ReadNumber(words[1], options.Turns))
                 && !(name == "--seed" && ReadNumber(words[1], options.Start.Seed)))
            return std::nullopt;
    }
    return words.empty() && options.Turns > 0 ? std::optional(options) : std::nullopt;
}

/// With all that follows, until the game waits for the player.
double EndTurn(GameDriver& driver)
{
    const auto start = std::chrono::steady_clock::now();
    driver.EndTurn();
    driver.AnswerAll();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

void SaveAndLoad(GameDriver& driver)
{
    const std::string saved = driver.Save();
    driver.Load(saved);
    driver.AnswerAll();
    CheckSameSave(saved, driver.Save());
}

void PrintTurn(const GameContext& game, double milliseconds)
{
    std::printf("turn %3d ", game.Turn());
    for (const char* id : {"food", "production", "luxury", "army", "culture", "authority"})
        std::printf(" %.4s %6.1f", id, game.ResourcesContext[id].Count());
    std::size_t tasks = 0;
    for (const CellContext* cell : game.AllCells())
        tasks += cell->TasksCount();
    std::printf("  people %2d/%2d  tasks %3zu  %5.2f ms", game.Population(), game.PopulationLimit(), tasks,
                milliseconds);
}

/// Of the twenty turns up to that one.
double MeanUpTo(const std::vector<double>& times, int turn)
{
    const int count = std::min(turn, 20);
    return std::reduce(times.begin() + turn - count, times.begin() + turn) / count;
}

void PrintSummary(const Player& player, const std::vector<double>& times)
{
    for (const auto& [deed, count] : player.Deeds())
        std::printf("%s %d  ", deed.c_str(), count);
    const int turns = int(times.size()), early = std::min(turns, 50);
    std::printf("\nan end of turn: %.2f ms on average, %.2f ms by turn %d, %.2f ms by turn %d\n",
                std::reduce(times.begin(), times.end()) / turns, MeanUpTo(times, early), early, MeanUpTo(times, turns),
                turns);
}

void Play(GameDriver& driver, const Options& options)
{
    for (const std::string& id : options.Start.Choices)
        CheckChosen(driver.Game(), id);
    Player player(driver);
    std::vector<double> times;
    driver.AnswerAll();
    for (int played = 1; played <= options.Turns; ++played) {
        player.Move();
        CheckRealm(driver.Game());
        times.push_back(EndTurn(driver));
        PrintTurn(driver.Game(), times.back());
        if (played % TurnsBetweenSaves == 0) {
            SaveAndLoad(driver);
            const auto memory = mallinfo2();
            std::printf("  loaded, %zu kB", (memory.uordblks + memory.hblkhd) / 1024);
        }
        std::printf("\n");
        CheckRealm(driver.Game());
        if (const std::string errors = GameDriver::TakeErrors(); !errors.empty())
            throw std::runtime_error(errors);
    }
    PrintSummary(player, times);
    if (!options.SaveFile.empty() && !(std::ofstream(options.SaveFile) << driver.Save()))
        throw std::runtime_error("cannot write " + options.SaveFile);
}

}

int main(int argc, char** argv)
{
    const auto options = ReadOptions({argv + 1, argv + argc});
    if (!options) {
        std::fprintf(stderr, "%s\n", Usage);
        return 2;
    }
    GTEST_FLAG_SET(throw_on_failure, true); // what the driver finds wrong
    std::optional<GameDriver> driver;
    try {
        Play(driver.emplace(options->Start), *options);
    } catch (const std::exception& error) {
        std::printf("\nerror: %s\n", error.what());
        std::printf("%s", GameDriver::TakeErrors().c_str());
        return 1;
    }
}
