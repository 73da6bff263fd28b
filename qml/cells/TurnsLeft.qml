import QtQuick
import Varnu

// An hourglass and a number, on the corner of an icon.
Rectangle {
    property alias text: number.text

    objectName: "turns"
    width: number.x + number.width + 6
    height: 26
    radius: 8
    color: Theme.ink

    Image { x: 2; y: 3; width: 20; height: 20; source: Pictures.get("icons", "icon_timer"); sourceSize.width: 32 }
    GameText { id: number; x: 21; anchors.verticalCenter: parent.verticalCenter; size: 23; font.bold: true; color: Theme.white }
}
