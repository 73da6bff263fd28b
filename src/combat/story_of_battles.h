#pragma once

#include <string>

class SocietyContext;

/// All that battles ask of the events of the story, and tell them.
struct StoryOfBattles {
    /// Whoever does not win a battle for that reason loses a trial with it.
    static bool DecidesTrial(std::string_view attackReason);
    static bool IsAliensAttacked();
    /// With the warriors of the lower land.
    static int ArmyAgainstNarmer();
    /// The war of the two lands goes on, and this is the enemy in it.
    static bool IsNarmersPeople(const SocietyContext& society);
    static bool IsCivilWar();
    static std::string PriceOfTheCivilWar();
    static bool AreSeparatists(const SocietyContext& society);
    static bool IsTargetOfChiefdomQuest(const SocietyContext& society);
    /// Words for the families that a conquest brings while the quest for them runs; else empty.
    static std::string AssimilationBonusText();
    /// What the sea raiders take when they win.
    static std::string SeaRaidDebuffText();
    static void PauseSeaRaids(int turns);
};
