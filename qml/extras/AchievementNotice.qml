import QtQuick
import Varnu

// Tells of a new achievement for some seconds. The hand goes through it.
Frame {
    objectName: "achievementNotice"
    name: "tooltip"
    height: Theme.barHeight - 6 // any lower, and it covers the title of a tall dialog
    visible: notice.achievementId !== ""
    opacity: notice.alpha
    enabled: false

    AchievementNotification { id: notice }
    Token {
        id: token
        anchors.verticalCenter: parent.verticalCenter
        x: 14
        width: 66
        picture: Pictures.get("IconAchievements", notice.achievementId)
    }
    IconsRichText {
        id: words
        objectName: "words"
        anchors { left: token.right; leftMargin: 14; right: parent.right; rightMargin: 16; verticalCenter: parent.verticalCenter }
        height: parent.height - 14
        markup: "<color=green>" + Theme.text("ui_achievements_unlocked") + "</color> · " + notice.text
        size: 25
        lineHeight: 0.9
        fontSizeMode: Text.Fit
        minimumPixelSize: 16
        verticalAlignment: Text.AlignVCenter
    }
}
