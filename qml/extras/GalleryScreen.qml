import QtQuick
import Varnu

// The great monuments that the player has built in any game.
Item {
    id: screen

    property real topInset: 0
    readonly property GalleryConceptController view: GalleryConceptController {}
    property var selected: null
    readonly property bool canOpen: selected !== null && selected.isUnlocked
    readonly property string whyLocked: canOpen ? "" : "\n<color=red>"
        + Theme.text(selected ? "ui_gallery_locked_concept" : "ui_gallery_no_concept") + "</color>"
    // "picture" or "details" of the selected monument
    property string opened

    signal closed

    objectName: "galleryScreen"

    Sheet {
        visible: screen.opened === ""
        title: Theme.text("ui_gallery")
        topInset: screen.topInset
        contentWidth: grid.width + 24
        contentHeight: buttons.y + buttons.height
        onClosed: screen.closed()

        Grid {
            id: grid
            x: 12
            columns: 5
            spacing: 24
            Repeater {
                model: screen.view.cards()
                PaintingCard {
                    id: card

                    required property var modelData

                    key: modelData.id
                    name: modelData.title
                    picture: Pictures.get("concepts", modelData.image)
                    price: ""
                    height: 262
                    paint: modelData.isUnlocked ? 1 : 0
                    isLocked: !modelData.isUnlocked
                    isSelected: screen.selected !== null && screen.selected.id === key
                    onClicked: { Sounds.click(); screen.selected = modelData }

                    Tooltip {
                        text: card.modelData.tooltip
                        shown: Hand.isFinger ? card.isSelected : card.hovered && Hand.isPointing
                    }
                }
            }
        }
        Row {
            id: buttons
            anchors.horizontalCenter: parent.horizontalCenter
            y: grid.height + 28
            spacing: 12

            WordButton {
                objectName: "showConcept"
                isRed: true
                text: Theme.text("ui_gallery_button_show")
                tooltip: Theme.text("ui_gallery_button_show_tooltip") + screen.whyLocked
                actsAtOnce: interactable
                interactable: screen.canOpen && screen.selected.greatImage !== ""
                onActivated: screen.opened = "picture"
            }
            WordButton {
                objectName: "showDetails"
                text: Theme.text("ui_details_tech_button")
                tooltip: Theme.text("ui_details_tech_button_tooltip") + screen.whyLocked
                actsAtOnce: interactable
                interactable: screen.canOpen
                onActivated: screen.opened = "details"
            }
        }
    }
    Loader {
        anchors.fill: parent
        active: screen.opened === "details"
        sourceComponent: Sheet {
            title: screen.selected.title
            topInset: screen.topInset
            contentWidth: 1240
            contentHeight: Math.max(fresco.height, story.height)
            onClosed: screen.opened = ""

            Image { id: fresco; width: 420; height: width; source: Pictures.get("concepts", screen.selected.fresco); mipmap: true }
            IconsRichText {
                id: story
                objectName: "details"
                anchors { left: fresco.right; leftMargin: 36; right: parent.right; verticalCenter: parent.verticalCenter }
                markup: screen.selected.details
                size: 28
            }
        }
    }
    Loader {
        // Over the resource bar of a game too.
        parent: Theme.overlay
        anchors.fill: parent
        active: screen.opened === "picture"
        sourceComponent: GreatPicture {
            image: screen.selected.greatImage
            caption: screen.selected.caption
            onClosed: screen.opened = ""
        }
    }
}
