/*
 * Handles what follows a finished wonder: a question with lasting effects in the campaign, or the
 * next building site in the sandbox. A question runs from End through Ask to the method named by
 * the chosen button, which grants its bonus and calls Confirm; that shows the outcome and queues
 * NextWonder, which hands control back to the quest. The sandbox event asks nothing. It drains a
 * list in the globals and uses two counters there to find the next row of a fixed order.
 */
#include "events/campaign/wonders/completion_choices.h"

#include "events/campaign/wonders/pyramid_quests.h"
#include "events/engine/event.h"
#include "tasks/improvements/wonders/wonder_completion.h"

namespace Events {

namespace {

// Each number is both the effect granted and the value put into the texts of its answer, so the
// two agree.
constexpr int SaqqaraBonus = 1, AbidosBonus = 2;

}

void WonderChoice::Ask(std::vector<DialogButton> answers)
{
    // The dialog can't be closed without an answer, because only an answer leads on to NextWonder.
    PlaySoundInQueue(EventSoundType::Popup, true);
    UI().ShowDialog({.Header = _key + "_title",
                     .Message = _key + "_text",
                     .Fresco = _fresco,
                     .Buttons = std::move(answers),
                     .HasCloseButton = false,
                     .LockCloseButton = true});
}

void WonderChoice::ShowOutcome(std::string title, std::string text)
{
    PlaySoundInQueue(EventSoundType::Positive, true);
    UI().ShowDialog({.Header = std::move(title), .Message = std::move(text), .Fresco = _fresco});
    // Queued behind the outcome dialog and given by name, so that each derived class continues
    // with its own quest.
    UI().ExecuteInQueue("NextWonder");
}

void AnyPyramidCompleted::End()
{
    // The exchange reads the old flag and sets it in one step. The first tomb finds false and
    // asks; later ones find true and only let their quest go on. The flag is set when the question
    // opens, not when it is answered.
    if (std::exchange(Global::GlobalsEvent().FirstPyramidsPlaceSelected, true))
        UI().ExecuteInQueue("NextWonder");
    else
        Ask({Answer("saqqara", "Saqqara", SaqqaraBonus), Answer("abidos", "Abidos", AbidosBonus)});
}

void AnyPyramidCompleted::Saqqara()
{
    Global::AbsolutBonusSet(*this, "authority", SaqqaraBonus, "events");
    Confirm("saqqara", SaqqaraBonus);
}

void AnyPyramidCompleted::Abidos()
{
    // The bonus is added to the present limit, so 20 becomes 22.
    GC().SetPopulationLimit(GC().PopulationLimit() + AbidosBonus);
    Confirm("abidos", AbidosBonus);
}

void AnyPyramidCompleted::NextWonder()
{
    if (SourceEventId.empty())
        return;
    // If the id belongs to an event of another type, the cast gives null and nothing is continued.
    if (const auto quest = std::dynamic_pointer_cast<WonderQuest>(GC().FindEvent(SourceEventId)))
        quest->BeginNextWonder();
}

/// Is the great enclosure a step toward the pyramids, or a temple?
class KhasekhemwyProjectCompleted : public WonderChoice {
public:
    KhasekhemwyProjectCompleted() : WonderChoice("wonder_khasekhemwy_completed", "priests_procession") {}

    void End() override
    {
        // The evil spirits are tested first, and with neither bonus selected the temple is Ptah's.
        // The name must be set before Ask, since the tooltip is formatted at once, and it is kept
        // so that Temple can confirm with the same god.
        _selectedGod = LM(Global::BonusSelected("start_spirits_evil")      ? "wonder_khasekhemwy_temple_seth"
                          : Global::BonusSelected("start_spirits_frendly") ? "wonder_khasekhemwy_temple_horus"
                                                                           : "wonder_khasekhemwy_temple_ptah");
        Ask({Answer("pyramid", "Pyramid", CultureBonus), Answer("temple", "Temple", _selectedGod, MaatBonus)});
    }

    void Pyramid()
    {
        Global::AbsolutBonusSet(*this, "culture", CultureBonus, "events");
        Confirm("pyramid", CultureBonus);
    }

    void Temple()
    {
        Global::AbsolutBonusSet(*this, "authority", MaatBonus, "events");
        Confirm("temple", _selectedGod, MaatBonus);
    }

    // This question belongs to a single project, so it needs no source id as the tombs do.
    void NextWonder() override { GC().GetEvent<KhasekhemwyProject>()->BeginNextWonder(); }

private:
    static constexpr int CultureBonus = 8, MaatBonus = 1;

    std::string _selectedGod;

    BOOST_DESCRIBE_CLASS(KhasekhemwyProjectCompleted, (WonderChoice), (Pyramid, Temple), (), (_selectedGod))
};

/// Without a campaign each finished tomb brings the next of a fixed order.
class SandboxOnWonderCompleted : public GameEvent {
public:
    bool CanWeStart() override { return !Global::GlobalsEvent().Sandbox_CompletedWonders.empty(); }

    void Begin() override
    {
        // The list is emptied before the work starts, so CanWeStart turns false and no entry is
        // handled twice. Wonders finished meanwhile go into the new, empty list.
        for (const auto& completed : std::exchange(Global::GlobalsEvent().Sandbox_CompletedWonders, {})) {
            const auto wonder =
                std::dynamic_pointer_cast<Wonder>(Model::GetByID(FromJson<Guid>(Json(completed->WonderModelId))));
            // Entries whose wonder or cell can't be found are skipped. The lambda shares the
            // wonder and copies the cell id, because the list being walked is gone by the time the
            // queue runs; the cell is looked up again then.
            if (wonder && GC().FindCell(completed->CellId))
                UI().ExecuteInQueue(
                    [this, wonder, cellId = completed->CellId] { Complete(wonder, GC().GetCell(cellId)); });
        }
    }

private:
    void Complete(const std::shared_ptr<Wonder>& wonder, CellContext& cell)
    {
        CellSource::Resolve(cell, CompleteWonderEffect(wonder, 1, Shared(this)));
        Globals& globals = Global::GlobalsEvent();
        // Each series has its own counter, raised before use: after index 2 comes row 3. The next
        // site depends on the counter, not on which wonder of the series was finished. A wonder in
        // neither series brings no new site.
        if (Global::FindTombIndex(wonder->Id) != -1)
            CreatePyramidTask(Global::TombsIdToCellId, ++globals.Sandbox_LastTombIndex);
        else if (Global::FindSneferuTombIndex(wonder->Id) != -1)
            CreatePyramidTask(Global::SneferuIdToCellId, ++globals.Sandbox_LastSneferuTombIndex);
    }

    void CreatePyramidTask(WonderQuest::Places order, int row)
    {
        // Past the last row the series is complete and no site is placed.
        if (row < 0 || row >= std::ssize(order))
            return;
        CellContext& cell = GC().GetCell(order[row].CellId);
        UI().MoveCameraTo(cell);
        PlaceWonderSite(*this, *GC().GetUserWonder(order[row].WonderId), cell);
    }

    BOOST_DESCRIBE_CLASS(SandboxOnWonderCompleted, (GameEvent), (), (), ())
};

}

template const ClassInfo& ClassOf<Events::WonderChoice>();
template const ClassInfo& ClassOf<Events::AnyPyramidCompleted>();
template const ClassInfo& ClassOf<Events::KhasekhemwyProjectCompleted>();
template const ClassInfo& ClassOf<Events::SandboxOnWonderCompleted>();
