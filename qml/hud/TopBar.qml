import QtQuick
import Varnu

// What the people have, how many they are, and the date.
Ledge {
    id: bar

    required property ButtonsController controller
    // The part without the stocks.
    readonly property alias people: people
    // Names stand over the numbers while all of them have room. The seventh stock has by far the longest.
    readonly property bool isWide: (width - 820) / gauges.count >= (gauges.count > 6 ? 240 : 185)
    // All numbers have one size: that for which the longest has room.
    readonly property real numberScale: Math.min(smallestFit(stocks), smallestFit(people))

    function smallestFit(row) { return Math.min(...Array.from(row.children, (item) => item.fit ?? 1)) }

    height: Theme.barHeight
    openEdges: Qt.LeftEdge | Qt.TopEdge | Qt.RightEdge

    ResourcesView { id: stock }
    StatsViewController { id: stats }

    Row {
        id: stocks
        x: 14
        Repeater {
            id: gauges
            model: stock.panels
            Gauge {
                id: panel

                required property string key
                required property string name
                required property string iconId
                required property string count
                required property string productivity
                required property string sources
                required property string extraTip
                required property bool isLong

                objectName: "ResourcePanelView_" + key
                width: Math.min(isLong ? 260 : 240, (people.x - 24) / gauges.count)
                isWide: bar.isWide
                numberScale: bar.numberScale
                picture: Pictures.get("text_icons", iconId)
                label: name
                amount: count
                trend: productivity
                tooltip: sources

                Tooltip { text: panel.extraTip; locked: true; side: Qt.BottomEdge }
            }
        }
    }
    Row {
        id: people
        anchors { right: parent.right; rightMargin: 10 }

        Rectangle { y: 12; width: 2; height: 56; color: Theme.faded; opacity: 0.5 }
        Item { width: 14; height: 1 }
        Gauge {
            objectName: "population"
            width: bar.isWide ? 176 : 140
            isWide: bar.isWide
            numberScale: bar.numberScale
            picture: Pictures.get("text_icons", "population")
            tile: "work_brown"
            label: Theme.text("ui_stats_workers_label")
            amount: stats.population
            tooltip: stats.populationTooltip
        }
        Gauge {
            objectName: "idlers"
            width: bar.isWide ? 130 : 100
            isWide: bar.isWide
            numberScale: bar.numberScale
            picture: Pictures.get("text_icons", "varnuian")
            tile: "work_brown"
            label: Theme.text("ui_stats_idle_label")
            amount: stats.idlers
            tooltip: stats.idlersTooltip
        }
        Rectangle { y: 12; width: 2; height: 56; color: Theme.faded; opacity: 0.5 }
        ButtonWithTooltip {
            width: 76
            height: 80
            padding: 12
            clicks: false
            tooltip: Theme.text("ui_stats_emblem")
            tooltipSide: Qt.BottomEdge
            contentItem: Image { source: Pictures.get("icons", stats.emblem); fillMode: Image.PreserveAspectFit; mipmap: true }
        }
        ButtonWithTooltip {
            width: bar.isWide ? 300 : 250
            height: 80
            rightPadding: 10
            clicks: false
            tooltip: Theme.text("ui_stast_year")
            tooltipSide: Qt.BottomEdge
            contentItem: TitleText {
                objectName: "date"
                text: stats.date
                size: 30
                fontSizeMode: Text.HorizontalFit
                verticalAlignment: Text.AlignVCenter
            }
        }
        MainButton {
            objectName: "menu"
            y: 3
            width: 74
            picture: Qt.resolvedUrl("menu.svg")
            disc: "menu_blue"
            status: bar.controller.menu
            enabled: !bar.controller.isQueuePlaying
            opacity: bar.controller.isDialogShown ? 0.45 : 1
            tooltipSide: Qt.BottomEdge
            onActivated: bar.controller.open("menu")
        }
    }
}
