/*
 * Puts place tasks on a cell of the city map or a region of the land map, presses their buttons
 * and checks what the turns bring. Tests on the city map use Wilderness::Land(), while those on
 * the land map mostly get their cell from WorkedRegion, which clears it, places the task and sends
 * one worker. Turns are passed to the one cell under test. A button is addressed by task name and
 * ability name, and a refused press comes back as false.
 */
#include "scenes.h"
#include "tasks/land/animals/herds.h"
#include "tasks/land/nature/bounties.h"
#include "tasks/land/nature/flat_place.h"
#include "tasks/land/places/sacred_lands.h"
#include "tasks/land/places/sand.h"
#include "tasks/land/places/swamps.h"
#include "tasks/land/places/waters.h"
#include "tasks/land/wilderness.h"

namespace {

// The result can be null: a kind that does not suit the cell is refused, as the savages on a shore
// show below.
template <class Kind>
CellContext::TaskPtr Put(CellContext& cell)
{
    return TaskTemplate::CreateTaskFrom<Kind>(cell);
}

/// A bare region of the land map with one worker at that task.
template <class Kind>
CellContext& WorkedRegion(Wilderness& game, std::string_view id)
{
    CellContext& cell = game.Cell(id);
    Wilderness::Strip(cell);
    cell.SetIsExplored(true);
    // The 6 and 5 turns expected below for clearing sand and swamp hold for this threat level.
    cell.SetThreatLevel(2);
    Put<Kind>(cell);
    cell.SetWorkersCount(1);
    return cell;
}

}

KIND_SCENE("SwampTaskTemplate")
{
    CellContext& cell = game.Cell("MG20");
    cell.SetCellLandType(*FindIn(game.Game().CellLandTypes, "e_swamp_hunting"));
    Put<SwampTaskTemplate>(cell);
    return cell.FindTask(SwampTaskTemplate::TaskName);
}

TEST(Places, ChangeWhatTheirCellYieldsWhileTheyStand)
{
    Wilderness game("h_river");
    game.Resource("culture").SetIsUnlocked(true);
    // The expected yields start from the base values: 1 for food and production, 0 for authority
    // and 2 for culture. So a sandstorm of 0.25 leaves 1 - 0.25 = 0.75 production, and rains of
    // 0.2 give 1 + 0.2 = 1.2 food.
    game.Land().Resource("culture").SetProductivity(2);
    const std::tuple<std::shared_ptr<TaskTemplateSource>, const char*, float> cases[] = {
        {std::make_shared<SandLandTaskTemplate>(), "production", 0.8f},
        {std::make_shared<DeepQuagmireTaskTemplate>(), "food", 0.8f},
        {std::make_shared<SandstormTaskTemplate>(0.25f), "production", 0.75f},
        {std::make_shared<SaharaRainsTaskTemplate>(0.2f), "food", 1.2f},
        {std::make_shared<ThothLandTaskTemplate>(), "culture", 4},
        {std::make_shared<RiverGodTaskTemplate>(), "authority", 1},
        {std::make_shared<FishTaskTemplate>(), "food", 1.4f},
    };
    for (const auto& [kind, resourceId, yield] : cases) {
        const auto task = TaskTemplate::CreateTaskFrom(
            kind, game.Land(), [](CellTask& task) { task.Characteristics.Set(CharacteristicType::Relationship, 90); });
        EXPECT_FLOAT_EQ(game.Yield(resourceId), yield) << task->Name();
        // The task must go before the next row, or two effects would mix: the quagmire and the
        // rains both change food.
        game.Land().CancelTask(task, false, true);
    }
}

TEST(Places, ASwampIsDrainedOnceThereArePublicWorks)
{
    Wilderness game("h_shore");
    game.Land().SetCellLandType(*FindIn(game.Game().CellLandTypes, "e_swamp_gathering"));
    Put<SwampTaskTemplate>(game.Land());
    const auto drain = [&] { return game.Press(game.Land(), SwampTaskTemplate::TaskName, "ability_swamp_clear_name"); };
    // Without the technology the press itself is refused, so the four turns count from the second
    // press.
    EXPECT_FALSE(drain());

    (*std::ranges::find(game.Game().Model().Techs, "tech_public_works", &Tech::ID))->Explored = true;
    ASSERT_TRUE(drain());
    game.Pass(4);

    EXPECT_EQ(game.Land().LandTypeId(), "e_savanna");
    EXPECT_EQ(game.Land().TasksCount(), 0u);
}

TEST(Places, ARegionIsRidOfSandOrSwampTheSlowerTheMoreDangerousItIs)
{
    Wilderness game;
    CellContext& region = WorkedRegion<SandRegionTaskTemplate>(game, "ED05");
    // Read before the swamp and its debuff arrive, since the last check wants this value back.
    const float people = region.PopulationModifier();
    Put<SwampRegionTaskTemplate>(region);
    // The debuff is applied by hand; clearing the swamp has to undo it.
    region.AddPopulationModifier(-SwampRegionTaskTemplate::PopulationDebuff);

    for (const auto& [name, button, turns] :
         {std::tuple(SandRegionTaskTemplate::TaskName, "ability_sand_region_remove", 6),
          {SwampRegionTaskTemplate::TaskName, "ability_swamp_region_remove", 5}}) {
        ASSERT_TRUE(game.Press(region, name, button));
        // One turn before the end, for sand after 5 of 6, the task and the production lock must
        // both remain. When the sand is gone the swamp still stands and yet the region is
        // unlocked, so the lock belongs to the clearing work and not to the swamp.
        game.Pass(region, turns - 1);
        EXPECT_TRUE(region.HasTask(name) && game.Game().IsVarnuCellProductionLocked("ED05"));
        game.Pass(region, 1);
        EXPECT_FALSE(region.HasTask(name) || game.Game().IsVarnuCellProductionLocked("ED05"));
    }
    EXPECT_FLOAT_EQ(region.PopulationModifier(), people);
}

TEST(Places, DeepDivingBringsMoreUntilTheDiverDrowns)
{
    Wilderness game;
    CellContext& sea = WorkedRegion<PearlsTaskTemplate>(game, "EW06");
    const int people = game.Game().Population();
    const float shallow = game.Resource("luxury").Production();
    ASSERT_TRUE(game.Press(sea, PearlsTaskTemplate::TaskName, "ability_pearl_upgrade"));
    // The upgrade adds 3 before the global bonus, hence the product.
    EXPECT_FLOAT_EQ(game.Resource("luxury").Production() - shallow, 3 * game.Resource("luxury").GetGlobalProdBuff());

    // A generous bound, as the turn of the death does not matter. The checks want exactly one: one
    // person fewer, one notice, one task left.
    game.Pass(sea, 2000);

    EXPECT_EQ(game.Game().Population(), people - 1);
    EXPECT_EQ(sea.TasksCount(), 1u);
    EXPECT_EQ(game.TakeNotices(), Wilderness::Texts{LM("task_varnu_pearls_upgrade_killed")});
}

TEST(Places, CarvingsPayOnce)
{
    Wilderness game;
    CellContext& region = WorkedRegion<PetroglyphTaskTemplate>(game, "ED05");
    game.SetStock("authority", 0);
    const float price = Global::GetGeneralCultMaatCost();
    ASSERT_TRUE(game.Press(region, PetroglyphTaskTemplate::TaskName, "ability_petroglyph_worship"));
    EXPECT_FLOAT_EQ(game.Stock("authority"), price);
    // Worship uses up the carvings, so the other button is refused as well.
    EXPECT_FALSE(game.Press(region, PetroglyphTaskTemplate::TaskName, "ability_petroglyph_learn"));
}

TEST(Places, LevelGroundIsWidenedOnce)
{
    Wilderness game;
    Put<FlatPlaceTaskTemplate>(game.Land());
    const auto widen = [&] {
        return game.Press(game.Land(), FlatPlaceTaskTemplate::TaskName, "ability_flat_place_extend");
    };
    ASSERT_TRUE(widen());
    // After 7 of 8 turns the modifier is still 25 and the cell brings no food. The eighth turn
    // makes it 50 and frees the food. Loading before the last checks shows that the result and the
    // spent button are both saved.
    game.Pass(7);
    EXPECT_EQ(game.Land().FlatPlaceModifier(), 25);
    EXPECT_FALSE(game.Land().Resource("food").Active());
    game.Pass(1);
    game.SaveAndLoad();
    EXPECT_EQ(game.Land().FlatPlaceModifier(), 50);
    EXPECT_TRUE(game.Land().Resource("food").Active());
    EXPECT_FALSE(widen());
}

TEST(Places, SavagesJoinSoonerOrLater)
{
    Wilderness game;
    EXPECT_FALSE(Put<SavagesTaskTemplate>(game.FindLand("h_shore")));
    Put<SavagesTaskTemplate>(game.Land());
    const int people = game.Game().Population();
    ASSERT_TRUE(game.Press(game.Land(), SavagesTaskTemplate::TaskName, "ability_invite_savages_name"));
    // Enough turns for one person to join; the test does not ask on which of them it happens.
    game.Pass(40);
    EXPECT_EQ(game.Game().Population(), people + 1);
    EXPECT_EQ(game.TakeNotices(), Wilderness::Texts{LM("task_savages_completed", 1)});
}
