import QtQuick
import Varnu

// Four questions on each of two pages. The tabs show what is chosen; under them lie the cards of one question.
Sheet {
    id: screen

    readonly property NewGameView view: Program.newGame
    readonly property real gap: 20

    title: view.title
    contentWidth: 1760
    onClosed: view.close()

    Row {
        id: tabs
        spacing: 12
        z: 1
        Repeater {
            model: screen.view.tabs
            BonusTab {
                width: (footer.width - 3 * tabs.spacing) / 4
                onClicked: screen.view.showColumn(key)
            }
        }
    }
    Row {
        id: cards
        anchors { top: tabs.bottom; bottom: footer.top; topMargin: screen.gap + 4; bottomMargin: screen.gap }
        spacing: screen.gap
        Repeater {
            id: cardList
            model: screen.view.cards
            BonusCard {
                width: (footer.width + screen.gap) / cardList.count - screen.gap
                height: cards.height
                onClicked: screen.view.choose(key)
            }
        }
    }
    Item {
        id: footer
        anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
        height: 76

        GameButton { id: back; objectName: "back"; width: 280; text: Theme.text("ui_back"); onClicked: screen.view.back() }
        NameField {
            x: Math.max((parent.width - width) / 2, back.width + screen.gap + labelReach) // in the middle if it can
            text: screen.view.name
            reminder: screen.view.reminder
            onTextEdited: screen.view.name = text
            onAccepted: focus = false
        }
        GameButton {
            objectName: "play"
            anchors.right: parent.right
            width: 280
            isRed: true
            text: screen.view.playText
            onClicked: screen.view.play()
        }
    }
}
