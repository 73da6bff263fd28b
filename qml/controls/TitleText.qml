import QtQuick
import Varnu

GameText {
    size: 52
    font { family: Theme.titleFont; bold: true }
}
