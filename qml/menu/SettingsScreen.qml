import QtQuick
import Varnu

// The player's options, on two pages.
Sheet {
    id: screen

    readonly property SettingsView settings: Program.settings
    property bool isGraphicsMode: false
    // Players are not offered them: size and display are the window manager's, and the painted map has one quality.
    property bool showsGraphicsPanels: false

    component Option: GameSwitch {
        width: parent.width
        checked: Program.settings[objectName]
        onClicked: Sounds.click()
        onToggled: Program.settings[objectName] = checked
    }

    objectName: "settingsScreen"
    title: Theme.text(isGraphicsMode ? "ui_graphics" : "ui_settings")
    contentWidth: 1040
    contentHeight: column.height

    EscapeKey { enabled: screen.isGraphicsMode; onPressed: screen.isGraphicsMode = false }
    Column {
        id: column
        width: parent.width
        spacing: 12

        Column {
            width: parent.width
            spacing: 12
            visible: !screen.isGraphicsMode

            Repeater {
                model: [
                    { name: "sounds", to: 1 }, { name: "music", to: 1 }, { name: "autosave", to: 5 },
                    { name: "keyboardCamera", to: 6 }, { name: "mouseCamera", to: 6 }
                ]
                SettingRow {
                    required property var modelData
                    required property int index

                    name: modelData.name
                    label: screen.settings.labels[index]
                    to: modelData.to
                    stepSize: to > 1 ? 1 : 0.01
                    value: screen.settings[modelData.name]
                    onMoved: (wanted) => screen.settings[name] = wanted
                    onReleased: screen.settings.store()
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
            Option { objectName: "joystickMode"; text: Theme.text("ui_settings_joystick") }
            Option { objectName: "tutorial"; text: Theme.text("ui_settings_tutorial") }
        }
        Column {
            width: parent.width
            spacing: 12
            visible: screen.isGraphicsMode

            Option { objectName: "lighterGraphics"; text: Theme.text("ui_settings_optimize") }
            GameText {
                width: parent.width
                text: Theme.text("ui_settings_optimize_descr")
                size: 26
                color: Theme.faded
                wrapMode: Text.Wrap
            }
            GraphicsSwitch { objectName: "windowed"; width: parent.width; visible: GraphicsView.hasWindows }
            Loader { width: parent.width; active: screen.showsGraphicsPanels; sourceComponent: GraphicsPanels {} }
        }
        GameButton {
            objectName: "switchMode"
            anchors.horizontalCenter: parent.horizontalCenter
            text: Theme.text(screen.isGraphicsMode ? "ui_settings" : "ui_graphics")
            onClicked: screen.isGraphicsMode = !screen.isGraphicsMode
        }
    }
}
