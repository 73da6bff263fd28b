/*
 * Turns the race, activity and land of a society into the ids of its pictures: village fresco,
 * relation, raid and slave frescoes, figure animations and heads. The frescoes come from the
 * constant tables, searched by race. For figures, WorkOn judges the cell and the activity, and
 * WorkerAnimationId then decides whether race changes the result. Heads are drawn at random, but
 * kept by cell id, so later calls for the same cell return the same one.
 */
#include "core/base/consts.h"
#include "core/base/log.h"
#include "core/base/random.h"
#include "core/game_context.h"
#include "societies/society_context.h"
#include "world/task_names.h"

namespace {

using People = Consts::SocietyTemplate;
using Living = Consts::SocietyActivities;

/// The first row that fits counts; what is empty fits all.
constexpr struct {
    // Order matters: a narrow row must stand above a broader one of the same race. Libyans who
    // farm in a wadi get "village_libyan_desert", because the landscape rows come before the
    // farming row. RaceId is compared directly, so an empty one would not match every race.
    std::string_view RaceId, LandscapeId, ActivityId, FrescoId;
} Villages[] = {
    {People::Libyans, Consts::LandscapeType::Highlands, "", "village_libyan_desert"},
    {People::Libyans, Consts::LandscapeType::Wadi, "", "village_libyan_desert"},
    {People::Libyans, "", Living::CattleBreeding, "village_libyan"},
    {People::Libyans, "", Living::Farming, "village_libyan_farmers"},
    {People::Libyans, "", Living::Fishing, "village_libyan_fishers"},
    {People::Libyans, "", "", "village_libyan_primitives"},
    {People::Asians, Consts::LandscapeType::Desert, "", "village_asian_desert"},
    {People::Asians, "", "", "village_asian"},
    {People::Nubians, Consts::LandscapeType::Desert, "", "village_nubian_desert"},
    {People::Nubians, "", Living::CattleBreeding, "village_nubian_breeders"},
    {People::Nubians, "", "", "village_nubian"},
};

struct RaceFrescoes {
    std::string_view RaceId, Relations, Raid, Slaves;
};
// The first row doubles as the fallback of FrescoOf, so it must stay first and have no empty
// column.
constexpr RaceFrescoes Frescoes[] = {
    {People::Varnuians, "varnuian_and_varnuian_2", "raid_varnuian", "slaves_varnuian"},
    {People::Nubians, "varnuian_and_nubians_2", "raid_nubian_2", "slaves_nubian"},
    {People::Asians, "varnuian_and_asians_2", "raid_asian_2", "slaves_asian"},
    {People::Libyans, "varnuian_and_libyan_2", "raid_lybian_2", "slaves_lybian"},
    {"seapeople", "", "", "slaves_seapeople"},
};

// The member pointer picks the column, so one search serves all three subjects. An unknown race or
// an empty column logs a warning and takes the first row: "seapeople" has its own slave fresco but
// gets "raid_varnuian" for a raid.
std::string FrescoOf(const std::string& raceId, std::string_view RaceFrescoes::*subject)
{
    const RaceFrescoes* row = std::ranges::find(Frescoes, raceId, &RaceFrescoes::RaceId);
    if (row == std::end(Frescoes) || (row->*subject).empty()) {
        LogWarning("Failed to find fresc for race: " + raceId);
        row = Frescoes;
    }
    return std::string(row->*subject);
}

constexpr std::string_view Warrior = "work_man_warrior", Gatherer = "work_man_gathering",
                           Ploughman = "work_man_pulling";

// Land is judged before activity, so a wadi or water decides even for a society without one. The
// result may view a string inside the activity; copy it before the activity can change.
std::string_view WorkOn(const CellContext& cell, const SocietyActivity* activity)
{
    const std::string& land = cell.LandTypeId();
    const bool isThicket = land == Consts::LandType::Thicket;
    if (land == Consts::LandType::Wadi)
        return "work_man_hunting";
    if (land == Consts::LandType::Purewater || cell.LandscapeId() == Consts::LandscapeType::River)
        return "work_man_fishing";
    if (!activity)
        return Warrior;
    if (activity->Id == Living::Gathering)
        return Gatherer;
    if (activity->Id == Living::Fishing)
        return "work_man_hunting";
    if (activity->Id == Living::Farming && !isThicket)
        return Ploughman;
    if (activity->Id == Living::CattleBreeding && !isThicket)
        return "work_man_breeding";
    // Farmers and breeders on a thicket also end up here, since the two tests above exclude it.
    // Nobody ploughs a thicket: "work_man_pulling" becomes "work_man_gathering" there, and other
    // animations stay as the activity gives them.
    return isThicket && activity->WorkerAnimationId == Ploughman ? Gatherer
                                                                 : std::string_view(activity->WorkerAnimationId);
}

}

std::string SocietyContext::RaceId() const
{
    return Info() ? Info()->RaceId : std::string(People::Varnuians);
}

std::string SocietyContext::CultIconId() const
{
    return Cult() && !NonColonized() ? Cult()->IconId() : "icon_savages";
}

std::string SocietyContext::FrescoId() const
{
    // Without an origin cell the landscape is empty, which fits just the rows that name none.
    const CellContext* origin = GetSocietyOriginCell();
    const auto fits = [](std::string_view wanted, const std::string& id) { return wanted.empty() || wanted == id; };
    for (const auto& [raceId, landscapeId, activityId, frescoId] : Villages)
        if (raceId == RaceId() && fits(landscapeId, origin ? origin->LandscapeId() : "")
            && fits(activityId, ActivityId()))
            return std::string(frescoId);
    return "village_varnuian";
}

std::string SocietyContext::RelationsFrescId() const
{
    return FrescoOf(RaceId(), &RaceFrescoes::Relations);
}

std::string SocietyContext::GetRaidFrescId() const
{
    return FrescoOf(RaceId(), &RaceFrescoes::Raid);
}

std::string SocietyContext::GetSlaveFrescId() const
{
    return FrescoOf(RaceId(), &RaceFrescoes::Slaves);
}

std::string SocietyContext::WarrionAnimationId() const
{
    return std::string(Warrior) + (RaceId() == People::Varnuians ? "" : '_' + RaceId());
}

std::string SocietyContext::WorkerAnimationId(const CellContext& cell, bool onlyVarnuianRace) const
{
    const bool isInvaded =
        cell.HasTask("task_annexation_society_name") || cell.HasTask("task_subjugation_society_name");
    // The two tasks are tested first and outrank both the work on the cell and onlyVarnuianRace.
    if (isInvaded || (!onlyVarnuianRace && IsOneOf(RaceId(), {People::Nubians, People::Asians})))
        return WarrionAnimationId();
    const std::string_view work = WorkOn(cell, Activity());
    // WorkOn yields the bare warrior id; the race suffix is added here unless Varnuian figures are
    // asked for.
    if (work == Warrior && !onlyVarnuianRace)
        return WarrionAnimationId();
    // Of all other races only Libyans are seen at work.
    const bool isLibyan = RaceId() == People::Libyans && !onlyVarnuianRace;
    return std::string(work) + (isLibyan ? "_libyan" : "");
}

std::string SocietyContext::GetRandomHeadId(const std::string& cellId, bool forWarrior) const
{
    const Race* race = FindIn(GameContext::Current().Races, RaceId());
    if (!race)
        return {};
    // A race without warrior heads gives its warriors common heads, and these are then kept in the
    // workers' store.
    const bool isArmed = forWarrior && !race->WarriorHeads.empty();
    const auto& heads = isArmed ? race->WarriorHeads : race->Heads;
    // The reference makes an empty entry on first use. While it is empty a head is drawn, so a
    // race that has no heads yields an empty string and is asked again next time. The draw relies
    // on Range leaving out its upper bound, as size() is no valid index.
    std::string& head = (isArmed ? _warriorsHeads : _workersHeads)[cellId];
    if (head.empty() && !heads.empty())
        head = heads[Random::Instance().Presentation.Range(0, static_cast<int>(heads.size()))];
    return head;
}
