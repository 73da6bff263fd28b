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

    bool CanWeStart() override { return FreePeopleOf(Consts::Cells::Hierakonpolis); }
    void Begin() override
    {
        for (const std::string_view id : {Consts::Cells::Abydos, Consts::Cells::Hierakonpolis})
            if (SocietyContext* society = SocietyContext::Of(GC().GetCell(id)))
                society->AddExtraArmy(ArmyBonus);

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
    bool CanWeStart() override { return FreePeopleOf(Consts::Cells::Hierakonpolis); }
    void Begin() override
    {
        Duration = Turns;
        Global::GlobalsEvent().UltimatumAccepted = true;
        _rejected = _accepted = false;
        _hasAlly = FreePeopleOf(Delta);
        Announce({.Icon = "icon_weapons",
                  .Background = "menu_violet",
                  .Method = "ShowDialog",
                  .Tooltip = "trial_varnu_union_ultimatum_title"},
                 EventSoundType::BattleStart);
    }

    void ShowDialog()
    {
        // An answer stands, also when the question has been opened twice.
        const auto isAnswered = [this] { return IsEnded(); };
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
        if (!_rejected)
            After(0, [this] { Kneel(); }); // his people may join us in this very turn
    }

private:
    void Kneel()
    {
        if (_accepted || FreePeopleOf(Consts::Cells::Hierakonpolis)) {
            GC().RunEvent<VarnuUnionTrialFailed>();
        } else { // nobody is left to kneel to
            Global::GlobalsEvent().UltimatumAccepted = false;
            GC().RunEvent<VarnuUnionTrial>();
        }
    }

    bool _hasAlly = false, _rejected = false, _accepted = false;

    BOOST_DESCRIBE_CLASS(UltimatumOfNarmer, (CountedEvent), (ShowDialog, Reject, Accept), (),
                         (_hasAlly, _rejected, _accepted))
};

}

template const ClassInfo& ClassOf<Events::LowerVarnuIndependency>();
template const ClassInfo& ClassOf<Events::LowerVarnuNews>();
template const ClassInfo& ClassOf<Events::LowerVarnuStrengthening>();
template const ClassInfo& ClassOf<Events::RiseOfNarmer>();
template const ClassInfo& ClassOf<Events::UltimatumOfNarmer>();
