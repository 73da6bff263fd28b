#pragma once

#include "world/resource.h"

/// The definition of one kind of building.
class Improvement : public Model {
public:
    std::string Id, Description;
    int Level = 0, Duration = 0;
    std::vector<ResourceAmount> Cost, Rent, Bonus;
    int PopulationLimitModifier = 0;
    std::vector<std::string> OpenImprovements, Landscapes;
    std::string ProgressAnimationId, CompletedAnimationId, CompleteBackgroundId, TerrainId, MapObjectId, RequiredTechId;

    /// The key of the kind's name and of its icon.
    static std::string ToAbilityName(std::string_view improvementId);

    BOOST_DESCRIBE_CLASS(Improvement, (Model),
                         (Id, Description, Level, Duration, Cost, Rent, Bonus, PopulationLimitModifier,
                          OpenImprovements, Landscapes, ProgressAnimationId, CompletedAnimationId, CompleteBackgroundId,
                          TerrainId, MapObjectId, RequiredTechId),
                         (), ())
};
