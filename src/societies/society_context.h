#pragma once

#include "societies/society_relationship.h"

#include <functional>
#include <map>
#include <optional>

class Behavior;
class CellContext;

class SocietyCultContext : public Context {
public:
    explicit SocietyCultContext(std::shared_ptr<SocietyCult> cult) : _cult(std::move(cult)) {}

    Guid ModelID() const override { return _cult->ModelID(); }
    const SocietyCult& Cult() const { return *_cult; }
    const std::string& ID() const { return _cult->ID; }
    const std::string& IconId() const { return _cult->IconId; }
    const std::vector<std::string>& Speciality() const { return _cult->Speciality; }
    const std::string& Name() const { return _cult->Name; }
    void SetName(std::string textKey)
    {
        _cult->Name = std::move(textKey);
        NotifySubscribers();
    }

private:
    std::shared_ptr<SocietyCult> _cult;
};

/// Where the name of a society is shown.
enum class CultNameContext { Map, Task, MapSocietyInfoIcon };

/// A people at play: a tribe of the city map, a nome of the land map, or the player's own. It lives until the
/// game ends, also when it has been removed from the maps.
class SocietyContext : public Context {
public:
    using Amounts = OrderedMap<std::string, float>; // by resource id
    using CellMatch = std::function<bool(const std::string& cellId)>;

    static constexpr std::string_view PlayerId = "player", UpperVarnuCult = "upper_varnu";
    static constexpr float ArmyPerCellModifier = 0.002f, ArmyIncrementBalance = 0.5f;
    static constexpr float MinimalDiplomacyLuxuryCost = 0.8f;
    /// On the land of its ancestors a people fights that much harder.
    static constexpr float OriginDefenseModifier = 1.5f;

    explicit SocietyContext(std::shared_ptr<Society> society);
    /// Those who hold the cell, or null.
    static SocietyContext* Of(const CellContext& cell);

    Guid ModelID() const override { return _society->ModelID(); }
    /// Fields that have no setter below are written here.
    const std::shared_ptr<Society>& Record() const { return _society; }

    // Who they are
    const std::string& SocietyId() const { return _society->Id; }
    /// The player's own people.
    bool PlayerSociety() const { return _society->PlayerSociety; }
    bool IsOnCityMap() const { return _society->CityMap; }
    /// Savages, among whom one can only settle.
    bool NonColonized() const { return _society->NonColonized; }
    /// Neither savages nor a people of the story.
    bool IsOrdinary() const;
    /// Neither removed nor one that lives on no map.
    bool IsAlive() const;
    const std::string& CultId() const { return _society->CultId; }
    const std::string& OriginCultId() const { return _society->OriginCultId; }
    void SetCultId(std::string_view id) { Store(&Society::CultId, std::string(id)); }
    void ReturnToOriginCult() { SetCultId(OriginCultId()); }
    const std::vector<std::string>& Activities() const { return _society->Activities; }
    const std::string& ActivityId() const { return _society->ActivityId; }
    /// Null while there is none.
    static SocietyContext* UpperVarnu();

    // How far the player controls them
    SocietyControlType ControlType() const { return _society->ControlType; }
    bool IsIndependent() const { return ControlType() == SocietyControlType::Independent; }
    bool IsDependent() const { return ControlType() == SocietyControlType::Dependent; }
    bool IsControlled() const { return ControlType() == SocietyControlType::Controlled; }
    void SetControlType(SocietyControlType value);
    /// Of its god, or under the player's control.
    bool PlayerControlledSociety() const;
    bool DiplomacyBlocked() const { return _society->DiplomacyBlocked; }
    void SetDiplomacyBlocked(bool value) { Store(&Society::DiplomacyBlocked, value); }
    bool JoinedByNewChiefdom = false; // not saved

    // Their cells on their own map, in its order. A people of the land may hold districts of the city besides:
    // GameContext::FindCellsWithSociety gives all.
    std::vector<CellContext*> GetSocietyCells() const;
    int GetSocietyCellsCount() const { return static_cast<int>(GetSocietyCells().size()); }
    /// Where they come from; once that is lost, the first cell they have left. Null for a people of no map.
    CellContext* GetSocietyOriginCell() const;
    /// The first explored cell on which that task goes on; else the first explored one, or null.
    CellContext* GetSocietyCellWithTask(std::string_view activeTask) const;
    bool HasExploredCells() const;
    void ExploreAllCells(bool moveCameraToEach);
    void RemoveAllNotBusyWorkers();
    void RemovePlayerWorkers();

    // Relations (society_relations.cpp)
    SocietyRelationshipContext& PlayerRelationship() const { return *FindRelationship(PlayerId); }
    SocietyRelationshipContext* FindRelationship(std::string_view targetSocietyId) const;
    /// One that is there for the same target stays.
    SocietyRelationshipContext& AddRelationship(std::string_view targetSocietyId, float level);
    bool IsFriendOfPlayerEnemy() const;
    std::string RelationToPlayerName() const;
    std::string BackgroundId() const;
    std::string EffectBackgroundId() const;

    // Growth (society_growth.cpp)
    void Turn();
    int Population() const { return _society->Population; }
    void SetPopulation(int value) { Store(&Society::Population, value); }
    int PopulationLimit() const;
    float PopulationModifier() const { return _society->PopulationModifier; }
    void AddPopulationModifier(float percent) { _society->PopulationModifier += percent * 0.01f; }
    float PopulationIncrement() const;
    int GetTotalPopulationDelta(const CellContext& cell) const;
    float GetPopulationSocietyAndCellModifiers(const CellContext& cell) const;
    /// The people by whom the yields of a land cell are counted.
    int PopulationStringPerCell(std::string_view cellId) const;
    void RecalculatePopulationPerCell(std::string_view cellId) const;
    bool CanImproveCell() const { return IsOnCityMap() && Activity(); }
    /// What their turn has decided to build, and whether to clear land. Neither outlasts the turn.
    std::string CurrentImprovementId;
    bool RemoveThickets = false;

    // Yields (society_yields.cpp). With `cellForTaxes` only the share that reaches the player from that cell.
    /// Works out anew what a cell of the land map yields.
    void UpdateCellResources(CellContext& cell);
    /// Has the society's tasks and cells follow its present control and relation.
    void NotifySocietyTasks();
    /// 1 where the cell sends warriors, else 0.
    float GetRemoveArmyModifier(const CellContext& cell) const;
    Amounts GetProductedResoures(const std::vector<const CellContext*>& cells, bool forText,
                                 const CellContext* cellForTaxes = nullptr) const;
    Amounts GetAllProductedResoures(bool forText, const CellContext* cellForTaxes = nullptr) const;
    Amounts GetCellProductedResoures(const CellContext& cell, bool forText,
                                     const CellContext* cellForTaxes = nullptr) const;
    /// What a district yields to a neighbour in a turn, if the ledger books its buildings under that type. Raiders find
    /// more there: what we have learnt about buildings counts for them.
    static Amounts GetCityCellYields(const CellContext& cell, std::string_view sourceTypeId);
    Amounts CollectResourcesFromAllTasks(bool forText, const CellContext* cellForTaxes = nullptr) const;
    /// What the player gains from them; none from the free, from friends and from subjects on the city map.
    std::optional<Amounts> GetAllBonusProductedResoures(bool forText) const;
    static float RoundProductivityForText(float value);

    // Army (society_army.cpp)
    int Army() const { return _society->Army; }
    /// Never below 0. Losses come off the extra army first.
    void SetArmy(int value);
    /// Warriors that the story gives them at once, and that stay above what their people raise.
    void AddExtraArmy(int amount);
    int ArmyLimit() const;
    float ArmyIncrementAtCityMap() const;
    /// The army after their next turn.
    int CountArmyWithIncrement() const;
    float GetArmyPerCell(const CellContext& cell) const;
    static float GetMaxArmyModifierByLandscapeType(std::string_view cellLandscape);
    bool IsAfterBattle() const;
    /// When the losses of a battle have been taken off.
    void OnBattleCompleted(int armyBeforeBattle);
    /// Outside a battle. A people of the land makes up for them over the turns, as it does after one.
    void LoseWarriors(int count);
    int RandomArmy() const;
    void RandomizeArmy() const;
    /// For a member of the enemy union that of the whole union.
    int GetArmyForAttackCount() const;
    int GetAttackArmyCount(bool playerAttacker, std::string_view attackReason, const CellContext& attackedCell) const;
    float GetDefaultArmyModifiers(bool playerAttacker, std::string_view attackReason,
                                  const CellContext& attackedCell) const;
    /// What a long march leaves of the player's army.
    static float GetSupplyComplexityArmyModifier(const CellContext& attackedCell);
    std::string ArmyText() const;
    /// What their next turn adds, or takes.
    int ArmyIncrementText() const;
    std::string GetDefenseText(std::string_view cellId) const;

    // Attacks (attacks/targets.cpp)
    bool EnemyUnion() const { return _society->EnemyUnion; }
    bool CanBeAddedToUnion() const;
    /// Plans their part in a challenge; null unless somebody gives them one.
    std::shared_ptr<::Behavior> Behavior;
    /// The best cell of their map to attack, or null.
    CellContext* FindCellForAttack(bool attackOnlyPlayer, const CellMatch& cellMatch = {}) const;
    static float WeightCell(const CellContext& cell);
    static bool CellCanBeAttacked(const CellContext& cell);
    /// The empty id is the player's.
    bool CanAttackSociety(std::string_view societyId) const;
    const std::vector<std::string>& AttackedCells() const { return _society->AttackedCells; }
    /// The attack on the cell is settled, by a battle or otherwise. What belongs to the next one, which may be on its
    /// way already, stays.
    void EndAttack(CellContext& attackedCell);
    void CancelAttack(CellContext& attackedCell, std::string_view cancelledIconId, bool silentCancel);
    void CancelAllAttacks(std::string_view cancelledIconId, bool silentCancel);

    // Names (society_names.cpp)
    /// "Lion"
    std::string CultOnlyName() const;
    /// "Lion people"
    std::string CultName() const;
    std::string GetCultName(bool fullName, CultNameContext cultNameContext) const;
    bool ShowVarnuUnitedCultName() const;
    std::string Description() const;
    std::string ActivityDescription() const;
    std::string ActivityPeopleName() const;
    std::string ControlTypeName() const;
    std::string PopulationIncrementString() const;
    /// That of the region alone.
    std::string PopulationIncrementString(const CellContext& cell) const;

    // Pictures and figures (society_looks.cpp)
    std::string RaceId() const;
    std::string CultIconId() const;
    std::string FrescoId() const;
    std::string RelationsFrescId() const;
    std::string GetRaidFrescId() const;
    std::string GetSlaveFrescId() const;
    std::string WarrionAnimationId() const;
    std::string WorkerAnimationId(const CellContext& cell, bool onlyVarnuianRace = false) const;
    /// Drawn once for each cell; empty for a race without heads.
    std::string GetRandomHeadId(const std::string& cellId, bool forWarrior) const;

private:
    friend class SocietyRelationshipContext;

    template <class T>
    void Store(T Society::*field, std::type_identity_t<T> value)
    {
        (*_society).*field = std::move(value);
        NotifySubscribers();
    }

    /// Each is null when the tables do not know it.
    const SocietyActivity* Activity() const;
    const SocietyCultContext* Cult() const;
    const SocietyInfo* Info() const;
    void ChooseActivity();

    void OnPlayerRelationshipLevelChanged(float previousLevel, float newValue);
    void AnnounceThreshold(float previousLevel, float newValue);
    void SendRelationshipChangedNotification(std::string_view key, const std::string& cultName,
                                             std::string backgroundId) const;

    void TurnOnCityMap();
    void TurnOnVarnuMap();
    float GetCityPopulationIncrement() const;
    float GetVarnuPopulationIncrement() const;
    void CancelSimpleTask();
    void ProgressImprovement();
    void ChooseImprovement(const SocietyActivity& activity, int step);
    void IncrementClearThicketIndex();
    /// The next army, if the people of their land cells raise that many.
    int NextArmy(float raisedOnCells) const;
    int GetAttackArmyCount_UpperVarnu(bool playerAttacker, std::string_view attackReason,
                                      const CellContext& attackedCell) const;

    std::shared_ptr<Society> _society;
    std::vector<std::unique_ptr<SocietyRelationshipContext>> _relationships;
    int _becomeNeutral = 0, _becomeGood = 0, _becomeBest = 0; // turn of the last notice
    bool _isNotifyingTasks = false;
    mutable std::map<std::string, std::string> _workersHeads, _warriorsHeads; // by cell id
};
