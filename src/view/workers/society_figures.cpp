/*
 * Finds how the people of one society look: race, relationship, animation for a cell and head.
 * WorkerAnimationId settles conquest and the warrior races first, lets WorkOn choose by land and
 * activity, and passes the result to InOwnDress for the race's variant. Heads are drawn at random
 * once and then remembered in DrawnHeads, so a redraw does not change a face.
 */
#include "view/workers/society_figures.h"

#include "core/game_context.h"
#include "core/base/random.h"
#include "societies/relationship.h"
#include "societies/society_context.h"
#include "view/workers/worker_animation_controller.h"

namespace {

struct DrawnHeads : SessionPart<DrawnHeads> {
    std::map<std::tuple<std::string, std::string, bool>, std::string> BySocietyCellAndArms;
};

}

SocietyFigures SocietyFigures::OfPlayer()
{
    return SocietyFigures(*GameContext::Current().FindSociety("player"));
}

std::string SocietyFigures::RaceId() const
{
    // A society whose template is not found counts as one of the "varnuians".
    const SocietyInfo* info = FindIn(GameContext::Current().SocietiesInfos, _society.Record()->SocietyTemplateId);
    return info ? info->RaceId : "varnuians";
}

std::string SocietyFigures::RelationshipId() const
{
    return Relationship::IdOf(_society);
}

std::string SocietyFigures::WarrionAnimationId() const
{
    return InOwnDress("work_man_warrior");
}

std::string SocietyFigures::WorkerAnimationId(const CellContext& cell) const
{
    // During annexation or subjugation, and for these two races at any time, the warrior is shown
    // whatever the land or activity.
    const bool isConquered =
        cell.HasTask("task_annexation_society_name") || cell.HasTask("task_subjugation_society_name");
    if (isConquered || RaceId() == "nubian" || RaceId() == "asian")
        return WarrionAnimationId();
    return InOwnDress(WorkOn(cell));
}

std::string SocietyFigures::WorkOn(const CellContext& cell) const
{
    const std::string &land = cell.LandTypeId(), &activityId = _society.Record()->ActivityId;
    const bool isThicket = land == "e_thicket";
    // The order matters: wadi and water decide before the activity is looked at, so even farmers
    // fish at a river.
    if (land == "e_wadi")
        return "work_man_hunting";
    if (land == "e_purewater" || cell.LandscapeId() == "h_river")
        return "work_man_fishing";
    if (activityId == "gathering")
        return "work_man_gathering";
    // Water has been dealt with above, so this is a fishing people on dry land, and it hunts.
    if (activityId == "fishing")
        return "work_man_hunting";
    if (activityId == "farming" && !isThicket)
        return "work_man_pulling";
    if (activityId == "cattle_breeding" && !isThicket)
        return "work_man_breeding";
    // Farmers and herders in a thicket also get here. There is no ploughing in a thicket, so that
    // animation turns into gathering; an unknown activity gives the warrior.
    const SocietyActivity* activity = FindIn(GameContext::Current().SocietyActivities, activityId);
    const std::string usual = activity ? activity->WorkerAnimationId : "work_man_warrior";
    return isThicket && usual == "work_man_pulling" ? "work_man_gathering" : usual;
}

std::string SocietyFigures::InOwnDress(const std::string& animationId) const
{
    // With race "libyan", "work_man_fishing" becomes "work_man_fishing_libyan" if such a skeleton
    // exists. The player's society, and races without one, keep the common animation.
    const std::string own = animationId + '_' + RaceId();
    return !_society.PlayerSociety() && WorkerAnimationController::GetSkeletonData(own) ? own : animationId;
}

std::string SocietyFigures::GetRandomHeadId(const std::string& cellId, bool forWarrior) const
{
    const Race* race = FindIn(GameContext::Current().Races, RaceId());
    if (!race)
        return {};
    // A race without warrior heads falls back to its ordinary ones, and the key then says unarmed,
    // so the person keeps one face in both roles.
    const bool isArmed = forWarrior && !race->WarriorHeads.empty();
    const auto& heads = isArmed ? race->WarriorHeads : race->Heads;
    // The lookup makes an empty entry at the first call, and the reference lets the drawn head be
    // stored straight into it. If the race has no heads, the entry stays empty and so does the
    // answer.
    std::string& head = DrawnHeads::Instance().BySocietyCellAndArms[{_society.SocietyId(), cellId, isArmed}];
    if (head.empty() && !heads.empty())
        head = heads[Random::Instance().Presentation.Range(0, int(heads.size()))];
    return head;
}
