#pragma once

#include "core/game_context.h"
#include "core/map_view.h"

/// The root of a game scene: starts the parts of a game in their order, ends turns, saves by itself
/// and changes maps.
class GameController : public SessionPart<GameController> {
public:
    /// Seconds that must lie between two turns.
    static constexpr double TurnDelay = 3;

    /// Opens the game scene over the current record: its contexts, events, rules and, for a fresh game,
    /// its first cell and events.
    void Start(bool gameWasLoaded);
    bool Initialized() const { return _initialized; }

    /// One end of turn; false when the last one is less than TurnDelay ago.
    bool Turn();

    void SwitchMap();
    /// Moves the camera home.
    void LookToStartCell();

    /// Nothing is pending. Only then may the game be saved.
    static bool IsAtRest();
    /// The save slots of the program.
    static inline std::function<void()> OnAutosave, OnQuickload;
    /// Saves the game as it was when last at rest. False when it cannot be saved, now or later.
    static inline std::function<bool()> OnQuicksave;
    /// At once, and once more when the turn has played. As soon as a page comes up, what was saved before it stays.
    void Quicksave();
    /// Not while the first save of a new game waits: the player would lose what he has just asked to keep.
    void Quickload();
    /// Called after each change, once the game is at rest: whoever leaves in the middle of something comes back here.
    /// Whatever begins something says `Rest` first, as the last change may be of the same moment.
    static inline std::function<void()> OnRest;
    void Rest();
    /// The turn that the player finds again, had he only what is saved; 0 when nothing is.
    int SavedTurn = 0;
    /// Ways out of the running game, taken by its end and by the player's choice.
    static inline std::function<void()> OnNewGame, OnExit;
    static inline std::function<void(const std::string& url)> OnOpenURL;

    /// What the view shows when a turn begins, and when the player first sees the land.
    std::function<Routine()> TurnBanner, TurnTips;

private:
    Routine AfterStart(bool gameWasLoaded);
    void BeginFreshGame();
    void QueueTurnBanner();
    void ReportStart() const;
    void ReportTurn() const;
    void Autosave();
    Routine QuicksaveAgain();

    bool _initialized = false;
    bool _isRemembered = false; // as it is now
    bool _isFirstTurnAfterLoading = false;
    double _turnClickAt = -TurnDelay;
    double _levelStartTime = 0;
    std::optional<MapDragController::Place> _lastCityPlace, _lastVarnuPlace;
    Subscription _onTurn, _onChange, _autosave;
    std::weak_ptr<RunningRoutine> _quicksave; // while one waits
};
