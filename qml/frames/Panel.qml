import QtQuick
import Varnu

// A frame that keeps clicks, drags and the wheel from what lies behind it.
Frame {
    Shield {}
}
