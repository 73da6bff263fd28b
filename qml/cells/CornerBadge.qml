import QtQuick

// A small sign on the corner of an icon: "order" can be given, "worker" is missing, "build" here, "confirm"
// with another tap.
Image {
    property string name

    width: 30
    height: width
    source: Qt.resolvedUrl("badge_" + name + ".svg")
    sourceSize { width: 48; height: 48 }
}
