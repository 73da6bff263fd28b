import QtQuick
import Varnu

// Running events at the left, the notices of this turn at the right.
Item {
    id: sides

    property bool showsWords: true
    // Of the icons, from the edge of the window.
    readonly property real reach: 12 + notices.side

    SideIconsView { id: icons }

    IconColumn {
        id: effects
        objectName: "effects"
        height: notices.height
        view: icons
        model: icons.effects
        showsWords: sides.showsWords
    }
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

        // Under the words that it closes.
        readonly property bool isAtRight: notices.usedHeight > 0
        readonly property real inset: 12 + (notices.side - width) / 2

        objectName: "closeAll"
        x: isAtRight ? parent.width - width - inset : inset
        y: (isAtRight ? notices : effects).usedHeight + 4
        width: notices.side * 0.75
        disc: "menu_gray"
        visible: icons.offersCloseAll
        tooltip: Theme.text("ui_tooltip_close_all_notifications_text")
        tooltipSide: isAtRight ? Qt.LeftEdge : Qt.RightEdge
        tooltipLocked: icons.explainsCloseAll && sides.showsWords
        onActivated: icons.hideAllNotifications()
    }
}
