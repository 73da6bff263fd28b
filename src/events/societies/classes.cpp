#include "core/class_info.h"

namespace Events {

constexpr const ClassInfo& (*societyEvents[])() = {
    ClassOf<class BastetCult>, ClassOf<class HapiCult>,   ClassOf<class HathorCult>, ClassOf<class HorusCult>,
    ClassOf<class NeithCult>,  ClassOf<class OsirisCult>, ClassOf<class PtahCult>,   ClassOf<class RaCult>,
    ClassOf<class SekerCult>,  ClassOf<class SeshatCult>, ClassOf<class SethCult>,   ClassOf<class SethInspiration>,
    ClassOf<class ThothCult>,
};

ClassList SocietyEvents()
{
    return societyEvents;
}

}
