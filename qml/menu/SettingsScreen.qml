import QtQuick
import QtQuick.Templates as T
import Varnu

Panel {
    id: screen

    readonly property SettingsView settings: Program.settings
    signal closed

    name: "dialog"
    width: 1180
    height: column.height + 150

    Column {
        id: column
        anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: 66 }
        width: parent.width - 180
        spacing: 12

        TitleText { anchors.horizontalCenter: parent.horizontalCenter; text: Theme.text("ui_settings"); color: Theme.red }
        Repeater {
            model: [
                { name: "sounds", to: 1 }, { name: "music", to: 1 }, { name: "autosave", to: 5 },
                { name: "keyboardCamera", to: 6 }, { name: "mouseCamera", to: 6 }
            ]
            Item {
                id: row

                required property var modelData
                required property int index

                width: parent.width
                height: 66
                GameText {
                    anchors.verticalCenter: parent.verticalCenter
                    width: parent.width - slider.width - 20
                    text: screen.settings.labels[row.index]
                    fontSizeMode: Text.HorizontalFit
                }
                GameSlider {
                    id: slider
                    anchors { right: parent.right; verticalCenter: parent.verticalCenter }
                    objectName: row.modelData.name
                    to: row.modelData.to
                    stepSize: to > 1 ? 1 : 0.01
                    snapMode: T.Slider.SnapAlways
                    value: screen.settings[row.modelData.name]
                    onMoved: screen.settings[row.modelData.name] = value
                }
            }
        }
        Grid {
            columns: 2
            columnSpacing: 10
            Repeater {
                model: [{ name: "lighterGraphics", key: "ui_settings_optimize" }, { name: "tutorial", key: "ui_settings_tutorial" }]
                GameSwitch {
                    required property var modelData

                    width: column.width / 2
                    objectName: modelData.name
                    text: Theme.text(modelData.key)
                    checked: screen.settings[modelData.name]
                    onToggled: screen.settings[modelData.name] = checked
                }
            }
        }
        GameButton {
            anchors.horizontalCenter: parent.horizontalCenter
            objectName: "closeSettings"
            text: Theme.text("ui_close_button")
            onClicked: screen.closed()
        }
    }
}
