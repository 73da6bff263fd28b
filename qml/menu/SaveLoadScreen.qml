import QtQuick
import Varnu

// The saved games side by side, the latest on the left. Exists only while it is shown.
Loader {
    id: screen

    readonly property SaveLoadView view: SaveLoadView {}
    property real topInset: 0

    anchors.fill: parent
    active: view.shown
    sourceComponent: Item {
        Sheet {
            id: sheet
            objectName: "saves"
            title: Theme.text(screen.view.isSaving ? "ui_save" : "ui_load")
            topInset: screen.topInset
            contentWidth: Math.max(1052, Math.min(list.rowWidth, 1600))
            contentHeight: 700
            onClosed: screen.view.hide()

            ListView {
                id: list

                readonly property real step: 340 + spacing
                readonly property real rowWidth: count * step - spacing

                anchors.horizontalCenter: parent.horizontalCenter
                width: Math.min(parent.width, rowWidth)
                height: 560
                orientation: ListView.Horizontal
                spacing: 16
                clip: true
                boundsBehavior: Flickable.StopAtBounds
                model: screen.view.saves
                delegate: SaveSlot {
                    width: list.step - list.spacing
                    height: list.height
                    isScrolling: list.moving
                    onClicked: screen.view.select(key)
                }
                // A wheel turns up and down; the row goes sideways.
                MouseArea {
                    anchors.fill: parent
                    acceptedButtons: Qt.NoButton
                    onWheel: (wheel) => scroller.scrollTo(scroller.value - (wheel.angleDelta.x + wheel.angleDelta.y))
                }
            }
            GameSlider {
                id: scroller

                function scrollTo(place) { list.contentX = list.originX + Math.max(0, Math.min(place, to)) }

                objectName: "scroller"
                anchors { top: list.bottom; horizontalCenter: parent.horizontalCenter }
                width: parent.width / 2
                visible: to > 0
                to: list.rowWidth - list.width
                value: list.contentX - list.originX
                onMoved: scrollTo(value)
            }
            GameButton {
                objectName: "delete"
                anchors { left: parent.left; bottom: parent.bottom }
                width: 280
                text: Theme.text("ui_delete_button")
                enabled: screen.view.canDelete
                onClicked: screen.view.remove()
            }
            GameButton {
                objectName: "saveLoad"
                anchors { right: parent.right; bottom: parent.bottom }
                width: 280
                isRed: true
                text: Theme.text(screen.view.isSaving ? "ui_save_button" : "ui_load_button")
                enabled: screen.view.canSaveLoad
                onClicked: screen.view.saveLoad()
            }
        }
        Confirmation {
            shown: question !== ""
            question: screen.view.question
            onAccepted: screen.view.answer(true)
            onRejected: screen.view.answer(false)
        }
        NoticeSheet {
            title: sheet.title
            message: screen.view.notice
            onAnswered: screen.view.answer(false)
        }
    }
}
