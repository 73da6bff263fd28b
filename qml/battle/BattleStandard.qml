import QtQuick
import Varnu

// Who fights on one side, and how many. The sign falls with the general.
Column {
    id: standard

    required property battleSide side
    required property bool showsLosses
    property bool isEnemy: false
    readonly property color tint: isEnemy ? Theme.red : Theme.blue

    spacing: 8

    Image {
        anchors.horizontalCenter: parent.horizontalCenter
        width: 160
        height: width
        source: Pictures.get("buttons", standard.side.isGeneralDead ? "menu_gray_regular"
                                      : standard.isEnemy ? "menu_red_regular" : "menu_blue_regular")
        mipmap: true
        opacity: standard.side.isGeneralDead ? 0.5 : 1
        rotation: !standard.side.isGeneralDead ? 0 : standard.isEnemy ? 75 : -75
        Behavior on rotation { NumberAnimation { duration: 700; easing.type: Easing.OutBounce } }

        Image { anchors { fill: parent; margins: 14 } source: "../controls/glow.svg" }
        Image { anchors { fill: parent; margins: 26 } source: Pictures.get("icons", standard.side.iconId); mipmap: true }
    }
    TitleText {
        objectName: "name"
        width: parent.width
        height: 124
        text: standard.side.name
        size: 30
        wrapMode: Text.Wrap
        fontSizeMode: Text.Fit
        minimumPixelSize: 20
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
    Row {
        anchors.horizontalCenter: parent.horizontalCenter
        spacing: 6

        TitleText {
            objectName: "figure"
            text: (standard.showsLosses && standard.side.figure > 0 ? "-" : "") + standard.side.figure
            size: text.length > 4 ? 52 : 68
            color: standard.tint
        }
        Image { anchors.verticalCenter: parent.verticalCenter; width: 52; height: 52; source: Pictures.get("text_icons", "sword"); mipmap: true }
    }
}
