#pragma once

#include "shell/scene_roots.h"

/// The scene in which a game is played.
class GameScene : public SceneRoot {
public:
    GameScene();

    /// The game comes from a saved one and goes on.
    static inline bool GameWasLoaded = false;
    /// A game that has no second try gives up its slot, once the player has begun to play it.
    static inline std::string SlotToDelete;
    /// What comes to life with the scene, one a frame.
    static inline std::vector<std::function<void()>> Controllers{[] {}};

private:
    static Routine SwitchOn(float progress, std::string slotToDelete);
};
