import QtQuick
import Varnu

// The cards of the player's workers and of the other people on a cell, side by side.
Item {
    required property CellView cell
    // The cards on show: 0, 1 or 2.
    readonly property int count: 0

    width: Math.max(1, count) * 104
    height: 128
}
