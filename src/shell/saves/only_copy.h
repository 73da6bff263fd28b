#pragma once

#include "core/base/game_session.h"
#include "shell/saves/game_state_controller.h"

/// The one copy of a running game that its player cannot save: the autosave, or else a slot like any other. It is also
/// written when he leaves.
class OnlyCopy : public SessionPart<OnlyCopy> {
public:
    /// The slot of a game that may be loaded only once. No list shows it any more, but it goes only when there is a
    /// later copy: a crash must not cost the whole game.
    void HideSource(std::string filename) { _source = std::move(filename); }
    static bool IsHidden(const std::string& filename);
    void OnLaterCopy();

    /// Whether the player would lose something by leaving.
    static bool IsNeeded(bool stopsAtEnd = false);
    /// Writes the game at rest, unless the story is over. False when the device refuses.
    static bool Keep(bool stopsAtEnd = false, Save (*slot)() = GameStateController::AutosaveSlot);

private:
    static bool HasGame();

    std::string _source;
};
