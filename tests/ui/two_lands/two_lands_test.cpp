/*
 * Pictures the dialogs of the union and the civil war by running their events directly instead of
 * playing up to them. BeginInTheValley sets up the turn, the explored cells and the resources the
 * events start from; SeeEvent then runs one, and See waits for its dialogs, checks their texts and
 * closes them. The battles are not fought: the tests call the trial's handler with victory or
 * defeat.
 */
#include "core/rules/global.h"
#include "events/engine/game_event_controller.h"
#include "events/engine/interface/event_dialog.h"
#include "events/story/civil_war/civil_war_trial.h"
#include "events/story/union/union_trial.h"
#include "societies/society_context.h"
#include "ui/window.h"

namespace {

class TwoLandsWindow : public Window {
protected:
    static GameContext& Game() { return GameContext::Current(); }

    /// Looks at that many dialogs, and closes them.
    void See(const QString& name, int dialogs = 1)
    {
        EventDialogController& controller = EventDialogController::Instance();
        for (int dialog = 1; dialog <= dialogs; ++dialog) {
            ASSERT_TRUE(RunUntil([&] { return controller.Shown(); })) << name.toStdString();
            Run(0.6);
            CheckTexts();
            Picture(name + QString::number(dialog));
            // Must come before the next round, which would otherwise find the same dialog still
            // shown.
            controller.HideDialog();
        }
    }
    void SeeEvent(const char* eventId, int dialogs = 1)
    {
        Game().RunEvent(eventId);
        See(QString("lands_") + eventId, dialogs);
    }
    void BeginInTheValley(int turn)
    {
        BeginGame();
        // AddTurn takes a difference: from turn 1, reaching 108 means adding 107.
        Game().AddTurn(turn - Game().Turn());
        for (CellContext* cell : Game().GetCells(Consts::Cells::Varnu))
            cell->SetIsExplored(true);
        for (const char* id : {"food", "production", "luxury", "army"})
            Game().ResourcesContext[id].SetCount(300);
        SocietyContext::UpperVarnu()->SetArmy(3100);
    }
};

}

TEST_F(TwoLandsWindow, UnionPictures)
{
    BeginInTheValley(108);
    SeeEvent("RiseOfNarmer");
    SeeEvent("VarnuUnionTrial", 2);
    Game().GetEvent<Events::VarnuUnionTrial>()->OnGeneralBattleCompleted(true);
    See("lands_union_won");
    SeeEvent("UltimatumOfNarmer");
    SeeEvent("VarnuUnionTrialFailed");
}

TEST_F(TwoLandsWindow, CivilWarPictures)
{
    BeginInTheValley(189);
    for (const CellContext* cell : Game().GetCells(Consts::Cells::LowerVarnu))
        cell->SocietyContext()->SetControlType(SocietyControlType::Controlled);
    Answer();
    SeeEvent("CivilWarSeparatismGrowth");
    SeeEvent("CivilWarVarnuDivision");
    SeeEvent("CivilWarTrial");
    SeeEvent("KingKhasekhem");
    SeeEvent("CivilWarFinalBattle");
    const auto trial = Game().GetEvent<Events::CivilWarTrial>();
    trial->OnGeneralBattleCompleted(true);
    See("lands_civil_war_won");
    Answer();
    // Begun a second time so that the same trial can also be lost; the Answer before it clears
    // what the victory left.
    trial->Begin();
    trial->OnGeneralBattleCompleted(false);
    See("lands_civil_war_lost", 2);
}
