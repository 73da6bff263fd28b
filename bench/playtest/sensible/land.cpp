// What the land offers and what befalls it, on both maps.
#include "playtest/sensible/needs.h"
#include "playtest/sensible/player.h"
#include "tasks/framework/abilities.h"
#include "tasks/framework/orders.h"
#include "tasks/improvements/wonders/wonder_project.h"
#include "tasks/land/hazards/mummies.h"
#include "world/task_names.h"

namespace {

/// What spreads, or goes on costing, is seen to even when hands are short.
constexpr std::string_view Emergencies[] = {"ability_fire_fight_name", "ability_cure_epidemic", "ability_icon_fly_name",
                                            "ability_corruption_execute_name"};
/// These feed a small people better than its fields.
constexpr std::string_view Windfalls[] = {"ability_invite_savages_name", "ability_fertileglade_gather_name",
                                          "ability_exterminate_wildcereals_name", "ability_attack_animal_name",
                                          "ability_papyrus_name"};
constexpr std::string_view Chores[] = {"ability_fix_name",
                                       "ability_despoiled_repair_name",
                                       "ability_exterminate_abandonedvillage_name",
                                       "ability_exterminate_acacia_name",
                                       "ability_clear_cursedplace_name",
                                       "ability_dried_well_fix",
                                       "ability_sand_region_remove",
                                       "ability_swamp_region_remove"};
// WorkTheRegions goes through these in order on each cell, so the earlier ones get the first claim
// on hands and production.
constexpr std::string_view RegionalWorks[] = {"necropolis", "temples", "cultivated_land", "settlements", "pastures"};

/// The lie of the land shows through the fog: 0 by the river, more the further from it.
int StepsToFarmland(const CellContext& cell)
{
    using Land = Consts::LandscapeType;
    const auto isFertile = [](const CellContext* near) {
        return IsOneOf(near->LandscapeId(), {Land::Floodplain, Land::Shore, Land::River});
    };
    if (isFertile(&cell))
        return 0;
    // A fertile neighbour that is already visible does not count, since exploring here would not
    // bring it to light. So 1 means new farmland next door, and 2 everything else.
    const auto isNew = [&](const CellContext* near) { return isFertile(near) && !near->IsVisible(); };
    return std::ranges::any_of(GameContext::Current().GetNeighbours(cell), isNew) ? 1 : 2;
}

}

void Player::TendTheLand()
{
    const Cells cells = VisibleCells();
    // Each order is offered to all cells before the next one gets its turn. The hands are asked
    // about again for every cell, because each order given takes somebody away.
    const auto giveEverywhere = [&](std::span<const Id> orders, const std::function<bool()>& hasHands) {
        for (const Id order : orders)
            for (CellContext* cell : cells)
                if (cell->IsExplored() && !HasOrder(*cell) && hasHands())
                    Order(*cell, order);
    };
    // There is no question of hunger here, unlike in the two calls below: more than 3 people are
    // enough.
    giveEverywhere(Emergencies, [this] { return Game().Population() > 3; });
    giveEverywhere(Windfalls, [this] { return CanSpareAHand(4); });
    giveEverywhere(Chores, [this] { return CanSpareAHand() && Game().Population() > 6; });

    for (CellContext* cell : cells) {
        for (const auto& ability : cell->ActivatedAbilities())
            if (ability->Name().find("_upgrade_") != std::string::npos && !HasOrder(*cell) && CanSpareAHand())
                Order(*cell, ability->Name());
        // Work that waits because its worker has died or was needed for the harvest.
        if (cell->IsExplored() && HasOrder(*cell) && cell->WorkersCount() == 0 && CanSpareAHand())
            SendWorker(*cell);
    }
}

/// One tomb after another, and only with warriors enough to finish the fight. Those in the way of a wonder come first.
void Player::FightMummies()
{
    Cells haunted = VisibleCells();
    std::erase_if(haunted, [](const CellContext* cell) { return !cell->HasTask(MummyTaskTemplate::TaskName); });
    // False sorts before true, so each negation puts the cells that have the quality first. Fights
    // already begun lead, so their losses are taken off the army before a new one is considered.
    // Among equals the fewest mummies come first.
    std::ranges::stable_sort(haunted, {}, [](const CellContext* cell) {
        return std::tuple(!HasOrder(*cell), !cell->HasTask(CreateWonderTaskTemplate::TaskName), !cell->CityCell(),
                          cell->MummiesCount());
    });
    float warriors = Needs::Stock("army");
    for (CellContext* cell : haunted) {
        // Rounded up to whole turns: 7 mummies at 3 a turn take 1 + 6 / 3 = 3.
        const int turns = 1 + (cell->MummiesCount() - 1) / MummyTaskTemplate::GetMummyKillPerTurn();
        // The mummies grow fewer during the fight, so the losses of each turn are reckoned for two
        // thirds of them, 6 where 9 stand.
        warriors -= turns * MummyTaskTemplate::GetArmyLostsPerTurn(cell->MummiesCount() * 2 / 3);
        // The first fight that would use up the army ends the round, and smaller ones further down
        // are not tried instead.
        if (warriors < 0 || !CanSpareAHand())
            return;
        if (!HasOrder(*cell))
            Order(*cell, "ability_attack_mummy_name");
    }
}

void Player::Explore()
{
    Cells unknown = VisibleCells();
    std::erase_if(unknown, [](const CellContext* cell) { return !cell->HasTask(TaskNames::Explore); });
    // Food is the first of Goods, so front() is the food that one more worker brings. The
    // workplaces must come from this turn's Survey.
    const auto feeds = [](const Workplace& place) { return place.Yield.front() > Global::FoodPopulationConsumption; };
    const bool lacksFields =
        std::ranges::count_if(_workplaces, feeds) < std::min(Game().Population(), Needs::SmallPeople);
    std::ranges::stable_sort(unknown, {}, [&](const CellContext* cell) {
        const int turns = cell->FindTask(TaskNames::Explore)->TurnsLeft();
        // City cells come first. When fields are lacking, each step from farmland weighs as much
        // as three turns: 2 turns of exploring at two steps count 8, and lose to 5 turns by the
        // river.
        return std::pair(!cell->CityCell(), turns + (lacksFields ? 3 * StepsToFarmland(*cell) : 0));
    });
    // Cells with somebody on them are counted, not the people.
    int scouts = int(std::ranges::count_if(unknown, &CellContext::WorkersCount));
    for (CellContext* cell : unknown) {
        // An idle person may go whatever the number of scouts. A people short of fields sends its
        // first scout even if he can be missed for two turns only. Otherwise the limit is one
        // scout from 5 people, two from 15, and so on.
        const bool isIdle = Game().BusyWorkers() < Game().Population();
        const bool mustGo = lacksFields && scouts == 0 && CanSpareAHand(2);
        const bool mayGo = scouts < (Game().Population() + 5) / 10 && CanSpareAHand();
        if (cell->WorkersCount() == 0 && (isIdle || mustGo || mayGo) && SendWorker(*cell)) {
            ++scouts;
            Did("explore");
        }
    }
}

void Player::WorkTheRegions()
{
    for (CellContext* cell : VisibleCells()) {
        // Asked again before each kind of work, because an order given a moment ago makes the cell
        // busy.
        const auto isFree = [&] {
            return !cell->CityCell() && cell->IsExplored() && !HasOrder(*cell) && CanSpareAHand();
        };
        for (const Id workId : RegionalWorks)
            for (const auto& work : cell->StrategicImprovements().Items())
                if (work->Id() == workId && isFree() && Orders::LockOn(*cell, nullptr) != OrderLock::Strangers
                    && Orders::IsOffered(*cell, *work) && Needs::Spare("production") > 30 && SendWorker(*cell)
                    && Orders::CanUpgrade(*cell, *work)) {
                    work->UpgradeLevel();
                    Did(workId);
                }
        if (isFree())
            Order(*cell, "ability_explore_resource_name");
        if (isFree() && Needs::Stock("food") > 60)
            Order(*cell, "ability_expedition_name");
    }
}
