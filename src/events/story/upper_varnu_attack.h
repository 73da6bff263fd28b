#pragma once

#include "events/societies/wars/society_attack.h"

namespace Events {

/// The upper land marches on a region, in the war for the union or in the civil war.
class UpperVarnuAttack : public SocietyIncursion {
public:
    static constexpr int DialogDuration = 2;

protected:
    /// Does nothing when the upper land has perished or the region is under attack already.
    void MarchOn(std::string_view cellId, March march);

    BOOST_DESCRIBE_CLASS(UpperVarnuAttack, (SocietyIncursion), (), (), ())
};

}
