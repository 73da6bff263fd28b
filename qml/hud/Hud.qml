import QtQuick
import Varnu

// What lies around the map, and what events put before it. Other panels and screens of the game go inside; Theme
// tells which layer lies over which.
Item {
    id: hud

    ButtonsController { id: buttons; onTooltipsHidden: Theme.tapped = null }
    ConfirmationController { id: leaving }

    Shortcut { sequence: "F5"; enabled: !Program.loading.shown; onActivated: buttons.quicksave() }
    Shortcut { sequence: "F9"; enabled: !Program.loading.shown; onActivated: buttons.quickload() }
    EscapeKey { z: -1; enabled: !Program.loading.shown; onPressed: leaving.ask() }

    SideIcons { anchors { fill: parent; topMargin: Theme.barHeight + 12; bottomMargin: 190 } }
    ScreenButtons { anchors { left: parent.left; bottom: parent.bottom } view: buttons }
    TurnButton { anchors { right: parent.right; bottom: parent.bottom } view: buttons }

    Item { id: pinBoard; anchors.fill: parent; z: Theme.lockLayer; Component.onCompleted: Theme.pinBoard = pinBoard }
    Shield { objectName: "lock"; z: Theme.lockLayer; visible: buttons.isQueuePlaying }
    TurnBanner { anchors.horizontalCenter: parent.horizontalCenter; y: Theme.barHeight + 70; z: Theme.lockLayer }

    EventSheet { z: Theme.screenLayer + 1 }
    TopBar { width: parent.width; z: Theme.barLayer; controller: buttons }
    FullScreenPicture { z: Theme.barLayer + 1 }
    Confirmation {
        shown: leaving.isOpen
        title: Theme.text("ui_exit")
        question: Theme.text("ui_leave_question")
        onAccepted: leaving.leave()
        onRejected: leaving.close()
    }
}
