/*
 * Runs one epidemic on either the city map or the land map, from its outbreak to the cure of the
 * last cell. CanWeStart chooses the map and gathers the possible cells, Begin infects one of them,
 * and Spread passes the sickness on through a separate event for each new cell. The epidemic is
 * over when its time is up or its map has no sick cell left, and End then clears whatever remains.
 */
#include "events/random/disasters/epidemic.h"

#include "events/random/show_place.h"
#include "societies/society_context.h"
#include "tasks/land/hazards/disease.h"

namespace Events {

namespace {

bool IsSick(const CellContext& cell)
{
    return cell.HasTask(DiseaseTaskTemplate::TaskName);
}

}

/// The sickness reaches the event's cell.
class RandomEpidemicSpreaded : public Disaster {
public:
    void Begin() override
    {
        // Taken out before the checks, so the event lets go of the source even when it infects
        // nobody. Spread sets it after RunEvent returns, so it counts only if Begin runs later
        // than that.
        const auto source = std::exchange(SourceTask, nullptr);
        const auto epidemic = GC().GetEvent<RandomEpidemic>();
        // The epidemic may have ended, or the cell fallen sick, since the spread was ordered.
        if (!epidemic->IsRun() || epidemic->IsEnded() || !CurrentCell() || IsSick(*CurrentCell()))
            return;
        // Counts the cells reached by spreading; the first sick cell is not among them. End reads
        // it for the achievement.
        ++Global::GlobalsEvent().EpidemicCellAmount;
        FadeInTask(std::make_shared<DiseaseTaskTemplate>(), *CurrentCell(), EventSoundType::TaskNegative,
                   [&](CellTask& task) {
                       if (source)
                           task.Characteristics.CopyFrom(source->Characteristics);
                   });
        UI().AddNotification({.Icon = "icon_epidemic",
                              .Background = "menu_red",
                              .Method = "ShowResult",
                              .Tooltip = "spead_disease_effect"});
    }

    void ShowResult() { ShowCell(); }

    std::shared_ptr<CellTask> SourceTask; // not saved: used up before the game may be saved

    BOOST_DESCRIBE_CLASS(RandomEpidemicSpreaded, (Disaster), (ShowResult), (), ())
};

MapContext& RandomEpidemic::StrickenMap() const
{
    return VarnuEpidemic ? *GC().Varnu : *GC().City;
}

void RandomEpidemic::StartedByCursedPlace(const CellContext& cell)
{
    // The cursed cell lies in the city, so the choice of map left from an earlier check must not
    // stand.
    VarnuEpidemic = false;
    _startedByCursedPlace = true;
    _selectedCellId = cell.ID();
}

void RandomEpidemic::Spread(std::shared_ptr<CellTask> source, const CellContext& target)
{
    // The count rises with refused requests too. Counts 0, 1 and 2 pass, so the fourth request of
    // a turn is dropped.
    if (_spreadsThisTurn++ < MaxSpreadsPerTurn)
        GC().RunEvent<RandomEpidemicSpreaded>(&target)->SourceTask = std::move(source);
}

bool RandomEpidemic::CanWeStart()
{
    // A cursed start holds only while its cell can still be found. It then skips the checks below,
    // including the one for cells that are sick already.
    _startedByCursedPlace = _startedByCursedPlace && GC().FindCell(_selectedCellId);
    if (_startedByCursedPlace)
        return true;
    if (GC().City->FindCellWhere(IsSick) || GC().Varnu->FindCellWhere(IsSick))
        return false;
    VarnuEpidemic = Global::GlobalsEvent().is_hierakonpolis_united && Global::Random(0, 100) > 50;
    if (!VarnuEpidemic && !GC().City->FindCellWhere(&CellContext::HasAnyImprovement))
        return false;
    // The list outlives this check because Begin draws the first cell from it.
    _needCells.clear();
    for (const CellContext* cell : StrickenMap().CellsWhere(DiseaseTaskTemplate::CanCatch))
        _needCells.push_back(cell->ID());
    return !_needCells.empty();
}

void RandomEpidemic::Begin()
{
    const bool isMild = Global::BonusSelected("start_land_paradise");
    Duration = Global::Random(12, 20);
    Global::GlobalsEvent().EpidemicCellAmount = 0;
    _spreadsThisTurn = 0;
    if (!_startedByCursedPlace)
        _selectedCellId = RandomElement(_needCells);
    HealChance = Global::Random(10, 41);
    QuarantineWorkersLost = isMild ? 1 : 2;
    FadeInTask(std::make_shared<DiseaseTaskTemplate>(), GC().GetCell(_selectedCellId), EventSoundType::TaskNegative,
               [&](CellTask& task) {
                   // Both values are drawn from 20 up, or from 1 up with the mild start bonus.
                   for (const auto type : {CharacteristicType::Lethality, CharacteristicType::Infectiousness})
                       task.Characteristics.Set(type, Global::Random(isMild ? 1 : 20, 41));
               });
    UI().ExecuteInQueue("RunDialog");
}

void RandomEpidemic::RunDialog()
{
    PlaySoundInQueue(EventSoundType::Negative, true);
    UI().AddEffect(
        {.Icon = "icon_epidemic", .Background = "menu_red", .Method = "ShowEvent", .Tooltip = "random_epidemic_title"});
    After(0.5, [this] { ShowEvent(); });
}

void RandomEpidemic::ShowEvent()
{
    const CellContext* cell = GC().FindCell(_selectedCellId);
    // The first cell may have been cured by now, so the dialog turns to another sick one, and does
    // not open if there is none.
    if (!cell || !IsSick(*cell))
        cell = StrickenMap().FindCellWhere(IsSick);
    if (!cell)
        return;
    _selectedCellId = cell->ID();
    UI().ShowDialog({.Header = "random_epidemic_title",
                     .Message = (VarnuEpidemic ? LM("random_epidemic_text_Varnu") : LM("random_epidemic_text"))
                                + LM("turns_left_text", Duration),
                     .Fresco = "epidemic",
                     .Buttons = {ShowPlaceButton(UI(), _selectedCellId, "", 1.5f)}});
}

void RandomEpidemic::Step()
{
    --Duration;
    // Gives the coming turn its full allowance of spreads.
    _spreadsThisTurn = 0;
    for (CellContext* region : GC().Varnu->CellsWhere(IsSick)) {
        if (!region->HasSociety())
            continue;
        // Of 200 people 190 remain. A region of 9 comes to 8.55 and is rounded back to 9.
        region->SetPopulation(MathUtility::RoundHalfToEven(region->Population() * (1 - PopulationDebuff / 100.0f)));
        region->SocietyContext()->RecalculatePopulationPerCell(region->ID());
    }
}

bool RandomEpidemic::IsEnded()
{
    return Duration < 1 || !StrickenMap().FindCellWhere(IsSick);
}

void RandomEpidemic::End()
{
    for (CellContext* cell : StrickenMap().CellsWhere(IsSick))
        for (const char* name : {CureDiseaseTaskTemplate::TaskName, DiseaseTaskTemplate::TaskName})
            cell->CancelTask(cell->FindTask(name), false, true);
    // Time left over means that the sickness was gone before its term. The achievement also asks
    // for at least three cells reached by spreading.
    if (Duration > 0 && Global::GlobalsEvent().EpidemicCellAmount > 2)
        RewardAchieve("EVENT_PLAGUE");
    PlaySoundInQueue(EventSoundType::Positive, true);
    UI().ShowDialog(
        {.Header = "random_epidemic_result_title", .Message = "random_epidemic_result_text", .Fresco = "happy-4"});
    // Otherwise the next start check would take the same cursed cell again instead of drawing one.
    _startedByCursedPlace = false;
}

}

template const ClassInfo& ClassOf<Events::RandomEpidemic>();
template const ClassInfo& ClassOf<Events::RandomEpidemicSpreaded>();
