#include "core/base/class_info.h"
#include "events/progress/technologies/tech_classes.h"

namespace Events {

#define LISTED(Name) ClassOf<class Name>,

// clang-format off
constexpr std::initializer_list<ClassGetter> progressEvents{
    ClassOf<class TechesInit>,
    FOR_EACH_TECH_EVENT(LISTED)
};
// clang-format on

ClassList ProgressEvents()
{
    return progressEvents;
}

}
