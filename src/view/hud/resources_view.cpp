/*
 * Turns each unlocked resource into a row of ready-made texts: the stock, the change per turn, and
 * a tooltip that lists where the change comes from. UpdateState() builds the rows through
 * ResourcePanelView::Of(), which takes the sum and the lines from LedgerOf() and adds notes for
 * two special resources. Amounts are cut with Tenths() for showing, while the sum is kept
 * unrounded. The view is marked dirty by the resources it is bound to, by a new turn and by the
 * publisher.
 */
#include "view/hud/resources_view.h"

#include "core/game_context.h"
#include "core/settings/localization_manager.h"
#include "core/base/math_utility.h"
#include "events/world/economy/consumption.h"
#include "publisher/publisher.h"
#include "tasks/land/animals/animals.h"
#include "shell/common/qt_text.h"

namespace {

float Tenths(float value)
{
    return MathUtility::UnsignedToFloor(value, 10) + 0.f; // never "-0"
}

std::string Figure(float value)
{
    return LocalizationManager::GetRounded(value, 2);
}

/// Signed and coloured by the amount, of which the text may show less.
std::string Colored(float amount, const std::string& text)
{
    return std::string(amount < 0 ? "<color=red>" : "<color=green>") + (amount > 0 ? "+" : "") + text + "</color>";
}

// Total also takes in amounts too small for a line of their own, so it can differ from the sum of
// the lines shown.
struct Ledger {
    float Total = 0;
    std::string Lines;
};

/// What comes in, that of the heroes first, then what goes out.
Ledger LedgerOf(const ResourceContext& resource)
{
    std::vector<const SourceType*> types = SourceType::GetAll();
    // The partition is stable, so income and expense each keep the order of GetAll(). It works on
    // a local copy of that list. A source of exactly zero falls among the income, but add() gives
    // it no line.
    std::ranges::stable_partition(types, [&](auto* type) { return resource.GetProductivityForSource(*type) >= 0; });
    Ledger ledger;
    const auto add = [&ledger](float amount, std::string_view description) {
        ledger.Total += amount;
        // Sign and colour come from the cut amount here, so a line agrees with its own figure.
        // Every line brings its own line break in front, so an empty ledger adds no blank line to
        // the tooltip.
        if (const float shown = Tenths(amount); shown != 0)
            ledger.Lines += "\n" + LM("resource_stat_tamplate", Colored(shown, Figure(shown)), LM(description));
    };
    add(Publisher::Instance()->Cards.BonusFor(resource.ID()), "hero_source");
    for (const SourceType* type : types)
        add(resource.GetProductivityForSource(*type), type->Description);
    return ledger;
}

std::string DecentralizationNotes(const GameContext& game)
{
    const auto note = [](const char* key, float value) {
        return value > 0 ? "\n" + LM(key, MathUtility::ToShortText(value)) : "";
    };
    return note("decentralization_free_expedition_tooltip", game.GetFreeExpeditionChanceFromDecentralization())
           + note("decentralization_army_buff_tooltip", game.GetArmyBuffFromDecentralization());
}

std::string AncestorsNote(const GameContext& game)
{
    // The countdown runs from Period down to 1 and never shows 0: were Period 10, turn 23 would
    // give 10 - 3 = 7, and turn 30 the full 10 again. Before the first Period turns have passed,
    // nothing is due and the note is empty.
    constexpr int Period = Events::Consumption::MaatConsumptionPeriod;
    const SourceContext* duty = game.GetEvent<Events::Consumption>()->MaatConsumption();
    // Without such a source nothing is deducted from what the next payment asks.
    const float spared = duty ? duty->Production() : 0; // by shrines that were closed
    const float due = game.Turn() >= Period ? game.GetNextMaatConsumption() - spared : 0;
    if (due <= 0)
        return {};
    return LM("ui_stats_source_ancestry_change_info", Period - game.Turn() % Period, MathUtility::ToShortText(due));
}

}

ResourcePanelView ResourcePanelView::Of(const ResourceContext& resource)
{
    const bool isMaat = resource.ID() == "authority";
    const std::string unit = resource.IsPercentage() ? "%" : "";
    auto [total, lines] = LedgerOf(resource);
    lines += resource.StoppedWorksText();
    if (resource.ID() == "decentralization")
        lines += DecentralizationNotes(GameContext::Current());
    if (isMaat)
        lines += AncestorsNote(GameContext::Current());

    const std::string count = Figure(Tenths(resource.Count())) + unit;
    // The colour follows the unrounded total, so a small loss is still red when its figure has
    // been cut to zero.
    const std::string change = Colored(total, Figure(Tenths(total) + (isMaat && total > 100 ? 0.1f : 0)) + unit);
    const std::string heading = LM("ui_resource_heading", LM(resource.Name()), count, change);
    return {.key = ToQt(resource.ID()),
            .name = ToQt(LM(resource.Name())),
            .iconId = ToQt(resource.IconId()),
            .count = ToQt(count),
            .productivity = ToQt(change),
            .sources = ToQt(heading + "\n" + LM(resource.Description()) + lines),
            .extraTip = ToQt(LM(resource.ExtraTip())),
            .isLong = resource.IsPercentage()};
}

ResourcesView::ResourcesView(QObject* parent) : ContextView(parent)
{
    GameContext& game = GameContext::Current();
    for (const auto& resource : game.ResourcesContext.Resources())
        BindWith(*resource);
    // The ledger also rests on things outside the resources: the countdown on the turn number, and
    // the heroes' line on the publisher's cards. Without these two subscriptions those parts could
    // go stale.
    On(game.OnTurn, [this] { MarkDirty(); });
    On(Publisher::Instance()->Changed, [this] { MarkDirty(); });
}

void ResourcesView::UpdateState()
{
    const ResourcesContext& resources = GameContext::Current().ResourcesContext;
    // This runs at each refresh, whatever caused it, so the stock of food passed on may be the
    // same as before.
    AnimalsTaskTemplateHelper::OnFoodChanged(resources["food"].Count());
    QList<ResourcePanelView> panels;
    for (const auto& resource : resources.Resources())
        if (resource->IsUnlocked())
            panels << ResourcePanelView::Of(*resource);
    _panels.SetRows(panels);
}
