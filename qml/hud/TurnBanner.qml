import QtQuick
import Varnu

// Announces the year and how many live in the city.
Frame {
    objectName: "banner"
    width: Math.max(heading.width, people.width) + 220
    height: 210
    visible: view.alpha > 0
    opacity: view.alpha

    NextTurnPanelView { id: view }

    Column {
        anchors.centerIn: parent
        TitleText {
            id: heading
            objectName: "year"
            anchors.horizontalCenter: parent.horizontalCenter
            height: 72
            text: view.mainLabel
            color: Theme.red
            verticalAlignment: Text.AlignVCenter
        }
        TitleText {
            id: people
            objectName: "people"
            anchors.horizontalCenter: parent.horizontalCenter
            text: view.populationLabel
            size: 32
        }
    }
}
