import QtQuick
import Varnu

// The player's diamonds.
Row {
    property int diamonds

    spacing: 10
    Image { width: 56; height: 56; source: "diamond.svg"; mipmap: true }
    TitleText { objectName: "diamonds"; anchors.verticalCenter: parent.verticalCenter; text: parent.diamonds; size: 36 }
}
