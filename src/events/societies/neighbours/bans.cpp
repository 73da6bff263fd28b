/*
 * Lets a people of the land map close a region to the player, and tells when that is over.
 * SocietyBan draws the region in CanWeStart; Begin then worsens relations, puts a ban task of
 * random length on that region and breaks off dealings with the whole people. SocietyBanEnded
 * reports the end, and both share LastBanEnded so that one people is not announced twice in a row.
 */
#include "events/engine/event.h"
#include "societies/diplomacy/gifts.h"
#include "societies/diplomacy/talks.h"
#include "societies/diplomacy/trade.h"
#include "societies/society_context.h"
#include "societies/troubles/cell_states.h"
#include "societies/troubles/region_population.h"

namespace Events {

namespace {

/// Bans on two regions of one people end with one notice.
struct LastBanEnded : SessionPart<LastBanEnded> {
    // The people whose ban was last reported as over. Empty means that the next end is told,
    // whoever it concerns.
    std::string SocietyId;
};

bool MayShutItsGates(const CellContext& cell)
{
    // HasSociety is tested before the society is dereferenced below. A ban closes only its own
    // region to a further one, so the same people can be drawn again through another region.
    if (!cell.IsExplored() || !cell.HasSociety() || cell.HasTask(SocietyBanTaskTemplate::TaskName))
        return false;
    const SocietyContext& society = *cell.SocietyContext();
    return society.IsOrdinary() && society.IsIndependent() && !society.PlayerRelationship().IsFriendly();
}

void SendGuestsHome(const SocietyContext& society)
{
    // Covers each region of the people, not just the banned one, but cancels only the four kinds
    // of dealings named here. Other active tasks run on, the ban itself among them.
    for (CellContext* cell : GameContext::Current().FindCellsWithSociety(society.SocietyId()))
        if (const auto task = cell->ActiveEffectTask())
            if (IsOneOf(task->Name(),
                        {ImproveRelationWithSocietyTaskTemplate::TaskName, TradeSocietyTaskTemplate::TaskName,
                         JoinSocietyTaskTemplate::TaskName, ImproveRegionPopulation::TaskName}))
                cell->CancelTask(task, true, true);
}

}

/// A free people of the land map that is no friend of the player's forbids all dealings for many turns.
class SocietyBan : public CountedEvent {
public:
    bool CanWeStart() override
    {
        const auto candidates = GC().Varnu->CellsWhere(MayShutItsGates);
        if (candidates.empty())
            return false;
        // The draw is among regions, so a people with three open regions is in it three times. It
        // needs a list that is not empty, hence the check above.
        const CellContext& cell = *RandomElement(candidates);
        _cellId = cell.ID();
        _targetId = cell.SocietyId();
        return true;
    }

    void Begin() override
    {
        Duration = 1;
        // Forgets the last report, so that the end of this ban is told even if the same people was
        // the last one named.
        LastBanEnded::Instance().SocietyId.clear();
        CellContext* cell = GC().FindCell(_cellId);
        SocietyContext* target = GC().Societies().Find(_targetId);
        if (!cell || !target)
            return;

        _region = Global::GetRegionName(_cellId);
        _debuffDuration = Global::Random(20, 41);
        target->PlayerRelationship().AddLevel(-_realtionsDebuff);
        // The drawn length becomes the task's complexity, and the same number is kept for the
        // dialog.
        FadeInTask(std::make_shared<SocietyBanTaskTemplate>(*cell), *cell, EventSoundType::TaskNegative,
                   [this](CellTask& task) { task.Complexity = _debuffDuration; });
        SendGuestsHome(*target);
        AnnounceLater({.Icon = target->CultIconId(),
                       .Background = "menu_red",
                       .Method = "ShowDialog",
                       .Tooltip = "event_society_ban_title"},
                      EventSoundType::Negative);
    }

    void ShowDialog()
    {
        // The people may be gone by the time the player opens the news; then no dialog appears.
        const SocietyContext* target = GC().FindSociety(_targetId);
        if (!target)
            return;
        const std::string name = target->CultOnlyName();
        UI().ShowDialog(
            {.Header = "event_society_ban_title",
             .Message = LM("event_society_ban_text", name, _region, _realtionsDebuff, _debuffDuration, Duration),
             .Fresco = target->RelationsFrescId(),
             .Buttons = {{.Text = "button_move_text",
                          .Tooltip = LM("event_society_strengthening_button_tooltip", name),
                          .Method = "Move"}}});
    }

    void Move()
    {
        if (const CellContext* cell = GC().FindCell(_cellId))
            UI().MoveCameraTo(*cell);
    }

private:
    std::string _cellId, _targetId, _region;
    // Kept positive because the dialog shows it as it is; Begin negates it, so relations change by
    // -10.
    int _realtionsDebuff = 10;
    int _debuffDuration = 0;

    BOOST_DESCRIBE_CLASS(SocietyBan, (CountedEvent), (ShowDialog, Move), (),
                         (_cellId, _targetId, _region, _realtionsDebuff, _debuffDuration))
};

/// Tells that the ban on the event's cell has run out.
class SocietyBanEnded : public GameEvent {
public:
    void Begin() override
    {
        const CellContext* cell = CurrentCell();
        std::string& lastTold = LastBanEnded::Instance().SocietyId;
        // If two regions of one people come free one after the other, the first sets the shared id
        // and the second finds its own id there and stays silent.
        if (!cell || !cell->HasSociety() || cell->SocietyId() == lastTold)
            return;
        lastTold = cell->SocietyId();
        const SocietyContext& society = *cell->SocietyContext();
        UI().AddNotification({.Icon = society.CultIconId(),
                              .Background = "menu_green",
                              .Method = "Move",
                              .Tooltip = LM("event_society_ban_ended", society.CultOnlyName())});
    }

    void Move()
    {
        if (const CellContext* cell = CurrentCell())
            UI().MoveCameraTo(*cell);
    }

    BOOST_DESCRIBE_CLASS(SocietyBanEnded, (GameEvent), (Move), (), ())
};

}

template const ClassInfo& ClassOf<Events::SocietyBan>();
template const ClassInfo& ClassOf<Events::SocietyBanEnded>();
