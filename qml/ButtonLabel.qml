import QtQuick

// The words on a ButtonFace.
TitleText {
    property bool isLit: true

    size: 34
    color: isLit ? "#fff6e0" : "#e4d8c2"
    style: Text.Outline
    styleColor: isLit ? Theme.ink : "#6f665a"
    horizontalAlignment: Text.AlignHCenter
    verticalAlignment: Text.AlignVCenter
}
