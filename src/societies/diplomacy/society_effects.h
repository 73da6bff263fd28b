#pragma once

#include "tasks/framework/effect.h"

class SocietyContext;

/// The buttons through which the player deals with a society.
struct SocietyAbilities {
    static constexpr std::string_view Explore = "ability_explore_society_name",
                                      ImproveRelation = "ability_improve_relation_society_name",
                                      Trade = "ability_trade_society_name", Raid = "ability_raid_society_name",
                                      Subjugation = "ability_subjugation_society_name",
                                      Annexation = "ability_annexation_society_name",
                                      Join = "ability_join_society_name", Patronize = "ability_patronize_society_name",
                                      SethCurse = "ability_seth_curse_society_name",
                                      RegionInfo = "ability_society_region_info_name",
                                      Colonize = "ability_society_colonize",
                                      ImprovePopulation = "ability_improve_society_population_name",
                                      FindAttacker = "ability_find_attacker_society_name";
};

/// Does what the button of that name stands for; mostly it puts a task on the cell.
class SocietyActiveAbilitiesEffect : public Effect {
public:
    SocietyActiveAbilitiesEffect(const SocietyContext& society, std::string_view abilityName);

protected:
    void ResolveEffect() override;

private:
    std::string _societyId, _abilityName;
};

/// Changes what a society thinks of the player.
class AddRelationshipEffect : public Effect {
public:
    using Amount = std::function<float(CellContext& cell)>;

    /// For the society of the cell.
    explicit AddRelationshipEffect(Amount relationshipAmount) : _relationshipAmount(std::move(relationshipAmount)) {}
    AddRelationshipEffect(std::string societyId, Amount relationshipAmount)
        : _societyId(std::move(societyId)), _relationshipAmount(std::move(relationshipAmount))
    {
    }

protected:
    void ResolveEffect() override;

private:
    std::string _societyId;
    Amount _relationshipAmount;
};

/// The society of the cell joins the player.
class JoinSocietyEffect : public Effect {
protected:
    void ResolveEffect() override;
};

/// Books what a society's cell yields as what it is now: tribute, dues, trade or nothing of the player's.
class UpdateSocietyTaxesEffect : public Effect {
protected:
    void ResolveEffect() override;
};

/// Gives the cell to the society that its task names; the first such cell becomes its origin.
class CreateSocietyEffect : public Effect {
protected:
    void ResolveEffect() override;
};

class DestroyAiSocietyEffect : public Effect {
public:
    explicit DestroyAiSocietyEffect(std::string societyId) : _societyId(std::move(societyId)) {}

protected:
    void ResolveEffect() override;

private:
    std::string _societyId;
};
