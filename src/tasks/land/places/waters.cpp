/*
 * Builds the features of rivers, valleys and coast. The cataract and the deeper dive share one
 * ability that may drown a worker each turn. The river god changes yields and can be worshipped
 * once, while the wadi only carries a number for others to read. The pearl beds set a price in
 * luxury, and their button creates the dive as a further task on the same cell.
 */
#include "tasks/land/places/waters.h"

#include "events/engine/interface/user_interface_provider.h"
#include "publisher/steam_wrapper.h"
#include "tasks/land/nature/feature.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<CataractTaskTemplate>();
template const ClassInfo& ClassOf<RiverGodTaskTemplate>();
template const ClassInfo& ClassOf<WadiTaskTemplate>();
template const ClassInfo& ClassOf<PearlsTaskTemplate>();
template const ClassInfo& ClassOf<PearlsUpgradeTaskTemplate>();

namespace {

TriggeredAbilityParameters Drowning(int percent, const char* iconId, const char* notificationKey)
{
    // A percent of 2 passes on rolls of 1 and 2. The roll stands first, so a random number is
    // drawn even on a cell without workers; swapping the two tests would change the sequence of
    // draws.
    const auto happens = [percent](CellContext& cell) {
        return Global::Random(1, 101) <= percent && cell.WorkersCount() > 0;
    };
    // Takes one worker, however many are there. The condition has already made sure that there is
    // one.
    const auto drown = [=](CellContext& cell) {
        UserInterfaceProvider::AddNotification(cell, iconId, "menu_red", LM(notificationKey));
        cell.RemoveWorker();
        cell.InvokeKilled();
        GameContext::Current().KillWorker();
    };

    return {.TimingRule = DefaultExpiredEveryTurn(), .Condition = happens, .Effect = ActionOnResolveEffect(drown)};
}

}

TaskTemplate CataractTaskTemplate::CreateTemplate()
{
    constexpr auto icon = "icon_cataracts";
    const auto text = [] { return LM("task_varnu_cataract_text", ChanceToKillWorker); };

    return FeatureTask({.TaskName = TaskName, .IconId = icon, .Text = text, .BackgroundId = "work_red"})
        .TriggeredAbility(Drowning(ChanceToKillWorker, icon, "task_varnu_cataract_killed"));
}

TaskTemplate RiverGodTaskTemplate::CreateTemplate()
{
    const auto text = [] {
        return LM("task_rivergod_text", Global::GetIncomePerTurnString(ProductivityBonus, {BonusResourceType}));
    };
    const auto isRiver = [](CellContext& cell) { return cell.LandscapeId() == Consts::LandscapeType::River; };
    const auto reward = [](CellContext&) { SteamWrapper::SetAchievement("EVENT_RIVERGOD"); };
    // The button starts as an ordinary clearing button, which already has an effect on this task.
    ActivatedAbilityParameters worship = ClearingButton(TaskName, "ability_worship_rivergod_name", [] {
        return LM("task_worship_rivergod_text",
                  Global::GetIncomePerTurnString(AuthorityWorshipBonus, {BonusResourceType}));
    });
    // The button's own effect is wrapped, not replaced; assigning the achievement alone would drop
    // the clearing.
    worship.Effect = CompoundEffect({worship.Effect, ActionOnResolveEffect(reward)});

    return FeatureTask({TaskName, "icon_narmer", text, isRiver})
        .TriggeredAbility(ChangeYields(TaskName, {{BonusResourceType, {.AddModifier = ProductivityBonus}}}))
        .ActivatedAbility(std::move(worship));
}

TaskTemplate WadiTaskTemplate::CreateTemplate()
{
    // The bonus is a float, so 20 gives 1 + 0.2 = 1.2; with an int the division would give 0. The
    // text lambda copies the number and so does not need this object later.
    return FeatureTask({TaskName, "icon_wadi", [bonus = _bonus] { return LM("task_varnu_wadi_text", bonus); }})
        .Set(&CellTask::PassiveEffect, true)
        .Set(&CellTask::ExpeditionBonusBuff, 1 + _bonus / 100);
}

TaskTemplate PearlsTaskTemplate::CreateTemplate()
{
    const auto diveText = [](auto&) {
        return LM("ability_pearl_upgrade_text", PearlsUpgradeTaskTemplate::GetEffectText());
    };
    // Only adds the dive; nothing in this ability removes the pearl beds' own task.
    const auto dive = [](CellContext& cell) { TaskTemplate::CreateTaskFrom<PearlsUpgradeTaskTemplate>(cell); };

    return FeatureTask({TaskName, "icon_pearl", [] { return LM("task_varnu_pearls_text", BasicAmount); }})
        .Set(&CellTask::SourceTypeId, "dues")
        .Set(&CellTask::Prices, {{"luxury", BasicAmount}})
        .ActivatedAbility(
            {.Name = "ability_pearl_upgrade", .DynamicText = diveText, .Effect = ActionOnResolveEffect(dive)});
}

// Shared by the button that offers the dive and by the dive's own text, so that both name the same
// amount and risk.
std::string PearlsUpgradeTaskTemplate::GetEffectText()
{
    return LM("task_varnu_pearls_upgrade_effect", BonusAmount, ChanceToKillWorker);
}

TaskTemplate PearlsUpgradeTaskTemplate::CreateTemplate()
{
    // Though endless, the dive can be cancelled when the cell is empty, and a drowning may empty
    // it too. CellIcons reads that flag to show the dive as the work under way, and knows the task
    // by its literal name, so a change of TaskName must be made there as well.
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([](auto&, auto&) { return LM("task_varnu_pearls_upgrade_text", GetEffectText()); })
        .WithParameters({.Endless = true,
                         .CancelableWhenEmpty = true,
                         .TaskEffect = true,
                         .TaskIconId = "icon_wedjat_blue",
                         .TaskBackgroundId = "work_gold",
                         .WorkerAnimationId = "work_man_fishing",
                         .WorkerBackgroundId = "district_river"})
        .Set(&CellTask::SourceTypeId, "dues")
        .Set(&CellTask::Prices, {{"luxury", BonusAmount}})
        .AssignRule({.WorkerRequired = false})
        .TriggeredAbility(Drowning(ChanceToKillWorker, "icon_pearl", "task_varnu_pearls_upgrade_killed"));
}
