import QtQuick
import Varnu

// Asks yes or no over all else in its Stage. Whoever shows it takes it away on either answer; the red cross and
// Escape say no.
Loader {
    id: confirmation

    property bool shown: false
    property string title
    property string question

    signal accepted
    signal rejected

    anchors.fill: parent
    z: Theme.confirmationLayer
    active: shown
    sourceComponent: Sheet {
        objectName: "confirmation"
        title: confirmation.title
        contentWidth: 760
        contentHeight: column.height
        onClosed: confirmation.rejected()

        KeyShield {}
        Column {
            id: column
            width: parent.width
            spacing: 36
            IconsRichText {
                objectName: "question"
                width: parent.width
                markup: confirmation.question
                size: 34
                horizontalAlignment: Text.AlignHCenter
            }
            Row {
                anchors.horizontalCenter: parent.horizontalCenter
                spacing: 40
                GameButton { objectName: "yes"; isRed: true; text: Theme.text("ui_yes"); onClicked: confirmation.accepted() }
                GameButton { objectName: "no"; text: Theme.text("ui_no"); onClicked: confirmation.rejected() }
            }
        }
    }
}
