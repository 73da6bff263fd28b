/*
 * Closes the work on a strategic improvement, whether completed or given up. Both events find the
 * improvement under way in the current region through WorkUnderWay and do nothing if there is
 * none. Completion marks it as built, raises the level of all improvements there, applies the
 * bonus and notifies the player. ApplyBonus goes by id: three kinds have effects of their own,
 * while the others change the dues of the region's society through RaiseDues and may add something
 * on top.
 */
#include "events/engine/event.h"
#include "societies/society_context.h"
#include "world/task_names.h"

namespace Events {

/// The work on a strategic improvement of the region is done, and brings what it promised.
class CompleteStrategicImprovement : public GameEvent {
public:
    void End() override;
    void ShowTarget()
    {
        if (const CellContext* cell = CurrentCell())
            UI().MoveCameraTo(*cell);
    }

private:
    void ApplyBonus(CellContext& cell, StrategicImprovementContext& work);
    void Fortify(CellContext& cell, float percent);

    BOOST_DESCRIBE_CLASS(CompleteStrategicImprovement, (GameEvent), (ShowTarget), (), ())
};

/// That work was given up.
class CancelStrategicImprovement : public GameEvent {
public:
    void End() override;

    BOOST_DESCRIBE_CLASS(CancelStrategicImprovement, (GameEvent), (), (), ())
};

namespace {

StrategicImprovementContext* WorkUnderWay(const CellContext* cell)
{
    // Gives the first improvement whose upgrade is activated. A null cell gives null as well, so
    // callers need to test only the result.
    if (cell)
        for (const auto& work : cell->StrategicImprovements())
            if (work->UpgradeActivated())
                return work.get();
    return nullptr;
}

void RaiseDues(CellContext& cell, const StrategicImprovementContext& work)
{
    // Without this task there are no dues to raise, but ApplyBonus still goes on with its other
    // effects.
    const auto society = cell.FindTask(TaskNames::CreateSociety);
    if (!society)
        return;
    CellTask& dues = *society->Record();
    const float suitability = work.Suitability();
    for (const auto& [resourceId, amount] : work.Bonus()) {
        // Three kinds add an amount, the others multiply. With suitability 1.5, an amount of 4 and
        // 1 extra warrior add 7, while an amount of 20 for another kind gives a factor of 1.3. The
        // modifier and the current price get the same change, so they stay in step.
        if (IsOneOf(work.Id(), {"temples", "administration", "barracks"})) {
            const float gain = suitability * amount + work.ExtraWarriors();
            dues.PriceModifiers[resourceId].AddModifier += gain;
            dues.Prices[resourceId] += gain;
        } else {
            const float factor = 1 + suitability * (amount * 0.01f);
            dues.PriceModifiers[resourceId].MultiplyModifier *= factor;
            dues.Prices[resourceId] *= factor;
        }
    }
    society->Initialize(); // a resource that is new to it needs its line
    society->UpdateProductivity(cell.WorkersCount());
}

}

void CompleteStrategicImprovement::End()
{
    CellContext* cell = CurrentCell();
    StrategicImprovementContext* work = WorkUnderWay(cell);
    if (!work)
        return;
    work->SetBuilded(true);
    for (const auto& each : cell->StrategicImprovements())
        each->SetLevel(each->Level() + 1);

    ApplyBonus(*cell, *work);
    work->UpdateTooltip();
    if (SocietyContext* society = SocietyContext::Of(*cell))
        society->UpdateCellResources(*cell);
    UI().AddNotification({.Icon = work->IconId(),
                          .Background = "menu_green",
                          .Method = "ShowTarget",
                          .Tooltip = LM("ui_strategic_improvement_completed", work->Name())});
}

void CompleteStrategicImprovement::ApplyBonus(CellContext& cell, StrategicImprovementContext& work)
{
    const std::string& id = work.Id();
    const bool isCapital = cell.ID() == Consts::Cells::Capital;
    // Fortress and necropolis need a single number, so the first entry is taken. Without entries
    // it is 0, which leaves the fortress factor as it was and adds nothing to decentralization.
    const float mainBonus = work.Bonus().empty() ? 0 : work.Bonus().begin()->second;
    if (id == "fortress")
        return Fortify(cell, mainBonus);
    if (id == "necropolis")
        return GC().AddToDecentralization(mainBonus);
    if (id == "resource_development") {
        // The mark stays once it is set: later work in another region does not clear it.
        Global::GlobalsEvent().StrategicResourceDeveloped |= isCapital;
        for (const auto& task : cell.AssignedTasks())
            if (task->Task().IsStrategicResource)
                task->SetDevelopmentLevel(task->Task().DevelopmentLevel + 1);
        return;
    }

    RaiseDues(cell, work);
    // The technology is looked at only now, so learning it after the work is done brings nothing
    // here.
    if (id == "administration" && FindIn(GC().Techs, "tech_hereditary_bureaucracy")->Explored())
        GC().AddToDecentralization(StrategicImprovementContext::DecentralizationFromAdmin);
    if (id == "temples" && isCapital)
        GC().RunEvent("HistoryHeliopolisTemple");
    if (id == "settlements")
        GC().SetPopulationLimit(GC().PopulationLimit() + StrategicImprovementContext::LimitFromSettlements);
}

void CompleteStrategicImprovement::Fortify(CellContext& cell, float percent)
{
    // Fortresses multiply: starting from 1, a bonus of 20 percent leaves 0.8, and a second one
    // 0.64.
    cell.SetBonusFromFortress(cell.BonusFromFortress() * (1 - percent / 100));
    // Each fortress tells what all of them do together.
    for (const auto& region : GC().Varnu->GetAllCells())
        for (const auto& work : region->StrategicImprovements())
            if (work->Id() == "fortress")
                work->UpdateTooltip();
}

void CancelStrategicImprovement::End()
{
    // The levels of the other improvements stay as they are, and no bonus is applied.
    if (StrategicImprovementContext* work = WorkUnderWay(CurrentCell()))
        work->CancelUpgradeLevel();
}

}

template const ClassInfo& ClassOf<Events::CompleteStrategicImprovement>();
template const ClassInfo& ClassOf<Events::CancelStrategicImprovement>();
