#pragma once

#include "core/base/model.h"
#include "core/base/ordered_map.h"
#include "core/base/random_state.h"

class ArchitectFeature;
class BuildingTask;
class Cult;
class CultAction;
class CultResource;
class Direction;
class EventIcon;
class GalleryConcept;
class GameEvent;
class Improvement;
class ImprovementModifiers;
class LazyEventDictionary;
class Map;
class Region;
class Resource;
class Society;
class SocietyRelationshipInfo;
class Source;
class StartBonus;
class StrategicImprovement;
class StrategicImprovementUpgrade;
class StrategicResource;
class TaskAssets;
class Tech;
class Travel;
class UIModel;
class Wonder;
class WonderFinish;
class WonderForm;
class WonderGallery;
class WonderSize;

template <class T>
using Records = std::vector<std::shared_ptr<T>>;

/// Root of everything that a saved game holds: the state of play, and the definitions that the game
/// was started with.
class GameModel : public Model {
public:
    GameModel();

    /// Population counts workers, and each stands for so many people.
    static constexpr int PeopleOfAWorker = 250;

    // The player's realm
    std::string Username, SocialIcon, CityName;
    int Year = 0, Turn = 0, Population = 0, PopulationLimit = 0;
    float Nilometer = 0, RiotChance = 0, RaidChance = 0; // no rule reads these
    bool ShowRiotAndRaid = false;                        // nor this

    // Definitions, with their state
    Records<Region> Regions;
    Records<Cult> Cults;
    Records<Direction> Directions;
    Records<CultResource> CultResources;
    Records<Resource> Resources;
    Records<StrategicResource> StrategicResources;
    Records<Tech> Techs;
    Records<StartBonus> Bonuses, GameParams;
    Records<::TaskAssets> TaskAssets;
    Records<Travel> Travels;

    // Events
    std::shared_ptr<LazyEventDictionary> AllEvents;
    std::vector<std::string> ActiveEvents; // ids, in the order of their start
    Records<GameEvent> EventRuns;          // further runs of events that were busy

    // Neighbours
    Records<Society> Societies, FakeSocieties, RemovedSocieties;
    Records<SocietyRelationshipInfo> SocietyRelationships;

    // Buildings and wonders
    Records<Wonder> DefaultWonders, UserWonders;
    Records<WonderForm> WonderForms;
    Records<WonderSize> WonderSizes;
    Records<WonderGallery> WonderGalleries;
    Records<WonderFinish> WonderFinishes;
    Records<ArchitectFeature> ArchitectFeatures;
    Records<Improvement> Improvements;
    Records<CultAction> CultActions;
    Records<StrategicImprovement> StrategicImprovements;
    Records<StrategicImprovementUpgrade> StrategicImprovementUpgrades;
    OrderedMap<std::string, std::shared_ptr<::ImprovementModifiers>> ImprovementModifiers; // by improvement id

    std::shared_ptr<Map> Varnu, City;
    std::shared_ptr<Source> populationConsumption;
    std::shared_ptr<BuildingTask> CurrentBuilding;

    std::vector<std::string> WasRun, WasEnded; // event ids
    Records<EventIcon> NotificationIcons, EventIcons;
    std::shared_ptr<UIModel> UIState;
    bool IsTutorialOn = false;
    std::vector<std::string> SocietyFirstContacted;
    int SocietyFirstContactedTurn = 0, LastWarEndedTurn = 0;
    ::RandomState RandomState;
    float AncestorsOblivionBuff = 0; // no rule reads it
    int AncestorsOblivionTriggeredCounter = 0;
    bool IsPlayerAttackedSociety = false; // no rule reads these two
    int PlayerAttackedSocietiesCount = 0;
    OrderedMap<std::string, int> LockedProductionVarnuCells;
    std::string GameVersion;
    Records<GalleryConcept> GalleryConcepts;

    // One list of a description holds 50 names at most; which of the three they stand in is the same.
    BOOST_DESCRIBE_CLASS(GameModel, (Model),
                         (Username, SocialIcon, CityName, Year, Turn, Population, Nilometer, RiotChance, RaidChance,
                          ShowRiotAndRaid, PopulationLimit, Regions, Cults, Directions, CultResources, Resources,
                          StrategicResources, Techs, Bonuses, GameParams, TaskAssets, Travels, AllEvents, ActiveEvents,
                          EventRuns, Societies, FakeSocieties, RemovedSocieties, SocietyRelationships),
                         (DefaultWonders, UserWonders, WonderForms, WonderSizes, WonderGalleries, WonderFinishes,
                          ArchitectFeatures, Improvements, CultActions, StrategicImprovements,
                          StrategicImprovementUpgrades, ImprovementModifiers, Varnu, City, populationConsumption,
                          CurrentBuilding, WasRun, WasEnded, NotificationIcons, EventIcons, UIState, IsTutorialOn,
                          SocietyFirstContacted, SocietyFirstContactedTurn, LastWarEndedTurn, RandomState,
                          AncestorsOblivionBuff, AncestorsOblivionTriggeredCounter, IsPlayerAttackedSociety,
                          PlayerAttackedSocietiesCount, LockedProductionVarnuCells, GameVersion, GalleryConcepts),
                         ())
};
