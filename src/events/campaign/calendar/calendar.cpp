/*
 * Starts the story's events by comparing the current turn with tables of dates. Calendar::Step
 * walks the tables in a fixed order: history, lessons, the trials of the full campaign, then
 * events of the land. An entry passes through RunOn, which wants the exact turn, a known event and
 * a fulfilled condition. Two trials bypass the tables, because they can be skipped with an
 * announcement of their own. Nothing is remembered about past turns, so an entry whose condition
 * fails on its turn is not tried again.
 */
#include "events/campaign/calendar/calendar.h"

#include "events/engine/event.h"

namespace Events {

namespace {

/// An event that belongs to one turn. A turn that is jumped over brings nothing late.
struct Date {
    int Turn;
    std::string_view EventId;
    bool (*IsDue)(GameEvent& event) = nullptr; // always, without one
    std::string_view CellId{};
};

// Relies on the flag that Calendar::Begin copies from the game, so the calendar has to begin
// before the first dates are checked.
bool IsTutorialOff(GameEvent&)
{
    return !Global::GlobalsEvent().tutorial_mode;
}

bool IsChinese(GameEvent&)
{
    return LocalizationManager::CurrentLanguage() == "zh_CN";
}

// Guards the three Weakening dates. The trial is entered for turn 108, so on 109, 112 and 115 they
// come just as long as it is still active.
bool IsNarmerAtWar(GameEvent&)
{
    return GameEventController::Instance().IsEventActive("VarnuUnionTrial");
}

bool IsCivilWarHeld(GameEvent&)
{
    // A trial that was announced as skipped stays so, though the early quests may have been finished since.
    const GameContext& game = GameContext::Current();
    // Passed over means that the preparation came to its end and the separatism never ran. Both
    // CivilWarVarnuDivision and CivilWarTrial ask this, so they are dropped together unless the
    // answer changes between their two turns.
    const bool wasPassedOver = game.WasEventEnded("CivilWarPrepare") && !game.WasEventRun("CivilWarSeparatism");
    return !wasPassedOver && !game.IsTrialSkipped() && !Global::GlobalsEvent().CivilWarSkipped;
}

bool HasVisitors(GameEvent&)
{
    return Global::GameParamSelected("mode_ufo");
}

// True in any game but the sandbox, which is wider than the "company_full" that Step demands for
// the trials.
bool IsCampaign(GameEvent&)
{
    return !Global::GameParamSelected("company_sandbox");
}

// clang-format off
constexpr Date HistoryDates[] = {
    {5, "HistoryFirstVarnuChiefdom", IsTutorialOff},
    {9, "HistoryFirstCannanContact", IsTutorialOff},
    {12, "HistoryFirstNationDivision"},
    {20, "HistoryHierakonpolisGoldenAge"},
    {32, "HistoryAbydos"},
    {40, "HistoryUpperVarnuWars"},
    {52, "HistoryLargeAnimalsExtintion"},
    {60, "HistoryHorusPath"},
    {74, "HistoryCuneiformInvention"},
    {85, "HistoryLowerNubiaGoldenAge"},
    {104, "HistoryLowerNubiaRaids"},
    {110, "HistoryCoptColossus"},
    {120, "HistoryHumanSacrifice"},
    {133, "HistoryAegeanSeaSettlements"},
    {139, "HistoryHorusAndSethMyth"},
    {161, "HistoryReligiousHolydays"},
    {163, "HistoryLevantCities"},
    {168, "HistoryNubiaDegradation"},
    {202, "HistoryMinoanPeriod"},
    {215, "HistoryYellowImperior", IsChinese},
    {224, "HistoryPuntExpedition"},
    {225, "HistoryUrusCityBanner"},
    {235, "HistoryAncientPapyrus"},
    {240, "HistoryGreatIndusCity"},
    {242, "HistoryFirstSunCalendar"},
    {246, "HistoryMankaureAndHisWife"},
    {250, "HistoryStonehenge"},
    {256, "HistoryPrassetChronicle"},
    {261, "HistoryPharaohTitle"},
    {263, "HistoryTombTri"},
    {264, "HistoryCannanTribes"},
    {265, "HistoryLowerNubiaNewCulture"},
    {266, "HistoryCarelessRaur"},
    {270, "HistoryOsirisCultGrowth"},
    {268, "HistoryMesopotamiaLaws"},
    {276, "HistorySeneb"},
    {278, "HistorySargon"},
    {282, "HistoryPepiPygmy"},
    {284, "HistoryAfricaCanal"},
    {290, "HistoryChinaMisery"},
    {292, "HistoryIndusExodus"},
    {295, "HistoryAkkadEmpire"},
};

/// Each decides by itself what it does when the tutorial is off.
constexpr Date LessonDates[] = {
    {2, "Tutorial2StartExploring"},
    {2, "TutorialMapCamera"},
    {2, "Tutorial2StartExploringNotification"},
    {3, "Tutorial3PlaceWorker"},
    {3, "Tutorial3PlaceWorkerNotification"},
    {4, "Tutorial4CreateWorker"},
    {6, "Tutorial6AnimalsNotification"},
    {7, "Tutorial7LearnTech"},
    {8, "Tutorial8Society"},
    {9, "Tutorial9WorshipCult"},
    {10, "Tutorial10Autosave"},
    {10, "Tutorial10SocietyTrade"},
    {12, "Tutorial12Gods"},
    {15, "Tutorial15Rot"},
};

// Entries with CanStart leave the decision to the event's own rules. CivilWarVarnuDivision is tied
// to the trial it precedes: 189 - 1 = 188, and it moves along when CampaignTurns::CivilWarTrial
// changes. ReformsTrial and FirstIntermediatePeriod are absent on purpose; listing them here would
// start them a second time beside RunOrSkip.
constexpr Date TrialDates[] = {
    {33, "PrepareCultureUnion"},
    {61, "PrepareVarnuConquer"},
    {CampaignTurns::RandomRaidsInDelta, "RandomRaidsInDelta"},
    {80, "LowerVarnuIndependency", GameEventController::CanStart},
    {100, "LowerVarnuStrengthening", GameEventController::CanStart},
    {106, "RiseOfNarmer", GameEventController::CanStart},
    {107, "UltimatumOfNarmer", GameEventController::CanStart},
    {CampaignTurns::VarnuUnionTrial, "VarnuUnionTrial", GameEventController::CanStart},
    {109, "Weakening", IsNarmerAtWar},
    {112, "Weakening", IsNarmerAtWar},
    {115, "Weakening", IsNarmerAtWar},
    {148, "RoyalCrisisPrepare"},
    {179, "CivilWarPrepare"},
    {CampaignTurns::CivilWarTrial - 1, "CivilWarVarnuDivision", IsCivilWarHeld},
    {CampaignTurns::CivilWarTrial, "CivilWarTrial", IsCivilWarHeld},
    {253, "RaChildrenReforms"},
    {257, "BadReforms"},
    {279, "RiseOfPepi"},
    {CampaignTurns::PrepareDrought, "PrepareDrought"},
};

// Checked in every kind of game, so an entry that must not appear everywhere needs a condition of
// its own. An event may stand here several times, as NewSettlers does every 15 turns or
// BloomingRegion with a different cell each time.
constexpr Date LandDates[] = {
    {5, "AlienYoke", HasVisitors},
    {58, "NewSettlers"},
    {73, "NewSettlers"},
    {88, "NewSettlers"},
    {268, "BloomingRegion", nullptr, "ED08"},
    {276, "BloomingRegion", nullptr, "ED10"},
    {296, "BloomingRegion", nullptr, "ED04"},
    {302, "SeaRaidersPrepare", IsCampaign},
};
// clang-format on

}

/// The clock of the story: it brings on each turn what belongs to it.
class Calendar : public GameEvent {
public:
    // Taken once at the start; the dates go by this copy from then on.
    void Begin() override { Global::GlobalsEvent().tutorial_mode = GC().IsTutorialOn(); }
    // The story has no last turn here, so the calendar does not end itself.
    bool IsEnded() override { return false; }

    void Step() override
    {
        RunHistoricalEvents();
        // This date is built on each step because its turn is held in a global and can differ
        // between games. The lambda captures nothing, which lets it stand as the plain function
        // pointer in Date.
        RunOn({Global::GlobalsEvent().MenesProjectsTurn, "MenesProjects",
               [](GameEvent& quest) { return !quest.IsEnd(); }});
        RunDates(LessonDates);
        if (Global::GameParamSelected("company_full"))
            RunTrials();
        RunDates(LandDates);
        if (HasTempleOnEveryHill())
            RewardAchieve("BUILD_ONETYPE");
    }

private:
    void RunOn(const Date& date)
    {
        if (GC().Turn() != date.Turn)
            return;
        // The event is looked up before IsDue is asked, since the condition receives it by
        // reference. An id that FindEvent does not know is passed over silently.
        const auto event = GC().FindEvent(date.EventId);
        if (event && (!date.IsDue || date.IsDue(*event)))
            GC().RunEvent(date.EventId, GC().FindCell(date.CellId));
    }

    void RunDates(std::span<const Date> dates)
    {
        // The whole table is read, so it need not be sorted: HistoryDates has 270 before 268.
        // Entries of one turn run in the order they are written, as the three lessons of turn 2
        // do.
        for (const Date& date : dates)
            RunOn(date);
    }

    void RunHistoricalEvents() { RunDates(HistoryDates); }

    void RunTrials()
    {
        RunDates(TrialDates);
        // The warning falls on turn 103, before RiseOfNarmer is due on 106, so it asks whether
        // that event can start.
        if (GameEventController::CanStart("RiseOfNarmer"))
            Herald(CampaignTurns::VarnuUnionTrial, "icon_weapons", "trial_varnu_union_prepare_notification");
        Herald(CampaignTurns::ReformsTrial, "icon_regalia", "trial_reforms_prepare_notification");
        RunOrSkip({CampaignTurns::ReformsTrial, "ReformsTrial"}, "score_dramatic_reforms", false);
        RunOrSkip({CampaignTurns::FirstIntermediatePeriod, "FirstIntermediatePeriod"},
                  "trial_first_intermediate_period_title", true);
    }

    void Herald(int trialTurn, const char* icon, std::string_view textKey)
    {
        constexpr int TurnsAhead = 5;
        // Matches a single turn, so the notice appears once: for ReformsTrial on 265 - 5 = 260.
        // The same 5 goes into the text, which keeps the words and the date in step.
        if (GC().Turn() == trialTurn - TurnsAhead)
            UI().AddNotification({.Icon = icon, .Background = "menu_violet", .Tooltip = LM(textKey, TurnsAhead)});
    }

    /// A people that has not finished its early quests is not put to the trial.
    void RunOrSkip(const Date& trial, std::string_view nameKey, bool endsTheGame)
    {
        // On turn 265 a skipped ReformsTrial goes to SkipTrial and the event is not run. On other
        // turns the call falls through to RunOn, which does nothing.
        if (GC().Turn() == trial.Turn && GC().IsTrialSkipped())
            GC().SkipTrial(nameKey, endsTheGame);
        else
            RunOn(trial);
    }

    bool HasTempleOnEveryHill() const
    {
        const auto hills = GC().City->CellsWhere(
            [](const CellContext& cell) { return cell.LandscapeId() == Consts::LandscapeType::Hills; });
        // The test for empty is needed because all_of is true for an empty range; a city without
        // hills would otherwise earn the achievement.
        return !hills.empty() && std::ranges::all_of(hills, [](const CellContext* hill) {
            return hill->HasTask(Consts::Builds::Temple);
        });
    }

    BOOST_DESCRIBE_CLASS(Calendar, (GameEvent), (), (), ())
};

}

// Calendar is defined in this source alone, so its ClassOf has to be instantiated where the full
// class is visible.
template const ClassInfo& ClassOf<Events::Calendar>();
