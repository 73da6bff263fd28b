/*
 * Defines tutorial events that each put up an icon leading to a page of teaching, and that differ
 * in when they may start and what else they do. The base Begin() queues Begin2, which adds the
 * icon; several classes here skip the queue and add it in Begin(). The icon holds the name of the
 * method that opens the page. Flags in Global::GlobalsEvent() are tested in CanWeStart() and set
 * on starting, so that the luxury, army, limit and overpopulation lessons do not come twice.
 * Classes built on TutorialTwin do nothing while the tutorial is on.
 */
#include "core/settings/global_state.h"
#include "events/engine/event.h"
#include "events/progress/tutorial/tutorial_event.h"
#include "events/world/economy/calamities.h"
#include "events/world/economy/consumption.h"
#include "tasks/improvements/buildings/construction.h"

namespace Events {

/// Tells a player who is not being taught what a step of the tutorial would have told him.
class TutorialTwin : public TutorialEvent {
public:
    // The page never offers to turn the tutorial off, because a twin adds its icon only when
    // teaching is off already.
    TutorialTwin(const char* title, const char* text) : TutorialEvent({title, text, Lesson::WayOut::Never}) {}

    void Begin() final
    {
        // In a taught game Happen() is not reached either, so the flags and follow-up events of
        // the subclasses stay untouched.
        if (IsTaught())
            return;
        AddIcon();
        Happen();
    }

protected:
    virtual void Happen() {}

    BOOST_DESCRIBE_CLASS(TutorialTwin, (TutorialEvent), (), (), ())
};

class Tutorial1EndTurnNotification : public TutorialTwin {
public:
    Tutorial1EndTurnNotification() : TutorialTwin("tutorial_food_title", "tutorial_food_text") {}

private:
    void Happen() override { Duration = 1; }

    BOOST_DESCRIBE_CLASS(Tutorial1EndTurnNotification, (TutorialTwin), (), (), ())
};

class Tutorial2StartExploringNotification : public TutorialTwin {
public:
    Tutorial2StartExploringNotification() : TutorialTwin("tutorial_exploring_title", "tutorial_exploring_text") {}

private:
    // Reached only when nobody is taught, and in that case TutorialUnblockExplore adds its icon
    // without creating explore tasks.
    void Happen() override { GC().RunEvent("TutorialUnblockExplore"); }

    BOOST_DESCRIBE_CLASS(Tutorial2StartExploringNotification, (TutorialTwin), (), (), ())
};

class Tutorial5LuxuryNotification : public TutorialTwin {
public:
    Tutorial5LuxuryNotification() : TutorialTwin("tutorial_luxury_title", "tutorial_luxury_text") {}

    bool CanWeStart() override { return !Global::GlobalsEvent().IsLuxuryTutorialCompleted; }

private:
    // Shared with Tutorial5Luxury: once set, it closes CanWeStart() for both. A taught game does
    // not get here, so the flag stays free for the full lesson.
    void Happen() override { Global::GlobalsEvent().IsLuxuryTutorialCompleted = true; }

    BOOST_DESCRIBE_CLASS(Tutorial5LuxuryNotification, (TutorialTwin), (), (), ())
};

class TutorialMapCamera : public TutorialEvent {
public:
    TutorialMapCamera()
        : TutorialEvent(
            {.Title = "tutorial_map_camera_title", .Text = "tutorial_map_mobile_camera_descr", .OpensScreens = true})
    {
    }

    // Does not wait in the queue: the icon goes straight among those of the running events, with
    // Duration set to 1.
    void Begin() override { AddIconForOneTurn(); }

    BOOST_DESCRIBE_CLASS(TutorialMapCamera, (TutorialEvent), (), (), ())
};

class Tutorial5Luxury : public TutorialEvent {
public:
    // The values go by position, so they must follow the field order of Lesson. With Always the
    // page keeps its button even if the tutorial was turned off before the page is opened.
    Tutorial5Luxury()
        : TutorialEvent({"tutorial_luxury_title", "tutorial_luxury_text", Lesson::WayOut::Always, true, "Luxury"})
    {
    }

    bool CanWeStart() override { return IsTaught() && !Global::GlobalsEvent().IsLuxuryTutorialCompleted; }
    void Begin() override
    {
        // Set before Begin2 is queued, so a second start is refused even while the icon is still
        // waiting its turn.
        Global::GlobalsEvent().IsLuxuryTutorialCompleted = true;
        TutorialEvent::Begin();
    }

    BOOST_DESCRIBE_CLASS(Tutorial5Luxury, (TutorialEvent), (), (), ())
};

/// Who is being taught hears from the neighbours at once.
class Tutorial8Society : public TutorialEvent {
public:
    Tutorial8Society()
        : TutorialEvent({.Title = "tutorial_society_title",
                         .Text = "tutorial_society_text",
                         .OpensScreens = true,
                         .Source = "Society"})
    {
    }

    void Begin() override
    {
        TutorialEvent::Begin();
        // Begin2() is overridden below and adds no icon, so it is put up here without waiting.
        // IconOf() reads nothing but the title, so a lesson with that one field is enough.
        UI().AddNotification(IconOf({.Title = "tutorial_society_title"}, "ShowDialog1"));
    }
    void Begin2() override
    {
        static constexpr std::array Meetings{"CooperativeHunting", "ExpulsionOfStranger", "IntertribalMarriage",
                                             "JointRitual",        "NewKnowledge",        "RiseOfStranger"};
        // Asked when the queue arrives here and not in Begin(), so a tutorial turned off meanwhile
        // brings no event. If SocietyFirstContactByPlayer has already run, one of the six meetings
        // is drawn; otherwise SocietyFirstContact runs.
        if (IsTaught())
            GC().RunEvent(GC().WasEventRun("SocietyFirstContactByPlayer") ? RandomElement(Meetings)
                                                                          : "SocietyFirstContact");
    }
    void ShowDialog1() { ShowDialog(); }

    BOOST_DESCRIBE_CLASS(Tutorial8Society, (TutorialEvent), (ShowDialog1), (), ())
};

class Tutorial10Autosave : public TutorialEvent {
public:
    Tutorial10Autosave()
        : TutorialEvent(
            {.Title = "ui_autosave_title", .Text = "ui_autosave_descr", .OpensScreens = true, .Source = "Autosave"})
    {
    }

    void Begin() override
    {
        // With a frequency of 0 nothing is queued, so neither the icon nor the page appears.
        if (GlobalState::Instance().AutosaveFrequency() != 0)
            TutorialEvent::Begin();
    }

    BOOST_DESCRIBE_CLASS(Tutorial10Autosave, (TutorialEvent), (), (), ())
};

class Tutoria10HotKeys : public TutorialEvent {
public:
    Tutoria10HotKeys()
        : TutorialEvent({.Title = "tutorial_hot_keys_title",
                         .Text = "tutorial_hot_keys_text",
                         .OpensScreens = true,
                         .Source = "Hotkeys"})
    {
    }

    void Begin() override
    {
        // Set already here because Begin2 may have to wait in the queue; AddIconForOneTurn() then
        // sets it to 1 again.
        Duration = 1;
        TutorialEvent::Begin();
    }
    void Begin2() override { AddIconForOneTurn(); }

    BOOST_DESCRIBE_CLASS(Tutoria10HotKeys, (TutorialEvent), (), (), ())
};

class Tutorial15Rot : public TutorialEvent {
public:
    Tutorial15Rot() : TutorialEvent({.Title = "tutorial_rot_title", .Text = "tutorial_rot_text", .Source = "Rot"}) {}

private:
    // Turns the share into percent for the text: a RotValue of 0.05 would be passed as 5. It is
    // read whenever the page opens.
    std::string Words(const char* key) const override { return LM(key, Rot::RotValue * 100); }

    BOOST_DESCRIBE_CLASS(Tutorial15Rot, (TutorialEvent), (), (), ())
};

class TutorialArmy : public TutorialEvent {
public:
    TutorialArmy() : TutorialEvent({.Title = "tutorial_army_title", .Text = "tutorial_army_text", .OpensScreens = true})
    {
    }

    bool CanWeStart() override { return !Global::GlobalsEvent().IsArmyTutorialCompleted; }
    void Begin() override
    {
        Global::GlobalsEvent().IsArmyTutorialCompleted = true;
        TutorialEvent::Begin();
    }
    // The icon refers to its method by name, which is why ShowDialog2 is listed in the class
    // description below.
    void Begin2() override { UI().AddNotification(IconOf({.Title = "tutorial_army_title"}, "ShowDialog2")); }
    void ShowDialog2() { ShowDialog(); }

    BOOST_DESCRIBE_CLASS(TutorialArmy, (TutorialEvent), (ShowDialog2), (), ())
};

class TutorialLimitReached : public TutorialEvent {
public:
    TutorialLimitReached() : TutorialEvent({"tutorial_limit_reached_title", "tutorial_limit_reached_text"}) {}

    bool CanWeStart() override
    {
        // Exactly at the limit: 10 people with a limit of 10 can start this, while 11 with a limit
        // of 10 are left to TutorialOverpopulation.
        return !Global::GlobalsEvent().is_first_limit_reached && GC().Population() == GC().PopulationLimit();
    }
    void Begin() override
    {
        Global::GlobalsEvent().is_first_limit_reached = true;
        AddIcon();
    }

private:
    std::string Words(const char* key) const override
    {
        // The text takes two values, a translated phrase and the limit that houses add. The found
        // entry is dereferenced at once, so Improvements must contain "houses".
        return LM(key, LM("tutorial_limit_reached_improvements"),
                  FindIn(GC().Improvements, "houses")->PopulationLimitModifier);
    }

    BOOST_DESCRIBE_CLASS(TutorialLimitReached, (TutorialEvent), (), (), ())
};

class TutorialOverpopulation : public TutorialEvent {
public:
    TutorialOverpopulation() : TutorialEvent({"tutorial_overpopulation_title", "tutorial_overpopulation_text"}) {}

    bool CanWeStart() override
    {
        return !Global::GlobalsEvent().IsFirstOverpopulation && GC().Population() > GC().PopulationLimit();
    }
    void Begin() override
    {
        Global::GlobalsEvent().IsFirstOverpopulation = true;
        // Kept from the start of the event, so a page opened later from the icon still names the
        // loss of that moment. It must be set before ShowDialog(), whose text reads it through
        // Words().
        _debuff = GeneralOverpopulation::GetPercentLost();
        AddIcon();
        // Without teaching the icon is all; a taught player also hears the sound and sees the page
        // at once.
        if (!IsTaught())
            return;
        PlaySoundInQueue(EventSoundType::Negative, true);
        ShowDialog();
    }

private:
    std::string Words(const char* key) const override { return LM(key, _debuff); }

    float _debuff = 0; // percent

    BOOST_DESCRIBE_CLASS(TutorialOverpopulation, (TutorialEvent), (), (), (_debuff))
};

}

ROW_EVENT(Tutorial3PlaceWorkerNotification, TutorialTwin, "tutorial_population_title", "tutorial_population_text");
ROW_EVENT(Tutorial6AnimalsNotification, TutorialTwin, "tutorial_animals_title", "tutorial_animals_text");
// OpensScreens stays false, so leaving the tutorial from this page does not unlock "techs" and
// "cults" but is still reported, as "Gods".
ROW_EVENT(Tutorial12Gods, TutorialEvent,
          {.Title = "tutorial_gods_title", .Text = "tutorial_gods_text", .Source = "Gods"});

// Covers the classes written out above; those made by ROW_EVENT have no line here.
template const ClassInfo& ClassOf<Events::TutorialTwin>();
template const ClassInfo& ClassOf<Events::Tutorial1EndTurnNotification>();
template const ClassInfo& ClassOf<Events::Tutorial2StartExploringNotification>();
template const ClassInfo& ClassOf<Events::Tutorial5LuxuryNotification>();
template const ClassInfo& ClassOf<Events::TutorialMapCamera>();
template const ClassInfo& ClassOf<Events::Tutorial5Luxury>();
template const ClassInfo& ClassOf<Events::Tutorial8Society>();
template const ClassInfo& ClassOf<Events::Tutorial10Autosave>();
template const ClassInfo& ClassOf<Events::Tutoria10HotKeys>();
template const ClassInfo& ClassOf<Events::Tutorial15Rot>();
template const ClassInfo& ClassOf<Events::TutorialArmy>();
template const ClassInfo& ClassOf<Events::TutorialLimitReached>();
template const ClassInfo& ClassOf<Events::TutorialOverpopulation>();
