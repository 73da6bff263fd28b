#include "core/base/class_info.h"

namespace Events {

// clang-format off
constexpr std::initializer_list<ClassGetter> storyEvents{
    ClassOf<class StrategicResourcesExpedition>,
    ClassOf<class PrepareVarnuConquer>,
    ClassOf<class RoyalCrisisDrought>,
    ClassOf<class RoyalCrisisPrepare>,
    ClassOf<class RoyalCrisisTrial>,
    ClassOf<class ScorpionDeath>,
    ClassOf<class ScorpionNewKingdom>,
    ClassOf<class SkipTrial>,
    ClassOf<class VarnuConquerTrial>,
};
// clang-format on

ClassList StoryEvents()
{
    return storyEvents;
}

}
