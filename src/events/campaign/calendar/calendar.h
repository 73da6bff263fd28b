#pragma once

namespace Events {

/// The turns of the campaign that other rules reckon with too.
struct CampaignTurns {
    static constexpr int RandomRaidsInDelta = 62, VarnuUnionTrial = 108, CivilWarTrial = 189, ReformsTrial = 265,
                         PrepareDrought = 283, FirstIntermediatePeriod = 289;
    /// From then on until the civil war the neighbours leave the people alone.
    static constexpr int CivilWarCalm = 184;
};

}
