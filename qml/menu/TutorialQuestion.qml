import QtQuick
import Varnu

// Asks a newcomer who has chosen a hard start whether to be taught all the same.
Item {
    id: asking

    required property MenuView view

    NoticeSheet {
        title: Theme.text("tutorial_question_title")
        message: asking.view.asksTutorial ? Theme.text("tutorial_question_text") : ""
        buttons: [Theme.text("tutorial_question_teach"), Theme.text("tutorial_question_alone"), Theme.text("tutorial_question_restart")]
        onAnswered: (button) => {
            switch (button) {
            case 0: return asking.view.answerTutorial(true)
            case 1: return asking.view.declineTutorial()
            default: asking.view.changeStart()
            }
        }
    }
    Confirmation {
        shown: asking.view.confirmsNoTutorial
        title: Theme.text("tutorial_confirm_title")
        question: Theme.text("tutorial_confirm_text")
        onAccepted: asking.view.answerTutorial(false)
        onRejected: asking.view.askTutorialAgain()
    }
}
