import QtQuick
import Varnu

// Tells of a new achievement for some seconds. The hand goes through it.
Frame {
    objectName: "achievementNotice"
    name: "tooltip"
    width: words.x + Math.ceil(words.contentWidth) + 30
    height: Math.max(token.height, words.height) + 40
    visible: notice.achievementId !== ""
    opacity: notice.alpha
    enabled: false

    AchievementNotification { id: notice }
    Token {
        id: token
        anchors.verticalCenter: parent.verticalCenter
        x: 22
        width: 92
        picture: Pictures.get("IconAchievements", notice.achievementId)
    }
    IconsRichText {
        id: words
        objectName: "words"
        anchors.verticalCenter: parent.verticalCenter
        x: 132
        width: 560
        markup: notice.text
        size: 27
    }
}
