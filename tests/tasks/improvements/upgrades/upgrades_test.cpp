/*
 * Offers upgrades of buildings and checks what choosing one brings. Offer() creates the selection
 * task for a building, a press on one of its buttons applies the upgrade, and the tests then
 * compare yields, stock or the realm's discount, mostly across a save and load. The scenes reuse
 * the same steps on fixed cells, one for each kind of building.
 */
#include "tasks/improvements/upgrades/upgrades.h"

#include "core/base/math_utility.h"
#include "scenes.h"
#include "tasks/improvements/buildings/demolition.h"
#include "tasks/improvements/upgrades/upgrade_selection.h"
#include "tasks/land/wilderness.h"

namespace {

using Selection = SelectImprovementUpgradeTaskTemplate;

// Passes the building's id to the selection, which the tests later find under Selection::TaskName.
CellContext::TaskPtr Offer(CellContext& cell, const char* improvementId)
{
    return TaskTemplate::CreateTaskFrom(
        std::make_shared<Selection>(improvementId, "improvement_upgrade_workshop_title"), cell);
}

}

KIND_SCENE("PastureUpgradesTaskTemplate", "FieldGrainUpgradesTaskTemplate", "FieldFlaxUpgradesTaskTemplate",
           "WorkshopUpgradesTaskTemplate", "JewelleryWorkshopUpgradesTaskTemplate", "BarracksUpgradesTaskTemplate",
           "SelectImprovementUpgradeTaskTemplate")
{
    // The kinds are told apart by prefix. Whatever matches none of the four, such as the jewellery
    // workshop and the bare selection, lands on the workshop in MH17.
    const auto [cellId, building] = kind.starts_with("Pasture")      ? std::pair("MG16", "pasture")
                                    : kind.starts_with("FieldGrain") ? std::pair("MG17", "field_grain")
                                    : kind.starts_with("FieldFlax")  ? std::pair("MG18", "field_flax")
                                    : kind.starts_with("Barracks")   ? std::pair("MH16", "barraks")
                                                                     : std::pair("MH17", "workshop");
    CellContext& cell = game.Cell(cellId);
    if (!cell.HasTask(building)) // a real one would drive off what others have put here
        Wilderness::Mark(cell, building)->SwitchSourceId("builds");
    if (kind.starts_with("Select"))
        return Offer(cell, building);
    // The cast is unchecked, so a kind listed for this scene must derive from TaskTemplateSource.
    const std::shared_ptr<Described> upgrade = FindClass(kind)->Make();
    return TaskTemplate::CreateTaskFrom(std::static_pointer_cast<TaskTemplateSource>(upgrade), cell);
}

TEST(Upgrades, PlansAreWorthWhatAWorkerCostWhenTheyWereMade)
{
    Wilderness game;
    game.Build(game.Land(), "workshop");
    Global::SetModifier(Global::WorkersFoodDiscountModifier, 19.6f / game.Game().WorkerFoodCost());
    Offer(game.Land(), "jewellery_workshop");
    // The modifier is back at 1 before the game is saved, so the numbers below only come out if
    // the offer kept the worker's cost of 19.6 from the moment it was made.
    Global::SetModifier(Global::WorkersFoodDiscountModifier, 1);
    game.SaveAndLoad();
    game.SetStock("luxury", 0);

    EXPECT_TRUE(Tells(game.ButtonText("ability_jewellery_workshop_upgrade_luxury"), "+0.9 "));
    ASSERT_TRUE(game.Press(game.Land(), Selection::TaskName, "ability_jewellery_workshop_upgrade_luxury_bonus"));
    EXPECT_EQ(game.Stock("luxury"), 4);
    EXPECT_FALSE(game.Land().HasTask(Selection::TaskName));
}

TEST(Upgrades, AWorkerYieldsMoreAtOnceAndAfterALoadNoMore)
{
    Wilderness game;
    game.Build(game.Land(), "workshop");
    // Looks the task up afresh on each call, since the test also reads it after a load.
    const auto yield = [&] { return game.Land().FindTask("workshop")->Sources().Find("production")->Production(); };
    // Computed before the upgrade, so yield() here is still the old output.
    const float expected = yield() + MathUtility::UnsignedToFloor(game.Game().WorkerFoodCost() * 0.1f, 10);
    Offer(game.Land(), "workshop");

    ASSERT_TRUE(game.Press(game.Land(), Selection::TaskName, "ability_workshop_upgrade_production"));
    EXPECT_FLOAT_EQ(yield(), expected);
    game.SaveAndLoad();
    EXPECT_FLOAT_EQ(yield(), expected);
}

TEST(Upgrades, WhatTheRealmGainsGoesWithTheBuilding)
{
    Wilderness game;
    game.Build(game.Land(), "workshop");
    Offer(game.Land(), "workshop");
    ASSERT_TRUE(game.Press(game.Land(), Selection::TaskName, "ability_workshop_upgrade_cost"));
    // A second offer is left open on purpose: the removal has to clear it along with the finished
    // upgrade.
    Offer(game.Land(), "jewellery_workshop");
    game.SaveAndLoad();
    EXPECT_FLOAT_EQ(game.Game().ImprovementCostDiscount(), 0.95f);

    game.Use(RemoveImprovementEffect(*FindIn(game.Game().Improvements, "workshop"), false));

    EXPECT_FLOAT_EQ(game.Game().ImprovementCostDiscount(), 1);
    EXPECT_FALSE(game.Land().HasTask("workshop_upgrade") || game.Land().HasTask(Selection::TaskName));
}
