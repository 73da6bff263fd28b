#include "core/game_context.h"
#include "core/rules/global.h"
#include "events/engine/globals.h"
#include "events/engine/interface/event_dialog.h"
#include "world/tech.h"
#include "shell/common/map_pointer.h"
#include "shell/common/qt_text.h"
#include "tasks/framework/abilities.h"
#include "tasks/framework/effect_queue.h"
#include "ui/window.h"
#include "world/task_names.h"

namespace {

/// By mouse in English, and by finger in any other language.
class Newcomer : public Window {
protected:
    static GameContext& Game() { return GameContext::Current(); }
    static const UIModel& Buttons() { return Game().UIState().State(); }
    static bool UsesMouse() { return DefaultLanguage() == "en_us"; }

    void Look(const QString& what)
    {
        CheckTexts();
        Picture(QString("tutorial_%1_%2").arg(++_steps, 2, 10, QChar('0')).arg(what));
    }
    void Press(const QString& name)
    {
        ASSERT_TRUE(RunTo(name)) << qPrintable(name);
        UsesMouse() ? Click(name) : Tap(name);
        Run(0.6);
    }
    /// A finger's first tap on a button with a tooltip may only ask what it does.
    void PressUntil(const QString& name, const std::function<bool()>& isDone)
    {
        for (int press = 0; press < 2 && !isDone(); ++press)
            Press(name);
        ASSERT_TRUE(isDone()) << qPrintable(name);
    }
    void Send(const QString& from, const CellContext& cell)
    {
        const QPoint to = Centre(ToQt(cell.ID()));
        UsesMouse() ? Drag(from, to) : DragByFinger(from, to);
        Run(1);
        ASSERT_EQ(cell.WorkersCount(), 1);
    }
    void Order(const CellContext& cell, std::string_view task, std::string_view ability)
    {
        const QString place = ToQt(cell.ID()) + '/';
        Press(place + ToQt(task));
        Press(place + ToQt(ability));
        Look("menu");
        Press(place + ToQt(ability));
        Answer();
    }
    void Choose(const QString& screen, const QString& card, const QString& button, const std::function<bool()>& isDone)
    {
        PressUntil(screen, [&] { return Item(card); });
        Look(screen);
        Press(card);
        PressUntil(button, isDone);
        Press("redCross");
        Answer();
    }
    void EndTurn()
    {
        const int turn = Game().Turn();
        PressUntil("endTurn", [&] { return Game().Turn() > turn; });
        Answer();
        Look(QString("turn%1").arg(Game().Turn()));
    }
    /// Opens one notice after another until that lesson is shown.
    bool ReadsLesson(std::string_view titleKey)
    {
        for (int index = 7; index >= 0; --index) {
            const QString icon = QString("notifications/icon%1").arg(index);
            const auto shown = [] { return EventDialogController::Instance().Shown(); };
            for (int press = 0; press < (UsesMouse() ? 1 : 2) && CanPress(icon) && !shown(); ++press)
                Press(icon);
            const bool isLesson = shown() && shown()->Header() == LM(titleKey);
            if (isLesson)
                Look("lesson");
            if (shown() && CanPress("closeEvent"))
                Press("closeEvent");
            Answer();
            if (isLesson)
                return true;
        }
        return false;
    }

private:
    int _steps = 0;
};

}

TEST_F(Newcomer, IsLedThroughTheFirstTurnsPictures)
{
    Open();
    for (const char* button : {"newGame", "play", "column2", "start_land_hell", "play"})
        Press(button);
    Look("question");
    Press("noticeButton1");
    Look("confirmation");
    Press("no");
    for (const char* button : {"noticeButton2", "play", "column2", "start_land_paradise", "column1",
                               "start_resettlement_organized", "play", "begin"})
        ASSERT_NO_FATAL_FAILURE(Press(button));
    Answer();
    CellContext &home = Game().GetCell(Global::StartCell()),
                &next = Game().GetCell(Global::GetExploringCellForTutorial());

    Look("turn1");
    EXPECT_TRUE(Item("dragHint") && MapPointer::Instance().CameraMoveLocked);
    Send("idleWorkers", home);
    EXPECT_FALSE(Item("dragHint"));
    Look("placed");
    PressUntil("notifications/icon0", [&] { return Item("answer0"); });
    Look("lesson");
    Press("closeEvent");
    Answer();

    EndTurn();
    EXPECT_FALSE(MapPointer::Instance().CameraMoveLocked);
    ASSERT_NO_FATAL_FAILURE(Send(ToQt(home.ID()) + "/worker", next));

    EndTurn();
    PressUntil("addWorker", [] { return Game().Population() == 2; });
    Answer();
    Look("raised");
    ASSERT_NO_FATAL_FAILURE(Send("idleWorkers", home));

    EndTurn();
    ASSERT_NO_FATAL_FAILURE(Send("idleWorkers", next));
    Look("builder");
    Order(next, TaskNames::BuildMenu, "ability_pasture_name");
    Look("building");

    EndTurn();
    EndTurn();
    Order(next.HasTask("task_hyenas_name") ? next : home, "task_hyenas_name", "ability_attack_animal_name");

    EndTurn();
    ASSERT_TRUE(Buttons().TechsButtonTooltipLocked);
    Choose("techs", "tech_cosmetics", "research", [] { return Game().Techs["tech_cosmetics"]->Explored(); });

    EndTurn();
    EndTurn();
    ASSERT_TRUE(Buttons().CultsButtonTooltipLocked);
    Choose("cults", "horus", "honor", [] { return Global::GlobalsEvent().CultWorshipped; });
    Game().ResourcesContext["food"].Add(20); // or the third worker comes some turns later
    PressUntil("addWorker", [] { return Game().Population() == 3; });

    EndTurn();
    const CellContext* neighbour = Game().City->FindCellWhere(&CellContext::IsTooltipLocked);
    ASSERT_TRUE(neighbour);
    ASSERT_NO_FATAL_FAILURE(Send("idleWorkers", *neighbour));
    Look("envoy");
    Order(*neighbour, TaskNames::CreateSociety,
          neighbour->GetTask(TaskNames::CreateSociety)->ActivatedAbilities.at(2)->Name());
    ASSERT_FALSE(Buttons().TurnButtonLocked);

    for (const auto& [turn, title] : {std::pair{12, "tutorial_gods_title"}, {15, "tutorial_rot_title"}}) {
        while (Game().Turn() < turn)
            ASSERT_NO_FATAL_FAILURE(EndTurn());
        EXPECT_TRUE(ReadsLesson(title)) << title;
    }

    for (const auto& cell : Game().City->GetAllCells())
        cell->SetIsExplored(true);
    for (const char* place : {"valley", "land"}) {
        Answer();
        Look(place);
        EXPECT_TRUE(Buttons().TurnButtonLocked);
        Press("map");
    }
    Answer();
    EXPECT_FALSE(Buttons().TurnButtonLocked);
}
