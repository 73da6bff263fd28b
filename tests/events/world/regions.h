/*
 * Extends the fixture for peoples with handles on the regions of the land map. The constructor
 * unlocks the map and frees some hands; after that Work readies a single region, and Rule founds a
 * controlled society there before it calls Work. FollowNotices presses notices and tells where
 * each one sends the camera.
 */
#pragma once

#include "societies/peoples.h"
#include "tasks/land/exploring/expeditions.h"

#include <gtest/gtest.h>

/// A grown realm whose land map is open and empty.
class InTheRegions : public AmongPeoples {
public:
    explicit InTheRegions(const GameStart& start = {}) : AmongPeoples(start)
    {
        Game().UIState().SetButtonLocked("map", false);
        Game().SetPopulationLimit(100);
        // Leaves six people without work, whatever number the start has made busy.
        Game().SetPopulation(Game().BusyWorkers() + 6);
        Global::GlobalsEvent().InefficiencyModifier = 1;
        Settle();
        AnswerAll();
    }

    /// Known, and with a worker.
    CellContext& Work(std::string_view cellId)
    {
        CellContext& cell = Cell(cellId);
        cell.CancelTask(cell.FindTask("task_explore"), false, true);
        cell.SetIsExplored(true);
        cell.SetIsVisible(true);
        cell.SetWorkersCount(1);
        return cell;
    }
    /// The same among subjects.
    CellContext& Rule(std::string_view cellId)
    {
        SocietyContext& subjects = Found(cellId);
        subjects.SetControlType(SocietyControlType::Controlled);
        // The cell's resources are updated after the control type has changed, and all is settled
        // before the worker comes.
        subjects.UpdateCellResources(Cell(cellId));
        Settle();
        AnswerAll();
        return Work(cellId);
    }

    bool SendExpedition(std::string_view cellId)
    {
        return Press(Cell(cellId), ExploreStrategicResourceTaskTemplate::TaskName, "ability_expedition_name");
    }
    CellContext::TaskPtr Expedition(std::string_view cellId)
    {
        return Cell(cellId).FindTask(StrategicResourcesExpeditionTemplate::TaskName);
    }

    /// Where the camera goes when each notice with that icon is pressed, by what the notice says.
    std::map<std::string, std::string> FollowNotices(std::string_view iconId)
    {
        MapDragController::Instance().MoveToCell = [this](std::string id, float) { return Note(_camera, id); };
        std::map<std::string, std::string> places;
        // Walks over a copy, because pressing a notice may change the list of icons.
        for (const auto& notice : std::vector(Game().NotificationIcons().Icons())) {
            if (notice->Record()->IconId != iconId)
                continue;
            Game().NotificationIcons().Press(notice);
            Settle();
            // Emptying the camera each time keeps a notice that moves nothing from being credited
            // with the place of the one before.
            places[notice->Record()->Tooltip] = std::exchange(_camera, {});
        }
        return places;
    }

private:
    // The routine owns its copy of the id, while the camera is a reference and must outlive it.
    static Routine Note(std::string& camera, std::string id)
    {
        camera = id;
        co_return;
    }

    std::string _camera;
};
