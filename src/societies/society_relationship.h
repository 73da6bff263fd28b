#pragma once

#include "core/base/context.h"
#include "societies/society.h"

class SocietyContext;

/// What a society thinks of another, above all of the player: a level from 0 to 100, and the band it lies in.
class SocietyRelationshipContext : public Context {
public:
    static constexpr float MaxLevel = 100;

    SocietyRelationshipContext(std::shared_ptr<SocietyRelationship> relationship, SocietyContext& owner);

    Guid ModelID() const override { return _relationship->ModelID(); }
    const std::string& TargetSocietyId() const { return _relationship->TargetSocietyId; }

    float Level() const { return _relationship->Value; }
    /// The player hears of a threshold that is reached, and the society's tasks follow.
    void SetLevel(float value);
    void AddLevel(float delta) { SetLevel(Level() + delta); }
    void SetLevelSilent(float value);

    /// A level on the border of two, 33 or 65, belongs to the lower one.
    const SocietyRelationshipInfo& Band() const { return *_relationshipInfo; }
    const std::string& RelationshipId() const { return Band().Id; }
    bool IsHostile() const;
    bool IsNeutral() const;
    bool IsFriendly() const;

private:
    void ChangeRelationshipInfo();

    std::shared_ptr<SocietyRelationship> _relationship;
    SocietyContext& _owner;
    const SocietyRelationshipInfo* _relationshipInfo = nullptr;
};
