/*
 * Lets a friendly, independent people offer food, production and luxury, which the player receives
 * only by returning the favour in luxury or authority. CanWeStart chooses the people, Begin fixes
 * the amounts and prices, and the dialog's buttons lead to Return, which takes the price and sets
 * a flag. That flag ends the event, and End then hands over the goods and tells the outcome that
 * matches the flag.
 */
#include "events/engine/event.h"
#include "events/societies/neighbours/neighbour_event.h"
#include "societies/society_context.h"

namespace Events {

/// A friendly people brings gifts, and unloads them when the player returns the favour.
class RandomSocietyGift : public NeighbourEvent {
public:
    bool Good() override { return true; }

    bool CanWeStart() override
    {
        // Choose overwrites the stored people, so a running event must be left alone.
        if (IsRun())
            return false;
        const auto candidates = CellsOf([](const SocietyContext& society) {
            return society.IsOrdinary() && society.IsIndependent() && society.PlayerRelationship().IsFriendly();
        });
        if (candidates.empty())
            return false;
        Choose(RandomElement(candidates));
        return true;
    }

    void Begin() override
    {
        // The people may have vanished since it was chosen; zero then ends the event.
        Duration = Target() ? 3 : 0;
        _gifted = _giftedPtah = false;
        if (!Target())
            return;
        // Amounts scale with the cost of a worker, and the upper bound of Random is exclusive. At
        // a food cost of 95 the unit is 10, so food and production come to 100 to 200 each, luxury
        // to 40 to 100, and the favour costs 50 luxury.
        const int unit = MathUtility::Ceiling(0.1f * GC().WorkerFoodCost());
        _foodGift = Global::Random(10, 21) * unit;
        _productionGift = Global::Random(10, 21) * unit;
        _luxuryGift = Global::Random(4, 11) * unit;
        _giftCost = 5 * unit;
        // Rounded up to a multiple of ten: a highest cult cost of 73 gives 80.
        _ptahCost = 10 * MathUtility::Ceiling(0.1f * GC().GetMaxMaatCultCost());
        Announce(TheirIcon("menu_green", "ShowDialog", "random_society_gift_title"), EventSoundType::Positive);
    }

    void ShowDialog()
    {
        const SocietyContext* target = Target();
        if (!target || IsEnded())
            return;
        ShowWithTheirPlace(
            {.Header = "random_society_gift_title",
             .Message = LM("random_society_gift_text", target->CultOnlyName(), _region, _foodGift, _productionGift,
                           _luxuryGift, Duration),
             .Fresco = target->FrescoId(),
             .Buttons = {{.Text = "random_society_gift_button_text",
                          .Tooltip = LM("random_society_gift_button_tooltip", _giftBonus, _giftCost),
                          .Method = "Favor",
                          .IsTooDear = Lacks("luxury", _giftCost)},
                         {.Text = "random_society_gift_button_ptah_text",
                          .Tooltip = LM("random_society_gift_button_ptah_tooltip", _ptahBonus, _ptahCost),
                          .Method = "PtahFavor",
                          .IsTooDear = Lacks("authority", _ptahCost),
                          .Visible = Global::BonusSelected("start_spirits_neutral")}}});
    }

    void Favor() { Return(_gifted, _giftBonus, "luxury", _giftCost); }
    void PtahFavor() { Return(_giftedPtah, _ptahBonus, "authority", _ptahCost); }

    bool IsEnded() override { return Duration < 1 || _gifted || _giftedPtah; }

    void End() override
    {
        // An offer that runs out unanswered brings neither goods nor notice.
        if (!_gifted && !_giftedPtah)
            return;
        Resource("food").Add(_foodGift);
        Resource("production").Add(_productionGift);
        Resource("luxury").Add(_luxuryGift);
        if (_gifted)
            TellOutcome("ShowGifted", GiftedTitle, EventSoundType::Positive);
        else
            TellOutcome("ShowPtahGifted", PtahGiftedTitle, EventSoundType::Positive);
    }

    // Run by name, at once from TellOutcome and again from the notification it leaves.
    void ShowGifted()
    {
        if (const SocietyContext* target = Target())
            ShowWithTheirPlace(
                {.Header = GiftedTitle,
                 .Message = LM("random_society_gift_accepted_text", target->CultOnlyName(), _giftBonus, _giftCost),
                 .Fresco = target->FrescoId()});
    }

    void ShowPtahGifted()
    {
        if (Target())
            ShowWithTheirPlace({.Header = PtahGiftedTitle,
                                .Message = LM("random_society_gift_ptah_accepted_text", _ptahBonus, _ptahCost),
                                .Fresco = "workshop_jewelry"});
    }

private:
    static constexpr auto GiftedTitle = "random_society_gift_accepted_title",
                          PtahGiftedTitle = "random_society_gift_ptah_accepted_title";

    // The flag is passed by reference so that both buttons share this code. Once either flag is
    // set, IsEnded stops a second payment, through the same button or the other. The stock is not
    // tested here but by IsTooDear in the dialog.
    void Return(bool& favour, int goodwill, std::string_view resourceId, int price)
    {
        if (IsEnded())
            return;
        favour = true;
        AddGoodwill(goodwill);
        Resource(resourceId).Add(-price);
    }

    int _foodGift = 0, _productionGift = 0, _luxuryGift = 0;
    // Begin replaces both costs, while the two bonuses keep these values.
    int _giftBonus = 10, _giftCost = 5, _ptahBonus = 20, _ptahCost = 10;
    bool _gifted = false, _giftedPtah = false;

    BOOST_DESCRIBE_CLASS(RandomSocietyGift, (NeighbourEvent),
                         (ShowDialog, Favor, PtahFavor, ShowGifted, ShowPtahGifted), (),
                         (_foodGift, _productionGift, _luxuryGift, _giftBonus, _giftCost, _ptahBonus, _ptahCost,
                          _gifted, _giftedPtah))
};

}

template const ClassInfo& ClassOf<Events::RandomSocietyGift>();
