import QtQuick
import Varnu

// The warriors of one side, in ranks that fall as the army shrinks.
Item {
    id: army

    required property battleSide side
    // Where the two armies meet.
    required property real front
    // 1 to the right, -1 to the left.
    property int facing: 1
    property bool isPressing: true

    // How far it stands back from the front, and how far a blow has thrown it forward.
    property real distance: 420
    property real thrust: 0
    property int stride: 1

    function step() { stride = -stride }
    function lunge(length) {
        blow.from = length
        blow.restart()
    }

    x: front + facing * (thrust - distance) - (facing > 0 ? width : 0)
    y: 62
    width: 480
    height: 448
    Component.onCompleted: distance = Qt.binding(() => side.isFleeing ? 150 : (isPressing ? -34 : 0) + (side.isWaving ? 30 : 0))
    Behavior on distance { NumberAnimation { duration: 550; easing.type: Easing.OutCubic } }
    NumberAnimation { id: blow; target: army; property: "thrust"; to: 0; duration: 260; easing.type: Easing.OutQuad }

    Repeater {
        model: [2, 1, 0]
        Image {
            id: rank

            required property int modelData
            readonly property bool stands: army.side.size > modelData / 3
            readonly property int foot: modelData % 2 ? army.stride : -army.stride

            x: -army.facing * modelData * 52 + (army.side.isWaving ? foot * 4 : 0)
            y: -modelData * 46 + (stands ? foot * (army.side.isFleeing ? 7 : 2.5) : 70)
            width: army.width
            height: army.height
            source: army.side.warriors
            mirror: army.side.isFleeing
            mipmap: true
            opacity: stands ? 1 : 0
            transformOrigin: Item.Bottom
            rotation: army.facing * (!stands ? -14 : army.isPressing && !army.side.isFleeing ? 1.5 : -1)
            Behavior on y { NumberAnimation { duration: rank.stands ? 100 : 500 } }
            Behavior on opacity { NumberAnimation { duration: 600 } }
            Behavior on rotation { NumberAnimation { duration: 400 } }
        }
    }
}
