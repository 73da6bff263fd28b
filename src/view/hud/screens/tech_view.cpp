/*
 * Builds the card and the tooltip of a technology from its current state. Of() makes the snapshot
 * that the tree shows, and TooltipText() writes the longer text for the selected one, with prices
 * and missing requirements only while it is unexplored. Requirements() is the shared lookup that
 * resolves the ids in the game's model to live technologies; the ribbons of the tree use it as
 * well.
 */
#include "view/hud/screens/tech_view.h"

#include "core/game_context.h"
#include "core/settings/localization_manager.h"
#include "core/base/math_utility.h"
#include "shell/common/sprite_providers.h"
#include "shell/common/qt_text.h"
#include "world/resource_texts.h"

namespace {

std::string TitleOf(const TechContext& tech)
{
    // A level of 0 adds nothing to the name.
    return tech.Name() + (tech.Level() > 0 ? LM("tech_level_title", tech.Level()) : "");
}

std::string PricesOf(const TechContext& tech)
{
    std::string text;
    for (const auto& [resourceId, amount] : tech.Prices()) {
        const std::string piece = ' ' + ResourceTexts::WithIcon(MathUtility::ToPlainText(amount), resourceId);
        // Each price is checked on its own, so only the resources that fall short turn red.
        const bool canPay = GameContext::Current().ResourcesContext.CanPay(resourceId, amount);
        text += canPay ? piece : "<color=red>" + piece + "</color>";
    }
    return text;
}

std::string MissingFor(const TechContext& tech)
{
    // The separator goes before each name but the first, and comes from the localization because
    // its form depends on the language.
    std::string names;
    for (const TechContext* required : TechView::Requirements(tech))
        if (!required->Explored())
            names += (names.empty() ? "" : LocalizationManager::Mark(',')) + LM(required->Name());
    return names;
}

}

TechView TechView::Of(const TechContext& tech)
{
    // The tree counts columns and rows from 1, the card from 0, so X() of 1 becomes column 0. The
    // price is empty once the technology is explored.
    return {.key = ToQt(tech.ID()),
            .Column = tech.X() - 1,
            .Row = tech.Y() - 1,
            .Name = ToQt(TitleOf(tech)),
            .Picture = QUrl::fromLocalFile(TechFrescProvider::GetIcon(ToQt(tech.ImageId() + "_learnt"))),
            .Price = tech.Explored() ? "" : ToQt(PricesOf(tech)),
            .IsExplored = tech.Explored(),
            .CanBeExplored = tech.CanBeExplored(),
            .IsWithinReach = tech.AllRequirementsDone()};
}

std::vector<const TechContext*> TechView::Requirements(const TechContext& tech)
{
    const GameContext& game = GameContext::Current();
    std::vector<const TechContext*> needed;
    // The technology must be in the game's model, as the search result is dereferenced directly.
    // Ids that match no technology of the running game are left out, so the result can be shorter
    // than the model's list.
    for (const std::string& id : (*std::ranges::find(game.Model().Techs, tech.ID(), &Tech::ID))->Requirements)
        if (const TechContext* required = FindIn(game.Techs, id))
            needed.push_back(required);
    return needed;
}

std::string TechView::TooltipText(const TechContext& tech)
{
    std::string text;
    if (tech.Explored()) {
        text = LM("ui_tech_explored") + '\n';
    } else {
        // Being unexplorable can have other causes than missing requirements, so those get a line
        // of their own only when some are open.
        text = LM(tech.CanBeExplored() ? "ui_tech_explorable" : "ui_tech_not_explorable") + '\n';
        if (!tech.AllRequirementsDone())
            text += LM("ui_tech_requirements", MissingFor(tech)) + '\n';
        text += LM("ui_tech_prices") + PricesOf(tech) + '\n';
    }
    // Description and bonus follow in both cases, explored or not.
    return text + tech.ShortDescription() + "\n\n" + tech.BonusText();
}
