/*
 * Runs the climate as a chain of events in which each season names its successor: two pairs of
 * drought and wet years, the great drought, then two endless seasons that call each other. A
 * constant SeasonKind holds the texts and numbers, ClimateSeason applies them at the start and
 * counts the turns down, and subclasses change the condition for the end where the campaign has a
 * say. Drying stands apart from the chain.
 */
#include "events/campaign/calendar/calendar.h"
#include "events/engine/event.h"

namespace Events {

namespace {

// The text pointers must not be null: End reads the first character of EndText, and Next makes a
// string from its pointer.
struct SeasonKind {
    const char *Title, *Text, *Fresco;
    // Decides the sign of the food change, whether authority gains, and the colours of the icon
    // and the closing notice.
    bool IsWet = false;
    int Turns = 0, Percent = 0; // drawn for the endless seasons
    const char* EndText = "";   // none: the season ends unannounced
    // The name of the class that follows, spelled exactly as the class is.
    const char* Next = "";
    bool IsQuiet = false; // no sound and no dialog at its start
};

constexpr SeasonKind FirstDrought{.Title = "climatic_event_first_drought_season_title",
                                  .Text = "climatic_event_first_drought_season_text",
                                  .Fresco = "drought_minor",
                                  .Turns = 75,
                                  .Percent = 10,
                                  .EndText = "drought_season_completed",
                                  .Next = "FirstWetSeason",
                                  .IsQuiet = true};
constexpr SeasonKind FirstWet{.Title = "climatic_event_first_wet_season_title",
                              .Text = "climatic_event_first_wet_season_text",
                              .Fresco = "humifying_minor",
                              .IsWet = true,
                              .Turns = 75,
                              .Percent = 5,
                              .EndText = "wet_season_completed",
                              .Next = "SecondDroughtSeason"};
constexpr SeasonKind SecondDrought{.Title = "climatic_event_second_drought_season_title",
                                   .Text = "climatic_event_second_drought_season_text",
                                   .Fresco = "drought_minor",
                                   .Turns = 50,
                                   .Percent = 10,
                                   .EndText = "drought_season_completed",
                                   .Next = "SecondWetSeason"};
constexpr SeasonKind SecondWet{.Title = "climatic_event_second_wet_season_title",
                               .Text = "climatic_event_second_wet_season_text",
                               .Fresco = "humifying_minor",
                               .IsWet = true,
                               .Turns = 88,
                               .Percent = 5,
                               .EndText = "wet_season_completed",
                               .Next = "GreatDroughtSeason"};
// Has no Turns, since GreatDroughtSeason goes by the turn of the game, and no EndText, so it
// passes without a notice.
constexpr SeasonKind GreatDrought{.Title = "climatic_event_great_drought_season_title",
                                  .Text = "climatic_event_great_drought_season_text",
                                  .Fresco = "drought_great",
                                  .Percent = 20,
                                  .Next = "WetSeasonEndless"};
// Turns and Percent stay 0 here and are not read, because EndlessSeason::Begin draws its own.
constexpr SeasonKind EndlessWet{.Title = "climatic_event_second_wet_season_title",
                                .Text = "climatic_event_endless_wet_season_text",
                                .Fresco = "humifying_minor",
                                .IsWet = true,
                                .EndText = "wet_season_completed",
                                .Next = "DroughtSeasonEndless"};
constexpr SeasonKind EndlessDrought{.Title = "climatic_event_second_drought_season_title",
                                    .Text = "climatic_event_endless_drought_season_text",
                                    .Fresco = "drought_minor",
                                    .EndText = "drought_season_completed",
                                    .Next = "WetSeasonEndless"};

/// Whether the campaign still brings that event, which it starts on that turn.
bool IsToCome(std::string_view eventId, int turn)
{
    const GameContext& game = GameContext::Current();
    // Stays true after the turn has passed if the event did run. For CivilWarTrial on turn 190 the
    // answer is yes when it was run and no when it was left out. Outside the full campaign it is
    // no from the start.
    return Global::GameParamSelected("company_full") && (game.Turn() <= turn || game.WasEventRun(eventId));
}

}

/// One season of the climate: it changes the harvest of the whole realm, and the next one follows it.
class ClimateSeason : public GameEvent {
public:
    // Keeps a reference, so the kind has to outlive the season; the constants above do.
    explicit ClimateSeason(const SeasonKind& kind) : _kind(kind) {}

    void Begin() override { BeginWith(_kind.Turns, _kind.Percent); }
    // May fall below 0 in seasons that wait for something else, which is why the end is tested
    // with < 1 and not with == 0.
    void Step() override { --_duration; }
    bool IsEnded() override { return _duration < 1; }
    void End() override
    {
        UI().DeleteEffect();
        if (*_kind.EndText)
            UI().AddNotification({.Icon = "icon_spike",
                                  .Background = _kind.IsWet ? "menu_red" : "menu_green",
                                  .Tooltip = _kind.EndText});
    }
    std::vector<std::string> Next() override { return {_kind.Next}; }

    void ShowDialog()
    {
        // Reads the percent that BeginWith stored, so it also shows the right number when opened
        // later from the icon.
        UI().ShowDialog({.Header = _kind.Title, .Message = LM(_kind.Text, _percent, _percent), .Fresco = _kind.Fresco});
    }

protected:
    void BeginWith(int turns, int percent)
    {
        // Both are stored before anything is announced, because the dialog takes its number from
        // _percent.
        _duration = turns;
        _percent = percent;
        // FirstWet gives +5 to food and to authority; SecondDrought gives -10 to food and leaves
        // authority as it was.
        ChangeByPercentUntilEnd("food", _kind.IsWet ? percent : -percent);
        if (_kind.IsWet)
            ChangeByPercentUntilEnd("authority", percent);
        // The icon names its handler as text, so renaming ShowDialog means changing this string
        // and the description of the class too.
        const SideIcon icon{.Icon = "icon_spike",
                            .Background = _kind.IsWet ? "menu_green" : "menu_red",
                            .Method = "ShowDialog",
                            .Tooltip = _kind.Title};
        // Of the kinds above just FirstDrought is quiet and takes the path below, which puts up
        // the icon alone.
        if (!_kind.IsQuiet)
            return Announce(icon);
        UI().AddEffect(icon);
        UI().HideTooltipForEffect();
    }

    const SeasonKind& _kind; // not saved
    int _duration = 0;       // the player is not told how long a season lasts
    int _percent = 0;

    // Lists the two numbers that cannot be had again from the kind: the turns left and the
    // percent, which the endless seasons draw at random. _kind is left out, as the constructor of
    // the concrete class supplies it.
    BOOST_DESCRIBE_CLASS(ClimateSeason, (GameEvent), (ShowDialog), (_duration, _percent), ())
};

// A class for each season, without constructor arguments, gives the names in SeasonKind::Next
// something to refer to.
class FirstDroughtSeason : public ClimateSeason {
public:
    FirstDroughtSeason() : ClimateSeason(FirstDrought) {}

    BOOST_DESCRIBE_CLASS(FirstDroughtSeason, (ClimateSeason), (), (), ())
};

class FirstWetSeason : public ClimateSeason {
public:
    FirstWetSeason() : ClimateSeason(FirstWet) {}

    BOOST_DESCRIBE_CLASS(FirstWetSeason, (ClimateSeason), (), (), ())
};

/// Victory in the civil war ends it early, defeat lets it run its time.
class SecondDroughtSeason : public ClimateSeason {
public:
    SecondDroughtSeason() : ClimateSeason(SecondDrought) {}

    bool IsEnded() override
    {
        const std::string& result = Global::GlobalsEvent().trial_finish_5;
        // While there is no result and the trial may still bring one, the season holds on, even
        // with its 50 turns used up.
        if (result.empty() && IsToCome("CivilWarTrial", CampaignTurns::CivilWarTrial))
            return false;
        // With a result other than "fail" it ends at once, whatever turns are left. After "fail",
        // or if no trial is to come, the count decides; a count that ran out during the wait ends
        // it immediately.
        return _duration < 1 || !(result.empty() || result == "fail");
    }

    BOOST_DESCRIBE_CLASS(SecondDroughtSeason, (ClimateSeason), (), (), ())
};

class SecondWetSeason : public ClimateSeason {
public:
    SecondWetSeason() : ClimateSeason(SecondWet) {}

    bool IsEnded() override
    {
        // Needs its 88 turns and also the end of PrepareDrought, so that the great drought does
        // not come before it is announced. If that event did not run by turn 283, IsToCome turns
        // false on 284 and the count alone decides.
        return _duration < 1
               && (GC().WasEventEnded("PrepareDrought") || !IsToCome("PrepareDrought", CampaignTurns::PrepareDrought));
    }

    BOOST_DESCRIBE_CLASS(SecondWetSeason, (ClimateSeason), (), (), ())
};

class GreatDroughtSeason : public ClimateSeason {
public:
    static constexpr int LastTurn = 302;

    GreatDroughtSeason() : ClimateSeason(GreatDrought) {}

    // Ignores _duration, which starts at 0 and would end the season at once. Begun on turn 302 or
    // later, it is over at the first check.
    bool IsEnded() override { return GC().Turn() >= LastTurn; }

    BOOST_DESCRIBE_CLASS(GreatDroughtSeason, (ClimateSeason), (), (), ())
};

/// After the campaign wet and dry years take turns for ever. They also draw people into the regions of the
/// land, or drive them out.
class EndlessSeason : public ClimateSeason {
public:
    using ClimateSeason::ClimateSeason;

    void Begin() override
    {
        const int turns = Global::Random(20, 61);
        // Must come before the loop, since PeoplePercent reads the _percent that is set here.
        BeginWith(turns, Global::Random(4, 13));
        for (const auto& cell : GC().Varnu->GetAllCells())
            cell->AddPopulationModifier(PeoplePercent());
    }
    void End() override
    {
        // Takes away the same value that Begin added, so _percent must not change in between.
        for (const auto& cell : GC().Varnu->GetAllCells())
            cell->RemovePopulationModifier(PeoplePercent());
        ClimateSeason::End();
    }

private:
    // Three times the harvest percent: a draw of 10 gives +30 in wet years and -30 in dry ones.
    float PeoplePercent() const { return _kind.IsWet ? 3 * _percent : -3 * _percent; }

    BOOST_DESCRIBE_CLASS(EndlessSeason, (ClimateSeason), (), (), ())
};

class WetSeasonEndless : public EndlessSeason {
public:
    WetSeasonEndless() : EndlessSeason(EndlessWet) {}

    BOOST_DESCRIBE_CLASS(WetSeasonEndless, (EndlessSeason), (), (), ())
};

class DroughtSeasonEndless : public EndlessSeason {
public:
    DroughtSeasonEndless() : EndlessSeason(EndlessDrought) {}

    BOOST_DESCRIBE_CLASS(DroughtSeasonEndless, (EndlessSeason), (), (), ())
};

/// The land withers: food is lost for the rest of the game.
class Drying : public GameEvent {
public:
    // Kept positive for the text of the dialog and negated for the bonus. It is an absolute
    // amount, not a percent like that of the seasons.
    static constexpr float FoodLost = 3;

    void Begin() override
    {
        Global::AbsolutBonusSet(*this, "food", -FoodLost, "events");
        PlaySoundInQueue(EventSoundType::Negative);
        UI().ShowDialog({.Header = "event_drying_title",
                         .Message = LM("event_drying_text", FoodLost),
                         .Fresco = "humifying_minor"});
    }

    BOOST_DESCRIBE_CLASS(Drying, (GameEvent), (), (), ())
};

}

// The seasons that can follow by name are instantiated here. ClimateSeason and EndlessSeason are
// missing because they are just bases and cannot be made without a kind.
template const ClassInfo& ClassOf<Events::FirstDroughtSeason>();
template const ClassInfo& ClassOf<Events::FirstWetSeason>();
template const ClassInfo& ClassOf<Events::SecondDroughtSeason>();
template const ClassInfo& ClassOf<Events::SecondWetSeason>();
template const ClassInfo& ClassOf<Events::GreatDroughtSeason>();
template const ClassInfo& ClassOf<Events::WetSeasonEndless>();
template const ClassInfo& ClassOf<Events::DroughtSeasonEndless>();
template const ClassInfo& ClassOf<Events::Drying>();
