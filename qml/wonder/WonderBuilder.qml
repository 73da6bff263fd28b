import QtQuick
import Varnu

// The plan of a tomb: the ways to build it, how it will look, and what it will cost and bring.
ModalScreen {
    view: WonderBuilderController { id: builder }
    title: builder.header
    contentWidth: 1560
    contentHeight: 830
    canClose: false

    Item {
        objectName: "wonderBuilder"

        Rectangle {
            id: drawing
            anchors { left: parent.left; top: parent.top }
            width: Math.min(parent.width - 860, (parent.height - buttons.height - 24) * 15 / 14)
            height: previews.height + 8
            color: Theme.ink
            Column {
                id: previews
                x: 4; y: 4
                width: parent.width - 8
                Repeater {
                    model: 2
                    Image {
                        required property int index
                        width: previews.width
                        height: width * 7 / 15
                        source: Pictures.get("frescs", index === 0 ? builder.topPreview : builder.bottomPreview)
                        mipmap: true
                    }
                }
            }
        }
        Grid {
            id: options
            anchors { left: drawing.right; leftMargin: 40; right: parent.right; top: parent.top }
            columns: 2
            columnSpacing: width - 2 * sizes.width
            rowSpacing: 8

            WonderOptions { id: sizes; view: builder; group: WonderBuilderController.Size; title: Theme.text("ui_wonder_settings_size") }
            WonderOptions { view: builder; group: WonderBuilderController.Form; title: Theme.text("ui_wonder_settings_form") }
            WonderOptions { view: builder; group: WonderBuilderController.Finish; title: Theme.text("ui_wonder_settings_finish") }
            WonderOptions { view: builder; group: WonderBuilderController.Gallery; title: Theme.text("ui_wonder_settings_gallery") }
        }
        Rectangle {
            id: rule
            anchors { left: options.left; right: options.right; top: options.bottom; topMargin: 8 }
            height: 3
            color: Theme.ochre
        }
        Column {
            anchors { left: options.left; right: options.right; top: rule.bottom; topMargin: 16 }
            spacing: 4
            IconsRichText { objectName: "cost"; width: parent.width; size: 28; markup: builder.settingsInfo }
            IconsRichText { width: parent.width; size: 28; markup: builder.rentInfo }
            IconsRichText { width: parent.width; size: 28; markup: builder.message }
        }
        Row {
            id: buttons
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            spacing: 40
            WordButton {
                objectName: "toDefault"
                width: 420
                text: Theme.text("ui_wonder_button_to_default")
                tooltip: Theme.text("ui_wonder_button_to_default_tooltip")
                onActivated: builder.resetToDefault()
            }
            WordButton {
                objectName: "begin"
                width: 420
                isRed: true
                text: Theme.text("ui_wonder_button_begin")
                tooltip: Theme.text("ui_wonder_button_begin_tooltip")
                onActivated: builder.begin()
            }
        }
    }
}
