import QtQuick
import Varnu

// The window and the quality of its picture.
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

    Row {
        Repeater {
            model: ["windowed", "vsync"]
            GameSwitch {
                required property string modelData

                width: panels.width / 2
                objectName: modelData
                text: Theme.text("ui_graphics_" + modelData)
                checked: GraphicsView.chosen[modelData] > 0
                onClicked: Sounds.click()
                onToggled: GraphicsView.choose(modelData, checked ? 1 : 0)
            }
        }
    }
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
