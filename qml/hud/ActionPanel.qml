import QtQuick
import Varnu

// The deeds of the player's god, and to their left the works of the endless game or a developer's cheats.
Item {
    id: panel

    property alias cheatPanelIndex: view.cheatPanelIndex

    component Action: RoundButton {
        required property string key
        required property string iconId
        required property string words
        required property bool canPress

        objectName: key
        picture: Pictures.get("icons", iconId)
        tooltip: words
        interactable: canPress
        glows: true
    }

    height: deeds.height

    CellActionsViewController { id: view }
    CheatController { id: cheats; panel: view }

    Row {
        id: deeds
        objectName: "cultActions"
        anchors.right: parent.right
        spacing: 14

        Repeater {
            model: view.cultActions
            Action { width: 92; disc: "menu_violet"; onActivated: view.execute(key) }
        }
    }
    Grid {
        anchors { right: deeds.left; rightMargin: 28; bottom: parent.bottom }
        spacing: 8
        columns: Math.max(1, (deeds.x - 28) / 80)

        Repeater {
            model: view.tableButtons
            Action { width: 72; onActivated: view.press(key) }
        }
        Repeater {
            model: cheats.buttons
            Action { width: 72; onActivated: cheats.press(key) }
        }
    }
}
