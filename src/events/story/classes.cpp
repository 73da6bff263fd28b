#include "core/base/class_info.h"

namespace Events {

// clang-format off
constexpr std::initializer_list<ClassGetter> storyEvents{
    ClassOf<class CivilWarAiRaid>,
    ClassOf<class CivilWarEconomy>,
    ClassOf<class CivilWarFinalBattle>,
    ClassOf<class CivilWarPrepare>,
    ClassOf<class CivilWarSeparatism>,
    ClassOf<class CivilWarSeparatismGrowth>,
    ClassOf<class CivilWarTrial>,
    ClassOf<class CivilWarVarnuDivision>,
    ClassOf<class CivilWarVarnuWeaking>,
    ClassOf<class CultureUnion>,
    ClassOf<class DecisiveBattle>,
    ClassOf<class KingKhasekhem>,
    ClassOf<class KingPeribsen>,
    ClassOf<class LowerVarnuIndependency>,
    ClassOf<class LowerVarnuStrengthening>,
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
    ClassOf<class RiseOfNarmer>,
    ClassOf<class RoyalCrisisDrought>,
    ClassOf<class RoyalCrisisPrepare>,
    ClassOf<class RoyalCrisisTrial>,
    ClassOf<class ScorpionDeath>,
    ClassOf<class ScorpionNewKingdom>,
    ClassOf<class SkipTrial>,
    ClassOf<class SocialPrimitiveTribe>,
    ClassOf<class StrategicResourcesExpedition>,
    ClassOf<class UltimatumOfNarmer>,
    ClassOf<class UniteHierakonpolis>,
    ClassOf<class VarnuConquerTrial>,
    ClassOf<class VarnuUnionTrial>,
    ClassOf<class VarnuUnionTrialFailed>,
};
// clang-format on

ClassList StoryEvents()
{
    return storyEvents;
}

}
