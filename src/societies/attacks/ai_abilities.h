#pragma once

#include <string>
#include <string_view>

class CellContext;
class SocietyContext;
enum class CombatResult;

/// The attacks of societies on the player: each starter opens its battle, and its partner applies the result.
/// Whatever is not a win of the player counts for the attacker.
class AiAbilities {
public:
    using Starter = void (*)(SocietyContext& society, CellContext& cell);

    /// The share of the stores that a raid takes.
    static constexpr float RaidRandomDebuff = 0.5f;
    static constexpr int RuinousRaidWorkersLost = 5;
    static constexpr std::string_view RaidResources[] = {"food", "production"};
    static constexpr std::string_view RuinousRaidResources[] = {"food", "production", "luxury"};

    static void SocietyRaidPlayer(SocietyContext& society, CellContext& cell);
    static void SocietyRaidWeakeningPlayer(SocietyContext& society, CellContext& cell);
    static void CivilWarRaidPlayer(SocietyContext& society, CellContext& cell);
    static void SocietyRuinousRaidPlayer(SocietyContext& society, CellContext& cell);
    static void AnnexationAiVsPlayer(SocietyContext& society, CellContext& cell);
    static void AnnexationNarmerVsPlayer(SocietyContext& society, CellContext& cell);
    static void CivilWarAnnexationAiVsPlayer(SocietyContext& society, CellContext& cell);
    static void ExileAiVsPlayer(SocietyContext& society, CellContext& cell);

    static void OnAiRaidCombatComplete(CombatResult result, SocietyContext& society, CellContext& cell);
    static void OnAiRaidWeakeningCombatComplete(CombatResult result, SocietyContext& society, CellContext& cell);
    static void OnCivilWarRaidCombatComplete(CombatResult result, SocietyContext& society, CellContext& cell);
    static void OnRuinousRaidCombatComplete(CombatResult result, SocietyContext& society, CellContext& cell);
    static void OnAnnexationAiVsPlayerComplete(CombatResult result, SocietyContext& society, CellContext& cell);
    static void OnAnnexationNarmerVsPlayerComplete(CombatResult result, SocietyContext& society, CellContext& cell);
    static void OnCivilWarAnnexationAiVsPlayerComplete(CombatResult result, SocietyContext& society, CellContext& cell);
    static void OnExileAiVsPlayerComplete(CombatResult result, SocietyContext& society, CellContext& cell);

    /// A saved game knows a starter by its name. Null and empty for any but the eight above.
    static Starter FindStarter(std::string_view name);
    static std::string_view NameOf(Starter starter);

    /// " -50% " with the icons of what is lost.
    static std::string GetRaidResourcesLost();
    static std::string GetRuinousRaidResourcesLost();
    /// Likewise what the separatists leave of a region. They carry off no stores.
    static std::string GetCivilWarRaidLosses();
    static bool CellMatchForRobTask(const std::string& cellId);
    static void MoveCameraToSourceCell(const CellContext& cell);
    static void MoveCameraToSocietyOriginCell(const SocietyContext& society);
    static void ShowAiRaidSuccessDialog(const SocietyContext& attacker, const CellContext& cell);

private:
    static void OnAiSuccessRaid(SocietyContext& society, CellContext& cell);
};
