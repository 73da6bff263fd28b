import QtQuick

GameText {
    size: 52
    font { family: Theme.titleFont; bold: true }
}
