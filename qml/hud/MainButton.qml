import QtQuick
import Varnu

// A round button that events may lock and give other words.
RoundButton {
    id: button

    required property mainButtonState status
    // How many things can be done behind it.
    property int badge

    width: 112
    interactable: !status.isLocked
    tooltip: status.tooltip
    tooltipLocked: status.isTooltipLocked

    CountBadge {
        anchors { right: parent.right; top: parent.top; margins: -6 }
        visible: count > 0
        count: button.badge
        color: Theme.red
    }
    TitleText {
        anchors { top: parent.bottom; horizontalCenter: parent.horizontalCenter }
        width: 144
        height: 36
        text: button.text
        size: 24
        color: button.interactable ? Theme.ink : Theme.faded
        fontSizeMode: Text.HorizontalFit
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
}
