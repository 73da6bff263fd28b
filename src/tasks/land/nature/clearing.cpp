/*
 * Decides which work clears which nature task. The effect looks up the name of the task in a table
 * and calls the entry's starter with the cell and that name. Most starters fill in a general kind
 * of work from clearing_work.h and hand it the parent's name, so that the work can remove the
 * parent when it is done; the others start a kind that needs no such name. Rewards and durations
 * are settled at the start, when the new task is created.
 */
#include "tasks/land/nature/clearing.h"

#include "core/base/random.h"
#include "tasks/land/hazards/curses.h"
#include "tasks/land/hazards/locusts.h"
#include "tasks/land/nature/bounties.h"
#include "tasks/land/nature/clearing_work.h"
#include "tasks/land/exploring/exploring.h"
#include "tasks/land/nature/vegetation.h"
#include "tasks/land/animals/worship.h"
#include "tasks/land/places/sand.h"
#include "tasks/land/places/swamps.h"
#include "tasks/land/places/waters.h"
#include "tasks/task_kind.h"

namespace {

using Start = std::function<void(CellContext& cell, const std::string& parent)>;

/// Out in the land everything takes longer where it is dangerous.
int WithThreat(int turns, const CellContext& cell)
{
    // Threat adds whole turns: 4 turns at threat 3 become 7 outside the city and stay 4 inside it.
    return cell.CityCell() ? turns : turns + cell.ThreatLevel();
}

/// Work that is paid once in resources. Its name and its texts are made from the key.
struct Gathering {
    const char *Key, *IconId, *WorkerAnimationId;
    const char* WorkerBackgroundId = "";
    int Bonus; // of each resource
    std::vector<std::string> Resources;
    int Duration;

    // Makes a kind of task from the fields and puts one such task on the cell. The parent's name
    // goes into the kind, whose closing effect is given it together with the bonus.
    void operator()(CellContext& cell, const std::string& parent) const
    {
        // The key "papyrus" gives task_exterminate_papyrus_name and
        // task_exterminate_papyrus_notification, and clearing_work.cpp derives the _active_text
        // key from that name. A new key therefore needs all three texts.
        const std::string key = std::string("task_exterminate_") + Key;
        const auto kind = std::make_shared<ExterminateTaskForOneTimeBonusTemplate>(
            key + "_name", parent, IconId, "work_gold", WorkerAnimationId, WorkerBackgroundId, Bonus,
            key + "_notification", Resources);
        // The template of this kind sets no duration, so it is written to the created task here.
        // It cannot be a constant of the kind, because for a village it depends on the cell.
        TaskTemplate::CreateTaskFrom(kind, cell, [this](CellTask& task) { task.Complexity = Duration; });
    }
};

int DrawFind(std::string_view resourceId, const CellContext& cell)
{
    // Drawn before the resource is checked, so a find of culture uses up a random number too.
    const int drawn = cell.CityCell() ? Global::Random(5, 16) : Global::Random(10, 31);
    if (resourceId != Consts::Resource::Culture)
        return drawn;
    // Culture is measured by what the player earns in a turn and not by the draw. Outside the city
    // 60% of it is paid, rounded down: 7 gives 4.2 and so 4. An income of 1 would give 0, which
    // the lower limit lifts to 1.
    const int culture = Global::GetCultureBonusByTurn();
    return std::max(cell.CityCell() ? culture : MathUtility::Floor(static_cast<float>(culture) * 0.6f), 1);
}

void SearchVillage(CellContext& cell, const std::string& parent)
{
    static constexpr const char* Finds[] = {"authority", "production", "luxury", "food", "culture", "army"};
    // The find is fixed when the search begins, not when it ends: resource and amount are written
    // into the new kind of task. The amount is drawn second because it depends on the resource.
    const std::string resourceId = RandomElement(Finds);
    const int amount = DrawFind(resourceId, cell);
    Gathering{.Key = "abandonedvillage",
              .IconId = "icon_wedjat_blue",
              .WorkerAnimationId = "work_man_exploring",
              .Bonus = amount,
              .Resources = {resourceId},
              .Duration = WithThreat(AbandonedVillageTaskTemplate::BasicExploreDuration, cell)}(cell, parent);
}

/// Work whose only reward is that something bad is gone.
struct Riddance {
    const char *TaskName, *IconId, *WorkerAnimationId, *NotificationKey;
    int Duration;
    bool CancelableWhenEmpty = true;

    void operator()(CellContext& cell, const std::string& parent) const
    {
        // The bonus of 0 is what makes this work pay nothing; the kind is used for its handling of
        // the parent and for its notification. Unlike in Gathering, the names are given whole and
        // not built from a key.
        const auto kind = std::make_shared<ExterminateTaskForVarnuBonusTemplate>(TaskName, parent, IconId, "work_gold",
                                                                                 WorkerAnimationId, 0, NotificationKey);
        TaskTemplate::CreateTaskFrom(kind, cell, [this](CellTask& task) {
            task.Complexity = Duration;
            // The template turns this flag on for all such work, so a clearing that must outlast
            // the departure of its workers has to switch it off on the task itself.
            task.CancelableWhenEmpty = CancelableWhenEmpty;
        });
    }
};

void LiftCurse(CellContext& cell, const std::string& parent)
{
    // Both curses are lifted by a task of the same name and differ only in the parent. Work on a
    // cursed place is dropped when the last worker leaves, while work on cursed lands stays.
    Riddance{.TaskName = CursedPlaceTaskTemplate::ClearingName,
             .IconId = "icon_cure",
             .WorkerAnimationId = "work_man_worshiping",
             .NotificationKey = "task_exterminate_cursedplace_notification",
             .Duration = WithThreat(CursedLandsTaskTemplate::RemoveCurseDuration, cell),
             .CancelableWhenEmpty = parent == CursedPlaceTaskTemplate::TaskName}(cell, parent);
}

void InviteSavages(CellContext& cell, const std::string& parent)
{
    // Chance is a percentage and the kind wants a share, so 50 becomes 0.5; Chance is a float, and
    // the division keeps the fraction. No duration is set, because this work is endless and ends
    // by a lucky roll.
    const auto kind = std::make_shared<AddWorkerWithChanceTaskTemplate>(
        "task_invite_savages_name", parent, "icon_offering", "work_gold", "work_man_negotiation",
        SavagesTaskTemplate::People, SavagesTaskTemplate::Chance / 100);
    TaskTemplate::CreateTaskFrom(kind, cell);
}

void WorshipRiverGod(CellContext& cell, const std::string&)
{
    // The worship is not told of a parent, so nothing passed here asks it to remove the river god.
    TaskTemplate::CreateTaskFrom(std::make_shared<WorshipForCultureTask>(RiverGodTaskTemplate::AuthorityWorshipBonus,
                                                                         "icon_offering",
                                                                         RiverGodTaskTemplate::BonusResourceType),
                                 cell);
}

/// A kind that knows by itself what it clears.
template <class Kind>
void StartKind(CellContext& cell, const std::string&)
{
    // The parent's name is dropped here because the template of the kind has it written in.
    TaskTemplate::CreateTaskFrom<Kind>(cell);
}

// Parent is only a view, so it has to point to text that lives as long as the table, as the string
// literals below do.
struct Clearing {
    std::string_view Parent;
    Start Begin;
};

// The first entry with a matching name wins, so a second one for the same parent would never be
// reached. Durations given here are fixed; work whose length depends on the threat goes through a
// function instead, which can look at the cell.
const Clearing Clearings[] = {
    {PapyrusTaskTemplate::TaskName, Gathering{.Key = "papyrus",
                                              .IconId = "icon_harvest",
                                              .WorkerAnimationId = "work_man_harvester_cotton",
                                              .Bonus = PapyrusTaskTemplate::ExterminateProductBonus,
                                              .Resources = {"production", "food"},
                                              .Duration = PapyrusTaskTemplate::ExterminateDuration}},
    {AcaciaTaskTemplate::TaskName, Gathering{.Key = "acacia",
                                             .IconId = "icon_axe",
                                             .WorkerAnimationId = "work_man_clearance",
                                             .Bonus = AcaciaTaskTemplate::ProductBonus,
                                             .Resources = {"production"},
                                             .Duration = AcaciaTaskTemplate::TaskDuration}},
    {FertileGladeTaskTemplate::TaskName, Gathering{.Key = "fertileglade",
                                                   .IconId = "icon_harvest",
                                                   .WorkerAnimationId = "work_man_gathering",
                                                   .WorkerBackgroundId = "district_thickets",
                                                   .Bonus = FertileGladeTaskTemplate::FoodBonus,
                                                   .Resources = {"food"},
                                                   .Duration = FertileGladeTaskTemplate::GatherDuration}},
    {WildCerealsTaskTemplate::TaskName, Gathering{.Key = "wildcereals",
                                                  .IconId = "icon_harvest",
                                                  .WorkerAnimationId = "work_man_harvest",
                                                  .WorkerBackgroundId = "district_foodfield",
                                                  .Bonus = WildCerealsTaskTemplate::FoodBonus,
                                                  .Resources = {"food"},
                                                  .Duration = WildCerealsTaskTemplate::ExterminateDuration}},
    {AbandonedVillageTaskTemplate::TaskName, SearchVillage},
    {SandLandTaskTemplate::TaskName, Riddance{"task_clear_sand_land_name", "icon_axe", "work_man_clearance",
                                              "task_sand_cleared", SandRegionClearingTaskTemplate::BasicDuration}},
    {DeepQuagmireTaskTemplate::TaskName,
     Riddance{"task_clear_deepquagmire_name", "icon_axe", "work_man_clearance", "task_clear_deepquagmire_notification",
              DeepQuagmireTaskTemplate::TaskComplexity}},
    {CursedPlaceTaskTemplate::TaskName, LiftCurse},
    {CursedLandsTaskTemplate::TaskName, LiftCurse},
    {SavagesTaskTemplate::TaskName, InviteSavages},
    {RiverGodTaskTemplate::TaskName, WorshipRiverGod},
    {LocustTaskTemplate::TaskName, StartKind<ExterminateLocustTemplate>},
    {"task_wise_management_name", StartKind<ExterminateWiseManagementTemplate>},
    {"task_goodclay_name", StartKind<ExterminateGoodClayTaskTemplate>},
};

}

void ExterminateTaskEffect::ResolveEffect()
{
    // The whole name has to match. A task that is not in the table starts nothing, but the
    // subscribers are still notified.
    const auto clearing = std::ranges::find(Clearings, _taskName, &Clearing::Parent);
    if (clearing != std::end(Clearings))
        clearing->Begin(Cell(), _taskName);
    // Comes after the start, so that subscribers already find the new task on the cell.
    GameContext::Current().NotifySubscribers();
}
