import QtQuick
import Varnu

// The credits rise like a procession from the lower edge to the upper one.
Rectangle {
    id: screen

    readonly property CreditsView credits: Program.credits

    color: "#e61d120b"
    focus: visible
    Keys.onPressed: credits.hide()

    Shield {
        onPressed: (mouse) => { if (mouse.button !== Qt.LeftButton) screen.credits.hide() }
        onReleased: (mouse) => { if (mouse.button === Qt.LeftButton) screen.credits.press() }
    }
    Stage {
        id: stage
        clip: true

        Binding { target: screen.credits; property: "screenHeight"; value: stage.height }
        Binding { target: screen.credits; property: "columnHeight"; value: column.height }
        Column {
            id: column
            anchors.horizontalCenter: parent.horizontalCenter
            width: 1300
            y: -screen.credits.position

            Item { width: 1; height: stage.height }
            Repeater {
                model: screen.visible ? screen.credits.rows() : []
                Item {
                    id: row

                    required property var modelData
                    readonly property bool isLogo: modelData.type === "logo"
                    readonly property bool isText: modelData.type === "text" || modelData.type === "header"

                    width: parent.width
                    height: isLogo ? logo.height : isText ? words.height : 100
                    Image {
                        id: logo
                        anchors.horizontalCenter: parent.horizontalCenter
                        source: row.isLogo ? Pictures.get("logos", row.modelData.value) : ""
                    }
                    GameText {
                        id: words
                        readonly property bool isHeader: row.modelData.type === "header"
                        width: parent.width
                        text: row.isText ? Theme.text(row.modelData.value) : ""
                        topPadding: isHeader ? 40 : 8
                        size: isHeader ? 44 : 32
                        color: isHeader ? Theme.gold : Theme.white
                        font { family: isHeader ? Theme.titleFont : Theme.font; bold: isHeader }
                        wrapMode: Text.Wrap
                        horizontalAlignment: Text.AlignHCenter
                    }
                }
            }
            Item { width: 1; height: stage.height }
        }
    }
}
