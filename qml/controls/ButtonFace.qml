import QtQuick
import Varnu

// The painted shape of a button with words.
BorderImage {
    property bool isRed: false
    // "regular", "hover", "pressed" or "disabled".
    property string look: "regular"

    source: Pictures.part((isRed ? "button_red_" : "button_") + look)
    border { left: 34; right: 34; top: 30; bottom: 30 }
}
