/*
 * Keeps the state of one map cell: its land, exploration, workers, enemy mummies and society.
 * Simple setters write the record and notify through Store, while those with side effects write
 * first, then cancel tasks or update yields, and notify at the end. The number of workers is bound
 * by the active task of the cell and by the free people of the whole game. Tasks, resources and
 * improvements are wrapped in contexts once, on construction.
 */
#include "world/cell_context.h"

#include "core/base/consts.h"
#include "core/rules/global.h"
#include "core/base/log.h"
#include "core/map_view.h"
#include "core/base/math_utility.h"
#include "events/engine/globals.h"
#include "societies/society_context.h"
#include "world/strategic_improvement.h"
#include "world/task_names.h"

// _cell is declared first, so the other initializers can read it. City cells are told by an id
// that starts with a capital 'M', which is checked only here.
CellContext::CellContext(std::shared_ptr<Cell> cell)
    : _cell(std::move(cell)), _cityCell(_cell->ID.starts_with('M')), _cellResources(_cell->CellResources),
      _assignedTasks(_cell->Tasks),
      _strategicImprovements(std::make_unique<ContextList<StrategicImprovementContext, StrategicImprovement>>(
          _cell->StrategicImprovements)),
      _strategicImprovementUpgrades(
          std::make_unique<ContextList<StrategicImprovementUpgradeContext, StrategicImprovementUpgrade>>(
              _cell->StrategicImprovementUpgrades))
{
    // Resources are keyed by ResourceId, the id that Resource() looks up later.
    _cellResources.Sync([](const CellResource& resource) { return resource.ResourceId; },
                        [this](const std::shared_ptr<CellResource>& resource) {
                            auto context = std::make_shared<CellResourceContext>(resource, *this);
                            context->AddDependecy(*this);
                            return context;
                        });
    _assignedTasks.Sync([this](const auto& task) { return std::make_shared<CellTaskContext>(task, *this); });
    _strategicImprovements->Sync(
        [this](const auto& improvement) { return std::make_shared<StrategicImprovementContext>(*this, improvement); });
    _strategicImprovementUpgrades->Sync(
        [](const auto& upgrade) { return std::make_shared<StrategicImprovementUpgradeContext>(upgrade); });
    RememberFinishedTasks();
}

// Defined here because the header only forward-declares the improvement contexts held in the two
// lists, and deleting those needs the complete types.
CellContext::~CellContext() = default;

// What the cell is

const ::CellLandType& CellContext::CellLandType() const
{
    // An empty type stands in for an unknown id, so the returned reference stays valid;
    // LandGenerated tells the two cases apart.
    static const ::CellLandType none;
    const auto* type = FindIn(GameContext::Current().CellLandTypes, _cell->LandTypeId);
    return type ? *type : none;
}

void CellContext::SetCellLandType(const ::CellLandType& type)
{
    Store(&Cell::LandTypeId, type.ID);
}

const ::CellLandscape& CellContext::CellLandscape() const
{
    static const ::CellLandscape none;
    const auto* landscape = FindIn(GameContext::Current().CellLandscapes, _cell->LandscapeId);
    return landscape ? *landscape : none;
}

void CellContext::SetCellLandscape(const ::CellLandscape& landscape)
{
    Store(&Cell::LandscapeId, landscape.ID);
}

bool CellContext::IsOpenWater() const
{
    // Either the landscape or the land type is enough to make the cell water.
    return IsOneOf(LandscapeId(), {Consts::LandscapeType::River, Consts::LandscapeType::Sea})
           || IsOneOf(LandTypeId(), {Consts::LandType::Purewater, Consts::LandType::VarnuSea});
}

bool CellContext::LandGenerated() const
{
    return FindIn(GameContext::Current().CellLandTypes, _cell->LandTypeId);
}

CellResourceContext& CellContext::Resource(std::string_view id) const
{
    if (CellResourceContext* resource = _cellResources.Find(id))
        return *resource;
    throw std::out_of_range("the cell " + ID() + " has no resource \"" + std::string(id) + '"');
}

// Exploration

void CellContext::SetIsExplored(bool value)
{
    // The flag is stored first, so the choice of the effect task sees the cell as explored.
    StoreExplored(value);
    if (value)
        ChooseActiveEffectTask();
}

void CellContext::StoreExplored(bool value)
{
    // Queued before the flag is stored and its subscribers are told. It takes a city cell with a
    // society that is not yet among those contacted.
    if (value && CityCell() && HasSociety() && !IsOneOf(SocietyId(), GameContext::Current().SocietyFirstContacted()))
        QueueEvent("SocietyFirstContactByPlayer");
    Store(&Cell::IsExplored, value);
}

void CellContext::Explore()
{
    // Avoids SetIsExplored, which would choose the effect task while the exploring task is still
    // on the cell.
    StoreExplored(true);
    // The flag is set before the signal so that listeners find it up. Without listeners it stays
    // down, as nobody would clear it.
    if (OnExplored.HasListeners()) {
        AnimateExploring = true;
        OnExplored();
    }
    SetIsVisible(true);
    // Cancelled at once and with its workers; a cell without that task passes null, which does
    // nothing.
    CancelTask(FindTask(TaskNames::Explore), true, true);
    ChooseActiveEffectTask();
    UpdateProductivity();
    NotifySubscribers();
}

// People

int CellContext::Capacity() const
{
    // The task's capacity replaces that of the cell and is not added to it: a base of 5 and a task
    // of 3 give 3.
    const TaskPtr active = ActiveTask();
    return active ? active->Task().Capacity : BaseCapacity();
}

void CellContext::SetWorkersCount(int value)
{
    // std::clamp needs an upper bound that is not below the lower one, so a negative capacity is
    // raised to 0.
    value = std::clamp(value, 0, std::max(Capacity(), 0));
    const GameContext& game = GameContext::Current();
    // Only growth is checked, and it is refused whole, not trimmed: with 20 people and 18 busy,
    // going from 2 to 5 would need 21, so the count stays 2.
    if (value > WorkersCount() && game.BusyWorkers() + value - WorkersCount() > game.Population())
        return;
    _cell->WorkersCount = value;
    UpdateProductivity();
    NotifySubscribers();
}

bool CellContext::CanPlaceWorker() const
{
    if (!IsVisible())
        return false;
    bool yields = TasksCount() > 0;
    // A negative yield counts as well; only zero does not.
    _cellResources.ForEach([&](const CellResourceContext& resource) { yields |= resource.Productivity() != 0; });
    return yields;
}

bool CellContext::AddWorker()
{
    // SetWorkersCount gives no answer when it refuses, so the counts before and after are
    // compared.
    const int before = WorkersCount();
    SetWorkersCount(before + 1);
    const bool grew = WorkersCount() > before;
    // Runs even when no worker was added. AssignedTasks gives a copy, so a task may leave the cell
    // during the loop.
    for (const TaskPtr& task : AssignedTasks())
        TryToFinishTask(*task);
    if (grew)
        GameContext::Current().SetSelectedCell(this);
    return grew;
}

bool CellContext::RemoveWorker()
{
    const int before = WorkersCount();
    // On an empty cell -1 is clamped back to 0, so the result is false, yet the steps for an empty
    // cell below still run.
    SetWorkersCount(before - 1);
    // Taken before any task is cancelled, as cancelling may change the count again; the selection
    // check below therefore reads it anew.
    const int after = WorkersCount();
    if (after == 0)
        for (const TaskPtr& task : AssignedTasks())
            if (task->Task().CancelableWhenEmpty)
                CancelTask(task, true, true);
    if (GameContext& game = GameContext::Current(); WorkersCount() == 0 && game.SelectedCell() == this)
        game.SetSelectedCell(nullptr);
    return before > after;
}

void CellContext::RemoveWorkers()
{
    // Goes through RemoveWorker so that the last one to leave also cancels tasks and clears the
    // selection.
    while (WorkersCount() > 0)
        RemoveWorker();
}

void CellContext::CheckWorkersCount()
{
    // With 5 workers and room for 2, the first call asks for 4, is clamped to 2, and the loop
    // ends.
    while (WorkersCount() > std::max(Capacity(), 0))
        RemoveWorker();
}

void CellContext::InvokeKilled(GameEvent* killer)
{
    // The map moves to the cell only when nobody listens for the death.
    if (WorkerKilled.HasListeners())
        WorkerKilled(killer);
    else
        MapDragController::Instance().LookToAsync(*this);
}

int CellContext::MummiesCount() const
{
    // A half goes to the even neighbour: 5 stored at a factor of 0.5 is 2.5 and shows as 2.
    return MathUtility::RoundHalfToEven(_cell->MummiesCount * Global::GlobalsEvent().LibyanArmyModifier);
}

void CellContext::SetMummiesCount(int value)
{
    Store(&Cell::MummiesCount, std::max(value, 0));
}

void CellContext::KillMummies(int count)
{
    if (count <= 0)
        return;
    // Stores zero directly, so rounding leaves no remainder. It also catches a factor of 0, where
    // the shown count is 0, before the division below.
    if (count >= MummiesCount())
        return SetMummiesCount(0);
    const float factor = Global::GlobalsEvent().LibyanArmyModifier;
    // The count is in shown mummies and is scaled back: with 10 stored at a factor of 1.5, 15 are
    // shown, and killing 3 stores 8, which shows 12.
    SetMummiesCount(_cell->MummiesCount - MathUtility::RoundHalfToEven(count / factor));
}

// Society

void CellContext::SetSocietyId(std::string_view id)
{
    // Written without Store, so that subscribers hear of it once the pending CreateSociety task is
    // gone. That task is cancelled at once but its workers stay.
    _cell->SocietyId = id;
    if (id.empty())
        CancelTask(FindTask(TaskNames::CreateSociety), false, true);
    NotifySubscribers();
}

::SocietyContext* CellContext::FindSociety() const
{
    if (SocietyId().empty())
        return nullptr;
    // Removed societies are searched too, so a cell that still carries the id of one answers true
    // to HasSociety.
    const GameContext& game = GameContext::Current();
    if (::SocietyContext* society = game.Societies().Find(SocietyId()))
        return society;
    ::SocietyContext* removed = FindIn(game.RemovedSocieties, SocietyId());
    if (!removed)
        LogError("SocietyId not null, but GameContext.Societies has no key for it: " + SocietyId());
    return removed;
}

::SocietyContext* CellContext::SocietyContext() const
{
    ::SocietyContext* society = FindSociety();
    // The missing society is logged here and not in FindSociety, so HasSociety can be asked of an
    // unsettled cell without filling the log.
    if (!society)
        LogError("No society at cell: " + ID());
    return society;
}
