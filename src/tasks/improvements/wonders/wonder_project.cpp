/*
 * Gives the marked site of a wonder its four buttons: order the work, redesign it, change its pace
 * and go all out. The site and the work are separate tasks on the same cell, and the buttons tell
 * how far things are by looking for the work task there. The first three hold the same shared
 * Wonder, so a design approved in the dialog shows in their texts and in the next order. Approval
 * runs through BuildWonder, which writes the design into that Wonder and, if work exists, cancels
 * it and orders it again.
 */
#include "tasks/improvements/wonders/wonder_project.h"

#include "events/engine/interface/modal_screens.h"
#include "tasks/improvements/wonders/wonder_construction.h"
#include "tasks/improvements/wonders/wonder_plan.h"
#include "tasks/land/nature/vegetation.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<CreateWonderTaskTemplate>();

namespace {

using WonderPtr = std::shared_ptr<Wonder>;

std::shared_ptr<CellTask> WorkOn(const CellContext& cell)
{
    return cell.GetTask(WonderInProgressTaskTemplate::TaskName);
}

bool IsUnderWay(CellContext& cell)
{
    return WorkOn(cell) != nullptr;
}

bool IsCleared(const CellContext& cell)
{
    return !cell.HasTask(WildgroveTaskTemplate::TaskName);
}

ActivatedAbilityParameters OpenProject(const WonderPtr& wonder)
{
    // The texts are put together at each call from the shared wonder, so they follow a design
    // changed after the template was made.
    const auto text = [wonder](const IEffectSource& ability) {
        const std::string& opens = wonder->OpenWonderId;
        return LM("create_wonder_tooltip", Wonders::Title(wonder->Id), LM(wonder->AbilityId),
                  Wonders::CostText(*wonder), Wonders::RentText(*wonder, *ability.Cell()),
                  Wonders::BonusText(*wonder, GameContext::Current().WonderBonus(), *ability.Cell()),
                  opens.empty() ? "" : LM("wonder_open_project", Wonders::Title(opens)), "");
    };
    return {.Name = wonder->AbilityId,
            .DynamicText = text,
            .VisibleCondition = [](CellContext& cell) { return IsCleared(cell) && !IsUnderWay(cell); },
            .Effect = BuildWonderEffect(wonder)};
}

ActivatedAbilityParameters Customize(const WonderPtr& wonder)
{
    const auto isOnPaper = [wonder](CellContext& cell) {
        const auto work = WorkOn(cell);
        // The design stays open until the work has made progress, because a new design cancels the
        // work and orders it afresh.
        return IsCleared(cell) && Wonders::IsTomb(*wonder) && (!work || work->Progress == 0);
    };
    return {.Name = "ability_wonder_customize",
            .Text = LM("wonder_customize_tooltip"),
            .VisibleCondition = isOnPaper,
            .Effect = CustomizeWonderEffect(wonder),
            .BeginsWork = false};
}

ActivatedAbilityParameters ChangePace(const WonderPtr& wonder)
{
    const auto text = [](const IEffectSource& ability) {
        constexpr int Mishaps = CreateWonderTaskTemplate::EvilEventChances;
        const auto work = WorkOn(*ability.Cell());
        // Work already sped up gets the text for slowing down again. Otherwise the share of time
        // saved is derived from the pace: a Pace of 2 would give 100 - 100 / 2 = 50 percent.
        return work && SpeedUpWonderEffect::IsSpedUp(*work)
                   ? LM("wonder_modify_decrease_tooltip", Mishaps)
                   : LM("wonder_modify_increase_tooltip", 100 - 100 / SpeedUpWonderEffect::Pace,
                        SpeedUpWonderEffect::Surcharge, Mishaps);
    };
    return {.Name = "ability_wonder_modify",
            .DynamicText = text,
            .Condition = IsUnderWay,
            .VisibleCondition = [wonder](CellContext& cell) { return IsCleared(cell) && wonder->GetDuration() > 1; },
            .Effect = SpeedUpWonderEffect(wonder->Id),
            .BeginsWork = false};
}

ActivatedAbilityParameters GoAllOut(const Wonder& wonder)
{
    using AllOut = GoAllOutWonderEffect;
    const auto text = [](const IEffectSource& ability) {
        const auto work = WorkOn(*ability.Cell());
        const int saved = work ? AllOut::TurnsSaved(*work) : 0;
        // The warning about the price appears only when there are turns to save; without that the
        // button is disabled for another reason.
        const bool isTooDear = saved > 0 && !AllOut::CanPay(*work);
        return LM("ability_wonder_go_all_out_text", AllOut::WorkerCost, saved,
                  work ? Wonders::ListText(AllOut::PriceOf(*work), -1) : "")
               + (isTooDear ? LM("random_pharaoh_button_text_locked") : "");
    };
    const auto isPossible = [](CellContext& cell) {
        const auto work = WorkOn(cell);
        return work && AllOut::CanPay(*work) && AllOut::TurnsSaved(*work) > 0;
    };
    return {.Name = "ability_wonder_go_all_out",
            .DynamicText = text,
            .Condition = isPossible,
            .VisibleCondition = IsUnderWay,
            .Effect = AllOut(wonder.Id),
            .BeginsWork = false};
}

}

TaskTemplate CreateWonderTaskTemplate::CreateTemplate()
{
    const WonderPtr wonder = GetWonder();
    return TaskTemplate()
        .Name(TaskName)
        .Text(LM("task_create_wonder_text"))
        .WithParameters({.Endless = true, .TaskIconId = "icon_quest", .TaskBackgroundId = "work_gold"})
        .AssignRule({.WorkerRequired = false})
        .ActivatedAbilityForEach({OpenProject(wonder), Customize(wonder), ChangePace(wonder), GoAllOut(*wonder)});
}

void CustomizeWonderEffect::ResolveEffect()
{
    IDialog* screen = IDialog::Find(IWonderBuilder::ScreenName);
    auto* builder = dynamic_cast<IWonderBuilder*>(screen);
    // The cast gives null both for a screen that was not found and for one that is no builder, so
    // one check covers both.
    if (!builder)
        return;
    // The callback keeps its own hold on the source and the wonder instead of this effect, since
    // it is called when the player approves. It must be handed over before the dialog runs.
    builder->Initialize(*_wonder, Cell(), [source = Source(), wonder = _wonder](const Wonder& design) {
        BuildWonder(*source->Cell(), wonder, design);
    });
    DialogCoroutine::Run(*screen);
}

void CustomizeWonderEffect::BuildWonder(CellContext& cell, const WonderPtr& wonder, const Wonder& design)
{
    WonderPlan::CopyDesign(design, *wonder);
    // Compared after the copy, so going back to the default design clears the mark again.
    wonder->WasCustomized = !wonder->EqualsTo(GetIn(GameContext::Current().DefaultWonders, wonder->Id));
    // The design is already in the shared wonder here, so the new order is made from it. The old
    // work has to go first, or the cell would hold both.
    if (const auto work = cell.FindTask(WonderInProgressTaskTemplate::TaskName)) {
        cell.CancelTask(work, false, true);
        Events::CellSource::Resolve(cell, BuildWonderEffect(wonder));
    }
    cell.NotifySubscribers();
}
