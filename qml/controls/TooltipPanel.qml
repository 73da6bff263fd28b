import QtQuick
import Varnu

// What a Tooltip shows. It follows its target, which may move with the map.
Note {
    id: panel

    required property Item target
    required property int side
    // With a tip that shows what "here" is.
    property bool points: false
    // Words that it would rather not cover.
    property Item story: null

    function place() {
        if (!target || !parent)
            return
        const screen = Theme.overlay
        const spot = target.mapToItem(screen, 0, 0, target.width, target.height)
        const isAway = points && !screen.contains(Qt.point(spot.x + spot.width / 2, spot.y + spot.height / 2))
        const around = screen.mapToItem(parent, isAway ? wayOut(spot, screen) : spot)
        const gap = isAway ? 30 : 8, reach = points ? 22 : gap
        const middle = around.x + around.width / 2
        const within = (value, room) => Math.round(Math.max(gap, Math.min(value, room - gap)))
        const beside = (first, before, after, room) => (first ? before >= gap : after > room - gap) ? before : after
        const roomX = parent.width - width, roomY = parent.height - height
        const isUpright = isAway ? middle > 0 && middle < parent.width : side === Qt.TopEdge || side === Qt.BottomEdge
        const left = middle - width / 2
        // One that the window's edge pushes inwards would lie over the worker in the middle whom it calls here.
        const isPushed = points && isUpright && (left < gap || left > roomX - gap)
        const isAbove = side === Qt.TopEdge && !(isPushed && around.y > parent.height / 2)
        x = within(isUpright ? left
                             : beside(side === Qt.LeftEdge, around.left - reach - width, around.right + reach, roomX), roomX)
        y = within(isUpright ? beside(isAbove, around.top - reach - height, around.bottom + reach, roomY)
                             : around.y + (around.height - height) / 2, roomY)
        const onEdge = (centre, length) => centre < 0 ? 4 : centre > length ? length - 4 : Math.max(26, Math.min(centre, length - 26))
        if (story)
            leaveFree(story.mapToItem(parent, 0, 0, story.width, story.height), around, roomX, roomY)
        tip.x = onEdge(middle - x, width) - tip.width / 2
        tip.y = onEdge(around.y + around.height / 2 - y, height) - tip.height / 2
    }

    // Where the way from the middle of the window to a spot out of sight leaves the window.
    function wayOut(spot, screen) {
        const x = spot.x + (spot.width - screen.width) / 2, y = spot.y + (spot.height - screen.height) / 2
        const times = 2 * Math.max(Math.abs(x) / screen.width, Math.abs(y) / screen.height)
        return Qt.rect(screen.width / 2 + x / times, screen.height / 2 + y / times, 0, 0)
    }

    // Where it hides least of the words and of its own button: here, below the button, or above or beside the words.
    function leaveFree(words, button, roomX, roomY) {
        const gap = 8
        const shared = (place, item) => Math.max(0, Math.min(place.x + width, item.right) - Math.max(place.x, item.left))
                                      * Math.max(0, Math.min(place.y + height, item.bottom) - Math.max(place.y, item.top))
        let best = null, least = Infinity
        for (const spot of [[x, y], [x, button.bottom + gap], [x, words.top - gap - height],
                            [words.left - gap - width, y], [words.right + gap, y]]) {
            const place = Qt.point(Math.max(gap, Math.min(spot[0], roomX - gap)), Math.max(gap, Math.min(spot[1], roomY - gap)))
            const hidden = shared(place, words) + shared(place, button)
            if (hidden < least) {
                best = place
                least = hidden
            }
        }
        x = Math.round(best.x)
        y = Math.round(best.y)
    }

    objectName: "tooltip"
    Component.onCompleted: place()

    Rectangle { id: tip; z: -1; width: 34; height: 34; rotation: 45; visible: panel.points; antialiasing: true; color: Theme.red; border { color: Theme.ink; width: 3 } }
    Connections {
        target: panel.Window.window
        function onAfterAnimating() { panel.place() }
    }
}
