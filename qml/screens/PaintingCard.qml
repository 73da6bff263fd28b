import QtQuick
import QtQuick.Templates as T
import Varnu

// A small wall painting with its name on a plaque: a technology or a god.
T.AbstractButton {
    id: card

    required property string key
    required property string name
    required property url picture
    required property string price
    // How much of its colour the painting has, and how deep in shadow it lies: both from 0 to 1.
    property real paint: 1
    property real shade: 0
    property bool isLocked: false
    // Its lock is open: only the price is in the way.
    property bool isTooDear: false
    // It can be had now.
    property bool isReady: false
    property bool isSelected: false
    property bool showsPrice: true
    property color plaque: isReady ? "#ffd75e" : Theme.white
    property color lettering: Theme.ink
    // Pictures far out of sight are not read.
    property bool isNear: true

    function celebrate() { sparks.play() }

    objectName: key
    width: 232
    height: 232
    hoverEnabled: true
    focusPolicy: Qt.NoFocus
    z: sparks.visible ? 1 : 0
    Behavior on paint { NumberAnimation { duration: 500 } }
    Behavior on shade { NumberAnimation { duration: 200 } }

    Item {
        id: painting

        readonly property int pixels: Math.ceil(width * Theme.scale)

        anchors.horizontalCenter: parent.horizontalCenter
        width: 208
        height: 208

        Rectangle { x: 3; y: 5; width: parent.width; height: parent.height; radius: 4; color: Theme.night; opacity: 0.3 }
        Glow { visible: card.isReady || card.isSelected; color: card.isSelected ? Theme.red : "#ffc21f"; thickness: card.isSelected ? 9 : 7 }
        Image {
            anchors.fill: parent
            source: card.isNear && card.paint < 1 ? UnpaintedPictures.of(card.picture) : ""
            sourceSize { width: painting.pixels; height: painting.pixels }
            asynchronous: true
        }
        Image {
            anchors.fill: parent
            source: card.isNear && card.paint > 0 ? card.picture : ""
            sourceSize { width: painting.pixels; height: painting.pixels }
            asynchronous: true
            opacity: card.paint
        }
        Rectangle { anchors.fill: parent; color: Theme.night; opacity: card.shade }
        Rectangle { anchors.fill: parent; color: "white"; opacity: card.hovered ? 0.16 : 0 }
        Image {
            objectName: "lock"
            x: 12
            y: 8
            visible: card.isLocked
            source: card.isTooDear ? "lock_open.svg" : "lock.svg"
            width: 42
            height: 42
            mipmap: true
        }
        Rectangle {
            anchors { right: parent.right; rightMargin: -12 }
            y: 4
            width: cost.implicitWidth + 22
            height: 40
            visible: card.showsPrice && card.price !== ""
            radius: 20
            color: Theme.white
            border { color: Theme.ink; width: 2 }
            IconsRichText { id: cost; anchors.centerIn: parent; markup: card.price; size: 24; font.bold: true; wrapMode: Text.NoWrap }
        }
        Sparks { id: sparks; anchors.centerIn: parent }
    }
    Rectangle {
        anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
        height: Math.max(44, label.contentHeight + 8)
        radius: 8
        color: card.plaque
        border { color: Theme.ink; width: 2 }
        GameText {
            id: label
            anchors.centerIn: parent
            width: parent.width - 10
            text: card.name
            size: 23
            color: card.lettering
            font.weight: Font.DemiBold
            lineHeightMode: Text.FixedHeight
            lineHeight: 25
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
        }
    }
}
