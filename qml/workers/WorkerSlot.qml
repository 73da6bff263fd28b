import QtQuick
import Varnu

// A free place for the card that is carried, with a hint of the work that waits there.
Item {
    id: slot

    required property workerLook look
    // The card would land here.
    property bool isLanding: false

    width: 100
    height: 125

    Rectangle { anchors.fill: parent; radius: 8; color: Theme.night; opacity: 0.45 }
    WorkerCard { look: slot.look; isWorking: false; isLit: true; opacity: slot.isLanding ? 0.9 : 0.4 }
    Glow { color: slot.isLanding ? "#ffc21f" : Theme.blue; thickness: slot.isLanding ? 8 : 4 }
}
