/*
 * Gathers the story events into one constant list that StoryEvents hands out. Writing class inside
 * each template argument declares the type in this namespace on the spot, so no event header has
 * to be included. The price is that the types are incomplete here: ClassOf has to be instantiated
 * for each entry where the class is defined, as the last lines of the event sources do, or the
 * program will not link. A new event therefore needs both an entry and an instantiation. RivalKing
 * has only the instantiation, as it is abstract.
 */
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
    ClassOf<class FirstIntermediatePeriod>,
    ClassOf<class LibyaLost>,
    ClassOf<class LockImprovementsRent>,
    ClassOf<class LockTombsRent>,
    ClassOf<class LostFavor>,
    ClassOf<class LowerNubiaConquest>,
    ClassOf<class LowerVarnuLost>,
    ClassOf<class MiddleVarnuLost>,
    ClassOf<class NewKingdom>,
    ClassOf<class NewKingdomCheat>,
    ClassOf<class NewKingdomCompletedCheat>,
    ClassOf<class NewSettlers>,
    ClassOf<class NubiaLost>,
    ClassOf<class PrepareCultureUnion>,
    ClassOf<class PrepareDrought>,
    ClassOf<class PrepareVarnuConquer>,
    ClassOf<class PyramidsAgePrepare>,
    ClassOf<class PyramidsAgeSnofruRise>,
    ClassOf<class PyramidsAgeTrial>,
    ClassOf<class QuestAssimilation>,
    ClassOf<class QuestMemphisStone>,
    ClassOf<class QuestNationRise>,
    ClassOf<class QuestNewChiefdom>,
    ClassOf<class QuestNewSociety>,
    ClassOf<class RiseOfNarmer>,
    ClassOf<class QuestSinaiCopper>,
    ClassOf<class RaChildrenReforms>,
    ClassOf<class ReduceNegativeEventEffect>,
    ClassOf<class ReformIncreaseAdministration>,
    ClassOf<class ReformIncreaseCultRa>,
    ClassOf<class ReformPharaohNames>,
    ClassOf<class ReformsTrial>,
    ClassOf<class RiseOfPepi>,
    ClassOf<class RoyalCrisisDrought>,
    ClassOf<class RoyalCrisisPrepare>,
    ClassOf<class RoyalCrisisTrial>,
    ClassOf<class ScorpionDeath>,
    ClassOf<class ScorpionNewKingdom>,
    ClassOf<class SethKingdomConquest>,
    ClassOf<class SkipTrial>,
    ClassOf<class SocialPrimitiveTribe>,
    ClassOf<class StrategicResourcesExpedition>,
    ClassOf<class UltimatumOfNarmer>,
    ClassOf<class UniteHierakonpolis>,
    ClassOf<class UpperVarnuLost>,
    ClassOf<class VarnuConquerTrial>,
    ClassOf<class VarnuUnionTrial>,
    ClassOf<class VarnuUnionTrialFailed>,
};
// clang-format on

ClassList StoryEvents()
{
    // The list is a constant at namespace scope, so the array behind it lasts as long as the
    // program and outlives this call.
    return storyEvents;
}

}
