/*
 * Lets a cell be given to one of eight gods and taken back again. The choosing task offers an
 * ability for each god; the chosen one runs CreateTempleLandsEffect, which creates the land task
 * and makes that cult's worship cheaper. The land task lowers the cell's yield on assignment and
 * holds the ability that undoes both. Both changes are steps on shared state, so each needs its
 * exact counterpart.
 */
#include "tasks/improvements/wonders/temple_lands.h"

#include "events/random/realm/temple_lands_request.h"
#include "events/world/economy/calamities.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<SelectTempleLandsTemplate>();
template const ClassInfo& ClassOf<TempleLandsTaskTemplate>();

namespace {

using TempleLands = SelectTempleLandsTemplate;

constexpr const char* LandedGods[] = {"horus", "neith", "ptah", "sokar", "seshat", "hathor", "ra", "thoth"};
constexpr float LandedWorshipFactor = 1 - TempleLands::WorshipDiscount / 100.0f;

CultContext& LandedCult(const std::string& id)
{
    return *FindIn(GameContext::Current().Cults, id);
}

// Factors multiply up on the cult: from 1, two cells given to one god leave 0.95 * 0.95 = 0.9025.
// The modifiers are read, changed and set back whole, so whatever else they hold is kept.
void ScaleWorshipPrice(const std::string& cultId, float factor)
{
    TaskPriceModifiers discount = LandedCult(cultId).WorshipDiscount();
    discount.MultiplyModifier *= factor;
    LandedCult(cultId).SetWorshipDiscount(discount);
}

Effect::Create TellOfTempleLands(const std::string& cultId, const char* key, const char* background)
{
    // The id is copied into the closure, but key and background stay bare pointers, so pass
    // literals. The cult is looked up only when the effect is made.
    return [=] {
        const CultContext& cult = LandedCult(cultId);
        return SendNotificationEffect(LM(key, LM(cult.Name())), cult.IconId(), background);
    };
}

ActivatedAbilityParameters GiveLandTo(const std::string& god)
{
    const auto text = [god](auto&) {
        return LM("ability_temple_lands_text", LM("temple_lands_to_" + god), LM("temple_lands_of_" + god),
                  TempleLands::WorshipDiscount, TempleLands::ResourceDebuff);
    };
    const auto answerPriests = [](CellContext&, CellTaskContext&) {
        GameContext::Current().GetEvent<Events::RandomTempleLands>()->Selected = true;
    };

    return {.Name = "ability_temple_lands_" + god + "_name",
            .DynamicText = text,
            .Condition = [god](CellContext&) { return LandedCult(god).Available(); },
            .Effect = CompoundEffect({CreateTempleLandsEffect(god),
                                      TellOfTempleLands(god, "task_temple_lands_selected_notification", "menu_green"),
                                      RemoveTaskEffect(TempleLands::TaskName).Then(answerPriests)}),
            .BeginsWork = false};
}

ActivatedAbilityParameters TakeLandFrom(const std::string& god)
{
    using Wrath = Events::GeneralWrathOfGods;
    const auto text = [god](auto&) {
        return LM("ability_temple_lands_refuse_text", LM("temple_lands_of_" + god),
                  MathUtility::ToShortText(Wrath::GetMaatDebuff()), TempleLands::WorshipDiscount,
                  TempleLands::ResourceDebuff, Wrath::DebuffDuration);
    };
    const auto anger = [god](CellContext&, CellTaskContext&) {
        // Read before the price changes, so that the gods' anger is the figure the ability's text
        // gave, not one worked out from the raised price.
        const float told = Wrath::GetMaatDebuff(); // it follows the prices of worship
        // 1 / 0.95 is about 1.0526 and cancels one earlier 0.95, up to float rounding.
        ScaleWorshipPrice(god, 1 / LandedWorshipFactor);
        Wrath::Provoke(told);
    };

    return {.Name = "ability_temple_lands_refuse_name",
            .DynamicText = text,
            .Effect = CompoundEffect({ChangeCellProductivityModifier(TempleLands::ResourceDebuff),
                                      TellOfTempleLands(god, "task_temple_lands_removed_notification", "menu_red"),
                                      RemoveTaskEffect(TempleLandsTaskTemplate::TaskName).Then(anger)}),
            .BeginsWork = false};
}

}

TaskTemplate SelectTempleLandsTemplate::CreateTemplate()
{
    std::vector<ActivatedAbilityParameters> gods;
    std::ranges::transform(LandedGods, std::back_inserter(gods), GiveLandTo);

    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([](CellTaskContext& task, auto&) { return LM("task_select_temple_lands_text", task.TurnsLeft()); })
        .WithParameters({.TaskIconId = "icons_cult", .TaskBackgroundId = "work_green"})
        .AssignRule({.WorkerRequired = false})
        .ActivatedAbilityForEach(std::move(gods));
}

void CreateTempleLandsEffect::ResolveEffect()
{
    // The price falls only if the task was created; otherwise there would be no land to take back
    // and the discount would stay for good.
    if (TaskTemplate::CreateTaskFrom(std::make_shared<TempleLandsTaskTemplate>(_cultId), Cell()))
        ScaleWorshipPrice(_cultId, LandedWorshipFactor);
}

bool TempleLandsTaskTemplate::CanRestore() const
{
    // CreateTemplate needs the cult for its icon, so a task whose cult is gone must not be
    // restored.
    return FindIn(GameContext::Current().Cults, _cultId);
}

TaskTemplate TempleLandsTaskTemplate::CreateTemplate()
{
    const auto text = [god = _cultId](auto&, auto&) {
        return LM("task_temple_lands_text", LM("temple_lands_of_" + god), LM("temple_lands_to_" + god),
                  TempleLands::WorshipDiscount, TempleLands::ResourceDebuff);
    };

    // The yield falls by 20 on assignment, and TakeLandFrom adds the same 20 back. The price of
    // worship is not touched here, so building the template again does not discount it twice.
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText(text)
        .WithParameters({.Endless = true, .TaskIconId = LandedCult(_cultId).IconId(), .TaskBackgroundId = "work_green"})
        .AssignRule({.WorkerRequired = false})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(),
                           .Effect = ChangeCellProductivityModifier(-TempleLands::ResourceDebuff)})
        .ActivatedAbility(TakeLandFrom(_cultId));
}
