import QtQuick
import Varnu

// The player in his rank, before what he has built.
Image {
    id: fresco

    required property ScoresView view

    height: width * 560 / 1200
    source: view.fresco
    mipmap: true

    Image {
        x: parent.width * 0.19 - width / 2
        width: parent.width / 2
        height: parent.height
        source: fresco.view.figures
        mipmap: true
    }
}
