import QtQuick
import Varnu

// The sum of the final scores on its dark plaque.
Rectangle {
    property alias markup: total.markup

    height: 80
    radius: 10
    color: Theme.ink
    border { color: Theme.gold; width: 3 }

    IconsRichText {
        id: total
        objectName: "total"
        anchors.centerIn: parent
        isOnDark: true
        size: 40
        color: Theme.white
        font { family: Theme.titleFont; bold: true }
    }
}
