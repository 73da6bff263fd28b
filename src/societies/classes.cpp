#include "core/class_info.h"

constexpr const ClassInfo& (*societyClasses[])() = {
    ClassOf<class Society>,     ClassOf<class SocietyActivity>,     ClassOf<class SocietyCult>,
    ClassOf<class SocietyInfo>, ClassOf<class SocietyRelationship>, ClassOf<class SocietyRelationshipInfo>,
};

ClassList SocietyClasses()
{
    return societyClasses;
}
