import QtQuick
import QtQuick.Templates as T
import Varnu

// A button that says what it does before it does it: the first tap shows its tooltip, the second acts. Under a
// mouse the tooltip is there already, so one click is enough. Its look is the user's.
T.AbstractButton {
    id: button

    property string tooltip
    property bool tooltipLocked: false
    property int tooltipSide: Qt.TopEdge
    // When false it only tells why.
    property bool interactable: true
    readonly property bool isTooltipShown: hovered || Theme.tapped === button
    signal activated

    hoverEnabled: true
    focusPolicy: Qt.NoFocus
    onClicked: {
        if (tooltip !== "" && !isTooltipShown) {
            Theme.tapped = button
            return
        }
        Theme.tapped = null
        if (interactable)
            activated()
    }

    Tooltip { text: button.tooltip; shown: button.isTooltipShown; locked: button.tooltipLocked; side: button.tooltipSide }
}
