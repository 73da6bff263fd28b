import QtQuick
import Varnu

HotKey { key: Qt.Key_Escape }
