/*
 * Defines the history events that leave a mark on the game, on top of the End() and ShowDialog()
 * of HistoryNote. RegionNote and BonusNote each pair a Happen() that makes the change with a
 * Value() that reports it, and their subclasses or rows supply the numbers. Results worked out in
 * Happen() are kept in described fields, because the page may be opened much later from a
 * notification. HistoryHeliopolisTemple stands apart: it is a plain GameEvent that queues its own
 * effect and dialog.
 */
#include "events/engine/event.h"
#include "events/progress/history/history_note.h"
#include "tasks/improvements/wonders/wonder_completion.h"

// Notes that change the game.
namespace Events {

/// The people of some regions grow or dwindle by a percent.
class RegionNote : public HistoryNote {
public:
    using Regions = std::span<const std::string_view>;
    // Static, because RegionNote keeps a span that points at this array and does not copy it.
    static constexpr std::string_view Canaan[] = {"EV01"};

    RegionNote(const Page& page, Regions regions, float percent)
        : HistoryNote(page), _regions(regions), _percent(percent)
    {
    }

private:
    void Happen() override
    {
        // Starts afresh, so that a second run would not repeat the names of the first.
        _targetLands.clear();
        for (CellContext* cell : GC().GetCells(_regions)) {
            // A cell without a region entry still gets the modifier but is not named in the text.
            // The separator goes before each name but the first, so two regions read as "A",
            // comma, "B".
            if (const Region* region = FindIn(GC().Regions, cell->ID()))
                _targetLands += (_targetLands.empty() ? "" : LocalizationManager::Mark(',')) + LM(region->Title);
            // The sign picks the call, and both calls get a positive size: 20 adds 20, while -10
            // removes 10.
            if (_percent > 0)
                cell->AddPopulationModifier(_percent);
            else
                cell->RemovePopulationModifier(-_percent);
        }
    }
    TextArgument Value() const override { return _targetLands; }

    Regions _regions; // not saved
    float _percent;   // not saved
    // Saved, unlike the two fields above: those come back from the constructor, but this one is
    // filled by Happen(), which has already run when the page is opened from its notification.
    std::string _targetLands;

    BOOST_DESCRIBE_CLASS(RegionNote, (HistoryNote), (), (), (_targetLands))
};

/// Its text has a number, and that is a gift of culture unless the note says otherwise.
class BonusNote : public HistoryNote {
public:
    BonusNote(const Page& page, int bonus) : HistoryNote(page), _bonus(bonus) {}

protected:
    void Happen() override { Resource("culture").Add(_bonus); }
    TextArgument Value() const override { return _bonus; }

    // Starts as the constructor's number, but a subclass may replace it in Happen(). It is
    // described so that the text can still show the replaced number later.
    int _bonus;

    BOOST_DESCRIBE_CLASS(BonusNote, (HistoryNote), (), (_bonus), ())
};

// The 5 goes to the trade modifier in place of culture, since the override does not call
// BonusNote::Happen().
class HistoryAfricaCanal : public BonusNote {
public:
    HistoryAfricaCanal() : BonusNote({"history_event_africa_canal", "icon_pyramids", "courier_varnu"}, 5) {}
    void Happen() override { Global::AddModifier(Global::TradeModifier, _bonus); }

    BOOST_DESCRIBE_CLASS(HistoryAfricaCanal, (BonusNote), (), (), ())
};

// The empty override drops the gift of culture, so the 10 goes no further than the text.
class HistorySeneb : public BonusNote {
public:
    HistorySeneb() : BonusNote({"history_event_seneb", "icon_pyramids", "seneb", "left"}, 10) {}
    void Happen() override {}

    BOOST_DESCRIBE_CLASS(HistorySeneb, (BonusNote), (), (), ())
};

class HistoryLargeAnimalsExtintion : public BonusNote {
public:
    HistoryLargeAnimalsExtintion()
        : BonusNote({"history_event_large_animals_extintion", "", "cult_seth", "left", EventSoundType::Negative}, 1)
    {
    }
    // Set as consumption on a food line of its own, not taken from the stock in one go.
    void Happen() override { AddLine("food", "events").SetConsumption(_bonus); }

    BOOST_DESCRIBE_CLASS(HistoryLargeAnimalsExtintion, (BonusNote), (), (), ())
};

class HistoryOsirisCultGrowth : public BonusNote {
public:
    HistoryOsirisCultGrowth() : BonusNote({"history_event_osiris_cult_growth", "", "cult_osiris", "left"}, 0) {}

    void Happen() override
    {
        // The constructor's 0 is a placeholder. The number must be fetched before the base adds
        // it, or the gift would be 0; with 12 culture a turn, the player gets 12 at once and the
        // text says 12.
        _bonus = Global::GetCultureBonusByTurn();
        BonusNote::Happen();
    }

    BOOST_DESCRIBE_CLASS(HistoryOsirisCultGrowth, (BonusNote), (), (), ())
};

/// Refugees come: one, or as many as make a small people five.
class HistoryUpperVarnuWars : public BonusNote {
public:
    HistoryUpperVarnuWars()
        : BonusNote({"history_event_upper_varnu_wars", "", "refugees", "top", EventSoundType::Positive}, 1)
    {
    }

    void Happen() override
    {
        // A people of 2 gets 3 and becomes 5; a people of 4 gets 1; a people of 9 also gets 1 and
        // becomes 10. The number is fixed before the population changes, so the text tells how
        // many came.
        _bonus = std::max(1, 5 - GC().Population());
        GC().SetPopulation(GC().Population() + _bonus);
    }

    BOOST_DESCRIBE_CLASS(HistoryUpperVarnuWars, (BonusNote), (), (), ())
};

class HistoryHorusPath : public HistoryNote {
public:
    // Feeds both the bonus and the text, so the two cannot drift apart.
    static constexpr float LuxuryPerTurn = 0.5f;

    HistoryHorusPath() : HistoryNote({"history_event_horus_path", "icon_world", "courier_primitive_varnu"}) {}
    void Happen() override { Global::AbsolutBonusSet(*this, "luxury", LuxuryPerTurn, "events"); }
    TextArgument Value() const override { return MathUtility::ToShortText(LuxuryPerTurn); }

    BOOST_DESCRIBE_CLASS(HistoryHorusPath, (HistoryNote), (), (), ())
};

/// He teaches the step pyramid; a people that knows it already gets its price back.
class HistoryImhotep : public HistoryNote {
public:
    HistoryImhotep() : HistoryNote({"history_event_imhotep", "", "nobles_man", "left", EventSoundType::Positive}) {}

private:
    void Happen() override
    {
        const TechContext* tech = StepPyramids();
        // The page still opens after this, with an empty gift in its text.
        if (!tech)
            return;
        if (tech->Explored()) {
            const auto prices = tech->Prices();
            // Takes the amount of the first price and pays it in culture, whatever resource that
            // price is in. A price of 80 gives 80 culture; a technology without prices gives 0.
            const float price = prices.empty() ? 0 : prices.begin()->second;
            Resource("culture").Add(price);
            _gift = LM("history_event_imhotep_bonus_culture", price);
            return RewardAchieve("TECH_STEP");
        }
        // Set at once and not in the queue, because End() builds the dialog's text right after
        // Happen().
        _gift = LM("history_event_imhotep_bonus_tech", tech->Name());
        // The technology is looked up again when the step runs, so no pointer is held while the
        // queue waits.
        UI().ExecuteInQueue([this] { StepPyramids()->SetExplored(); });
        // Queued after the step above, so that subscribers look at the game when the technology is
        // already known.
        EffectQueue::Instance().AddAction([] { GameContext::Current().NotifySubscribers(); });
    }
    TextArgument Value() const override { return _gift; }
    TechContext* StepPyramids() const { return FindIn(GC().Techs, "tech_step_pyramids"); }

    std::string _gift;

    BOOST_DESCRIBE_CLASS(HistoryImhotep, (HistoryNote), (), (), (_gift))
};

/// The temples of the capital's region are crowned by that of the sun. Once in a game.
class HistoryHeliopolisTemple : public GameEvent {
public:
    // Once the event has ended it cannot start again, which keeps the temple from being granted
    // twice.
    bool CanWeStart() override { return !IsEnd(); }

    void End() override
    {
        // The effect and its dialog share one queued step, so the temple is completed before its
        // dialog is asked for.
        UI().ExecuteInQueue([this] {
            const auto temple = Shared(&GetIn(GC().DefaultWonders, "heliopolis_temple"));
            // Applies the completion effect to the capital's cell directly, with no building task
            // behind it.
            CellSource::Resolve(GC().GetCell(Consts::Cells::Capital), CompleteWonderEffect(temple));
            UI().ShowDialog({.Header = LM("wonder_completed_notification", LM("wonder_title_heliopolis_temple")),
                             .Message = LM("wonder_completed_text_heliopolis_temple", 1),
                             .Fresco = "priests_offering_sun"});
        });
    }

    BOOST_DESCRIBE_CLASS(HistoryHeliopolisTemple, (GameEvent), (), (), ())
};

}

// Instantiated here, where the classes are complete; the list in classes.cpp merely declares them.
template const ClassInfo& ClassOf<Events::RegionNote>();
template const ClassInfo& ClassOf<Events::BonusNote>();
template const ClassInfo& ClassOf<Events::HistoryAfricaCanal>();
template const ClassInfo& ClassOf<Events::HistorySeneb>();
template const ClassInfo& ClassOf<Events::HistoryLargeAnimalsExtintion>();
template const ClassInfo& ClassOf<Events::HistoryOsirisCultGrowth>();
template const ClassInfo& ClassOf<Events::HistoryUpperVarnuWars>();
template const ClassInfo& ClassOf<Events::HistoryHorusPath>();
template const ClassInfo& ClassOf<Events::HistoryImhotep>();
template const ClassInfo& ClassOf<Events::HistoryHeliopolisTemple>();

// A row gives the class, its base and the base's constructor arguments: the page, then for a
// RegionNote the regions and the percent.
ROW_EVENT(HistoryCannanTribes, RegionNote, {"history_event_cannan_tribes", "icon_world", "courier_mesopotamia"}, Canaan,
          20);
ROW_EVENT(HistoryLevantCities, RegionNote, {"history_event_levant_cities", "icon_world", "courier_mesopotamia"}, Canaan,
          5);
ROW_EVENT(HistoryLowerNubiaGoldenAge, RegionNote,
          {"history_event_lower_nubia_golden_age", "icon_world", "courier_primitive_varnu"}, Consts::Cells::LowerNubia,
          10);
ROW_EVENT(HistoryLowerNubiaNewCulture, RegionNote,
          {"history_event_lower_nubia_new_culture", "icon_world", "courier_varnu"}, Consts::Cells::LowerNubia, 20);
// A negative percent takes the RemovePopulationModifier() path with 10.
ROW_EVENT(HistoryLowerNubiaRaids, RegionNote,
          {"history_event_lower_nubia_raids", "icon_world", "courier_primitive_varnu"}, Consts::Cells::LowerNubia, -10);
ROW_EVENT(HistoryNubiaDegradation, RegionNote, {"history_event_nubia_degradation", "icon_world", "courier_varnu"},
          Consts::Cells::LowerNubia, -20);

// BonusNote rows keep its own Happen(), so the last number is culture. It is added when the event
// ends, whether or not the player opens the notification.
ROW_EVENT(HistoryNyuserrePharaoh, BonusNote,
          {"history_event_nyuserre_pharaoh", "icon_pyramids", "priests_offering_sun"}, 10);
ROW_EVENT(HistoryPepiPygmy, BonusNote, {"history_event_pepi_pygmy", "icon_pyramids", "pepi_pygmy"}, 20);
// The empty icon makes this page open at once, and only then is the sound used.
ROW_EVENT(HistorySargon, BonusNote, {"history_event_sargon", "", "sargon", "left", EventSoundType::Neutral}, 1000);
ROW_EVENT(HistoryYellowImperior, BonusNote, {"history_event_yellow_imperior", "icon_world", "yellow_emperor", "left"},
          1000);
