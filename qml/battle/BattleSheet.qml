import QtQuick
import Varnu

// A battle from its preparation to its result: the field between the two standards, the balance, the latest news
// and the player's orders. The sheet keeps its size through all pages, so no button moves from under the hand.
Loader {
    anchors.fill: parent
    active: battle.isShown
    sourceComponent: Sheet {
        id: sheet

        objectName: "battle"
        title: battle.header
        topInset: Theme.barHeight
        contentWidth: 1520
        contentHeight: 830
        canClose: battle.canClose
        crossTooltip: battle.canClose ? battle.crossOutcome : ""
        closesByEscape: false
        onClosed: battle.pressRedCross()

        EscapeKey { onPressed: battle.pressEscape() }

        BattleField {
            id: field
            anchors.horizontalCenter: parent.horizontalCenter
            width: Math.min(1000, parent.width - 480)
            view: battle
        }
        BattleStandard {
            objectName: "player"
            anchors { left: parent.left; right: field.left; rightMargin: 12; verticalCenter: field.verticalCenter }
            side: battle.player
            showsLosses: battle.isOver
        }
        BattleStandard {
            objectName: "enemy"
            anchors { left: field.right; right: parent.right; leftMargin: 12; verticalCenter: field.verticalCenter }
            side: battle.enemy
            showsLosses: battle.isOver
            isEnemy: true
        }
        BattleFeatures { anchors { horizontalCenter: field.horizontalCenter; top: field.top; topMargin: 14 } view: battle }
        BattleBalance {
            id: balance
            anchors { left: field.left; right: field.right; top: field.bottom; topMargin: 10 }
            share: battle.balance
            label: battle.balanceLabel
            isEmpty: battle.isOver && battle.player.figure + battle.enemy.figure === 0
        }
        Scroller {
            id: story
            objectName: "battleStory"
            anchors { top: balance.bottom; bottom: orders.top; margins: 6 }
            width: parent.width
            contentHeight: news.height

            IconsRichText {
                id: news

                readonly property bool isShout: battle.isFighting && battle.round > 0

                objectName: "battleMessage"
                x: 12
                y: Math.max(0, (story.height - height) / 2)
                width: story.width - 24
                markup: battle.message
                size: isShout ? 38 : 28
                font { family: isShout ? Theme.titleFont : Theme.font; bold: isShout }
                color: isShout && battle.isNewsBad ? Theme.red : Theme.ink
                horizontalAlignment: Text.AlignHCenter
                onMarkupChanged: if (isShout) shout.restart()

                NumberAnimation on scale { id: shout; running: false; from: 0.7; to: 1; duration: 350; easing.type: Easing.OutBack }
            }
        }
        Answers {
            id: orders
            anchors { bottom: parent.bottom }
            width: parent.width
            view: battle
            story: news
            columns: Math.max(1, count)
            held: !battle.isFighting ? -1 : battle.isAttacking ? 0 : 1
            enabled: !lull.running

            // A click that was meant for the fight must not decide about the captives.
            NumberAnimation on opacity { id: lull; running: battle.isOver; from: 0; to: 1; duration: 700; easing.type: Easing.InCubic }
            Item {
                x: orders.xOf(orders.held) + 8
                y: 8
                z: -1
                width: orders.stepX - 28
                height: 60
                visible: battle.isFighting
                Glow { thickness: 8 }
            }
        }
    }

    BattleView { id: battle }
}
