#include "core/base/class_info.h"

namespace Events {

// clang-format off
constexpr std::initializer_list<ClassGetter> storyEvents{
    ClassOf<class StrategicResourcesExpedition>,
    ClassOf<class SkipTrial>,
};
// clang-format on

ClassList StoryEvents()
{
    return storyEvents;
}

}
