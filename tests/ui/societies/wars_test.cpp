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
    Global::GlobalsEvent().is_hierakonpolis_united = true;
    for (const auto& [cellId, goodwill] : {std::pair{"EV04", 5}, {"ED04", 80}, {"ED05", 80}}) {
        CellContext& region = game.GetCell(cellId);
        if (!region.HasSociety())
            SocietyController::Instance().CreateSocietyAtVarnuMap(cellId);
        region.SetIsExplored(true);
        region.SocietyContext()->PlayerRelationship().SetLevelSilent(goodwill);
        region.SocietyContext()->SetArmy(200);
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
    for (int turn = 0; turn < 5; ++turn)
        war->Step();
    look("attack");
    game.GetEvent<Events::SeaRaiders>()->Duration = 5;
    for (const char* id : {"SeaRaiders", "SocietyNationWar", "SocietyDynasticMarriage", "RandomSocietyGift"}) {
        game.RunEvent(id);
        look(id);
    }
}
