// Plays the real game without a window and stops at the first thing that is wrong with it.
#include "events/engine/globals.h"
#include "playtest/checks.h"
#include "playtest/outcome.h"
#include "playtest/random_player.h"

#include <gtest/gtest.h>

#include <charconv>
#include <climits>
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
  --turns 600       stops after so many turns, and plays on after a victory; else the campaign is played to its end
  --seed 7          or a range: 1-20
  --choose CHOICE   a start bonus or game parameter, such as mode_mummy; may be repeated
  --idle 289        only ends turns from that one on
  --expect won      or lost: any other end is a failure
  --verbose         tells the stores of each turn, and all orders given
  --unseen          lists the events and task kinds that occurred in none of the games
  --tutorial        starts with the tutorial
  --load FILE       starts from a saved game
  --save FILE       gets the game as it ends
)";
constexpr int TurnsBetweenSaves = 10, TurnsOfACampaign = 300;
/// A turn that takes longer hangs.
constexpr unsigned SecondsForATurn = 120;

struct Options {
    bool IsRandom = false, IsVerbose = false, ListsUnseen = false;
    // IdleFrom starts out of reach, so the player makes its moves in every turn unless --idle is
    // given.
    int Turns = TurnsOfACampaign, IdleFrom = INT_MAX;
    bool PlaysOn = false;
    GameStart Start{.Seed = 7, .Alive = true};
    unsigned LastSeed = 7;
    std::string LoadFile, SaveFile, Expected;
};

/// Where a crash finds it.
Journal journal;

bool ReadNumber(std::string_view text, auto& number)
{
    // The whole text must be a number: 12x is read only in part, and an empty or overflowing one
    // brings an error.
    const auto [end, error] = std::from_chars(text.begin(), text.end(), number);
    return error == std::errc() && end == text.end();
}

bool ReadValue(std::string_view name, std::string_view value, Options& options)
{
    // Only a valid number above 0 sets PlaysOn; otherwise the assignment yields false and the
    // option is refused.
    if (name == "--turns")
        return options.PlaysOn = ReadNumber(value, options.Turns) && options.Turns > 0;
    if (name == "--idle")
        return ReadNumber(value, options.IdleFrom);
    // Without a dash, find gives npos: the first piece is the whole text, and npos + 1 wraps to 0,
    // so the second is too. Thus 7 means 7 to 7, and 1-20 means 1 to 20.
    if (name == "--seed")
        return ReadNumber(value.substr(0, value.find('-')), options.Start.Seed)
               && ReadNumber(value.substr(value.find('-') + 1), options.LastSeed)
               && options.Start.Seed <= options.LastSeed;
    if (name == "--choose")
        options.Start.Choices.emplace_back(value);
    else if (name == "--expect")
        options.Expected = value;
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
        // Kept before the loop moves on to the value. The end is tested before that value is read,
        // so a missing one refuses the call.
        const std::string_view name = *word;
        if (name == "--random")
            options.IsRandom = true;
        else if (name == "--verbose")
            options.IsVerbose = true;
        else if (name == "--unseen")
            options.ListsUnseen = true;
        else if (name == "--tutorial")
            options.Start.Tutorial = true;
        else if (++word == words.end() || !ReadValue(name, *word, options))
            return std::nullopt;
    }
    return options;
}

double MillisecondsOf(const std::function<void()>& work)
{
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

void PrintTurn(const GameContext& game, double milliseconds)
{
    std::printf("turn %3d ", game.Turn());
    for (const char* id : {"food", "production", "luxury", "army", "culture", "authority"})
        std::printf(" %.4s %6.1f", id, game.ResourcesContext[id].Count());
    std::size_t tasks = 0;
    for (const CellContext* cell : game.AllCells())
        tasks += cell->TasksCount();
    const auto memory = mallinfo2();
    std::printf("  people %2d/%2d  tasks %3zu  %5.2f ms  %zu kB\n", game.Population(), game.PopulationLimit(), tasks,
                milliseconds, (memory.uordblks + memory.hblkhd) / 1024);
}

void PrintTimes(std::span<const double> turnEnds)
{
    // Divides by the count, so at least one time is needed; PlaySensibly returns earlier when
    // there is none.
    const auto mean = [](std::span<const double> times) {
        return std::reduce(times.begin(), times.end()) / times.size();
    };
    std::printf("  an end of turn: %.2f ms on average, %.2f ms in the last twenty\n", mean(turnEnds),
                mean(turnEnds.last(std::min<std::size_t>(turnEnds.size(), 20))));
}

void PlaySensibly(GameDriver& driver, const Options& options, Outcome& outcome)
{
    Player player(driver);
    const auto isIdle = [&] { return driver.Game().Turn() >= options.IdleFrom; };
    const auto goesOn = [&] {
        return driver.CanEndTurn() && (options.PlaysOn || Global::GlobalsEvent().trial_finish_8.empty());
    };
    std::vector<double> turnEnds;
    player.Answer(isIdle());
    for (int played = 1; played <= options.Turns && goesOn(); ++played) {
        // Replaces the alarm of the turn before. If it goes off, the handler set in PlayAndExit
        // reports a hang. Saving and loading count towards the same limit.
        alarm(SecondsForATurn);
        journal.Note(driver.Game().Turn(), "the sensible moves");
        if (!isIdle())
            player.Move();
        outcome.Watch();
        CheckRealm(driver.Game());
        // The moves may have ended the game, and then there is no turn left to end.
        if (!goesOn())
            break;
        turnEnds.push_back(MillisecondsOf([&] {
            driver.EndTurn();
            player.Answer(isIdle());
        }));
        if (options.IsVerbose)
            PrintTurn(driver.Game(), turnEnds.back());
        // Every tenth turn the game goes through a save and a load and is played on from there.
        // Both saves are taken after Answer, so they show the game at the same point.
        if (played % TurnsBetweenSaves == 0 && goesOn()) {
            const std::string saved = driver.Save();
            driver.Load(saved);
            player.Answer(isIdle());
            CheckSameSave(saved, driver.Save());
        }
        CheckRealm(driver.Game());
        CheckLog();
    }
    if (!options.IsVerbose || turnEnds.empty())
        return;
    for (const auto& [deed, count] : player.Deeds())
        std::printf("%s %d  ", deed.c_str(), count);
    std::printf("\n");
    PrintTimes(turnEnds);
}

void PlayAtRandom(GameDriver& driver, const Options& options, Outcome& outcome)
{
    RandomPlayer player(driver, options.Start.Seed, journal);
    for (int played = 0; played < options.Turns && !player.IsOver(); ++played) {
        alarm(SecondsForATurn);
        player.PlayTurn();
        outcome.Watch();
    }
}

std::string ReadFile(const std::string& path)
{
    std::ifstream file(path);
    Require(file.is_open(), "cannot read " + path);
    return {std::istreambuf_iterator<char>(file), {}};
}

Outcome Play(GameDriver& driver, const Options& options)
{
    // Asked of the new game, before a loaded one takes its place.
    for (const std::string& id : options.Start.Choices)
        CheckChosen(driver.Game(), id);
    if (!options.LoadFile.empty())
        driver.Load(ReadFile(options.LoadFile));
    Outcome outcome;
    (options.IsRandom ? PlayAtRandom : PlaySensibly)(driver, options, outcome);
    // PlaySensibly watches before it ends a turn, so what the last end of turn brought is taken in
    // here, before the game is judged.
    outcome.Watch();
    outcome.Conclude();
    outcome.Print(options.Start.Seed);
    // Comes before the check of the expected ending, so a game that misses it still leaves its
    // save. The flush lets a failed write show in the stream's state.
    if (!options.SaveFile.empty())
        Require(bool(std::ofstream(options.SaveFile) << driver.Save() << std::flush),
                "cannot write " + options.SaveFile);
    Require(options.Expected.empty() || outcome.Ending == options.Expected, "the game was not " + options.Expected);
    return outcome;
}

[[noreturn]] void Stop(const char* reason)
{
    std::printf("\nerror in turn %d: %s\n%s  the last presses:\n", journal.Turn(), reason,
                GameDriver::TakeErrors().c_str());
    journal.Print();
    // _exit skips destructors, which a broken game might not survive, but also the flushing of
    // streams, so that is done by hand. The 1 tells the parent that the seed failed.
    std::fflush(stdout);
    _exit(1);
}

[[noreturn]] void PlayAndExit(const Options& options, std::FILE* result)
{
    // Set before the game is made, so a crash while it starts is reported too. These signals end
    // in Stop with exit code 1, so PlaysWell mentions a signal only for others, such as SIGKILL.
    for (const int fatal : {SIGSEGV, SIGABRT, SIGFPE, SIGILL, SIGALRM})
        std::signal(fatal, [](int number) { Stop(number == SIGALRM ? "the game hangs" : strsignal(number)); });
    // Declared outside the try block, so the driver still exists when the handler calls Stop.
    std::optional<GameDriver> driver;
    try {
        Play(driver.emplace(options.Start), options).Write(result);
        CheckLog();
    } catch (const std::exception& error) {
        Stop(error.what());
    }
    // std::exit does not destroy local objects, so the driver is taken down by hand, and a crash
    // in doing so still counts as a failure. The exit then flushes the result for the parent.
    driver.reset();
    std::exit(0);
}

/// In a process of its own: a seed goes the same way alone as in a range, and its crash does not end the others.
bool PlaysWell(Options options, std::vector<Outcome>& outcomes)
{
    // Drawn in the parent, so that the choices can be printed when the child fails.
    if (options.IsRandom && options.LoadFile.empty())
        options.Start.Choices = RandomPlayer::DrawChoices(options.Start.Seed, options.Start.Choices);
    // Text still in the buffer would be copied by the fork and could be printed twice.
    std::fflush(stdout);
    const std::unique_ptr<std::FILE, int (*)(std::FILE*)> result(std::tmpfile(), std::fclose);
    Require(result != nullptr, "cannot make a temporary file");
    const pid_t game = fork();
    if (game == 0)
        PlayAndExit(options, result.get());
    int status = 0;
    // A failed fork or wait makes the seed count as failed too. The file was made before the fork,
    // so it holds what the child wrote.
    if (game > 0 && waitpid(game, &status, 0) == game && status == 0) {
        outcomes.push_back(Outcome::Read(result.get()));
        return true;
    }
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
    std::vector<Outcome> outcomes;
    bool isWell = true;
    // Goes on after a failed seed. The test compares before it counts up, so 1-3 plays 1, 2 and 3,
    // and a range that ends at the largest number ends too.
    do
        isWell &= PlaysWell(*options, outcomes);
    while (options->Start.Seed++ != options->LastSeed);
    if (outcomes.size() > 1 && !options->IsRandom)
        PrintTable(outcomes);
    if (options->ListsUnseen)
        PrintUnseen(outcomes);
    return isWell ? 0 : 1;
}
