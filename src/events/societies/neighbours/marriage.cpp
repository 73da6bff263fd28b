/*
 * Offers brides from up to four cells, one at a time, and pays a dowry and goodwill for the one
 * accepted. CanWeStart gathers the cells, Begin moves some into the waiting list, and
 * UpdatePretender takes the next from it and rolls her kind, dowry and goodwill. Passing on a
 * bride is final, because her cell has already left the list. End accepts whoever is on offer if
 * the player has not decided, so an offer that has begun leads to a marriage.
 */
#include "events/engine/event.h"
#include "events/societies/neighbours/neighbour_event.h"
#include "societies/society_context.h"

namespace Events {

namespace {

// Both percentages are inclusive, hence the added 1 for the exclusive upper bound of Random. A
// draw of 15 percent from 90 is 13.5, which becomes 14.
int ShareOfDowry(int lowestPercent, int highestPercent, float whole)
{
    return MathUtility::Ceiling(Global::Random(lowestPercent, highestPercent + 1) * 0.01f * whole);
}

// Dowry is a plain function pointer called when a bride is drawn, so the amount follows the state
// of the game at that moment. The lambdas in the table must therefore capture nothing.
struct Bride {
    const char* Text;
    std::string_view ResourceId;
    int (*Dowry)();
};

constexpr Bride Brides[] = {
    {"event_society_dynastic_marriage_bride_rich", "luxury",
     [] { return ShareOfDowry(10, 30, GameContext::Current().WorkerFoodCost()); }},
    {"event_society_dynastic_marriage_bride_clever", "culture", Global::GetCultureBonusByTurn},
    {"event_society_dynastic_marriage_bride_religious", "authority",
     [] { return ShareOfDowry(10, 20, GameContext::Current().GetMaxMaatCultCost()); }},
};
// Index of the rich row in Brides, so it must change if the rows are reordered.
constexpr int RichBride = 0;

}

/// Neighbours offer the pharaoh their daughters, one after the other. He marries one, at the latest when the turn ends.
class SocietyDynasticMarriage : public NeighbourEvent {
public:
    bool Good() override { return true; }

    bool CanWeStart() override
    {
        _cells = CellsOf([](const SocietyContext& society) {
            const SocietyRelationshipContext& relation = society.PlayerRelationship();
            return society.IsOrdinary() && !society.IsControlled() && !relation.IsHostile() && relation.Level() <= 90;
        });
        // With at least two cells, the player can pass on one bride and still have another.
        return _cells.size() > 1;
    }

    void Begin() override
    {
        _accepted = false;
        Duration = 1;
        _targets.clear();
        // Of six cells, four move to _targets and two stay unused; UpdatePretender then takes one
        // of the four, which leaves three waiting. Begin relies on CanWeStart having filled
        // _cells, since UpdatePretender does not test for an empty list.
        while (std::ssize(_targets) < MostPretenders && !_cells.empty())
            _targets.push_back(TakeAny(_cells));
        UpdatePretender();
        Announce({.Icon = "icon_regalia", .Background = "menu_green", .Method = "ShowDialog", .Tooltip = Title},
                 EventSoundType::Positive);
    }

    void ShowDialog()
    {
        const SocietyContext* target = Target();
        if (!target || _accepted)
            return;
        ShowWithTheirPlace(
            {.Header = Title,
             .Message = LM("event_society_dynastic_marriage_text", LM(RowOf(Brides, _key).Text), target->CultOnlyName(),
                           _region, _targets.size(), Duration),
             .Fresco = "pharaoh_speak_2",
             .Buttons = {{.Text = "event_society_dynastic_marriage_accept_text",
                          .Tooltip = LM("event_society_dynastic_marriage_accept_tooltip", _cost, DowryIcon(), _bonus),
                          .Method = "Accept"},
                         {.Text = "event_society_dynastic_marriage_next_text",
                          .Tooltip = LM("event_society_dynastic_marriage_next_tooltip", 1),
                          .Method = "NextPretender",
                          .IsLocked = [this] { return _targets.empty(); }}}});
    }

    void NextPretender()
    {
        // The bride on offer is replaced only if another waits, so the last one cannot be passed
        // on.
        if (_accepted || _targets.empty())
            return;
        UpdatePretender();
        ShowDialog();
    }

    void Accept()
    {
        // The exchange makes the first call the only one that pays, whether it comes from the
        // button or from End.
        if (std::exchange(_accepted, true))
            return;
        if (_key == RichBride)
            RewardAchieve("EVENT_MARRIAGE");
        Resource(RowOf(Brides, _key).ResourceId).Add(_cost);
        AddGoodwill(_bonus);
    }

    bool IsEnded() override { return Duration < 1 || _accepted; }

    void End() override
    {
        // Does nothing after the button was used; otherwise it takes the bride now on offer. It
        // comes before the report, which states what was received.
        Accept();
        if (!Target())
            return;
        UI().AddNotification(
            {.Icon = "icon_regalia", .Background = "menu_gray", .Method = "ShowResult", .Tooltip = Title});
        PlaySoundInQueue(EventSoundType::Positive, true);
        ShowResult();
    }

    void ShowResult()
    {
        if (const SocietyContext* target = Target())
            ShowWithTheirPlace({.Header = Title,
                                .Message = LM("event_society_dynastic_marriage_result_text", target->CultOnlyName(),
                                              _region, _cost, DowryIcon(), _bonus),
                                .Fresco = "king_praise"});
    }

private:
    static constexpr auto Title = "event_society_dynastic_marriage_title";
    static constexpr int MostPretenders = 4;

    // The list must not be empty. The id is copied before erase, which shifts the elements of the
    // list.
    static std::string TakeAny(std::vector<std::string>& ids)
    {
        const std::string taken = RandomElement(ids);
        std::erase(ids, taken);
        return taken;
    }

    void UpdatePretender()
    {
        static constexpr int Gains[] = {20, 25, 30, 35, 40, 45, 50};
        Choose(TakeAny(_targets));
        _bonus = RandomElement(Gains);
        // The kind is drawn independently of the people, and must be known before its Dowry can be
        // called. The size of the table is the exclusive bound, so a new row joins the draw by
        // itself.
        _key = Global::Random(0, std::size(Brides));
        _cost = Brides[_key].Dowry();
    }

    std::string_view DowryIcon() const { return Consts::Resource::ResourceToIcon(RowOf(Brides, _key).ResourceId); }

    std::vector<std::string> _cells;   // that could send a bride
    std::vector<std::string> _targets; // whose brides still wait
    int _bonus = 0;                    // goodwill
    int _cost = 0;                     // the dowry
    int _key = RichBride;
    bool _accepted = false;

    BOOST_DESCRIBE_CLASS(SocietyDynasticMarriage, (NeighbourEvent), (ShowDialog, Accept, NextPretender, ShowResult), (),
                         (_cells, _targets, _bonus, _cost, _key, _accepted))
};

}

template const ClassInfo& ClassOf<Events::SocietyDynasticMarriage>();
