import QtQuick
import Varnu

// The first picture: a dark chamber, in which the first light falls on the painted bands.
Rectangle {
    color: Theme.night

    Stage {
        Band { anchors.top: parent.top; anchors.topMargin: 60 }
        ProgressBar {
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 180 }
            width: 520
            value: Program.loading.bootValue
        }
        Band { anchors.bottom: parent.bottom; anchors.bottomMargin: 60 }
    }
}
