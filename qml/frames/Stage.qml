import QtQuick
import Varnu

// Holds a screen. What stands in it is laid out in interface units, about 1150 to the height of
// the window and more in a narrow one, and grows with Theme.scale: texts, icons and the areas for
// fingers alike.
Item {
    width: parent.width / Theme.scale
    height: parent.height / Theme.scale
    scale: Theme.scale
    transformOrigin: Item.TopLeft
}
