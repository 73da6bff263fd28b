/*
 * Collects the combat events in a constant list of class getters, which CombatClasses hands out;
 * forward declarations do for this, so a new event needs one there and a line in the list.
 */
#include "core/base/class_info.h"

namespace Events {
class DelayedBattle;
class ResultDialog;
class RuinousRaid;
class SeaRaiders;
class SeaRaidersPrepare;
class TributePayment;
class WarEvent;
class Weakening;
}

// clang-format off
constexpr std::initializer_list<ClassGetter> combatClasses{
    ClassOf<Events::DelayedBattle>,
    ClassOf<Events::ResultDialog>,
    ClassOf<Events::RuinousRaid>,
    ClassOf<Events::SeaRaiders>,
    ClassOf<Events::SeaRaidersPrepare>,
    ClassOf<Events::TributePayment>,
    ClassOf<Events::WarEvent>,
    ClassOf<Events::Weakening>,
};
// clang-format on

ClassList CombatClasses()
{
    return combatClasses;
}
