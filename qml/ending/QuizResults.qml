import QtQuick
import Varnu

// The grade, and a card for each question that tells what was right.
Column {
    id: results

    required property QuizController view

    anchors.verticalCenter: parent.verticalCenter
    width: parent.width
    spacing: 26

    QuizGrade { width: parent.width; view: results.view }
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
    Row {
        anchors.horizontalCenter: parent.horizontalCenter
        spacing: 20
        ShareButton {
            verdict: results.view.message
            result: Column {
                spacing: 22
                Image { width: parent.width; height: 330; source: Pictures.get("frescs", "pyramid_text"); fillMode: Image.PreserveAspectFit; mipmap: true }
                QuizGrade { width: parent.width; view: results.view }
            }
        }
        GameButton { objectName: "leaveQuiz"; isRed: true; text: Theme.text("ui_continue"); onClicked: results.view.close() }
    }
}
