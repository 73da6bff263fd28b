/*
 * Sets two independent peoples of the land map against each other and wears both down turn by turn
 * until one falls or the time runs out. The start check fills the list of cells from which Begin
 * draws the two sides, so Begin needs a check that has just succeeded. From then on each side is
 * kept as a cell id and a society id and looked up afresh at each use, because either may lose its
 * cell during the war. Help from the player shifts the chances and puts a running cost on his
 * army, until End settles the winner and deals out reward, loss and goodwill.
 */
#include "events/engine/event.h"
#include "events/random/show_place.h"
#include "events/societies/neighbours/neighbour_event.h"
#include "societies/society_context.h"

namespace Events {

/// Two free peoples of the land map fight each other for some turns, and the player may back one. Unless a side falls,
/// the chances that he is shown decide.
class SocietyNationWar : public GameEvent {
public:
    bool CanWeStart() override
    {
        // Without this a repeated check would add the same cells once more.
        _cells.clear();
        std::vector<std::string> societies;
        // Only the first cell found of each people is kept. A people with many cells is thus as
        // likely to be drawn as one with a single cell, and cannot be drawn against itself.
        for (const CellContext* cell : GC().Varnu->CellsWhere(MayGoToWar))
            if (!IsOneOf(cell->SocietyId(), societies)) {
                societies.push_back(cell->SocietyId());
                _cells.push_back(cell->ID());
            }
        // Begin draws twice and removes the first choice in between, so a single entry would leave
        // nothing for the second draw.
        return _cells.size() > 1;
    }

    void Begin() override
    {
        Duration = Global::Random(4, 11);
        _opponentAId = RandomElement(_cells);
        std::erase(_cells, _opponentAId);
        _opponentBId = RandomElement(_cells);
        // The owners are remembered beside the cells, so that Holder can tell later whether a cell
        // has changed hands.
        _societyAId = GC().GetCell(_opponentAId).SocietyId();
        _societyBId = GC().GetCell(_opponentBId).SocietyId();
        _winChancesA = Global::Random(1, 6);
        _winChancesB = Global::Random(1, 6);
        // A flag still set from an earlier run would end this one at once or block the player's
        // help.
        _winnedA = _winnedB = _helpedA = _helpedB = false;
        _frescoId = Courier();
        // Update writes the cost of helping into this line, and End takes the line out again.
        AddLine("army", "events");
        Announce({.Icon = "icon_weapons",
                  .Background = "menu_orange",
                  .Method = "ShowDialog",
                  .Tooltip = "event_society_nation_war_title"},
                 EventSoundType::Neutral);
    }

    void Update() override
    {
        // With _helpCost at 2, an army of 500 costs 500 * 0.01 * 2 = 10 a turn; without help the
        // cost is zero. It follows the army as it grows or shrinks.
        const float cost = IsHelping() ? Resource("army").Count() * 0.01f * _helpCost : 0;
        if (SourceContext* line = Line("army"); line && line->Consumption() != cost)
            line->SetConsumption(cost);
    }

    void Step() override
    {
        // The turn is counted before the fight, so the last turn is still fought. If a side has
        // already lost its cell, nobody takes losses and only the verdict below follows.
        --Duration;
        SocietyContext *a = A().Holder(), *b = B().Holder();
        if (a && b)
            Fight(*a, *b);
        // A side falls when it no longer holds its cell or has come under control. A is tested
        // first, so B wins if both fall in the same turn, and the two flags are not set together.
        if (!a || a->IsControlled())
            _winnedB = true;
        else if (!b || b->IsControlled())
            _winnedA = true;
    }

    bool IsEnded() override { return Duration < 1 || _winnedA || _winnedB; }

    void End() override
    {
        Resource("army").RemoveSource(*this);
        // Time ran out with both sides standing, so the dice decide: with a chance of 53, a draw
        // below 53 makes A the winner. This must come before Winner and Loser are used, since they
        // read only A's flag and would name B as long as nothing is decided.
        if (!_winnedA && !_winnedB)
            (Global::Random(0, 100) < ChanceOfA() ? _winnedA : _winnedB) = true;

        const bool isBacked = Winner().IsBacked;
        // The winner may be gone as well, if both sides fell in the same turn; then nobody
        // receives the people or the change in goodwill.
        if (SocietyContext* winner = Winner().Holder()) {
            AddPeople(*winner, PercentOf(_warReward, winner->Population()));
            // The winner thinks less of the player not only when he backed the loser, but also
            // when he backed nobody.
            winner->PlayerRelationship().AddLevel(isBacked ? _helpReward : -_helpDebuff);
        }
        // The share is rounded down before it is negated: 30 percent of 105 is 31.5, so 31 people
        // are lost, not 32.
        if (SocietyContext* loser = Loser().Holder())
            AddPeople(*loser, -PercentOf(_warDebuff, loser->Population()));

        // The notice can open the result again after the end, so the flags and ids of both sides
        // must stay as they are until the next Begin.
        UI().AddNotification({.Icon = "icon_weapons",
                              .Background = isBacked ? "menu_green" : "menu_red",
                              .Method = "ShowResult",
                              .Tooltip = ResultTitle()});
        PlaySoundInQueue(isBacked ? EventSoundType::Positive : EventSoundType::Negative, true);
        ShowResult();
    }

    void ShowDialog()
    {
        // The expected losses are reckoned from both peoples, so there is nothing to show once
        // either has lost its cell.
        const SocietyContext *a = A().Holder(), *b = B().Holder();
        if (!a || !b)
            return;
        UI().ShowDialog(
            {.Header = "event_society_nation_war_title",
             .Message = LM("event_society_nation_war_text", A().Name(), B().Name(), PopulationLoss(*a, *b),
                           ArmyLoss(*a, *b), ChanceOfA(), 100 - ChanceOfA(), Duration),
             .Fresco = _frescoId,
             .Buttons = {FindButton(A()), FindButton(B()), HelpButton(A(), "HelpA"), HelpButton(B(), "HelpB")}});
    }

    void HelpA() { Help(_helpedA, _winChancesA); }
    void HelpB() { Help(_helpedB, _winChancesB); }

    void ShowResult()
    {
        // Chosen anew, because the dynasty may have changed since the war began.
        _frescoId = Courier();
        const std::string winner = Winner().Name(), loser = Loser().Name();
        const std::string goodwill =
            Winner().IsBacked ? LM("event_society_nation_war_result_helped", winner, loser, _helpReward, _helpDebuff)
                              : LM("random_event_cultrelation_failed", _helpDebuff, "");
        UI().ShowDialog(
            {.Header = ResultTitle(),
             .Message = LM("event_society_nation_war_result_text", winner, loser, _warReward, _warDebuff, goodwill),
             .Fresco = _frescoId,
             .Buttons = {FindButton(A()), FindButton(B())}});
    }

private:
    struct Side {
        std::string CellId, SocietyId;
        bool IsBacked;

        /// Null once they have lost the cell.
        SocietyContext* Holder() const
        {
            // A cell that a third people has taken still exists, so the owner is compared as well.
            const CellContext* cell = GameContext::Current().FindCell(CellId);
            return cell && cell->SocietyId() == SocietyId ? SocietyContext::Of(*cell) : nullptr;
        }
        std::string Name() const
        {
            // Looks for the society itself and not for the cell, so that a beaten people can still
            // be named in the result. The name is empty if the society is no longer found.
            const SocietyContext* society = GameContext::Current().FindSociety(SocietyId);
            return society ? society->CultOnlyName() : "";
        }
    };
    Side A() const { return {_opponentAId, _societyAId, _helpedA}; }
    Side B() const { return {_opponentBId, _societyBId, _helpedB}; }
    // Means something only after a verdict: while A's flag is unset, B counts as the winner.
    Side Winner() const { return _winnedA ? A() : B(); }
    Side Loser() const { return _winnedA ? B() : A(); }
    /// In percent; the rest is the chance of the other side.
    int ChanceOfA() const { return std::clamp(50 + _winChancesA - _winChancesB, 0, 100); }
    bool IsHelping() const { return _helpedA || _helpedB; }

    static bool MayGoToWar(const CellContext& cell)
    {
        const SocietyContext* society = SocietyContext::Of(cell);
        return cell.IsExplored() && society && society->IsIndependent() && society->IsOrdinary();
    }

    static int PercentOf(int percent, int amount) { return MathUtility::Floor(percent * 0.01f * amount); }
    int PopulationLoss(const SocietyContext& a, const SocietyContext& b) const
    {
        // Measured on the smaller side and taken from both: with 3000 and 1055 people each side
        // loses 105, which weighs far more on the smaller one.
        return PercentOf(_populationLoss, std::min(a.Population(), b.Population()));
    }
    int ArmyLoss(const SocietyContext& a, const SocietyContext& b) const
    {
        return PercentOf(_armyLoss, std::min(a.Army(), b.Army()));
    }

    void Fight(SocietyContext& a, SocietyContext& b)
    {
        // Both figures are fixed before anyone suffers. Reckoned inside the loop, the second
        // side's loss would depend on what the first had just lost.
        const int people = PopulationLoss(a, b), warriors = ArmyLoss(a, b);
        for (SocietyContext* side : {&a, &b}) {
            AddPeople(*side, -people);
            side->LoseWarriors(warriors);
        }
        // Only the difference between the two counts: 8 against 3 gives A a chance of 50 + 8 - 3 =
        // 55 percent.
        _winChancesA += Global::Random(1, 4);
        _winChancesB += Global::Random(1, 4);
        // Goodwill grows with each turn that is fought, so early help earns more: five turns bring
        // 5 * 4 = 20.
        if (IsHelping())
            (_helpedA ? a : b).PlayerRelationship().AddLevel(_relationsBonus);
    }

    void Help(bool& isBacked, int& chances)
    {
        // Help is given once and to one side only. The second test stops a choice that comes after
        // the war is over.
        if (IsHelping() || Finished())
            return;
        isBacked = true;
        // The two references must belong to the same side. The bonus moves the final chance by 5
        // points in that side's favour.
        chances += _helpChancesBonus;
    }

    std::string Courier() const { return GC().CurrentDynasty() > 1 ? "courier_varnu" : "courier_primitive_varnu"; }
    std::string ResultTitle() const { return LM("event_society_nation_war_result_title", Winner().Name()); }

    DialogButton FindButton(const Side& side)
    {
        DialogButton button = ShowPlaceButton(UI(), side.CellId);
        button.Text = LM("event_society_nation_war_button_find", side.Name());
        button.Tooltip = LM("event_society_strengthening_button_tooltip", side.Name());
        return button;
    }

    DialogButton HelpButton(const Side& side, const char* method)
    {
        return {.Text = LM("event_society_nation_war_button_help", side.Name()),
                .Tooltip = LM("event_society_nation_war_button_help_tooltip", side.Name(), _helpCost, _helpChancesBonus,
                              _relationsBonus),
                .Method = method,
                .IsLocked = [this] { return IsHelping(); }};
    }

    std::vector<std::string> _cells;        // one for each people that may go to war
    std::string _opponentAId, _opponentBId; // cells
    std::string _societyAId, _societyBId;
    int _populationLoss = 10, _armyLoss = 20; // percent of the smaller side's, each turn
    int _winChancesA = 0, _winChancesB = 0;
    bool _winnedA = false, _winnedB = false, _helpedA = false, _helpedB = false;
    int _relationsBonus = 4, _helpChancesBonus = 5;
    int _helpCost = 2; // percent of the player's army, each turn
    std::string _frescoId;
    int _warReward = 10, _warDebuff = 30;   // percent of their people
    int _helpReward = 40, _helpDebuff = 10; // the winner's goodwill

    BOOST_DESCRIBE_CLASS(SocietyNationWar, (GameEvent), (ShowDialog, HelpA, HelpB, ShowResult), (),
                         (_cells, _opponentAId, _opponentBId, _societyAId, _societyBId, _populationLoss, _armyLoss,
                          _winChancesA, _winChancesB, _winnedA, _winnedB, _helpedA, _helpedB, _relationsBonus,
                          _helpChancesBonus, _helpCost, _frescoId, _warReward, _warDebuff, _helpReward, _helpDebuff))
};

}

template const ClassInfo& ClassOf<Events::SocietyNationWar>();
