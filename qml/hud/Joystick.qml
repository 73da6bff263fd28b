import QtQuick
import Varnu

// Moves the map for as long as its knob is held off the middle.
MouseArea {
    id: joystick

    function follow() { stick.drag(Qt.point(mouseX - width / 2, mouseY - height / 2)) }

    objectName: "joystick"
    width: 240
    height: width
    visible: stick.isShown
    preventStealing: true
    onPressed: follow()
    onPositionChanged: follow()
    onReleased: stick.release()
    onCanceled: stick.release()

    MobileInputController { id: stick; size: joystick.width; moveSpeed: 0.1 }

    Rectangle {
        anchors.fill: parent
        radius: width / 2
        color: Qt.alpha(Theme.plaster, 0.6)
        border { color: Theme.ink; width: 3 }
        Rectangle { anchors { fill: parent; margins: 3 } radius: width / 2; color: "transparent"; border { color: Theme.blue; width: 9 } }
    }
    Image {
        anchors { centerIn: parent; horizontalCenterOffset: stick.knob.x; verticalCenterOffset: stick.knob.y }
        width: 104
        height: width
        source: Pictures.get("buttons", joystick.pressed ? "menu_gold_mouseover" : "menu_gold_regular")
        mipmap: true
    }
}
