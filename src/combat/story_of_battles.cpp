/*
 * Answers the questions that battles put to the story and passes word back to it, so that combat
 * code need not know the event classes. It keeps no state: each answer is read afresh, either by
 * asking the event controller whether an event is active or by fetching the event from the current
 * game context.
 */
#include "combat/story_of_battles.h"

#include "combat/wars/sea_raiders.h"
#include "events/engine/event.h"
#include "events/societies/modes/aliens.h"
#include "events/story/civil_war/civil_war_trial.h"
#include "events/story/quests/new_chiefdom.h"
#include "events/story/union/union_trial.h"
#include "societies/diplomacy/assimilation.h"
#include "societies/society_context.h"

namespace {

bool StoryIsAt(std::string_view eventId)
{
    return GameEventController::Instance().IsEventActive(eventId);
}

}

bool StoryOfBattles::DecidesTrial(std::string_view attackReason)
{
    using Reason = Consts::SocietyAttackType;
    return IsOneOf(attackReason, {Reason::NarmerCounterAttack, Reason::NarmerFinalBattle, Reason::CivilWarAnnexation});
}

bool StoryOfBattles::IsAliensAttacked()
{
    return GameContext::Current().GetEvent<Events::Aliens>()->IsAliensAttacked();
}

int StoryOfBattles::ArmyAgainstNarmer()
{
    return GameContext::Current().GetEvent<Events::VarnuUnionTrial>()->GetPlayerArmy();
}

bool StoryOfBattles::IsNarmersPeople(const SocietyContext& society)
{
    // Compares addresses, so only that very society object matches, not a copy or another people
    // of the same cult.
    return StoryIsAt("VarnuUnionTrial") && &society == SocietyContext::UpperVarnu();
}

bool StoryOfBattles::IsCivilWar()
{
    return StoryIsAt("CivilWarTrial");
}

std::string StoryOfBattles::PriceOfTheCivilWar()
{
    return Events::CivilWarTrial::PriceOfDefeat();
}

bool StoryOfBattles::AreSeparatists(const SocietyContext& society)
{
    // Goes by cult, so more than one society can match while the civil war runs.
    return society.CultId() == SocietyContext::UpperVarnuCult && IsCivilWar();
}

bool StoryOfBattles::IsTargetOfChiefdomQuest(const SocietyContext& society)
{
    // The quest is asked for its target only while it is active.
    return StoryIsAt("QuestNewChiefdom")
           && GameContext::Current().GetEvent<Events::QuestNewChiefdom>()->GetCurrentSociety() == &society;
}

std::string StoryOfBattles::AssimilationBonusText()
{
    return Assimilation::IsRunning() ? LM("ui_combat_complete_player_assimilation_bonus", Assimilation::FromWholePeople)
                                     : "";
}

std::string StoryOfBattles::SeaRaidDebuffText()
{
    return GameContext::Current().GetEvent<Events::SeaRaiders>()->GetDebuffText();
}

void StoryOfBattles::PauseSeaRaids(int turns)
{
    // The pause goes to the event that prepares raids, while the debuff text comes from the raid
    // itself.
    GameContext::Current().GetEvent<Events::SeaRaidersPrepare>()->PauseRaid(turns);
}
