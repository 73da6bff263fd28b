import QtQuick
import Varnu

// What an opened icon says, and its buttons. It keeps its size at every zoom, and stays clear of the bars around
// the map and of its own cell's marker. What a button does is told beside it, so that no button moves between the two taps.
Panel {
    id: menu

    required property CellView cell
    required property Item target
    // The whole marker of its cell.
    required property Item clearOf
    property alias text: words.markup
    property AbilityButton pointedAt
    property AbilityButton tapped
    // Where there is no room over or under the marker.
    property bool standsBeside: false
    readonly property AbilityButton told: pointedAt && pointedAt.isPointedAt ? pointedAt : tapped

    function place() {
        if (!target || !clearOf || !parent || !Theme.overlay)
            return
        const screen = Theme.overlay, gap = 8, barBeside = 110, widestTooltip = 690
        const top = Theme.barHeight + gap, bottom = screen.height - Theme.bottomBarHeight - height
        const icon = target.mapToItem(screen, 0, 0, target.width, target.height)
        const own = clearOf.mapToItem(screen, 0, 0, clearOf.width, clearOf.height)
        const within = (value, least, most) => Math.max(least, Math.min(value, most))
        const above = own.top - gap - height, below = own.bottom + gap
        const aside = gap + Math.max(0, widestTooltip - width) / 2, before = own.left - aside - width
        standsBeside = above < top && below > bottom
        // In a narrow window it moves aside, or what a button tells would cover the button.
        const centred = icon.x + (icon.width - width) / 2
        const left = standsBeside ? (before >= barBeside ? before : own.right + aside)
                   : centred >= widestTooltip ? centred : Math.min(centred, screen.width - widestTooltip - width)
        const corner = screen.mapToItem(parent,
            within(left, barBeside, screen.width - barBeside - width),
            within(standsBeside ? top : above >= top ? above : below, top, bottom))
        x = Math.round(corner.x)
        y = Math.round(corner.y)
    }

    objectName: "abilities"
    name: "tooltip"
    visible: !Hand.areTooltipsOff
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
        side: menu.standsBeside ? Qt.BottomEdge : Qt.RightEdge
    }
    Connections {
        target: menu.Window.window
        function onAfterAnimating() { menu.place() }
    }
}
