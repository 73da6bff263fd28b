/*
 * Gathers the getters of the campaign's event classes into one list, so that they can be found
 * without including their definitions. Each "class X" only declares the name, and the getter
 * itself is instantiated beside the class. Bases such as Era are left out, as they are not run
 * themselves.
 */
#include "core/base/class_info.h"

namespace Events {

// clang-format off
constexpr std::initializer_list<ClassGetter> campaignEvents{
    ClassOf<class ActivateEndlessMode>,
    ClassOf<class BadReforms>,
    ClassOf<class BloomingRegion>,
    ClassOf<class Calendar>,
    ClassOf<class DroughtSeasonEndless>,
    ClassOf<class Drying>,
    ClassOf<class EighthDynasty>,
    ClassOf<class FifthDynasty>,
    ClassOf<class FirstChiefs>,
    ClassOf<class FirstDroughtSeason>,
    ClassOf<class FirstDynasty>,
    ClassOf<class FirstWetSeason>,
    ClassOf<class ForthDynasty>,
    ClassOf<class GeneralGameGoal>,
    ClassOf<class GeneralGameoverAllDead>,
    ClassOf<class GeneralGameoverEnd>,
    ClassOf<class GreatDroughtSeason>,
    ClassOf<class LastTrialFail>,
    ClassOf<class LastTrialSuccess>,
    ClassOf<class LastTrialWarning>,
    ClassOf<class ProtoDynasty>,
    ClassOf<class SecondDroughtSeason>,
    ClassOf<class SecondDynasty>,
    ClassOf<class SecondWetSeason>,
    ClassOf<class SeventhDynasty>,
    ClassOf<class SixthDynasty>,
    ClassOf<class StartAncestryCrafters>,
    ClassOf<class StartChallenge>,
    ClassOf<class StartNativeAntelopes>,
    ClassOf<class StartSettleColonization>,
    ClassOf<class StartSpiritsFrendly>,
    ClassOf<class ThirdDynasty>,
    ClassOf<class WetSeasonEndless>,
};
// clang-format on

ClassList CampaignEvents()
{
    // The list has static storage, so its elements stay valid for as long as the program runs,
    // even if the result only refers to them.
    return campaignEvents;
}

}
