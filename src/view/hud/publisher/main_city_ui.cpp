/*
 * Turns card definitions, the player's heroes and the gifts into maps for QML, and passes the
 * player's orders on to the publisher's classes. A change there marks the view dirty, and
 * UpdateState builds the maps anew. Kinds and copies share ShownCard; a copy adds the stamp by
 * which sell, dispatch and recall find it.
 */
#include "view/hud/publisher/main_city_ui.h"

#include "core/game_context.h"
#include "core/settings/global_state.h"
#include "publisher/publisher.h"
#include "publisher/shop/more_ui.h"
#include "shell/common/qt_text.h"

namespace {

CardInfoController& Cards()
{
    return Publisher::Instance()->Cards;
}

QStringList PictureNames(const std::vector<std::string>& names)
{
    QStringList list;
    std::ranges::transform(names, std::back_inserter(list), ToQt);
    return list;
}

// Level and stars are passed in because one definition serves the gallery as well as every copy,
// each with its own progress.
QVariantMap ShownCard(const cardInfo& card, int level, int stars)
{
    return {{"cardId", card.cardID},
            {"name", ToQt(card.Name())},
            {"title", ToQt(card.Title())},
            {"level", level},
            {"levelMax", card.levelMax},
            {"stars", stars},
            {"starsMax", card.levelStarMax},
            {"bonuses", MainCityUI::Bonuses(card, level, stars)},
            {"materials", PictureNames(card.MaterialsAfter(level))},
            {"starMaterials", PictureNames(card.upStarMaterials)}};
}

QVariantMap ShownCopy(const HeroInfo* hero)
{
    // An empty slot gives an empty map and so keeps its place in the list of two.
    if (!hero)
        return {};
    // The hero brings only its progress; name, limits and materials come from the definition,
    // which must exist for its cardID.
    QVariantMap copy = ShownCard(*Cards().Find(hero->cardID), hero->level, hero->levelStar);
    copy["stamp"] = ToQt(hero->Stamp());
    return copy;
}

}

MainCityUI::MainCityUI(QObject* parent) : ModalView("city", parent)
{
    On(Publisher::Instance()->Changed, [this] { MarkDirty(); });
}

void MainCityUI::UpdateState()
{
    Publisher& publisher = *Publisher::Instance();
    _diamonds = publisher.User.userDiamond();
    _dispatched = {ShownCopy(Cards().Dispatched(0)), ShownCopy(Cards().Dispatched(1))};
    _gifts.clear();
    // A gift's Option is both its id and its key in GlobalState, where any number but 0 means
    // claimed.
    for (const MoreUI::Page& page : MoreUI(publisher).Pages())
        _gifts << QVariantMap{{"id", ToQt(page.Option)},
                              {"title", ToQt(page.Title)},
                              {"isClaimed", GlobalState::Instance().getInt(page.Option) != 0}};

    QVariantList gallery, hall;
    for (const cardInfo& card : Cards().Definitions()) {
        // A kind is shown at level 1 with the stars of its definition, whatever the player's own
        // copies have reached.
        QVariantMap kind = ShownCard(card, 1, card.levelStar);
        kind["isOwned"] = std::ranges::count(publisher.User.heroInfo(), card.cardID, &HeroInfo::cardID) > 0;
        // Prepending turns the order round: definitions A, B, C are shown as C, B, A.
        gallery.prepend(kind);
    }
    for (const HeroInfo& hero : Cards().Hall())
        hall << ShownCopy(&hero);
    // Equal lists are not assigned again and send no cardsChanged. Diamonds, dispatched heroes and
    // gifts are already set by now, so returning here loses nothing.
    if (gallery == _gallery && hall == _hall)
        return;
    _gallery = gallery;
    _hall = hall;
    emit cardsChanged();
}

QVariantList MainCityUI::Pools() const
{
    QVariantList pools;
    for (const int chance : CardInfoController::PoolChances) {
        // Pools and chances are matched by position: the number of pools built so far is the
        // index, 0 for the first chance. The settings therefore need at least as many lists as
        // there are chances.
        const auto& ids = Publisher::Instance()->Settings.summoning.at(std::size_t(pools.size())).cardId;
        pools << QVariantMap{{"chance", chance}, {"cardIds", QVariantList(ids.begin(), ids.end())}};
    }
    return pools;
}

int MainCityUI::RecruitPrice()
{
    return CardInfoController::RecruitPrice;
}

int MainCityUI::SalePrice()
{
    return UserInfo::SalePrice;
}

QVariantList MainCityUI::Bonuses(const cardInfo& card, int level, int stars)
{
    QVariantList bonuses;
    // All six resources are listed in this order, also those that the card does not give. A bonus
    // of 1.5 reads + 1.50, a resource not given + 0.
    for (const char* id : {"food", "production", "luxury", "army", "culture", "authority"}) {
        const bool isGiven = std::ranges::count(card.cardType, id) > 0;
        bonuses << QVariantMap{{"icon", ToQt(GameContext::Current().ResourcesContext[id].IconId())},
                               {"amount", "+ " + (isGiven ? QString::number(card.Bonus(level, stars), 'f', 2) : "0")},
                               {"isGiven", isGiven}};
    }
    return bonuses;
}

QVariantMap MainCityUI::recruit()
{
    // The new copy is read from the end of the player's list, so this depends on the summoning
    // appending it there.
    return Cards().StartBasicSummoning() ? ShownCopy(&Publisher::Instance()->User.heroInfo().back()) : QVariantMap();
}

void MainCityUI::sell(const QString& stamp)
{
    Publisher::Instance()->User.DelectCardInnfoXml(stamp.toStdString());
}

void MainCityUI::dispatch(const QString& stamp)
{
    Cards().AddRoleInfo(stamp.toStdString());
}

void MainCityUI::recall(const QString& stamp)
{
    Cards().Recall(stamp.toStdString());
}

void MainCityUI::visit(const QString& giftId)
{
    MoreUI(*Publisher::Instance()).Visit(giftId.toStdString());
    // Whether a gift is claimed is read from GlobalState, which this view does not listen to, so
    // it asks for the refresh itself.
    MarkDirty();
}
