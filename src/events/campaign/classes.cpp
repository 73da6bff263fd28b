#include "core/class_info.h"

namespace Events {

constexpr const ClassInfo& (*campaignEvents[])() = {
    ClassOf<class FirstDroughtSeason>,   ClassOf<class FirstWetSeason>,
    ClassOf<class SecondDroughtSeason>,  ClassOf<class SecondWetSeason>,
    ClassOf<class GreatDroughtSeason>,   ClassOf<class WetSeasonEndless>,
    ClassOf<class DroughtSeasonEndless>, ClassOf<class Drying>,
};

ClassList CampaignEvents()
{
    return campaignEvents;
}

}
