/*
 * Opens parts of the interface and of the map as the game goes on, and explains them through icons
 * and pages. The unlocking itself happens in every game; the tutorial flag decides only about
 * extras such as explore tasks, dialogs and tips. Most events act directly in Begin(), while two
 * set Duration there and leave the rest to a queued Begin2. Those two also remove their tips again
 * in LaterStep().
 */
#include "events/engine/event.h"
#include "events/progress/tutorial/tutorial_event.h"
#include "societies/society_context.h"

namespace Events {

/// Opens a button of the interface, in every game, and tells what it is for.
class TutorialUnblock : public TutorialEvent {
public:
    TutorialUnblock(std::string_view button, const Lesson& lesson) : TutorialEvent(lesson), _button(button) {}

    void Begin() final
    {
        UI().UnlockButton(_button);
        AddIcon();
    }

private:
    // A view that does not own its text, so the constructor needs a literal or another string that
    // outlives the event.
    std::string_view _button; // not saved

    BOOST_DESCRIBE_CLASS(TutorialUnblock, (TutorialEvent), (), (), ())
};

class TutorialUnblockVarnuMap : public TutorialEvent {
public:
    void Begin() override
    {
        UI().UnlockButton("map");
        Platform::Current().Analytics.Send("Unlock varnu", {{"turn", std::to_string(GC().Turn())}});
        // Two pages need two icons, each with its own method, since ShowDialog() would open the
        // event's own lesson, which is left empty here. Leaving the tutorial from either page also
        // goes by that empty lesson: no further screens are opened and nothing is reported.
        UI().AddNotification(IconOf(Land, "ShowDialog1"));
        UI().AddNotification(IconOf(Regions, "ShowDialog2"));
        if (Global::GameParamSelected("company_sandbox"))
            UniteHomeRegion();
    }
    void ShowDialog1() { Teach(Land); }
    void ShowDialog2() { Teach(Regions); }

private:
    static constexpr Lesson Land{"tutorial_varnu_map_title", "tutorial_varnu_map_text"},
        Regions{"tutorial_varnu_regions_title", "tutorial_varnu_regions_text"};

    /// No story does it in a sandbox.
    void UniteHomeRegion()
    {
        // Set even when the capital's cell has no society; only the change of control below
        // depends on one.
        Global::GlobalsEvent().is_hierakonpolis_united = true;
        CellContext& home = GC().GetCell(Consts::Cells::Capital);
        if (!home.HasSociety())
            return;
        // Control is changed before the cell's resources are updated, so the update already sees
        // the region as controlled.
        home.SocietyContext()->SetControlType(SocietyControlType::Controlled);
        home.SocietyContext()->UpdateCellResources(home);
    }

    BOOST_DESCRIBE_CLASS(TutorialUnblockVarnuMap, (TutorialEvent), (ShowDialog1, ShowDialog2), (), ())
};

class TutorialUnblockExplore : public TutorialEvent {
public:
    TutorialUnblockExplore()
        : TutorialEvent(
            {.Title = "tutorial_unblock_explore_title", .Text = "tutorial_unblock_explore_descr", .OpensScreens = true})
    {
    }

    void Begin() override
    {
        // An untaught player gets the icon alone. One who leaves the tutorial later gets any tasks
        // still lacking from DisableTutorial().
        if (IsTaught())
            ExploreAroundStart();
        AddIcon();
    }

    BOOST_DESCRIBE_CLASS(TutorialUnblockExplore, (TutorialEvent), (), (), ())
};

class TutorialUnlockDecentralization : public TutorialEvent {
public:
    TutorialUnlockDecentralization()
        : TutorialEvent({"tutorial_decentralization_unlocked_title", "tutorial_decentralization_unlocked_text",
                         Lesson::WayOut::Never})
    {
    }

    void Begin() override
    {
        // Set at once and not in Begin2(), which may have to wait in the queue.
        Duration = 1;
        TutorialEvent::Begin();
    }
    void Begin2() override
    {
        Resource("decentralization").SetExtraTip("tutorial_decentralization_unlocked_tooltip");
        AddIcon();
    }
    // Counterpart of Begin2(): without it the extra tip would stay on the resource.
    void LaterStep() override { Resource("decentralization").DeleteExtraTip(); }

    BOOST_DESCRIBE_CLASS(TutorialUnlockDecentralization, (TutorialEvent), (), (), ())
};

class TutorialUnlockWadi : public TutorialEvent {
public:
    TutorialUnlockWadi() : TutorialEvent({"tutorial_wadi_title", "tutorial_wadi_text", Lesson::WayOut::Never}) {}

    bool CanWeStart() override
    {
        // The wadi cells are gathered on the first call and kept as ids, so later calls need not
        // walk the whole map. While none has been found, the search is repeated.
        if (_targets.empty())
            for (const auto& cell : GC().City->GetAllCells())
                if (cell->LandGenerated() && cell->LandTypeId() == "e_wadi")
                    _targets.push_back(cell->ID());
        // One cell is enough: explored, without a society and with at least one worker. Each id is
        // looked up afresh, and one that finds no cell is passed over.
        return std::ranges::any_of(_targets, [this](const std::string& id) {
            const CellContext* cell = GC().FindCell(id);
            return cell && cell->IsExplored() && !cell->HasSociety() && cell->WorkersCount() > 0;
        });
    }
    void Begin() override { AddIcon(); }

private:
    std::vector<std::string> _targets;

    BOOST_DESCRIBE_CLASS(TutorialUnlockWadi, (TutorialEvent), (), (), (_targets))
};

// Not derived from TutorialEvent, so it queues Begin2 itself, reads the tutorial flag directly and
// shows a page without the button that turns the tutorial off.
class TutorialUnblockProductionAndCulture : public CountedEvent {
public:
    void Begin() override
    {
        Duration = 1;
        UI().ExecuteInQueue("Begin2");
    }
    void Begin2()
    {
        // Both resources are unlocked before the flag is asked, so an untaught player gets them
        // too, only without the dialog and the tip.
        Resource("production").SetIsUnlocked(true);
        Resource("culture").SetIsUnlocked(true);
        if (!Global::GlobalsEvent().tutorial_mode)
            return;
        ShowDialog();
        Resource("production").SetExtraTip("tutorial_prod_and_cult_stats_unlock");
    }
    void LaterStep() override
    {
        // Does not ask for the tutorial flag, so the tip goes even if the tutorial was turned off
        // after it was set.
        Resource("production").DeleteExtraTip();
        UI().SetTurnButtonTooltip("");
    }
    void ShowDialog()
    {
        UI().ShowDialog({.Header = "tutorial_unblock_production_and_culture_title",
                         .Message = "tutorial_unblock_production_and_culture_descr",
                         .Fresco = "happy-4"});
    }

    BOOST_DESCRIBE_CLASS(TutorialUnblockProductionAndCulture, (CountedEvent), (Begin2, ShowDialog), (), ())
};

class TutorialUnblockWorkers : public GameEvent {
public:
    void Begin() override
    {
        // DisableTutorial() unlocks the same two buttons, so a player who left the tutorial
        // earlier may have them already.
        UI().UnlockButton("add_worker");
        UI().UnlockButton("del_worker");
        // Only the icon depends on the tutorial; without it the buttons open with no word of
        // explanation.
        if (Global::GlobalsEvent().tutorial_mode)
            UI().AddNotification(
                {.Icon = "icon_varnuian_man", .Background = "menu_gray", .Method = "ShowDialog", .Tooltip = Title});
    }
    void ShowDialog()
    {
        UI().ShowDialog({.Header = Title, .Message = "tutorial_unblock_workers_descr", .Fresco = "happy-4"});
    }

private:
    // Serves both as the icon's tooltip and as the header of the page, which keeps the two alike.
    static constexpr auto Title = "tutorial_unblock_workers_title";

    BOOST_DESCRIBE_CLASS(TutorialUnblockWorkers, (GameEvent), (ShowDialog), (), ())
};

}

// The first value is the button to unlock, the braces hold the lesson. Its way out stays at
// WhileTaught, so these pages can turn the tutorial off while it runs.
ROW_EVENT(TutorialUnblockCults, TutorialUnblock, "cults",
          {"tutorial_unblock_cults_title", "tutorial_unblock_cults_text"});
ROW_EVENT(TutorialUnblockTechs, TutorialUnblock, "techs",
          {"tutorial_unblock_techs_title", "tutorial_unblock_techs_descr"});

template const ClassInfo& ClassOf<Events::TutorialUnblock>();
template const ClassInfo& ClassOf<Events::TutorialUnblockVarnuMap>();
template const ClassInfo& ClassOf<Events::TutorialUnblockExplore>();
template const ClassInfo& ClassOf<Events::TutorialUnlockDecentralization>();
template const ClassInfo& ClassOf<Events::TutorialUnlockWadi>();
template const ClassInfo& ClassOf<Events::TutorialUnblockProductionAndCulture>();
template const ClassInfo& ClassOf<Events::TutorialUnblockWorkers>();
