import QtQuick
import Varnu

// A picture on a coloured tile that tells what it stands for. What has not been earned is bare stone.
ButtonWithTooltip {
    id: token

    property url picture
    property string tile: "work_gold"
    property bool isEarned: true

    function painted(source) { return isEarned ? source : UnpaintedPictures.of(source) }

    implicitWidth: 104
    implicitHeight: width
    clicks: false
    background: Image {
        source: token.painted(Pictures.get("IconBackgrounds", token.tile))
        opacity: token.isEarned || token.isTooltipShown ? 1 : 0.5
        mipmap: true

        Image {
            anchors { fill: parent; margins: parent.width / 9 }
            source: token.painted(token.picture)
            fillMode: Image.PreserveAspectFit
            mipmap: true
        }
    }
}
