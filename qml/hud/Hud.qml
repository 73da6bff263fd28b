import QtQuick
import Varnu

// What lies around the map, and what events put before it. While the effect queue plays, it keeps the player's hand
// from all that was drawn before it.
Item {
    id: hud

    // How many gods can be honoured, and how many technologies learned.
    property int availableCults
    property int availableTechs
    // What lies open on the map, to which hints and the words of the side icons give way.
    required property CellsView cells

    ButtonsController { id: buttons; onTooltipsHidden: { Theme.tapped = null; Hand.rest() } }
    ConfirmationController { id: leaving }

    HotKey { parent: hud.parent; key: Qt.Key_F5; onPressed: buttons.quicksave() } // also while the buttons are hidden
    HotKey { key: Qt.Key_F9; onPressed: buttons.quickload() }
    EscapeKey { onPressed: if (!hud.cells.stepBack()) leaving.ask() }

    SideIcons { id: sides; anchors { fill: parent; topMargin: Theme.barHeight + 12; bottomMargin: 226 } showsWords: !hud.cells.hasOpened }
    ScreenButtons {
        anchors { left: parent.left; bottom: parent.bottom }
        view: buttons
        availableCults: hud.availableCults
        availableTechs: hud.availableTechs
    }
    Joystick { x: 130; anchors { bottom: parent.bottom; bottomMargin: 190 } }
    ActionPanel { id: actions; anchors { left: parent.left; right: parent.right; bottom: parent.bottom; leftMargin: 480; rightMargin: 16; bottomMargin: 124 } }
    TurnButton {
        anchors { right: parent.right; bottom: parent.bottom }
        z: buttons.isQueuePlaying && !buttons.isTurnPlaying ? 1 : 0 // over the lock while only the camera travels
        view: buttons
        keyLockers: [anySheet]
    }
    Item { id: anySheet; visible: buttons.isDialogShown || leaving.isOpen || Program.leaving.question !== "" }

    // Clear of the side icons, and of the bars with the buttons and workers that stand out of them.
    Item {
        id: pinBoard
        objectName: "pins"
        anchors { fill: parent; topMargin: Theme.barHeight; bottomMargin: 150; leftMargin: sides.reach; rightMargin: sides.reach }
        visible: !hud.cells.hasOpened
        Component.onCompleted: Theme.pinBoard = pinBoard
    }
    Shield { objectName: "lock"; visible: buttons.isQueuePlaying; onClicked: buttons.endGlance() }
    TurnBanner { anchors.horizontalCenter: parent.horizontalCenter; y: Theme.barHeight + 70 }
    EventSheet {}
    BattleSheet {}
    ScoresSheet {}

    // These lie over the modal screens too, which stand beside the Hud in its Stage.
    Item {
        parent: hud.parent
        anchors.fill: parent
        visible: hud.visible
        z: Theme.barLayer

        TopBar { id: bar; width: parent.width; controller: buttons }
        CheatTouchArea { anchors { right: parent.right; rightMargin: 100 } width: 230; height: 80; panel: actions } // on the date
        FullScreenPicture {}
        AchievementNotice { x: bar.people.x; y: 2; width: bar.people.width - 84 } // clear of the stocks and the menu
        // The second half of a double click must not answer the dialog that the first half has let in.
        Shield { visible: buttons.isDoubleClick && buttons.isQueuePlaying }
        Confirmation {
            shown: leaving.isOpen
            title: Theme.text("ui_exit")
            question: leaving.question
            onAccepted: leaving.leave()
            onRejected: leaving.close()
        }
    }
}
