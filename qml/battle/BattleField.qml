import QtQuick
import Varnu

// The painting of a battle. While the rounds run it comes alive: the stronger side pushes the front before it, arrows
// fly, each turn of fortune shakes the wall. All inside is measured in the pixels of the painting.
Item {
    id: field

    required property BattleView view

    height: width * painting.height / painting.width

    Item {
        id: painting

        property real front: width / 2 + (field.view.balance - 0.5) * 300

        width: 1200
        height: 560
        scale: field.width / width
        transformOrigin: Item.TopLeft
        Behavior on front { NumberAnimation { duration: 300 } }

        Image { anchors.fill: parent; source: field.view.fresco; mipmap: true; cache: false }
        Image { anchors.fill: parent; source: field.view.figures; mipmap: true; cache: false }
        Loader {
            anchors { fill: parent; margins: 20 } // inside the painted border
            active: field.view.isFighting
            clip: true
            sourceComponent: Item {
                id: fight

                readonly property real front: painting.front - 20

                function play() {
                    ours.step()
                    theirs.step()
                    const isOurs = Math.random() < field.view.balance
                    if (!(isOurs ? field.view.player : field.view.enemy).isFleeing)
                        arrows.itemAt(field.view.round % arrows.count).shoot(fight.front, isOurs ? 1 : -1)
                    if (field.view.player.dealtHeavyBlow)
                        clash(ours, theirs)
                    else if (field.view.enemy.dealtHeavyBlow)
                        clash(theirs, ours)
                }
                function clash(striker, struck) {
                    if (striker.side.isFleeing)
                        return
                    striker.lunge(34)
                    struck.lunge(-22)
                    if (struck.side.isFleeing)
                        return
                    spark.y = 190 + Math.random() * 110
                    spark.rotation = Math.random() * 90
                    flash.restart()
                }

                Rectangle { anchors.fill: parent; color: Theme.plaster; opacity: 0.45 } // dust: the land steps back
                BattleArmy { id: ours; side: field.view.player; front: fight.front; isPressing: field.view.isAttacking }
                BattleArmy { id: theirs; side: field.view.enemy; front: fight.front; facing: -1 }
                Repeater { id: arrows; model: 12; BattleArrow {} }
                Image { id: spark; x: fight.front - width / 2; width: 110; height: 110; opacity: 0; source: "spark.svg" }
                Rectangle { id: omen; anchors.fill: parent; opacity: 0; color: field.view.isNewsBad ? Theme.red : Theme.white }

                ParallelAnimation {
                    id: flash
                    NumberAnimation { target: spark; property: "opacity"; from: 1; to: 0; duration: 220; easing.type: Easing.InQuad }
                    NumberAnimation { target: spark; property: "scale"; from: 0.5; to: 1.2; duration: 220 }
                }
                ParallelAnimation {
                    id: turn
                    NumberAnimation { target: omen; property: "opacity"; from: 0.45; to: 0; duration: 600 }
                    NumberAnimation { target: painting; property: "x"; from: 12; to: 0; duration: 500; easing.type: Easing.OutElastic }
                }
                Connections {
                    target: field.view
                    function onRoundFought() { fight.play() }
                }
                readonly property string news: field.view.message
                onNewsChanged: turn.restart()
                Component.onDestruction: painting.x = 0
            }
        }
    }
}
