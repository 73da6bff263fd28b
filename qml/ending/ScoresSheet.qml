import QtQuick
import Varnu

// The final scores: at the left the player before what he has built, at the right the reckoning.
Loader {
    anchors.fill: parent
    active: scores.isShown
    sourceComponent: Sheet {
        id: sheet

        objectName: "scores"
        title: Theme.text("general_scores_title")
        topInset: Theme.barHeight
        contentWidth: 1640
        contentHeight: answers.y + answers.height
        canClose: scores.canClose
        onClosed: scores.pressRedCross()

        Column {
            id: verdict
            anchors.verticalCenter: reckoning.verticalCenter
            width: parent.width * 0.52
            spacing: 20

            ScoresFresco { width: parent.width; view: scores }
            TitleText {
                objectName: "verdict"
                width: parent.width
                text: scores.message
                size: 36
                color: Theme.blue
                wrapMode: Text.Wrap
                horizontalAlignment: Text.AlignHCenter
            }
            Row {
                anchors.horizontalCenter: parent.horizontalCenter
                spacing: 10
                Repeater {
                    model: scores.cards
                    Token {
                        required property var modelData
                        required property int index

                        objectName: "card" + index
                        width: 96
                        tile: "work_yellow"
                        picture: Pictures.get("icons", modelData.icon)
                        tooltip: modelData.tooltip
                    }
                }
            }
        }
        Column {
            id: reckoning
            x: verdict.width + 36
            width: parent.width - x

            ScoreRow { name: Theme.text("general_scores_prologue"); score: scores.prologueScore }
            Repeater {
                model: scores.trials
                ScoreRow {
                    required property var modelData

                    name: modelData.name
                    status: modelData.status
                    score: modelData.score
                    medal: modelData.medal
                }
            }
            Item { width: 1; height: 16 }
            Row {
                spacing: 12
                ScoresTotal { width: reckoning.width - share.width - 12; markup: scores.total }
                ShareButton {
                    id: share
                    y: 2
                    verdict: scores.message
                    result: Column {
                        spacing: 16
                        ScoresFresco { anchors.horizontalCenter: parent.horizontalCenter; width: 980; view: scores }
                        ScoresTotal { anchors.horizontalCenter: parent.horizontalCenter; width: 980; markup: scores.total }
                    }
                }
            }
        }
        Answers { id: answers; y: reckoning.height + 28; width: parent.width; view: scores }
    }

    ScoresView { id: scores }
}
