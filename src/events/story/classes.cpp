#include "core/base/class_info.h"

namespace Events {

// clang-format off
constexpr std::initializer_list<ClassGetter> storyEvents{
    ClassOf<class CultureUnion>,
    ClassOf<class NewKingdom>,
    ClassOf<class NewKingdomCheat>,
    ClassOf<class NewKingdomCompletedCheat>,
    ClassOf<class NewSettlers>,
    ClassOf<class PrepareCultureUnion>,
    ClassOf<class PrepareVarnuConquer>,
    ClassOf<class QuestAssimilation>,
    ClassOf<class QuestNationRise>,
    ClassOf<class QuestNewChiefdom>,
    ClassOf<class QuestNewSociety>,
    ClassOf<class RoyalCrisisDrought>,
    ClassOf<class RoyalCrisisPrepare>,
    ClassOf<class RoyalCrisisTrial>,
    ClassOf<class ScorpionDeath>,
    ClassOf<class ScorpionNewKingdom>,
    ClassOf<class SkipTrial>,
    ClassOf<class SocialPrimitiveTribe>,
    ClassOf<class StrategicResourcesExpedition>,
    ClassOf<class UniteHierakonpolis>,
    ClassOf<class VarnuConquerTrial>,
};
// clang-format on

ClassList StoryEvents()
{
    return storyEvents;
}

}
