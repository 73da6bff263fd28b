/*
 * Changes how the peoples of the land map stand to the player, or how strong they are. Favour and
 * growth take effect in Begin, and their dialogs only report stored numbers. The quarrel stays
 * open for some turns, during which bribes raise the chance that End rolls against. The refusal of
 * tribute frees a people at once and then watches whether it stays free. All four draw a cell with
 * CellsOf and Choose, and their dialogs look the people up again before showing anything.
 */
#include "events/engine/event.h"
#include "events/societies/neighbours/neighbour_event.h"
#include "societies/society_context.h"

namespace Events {

namespace {

/// Neither the player's subjects nor his enemies.
bool IsOnSpeakingTerms(const SocietyContext& society)
{
    return society.IsOrdinary() && !society.IsControlled() && !society.PlayerRelationship().IsHostile();
}

}

/// A people grows fond of the player.
class SocietyFavor : public NeighbourEvent {
public:
    bool Good() override { return true; }

    // Keeps the cells for Begin, which draws from them without testing for an empty list.
    bool CanWeStart() override
    {
        _cells = CellsOf(IsOnSpeakingTerms);
        return !_cells.empty();
    }

    void Begin() override
    {
        static constexpr int Gains[] = {30, 35, 40, 45, 50};
        Duration = 1;
        Choose(RandomElement(_cells));
        _bonus = RandomElement(Gains);
        // Granted at once, so the goodwill does not depend on the player opening the dialog.
        AddGoodwill(_bonus);
        Announce(TheirIcon("menu_green", "ShowDialog", "event_society_favor_title"), EventSoundType::Positive);
    }

    void ShowDialog()
    {
        if (const SocietyContext* target = Target())
            ShowWithTheirPlace({.Header = "event_society_favor_title",
                                .Message = LM("event_society_favor_text", target->CultOnlyName(), _region, _bonus),
                                .Fresco = target->FrescoId()});
    }

private:
    std::vector<std::string> _cells;
    int _bonus = 0;

    BOOST_DESCRIBE_CLASS(SocietyFavor, (NeighbourEvent), (ShowDialog), (), (_cells, _bonus))
};

/// A free people gains a quarter more people and warriors.
class SocietyStrengthening : public NeighbourEvent {
public:
    bool CanWeStart() override { return !CellsOf(MayGrow).empty(); }

    void Begin() override
    {
        // Collected anew, as peoples may have changed since CanWeStart. With none left, nothing is
        // altered or announced.
        const auto candidates = CellsOf(MayGrow);
        if (candidates.empty())
            return;
        Duration = 1;
        Choose(RandomElement(candidates));
        SocietyContext& target = *Target();
        // Both gains come from the old numbers and are stored for the dialog. Integer division
        // drops the remainder: 22 people and 9 warriors gain 5 and 2.
        _population = target.Population() / Share;
        _army = target.Army() / Share;
        AddPeople(target, _population);
        target.SetArmy(target.Army() + _army);

        const SocietyRelationshipContext& relation = target.PlayerRelationship();
        // The same growth is welcome or alarming depending on the relation, so the colour follows
        // it. Whatever is neither neutral nor hostile gets green.
        const char* background = relation.IsNeutral()   ? "menu_orange"
                                 : relation.IsHostile() ? "menu_red"
                                                        : "menu_green";
        Announce(TheirIcon(background, "ShowDialog", "event_society_strengthening_title"));
    }

    void ShowDialog()
    {
        if (const SocietyContext* target = Target())
            ShowWithTheirPlace(
                {.Header = "event_society_strengthening_title",
                 .Message = LM("event_society_strengthening_text", target->CultOnlyName(), _region, _population, _army),
                 .Fresco = target->FrescoId()});
    }

private:
    static constexpr int Share = 4;

    /// Of fewer than four, a quarter is nobody.
    static bool MayGrow(const SocietyContext& society)
    {
        // The smaller number decides, so both gains are at least 1. A people of 40 with 3 warriors
        // is passed over.
        return society.IsOrdinary() && society.IsIndependent()
               && std::min(society.Population(), society.Army()) >= Share;
    }

    int _population = 0, _army = 0; // gained

    BOOST_DESCRIBE_CLASS(SocietyStrengthening, (NeighbourEvent), (ShowDialog), (), (_population, _army))
};

/// A people at the border has a grievance. Gifts make it likelier that the quarrel blows over.
class SocietyRelationsDeterioration : public NeighbourEvent {
public:
    bool CanWeStart() override
    {
        // Choose would replace the people in the middle of a running quarrel.
        if (IsRun())
            return false;
        auto candidates = CellsOf(IsOnSpeakingTerms);
        // A cell is dropped unless at least one of its neighbours is on the player's side, so a
        // people surrounded by free ones has no quarrel.
        std::erase_if(candidates, [this](const std::string& id) {
            return std::ranges::none_of(GC().GetNeighbours(GC().GetCell(id)), IsPlayersSide);
        });
        if (candidates.empty())
            return false;
        Choose(RandomElement(candidates));
        return true;
    }

    void Begin() override
    {
        // Three turns to react, or an immediate end if the people has vanished since it was
        // chosen.
        Duration = Target() ? 3 : 0;
        _completed = false;
        if (!Target())
            return;
        // Rounded up: a worker's food cost of 95 makes each bribe 29 luxury. The price is fixed
        // here and does not grow with further bribes.
        _bribeCost = MathUtility::Ceiling(0.3f * GC().WorkerFoodCost());

        // Cults outside this list get the animal wording, so a new plant cult has to be added
        // here.
        const bool isPlant = IsOneOf(Target()->CultId(), {"flowers", "palm", "wheat", "fig", "papyrus"});
        const struct {
            const char* Text;
            int LowestChance;
        } grievances[] = {{"event_society_relations_deterioration_borders", 70},
                          {"event_society_relations_deterioration_unhappy", 50},
                          {isPlant ? "event_society_relations_deterioration_totem_plant"
                                   : "event_society_relations_deterioration_totem_animal",
                           30}};
        // For a dependent people the draw starts at 1 and skips the first row, so the grievance
        // about borders must stay first. The bound 3 is exclusive and has to match the number of
        // rows.
        const auto& grievance = grievances[Global::Random(Target()->IsDependent() ? 1 : 0, 3)];
        _reasonText = LM(grievance.Text);
        // Adds zero to four steps of 5, so the rows give 70 to 90, 50 to 70 and 30 to 50 percent.
        _successChance = grievance.LowestChance + 5 * Global::Random(0, 5);
        Announce(TheirIcon("menu_red", "ShowDialog", "event_society_relations_deterioration_title"),
                 EventSoundType::Negative);
    }

    void ShowDialog()
    {
        const SocietyContext* target = Target();
        if (!target || _completed)
            return;
        // Passed as a function instead of finished text, because Bribe leaves the dialog open
        // while it changes the chance shown in it.
        const auto message = [this, target] {
            return LM("event_society_relations_deterioration_text", target->CultOnlyName(), _region, _reasonText,
                      _successChance, _relationsDebuff, Duration, Global::GetColorByValue(_successChance, true));
        };
        ShowWithTheirPlace({.Header = "event_society_relations_deterioration_title",
                            .Message = message,
                            .Fresco = target->RelationsFrescId(),
                            .Buttons = {{.Text = "event_society_relations_deterioration_button_agree_text",
                                         .Tooltip = "event_society_relations_deterioration_button_agree_tooltip",
                                         .Method = "Agree"},
                                        {.Text = "event_society_relations_deterioration_button_bribe_text",
                                         .Tooltip = LM("event_society_relations_deterioration_button_bribe_tooltip",
                                                       _bribeBonus, _bribeCost),
                                         .Method = "Bribe",
                                         .Close = false,
                                         .IsLocked = [this] { return _successChance + _bribeBonus > 100; },
                                         .IsTooDear = CannotPay("luxury", _bribeCost)}}});
    }

    // Settles nothing by itself: the flag makes IsEnded true, and the roll follows in End with the
    // chance reached so far.
    void Agree()
    {
        _completed = true;
        GC().NotifySubscribers();
    }

    // May be used several times. The limits are in the dialog, whose lock refuses a step beyond
    // 100: a chance of 90 leaves room for two bribes, one of 30 for fourteen.
    void Bribe()
    {
        Resource("luxury").Add(-_bribeCost);
        _successChance += _bribeBonus;
    }

    bool IsEnded() override { return Duration < 1 || _completed; }

    void End() override
    {
        // Also set when the turns run out, so that the offer cannot be opened again after the
        // roll.
        _completed = true;
        // The roll gives 0 to 99. A chance of 85 wins on 0 to 84, and one of 100 wins on every
        // roll.
        if (Global::Random(0, 100) < _successChance)
            return TellOutcome("ShowSuccess", SuccessTitle, EventSoundType::Positive);
        // If the people is gone, this and TellOutcome both do nothing.
        AddGoodwill(-_relationsDebuff);
        TellOutcome("ShowFailed", FailedTitle, EventSoundType::Negative);
    }

    void ShowSuccess()
    {
        if (const SocietyContext* target = Target())
            ShowWithTheirPlace(
                {.Header = SuccessTitle,
                 .Message = LM("event_society_relations_deterioration_success_text", target->CultOnlyName()),
                 .Fresco = target->RelationsFrescId()});
    }

    void ShowFailed()
    {
        if (const SocietyContext* target = Target())
            ShowWithTheirPlace({.Header = FailedTitle,
                                .Message = LM("event_society_relations_deterioration_failed_text",
                                              target->CultOnlyName(), _relationsDebuff),
                                .Fresco = target->RelationsFrescId()});
    }

private:
    static constexpr auto SuccessTitle = "event_society_relations_deterioration_success_title",
                          FailedTitle = "event_society_relations_deterioration_failed_title";

    static bool IsPlayersSide(const CellContext* cell)
    {
        // Land without a people counts as the player's side too. That test comes before the last
        // one, which needs a society to ask.
        return cell->ID() == Consts::Cells::Capital || !cell->HasSociety() || cell->SocietyContext()->IsControlled();
    }

    int _successChance = 0; // percent
    std::string _reasonText;
    // Begin replaces the cost; the loss of 40 goodwill and the 5 percent for each bribe stay as
    // they are.
    int _relationsDebuff = 40, _bribeBonus = 5, _bribeCost = 3;
    bool _completed = false;

    BOOST_DESCRIBE_CLASS(SocietyRelationsDeterioration, (NeighbourEvent),
                         (ShowDialog, Agree, Bribe, ShowSuccess, ShowFailed), (),
                         (_successChance, _reasonText, _relationsDebuff, _bribeBonus, _bribeCost, _completed))
};

/// A tributary people declares itself free. The news stays for some turns, or until the player has brought it back.
class SocietyTributePayRejected : public NeighbourEvent {
public:
    bool CanWeStart() override { return !IsRun() && !FindDependents().empty(); }

    void Begin() override
    {
        // Gathered again, because the dependents may have changed since CanWeStart; with none left
        // the event sets no duration and announces nothing.
        const auto candidates = FindDependents();
        if (candidates.empty())
            return;
        Choose(RandomElement(candidates));
        // Keeps this cell out of FindDependents until End, even if its people becomes dependent
        // again.
        _targets = {_cellId};
        // IsEnded takes a people that is not independent as brought back, so without this step the
        // event would be over at once.
        Target()->SetControlType(SocietyControlType::Independent);
        // The candidates were listed before the release and still include the chosen cell, so more
        // than one means that others remain. Step tests for an empty list instead, because by then
        // the cell is left out.
        _hasManyTargets = candidates.size() > 1;
        Duration = _hasManyTargets ? 10 : 6;
        // Both limits are inclusive, which gives 5 to 20, and zero when no other dependent cell is
        // left.
        _extendedChances = _hasManyTargets ? Global::Random(_extendedMin, _extendedMax + 1) : 0;
        Announce(TheirIcon("menu_red", "ShowDialog", "event_society_tribute_pay_rejected_title"),
                 EventSoundType::Negative);
    }

    void Step() override
    {
        --Duration;
        // Refreshed each turn, since it selects the text of the dialog and other dependents may
        // come or go meanwhile.
        _hasManyTargets = !FindDependents().empty();
    }

    // The lookup is tested before the control type, so a people that has vanished ends the news
    // instead of being dereferenced.
    bool IsEnded() override { return Duration < 1 || !Target() || !Target()->IsIndependent(); }

    // Lets a later run choose this cell again, since CanWeStart and Begin both leave out the cells
    // listed here.
    void End() override { _targets.clear(); }

    void ShowDialog()
    {
        const SocietyContext* target = Target();
        if (!target)
            return;
        // Shown directly rather than through ShowWithTheirPlace, so this dialog has no button
        // leading to their place.
        UI().ShowDialog({.Header = "event_society_tribute_pay_rejected_title",
                         .Message = _hasManyTargets
                                        ? LM("event_society_tribute_pay_rejected_many_text", target->CultName(),
                                             _region, _extendedChances)
                                        : LM("event_society_tribute_pay_rejected_text", target->CultName(), _region),
                         .Fresco = target->FrescoId()});
    }

private:
    std::vector<std::string> FindDependents() const
    {
        auto cells = CellsOf(&SocietyContext::IsDependent);
        std::erase_if(cells, [this](const std::string& id) { return IsOneOf(id, _targets); });
        return cells;
    }

    std::vector<std::string> _targets; // cells that have refused
    bool _hasManyTargets = false;
    int _extendedMin = 5, _extendedMax = 20;
    int _extendedChances = 0; // only shown

    BOOST_DESCRIBE_CLASS(SocietyTributePayRejected, (NeighbourEvent), (ShowDialog), (),
                         (_targets, _hasManyTargets, _extendedMin, _extendedMax, _extendedChances))
};

}

// Explicit instantiations, needed here because these classes are defined in this source and not in
// a header. A new event class needs its own line.
template const ClassInfo& ClassOf<Events::SocietyFavor>();
template const ClassInfo& ClassOf<Events::SocietyStrengthening>();
template const ClassInfo& ClassOf<Events::SocietyRelationsDeterioration>();
template const ClassInfo& ClassOf<Events::SocietyTributePayRejected>();
