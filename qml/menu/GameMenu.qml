import QtQuick
import Varnu

// The menu within a game, and the screens that it opens in its place.
Item {
    id: menu

    readonly property GameMenuController view: GameMenuController {
        onChanged: {
            if (isOpen)
                return
            saves.view.hide()
            options.active = extras.active = false
        }
    }

    anchors.fill: parent
    z: Theme.screenLayer

    ModalScreen {
        view: menu.view
        visible: !saves.active && !options.active && !extras.active
        title: Theme.text("ui_menu")
        contentWidth: 480
        contentHeight: 7 * 76 + 6 * 12 + 24

        Column {
            objectName: "gameMenu"
            spacing: 12

            Entry { objectName: "continue"; isRed: true; text: Theme.text("ui_continue"); onClicked: menu.view.close() }
            WordButton {
                objectName: "save"
                width: parent.width
                size: 34
                text: Theme.text("ui_save")
                interactable: menu.view.canSave
                tooltip: menu.view.saveTooltip
                onActivated: saves.view.showSave()
            }
            Entry {
                objectName: "load"
                text: Theme.text("ui_load")
                enabled: menu.view.canLoad
                onClicked: saves.view.showLoad()
            }
            Entry { objectName: "settings"; text: Theme.text("ui_settings"); onClicked: options.active = true }
            Entry { objectName: "extras"; text: Theme.text("ui_extras"); onClicked: extras.active = true }
            Item { width: 1; height: 12 }
            WordButton {
                objectName: "restart"
                width: parent.width
                size: 34
                text: Theme.text("ui_new_game")
                tooltip: Theme.text("ui_new_game_tooltip")
                onActivated: menu.view.ShowScoresWhenRestart()
            }
            Entry { objectName: "leave"; text: Theme.text("ui_exit"); onClicked: menu.view.ShowScoresWhenExit() }
        }
    }
    SaveLoadScreen {
        id: saves
        topInset: Theme.barHeight
        onActiveChanged: menu.view.UpdateButtons()
        Connections { target: saves.view; function onSaved() { menu.view.OnSaved() } }
    }
    Loader {
        id: options
        anchors.fill: parent
        active: false
        sourceComponent: SettingsScreen { topInset: Theme.barHeight; onClosed: options.active = false }
    }
    Loader {
        id: extras
        anchors.fill: parent
        active: false
        sourceComponent: ExtrasScreen { topInset: Theme.barHeight; onClosed: extras.active = false }
    }

    component Entry: GameButton { width: parent.width }
}
