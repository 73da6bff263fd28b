#include "events/random/troubles/corruption.h"

#include "events/engine/event.h"
#include "events/random/show_place.h"
#include "tasks/land/hazards/crimes.h"

namespace Events {

/// An official turns corrupt. The news lasts a turn; he stays until he is executed.
class RandomCorruption : public CountedEvent {
public:
    bool CanWeStart() override
    {
        if (GC().City->CellsWithTask(Consts::Builds::Palace).empty())
            return false;
        const auto cells = GC().City->CellsWhere([](const CellContext& cell) {
            return cell.WorkersCount() > 0 && cell.HasAnyImprovement() && !cell.GetWonderTask();
        });
        if (cells.empty())
            return false;
        _targetCellId = RandomElement(cells)->ID();
        return true;
    }

    void Begin() override
    {
        Duration = 1;
        const int executeDebuff = std::max(MathUtility::Floor(0.1f * GC().GetMaxMaatCultCost()), 1);
        FadeInTask(std::make_shared<CorruptionTaskTemplate>(Global::GetCultureProductionByTurn(), executeDebuff),
                   GC().GetCell(_targetCellId), EventSoundType::TaskNegative);
        Announce({.Icon = "icon_noble",
                  .Background = "menu_red",
                  .Method = "ShowDialog",
                  .Tooltip = "random_event_corruption_title"});
    }

    void ShowDialog()
    {
        UI().ShowDialog({.Header = "random_event_corruption_title",
                         .Message = LM("random_event_corruption_text", Duration),
                         .Fresco = "nobility",
                         .Buttons = {ShowPlaceButton(UI(), _targetCellId)}});
    }

    bool IsEnded() override
    {
        const CellContext* cell = GC().FindCell(_targetCellId);
        return Duration < 1 || !cell || !cell->HasTask(CorruptionTaskTemplate::TaskName);
    }

private:
    std::string _targetCellId;

    BOOST_DESCRIBE_CLASS(RandomCorruption, (CountedEvent), (ShowDialog), (), (_targetCellId))
};

void RandomCorruptionResult::Begin()
{
    PlaySoundInQueue(EventSoundType::Negative, true);
    const bool isMoved = Mode == Moved;
    UI().ShowDialog(
        {.Header = isMoved ? "random_corruption_result_move_title" : "random_corruption_result_execute_title",
         .Message = isMoved ? LM("random_corruption_result_move_text", CultureDebuff)
                            : LM("random_corruption_result_execute_text", ExecuteDebuff),
         .Fresco = "pharaoh_speak"});
}

}

template const ClassInfo& ClassOf<Events::RandomCorruption>();
template const ClassInfo& ClassOf<Events::RandomCorruptionResult>();
