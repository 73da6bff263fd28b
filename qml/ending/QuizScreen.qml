import QtQuick
import Varnu

// Ten questions on the history of the land.
ModalScreen {
    view: QuizController { id: quiz }
    title: quiz.header
    contentWidth: 1240
    contentHeight: quiz.page === "results" ? 560 : 740

    Item {
        objectName: "quiz"

        QuizPage {
            visible: quiz.page === "intro"
            fresco: "pyramid_text"
            message: Theme.text("ui_quiz_intro")
            options: [Theme.text("ui_quiz_start")]
            onChosen: { Sounds.click(); quiz.StartQuiz() }
        }
        QuizPage {
            visible: quiz.page === "question"
            fresco: quiz.fresco
            message: quiz.message
            options: quiz.options
            onChosen: (option) => quiz.answer(option)
        }
        QuizResults { visible: quiz.page === "results"; view: quiz }
    }
}
