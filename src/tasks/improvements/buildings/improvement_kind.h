#pragma once

#include "tasks/framework/abilities.h"
#include "tasks/framework/task_template_source.h"
#include "world/improvement.h"

/// For ids that must exist; throws when one does not.
const Improvement& GetImprovement(std::string_view id);

/// Base of the task kinds that are about one kind of building.
class ImprovementKind : public TaskTemplateSource {
public:
    bool CanRestore() const override;

protected:
    ImprovementKind() = default;
    explicit ImprovementKind(const Improvement& improvement) : _improvement(improvement.Id) {}
    const Improvement& Definition() const { return GetImprovement(_improvement); }

    std::string _improvement;

    BOOST_DESCRIBE_CLASS(ImprovementKind, (TaskTemplateSource), (), (_improvement), ())
};

/// Base of the effects that are about one kind of building.
class ImprovementEffect : public Effect {
public:
    explicit ImprovementEffect(const Improvement& improvement) : _improvement(improvement.Id) {}

protected:
    const Improvement& Definition() const { return GetImprovement(_improvement); }

private:
    std::string _improvement;
};

/// What the tasks of a building's life have in common.
namespace Improvements {

inline constexpr std::string_view RuinSuffix = "_ruined";
std::string RuinName(std::string_view id);
const AbilityAssets& Picture(std::string_view id);

/// Gives the realm the room for people that the building offers, or takes it away. A neighbour's offers none.
void AddHousing(const Improvement& improvement, const CellContext& cell);
void RemoveHousing(const Improvement& improvement, const CellContext& cell);
/// The building stands there, is the realm's own, and lies not in ruins.
bool GivesHousing(std::string_view id, const CellContext& cell);

// Texts for the player
std::string NameText(std::string_view id);
/// What a turn of work costs, times the factor.
std::string CostLine(const std::vector<ResourceAmount>& costs, float factor = 1);
/// Both are empty where there is nothing to say.
std::string HousesText(const Improvement& improvement);
std::string MummyText(const Improvement& improvement);
/// The description of a building that stands.
std::string StandingText(const Improvement& improvement, const std::string& lastLine = {});

}
