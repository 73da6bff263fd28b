#pragma once

#include "core/base/model.h"
#include "core/base/ordered_map.h"

/// How far the player controls a people.
enum class SocietyControlType { None = 0, Independent = 1, Dependent = 2, Controlled = 3 };

/// What one society thinks of another, 0 to 100.
class SocietyRelationship : public Model {
public:
    std::string TargetSocietyId;
    float Value = 0;

    BOOST_DESCRIBE_CLASS(SocietyRelationship, (Model), (TargetSocietyId, Value), (), ())
};

/// A band of relation levels: hostile, neutral, friendly.
class SocietyRelationshipInfo : public Model {
public:
    std::string Id, Name;
    int MinValue = 0, MaxValue = 0; // above the first, up to the second
    float WarfareChance = 0;
    bool CanTrade = false;
    float TradeBonus = 0;
    std::string DependentBackgroundId, IndependentBackgroundId, DependentEffectBackgroundId,
        IndependentEffectBackgroundId;

    BOOST_DESCRIBE_CLASS(SocietyRelationshipInfo, (Model),
                         (Id, Name, MinValue, MaxValue, WarfareChance, CanTrade, TradeBonus, DependentBackgroundId,
                          IndependentBackgroundId, DependentEffectBackgroundId, IndependentEffectBackgroundId),
                         (), ())
};

/// A neighbouring people, or the player's own.
class Society : public Model {
public:
    std::string Id;
    std::string SocietyTemplateId; // the people it belongs to
    std::string CultId, OriginCultId;
    float PopulationModifier = 1;
    int Population = 0;
    float PopulationLimit = 0;
    int Army = 0;
    int ExtraArmy = 0; // given by the story, above what the people raise
    std::string OriginalCellId;
    SocietyControlType ControlType = SocietyControlType::None;
    bool CityMap = false; // lives on the city map
    bool ArmyIncrementLocked = false;
    float ImprovementIndex = 0, RemoveThicketIndex = 0, PopulationLimitIncrement = 0;
    std::vector<std::string> Activities;
    std::vector<std::shared_ptr<SocietyRelationship>> Relationships;
    bool PlayerSociety = false, EnemyUnion = false;
    std::vector<std::string> AttackedCells;
    bool WasInBattle = false;
    int WasInBattleTurn = 0;
    float AfterBattleArmyIncrement = 0;
    bool DiplomacyBlocked = false;
    float ImprovementProgress = 0;
    int FindConnectedCellsDepth = 1;
    bool Remove = false, NonColonized = false;
    std::string ActivityId;
    std::vector<std::string> BlockedRegions;
    OrderedMap<std::string, int> PopulationPerCell; // by whom the yields of its regions are counted
    int RandomArmy = 0;                             // drawn for a raid of the story

    BOOST_DESCRIBE_CLASS(Society, (Model),
                         (Id, SocietyTemplateId, CultId, OriginCultId, PopulationModifier, Population, PopulationLimit,
                          Army, ExtraArmy, OriginalCellId, ControlType, CityMap, ArmyIncrementLocked, ImprovementIndex,
                          RemoveThicketIndex, PopulationLimitIncrement, Activities, Relationships, PlayerSociety,
                          EnemyUnion, AttackedCells, WasInBattle, WasInBattleTurn, AfterBattleArmyIncrement,
                          DiplomacyBlocked, ImprovementProgress, FindConnectedCellsDepth, Remove, NonColonized,
                          ActivityId, BlockedRegions, PopulationPerCell, RandomArmy),
                         (), ())
};

class SocietyInfo : public Described {
public:
    std::string Id, Name, Description, RaceId;

    BOOST_DESCRIBE_CLASS(SocietyInfo, (), (Id, Name, Description, RaceId), (), ())
};

class SocietyCult : public Model {
public:
    std::string ID, IconId, Name;
    std::vector<std::string> Speciality;

    BOOST_DESCRIBE_CLASS(SocietyCult, (Model), (ID, IconId, Name, Speciality), (), ())
};

class SocietyActivity : public Described {
public:
    std::string Id, Name, Description, WorkerAnimationId;
    std::vector<std::string> ImprovementPriority;
    float ImprovementMultiplicator = 1;
    int RaidFrequency = 0; // no rule reads it

    BOOST_DESCRIBE_CLASS(SocietyActivity, (),
                         (Id, Name, Description, WorkerAnimationId, ImprovementPriority, ImprovementMultiplicator,
                          RaidFrequency),
                         (), ())
};
