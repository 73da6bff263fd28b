/*
 * Runs a war and then four events about neighbours, checking the texts of each dialog they raise.
 * The turn, stocks, goodwill and armies are set first. Each dialog is hidden before the next
 * event, because look waits for an answer button and would otherwise find the old one.
 */
#include "combat/wars/sea_raiders.h"
#include "core/rules/global.h"
#include "events/engine/game_event_controller.h"
#include "events/engine/globals.h"
#include "societies/society_controller.h"
#include "ui/window.h"

using WarsWindow = Window;

TEST_F(WarsWindow, WarAndTheNewsOfNeighboursPictures)
{
    BeginGame();
    GameContext& game = GameContext::Current();
    game.AddTurn(300);
    game.AddToWasEnded("MenesProjects");
    game.ResourcesContext["luxury"].SetCount(500);
    Global::GlobalsEvent().is_hierakonpolis_united = true;
    auto peoples = SocietyController::FindSocieties(
        [](const SocietyContext& people) { return people.IsOrdinary() && !people.IsOnCityMap(); });
    // Works from the end of the list: the last people gets goodwill 5, the two before it 80.
    // Shortening the list drops only pointers.
    for (const float goodwill : {5, 80, 80}) {
        peoples.back()->GetSocietyOriginCell()->SetIsExplored(true);
        peoples.back()->PlayerRelationship().SetLevelSilent(goodwill);
        peoples.back()->SetArmy(200);
        peoples.pop_back();
    }
    Answer();

    const auto look = [this](const char* name) {
        ASSERT_TRUE(RunTo("answer0")) << name;
        Run(0.5);
        CheckTexts();
        Picture(QString("wars_") + name);
        EventDialogController::Instance().HideDialog();
        Run(0.5);
    };
    const auto war = game.RunEvent("WarEvent");
    look("declaration");
    // Steps the war alone, so no turn of the game has to end before the attack.
    for (int turn = 0; turn < 5; ++turn)
        war->Step();
    look("attack");
    game.GetEvent<Events::SeaRaiders>()->Duration = 5;
    for (const char* id : {"SeaRaiders", "SocietyNationWar", "SocietyDynasticMarriage", "RandomSocietyGift"}) {
        game.RunEvent(id);
        look(id);
    }
}
