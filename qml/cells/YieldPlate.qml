import QtQuick
import Varnu

// The amounts of a cell on a dark plate, so that they can be read on any ground and are not taken for buttons.
Rectangle {
    id: plate

    required property CellView cell

    visible: amounts.count > 0 || cell.caption !== ""
    width: visible ? content.width + 12 : 0
    height: visible ? content.height + 4 : 0
    radius: 10
    color: "#d02b1a0f"

    Grid {
        id: content
        x: 6
        y: 2
        columns: amounts.count === 4 ? 2 : 3
        verticalItemAlignment: Grid.AlignVCenter

        TitleText {
            visible: text !== ""
            text: plate.cell.caption
            size: 24
            padding: 2
            leftPadding: 6
            rightPadding: 6
            color: Theme.white
        }
        Repeater { id: amounts; model: plate.cell.yields; YieldIcon { cell: plate.cell } }
    }
}
