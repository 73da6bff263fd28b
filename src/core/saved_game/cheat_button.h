#pragma once

#include "core/base/model.h"

/// A button that queues an event: a row of the developers' panel or an upgrade of endless mode.
class CheatButton : public Model {
public:
    std::string Id;
    int PanelGroup = 0; // 1 to 3 for developers, 4 for endless mode
    std::string IconId, EventId, NameId;

    BOOST_DESCRIBE_CLASS(CheatButton, (Model), (Id, PanelGroup, IconId, EventId, NameId), (), ())
};
