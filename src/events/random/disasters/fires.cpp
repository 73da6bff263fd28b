/*
 * Plays out the fires of the city map through several small events. RandomFire picks and lights
 * the first cell and opens a season, which ends when its time is up or nothing burns, and puts out
 * what is left. In between, a burning cell rolls each turn for a death, damage, a leap to a
 * neighbour or its own end. Leaping and ruining are handed to further events on the target cell,
 * whose Begin looks at the cell again before acting.
 */
#include "events/random/disasters/fires.h"

#include "core/base/log.h"
#include "events/random/show_place.h"
#include "tasks/framework/generic_effects.h"
#include "tasks/improvements/buildings/demolition.h"
#include "tasks/improvements/buildings/ruins.h"
#include "tasks/land/hazards/fire.h"
#include "tasks/land/nature/land_change.h"

namespace Events {

namespace {

using Fire = FireTaskTemplate;

bool Burns(const CellContext& cell)
{
    return cell.HasTask(Fire::TaskName);
}

bool IsOvergrown(const CellContext& cell)
{
    return IsOneOf(cell.LandTypeId(), {Consts::LandType::Thicket, Consts::LandType::Wildgrove});
}

// The wider of the two tests, used for spreading. CanBreakOut builds on it and is stricter about
// where a first fire may start.
bool CanCatchFire(const CellContext& cell)
{
    return cell.IsExplored() && !cell.HasSociety() && !Burns(cell) && (cell.HasAnyImprovement() || IsOvergrown(cell));
}

}

/// What the fire of one cell does, turn by turn. Each burning cell has a run of its own.
class RandomFireExecute : public Disaster {
public:
    void Begin() override { _assignedTurn = true; }
    void Step() override;
    bool IsEnded() override { return !CurrentCell() || !Burns(*CurrentCell()); }

private:
    void Kill(CellContext& cell);
    static void Damage(CellContext& cell);
    static void BurnDown(CellContext& cell, const Improvement& building);
    void Spread(const CellContext& cell);
    static void DieDown(CellContext& cell);

    bool _assignedTurn = false; // a new fire leaves the player one turn

    BOOST_DESCRIBE_CLASS(RandomFireExecute, (Disaster), (), (), (_assignedTurn))
};

/// The season of fires. With its end the last of them go out.
class RandomFireFighter : public CountedEvent {
public:
    void Begin() override { Duration = Global::Random(20, 31); }
    // Without a burning cell the season is over at once, so RandomFire has to light its cell
    // before this is next asked.
    bool IsEnded() override { return Duration < 1 || !GC().City->FindCellWhere(Burns); }

    void End() override
    {
        // Gathered before the fires are cancelled, because the notice below depends on whether any
        // were left. If they all went out earlier, nothing is announced.
        const auto burning = GC().City->CellsWhere(Burns);
        for (CellContext* cell : burning)
            cell->CancelTask(cell->FindTask(Fire::TaskName), false, true);
        if (!burning.empty())
            UI().AddNotification(
                {.Icon = "icon_fire", .Background = "menu_green", .Tooltip = "task_fire_fight_completed"});
    }

    BOOST_DESCRIBE_CLASS(RandomFireFighter, (CountedEvent), (), (), ())
};

/// A fire leaps to the event's cell.
class RandomFirePropagated : public Disaster {
public:
    void Begin() override
    {
        // The season may have ended since the fire leapt, and two may have chosen the cell in one turn.
        if (!GameEventController::Instance().IsEventActive("RandomFireFighter") || !CurrentCell()
            || Burns(*CurrentCell()))
            return;
        FadeInTask(std::make_shared<Fire>(), *CurrentCell(), EventSoundType::TaskNegative);
        UI().AddNotification(
            {.Icon = "icon_fire", .Background = "menu_red", .Method = "ShowResult", .Tooltip = "task_fire_propagated"});
    }

    void ShowResult() { ShowCell(); }

    BOOST_DESCRIBE_CLASS(RandomFirePropagated, (Disaster), (ShowResult), (), ())
};

bool RandomFire::CanBreakOut(const CellContext& cell)
{
    // A wonder under construction or standing as a task bars the first fire only on a built cell;
    // CanCatchFire does not ask about wonders, so a spreading fire can still reach one.
    return cell.CityCell() && CanCatchFire(cell) && !(cell.HasAnyImprovement() && cell.GetWonderTask());
}

void RandomFire::StartedByCursedLand(const CellContext& cell)
{
    _startedByCursedPlace = true;
    _cursedPlaceCellId = cell.ID();
}

bool RandomFire::CanWeStart()
{
    // Reading the flag clears it, so a cursed start is tried once. If the cell no longer
    // qualifies, this check fails and the next one draws freely.
    if (std::exchange(_startedByCursedPlace, false)) {
        _targetCellId = _cursedPlaceCellId;
        const CellContext* cursed = GC().FindCell(_targetCellId);
        return cursed && CanBreakOut(*cursed);
    }
    std::vector<CellContext*> built, wild;
    // Built and wild cells are kept apart so that the kind of fire can be drawn first and the cell
    // second.
    for (CellContext* cell : GC().City->CellsWhere(CanBreakOut))
        (cell->HasAnyImprovement() ? built : wild).push_back(cell);
    if (built.empty() && wild.empty())
        return false;
    // With 30 built and 10 wild cells this is 75, so draws below 75 take a built one. It is 0
    // without built cells and 100 without wild ones; draws therefore have to stay within 0 to 99,
    // or an empty list could be picked.
    const int percentBuilt = 100 * built.size() / (built.size() + wild.size());
    _targetCellId = RandomElement(Global::Random(0, 100) < percentBuilt ? built : wild)->ID();
    return true;
}

void RandomFire::Begin()
{
    // RandomFirePropagated lights nothing unless this season is active.
    GC().RunEvent("RandomFireFighter");
    Duration = 1;
    CellContext& cell = GC().GetCell(_targetCellId);
    FadeInTask(std::make_shared<Fire>(), cell, EventSoundType::TaskNegative);
    // The method is named by what stands on the cell now, which decides between the city and the
    // wildfire text.
    Announce({.Icon = "icon_fire",
              .Background = "menu_red",
              .Method = cell.HasAnyImprovement() ? "ShowCityfire" : "ShowWildfire",
              .Tooltip = "random_fire_title"},
             EventSoundType::Negative);
}

void RandomFire::ShowFire(std::string text, const char* fresco)
{
    UI().ShowDialog({.Header = "random_fire_title",
                     .Message = std::move(text),
                     .Fresco = fresco,
                     .Buttons = {ShowPlaceButton(UI(), _targetCellId)}});
}

void RandomFireExecute::Step()
{
    // The first step only uses up the spared turn. After that, a fire that is already out or has
    // lost its cell does nothing more.
    if (std::exchange(_assignedTurn, false) || IsEnded())
        return;
    CellContext& cell = *CurrentCell();
    // All are drawn, so that what comes of one fire does not change the luck of the next.
    const bool kills = cell.WorkersCount() > 0 && Fire::Roll(Fire::ChanceKillWorker);
    const bool damages = Fire::Roll(Fire::ChanceDamage);
    const bool spreads = Fire::Roll(Fire::ChancePropagation);
    const bool diesDown = Fire::Roll(Fire::ChanceDamping);
    // At most one thing happens each turn, and the first success in this order wins. A fire that
    // rolls both damage and dying down does the damage and burns on.
    if (kills)
        Kill(cell);
    else if (damages)
        Damage(cell);
    else if (spreads)
        Spread(cell);
    else if (diesDown)
        DieDown(cell);
}

void RandomFireExecute::Kill(CellContext& cell)
{
    KillWorkerOn(cell.ID());
    UserInterfaceProvider::AddNotification(cell, "icon_varnuian_man", "menu_red", LM("task_fire_fight_worker_killed"));
}

void RandomFireExecute::Damage(CellContext& cell)
{
    // A cell can be overgrown and built at once, and then one roll harms both.
    if (IsOvergrown(cell))
        CellSource::Resolve(cell,
                            ChangeLandEffect("icon_acacia", "menu_red", LM("task_fire_fight_thickets_demolished")));
    const auto top = cell.GetLastImprovement();
    // A purely wild cell has no building and ends here. Building sites and wonders are spared.
    if (!top || cell.ImprovementInProgress() || cell.GetWonderTask())
        return;
    // Buildings fall in two stages: the first damage leaves a ruin, and a later one removes the
    // ruin together with the building.
    if (cell.HasTaskEndsWith(Improvements::RuinSuffix))
        BurnDown(cell, GetImprovement(top->Name()));
    else
        RandomFireRuinsCreated::RunFor(cell);
}

void RandomFireExecute::BurnDown(CellContext& cell, const Improvement& building)
{
    using namespace Improvements;
    // The ruin has taken the room for people already, and the removal takes it once more.
    const auto makeUpForRuin = [&](CellContext&, CellTaskContext&) { AddHousing(building, cell); };
    // The ruin, a repair under way and the building itself are removed in one compound effect. The
    // housing correction hangs on the removal of the ruin.
    CellSource::Resolve(cell, CompoundEffect({RemoveTaskEffect(RuinName(building.Id)).Then(makeUpForRuin),
                                              RemoveTaskEffect(FixRuinedImprovementTaskTemplate::TaskName),
                                              RemoveImprovementEffect(building, false)}));
    UserInterfaceProvider::AddNotification(cell, Picture(building.Id).IconId, "menu_red",
                                           LM("task_fire_fight_improvement_removed", NameText(building.Id)));
}

void RandomFireExecute::Spread(const CellContext& cell)
{
    auto neighbours = GC().GetNeighbours(cell);
    // Drops neighbours that burn already or have nothing to burn. If none remain, the roll is
    // spent without effect.
    std::erase_if(neighbours, [](const CellContext* neighbour) { return !CanCatchFire(*neighbour); });
    if (!neighbours.empty())
        GC().RunEvent("RandomFirePropagated", RandomElement(neighbours));
}

void RandomFireExecute::DieDown(CellContext& cell)
{
    UserInterfaceProvider::AddNotification(cell, "icon_fire", "menu_green", LM("task_fire_fight_completed"));
    // With the task gone, IsEnded turns true for this cell's run, and for the season too if it was
    // the last fire.
    CellSource::Resolve(cell, RemoveTaskEffect(Fire::TaskName)); // whoever fights it stops by himself
}

// The building's name is taken now, so that a later Begin ruins the one that was on top at the
// time of the call. The fields are filled only after RunEvent returns and so reach Begin only if
// it runs after that.
void RandomFireRuinsCreated::RunFor(const CellContext& cell, std::string notification, std::string iconId,
                                    std::string iconBackground)
{
    const auto top = cell.GetLastImprovement();
    const auto run = GameContext::Current().RunEvent<RandomFireRuinsCreated>(&cell);
    run->ImprovementName = top ? top->Name() : "";
    run->Notification = std::move(notification);
    run->IconId = std::move(iconId);
    run->IconBackground = std::move(iconBackground);
}

void RandomFireRuinsCreated::Begin()
{
    const SideIcon notice{.Icon = IconId, .Background = IconBackground, .Tooltip = std::exchange(Notification, {})};
    const std::string building = std::exchange(ImprovementName, {});
    // The cell may have lost its buildings since the order was given; then nothing is ruined and
    // no notice appears.
    if (!CurrentCell() || !CurrentCell()->HasAnyImprovement())
        return LogWarning("Improvement null for demolish effect ");
    Ruin(*CurrentCell(), building);
    // Both a text and an icon are needed, so the plain call from Damage stays silent.
    if (!notice.Tooltip.empty() && !notice.Icon.empty())
        UI().AddNotification(notice);
}

}

template const ClassInfo& ClassOf<Events::RandomFire>();
template const ClassInfo& ClassOf<Events::RandomFireExecute>();
template const ClassInfo& ClassOf<Events::RandomFireFighter>();
template const ClassInfo& ClassOf<Events::RandomFirePropagated>();
template const ClassInfo& ClassOf<Events::RandomFireRuinsCreated>();
ROW_EVENT(RandomFireRuinsDeleted, RandomFirePropagated, );
