/*
 * Decides what becomes of a running game without a way back when its player leaves: Keep stores
 * the text from GameAtRest in a slot, or ends the campaign once the story may not go on. The
 * hidden slot stays named in _source until a later copy replaces it.
 */
#include "shell/saves/only_copy.h"

#include "core/game_controller.h"
#include "shell/saves/game_at_rest.h"
#include "shell/saves/last_save.h"

bool OnlyCopy::IsHidden(const std::string& filename)
{
    return GameSession::IsRunning() && !filename.empty() && Instance()._source == filename;
}

void OnlyCopy::OnLaterCopy()
{
    // Emptied before the deletion, so that one source is deleted at most once; the autosave is
    // spared.
    if (const std::string source = std::exchange(_source, {});
        !source.empty() && source != GameStateController::AutosaveFilename)
        GameStateController::DeleteSave(source);
}

bool OnlyCopy::HasGame()
{
    if (!GameStateController::IsPlaying() || !GameStateController::HasNoWayBack())
        return false;
    GameAtRest::Instance().Remember();
    return !GameAtRest::Instance().Text().empty()
           && (GameController::Instance().SavedTurn > 0 || LastSave::Instance().IsOutdated()); // it has begun
}

bool OnlyCopy::IsNeeded(bool stopsAtEnd)
{
    return HasGame() && GameStateController::MayGoOn(stopsAtEnd);
}

bool OnlyCopy::Keep(bool stopsAtEnd, Save (*slot)())
{
    if (IsNeeded(stopsAtEnd)) {
        const Save copy = slot();
        if (!GameStateController::StoreGame(copy, GameAtRest::Instance().Text()))
            return false;
        if (copy.Filename != GameStateController::AutosaveFilename)
            Instance().HideSource(copy.Filename); // if the player stays after all, it goes with the next copy
        return true;
    }
    // A game that gets here has a finished story, so nothing is written for it.
    if (HasGame())
        GameStateController::EndCampaign(std::exchange(Instance()._source, {}));
    return true;
}
