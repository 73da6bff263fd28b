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

    /// The game as it is now, whoever saves it. Called when nothing is pending in it.
    void Remember();
    /// What was remembered last. Empty until the game first comes to rest, and when its player has lost it.
    const std::string& AtRest() const { return _atRest; }
    /// Whether the story of the running game may go on, whoever saves it. Only some ways out tell a winner's game that
    /// he does not play on.
    static bool MayGoOn(bool isAnswer = false);
    /// Whether the player would lose something by leaving.
    static bool IsNeeded(bool isAnswer = false);
    /// Writes what was remembered last, unless the story is over. False when the device refuses.
    static bool Keep(bool isAnswer = false, Save (*slot)() = GameStateController::AutosaveSlot);

private:
    static bool HasGame();

    std::string _source, _atRest;
};
