/*
 * Builds two features of the land. The first raises the culture of its cell through a yield
 * modifier that stays as long as the feature does. The second offers two visits that pay a
 * resource once; both come from the same helper and both remove the feature's task, so choosing
 * either uses up the other.
 */
#include "tasks/land/places/sacred_lands.h"

#include "events/engine/interface/user_interface_provider.h"
#include "tasks/land/nature/feature.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<ThothLandTaskTemplate>();
template const ClassInfo& ClassOf<PetroglyphTaskTemplate>();

namespace {

constexpr auto PetroglyphIcon = "icon_petroglyph";

// The reward is passed as a function, not as a number: the button text and the visit each call it,
// so both follow the state of the game at that moment. The lambdas keep the bare pointers, so pass
// string literals.
ActivatedAbilityParameters VisitCarvings(const char* abilityName, const char* textKey, const char* resourceId,
                                         std::function<float()> reward)
{
    // The amount is read once, so that the notification and the stock agree.
    const auto visit = [=](CellContext& cell) {
        const float amount = reward();
        UserInterfaceProvider::AddNotification(cell, PetroglyphIcon, "menu_green",
                                               LM("ability_petroglyph_removed", MathUtility::ToShortText(amount),
                                                  Consts::Resource::ResourceToIcon(resourceId)));
        GameContext::Current().ResourcesContext[resourceId].Add(amount);
    };

    return {.Name = abilityName,
            .DynamicText = [=](auto&) { return LM(textKey, MathUtility::ToShortText(reward())); },
            .Effect =
                CompoundEffect({ActionOnResolveEffect(visit), RemoveTaskEffect(PetroglyphTaskTemplate::TaskName)}),
            .BeginsWork = false};
}

}

TaskTemplate ThothLandTaskTemplate::CreateTemplate()
{
    // A modifier adds before it multiplies.
    constexpr float factor = 1 + CultureModifier / 100.0f;
    // Dividing the bonus by the factor cancels the later multiplication. With 50 percent and 1, a
    // yield of 4 gives (4 + 0.667) * 1.5 = 7, which is 4 * 1.5 + 1.
    constexpr TaskPriceModifiers blessing{.MultiplyModifier = factor, .AddModifier = CultureBonus / factor};

    return FeatureTask(
               {TaskName, "icon_thoth", [] { return LM("task_thoth_land_text", CultureBonus, CultureModifier); }})
        .TriggeredAbility(ChangeYields(TaskName, {{"culture", blessing}}, {"cells", "builds"}));
}

TaskTemplate PetroglyphTaskTemplate::CreateTemplate()
{
    return FeatureTask({TaskName, PetroglyphIcon, [] { return LM("task_varnu_petroglyph_text"); }})
        .ActivatedAbility(VisitCarvings("ability_petroglyph_learn", "ability_petroglyph_learn_text", "culture",
                                        Global::GetCultureBonusByTurn))
        .ActivatedAbility(VisitCarvings("ability_petroglyph_worship", "ability_petroglyph_worship_text", "authority",
                                        Global::GetGeneralCultMaatCost));
}
