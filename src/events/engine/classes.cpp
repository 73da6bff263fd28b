/*
 * Hands out two fixed lists of class getters, one for the engine's events and one for the event
 * records. Writing `class X` in a list also declares X in the surrounding namespace, so no headers
 * are needed, but the first list must stay inside Events and the second outside it.
 */
#include "core/base/class_info.h"

namespace Events {

// clang-format off
constexpr std::initializer_list<ClassGetter> engineEvents{
    ClassOf<class DownloadSave>,
    ClassOf<class Functions>,
    ClassOf<class Globals>,
    ClassOf<class Init>,
    ClassOf<class InitCultActions>,
    ClassOf<class RandomEventManager>,
    ClassOf<class RandomEventManagerProxy>,
    ClassOf<class RateUs>,
    ClassOf<class RestartRequired>,
    ClassOf<class SocietyEventManager>,
    ClassOf<class SocietyEventManagerProxy>,
    ClassOf<class SocietyWarEventManager>,
    ClassOf<class UploadSaves>,
};
// clang-format on

ClassList EngineEvents()
{
    return engineEvents;
}

}

// clang-format off
constexpr std::initializer_list<ClassGetter> eventRecords{
    ClassOf<class EventIcon>,
    ClassOf<class LazyEventDictionary>,
};
// clang-format on

ClassList EventRecords()
{
    return eventRecords;
}
