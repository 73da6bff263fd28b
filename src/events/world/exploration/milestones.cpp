#include "events/engine/event.h"

namespace Events {

/// What the player gets for a region: a notice, culture too, or both with music and the dialog at once.
enum class MilestoneReward { Notice, Gift, Celebration };

/// Where a cell is not given, it is the one whose exploration has completed the region.
struct Milestone {
    std::string_view RegionKey;
    MilestoneReward Reward;
    std::string_view CameraCell{}, FrescoCell{};
};

/// A region has become known. Once in a game.
class RegionExplored : public GameEvent {
public:
    explicit RegionExplored(const Milestone& milestone) : _milestone(milestone) {}

    bool CanWeStart() override { return !IsEnd() && !IsRun(); }
    void Begin() override;
    void ShowResult();

private:
    const CellContext& CellOrCurrent(std::string_view id) const;

    Milestone _milestone;
    std::string _title;
    int _bonus = 0;

    BOOST_DESCRIBE_CLASS(RegionExplored, (GameEvent), (ShowResult), (), (_title, _bonus))
};

void RegionExplored::Begin()
{
    _bonus = _milestone.Reward == MilestoneReward::Notice ? 0 : Global::GetCultureBonusByTurn();
    Resource("culture").Add(_bonus);
    _title = LM("exploring_completed", LM(_milestone.RegionKey));

    const bool celebrates = _milestone.Reward == MilestoneReward::Celebration;
    if (celebrates)
        PlaySoundInQueue(EventSoundType::Positive, true);
    UI().AddNotification(
        {.Icon = "icon_wedjat_blue", .Background = "menu_green", .Method = "ShowResult", .Tooltip = _title});
    if (celebrates)
        ShowResult();
}

void RegionExplored::ShowResult()
{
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
    return CurrentCell() ? *CurrentCell() : GC().GetCell(Global::StartCell());
}

// Saved games know each milestone as a class.
#define MILESTONE(Name, ...)                                                                                           \
    class Name : public RegionExplored {                                                                               \
    public:                                                                                                            \
        Name() : RegionExplored({__VA_ARGS__}) {}                                                                      \
        BOOST_DESCRIBE_CLASS(Name, (RegionExplored), (), (), ())                                                       \
    }

using enum MilestoneReward;
MILESTONE(AbydosExplored, "explored_abydos", Notice);
MILESTONE(AllCityExplored, "exploring_all_city", Celebration, "ED03");
MILESTONE(AllVarnuExplored, "explored_all_varnu", Celebration, "ED07");
MILESTONE(AllWorldExplored, "explored_all_world", Celebration, "ED07", "ED07");
MILESTONE(AsiansExplored, "explored_asians", Gift);
MILESTONE(HierakonpolisExplored, "explored_hierakonpolis", Notice);
MILESTONE(LibyansExplored, "explored_libyans", Gift);
MILESTONE(LowerNubiaExplored, "explored_lower_nubia", Gift, "ED11");
MILESTONE(LowerVarnuExplored, "explored_lower_varnu", Notice, "ED03", "ED03");
MILESTONE(NubiansExplored, "explored_nubians", Gift);
MILESTONE(SaqqaraExplored, "explored_all_saqqara", Gift, "MS05", "MS05");
MILESTONE(SeaExplored, "explored_sea", Gift);
MILESTONE(SyriaExplored, "explored_syria", Gift);
MILESTONE(UpperNubiaExplored, "explored_upper_nubia", Gift, "ED14");
MILESTONE(UpperVarnuExplored, "explored_upper_varnu", Gift, "ED09", "ED09");

}

template const ClassInfo& ClassOf<Events::RegionExplored>();
template const ClassInfo& ClassOf<Events::AbydosExplored>();
template const ClassInfo& ClassOf<Events::AllCityExplored>();
template const ClassInfo& ClassOf<Events::AllVarnuExplored>();
template const ClassInfo& ClassOf<Events::AllWorldExplored>();
template const ClassInfo& ClassOf<Events::AsiansExplored>();
template const ClassInfo& ClassOf<Events::HierakonpolisExplored>();
template const ClassInfo& ClassOf<Events::LibyansExplored>();
template const ClassInfo& ClassOf<Events::LowerNubiaExplored>();
template const ClassInfo& ClassOf<Events::LowerVarnuExplored>();
template const ClassInfo& ClassOf<Events::NubiansExplored>();
template const ClassInfo& ClassOf<Events::SaqqaraExplored>();
template const ClassInfo& ClassOf<Events::SeaExplored>();
template const ClassInfo& ClassOf<Events::SyriaExplored>();
template const ClassInfo& ClassOf<Events::UpperNubiaExplored>();
template const ClassInfo& ClassOf<Events::UpperVarnuExplored>();
