import QtQuick
import QtQuick.Templates as T
import Varnu

Sheet {
    id: screen

    readonly property SettingsView settings: Program.settings

    title: Theme.text("ui_settings")
    contentWidth: 1040
    contentHeight: column.height

    Column {
        id: column
        width: parent.width
        spacing: 12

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
                    onPressedChanged: if (!pressed) screen.settings.store()
                }
            }
        }
        GameText {
            width: parent.width
            visible: text !== ""
            text: screen.settings.autosaveTooltip()
            size: 24
            color: Theme.red
            wrapMode: Text.Wrap
        }
        Row {
            Repeater {
                model: [{ name: "lighterGraphics", key: "ui_settings_optimize" }, { name: "tutorial", key: "ui_settings_tutorial" }]
                GameSwitch {
                    required property var modelData

                    width: 500
                    objectName: modelData.name
                    text: Theme.text(modelData.key)
                    checked: screen.settings[modelData.name]
                    onClicked: Sounds.click()
                    onToggled: screen.settings[modelData.name] = checked
                }
            }
        }
    }
}
