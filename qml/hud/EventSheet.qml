import QtQuick
import Varnu

// What an event tells, and the player's answers. The painting takes the room that words and answers leave; when
// that is too little it moves beside the words, and words that still do not fit scroll.
Loader {
    anchors.fill: parent
    active: dialog.isShown
    sourceComponent: Sheet {
        id: sheet

        readonly property real gap: 22
        readonly property real shape: dialog.frescoShape
        readonly property real storyRoom: roomHeight - answers.height - gap
        readonly property real widthAbove: shape > 0 || answers.count > 2 ? 1120 : 900
        readonly property real heightAbove: Math.min(widthAbove / shape, storyRoom - gap - Math.max(measure.height, leastWords))
        readonly property real heightBeside: Math.min(storyRoom, 660, (shape > 1.5 ? 0.4 * roomWidth : 480) / shape)
        readonly property bool isAbove: shape > 0 && !dialog.isFrescoBeside && heightAbove >= Math.min(330, heightBeside)
        readonly property bool isBeside: shape > 0 && !isAbove
        // Once an answer was pressed, fewer words leave it where it is, or a second press would meet another one.
        property real leastWords: 0
        property real leastStory: 0

        function keepPlaces() {
            leastWords = Math.max(measure.height, leastWords)
            leastStory = story.height
        }
        function forgetPlaces() {
            leastWords = 0
            leastStory = 0
        }

        objectName: "event"
        title: dialog.header
        topInset: Theme.barHeight
        contentWidth: isBeside ? fresco.width + 2 * gap + 780 : widthAbove
        contentHeight: answers.y + answers.height
        canClose: dialog.canClose
        closesByEscape: false
        onClosed: dialog.pressRedCross()
        onTitleChanged: forgetPlaces()
        onRoomWidthChanged: forgetPlaces()
        onRoomHeightChanged: forgetPlaces()

        EscapeKey { onPressed: dialog.pressEscape() }
        IconsRichText { id: measure; visible: false; width: sheet.widthAbove - 24; markup: dialog.message; size: message.size }
        Fresco {
            id: fresco
            view: dialog
            x: sheet.isAbove ? (parent.width - width) / 2 : 0
            width: height * sheet.shape
            height: sheet.isAbove ? sheet.heightAbove : sheet.isBeside ? sheet.heightBeside : 0
            y: sheet.isBeside ? Math.max(0, (story.height - height) / 2) : 0
        }
        Scroller {
            id: story
            x: sheet.isBeside ? fresco.width + 2 * sheet.gap : 0
            y: sheet.isAbove ? fresco.height + sheet.gap : 0
            width: parent.width - x
            height: Math.min(Math.max(message.height, sheet.isBeside ? fresco.height : 0, sheet.leastStory), sheet.storyRoom - y)
            contentHeight: message.height

            Connections {
                target: dialog
                function onAnswering() { sheet.keepPlaces() }
                function onHidden() { story.cancelFlick(); story.contentY = 0; sheet.forgetPlaces() }
            }
            IconsRichText {
                id: message
                objectName: "eventMessage"
                x: sheet.isBeside ? 0 : 12
                y: Math.max(0, (story.height - height) / 2)
                width: story.width - 24
                markup: dialog.message
                size: 28
                horizontalAlignment: !sheet.isBeside && measure.height < 3 * measure.size ? Text.AlignHCenter : Text.AlignLeft
            }
        }
        Answers {
            id: answers
            y: story.y + story.height + sheet.gap
            width: parent.width
            view: dialog
            story: message
            onCountChanged: sheet.forgetPlaces()
        }
    }

    EventDialogView { id: dialog }
}
