#pragma once

#include "core/base/consts.h"
#include "core/game_context.h"

#include <span>

namespace Events {
class Globals;
}

/// Rules that many parts of the game share, over the variables of the event "Globals". They are sorted
/// into one source file for each topic.
class Global {
public:
    using Text = std::string_view;
    using Texts = std::span<const Text>;

    // Fixed numbers
    static constexpr int Seed = 42, ResourceDevelopmentDuration = 4, ExpeditionDuration = 10;
    static constexpr float GameParamsAlmightyGodsCultBuff = 50, GameParamsAlmightyGodsPrologBuff = 10,
                           GameParamsNoGodsCultBuff = 50, GameParamsNoGodsPrologBuff = 14;
    static constexpr int GameParamsAlmightyGodsCultDuration = 1, GameParamsNoGodsCultDuration = 1,
                         GameParamsUfoFinalBonus = 2, GameParamsMummyFinalBonus = 4;
    static constexpr float MinCostForOsirisBonus = 0, BasicWorkerFoodCost = 10;
    static constexpr int SelfUpgradeEventCostIncrement = 20, OthersUpgradeEventCostIncrement = 5;
    static constexpr int MummyKillBonusPerTomb = 1, MummyKillBonusLocalCult = 1;
    static constexpr float FoodPopulationConsumption = 1, LuxuryPopulationConsumprion = 0.1f;
    static constexpr int SneferuHouseBonus = 30;

    // Fixed tables
    static const Texts ArchitectNames, StartedCells, UpgradeEvents;
    struct WonderPlace {
        Text WonderId, CellId;
    };
    /// The sequences in which tombs are offered; a stretch of the first comes twice.
    static const std::span<const WonderPlace> TombsIdToCellId, SneferuIdToCellId;

    /// Switches of developers and of bulk work. They end with the game.
    struct Flags : SessionPart<Flags> {
        bool InstantBuildingModeEnabled = false, SilentBuildingMode = false;
        bool DisableCellIcons = false, DisableCellWorkers = false, DisableTooltips = false;
        bool AnimationDisabled = false, CloudsDisabled = false, AlternativeClouds = false;
        bool RiverDisabled = false, MainTerrianDisabled = false, BorderTerrianDisabled = false;
    };
    static Flags& Switches() { return Flags::Instance(); }
    /// While it lasts raids bring double.
    static bool SethInspirationEnabled();

    // Start-up and game-wide variables
    static void InitGlobal();
    static void SetSelectedMainCult(Text bonus4);
    static void InitSeedRandom();
    /// Every game-wide variable is a field of this event and saved with it.
    static Events::Globals& GlobalsEvent();
    static int Random(int min, int max);
    /// In games whose chances are half fixed it leaves the rules' sequence where it was.
    static int ChallengeRandom(int min, int max);
    static bool GameParamSelected(Text id);
    static bool BonusSelected(Text id);
    static const std::string& StartCell();
    static int TotalVarnuPopulation();
    static float VarnuPopulationIncrement();
    static int AncestorsScoreDebuff();
    static Text GetColorByValue(float value, bool biggerIsBetter);
    static void SetEndlessModeEnabled(bool value);
    static void SetEndlessActionsEnabled(bool value);

    // Percent modifiers. Add and Remove take a percent, Set a factor; Remove undoes Add. Rules write a factor here and
    // read it through GameContext; the field in Globals is there for the save.
    struct Modifier {
        float Events::Globals::*Variable;
        bool Discount = false; // a percent lowers it
        void (*AfterWrite)(float factor) = nullptr;
    };
    static void AddModifier(const Modifier& modifier, float percent);
    static void RemoveModifier(const Modifier& modifier, float percent);
    static void SetModifier(const Modifier& modifier, float factor);
    static const Modifier WonderDurationModifier, PalaceGalleryBonusDebuff, ColossalSizeBonusDebuff, SmallSizeBonusBuff,
        WorkersDiscountModifier, WorkersFoodDiscountModifier, ImprovementCostDiscountModifier, BarracksDiscountModifier,
        TempleBonusModifier, WonderDiscountModifier, WonderBonusModifier, TempleCostDiscount, TradeModifier,
        TaxesModifier, TributeModifier, PopulationIncrementModifier, ExploreDurationMod, WonderRentDiscount,
        WonderRentIncrease;
    /// With `recalc` the wonders at work rise too.
    static void AddWonderBonusModifier(float percent, bool recalc);
    static void AddWonderRentDiscount(float percent) { AddModifier(WonderRentDiscount, percent); }
    static void AddWondersRentIncrease(float percent) { AddModifier(WonderRentIncrease, percent); }
    static void ModifyWonderRent(float factor);
    static void AddSpeedUpWonder(Text wonderId);
    static void RemoveSpeedUpWonder(Text wonderId);
    /// What adds to a chance may pass 1, or taking a part of it back would leave too little; it is held within
    /// 0 and 1 when it is drawn.
    static void AddExtraChanceToRunEvilEvents(float value);
    static void AddExtraChanceToRunEvilEventsFromBastet(float value);
    static void SetExtraChanceToRunFire(float value);
    static void SetExtraChanceToRunCorruption(float value);

    // Ledger lines owned by an event
    static void AbsolutBonusSet(const GameEvent& event, Text resourceId, float bonus, Text sourceType);
    static void AddAbsoluteResourceConsumption(const GameEvent& event, Text resourceId, float bonus, Text sourceType);
    static void EventModBonusSet(const GameEvent& event, Text resourceId, float factor, Text sourceType);
    static void EventModifierBonusRemove(const GameEvent& event, Text resourceId);
    static void OnResourceChanged(Text resourceId);

    // Blessings: sizes in percent or amounts, durations in turns
    static float CultPowerBonusFromOsiris();
    static float AllCultsPowerModifier();
    static float CultCostIncrement();
    static float HorusCultureBonus();
    static float HorusArmyBonus();
    static float HapiFoodBonus();
    static float NeithArmyBonus();
    static float PtahProductionBonus();
    static float SekerWonderRentBonus();
    static float SeshatProductionBonus();
    static float SeshatLuxuryBonus();
    static float HathorFoodBonus();
    static float ThothCultureBonus();
    static int RaBonus();
    static int BastetBonus();
    static int SethProtectBonus();
    /// The same for all gods.
    static int WorshipDuration();

    // Exploration
    static int GetExplorePriceByCellID(Text id);
    /// Explores the cell at once or gives it an exploration task.
    static void AddExploreTask(CellContext& cell);
    static int GetComplexityByThreatLevel(int threatLevel);
    static Text GetExploringCellForTutorial();
    /// The picture behind dialogs about the cell.
    static std::string GetFrescoByLand(const CellContext* cell);

    // Hint of the loading screen
    struct LoaderHint {
        std::string Title, Text, FrescoId;
    };
    static const LoaderHint& CurrentLoaderHint();
    static void CreateLoaderHint();

    // Cells and regions
    static std::vector<CellContext*> FindAllCellsWithLandAndLandscapeType(const MapContext& map, Text landType,
                                                                          Text landscapeType);
    static bool HasNoTask(const MapContext& map, Text cellId, Text taskId);
    static bool IsNubiansCell(Text cellId);
    static Text GetSocietyTemplateIdAtVarnuMap(Text cellId);
    static std::vector<std::string> GetCellSocialActivities(const CellContext& cell, bool varnuMap);
    static bool VarnuCellAtLeftShore(Text cellId);
    static Text GetVarnuRegion(Text cellId);
    static float GetAdditionalPopulationModifier(Text cellId);
    static std::string GetRegionName(Text cellId);
    static int GetRegionPopulation(Text cellId);
    static float GetRegionPopulationIncrement(Text cellId);
    static Text GetWorkerAnimationAtVarnuMap(const CellContext& cell);
    static bool IsCellAtMapEgde(Text cellId);

    // Fragments of tooltips
    using ResourceIds = std::vector<std::string>;
    static std::string GetResourceIconString(Text resourceId);
    static std::string GetIncomePerTurnString(float value, const ResourceIds& resourceIds);
    static std::string GetIncomePerTurnString(const OrderedMap<std::string, float>& resources);
    static std::string GetIncomePercentPerTurnString(int value, Text resourceId);
    static std::string GetIncomePercentPerTurnString(float value, const ResourceIds& resourceIds);
    static std::string GetIncomeOneTimeString(float value, const ResourceIds& resourceIds);
    static std::string GetIncomeOneTimeString(Text value, const ResourceIds& resourceIds);
    static std::string GetIncomeOneTimeIfSuccessString(float value, const ResourceIds& resourceIds);
    static std::string GetExpensesOneTimeString(float value, const ResourceIds& resourceIds);
    static std::string GetExpensesPerWorkerString(float value, const ResourceIds& resourceIds);
    static std::string GetExpensesPerTurnString(float value, Text resourceId);
    static std::string GetExpensesPerTurnString(float value, const ResourceIds& resourceIds, bool percent);
    /// What a district yields less, in percent of all its goods.
    static std::string GetExpensesAllResources(float value);
    static std::string GetSignedValueString(float value, int decimals = 1);
    static std::string GetWorkersLostString(int amount);
    /// Of a year as the game counts them: below 0 after the turn of the era.
    static std::string GetYearString(int year);
    static std::string GetResourcesBonus(float value, const ResourceIds& resourceIds);
    static std::string GetTurnsLeftString(const CellTaskContext& task);
    static std::string GetTurnsLeftString(int turnsLeft);
    static std::string GetNotificationTurnsLeftString(int turnsLeft);
    static std::string GetTurnsOverString(const CellTaskContext& task, Text color);
    static std::string GetTurnsOverString(int turnsLeft, Text color);
    static bool ShowValue(float value) { return value >= 0.1f; }

    // Improvements
    static std::string GetImprovementRentText(const Improvement& improvement);
    static std::string GetImprovementBonusText(const Improvement& improvement);
    static std::string GetImprovementCostText(const Improvement& improvement);
    static float GetAbsoluteBonusToImprovement(Text improvementId);
    static void AddAbsoluteBonusToImprovement(Text improvementId, float bonus);
    static void AddPopulationLimitModifierFromTeches(float modifier,
                                                     const std::vector<std::string>& targetImprovements = {});
    static void RemovePopulationLimitModifierFromTeches(float modifier,
                                                        const std::vector<std::string>& targetImprovements = {});
    static Text GetUnhappyFresco();
    static std::string GetWonderTitleId(Text wonderId);

    // Mummies and tombs
    static int GetMummyLevel(const CellContext& cell);
    static int GetMummyCount(int level);
    static std::string GetMummyIcon(int mummyCount);
    static int GetMummyLevelByCount(int count);
    static void AddMummyToCell(CellContext& cell);
    static void AddMummyKillBonus(int value);
    static int GetMummyKillBonus();
    static bool MummyKillTombsBonusAvailable();
    /// The row of a wonder in its sequence, or -1.
    static int FindTombIndex(Text wonderId);
    static int FindSneferuTombIndex(Text wonderId);

    // Gods, culture and progress
    static std::string GetCultBonusText(Text cultId, bool notification);
    static float OsirisPowerBonus();
    static void AddOsirisPowerBonus(float modifier);
    static void RemoveOsirisPowerBonus(float modifier) { AddOsirisPowerBonus(-modifier); }
    static void AddCultPowerBonusFromOsiris();
    static void AddSethProtects(int amount);
    static float GetGeneralCultMaatCost();
    static void AddAbsoluteBonusFromTech(const GameEvent& event, Text resourceId, float value);
    static int GetCultureBonusByTurn();
    static int GetCultureProductionByTurn();
    static void IncrementUpgradeEventCost(Text sourceEventId);
    static float GetExpeditionChance(const CellContext& cell, const CellTask& task);
    static float GetResourceDevelopmentCost(const CellTask& task);
};
