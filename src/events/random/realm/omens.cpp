/*
 * Brings two lasting misfortunes that the player can end early by paying food. In each, Begin
 * fixes the price and starts the harm, a dialog offers the prayer, and Pray takes the food and
 * sets a flag. IsEnded then reports the end, whether by that flag or by Duration running out, and
 * End tells the player how it went. The omen drains authority, while the goddess raises a global
 * chance of evil events.
 */
#include "events/engine/event.h"

namespace Events {

/// An ill omen costs the realm maat every turn, until it passes or the people pray.
class RandomBadOmen : public CountedEvent {
public:
    bool CanWeStart() override
    {
        return std::ranges::any_of(GC().City->GetAllCells(), [](const auto& cell) { return cell->HasTask("houses"); });
    }

    void Begin() override
    {
        static constexpr float Strength[] = {0.1f, 0.3f, 0.5f};
        // The draw of 1 to 3 picks both the strength and the text key, so the two must stay in the
        // same order.
        const int omen = Global::Random(1, 4);
        Duration = 5;
        _completed = false;
        _omen = "random_omen_" + std::to_string(omen);
        // Rounded up, so that even a weak omen costs something: a maximum of 24 with omen 2 gives
        // 7.2, hence 8. The value is stored as positive and negated wherever it is applied or
        // shown.
        _maatDebuff = MathUtility::Ceiling(GC().GetMaxMaatCultCost() * Strength[omen - 1]);
        // Fixed here, so the price in the tooltip is the one Pray takes, even if workers grow
        // dearer meanwhile.
        _foodCost = MathUtility::Ceiling(GC().WorkerFoodCost());
        ChangeUntilEnd("authority", -_maatDebuff);
        Announce({.Icon = "icon_maat", .Background = "menu_red", .Method = "ShowEvent", .Tooltip = "random_omen_title"},
                 EventSoundType::Negative);
    }

    void ShowEvent()
    {
        UI().ShowDialog({.Header = "random_omen_title",
                         .Message = LM("random_omen_text", LM(_omen), -_maatDebuff, Duration),
                         .Fresco = "varnuian_flee",
                         .Buttons = {{.Text = "random_omen_button_title_1",
                                      .Tooltip = LM("random_omen_button_tooltip_1", _foodCost),
                                      .Method = "Pray",
                                      .IsTooDear = Lacks("food", _foodCost)}}});
    }

    void Pray()
    {
        // Only the flag is set; IsEnded picks it up, and End chooses its text by it.
        _completed = true;
        Resource("food").Add(-_foodCost);
    }

    bool IsEnded() override { return Duration < 1 || _completed; }

    void End() override
    {
        PlaySoundInQueue(EventSoundType::Positive, true);
        const auto text = _completed ? "random_omen_notification_text_prayed" : "random_omen_notification_text_ended";
        UI().ShowDialog(
            {.Header = "random_omen_notification_tooltip", .Message = LM(text, -_maatDebuff), .Fresco = "happy-4"});
    }

private:
    std::string _omen;
    int _maatDebuff = 0;
    int _foodCost = 0;
    bool _completed = false;

    BOOST_DESCRIBE_CLASS(RandomBadOmen, (CountedEvent), (ShowEvent, Pray), (),
                         (_omen, _maatDebuff, _foodCost, _completed))
};

/// While the goddess rages, bad news may come on any turn.
class RandomBastetRage : public CountedEvent {
public:
    static constexpr int EvilEventChance = 30;

    bool CanWeStart() override { return GC().WasEventEnded("MenesProjects") && !IsRun(); }

    void Begin() override
    {
        Duration = 20;
        _prayed = false;
        // Doubled before rounding: a cost of 12.3 gives 24.6 and so 25, where rounding first would
        // give 26.
        _prayCost = MathUtility::Ceiling(GC().WorkerFoodCost() * 2);
        // The chance is a global sum, so what is added here must be taken away again by End. Both
        // use EvilEventChance, which keeps the two amounts equal.
        Global::AddExtraChanceToRunEvilEventsFromBastet(EvilEventChance * 0.01f);
        Announce({.Icon = "icon_sekhmet_evil",
                  .Background = "menu_red",
                  .Method = "ShowEffect",
                  .Tooltip = "random_bastet_rage_title"},
                 EventSoundType::Negative);
    }

    void ShowEffect()
    {
        UI().ShowDialog({.Header = "random_bastet_rage_title",
                         .Message = LM("random_bastet_rage_text", EvilEventChance, Duration),
                         .Fresco = "cult_sekhmet_evil",
                         .Layout = "left",
                         .Buttons = {{.Text = "random_bastet_rage_button_title",
                                      .Tooltip = LM("random_bastet_rage_button_tooltip", _prayCost),
                                      .Method = "Pray",
                                      .IsTooDear = Lacks("food", _prayCost)}}});
    }

    void Pray()
    {
        _prayed = true;
        Resource("food").Add(-_prayCost);
    }

    bool IsEnded() override { return Duration < 1 || _prayed; }

    void End() override
    {
        // Stands before the branch, because the early return below would otherwise leave the extra
        // 0.3 in force after the rage had run its course.
        Global::AddExtraChanceToRunEvilEventsFromBastet(-EvilEventChance * 0.01f);
        // A rage that ran out gets a mere notification, while one cut short by prayer goes on to
        // the sound and the dialog.
        if (Duration == 0) {
            UI().AddNotification({.Icon = "icon_sekhmet_evil",
                                  .Background = "menu_green",
                                  .Tooltip = "random_bastet_rage_completed_self"});
            return;
        }
        PlaySoundInQueue(EventSoundType::Positive);
        UI().ShowDialog({.Header = "random_bastet_rage_prayed_title",
                         .Message = LM("random_bastet_rage_prayed_text", EvilEventChance),
                         .Fresco = "cult_sekhmet",
                         .Layout = "left"});
    }

private:
    int _prayCost = 0;
    bool _prayed = false;

    BOOST_DESCRIBE_CLASS(RandomBastetRage, (CountedEvent), (ShowEffect, Pray), (), (_prayCost, _prayed))
};

}

template const ClassInfo& ClassOf<Events::RandomBadOmen>();
template const ClassInfo& ClassOf<Events::RandomBastetRage>();
