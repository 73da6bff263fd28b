#include "shell/saves/only_copy.h"

#include "core/game_controller.h"
#include "core/rules/global.h"
#include "core/saved_game/game_model_provider.h"
#include "events/campaign/ending/ending.h"
#include "events/engine/globals.h"
#include "shell/saves/last_save.h"
#include "tasks/framework/effect_queue.h"

/// After the last trial the player may go on, and has not said yet whether he will. Whoever lost it without a way back
/// would only try it again.
static bool IsAskedToPlayOn()
{
    using namespace Events::Ending;
    const auto& globals = Global::GlobalsEvent();
    const bool mayGoOn =
        globals.ExitType == ByVictory || (globals.ExitType == ByDefeat && !GameStateController::HasNoWayBack());
    return mayGoOn && !globals.EndlessModeEnabled;
}

bool OnlyCopy::IsHidden(const std::string& filename)
{
    return GameSession::IsRunning() && !filename.empty() && Instance()._source == filename;
}

void OnlyCopy::OnLaterCopy()
{
    if (const std::string source = std::exchange(_source, {});
        !source.empty() && source != GameStateController::AutosaveFilename)
        GameStateController::DeleteSave(source);
}

void OnlyCopy::Remember()
{
    const bool isOfUse = GameStateController::HasNoWayBack() || MayGoOn();
    _atRest = isOfUse ? GameModelProvider::SerializeGameModel() : "";
}

bool OnlyCopy::HasGame()
{
    if (!GameStateController::IsPlaying() || !GameStateController::HasNoWayBack())
        return false;
    if (EffectQueue::Instance().IsIdle())
        Instance().Remember();
    return !Instance()._atRest.empty()
           && (GameController::Instance().SavedTurn > 0 || LastSave::Instance().IsOutdated()); // it has begun
}

bool OnlyCopy::MayGoOn(bool isAnswer)
{
    return !Events::Ending::IsOver() || (IsAskedToPlayOn() && !isAnswer);
}

bool OnlyCopy::IsNeeded(bool isAnswer)
{
    return HasGame() && MayGoOn(isAnswer);
}

bool OnlyCopy::Keep(bool isAnswer, Save (*slot)())
{
    if (IsNeeded(isAnswer)) {
        const Save copy = slot();
        if (!GameStateController::StoreGame(copy, Instance()._atRest))
            return false;
        if (copy.Filename != GameStateController::AutosaveFilename)
            Instance().HideSource(copy.Filename); // if the player stays after all, it goes with the next copy
        return true;
    }
    if (HasGame())
        GameStateController::EndCampaign(std::exchange(Instance()._source, {}));
    return true;
}
