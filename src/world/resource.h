#pragma once

#include "core/base/context_containers.h"
#include "world/source.h"

#include <array>

/// A resource with an amount: the unit of costs, rents and bonuses.
class ResourceAmount {
public:
    std::string ResourceId;
    float Amount = 0;

    BOOST_DESCRIBE_CLASS(ResourceAmount, (), (ResourceId, Amount), (), ())
};

class Resource : public Model {
public:
    std::string ID, Name, Description, ZeroLevelEventId, ExtraTip;
    bool IsUnlocked = false, IsPercentage = false;
    float Count = 0, PrevCount = 0;
    std::string IconId, IconBackgroundId;
    std::vector<std::shared_ptr<Source>> Sources;

    BOOST_DESCRIBE_CLASS(Resource, (Model),
                         (ID, Name, Description, ZeroLevelEventId, ExtraTip, IsUnlocked, IsPercentage, Count, PrevCount,
                          IconId, IconBackgroundId, Sources),
                         (), ())
};

/// A resource with its ledger: lines by owner, summed by source type. The sums are kept until
/// a line changes.
class ResourceContext : public Context {
public:
    explicit ResourceContext(std::shared_ptr<Resource> resource);

    Guid ModelID() const override { return _resource->ModelID(); }

    const std::string& ID() const { return _resource->ID; }
    const std::string& Name() const { return _resource->Name; }
    const std::string& Description() const { return _resource->Description; }
    const std::string& IconId() const { return _resource->IconId; }
    const std::string& IconBackgroundId() const { return _resource->IconBackgroundId; }
    bool IsPercentage() const { return _resource->IsPercentage; }

    float Count() const { return _resource->Count; }
    /// Never below 0. A value below 0 queues the zero-level event.
    void SetCount(float value);
    void Add(float amount) { SetCount(Count() + amount); }
    float PrevCount() const { return _resource->PrevCount; }
    void SetPrevCount(float value) { _resource->PrevCount = value; }

    bool IsUnlocked() const { return _resource->IsUnlocked; }
    void SetIsUnlocked(bool value);
    static constexpr std::string_view UnlockedTag = "IsUnlocked";

    const std::string& ExtraTip() const { return _resource->ExtraTip; }
    void SetExtraTip(std::string_view text);
    void DeleteExtraTip() { SetExtraTip(""); }
    bool IsTipLocked() const { return !_resource->ExtraTip.empty(); }

    /// What the resource gains or loses per turn.
    float Production() const;
    float PositiveProduction() const;
    /// The coming turn cannot be paid in full, and works will stand still for it.
    bool WillStopWorks() const;
    /// Says so to the player, or nothing.
    std::string StoppedWorksText() const;
    float GetProductivityForSource(const SourceType& type) const;
    float GetProductivityForSource(std::string_view typeId) const;
    float GetProductivityForSourceBrutto(const SourceType& type) const;
    float GetConsumptionForSourceBrutto(const SourceType& type) const;

    /// The sums and factors of one source type.
    struct SourceSums {
        float Production = 0, Consumption = 0;
        float ProdBuff = 1, ConsBuff = 1, GlobalProdBuff = 1, GlobalConsBuff = 1;
    };
    /// By SourceType::Index.
    const std::vector<SourceSums>& GetSourceMap() const;
    float GetProdBuff(const SourceType& type) const { return GetSourceMap()[type.Index].ProdBuff; }
    float GetConsBuff(const SourceType& type) const { return GetSourceMap()[type.Index].ConsBuff; }
    float GetGlobalProdBuff() const;
    float GetGlobalConsBuff() const;

    /// The lines of the ledger, in its order.
    const ContextDictionary<Guid, SourceContext, Source>& Sources() const { return _sources; }
    /// A line with the same owner is replaced.
    void AddSource(std::shared_ptr<SourceContext> line);
    void AddSource(std::shared_ptr<Source> line) { AddSource(std::make_shared<SourceContext>(std::move(line))); }
    /// Logs "missing source" when that owner has no line here.
    void RemoveSource(const Guid& owner);
    void RemoveSource(const Model& owner) { RemoveSource(owner.ModelID()); }
    /// Null when that owner has no line here.
    SourceContext* GetSourceById(const Guid& owner) const { return _sources.Find(owner); }

    void ClearCache();

    /// Locks lines of tasks one by one when the resource heads below zero.
    void PreCollect();
    void Collect();
    void CollectMat(float amount);
    void ResetSources();
    /// The task under construction whose line closed the deficit, if any.
    const std::shared_ptr<Model>& ResourceLocker() const { return _resourceLocker; }

    void LogAllItems(std::string_view typeId = "") const;

protected:
    void OnDependencyChanded() override;

private:
    void RecalculateSourceMap() const;
    void RecalculateProductivityForSources() const;
    void UpdateCahcedValues() const;
    void QueueZeroLevelEvent();

    std::shared_ptr<Resource> _resource;
    ContextDictionary<Guid, SourceContext, Source> _sources;
    mutable std::vector<SourceSums> _sourceMap;
    mutable std::vector<float> _productivity; // by source type, net
    mutable bool _isCacheActual = false;
    std::shared_ptr<Model> _resourceLocker;
};

/// All resources of the game by id.
class ResourcesContext : public Context {
public:
    Guid ModelID() const override { return {}; }

    const std::vector<std::shared_ptr<ResourceContext>>& Resources() const { return _resources; }
    /// Null for an unknown id.
    ResourceContext* Find(std::string_view id) const;
    /// For ids that the rules name. An unknown one is an error of the data and throws.
    ResourceContext& operator[](std::string_view id) const;
    /// Whether the stores hold that much.
    bool CanPay(std::string_view id, float amount) const { return (*this)[id].Count() >= amount; }
    bool CanPay(const OrderedMap<std::string, float>& prices) const;

    void AddResourceContext(std::shared_ptr<ResourceContext> resource);
    void AddGlobalSource(const std::shared_ptr<SourceContext>& line);
    void RemoveGlobalSource(const SourceContext& line);

    void PreCollect();
    void CollectResources();
    void CollectResourcesMaterial(float amount, const std::vector<std::string>& ids);
    void ResetResources();

private:
    std::vector<std::shared_ptr<ResourceContext>> _resources;
};
