import QtQuick
import Varnu

// Closes what it sits on.
RoundButton {
    implicitWidth: 76
    disc: "menu_red"
    picture: Qt.resolvedUrl("cross.svg")
}
