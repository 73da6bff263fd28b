/*
 * Plays three dealings with the tribes on the city map, joining, protecting and conquering, each
 * with a tribe of its own in one game. Visit opens a tribe's home and sends a worker there, Order
 * gives the command at that cell, and WaitFor passes turns until the task asks for an answer. Only
 * then is the dialog answered and the tribe's new state checked.
 */
#include "combat/combat_controller.h"
#include "core/map_view.h"
#include "core/rules/global.h"
#include "shell/common/qt_text.h"
#include "societies/diplomacy/society_effects.h"
#include "societies/society_controller.h"
#include "ui/window.h"
#include "world/task_names.h"

namespace {

class DealingsWindow : public Window {
protected:
    static GameContext& Game() { return GameContext::Current(); }
    static QString At(const CellContext& cell, std::string_view name) { return ToQt(cell.ID()) + '/' + ToQt(name); }

    void Look(const QString& what)
    {
        // The number is padded to two digits so that the pictures sort in the order they were
        // taken: dealings_01_trade, then dealings_02_join.
        CheckTexts();
        Picture(QString("dealings_%1_%2").arg(++_steps, 2, 10, QChar('0')).arg(what));
    }
    void Press(const QString& name)
    {
        ASSERT_TRUE(RunTo(name)) << qPrintable(name);
        Click(name);
        Run(0.6);
    }

    /// Finds their home, and sends a worker there.
    CellContext& Visit(SocietyContext& tribe)
    {
        CellContext& home = *tribe.GetSocietyOriginCell();
        home.Explore();
        // The view has to be at the home before Centre reads where on the screen the worker is to
        // be dropped.
        MapDragController::Instance().LookToAsync(home);
        Answer();
        Drag("idleWorkers", Centre(ToQt(home.ID())));
        EXPECT_EQ(home.WorkersCount(), 1);
        return home;
    }
    void Order(const CellContext& cell, std::string_view ability, const QString& picture)
    {
        Press(At(cell, TaskNames::CreateSociety));
        // The first press on an ability gives no order yet, which leaves time for the picture. The
        // cell must have an active task only after the second.
        Press(At(cell, ability));
        Look(picture);
        Press(At(cell, ability));
        ASSERT_TRUE(cell.ActiveEffectTask()) << ability;
    }
    /// Gives the cell alone its turns, until its task has done its work.
    void WaitFor(CellContext& cell, const QString& picture)
    {
        // The limit of 50 ends the loop for a task that never finishes.
        for (int turn = 0; turn < 50 && cell.ActiveEffectTask(); ++turn) {
            cell.Turn();
            cell.AfterTurn();
            Run(0.3);
        }
        ASSERT_TRUE(RunTo("answer0"));
        Run(0.5);
        Look(picture);
    }

    int _steps = 0;
};

}

TEST_F(DealingsWindow, OneTribeJoinsOneIsProtectedAndOneIsConqueredPictures)
{
    BeginGame();
    for (const auto& resource : Game().ResourcesContext.Resources())
        resource->SetIsUnlocked(true);
    Game().SetPopulationLimit(20);
    Game().SetPopulation(5);
    Game().AddTurn(1);
    FindIn(Game().Techs, "tech_chiefdoms")->SetExplored();
    const auto tribes = SocietyController::FindSocieties(&SocietyContext::IsOnCityMap);
    // The test indexes three tribes below, so any other number has to stop it here.
    ASSERT_EQ(tribes.size(), 3);

    CellContext& market = Visit(*tribes[0]);
    // Half a point below the 100 given to the second tribe. Trade is ordered first and gets one
    // turn before joining is asked for at the same cell.
    tribes[0]->PlayerRelationship().SetLevelSilent(99.5f);
    Order(market, SocietyAbilities::Trade, "trade");
    market.Turn();
    Order(market, SocietyAbilities::Join, "join");
    WaitFor(market, "joined");
    Answer();
    EXPECT_FALSE(tribes[0]->IsAlive());

    CellContext& village = Visit(*tribes[1]);
    tribes[1]->PlayerRelationship().SetLevelSilent(100);
    Order(village, SocietyAbilities::Patronize, "protect");
    WaitFor(village, "protected");
    Answer();
    EXPECT_TRUE(tribes[1]->IsDependent());
    Look("tribute");

    CellContext& hearth = Visit(*tribes[2]);
    Game().ResourcesContext["army"].SetCount(300);
    Order(hearth, SocietyAbilities::Annexation, "annex");
    WaitFor(hearth, "battle");
    Press("answer0");
    // The fight goes on in running time and not in turns, so each try lets a second pass before
    // asking whether it is over.
    ASSERT_TRUE(RunUntil([&] {
        Run(1);
        return !CombatController::Instance().IsFighting();
    }));
    Look("victory");
    Answer();
    EXPECT_FALSE(tribes[2]->IsAlive());
    Look("conquered");
}
