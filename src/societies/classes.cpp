#include "core/base/class_info.h"

// clang-format off
constexpr std::initializer_list<ClassGetter> societyClasses{
    ClassOf<class LandOfAncestorsTaskTemplate>,
    ClassOf<class Society>,
    ClassOf<class SocietyActivity>,
    ClassOf<class SocietyCult>,
    ClassOf<class SocietyInfo>,
    ClassOf<class SocietyRelationship>,
    ClassOf<class SocietyRelationshipInfo>,
};
// clang-format on

ClassList SocietyClasses()
{
    return societyClasses;
}
