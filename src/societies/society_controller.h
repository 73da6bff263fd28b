#pragma once

#include "societies/society_context.h"

class CellTask;
class CellTaskContext;
class Improvement;
enum class CombatResult;

/// The one service over all neighbouring peoples. It keeps nothing that a saved game would have to hold.
class SocietyController : public SessionPart<SocietyController> {
public:
    using Text = std::string_view;
    using Ids = std::vector<std::string>;
    using Societies = std::vector<SocietyContext*>;
    using Cults = std::vector<const SocietyCultContext*>;

    static constexpr Text DefaultSourceTypeId = "cells";
    static constexpr float DependentSocietyDues = 0.3f;
    /// Each belongs to one people of the story.
    static constexpr Text UniqueCults[] = {"upper_varnu",    "ed01_chiefdom",  "ed02_chiefdom",  "ed03_chiefdom",
                                           "horus",          "falcon",         "upper_varnu_1",  "upper_varnu_2",
                                           "middle_varnu_1", "middle_varnu_2", "middle_varnu_3", "lower_varnu_1",
                                           "lower_varnu_2",  "sea_people",     "aliens"};

    /// The living societies that the test accepts, in their order; the player's own is among them.
    static Societies FindSocieties(const std::function<bool(const SocietyContext&)>& accepts);

    // New societies (society_creation.cpp). Without a cult id one is drawn.
    /// Null when the cell is taken or no cult is left.
    SocietyContext* CreateSociety(Text societyTemplateId, Text cellId, bool varnuMap, Text cultId = {});
    SocietyContext* CreateSocietyAtVarnuMap(Text cellId, Text cultId = {});
    /// They take the cell only if it is free, and their creator gives it the society's task.
    SocietyContext& CreateRebelSociety(int army, int population, Text cellId, bool varnuMap, Text cultId = {});
    /// An army that lives on no map.
    SocietyContext& GenerateFakeSociety(Text societyTemplateId, Text cultId, int army);
    static bool IsUniqueCult(Text cultId);
    Cults GetPossibleCults(const Ids& activities, const CellContext& cell, bool varnuMap) const;
    Cults GetCultsBySpeciality(const std::vector<Text>& specialities) const;
    const SocietyCultContext& GetRandomCult(const Ids& except) const;

    // Cells won and lost (society_cells.cpp)
    /// For a society's first cell.
    void AddSocietyTask(CellContext& cell, SocietyContext& society, bool varnuMap);
    /// Takes the cell from whoever holds it.
    void AddCellToSociety(CellContext& cell, SocietyContext& society);
    /// For a cell that no society holds.
    void AddCellToSociety(CellContext& cell, SocietyContext& society, bool varnuMap);
    /// A cell of the land map joins the first neighbour that takes it.
    void AddSocietyFromNearCell(CellContext& cell);
    /// Its cells become free; what it has built there is the player's.
    void RemoveSociety(Text societyId);
    /// Frees the cell. With its last cell, or its origin on the city map, the whole society goes.
    void RemoveSociety(CellContext& cell);
    static void ReturnCellSourceId(CellContext& cell);
    static void ResetConsumptionForBuildings(CellContext& cell);
    /// Fires what a task does when the society of its cell has changed.
    void NotifyTask(CellTaskContext& task);
    /// Every explored cell with a society or under attack notifies.
    void UpdateAllSocietiesCells();

    // The turn (society_turn.cpp)
    /// Every society but the player's grows, arms and works.
    void Turn();
    void PlaceWorkersToDefendCell(CellContext& target, int amount);
    /// What a cell of the city map is worth to them; `depth` is its distance from their origin.
    static float GetCellWeight(const SocietyContext& society, const CellContext& cell,
                               const std::vector<CellContext*>& prevCells, int depth);
    static bool FilterCityMapCells(const CellContext& cell, Text societyId);
    void CreateImprovement(CellContext& cell, const Improvement& improvement);
    void RemoveThickets(CellContext& cell);

    // Taxes (society_taxes.cpp)
    /// The share of a cell's output that reaches the player.
    static float GetSocietyTaxesModifier(const CellContext& cell);
    static float GetTradeIncomePercent(const SocietyContext& society);
    static std::string GetSourceTypeByControl(const SocietyContext& society, const CellContext& cell);

    // The union against the player (attacks/enemy_union.cpp)
    enum class BreakUnionReason { BreakUnionTask, LeaderDestroyed, LeaderBecomeFriendly };
    bool IsEnemyUnionExist() const { return !GetEnemyUnion().empty(); }
    Societies GetEnemyUnion() const;
    /// The member with the largest army; null without a union.
    SocietyContext* GetEnemyUnionLeader() const;
    int GetTotalEnemyUnionArmy() const;
    std::string GetTotalEnemyUnionArmyLocalizedString() const;
    bool IsEnemyUnionWeakerThanPlayer() const;
    SocietyContext* FindSocietyWeakerThanPlayer() const;
    /// Those that could join, in a random order.
    Societies GetSocietiesForUnion() const;
    /// The result is those who have joined.
    Societies AddSocietiesToUnion(bool randomFilter);
    /// The leader takes the whole union with it.
    void RemoveSocietyFromUnion(SocietyContext& society);
    void BreakEnemyUnion(BreakUnionReason reason);
    void ShowEnemyUnionEndResult(BreakUnionReason reason, const std::string& leaderCultName) const;
    static std::string GetEnemyUnionEndText(BreakUnionReason reason, const std::string& leaderCultName);

    // Battles (attacks/attacks.cpp)
    using OnCombatComplete = std::function<void(CombatResult)>;
    /// Queues a battle with the society of the cell.
    void PlayerAttackSociety(CellContext& cell, Text attackReasonType, OnCombatComplete onCombatComplete);
    void ShowCombatDialogue(SocietyContext& society, CellContext& cell, Text attackReasonType,
                            OnCombatComplete onCombatComplete = {});
    static bool ShouldSocietyCancelAttack(const SocietyContext& society, Text attackReason,
                                          const CellContext& attackedCell);
    bool ShouldAttackPlayer(const SocietyContext& society) const;
    /// The story keeps raids and annexations away from the player.
    bool SocietiesDeniedSimpleAttacks() const;
    bool IsVarnuUnionRun() const;
    /// The land map is open.
    bool MemphisNomControlledByPlayer() const;
    /// Both tell whether there was any.
    bool CancelAllPlayerAttacks(const SocietyContext::CellMatch& skipVarnuCell = {});
    bool CancellPlayerAttacks(CellContext& cell);
    SocietyContext* FindSocietyAttackedCell(const CellContext& cell) const;
    bool IsSocietyOnCityMap(Text societyId) const;

private:
    struct DefendedCell {
        CellContext* Cell;
        int Figures;
    };

    const SocietyCultContext* GenerateCult(const Ids& activities, CellContext& cell, bool varnuMap);
    /// With the cell go its buildings: their upkeep and the room they have for people.
    static void ClaimCell(CellContext& cell, const SocietyContext& society);
    void GiveCell(CellContext& cell, SocietyContext& society, bool varnuMap);
    static void InitCellResources(const CellContext& cell, CellTask& task);
    void FreeCell(CellContext& cell);

    void WorkOnCityMap(SocietyContext& society, const std::vector<CellContext*>& cells);
    void PlaceWorkers(SocietyContext& society, std::vector<CellContext*> cells,
                      std::optional<DefendedCell> defended = {});
    void PlaceWorker(SocietyContext& society, CellContext& cell);

    Ids _leavingSocieties; // their removal is under way
};
