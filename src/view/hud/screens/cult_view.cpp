/*
 * Works out what a god's card and description show from the state of his cult. Three questions are
 * kept apart: whether he is known, whether the offering can be paid, and whether he can be
 * honoured now, which also depends on a running blessing. Of() and Description() build on the same
 * helpers, so card and text agree about price and lock.
 */
#include "view/hud/screens/cult_view.h"

#include "core/rules/global.h"
#include "core/settings/localization_manager.h"
#include "core/base/math_utility.h"
#include "shell/common/sprite_providers.h"
#include "shell/common/qt_text.h"
#include "world/resource_texts.h"

namespace {

bool CanBePaid(const CultContext& cult)
{
    // Being free of charge lifts only the need for resources; the cult must be available in either
    // case.
    return cult.Available() && (cult.IsEnoughResources() || cult.IsZeroPriceEnabled());
}

/// Not known to the people yet, as against out of reach for the moment.
bool IsUnknown(const CultContext& cult)
{
    // Osiris counts as known once his technology is explored, even while he is unavailable.
    // Likewise a god who has reached his limit for the turn is not shown as locked.
    const bool isKnownOsiris = cult.ID() == Consts::Cults::Osiris && cult.RequiredTechExplored();
    return !cult.Available() && !cult.HonorPerTurnLimit() && !isKnownOsiris;
}

std::string PricesOf(const CultContext& cult)
{
    std::string text;
    for (const auto& [resourceId, base] : cult.Prices()) {
        // A free offering is priced at 0 for each resource, so the amounts are still listed, as
        // zeros. Otherwise the base price goes through WorshipPrice() first, and both the figure
        // and the red mark use that result.
        const float price = cult.IsZeroPriceEnabled() ? 0 : cult.WorshipPrice(base);
        const std::string amount = MathUtility::ToPlainText(price);
        const bool canPay = GameContext::Current().ResourcesContext.CanPay(resourceId, price);
        text += ' ' + ResourceTexts::WithIcon(canPay ? amount : "<color=red>" + amount + "</color>", resourceId);
    }
    return text;
}

/// A blessing that lasts is told also when the offering has emptied the stores.
std::string_view StateKey(const CultContext& cult)
{
    // The order decides which text wins: the limit of the turn comes before a running blessing,
    // and that before the question of payment.
    if (cult.HonorPerTurnLimit())
        return "ui_cult_honoured_this_turn";
    if (cult.IsBlessingActive())
        return "ui_cult_blessing_active";
    return CanBePaid(cult) ? "ui_cult_available" : "ui_cult_not_available";
}

}

CultView CultView::Of(const CultContext& cult)
{
    return {.key = ToQt(cult.ID()),
            .Name = ToQt(LM(cult.Name())),
            .Picture = QUrl::fromLocalFile(CultIconProvider::GetIcon(ToQt(cult.ImageId()))),
            .Price = ToQt(PricesOf(cult)),
            .CanBeHonored = CanBeHonoredNow(cult),
            .IsLocked = IsUnknown(cult),
            .IsBlessing = cult.IsBlessingActive()};
}

bool CultView::CanBeHonoredNow(const CultContext& cult)
{
    // A running blessing bars a new offering to the other gods, but not to Seth. He can therefore
    // be described as having an active blessing and still be open to honouring.
    return CanBePaid(cult) && (cult.ID() == Consts::Cults::Seth || !cult.IsBlessingActive());
}

std::string CultView::Description(const CultContext& cult)
{
    std::string text = LM(StateKey(cult)) + '\n';
    if (!cult.Prices().empty())
        text += LM("ui_cult_prices") + PricesOf(cult) + '\n';
    text += LM(cult.ShortDescription()) + "\n\n" + Global::GetCultBonusText(cult.ID(), false);
    // The requirement is named only while the god is unknown, and only if it matches a technology
    // of this game.
    if (const TechContext* tech = FindIn(GameContext::Current().Techs, cult.Requirement()); tech && IsUnknown(cult))
        text += '\n' + LM("ui_cult_requirements", tech->Name());
    return text;
}
