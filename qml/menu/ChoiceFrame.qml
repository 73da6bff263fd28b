import QtQuick
import Varnu

// The ground of one among several things to choose from: plain, or light in a red border.
Rectangle {
    id: frame

    property bool isChosen
    property bool isHovered

    radius: 12
    color: isChosen ? "#fbf2da" : isHovered ? "#40fbf2da" : "#183b2516"
    border { color: isHovered ? Theme.ink : "#703b2516"; width: 2 }

    Frame { anchors.fill: parent; name: "border_red"; visible: frame.isChosen }
}
