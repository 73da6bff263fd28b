import QtQuick
import Varnu

// How many people a card stands for.
Rectangle {
    property int count

    width: Math.max(height, label.implicitWidth + 20)
    height: 44
    radius: height / 2
    color: Theme.blue
    border { color: Theme.gold; width: 3 }

    TitleText { id: label; objectName: "count"; anchors.centerIn: parent; text: parent.count; size: parent.height * 0.62; color: Theme.white }
}
