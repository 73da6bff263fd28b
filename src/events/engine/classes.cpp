#include "core/class_info.h"

namespace Events {

constexpr const ClassInfo& (*engineEvents[])() = {
    ClassOf<class Globals>,
    ClassOf<class Functions>,
    ClassOf<class Init>,
    ClassOf<class InitCultActions>,
    ClassOf<class RandomEventManager>,
    ClassOf<class RandomEventManagerProxy>,
    ClassOf<class SocietyEventManager>,
    ClassOf<class SocietyEventManagerProxy>,
    ClassOf<class SocietyWarEventManager>,
};

ClassList EngineEvents() { return engineEvents; }

}

constexpr const ClassInfo& (*eventRecords[])() = {
    ClassOf<class EventIcon>,
    ClassOf<class LazyEventDictionary>,
};

ClassList EventRecords() { return eventRecords; }
