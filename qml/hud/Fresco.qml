import QtQuick
import Varnu

// The painting of a dialog with the figures that stand in it.
Item {
    id: fresco

    required property EventDialogView view

    component Layer: Image {
        height: parent.height
        mipmap: true
        cache: false
    }

    Layer { width: parent.width; source: fresco.view.fresco }
    Layer { width: parent.width; source: fresco.view.figures }
    Layer { width: parent.width / 2; source: fresco.view.leftSide }
    Layer { x: width; width: parent.width / 2; source: fresco.view.rightSide }
}
