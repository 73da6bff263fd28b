import QtQuick
import Varnu

// The score of the quiz in words, and as ten signs of which that many are painted.
Column {
    id: grade

    required property QuizController view

    spacing: 26

    TitleText {
        objectName: "quizScore"
        anchors.horizontalCenter: parent.horizontalCenter
        text: grade.view.scoreLabel
        size: 38
        color: Theme.blue
    }
    Row {
        anchors.horizontalCenter: parent.horizontalCenter
        spacing: 10
        Repeater {
            model: grade.visible ? 10 : 0
            Token {
                required property int index

                width: 84
                picture: Pictures.get("icons", grade.view.gradeIcon)
                isEarned: index < grade.view.score
                hoverEnabled: false
            }
        }
    }
}
