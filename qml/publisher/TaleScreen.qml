import QtQuick
import Varnu

// A tale in place of an advert. Whoever presses on has heard it.
NotePage {
    id: tale

    readonly property ServicesView view: Program.services

    visible: view.isTaleTold
    fresco: visible ? view.taleFresco : ""
    title: view.taleTitle
    story: view.taleText

    GameButton {
        objectName: "endTale"
        anchors.centerIn: parent
        isRed: true
        text: Theme.text("ui_continue")
        onClicked: tale.view.endTale()
    }
}
