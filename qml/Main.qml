import QtQuick
import Varnu

Window {
    id: window

    width: Screen.width
    height: Screen.height
    Component.onCompleted: {
        width = width // no longer bound, or it would fill each screen that the player carries it to
        height = height
        GraphicsView.openWindow()
    }
    color: Theme.night
    title: Theme.text("credits_game")
    onClosing: (close) => {
        close.accepted = Program.mayClose()
        GraphicsView.keepWindow()
    }

    Binding { target: Theme; property: "scale"; value: Program.scaleFor(window.width, window.height) }

    BootScene {
        anchors.fill: parent
        visible: Program.stage.scene === "main"
    }
    // The scene on show and, behind it, the one that is loading.
    Repeater {
        model: 2
        Loader {
            required property int index
            readonly property string file: Program.stage.files[index]
            readonly property bool isReady: status === Loader.Ready && (item as Scene).isReady

            function report() { Program.stage.report(index, progress, isReady) }

            anchors.fill: parent
            asynchronous: true
            source: file ? Qt.resolvedUrl(file) : ""
            visible: Program.stage.front === index
            enabled: !Program.loading.shown && !Program.services.isTaleTold // or keys would reach it
            onProgressChanged: report()
            onIsReadyChanged: report()
        }
    }
    Stage { id: overlay; Component.onCompleted: Theme.overlay = overlay }
    ServicesOverlay { id: services }
    ScreeshotController {
        id: capture
        HotKey {
            key: Qt.Key_P
            onPressed: {
                services.visible = false // what was said of the last picture must not be in this one
                capture.capture()
                services.visible = true
            }
        }
    }
    TaleScreen { anchors.fill: parent }
    Stage {
        Confirmation {
            shown: question !== ""
            question: Program.leaving.question
            onAccepted: Program.leaving.answer(true)
            onRejected: Program.leaving.answer(false)
        }
    }
    LoadingScreen { anchors.fill: parent }
}
