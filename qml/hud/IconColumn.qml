import QtQuick
import Varnu

// Icons at one edge of the screen. The words of new ones stand beside them until they are tapped away.
Item {
    id: column

    required property SideIconsView view
    property alias model: icons.model
    property bool isAtRight: false
    property bool showsWords: true
    readonly property real side: Hand.isOnPhone(Window.width, Window.height) ? 88 : 72
    readonly property real usedHeight: list.height

    width: 640
    clip: list.interactive

    // As narrow and as short as its icons, so that the map beside and below can be used.
    Flickable {
        id: list
        x: column.isAtRight ? column.width - width - 12 : 12
        width: column.side
        height: Math.min(contentHeight, column.height)
        contentHeight: rows.height * rows.scale
        interactive: contentHeight > column.height
        boundsBehavior: Flickable.StopAtBounds
        onContentHeightChanged: contentY = Math.max(0, contentHeight - column.height)

        Column {
            id: rows
            spacing: 4
            // Many at once get smaller before any of them has to be scrolled to.
            scale: Math.max(0.7, Math.min(1, column.height / height))
            transformOrigin: column.isAtRight ? Item.TopRight : Item.TopLeft
            Repeater {
                id: icons
                Item {
                    id: row

                    required property int index
                    required property int key
                    required property string iconId
                    required property string backgroundId
                    required property string words
                    required property int turnsLeft
                    required property bool isOpen

                    width: column.side
                    height: Math.max(column.side, row.isOpen && !Hand.areTooltipsOff ? note.height : 0)

                    RoundButton {
                        objectName: "icon" + row.index
                        width: column.side
                        glows: true
                        disc: row.backgroundId
                        picture: Pictures.get("icons", row.iconId)
                        tooltip: row.isOpen ? "" : row.words
                        tooltipSide: column.isAtRight ? Qt.LeftEdge : Qt.RightEdge
                        onActivated: column.view.press(row.key)

                        MouseArea { anchors.fill: parent; acceptedButtons: Qt.RightButton; onClicked: column.view.dismiss(row.key) }
                        Rectangle {
                            anchors { right: parent.right; bottom: parent.bottom; margins: -2 }
                            width: Math.max(height, turns.width + 14)
                            height: 32
                            radius: 16
                            visible: row.turnsLeft > 0
                            color: Theme.white
                            border { color: Theme.ink; width: 2.5 }
                            GameText { id: turns; objectName: "turns"; anchors.centerIn: parent; text: row.turnsLeft; size: 21; font.bold: true }
                        }
                    }
                    Note {
                        id: note
                        objectName: "note" + row.index
                        x: column.isAtRight ? -width - 2 : parent.width + 2
                        y: Math.max(0, (column.side - height) / 2)
                        maximumWidth: 340
                        isSmall: true
                        visible: row.isOpen && column.showsWords && !Hand.areTooltipsOff
                        text: row.words
                        MouseArea { anchors.fill: parent; onClicked: column.view.hideTooltip(row.key) }
                    }
                }
            }
        }
    }
}
