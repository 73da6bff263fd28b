/*
 * Runs the founding of the capital, from the opening bonuses through two building sites to the
 * rewards and the quests that follow. Begin resets the state and queues Begin2, which places both
 * sites and starts the countdown that Step keeps for gifts of resources. Each wonder has its own
 * completion event further down, and both report back through CompeteWonder, whose flags decide
 * when the quest is over. End then hands out the results and queues End2, which starts the tomb
 * quests. A start by cheat places no sites and counts as ended from the outset.
 */
#include "events/campaign/wonders/menes_projects.h"

#include "events/campaign/wonders/completion_choices.h"
#include "events/campaign/wonders/wonder_quest.h"
#include "events/engine/event.h"
#include "events/engine/interface/page_buttons.h"
#include "events/world/economy/inefficiency.h"
#include "events/story/quests/new_kingdom.h"
#include "events/story/union/union_trial.h"
#include "societies/society_context.h"
#include "tasks/improvements/wonders/wonder_kind.h"

namespace Events {

namespace {

constexpr auto WhiteWallCell = "MH03", TempleCell = "MH04";
constexpr int WaterfloodDebuff = 30; // percent
constexpr int CapitalFoodBonus = 1;

// Pairs the event of an era with the tomb quest that End2 may start for it.
constexpr struct {
    std::string_view Era, Quest;
} TombsOfEras[] = {
    {"FirstDynasty", "FirstDynastyPyramids"},
    {"SecondDynasty", "SecondDynastyPyramids"},
    {"ThirdDynasty", "ThirdDynastyPyramid"},
};

int TurnsToHelp()
{
    return Global::Random(4, 7);
}

}

void MenesProjects::Begin()
{
    _whiteWallCompleted = _templeCompleted = false;
    _palaceTurn = _templeTurn = _toNextHelpTurns = 0;
    _cultureBonusText.clear();
    // A debuff of 30 percent gives (100 - 30) / 100.0f = 0.7. The float divisor matters, since
    // integer division would give 0.
    Global::GlobalsEvent().WaterfloodChance = (100 - WaterfloodDebuff) / 100.0f;
    Global::AbsolutBonusSet(*this, "food", CapitalFoodBonus, "events");
    PlaySoundInQueue(EventSoundType::Popup, true);
    UI().ShowDialog({.Header = "quest_new_capital_start_title",
                     .Message = LM("quest_new_capital_start_text", WaterfloodDebuff, CapitalFoodBonus),
                     .Fresco = "pharaoh_speak"});
    // With the cheat IsEnded is already true, so no sites are placed and no countdown is started.
    if (!StartedByCheat)
        UI().ExecuteInQueue("Begin2");
}

void MenesProjects::Begin2()
{
    CreatePyramidTask(WhiteWallId, WhiteWallCell);
    CreatePyramidTask(TempleId, TempleCell);
    // The culture output is read before the bonus is set, so the bonus equals one turn's
    // production as it stood without it. The sentence about it is kept in a field because
    // ShowDialog repeats it on later turns, when production may have changed. Without the ended
    // trial the field stays empty, as Begin left it.
    if (GC().GetEvent<NewKingdom>()->VarnuUnionTrialEnded) {
        const int culture = Global::GetCultureProductionByTurn();
        Global::AbsolutBonusSet(*this, "culture", culture, "events");
        _cultureBonusText = LM("quest_new_capital_culture_bonus", culture);
    }
    // The countdown starts only now, together with the sites, and replaces the zero from Begin.
    _toNextHelpTurns = TurnsToHelp();
    Announce({.Icon = "icon_walls",
              .Background = "menu_gold",
              .Method = "ShowDialog",
              .Tooltip = "quest_new_capital_title"});
}

void MenesProjects::CreatePyramidTask(std::string_view wonderId, std::string_view cellId)
{
    CellContext& cell = GC().GetCell(cellId);
    UI().MoveCameraTo(cell);
    PlaceWonderSite(*this, *GC().GetUserWonder(wonderId), cell);
}

void MenesProjects::ShowDialog()
{
    // The button keeps the bare pointer to the cell id, which stays valid after this method
    // returns because both ids are string literals. Pass no temporary text here.
    const auto find = [this](const char* text, const char* cellId) {
        return DialogButton{.Text = text, .Tooltip = "quest_new_capital_button_tooltip", .Action = [this, cellId] {
                                UI().MoveCameraTo(GC().GetCell(cellId), 1.5f);
                            }};
    };
    UI().ShowDialog({.Header = "quest_new_capital_title",
                     .Message = LM("quest_new_capital_text", _cultureBonusText, Wonders::Title(TempleId)),
                     .Fresco = "pharaoh_speak",
                     .Buttons = {find("quest_new_capital_temple_text", TempleCell),
                                 find("quest_new_capital_palace_text", WhiteWallCell), MeaningButton("ShowMeaning")}});
}

void MenesProjects::ShowMeaning()
{
    UI().ShowDialog({.Header = "quest_new_capital_title",
                     .Message = "quest_new_capital_info_text",
                     .Fresco = "pharaoh_speak",
                     .Buttons = {BackButton("ShowDialog")}});
}

void MenesProjects::Step()
{
    // The counter is lowered first and then compared, so a draw of 4 brings help on the fourth
    // step. A new draw follows at once, which makes the gifts repeat for as long as the quest is
    // stepped.
    if (--_toNextHelpTurns != 0)
        return;
    _toNextHelpTurns = TurnsToHelp();
    Help();
}

void MenesProjects::Help()
{
    // Both amounts are drawn once and kept, so the dialog names exactly what was added.
    const int production = Global::Random(7, 19);
    const int luxury = Global::Random(5, 11);
    Resource("production").Add(production);
    Resource("luxury").Add(luxury);
    PlaySoundInQueue(EventSoundType::Popup, true);
    UI().ShowDialog({.Header = "quest_new_capital_help_title",
                     .Message = LM("quest_new_capital_help_text", production, luxury),
                     .Fresco = "colonization_by_land"});
}

// Records that a wonder stands and on which turn. IsEnded needs both flags, and End compares the
// two turns.
void MenesProjects::CompeteWonder(std::string_view wonderId)
{
    // Any id other than the wall's is booked as the temple. The turn of the wall goes into
    // _palaceTurn.
    const bool isWall = wonderId == WhiteWallId;
    (isWall ? _whiteWallCompleted : _templeCompleted) = true;
    (isWall ? _palaceTurn : _templeTurn) = GC().Turn();
    UI().AddNotification(WonderCompletedNotice(GetIn(GC().DefaultWonders, wonderId), "ShowDialog"));
    GC().NotifySubscribers();
}

void MenesProjects::End()
{
    GameEventController& events = GameEventController::Instance();
    // True when both wonders were finished on the same turn. A start by cheat leaves both turns at
    // 0, which would also be equal, so it has to be excluded.
    if (_templeTurn == _palaceTurn && !StartedByCheat)
        RewardAchieve("QUEST_5");
    GC().GetCell(Consts::Cells::Capital)
        .AddPopulationModifier(GetIn(GC().StrategicImprovementUpgrades, "capital").Percent);
    PlaySoundInQueue(EventSoundType::Positive, true);
    ShowResult();
    Global::GlobalsEvent().NewKingdom_DisableWarActions = false;
    // The flag is set only while that event is active.
    if (events.IsEventActive("VarnuUnionTrialFailed"))
        GC().GetEvent<VarnuUnionTrialFailed>()->MenesProjectEnded = true;
    ControlSocieties();
    GC().GetEvent<Inefficiency>()->OnMenesProjectsEnded();
    // Queued rather than called, so the tomb quests do not start in the middle of End.
    UI().ExecuteInQueue("End2");
}

// Brings each society found on the Varnu cells under control, gives it the cult of Horus and
// explores its cells.
void MenesProjects::ControlSocieties()
{
    std::vector<std::string> controlled;
    for (const CellContext* cell : GC().GetCells(Consts::Cells::Varnu)) {
        // A society can hold several of these cells. Its id is remembered on the first one, so the
        // changes below are made once for each society.
        if (!cell->HasSociety() || IsOneOf(cell->SocietyId(), controlled))
            continue;
        controlled.push_back(cell->SocietyId());
        SocietyContext& society = *cell->SocietyContext();
        society.SetControlType(SocietyControlType::Controlled);
        society.SetCultId(Consts::Cults::Horus);
        society.ExploreAllCells(true);
    }
}

void MenesProjects::ShowResult()
{
    UI().ShowDialog({.Header = "quest_new_capital_result_title",
                     .Message = LM("quest_new_capital_result_text", Wonders::Title(TempleId)),
                     .Fresco = "priests_procession",
                     .Buttons = {MeaningButton("ShowResultMeaning")}});
}

void MenesProjects::ShowResultMeaning()
{
    UI().ShowDialog({.Header = "quest_new_capital_result_info_title",
                     .Message = "quest_new_capital_result_info_text",
                     .Fresco = "priests_procession",
                     .Buttons = {BackButton("ShowResult")}});
}

void MenesProjects::End2()
{
    // An era whose event has a Duration of 1 or less gets no tomb quest. The Memphis stone quest
    // below is run whatever the eras say.
    for (const auto& [era, quest] : TombsOfEras)
        if (GC().FindEvent(era)->Duration > 1)
            GC().RunEvent(quest);
    GC().RunEvent("QuestMemphisStone");
}

/// Is the white wall a fortress for the living or a tomb for the king?
class WhiteWallCompleted : public WonderChoice {
public:
    WhiteWallCompleted() : WonderChoice("wonder_white_wall_completed", "priests_procession") {}

    // Each answer carries the name of the method that handles it and the bonus it promises. The
    // handlers use the same constants, so the offer and the effect cannot drift apart.
    void End() override { Ask({Answer("fortress", "Fortress", CultureBonus), Answer("tomb", "Tomb", MaatBonus)}); }

    void Fortress()
    {
        Global::AbsolutBonusSet(*this, "culture", CultureBonus, "events");
        Confirm("fortress", CultureBonus);
    }

    void Tomb()
    {
        Global::AbsolutBonusSet(*this, "authority", MaatBonus, "events");
        Confirm("tomb", MaatBonus);
    }

    // The wall is reported to the main quest here and not in the handlers. Without this call
    // _whiteWallCompleted stays false and the quest cannot end by building.
    void NextWonder() override { GC().GetEvent<MenesProjects>()->CompeteWonder(MenesProjects::WhiteWallId); }

private:
    static constexpr int CultureBonus = 5, MaatBonus = 1;

    BOOST_DESCRIBE_CLASS(WhiteWallCompleted, (WonderChoice), (Fortress, Tomb), (), ())
};

// The temple offers no choice, so its bonus, its dialog and its report to the main quest all
// happen in Begin.
class MainTempleCompleted : public GameEvent {
public:
    void Begin() override
    {
        constexpr int MaatBonus = 1;
        Global::AbsolutBonusSet(*this, "authority", MaatBonus, "builds");
        PlaySoundInQueue(EventSoundType::Popup, true);
        UI().ShowDialog({.Header = LM("wonder_completed_notification", Wonders::Title(MenesProjects::TempleId)),
                         .Message = LM("wonder_completed_text_main_temple", MaatBonus),
                         .Fresco = "priests_offering_dead"});
        GC().GetEvent<MenesProjects>()->CompeteWonder(MenesProjects::TempleId);
    }

    BOOST_DESCRIBE_CLASS(MainTempleCompleted, (GameEvent), (), (), ())
};

}

template const ClassInfo& ClassOf<Events::MenesProjects>();
template const ClassInfo& ClassOf<Events::WhiteWallCompleted>();
template const ClassInfo& ClassOf<Events::MainTempleCompleted>();
