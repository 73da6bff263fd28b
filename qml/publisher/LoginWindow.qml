import QtQuick
import Varnu

// Asks the player to sign in with the account of the store.
Sheet {
    id: login

    readonly property ServicesView view: Program.services

    title: Theme.text("login_title")
    contentWidth: 760
    contentHeight: column.height
    canClose: false

    Column {
        id: column
        width: parent.width
        spacing: 28

        GameText { width: parent.width; text: Theme.text("login_text"); wrapMode: Text.Wrap; horizontalAlignment: Text.AlignHCenter }
        GameSwitch {
            objectName: "terms"
            anchors.horizontalCenter: parent.horizontalCenter
            text: Theme.text("login_terms")
            checked: login.view.areTermsAccepted
            onToggled: login.view.acceptTerms(checked)
        }
        GameText {
            objectName: "termsNeeded"
            width: parent.width
            visible: login.view.areTermsAskedFor
            text: Theme.text("login_terms_needed")
            color: Theme.red
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
        }
        Row {
            anchors.horizontalCenter: parent.horizontalCenter
            spacing: 40
            GameButton { objectName: "logIn"; isRed: true; text: Theme.text("login_title"); onClicked: login.view.logIn() }
            GameButton { text: Theme.text("ui_quit"); onClicked: Qt.quit() }
        }
    }
}
