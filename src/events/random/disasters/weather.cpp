/*
 * Three kinds of weather change the harvest by a percentage for some turns and show themselves on
 * the screen. Begin sets Duration, draws the strength, starts the change and announces the event;
 * Step counts Duration down, and End clears up. The drought and the rains refuse to start while
 * the other is active, as both change food and both switch the rain effect. Methods named in
 * strings, such as RunEffect and ShowEvent, are also listed in BOOST_DESCRIBE_CLASS, so a new name
 * must be given in both places.
 */
#include "events/engine/event.h"
#include "events/random/disasters/disaster.h"
#include "tasks/land/places/sand.h"

namespace Events {

/// Four turns of poor harvests, and then a turn of rain.
class RandomDrought : public GameEvent {
public:
    bool CanWeStart() override { return !GameEventController::Instance().IsEventActive("RandomSaharaRains"); }

    void Begin() override
    {
        Duration = 4;
        // A draw from 0 to 50 gives 30 percent, one from 51 to 100 gives 20. The debuff is kept
        // positive for the texts, and its sign is turned where it is applied.
        _debuff = Global::Random(0, 101) < 51 ? 30 : 20;
        _isEnded = false;
        ChangeByPercentUntilEnd("food", -_debuff);
        Announce({.Icon = "icon_spike",
                  .Background = "menu_red",
                  .Method = "ShowEvent",
                  .Tooltip = "task_drought_title_start_text"},
                 EventSoundType::Negative);
    }

    void ShowEvent()
    {
        // The limit of 25 lies between the two strengths, 20 and 30. Duration in the text is what
        // is left when the dialog is opened.
        const auto force = _debuff > 25 ? LM("task_drought_force_max_text") : LM("task_drought_force_mid_text");
        UI().ShowDialog({.Header = "task_drought_title_start_text",
                         .Message = LM("task_drought_text", force, _debuff, Duration),
                         .Fresco = "drought"});
    }

    void Step() override
    {
        // Duration runs 3, 2, 1 and then 0, where the drought ends and _isEnded is set. BringRain
        // puts Duration back to 1, so the next step reaches 0 again, and the flag then keeps the
        // rain from being brought a second time. The flag isn't touched while turns remain,
        // because || stops at the first true operand.
        if (--Duration > 0 || std::exchange(_isEnded, true))
            return;
        // The event goes on for the turn of rain, so the food change is stopped here and not left
        // to the event's end.
        StopChanging("food");
        if (GameEventController::Instance().IsEventActive("PrepareDrought")) // a greater one follows
            UI().ExecuteInQueue([this] { GC().NotifySubscribers(); });
        else
            BringRain();
    }

    void End() override { EF().SetRain(0); }

private:
    void BringRain()
    {
        // One more turn, in which the rain is seen until End turns it off.
        Duration = 1;
        EF().SetRain(1);
        UI().DeleteEffect();
        PlaySoundInQueue(EventSoundType::Positive, true);
        UI().ShowDialog({.Header = "task_drought_title_end_text",
                         .Message = GC().CurrentDynasty() < 1 ? LM("task_drought_end_before_dynasty_text", _debuff)
                                                              : LM("task_drought_end_after_dynasty_text", _debuff),
                         .Fresco = "happy-4"});
    }

    float _debuff = 0; // percent
    bool _isEnded = false;

    BOOST_DESCRIBE_CLASS(RandomDrought, (GameEvent), (ShowEvent), (), (_debuff, _isEnded))
};

/// Rain over the desert makes five good harvests.
class RandomSaharaRains : public GameEvent {
public:
    bool Good() override { return true; }
    bool CanWeStart() override { return !GameEventController::Instance().IsEventActive("RandomDrought"); }

    void Begin() override
    {
        Duration = 5;
        // Draws from 0 to 50 give 10 percent, the others 20. Force() tells the two apart at 15.
        _buff = Global::Random(0, 101) < 51 ? 10 : 20;
        ChangeByPercentUntilEnd("food", _buff);
        UI().ExecuteInQueue("RunEffect");
        Announce({.Icon = "icon_spike",
                  .Background = "menu_green",
                  .Method = "ShowEvent",
                  .Tooltip = "task_saharaRains_title_start_text"},
                 EventSoundType::Positive);
    }

    void RunEffect() { EF().SetRain(1); }

    void ShowEvent()
    {
        UI().ShowDialog({.Header = "task_saharaRains_title_start_text",
                         .Message = LM("task_saharaRains_text", Force(), _buff, Duration),
                         .Fresco = "blossom"});
    }

    void Step() override
    {
        // The rain is seen until the first step, while the better harvests go on for the rest of
        // Duration.
        EF().SetRain(0);
        --Duration;
    }

    void End() override
    {
        // Covers an end that comes before a step has turned the rain off.
        EF().SetRain(0);
        // The closing words wait behind a notification. ShowNotification uses _buff but not
        // Duration, which has run down by then.
        UI().AddNotification({.Icon = "icon_spike",
                              .Background = "menu_gray",
                              .Method = "ShowNotification",
                              .Tooltip = "task_saharaRains_title_end_text"});
    }

    void ShowNotification()
    {
        UI().ShowDialog({.Header = "task_saharaRains_title_end_text",
                         .Message = LM("task_saharaRains_end_text", Force(), _buff),
                         .Fresco = "village_varnuian"});
    }

private:
    std::string Force() const
    {
        return _buff > 15 ? LM("task_saharaRains_rainForce_max_text") : LM("task_saharaRains_rainForce_mid_text");
    }

    float _buff = 0; // percent

    BOOST_DESCRIBE_CLASS(RandomSaharaRains, (GameEvent), (RunEffect, ShowEvent, ShowNotification), (), (_buff))
};

/// Two turns in which little work is done. The sand stays on the hills.
class RandomSandstorm : public Disaster {
public:
    void Begin() override
    {
        static constexpr struct {
            const char* Name;
            float Debuff;
            int SandCells;
        } Storms[] = {
            {"sandstorm_type_small", 20, 1}, {"sandstorm_type_big", 40, 2}, {"sandstorm_type_verybig", 60, 3}};

        // One row settles the name, the loss and the sand together: the biggest storm takes 60
        // percent and asks for 3 cells to cover.
        const auto& storm = RandomElement(Storms);
        Duration = 2;
        _sandstormType = LM(storm.Name);
        _debuff = storm.Debuff;
        ChangeByPercentUntilEnd("food", -_debuff);
        ChangeByPercentUntilEnd("production", -_debuff);
        for (const std::string& id : DrawCells(GC().City->CellsWhere(CatchesSand), storm.SandCells))
            FadeInTask(std::make_shared<SandLandTaskTemplate>(), GC().GetCell(id), EventSoundType::TaskNegative);
        UI().ExecuteInQueue("RunEffect");
        Announce({.Icon = "icon_set_animal",
                  .Background = "menu_red",
                  .Method = "ShowDialog",
                  .Tooltip = "random_sandstorm_title"},
                 EventSoundType::Negative);
        // RunSeth goes into the queue behind RunEffect, so the storm is asked for first.
        if (Global::BonusSelected("start_spirits_evil"))
            UI().ExecuteInQueue("RunSeth");
    }

    void RunEffect() { EF().SetSandstorm(1); }
    void RunSeth() { GC().RunEvent("SethInspiration"); }

    void ShowDialog()
    {
        UI().ShowDialog({.Header = "random_sandstorm_title",
                         .Message = LM("random_sandstorm_text", _sandstormType, _debuff, Duration),
                         .Fresco = "sandstorm",
                         .Layout = "left"});
    }

    void Step() override
    {
        // The storm leaves the screen at the first step, though the losses are set for two turns.
        --Duration;
        EF().SetSandstorm(0);
    }

    void End() override
    {
        UI().DeleteEffect();
        PlaySoundInQueue(EventSoundType::Positive, true);
        UI().ShowDialog({.Header = "random_sandstorm_result_title",
                         .Message = LM("random_sandstorm_result_text", _debuff),
                         .Fresco = "happy-4"});
    }

private:
    static bool CatchesSand(const CellContext& cell)
    {
        // A cell that already has the sand task is left out, so that it isn't given a second one.
        return cell.IsExplored() && !cell.HasTask(SandLandTaskTemplate::TaskName)
               && IsOneOf(cell.LandscapeId(), {Consts::LandscapeType::Hills, Consts::LandscapeType::Highlands});
    }

    std::string _sandstormType; // in the language of the day
    float _debuff = 0;          // percent

    BOOST_DESCRIBE_CLASS(RandomSandstorm, (Disaster), (RunEffect, RunSeth, ShowDialog), (), (_sandstormType, _debuff))
};

}

template const ClassInfo& ClassOf<Events::RandomDrought>();
template const ClassInfo& ClassOf<Events::RandomSaharaRains>();
template const ClassInfo& ClassOf<Events::RandomSandstorm>();
