#pragma once

#include "societies/diplomacy/society_kind.h"
#include "world/task_names.h"

/// A society's presence on one of its cells: it describes the people, and its buttons start all dealings with them.
class CreateSocietyTaskTemplate : public SocietyKind {
public:
    static constexpr auto TaskName = TaskNames::CreateSociety;

    CreateSocietyTaskTemplate() = default;
    CreateSocietyTaskTemplate(const SocietyContext& society, const CellContext& cell);

    TaskTemplate CreateTemplate() override;

    /// Friends of the player's enemies and members of the hostile union are harder to win over.
    static float GetModifiedRelationImprovement(float relation, const SocietyContext& society);
    static std::string GetRelationGrowString(float amount);

private:
    // What may be done
    bool MemphisNomControlled() const;
    /// They have a chief to deal with, and deal with the player.
    bool IsApproachable() const;
    bool IsRelationshipNeutralOrBetter() const;
    bool IsRelationshipMaxPossible() const;
    bool ImproveRelationshipAvailable() const;
    bool AdmitsEnvoys() const;

    bool CanBeAttacked() const;
    bool CanMarch(std::string_view attackType) const;
    static bool CanBeSubjugated(const CellContext& cell);
    bool IsVarnuUnionRun() const;
    bool WarActionsAvailable(std::string_view attackType) const;
    bool IsSocietyAlreadyRaidByPlayer() const;
    static bool IsSocietyAlreadyAttacked();

    // What the task and its buttons say
    std::string Description() const;
    std::string ExploreText() const;
    std::string GiftsText() const;
    std::string TradeText() const;
    std::string RaidText() const;
    std::string SubjugationText() const;
    std::string AnnexationText() const;
    std::string JoinText() const;
    std::string PatronageText() const;
    std::string CurseText() const;
    std::string RegionInfoText() const;
    std::string ColonizeText() const;

    std::string GetActionResults() const;
    std::string RequireLandOfAncestors() const;
    std::string GetVarnuUnionRunWarning() const;
    std::string GetWarActionsDisabledText(std::string_view attackType) const;
    std::string GetTextWhyImproveRelationBlocked() const;
    std::string BanText() const;
    std::string WhyNoMarch(std::string_view attackType) const;

    bool _ignoreNewKingdomEvent = false;         // the cell lies outside the valley
    bool _availableAtCivilWarEvent = false;      // in it
    bool _civilWarEventUpperVarnuOrigin = false; // it is the rival's seat
    bool _ignoreMenesProjectRelationImproveBlock = false;

    BOOST_DESCRIBE_CLASS(CreateSocietyTaskTemplate, (SocietyKind), (), (),
                         (_ignoreNewKingdomEvent, _availableAtCivilWarEvent, _civilWarEventUpperVarnuOrigin,
                          _ignoreMenesProjectRelationImproveBlock))
};
