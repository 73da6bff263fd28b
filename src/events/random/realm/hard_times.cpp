/*
 * Runs two random events of the realm. In the first, a row of Needs decides whether a region lacks
 * people or a resource; Begin draws the row and the amount, ShowDialog offers the trade, Help
 * takes the payment and grants authority, and End takes culture if nobody helped. In the second,
 * Good draws an outcome, which Begin turns into bonuses and then forgets. Both draw before they
 * show a text, since the texts are built from the drawn fields.
 */
#include "events/engine/event.h"
#include "tasks/land/nature/cell_features.h"

namespace Events {

namespace {

struct Need {
    const char *Text, *Resource, *Tooltip, *Result;
};

// As a string_view it lets AreHandsWanted compare characters, where two const char* would compare
// addresses.
constexpr std::string_view People = "people";

constexpr Need Needs[] = {
    {"random_hardtime_eventtype1", "food", "random_hardtime_button_tooltip1", "random_hardtime_result1"},
    {"random_hardtime_eventtype2", "people", "random_hardtime_button_tooltip2", "random_hardtime_result2"},
    {"random_hardtime_eventtype3", "people", "random_hardtime_button_tooltip2", "random_hardtime_result2"},
    {"random_hardtime_eventtype4", "production", "random_hardtime_button_tooltip3", "random_hardtime_result3"},
    {"random_hardtime_eventtype5", "production", "random_hardtime_button_tooltip3", "random_hardtime_result3"},
};

constexpr int MaatReward = 5;

/// Something between a tenth and a fifth of what a new worker costs.
int DrawAmount()
{
    // With a worker cost of 50, a draw of 13 gives 6.5, rounded up to 7. Random leaves out its
    // upper bound, so 20 percent is the most.
    return MathUtility::Ceiling(Global::Random(10, 21) * 0.01f * GameContext::Current().WorkerFoodCost());
}

}

/// A region suffers and asks for help.
class RandomHardTime : public CountedEvent {
public:
    void Begin() override
    {
        Duration = 2;
        _helped = false;
        // The row must be drawn before the amount, because AreHandsWanted looks it up. People are
        // asked for by ones or twos, while a resource is priced by DrawAmount.
        _need = Global::Random(0, std::size(Needs));
        _resourceAmount = AreHandsWanted() ? Global::Random(1, 3) : DrawAmount();
        MarkRegion();
        AnnounceLater({.Icon = "icon_pyramids",
                       .Background = "menu_red",
                       .Method = "ShowDialog",
                       .Tooltip = "random_hardtime_tooltip"},
                      EventSoundType::Negative);
    }

    void ShowDialog()
    {
        // Both conditions rest on CanHelp, but a lack of people locks the button, while a lack of
        // a resource marks it as too dear. They can't both hold.
        UI().ShowDialog({.Header = "random_hardtime_title",
                         .Message = LM(Wanted().Text, Duration),
                         .Fresco = "courier_varnu",
                         .Buttons = {{.Text = "ranfom_hardtime_button_title",
                                      .Tooltip = LM(Wanted().Tooltip, _resourceAmount, MaatReward),
                                      .Method = "Help",
                                      .IsLocked = [this] { return AreHandsWanted() && !CanHelp(); },
                                      .IsTooDear = [this] { return !AreHandsWanted() && !CanHelp(); }}}});
    }

    void Help()
    {
        if (AreHandsWanted())
            GC().SetPopulation(GC().Population() - _resourceAmount);
        else
            Resource(Wanted().Resource).Add(-_resourceAmount);
        Resource("authority").Add(MaatReward);
        // Set before EndNow, because End reads it to tell help from neglect.
        _helped = true;
        UI().DeleteEffect();
        ShowResult(LM(Wanted().Result, _resourceAmount, MaatReward));
        EndNow();
    }

    void End() override
    {
        if (!_helped) {
            const int cultureLost = DrawAmount();
            Resource("culture").Add(-cultureLost);
            ShowResult(LM("random_hardtime_result4", cultureLost));
        }
        if (CellContext* cell = GC().FindCell(_targetCellId))
            cell->CancelTask(cell->FindTask(HardTimeTaskTemplate::TaskName), true, true);
    }

private:
    const Need& Wanted() const { return RowOf(Needs, _need); }

    /// Shows on the land map which region it is, if the player knows one of them.
    void MarkRegion()
    {
        std::vector<CellContext*> known;
        for (const std::string_view id : Consts::Cells::Provinces)
            if (CellContext* cell = GC().FindCell(id); cell && cell->IsExplored())
                known.push_back(cell);
        // Cleared before the early return, so that End doesn't look for the mark in a province
        // left from an earlier run.
        _targetCellId.clear();
        if (known.empty())
            return;
        CellContext& target = *RandomElement(known);
        _targetCellId = target.ID();
        FadeInTask(std::make_shared<HardTimeTaskTemplate>(), target, EventSoundType::TaskNegative);
    }

    bool AreHandsWanted() const { return Wanted().Resource == People; }
    bool CanHelp() const
    {
        // People must outnumber the request, so that at least one stays: with 2 wanted, a
        // population of 3 will do and 2 will not.
        return AreHandsWanted() ? GC().Population() > _resourceAmount : CanPay(Wanted().Resource, _resourceAmount);
    }

    void ShowResult(std::string text)
    {
        PlaySoundInQueue(EventSoundType::Popup, true);
        UI().ShowDialog({.Header = "random_hardtime_title", .Message = std::move(text), .Fresco = "courier_varnu"});
    }

    int _need = 0;
    int _resourceAmount = 0;
    bool _helped = false;
    std::string _targetCellId;

    BOOST_DESCRIBE_CLASS(RandomHardTime, (CountedEvent), (ShowDialog, Help), (),
                         (_need, _resourceAmount, _helped, _targetCellId))
};

/// The pharaoh's reforms change what the realm gains for the rest of the game, mostly for the better.
class RandomReforms : public GameEvent {
public:
    /// Draws the outcome: whoever asks must get what he was told.
    bool Good() override
    {
        if (_choice < 0)
            _choice = Global::Random(1, 6);
        return _choice != Bad;
    }

    void Begin() override
    {
        // Good also draws the choice if nobody has asked before, so it must run before GetOutcome,
        // which reads _choice.
        const bool isGood = Good();
        const auto [amount, resources] = GetOutcome();
        // Each reform has lines of its own, so that they add up.
        const auto owner = MakeRecord<RandomReforms>();
        for (const char* resourceId : resources)
            Global::AbsolutBonusSet(*owner, resourceId, isGood ? amount : -amount, "events");
        PlaySoundInQueue(isGood ? EventSoundType::Positive : EventSoundType::Negative, true);
        UI().ShowDialog({.Header = "random_reforms_title",
                         .Message = LM("random_reforms_result" + std::to_string(_choice), amount, amount),
                         .Fresco = "pharaoh_speak"});
        // Reset only after the text key has been built from it; the next run then draws anew.
        _choice = -1;
    }

private:
    static constexpr int Bad = 5;

    struct Outcome {
        float Amount;
        std::vector<const char*> Resources;
    };
    Outcome GetOutcome() const
    {
        // Rounds down but gives at least 1: 37 yields 3, and 8 yields 1 instead of 0. The factor
        // 1.0f makes it a float, as the braces of Outcome allow no narrowing from int.
        const auto tenthOf = [](float value) { return std::max(MathUtility::Floor(0.1f * value), 1) * 1.0f; };
        switch (_choice) {
        case 1:
            return {tenthOf(GC().GetMaxMaatCultCost()), {"authority"}};
        case 3:
            return {tenthOf(GC().WorkerFoodCost()), {"food"}};
        case 4:
            return {tenthOf(GC().WorkerFoodCost()), {"production", "luxury"}};
        default:
            // Choices 2 and 5 both land here: a turn's culture is gained with 2 and lost with 5,
            // as Begin turns the sign.
            return {Global::GetCultureProductionByTurn() * 1.0f, {"culture"}};
        }
    }

    int _choice = -1;

    BOOST_DESCRIBE_CLASS(RandomReforms, (GameEvent), (), (), (_choice))
};

}

template const ClassInfo& ClassOf<Events::RandomHardTime>();
template const ClassInfo& ClassOf<Events::RandomReforms>();
