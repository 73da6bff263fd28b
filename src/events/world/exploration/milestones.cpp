/*
 * Rewards the player for a region that has become known, with one class for all regions and a row
 * of data for each. Begin works out the culture bonus and the title, adds a notification and, for
 * a celebration, opens the dialog straight away; otherwise ShowResult waits for the notification.
 * Title and bonus are saved, while the rest comes from the rows at the end.
 */
#include "events/engine/event.h"

namespace Events {

/// What the player gets for a region: a notice, culture too, or both with music and the dialog at once.
enum class MilestoneReward { Notice, Gift, Celebration };

/// Where a cell is not given, it is the one whose exploration has completed the region.
struct Milestone {
    // Views do not own their text. The literals of the rows last as long as the program; a
    // temporary string would not.
    std::string_view RegionKey;
    MilestoneReward Reward;
    // The dialog's button leads to CameraCell, and the land of FrescoCell decides the picture.
    std::string_view CameraCell{}, FrescoCell{};
};

/// A region has become known. Once in a game.
class RegionExplored : public GameEvent {
public:
    explicit RegionExplored(const Milestone& milestone) : _milestone(milestone) {}

    // Refuses a start both while the event runs and after it has ended, so the culture is paid
    // once.
    bool CanWeStart() override { return !IsEnd() && !IsRun(); }
    void Begin() override;
    void ShowResult();

private:
    const CellContext& CellOrCurrent(std::string_view id) const;

    Milestone _milestone; // not saved
    std::string _title;
    int _bonus = 0;

    BOOST_DESCRIBE_CLASS(RegionExplored, (GameEvent), (ShowResult), (), (_title, _bonus))
};

void RegionExplored::Begin()
{
    // The bonus depends on the turn, so it is fixed here and kept for the dialog, which may be
    // opened later. A mere notice has 0.
    _bonus = _milestone.Reward == MilestoneReward::Notice ? 0 : Global::GetCultureBonusByTurn();
    Resource("culture").Add(_bonus);
    _title = LM("exploring_completed", LM(_milestone.RegionKey));

    const bool celebrates = _milestone.Reward == MilestoneReward::Celebration;
    if (celebrates)
        PlaySoundInQueue(EventSoundType::Positive, true);
    // Method holds the name of a member listed in BOOST_DESCRIBE_CLASS, so renaming ShowResult
    // means changing the string too.
    UI().AddNotification(
        {.Icon = "icon_wedjat_blue", .Background = "menu_green", .Method = "ShowResult", .Tooltip = _title});
    if (celebrates)
        ShowResult();
}

void RegionExplored::ShowResult()
{
    // The key of the text is built from that of the title: explored_sea gives explored_sea_text.
    UI().ShowDialog({.Header = _title,
                     .Message = LM(std::string(_milestone.RegionKey) + "_text", _bonus),
                     .Fresco = Global::GetFrescoByLand(&CellOrCurrent(_milestone.FrescoCell)),
                     .Foreground = "exploring",
                     .Buttons = {{.Text = "button_move_text", .Tooltip = "ui_find_region", .Action = [this] {
                                      UI().MoveCameraTo(CellOrCurrent(_milestone.CameraCell));
                                  }}}});
}

const CellContext& RegionExplored::CellOrCurrent(std::string_view id) const
{
    if (!id.empty())
        return GC().GetCell(id);
    // The start cell serves when the row names no cell and the event was run without one.
    return CurrentCell() ? *CurrentCell() : GC().GetCell(Global::StartCell());
}

}

template const ClassInfo& ClassOf<Events::RegionExplored>();
ROW_EVENT(AbydosExplored, RegionExplored, {"explored_abydos", MilestoneReward::Notice});
ROW_EVENT(AllCityExplored, RegionExplored, {"exploring_all_city", MilestoneReward::Celebration, "ED03"});
ROW_EVENT(AllVarnuExplored, RegionExplored, {"explored_all_varnu", MilestoneReward::Celebration, "ED07"});
// This one is run without a cell, so the row names both; otherwise camera and fresco would fall
// back to the start cell.
ROW_EVENT(AllWorldExplored, RegionExplored, {"explored_all_world", MilestoneReward::Celebration, "ED07", "ED07"});
ROW_EVENT(AsiansExplored, RegionExplored, {"explored_asians", MilestoneReward::Gift});
ROW_EVENT(HierakonpolisExplored, RegionExplored, {"explored_hierakonpolis", MilestoneReward::Notice});
ROW_EVENT(LibyansExplored, RegionExplored, {"explored_libyans", MilestoneReward::Gift});
// Only the camera cell is given here, so the fresco follows the cell that completed the region.
ROW_EVENT(LowerNubiaExplored, RegionExplored, {"explored_lower_nubia", MilestoneReward::Gift, "ED11"});
ROW_EVENT(LowerVarnuExplored, RegionExplored, {"explored_lower_varnu", MilestoneReward::Notice, "ED03", "ED03"});
ROW_EVENT(NubiansExplored, RegionExplored, {"explored_nubians", MilestoneReward::Gift});
ROW_EVENT(SaqqaraExplored, RegionExplored, {"explored_all_saqqara", MilestoneReward::Gift, "MS05", "MS05"});
ROW_EVENT(SeaExplored, RegionExplored, {"explored_sea", MilestoneReward::Gift});
ROW_EVENT(SyriaExplored, RegionExplored, {"explored_syria", MilestoneReward::Gift});
ROW_EVENT(UpperNubiaExplored, RegionExplored, {"explored_upper_nubia", MilestoneReward::Gift, "ED14"});
ROW_EVENT(UpperVarnuExplored, RegionExplored, {"explored_upper_varnu", MilestoneReward::Gift, "ED09", "ED09"});
