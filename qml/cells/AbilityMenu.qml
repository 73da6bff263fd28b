import QtQuick
import Varnu

// What an opened icon says, and its buttons. It keeps its size at every zoom, and stays clear of the bars around
// the map. What a button does is told beside it, so that no button moves between the two taps.
Panel {
    id: menu

    required property CellView cell
    required property Item target
    property alias text: words.markup
    property AbilityButton pointedAt
    property AbilityButton tapped
    readonly property AbilityButton told: pointedAt && pointedAt.isPointedAt ? pointedAt : tapped

    function place() {
        if (!target || !parent || !Theme.overlay)
            return
        const screen = Theme.overlay, gap = 12, barAbove = 104, barBelow = 140, barBeside = 110
        const icon = target.mapToItem(screen, 0, 0, target.width, target.height)
        const within = (value, least, most) => Math.max(least, Math.min(value, most))
        const above = icon.top - gap - height
        // In a narrow window it moves aside, or what a button tells would cover the button.
        const centred = icon.x + (icon.width - width) / 2, widestTooltip = 690
        const left = centred >= widestTooltip ? centred : Math.min(centred, screen.width - widestTooltip - width)
        const corner = screen.mapToItem(parent,
            within(left, barBeside, screen.width - barBeside - width),
            within(above >= barAbove ? above : icon.bottom + gap, barAbove, screen.height - barBelow - height))
        x = Math.round(corner.x)
        y = Math.round(corner.y)
    }

    objectName: "abilities"
    name: "tooltip"
    width: Math.max(words.contentWidth, buttons.width) + 52
    height: buttons.y + buttons.height + 20
    scale: Theme.scale
    transformOrigin: Item.TopLeft
    Component.onCompleted: place()

    IconsRichText { id: words; x: 26; y: 18; width: 470; size: 26 }
    Grid {
        id: buttons
        anchors { horizontalCenter: parent.horizontalCenter; top: words.bottom; topMargin: 12 }
        columns: 5
        spacing: 6
        Repeater {
            model: menu.cell.abilities
            AbilityButton {
                id: button
                isTapped: menu.cell.tappedAbility === key
                onClicked: menu.cell.tapAbility(key)

                Binding { target: menu; property: "tapped"; value: button; when: button.isTapped; restoreMode: Binding.RestoreNone }
                Binding { target: menu; property: "pointedAt"; value: button; when: button.isPointedAt; restoreMode: Binding.RestoreNone }
            }
        }
    }
    Tooltip {
        text: menu.told ? menu.told.words : ""
        shown: true
        side: Qt.RightEdge
    }
    Connections {
        target: menu.Window.window
        function onAfterAnimating() { menu.place() }
    }
}
