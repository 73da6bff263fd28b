import QtQuick
import Varnu

// What stays with the player from game to game.
Item {
    id: extras

    property real topInset: 0
    property string page

    signal closed

    anchors.fill: parent

    Sheet {
        visible: extras.page === ""
        title: Theme.text("ui_extras")
        topInset: extras.topInset
        contentWidth: 480
        contentHeight: entries.height
        onClosed: extras.closed()

        Column {
            id: entries
            spacing: 12
            GameButton { objectName: "achievements"; width: 480; text: Theme.text("ui_achievements"); onClicked: extras.page = objectName }
            GameButton { objectName: "gallery"; width: 480; text: Theme.text("ui_gallery"); onClicked: extras.page = objectName }
        }
    }
    Loader {
        anchors.fill: parent
        active: extras.page === "achievements"
        sourceComponent: AchievementsScreen { topInset: extras.topInset; onClosed: extras.page = "" }
    }
    Loader {
        anchors.fill: parent
        active: extras.page === "gallery"
        sourceComponent: GalleryScreen { topInset: extras.topInset; onClosed: extras.page = "" }
    }
}
