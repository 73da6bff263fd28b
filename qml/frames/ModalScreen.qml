import QtQuick
import Varnu

// The frame of a ModalView. The one item inside exists only while the screen is open, and fills the sheet:
//     ModalScreen { view: TechsView {}; title: "…"; contentWidth: 1400; Item { … } }
// Without a size the sheet takes all the room under the resource bar.
Loader {
    id: screen

    required property ModalView view
    property string title
    property real contentWidth: Infinity
    property real contentHeight: Infinity
    property bool canClose: true
    default property Component content

    anchors.fill: parent
    z: Theme.screenLayer
    active: view.isOpen
    sourceComponent: Sheet {
        title: screen.title
        contentWidth: screen.contentWidth
        contentHeight: screen.contentHeight
        topInset: Theme.barHeight
        canClose: screen.canClose
        onClosed: screen.view.close()

        Loader { anchors.fill: parent; sourceComponent: screen.content }
    }
}
