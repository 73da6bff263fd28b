import QtQuick
import Varnu

// Covers the change from one scene to the next: a wall painting with its story, and a bar.
NotePage {
    id: screen

    readonly property LoadingView loading: Program.loading

    visible: loading.shown
    fresco: loading.fresco
    title: loading.hintTitle
    story: loading.hintText

    ProgressBar {
        anchors { left: parent.left; right: begin.left; rightMargin: 30; verticalCenter: parent.verticalCenter }
        value: screen.loading.value
        TitleText {
            anchors.centerIn: parent
            objectName: "loadingLabel"
            text: screen.loading.label
            size: 30
            color: "#fff6e0"
            style: Text.Outline
            styleColor: Theme.ink
        }
    }
    GameButton {
        id: begin
        objectName: "begin"
        anchors { right: parent.right; verticalCenter: parent.verticalCenter }
        isRed: true
        text: Theme.text("ui_play")
        enabled: screen.loading.canBegin
        onClicked: screen.loading.begin()
    }
}
