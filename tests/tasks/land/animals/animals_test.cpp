/*
 * Plays through the life of animals on a cell: what they yield, when and where they move, and what
 * hunting, worship, feeding and taming do to them. Put() sets a herd on a cell with a given trust,
 * the tests press its buttons or run the effects directly, and turns pass until notices, stock or
 * yields can be compared. Trust drives much of it, from the food a herd gives to whether it can be
 * tamed. Hunting and worship hold the cell's food back while they last.
 */
#include "tasks/improvements/buildings/construction.h"
#include "tasks/land/animals/animals.h"
#include "tasks/land/animals/herds.h"
#include "tasks/land/wilderness.h"
#include "tasks/land/animals/worship.h"
#include "world/task_names.h"

namespace {

using enum CharacteristicType;
using Helper = AnimalsTaskTemplateHelper;
using Texts = Wilderness::Texts;

constexpr auto Antelopes = AntelopeTaskTemplate::TaskName, Hunt = "task_attack_animal_name";
constexpr auto Attack = "ability_attack_animal_name", Honour = "ability_worship_animal_name",
               Tame = "ability_domesticate_animal_name", Feed = "ability_feed_animal_name";

// Trust and Endless are set while the task is being made. A herd is endless unless told otherwise,
// so that it doesn't wander off in tests that are not about its time.
template <class Kind = AntelopeTaskTemplate>
CellContext::TaskPtr Put(CellContext& cell, float trust, bool endless = true)
{
    return TaskTemplate::CreateTaskFrom<Kind>(cell, [=](CellTask& task) {
        task.Endless = endless;
        task.Characteristics.Set(Relationship, trust);
    });
}

// Resolves the completing effect directly on the cell, so the building stands without turns of
// work.
void Build(CellContext& cell, std::string_view id)
{
    Events::CellSource::Resolve(cell, CompleteImprovementEffect(GetImprovement(id)));
}

}

TEST(Herds, FeedTheirCellByHowFarTheyTrust)
{
    Wilderness game;
    // The pairs sit on both sides of the steps at 33 and 67. Antelopes and aurochs give the same,
    // waterfowl 0.1 less: at 33 all three make 1 + 2 * 0.3 + 0.2 = 1.8.
    const struct {
        float Trust, Antelopes, Birds;
    } cases[] = {{32, 0.2f, 0.1f}, {33, 0.3f, 0.2f}, {66, 0.3f, 0.2f}, {67, 0.4f, 0.3f}};
    for (const auto& [trust, antelopes, birds] : cases) {
        // Takes away the herds of the previous round, or their food would be added to this one's.
        Wilderness::Strip(game.Land());
        Put(game.Land(), trust);
        EXPECT_FLOAT_EQ(game.Yield("food"), 1 + antelopes);
        Put<BirdsTaskTemplate>(game.Land(), trust);
        Put<UrusTaskTemplate>(game.Land(), trust);
        EXPECT_FLOAT_EQ(game.Yield("food"), 1 + 2 * antelopes + birds);
    }
    // Reads the herd of the last round, whose trust is 67.
    const std::string text = game.Land().FindTask(Antelopes)->DynamicText();
    EXPECT_TRUE(Tells(text, "+0.4 <icon=spike/>\nTrust: ")) << text;
    EXPECT_TRUE(text.ends_with("67</color> (trusting)")) << text;
}

TEST(Herds, MoveOnAfterTheirTimeUnlessTheyAreFed)
{
    Wilderness game;
    const auto antelopes = Put(game.Land(), 50, false);
    Put<UrusTaskTemplate>(game.Land(), 50, false);
    // The herds stay for 20 turns, so after 19 both have one left and feeding can still hold the
    // antelopes.
    game.Pass(19);
    EXPECT_TRUE(antelopes->DynamicText().ends_with("Turns left: 1"));

    // Just under the price of 10. The button merely refuses, while the effect run without it
    // reports an error.
    game.SetFood(9.9f);
    EXPECT_FALSE(game.Press(game.Land(), Antelopes, Feed));
    EXPECT_TRUE(Tells(game.ButtonText(Feed), LM("ability_notenoughtfood_tooltip_text", 10)));
    game.Use(FeedAnimalTaskEffect(Antelopes));
    EXPECT_EQ(game.TakeErrors(), "Feed animal failed: not enough food\n");
    game.SetFood(10);
    EXPECT_TRUE(game.Press(game.Land(), Antelopes, Feed));
    EXPECT_EQ(game.Stock("food"), 0);
    EXPECT_EQ(game.TakeNotices(), Texts{"Antelopes: they stay near the city"});

    // The twentieth turn: the unfed aurochs go, the fed antelopes stay.
    game.Pass(1);
    EXPECT_EQ(game.TakeNotices(), Texts{"Aurochs: gone, nobody knows where to"});
    EXPECT_EQ(game.Land().AssignedTasks(), std::vector{antelopes});
    // There is food enough again, so the refusal comes from the herd being bound to the city
    // already.
    game.SetFood(10);
    EXPECT_FALSE(game.Press(game.Land(), Antelopes, Feed));
}

TEST(Herds, LeaveBuildingsAndFireForTheFirstNeighbourThatSuits)
{
    Wilderness game("h_floodplain");
    const auto neighbours = game.Game().GetNeighbours(game.Land());
    ASSERT_GE(neighbours.size(), 4u);
    for (CellContext* cell : neighbours)
        cell->SetCellLandscape(game.Land().CellLandscape());
    // After all neighbours were made suitable, the first three are spoiled in turn: one is
    // unexplored, one is a river and one has antelopes already. That leaves the fourth as the only
    // right answer among the first four.
    neighbours[0]->SetIsExplored(false);
    neighbours[1]->SetCellLandscape(*FindIn(game.Game().CellLandscapes, "h_river"));
    Put(*neighbours[2], 1);
    Put(game.Land(), 42, false);
    Put<BirdsTaskTemplate>(game.Land(), 42);
    game.Pass(3);
    ASSERT_TRUE(game.Press(game.Land(), Antelopes, Feed));
    ASSERT_TRUE(game.Press(game.Land(), Antelopes, Honour));
    game.Land().RemoveWorker();
    // Empties the notices, so that the list read below holds only those of the move.
    game.TakeNotices();

    Build(game.Land(), "pasture");
    game.Pass(1);

    const auto moved = neighbours[3]->FindTask(Antelopes);
    ASSERT_TRUE(moved);
    // Trust and the bond from feeding travel with the herd, while its count of turns starts again
    // at 20.
    EXPECT_EQ(moved->GetCharacteristic(Relationship), 42);
    EXPECT_EQ(moved->GetCharacteristic(CityBinded), 100);
    EXPECT_TRUE(moved->Task().Endless);
    EXPECT_EQ(moved->TurnsLeft(), 20);
    EXPECT_FALSE(game.Land().AnyAnimalTaskAssigned());
    const Texts notices = game.TakeNotices();
    EXPECT_TRUE(IsOneOf("Antelopes: moved on to new ground", notices));
    EXPECT_TRUE(IsOneOf("Waterfowl: gone, nobody knows where to", notices)) << "there is no shore";

    // With fire on its new cell the herd must leave again, and the old cell, now a pasture, may
    // not take it back.
    Wilderness::Mark(*neighbours[3], "task_fire_name");
    Wilderness::Pass(*neighbours[3], 1);
    EXPECT_FALSE(neighbours[3]->HasTask(Antelopes));
    EXPECT_FALSE(game.Land().HasTask(Antelopes));
}

TEST(Predators, LeaveAFireAlsoForUnknownLandButNotForACellThatRefusesThem)
{
    // A predator made for this test. Its assign rule turns down a cell with a threat level of 9,
    // which gives the test a neighbour that refuses it.
    struct Lion : TaskTemplateSource {
        static const Animal& Row()
        {
            static const Animal row{.Key = "lion", .IconId = "icon_lion_regular", .IsPredator = true, .NewKind = [] {
                                        return std::make_shared<Lion>();
                                    }};
            return row;
        }
        TaskTemplate CreateTemplate() override
        {
            const auto isWelcome = [](CellTask&, CellContext& cell) { return cell.ThreatLevel() != 9; };
            return Helper::AnimalTask(Row())
                .Characteristics({Relationship, Danger, Domesticated})
                .AssignRule({.WorkerRequired = false, .Condition = isWelcome});
        }
    };
    Wilderness game;
    const auto neighbours = game.Game().GetNeighbours(game.Land());
    // The first neighbour refuses the lion and the second is unexplored. The lion must skip the
    // first and enter the second, which a herd would pass over.
    neighbours[0]->SetThreatLevel(9);
    neighbours[1]->SetIsExplored(false);
    const auto lion = Put<Lion>(game.Land(), 31);
    lion->SetCharacteristic(Danger, 30);
    EXPECT_TRUE(Tells(game.ButtonText(Attack), "35%")) << "it grows before it is tried";
    EXPECT_TRUE(Tells(game.ButtonText(Attack), "+8 <icon=hammer/>"));

    // One turn of worship lifts trust from 31 to 34, past the step at 33, and so brings the
    // neutral notice.
    game.Press(game.Land(), "task_lion_name", Honour);
    game.Pass(1);
    EXPECT_EQ(game.TakeNotices(), Texts{LM("task_badanimal_relation_changed_neutral_text", LM("task_lion_name"))});
    Wilderness::Mark(game.Land(), "task_fire_name");
    game.Land().RemoveWorker();
    game.Pass(1);

    ASSERT_TRUE(neighbours[1]->HasTask("task_lion_name"));
    EXPECT_EQ(neighbours[1]->FindTask("task_lion_name")->GetCharacteristic(Danger), 15);
    EXPECT_EQ(game.TakeNotices(), Texts{LM("effect_animals_migrated_text", LM("task_lion_name"))});
}

TEST(Hunting, StopsTheCellUntilTheKillAndKeepsItsChanceOverALoad)
{
    Wilderness game;
    Put(game.Land(), 10);
    // A hunt locks the cell's food. It ends as soon as the worker leaves, can't start without one,
    // and afterwards the yield is 1 + 0.2 again.
    ASSERT_TRUE(game.Press(game.Land(), Antelopes, Attack));
    EXPECT_EQ(game.Yield("food"), 0);
    game.Land().RemoveWorker();
    EXPECT_FALSE(game.Land().HasTask(Hunt));
    EXPECT_FALSE(game.Press(game.Land(), Antelopes, Attack));
    game.Land().AddWorker();
    EXPECT_FLOAT_EQ(game.Yield("food"), 1.2f);

    const float food = game.Stock("food");
    int kills = 0, atFirstTurn = 0, longest = 0;
    for (; kills < 300; ++kills) {
        Put(game.Land(), 10);
        // Attack is the herd's first button. Pressing it directly skips the lookup by name.
        game.Land().FindTask(Antelopes)->Task().ActivatedAbilities.front()->Press();
        int turns = 0;
        // The limit of 20 keeps a hunt that never succeeds from hanging the test.
        for (; game.Land().HasTask(Antelopes) && turns < 20; ++turns)
            game.Pass(1);
        atFirstTurn += turns == 1;
        longest = std::max(longest, turns);
        // The twentieth kill has index 19 and gives 19 + 1 - 19 = 1 achievement; each later kill
        // adds one more.
        ASSERT_EQ(game.Achievements.size(), std::max(kills + 1 - 19, 0)) << "from the twentieth on";
    }
    // The first try should succeed in 45 of 101 cases, about 133 of the 300 hunts. The margin of
    // 30 allows for chance.
    EXPECT_NEAR(atFirstTurn, kills * 45 / 101, 30);
    // The chance rises by 5 for a further turn, as the 50% below shows. At that pace 45 reaches
    // 100 on the twelfth turn, so 13 is a loose limit.
    EXPECT_LE(longest, 13);
    EXPECT_FLOAT_EQ(game.Stock("food"), food + 10 * kills);
    EXPECT_EQ(Global::GlobalsEvent().KilledAnimals, kills);
    EXPECT_TRUE(Global::GlobalsEvent().WasAnimalKilled);
    EXPECT_FLOAT_EQ(game.Yield("food"), 1);
    EXPECT_EQ(game.TakeNotices().at(0), "The hunters carry antelopes home: +10 <icon=spike/>");

    // A kill on the first turn would leave nothing to save, so new herds are hunted until one
    // outlives it.
    do {
        Put(game.Land(), 10);
        game.Press(game.Land(), Antelopes, Attack);
        game.Pass(1);
    } while (!game.Land().HasTask(Hunt));
    game.Settle();
    game.SaveAndLoad();
    EXPECT_TRUE(Tells(game.Land().FindTask(Hunt)->DynamicText(), "50%"));
    EXPECT_TRUE(Tells(game.Land().FindTask(Hunt)->DynamicText(), "If it succeeds: +10 <icon=spike/>"));
    // The text must follow the language of the moment even for a loaded hunt. English is set again
    // at once, since the checks elsewhere compare English words.
    LocalizationManager::LoadLanguage("de_de");
    EXPECT_TRUE(Tells(game.Land().FindTask(Hunt)->DynamicText(), "Bei Erfolg: +10 <icon=spike/>"));
    LocalizationManager::LoadLanguage("en_us");
    // Taking the herd away must end the hunt and release its lock on the food, or the cell would
    // stay barren.
    game.Use(RemoveTaskEffect(Antelopes));
    EXPECT_FALSE(game.Land().HasTask(Hunt));
    EXPECT_EQ(game.Land().Resource("food").LocksCount(), 0);
}

TEST(Animals, ObeyTheTutorial)
{
    Wilderness game;
    Put(game.Land(), 10, false);
    Events::Globals& globals = Global::GlobalsEvent();
    // The last flag makes the kill certain: with trust 10 a first try could otherwise fail, yet
    // one turn has to be enough here. The kill then clears the flag.
    globals.tutorial_mode = globals.AnimalsLocked = globals.TutorialKillAnimalMode = true;
    for (const char* button : {Honour, Feed}) {
        EXPECT_FALSE(game.Press(game.Land(), Antelopes, button));
        EXPECT_TRUE(game.ButtonText(button).ends_with(LM("tooltip_action_disabled_text")));
    }

    EXPECT_TRUE(game.Press(game.Land(), Antelopes, Attack));
    game.Pass(1);
    EXPECT_FALSE(game.Land().HasTask(Antelopes));
    EXPECT_FALSE(globals.TutorialKillAnimalMode);
}

TEST(Worship, TellsWhenTrustPassesAStep)
{
    Wilderness game;
    const auto herd = Put(game.Land(), 0);
    game.Press(game.Land(), Antelopes, Honour);
    // Each turn of worship adds 3, up to 100. Going from 31 to 34 passes the step at 33 and is
    // told; a move that ends or starts on 33 is not. Full trust is told when reached and not
    // repeated at 100.
    const struct {
        float From, To;
        const char* Key;
    } cases[] = {{30, 33, nullptr},
                 {31, 34, "task_goodanimal_relation_changed_neutral_text"},
                 {33, 36, nullptr},
                 {63, 66, nullptr},
                 {64, 67, "task_goodanimal_relation_changed_good_text"},
                 {96, 99, nullptr},
                 {99, 100, "task_animal_relation_changed_best_text"},
                 {100, 100, nullptr}};
    for (const auto& [from, to, key] : cases) {
        // Trust is set by hand before each turn, so the cases don't build on one another.
        herd->SetCharacteristic(Relationship, from);
        game.Pass(1);
        EXPECT_EQ(herd->GetCharacteristic(Relationship), to);
        EXPECT_EQ(game.TakeNotices(), key ? Texts{LM(key, "Antelopes")} : Texts{}) << from;
    }
}

TEST(Worship, BringsMaatAndEndsInTaming)
{
    Wilderness game("h_floodplain");
    const auto maat = [&] {
        return game.Game().ResourcesContext["authority"].GetProductivityForSource("sacred_animals");
    };
    // From 96 the first turn leads to 99, where taming is still refused, and the second to 100.
    Put(game.Land(), 96);
    ASSERT_TRUE(game.Press(game.Land(), Antelopes, Honour));
    game.Pass(1);
    EXPECT_FALSE(game.Press(game.Land(), Antelopes, Tame));
    EXPECT_TRUE(Tells(game.ButtonText(Tame), "Needs full trust"));
    game.SaveAndLoad();
    EXPECT_FLOAT_EQ(maat(), 0.5f);
    EXPECT_EQ(game.Yield("food"), 0);

    game.Pass(1);
    game.TakeNotices();
    ASSERT_TRUE(game.Press(game.Land(), Antelopes, Tame));
    EXPECT_EQ(game.TakeNotices(), Texts{"Antelopes: tamed"});
    EXPECT_EQ(game.Stock("food"), 40);
    // Taming ends the worship and its 0.5, and the cell itself now yields authority, with food at
    // 1 + 0.4.
    EXPECT_EQ(maat(), 0);
    EXPECT_FLOAT_EQ(game.Yield("authority"), 0.4f);
    EXPECT_FLOAT_EQ(game.Yield("food"), 1.4f);
    EXPECT_FALSE(game.Press(game.Land(), Antelopes, Honour));
    EXPECT_FALSE(game.Press(game.Land(), Antelopes, Tame));
    // The herd is tame, so worship started past the button must end itself and release the food.
    game.Use(WorshipTaskEffect(Antelopes, WorshipAnimalTemplate::TaskName, Antelopes, "icon_antelope", false));
    EXPECT_EQ(game.Land().Resource("food").LocksCount(), 0) << "it ends at once and leaves nothing behind";

    game.Use(CreateImprovementEffect(GetImprovement("pasture")));
    game.Game().ResourcesContext["production"].SetCount(100);
    game.Pass(20);
    const auto pasture = game.Land().GetTask("pasture");
    // Tame antelopes stay when a pasture is built, where wild ones move away.
    ASSERT_TRUE(pasture && game.Land().HasTask(Antelopes));
    const float food = pasture->Prices["food"];
    // Without this, the comparison at the end could pass with 0 on both sides.
    ASSERT_GT(food, 0);
    game.PlaceWorker(game.Land());
    ASSERT_TRUE(game.Press(game.Land(), Antelopes, Attack));
    EXPECT_EQ(pasture->Prices["food"], 0);
    game.Land().RemoveWorker();
    EXPECT_EQ(pasture->Prices["food"], food);
}

TEST(Taming, IsCountedByKinds)
{
    Wilderness game;
    // There is no herd on the land, so both effects must report their failure and neither take
    // food nor give notice.
    game.Use(DomesticateTaskEffect(Antelopes, "icon_antelope", 0.4f, 10));
    game.Use(FeedAnimalTaskEffect(Antelopes));
    EXPECT_EQ(game.TakeErrors(), "Failed to domesticate task with name: task_antelope_name\n"
                                 "Failed to city bind task with name: task_antelope_name\n");
    EXPECT_EQ(game.Stock("food"), 50);
    EXPECT_EQ(game.TakeNotices(), Texts{});

    int tame = 0;
    for (const std::string_view name : TaskNames::Animals) {
        EXPECT_FALSE(Helper::AllAnimalsAreDomesticated());
        // The animal is only marked on the land, so the characteristic that taming changes has to
        // be added by hand.
        Wilderness::Mark(game.Land(), name)->Record()->Characteristics.Add(Characteristic::Create(Domesticated));
        // Cleared in each round, so that the checks see only what this taming has earned.
        game.Achievements.clear();
        game.Use(DomesticateTaskEffect(std::string(name), "icon_antelope", 0.4f, 1));
        EXPECT_EQ(Helper::CountDomesticatedAnimals(game.Land()), ++tame);
        EXPECT_EQ(IsOneOf("STNDRT_WEALTH", game.Achievements), tame >= 3);
        EXPECT_EQ(IsOneOf("STNDRT_CARNIVORE", game.Achievements),
                  IsOneOf(name, {"task_crocodile_name", "task_hyenas_name", "task_lion_name"}));
    }
    EXPECT_TRUE(Helper::AllAnimalsAreDomesticated());
}

// A herd's view depends on whether its feeding price of 10 can be paid, so it is redrawn when the
// food crosses that line and not at every change.
TEST(Animals, AreShownAnewWhenTheFoodPassesTheirPrice)
{
    Wilderness game;
    Put(game.Land(), 10);
    // Sets the amount that the first case, 11, is compared with.
    Helper::OnFoodChanged(12);
    bool isShown = false;
    const Subscription view = game.Land().SubscribeView([&] { isShown = true; });
    // From 12 to 11 both can pay, and from 9 to 3 neither can, so nothing is drawn. Food of
    // exactly 10 draws the herd, even when it is reported twice.
    for (const auto& [food, expected] : {std::pair{11, false}, {9, true}, {3, false}, {10, true}, {10, true}}) {
        isShown = false;
        Helper::OnFoodChanged(food);
        EXPECT_EQ(isShown, expected) << food;
    }
}
