/*
 * Holds the task names by which other code finds or compares tasks, so that each spelling stands
 * in one place. The names are views of string literals: they stay valid for the whole run and
 * compare by content.
 */
#pragma once

#include <string_view>

/// Tasks that cells, resources and regions know by name.
struct TaskNames {
    using Name = std::string_view;

    static constexpr Name Explore = "task_explore", ImprovementProgress = "task_improvement_progress_name",
                          WonderProgress = "task_wonder_progress_name", WonderGroup = "task_wonder_group_name",
                          ImprovementGroup = "task_varnu_improvement_group_name", BuildMenu = "task_improvements_name";

    // On cells of a society
    static constexpr Name CreateSociety = "task_create_society_name",
                          ImproveRelation = "task_improve_society_relation_name",
                          JoinSociety = "task_join_society_name", UnderAttack = "task_cell_under_society_attack_name";

    // Repeats UnderAttack, so a loop over this list covers it without a separate check.
    static constexpr Name Attacks[] = {UnderAttack, "task_raid_society_name", "task_subjugation_society_name",
                                       "task_annexation_society_name"};
    // The array takes its size from the list, so a new animal needs only its name here.
    static constexpr Name Animals[] = {"task_antelope_name", "task_birds_name", "task_crocodile_name",
                                       "task_fish_name",     "task_hippo_name", "task_hyenas_name",
                                       "task_lion_name",     "task_urus_name"};
};
