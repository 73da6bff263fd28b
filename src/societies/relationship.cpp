/*
 * Looks up how a society stands to the player. Both queries find its relationship record aimed at
 * "player"; one returns the raw level, the other the id of the band that holds it.
 */
#include "societies/relationship.h"

#include "core/game_context.h"
#include "societies/society_context.h"

namespace {

const SocietyRelationship* ToPlayer(const SocietyContext& society)
{
    const auto& relations = society.Record()->Relationships;
    const auto found = std::ranges::find(relations, "player", &SocietyRelationship::TargetSocietyId);
    return found == relations.end() ? nullptr : found->get();
}

}

float Relationship::LevelOf(const SocietyContext& society)
{
    const SocietyRelationship* relation = ToPlayer(society);
    return relation ? relation->Value : 0;
}

std::string Relationship::IdOf(const SocietyContext& society)
{
    // A band leaves out its minimum and takes in its maximum, so with bands 0 to 30 and 30 to 60 a
    // level of 30 falls into the first.
    if (const SocietyRelationship* relation = ToPlayer(society))
        for (const auto& [id, band] : GameContext::Current().SocietyRelationships)
            if (relation->Value > float(band->MinValue) && relation->Value <= float(band->MaxValue))
                return id;
    return "neutral";
}
