/*
 * Keeps a resource's amount and works out what its ledger yields per turn. Reads of production go
 * through UpdateCahcedValues, which folds the lines into sums and factors per source type and then
 * into net figures; a changed line merely marks these as stale. For a turn PreCollect locks lines
 * of tasks to close a deficit, Collect books the net production, and ResetSources opens most locks
 * again. PreCollect has to run before Collect, because locked lines drop out of the sums that
 * Collect reads.
 */
#include "world/resource.h"

#include "core/base/consts.h"
#include "core/base/describe.h"
#include "core/game_context.h"
#include "core/base/log.h"
#include "core/base/math_utility.h"
#include "core/settings/localization_manager.h"
#include "events/engine/game_event_controller.h"
#include "tasks/framework/cell_task.h"

#include <sstream>

template const ClassInfo& ClassOf<ResourceAmount>();
template const ClassInfo& ClassOf<Resource>();

namespace {

// Lines of this type can be locked, and one that closes a deficit becomes the ResourceLocker,
// which ResourcesContext::PreCollect then locks in the other ledgers too.
constexpr std::string_view UnderConstruction = "building";

/// Lines of these types are never locked to close a deficit.
constexpr std::string_view Spared[] = {"build_upkeep", "builds", "dues", "tombs_upkeep", "trading"};
/// These stay locked when a turn releases the locks.
constexpr std::string_view StayLocked[] = {"build_upkeep", "tombs_upkeep"};

/// Only works stand still for a deficit, and not all of them.
bool CanBeStopped(const SourceContext& line)
{
    // PreCollect casts the model to CellTask unchecked, relying on the test made here. A line
    // whose owner is gone fails it, as the cast of null gives null.
    return line.SourceType() && !IsOneOf(line.SourceType()->ID, Spared)
           && std::dynamic_pointer_cast<CellTask>(line.Model());
}

/// The net figure of a type, the others giving only their plain sums to its global factors.
float NetOf(const ResourceContext::SourceSums& own, std::size_t ownIndex,
            const std::vector<ResourceContext::SourceSums>& all)
{
    float net =
        own.Production * own.ProdBuff * own.GlobalProdBuff - own.Consumption * own.ConsBuff * own.GlobalConsBuff;
    for (std::size_t index = 0; index < all.size(); ++index) {
        if (index == ownIndex)
            continue;
        // A global factor adds only its surplus over 1 here, since the plain amount is counted
        // under its own type. At 1.2 another type's production of 20 adds 4, whatever that type's
        // ProdBuff.
        net += all[index].Production * (own.GlobalProdBuff - 1);
        net -= all[index].Consumption * (own.GlobalConsBuff - 1);
    }
    return net;
}

}

ResourceContext::ResourceContext(std::shared_ptr<Resource> resource)
    : _resource(std::move(resource)), _sources(_resource->Sources)
{
    _sources.Sync([](const Source& line) { return line.SourceID; },
                  [this](const std::shared_ptr<Source>& record) {
                      auto line = std::make_shared<SourceContext>(record);
                      // Ties the line to this ledger, so that a later change of it makes the kept
                      // sums stale.
                      line->AddDependecy(*this);
                      return line;
                  });
}

void ResourceContext::SetCount(float value)
{
    // From 3, Add(-5) asks for -2: the count becomes 0, the missing 2 are dropped and the event is
    // queued. Reaching exactly 0 queues nothing.
    _resource->Count = value < 0 ? 0 : value;
    if (value < 0)
        QueueZeroLevelEvent();
    NotifySubscribers();
}

void ResourceContext::QueueZeroLevelEvent()
{
    const std::string& id = _resource->ZeroLevelEventId;
    if (id.empty())
        return;
    if (const auto event = GameContext::Current().FindEvent(id); event && GameEventController::CanStart(*event))
        GameEventController::Instance().AddEventToQueue(id);
}

void ResourceContext::SetIsUnlocked(bool value)
{
    _resource->IsUnlocked = value;
    NotifySubscribers(UnlockedTag);
    for (const auto& cell : GameContext::Current().City->GetAllCells())
        cell->UpdateProductivity();
}

void ResourceContext::SetExtraTip(std::string_view text)
{
    _resource->ExtraTip = text;
    NotifySubscribers();
}

float ResourceContext::Production() const
{
    UpdateCahcedValues();
    float sum = 0;
    // Each net figure already holds its type's global effect on the others, so a plain sum is the
    // whole. Two types with production 10 and GlobalProdBuff 1.5 net 15 + 5 each, 40 together.
    for (const float net : _productivity)
        sum += net;
    return sum;
}

float ResourceContext::PositiveProduction() const
{
    UpdateCahcedValues();
    float sum = 0;
    for (const float net : _productivity)
        if (net > 0)
            sum += net;
    return sum;
}

bool ResourceContext::WillStopWorks() const
{
    // Of the lines that will be locked most are of mere offers and idle places, which lose nothing by it.
    return Production() + Count() < 0 && std::ranges::any_of(_sources.Values(), [](const auto& line) {
               return CanBeStopped(*line) && (line->Consumption() > 0 || line->Production() > 0);
           });
}

std::string ResourceContext::StoppedWorksText() const
{
    return WillStopWorks() ? LM("ui_resource_short") : "";
}

float ResourceContext::GetProductivityForSource(const SourceType& type) const
{
    UpdateCahcedValues();
    return _productivity[type.Index];
}

float ResourceContext::GetProductivityForSource(std::string_view typeId) const
{
    const SourceType* type = SourceType::GetByID(typeId);
    return type ? GetProductivityForSource(*type) : 0;
}

float ResourceContext::GetProductivityForSourceBrutto(const SourceType& type) const
{
    const SourceSums& sums = GetSourceMap()[type.Index];
    return sums.Production * sums.ProdBuff;
}

float ResourceContext::GetConsumptionForSourceBrutto(const SourceType& type) const
{
    const SourceSums& sums = GetSourceMap()[type.Index];
    return sums.Consumption * sums.ConsBuff;
}

const std::vector<ResourceContext::SourceSums>& ResourceContext::GetSourceMap() const
{
    UpdateCahcedValues();
    return _sourceMap;
}

float ResourceContext::GetGlobalProdBuff() const
{
    float product = 1;
    for (const SourceSums& sums : GetSourceMap())
        product *= sums.GlobalProdBuff;
    return product;
}

float ResourceContext::GetGlobalConsBuff() const
{
    float product = 1;
    for (const SourceSums& sums : GetSourceMap())
        product *= sums.GlobalConsBuff;
    return product;
}

void ResourceContext::AddSource(std::shared_ptr<SourceContext> line)
{
    // The old line is untied first; otherwise its changes would go on reaching this ledger after
    // it has left.
    if (SourceContext* replaced = GetSourceById(line->SourceID()))
        replaced->RemoveDependecy(*this);
    line->AddDependecy(*this);
    _sources.Set(line->SourceID(), line);
    ClearCache();
}

void ResourceContext::RemoveSource(const Guid& owner)
{
    SourceContext* line = GetSourceById(owner);
    if (!line) {
        LogWarning("missing source");
        return;
    }
    // The line tells its subscribers while still tied, and leaves the ledger last, because `line`
    // is a plain pointer that may dangle after Remove.
    line->NotifySubscribers();
    line->RemoveDependecy(*this);
    _sources.Remove(owner);
    ClearCache();
}

void ResourceContext::ClearCache()
{
    OnDependencyChanded();
    NotifySubscribers();
}

void ResourceContext::OnDependencyChanded()
{
    _isCacheActual = false;
}

void ResourceContext::UpdateCahcedValues() const
{
    if (_isCacheActual)
        return;
    // The net figures are built from the source map, so the map has to be fresh first.
    RecalculateSourceMap();
    RecalculateProductivityForSources();
    _isCacheActual = true;
}

void ResourceContext::RecalculateSourceMap() const
{
    _sourceMap.assign(SourceType::GetAll().size(), {});
    _sources.ForEach([this](const SourceContext& line) {
        if (!line.SourceType())
            return;
        SourceSums& sums = _sourceMap[line.SourceType()->Index];
        // A locked line loses its amounts alone. Lines of 4 and 6 with ProdBuff 1.5 and 2, the
        // second locked, leave Production 4 and ProdBuff 3, which makes 12 before global factors.
        if (!line.Locked()) {
            sums.Production += line.Production();
            sums.Consumption += line.Consumption();
        }
        sums.ProdBuff *= line.ProdBuff();
        sums.ConsBuff *= line.ConsBuff();
        sums.GlobalProdBuff *= line.GlobalProdBuff();
        sums.GlobalConsBuff *= line.GlobalConsBuff();
    });
}

void ResourceContext::RecalculateProductivityForSources() const
{
    _productivity.resize(_sourceMap.size());
    for (std::size_t index = 0; index < _sourceMap.size(); ++index)
        _productivity[index] = NetOf(_sourceMap[index], index, _sourceMap);
}

void ResourceContext::PreCollect()
{
    _resourceLocker = nullptr;
    // With count 5 and production -12 the balance is -7. Lines that free 4, 2 and 3 are then
    // locked in ledger order until 9 covers the 7.
    const float balance = Production() + Count();
    if (balance >= 0)
        return;

    // Locking leaves the factors as they are.
    const std::vector<SourceSums> sums = GetSourceMap();
    const float globalFactor = GetGlobalConsBuff();
    float freed = 0;
    for (const auto& line : _sources.Values()) {
        if (!CanBeStopped(*line))
            continue;
        const SourceType* type = line->SourceType();
        const auto task = std::static_pointer_cast<CellTask>(line->Model());
        // Set before SetLocked, which notifies, so that whoever reads the task then finds the flag
        // up.
        task->NotEnoughMinerals = true;
        line->SetLocked(true);
        freed += line->Consumption() * globalFactor * sums[type->Index].ConsBuff;
        if (freed + balance >= 0) {
            // Only the line that closes the deficit can name the locker; if the lines run out
            // first, there is none.
            if (type->ID == UnderConstruction)
                _resourceLocker = task;
            break;
        }
    }
    // Reached whenever the balance was negative, even when the locks have closed the deficit.
    QueueZeroLevelEvent();
}

void ResourceContext::Collect()
{
    const int precision = ID() == Consts::Resource::Authority ? 100 : 10;
    // Stored before Add, whose notification lets subscribers compare the old count with the new
    // one.
    SetPrevCount(Count());
    Add(MathUtility::UnsignedToFloor(Production(), precision));
}

void ResourceContext::CollectMat(float amount)
{
    SetPrevCount(Count());
    Add(MathUtility::UnsignedToFloor(amount, 10));
}

void ResourceContext::ResetSources()
{
    // Lines of unknown type stay locked as well.
    for (const auto& line : _sources.Values())
        if (line->Locked() && line->SourceType() && !IsOneOf(line->SourceType()->ID, StayLocked))
            line->SetLocked(false);
}

void ResourceContext::LogAllItems(std::string_view typeId) const
{
    _sources.ForEach([&](const SourceContext& line) {
        const std::string& lineTypeId = line.Record()->SourceTypeId;
        if (!typeId.empty() && lineTypeId != typeId)
            return;
        const SourceType* type = line.SourceType();
        const auto owner = line.Model();
        const auto task = std::dynamic_pointer_cast<CellTask>(owner);
        // The order must match the fields of SourceSums. The line stands in for its whole type, so
        // other lines of that type do not enter the total.
        const SourceSums own{line.Production(), line.Consumption(),    line.ProdBuff(),
                             line.ConsBuff(),   line.GlobalProdBuff(), line.GlobalConsBuff()};
        std::ostringstream text;
        text << (task    ? task->Name
                 : owner ? ClassOf(*owner).Name
                         : "model null")
             << " - " << lineTypeId << (line.Locked() ? " (locked)" : "")
             << ", total:" << (type ? NetOf(own, type->Index, _sourceMap) : 0) << "\nProd " << own.Production
             << "\nProd buff " << own.ProdBuff << "\nProd glob buff " << own.GlobalProdBuff << "\nCons "
             << own.Consumption << "\nCons buff " << own.ConsBuff << "\nCons glob buff " << own.GlobalConsBuff;
        PrintLine(text.str());
    });
}
