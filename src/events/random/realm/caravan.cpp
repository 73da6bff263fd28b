/*
 * Offers two goods at a fixed rate, with twelve trades between them, and lets followers of Seth
 * take the goods by force. Begin draws one row from each part of the Wares table and sets the
 * price level; amounts, loot and button texts are all worked out from those row numbers and
 * _scale. Robbing writes a turn into the shared LimitTurnCaravan, and CanWeStart refuses to start
 * until that turn is reached.
 */
#include "events/engine/event.h"

namespace Events {

namespace {

struct Ware {
    const char* Name;
    const char* Received; // icon names
    float Amount;         // for one of what is paid
    const char* Paid;
};

// The order matters: Begin draws the first offer from the rows before FirstWaresCount and the
// second from the rest. A new row in the first part needs that count raised too.
constexpr Ware Wares[] = {
    {"caravan_resource_name_laden", "maat", 2, "luxury"},
    {"caravan_resource_name_laden", "maat", 2, "spike"},
    {"caravan_resource_name_myrrh", "maat", 2, "luxury"},
    {"caravan_resource_name_myrrh", "maat", 2, "spike"},
    {"caravan_resource_name_wine", "spike", 2, "luxury"},
    {"caravan_resource_name_oliveoil", "spike", 2, "hammer"},
    {"caravan_resource_name_copper", "hammer", 2, "luxury"},
    {"caravan_resource_name_cedar", "hammer", 3, "luxury"},
    {"caravan_resource_name_ivory", "luxury", 1, "hammer"},
    {"caravan_resource_name_ebony", "luxury", 1.5f, "hammer"},
    {"caravan_resource_name_decoration", "luxury", 1.2f, "hammer"},
};
constexpr int FirstWaresCount = 6; // the others are offered second

// The turns set the actual wait, while the years appear only in the robbery texts. Change them
// together.
constexpr int TurnsAfterRobbery = 50, YearsAfterRobbery = 200;

}

/// A caravan stays for one turn and trades two goods. Those who follow Seth may rob it.
class RandomCaravan : public CountedEvent {
public:
    bool Good() override { return true; }

    bool CanWeStart() override
    {
        // A reference, so the reset below clears the shared limit once its turn has come.
        int& limit = Global::GlobalsEvent().LimitTurnCaravan;
        if (GC().Turn() < limit)
            return false;
        limit = 0;
        return true;
    }

    void Begin() override
    {
        Duration = 1;
        _productOne = Global::Random(0, FirstWaresCount);
        _productTwo = Global::Random(FirstWaresCount, std::size(Wares));
        // Whole centuries of turns: turn 99 gives 1, turn 100 gives 2 and turn 250 gives 3.
        _scale = GC().Turn() / 100 + 1;
        // One pool for both goods, so five trades of the first leave seven for either.
        _currentOperations = 12;
        Announce({.Icon = "icon_hands_colored",
                  .Background = "menu_green",
                  .Method = "ShowDialog",
                  .Tooltip = "random_event_caravan_title"});
    }

    void ShowDialog()
    {
        // The message is a function, as are the trade buttons' tooltip and lock, so they can be
        // worked out afresh while the dialog stays open between trades.
        UI().ShowDialog({.Header = "random_event_caravan_title",
                         .Message = [this] { return LM("random_event_caravan_text", Duration, GetOperationsText()); },
                         .Fresco = "caravan_faraway_lands",
                         .Buttons = {TradeButton(_productOne, "Choice1"),
                                     TradeButton(_productTwo, "Choice2"),
                                     {.Text = "random_caravan_attack_button_name",
                                      .Tooltip = GetRobberyText("random_caravan_attack_button_text"),
                                      .Method = "Choice3",
                                      .Visible = Global::GlobalsEvent().SelectedStartBonusCult == "Seth"}}});
    }

    void Choice1() { Trade(_productOne); }
    void Choice2() { Trade(_productTwo); }

    /// Robs the caravan.
    void Choice3()
    {
        RewardAchieve("EVENT_CARAVAN");
        Global::GlobalsEvent().LimitTurnCaravan = GC().Turn() + TurnsAfterRobbery;
        // The two parts of the table never yield the same resource, so the loot is always of two
        // kinds.
        for (const int product : {_productOne, _productTwo})
            ResourceOf(RowOf(Wares, product).Received).Add(GetLoot(product));
        PlaySoundInQueue(EventSoundType::Positive, true);
        UI().DeleteEffect();
        UI().ShowDialog({.Header = "random_caravan_attack_result_title",
                         .Message = GetRobberyText("random_caravan_attack_result_text"),
                         .Fresco = "happy-4"});
    }

    void End() override
    {
        UI().AddNotification({.Icon = "icon_hands_colored",
                              .Background = "menu_gray",
                              .Tooltip = "random_event_caravan_result_text_tooltip"});
    }

private:
    ResourceContext& ResourceOf(std::string_view icon) const
    {
        return Resource(Consts::Resource::IconToResource(icon));
    }
    float GetAmount(int product) const { return RowOf(Wares, product).Amount * _scale; }
    // Half of ten trades' worth, with the fraction dropped before multiplying: ebony at scale 3 is
    // 4.5 a trade, cut to 4, which gives 20 and not 22.
    int GetLoot(int product) const { return static_cast<int>(GetAmount(product)) * 10 / 2; }
    bool CanPay(int product) const
    {
        // The base name is spelled out because this one-argument CanPay hides it inside the class.
        return GameEvent::CanPay(Consts::Resource::IconToResource(RowOf(Wares, product).Paid), _scale);
    }

    // Makes no check of its own. The button's IsLocked keeps a trade from going ahead without the
    // means or with no operations left.
    void Trade(int product)
    {
        ResourceOf(RowOf(Wares, product).Received).Add(GetAmount(product));
        ResourceOf(RowOf(Wares, product).Paid).Add(-_scale);
        --_currentOperations;
    }

    DialogButton TradeButton(int product, const char* method)
    {
        return {.Text = RowOf(Wares, product).Name,
                .Tooltip = [this, product] { return GetButtonTooltip(product); },
                .Method = method,
                .Close = false,
                .IsLocked = [this, product] { return !CanPay(product) || _currentOperations < 1; }};
    }

    std::string GetButtonTooltip(int product) const
    {
        const Ware& ware = RowOf(Wares, product);
        return LM("random_event_caravan_button_tooltip", MathUtility::ToShortText(GetAmount(product)), ware.Received,
                  MathUtility::ToShortText(-_scale), ware.Paid,
                  CanPay(product) ? "" : LM("random_event_caravan_button_tooltip_locked"), 1);
    }

    std::string GetOperationsText() const
    {
        return LM("random_event_caravan_operations", _currentOperations > 0 ? "green" : "red", _currentOperations);
    }

    std::string GetRobberyText(const char* key) const
    {
        return LM(key, GetLoot(_productOne), RowOf(Wares, _productOne).Received, GetLoot(_productTwo),
                  RowOf(Wares, _productTwo).Received, YearsAfterRobbery, TurnsAfterRobbery);
    }

    int _productOne = 0, _productTwo = FirstWaresCount;
    int _scale = 1; // what one trade costs; it grows with the centuries
    int _currentOperations = 0;

    BOOST_DESCRIBE_CLASS(RandomCaravan, (CountedEvent), (ShowDialog, Choice1, Choice2, Choice3), (),
                         (_productOne, _productTwo, _scale, _currentOperations))
};

}

template const ClassInfo& ClassOf<Events::RandomCaravan>();
