#include "core/class_info.h"

namespace Events {

constexpr const ClassInfo& (*worldEvents[])() = {
    ClassOf<class AbydosExplored>,     ClassOf<class AllCityExplored>,    ClassOf<class AllVarnuExplored>,
    ClassOf<class AllWorldExplored>,   ClassOf<class AsiansExplored>,     ClassOf<class CreateWorkersAtVarnuMap>,
    ClassOf<class ExploreEvent>,       ClassOf<class ExploreManager>,     ClassOf<class HierakonpolisExplored>,
    ClassOf<class LibyansExplored>,    ClassOf<class LowerNubiaExplored>, ClassOf<class LowerVarnuExplored>,
    ClassOf<class MapGenerator>,       ClassOf<class NubiansExplored>,    ClassOf<class SaqqaraExplored>,
    ClassOf<class SeaExplored>,        ClassOf<class SyriaExplored>,      ClassOf<class UpperNubiaExplored>,
    ClassOf<class UpperVarnuExplored>,
};

ClassList WorldEvents()
{
    return worldEvents;
}

}
