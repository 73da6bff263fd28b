import QtQuick
import Varnu

// The main menu before the great wall painting.
Scene {
    id: menu

    readonly property MenuView view: Program.menu
    property string chosen // the screen that the player has opened
    readonly property string page: view.notice !== "" ? "notice"
                                 : Program.services.isLoginShown || !Program.services.isMenuShown ? "login"
                                 : Program.newGame.shown ? "newGame"
                                 : view.asksTutorial || view.confirmsNoTutorial ? "tutorial"
                                 : saves.active ? "load" : chosen

    isReady: wall.status !== Image.Loading && sign.status !== Image.Loading

    Image {
        id: wall
        anchors.fill: parent
        asynchronous: true
        source: Pictures.get("backgrounds", "main_menu_background")
        fillMode: Image.PreserveAspectCrop
    }
    Stage {
        visible: menu.view.shown && !Program.credits.shown

        Image {
            id: sign
            anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: 78 }
            width: 800
            fillMode: Image.PreserveAspectFit
            visible: menu.page === ""
            asynchronous: true
            source: Pictures.get("logos", "logo_title")
        }
        Column {
            anchors { horizontalCenter: parent.horizontalCenter; top: sign.bottom; topMargin: 10 }
            spacing: 10
            visible: menu.page === ""

            Repeater {
                model: [
                    { name: "newGame", key: "ui_new_game" }, { name: "load", key: "ui_load" },
                    { name: "settings", key: "ui_settings" }, { name: "language", key: "ui_language" },
                    { name: "extras", key: "ui_extras" }, { name: "credits", key: "ui_credits" },
                    { name: "quit", key: "ui_quit" }
                ]
                GameButton {
                    required property var modelData
                    required property int index

                    objectName: modelData.name
                    width: 420
                    isRed: index === 0
                    text: Theme.text(modelData.key)
                    enabled: modelData.name !== "load" || menu.view.canLoad
                    onClicked: menu.press(modelData.name)
                }
            }
        }
        GameText {
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 4 }
            objectName: "version"
            visible: menu.page === ""
            text: Theme.text("ui_copyright") + " " + Program.version
            size: 20
            color: Theme.white
            style: Text.Outline
            styleColor: Theme.ink
        }
        MenuCorner { x: 60; y: 90; visible: menu.page === "" }

        Loader { anchors.fill: parent; active: menu.page === "login"; sourceComponent: LoginWindow {} }
        Loader { anchors.fill: parent; active: menu.page === "newGame"; sourceComponent: NewGameScreen {} }
        Loader { anchors.fill: parent; active: menu.page === "settings"; sourceComponent: SettingsScreen { onClosed: menu.chosen = "" } }
        Loader { anchors.fill: parent; active: menu.page === "language"; sourceComponent: LanguageScreen { onClosed: menu.chosen = "" } }
        Loader { anchors.fill: parent; active: menu.page === "extras"; sourceComponent: ExtrasScreen { onClosed: menu.chosen = "" } }
        SaveLoadScreen { id: saves; onActiveChanged: menu.view.updateButtons() }
        TutorialQuestion { anchors.fill: parent; view: menu.view }
        NoticeSheet {
            title: menu.view.noticeTitle
            message: menu.view.notice
            buttons: menu.view.noticeButtons
            onAnswered: (button) => menu.view.answerNotice(button)
        }
    }
    CreditsScreen { anchors.fill: parent; visible: Program.credits.shown }

    function press(name) {
        switch (name) {
        case "newGame": return view.newGame()
        case "load": return saves.view.showLoad()
        case "credits": return Program.credits.show()
        case "quit": return Qt.quit()
        default: chosen = name
        }
    }
}
