/*
 * Puts mummies on explored cells, tells the player where they stand and books what the fights cost
 * the army. MummiesSpawner counts the turns down and starts NewMummyAttack. The events that report
 * a cell choose it in CanWeStart and keep only ids, which Begin looks up again, so Begin relies on
 * a CanWeStart that has succeeded. Mummies on a cell are two pieces of state, a count and a task,
 * and the code that raises or clears them changes both.
 */
#include "events/engine/event.h"
#include "events/engine/schedulers/random_event_manager.h"
#include "societies/society_context.h"
#include "tasks/land/hazards/mummies.h"

namespace Events {

/// Base of the news that mummies stand on a cell. The news lasts a turn, they stay.
class MummyNews : public CountedEvent {
public:
    void ShowDialog()
    {
        UI().ShowDialog({.Header = _title,
                         .Message = _text,
                         .Fresco = Global::GetFrescoByLand(GC().FindCell(_cellId)),
                         .Foreground = "mummies",
                         .Buttons = {{.Text = "ui_find", .Tooltip = "button_move_tooltip", .Method = "Find"}}});
    }

    void Find()
    {
        // The cell is looked up anew by its id, and the camera stays where it is if the id finds
        // nothing or the cell is not explored.
        if (const CellContext* cell = GC().FindCell(_cellId); cell && cell->IsExplored())
            UI().MoveCameraTo(*cell);
    }

protected:
    // Only the pointers are kept, so both texts must outlive the event, as string literals do.
    // They are left out of the described fields because each subclass hands them over again when
    // it is constructed.
    MummyNews(const char* title, const char* text) : _title(title), _text(text) {}

    // Call it after the count on the cell is final, since the icon is picked from that count here
    // and not updated later.
    void Report(const CellContext& cell)
    {
        _cellId = cell.ID();
        Duration = 1;
        Announce({.Icon = Global::GetMummyIcon(cell.MummiesCount()),
                  .Background = "menu_red",
                  .Method = "ShowDialog",
                  .Tooltip = _title},
                 EventSoundType::Negative);
    }

private:
    const char* _title; // not saved
    const char* _text;  // not saved
    std::string _cellId;

    BOOST_DESCRIBE_CLASS(MummyNews, (CountedEvent), (ShowDialog, Find), (), (_cellId))
};

class FirstMummyContact : public MummyNews {
public:
    FirstMummyContact() : MummyNews("event_first_mummy_contact_title", "event_first_mummy_contact_text") {}

    bool CanWeStart() override
    {
        // A cell with mummies that the player has not explored does not count, so the first
        // contact waits until one is uncovered.
        const CellContext* first = GC().City->FindCellWhere(
            [](const CellContext& cell) { return cell.IsExplored() && cell.MummiesCount() > 0; });
        _firstMummyCellId = first ? first->ID() : "";
        return first;
    }

    void Begin() override { Report(GC().GetCell(_firstMummyCellId)); }

private:
    std::string _firstMummyCellId;

    BOOST_DESCRIBE_CLASS(FirstMummyContact, (MummyNews), (), (), (_firstMummyCellId))
};

/// Graves open on up to three cells: beside other mummies, else beside the unknown, else at the edge of the map.
class NewMummyAttack : public MummyNews {
public:
    NewMummyAttack() : MummyNews("event_new_mummy_attack_title", "event_new_mummy_attack_text") {}

    bool CanWeStart() override
    {
        const SocietyContext* capital = SocietyContext::Of(GC().GetCell(Consts::Cells::Capital));
        auto cells = GC().Varnu->CellsWhere(SuitsMummies);
        // The land map is used only while the capital is controlled and at least two of its cells
        // suit. With one suitable cell there, or none, the outbreak falls back to the city.
        if (!capital || !capital->IsControlled() || cells.size() <= 1)
            cells = GC().City->CellsWhere(SuitsMummies);
        // The grave cleared last is spared. This comes after the choice of map, so if it was the
        // only candidate in the city, the list ends up empty and the event cannot start.
        std::erase(cells, GC().FindCell(Global::GlobalsEvent().LastMummyKilledCell));
        Shuffle(cells);
        // Highest weight first. The sort must be stable to keep the shuffled order among equal
        // weights; otherwise ties would not be left to chance.
        std::ranges::stable_sort(cells, std::greater(), Weight);

        // One cell up to turn 29, two from turn 30 to 49, three from turn 50 on.
        const std::size_t most = GC().Turn() < 30 ? 1 : GC().Turn() < 50 ? 2 : 3;
        // The check may run more than once before Begin, so the ids of an earlier choice are
        // dropped first.
        _cellsIds.clear();
        for (const CellContext* cell : cells)
            if (_cellsIds.size() < most)
                _cellsIds.push_back(cell->ID());
        return !_cellsIds.empty();
    }

    void Begin() override
    {
        const CellContext* worst = nullptr;
        for (const std::string& id : _cellsIds) {
            CellContext& cell = GC().GetCell(id);
            // Raising comes before the comparison because it sets the count that is compared. With
            // counts of 4, 7 and 7 the news points to the first 7.
            Raise(cell);
            if (!worst || cell.MummiesCount() > worst->MummiesCount())
                worst = &cell;
        }
        if (worst)
            Report(*worst);
    }

private:
    static bool SuitsMummies(const CellContext& cell)
    {
        // In the city, cells that belong to a society are spared; on the land map they are not. A
        // mummy level of 0 rules a cell out on either map.
        return cell.IsExplored() && !cell.IsOpenWater() && !cell.HasTask(MummyTaskTemplate::TaskName)
               && !(cell.CityCell() && cell.HasSociety()) && Global::GetMummyLevel(cell) != 0;
    }

    static int Weight(const CellContext* cell)
    {
        for (const CellContext* near : GameContext::Current().GetNeighbours(*cell)) {
            if (near->HasTask(MummyTaskTemplate::TaskName))
                return 3;
            if (!near->IsExplored())
                return 2;
        }
        // Reached only when no neighbour is unexplored or holds the mummy task, so the edge of the
        // map is the last thing that counts.
        return Global::IsCellAtMapEgde(cell->ID()) ? 1 : 0;
    }

    void Raise(CellContext& cell)
    {
        // Integer division: on turn 47 the cell gets 4 mummies on top of the number for its level.
        cell.SetMummiesCount(Global::GetMummyCount(Global::GetMummyLevel(cell)) + GC().Turn() / 10);
        if (cell.CityCell())
            UI().MoveCameraTo(cell);
        // The running task and the worker go first, so that the mummy task is put on a cell where
        // nobody is at work.
        cell.CancelTask(cell.ActiveEffectTask(), true, true);
        cell.RemoveWorker();
        MummyTaskTemplate::PutOn(cell, [&](CellTask& task) { FadeIn(task, cell, EventSoundType::TaskNegative); });
    }

    std::vector<std::string> _cellsIds;

    BOOST_DESCRIBE_CLASS(NewMummyAttack, (MummyNews), (), (), (_cellsIds))
};

/// Calls for an outbreak every 10 to 15 turns. Seth's protection turns one away.
class MummiesSpawner : public GameEvent {
public:
    static constexpr int FirstRespite = 10;

    void Begin() override { _nextSpawn = DrawPause() + FirstRespite; }
    bool IsEnded() override { return false; }

    void Step() override
    {
        // A pause of 12 lets eleven steps pass and acts on the twelfth. The first pause is longer
        // by FirstRespite.
        if (--_nextSpawn > 0)
            return;
        // Seth is asked only when an outbreak could really start. The new pause below is drawn
        // whether the mummies came, were turned away or found no cell.
        if (GameEventController::CanStart(*GC().GetEvent<NewMummyAttack>()) && !SethTurnsAway(UI()))
            GC().RunEvent<NewMummyAttack>();
        _nextSpawn = DrawPause();
    }

    void ActivateSethProtection() { ShowSethProtection(UI()); }

private:
    static int DrawPause() { return Global::Random(10, 16); }

    int _nextSpawn = 0;

    BOOST_DESCRIBE_CLASS(MummiesSpawner, (GameEvent), (ActivateSethProtection), (), (_nextSpawn))
};

/// What all fights against mummies cost the army each turn.
class MummyArmyConsumption : public GameEvent {
public:
    void Begin() override { AddLine("army", "events"); }
    bool IsEnded() override { return false; }

    void Update() override
    {
        // The sum is built afresh on each update, so a fight that ends drops out by itself.
        // Mummies that nobody attacks cost nothing: losses of 3 and 5 on two attacked cells give
        // 8.
        int losses = 0;
        for (const CellContext* cell : GC().AllCells())
            if (cell->IsExplored() && cell->HasTask(MummyAttackTaskTemplate::TaskName))
                losses += MummyTaskTemplate::GetArmyLostsPerTurn(cell->MummiesCount());
        if (SourceContext* line = Line("army"); line && line->Consumption() != losses)
            line->SetConsumption(losses);
    }

    BOOST_DESCRIBE_CLASS(MummyArmyConsumption, (GameEvent), (), (), ())
};

/// With the last mummy of the city its region is free too, and the player's.
class MemphisClearedFromMummies : public GameEvent {
public:
    // The member function serves as the predicate, and any count other than 0 is true. So this
    // holds once no city cell has mummies left, but not before turn 2.
    bool CanWeStart() override { return GC().Turn() >= 2 && !GC().City->FindCellWhere(&CellContext::MummiesCount); }

    void Begin() override
    {
        CellContext& capital = GC().GetCell(Consts::Cells::Capital);
        capital.SetMummiesCount(0);
        capital.CancelTask(capital.FindTask(MummyTaskTemplate::TaskName), true, true);
        // Control of the capital is also what lets NewMummyAttack look for graves on the land map.
        if (SocietyContext* society = SocietyContext::Of(capital))
            society->SetControlType(SocietyControlType::Controlled);
    }

    BOOST_DESCRIBE_CLASS(MemphisClearedFromMummies, (GameEvent), (), (), ())
};

}

template const ClassInfo& ClassOf<Events::MummyNews>();
template const ClassInfo& ClassOf<Events::FirstMummyContact>();
template const ClassInfo& ClassOf<Events::NewMummyAttack>();
template const ClassInfo& ClassOf<Events::MummiesSpawner>();
template const ClassInfo& ClassOf<Events::MummyArmyConsumption>();
template const ClassInfo& ClassOf<Events::MemphisClearedFromMummies>();
