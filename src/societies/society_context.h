#pragma once

#include "core/base/context.h"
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
    void SetName(std::string textKey)
    {
        _cult->Name = std::move(textKey);
        NotifySubscribers();
    }

private:
    std::shared_ptr<SocietyCult> _cult;
};

/// A society at play.
class SocietyContext : public Context {
public:
    explicit SocietyContext(std::shared_ptr<Society> society);

    Guid ModelID() const override { return _society->ModelID(); }
    /// Its plain fields are read and written here.
    const std::shared_ptr<Society>& Record() const { return _society; }

    const std::string& SocietyId() const { return _society->Id; }
    /// The player's own people.
    bool PlayerSociety() const { return _society->PlayerSociety; }
    bool IsOnCityMap() const { return _society->CityMap; }
    SocietyControlType ControlType() const { return _society->ControlType; }
    /// Of its god, or under the player's control.
    bool PlayerControlledSociety() const;
    const std::vector<std::string>& Activities() const { return _society->Activities; }

    const std::string& CultId() const { return _society->CultId; }
    void SetCultId(std::string_view id) { Store(&Society::CultId, std::string(id)); }
    void ReturnToOriginCult() { SetCultId(_society->OriginCultId); }

    int Population() const { return _society->Population; }
    void SetPopulation(int value) { Store(&Society::Population, value); }
    int PopulationLimit() const;
    void AddPopulationModifier(float percent) { _society->PopulationModifier += percent * 0.01f; }
    int Army() const { return _society->Army; }
    void SetArmy(int value) { Store(&Society::Army, std::max(value, 0)); }

    bool DiplomacyBlocked() const { return _society->DiplomacyBlocked; }
    void SetDiplomacyBlocked(bool value) { Store(&Society::DiplomacyBlocked, value); }

    /// In the order of its map.
    std::vector<CellContext*> GetSocietyCells() const;
    bool HasExploredCells() const;

    /// Has the society's tasks and cells follow its present control.
    void NotifySocietyTasks();
    void UpdateCellResources(CellContext& cell);
    float GetRemoveArmyModifier(const CellContext& cell) const;
    float GetArmyPerCell(const CellContext& cell) const;

private:
    template <class T>
    void Store(T Society::*field, std::type_identity_t<T> value)
    {
        (*_society).*field = std::move(value);
        NotifySubscribers();
    }

    std::shared_ptr<Society> _society;
};
