#pragma once

#include "world/cell.h"
#include "world/definitions.h"

class CellContext;

/// The yield of one resource on one cell, with its line in the ledger of that resource.
class CellResourceContext : public Context {
public:
    CellResourceContext(std::shared_ptr<CellResource> resource, CellContext& cell);

    Guid ModelID() const override { return _cellResource->ModelID(); }
    const std::shared_ptr<CellResource>& Record() const { return _cellResource; }

    const std::string& ResourceId() const { return _cellResource->ResourceId; }
    ResourceContext& Resource() const { return _resource; }
    SourceContext& Source() const { return *_source; }

    /// The yield of one worker, with all modifiers, cut to tenths.
    float Productivity() const;
    /// Sets the base yield.
    void SetProductivity(float value);
    /// The base yield without modifiers.
    float BaseProductivity() const { return _cellResource->Productivity; }
    /// Works the modifiers out anew.
    void UpdateProductivity() const;
    void AddProductivityModifier(std::shared_ptr<PropertyModifier<float>> modifier);
    void RemoveProductivityModifier(const PropertyModifier<float>& modifier);

    /// A resource that is locked yields nothing. Every lock needs its own release.
    bool Active() const { return _cellResource->LocksCount == 0; }
    int LocksCount() const { return _cellResource->LocksCount; }
    void AddLock() { ++_cellResource->LocksCount; }
    void RemoveLock() { --_cellResource->LocksCount; }

    /// Moves the line to another source type; false when it has that one already.
    bool SwitchSourceId(std::string_view typeId);

private:
    using Modifiers = std::vector<std::shared_ptr<PropertyModifier<float>>>;

    /// The yield of a worker for that base yield, with the modifiers as they stand.
    float YieldOf(float baseYield) const;
    /// The addend never takes a yield below zero.
    void HoldModifierAbove(float baseYield) const;
    Modifiers& ModifiersLike(const PropertyModifier<float>& modifier);

    std::shared_ptr<CellResource> _cellResource;
    CellContext& _cell;
    ResourceContext& _resource;
    std::shared_ptr<SourceContext> _source;
    Modifiers _productivityModifiers, _percentageModifiers;
    mutable bool _lockProductivity = false;
};
