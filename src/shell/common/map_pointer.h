#pragma once

#include "core/base/game_session.h"
#include "core/base/signal.h"

#include <string>

/// What the player's hand does on the map, for the parts of the screen that must keep out of each other's way.
class MapPointer : public SessionPart<MapPointer> {
public:
    /// Pixels that a press may wander and still be a tap, and that may lie between two taps of one double tap.
    /// A finger neither rests as still as a mouse nor hits the same spot twice.
    static constexpr double SlackOf(bool isFinger) { return isFinger ? 24 : 10; }

    /// A worker card is held: the map stays where it is.
    bool disableDrag = false;
    /// Two fingers are down: nothing else counts as a press.
    bool Zooming = false;
    /// The tutorial holds the map where it is.
    bool CameraMoveLocked = false;
    /// The id of the cell that a held card would land on, or empty. The map lights it up.
    std::string DropTarget;
    /// Asks whatever is open on the cells to close: the map is dragged, its ground tapped, a turn ends or a
    /// screen opens.
    Signal HideAllTooltips;
    /// A press on the bare map has ended where it began, at these pixels of the window.
    SignalOf<float, float> GroundTapped;
};
