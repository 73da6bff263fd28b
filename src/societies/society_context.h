#pragma once

#include "core/context.h"
#include "societies/society.h"

class CellContext;

class SocietyCultContext : public Context {
public:
    explicit SocietyCultContext(std::shared_ptr<SocietyCult> cult) : _cult(std::move(cult)) {}

    Guid ModelID() const override { return _cult->ModelID(); }
    const SocietyCult& Cult() const { return *_cult; }
    const std::string& ID() const { return _cult->ID; }
    const std::string& IconId() const { return _cult->IconId; }
    const std::string& Name() const { return _cult->Name; }
    void SetName(std::string textKey);

private:
    std::shared_ptr<SocietyCult> _cult;
};

/// A society at play.
class SocietyContext : public Context {
public:
    explicit SocietyContext(std::shared_ptr<Society> society) : _society(std::move(society)) {}

    Guid ModelID() const override { return _society->ModelID(); }
    const std::shared_ptr<Society>& Record() const { return _society; }

    const std::string& SocietyId() const { return _society->Id; }
    SocietyControlType ControlType() const { return _society->ControlType; }
    bool IsOnCityMap() const { return _society->CityMap; }
    const std::vector<std::string>& Activities() const { return _society->Activities; }
    void AddPopulationModifier(float percent) { _society->PopulationModifier += percent * 0.01f; }

    /// Has the society's tasks and cells follow its present control.
    void NotifySocietyTasks();
    void UpdateCellResources(CellContext& cell);
    float GetRemoveArmyModifier(const CellContext& cell) const;
    float GetArmyPerCell(const CellContext& cell) const;

private:
    std::shared_ptr<Society> _society;
};
