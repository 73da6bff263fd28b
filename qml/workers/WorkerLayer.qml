import QtQuick
import Varnu

// The idle workers at the lower edge, and the card in the player's hand.
Item {
    id: workers

    required property MapCamera camera

    CardController { id: controller; camera: workers.camera; screen: workers.parent; site: site.view; stickDistance: 70 * Theme.scale }
    PopulationBar {
        id: bar
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
        hand: controller
    }
    BuildingSite { id: site; anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 170 } }
    Loader {
        // Beside the pointer, so that the place where it would land stays in sight.
        x: controller.place.x / Theme.scale - (Hand.isFinger ? 50 : 16)
        y: controller.place.y / Theme.scale - (Hand.isFinger ? 150 : 110)
        parent: Theme.overlay
        active: controller.inDrag
        sourceComponent: WorkerCard { objectName: "carriedWorker"; look: controller.look; isLit: true; isWorking: false; rotation: 6 }
    }
}
