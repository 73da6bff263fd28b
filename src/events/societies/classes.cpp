#include "core/base/class_info.h"

namespace Events {

// clang-format off
constexpr std::initializer_list<ClassGetter> societyEvents{
    ClassOf<class AttackCancelled>,
    ClassOf<class BastetCult>,
    ClassOf<class Battle>,
    ClassOf<class EnemyUnionAppearance>,
    ClassOf<class EnemyUnionBroken>,
    ClassOf<class EnemyUnionStrengthening>,
    ClassOf<class HapiCult>,
    ClassOf<class HathorCult>,
    ClassOf<class HorusCult>,
    ClassOf<class NeithCult>,
    ClassOf<class OsirisCult>,
    ClassOf<class PtahCult>,
    ClassOf<class RaCult>,
    ClassOf<class RandomSocietyGift>,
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
    return societyEvents;
}

}
