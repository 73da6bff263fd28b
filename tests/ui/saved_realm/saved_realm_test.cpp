#include "core/base/platform.h"
#include "core/rules/global.h"
#include "events/engine/game_event_controller.h"
#include "events/engine/globals.h"
#include "shell/saves/game_state_controller.h"
#include "ui/window.h"

#include <QFile>

namespace {

/// Shows and plays on the game in the file VARNU_SAVE, such as `playtest --turns 200 --save FILE` leaves.
class SavedRealm : public Window {
protected:
    static GameContext& Game() { return GameContext::Current(); }

    void Load()
    {
        QFile file(qEnvironmentVariable("VARNU_SAVE"));
        ASSERT_TRUE(file.open(QFile::ReadOnly));
        Open();
        ASSERT_TRUE(RunTo("newGame"));
        Platform::Current().Preferences.SetString("realm_game", file.readAll().toStdString());
        GameStateController::LoadGame("realm");
        ASSERT_TRUE(RunTo("begin"));
        Click("begin");
        Decline();
    }

    /// Closes what can be closed and takes the first answer elsewhere, up to the next turn or the scores.
    void Decline()
    {
        for (int step = 0; step < 400 && !Item("scores"); ++step) {
            Run(0.5);
            if (EffectQueue::Instance().IsIdle())
                return;
            CheckTexts();
            for (const char* button : {"closeEvent", "answer0", "answer1"})
                if (!Item("scores") && CanPress(button)) {
                    Click(button);
                    break;
                }
        }
    }

    void Play(int turns)
    {
        for (int played = 0; played < turns; ++played) {
            const int turn = Game().Turn();
            Run(2);
            Click("endTurn");
            Decline();
            ASSERT_EQ(Game().Turn(), turn + 1);
        }
    }

    void Look(const QString& what) { Picture(QString("realm_%1_%2_%3").arg(Game().Turn()).arg(++_pictures).arg(what)); }

private:
    int _pictures = 0;
};

}

TEST_F(SavedRealm, DISABLED_IsPlayedOn)
{
    ASSERT_NO_FATAL_FAILURE(Load());
    Play(3);
    Look("city");
    Game().SwitchToVarnu();
    Run(2);
    Look("land");
}

/// Wants a game in the last trial, with luxury to coax the nobles.
TEST_F(SavedRealm, DISABLED_IsWonAndPlayedBeyondItsEnd)
{
    ASSERT_NO_FATAL_FAILURE(Load());
    while (!Item("scores") && !HasFailure()) {
        Game().FindEvent("FirstIntermediatePeriod")->SafeCall("ShowDialog");
        ASSERT_TRUE(RunTo("closeEvent"));
        for (int gifts = 0; gifts < 5 && CanPress("answer2"); ++gifts) {
            Run(0.15);
            Click("answer2");
        }
        Decline();
        Play(1);
    }
    ASSERT_TRUE(RunTo("scores/answer1"));
    Run(1);
    Look("scores");
    Click("scores/answer1");
    Run(1);
    Click("answer0");
    Decline();
    ASSERT_TRUE(Global::GlobalsEvent().EndlessModeEnabled);
    Play(2);
    Look("endless");
}
