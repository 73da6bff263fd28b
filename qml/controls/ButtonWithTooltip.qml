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
    // Words that one reads before the press: the tooltip leaves them free if it can.
    property Item story: null
    // When false it only tells why.
    property bool interactable: true
    // For a button whose words say it all, or whose tooltip is open already.
    property bool actsAtOnce: tooltipLocked
    // False for what only tells and never acts.
    property bool clicks: true
    readonly property bool isPointedAt: hovered && !Hand.isFinger
    readonly property bool isTooltipShown: (isPointedAt && Hand.isPointing) || Theme.tapped === button
    signal activated

    hoverEnabled: true
    focusPolicy: Qt.NoFocus
    onClicked: {
        if (Hand.isZooming())
            return
        if (Hand.isFinger && !actsAtOnce && tooltip !== "" && Theme.tapped !== button) {
            Theme.tapped = button
            return
        }
        Theme.tapped = null
        if (!interactable)
            return
        if (clicks)
            Sounds.click()
        activated()
    }

    Tooltip { text: button.tooltip; shown: button.isTooltipShown; locked: button.tooltipLocked; side: button.tooltipSide; story: button.story }
}
