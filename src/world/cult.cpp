/*
 * Decides whether a god can be worshipped, what it costs, and carries the worship out. Honor is
 * the centre: it asks Available and IsEnoughResources, deals with a blessing that still runs, pays
 * through Pay and puts the god's event in the queue. Prices are never stored as paid; WorshipPrice
 * derives them from the base price and the WorshipDiscount, which Pay raises for the next time.
 */
#include "world/cult.h"

#include "core/base/consts.h"
#include "core/base/describe.h"
#include "core/rules/global.h"
#include "core/base/log.h"
#include "core/base/math_utility.h"
#include "events/engine/game_event_controller.h"
#include "events/engine/globals.h"

template const ClassInfo& ClassOf<Cult>();
template const ClassInfo& ClassOf<CultResource>();

namespace {

using Cults = Consts::Cults;

// Gods that are not listed here can be honoured again in the same turn.
constexpr std::string_view OnceATurn[] = {Cults::Seth, "seshat", Cults::Hathor, Cults::Thoth, Cults::Osiris};
constexpr float OsirisCostIncrementWithoutGods = 10;

}

void CultContext::SetShortDescription(std::string text)
{
    Store(_cult->ShortDescription, std::move(text));
}

void CultContext::SetWorshipDiscount(TaskPriceModifiers value)
{
    Store(_cult->WorshipDiscount, value);
}

void CultContext::SetIsZeroPriceEnabled(bool value)
{
    Store(_isZeroPriceEnabled, value);
}

float CultContext::WorshipPrice(float basePrice) const
{
    // The addend comes first, the sum is held at 1 or more, and then the factor applies. Base 20
    // with addend -25 and factor 0.5 goes from -5 to 1 and ends at 0.5.
    const TaskPriceModifiers& discount = _cult->WorshipDiscount;
    return MathUtility::UnsignedToFloor(discount.MultiplyModifier * std::max(discount.AddModifier + basePrice, 1.0f),
                                        10);
}

bool CultContext::RequiredTechExplored() const
{
    if (Requirement().empty())
        return true;
    // A required tech that the game does not know counts as unexplored.
    const TechContext* tech = FindIn(GameContext::Current().Techs, Requirement());
    return tech && tech->Explored();
}

bool CultContext::HonorPerTurnLimit() const
{
    return _cult->ActivationTurn == GameContext::Current().Turn() && IsOneOf(ID(), OnceATurn);
}

bool CultContext::IsOsirisMinCost() const
{
    return std::ranges::any_of(Prices(), [this](const auto& price) { return WorshipPrice(price.second) < 0; });
}

bool CultContext::Available() const
{
    if (HonorPerTurnLimit() || (ID() == Cults::Osiris && IsOsirisMinCost()))
        return false;
    // With that bonus Ptah needs no tech, but the limits above are tested first. Whether the price
    // can be met is not asked here.
    return RequiredTechExplored() || (ID() == Cults::Ptah && Global::BonusSelected("start_spirits_neutral"));
}

bool CultContext::IsBlessingActive() const
{
    if (EventId().empty())
        return false;
    const auto event = GameEventController::Instance().GetEvent(EventId());
    if (!event) {
        LogError("Event not implemented: " + EventId());
        return false;
    }
    // Seth counts as blessed while protection is left, even when his event has run out.
    return event->Duration > 0 || (ID() == Cults::Seth && GameContext::Current().SethProtectAmount() > 0);
}

bool CultContext::IsEnoughResources() const
{
    const ResourcesContext& resources = GameContext::Current().ResourcesContext;
    return std::ranges::all_of(
        Prices(), [&](const auto& price) { return resources.CanPay(price.first, WorshipPrice(price.second)); });
}

void CultContext::Honor()
{
    if (!Available() || !(IsEnoughResources() || IsZeroPriceEnabled()))
        return;
    // The last worship has not been answered yet; this one would be paid and bring nothing.
    if (GameEventController::Instance().IsEventInQueue(EventId()))
        return;

    // Must be asked before anything is ended or queued, since both branches below rest on the
    // state before this worship.
    const bool wasBlessed = IsBlessingActive();
    // A second worship of Seth adds to his protection and queues no event; for other gods the
    // running blessing is ended and called anew.
    const bool addsProtection = wasBlessed && ID() == Cults::Seth;
    if (addsProtection)
        Global::AddSethProtects(Global::SethProtectBonus());
    else if (wasBlessed)
        GameEventController::Instance().EndEvent(EventId());

    // A free worship uses the flag up and skips Pay, so it does not raise later prices either.
    if (IsZeroPriceEnabled())
        SetIsZeroPriceEnabled(false);
    else
        Pay();
    if (!addsProtection)
        GameEventController::Instance().AddEventToQueue(EventId());
    Global::GlobalsEvent().CultWorshipped = Global::GlobalsEvent().TutorialCultWorshipped = true;
    _cult->ActivationTurn = GameContext::Current().Turn();
}

/// Each worship that is paid for makes all later ones dearer, of every god.
void CultContext::Pay()
{
    GameContext& game = GameContext::Current();
    // Paid before the addends rise, or this worship would already cost the higher price.
    for (const auto& [resourceId, price] : Prices())
        game.ResourcesContext[resourceId].Add(-WorshipPrice(price));

    const float increment = Global::CultCostIncrement();
    for (const auto& [id, cult] : game.Cults)
        cult->_cult->WorshipDiscount.AddModifier += increment;
    // The loop has already added the common increment, so this tops it up to 10 in all: with an
    // increment of 3, Osiris gets 3 and then 7.
    if (ID() == Cults::Osiris && Global::GameParamSelected("no_gods"))
        _cult->WorshipDiscount.AddModifier += OsirisCostIncrementWithoutGods - increment;
}
