/*
 * Names the first early quest still unfinished, reports a skipped trial with it, and gives the
 * player his own copies of the default wonders. A customizable copy has its form, size, finish and
 * gallery checked against the explored technologies, and a closed choice is exchanged for an open
 * one.
 */
#include "core/game_context.h"
#include "core/settings/localization_manager.h"
#include "events/engine/game_event_controller.h"
#include "events/story/skip_trial.h"

namespace {

struct EarlyQuest {
    std::string_view EventId, NameKey;
};
// The order counts: GetIncompleteQuest returns the first entry whose event has not ended. With
// only QuestNewSociety ended, that is the key for QuestAssimilation.
constexpr EarlyQuest EarlyQuests[] = {
    {"QuestNewSociety", "trial_skip_quest_new_society_name"},
    {"QuestAssimilation", "trial_skip_quest_assimilation_name"},
    {"QuestNationRise", "trial_skip_quest_nation_rise_name"},
    {"QuestNewChiefdom", "trial_skip_quest_new_chiefdom_name"},
    {"MenesProjects", "trial_skip_quest_new_capital_name"},
};

/// The way to build if it is open, else the first that is.
template <class T>
std::string GetWonderConstructionAvailable(const Table<TechContext>& techs, const Table<T>& options,
                                           const std::string& id)
{
    // An option without a required technology is open unless forbidden; one whose technology is
    // not in the table counts as closed.
    const auto isAvailable = [&](const T& option) {
        const TechContext* tech = FindIn(techs, option.RequiredTechnologyId);
        return !option.IsForbidden() && (option.RequiredTechnologyId.empty() || (tech && tech->Explored()));
    };
    const T* wished = FindIn(options, id);
    if (wished && isAvailable(*wished))
        return id;
    for (const auto& [optionId, option] : options)
        if (isAvailable(*option))
            return optionId;
    // With nothing open the wished id comes back unchanged, so a result is no proof that the
    // option can be built.
    return id;
}

}

std::string_view GameContext::GetIncompleteQuest() const
{
    for (const auto& [eventId, nameKey] : EarlyQuests)
        if (!WasEventEnded(eventId))
            return nameKey;
    return {};
}

void GameContext::SkipTrial(std::string_view trialNameKey, bool gameOver)
{
    if (const auto skip = RunEvent<Events::SkipTrial>()) {
        skip->SkippedTrialName = LocalizationManager::Get(trialNameKey);
        skip->IncompleteQuestName = LocalizationManager::Get(GetIncompleteQuest());
        skip->GameOver = gameOver;
    }
}

std::shared_ptr<Wonder> GameContext::GetUserWonder(std::string_view id)
{
    const Wonder* known = FindIn(DefaultWonders, id);
    if (!known)
        throw std::out_of_range("there is no wonder " + std::string(id));
    // A clone, so that the changes below leave the entry in DefaultWonders as it was.
    const auto wonder = known->Clone();
    if (wonder->CanCustomize) {
        wonder->FormId = GetWonderConstructionAvailable(Techs, WonderForms, wonder->FormId);
        wonder->SizeId = GetWonderConstructionAvailable(Techs, WonderSizes, wonder->SizeId);
        wonder->FinishId = GetWonderConstructionAvailable(Techs, WonderFinishes, wonder->FinishId);
        wonder->GalleryId = GetWonderConstructionAvailable(Techs, WonderGalleries, wonder->GalleryId);
    }
    // There is no search for an earlier copy: asking twice for the same id adds two wonders.
    return UserWonders().emplace_back(wonder);
}
