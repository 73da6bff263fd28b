import QtQuick
import Varnu

// The words on a ButtonFace.
TitleText {
    property bool isLit: true

    size: 34
    color: isLit ? "#fff6e0" : "#e4d8c2"
    style: Theme.isChinese ? Text.Normal : Text.Outline // it would drown the fine strokes
    styleColor: isLit ? Theme.ink : "#6f665a"
    horizontalAlignment: Text.AlignHCenter
    verticalAlignment: Text.AlignVCenter
}
