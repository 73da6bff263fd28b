import QtQuick
import Varnu

// A finger that rests here opens the developer's panel. What lies beneath is pressed all the same.
Item {
    id: area

    required property ActionPanel panel

    objectName: "cheatTouchArea"

    MobileCheatModeController { id: mode; onStepped: (index) => area.panel.cheatPanelIndex = index }
    PointHandler {
        acceptedDevices: PointerDevice.TouchScreen
        onActiveChanged: active ? mode.pointerDown() : mode.pointerUp()
    }
}
