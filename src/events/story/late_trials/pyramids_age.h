#pragma once

#include "events/story/trial.h"

namespace Events {

/// The sixth trial. It builds nothing itself: it counts what the quests for the great pyramids and for Sneferu's
/// houses finish, and offers two ways to speed them.
class PyramidsAgeTrial : public Trial {
public:
    static constexpr int DefaultDuration = 29;
    /// Pyramids and houses together, where the visitors build most pyramids.
    static constexpr int TotalPyramidsAlternative = 10;

    int SneferuCompletedCount = 0, PyramidCompletedCount = 0;

    PyramidsAgeTrial();
    bool IsEnded() override;
    void End() override;

    void Reform();
    void Enforce();
    void FindPyramid();
    void FindSneferu();

private:
    void Start() override;
    void EachTurn() override;
    std::string Progress() override;
    std::vector<DialogButton> Actions() override;

    /// The text of that key, or its "_alt" among visitors. What stands and what is asked come before `more`.
    template <class... More>
    std::string Tally(const std::string& key, const More&... more) const;
    bool ArePyramidsBuilt() const;
    bool AreHousesBuilt() const;
    std::string ReformEffect() const;
    void PayEnforcement();
    void ShowSite(std::string_view cellId);

    int _reformCount = 0, _reformCost = 0;
    int _expeditionBuff = 0, _raidsBuff = 0; // percent, of the next reform
    int _enforceCount = 0, _enforceCost = 0;

    BOOST_DESCRIBE_CLASS(PyramidsAgeTrial, (Trial),
                         (SneferuCompletedCount, PyramidCompletedCount, Reform, Enforce, FindPyramid, FindSneferu), (),
                         (_reformCount, _reformCost, _expeditionBuff, _raidsBuff, _enforceCount, _enforceCost))
};

}
