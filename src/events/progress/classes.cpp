#include "core/class_info.h"
#include "events/progress/tech_classes.h"

namespace Events {

#define LISTED(Name) ClassOf<class Name>,
constexpr const ClassInfo& (*progressEvents[])() = {ClassOf<class TechesInit>, FOR_EACH_TECH_EVENT(LISTED)};

ClassList ProgressEvents()
{
    return progressEvents;
}

}
