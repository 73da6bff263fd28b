pragma Singleton
import QtQuick
import Varnu

QtObject {
    id: theme

    readonly property color ink: "#3b2516"
    readonly property color faded: "#75573a"
    readonly property color night: "#1d120b"
    readonly property color plaster: "#e9cf9c"
    readonly property color white: "#f4e8cd"
    readonly property color red: "#b0432a"
    readonly property color ochre: "#cf9340"
    readonly property color gold: "#e0ac45"
    readonly property color blue: "#2f6a93"
    readonly property color teal: "#3f8f83"
    readonly property color green: "#5f8845"

    readonly property bool isChinese: Texts.language === "zh_CN"
    readonly property string font: isChinese ? "Noto Sans CJK SC" : "Noto Sans"
    readonly property string titleFont: isChinese ? "Noto Serif CJK SC" : "Noto Serif"

    // The resource bar stays in sight above the screens of a game.
    readonly property real barHeight: 96
    readonly property real bottomBarHeight: 140
    // What lies over what in a Stage.
    readonly property int screenLayer: 20
    readonly property int barLayer: 30
    readonly property int confirmationLayer: 40

    // Pixels to one unit of the interface. Set by the window; see Stage.qml.
    property real scale: 1
    // Holds what lies over all screens, in interface units. Set by the window.
    property Item overlay
    // Holds the tooltips that events keep open, behind the screens of a game.
    property Item pinBoard
    // The one button whose tooltip a finger has opened; a press anywhere else closes it.
    property Item tapped
    readonly property Connections hand: Connections {
        target: Hand
        function onPressed(place) {
            if (theme.tapped && !theme.tapped.contains(theme.tapped.mapFromItem(null, place)))
                theme.tapped = null
        }
    }

    // Every text on screen comes from here: reading the language makes the binding follow it.
    function text(key, ...values) { return Texts.language ? Texts.get(key, values) : "" }
}
