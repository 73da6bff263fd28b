/*
 * Follows wonders from the marked site through the work to the finished building and its removal.
 * MarkSite() puts a plan on a cell, an order or BeginTomb starts the work, and turns, Finish or
 * CompleteWonderEffect bring it to its end. The tests compare what the plan and the button texts
 * promise with what the tasks really charge and yield, and check haste, all-out work, ruins,
 * hidden buildings and shortened wonders.
 */
#include "events/engine/globals.h"
#include "core/base/math_utility.h"
#include "scenes.h"
#include "societies/society_controller.h"
#include "tasks/framework/task_template.h"
#include "tasks/improvements/buildings/demolition.h"
#include "tasks/improvements/buildings/improvement_costs.h"
#include "tasks/improvements/buildings/ruins.h"
#include "tasks/improvements/wonders/wonder_completion.h"
#include "tasks/improvements/wonders/wonder_plan.h"
#include "tasks/land/places/sand.h"
#include "wonder_scenes.h"

#include <gtest/gtest.h>

KIND_SCENE("CreateWonderTaskTemplate", "WonderInProgressTaskTemplate", "WonderCompletedTaskTemplate")
{
    // The template is read from JSON, so the kind's name alone picks the class and one piece of
    // code serves all three scenes. The wonder goes in by its model id.
    const auto made = FromJson<std::shared_ptr<TaskTemplateSource>>(
        Json{{"$type", kind}, {"_wonderId", ToJson(game.Game().GetUserWonder("Tomb_Teti")->ModelID())}});
    return TaskTemplate::CreateTaskFrom(made, game.Cell(kind.starts_with("Create") ? "MS04" : "MS07"));
}

namespace {

// Only marks the site: no work is charged until it is begun. The wonder returned is the realm's
// own object, so later changes to it show through the pointer.
std::shared_ptr<Wonder> MarkSite(GameDriver& game, std::string_view wonderId, std::string_view cellId)
{
    const auto wonder = game.Game().GetUserWonder(wonderId);
    TaskTemplate::CreateTaskFrom(std::make_shared<CreateWonderTaskTemplate>(*wonder), game.Cell(cellId));
    return wonder;
}

// Needs work in progress on the cell and a source for the resource, as neither lookup is checked
// for null.
float Charged(GameDriver& game, std::string_view cellId, std::string_view resourceId)
{
    return game.Cell(cellId).FindTask(TaskNames::WonderProgress)->Sources().Find(resourceId)->Consumption();
}

// Clears the required technology of every form, size, finish and gallery, so that a test can
// choose among them without exploring anything.
void OpenAllWaysToBuild(GameContext& game)
{
    const auto open = [](const auto& options) {
        for (const auto& [id, option] : options)
            option->RequiredTechnologyId.clear();
    };
    open(game.WonderForms), open(game.WonderSizes), open(game.WonderFinishes), open(game.WonderGalleries);
}

}

TEST(AWonder, IsBuiltTurnByTurnAndThenYieldsAndCosts)
{
    WonderGame game;
    MarkSite(game, "Tomb_Aha", "MS02");
    ASSERT_TRUE(game.BeginTomb("MS02"));
    EXPECT_FLOAT_EQ(Charged(game, "MS02", "production"), 60 + 135 + 20);
    // Three turns leave one to go, which is too late for changes or all-out work. The save falls
    // in this gap so that the last turn is played from loaded data.
    game.Turns(3);
    EXPECT_TRUE(game.Game().City->FindMapObject("ms02_wonder_site")->IsVisible());
    EXPECT_FALSE(game.Order("MS02", "ability_wonder_customize"));
    EXPECT_FALSE(game.Order("MS02", "ability_wonder_go_all_out")) << "one turn is left";
    game.SaveAndLoad();
    game.Turns(1);

    CellContext& cell = game.Cell("MS02");
    ASSERT_TRUE(cell.HasTask("Tomb_Aha"));
    EXPECT_FALSE(game.HasSite("MS02") || game.Work("MS02"));
    EXPECT_FLOAT_EQ(cell.GetTask("Tomb_Aha")->Prices["authority"], 0.3f + 0.8f);
    EXPECT_FLOAT_EQ(Global::GlobalsEvent().OsirisPowerBonus, 0.1f);
    EXPECT_TRUE(cell.HasTask("Tomb_Aha_upkeep_production") && cell.HasTask(TaskNames::WonderGroup));
    EXPECT_TRUE(game.Game().City->FindMapObject("Tomb_Aha")->IsVisible());
    EXPECT_TRUE(game.Game().Varnu->FindMapObject("ED03_Tomb_Aha")->IsVisible());
    EXPECT_FALSE(game.Game().City->FindMapObject("ms02_wonder_site")->IsVisible());

    // The tomb has to be the last of the realm's wonders here, since the effect is given whatever
    // stands at the back of the list.
    game.Use(cell, RemoveWonderEffect(game.Game().UserWonders().back()));
    EXPECT_FALSE(cell.HasTask("Tomb_Aha") || cell.HasTask("Tomb_Aha_upkeep_production"));
}

TEST(AWonder, CostsWhatItsPlanShowsForEveryChoice)
{
    WonderGame game;
    OpenAllWaysToBuild(game.Game());
    // The four modifiers differ, so that one applied in the wrong place or left out changes the
    // result.
    Global::AddModifier(Global::WonderDiscountModifier, 15);
    Global::AddModifier(Global::TempleBonusModifier, 10);
    Global::AddModifier(Global::ImprovementCostDiscountModifier, 20);
    Global::AddModifier(Global::WonderDurationModifier, 25);
    const auto wonder = MarkSite(game, "Tomb_Aha", "MS02");
    ASSERT_TRUE(game.BeginTomb("MS02"));

    WonderPlan plan(*wonder, game.Cell("MS02"));
    // Counts through all 81 = 3 * 3 * 3 * 3 combinations of four groups with three options. The
    // digits of choice in base three pick the options: 5 gives option 2 in the first group, option
    // 1 in the second and option 0 in the others.
    for (int choice = 0; choice < 81; ++choice) {
        for (int digits = choice; const WonderParamGroup group : WonderPlan::Groups)
            plan.Choose(group, plan.Options(group).at(std::exchange(digits, digits / 3) % 3).Key);
        CustomizeWonderEffect::BuildWonder(game.Cell("MS02"), wonder, plan.GetCurrentSettings());
        // The price text must match what the work in progress is charged after each rebuild, not
        // just a figure of the plan's own.
        ASSERT_EQ(plan.CostText(),
                  LM("wonder_cost_text_single", MathUtility::ToShortText(Charged(game, "MS02", "production")),
                     MathUtility::ToShortText(Charged(game, "MS02", "luxury")), game.Work("MS02")->Complexity));
    }
    // The temple bonus of 10 raises the price and the wonder discount of 15 lowers it: 50 * 1.1 *
    // 0.85 = 46.75 hammers. The improvement discount of 20 has no part in it.
    const float discount = 1.1f * 0.85f;
    const std::string price = MathUtility::ToShortText(50 * discount) + " <icon=hammer/> "
                              + MathUtility::ToShortText(14 * discount) + " <icon=luxury/>";
    EXPECT_NE(plan.Options(WonderParamGroup::Size).at(0).Tooltip.find(LM("wonder_cost_settings_text", price, -2)),
              std::string::npos);
    // The previews belong to the last choice of the loop, 80, which is 2222 in base three and so
    // takes option 2 of each group.
    EXPECT_EQ(plan.TopPreview(), "tomb_constructor_pyramid_big_granite");
    EXPECT_EQ(plan.BottomPreview(), "tomb_constructor_crypt_big");
    EXPECT_TRUE(wonder->WasCustomized);

    // Building with the default settings clears the mark again, so it tells whether the wonder
    // differs from its default and not whether it was ever changed.
    plan.ResetWonderSettingsToDefault();
    CustomizeWonderEffect::BuildWonder(game.Cell("MS02"), wonder, plan.GetCurrentSettings());
    EXPECT_FALSE(wonder->WasCustomized);
}

TEST(AWonder, OfARegionTellsWhatTheRealmGetsAndPays)
{
    WonderGame game({.Neighbours = true});
    game.SetTurn(10);
    CellContext& region = game.Cell(Consts::Cells::Capital);
    SocietyContext::Of(region)->SetControlType(SocietyControlType::Controlled);
    region.AddProductivityModifier(60);
    game.Use(region, CompleteWonderEffect(game.Game().GetUserWonder("Tomb_Menkaure")));
    game.Settle();

    const auto tomb = region.FindTask("Tomb_Menkaure");
    // The sources are brought up to date first, as the production read next is compared with the
    // texts.
    tomb->UpdateProductivity(1);
    const float maat = tomb->Sources().Find("authority")->Production();
    // Only a yield above the listed price proves that the texts quote the real one; with equal
    // numbers either would pass.
    EXPECT_GT(maat, tomb->Record()->Prices["authority"]);
    const std::string text = tomb->Task().ActivatedAbilities.front()->DynamicText();
    EXPECT_NE(text.find("+" + MathUtility::ToShortText(maat) + " <icon=maat/>"), std::string::npos) << text;
    // In a controlled region the luxury upkeep is locked, and the text speaks of the region's rent
    // in its place.
    EXPECT_TRUE(Improvements::UpkeepLine(region, "Tomb_Menkaure", "luxury")->Locked());
    EXPECT_NE(text.find(LM("wonder_rent_text_region")), std::string::npos) << text;

    const WonderPlan plan(*game.Game().GetUserWonder("Tomb_Menkaure"), region);
    // The ratio of real to listed yield is applied to each size's bonus. If 0.5 were listed and
    // 0.8 came in, the share would be 1.6, and a size with a bonus of 0.4 would have to promise
    // 0.64.
    const float share = maat / tomb->Record()->Prices["authority"];
    for (const WonderPlan::Option& size : plan.Options(WonderParamGroup::Size)) {
        const ResourceAmount& yield = GetIn(game.Game().WonderSizes, size.Key).Bonus.front();
        const std::string amount = MathUtility::ToShortText(share * yield.Amount);
        EXPECT_NE(size.Tooltip.find(LM("wonder_rent_text_region") + '\n'
                                    + LM("wonder_bonus_settings_text", amount,
                                         std::string(Consts::Resource::ResourceToIcon(yield.ResourceId)))),
                  std::string::npos)
            << size.Tooltip;
    }
    // Taken before the cell's resources are locked, to be compared with the same plan's text
    // afterwards.
    const std::string promise = plan.BonusText();
    game.Use(region, LockCellResourcesEffect());
    EXPECT_EQ(plan.BonusText(), promise) << "the tomb will stand when the lock has gone";
}

TEST(AWonder, TellsWhatItsPlaceAndTheGodsMakeOfYieldsAndUpkeep)
{
    WonderGame game;
    CellContext& cell = game.Cell("MS02");
    game.Use(cell, CompleteWonderEffect(game.Game().GetUserWonder("Tomb_Aha")));
    TaskTemplate::CreateTaskFrom<SandLandTaskTemplate>(cell);
    game.Run("SekerCult");

    const auto tomb = cell.FindTask("Tomb_Aha");
    tomb->UpdateProductivity(1);
    const float maat = tomb->Sources().Find("authority")->Production();
    // Sand and the cult push the yield below the listed price, so a text that quoted the list
    // would fail the check that follows.
    EXPECT_LT(maat, tomb->Record()->Prices["authority"]);
    // Kept as a reference, so that the check after the revolt sees the line's state at that time.
    const SourceContext& upkeep = *Improvements::UpkeepLine(cell, "Tomb_Aha", "luxury");
    const std::string paid = "-" + MathUtility::ToShortText(upkeep.Consumption()) + " <icon=luxury/>";
    // Builds the text anew on each call, since it is read both before and after the rebels come.
    const auto text = [&] { return tomb->Task().ActivatedAbilities.front()->DynamicText(); };
    EXPECT_NE(text().find("+" + MathUtility::ToShortText(maat) + " <icon=maat/>"), std::string::npos) << text();
    EXPECT_NE(text().find(paid), std::string::npos) << text();

    SocietyController::Instance().CreateRebelSociety(1, 1, cell.ID(), false, {});
    ASSERT_TRUE(cell.HasSociety() && !upkeep.Locked());
    EXPECT_NE(text().find(paid), std::string::npos) << "rebels leave the dead to us: " << text();
}

TEST(AWonder, MakesTheRuinOnItsSiteAHouseAgain)
{
    WonderGame game;
    CellContext& cell = game.Cell("MS04");
    // The limit is noted without the houses and with them, so that each later state can be matched
    // to one of the two.
    const int without = game.Game().PopulationLimit();
    game.Build(cell, "houses");
    const int room = game.Game().PopulationLimit();
    MarkSite(game, "Tomb_Raneb", "MS04");
    ASSERT_TRUE(game.BeginTomb("MS04"));
    // The houses fall to ruin while the work is under way, and the limit drops to its value
    // without them. Finishing the tomb has to turn the ruin back into houses.
    TaskTemplate::CreateTaskFrom(std::make_shared<ImprovementRuinedTaskTemplate>(GetImprovement("houses")), cell);
    ASSERT_EQ(game.Game().PopulationLimit(), without);
    game.Finish("MS04");
    EXPECT_FALSE(cell.HasTask("houses_ruined"));
    EXPECT_EQ(game.Game().PopulationLimit(), room);
    EXPECT_GT(Improvements::UpkeepLine(cell, "houses", "production")->Consumption(), 0);
    // Tearing the houses down must lead back to the first limit. If the restored houses were
    // counted twice, some room would be left over.
    game.Use(cell, RemoveImprovementEffect(GetImprovement("houses"), false));
    EXPECT_EQ(game.Game().PopulationLimit(), without);
}

TEST(AWonder, KeepsTheBuildingsOfItsPlaceHiddenWhenOneIsTornDown)
{
    WonderGame game;
    CellContext& cell = game.Cell("MS04");
    for (const char* building : {"houses", "workshop"})
        game.Build(cell, building);
    game.Use(cell, CompleteWonderEffect(game.Game().GetUserWonder("Tomb_Raneb")));
    // Read after the wonder is complete, so the terrain compared below is the one the wonder left.
    const std::string ground = cell.TerrainId();
    game.Use(cell, RemoveImprovementEffect(GetImprovement("workshop"), false));
    // Removing the workshop must neither bring the houses on the same cell back into view nor
    // change the ground.
    EXPECT_FALSE(game.Game().City->FindMapObject(cell.MapObjectKey(cell.GetTask("houses")->MapObjectId))->IsVisible());
    EXPECT_EQ(cell.TerrainId(), ground);
}

TEST(AWonder, HasNoLockedOptionInItsPlan)
{
    WonderGame game;
    // The lock is set before the plan is made, so the plan has to start from settings that are
    // still allowed, here a high mastaba in place of the small pyramid.
    Global::GlobalsEvent().SmallSizeForWondersLocked = true;
    WonderPlan plan(GetIn(game.Game().DefaultWonders, "Tomb_Teti"), game.Cell("MS04")); // a small true pyramid
    EXPECT_EQ(plan.GetCurrentSettings().SizeId, "high");
    EXPECT_EQ(plan.GetCurrentSettings().FormId, "mastaba");
    for (const char* tomb : {"Tomb_Userkaf", "Tomb_Cheops"}) // planned as a small and as a colossal one
        EXPECT_EQ(game.Game().GetUserWonder(tomb)->SizeId, "high") << tomb;
}

TEST(AWonder, InHasteIsDearerAndRiskierUntilTheWorkEnds)
{
    WonderGame game;
    MarkSite(game, "Tomb_Raneb", "MS04");
    // Haste can't be ordered while there is only a marked site; the work has to begin first.
    EXPECT_FALSE(game.Order("MS04", "ability_wonder_modify"));
    game.BeginTomb("MS04");
    const float usual = Charged(game, "MS04", "production");
    ASSERT_TRUE(game.Order("MS04", "ability_wonder_modify"));
    EXPECT_FLOAT_EQ(Charged(game, "MS04", "production"), 2.2f * usual);
    // Taken after the order, so the turns compared with the text are those of the hastened work.
    const int turns = WonderInProgressTaskTemplate::TurnsLeft(*game.Work("MS04"));
    const std::string text = game.Cell("MS04").FindTask(TaskNames::WonderProgress)->DynamicText();
    for (const std::string& words :
         {MathUtility::ToShortText(2.2f * usual) + " <icon=hammer/>", "Turns of work: " + std::to_string(turns)})
        EXPECT_NE(text.find(words), text.npos) << text;
    EXPECT_FLOAT_EQ(Global::GlobalsEvent().ExtraChanceToRunEvilEvents, 0.4f);
    game.Turns(2);
    // Two turns bring four steps, so hastened work goes two steps a turn.
    EXPECT_EQ(game.Work("MS04")->Progress, 4);
    // Cancelling the work must also take back the extra chance of evil events, or it would stay
    // with the realm for good.
    game.Cell("MS04").CancelTask(game.Cell("MS04").FindTask(TaskNames::WonderProgress), false, true);
    EXPECT_FLOAT_EQ(Global::GlobalsEvent().ExtraChanceToRunEvilEvents, 0);
}

TEST(AWonder, AllOutTakesFourPricesAndALifeForATurn)
{
    WonderGame game;
    MarkSite(game, "white_wall", "MH03");
    game.Order("MH03", "ability_build_wonder_wall");
    // One order costs 24, so 23 is one short and the button shows its locked text.
    game.SetStock("production", 23);
    EXPECT_FALSE(game.Order("MH03", "ability_wonder_go_all_out"));
    const auto orders = game.Cell("MH03").ActivatedAbilities();
    // The iterator points into the local list, which therefore has to live as long as the button
    // is used. The same button is asked again after the stock changes and must answer by the new
    // stock.
    const auto order = std::ranges::find(orders, "ability_wonder_go_all_out", &ActivatedAbility::Name);
    EXPECT_TRUE((*order)->DynamicText().ends_with(LM("random_pharaoh_button_text_locked")));
    // Pays for exactly four orders: 96 - 4 * 24 = 0.
    game.SetStock("production", 4 * 24);
    EXPECT_FALSE((*order)->DynamicText().ends_with(LM("random_pharaoh_button_text_locked")));
    for (int lives = 0; lives < 4; ++lives) {
        // Checked before each order, so that the achievement can come with the fourth one only.
        EXPECT_EQ(std::ranges::count(game.Achievements, "BUILD_SPEEDUP"), 0);
        ASSERT_TRUE(game.Order("MH03", "ability_wonder_go_all_out"));
        EXPECT_EQ(game.Cell("MH03").WorkersCount(), 1) << "an idle hand goes on with the work";
    }
    EXPECT_EQ(game.Stock("production"), 0);
    EXPECT_EQ(game.Game().Population(), 2);
    EXPECT_EQ(game.Work("MH03")->Complexity, 4);
    EXPECT_EQ(std::ranges::count(game.Achievements, "BUILD_SPEEDUP"), 1);

    ASSERT_TRUE(game.Order("MH03", "ability_wonder_modify"));
    game.SetStock("production", 4 * 24);
    // Going all out takes one step off. Four steps cut to three still need two turns at two a
    // turn, so nothing is saved and the order is refused. Three cut to two need one turn where
    // they needed two, so one is saved.
    for (const int steps : {4, 3}) { // two a turn
        game.Work("MH03")->Complexity = steps;
        const int saved = steps == 3;
        EXPECT_NE((*order)->DynamicText().find("Turns saved: " + std::to_string(saved)), std::string::npos);
        EXPECT_EQ(game.Order("MH03", "ability_wonder_go_all_out"), saved);
    }
}

TEST(AWonder, CutShortHasFewerStepsAndYieldsLessButCoversOlderTombs)
{
    WonderGame game;
    OpenAllWaysToBuild(game.Game());
    const auto older = game.Game().GetUserWonder("Tomb_Raneb"), pyramid = game.Game().GetUserWonder("joser");
    game.Use(game.Cell("MS04"), CompleteWonderEffect(older));
    // The 0.5 completes the wonder at half its worth: authority is (0.4 + 0.8) / 2 = 0.6.
    game.Use(game.Cell("MS04"), CompleteWonderEffect(pyramid, 0.5f));
    EXPECT_EQ(pyramid->BuildedWonder->StepsCount, 3);
    EXPECT_FLOAT_EQ(game.Cell("MS04").GetTask("joser")->Prices["authority"], (0.4f + 0.8f) / 2);
    // Both tombs use the same cell, and the newer one hides the older and empties its
    // BuildedWonder.
    EXPECT_FALSE(game.Game().City->FindMapObject("Tomb_Raneb")->IsVisible() || older->BuildedWonder);
}
