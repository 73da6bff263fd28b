#pragma once

#include <string>

class CellContext;
class SocietyContext;

/// How the people of one society look.
class SocietyFigures {
public:
    explicit SocietyFigures(const SocietyContext& society) : _society(society) {}
    static SocietyFigures OfPlayer();

    std::string RaceId() const;
    /// Towards the player: "hostile", "neutral" or "friendly".
    std::string RelationshipId() const;
    std::string WarrionAnimationId() const;
    std::string WorkerAnimationId(const CellContext& cell) const;
    /// Drawn once for each cell; empty for a race without heads.
    std::string GetRandomHeadId(const std::string& cellId, bool forWarrior) const;

private:
    std::string WorkOn(const CellContext& cell) const;
    /// The race's own form of an animation, where it has one.
    std::string InOwnDress(const std::string& animationId) const;

    const SocietyContext& _society;
};
