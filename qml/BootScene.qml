import QtQuick

Item {
    Stage {
        GameText {
            anchors.centerIn: parent
            text: "Varnu"
            size: 120
            font { family: Theme.titleFont; bold: true }
        }
    }
}
