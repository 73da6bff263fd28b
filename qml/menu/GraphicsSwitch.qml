import QtQuick
import Varnu

// A choice of the graphics page that is on or off, by its name.
GameSwitch {
    text: Theme.text("ui_graphics_" + objectName)
    checked: GraphicsView.chosen[objectName] > 0
    onClicked: Sounds.click()
    onToggled: GraphicsView.choose(objectName, checked ? 1 : 0)
}
