#pragma once

#include "core/rules/global.h"
#include "tasks/framework/task_template_source.h"

/// One lasting way to improve a building. Either its workers yield more, or a factor of the whole realm changes.
struct ImprovementUpgrade {
    std::string_view ImprovementId; // "jewellery_workshop" is a second line of upgrades for the workshop
    std::string_view Bonus;
    const char *AbilityName, *IconId;

    const char* ResourceId = nullptr;
    float Fraction = 0; // of the price of a worker
    const Global::Modifier* Modifier = nullptr;
    int Percent = 0;

    static std::span<const ImprovementUpgrade> All();
    /// What a worker yields more; at least 0.1.
    float Rate(float workerFoodCost) const;
    std::string Text(float rate) const;
};

/// A task that needs nobody, and leaves the cell with the building.
TaskTemplate BesideBuilding(const std::string& taskName, std::string_view improvementId, const char* iconId);

/// Shows the upgrade that a building has, and holds its bonus for as long as the building stands.
class ImprovementUpgradeTaskTemplate : public TaskTemplateSource {
public:
    static std::string TaskNameFor(std::string_view improvementId) { return std::string(improvementId) + "_upgrade"; }

    void Choose(const ImprovementUpgrade& upgrade, float workerFoodCost);
    TaskTemplate CreateTemplate() override;
    bool CanRestore() const override { return Upgrade(); }

protected:
    /// With the first upgrade of that line, until another is chosen.
    explicit ImprovementUpgradeTaskTemplate(std::string_view improvementId);

private:
    const ImprovementUpgrade* Upgrade() const;

    std::string_view _improvementId; // not saved
    std::string _bonus;
    float _value = 0; // the rate

    BOOST_DESCRIBE_CLASS(ImprovementUpgradeTaskTemplate, (TaskTemplateSource), (), (), (_bonus, _value))
};

/// Gives the building of the cell that upgrade.
class CreateUpgradeTaskEffect : public Effect {
public:
    CreateUpgradeTaskEffect(const ImprovementUpgrade& upgrade, float workerFoodCost)
        : _upgrade(upgrade), _workerFoodCost(workerFoodCost)
    {
    }

protected:
    void ResolveEffect() override;

private:
    const ImprovementUpgrade& _upgrade;
    float _workerFoodCost;
};
