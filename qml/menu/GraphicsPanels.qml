import QtQuick
import Varnu

// The size of the picture and its quality.
Column {
    id: panels

    readonly property string off: Theme.text("ui_graphics_off")
    readonly property var entries: ({
        resolution: GraphicsView.resolutions,
        display: GraphicsView.displays,
        quality: ["1", "2", "3", "4", "5", "6"],
        anti_aliasing: [off, "2×", "4×", "8×"],
        anisotropic: [off, "2×", "4×", "8×", "16×"],
        textures: ["1", "1/2", "1/4", "1/8"],
        shadows: [off, Theme.text("ui_graphics_shadows_hard"), Theme.text("ui_graphics_shadows_all")],
        shadow_resolution: ["1", "2", "3"]
    })

    spacing: 4

    GraphicsSwitch { objectName: "vsync"; width: parent.width }
    Repeater {
        model: ["resolution", "display", "quality", "anti_aliasing", "anisotropic", "textures", "shadows", "shadow_resolution"]
        SettingRow {
            required property string modelData

            name: modelData
            label: Theme.text("ui_graphics_" + name) + (Theme.isChinese ? "：" : ": ") + panels.entries[name][value]
            to: panels.entries[name].length - 1
            value: GraphicsView.chosen[name]
            onMoved: (index) => GraphicsView.choose(name, index)
        }
    }
}
