#pragma once

#include "core/base/ordered_map.h"
#include "world/resource.h"

class CellContext;
class CellTask;

/// Something that the people of a land cell have built up: pastures, settlements, a fortress.
/// Each cell has its own copy of the definition.
class StrategicImprovement : public Model {
public:
    std::string Id, IconId, BonusTextId;
    OrderedMap<std::string, float> Bonus, Cost;
    int Duration = 0;
    std::string WorkerAnimationId, RequiredTechId, Tooltip, BuildedTooltip;
    int Level = 0;
    bool Builded = false, Visible = false, UpgradeActivated = false;

    std::shared_ptr<StrategicImprovement> Clone() const;

    BOOST_DESCRIBE_CLASS(StrategicImprovement, (Model),
                         (Id, IconId, BonusTextId, Bonus, Cost, Duration, WorkerAnimationId, RequiredTechId, Tooltip,
                          BuildedTooltip, Level, Builded, Visible, UpgradeActivated),
                         (), ())
};

class StrategicImprovementContext : public Context {
public:
    /// What a completed level of settlements adds to the population limit.
    static constexpr int LimitFromSettlements = 1;
    /// What a completed level of administration adds to decentralization.
    static constexpr float DecentralizationFromAdmin = 1;

    StrategicImprovementContext(CellContext& cell, std::shared_ptr<StrategicImprovement> improvement);

    Guid ModelID() const override { return _improvement->ModelID(); }
    const std::shared_ptr<StrategicImprovement>& Record() const { return _improvement; }

    const std::string& Id() const { return _improvement->Id; }
    const std::string& IconId() const { return _improvement->IconId; }
    const OrderedMap<std::string, float>& Bonus() const { return _improvement->Bonus; }
    const OrderedMap<std::string, float>& Cost() const { return _improvement->Cost; }
    int Duration() const { return _improvement->Duration; }
    std::string Name() const;

    int Level() const { return _improvement->Level; }
    void SetLevel(int value);
    bool Builded() const { return _improvement->Builded; }
    void SetBuilded(bool value) { Store(&StrategicImprovement::Builded, value); }
    bool Visible() const { return _improvement->Visible; }
    void SetVisible(bool value) { Store(&StrategicImprovement::Visible, value); }
    bool UpgradeActivated() const { return _improvement->UpgradeActivated; }

    float CostIncrementByLevel() const;
    /// Needs its technology first.
    bool CanBeUpgraded() const;
    /// The factor that decentralization puts on the cost, 0 to 1.
    float Decentralization() const;
    float GetCostModifierByLand() const;
    /// Some regions are better suited to one kind of work: the factor on what it brings.
    float Suitability() const;
    /// What barracks bring more for each level before. A finished work has risen by one itself.
    int ExtraWarriors() const { return Id() == "barracks" ? Level() - Builded() : 0; }

    /// Starts the work on the next level, at the player's order; false when he may not give it.
    bool UpgradeLevel();
    void CancelUpgradeLevel();

    /// What the next level brings and costs now.
    std::string Tooltip() const;
    /// What stands there.
    std::string BuildedTooltip() const;
    /// Stores both, and tells the views.
    void UpdateTooltip();
    void UpdateMapObject();
    /// What the next level brings, or the finished one has brought, given the factor that fortresses put on an attack.
    std::string BonusText(float fortressBonus) const;
    std::string CostText() const;
    static std::string CostText(const std::string& perTurn, int turns);
    std::string ToCostText(std::string_view sign, float modifier) const;
    std::string GetBonusForStrategicResources() const;

protected:
    void OnDependencyChanded() override;

private:
    void Store(bool StrategicImprovement::*field, bool value)
    {
        (*_improvement).*field = value;
        NotifySubscribers();
    }
    std::string Description() const;
    void DescribeUpgrade(CellTask& task) const;
    /// Null when it is known.
    const class TechContext* MissingTech() const;

    std::shared_ptr<StrategicImprovement> _improvement;
    CellContext& _cell;
    std::string _missingTechName; // as the tooltip has it
};

/// A special bonus of some land cells, such as the capital's.
class StrategicImprovementUpgrade : public Model {
public:
    std::string Id, IconId;
    std::vector<std::string> Lands;
    std::string StrategicImprovementId;
    int Percent = 0;
    OrderedMap<std::string, float> Bonuses;

    BOOST_DESCRIBE_CLASS(StrategicImprovementUpgrade, (Model),
                         (Id, IconId, Lands, StrategicImprovementId, Percent, Bonuses), (), ())
};

class StrategicImprovementUpgradeContext : public Context {
public:
    explicit StrategicImprovementUpgradeContext(std::shared_ptr<StrategicImprovementUpgrade> upgrade)
        : _upgrade(std::move(upgrade))
    {
    }

    Guid ModelID() const override { return _upgrade->ModelID(); }
    const std::shared_ptr<StrategicImprovementUpgrade>& Record() const { return _upgrade; }

    const std::string& Id() const { return _upgrade->Id; }
    const std::string& IconId() const { return _upgrade->IconId; }
    const std::string& StrategicImprovementId() const { return _upgrade->StrategicImprovementId; }
    int Percent() const { return _upgrade->Percent; }
    const OrderedMap<std::string, float>& Bonuses() const { return _upgrade->Bonuses; }

    std::string Title() const;
    std::string Desctiption() const;
    std::string Bonus() const;
    std::string Tooltip() const;
    bool Active() const;

private:
    std::shared_ptr<StrategicImprovementUpgrade> _upgrade;
};

/// A deposit of the land map: copper, granite, cedar.
class StrategicResource : public Model {
public:
    std::string Id, Description, ResourceTypeId;
    std::vector<ResourceAmount> Bonus;
    std::string IconId, WorkerAnimationId, WorkerBackgroundId;

    std::string ToBonusText(std::string_view sign, float modifier, float addModifier) const;
    std::string ToLocalizedName() const;
    std::string ToLocalizedNameContext() const;

    BOOST_DESCRIBE_CLASS(StrategicResource, (Model),
                         (Id, Description, ResourceTypeId, Bonus, IconId, WorkerAnimationId, WorkerBackgroundId), (),
                         ())
};
