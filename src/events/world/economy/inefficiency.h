#pragma once

#include "events/engine/game_event.h"

namespace Events {

/// Until there is a capital, the more regions the player holds, the less each of them yields.
class Inefficiency : public GameEvent {
public:
    void Update() override;
    bool IsEnded() override;
    void End() override;

    /// The share of their yields that the regions would bring if there were that many more of them.
    float GetDebuffModifier(int additionalRegions) const;
    void ShowEffect();
    void OnMenesProjectsEnded();

private:
    int _controlledRegionCount = 0;
    bool _inRun = false; // the icon is shown

    BOOST_DESCRIBE_CLASS(Inefficiency, (GameEvent), (ShowEffect, OnMenesProjectsEnded), (),
                         (_controlledRegionCount, _inRun))
};

}
