/*
 * Teaches technologies to a game and compares the resulting yields, prices, texts and global
 * modifiers with fixed numbers. Scholars adds short ways to learn a technology and to read its
 * effects from resources, improvements and globals. Most baselines are read before learning,
 * because the starting values belong to the kind of game chosen. Learning is followed by settling
 * and answering dialogs, so that a later reading finds the effects applied.
 */
#include "events/engine/globals.h"
#include "events/engine/interface/icons_context.h"
#include "game_driver.h"

#include <gtest/gtest.h>

namespace {

class Scholars : public GameDriver {
public:
    // The choices fix the kind of game when it is created; the dialogs of the start are answered
    // before a test takes its first reading.
    explicit Scholars(std::vector<std::string> choices = {}) : GameDriver({.Choices = std::move(choices)})
    {
        AnswerAll();
    }

    TechContext& Tech(std::string_view id) { return *FindIn(Game().Techs, id); }
    // Marks the technology as explored directly instead of going through Research, so a test can
    // learn in any order and can learn the same one again. Settling must come before the reading
    // of effects, and the notices it raises are answered here.
    void Learn(std::string_view id)
    {
        Tech(id).SetExplored();
        Settle();
        AnswerAll();
    }
    float FromTechs(std::string_view id)
    {
        return Game().ResourcesContext[id].GetProductivityForSourceBrutto(*SourceType::GetByID("techs"));
    }
    float Yield(std::string_view improvementId, std::string_view resourceId)
    {
        // Reads just the added part of the bonus, so a multiplier on the same improvement would
        // not show in this number.
        return ImprovementModifiers::Of(improvementId)
            .GetResourceModifierFor(resourceId, ImprovementModifiersType::Bonus)
            .AddModifier;
    }
};

}

TEST(Technologies, HaveWholeTextsInEveryKindOfGame)
{
    for (const char* choice : {"", "mode_mummy", "micromanagement_construction", "company_sandbox"}) {
        Scholars game({choice});
        for (const auto& [id, tech] : game.Game().Techs) {
            const std::string texts =
                tech->Name() + tech->ShortDescription() + LM(tech->LongDescription()) + tech->BonusText();
            EXPECT_FALSE(tech->Name().empty()) << id;
            // An opening brace betrays a placeholder that was not filled in, and an underscore a
            // text key that was not translated. All texts of a technology are joined, so that one
            // search covers them.
            EXPECT_EQ(texts.find_first_of("{_"), texts.npos) << choice << ": " << texts;
        }
    }
}

TEST(Technologies, AreResearchedOnceAndToldOfAgain)
{
    Scholars game;
    // Taken before the research, as the starting technologies already give culture.
    const float before = game.FromTechs("culture");
    EXPECT_EQ(game.Tech("tech_tribe").BonusText(), "+5 <icon=ankh/>, +1.5 <icon=maat/> a turn");
    game.Game().ResourcesContext["culture"].SetCount(20);
    game.SaveAndLoad();

    ASSERT_TRUE(game.Research("tech_public_works"));
    // The gain is 1 here and must still be 1 at the end, after a load and a second showing of the
    // notice. Were the effect applied again by either, the last check would find 2 or more.
    EXPECT_FLOAT_EQ(game.FromTechs("culture"), before + 1);
    EXPECT_TRUE(Global::GlobalsEvent().tutorial_tech_learnt);
    const std::string title = "Knowledge gained: " + LM("tech_public_works_name");
    IconsContext& notices = game.Game().NotificationIcons();
    notices.Press(notices.Find(*game.Events().GetEvent("TechPublicWorks")));
    game.Settle();
    EXPECT_EQ(game.ShownDialog(), title);
    game.AnswerAll();

    game.SaveAndLoad();
    // Asks for the notice of a technology already known; the same title must appear, though the
    // event ended before the load.
    game.Tech("tech_public_works").ShowInfo();
    game.Settle();
    EXPECT_EQ(game.ShownDialog(), title);
    game.AnswerAll();
    EXPECT_FLOAT_EQ(game.FromTechs("culture"), before + 1);
}

TEST(Technologies, AddUpOverTheWholeTree)
{
    Scholars game;
    const Events::Globals& globals = Global::GlobalsEvent();
    // Price and holiness are copied as numbers before anything is learnt, since the table below
    // compares the final values with them.
    const float horusPrice = FindIn(game.Game().Cults, "horus")->WorshipDiscount().AddModifier;
    // The search compares landscapes through a projection; the first star opens the iterator and
    // the second the cell pointer it holds. The map must contain a highland cell.
    const CellContext& highland =
        **std::ranges::find(game.Game().City->GetAllCells(), "h_highlands", &CellContext::LandscapeId);
    const float holiness = highland.Resource("authority").BaseProductivity();
    for (const auto& [id, tech] : game.Game().Techs)
        game.Learn(id);

    // Sums after the whole tree. Repeated percentages multiply: dues of 1.61051 are 1.1 to the
    // fifth power and a wonder cost of 0.81 is 0.9 squared. The last two rows must stay at zero,
    // as their effects belong to other kinds of game.
    const struct {
        const char* What;
        float Is, Should;
    } sums[] = {
        {"food", game.FromTechs("food"), 2.8f},
        {"production", game.FromTechs("production"), 7.5f},
        {"luxury", game.FromTechs("luxury"), 5},
        {"army", game.FromTechs("army"), 1},
        {"maat", game.FromTechs("authority"), 15},
        {"grain", game.Yield("field_grain", "food"), 0.7f},
        {"flax", game.Yield("field_flax", "production"), 0.7f},
        {"pasture", game.Yield("pasture", "food"), 0.3f},
        {"tools", game.Yield("workshop", "production"), 1.5f},
        {"trinkets", game.Yield("workshop", "luxury"), 1.4f},
        {"barracks", game.Yield("barraks", "army"), 5},
        {"housing", globals.PopulationLimitModifierFromTeches, 3},
        {"dues", globals.TaxesModifier, 1.61051f},
        {"trade", globals.TradeModifier, 1.5f},
        {"wonder cost", globals.WonderDiscount, 0.81f},
        {"wonder upkeep", globals.WonderRentDiscount, 0.9f},
        {"wonder bonus", globals.WonderBonus, 1.1f},
        {"expeditions", globals.ExpeditionBonusModifier, 1.3f},
        {"decentralization", game.Game().ResourcesContext["decentralization"].Count(), 10},
        {"worship", FindIn(game.Game().Cults, "horus")->WorshipDiscount().AddModifier, horusPrice - 20},
        {"blessings", float(Global::WorshipDuration()), 6},
        {"highland", highland.Resource("authority").BaseProductivity(), holiness + 0.2f},
        {"mummies", float(globals.MummyKillBonus), 0},
        {"inefficiency", globals.InefficiencyModifier, 0},
    };
    // A tolerance is needed because many small float additions leave rounding errors; the row's
    // name tells which sum failed.
    for (const auto& [what, is, should] : sums)
        EXPECT_NEAR(is, should, 0.0001f) << what;
}

TEST(Technologies, BringOtherThingsInOtherKindsOfGame)
{
    Scholars game({"micromanagement_construction", "mode_mummy", "company_sandbox"});
    const Events::Globals& globals = Global::GlobalsEvent();
    // Kept so that the cut of a tenth can be checked as a ratio, whatever the starting price is.
    const float workerPrice = globals.workersdDiscountMod;
    for (const char* id : {"tech_glass", "tech_gardens", "tech_copper_smelting", "tech_fig_growing",
                           "tech_local_cult_development", "tech_taxes", "tech_administration"})
        game.Learn(id);

    EXPECT_FLOAT_EQ(game.Yield("jewellery_workshop", "luxury"), 0.2f);
    // In the ordinary game the workshop gains luxury from the tree; here the jewellery workshop
    // has it instead.
    EXPECT_EQ(game.Yield("workshop", "luxury"), 0);
    EXPECT_FLOAT_EQ(game.Yield("garden", "food"), 0.1f);
    // Gardens feed people in this game, so the room for population that the ordinary game gains
    // must stay at nothing.
    EXPECT_EQ(globals.PopulationLimitModifierFromTeches, 0);
    EXPECT_FLOAT_EQ(globals.workersdDiscountMod, workerPrice * 0.9f);
    EXPECT_EQ(game.Tech("tech_gardens").BonusText(), game.Tech("tech_medicine").BonusText());
    EXPECT_EQ(globals.MummyKillBonus, 1);
    EXPECT_EQ(globals.InefficiencyModifier, 1);
    EXPECT_TRUE(game.Tech("tech_taxes").BonusText().starts_with("Opens: dues"));
    // An assertion, because the next line indexes the first wonder.
    ASSERT_EQ(game.Game().UserWonders().size(), 2);
    EXPECT_EQ(game.Game().UserWonders()[0]->Id, "white_wall");
    for (const char* id : {"tech_administration", "tech_social_elevator"})
        EXPECT_TRUE(game.Tech(id).BonusText().ends_with(LM("tech_administration_unlock_endless_menu_actions")));
}

TEST(Technologies, ThatCanBeRepeatedMultiplyEachTime)
{
    Scholars game;
    // Looks the resource up on every call, so the same lambda can be used before and after the
    // load.
    const auto factor = [&] { return game.Game().ResourcesContext["army"].GetGlobalProdBuff(); };
    const float before = factor();
    game.Learn("tech_art_of_war");
    // The second learning falls in the same turn and the third after a load. All three must
    // multiply, giving 1.15 cubed, about 1.52 times the former factor; adding them would give
    // 1.45.
    game.Learn("tech_art_of_war");
    game.EndTurn();
    game.AnswerAll();
    game.SaveAndLoad();
    game.Learn("tech_art_of_war");
    EXPECT_FLOAT_EQ(factor(), before * 1.15f * 1.15f * 1.15f);
}
