/*
 * Draws one of five outcomes, applies it and follows it to its end. Begin stores the outcome in
 * _choice and the later methods switch on it, so they have nothing to show before Begin has run.
 * Tools, Stone and Offence last for a set number of turns: their icon leads to ShowEvent, and at
 * the end ShowResult sums them up. Goods and Stranger are settled at once, so the switches after
 * Begin have no case for them.
 */
#include "events/engine/event.h"

namespace Events {

/// An expedition that the player never sent comes home, with one of five things.
class RandomExpedition : public CountedEvent {
public:
    // Before the draw _choice is 0, which gives true. Afterwards the answer also decides the
    // picture in Tell.
    bool Good() override { return _choice != Offence; }
    void Begin() override;
    void End() override;
    void ShowEvent();
    void ShowResult();

private:
    // The order counts: Begin draws from a range of these values and shuts out Tools by starting
    // at Goods. Numbering from 1 leaves 0 for an outcome not yet drawn.
    enum Choice { Tools = 1, Goods, Stranger, Stone, Offence };
    static constexpr int ToolsBonus = 20, StoneDiscount = 30, OffenceDebuff = 40; // percent

    void BringHome(std::string message);
    void Tell(const char* header, std::string message);
    void AddIcon(const char* tooltip);
    void NotifyOfEnd(const char* tooltip);

    int _choice = 0;

    BOOST_DESCRIBE_CLASS(RandomExpedition, (CountedEvent), (ShowEvent, ShowResult), (), (_choice))
};

void RandomExpedition::Begin()
{
    // Copper tools would forestall the quest for copper.
    const bool seeksCopper = GameEventController::Instance().IsEventActive("QuestSinaiCopper");
    // The upper bound itself is not drawn, hence the + 1: the range is 1 to 5, or 2 to 5 during
    // the quest.
    _choice = Global::Random(seeksCopper ? Goods : Tools, Offence + 1);
    // A fifth of the workers' food cost, rounded up: a cost of 12 gives 2.4, and so 3.
    const int gift = MathUtility::Ceiling(0.2f * GC().WorkerFoodCost());

    switch (_choice) {
    case Tools:
        // Set before the text is built, as the text quotes it.
        Duration = 5;
        ChangeByPercentUntilEnd("production", ToolsBonus);
        AddIcon("random_expedition_tooltip");
        return BringHome(LM("random_expedition_text1", Duration, ToolsBonus));
    case Goods:
        Resource("production").Add(gift);
        Resource("luxury").Add(gift);
        return BringHome(LM("random_expedition_text2", gift, gift));
    case Stranger:
        GC().SetPopulation(GC().Population() + 1);
        Resource("luxury").Add(gift);
        return BringHome(LM("random_expedition_text3", 1, gift));
    case Stone:
        Duration = 10;
        // Unlike the changes made with ChangeByPercentUntilEnd, these two stay until End removes
        // them, and it must do so by the same amount.
        Global::AddModifier(Global::WonderDiscountModifier, StoneDiscount);
        Global::AddModifier(Global::TempleCostDiscount, StoneDiscount);
        AddIcon("random_expedition_tooltip_4");
        return BringHome(LM("random_expedition_text4", Duration, StoneDiscount));
    case Offence:
        Duration = 5;
        ChangeByPercentUntilEnd("authority", -OffenceDebuff);
        // The story itself is left to ShowEvent, which is named here, while the other four
        // outcomes tell theirs at once through BringHome.
        return Announce({.Icon = "icon_maat",
                         .Background = "menu_red",
                         .Method = "ShowEvent",
                         .Tooltip = "random_expedition_tooltip_5"},
                        EventSoundType::Negative);
    }
}

void RandomExpedition::End()
{
    switch (_choice) {
    case Tools:
        return NotifyOfEnd("random_expedition_notification_tooltip");
    case Stone:
        Global::RemoveModifier(Global::WonderDiscountModifier, StoneDiscount);
        Global::RemoveModifier(Global::TempleCostDiscount, StoneDiscount);
        return NotifyOfEnd("random_expedition_notification_tooltip_4");
    case Offence:
        // This end is shown at once, where the other two wait behind a notification.
        return ShowResult();
    }
}

void RandomExpedition::ShowEvent()
{
    switch (_choice) {
    case Tools:
        return Tell("random_expedition_effect_title1", LM("random_expedition_effect_text1", Duration, ToolsBonus));
    case Stone:
        return Tell("random_expedition_effect_title4", LM("random_expedition_effect_text4", Duration, StoneDiscount));
    case Offence:
        return Tell("random_expedition_title_5", LM("random_expedition_effect_text5", Duration, OffenceDebuff));
    }
}

void RandomExpedition::ShowResult()
{
    switch (_choice) {
    case Tools:
        return Tell("random_expedition_effect_title1", LM("random_expedition_effect_result1", ToolsBonus));
    case Stone:
        return Tell("random_expedition_effect_title4", LM("random_expedition_effect_result4", StoneDiscount));
    case Offence:
        // Offence comes here straight from End and brings its own sound. Tools and Stone are
        // opened from their notification and play none.
        PlaySoundInQueue(EventSoundType::Positive, true);
        return Tell("random_expedition_title_5", LM("random_expedition_effect_result5", OffenceDebuff));
    }
}

void RandomExpedition::BringHome(std::string message)
{
    PlaySoundInQueue(EventSoundType::Positive, true);
    Tell("random_expedition_title", std::move(message));
}

void RandomExpedition::Tell(const char* header, std::string message)
{
    UI().ShowDialog(
        {.Header = header, .Message = std::move(message), .Fresco = Good() ? "caravan-varnuian-1" : "cruel_desert"});
}

void RandomExpedition::AddIcon(const char* tooltip)
{
    UI().AddEffect({.Icon = "icon_hammer", .Background = "menu_green", .Method = "ShowEvent", .Tooltip = tooltip});
}

void RandomExpedition::NotifyOfEnd(const char* tooltip)
{
    UI().AddNotification({.Icon = "icon_hammer", .Background = "menu_red", .Method = "ShowResult", .Tooltip = tooltip});
}

}

template const ClassInfo& ClassOf<Events::RandomExpedition>();
