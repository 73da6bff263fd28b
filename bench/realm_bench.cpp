/*
 * Times the costly paths of the game with Google Benchmark: saving, reading and loading, single
 * frames, turns, a battle, a new game and the passes over active events. Each benchmark builds a
 * GameDriver before its loop, so that setup stays out of the timing, and some then call FillGame,
 * which works on whatever GameContext::Current() gives and so needs the driver first. Within a run
 * the passes share one game, so what one pass changes is there for the next unless the loop resets
 * it.
 */
#include "combat/combat_controller.h"
#include "core/game_controller.h"
#include "core/base/game_text.h"
#include "core/base/model.h"
#include "events/engine/game_event_controller.h"
#include "events/engine/globals.h"
#include "game_driver.h"
#include "societies/society_controller.h"
#include "tasks/framework/task_template.h"

#include <benchmark/benchmark.h>
#include <boost/json/monotonic_resource.hpp>

namespace {

constexpr double FrameTime = 1.0 / 30;

/// Runs for ever and is asked at each pass.
class Ticking : public GameEvent {
public:
    Ticking() { ID = "Globals", State = EventState::Run; }
    void Update() override { ++Ticks; }
    bool IsEnded() override { return false; }
    int Ticks = 0;
};

/// A game as it is late in the campaign: work on every cell, and events that have come and gone.
void FillGame()
{
    constexpr int TasksPerCell = 3;
    constexpr std::size_t Events = 300;
    GameContext::Current().Model().Population = 200;
    for (CellContext* cell : GameContext::Current().AllCells()) {
        cell->SetIsExplored(true);
        for (int i = 0; i < TasksPerCell; ++i)
            cell->AddTask(TaskTemplate()
                              .Name("task_" + std::to_string(i))
                              .Complexity(1000000)
                              .Set(&CellTask::WorkerRequired, true)
                              .Set(&CellTask::SourceTypeId, "events")
                              .WithParameters({.TaskIconId = "icon_timer", .WorkerAnimationId = "work_man_harvest"})
                              .Create([](CellTask& task) {
                                  task.Prices = {{"food", 1.5f}, {"production", -0.5f}};
                              }));
        cell->AddWorker();
    }
    const auto events = GameContext::Current().Model().AllEvents->Values();
    // Goes round the known events until there are 300 runs: with 120 events, run 120 takes the
    // first one again. There must be at least one event, or the remainder would divide by zero.
    for (std::size_t i = 0; i < Events; ++i)
        GameContext::Current().Model().EventRuns.push_back(
            std::static_pointer_cast<GameEvent>(CopyRecord(*events[i % events.size()])));
}

void WriteGame(benchmark::State& state)
{
    GameDriver game({.Alive = true});
    FillGame();
    std::size_t size = 0;
    for (auto _ : state)
        size = game.Save().size();
    state.counters["KB"] = static_cast<double>(size) / 1024;
}
BENCHMARK(WriteGame)->Unit(benchmark::kMillisecond);

void ReadGame(benchmark::State& state)
{
    GameDriver game({.Alive = true});
    FillGame();
    const std::string text = game.Save();
    for (auto _ : state) {
        auto session = std::make_unique<GameSession>();
        {
            const GameSession::Scope reading(*session);
            // Declared before the parse that allocates from it, and released in one go at the end
            // of the block. The scope ends there too, while its session still exists.
            boost::json::monotonic_resource memory;
            benchmark::DoNotOptimize(FromJson<std::shared_ptr<GameModel>>(ParseGameText(text, &memory)));
        }
        state.PauseTiming();
        // Taking the session down is no part of reading, so it happens while the clock stands
        // still.
        session = nullptr;
        state.ResumeTiming();
    }
}
BENCHMARK(ReadGame)->Unit(benchmark::kMillisecond);

/// With all that a load checks and wraps.
void LoadGame(benchmark::State& state)
{
    GameDriver game({.Alive = true});
    // Saved without FillGame, so the text is that of a fresh game and the time does not compare
    // with ReadGame.
    const std::string text = game.Save();
    for (auto _ : state)
        GameModelProvider::IstantiateWith(text);
    GameSession::RunFrame(0);
}
BENCHMARK(LoadGame)->Unit(benchmark::kMillisecond);

void IdleFrame(benchmark::State& state)
{
    GameDriver game({.Alive = true});
    for (auto _ : state)
        GameSession::RunFrame(FrameTime);
}
BENCHMARK(IdleFrame)->Unit(benchmark::kMicrosecond);

void HundredRoutines(benchmark::State& state)
{
    GameDriver game({.Alive = true});
    // The same frame as in IdleFrame with a hundred endless routines on top, so the difference
    // between the two is their cost. The lambda must capture nothing: captures live in the lambda
    // object, which is gone when the routine resumes.
    for (int i = 0; i < 100; ++i)
        RoutineRunner::Instance().Start([]() -> Routine {
            for (;;)
                co_await NextFrame{};
        });
    for (auto _ : state)
        GameSession::RunFrame(FrameTime);
}
BENCHMARK(HundredRoutines)->Unit(benchmark::kMicrosecond);

void EndOfTurn(benchmark::State& state)
{
    GameDriver game({.Alive = true});
    FillGame();
    for (auto _ : state) {
        state.PauseTiming();
        // Lets the delay between turns go by off the clock, so that the call to Turn alone is
        // timed.
        GameSession::RunFrame(GameController::TurnDelay);
        state.ResumeTiming();
        GameController::Instance().Turn();
    }
}
// The game moves on with each pass. A fixed count makes every run cover the same stretch of turns,
// where the library would otherwise choose the count by speed.
BENCHMARK(EndOfTurn)->Unit(benchmark::kMillisecond)->Iterations(50);

void TurnOfSocieties(benchmark::State& state)
{
    GameDriver game({.Neighbours = true});
    game.Turns(2);
    for (auto _ : state) {
        Context::BeginTurnMode();
        SocietyController::Instance().Turn();
        Context::EndTurnMode();
    }
}
BENCHMARK(TurnOfSocieties)->Unit(benchmark::kMillisecond)->Iterations(300);

void WholeBattle(benchmark::State& state)
{
    GameDriver game;
    SocietyContext& enemy = SocietyController::Instance().GenerateFakeSociety("libyan", "sea_people", 0);
    for (auto _ : state) {
        // Both sides start each battle with 100 again; otherwise the losses of one pass would make
        // the next battle a different one.
        game.SetStock("army", 100);
        enemy.SetArmy(100);
        CombatController::Instance().Initialize(nullptr, enemy, game.Cell(Global::StartCell()), "raid");
        game.Settle();
        game.AnswerAll();
    }
}
BENCHMARK(WholeBattle)->Unit(benchmark::kMillisecond);

void NewGame(benchmark::State& state)
{
    GameDriver game({.Alive = true});
    for (auto _ : state) {
        GameModelProvider::InstantiateNewGame();
        GameSession::RunFrame(0);
        GameController::Instance().Start(false);
    }
}
BENCHMARK(NewGame)->Unit(benchmark::kMillisecond);

void SchedulerPass(benchmark::State& state)
{
    GameDriver game({.Alive = true});
    const auto event = std::make_shared<Ticking>();
    for (int i = 0; i < 100; ++i)
        game.Game().AddActiveEvent(event);
    for (auto _ : state) {
        game.Game().NotifySubscribers();
        GameSession::RunFrame(0.2); // more than the pause between two passes
    }
    // Divided by the number of passes. The one event was added 100 times, so a result of 100 means
    // one update per pass for each time it was added.
    state.counters["Ticks"] = benchmark::Counter(event->Ticks, benchmark::Counter::kAvgIterations);
}
BENCHMARK(SchedulerPass)->Unit(benchmark::kMicrosecond);

}

// Defines main, so it has to stand outside the unnamed namespace.
BENCHMARK_MAIN();
