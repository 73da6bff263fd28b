import QtQuick
import Varnu

// A wall painting with its story over the whole window, and below them what its owner puts there.
Rectangle {
    id: page

    property string fresco
    property string title
    property string story
    default property alias foot: foot.data

    color: Theme.night

    Shield {}
    Stage {
        id: stage
        Band { anchors.top: parent.top }
        Column {
            anchors.centerIn: parent
            width: Math.min(1500, parent.width - 120)
            spacing: 24

            Image {
                // A long story takes its room from the picture.
                height: Math.min(620, stage.height - 200 - heading.height - words.height - foot.height)
                width: height * 1200 / 560
                anchors.horizontalCenter: parent.horizontalCenter
                source: Pictures.get("frescs", page.fresco)
                visible: status === Image.Ready
            }
            TitleText {
                id: heading
                width: parent.width
                text: page.title
                visible: text !== ""
                color: Theme.gold
                size: 40
                horizontalAlignment: Text.AlignHCenter
            }
            GameText {
                id: words
                width: parent.width
                text: page.story
                visible: text !== ""
                color: Theme.white
                wrapMode: Text.Wrap
                horizontalAlignment: Text.AlignHCenter
            }
            Item { id: foot; width: parent.width; height: 84 }
        }
        Band { anchors.bottom: parent.bottom }
    }
}
