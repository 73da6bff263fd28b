/*
 * Holds events in which the player is offered something for a turn or two, and chance steps in
 * where he does not decide. The golden age and the great human share a pattern: Begin announces, a
 * dialog button calls a method by its name, and Step chooses by a coin toss if nobody did. The
 * jubilee has no such choice; its offerings raise a chance that End then rolls against. Amounts
 * are fixed when an event is prepared or begun, so that the texts and the effects agree.
 */
#include "events/engine/event.h"
#include "events/random/show_place.h"
#include "events/world/economy/calamities.h"
#include "tasks/improvements/buildings/improvement_costs.h"

namespace Events {

/// Good years, to be spent on work or on a feast. If the player does not choose, chance does.
class RandomGoldenAge : public CountedEvent {
public:
    bool Good() override { return true; }
    bool CanWeStart() override { return GC().City->FindCellWhere(&CellContext::HasAnyImprovement); }

    void Begin() override
    {
        Duration = 1;
        // The flags record which way was taken; both false means that the choice is still open.
        _praise = _work = false;
        // Half of the worker food cost, rounded up: a cost of 7 gives 3.5 and so 4. The same
        // number is added to each of the six resources in Work.
        _bonus = MathUtility::Ceiling(GC().WorkerFoodCost() * 0.5f);
        _maatBonus = MathUtility::Ceiling(GC().GetMaxMaatCultCost() * 2.5f);
        _icon = FollowsPtah() ? "icon_ptah" : "icon_djed";
        Announce(
            {.Icon = _icon, .Background = "menu_green", .Method = "ShowEvent", .Tooltip = "random_golden_age_title"},
            EventSoundType::Positive);
    }

    void ShowEvent()
    {
        const std::string work = LM("random_golden_age_button_title1");
        const auto workTooltip =
            FollowsPtah() ? "random_golden_age_button_tooltip1_1" : "random_golden_age_button_tooltip1";
        UI().ShowDialog({.Header = "random_golden_age_title",
                         .Message = LM("random_golden_age_text", Duration),
                         .Fresco = "happy-4",
                         .Buttons = {{.Text = FollowsPtah() ? "<color=magenta>" + work + "</color>" : work,
                                      .Tooltip = LM(workTooltip, _bonus, TurnsOfWork()),
                                      .Method = "Work"},
                                     {.Text = "random_golden_age_button_title2",
                                      .Tooltip = LM("random_golden_age_button_tooltip2", _maatBonus),
                                      .Method = "Praise"}}});
    }

    void Work()
    {
        // These changes last until the event ends, which is why Work sets a new Duration below
        // instead of closing the event.
        for (const char* id : {"food", "production", "culture", "authority", "luxury", "army"})
            ChangeUntilEnd(id, _bonus);
        // The effect that offered the choice goes first, then Announce puts up one that opens
        // ShowEffect, so the choice cannot be opened from there again.
        UI().DeleteEffect();
        _work = true;
        Duration = TurnsOfWork();
        Announce({.Icon = "icon_djed",
                  .Background = "menu_green",
                  .Method = "ShowEffect",
                  .Tooltip = "random_golden_age_button_title1"},
                 EventSoundType::Positive);
    }

    void ShowEffect()
    {
        const auto text = FollowsPtah() ? "random_golden_age_effect_text1_1" : "random_golden_age_effect_text1";
        UI().ShowDialog({.Header = "random_golden_age_button_title1",
                         .Message = LM(text, Duration, _bonus),
                         .Fresco = "village_varnuian"});
    }

    void Praise()
    {
        Resource("authority").Add(_maatBonus);
        UI().DeleteEffect();
        // Marks the choice as made, so that a later Step does not toss for a second one.
        _praise = true;
        Duration = 0;
        PlaySoundInQueue(EventSoundType::Positive, true);
        UI().ShowDialog({.Header = "random_golden_age_button_title2",
                         .Message = LM("random_golden_age_result2", _maatBonus),
                         .Fresco = "king_praise"});
    }

    void Step() override
    {
        // The count goes down before the toss. Were it the other way round, the two or three turns
        // that Work sets would lose one at once.
        --Duration;
        if (!_praise && !_work)
            Global::Random(0, 2) == 1 ? Work() : Praise();
    }

    void End() override
    {
        // Praise has already shown its result in full, so only the end of the working years is
        // reported.
        if (_work)
            UI().AddNotification({.Icon = _icon,
                                  .Background = "menu_gray",
                                  .Method = "ShowNotification",
                                  .Tooltip = "random_golden_age_result_title"});
    }

    void ShowNotification()
    {
        UI().ShowDialog({.Header = "random_golden_age_result_title",
                         .Message = LM("random_golden_age_result1", _bonus),
                         .Fresco = "village_varnuian"});
    }

private:
    static bool FollowsPtah() { return Global::GlobalsEvent().SelectedStartBonusCult == "Ptah"; }
    // Followers of Ptah get one more turn, and the tooltip reads the same value that Work uses.
    static int TurnsOfWork() { return FollowsPtah() ? 3 : 2; }

    bool _praise = false, _work = false;
    std::string _icon;
    int _bonus = 0, _maatBonus = 0;

    BOOST_DESCRIBE_CLASS(RandomGoldenAge, (CountedEvent), (ShowEvent, Work, Praise, ShowEffect, ShowNotification), (),
                         (_praise, _work, _icon, _bonus, _maatBonus))
};

/// A gifted worker. At court he brings culture for good, and left alone he betters his district.
class RandomGreatHuman : public CountedEvent {
public:
    bool Good() override { return true; }
    /// The court has one place for such a man, and its line is this event's.
    bool CanBeUnloaded() override { return false; }

    bool CanWeStart() override
    {
        // Without a palace the ToPalace choice would have nowhere to send him, so the event does
        // not start.
        if (GC().City->CellsWithTask(Consts::Builds::Palace).empty())
            return false;
        // Only cells with workers qualify, and one that already has the order is left out, since
        // ToFree would put the same task there.
        const auto cells = GC().City->CellsWhere([](const CellContext& cell) {
            return cell.WorkersCount() > 0 && !cell.HasTask(UltimateOrderTaskTemplate::TaskName);
        });
        if (cells.empty())
            return false;
        _targetCellId = RandomElement(cells)->ID();
        // Fixed here, before the start, so the offer, the bonus and the result text all name one
        // number.
        _cultureBonus = Global::GetCultureProductionByTurn();
        return true;
    }

    void Begin() override
    {
        Duration = 1;
        _randomName = RandomElement(Global::ArchitectNames);
        UI().MoveCameraTo(GC().GetCell(_targetCellId));
        Announce({.Icon = "icon_noble", .Background = "menu_green", .Method = "ShowDialog", .Tooltip = Title},
                 EventSoundType::Positive);
    }

    void ShowDialog()
    {
        Tell(LM("random_event_great_human_text", LM(_randomName), Duration),
             {{.Text = "random_event_great_human_button_palace_title",
               .Tooltip = LM("random_event_great_human_button_palace_text", _cultureBonus),
               .Method = "ToPalace"},
              {.Text = "random_event_great_human_button_free_title",
               .Tooltip = LM("random_event_great_human_button_free_text", UltimateOrderTaskTemplate::Percent),
               .Method = "ToFree"},
              ShowPlaceButton(UI(), _targetCellId, "random_event_great_human_move_tooltip", 1.5f)});
    }

    void ToPalace()
    {
        // The bonus is set in this event's name, which is why CanBeUnloaded keeps the event from
        // being dropped.
        Global::AbsolutBonusSet(*this, "culture", _cultureBonus, "events");
        Conclude("ShowResultPalace");
    }

    void ToFree()
    {
        // If the cell can no longer be found no order is given, but the event is still concluded.
        if (CellContext* cell = GC().FindCell(_targetCellId))
            FadeInTask(std::make_shared<UltimateOrderTaskTemplate>(), *cell, EventSoundType::TaskPositive);
        Conclude("ShowResultFree");
    }

    void ShowResultPalace() { TellResult("random_event_great_human_result_palace", _cultureBonus); }
    void ShowResultFree() { TellResult("random_event_great_human_result_free", UltimateOrderTaskTemplate::Percent); }

    void Step() override
    {
        // The test sees the old value and the body the lowered one. On the turn when Duration is 1
        // chance decides; after a choice it is -1, so nothing is decided twice.
        if (Duration-- == 1)
            Global::Random(0, 2) == 1 ? ToFree() : ToPalace();
    }

private:
    static constexpr auto Title = "random_event_great_human_title";

    // Ends either choice. The result method is passed by name because it is used twice: the
    // notification keeps it for opening the result later, and SafeCall shows it now. A renamed
    // method must therefore be changed in the callers' strings as well as in the described list.
    void Conclude(const char* showResult)
    {
        Duration = -1;
        UI().AddNotification({.Icon = "icon_noble", .Background = "menu_gray", .Method = showResult, .Tooltip = Title});
        SafeCall(showResult);
        UI().DeleteEffect();
    }

    void TellResult(const char* key, int bonus)
    {
        PlaySoundInQueue(EventSoundType::Positive, true);
        Tell(LM(key, LM(_randomName), bonus));
    }

    void Tell(std::string message, std::vector<DialogButton> buttons = {})
    {
        UI().ShowDialog({.Header = Title,
                         .Message = std::move(message),
                         .Fresco = "nobles_man",
                         .Layout = "left",
                         .Buttons = std::move(buttons)});
    }

    std::string _targetCellId, _randomName;
    int _cultureBonus = 0;

    BOOST_DESCRIBE_CLASS(RandomGreatHuman, (CountedEvent),
                         (ShowDialog, ToPalace, ToFree, ShowResultPalace, ShowResultFree), (),
                         (_targetCellId, _randomName, _cultureBonus))
};

/// The pharaoh's jubilee. Offerings raise the chance that he gets through his run; if he does not, the gods are angry.
class RandomPharaohBirthday : public CountedEvent {
public:
    static constexpr int ChancePerOffering = 5, Reward = 20;

    bool Good() override { return true; }
    // Turns 300 to 310, both included, are kept free of the jubilee.
    bool CanWeStart() override { return GC().Turn() < 300 || GC().Turn() > 310; }

    void Begin() override
    {
        Duration = 2;
        // Gives 30 to 70 in steps of 5. ChancePerOffering is also 5, so the chance later lands
        // exactly on 100 and never passes it.
        _chance = 30 + 5 * Global::Random(0, 9);
        _maatDebuff = GeneralWrathOfGods::GetMaatDebuff();
        _costModifier = 0;
        _cost = MathUtility::Floor(GC().WorkerFoodCost() * 0.5f);
        Announce({.Icon = "icon_crown",
                  .Background = "menu_green",
                  .Method = "ShowDialog",
                  .Tooltip = "random_pharaoh_birthday_title"});
    }

    void ShowDialog()
    {
        // A function and not a finished text, because each offering changes the chance while the
        // dialog stays open. The colour turns yellow above 30 and green from 66.
        const auto message = [this] {
            const auto color = _chance >= 66 ? "green" : _chance > 30 ? "yellow" : "red";
            return LM("random_pharaoh_birthday_text", color, _chance, Duration, MathUtility::ToShortText(_maatDebuff),
                      GeneralWrathOfGods::DebuffDuration);
        };
        Tell("random_pharaoh_birthday_title", message,
             {Offering("random_pharaoh_button_title_1", "random_pharaoh_button_text_1", "food", "Sacrifice"),
              Offering("random_pharaoh_button_title_2", "random_pharaoh_button_text_2", "production", "Train")});
    }

    void Sacrifice() { Offer("food"); }
    void Train() { Offer("production"); }

    void End() override
    {
        // The roll runs from 1 to 100 and a tie succeeds, so the chance is an exact percentage: 30
        // wins on rolls 1 to 30, and 100 cannot fail.
        if (_chance < Global::Random(1, 101)) {
            PlaySoundInQueue(EventSoundType::Negative, true);
            Tell("random_pharaoh_birthday_title_fail",
                 LM("random_pharaoh_birthday_text_fail", MathUtility::ToShortText(_maatDebuff),
                    GeneralWrathOfGods::DebuffDuration));
            // The penalty is queued after the dialog that explains it, and is called by name, so
            // WrathOfGod has to stay in the described list.
            return UI().ExecuteInQueue("WrathOfGod");
        }
        // The achievement is for getting through with poor odds, so many offerings can cost the
        // player this reward.
        if (_chance <= 50)
            RewardAchieve("EVENT_ANNIVERS");
        Resource("authority").Add(Reward);
        PlaySoundInQueue(EventSoundType::Positive, true);
        Tell("random_pharaoh_birthday_title_success", LM("random_pharaoh_birthday_text_success", Reward));
    }

    void WrathOfGod() { GeneralWrathOfGods::Provoke(_maatDebuff); }

private:
    int GetCost() const { return _cost + _costModifier; }

    void Offer(const char* resourceId)
    {
        // Pays the present price before raising it. Starting from 3, the offerings cost 3, 4, 5
        // and so on, and food and production share the one rising price.
        Resource(resourceId).Add(-GetCost());
        _chance += ChancePerOffering;
        ++_costModifier;
    }

    DialogButton Offering(const char* title, const char* text, const char* resourceId, const char* method)
    {
        // Stays false once the chance is full, so the tooltip does not blame a lack of means when
        // the button is locked for the other reason.
        const auto isTooDear = [this, resourceId] { return _chance < 100 && !CanPay(resourceId, GetCost()); };
        const auto tooltip = [this, text, isTooDear] {
            return LM(text, isTooDear() ? LM("random_pharaoh_button_text_locked") : "", ChancePerOffering, GetCost());
        };
        return {.Text = title, .Tooltip = tooltip, .Method = method, .Close = false, .IsLocked = [this, isTooDear] {
                    return _chance >= 100 || isTooDear();
                }};
    }

    void Tell(const char* header, DialogText message, std::vector<DialogButton> buttons = {})
    {
        UI().ShowDialog({.Header = header,
                         .Message = std::move(message),
                         .Fresco = "sed_festival",
                         .Layout = "left",
                         .Buttons = std::move(buttons)});
    }

    int _chance = 0;
    int _cost = 0, _costModifier = 0;
    float _maatDebuff = 0;

    BOOST_DESCRIBE_CLASS(RandomPharaohBirthday, (CountedEvent), (ShowDialog, Sacrifice, Train, WrathOfGod), (),
                         (_chance, _cost, _costModifier, _maatDebuff))
};

/// The scheduler lists it, but the pharaoh never sets out.
class RandomPharaohTravel : public GameEvent {
public:
    bool Good() override { return true; }
    bool CanWeStart() override { return false; }

private:
    std::string _targetCultId;

    BOOST_DESCRIBE_CLASS(RandomPharaohTravel, (GameEvent), (), (), (_targetCultId))
};

}

// These explicit instantiations emit ClassOf for each event class above, though nothing here calls
// it.
template const ClassInfo& ClassOf<Events::RandomGoldenAge>();
template const ClassInfo& ClassOf<Events::RandomGreatHuman>();
template const ClassInfo& ClassOf<Events::RandomPharaohBirthday>();
template const ClassInfo& ClassOf<Events::RandomPharaohTravel>();
