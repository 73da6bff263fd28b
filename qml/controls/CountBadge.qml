import QtQuick
import Varnu

// How many there are of what it sits on.
Rectangle {
    property int count

    width: Math.max(height, label.implicitWidth + 20)
    height: 44
    radius: height / 2
    color: Theme.blue
    border { color: Theme.gold; width: 3 }

    TitleText { id: label; objectName: "count"; anchors.centerIn: parent; text: parent.count; size: parent.height * 0.62; color: Theme.white }
}
