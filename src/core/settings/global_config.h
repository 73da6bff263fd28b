#pragma once

#include "core/base/class_info.h"

#include <map>

/// The settings of the program, read once from the table "global". Nothing acts on ShowInformationMessage, the
/// heights, scales and postfixes but HDPostfix, RiotChance, RaidChance, AppStoreUrl, SteamUrl and AdsEvery….
class GlobalConfig {
public:
    bool ShowInformationMessage = false;
    std::string Version;
    std::string FacebookURL, TwitterURL, VkURL, Website, WeiboURL;
    int HDMinHeight = 0, MDMinHeight = 0;
    float HDScale = 0, MDScale = 0, SDScale = 0;
    std::string HDPostfix, MDPostfix, SDPostfix;
    std::string CityName;
    int StartTurn = 0, StartYear = 0, EndTurn = 0, StepYear = 0;
    int NilometerLevel = 0, PopulationLimit = 0, Population = 0;
    float RiotChance = 0, RaidChance = 0;
    std::string CityMap, VarnuMap;
    std::string TutorialDoneEvent;
    bool UseManualLocalization = false;
    std::string ManualLocalizationFile;
    std::string CurrentBuildingNotEnoughResourcesEventId;
    float DialogScrollSpeed = 0;
    std::string GenerateScoresScreenRestart, GenerateScoresScreenExit;
    std::string DefaultSocialIcon;
    std::string OnAutoSaveFunction, OnQuickSaveFunction;
    std::string GooglePlayUrl, AppStoreUrl, SteamUrl;
    std::string RollbackVersion, RollbackUrl, RollbackUrlRu, RollbackUrlZh;
    std::string RefundUrl, SupportUrl;
    int AdsEveryTurn = 0;
    float AdsEveryTime = 0;
    int RequiredRam = 0;

    /// Loaded at the first call.
    static const GlobalConfig& Instance();
    /// Only the first record set counts.
    static void SetInstance(GlobalConfig config);
    static bool ConfigLoaded();

    BOOST_DESCRIBE_CLASS(GlobalConfig, (),
                         (ShowInformationMessage, Version, FacebookURL, TwitterURL, VkURL, Website, WeiboURL,
                          HDMinHeight, HDScale, HDPostfix, MDMinHeight, MDScale, MDPostfix, SDScale, SDPostfix,
                          CityName, StartTurn, StartYear, EndTurn, StepYear, NilometerLevel, PopulationLimit,
                          Population, RiotChance, RaidChance, CityMap, VarnuMap, TutorialDoneEvent,
                          UseManualLocalization, ManualLocalizationFile, CurrentBuildingNotEnoughResourcesEventId,
                          DialogScrollSpeed, GenerateScoresScreenRestart, GenerateScoresScreenExit, DefaultSocialIcon,
                          OnAutoSaveFunction, OnQuickSaveFunction, GooglePlayUrl, AppStoreUrl, SteamUrl,
                          RollbackVersion, RollbackUrl, RollbackUrlRu, RollbackUrlZh, RefundUrl, SupportUrl,
                          AdsEveryTurn, AdsEveryTime, RequiredRam),
                         (), ())
};

/// Turns a turn number into the year shown to the player.
class Calendar {
public:
    /// Year by turn, for the turns from StartTurn to EndTurn.
    static const std::map<int, int>& Current();
    static std::map<int, int> Build(const GlobalConfig& config);
};
