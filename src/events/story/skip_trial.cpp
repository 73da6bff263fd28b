/*
 * Shows why a trial is skipped and what follows, from texts and a flag that have to be set before
 * the event begins.
 */
#include "events/story/skip_trial.h"

#include "events/engine/event.h"

namespace Events {

void SkipTrial::Begin()
{
    PlaySoundInQueue(EventSoundType::Popup, true);
    ShowDialog();
    // Queued, so the end of the game comes after the dialog shown above.
    if (GameOver)
        UI().ExecuteInQueue([this] { GC().RunEvent("GeneralGameoverEnd"); });
}

void SkipTrial::ShowDialog()
{
    const std::string result = LM(GameOver ? "trial_skip_text_result_lose" : "trial_skip_text_result_count");
    UI().ShowDialog({.Header = "trial_skip_title",
                     .Message = LM("trial_skip_text", SkippedTrialName, IncompleteQuestName, result),
                     .Fresco = "unhappy-5"});
}

}

template const ClassInfo& ClassOf<Events::SkipTrial>();
