/*
 * Keeps a fixed table of where the head sits in each worker animation and finds a row by its id.
 * The table is constant and lives as long as the program, so callers may hold on to the returned
 * pointer.
 */
#include "view/workers/worker_animation_controller.h"

#include <algorithm>

namespace {

constexpr QPointF Bent(87, 92), Leaning(79, 89);

// Positional rows fill Key, Neck and Bow in that order, and what they omit takes the defaults of
// the struct, such as a neck at (70, 88). Rows that set a later flag name their fields, since C++
// does not let one initializer mix both forms.
constexpr WorkerAnimation KeysAndAnimations[] = {
    {.Key = "mummy", .CanReplaceHead = false},
    {"work_man_attack"},
    {"work_man_breeding"},
    {"work_man_breeding_libyan"},
    {"work_man_building"},
    {"work_man_cabinet_maker"},
    {"work_man_clearance"},
    {"work_man_clerk", {70, 135}},
    {"work_man_cook_libyan", {70, 117}},
    {"work_man_demolisher"},
    {"work_man_embassador"},
    {"work_man_exploring"},
    {"work_man_fireman"},
    {"work_man_fishing"},
    {"work_man_fishing_libyan"},
    {.Key = "work_man_gathering", .Neck = Bent, .Bow = 28, .IsWoman = true},
    {"work_man_gathering_libyan", Bent, 28},
    {"work_man_harvest", Bent, 28},
    {.Key = "work_man_harvester_cotton", .Neck = Bent, .Bow = 28, .IsWoman = true},
    {"work_man_harvest_libyan", Bent, 28},
    {"work_man_harvester_cotton_libyan", Bent, 28},
    {"work_man_hunting"},
    {"work_man_hunting_libyan"},
    {"work_man_idleness"},
    {"work_man_idleness_libyan"},
    {"work_man_negotiation"},
    {"work_man_pulling", Leaning, 14},
    {"work_man_pulling_libyan", Leaning, 14},
    {"work_man_tomb_builder"},
    {"work_man_trading"},
    {"work_man_training"},
    {"work_man_warrior"},
    {.Key = "work_man_warrior_aliens", .CanReplaceHead = false},
    {"work_man_warrior_asian"},
    {"work_man_warrior_libyan"},
    {"work_man_warrior_nubian"},
    {"work_man_warrior_seapeople"},
    {"work_man_worshiping"},
};

}

const WorkerAnimation* WorkerAnimationController::GetSkeletonData(std::string_view animationId)
{
    // The whole id must match, case included: "work_man_harvest" does not find
    // "work_man_harvester_cotton".
    const auto found = std::ranges::find(KeysAndAnimations, animationId, &WorkerAnimation::Key);
    return found == std::end(KeysAndAnimations) ? nullptr : found;
}
