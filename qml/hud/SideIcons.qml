import QtQuick
import Varnu

// Running events at the left, the notices of this turn at the right.
Item {
    id: sides

    property bool showsWords: true

    SideIconsView { id: icons }

    IconColumn { objectName: "effects"; height: parent.height; view: icons; model: icons.effects; showsWords: sides.showsWords }
    IconColumn {
        id: notices
        objectName: "notifications"
        anchors.right: parent.right
        height: parent.height - closeAll.height
        view: icons
        model: icons.notifications
        isAtRight: true
        showsWords: sides.showsWords
    }
    RedCross {
        id: closeAll
        objectName: "closeAll"
        anchors { right: parent.right; rightMargin: 12 + (notices.side - width) / 2 }
        y: notices.usedHeight + 4
        width: notices.side * 0.75
        disc: "menu_gray"
        visible: icons.offersCloseAll
        tooltip: Theme.text("ui_tooltip_close_all_notifications_text")
        tooltipSide: Qt.LeftEdge
        tooltipLocked: icons.explainsCloseAll && sides.showsWords
        onActivated: icons.hideAllNotifications()
    }
}
