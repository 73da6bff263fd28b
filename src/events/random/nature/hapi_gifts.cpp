/*
 * Puts a timed task on the river cells of the city's map and tells the player how many years it
 * will last. CanWeStart does the choosing: it fills _needCells and draws the length. Begin then
 * relies on both, so it needs a CanWeStart that returned true before it. Begin passes the cells
 * one by one to PutPresent, and the dialog works out the years left from Duration.
 */
#include "core/settings/global_config.h"
#include "events/engine/event.h"
#include "societies/society_context.h"
#include "tasks/land/nature/cell_features.h"

namespace Events {

/// The river god leaves a present on every cell of the river.
class RandomHapiGifts : public CountedEvent {
public:
    bool Good() override { return true; }

    bool CanWeStart() override
    {
        static constexpr int Durations[] = {5, 10, 20};
        bool isRiverKnown = false;
        _needCells.clear();
        for (const auto& cell : GC().City->GetAllCells())
            if (cell->LandscapeId() == Consts::LandscapeType::River) {
                // Unexplored river cells are listed too: one explored cell is enough to start, but
                // the presents go to the whole river.
                _needCells.push_back(cell->ID());
                isRiverKnown |= cell->IsExplored();
            }
        if (isRiverKnown)
            _currentHapiDurationInTurns = RandomElement(Durations);
        return isRiverKnown;
    }

    void Begin() override
    {
        Duration = _currentHapiDurationInTurns;
        const bool isLandOpen = Global::GlobalsEvent().is_hierakonpolis_united;
        if (isLandOpen)
            for (const std::string_view id : Consts::Cells::Varnu)
                AddUniq(_needCells, std::string(id));
        // AddUniq above keeps the list free of repeats, and a cell that already holds the task is
        // passed over, so its present is neither doubled nor prolonged.
        for (const std::string& id : _needCells) {
            CellContext& cell = GC().GetCell(id);
            if (!cell.HasTask(HapiTaskTemplate::TaskName))
                PutPresent(cell, cell.IsExplored() && !isLandOpen);
        }
        AnnounceLater({.Icon = "icon_offering",
                       .Background = "menu_green",
                       .Method = "ShowDialog",
                       .Tooltip = "random_hapi_gifts_title"},
                      EventSoundType::Positive);
    }

    void ShowDialog()
    {
        UI().ShowDialog({.Header = "random_hapi_gifts_title",
                         .Message = LM("random_hapi_gifts_text", YearsLeft()),
                         .Fresco = "hapi_present"});
    }

    /// The presents run out by themselves.
    void End() override
    {
        UI().AddNotification(
            {.Icon = "icon_offering", .Background = "menu_red", .Tooltip = "random_hapi_gifts_end_text"});
    }

private:
    int YearsLeft()
    {
        const auto& years = Calendar::Current();
        // Both turns are capped at the calendar's last one. If that is 500, turn 495 with Duration
        // 10 counts from 495 to 500, and turn 510 gives 0.
        const int turn = GC().Turn(), last = std::min(turn + Duration, years.rbegin()->first);
        return years.at(std::min(turn, last)) - years.at(last);
    }

    void PutPresent(CellContext& cell, bool isSeen)
    {
        const auto present = std::make_shared<HapiTaskTemplate>();
        // End removes no task, so Complexity carries the event's length into each one.
        const auto lastAsLong = [this](CellTask& task) { task.Complexity = _currentHapiDurationInTurns; };
        if (isSeen)
            FadeInTask(present, cell, EventSoundType::TaskPositive, lastAsLong);
        else
            TaskTemplate::CreateTaskFrom(present, cell, lastAsLong);
        if (SocietyContext* people = SocietyContext::Of(cell)) // or their yields would gain a turn late
            people->UpdateCellResources(cell);
    }

    std::vector<std::string> _needCells;
    int _currentHapiDurationInTurns = 0;

    BOOST_DESCRIBE_CLASS(RandomHapiGifts, (CountedEvent), (ShowDialog), (), (_needCells, _currentHapiDurationInTurns))
};

}

template const ClassInfo& ClassOf<Events::RandomHapiGifts>();
