import QtQuick
import Varnu

// A hero's head in the frame of his stars. Without a hero it is an empty place.
ButtonWithTooltip {
    id: tile

    property var hero: ({})
    property bool showsLevel: true
    readonly property bool isFilled: hero.cardId !== undefined

    implicitWidth: 170
    implicitHeight: width
    actsAtOnce: true
    background: Image {
        source: Pictures.file("cards/frames/" + Math.max(0, Math.min(tile.hero.stars ?? 0, 10)))
        scale: tile.clicks && tile.isPointedAt ? 1.04 : 1
        mipmap: true

        Image {
            x: tile.width * 0.11
            y: x
            width: tile.width * 0.78
            height: tile.width * 0.64
            source: tile.isFilled ? Pictures.file("cards/icons/" + tile.hero.cardId) : ""
            fillMode: Image.PreserveAspectCrop
            verticalAlignment: Image.AlignTop
            mipmap: true
        }
        GameText {
            x: tile.width * 0.13
            y: tile.width * 0.75 - height
            visible: tile.isFilled && tile.showsLevel
            text: Theme.text("hero_level", tile.hero.level ?? 0)
            size: 22
            font.bold: true
            style: Text.Outline
            styleColor: Theme.white
        }
    }
}
