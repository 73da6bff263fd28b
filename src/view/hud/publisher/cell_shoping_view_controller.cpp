/*
 * Turns the shop's offers into maps for QML. A change at the publisher or a new turn marks the
 * view dirty, and UpdateState then builds the list from nothing. An order to take an offer goes
 * straight to the shop and refreshes nothing by itself.
 */
#include "view/hud/publisher/cell_shoping_view_controller.h"

#include "core/game_context.h"
#include "publisher/publisher.h"
#include "shell/common/qt_text.h"
#include "view/hud/publisher/main_city_ui.h"

static QVariantMap ShownOffer(const Shop::Offer& offer)
{
    QStringList icons;
    for (const std::string& id : offer.Resources)
        icons << ToQt(GameContext::Current().ResourcesContext[id].IconId());
    // Null means that the offer has no card to show, which decides its label, bonuses and
    // isObtained.
    const cardInfo* card = Publisher::Instance()->Cards.Find(offer.CardID);
    // Without a card the label is the sum: 100 diamonds and an Amount of 20 read +120. Only an
    // offer with a price of 0 has a counter, such as 1/3 for one taken of three.
    return {{"id", offer.Id},
            {"price", offer.Price},
            {"diamonds", offer.Diamonds},
            {"cardId", offer.CardID},
            {"icons", icons},
            {"label", card ? ToQt(card->Name()) : "+" + QString::number(offer.Diamonds + offer.Amount)},
            {"bonuses", card ? MainCityUI::Bonuses(*card, card->level, card->levelStar) : QVariantList()},
            {"counter", offer.Price ? QString() : QString("%1/%2").arg(offer.Taken()).arg(offer.Limit)},
            {"isObtained", card && offer.IsUsedUp()}};
}

CellShopingViewController::CellShopingViewController(QObject* parent) : ModalView("shop", parent)
{
    On(Publisher::Instance()->Changed, [this] { MarkDirty(); });
    On(GameContext::Current().OnTurn, [this] { MarkDirty(); });
}

void CellShopingViewController::Show()
{
    Publisher::Instance()->Shop.AskForServerTime();
    ModalView::Show();
}

void CellShopingViewController::take(const QString& offerId)
{
    Publisher::Instance()->Shop.Take(offerId.toStdString());
}

void CellShopingViewController::UpdateState()
{
    // Kept up to date even while the panel is closed; the rest is left alone until it is open.
    _hasButton = Shop::HasButton();
    if (!IsActive())
        return;
    const Publisher& publisher = *Publisher::Instance();
    _turnsToTraders = publisher.Shop.TurnsToOffers();
    _diamonds = publisher.User.userDiamond();
    _offers.clear();
    for (const Shop::Offer& offer : publisher.Shop.Offers())
        _offers << ShownOffer(offer);
}
