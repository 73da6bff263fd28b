import QtQuick
import Varnu

// The court, and the pages that it opens in its place.
Item {
    id: court

    readonly property MainCityUI view: MainCityUI {}
    property string page
    // What the bar has opened it for. Closing that leads back to the map.
    property string firstPage

    function open(name) {
        page = firstPage = name
        view.ShowInQueue()
    }
    function back() {
        if (page === firstPage)
            view.close()
        else
            page = firstPage
    }

    anchors.fill: parent
    z: Theme.screenLayer

    ModalScreen {
        view: court.view
        visible: court.page === ""
        title: Theme.text("hero_city")
        contentWidth: 480
        contentHeight: 68 + (court.view.gifts.length > 0 ? 6 : 5) * 88

        Column {
            objectName: "court"
            spacing: 12

            Purse { anchors.horizontalCenter: parent.horizontalCenter; diamonds: court.view.diamonds }
            Repeater {
                model: [
                    { name: "recruit", key: "hero_recruit" }, { name: "dispatch", key: "hero_dispatch" },
                    { name: "hall", key: "hero_hall" }, { name: "gallery", key: "hero_gallery" },
                    { name: "achievements", key: "ui_achievements" }, { name: "gifts", key: "gift_title" }
                ]
                WordButton {
                    required property var modelData

                    objectName: modelData.name
                    width: 480
                    size: 34
                    visible: modelData.name !== "gifts" || court.view.gifts.length > 0
                    text: Theme.text(modelData.key)
                    onActivated: court.page = modelData.name
                }
            }
        }
    }
    Loader {
        anchors.fill: parent
        active: court.view.isOpen
        sourceComponent: ({ recruit, dispatch, hall, gallery, achievements, gifts })[court.page] ?? null
    }
    Component { id: recruit; HeroRecruit { view: court.view; onClosed: court.back() } }
    Component { id: dispatch; HeroDispatch { view: court.view; onClosed: court.back() } }
    Component { id: hall; HeroHall { view: court.view; onClosed: court.back(); onRecruitAsked: court.page = "recruit" } }
    Component { id: gallery; HeroGallery { view: court.view; onClosed: court.back() } }
    Component { id: achievements; AchievementsScreen { topInset: Theme.barHeight; onClosed: court.back() } }
    Component { id: gifts; GiftsSheet { view: court.view; onClosed: court.back() } }
}
