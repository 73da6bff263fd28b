#include "events/story/union/union_trial.h"
#include "societies/society_controller.h"

namespace Events {

namespace {

/// The people of the region, unless they are ruled or there are none.
SocietyContext* FreePeopleOf(std::string_view cellId)
{
    SocietyContext* society = SocietyContext::Of(GameContext::Current().GetCell(cellId));
    return society && society->IsIndependent() ? society : nullptr;
}

/// Once his city is ours, nobody is left to threaten us or to kneel to.
bool IsNarmerFree()
{
    return FreePeopleOf(Consts::Cells::Hierakonpolis);
}

constexpr std::string_view Delta = "ED01";

}

/// News from the lower land, as long as the delta is free.
class LowerVarnuNews : public GameEvent {
public:
    bool CanWeStart() final { return FreePeopleOf(Delta); }

protected:
    void Tell(const char* title, std::string text)
    {
        PlaySoundInQueue(EventSoundType::Popup, true);
        UI().ShowDialog({.Header = title, .Message = std::move(text), .Fresco = "courier_primitive_varnu"});
    }

    BOOST_DESCRIBE_CLASS(LowerVarnuNews, (GameEvent), (), (), ())
};

/// The free regions of the lower land become chiefdoms.
class LowerVarnuIndependency : public LowerVarnuNews {
public:
    static constexpr int ArmyBonus = 30;

    void Begin() override
    {
        FreeRegion("ED01", "ed01_chiefdom");
        FreeRegion("ED02", "ed02_chiefdom");
        FreeRegion(Consts::Cells::Capital, "ed03_chiefdom");
        const bool wasContested = !Global::GlobalsEvent().trial_finish_2.empty();
        Tell("event_lower_varnu_independency_title",
             LM(wasContested ? "event_lower_varnu_independency_text_1" : "event_lower_varnu_independency_text_2",
                LM("event_lower_varnu_independency_cost", ArmyBonus)));
    }

private:
    static void FreeRegion(std::string_view cellId, std::string_view cultId)
    {
        if (SocietyContext* society = FreePeopleOf(cellId)) {
            society->SetCultId(cultId);
            society->AddExtraArmy(ArmyBonus);
        }
    }

    BOOST_DESCRIBE_CLASS(LowerVarnuIndependency, (LowerVarnuNews), (), (), ())
};

class LowerVarnuStrengthening : public LowerVarnuNews {
public:
    static constexpr int ArmyBonus = 50;

    void Begin() override
    {
        if (SocietyContext* society = FreePeopleOf(Delta))
            society->AddExtraArmy(ArmyBonus);
        Tell("event_lower_varnu_strengthening_title", LM("event_lower_varnu_strengthening_text", ArmyBonus));
    }

    BOOST_DESCRIBE_CLASS(LowerVarnuStrengthening, (LowerVarnuNews), (), (), ())
};

/// The two royal cities of the upper land arm.
class RiseOfNarmer : public GameEvent {
public:
    static constexpr int ArmyBonus = 200;

    bool CanWeStart() override { return IsNarmerFree(); }
    void Begin() override
    {
        if (!IsNarmerFree()) // his people have joined us in this very turn
            return;
        for (const std::string_view id : {Consts::Cells::Abydos, Consts::Cells::Hierakonpolis})
            if (SocietyContext* society = SocietyContext::Of(GC().GetCell(id)))
                society->AddExtraArmy(ArmyBonus);
        After(0, [this] { // a battle of this turn may still take his city
            if (IsNarmerFree())
                Tell();
        });
    }

private:
    void Tell()
    {
        const CellContext& seat = GC().GetCell(Consts::Cells::Hierakonpolis);
        PlaySoundInQueue(EventSoundType::Popup, true);
        UI().ShowDialog({.Header = "event_rise_of_narmer_title",
                         .Message = LM("event_rise_of_narmer_text", ArmyBonus),
                         .Fresco = "king_narmer",
                         .Layout = "left",
                         .Buttons = {{.Text = "button_move_text",
                                      .Tooltip = "button_move_tooltip",
                                      .Action = [this, &seat] { UI().MoveCameraTo(seat); },
                                      .Visible = seat.IsExplored()}}});
    }

    BOOST_DESCRIBE_CLASS(RiseOfNarmer, (GameEvent), (), (), ())
};

/// Kneel or fight. Who says nothing for a turn has knelt.
class UltimatumOfNarmer : public CountedEvent {
public:
    static constexpr int Turns = 1, TurnOfTheKingdom = 123;

    /// A subject sends no ultimatum.
    bool CanWeStart() override { return IsNarmerFree(); }
    void Begin() override
    {
        Duration = Turns;
        Global::GlobalsEvent().UltimatumAccepted = true;
        _rejected = _accepted = _isVoid = false;
        _hasAlly = FreePeopleOf(Delta);
        After(0, [this] { // talks or a battle of this turn may have made his city ours
            if (IsNarmerFree())
                Announce({.Icon = "icon_weapons",
                          .Background = "menu_violet",
                          .Method = "ShowDialog",
                          .Tooltip = "trial_varnu_union_ultimatum_title"},
                         EventSoundType::BattleStart);
        });
    }

    void Update() override
    {
        if (!IsNarmerFree() && !std::exchange(_isVoid, true))
            UI().DeleteEffect();
    }

    void ShowDialog()
    {
        // An answer stands, also when the question has been opened twice.
        const auto isAnswered = [this] { return IsEnded() || _isVoid; };
        UI().ShowDialog(
            {.Header = "trial_varnu_union_ultimatum_title",
             .Message =
                 LM(_hasAlly ? "trial_varnu_union_ultimatum_text_ally" : "trial_varnu_union_ultimatum_text", Turns),
             .Fresco = "king_narmer",
             .Layout = "left",
             .Buttons = {{.Text = _hasAlly ? "trial_varnu_union_ultimatum_ally_reject_text"
                                           : "trial_varnu_union_ultimatum_reject_text",
                          .Tooltip = _hasAlly ? "trial_varnu_union_ultimatum_ally_reject_tooltip"
                                              : "trial_varnu_union_ultimatum_reject_tooltip",
                          .Method = "Reject",
                          .IsLocked = isAnswered},
                         {.Text = _hasAlly ? "trial_varnu_union_ultimatum_ally_accept_text"
                                           : "trial_varnu_union_ultimatum_accept_text",
                          .Tooltip = LM("trial_varnu_union_ultimatum_ally_accept_tooltip",
                                        VarnuUnionTrial::FailedDebuff, TurnOfTheKingdom - GC().Turn()),
                          .Method = "Accept",
                          .IsLocked = isAnswered}}});
    }

    void Reject()
    {
        SocietyController::Instance().CancelAllPlayerAttacks(
            [](const std::string& cellId) { return cellId.starts_with("ED"); });
        _rejected = true;
        Global::GlobalsEvent().UltimatumAccepted = false;
        GC().NotifySubscribers();
    }

    void Accept()
    {
        _accepted = true;
        Global::GlobalsEvent().UltimatumAccepted = true;
        GC().NotifySubscribers();
    }

    bool IsEnded() override { return Duration < 1 || _rejected || _accepted; }

    void End() override
    {
        UI().DeleteEffect();
        if (_accepted)
            GC().RunEvent<VarnuUnionTrialFailed>();
        else if (!_rejected)
            After(0, [this] { TakeSilence(); }); // his people may join us in this very turn
    }

private:
    /// It counts as kneeling, unless his city was ours before the turn was over: then the trial is held after all.
    void TakeSilence()
    {
        if (IsNarmerFree() && !_isVoid) {
            GC().RunEvent<VarnuUnionTrialFailed>();
        } else {
            Global::GlobalsEvent().UltimatumAccepted = false;
            GC().RunEvent<VarnuUnionTrial>();
        }
    }

    bool _hasAlly = false, _rejected = false, _accepted = false;
    bool _isVoid = false; // his city has become ours

    BOOST_DESCRIBE_CLASS(UltimatumOfNarmer, (CountedEvent), (ShowDialog, Reject, Accept), (),
                         (_hasAlly, _rejected, _accepted, _isVoid))
};

}

template const ClassInfo& ClassOf<Events::LowerVarnuIndependency>();
template const ClassInfo& ClassOf<Events::LowerVarnuNews>();
template const ClassInfo& ClassOf<Events::LowerVarnuStrengthening>();
template const ClassInfo& ClassOf<Events::RiseOfNarmer>();
template const ClassInfo& ClassOf<Events::UltimatumOfNarmer>();
