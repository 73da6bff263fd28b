/*
 * Builds localization keys: "farm" gives "ability_farm_name".
 */
#include "world/improvement.h"

#include "core/base/describe.h"

template const ClassInfo& ClassOf<Improvement>();

std::string Improvement::ToAbilityName(std::string_view improvementId)
{
    return "ability_" + std::string(improvementId) + "_name";
}
