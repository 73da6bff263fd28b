/*
 * Runs the chain of eras from the first chiefs to the seventh dynasty, with one base event and ten
 * small ones that mostly hold data. An era hands its Reign to Era, whose final Begin, Step and End
 * fix the order of events and call the hooks Ascend, Proclaim, Begin2, Rule and Abdicate for
 * whatever differs. The eras are linked by name only: End runs the Successor, so a new era has to
 * be spliced into the chain by hand. Modifiers and globals set in Ascend outlive their era unless
 * its own Abdicate or a later era takes them back.
 */
#include "core/settings/kept_text.h"
#include "events/campaign/wonders/pyramid_quests.h"
#include "events/engine/event.h"

namespace Events {

/// Base of the eras, of which one rules at a time. It changes what the realm yields, and its icon is the player's rank.
class Era : public GameEvent {
public:
    // A negative Percent lowers the yield, so {"culture", -20} takes a fifth of the culture away.
    struct Change {
        std::string_view ResourceId;
        int Percent;
    };
    // Key is the stem of the text keys: "_title", "_started_text", "_ruled_text" and, where such a
    // text exists, "_rulers" are appended to it.
    struct Reign {
        std::string Key; // of its texts
        std::string Icon, Fresco;
        // With -1, Step neither counts nor calls Rule, so such an era needs its own IsEnded, or an
        // Ascend that sets Duration.
        int Turns = -1; // none for an era that ends otherwise
        std::vector<Change> Changes{};
        std::vector<int> Figures{}; // in the page that tells of its rule, between its rulers and the turns left
        // A view and not a copy, so it must point at text that outlives the event, as the literals
        // below do.
        std::string_view Successor{};
    };
    /// What some dynasties take from a way to build wonders, for good.
    static constexpr int WonderDebuff = 50;

    explicit Era(Reign reign) : _reign(std::move(reign)) {}

    // Final, because the order matters; an era adds its own work through the hooks.
    void Begin() final
    {
        // Set before Ascend, so that an era can replace it there, as FirstDynasty does.
        Duration = _reign.Turns;
        _title = Title();
        Ascend();
        UI().AddEffect({.Icon = _reign.Icon,
                        .Background = "menu_green",
                        .Method = "ShowDialog",
                        .Tooltip = KeptText::Of("dynasty_event_ruled", TitleKey())});
        // Comes after AddEffect, because FirstChiefs overrides it to hide the tooltip of that very
        // effect.
        Proclaim();
        for (const Change& change : _reign.Changes)
            ChangeByPercentUntilEnd(change.ResourceId, change.Percent);
        // Work that should wait for the page of Proclaim belongs in Begin2, and work that must
        // hold at once belongs in Ascend.
        UI().ExecuteInQueue("Begin2");
        GC().SetSocialIcon(_reign.Icon);
    }

    void Step() final
    {
        // Eras without a count stay at -1 and leave here. The others stop at 0 and never go below
        // it.
        if (Duration < 1)
            return;
        // Counted first, so Rule sees the turns that are left: an era of 19 turns calls it with 18
        // on the first step and with 0 on the last possible one.
        --Duration;
        Rule();
    }

    void End() final
    {
        // The old era is cleared away before the next is asked for. FifthDynasty, for one, gives
        // back its trade bonus in Abdicate before SixthDynasty is run.
        UI().DeleteEffect();
        Abdicate();
        UI().AddNotification(
            {.Icon = _reign.Icon, .Background = "menu_red", .Tooltip = LM("dynasty_event_completed", Title())});
        if (HasSuccessor())
            GC().RunEvent(_reign.Successor);
    }

    void ShowDialog()
    {
        UI().ShowDialog(
            {.Header = LM("dynasty_event_ruled", Title()), .Message = RuledText(), .Fresco = _reign.Fresco});
    }

    /// Orders the era's works, once the player has been told of it.
    virtual void Begin2() {}

protected:
    /// What it changes besides the yields.
    virtual void Ascend() {}
    /// Each turn, after it has been counted.
    virtual void Rule() {}
    // Has to undo whatever Ascend set for this reign only, with the same amounts.
    virtual void Abdicate() {}
    virtual bool HasSuccessor() const { return !_reign.Successor.empty(); }

    /// A gift of culture, and the page that tells of the new rulers.
    virtual void Proclaim()
    {
        // Kept in a field, so that the page names the very sum that was added, even if the bonus
        // by turn would differ later.
        _cultureBonus = Global::GetCultureBonusByTurn();
        Resource("culture").Add(_cultureBonus);
        PlaySoundInQueue(EventSoundType::Popup, true);
        UI().ShowDialog({.Header = LM("dynasty_event_started", Title()),
                         .Message = LM(_reign.Key + "_started_text", _cultureBonus, WonderDebuff),
                         .Fresco = _reign.Fresco});
    }

    virtual std::string RuledText() const
    {
        // The order of the values must match the places in the text. FifthDynasty with 12 turns
        // left passes 10, 20, 12, and with a "_rulers" text it passes the rulers, 10, 20, 12.
        LocalizationManager::Arguments values(_reign.Figures.begin(), _reign.Figures.end());
        if (const std::string rulers = _reign.Key + "_rulers"; LocalizationManager::Has(rulers))
            values.insert(values.begin(), LM(rulers));
        values.emplace_back(Duration);
        return LocalizationManager::GetFormatted(_reign.Key + "_ruled_text", values);
    }

    /// No tombs are ordered before there is a capital.
    void OrderInCapital(std::string_view eventId) const
    {
        // MenesProjects having ended stands for the capital. Before that the order is dropped, not
        // postponed, as Begin2 does not ask again.
        if (GC().WasEventEnded("MenesProjects"))
            GC().RunEvent(eventId);
    }

private:
    std::string TitleKey() const { return _reign.Key + "_title"; }
    std::string Title() const { return LM(TitleKey()); }

    // Comes back from the constructor of the concrete era, so changed numbers in a Reign also
    // reach eras that were already running.
    Reign _reign;       // not saved
    std::string _title; // only saved, in the language of the day
    int _cultureBonus = 0;

    // "ShowDialog" and "Begin2" are handed to the UI as strings in Begin, so a renamed method has
    // to change in both places. Overrides of Begin2 need no entry of their own, since the call
    // through the base is virtual.
    BOOST_DESCRIBE_CLASS(Era, (GameEvent), (ShowDialog, Begin2), (), (_title, _cultureBonus))
};

// Has no count of turns: it rules until the tech of chiefdoms is explored. It gives no culture and
// shows no page at its start, as its Proclaim replaces the one of the base.
class FirstChiefs : public Era {
public:
    static constexpr int FoodBonus = 10;

    FirstChiefs()
        : Era({.Key = "dynasty_event_first_chiefs",
               .Icon = "icon_staff",
               .Fresco = "dynasty_zerozero",
               .Changes = {{"food", FoodBonus}},
               .Successor = "ProtoDynasty"})
    {
    }

    bool IsEnded() override
    {
        // The tech may be absent from the tree, in which case the era simply goes on.
        const TechContext* chiefdoms = FindIn(GC().Techs, "tech_chiefdoms");
        return chiefdoms && chiefdoms->Explored();
    }

private:
    void Proclaim() override { UI().HideTooltipForEffect(); }
    // Its text takes only the food bonus, with no rulers and no turns left, so the list built by
    // the base would not fit.
    std::string RuledText() const override { return LM("dynasty_event_first_chiefs_text", FoodBonus); }
    // In the sandbox the chain stops here: the era can still end, but no dynasty follows.
    bool HasSuccessor() const override { return !Global::GameParamSelected("company_sandbox"); }

    BOOST_DESCRIBE_CLASS(FirstChiefs, (Era), (), (), ())
};

// Waits for NewKingdom instead of counting turns.
class ProtoDynasty : public Era {
public:
    static constexpr int Buff = 20, Debuff = 20;

    ProtoDynasty()
        : Era({.Key = "dynasty_event_protodynasty",
               .Icon = "icon_number_zero",
               .Fresco = "dynasty_zero",
               .Changes = {{"army", Buff}, {"luxury", Buff}, {"culture", -Debuff}},
               .Figures = {Buff, Debuff},
               .Successor = "FirstDynasty"})
    {
    }

    bool IsEnded() override
    {
        // Both states are asked for, because that event may be running or already over when this
        // is checked; either one ends the era.
        return GameEventController::Instance().IsEventActive("NewKingdom") || GC().WasEventEnded("NewKingdom");
    }

    BOOST_DESCRIBE_CLASS(ProtoDynasty, (Era), (), (), ())
};

class FirstDynasty : public Era {
public:
    static constexpr int Buff = 20, LastTurn = 169;

    FirstDynasty()
        : Era({.Key = "dynasty_event_first_dynasty",
               .Icon = "icon_number_first",
               .Fresco = "dynasty_first",
               .Changes = {{"culture", Buff}},
               .Figures = {Buff},
               .Successor = "SecondDynasty"})
    {
    }

private:
    // The reign ends on a fixed turn of the calendar, however late it began. Started on turn 120
    // it gets 169 - 120 = 49 turns, and on turn 150 only 19.
    void Ascend() override
    {
        Duration = LastTurn - GC().Turn();
        // The turn after this one; OrderInCapital of the later dynasties depends on the projects
        // having ended.
        Global::GlobalsEvent().MenesProjectsTurn = GC().Turn() + 1;
    }

    BOOST_DESCRIBE_CLASS(FirstDynasty, (Era), (), (), ())
};

class SecondDynasty : public Era {
public:
    static constexpr int Debuff = 20;

    SecondDynasty()
        : Era({.Key = "dynasty_event_second_dynasty",
               .Icon = "icon_number_second",
               .Fresco = "dynasty_second",
               .Turns = 35,
               .Changes = {{"culture", -Debuff}},
               .Figures = {Debuff},
               .Successor = "ThirdDynasty"})
    {
    }

    void Begin2() override { OrderInCapital("SecondDynastyPyramids"); }

private:
    void Rule() override
    {
        // Duration falls by one a step, so an exact comparison is true once. From 35 it reaches 1
        // on the 34th step.
        if (Duration == 1 && !Global::GameParamSelected("mode_ufo"))
            GC().RunEvent("HistoryImhotep");
    }

    BOOST_DESCRIBE_CLASS(SecondDynasty, (Era), (), (), ())
};

class ThirdDynasty : public Era {
public:
    static constexpr int Buff = 5;

    ThirdDynasty()
        : Era({.Key = "dynasty_event_third_dynasty",
               .Icon = "icon_number_third",
               .Fresco = "dynasty_third",
               .Turns = 19,
               .Changes = {{"production", Buff}, {"luxury", Buff}},
               .Figures = {Buff},
               .Successor = "ForthDynasty"})
    {
    }

    void Begin2() override { OrderInCapital("ThirdDynastyPyramid"); }

private:
    // No Abdicate takes this back, so the debuff stays after the dynasty.
    void Ascend() override { Global::AddModifier(Global::PalaceGalleryBonusDebuff, WonderDebuff); }
    void Rule() override
    {
        // Reached on the 14th step, since 19 - 14 = 5, which leaves the prepared event five turns
        // before the next dynasty. A shorter reign than 6 turns would never pass through 5 here.
        if (Duration == 5 && Global::GameParamSelected("company_full"))
            GC().RunEvent("PyramidsAgePrepare");
    }

    BOOST_DESCRIBE_CLASS(ThirdDynasty, (Era), (), (), ())
};

class ForthDynasty : public Era {
public:
    static constexpr int Buff = 5;

    ForthDynasty()
        : Era({.Key = "dynasty_event_forth_dynasty",
               .Icon = "icon_number_fourth",
               .Fresco = "dynasty_fourth",
               .Turns = 29,
               .Changes = {{"production", Buff}, {"luxury", Buff}, {"culture", Buff}, {"authority", Buff}},
               .Figures = {Buff},
               .Successor = "FifthDynasty"})
    {
    }

    void Begin2() override
    {
        // Either sign of skipping is enough to keep the story of the pyramids from starting.
        const bool isSkipped = Global::GlobalsEvent().PyramidsAgeSkipped || GC().IsTrialSkipped();
        if (!isSkipped && Global::GameParamSelected("company_full"))
            GC().RunEvent("PyramidsAgeSnofruRise");
    }

private:
    // Stays locked past the end of this era, until the Ascend of FifthDynasty unlocks it. Whoever
    // changes the chain between the two must keep that pair.
    void Ascend() override { Global::GlobalsEvent().SmallSizeForWondersLocked = true; }
    void Abdicate() override
    {
        // A tomb of the last turn is still to be judged, in the queue.
        UI().ExecuteInQueue([this] {
            // Read when the queue gets here and not when the era ends, so a failure recorded in
            // between still denies the reward.
            if (GC().GetEvent<ForthDynastyPyramids>()->HasBuilt() && !Global::GlobalsEvent().GreatMastabasFailed)
                RewardAchieve("BUILD_GIZA_MASTABA");
        });
    }

    BOOST_DESCRIBE_CLASS(ForthDynasty, (Era), (), (), ())
};

class FifthDynasty : public Era {
public:
    static constexpr int Buff = 10, TradeBuff = 20;

    FifthDynasty()
        : Era({.Key = "dynasty_event_fifth_dynasty",
               .Icon = "icon_number_fifth",
               .Fresco = "dynasty_fifth",
               .Turns = 19,
               .Changes = {{"luxury", Buff}},
               .Figures = {Buff, TradeBuff},
               .Successor = "SixthDynasty"})
    {
    }

    // Run without OrderInCapital, unlike the orders of the second and third dynasties.
    void Begin2() override { GC().RunEvent("FifthDynastyPyramids"); }

private:
    void Ascend() override
    {
        // Left in place by Abdicate, unlike the trade bonus below.
        Global::AddModifier(Global::ColossalSizeBonusDebuff, WonderDebuff);
        Global::GlobalsEvent().SmallSizeForWondersLocked = false;
        Global::AddModifier(Global::TradeModifier, TradeBuff);
    }
    // The amount must equal the one added in Ascend, or a remainder would stay for the rest of the
    // game.
    void Abdicate() override { Global::RemoveModifier(Global::TradeModifier, TradeBuff); }

    BOOST_DESCRIBE_CLASS(FifthDynasty, (Era), (), (), ())
};

class SixthDynasty : public Era {
public:
    static constexpr int Debuff = 20;

    SixthDynasty()
        : Era({.Key = "dynasty_event_sixth_dynasty",
               .Icon = "icon_number_sixth",
               .Fresco = "dynasty_sixth",
               .Turns = 21,
               .Changes = {{"culture", -Debuff}},
               .Figures = {Debuff},
               .Successor = "SeventhDynasty"})
    {
    }

    void Begin2() override { GC().RunEvent("SixthDynastyPyramids"); }

    BOOST_DESCRIBE_CLASS(SixthDynasty, (Era), (), (), ())
};

class SeventhDynasty : public Era {
public:
    // One number for both directions: five yields lose 5 percent and authority gains 5, so the
    // page needs a single figure.
    static constexpr int Percent = 5;

    SeventhDynasty()
        : Era({.Key = "dynasty_event_seventh_dynasty",
               .Icon = "icon_number_seventh_eight",
               .Fresco = "dynasty_seventh_eight",
               .Turns = 9,
               .Changes = {{"food", -Percent},
                           {"production", -Percent},
                           {"luxury", -Percent},
                           {"army", -Percent},
                           {"culture", -Percent},
                           {"authority", Percent}},
               .Figures = {Percent},
               .Successor = "RandomDynasty"})
    {
    }

    void Begin2() override { GC().RunEvent("IbiPyramid"); }

private:
    // Adds to the same modifier as FifthDynasty did, and likewise leaves it there.
    void Ascend() override { Global::AddModifier(Global::ColossalSizeBonusDebuff, WonderDebuff); }

    BOOST_DESCRIBE_CLASS(SeventhDynasty, (Era), (), (), ())
};

/// No era leads to it, and it never ends.
class EighthDynasty : public Era {
public:
    static constexpr int Buff = 5;

    EighthDynasty()
        : Era({.Key = "dynasty_event_eighth_dynasty",
               .Icon = "icon_number_eight",
               .Fresco = "dynasty_eight",
               .Changes = {{"food", Buff}, {"production", Buff}},
               .Figures = {Buff}})
    {
    }

    // Needed because there is no count of turns to run out.
    bool IsEnded() override { return false; }

    BOOST_DESCRIBE_CLASS(EighthDynasty, (Era), (), (), ())
};

}

// Instantiated here, where the classes are complete. The list of campaign events only declares
// their names, so a class missing from these lines would leave its getter without a definition to
// link to.
template const ClassInfo& ClassOf<Events::Era>();
template const ClassInfo& ClassOf<Events::FirstChiefs>();
template const ClassInfo& ClassOf<Events::ProtoDynasty>();
template const ClassInfo& ClassOf<Events::FirstDynasty>();
template const ClassInfo& ClassOf<Events::SecondDynasty>();
template const ClassInfo& ClassOf<Events::ThirdDynasty>();
template const ClassInfo& ClassOf<Events::ForthDynasty>();
template const ClassInfo& ClassOf<Events::FifthDynasty>();
template const ClassInfo& ClassOf<Events::SixthDynasty>();
template const ClassInfo& ClassOf<Events::SeventhDynasty>();
template const ClassInfo& ClassOf<Events::EighthDynasty>();
