import QtQuick
import Varnu

// The land: its ground, what is built on it and the clouds over it.
Rectangle {
    required property MapCamera camera

    color: Theme.green
}
