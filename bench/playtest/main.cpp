// Plays the real game without a window and stops at the first thing that is wrong with it.
#include "playtest/checks.h"
#include "playtest/random_player.h"

#include <gtest/gtest.h>

#include <charconv>
#include <csignal>
#include <cstdio>
#include <cstring>
#include <fstream>
#include <numeric>

#include <malloc.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {

constexpr auto Usage = R"(playtest [OPTION]...
  --random          presses anything, from random start choices, in place of playing sensibly
  --turns 300       how many turns each game lasts
  --seed 7          or a range: 1-20
  --choose CHOICE   a start bonus or game parameter, such as mode_mummy; may be repeated
  --tutorial        starts with the tutorial
  --load FILE       starts from a saved game
  --save FILE       gets the game as it ends
)";
constexpr int TurnsBetweenSaves = 10;
/// A turn that takes longer hangs.
constexpr unsigned SecondsForATurn = 120;

struct Options {
    bool IsRandom = false;
    int Turns = 300;
    GameStart Start{.Seed = 7, .Alive = true};
    unsigned LastSeed = 7;
    std::string LoadFile, SaveFile;
};

/// Where a crash finds it.
Journal journal;

bool ReadNumber(std::string_view text, auto& number)
{
    const auto [end, error] = std::from_chars(text.begin(), text.end(), number);
    return error == std::errc() && end == text.end();
}

bool ReadValue(std::string_view name, std::string_view value, Options& options)
{
    if (name == "--turns")
        return ReadNumber(value, options.Turns) && options.Turns > 0;
    if (name == "--seed")
        return ReadNumber(value.substr(0, value.find('-')), options.Start.Seed)
               && ReadNumber(value.substr(value.find('-') + 1), options.LastSeed)
               && options.Start.Seed <= options.LastSeed;
    if (name == "--choose")
        options.Start.Choices.emplace_back(value);
    else if (name == "--load")
        options.LoadFile = value;
    else if (name == "--save")
        options.SaveFile = value;
    else
        return false;
    return true;
}

std::optional<Options> ReadOptions(std::span<char*> words)
{
    Options options;
    for (auto word = words.begin(); word != words.end(); ++word) {
        const std::string_view name = *word;
        if (name == "--random")
            options.IsRandom = true;
        else if (name == "--tutorial")
            options.Start.Tutorial = true;
        else if (++word == words.end() || !ReadValue(name, *word, options))
            return std::nullopt;
    }
    return options;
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

void PlaySensibly(GameDriver& driver, const Options& options)
{
    Player player(driver, [&] { driver.AnswerAll(); });
    std::vector<double> times;
    driver.AnswerAll();
    for (int played = 1; played <= options.Turns; ++played) {
        alarm(SecondsForATurn);
        journal.Note(driver.Game().Turn(), "the sensible moves");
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
        Require(driver.Game().Population() > 0, "nobody is left alive");
        CheckLog();
    }
    PrintSummary(player, times);
}

void PlayAtRandom(GameDriver& driver, const Options& options)
{
    RandomPlayer player(driver, options.Start.Seed, journal);
    for (int played = 0; played < options.Turns && !player.IsOver(); ++played) {
        alarm(SecondsForATurn);
        player.PlayTurn();
    }
    const GameContext& game = driver.Game();
    std::printf("seed %u: %s turn %d with %d people\n", options.Start.Seed,
                player.IsOver() ? "the game ended in" : "reached", game.Turn(), game.Population());
}

std::string ReadFile(const std::string& path)
{
    std::ifstream file(path);
    Require(file.is_open(), "cannot read " + path);
    return {std::istreambuf_iterator<char>(file), {}};
}

void Play(GameDriver& driver, const Options& options)
{
    for (const std::string& id : options.Start.Choices)
        CheckChosen(driver.Game(), id);
    if (!options.LoadFile.empty())
        driver.Load(ReadFile(options.LoadFile));
    (options.IsRandom ? PlayAtRandom : PlaySensibly)(driver, options);
    if (!options.SaveFile.empty())
        Require(bool(std::ofstream(options.SaveFile) << driver.Save() << std::flush),
                "cannot write " + options.SaveFile);
}

[[noreturn]] void Stop(const char* reason)
{
    std::printf("\nerror in turn %d: %s\n%s  the last presses:\n", journal.Turn(), reason,
                GameDriver::TakeErrors().c_str());
    journal.Print();
    std::fflush(stdout);
    _exit(1);
}

[[noreturn]] void PlayAndExit(const Options& options)
{
    for (const int fatal : {SIGSEGV, SIGABRT, SIGFPE, SIGILL, SIGALRM})
        std::signal(fatal, [](int number) { Stop(number == SIGALRM ? "the game hangs" : strsignal(number)); });
    std::optional<GameDriver> driver;
    try {
        Play(driver.emplace(options.Start), options);
        CheckLog();
    } catch (const std::exception& error) {
        Stop(error.what());
    }
    driver.reset();
    std::exit(0);
}

/// In a process of its own: a seed goes the same way alone as in a range, and its crash does not end the others.
bool PlaysWell(Options options)
{
    if (options.IsRandom && options.LoadFile.empty())
        options.Start.Choices = RandomPlayer::DrawChoices(options.Start.Seed, options.Start.Choices);
    std::fflush(stdout);
    const pid_t game = fork();
    if (game == 0)
        PlayAndExit(options);
    int status = 0;
    if (game > 0 && waitpid(game, &status, 0) == game && status == 0)
        return true;
    std::printf("seed %u failed%s, with", options.Start.Seed, WIFSIGNALED(status) ? " by a signal" : "");
    for (const std::string& choice : options.Start.Choices)
        std::printf(" %s", choice.c_str());
    std::printf("\n\n");
    return false;
}

}

int main(int argc, char** argv)
{
    auto options = ReadOptions({argv + 1, argv + argc});
    if (!options) {
        std::fputs(Usage, stderr);
        return 2;
    }
    GTEST_FLAG_SET(throw_on_failure, true); // what the driver finds wrong
    bool isWell = true;
    do
        isWell &= PlaysWell(*options);
    while (options->Start.Seed++ != options->LastSeed);
    return isWell ? 0 : 1;
}
