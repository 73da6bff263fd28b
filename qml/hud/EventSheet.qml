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
        readonly property real heightAbove: Math.min(widthAbove / shape, storyRoom - gap - Math.max(measure.height, mostWords))
        readonly property real heightBeside: Math.min(storyRoom, 660, (shape > 1.5 ? 0.4 * roomWidth : 480) / shape)
        readonly property bool isAbove: shape > 0 && !dialog.isFrescoBeside && heightAbove >= Math.min(330, heightBeside)
        readonly property bool isBeside: shape > 0 && !isAbove
        // While a page is open, fewer words leave its answers where they are, or a second press would meet another one.
        property real mostWords: 0
        property real highestStory: 0
        readonly property real storyHeight: Math.max(message.height, isBeside ? fresco.height : 0)

        function beginPage() {
            mostWords = measure.height
            highestStory = storyHeight
        }

        objectName: "event"
        title: dialog.header
        topInset: Theme.barHeight
        contentWidth: isBeside ? fresco.width + 2 * gap + 780 : widthAbove
        contentHeight: answers.y + answers.height
        canClose: dialog.canClose
        closesByEscape: false
        onClosed: dialog.pressRedCross()
        onTitleChanged: Qt.callLater(beginPage)
        onRoomHeightChanged: Qt.callLater(beginPage)
        onRoomWidthChanged: Qt.callLater(beginPage)
        onStoryHeightChanged: highestStory = Math.max(highestStory, storyHeight)

        EscapeKey { onPressed: dialog.pressEscape() }
        IconsRichText {
            id: measure
            visible: false
            width: sheet.widthAbove - 24
            markup: dialog.message
            size: message.size
            onHeightChanged: sheet.mostWords = Math.max(sheet.mostWords, height)
        }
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
            height: Math.min(Math.max(sheet.storyHeight, sheet.highestStory), sheet.storyRoom - y)
            contentHeight: message.height

            Connections { target: dialog; function onHidden() { story.cancelFlick(); story.contentY = 0 } }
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
            onCountChanged: Qt.callLater(sheet.beginPage)
        }
    }

    EventDialogView { id: dialog }
}
