/*
 * Carries the common path of the tutorial events: Begin() queues Begin2, an icon names a method,
 * and that method opens a page through Teach(). Turning the tutorial off from a page clears the
 * global flag that IsTaught() reads, then opens what the remaining steps would have opened.
 */
#include "events/progress/tutorial/tutorial_event.h"

#include "core/settings/global_state.h"
#include "events/engine/event.h"
#include "world/task_names.h"

template const ClassInfo& ClassOf<Events::TutorialEvent>();

namespace Events {

void TutorialEvent::Begin()
{
    UI().ExecuteInQueue("Begin2");
}

bool TutorialEvent::IsTaught()
{
    return Global::GlobalsEvent().tutorial_mode;
}

void TutorialEvent::DisableTutorial()
{
    Global::GlobalsEvent().tutorial_mode = false;
    GlobalState::Instance().SetTutorialPassed(true);

    // Only steps that will not come now would have opened these.
    for (const char* button : {"add_worker", "del_worker", "cult_actions"})
        UI().UnlockButton(button);
    ExploreAroundStart();

    if (_lesson.OpensScreens)
        for (const char* button : {"techs", "cults"})
            UI().UnlockButton(button);
    if (!_lesson.Source.empty())
        Platform::Current().Analytics.Send("Disable tutorial", {{"source", std::string(_lesson.Source)}});
}

CellContext* TutorialEvent::ExploringCell() const
{
    return GC().FindCell(Global::GetExploringCellForTutorial());
}

void TutorialEvent::ExploreAroundStart()
{
    // Cells that have the task already are skipped, so DisableTutorial() adds no duplicates after
    // TutorialUnblockExplore has run.
    for (CellContext* cell : GC().GetNeighbours(GC().GetCell(Global::StartCell())))
        if (!cell->HasTask(TaskNames::Explore))
            Global::AddExploreTask(*cell);
}

SideIcon TutorialEvent::IconOf(const Lesson& lesson, const char* method)
{
    return {.Icon = "icon_thoth", .Background = "menu_green", .Method = method, .Tooltip = lesson.Title};
}

void TutorialEvent::AddIconForOneTurn()
{
    Duration = 1;
    UI().AddEffect(IconOf(_lesson));
}

void TutorialEvent::Teach(const Lesson& lesson)
{
    using enum Lesson::WayOut;
    // Once the tutorial is off, a WhileTaught page reopens without the button, while an Always
    // page keeps it. Words() is virtual, so an event can put its own numbers into the text.
    UI().ShowDialog(
        {.Header = lesson.Title,
         .Message = Words(lesson.Text),
         .Fresco = "chief_teaches",
         .Buttons = {{.Text = "button_disable_tutorial_text",
                      .Tooltip = "button_disable_tutorial_tooltip",
                      .Method = "DisableTutorial",
                      .Visible = lesson.Leaving == Always || (lesson.Leaving == WhileTaught && IsTaught())}}});
}

}
