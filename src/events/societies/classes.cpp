#include "core/base/class_info.h"

namespace Events {

// clang-format off
constexpr std::initializer_list<ClassGetter> societyEvents{
    ClassOf<class BastetCult>,
    ClassOf<class HapiCult>,
    ClassOf<class HathorCult>,
    ClassOf<class HorusCult>,
    ClassOf<class NeithCult>,
    ClassOf<class OsirisCult>,
    ClassOf<class PtahCult>,
    ClassOf<class RaCult>,
    ClassOf<class SekerCult>,
    ClassOf<class SeshatCult>,
    ClassOf<class SethCult>,
    ClassOf<class SethInspiration>,
    ClassOf<class SocietyBan>,
    ClassOf<class SocietyBanEnded>,
    ClassOf<class SocietyFirstContact>,
    ClassOf<class SocietyFirstContactByPlayer>,
    ClassOf<class SocietyJoined>,
    ClassOf<class SocietyPatronized>,
    ClassOf<class SocietyRegionInfo>,
    ClassOf<class ThothCult>,
};
// clang-format on

ClassList SocietyEvents()
{
    return societyEvents;
}

}
