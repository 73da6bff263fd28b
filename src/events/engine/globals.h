#pragma once

#include "events/engine/game_event.h"
#include "world/wonder.h"

namespace Events {

/// The variables of the whole game: modifiers, counters, what the tutorial and the story remember.
/// It is never queued; it only holds them, so that they are saved.
class Globals : public GameEvent {
public:
    bool IsEnded() override { return false; }

    bool EndlessModeEnabled = false;    // endless mode is on
    bool EndlessActionsEnabled = false; // endless actions are on
    float ExpeditionCostModifier = 1;   // factor of the food cost of the strategic-resource expedition
    OrderedMap<std::string, int> ResourceDevelopLevelUps; // development level-ups per resource
    bool WorkerCreated = false;                           // set when a worker is added
    bool QUEST2AchievementFailed = false;                 // the assimilation quest's achievement was missed
    bool WasBattleLostOnce = false;                       // set when a battle is lost
    bool WasAnimalKilled = false;                         // set by animal-attack tasks
    bool GreatMastabasFailed = false;                     // the great-mastaba wonder was missed
    OrderedMap<std::string, int> KilledWorkersPerPyramid; // workers lost per pyramid
    int KilledAnimals = 0;                                // animals killed by animal-attack tasks
    bool RewardPopulationLimitFailed = false;             // set when the population is set above 50
    bool CultActionActivated = false;                     // set when a cult action is executed
    bool CultWorshipped = false;                          // set when a cult is honoured
    int EpidemicCellAmount = 0;                           // cells of the running epidemic
    std::vector<std::string> CompletedExpeditions;        // finished strategic-resource expeditions
    float ExpeditionBonusModifier = 1;                    // factor of expedition rewards
    float WonderRentIncrease = 1;                         // factor of wonder rent
    float WonderRentDiscount = 1;                         // second factor of wonder rent
    int CultDurationBonus = 0;   // turns added to every worship duration; −1 with the game option "no_gods", +1 with
                                 // "almighty_gods"; a technology raises it
    float CultCostIncrement = 1; // factor of cult costs
    int OsirisWorshippedTurn = 0;
    float OsirisPowerBonus = 0;                  // bonus power of the Osiris cult
    float CultPowerBonusFromOsiris = 1;          // factor of cult power from Osiris
    std::vector<std::string> SpeedUpWonders;     // wonders under a speed-up
    int ExpeditionBuffFromTrial = 0;             // expedition duration bonus won in the pyramid-age trial
    int RaidsBuffFromTrial = 0;                  // trade income bonus won in the pyramid-age trial
    bool StrategicResourceFound = false;         // a strategic resource was found
    bool StrategicResourceDeveloped = false;     // a strategic improvement was completed
    bool SmallSizeForWondersLocked = false;      // the small wonder size is locked
    bool SinaiCopperExpeditionCompleted = false; // the copper expedition finished
    float PopulationLimitModifierFromTeches = 0; // population-limit change from technologies
    float InefficiencyModifier = 0;              // inefficiency factor of production
    bool CivilWarHardMode = false;
    bool CivilWarSkipped = false;             // the civil-war trial is left out
    bool PyramidsAgeSkipped = false;          // the pyramid-age trial was announced as left out
    bool WasAnyCombatDuringCivilWar = false;  // a battle happened during the civil-war trial
    bool RandomEventsBlocked = false;         // while true the random and society event schedulers pick nothing
    bool InteractedPlayerWithSociety = false; // the player has dealt with a society
    int MenesProjectsTurn = -1;               // turn of the Menes projects; −1 none
    float WaterfloodChance = 1;               // chance that a drawn flood event stands rather than being drawn again
    bool WasLastEventGood = false;            // whether the last random or society event was favourable
    float workersdDiscountMod = 1;            // factor of a new worker's food cost, and the worker's luxury cost itself
    float WorkersFoodDiscountMod = 1;         // second factor of a new worker's food cost
    float ImprovementCostDiscount = 1;        // factor of improvement costs
    float TempleBonusModifier = 1;            // factor of temple output
    float BarracksDiscount = 1;               // factor of army upkeep
    float WonderDiscount = 1;                 // factor of wonder costs
    float WonderBonus = 1;                    // factor of wonder output
    float TempleCostDiscount = 1;             // factor of temple costs
    float ExtraChanceToRunEvilEventsFromBastet =
        0;                                   // chance per turn of a forced bad random event while Bastet's rage runs
    float ExtraChanceToRunEvilEvents = 0;    // chance per turn of a forced bad random event
    float ExtraChanceToRunFire = 0;          // chance that a random draw is narrowed to fire and ruin events
    float ExtraChanceToRunCorruption = 0;    // chance that a random draw is narrowed to corruption and unrest events
    float LibyanArmyModifier = 1;            // factor of Libyan and mummy armies
    int SethProtectAmount = 0;               // charges of Seth's protection; one charge blocks one bad random event
    float PalaceGalleryBonusDebuff = 1;      // factor of the palace gallery bonus
    float ColossalSizeBonusDebuff = 1;       // factor of the colossal wonder-size bonus
    float SmallSizeBonusBuff = 1;            // factor of the small wonder-size bonus
    bool HasColossalPyramid = false;         // a colossal pyramid was completed
    bool FirstPyramidsPlaceSelected = false; // the first pyramid site was chosen
    std::string StartCell;                   // id of the city map's start cell
    std::string VarnuCell;                   // id of the land-map cell of the player
    float AbsoluteBonusToPasture = 0, AbsoluteBonusToGarden = 0, AbsoluteBonusToCemetery = 0,
          AbsoluteBonusToWorkshop = 0, AbsoluteBonusToJewellery = 0, AbsoluteBonusToTemple = 0,
          AbsoluteBonusToPalace = 0;        // absolute output bonus per improvement kind
    float TaxesModifier = 1;                // factor of taxes from controlled societies
    float TradeModifier = 1;                // factor of trade income
    float TributeModifier = 1;              // factor of tribute
    float PopulationIncrementModifier = 1;  // factor of population growth
    std::string UnlockedImprovement;        // improvement the tutorial has unlocked
    bool AnimalsLocked = false;             // animal tasks locked by the tutorial
    bool TutorialCultWorshipped = false;    // tutorial: a cult was honoured
    bool TutorialVarnuMapCompleted = false; // tutorial: the player has left the land map once
    bool IsFirstOverpopulation = false;     // tutorial: first overpopulation seen
    bool IsLuxuryTutorialCompleted = false, IsArmyTutorialCompleted = false; // tutorial step done
    bool TutorialSocietyAsctivated = false;                                  // tutorial: first society contact
    bool TutorialKillAnimalMode = false;                                     // tutorial: animal hunting step
    bool is_first_limit_reached = false;                                     // tutorial: population limit reached once
    bool tutorial_mode = false;                                              // the tutorial runs
    bool challenge_mode = false;                                             // a challenge game
    bool training_enemy = false;                                             // read by the scores screen
    bool is_hierakonpolis_united = false; // Hierakonpolis is united; the land map is open
    bool is_game_ended = false;           // the game has ended
    bool is_game_won = false;             // the game was won
    bool is_after_play = false;
    bool tutorial_tech_learnt = false; // tutorial: a technology was learnt
    bool overpopulation = false;       // the city is overpopulated
    bool is_first_limit_exceed = false;
    bool NewKingdom_DisableWarActions = false; // war actions against societies off
    bool CivilWar_DisableWarActions =
        false;                     // war actions off during the civil war; also stops the society raid scheduler
    int final_scores_possible = 0; // set by a challenge start
    int cults_counter = 0;
    std::string start_bonus_id_1, start_bonus_id_2, start_bonus_id_3,
        start_bonus_id_4; // ids of the four chosen start bonuses
    std::string trial_finish_1, trial_finish_2, trial_finish_3, trial_finish_4, trial_finish_5, trial_finish_6,
        trial_finish_7, trial_finish_8; // result of each trial: "bronze", "silver", "gold" or "fail"
    float explorationComplexityDiscount = 0;
    float explorationComplexityMod = 1; // factor of exploration complexity
    float buildDiscountMod = 1;
    float tech_price = 2;
    float trials_discount = 1; // read by the end-of-game goal screen
    float repair_price = 5;
    float EconomyArmyConsumption = 1;              // factor of army consumption
    std::string ExitType;                          // how the game ended
    std::vector<std::string> ScaredBySethCells;    // cells whose enemies Seth has scared
    std::vector<std::string> NarmerWeakeningCells; // cells attacked in the Narmer weakening story
    bool UltimatumAccepted = false;                // Narmer's ultimatum was accepted
    std::string InProgressWonderQuestId;           // id of the running wonder quest
    float EvilRandomWonderEventsModifier = 1;      // factor of bad wonder events
    float WonderDurationModifier = 1;              // factor of wonder build time
    std::string SelectedStartBonusSeed = "NoSeed"; // chosen start seed bonus
    std::string SelectedStartBonusCult = "Horus";  // chosen start cult
    int LimitTurnCaravan = 0;                      // turn limit of the caravan event
    int PrevRandomDynastyIndex = -1;               // index of the last random dynasty drawn; −1 none
    std::vector<std::shared_ptr<CompletedWonder>> Sandbox_CompletedWonders; // wonders completed in the sandbox game
    int Sandbox_LastTombIndex = 0, Sandbox_LastSneferuTombIndex = 0;        // last tomb indexes in the sandbox game
    int MummyKillBonus = 0;                                                 // bonus for killing mummies (mummy mode)
    int TombsAndCemeteriesCounter = 0;                                      // tombs and cemeteries completed
    int EndlessModeWorkersCreated = 0;       // worker requests in endless mode; raises the worker food cost
    std::string LastMummyKilledCell;         // cell of the last mummy killed
    int LastMummyKilledTurn = 0;             // turn of the last mummy killed
    int SeaRaidsCount = 0, SeaRaidsLost = 0; // sea raids met and lost

    // One list of a description holds 50 names at most; which of the three they stand in is the same.
    BOOST_DESCRIBE_CLASS(
        Globals, (GameEvent),
        (EndlessModeEnabled, EndlessActionsEnabled, ExpeditionCostModifier, ResourceDevelopLevelUps, WorkerCreated,
         QUEST2AchievementFailed, WasBattleLostOnce, WasAnimalKilled, GreatMastabasFailed, KilledWorkersPerPyramid,
         KilledAnimals, RewardPopulationLimitFailed, CultActionActivated, CultWorshipped, EpidemicCellAmount,
         CompletedExpeditions, ExpeditionBonusModifier, WonderRentIncrease, WonderRentDiscount, CultDurationBonus,
         CultCostIncrement, OsirisWorshippedTurn, OsirisPowerBonus, CultPowerBonusFromOsiris, SpeedUpWonders,
         ExpeditionBuffFromTrial, RaidsBuffFromTrial, StrategicResourceFound, StrategicResourceDeveloped,
         SmallSizeForWondersLocked, SinaiCopperExpeditionCompleted, PopulationLimitModifierFromTeches,
         InefficiencyModifier, CivilWarHardMode, CivilWarSkipped, WasAnyCombatDuringCivilWar, RandomEventsBlocked,
         InteractedPlayerWithSociety, MenesProjectsTurn, WaterfloodChance, WasLastEventGood, workersdDiscountMod,
         WorkersFoodDiscountMod, ImprovementCostDiscount, TempleBonusModifier, BarracksDiscount, WonderDiscount,
         WonderBonus),
        (TempleCostDiscount, ExtraChanceToRunEvilEventsFromBastet, ExtraChanceToRunEvilEvents, ExtraChanceToRunFire,
         ExtraChanceToRunCorruption, LibyanArmyModifier, SethProtectAmount, PalaceGalleryBonusDebuff,
         ColossalSizeBonusDebuff, SmallSizeBonusBuff, HasColossalPyramid, FirstPyramidsPlaceSelected, StartCell,
         VarnuCell, AbsoluteBonusToPasture, AbsoluteBonusToGarden, AbsoluteBonusToCemetery, AbsoluteBonusToWorkshop,
         AbsoluteBonusToJewellery, AbsoluteBonusToTemple, AbsoluteBonusToPalace, TaxesModifier, TradeModifier,
         TributeModifier, PopulationIncrementModifier, UnlockedImprovement, AnimalsLocked, TutorialCultWorshipped,
         TutorialVarnuMapCompleted, IsFirstOverpopulation, IsLuxuryTutorialCompleted, IsArmyTutorialCompleted,
         TutorialSocietyAsctivated, TutorialKillAnimalMode, is_first_limit_reached, tutorial_mode, challenge_mode,
         training_enemy, is_hierakonpolis_united, is_game_ended, is_game_won, is_after_play, tutorial_tech_learnt,
         overpopulation, is_first_limit_exceed, NewKingdom_DisableWarActions, CivilWar_DisableWarActions,
         final_scores_possible),
        (cults_counter, start_bonus_id_1, start_bonus_id_2, start_bonus_id_3, start_bonus_id_4, trial_finish_1,
         trial_finish_2, trial_finish_3, trial_finish_4, trial_finish_5, trial_finish_6, trial_finish_7, trial_finish_8,
         explorationComplexityDiscount, explorationComplexityMod, buildDiscountMod, tech_price, trials_discount,
         repair_price, EconomyArmyConsumption, ExitType, ScaredBySethCells, NarmerWeakeningCells, UltimatumAccepted,
         InProgressWonderQuestId, EvilRandomWonderEventsModifier, WonderDurationModifier, SelectedStartBonusSeed,
         SelectedStartBonusCult, LimitTurnCaravan, PrevRandomDynastyIndex, Sandbox_CompletedWonders,
         Sandbox_LastTombIndex, Sandbox_LastSneferuTombIndex, MummyKillBonus, TombsAndCemeteriesCounter,
         EndlessModeWorkersCreated, LastMummyKilledCell, LastMummyKilledTurn, SeaRaidsCount, SeaRaidsLost,
         PyramidsAgeSkipped))
};

}
