#pragma once

#include "events/engine/game_event.h"

namespace Events {

/// Craftsmen offer to improve a building of the city. The offer stays on its cell when the event is over.
class RandomImprovementUpgrade : public CountedEvent {
public:
    bool Good() override { return true; }
    bool CanWeStart() override;
    void Begin() override;

    void ShowDialog();

private:
    std::string _targetCellId, _targetImprovementId;

    BOOST_DESCRIBE_CLASS(RandomImprovementUpgrade, (CountedEvent), (ShowDialog), (),
                         (_targetCellId, _targetImprovementId))
};

}
