import QtQuick
import Varnu

// The answers of a dialog and its close button, in centred rows of up to three.
Item {
    id: answers

    required property EventDialogView view
    readonly property int count: choices.count + (view.hasCloseButton ? 1 : 0)
    property Item story: null
    // The key of the order that is in force.
    property int held: -1
    property int columns: count === 4 ? 2 : Math.max(1, Math.min(count, 3))
    readonly property real stepX: Math.min((width + 12) / columns, choices.count > 0 ? 540 : 340)
    readonly property real stepY: 84

    function xOf(index) {
        const inRow = Math.min(columns, count - index + index % columns)
        return (width + 12 - inRow * stepX) / 2 + index % columns * stepX
    }
    function yOf(index) { return Math.floor(index / columns) * stepY }

    height: Math.max(0, Math.ceil(count / columns) * stepY - 8)

    Repeater {
        id: choices
        model: answers.view.answers
        WordButton {
            required property int key
            required property string words
            required property string outcome
            required property bool isLocked

            objectName: "answer" + key
            x: answers.xOf(key)
            y: answers.yOf(key)
            width: answers.stepX - 12
            text: words
            tooltip: outcome
            story: answers.story
            interactable: !isLocked
            isHeld: key === answers.held
            onActivated: answers.view.answer(key)
        }
    }
    WordButton {
        objectName: "closeEvent"
        x: answers.xOf(choices.count)
        y: answers.yOf(choices.count)
        width: answers.stepX - 12
        visible: answers.view.hasCloseButton
        isRed: true
        text: Theme.text("ui_close_button")
        tooltip: choices.count > 0 ? Theme.text("ui_close_button_tooltip") : ""
        story: answers.story
        actsAtOnce: true
        interactable: answers.view.canClose
        onActivated: answers.view.pressClose()
    }
}
