#include "core/base/class_info.h"

namespace Events {

// clang-format off
constexpr std::initializer_list<ClassGetter> campaignEvents{
    ClassOf<class DroughtSeasonEndless>,
    ClassOf<class Drying>,
    ClassOf<class FirstDroughtSeason>,
    ClassOf<class FirstWetSeason>,
    ClassOf<class GeneralGameGoal>,
    ClassOf<class GreatDroughtSeason>,
    ClassOf<class SecondDroughtSeason>,
    ClassOf<class SecondWetSeason>,
    ClassOf<class WetSeasonEndless>,
};
// clang-format on

ClassList CampaignEvents()
{
    return campaignEvents;
}

}
