import QtQuick
import Varnu

// Covers the change from one scene to the next: a wall painting with its story, and a bar.
Rectangle {
    id: screen

    readonly property LoadingView loading: Program.loading

    visible: loading.shown
    color: Theme.night

    MouseArea { anchors.fill: parent; hoverEnabled: true }
    Stage {
        id: stage
        Band { anchors.top: parent.top }
        Column {
            id: column
            anchors.centerIn: parent
            width: Math.min(1500, parent.width - 120)
            spacing: 24

            Image {
                // A long story takes its room from the picture.
                height: Math.min(620, stage.height - 200 - title.height - story.height - bar.height)
                width: height * 1200 / 560
                anchors.horizontalCenter: parent.horizontalCenter
                source: Pictures.get("frescs", screen.loading.fresco)
                visible: status === Image.Ready
            }
            TitleText {
                id: title
                width: parent.width
                text: screen.loading.hintTitle
                visible: text !== ""
                color: Theme.gold
                size: 40
                horizontalAlignment: Text.AlignHCenter
            }
            GameText {
                id: story
                width: parent.width
                text: screen.loading.hintText
                visible: text !== ""
                color: Theme.white
                wrapMode: Text.Wrap
                horizontalAlignment: Text.AlignHCenter
            }
            Item {
                id: bar
                width: parent.width
                height: 84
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
        }
        Band { anchors.bottom: parent.bottom }
    }
}
