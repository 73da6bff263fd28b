/*
 * Collects one ClassOf getter for each society event and returns them as a list from
 * SocietyEvents. Writing "class X" inside the template argument declares X in Events on the spot,
 * so the event types stay incomplete here and no event header is included. The getters therefore
 * rely on the explicit ClassOf instantiations that stand beside the event classes. Shared bases
 * such as Blessing or FactorBlessing are not entries, only the events built on them.
 */
#include "core/base/class_info.h"

namespace Events {

// clang-format off
constexpr std::initializer_list<ClassGetter> societyEvents{
    ClassOf<class AlienYoke>,
    ClassOf<class Aliens>,
    ClassOf<class AttackCancelled>,
    ClassOf<class BastetCult>,
    ClassOf<class Battle>,
    ClassOf<class CooperativeHunting>,
    ClassOf<class CultActionBuffPharaoh>,
    ClassOf<class CultActionCallSandstorm>,
    ClassOf<class CultActionCreateMilitia>,
    ClassOf<class CultActionDemandGold>,
    ClassOf<class CultActionGetMaterials>,
    ClassOf<class CultActionSpeedUpImprovements>,
    ClassOf<class EnemyUnionAppearance>,
    ClassOf<class EnemyUnionBroken>,
    ClassOf<class EnemyUnionStrengthening>,
    ClassOf<class ExpulsionOfStranger>,
    ClassOf<class FirstMummyContact>,
    ClassOf<class HapiCult>,
    ClassOf<class HathorCult>,
    ClassOf<class HorusCult>,
    ClassOf<class IntertribalMarriage>,
    ClassOf<class JointRitual>,
    ClassOf<class MemphisClearedFromMummies>,
    ClassOf<class MummiesSpawner>,
    ClassOf<class MummyArmyConsumption>,
    ClassOf<class NeithCult>,
    ClassOf<class NewKnowledge>,
    ClassOf<class NewMummyAttack>,
    ClassOf<class OsirisCult>,
    ClassOf<class Paleocontact>,
    ClassOf<class PtahCult>,
    ClassOf<class RaCult>,
    ClassOf<class RandomSocietyGift>,
    ClassOf<class RiseOfStranger>,
    ClassOf<class SekerCult>,
    ClassOf<class SeshatCult>,
    ClassOf<class SethCult>,
    ClassOf<class SethInspiration>,
    ClassOf<class SocietyAnnexationPlayer>,
    ClassOf<class SocietyBan>,
    ClassOf<class SocietyBanEnded>,
    ClassOf<class SocietyDynasticMarriage>,
    ClassOf<class SocietyExilePlayer>,
    ClassOf<class SocietyFavor>,
    ClassOf<class SocietyFirstContact>,
    ClassOf<class SocietyFirstContactByPlayer>,
    ClassOf<class SocietyJoined>,
    ClassOf<class SocietyNationWar>,
    ClassOf<class SocietyPatronized>,
    ClassOf<class SocietyRaidPlayer>,
    ClassOf<class SocietyRegionInfo>,
    ClassOf<class SocietyRelationsDeterioration>,
    ClassOf<class SocietyStrengthening>,
    ClassOf<class SocietyTributePayRejected>,
    ClassOf<class ThothCult>,
};
// clang-format on

ClassList SocietyEvents()
{
    // The entries are functions, not finished records, so the list is a compile-time constant. Its
    // array has static lifetime, and the result may refer to it after the return.
    return societyEvents;
}

}
