import QtQuick
import Varnu

// The grade, and a card for each question that tells what was right.
Column {
    id: results

    required property QuizController view

    anchors.verticalCenter: parent.verticalCenter
    width: parent.width
    spacing: 26

    TitleText {
        objectName: "quizScore"
        anchors.horizontalCenter: parent.horizontalCenter
        text: results.view.scoreLabel
        size: 38
        color: Theme.blue
    }
    Row {
        anchors.horizontalCenter: parent.horizontalCenter
        spacing: 10
        Repeater {
            model: results.visible ? 10 : 0
            Token {
                required property int index

                width: 84
                picture: Pictures.get("icons", results.view.gradeIcon)
                isEarned: index < results.view.score
                hoverEnabled: false
            }
        }
    }
    GameText {
        width: parent.width
        text: results.view.message
        wrapMode: Text.Wrap
        horizontalAlignment: Text.AlignHCenter
    }
    Row {
        anchors.horizontalCenter: parent.horizontalCenter
        spacing: 10
        Repeater {
            model: results.view.answers
            Token {
                required property var modelData
                required property int index

                objectName: "answered" + index
                tile: modelData.isRight ? "work_green" : "work_red"
                picture: Pictures.get("icons", modelData.icon)
                tooltip: modelData.review
            }
        }
    }
    GameButton {
        objectName: "leaveQuiz"
        anchors.horizontalCenter: parent.horizontalCenter
        isRed: true
        text: Theme.text("ui_continue")
        onClicked: results.view.close()
    }
}
