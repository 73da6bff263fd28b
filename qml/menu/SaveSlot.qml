import QtQuick
import QtQuick.Templates as T
import Varnu

// A saved game, or the empty place for one.
T.AbstractButton {
    id: slot

    required property string key
    required property bool isUsed
    required property bool isSelected
    required property string name
    required property string date
    required property string turn
    required property string population
    required property string socialIcon
    required property var choiceIcons
    required property string tooltip
    property bool isScrolling

    objectName: isUsed ? key : "emptySlot"
    hoverEnabled: true
    onClicked: Sounds.click()
    // A finger cannot hover: its tap leaves the tooltip open.
    onReleased: Theme.tapped = Hand.isFinger ? slot : null
    onIsScrollingChanged: Theme.tapped = null
    background: ChoiceFrame { isChosen: slot.isSelected; isHovered: slot.hovered || slot.visualFocus }

    Tooltip {
        text: slot.tooltip
        shown: (slot.hovered && Hand.isPointing || Theme.tapped === slot) && !slot.isScrolling
        side: Qt.RightEdge
    }
    Column {
        anchors.centerIn: parent
        visible: !slot.isUsed
        TitleText { anchors.horizontalCenter: parent.horizontalCenter; text: "+"; size: 160; color: Theme.ochre }
        TitleText { text: Theme.text("ui_empty_slot"); size: 32; bottomPadding: 50 }
    }
    Column {
        anchors { fill: parent; margins: 36 }
        visible: slot.isUsed
        spacing: 4

        Rectangle {
            anchors.horizontalCenter: parent.horizontalCenter
            width: 128
            height: 128
            radius: 64
            color: Theme.blue
            border { color: Theme.gold; width: 5 }
            Image { anchors { fill: parent; margins: 18 } source: Pictures.get("icons", slot.socialIcon); mipmap: true }
        }
        Line {
            objectName: "name"
            height: 52
            text: slot.name
            size: 34
            color: slot.isSelected ? Theme.red : Theme.ink
            font { family: Theme.titleFont; bold: true }
        }
        Line { objectName: "turn"; text: Theme.text("ui_turn", slot.turn); size: 30 }
        Line { text: Theme.text("ui_population_label", slot.population) }
        Grid {
            anchors.horizontalCenter: parent.horizontalCenter
            columns: 4
            spacing: 6
            padding: 8
            Repeater {
                model: slot.choiceIcons
                Image {
                    required property string modelData

                    width: 58
                    height: 58
                    mipmap: true
                    source: Pictures.get("icons", modelData)
                }
            }
        }
        Line { height: 68; text: slot.date; size: 24; lineHeight: 0.9; elide: Text.ElideNone }
    }

    component Line: GameText {
        width: parent.width
        height: 40
        size: 26
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 20
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
}
