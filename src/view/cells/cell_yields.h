#pragma once

#include "view/cells/cell_rows.h"
#include "societies/society_context.h"
#include "world/cell_context.h"

/// The amounts that a cell shows. They are for the eye alone: what reaches the stores is the ledgers' business.
class CellYields {
public:
    explicit CellYields(const CellContext& cell);

    /// What the cell gives, or would give with a worker.
    QList<YieldRow> CreateIconsForResources() const;
    /// What a task under way costs or brings each turn.
    QList<YieldRow> CreateIconsForPrices(const CellTask& task) const;

private:
    float Amount(const CellResourceContext& resource) const;
    float FromBuildings(const std::string& id) const;
    float FromDeposits(const std::string& id) const;
    float FromSociety(const CellResourceContext& resource, const CellTask& societyTask) const;
    float Modified(float amount, std::string_view id, std::string_view sourceTypeId) const;
    /// What the task's line in the ledger makes of its yield.
    float Booked(float yield, std::string_view id, const CellTask& task) const;

    float ShownAmount(const CellResourceContext& resource, float amount) const;
    const char* Tone(const CellResourceContext& resource, float amount) const;
    std::string Reason(const CellResourceContext& resource, float amount) const;

    const CellContext& _cell;
    const SocietyContext* _society; // null on a free cell
    std::vector<CellContext::TaskPtr> _modifierTasks, _deposits;
    float _taxes;
    bool _isIndependent, _isDependent; // the yield stays with others, or comes as tribute
    int _workers;
};
