import QtQuick
import Varnu

// The building of the capital that is under construction, and those who work on it.
Frame {
    id: site

    readonly property CurrentBuildingView view: CurrentBuildingView { area: site }

    component Figure: IconsRichText { size: 26; font.bold: true; wrapMode: Text.NoWrap }

    objectName: "buildingSite"
    name: "panel"
    width: 440
    height: 190
    visible: view.isBound

    Row {
        x: 30
        anchors.verticalCenter: parent.verticalCenter
        spacing: 16

        Image { width: 125; height: 125; source: site.view.picture; fillMode: Image.PreserveAspectCrop; mipmap: true }
        Item {
            width: 100
            height: 125
            WorkerSlot { look: site.view.look; visible: site.view.workers === 0 }
            WorkerCard { objectName: "builder"; look: site.view.look; visible: site.view.workers > 0 }
        }
        Column {
            anchors.verticalCenter: parent.verticalCenter
            spacing: 4
            Figure { objectName: "turnsLeft"; markup: "<icon=timer/> " + site.view.turnsLeft }
            Figure { objectName: "production"; markup: "<icon=hammer/> " + site.view.production }
            Figure { objectName: "workersCount"; markup: "<icon=varnuian/> " + site.view.workersCount; visible: site.view.workersCount !== "" }
        }
    }
    HoverArea {
        id: hand
        anchors.fill: parent
        preventStealing: true
        onLeftPressed: site.view.press()

        Tooltip { text: site.view.tooltip; shown: Hand.isFinger ? hand.containsMouse : hand.isPointedAt }
    }
}
