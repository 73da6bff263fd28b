/*
 * Puts the registered events through the same rehearsal: begin, read the dialog, save, load,
 * compare, answer and play on. Events are split into troupes that share a game, and Rehearsal
 * notes complaints by event instead of failing at once. Rehearse() then narrows a complaint down
 * by playing smaller groups, until an event stands alone and its failure is reported. Scenes
 * prepare the events that cannot begin by themselves, and the last test checks that the scenes
 * belong to something that exists.
 */
#include "core/base/describe.h"
#include "events/engine/globals.h"
#include "scenes.h"

#include <gtest/gtest-spi.h>

namespace {

using Ids = std::vector<std::string>;

/// They exist by id only, or wait for a trial.
constexpr std::string_view NeverBegin[] = {"RandomPharaohTravel", "RandomTempleLands", "RuinousRaid", "Weakening"};

Ids AllEvents()
{
    Ids ids;
    for (const ClassInfo* type : ClassesDerivedFrom(ClassOf<GameEvent>()))
        if (const std::string_view id = RegisteredEventId(type->Name); !id.starts_with("Test")) // of other tests
            ids.emplace_back(id);
    return ids;
}

/// Some events in one grown realm: they begin, the game is saved and loaded, the player answers, two turns pass.
class Rehearsal {
public:
    explicit Rehearsal(const Ids& ids)
    {
        // While this reporter lives, failed expectations go into _failures and not to the test
        // itself. That lets Blame() assign them to events and Rehearse() drop those that do not
        // recur.
        const testing::ScopedFakeTestPartResultReporter reporter(&_failures);
        try {
            GameDriver game({.Neighbours = true});
            game.Grow();
            Play(game, ids);
        } catch (const std::exception& error) {
            // An exception cuts the whole rehearsal short, so it cannot be pinned on one event and
            // goes under the empty id, which makes Rehearse() split the group.
            Complaints[""] += error.what();
        }
        Blame("");
    }

    /// What went wrong, by event; under "" what any of them may have caused.
    std::map<std::string, std::string> Complaints;

private:
    // Runs the stages in a fixed sequence and calls Blame() after each event's part, so that a
    // complaint lands on the event that was being handled.
    void Play(GameDriver& game, const Ids& ids)
    {
        Ids toBegin = ids;
        std::erase_if(toBegin, [&](const auto& id) { return game.Game().WasEventEnded(id); }); // with the game itself
        for (const std::string& id : toBegin) {
            Begin(game, id);
            Blame(id);
        }

        // Saved before the dialogs are read, as opening and closing them may change the game. The
        // fields are noted at the same point, to be compared with the loaded events.
        const std::string saved = game.Save();
        std::map<std::string, Json> fields;
        std::map<std::string, std::string> dialogs;
        for (const std::string& id : ids)
            if (const auto event = game.Events().GetEvent(id); event->State == EventState::Run)
                fields[id] = ToJson(event);
        for (const std::string& id : ids) {
            dialogs[id] = Read(game, id);
            Blame(id);
        }

        game.Load(saved);
        Blame("");
        for (const auto& [id, before] : fields) {
            EXPECT_EQ(ToJson(game.Events().GetEvent(id)), before) << "it is another one after a load";
            Blame(id);
        }
        // A load can bring dialogs back, and they would stand in the way of the icons opened
        // below.
        PutOff(game);
        for (const std::string& id : ids) {
            EXPECT_EQ(Read(game, id), dialogs[id]) << "its dialog reads otherwise after a load";
            Blame(id);
        }

        for (const std::string& id : ids) {
            if (!game.Open(id).empty())
                game.AnswerAll();
            Blame(id);
        }
        Global::GlobalsEvent().tutorial_mode = false; // its steps would hold the turn
        for (int turn = 0; turn < 2; ++turn) {
            game.AnswerAll();
            // An event may have locked the button, and the turn has to end all the same.
            game.Game().UIState().SetButtonLocked("turn", false);
            game.EndTurn();
        }
        game.AnswerAll();
    }

    static void Begin(GameDriver& game, const std::string& id)
    {
        const auto event = game.Events().GetEvent(id);
        if (event->State == EventState::Run)
            return;
        if (const auto scene = EventScenes::All().find(id); scene != EventScenes::All().end())
            scene->second(game, *event);
        // The scene may have chosen a cell. It is kept and set again after the event has been
        // queued.
        const CellContext* cell = event->CurrentCell();
        game.Events().AddEventToQueue(id);
        event->SetCurrentCell(cell);
        game.Events().CheckEvents();
        // An event that still waits and had no cell gets the start cell, in case a cell is what it
        // lacks.
        if (event->State == EventState::Waiting && !cell)
            event->SetCurrentCell(&game.Cell(Global::StartCell()));
        game.Settle();
        // Works both ways: an event outside the list must begin, and one on the list must not, so
        // the list cannot go stale.
        EXPECT_EQ(event->State == EventState::Waiting, IsOneOf(id, NeverBegin))
            << "it never began: give it an EVENT_SCENE (tests/scenes.h)";
        event->Good();
        PutOff(game);
    }

    /// Closes what can be closed without an answer, so that the event goes on.
    static void PutOff(GameDriver& game)
    {
        // The limit of 20 stops dialogs that keep calling up new ones. A locked dialog ends the
        // loop too and has to be answered.
        for (int shown = 0; shown < 20 && game.Dialog() && !game.Dialog()->LockCloseButton; ++shown)
            game.CloseDialog();
        if (game.Dialog())
            game.AnswerAll();
    }

    /// All that the dialog behind the event's icon says.
    static std::string Read(GameDriver& game, const std::string& id)
    {
        std::string text = game.Open(id);
        if (const EventDialog* dialog = game.Dialog()) {
            text += "\n" + dialog->Header() + "\n" + dialog->Fresco;
            for (const DialogButton& button : dialog->Buttons)
                text += "\n" + button.Text() + (button.IsLocked() ? " (locked): " : ": ") + button.Tooltip();
            // A loop of its own, so that the texts of all buttons are taken before the stocks are
            // changed.
            for (const DialogButton& button : dialog->Buttons)
                ExpectAReasonWhenTooDear(game, button);
        }
        PutOff(game);
        return text;
    }

    /// An answer that waits only for fuller stores says so, and no other does.
    static void ExpectAReasonWhenTooDear(GameDriver& game, const DialogButton& answer)
    {
        std::map<std::string, float> stocks;
        for (const auto& resource : game.Game().ResourcesContext.Resources())
            stocks[resource->ID()] = resource->Count();
        // Sets every stock to the same amount, then asks the button again.
        const auto isLockedWith = [&](float stock) {
            for (const auto& [id, count] : stocks)
                game.SetStock(id, stock);
            return answer.IsLocked();
        };
        // Too dear means open with 100,000 of everything and locked with nothing. If the button is
        // locked even when rich, the second check is skipped and the answer waits for something
        // else.
        const bool isTooDear = !isLockedWith(100'000) && isLockedWith(0);
        // Has to be read before the stocks are put back, while the button still sees empty stores.
        const std::string tooltip = answer.Tooltip();
        const auto reasons = {"random_pharaoh_button_text_locked", "random_event_caravan_button_tooltip_locked"};
        const auto isGiven = [&](const char* reason) { return tooltip.find(LM(reason)) != std::string::npos; };
        // The count is compared with a truth value: one reason is wanted if the answer is too
        // dear, none otherwise.
        EXPECT_EQ(std::ranges::count_if(reasons, isGiven), isTooDear) << answer.Text() << ": " << tooltip;
        for (const auto& [id, count] : stocks)
            game.SetStock(id, count);
    }

    // Charges the event with the logged errors and with the failures added since the last call.
    // The index moves on, so with 3 failures of which 2 were charged before, the third alone is
    // added.
    void Blame(const std::string& id)
    {
        std::string complaint = GameDriver::TakeErrors();
        for (; _blamed < _failures.size(); ++_blamed)
            complaint += _failures.GetTestPartResult(_blamed).message() + std::string("\n");
        if (!complaint.empty())
            Complaints[id] += complaint;
    }

    testing::TestPartResultArray _failures;
    int _blamed = 0;
};

/// A game for each event would take a minute, so they share one. Only what an event does wrong alone counts.
void Rehearse(const Ids& ids)
{
    const auto complaints = Rehearsal(ids).Complaints;
    // A single event cannot be split further, so its complaints are reported under its own id,
    // also those filed under the empty one.
    if (ids.size() == 1) {
        for (const auto& [id, complaint] : complaints)
            ADD_FAILURE() << ids[0] << ": " << complaint;
    } else if (complaints.contains("")) {
        // The culprit is unknown, so both halves are played again: 16 events become 8 and 8, and
        // so on down to one.
        const auto middle = ids.begin() + ids.size() / 2;
        Rehearse({ids.begin(), middle});
        Rehearse({middle, ids.end()});
    } else {
        // Suspects are known by name and play alone. A complaint that came from the company of
        // others does not recur and is dropped.
        for (const auto& [id, complaint] : complaints)
            Rehearse({id});
    }
}

constexpr int Troupes = 16;

class EveryEvent : public testing::TestWithParam<int> {};

}

TEST_P(EveryEvent, BeginsIsSavedLoadedAndStepped)
{
    // Relatives stand side by side in the lists, and are the likeliest to keep each other from starting.
    const Ids all = AllEvents();
    Ids ids;
    // Takes every sixteenth event from the parameter on: for 3 these are 3, 19, 35 and so forth,
    // so each event falls into exactly one troupe.
    for (std::size_t event = GetParam(); event < all.size(); event += Troupes)
        ids.push_back(all[event]);
    Rehearse(ids);
}

INSTANTIATE_TEST_SUITE_P(, EveryEvent, testing::Range(0, Troupes));

TEST(EveryScene, IsOfSomething)
{
    // A scene with a misspelt id would not be found by the event it is meant for, and nothing else
    // would point at the mistake.
    for (const auto& [id, scene] : EventScenes::All())
        EXPECT_EQ(RegisteredEventId(id), id);
    for (const auto& [kind, scene] : KindScenes::All())
        EXPECT_TRUE(FindClass(kind)) << kind;
}
