#include "events/engine/event.h"

namespace Events {

/// A child on the throne leaves the land to its nomarchs.
class RiseOfPepi : public GameEvent {
public:
    static constexpr int Bonus = 2;

    void Begin() override
    {
        GC().AddToDecentralization(Bonus);
        PlaySoundInQueue(EventSoundType::Neutral, true);
        UI().ShowDialog({.Header = "event_rise_of_pepi_title",
                         .Message = LM("event_rise_of_pepi_text", Bonus),
                         .Fresco = "king_pepyii",
                         .Layout = "left"});
    }

    BOOST_DESCRIBE_CLASS(RiseOfPepi, (GameEvent), (), (), ())
};

/// The stillness before the last trial: nothing comes by chance any more, and the land begins to dry.
class PrepareDrought : public GameEvent {
public:
    static constexpr int Turns = 5;

    void Begin() override
    {
        Duration = Turns;
        Global::GlobalsEvent().RandomEventsBlocked = true;
        GC().RunEvent("Drying");
    }

    void Step() override
    {
        if (--Duration == Turns - 1)
            UI().AddNotification(
                {.Icon = "icon_serpent",
                 .Background = "menu_violet",
                 .Tooltip = LM("trial_first_intermediate_period_prepare_notification", Turns, IconOfGodsPrice())});
    }

private:
    /// Of what the city's god will ask for his help.
    static std::string IconOfGodsPrice()
    {
        return Global::BonusSelected("start_spirits_neutral") ? "hammer"
               : Global::BonusSelected("start_spirits_evil")  ? "luxury"
                                                              : "sword";
    }

    BOOST_DESCRIBE_CLASS(PrepareDrought, (GameEvent), (), (), ())
};

}

template const ClassInfo& ClassOf<Events::RiseOfPepi>();
template const ClassInfo& ClassOf<Events::PrepareDrought>();
