import QtQuick
import QtQuick.Templates as T
import Varnu

// One answer of the new-game screen. Only one that cannot be chosen is pale.
T.AbstractButton {
    id: card

    required property string key
    required property string name
    required property string description
    required property url picture
    required property bool isChosen
    required property bool isEnabled

    objectName: key
    hoverEnabled: true
    onClicked: Sounds.click()
    background: ChoiceFrame { isChosen: card.isChosen; isHovered: card.hovered || card.visualFocus }

    Image {
        id: painting
        anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: 40 }
        width: Math.min(376, card.width * 0.72)
        height: width
        source: card.picture
        mipmap: true

        Rectangle {
            anchors.fill: parent
            visible: !card.isEnabled
            color: "#a39884"
            opacity: 0.8
        }
    }
    TitleText {
        id: heading
        anchors { left: parent.left; right: parent.right; margins: 40; top: painting.bottom; topMargin: 6 }
        height: 52
        text: card.name
        size: 34
        color: card.isChosen ? Theme.red : Theme.ink
        fontSizeMode: Text.HorizontalFit
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
    IconsRichText {
        anchors { left: heading.left; right: heading.right; top: heading.bottom; bottom: parent.bottom; bottomMargin: 32 }
        markup: card.description
        size: 26
        lineHeight: 0.92
        fontSizeMode: Text.Fit
        minimumPixelSize: 20
        horizontalAlignment: Text.AlignHCenter
    }
}
