import QtQuick
import Varnu

// Rain and blowing sand over the map. In fair weather it holds nothing.
Item {
    id: sky

    required property MapCamera camera

    // From 0 to 1, the same for the same two numbers.
    function scatter(index: int, salt: int): real {
        const wave = Math.sin(index * 12.9898 + salt * 78.233) * 43758.5453
        return wave - Math.floor(wave)
    }

    WeatherView { id: weather; objectName: "weather"; camera: sky.camera }

    Rectangle { objectName: "rain"; anchors.fill: parent; color: "#0b1420"; opacity: 0.2 * weather.rain; visible: opacity > 0 }
    Repeater {
        id: drops
        model: weather.rain > 0 ? 72 : 0
        Image {
            required property int index
            readonly property real nearness: 0.55 + 0.6 * sky.scatter(index, 1)
            readonly property real start: sky.scatter(index, 2)
            readonly property real fall: start + weather.time * 1.3 * nearness
            readonly property int round: Math.floor(fall)
            readonly property real column: sky.scatter(index + 311 * round, 3)

            source: "raindrops.svg"
            width: 70 * nearness
            height: 130 * nearness
            y: (fall - round) * (sky.height + height) - height
            x: column * (sky.width + 0.21 * sky.height) - 0.21 * y
            visible: index < drops.count * weather.rain
        }
    }

    Rectangle { objectName: "sandstorm"; anchors.fill: parent; color: "#c8913f"; opacity: 0.3 * weather.sand; visible: opacity > 0 }
    Repeater {
        id: specks
        model: weather.sand > 0 ? weather.speckCount : 0
        Image {
            required property int index
            readonly property real flight: weather.time / weather.speckSeconds + 1 - index / specks.count
            readonly property int round: Math.floor(flight)
            readonly property real row: sky.scatter(index + 311 * round, 4)

            source: "dust.svg"
            width: 200 + 320 * sky.scatter(index, 5)
            height: width / 4
            x: (flight - round) * (sky.width + width) - width
            y: row * sky.height - height / 2 + 26 * Math.sin(9 * flight + index)
            opacity: Math.min(1, (specks.count * weather.sand - index) / 4 + weather.sand ** 8)
        }
    }
}
