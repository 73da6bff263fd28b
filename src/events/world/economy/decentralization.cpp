/*
 * Grants free expeditions by chance and tells of the benefits of decentralization in dialogs.
 * LaterStep makes the draw and sends at most one expedition a call. Unlock opens the resource and
 * queues the dialogs, and each dialog goes through ShowBenefit with a percentage read from the
 * game context.
 */
#include "events/world/economy/decentralization.h"

#include "events/engine/event.h"
#include "events/story/quests/strategic_resources_expedition.h"
#include "events/world/economy/held_regions.h"
#include "tasks/land/exploring/expeditions.h"

template const ClassInfo& ClassOf<Events::Decentralization>();

namespace Events {

void Decentralization::LaterStep()
{
    const float chance = GC().GetFreeExpeditionChanceFromDecentralization() * 0.01f;
    // The percentage has become a share, so 25 is 0.25 and passes when the draw is 0.25 or less.
    // Testing for zero as well keeps a draw of exactly 0 from passing without a chance.
    if (chance <= 0 || chance < Random::Instance().Rules.Value())
        return;
    std::vector<CellContext*> regions = HeldRegions();
    // What stays is explored, has a known strategic resource and has no such expedition yet, so no
    // region gets a second one beside the first.
    std::erase_if(regions, [](const CellContext* cell) {
        return !cell->IsExplored() || cell->ExploredStrategicResources().empty()
               || cell->HasTask(StrategicResourcesExpeditionTemplate::TaskName);
    });
    if (!regions.empty())
        StrategicResourcesExpedition::SendFree(*RandomElement(regions));
}

void Decentralization::Unlock()
{
    ResourceContext& level = Resource("decentralization");
    if (level.IsUnlocked())
        return;
    level.Add(1);
    level.SetIsUnlocked(true);
    // The free improvement is not announced here, since its level is 10 while these two benefits
    // apply from level 1.
    UI().ExecuteInQueue([this] { ShowFreeExpedition(); });
    UI().ExecuteInQueue([this] { ShowArmyBuff(); });
    UI().ExecuteInQueue([this] { GC().RunEvent("TutorialUnlockDecentralization"); });
}

void Decentralization::ShowUnlockedState()
{
    ShowBenefit("decentralization_unlocked_title", "decentralization_unlocked_text",
                GC().GetImprovementCostFromDecentralization());
}

void Decentralization::ShowFreeImprovement()
{
    ShowBenefit("decentralization_free_improvement_title", "decentralization_free_improvement_text",
                GC().GetFreeImprovementChanceFromDecentralization());
}

void Decentralization::ShowFreeExpedition()
{
    ShowBenefit("decentralization_free_expedition_title", "decentralization_free_expedition_text",
                GC().GetFreeExpeditionChanceFromDecentralization());
}

void Decentralization::ShowArmyBuff()
{
    ShowBenefit("decentralization_army_buff_title", "decentralization_army_buff_text",
                GC().GetArmyBuffFromDecentralization());
}

void Decentralization::ShowBenefit(const char* header, const char* message, float percent)
{
    PlaySoundInQueue(EventSoundType::Positive, true);
    UI().ShowDialog({.Header = header,
                     .Message = LM(message, MathUtility::ToShortText(percent), LM("decentralization_hint")),
                     .Fresco = "nobility"});
}

}
