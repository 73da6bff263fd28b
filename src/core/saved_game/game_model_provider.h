#pragma once

#include "core/saved_game/game_model.h"
#include "core/base/routine.h"

/// Owns the record of the current game: makes a new one, writes it as text, reads it back.
/// Each game has a session of its own, so nothing of one reaches the next but what is carried over
/// on purpose. Asked in the frame in which another game starts, all of this is about that game.
class GameModelProvider : public SessionPart<GameModelProvider> {
public:
    GameModelProvider() = default;
    ~GameModelProvider();

    /// The current game; a new one is made when there is none.
    static GameModel& GetGameModel() { return *Model(); }
    static std::shared_ptr<GameModel> Model();

    /// A new game from the tables. It keeps the start choices, the gallery and the tutorial flag of the
    /// game before it. With `loadMaps` false the loading screen brings the maps.
    static void InstantiateNewGame(bool loadMaps = true);
    /// Reloads what depends on the game parameters: improvements and technologies.
    static GameModel& ReloadConfigsByGameParams();

    static std::string SerializeGameModel();
    /// Throws FormatError and leaves the running game untouched when the text is damaged.
    static void IstantiateWith(std::string_view text);

    static void InitializeMaps();
    /// The same over several frames.
    static Routine InitializeMapsAsync();
    static int LoadedMaps();
    static bool AllMapLoaded() { return LoadedMaps() == 2; }

private:
    /// What the player has chosen for one game and finds again when he starts the next.
    struct Choices {
        Records<StartBonus> Bonuses, GameParams;
        bool IsTutorialOn;
    };
    static Choices ChoicesOf(const GameModel& game);
    /// Of the game that ended last.
    static inline Choices _previousChoices{};

    std::shared_ptr<GameModel> _gameModel;
    int _loadedMaps = 0;
};
