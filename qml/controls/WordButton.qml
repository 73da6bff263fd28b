import QtQuick
import Varnu

// A ButtonWithTooltip in the look of a GameButton. Long words get smaller and take a second line.
ButtonWithTooltip {
    id: button

    property bool isRed: false
    property real size: 30
    // What it orders is in force. Then it is no lock that keeps it from being pressed.
    property bool isHeld: false

    implicitWidth: 320
    implicitHeight: 76
    leftPadding: 30
    rightPadding: 30
    topPadding: 6
    bottomPadding: 8
    background: ButtonFace {
        isRed: button.isRed
        look: button.isHeld ? "pressed" : !button.interactable ? "disabled" : button.down ? "pressed"
            : button.isPointedAt || button.isTooltipShown ? "hover" : "regular"
    }
    contentItem: ButtonLabel {
        text: Texts.rich(button.text, button.size - 4, true, Theme.scale)
        textFormat: Text.StyledText
        size: button.size
        isLit: button.interactable || button.isHeld
        wrapMode: Text.Wrap
        fontSizeMode: Text.Fit
        minimumPixelSize: 20
    }
}
