/*
 * Gathers the class getters of the society module in one list. Each entry declares its class on
 * the spot, so no class headers are needed here; the war classes have their ClassOf instantiated
 * in their own source files, where the type is complete. A new class needs both.
 */
#include "core/base/class_info.h"

// clang-format off
constexpr std::initializer_list<ClassGetter> societyClasses{
    ClassOf<class AnnexationSocietyTaskTemplate>,
    ClassOf<class BlockadeTaskTemplate>,
    ClassOf<class BreakEnemyUnionTaskTemplate>,
    ClassOf<class CellUnderSocietyAttack>,
    ClassOf<class ColonizeSocietyTaskTemplate>,
    ClassOf<class CreateSocietyTaskTemplate>,
    ClassOf<class EnemyUnionTaskTemplate>,
    ClassOf<class ImproveRegionPopulation>,
    ClassOf<class ImproveRelationWithSocietyTaskTemplate>,
    ClassOf<class JoinSocietyTaskTemplate>,
    ClassOf<class LandOfAncestorsTaskTemplate>,
    ClassOf<class PatronizeSocietyTaskTemplate>,
    ClassOf<class RaidDespoiledTaskTemplate>,
    ClassOf<class RaidSocietyTaskTemplate>,
    ClassOf<class RuleWanderTask>,
    ClassOf<class ScareEnemyWithSethTaskTemplate>,
    ClassOf<class SeparatismTaskTemplate>,
    ClassOf<class SethCurseTaskTemplate>,
    ClassOf<class Society>,
    ClassOf<class SocietyActivity>,
    ClassOf<class SocietyBanTaskTemplate>,
    ClassOf<class SocietyCult>,
    ClassOf<class SocietyInfo>,
    ClassOf<class SocietyRelationship>,
    ClassOf<class SocietyRelationshipInfo>,
    ClassOf<class SubjugationSocietyTaskTemplate>,
    ClassOf<class TradeSocietyTaskTemplate>,
    ClassOf<class UnrestTaskTemplate>,
};
// clang-format on

ClassList SocietyClasses()
{
    // The list has static storage, so its entries stay valid after the call returns.
    return societyClasses;
}
