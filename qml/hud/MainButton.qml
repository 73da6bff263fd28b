import QtQuick
import Varnu

// A round button that events may lock and give other words.
RoundButton {
    id: button

    required property mainButtonState status
    property string caption

    width: 112
    interactable: !status.isLocked
    tooltip: status.tooltip
    tooltipLocked: status.isTooltipLocked

    TitleText {
        anchors { top: parent.bottom; horizontalCenter: parent.horizontalCenter }
        width: 144
        height: 36
        text: button.caption
        size: 24
        color: button.interactable ? Theme.ink : Theme.faded
        fontSizeMode: Text.HorizontalFit
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
}
