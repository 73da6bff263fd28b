/*
 * Holds short campaign events that mark a moment rather than run a long course: a region that
 * blooms, a blow before the reforms, and two effects of the choices made at the start. Most of the
 * work is in Begin, which applies the change at once and then tells the player. Pages that can be
 * reopened are methods called by name from the notice, so they rebuild their text from saved
 * members. The events at the end have no behaviour of their own.
 */
#include "events/campaign/ending/ending.h"
#include "events/engine/event.h"
#include "events/world/economy/consumption.h"
#include "tasks/land/nature/bounties.h"

namespace Events {

/// A region of the land has more people from now on.
class BloomingRegion : public CountedEvent {
public:
    // Needs both a cell and its region; if either is missing it leaves before anything is set, so
    // there is no task, no notice and a Duration that is not touched.
    void Begin() override
    {
        CellContext* cell = CurrentCell();
        const Region* region = FindIn(GC().Regions, CurrentCellId());
        if (!cell || !region)
            return;
        Duration = 1;
        // Stored as finished text, since ShowDialog may be opened much later and does not look the
        // region up again.
        _title = LM(region->Title);
        if (!cell->IsExplored()) // to the others the new task leads
            UI().MoveCameraTo(*cell);
        // The buff is not applied here but carried by the task placed on the cell, and the page
        // reads its size from that same template.
        FadeInTask(std::make_shared<BloomingRegionTaskTemplate>(), *cell, EventSoundType::TaskPositive);
        Announce({.Icon = "icon_fig",
                  .Background = "menu_green",
                  .Method = "ShowDialog",
                  .Tooltip = "event_blooming_region_title"},
                 EventSoundType::Positive);
    }

    void ShowDialog()
    {
        UI().ShowDialog(
            {.Header = "event_blooming_region_title",
             .Message = LM("event_blooming_region_text", _title, BloomingRegionTaskTemplate::PopulationBuff, Duration),
             .Fresco = "nobility",
             .Buttons = {{.Text = "button_move_text",
                          .Tooltip = LM("event_blooming_region_find_tooltip", _title),
                          .Method = "ShowRegion"}}});
    }

    void ShowRegion()
    {
        // The cell is looked up anew at the click, and without one the button does nothing.
        if (const CellContext* cell = CurrentCell())
            UI().MoveCameraTo(*cell);
    }

private:
    std::string _title;

    BOOST_DESCRIBE_CLASS(BloomingRegion, (CountedEvent), (ShowDialog, ShowRegion), (), (_title))
};

/// A blow before the trial of the reforms.
class BadReforms : public GameEvent {
public:
    // Used for both the effect and the text, so that the page cannot disagree with what was done.
    static constexpr int RotDebuff = 20, Decentralization = 1;

    void Begin() override
    {
        GC().AddToDecentralization(Decentralization);
        GC().GetEvent<Rot>()->ChangeBy(RotDebuff);
        PlaySoundInQueue(EventSoundType::Negative);
        UI().ShowDialog({.Header = "event_bad_reforms_title",
                         .Message = LM("event_bad_reforms_text", Decentralization, RotDebuff),
                         .Fresco = "pasture"});
    }

    BOOST_DESCRIBE_CLASS(BadReforms, (GameEvent), (), (), ())
};

/// Greets the player who has made all four hardest choices.
class StartChallenge : public GameEvent {
public:
    // One missing choice is enough to refuse: three of the four give nothing.
    bool CanWeStart() override
    {
        constexpr std::string_view Hardest[] = {"start_resettlement_surviving", "start_land_hell",
                                                "start_random_predetermination", "start_spirits_evil"};
        return std::ranges::all_of(Hardest, Global::BonusSelected);
    }

    void Begin() override
    {
        // The flag is read again when scores are shown, where it puts the challenge on the extra
        // card.
        Global::GlobalsEvent().challenge_mode = true;
        // Adds to a running sum, so the event must begin once a game; a second time would promise
        // 4 instead of 2.
        Global::GlobalsEvent().final_scores_possible += Ending::ChallengeScores;
        UI().AddNotification({.Icon = "icon_set_animal",
                              .Background = "menu_gray",
                              .Method = "ShowEnd",
                              .Tooltip = "start_challenge_title"});
    }

    // Takes its number from the constant that Begin added, and can be opened from the notice at
    // any later time.
    void ShowEnd()
    {
        UI().ShowDialog({.Header = "start_challenge_title",
                         .Message = LM("start_challenge_descr", Ending::ChallengeScores),
                         .Fresco = "cult_set_conqueror"});
    }

    BOOST_DESCRIBE_CLASS(StartChallenge, (GameEvent), (ShowEnd), (), ())
};

class StartAncestryCrafters : public GameEvent {
public:
    // The bonus is a factor, 1.3, and not whole percents as in the eras.
    void Begin() override { StartModBonusSet("production", 1.3f); }

private:
    void StartModBonusSet(std::string_view resourceId, float factor)
    {
        AddLine(resourceId, "start").SetGlobalProdBuff(factor);
    }

    BOOST_DESCRIBE_CLASS(StartAncestryCrafters, (GameEvent), (), (), ())
};

}

// Each of these matches an entry in the list of campaign events, so a new event needs a line in
// both places.
template const ClassInfo& ClassOf<Events::BloomingRegion>();
template const ClassInfo& ClassOf<Events::BadReforms>();
template const ClassInfo& ClassOf<Events::StartChallenge>();
template const ClassInfo& ClassOf<Events::StartAncestryCrafters>();

// These only leave the record that they have happened.
ROW_EVENT(StartNativeAntelopes, GameEvent);
// The macro stands outside the namespace, yet the list of campaign events names these classes
// within Events.
ROW_EVENT(StartSettleColonization, GameEvent);
ROW_EVENT(StartSpiritsFrendly, GameEvent);
ROW_EVENT(ActivateEndlessMode, GameEvent);
