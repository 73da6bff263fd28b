/*
 * Turns the chosen reforms into lasting income. Each event books a fixed amount per turn under the
 * source "events", plays a sound and shows a dialog. The three reforms share AddForGood() and
 * Proclaim() from their base, and their dialog has a button back to the trial. RaChildrenReforms
 * stands apart: it has no such button and instead queues two follow-ups that open the next part of
 * the game.
 */
#include "events/story/late_trials/pyramids_age.h"
#include "events/world/economy/decentralization.h"

namespace Events {

/// What a reform of the age of pyramids changes for good. Its dialog leads back to the trial.
class LastingReform : public GameEvent {
public:
    void GoToTrial() { GC().GetEvent<PyramidsAgeTrial>()->ShowDialog(); }

protected:
    // The event passes itself along as the origin of the bonus. A negative amount is a lasting
    // cost.
    void AddForGood(std::string_view resourceId, int perTurn)
    {
        Global::AbsolutBonusSet(*this, resourceId, perTurn, "events");
    }
    void Proclaim(EventDialog dialog)
    {
        // Replaces whatever buttons the caller has set, so a reform cannot bring its own.
        dialog.Buttons = {BackButton("GoToTrial")};
        PlaySoundInQueue(EventSoundType::Positive, true);
        UI().ShowDialog(std::move(dialog));
    }

    // The button finds GoToTrial by name. It is described once here, and the derived reforms name
    // this class as their base.
    BOOST_DESCRIBE_CLASS(LastingReform, (GameEvent), (GoToTrial), (), ())
};

class ReformIncreaseAdministration : public LastingReform {
public:
    void Begin() override
    {
        // Read before the bonus is added, or the reform would count itself. The amount is then
        // fixed: with 12 culture a turn now, it adds 12 from here on, even if production changes
        // later.
        const int culture = Global::GetCultureProductionByTurn();
        AddForGood("culture", culture);
        Proclaim({.Header = "event_reform_increase_administration_title",
                  .Message = LM("event_reform_increase_administration_text", culture),
                  .Fresco = "nobles_men"});
    }

    BOOST_DESCRIBE_CLASS(ReformIncreaseAdministration, (LastingReform), (), (), ())
};

class ReformIncreaseCultRa : public LastingReform {
public:
    static constexpr int Debuff = 4;

    void Begin() override
    {
        // Debuff is positive for the text and gets its sign only here.
        AddForGood("food", -Debuff);
        const int culture = Global::GetCultureProductionByTurn();
        AddForGood("culture", culture);
        Proclaim({.Header = "event_reform_increase_cult_ra_title",
                  .Message = LM("event_reform_increase_cult_ra_text", culture, Debuff),
                  .Fresco = "cult_ra",
                  .Layout = "left"});
    }

    BOOST_DESCRIBE_CLASS(ReformIncreaseCultRa, (LastingReform), (), (), ())
};

// Unlike the two reforms above, its gain is a constant and does not depend on the state of the
// realm.
class ReformPharaohNames : public LastingReform {
public:
    static constexpr int Bonus = 2;

    void Begin() override
    {
        AddForGood("authority", Bonus);
        Proclaim({.Header = "event_reform_pharaoh_names_title",
                  .Message = LM("event_reform_pharaoh_names_text", Bonus),
                  .Fresco = "pharaoh_speak"});
    }

    BOOST_DESCRIBE_CLASS(ReformPharaohNames, (LastingReform), (), (), ())
};

/// The kings call themselves sons of Ra, and leave more to their nomarchs.
class RaChildrenReforms : public GameEvent {
public:
    static constexpr int Culture = 20;

    void Begin() override
    {
        Global::AbsolutBonusSet(*this, "culture", Culture, "events");
        PlaySoundInQueue(EventSoundType::Positive, true);
        UI().ShowDialog({.Header = "event_ra_children_reforms_title",
                         .Message = LM("event_ra_children_reforms_text", Culture),
                         .Fresco = "pharaoh_speak_2"});
        // The queue is given method names, which must be described in the class below.
        // Decentralization is queued for unlocking before the endless mode.
        UI().ExecuteInQueue("UnlockDecentralization");
        UI().ExecuteInQueue("ActivateEndlessMode");
    }

    void UnlockDecentralization() { GC().GetEvent<Decentralization>()->Unlock(); }
    // The method and the event it runs share one name; the queue calls the method.
    void ActivateEndlessMode() { GC().RunEvent("ActivateEndlessMode"); }

    BOOST_DESCRIBE_CLASS(RaChildrenReforms, (GameEvent), (UnlockDecentralization, ActivateEndlessMode), (), ())
};

}

template const ClassInfo& ClassOf<Events::LastingReform>();
template const ClassInfo& ClassOf<Events::ReformIncreaseAdministration>();
template const ClassInfo& ClassOf<Events::ReformIncreaseCultRa>();
template const ClassInfo& ClassOf<Events::ReformPharaohNames>();
template const ClassInfo& ClassOf<Events::RaChildrenReforms>();
