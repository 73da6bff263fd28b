/*
 * Runs a game scene from its start through each turn, and decides when saving may happen. Start
 * subscribes to turns and changes, starts the events and rules, and leaves the rest to AfterStart,
 * which runs over two frames. Turn moves the events, the game and the societies on in a fixed
 * order, while banners, map changes and camera moves wait in the EffectQueue. The end of that
 * queue triggers Autosave. Rest, called before something new begins, calls OnRest if anything has
 * changed since the last time.
 */
#include "core/game_controller.h"

#include "core/rules/global.h"
#include "core/settings/global_state.h"
#include "core/base/math_utility.h"
#include "core/base/platform.h"
#include "events/campaign/ending/ending.h"
#include "events/engine/game_event_controller.h"
#include "events/engine/globals.h"
#include "events/engine/interface/modal_screens.h"
#include "societies/society_controller.h"

#include <array>

namespace {

/// Plays before everything else that is queued with it.
class FirstInQueue : public IQueueLocker {
public:
    int SortingOrder() const override { return -1; }
};

Routine Delay()
{
    co_await Seconds{0.1};
}

Routine SwitchTo(void (GameContext::*map)())
{
    // The map changes at the end of a frame, and the wait after it keeps the next queued effect
    // from starting before the following frame.
    co_await EndOfFrame{};
    (GameContext::Current().*map)();
    co_await NextFrame{};
}

void Report(std::string_view event, Analytics::Values values = {})
{
    Platform::Current().Analytics.Send(event, values);
}

/// The selected choice of each column under the column's name.
Analytics::Values SelectedChoices(const Table<StartBonusContext>& choices, const std::array<const char*, 4>& columns)
{
    Analytics::Values values;
    // Columns count from 1 and the array from 0, so a choice in column 2 goes under the second
    // name. The range check keeps the index inside the array.
    for (const auto& [id, choice] : choices)
        if (choice->Selected() && choice->Column() >= 1 && choice->Column() <= 4)
            values.emplace_back(columns[choice->Column() - 1], id);
    return values;
}

}

void GameController::Start(bool gameWasLoaded)
{
    GameContext& game = GameContext::Current();
    if (!game.IsInitialized())
        game.Init();
    _levelStartTime = RoutineRunner::Instance().Now();
    _onTurn = game.OnTurn.Subscribe([this] { QueueTurnBanner(); });
    // Any change makes the remembered state stale, so the next Rest calls OnRest again.
    _onChange = Context::AnyChanged().Subscribe([this] { _isRemembered = false; });

    GameEventController::Instance().Start();
    Global::InitGlobal();
    game.RestoreCellTasks();
    // A loaded game already has a saved turn. A fresh one keeps 0, on which Quickload and
    // QuicksaveAgain rely.
    if (gameWasLoaded)
        SavedTurn = game.Turn();
    else
        BeginFreshGame();
    _isFirstTurnAfterLoading = gameWasLoaded;
    QueueTurnBanner();
    RoutineRunner::Instance().Start(AfterStart(gameWasLoaded));
    ReportStart();
}

void GameController::BeginFreshGame()
{
    LookToStartCell();
    GameContext::Current().GetCell(Global::StartCell()).Explore();
    EffectQueue::Instance().Add(std::make_shared<FirstInQueue>(), Delay);
    GameEventController::Instance().AddEventToQueueSingle("init");
}

Routine GameController::AfterStart(bool gameWasLoaded)
{
    GameEventController::Instance().CheckEvents();
    co_await NextFrame{};
    // Only a fresh game steps its events here; a loaded one goes on from where it stood.
    if (!gameWasLoaded)
        GameEventController::Instance().Step();
    GameContext::Current().NotifySubscribers();
    // Until this is set Rest does nothing, so a game half started is not remembered.
    _initialized = true;
}

bool GameController::Turn()
{
    const double now = RoutineRunner::Instance().Now();
    // After a turn at second 10, a click at 12.9 is refused and one at 13 is taken. A refused
    // click does not prolong the wait.
    if (now < _turnClickAt + TurnDelay)
        return false;
    _turnClickAt = now;
    // Remembers the state before the turn touches it.
    Rest();

    GameEventController& events = GameEventController::Instance();
    events.LaterStep();
    events.CheckFinished();
    // The game and the societies take their turns inside one turn mode; events are checked for
    // their end before and after it, and step only once it is over.
    Context::BeginTurnMode();
    GameContext::Current().NextTurn();
    SocietyController::Instance().Turn();
    Context::EndTurnMode();
    events.CheckFinished();
    events.Step();

    // Subscribed once: if another turn ends before the queue has run out, the waiting autosave
    // serves both.
    if (!_autosave)
        _autosave = EffectQueue::Instance().QueueFinished.Subscribe([this] { Autosave(); });
    ReportTurn();
    // Must follow ReportTurn, which measures the turn from the old value.
    _levelStartTime = now;
    return true;
}

void GameController::QueueTurnBanner()
{
    EffectQueue::Instance().Add(nullptr, [this]() -> Routine {
        // Looked up when the entry plays, so a view may set or clear the banner after it was
        // queued.
        if (TurnBanner)
            co_await TurnBanner();
    });
}

void GameController::Autosave()
{
    constexpr std::array periods{0, 1, 2, 5, 10, 20};
    constexpr int UsualPeriod = 5, PeriodOfFixedFate = 10;
    // Ends the subscription, so one finished queue gives one autosave; the next Turn subscribes
    // anew.
    _autosave = nullptr;
    Rest();
    const int index = GlobalState::Instance().AutosaveFrequency();
    // Index 3 means every 5 turns. An index outside the list falls back to 5 as well, and a period
    // of 0 turns periodic saving off.
    int period = index >= 0 && index < static_cast<int>(periods.size()) ? periods[index] : UsualPeriod;
    bool isDue = false;
    // Without this bonus the player's setting is ignored. A game loaded at turn 13 saves when 14
    // begins, unless the ending is over, and then at 20.
    if (!Global::BonusSelected("start_random_freewill")) {
        period = PeriodOfFixedFate;
        isDue = _isFirstTurnAfterLoading && !Events::Ending::IsOver(); // or a crash would cost up to ten turns more
    }
    _isFirstTurnAfterLoading = false;
    // The test for 0 stands before the remainder, which would otherwise divide by zero.
    if ((isDue || (period != 0 && GameContext::Current().Turn() % period == 0)) && OnAutosave)
        OnAutosave();
}

bool GameController::IsAtRest()
{
    return EffectQueue::Instance().IsIdle() || DialogCoroutine::AwaitsOnlyClosing();
}

void GameController::Rest()
{
    if (_isRemembered || !_initialized || !IsAtRest() || !OnRest)
        return;
    OnRest();
    // Set after the callback, so changes made while it runs do not leave the state marked as
    // stale.
    _isRemembered = true;
}

void GameController::Quicksave()
{
    const bool isPending = !IsAtRest();
    const bool canSave = OnQuicksave && OnQuicksave();
    // The weak pointer is expired when no routine waits, so repeated quicksaves during one turn
    // start a single QuicksaveAgain.
    if (isPending && canSave && _quicksave.expired())
        _quicksave = RoutineRunner::Instance().Start(QuicksaveAgain());
}

Routine GameController::QuicksaveAgain()
{
    while (!IsAtRest()) {
        // In a new game nothing is saved yet that could stay: it waits for the answers.
        if (SavedTurn > 0 && DialogCoroutine::IsPageShown())
            co_return;
        co_await EndOfFrame{};
    }
    // The game is at rest now, so this call saves once and starts no further routine.
    Quicksave();
}

void GameController::Quickload()
{
    const bool isFirstSaveAwaited = SavedTurn == 0 && !_quicksave.expired();
    if (!isFirstSaveAwaited && OnQuickload)
        OnQuickload();
}

void GameController::LookToStartCell()
{
    EffectQueue::Instance().AddAction(nullptr, [] {
        MapDragController::Instance().LookToImmediately(GameContext::Current().GetCell(Global::StartCell()));
    });
}

void GameController::SwitchMap()
{
    Rest();
    GameContext& game = GameContext::Current();
    MapDragController& camera = MapDragController::Instance();
    // Taken now, as the switch itself plays later from the queue; everything below relies on the
    // map being left.
    const bool leavesCity = game.IsCurrentContextCityMap();
    // The view is stored for the map being left, to be found again on return.
    if (camera.CurrentPlace)
        (leavesCity ? _lastCityPlace : _lastVarnuPlace) = camera.CurrentPlace();

    EffectQueue::Instance().Add(
        nullptr, [=] { return SwitchTo(leavesCity ? &GameContext::SwitchToVarnu : &GameContext::SwitchToCity); });
    // On the first way to Varnu no place is stored yet, so the camera goes to VarnuCell and the
    // tips follow. The way back finds the city's place stored above.
    const auto& lastPlace = leavesCity ? _lastVarnuPlace : _lastCityPlace;
    if (lastPlace)
        camera.LookToAsync(*lastPlace);
    else if (const CellContext* home =
                 game.FindCell(leavesCity ? Global::GlobalsEvent().VarnuCell : Global::StartCell()))
        camera.LookToAsync(*home);
    if (leavesCity && !lastPlace)
        EffectQueue::Instance().Add(nullptr, [this]() -> Routine {
            if (TurnTips)
                co_await TurnTips();
        });
    if (!leavesCity)
        Global::GlobalsEvent().TutorialVarnuMapCompleted = true;
}

void GameController::ReportStart() const
{
    const GameContext& game = GameContext::Current();
    Report("Game start", {{"tutorialOn", Global::GlobalsEvent().tutorial_mode ? "true" : "false"}});
    Report("Selected bonus", SelectedChoices(game.Bonuses, {"Bonus1", "Bonus2", "Bonus3", "Bonus4"}));
    Report("Selected game params", SelectedChoices(game.GameParams, {"Mode", "Freedom", "Abundance", "Gods"}));
}

void GameController::ReportTurn() const
{
    const GameContext& game = GameContext::Current();
    // NextTurn has already moved the number on: at turn 8 the level reported as complete is 7.
    const std::string ended = std::to_string(game.Turn() - 1);
    const auto seconds = static_cast<int>(RoutineRunner::Instance().Now() - _levelStartTime);
    Report("Level complete", {{"level", ended},
                              {"level_time", std::to_string(seconds)},
                              {"population", std::to_string(game.Population())},
                              {"populationLimit", std::to_string(game.PopulationLimit())},
                              {"populationLimitDelta", std::to_string(game.PopulationLimit() - game.Population())}});
    Analytics::Values resources{{"turn", ended}};
    for (const char* id : {"food", "production", "luxury", "army", "culture", "authority"})
        resources.emplace_back(id, MathUtility::ToDecimalSafe(game.ResourcesContext[id].Count()));
    Report("Turn resources", resources);
    Report("Level start", {{"level", std::to_string(game.Turn())}});
}
