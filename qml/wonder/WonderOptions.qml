import QtQuick
import Varnu

// One group of the ways to build a tomb, of which one is chosen.
Column {
    id: options

    required property WonderBuilderController view
    required property int group
    property alias title: heading.text

    spacing: 6

    TitleText { id: heading; anchors.horizontalCenter: parent.horizontalCenter; size: 32 }
    Row {
        Repeater {
            model: options.view.options(options.group)
            Column {
                id: option

                required property string key
                required property string explanation
                required property bool hasTechnology
                required property bool selected

                width: 130
                RoundButton {
                    objectName: option.key
                    anchors.horizontalCenter: parent.horizontalCenter
                    width: 104
                    disc: option.selected ? "menu_green" : "menu_gold"
                    picture: Pictures.get("icons", "icon_wonder_" + option.key)
                    glows: true
                    tooltip: option.explanation
                    interactable: option.hasTechnology
                    onActivated: options.view.choose(options.group, option.key)

                    Rectangle {
                        anchors { fill: parent; margins: -4 }
                        visible: option.selected
                        radius: width / 2
                        color: "transparent"
                        border { color: Theme.red; width: 5 }
                    }
                }
                GameText {
                    width: parent.width
                    height: 64
                    topPadding: 4
                    leftPadding: 4
                    rightPadding: 4
                    text: Theme.text("ui_wonder_tooltip_" + option.key)
                    size: 21
                    color: option.selected ? Theme.red : option.hasTechnology ? Theme.ink : Theme.faded
                    wrapMode: Text.WordWrap
                    fontSizeMode: Text.Fit
                    minimumPixelSize: 15
                    horizontalAlignment: Text.AlignHCenter
                }
            }
        }
    }
}
